using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A tree of abilities that the player can learn by paying for them. Trees can be part of other trees.</summary>
public class AbilityTree : BaseTreeType
{
    /// <summary>Whether the tree is part of another one, <see cref="parentTreeID"/>.</summary>
    public bool isSubTree;
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int parentTreeID;

    /// <summary>
    /// Whether the console shows <see cref="consoleLearning"/> when the tree is learned, instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;

    /// <summary>
    /// Whether the console shows <see cref="consoleForgetting"/> when the tree is forgotten, instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;
    [TarvEditorArray(TarvDataType.Ability, nameof(AbilityLeaf.abilityID))] public AbilityLeaf[] ability = [];

    public AbilityTree() { }

    public AbilityTree(string name) : base(name) { }

    protected override string IconWord => "abilitytree";

    public override int ParentType => isSubTree && parentTreeID != ID ? parentTreeID : -1;

    protected override BaseTreeType[] Tree => Tarv.AbilityTrees.data;

    /// <summary>Returns the tree's abilities for a combatant's menu, both learned and not yet learned.</summary>
    /// <param name="addLevelUp">Whether to include learned abilities whose next level the combatant can buy now.</param>
    /// <param name="addLearned">Whether to include learned abilities that the combatant can't level up now, for
    /// example abilities at their highest level.</param>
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

/// <summary>An ability in a tree.</summary>
public class AbilityLeaf : DevelopmentLeaf
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;

    /// <summary>Whether the combatant's whole group learns the ability. Members have it for as long as they are in the group.</summary>
    public bool isGroupAbility;

    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>
    /// Lets the combatant learn the ability, and takes the cost from them. Does nothing if the combatant
    /// already knows the ability or can't learn it.
    /// </summary>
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

    /// <summary>
    /// Returns the learned ability. If the combatant hasn't learned it at this <see cref="level"/> yet, returns a shortcut for learning it.
    /// </summary>
    public override IShortcut? GetShortcut(Combatant combatant, UpgradeDisplayType displayType) =>
        IsLearned(combatant) ? combatant.Abilities.Get(abilityID) : new AbilityLeafShortcut(this);
}

public class AbilityTreesSettings(TarvProjectAsset project) : LanguageListSettings<AbilityTree>(project, [new("Default Tree")])
{
    public override string FILENAME => "abilityTrees";
    public override TarvDataType DataType => TarvDataType.AbilityTree;

    /// <summary>
    /// Removes all learning costs that have to be paid with this status value. Called by editors when the type of the status
    /// value has changed, because it may no longer count experience.
    /// </summary>
    public void SetStatusValueType(int index, StatusValueType type)
    {
        foreach (var tree in data)
            foreach (var leaf in tree.ability)
                leaf.learnCost = Array.FindAll(leaf.learnCost, cost => cost.type != LearnCostType.Experience || cost.statusID != index);
    }
}

/// <summary>Stands for an ability of a tree that the combatant hasn't learned yet, for example in a menu.</summary>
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
