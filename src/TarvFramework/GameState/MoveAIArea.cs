namespace TarvFramework;

/// <summary>An area that the AI may walk in, or must keep out of.</summary>
public class MoveAIArea : BaseColliderZone
{
    public bool allowMoveAI;
    public bool usedInField = true;
    public bool usedInBattle = true;
}
