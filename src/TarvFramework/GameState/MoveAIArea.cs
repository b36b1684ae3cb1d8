namespace TarvFramework;

/// <summary>An area that the AI may walk in, or must keep out of.</summary>
public class MoveAIArea : BaseColliderZone
{
    public bool allowMoveAI;
    public bool usedInField = true;
    public bool usedInBattle = true;

    protected override void Join(SceneHandler scene) => scene.AddMoveAIArea(this);
}

/// <summary>Random patrols don't go there.</summary>
public class NoRandomPatrol : BaseColliderZone
{
    protected override void Join(SceneHandler scene) => scene.AddNoRandomPatrol(this);
}
