using Halden;

namespace TarvFramework;

/// <summary>An area that combatants with a move AI have to stay in, or keep out of.</summary>
[MenuPath("Tarv Framework/Controls/Move AI Area")]
public class MoveAIArea : BaseColliderZone
{
    /// <summary>
    /// Whether combatants have to stay inside the area. If there are several such areas, combatants can be in any
    /// of them. False to keep combatants out of the area.
    /// </summary>
    public bool allowMoveAI;

    /// <summary>Whether the area applies to combatants who aren't in a battle.</summary>
    public bool usedInField = true;

    /// <summary>Whether the area applies to combatants who are in a battle.</summary>
    public bool usedInBattle = true;

    protected override void Join(SceneHandler scene) => scene.AddMoveAIArea(this);
}

/// <summary>An area in which random patrols never choose a destination. Combatants can still walk through it.</summary>
[MenuPath("Tarv Framework/Controls/No Random Patrol")]
public class NoRandomPatrol : BaseColliderZone
{
    protected override void Join(SceneHandler scene) => scene.AddNoRandomPatrol(this);
}
