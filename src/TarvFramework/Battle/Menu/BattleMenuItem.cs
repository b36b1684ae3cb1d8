using System.Collections.Generic;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>The types of commands in a battle menu. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum BMItemType
{
    Attack = 0, Ability = 1, ClassAbility = 2, Item = 3, Defend = 4, Escape = 5, End = 6, Auto = 7, Equipment = 8, Command = 9,
    ChangeMember = 10, GridMove = 11, GridOrientation = 12, GridExamine = 13, AIBehaviour = 14, AIRuleset = 15,
}

/// <summary>A command in the settings of a battle menu. It can add several buttons to the menu, for example one for each ability.</summary>
public class BattleMenuItem : BaseData
{
    public BMItemType type;

    /// <summary>The command's settings. Their class depends on <see cref="type"/>.</summary>
    public BaseBattleMenuItem settings = new AttackBattleMenuItem();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.GetFile(nameof(settings)) != null)
            return;
        // Older data stores these settings under the name of their type, or directly in the command.
        EditorAutoSetup(nameof(settings));
        settings.SetData(data.GetFile(OlderName(type)) ?? data);
    }

    private static string OlderName(BMItemType type) => type switch
    {
        BMItemType.Attack => "attack",
        BMItemType.Ability => "ability",
        BMItemType.ClassAbility => "classAbility",
        BMItemType.Item => "item",
        BMItemType.Auto => "auto",
        BMItemType.Equipment => "equipment",
        BMItemType.Command => "command",
        BMItemType.AIBehaviour => "aiBehaviour",
        BMItemType.AIRuleset => "aiRuleset",
        _ => "",
    };

    /// <summary>
    /// Called by editors when the command's type has changed. Creates settings for the new type, and copies the values of all fields
    /// that both types have.
    /// </summary>
    public override void EditorAutoSetup(string fieldName)
    {
        if (settings.IsType(type) || Make(type) is not { } made)
            return;
        made.SetData(settings.GetData());
        settings = made;
    }

    private static BaseBattleMenuItem? Make(BMItemType type) => type switch
    {
        BMItemType.Attack => new AttackBattleMenuItem(),
        BMItemType.Ability => new AbilityBattleMenuItem(),
        BMItemType.ClassAbility => new ClassAbilityBattleMenuItem(),
        BMItemType.Item => new ItemBattleMenuItem(),
        BMItemType.Defend => new DefendBattleMenuItem(),
        BMItemType.Escape => new EscapeBattleMenuItem(),
        BMItemType.End => new EndBattleMenuItem(),
        BMItemType.Auto => new AutoBattleMenuItem(),
        BMItemType.Equipment => new EquipmentBattleMenuItem(),
        BMItemType.Command => new CommandBattleMenuItem(),
        BMItemType.ChangeMember => new ChangeMemberBattleMenuItem(),
        BMItemType.GridMove => new GridMoveBattleMenuItem(),
        BMItemType.GridOrientation => new GridOrientationBattleMenuItem(),
        BMItemType.GridExamine => new GridExamineBattleMenuItem(),
        BMItemType.AIBehaviour => new AIBehaviourBattleMenuItem(),
        BMItemType.AIRuleset => new AIRulesetBattleMenuItem(),
        _ => null,
    };

    public void AddToMenu(List<BMItem> list, Combatant owner, BattleMenu menu) => settings.AddToMenu(list, owner, menu, this);
}
