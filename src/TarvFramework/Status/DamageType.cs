namespace TarvFramework;

/// <summary>A type of damage. It only decides which animations targets play when an attack hurts them, misses them or is blocked.</summary>
public class DamageType : BaseNamedData
{
    /// <summary>Whether combatants who are hurt play the animation <see cref="damageAnimationTypeID"/>.</summary>
    public bool useDamage = true;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int damageAnimationTypeID;
    /// <summary>Whether critical hits have their own animation. Otherwise they play the one for normal hits.</summary>
    public bool useCriticalDamage = true;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int criticalDamageAnimationTypeID;
    public bool useEvade = true;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int evadeAnimationTypeID;

    /// <summary>Whether combatants who block an attack play the animation <see cref="blockAnimationTypeID"/>.</summary>
    public bool useBlock;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int blockAnimationTypeID;

    public DamageType() { }

    public DamageType(string name) => this.name = name;

    /// <summary>
    /// Plays the animation of a hurt combatant, unless the battle settings forbid this during the combatant's own action.
    /// </summary>
    public void PlayDamage(Combatant target, bool isCritical)
    {
        if (target.Actions.ActionState != CombatantActionState.Available && !Tarv.BattleSettings.playDamageAnim)
            return;
        if (isCritical && useCriticalDamage)
            target.Animations.Play(criticalDamageAnimationTypeID);
        else if (useDamage)
            target.Animations.Play(damageAnimationTypeID);
    }
}

public class DamageTypesSettings(TarvProjectAsset project) : ListSettings<DamageType>(project,
    [new("Default") { damageAnimationTypeID = 7, criticalDamageAnimationTypeID = 7, evadeAnimationTypeID = 8 }])
{
    public override string FILENAME => "damageTypes";
    public override TarvDataType DataType => TarvDataType.DamageType;
}
