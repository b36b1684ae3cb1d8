namespace TarvFramework;

/// <summary>A type of animation, such as walking. Animation sets have entries for these types.</summary>
public class AnimationType : BaseNamedData
{
    public AnimationType() { }

    public AnimationType(string name) => this.name = name;
}

public class AnimationTypesSettings(TarvProjectAsset project) : ListSettings<AnimationType>(project,
[
    new("Idle"), new("Walk"), new("Run"), new("Sprint"), new("Jump"), new("Fall"), new("Land"), new("Damage"), new("Evade"), new("Death"),
    new("Revive"), new("Victory"), new("Attack"),
])
{
    // The types that the framework plays automatically.
    [TarvEditorInfo(TarvDataType.AnimationType)] public int idleID;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int walkID = 1;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int runID = 2;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int sprintID = 3;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int jumpID = 4;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int fallID = 5;

    /// <summary>
    /// The animation type for landing after a long fall. Its clip needs a higher layer than the clips for
    /// standing and walking, which would hide it otherwise.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AnimationType)] public int landID = 6;

    /// <summary>The animation type for standing while the combatant's next action is being chosen.</summary>
    [TarvEditorInfo(TarvDataType.AnimationType)] public int actionChooseIdleID;

    /// <summary>The animation type for standing while the combatant's chosen action is waiting for its turn.</summary>
    [TarvEditorInfo(TarvDataType.AnimationType)] public int actionWaitIdleID;

    /// <summary>The animation type for standing while the combatant is casting an ability.</summary>
    [TarvEditorInfo(TarvDataType.AnimationType)] public int actionCastIdleID;

    /// <summary>The animation type for standing when the combatant's turn is over, while other combatants still have their turns.</summary>
    [TarvEditorInfo(TarvDataType.AnimationType)] public int turnEndedIdleID;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int deathID = 9;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int reviveID = 10;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int victoryID = 11;

    public override string FILENAME => "animationTypes";
    public override TarvDataType DataType => TarvDataType.AnimationType;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data stores the first damage type's animations here. They are copied to that damage
        // type, whose own data has already been read.
        if (!data.Contains<int>("damageID") || Tarv.DamageTypes.Count == 0)
            return;
        var damage = Tarv.DamageTypes.Get(0);
        data.Get("damageID", ref damage.damageAnimationTypeID);
        data.Get("criticalDamageID", ref damage.criticalDamageAnimationTypeID);
        data.Get("evadeID", ref damage.evadeAnimationTypeID);
    }
}
