using System;

namespace TarvFramework;

public class ActionSelection : BaseData
{
    public ActionSelectType type;
    public bool resetAttackIndex;
    public BaseAttackSelection? attack;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public bool abilityUseHighestLevel = true;
    public int abilityLevel = 1;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    public bool isSilent;
    public int memberIndex;
    public ShortcutSlot? slot;

    public bool GetAction(out BaseAction action, Combatant combatant, bool checkTime, bool checkUseCosts, bool onlyCursorOverTarget, bool cursorOverInRange, bool useCursorOverTarget, bool useAutoTarget, bool autoTargetOnly, bool noTargetSelection, bool needTargets, bool blockBattleCamera) => throw new NotImplementedException();

    public bool ShowTooltip(Combatant combatant, float autoCloseTime, bool closeOn2nd) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

public class BaseAttackSelection : BaseData
{
    public bool useCurrentAttack = true;
    public int attackIndex;
    public bool forceAttackIndex;
    public bool useEquipmentPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;

    public AbilityShortcut? GetAttack(Combatant combatant) => throw new NotImplementedException();
}

public class AutoAttack : BaseData
{
    public bool active;
    public bool useAbility;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int abilityLevel = 1;

    /// <summary>Seconds.</summary>
    public float interval;
    public AutoAttackTargetType targetType;

    public BaseAction? GetAction(Combatant user) => throw new NotImplementedException();
}

public enum AutoAttackTargetType { All = 0, GroupTargets = 1, IndividualTargets = 2, GroupAndIndividual = 3 }
