using Halden;

namespace TarvFramework;

/// <summary>An area that the AI may walk in, or must keep out of.</summary>
[MenuPath("Tarv Framework/Controls/Move AI Area")]
public class MoveAIArea : BaseColliderZone
{
    /// <summary>True: move AIs may walk combatants into the area. False: they must keep out.</summary>
    public bool allowMoveAI;

    /// <summary>Counts for combatants who aren't in a battle.</summary>
    public bool usedInField = true;

    /// <summary>Counts for combatants who are in a battle.</summary>
    public bool usedInBattle = true;

    protected override void Join(SceneHandler scene) => scene.AddMoveAIArea(this);
}

/// <summary>Random patrols don't go there.</summary>
[MenuPath("Tarv Framework/Controls/No Random Patrol")]
public class NoRandomPatrol : BaseColliderZone
{
    protected override void Join(SceneHandler scene) => scene.AddNoRandomPatrol(this);
}
