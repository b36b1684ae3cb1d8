using System.Collections.Generic;
using Halden;

namespace TarvFramework.UI;

/// <summary>Base class for the settings of a command in a battle menu. The settings also create the buttons of the command.</summary>
public abstract class BaseBattleMenuItem : BaseTypeData
{
    /// <summary>How the command's buttons in the menu look. Doesn't affect the lists that these buttons open.</summary>
    public CustomChoiceSkin customSkin = new();

    protected override string GetTypeNamespace() => "UI.";

    public abstract bool IsType(BMItemType type);

    /// <param name="parent">The command that these settings belong to.</param>
    public abstract void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent);

    /// <summary>Gives the entry the look from <see cref="customSkin"/>, and adds it to the list.</summary>
    private protected void Add(List<BMItem> list, BMItem entry)
    {
        customSkin.SetSkin(entry.Content);
        list.Add(entry);
    }
}

/// <summary>A command for the combatant's base attack or class ability.</summary>
public abstract class OwnAttackBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>Whether the button shows the attack's own name and icon, instead of the texts in <see cref="button"/>.</summary>
    public bool useAbilityInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    private protected abstract AbilityShortcut? GetAttack(Combatant owner);

    public sealed override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent)
    {
        if (GetAttack(owner) is { } attack)
            Add(list, new AbilityBMItem(useAbilityInfo ? menu.contentLayout.GetChoiceContent(attack, owner) : menu.contentLayout.GetChoiceContent(button), attack));
    }
}

public class AttackBattleMenuItem : OwnAttackBattleMenuItem
{
    public override bool IsType(BMItemType type) => type == BMItemType.Attack;

    private protected override AbilityShortcut? GetAttack(Combatant owner) => owner.Abilities.GetCurrentBaseAttack();
}

public class ClassAbilityBattleMenuItem : OwnAttackBattleMenuItem
{
    public override bool IsType(BMItemType type) => type == BMItemType.ClassAbility;

    private protected override AbilityShortcut? GetAttack(Combatant owner) => owner.Abilities.GetClassAbility();
}

/// <summary>A battle menu command with a single button, such as defending or escaping. Choosing it opens no further list.</summary>
public abstract class PlainBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>Whether the button shows the command's name from the battle texts, instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    private protected abstract BMItemType Type { get; }

    /// <summary>The command's name in the battle texts.</summary>
    private protected abstract LanguageInfo[] CommandText { get; }

    public sealed override bool IsType(BMItemType type) => type == Type;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        Add(list, new BaseBMItem(menu.contentLayout.GetChoiceContent(useActionInfo ? CommandText : button), Type));
}

public class DefendBattleMenuItem : PlainBattleMenuItem
{
    private protected override BMItemType Type => BMItemType.Defend;
    private protected override LanguageInfo[] CommandText => Tarv.BattleTexts.defendCommandText;
}

public class EscapeBattleMenuItem : PlainBattleMenuItem
{
    private protected override BMItemType Type => BMItemType.Escape;
    private protected override LanguageInfo[] CommandText => Tarv.BattleTexts.escapeCommandText;
}

public class EndBattleMenuItem : PlainBattleMenuItem
{
    private protected override BMItemType Type => BMItemType.End;
    private protected override LanguageInfo[] CommandText => Tarv.BattleTexts.noneCommandText;
}

/// <summary>A command that is shown only in battles on a grid.</summary>
public abstract class GridBattleMenuItem : PlainBattleMenuItem
{
    public sealed override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent)
    {
        if (Tarv.Battle.Grid.IsAlive())
            base.AddToMenu(list, owner, menu, parent);
    }
}

public class GridMoveBattleMenuItem : GridBattleMenuItem
{
    private protected override BMItemType Type => BMItemType.GridMove;
    private protected override LanguageInfo[] CommandText => Tarv.BattleTexts.gridMoveCommandText;
}

public class GridOrientationBattleMenuItem : GridBattleMenuItem
{
    private protected override BMItemType Type => BMItemType.GridOrientation;
    private protected override LanguageInfo[] CommandText => Tarv.BattleTexts.gridOrientationCommandText;
}

public class GridExamineBattleMenuItem : GridBattleMenuItem
{
    private protected override BMItemType Type => BMItemType.GridExamine;
    private protected override LanguageInfo[] CommandText => Tarv.BattleTexts.gridExamineCommandText;
}

public class AutoBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>
    /// Whether the AI chooses the next action for all members of the group, not only for the combatant who uses this command.
    /// </summary>
    [OldName("wholeGroup")] public bool groupAuto;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Auto;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        Add(list, new AutoBMItem(menu.contentLayout.GetChoiceContent(button), groupAuto));
}

public class EquipmentBattleMenuItem : BaseBattleMenuItem
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");
    public TitleContentLayout partContentLayout = new(ContentLayoutType.Both, ContentLayoutType.Both, ContentLayoutInfoType.None);

    /// <summary>The button for an equipment part that is empty, such as a hand without a weapon, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] emptyPartButton = PerLanguage.Info("Empty");

    public override bool IsType(BMItemType type) => type == BMItemType.Equipment;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        Add(list, new EquipmentPartBMItem(menu.contentLayout.GetChoiceContent(button), -1, parent));

    /// <summary>Returns the button of an equipment part. It shows what is worn there, with the part's name as the title.</summary>
    public ChoiceContent GetChoiceContent(Combatant combatant, int partIndex)
    {
        var worn = combatant.Equipment[combatant.Equipment[partIndex].GetRealPartID(partIndex)].Equipment;
        var choice = (worn != null ? partContentLayout.GetChoiceContent(worn, combatant) : partContentLayout.GetChoiceContent(emptyPartButton)) ?? new();
        choice.Title = partContentLayout.GetTitleContent(Tarv.EquipmentParts.Get(partIndex));
        return choice;
    }
}

public class CommandBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>Whether commands can be given only to members whom an AI controls.</summary>
    public bool onlyAICombatants;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Command;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        Add(list, new CommandBMItem(menu.contentLayout.GetChoiceContent(button), null, parent));
}

public class ChangeMemberBattleMenuItem : BaseBattleMenuItem
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.ChangeMember;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        Add(list, new ChangeMemberBMItem(menu.contentLayout.GetChoiceContent(button), null));
}
