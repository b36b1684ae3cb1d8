namespace TarvFramework.AI.Steps;

// Each chooses an action, if the user can do it; else the next step follows. In all of them endPhase ends the phase of the
// user's faction, blockBattleCamera keeps the camera still, forceFoundTargets lets the action aim at the found targets only, and
// needTargets asks for a target.

[TarvEditorHelp("Attack")]
public class AttackStep : BaseAIStep
{
    /// <summary>The counter attack.</summary>
    public bool useCounter;
    public bool endPhase;
    public bool blockBattleCamera;
    public bool forceFoundTargets;
    public bool needTargets;
}

[TarvEditorHelp("Ability")]
public class AbilityStep : BaseAIStep
{
    public bool useRandom;

    /// <summary>Any ability of one type.</summary>
    public bool limitType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int typeID;
    [TarvEditorInfo(TarvDataType.Ability)] public int id;

    /// <summary>At the highest level that the user can use.</summary>
    public bool useHighest;
    public int level = 1;
    public bool endPhase;
    public bool blockBattleCamera;
    public bool forceFoundTargets;
    public bool needTargets;
}

[TarvEditorHelp("Class Ability")]
public class ClassAbilityStep : BaseAIStep
{
    public bool endPhase;
    public bool blockBattleCamera;
    public bool forceFoundTargets;
    public bool needTargets;
}

[TarvEditorHelp("Item")]
public class ItemStep : BaseAIStep
{
    public bool useRandom;

    /// <summary>Any item of one type.</summary>
    public bool limitType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;
    [TarvEditorInfo(TarvDataType.Item)] public int id;

    /// <summary>The user must have it.</summary>
    public bool inInventory;
    public bool endPhase;
    public bool blockBattleCamera;
    public bool forceFoundTargets;
    public bool needTargets;
}

[TarvEditorHelp("Defend")]
public class DefendStep : BaseAIStep
{
    public bool endPhase;
    public bool blockBattleCamera;
}

[TarvEditorHelp("Escape")]
public class EscapeStep : BaseAIStep
{
    public bool endPhase;
    public bool blockBattleCamera;
}

[TarvEditorHelp("Death")]
public class DeathStep : BaseAIEndStep
{
    public bool endPhase;
    public bool blockBattleCamera;
}

[TarvEditorHelp("None")]
public class NoneStep : BaseAIEndStep
{
    public bool endPhase;
    public bool blockBattleCamera;

    /// <summary>Nobody is told, and no event shows it.</summary>
    public bool isSilent;
}

[TarvEditorHelp("Change Member")]
public class ChangeMemberStep : BaseAIEndStep
{
    /// <summary>The newcomer among the members that don't fight.</summary>
    public int memberIndex;
    public bool endPhase;
    public bool blockBattleCamera;
}

[TarvEditorHelp("Grid Move")]
public class GridMoveStep : BaseAIStep
{
    public GridMoveSettings gridMove = new();
    public bool endPhase;
    public bool blockBattleCamera;

    /// <summary>Follows when the user needn't move to reach its aim.</summary>
    public int nextReachable = -1;

    public override string GetNextName(int index) => index switch { 0 => "Next", 1 => "Reachable", _ => "" };

    public override int GetNextCount() => 2;

    public override int GetNext(int index) => index switch { 0 => next, 1 => nextReachable, _ => -1 };

    public override void SetNext(int index, int next)
    {
        if (index == 0)
            this.next = next;
        else if (index == 1)
            nextReachable = next;
    }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has the move's settings beside the step's own.
        if (data.Contains<int>("stopDistance"))
            gridMove.SetData(data);
    }
}

[TarvEditorHelp("Shortcut Slot")]
public class ShortcutSlotStep : BaseAIStep
{
    public ShortcutSlot slot = new();
    public bool endPhase;
    public bool blockBattleCamera;
    public bool forceFoundTargets;
    public bool needTargets;
}
