using System;

namespace TarvFramework;

/// <summary>An action that a designer has chosen for a key, a rule, an event.</summary>
public class ActionSelection : BaseData
{
    public ActionSelectType type;
    public bool resetAttackIndex;
    public BaseAttackSelection? attack;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public bool abilityUseHighestLevel = true;

    /// <summary>Counted from 1.</summary>
    public int abilityLevel = 1;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;

    /// <summary>Doing nothing is neither shown nor played.</summary>
    public bool isSilent;

    /// <summary>Among the members who don't fight.</summary>
    public int memberIndex;
    public ShortcutSlot? slot;

    /// <summary>
    /// Builds the action with its targets, or does what needs no action, as opening the choice of a target.
    /// </summary>
    /// <returns>True when no action is needed; false without an action means that it isn't possible now.</returns>
    public bool GetAction(out BaseAction? action, Combatant combatant, bool checkTime, bool checkUseCosts, bool onlyCursorOverTarget, bool cursorOverInRange, bool useCursorOverTarget, bool useAutoTarget, bool autoTargetOnly, bool noTargetSelection, bool needTargets, bool blockBattleCamera) => throw new NotImplementedException();

    public BaseAction? GetAction(Combatant combatant, bool checkTime, bool checkUseCosts, bool blockBattleCamera)
    {
        GetAction(out var action, combatant, checkTime, checkUseCosts, false, false, false, useAutoTarget: true, false, false, false, blockBattleCamera);
        return action;
    }

    public bool ShowTooltip(Combatant combatant, float autoCloseTime, bool closeOn2nd) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>Which of a combatant's base attacks.</summary>
public class BaseAttackSelection : BaseData
{
    /// <summary>The one that is next in its series.</summary>
    public bool useCurrentAttack = true;
    public int attackIndex;

    /// <summary>Also while the series is elsewhere.</summary>
    public bool forceAttackIndex;

    /// <summary>The attack of the weapon there.</summary>
    public bool useEquipmentPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;

    public AbilityShortcut? GetAttack(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>An attack that repeats by itself.</summary>
public class AutoAttack : BaseData
{
    public bool active;

    /// <summary>An ability, also one that the combatant hasn't learned; else its base attack.</summary>
    public bool useAbility;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int abilityLevel = 1;

    /// <summary>Seconds from the end of one attack to the next.</summary>
    public float interval;
    public AutoAttackTargetType targetType;

    public BaseAction? GetAction(Combatant user) => throw new NotImplementedException();
}

public enum AutoAttackTargetType { All = 0, GroupTargets = 1, IndividualTargets = 2, GroupAndIndividual = 3 }
