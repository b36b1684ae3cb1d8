/*
 * Holds the settings behind the commands of a battle menu, with one subclass of BaseBattleMenuItem
 * for each kind of command. Code that knows only the base type tells commands apart with IsType,
 * which each subclass answers for a single BMItemType constant. The settings are public fields
 * whose initializers give the starting values. Data comes in through SetData: the auto command and
 * the two AI commands override it, call the base first and then treat keys that need special care.
 * The classes keep no common state and don't call each other.
 */
using System;
using System.Collections.Generic;

namespace TarvFramework.UI;

/// <summary>How abilities and items are grouped: behind one button, behind one for each type, or not at all.</summary>
public enum BMTypeDisplay { Combined = 0, Type = 1, List = 2 }

/// <summary>What a command of the battle menu is, and which entries it adds there.</summary>
public abstract class BaseBattleMenuItem : BaseTypeData
{
    /// <summary>
    /// Created together with the command, so two commands don't start with the same skin object.
    /// </summary>
    public CustomChoiceSkin customSkin = new();

    /// <summary>
    /// Matches the last part of the namespace that these classes are in, with a dot at the end so
    /// that a class name can follow directly. The two have to change together.
    /// </summary>
    protected override string GetTypeNamespace() => "UI.";

    /// <summary>
    /// The subclasses compare with different constants, so at most one kind of command answers true
    /// for a given type. A new command needs its own constant, or a lookup by type becomes
    /// ambiguous.
    /// </summary>
    public abstract bool IsType(BMItemType type);

    /// <param name="parent">The command that these settings belong to.</param>
    public abstract void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent);
}

/// <summary>
/// Kept apart from the ability commands: IsType answers false for Ability and ClassAbility, so a
/// search for those types passes over the attack.
/// </summary>
public class AttackBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the attack itself instead of <see cref="button"/>.</summary>
    public bool useAbilityInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Attack;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

public class AbilityBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>
    /// Needed beside abilityTypeID because an int has no empty value. The ID starts at 0, and only
    /// this flag tells a deliberate choice of type 0 from an untouched setting.
    /// </summary>
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    /// <summary>
    /// Starts as Combined, the member with the value 0. That is the case in which subMenu matters,
    /// since it describes what comes behind the single button. The enum's numbers are written out,
    /// so reordering its members wouldn't change this starting value.
    /// </summary>
    public BMTypeDisplay typeDisplay;

    /// <summary>Behind one button, types are shown first.</summary>
    public bool subMenu;
    /// <summary>
    /// Items have no counterpart to this setting. It starts as whichever IncludeCheckType member
    /// has the value 0.
    /// </summary>
    public IncludeCheckType addTemporaryAbilities;
    /// <summary>
    /// Separate from contentSorter, so the order of the types can differ from the order of the
    /// entries.
    /// </summary>
    public TypeSorter typeSorter = new();
    public ContentSorter contentSorter = new();
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Ability;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

/// <summary>
/// Has the same two settings as AttackBattleMenuItem but answers to ClassAbility, so the text of
/// each can be set independently.
/// </summary>
public class ClassAbilityBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the attack itself instead of <see cref="button"/>.</summary>
    public bool useAbilityInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.ClassAbility;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

/// <summary>
/// Mirrors AbilityBattleMenuItem, with item types instead of ability types and without
/// addTemporaryAbilities. No common base class holds the grouping settings, so a change to them has
/// to be made in both classes.
/// </summary>
public class ItemBattleMenuItem : BaseBattleMenuItem
{
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;
    public BMTypeDisplay typeDisplay;

    /// <summary>Behind one button, types are shown first.</summary>
    public bool subMenu;
    public TypeSorter typeSorter = new();
    public ContentSorter contentSorter = new();
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Item;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

/// <summary>
/// Like the escape, end and grid commands, takes its alternative text from the battle texts, so its
/// switch is useActionInfo and not useAbilityInfo.
/// </summary>
public class DefendBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Defend;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

public class EscapeBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Escape;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

public class EndBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.End;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

public class AutoBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The other members of the group choose by themselves, too.</summary>
    public bool groupAuto;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override void SetData(DataObject data)
    {
        // Has to run first. In the opposite order, the base call could overwrite the value that
        // the next line reads.
        base.SetData(data);
        // The stored key differs from the field's name, so renaming the string would lose the
        // setting in data that uses it. The current value serves as the fallback: if the key is
        // absent, groupAuto stays as it was.
        groupAuto = data.Get("wholeGroup", groupAuto);
    }

    public override bool IsType(BMItemType type) => type == BMItemType.Auto;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

public class EquipmentBattleMenuItem : BaseBattleMenuItem
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");
    public TitleContentLayout partContentLayout = new(ContentLayoutType.Both, ContentLayoutType.Both, ContentLayoutInfoType.None);
    /// <summary>
    /// Text for a part with nothing equipped, whereas button belongs to the command itself.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] emptyPartButton = PerLanguage.Info("Empty");

    public override bool IsType(BMItemType type) => type == BMItemType.Equipment;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();

    public ChoiceContent GetChoiceContent(Combatant combatant, int partIndex) => throw new NotImplementedException();
}

public class CommandBattleMenuItem : BaseBattleMenuItem
{
    public bool onlyAICombatants;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Command;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

/// <summary>
/// Has no switch for another source of its text, so button is its only setting beyond the inherited
/// ones.
/// </summary>
public class ChangeMemberBattleMenuItem : BaseBattleMenuItem
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.ChangeMember;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

/// <summary>
/// Moves are limited elsewhere: CombatantActions.Add drops a GridMoveAction unless the combatant's
/// GridMoveState is Available, and sets the state to Selected once it accepts one. A second move in
/// the same turn is therefore refused.
/// </summary>
public class GridMoveBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.GridMove;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

public class GridOrientationBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.GridOrientation;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

public class GridExamineBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.GridExamine;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();
}

/// <summary>
/// Has the same settings and the same upgrade of old data as AIRulesetBattleMenuItem, but no common
/// base class for them. A change to one usually has to be repeated in the other.
/// </summary>
public class AIBehaviourBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>
    /// Must not be null when SetData runs, since DataUpgrade is called on it without a check.
    /// </summary>
    public AddUnequipButton unequipButton = new();
    public bool showTypes;
    /// <summary>
    /// Decides whether typeID counts, as that field holds 0 even when nobody has picked a type.
    /// </summary>
    public bool limitAIType;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    public TypeSorter typeSorter = new();
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");
    public TitleContentLayout contentLayout = new(ContentLayoutType.Both, ContentLayoutType.Both, ContentLayoutInfoType.None);

    /// <summary>Added to the index of a slot where it is shown.</summary>
    public int slotIndexDisplay;
    /// <summary>
    /// The percent sign marks the place of the slot's number. With slotIndexDisplay at 1, the slot
    /// with index 0 reads "Slot 1"; with the starting value 0, it reads "Slot 0".
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] slotContent = PerLanguage.Content("Slot %");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] emptyPartButton = PerLanguage.Info("Empty");

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // The presence of addBackType as a bool marks data in an older layout. Its value isn't
        // looked at, so false starts the upgrade just as true does. Without the key, unequipButton
        // keeps what the base call left there.
        if (data.Contains<bool>("addBackType"))
            unequipButton.DataUpgrade(data, "addUnequip", "unequipFirst");
    }

    public override bool IsType(BMItemType type) => type == BMItemType.AIBehaviour;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();

    public ChoiceContent GetChoiceContent(Combatant combatant, int slotIndex) => throw new NotImplementedException();
}

/// <summary>
/// Differs from AIBehaviourBattleMenuItem in the type it answers to, so each of the two commands
/// can have its own texts, sorting and type limit.
/// </summary>
public class AIRulesetBattleMenuItem : BaseBattleMenuItem
{
    public AddUnequipButton unequipButton = new();
    public bool showTypes;
    public bool limitAIType;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    public TypeSorter typeSorter = new();
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");
    public TitleContentLayout contentLayout = new(ContentLayoutType.Both, ContentLayoutType.Both, ContentLayoutInfoType.None);

    /// <summary>Added to the index of a slot where it is shown.</summary>
    public int slotIndexDisplay;
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] slotContent = PerLanguage.Content("Slot %");
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] emptyPartButton = PerLanguage.Info("Empty");

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Comes after the base call so that the upgraded values aren't overwritten by it. The keys
        // are the same as for AI behaviours, so both kinds of old data are recognized alike.
        if (data.Contains<bool>("addBackType"))
            unequipButton.DataUpgrade(data, "addUnequip", "unequipFirst");
    }

    public override bool IsType(BMItemType type) => type == BMItemType.AIRuleset;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) => throw new NotImplementedException();

    public ChoiceContent GetChoiceContent(Combatant combatant, int slotIndex) => throw new NotImplementedException();
}
