/*
 * Describes the entries of a battle menu as data: BMItemType numbers the kinds of entry, and each
 * kind has a class whose public fields hold its options. The classes don't refer to each other and
 * share no state. Each has a button that stays null until data supplies it, so a reader has to
 * allow for null.
 */
using System;

namespace TarvFramework;

/// <summary>
/// These numbers differ from those of ActionType, so a cast between the two gives the wrong kind:
/// Ability is 1 here but 2 there.
/// </summary>
public enum BMItemType
{
    Attack = 0, Ability = 1, ClassAbility = 2, Item = 3, Defend = 4, Escape = 5, End = 6, Auto = 7, Equipment = 8, Command = 9,
    ChangeMember = 10, GridMove = 11, GridOrientation = 12, GridExamine = 13, AIBehaviour = 14, AIRuleset = 15,
}

/// <summary>
/// Combined is 0, so a field of this type that is never set means Combined.
/// </summary>
public enum BMTypeDisplay { Combined = 0, Type = 1, List = 2 }

public class AttackBattleMenuItem : BaseData
{
    public bool useAbilityInfo;
    public LanguageInfo? button;
}

public class AbilityBattleMenuItem : BaseData
{
    public bool limitAbilityType;
    /// <summary>
    /// 0 is also the default, so the number alone doesn't show whether a type was chosen;
    /// limitAbilityType carries that separately.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    public BMTypeDisplay typeDisplay;
    public bool subMenu;
    // TODO addTemporaryAbilities: which type?
    public LanguageInfo? button;
}

public class ClassAbilityBattleMenuItem : BaseData
{
    public bool useAbilityInfo;
    public LanguageInfo? button;
}

public class ItemBattleMenuItem : BaseData
{
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;
    public BMTypeDisplay typeDisplay;
    public bool subMenu;
    public LanguageInfo? button;
}

public class DefendBattleMenuItem : BaseData
{
    public bool useActionInfo;
    public LanguageInfo? button;
}

public class EscapeBattleMenuItem : BaseData
{
    public bool useActionInfo;
    public LanguageInfo? button;
}

public class EndBattleMenuItem : BaseData
{
    public bool useActionInfo;
    public LanguageInfo? button;
}

public class GridMoveBattleMenuItem : BaseData
{
    public bool useActionInfo;
    public LanguageInfo? button;
}

public class GridOrientationBattleMenuItem : BaseData
{
    public bool useActionInfo;
    public LanguageInfo? button;
}

public class GridExamineBattleMenuItem : BaseData
{
    public bool useActionInfo;
    public LanguageInfo? button;
}

public class AutoBattleMenuItem : BaseData
{
    public bool groupAuto;
    public LanguageInfo? button;
}

public class EquipmentBattleMenuItem
{
    public LanguageInfo? button;
    /// <summary>
    /// Has no elements until data supplies them, so an index has to be checked against the length
    /// first.
    /// </summary>
    public string[] emptyPartButton = [];

    public ChoiceContent GetChoiceContent(Combatant combatant, int partIndex) => throw new NotImplementedException();
}

public class CommandBattleMenuItem : BaseData
{
    public bool onlyAICombatants;
    public LanguageInfo? button;
}

public class ChangeMemberBattleMenuItem
{
    public LanguageInfo? button;
}

public class AIBehaviourBattleMenuItem : BaseData
{
    public AddUnequipButton? unequipButton;
    public bool showTypes;
    public bool limitAIType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;
    public LanguageInfo? button;
    public int slotIndexDisplay;
    public string emptyPartButton = "Empty";

    public bool IsType(BMItemType type) => throw new NotImplementedException();

    public ChoiceContent GetChoiceContent(Combatant combatant, int slotIndex) => throw new NotImplementedException();
}

/// <summary>
/// Has the same fields and defaults as AIBehaviourBattleMenuItem but shares only BaseData with it,
/// so a new option has to be added to both if they are to keep matching.
/// </summary>
public class AIRulesetBattleMenuItem : BaseData
{
    public AddUnequipButton? unequipButton;
    public bool showTypes;
    public bool limitAIType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;
    public LanguageInfo? button;
    public int slotIndexDisplay;
    public string emptyPartButton = "Empty";

    public ChoiceContent GetChoiceContent(Combatant combatant, int slotIndex) => throw new NotImplementedException();
}
