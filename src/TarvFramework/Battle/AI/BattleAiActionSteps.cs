/*
 * Declares the steps by which a battle AI can settle on an action, from attacks and abilities to
 * grid moves and shortcut slots. The classes hold only options; the active switch, the link to the
 * next step and Execute come from BaseAIStep. An action returned from Execute ends the AI, while
 * null lets it go on to the step whose index was set. Options that recur in several classes, such
 * as needTargets, are separate fields, so a change to one class doesn't reach the others.
 */
namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Attack")]
public class AttackStep : BaseAIStep
{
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
    public bool limitType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int typeID;
    /// <summary>
    /// An index among abilities, while typeID is one among ability types, so the two numbers can't
    /// stand in for each other.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Ability)] public int id;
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
    public bool limitType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;
    [TarvEditorInfo(TarvDataType.Item)] public int id;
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
public class DeathStep : BaseAIStep
{
    public bool endPhase;
    public bool blockBattleCamera;
}

[TarvEditorHelp("None")]
public class NoneStep : BaseAIStep
{
    public bool endPhase;
    public bool blockBattleCamera;
    public bool isSilent;
}

[TarvEditorHelp("Change Member")]
public class ChangeMemberStep : BaseAIStep
{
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
    /// <summary>
    /// A further link besides the inherited next; −1, the default, leads to no step.
    /// </summary>
    public int nextReachable = -1;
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
