using System.Collections.Generic;
using Halden;

namespace TarvFramework.UI;

/// <summary>What a command of the battle menu is, and which entries it adds there.</summary>
public abstract class BaseBattleMenuItem : BaseTypeData
{
    public CustomChoiceSkin customSkin = new();

    protected override string GetTypeNamespace() => "UI.";

    public abstract bool IsType(BMItemType type);

    /// <param name="parent">The command that these settings belong to.</param>
    public abstract void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent);

    /// <summary>Adds an entry to the first list. Those of the lists below look like any other.</summary>
    private protected void Add(List<BMItem> list, BMItem entry)
    {
        customSkin.SetSkin(entry.Content);
        list.Add(entry);
    }

    private protected void AddAttack(List<BMItem> list, Combatant owner, BattleMenu menu, AbilityShortcut? attack, LanguageInfo[]? button)
    {
        if (attack != null)
            Add(list, new AbilityBMItem(button == null ? menu.contentLayout.GetChoiceContent(attack, owner) : menu.contentLayout.GetChoiceContent(button), attack));
    }

    private protected void AddCommand(List<BMItem> list, BattleMenu menu, BMItemType type, LanguageInfo[] button) =>
        Add(list, new BaseBMItem(menu.contentLayout.GetChoiceContent(button), type));
}

public class AttackBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the attack itself instead of <see cref="button"/>.</summary>
    public bool useAbilityInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Attack;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        AddAttack(list, owner, menu, owner.Abilities.GetCurrentBaseAttack(), useAbilityInfo ? null : button);
}

public class ClassAbilityBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the ability itself instead of <see cref="button"/>.</summary>
    public bool useAbilityInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.ClassAbility;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        AddAttack(list, owner, menu, owner.Abilities.GetClassAbility(), useAbilityInfo ? null : button);
}

public class DefendBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Defend;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        AddCommand(list, menu, BMItemType.Defend, useActionInfo ? Tarv.BattleTexts.defendCommandText : button);
}

public class EscapeBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.Escape;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        AddCommand(list, menu, BMItemType.Escape, useActionInfo ? Tarv.BattleTexts.escapeCommandText : button);
}

public class EndBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.End;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        AddCommand(list, menu, BMItemType.End, useActionInfo ? Tarv.BattleTexts.noneCommandText : button);
}

public class AutoBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The other members of the group choose by themselves, too.</summary>
    public bool groupAuto;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        groupAuto = data.Get("wholeGroup", groupAuto);
    }

    public override bool IsType(BMItemType type) => type == BMItemType.Auto;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        Add(list, new AutoBMItem(menu.contentLayout.GetChoiceContent(button), groupAuto));
}

public class EquipmentBattleMenuItem : BaseBattleMenuItem
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");
    public TitleContentLayout partContentLayout = new(ContentLayoutType.Both, ContentLayoutType.Both, ContentLayoutInfoType.None);
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] emptyPartButton = PerLanguage.Info("Empty");

    public override bool IsType(BMItemType type) => type == BMItemType.Equipment;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent) =>
        Add(list, new EquipmentPartBMItem(menu.contentLayout.GetChoiceContent(button), -1, parent));

    /// <summary>The button of a part: what is worn there, with the part's name as title.</summary>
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

#region Only in battles on a grid

public class GridMoveBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.GridMove;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent)
    {
        if (Tarv.Battle.Grid.IsAlive())
            AddCommand(list, menu, BMItemType.GridMove, useActionInfo ? Tarv.BattleTexts.gridMoveCommandText : button);
    }
}

public class GridOrientationBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.GridOrientation;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent)
    {
        if (Tarv.Battle.Grid.IsAlive())
            AddCommand(list, menu, BMItemType.GridOrientation, useActionInfo ? Tarv.BattleTexts.gridOrientationCommandText : button);
    }
}

public class GridExamineBattleMenuItem : BaseBattleMenuItem
{
    /// <summary>The button shows the battle texts' command instead of <see cref="button"/>.</summary>
    public bool useActionInfo;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");

    public override bool IsType(BMItemType type) => type == BMItemType.GridExamine;

    public override void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu, BattleMenuItem parent)
    {
        if (Tarv.Battle.Grid.IsAlive())
            AddCommand(list, menu, BMItemType.GridExamine, useActionInfo ? Tarv.BattleTexts.gridExamineCommandText : button);
    }
}

#endregion
