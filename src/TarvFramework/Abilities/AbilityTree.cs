using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Abilities that the player chooses from, and pays for. Trees can lie below each other as types do.</summary>
public class AbilityTree : BaseTreeType
{
    /// <summary>The tree is part of another one, <see cref="parentTreeID"/>.</summary>
    public bool isSubTree;
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int parentTreeID;

    /// <summary>Whether learning it has its own console text, instead of the one in the console settings.</summary>
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;

    /// <summary>Whether forgetting it has its own console text, instead of the one in the console settings.</summary>
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;
    [TarvEditorArray(TarvDataType.Ability, nameof(AbilityLeaf.abilityID))] public AbilityLeaf[] ability = [];

    public AbilityTree() { }

    public AbilityTree(string name) : base(name) { }

    protected override string IconWord => "abilitytree";

    public override int ParentType => isSubTree && parentTreeID != ID ? parentTreeID : -1;

    protected override BaseTreeType[] Tree => Tarv.AbilityTrees.data;

    /// <summary>What the combatant can or could learn here, as menus show it.</summary>
    /// <param name="addLevelUp">What it has learned and can raise for experience.</param>
    /// <param name="addLearned">What else it has learned.</param>
    public List<IShortcut> GetAbilities(Combatant combatant, bool addLearned, bool addLevelUp, bool addLearnable, bool addNotLearnable)
    {
        List<IShortcut> list = [];
        foreach (var leaf in ability)
        {
            var shown = leaf.GetShortcut(combatant, UpgradeDisplayType.Upgradeable);
            var isWanted = shown switch
            {
                AbilityLeafShortcut => leaf.CanLearn(combatant) ? addLearnable : addNotLearnable,
                AbilityShortcut learned => learned.CanLevelUpSpend(combatant) ? addLevelUp : addLearned,
                _ => false,
            };
            if (isWanted)
                list.Add(shown!);
        }
        return list;
    }
}

/// <summary>An ability of a tree.</summary>
public class AbilityLeaf : DevelopmentLeaf
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;

    /// <summary>The combatant's whole group learns the ability, and has it for as long as he belongs to it.</summary>
    public bool isGroupAbility;

    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>What is known already costs nothing.</summary>
    public override void Learn(Combatant combatant)
    {
        if (IsLearned(combatant) || !CanLearn(combatant))
            return;
        ConsumeCosts(combatant);
        if (isGroupAbility)
            combatant.Group.Abilities.Learn(abilityID, level, showNotification, showConsole);
        else
            combatant.Abilities.Learn(abilityID, level, showNotification, showConsole);
    }

    private bool IsLearned(Combatant combatant) =>
        isGroupAbility ? combatant.Group.Abilities.HasLearned(abilityID, level) : combatant.Abilities.HasLearned(abilityID, level);

    /// <summary>The ability itself, once it is learned, to be used at whatever level the player has chosen.</summary>
    public override IShortcut? GetShortcut(Combatant combatant, UpgradeDisplayType displayType) =>
        IsLearned(combatant) ? combatant.Abilities.Get(abilityID) : new AbilityLeafShortcut(this);
}

public class AbilityTreesSettings(TarvProjectAsset project) : LanguageListSettings<AbilityTree>(project)
{
    public AbilityTree[] data = [new("Default Tree")];

    public override string FILENAME => "abilityTrees";
    public override TarvDataType DataType => TarvDataType.AbilityTree;
    protected override ref AbilityTree[] Entries => ref data;

    protected override AbilityTree NewEntry() => new("New");

    /// <summary>For editors: a status value has become another kind, and pays for nothing any more.</summary>
    public void SetStatusValueType(int index, StatusValueType type)
    {
        foreach (var tree in data)
            foreach (var leaf in tree.ability)
                leaf.learnCost = Array.FindAll(leaf.learnCost, cost => cost.type != LearnCostType.Experience || cost.statusID != index);
    }
}

/// <summary>An ability of a tree that the combatant hasn't learned yet.</summary>
public class AbilityLeafShortcut(AbilityLeaf setting) : BaseShortcut
{
    public AbilityLeaf Setting => setting;

    public AbilityShortcut Shortcut { get; set; } = new(setting.abilityID, setting.level, AbilityActionType.Ability);

    protected override IContentSimple? Shown => Shortcut;

    public override IShortcut GetCopy(int quantity)
    {
        var copy = new AbilityLeaf();
        copy.SetData(setting.GetData());
        return new AbilityLeafShortcut(copy);
    }

    public override bool IsEqual(IShortcut? shortcut) => shortcut is AbilityLeafShortcut other && Shortcut.IsEqual(other.Shortcut);

    public override int BuyPrice => Shortcut.BuyPrice;

    public override DragInfo GetDrag(IDragOrigin? origin, Combatant? user) => Shortcut.GetDrag(origin, user);

    public override string GetLevelUpCostString(Combatant combatant) => setting.GetCostString(combatant);

    public override IPortrait? GetPortrait(int typeID) => Shortcut.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => Shortcut.GetInfo(c);

    public override string GetName() => setting.GetName(Shortcut);

    public override string GetDescription() => setting.GetDescription(Shortcut);

    public override GuiContent GetContent() => setting.GetContent(Shortcut);
}
