using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Abilities that the player chooses from, and pays for. Trees can lie below each other as types do.</summary>
public class AbilityTree : BaseTreeType
{
    public bool isSubTree;
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int parentTreeID;
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;
    public AbilityLeaf[] ability = [];

    public AbilityTree() { }

    public AbilityTree(string name) : base(name) { }

    protected override string IconWord => "abilitytree";

    public override int ParentType => isSubTree && parentTreeID != ID ? parentTreeID : -1;

    protected override BaseTreeType[] Tree => Tarv.AbilityTrees.data;

    /// <summary>What the combatant can or could learn here, as menus show it.</summary>
    public List<IShortcut> GetAbilities(
        Combatant combatant, bool addLearned, bool addLevelUp, bool addLearnable, bool addNotLearnable) => throw new NotImplementedException();
}

/// <summary>An ability of a tree.</summary>
public class AbilityLeaf : DevelopmentLeaf
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;

    /// <summary>The combatant's group learns it.</summary>
    public bool isGroupAbility;

    public bool showNotification = true;
    public bool showConsole = true;

    public override void Learn(Combatant combatant) => throw new NotImplementedException();

    public override IShortcut? GetShortcut(Combatant combatant, UpgradeDisplayType displayType) => throw new NotImplementedException();
}

public class AbilityTreesSettings(TarvProjectAsset project) : LanguageListSettings<AbilityTree>(project)
{
    public AbilityTree[] data = [new("Default Tree")];

    public override string FILENAME => "abilityTrees";
    public override TarvDataType DataType => TarvDataType.AbilityTree;
    protected override ref AbilityTree[] Entries => ref data;

    protected override AbilityTree NewEntry() => new("New");
}

/// <summary>An ability of a tree that the combatant hasn't learned yet.</summary>
public class AbilityLeafShortcut(AbilityLeaf setting) : BaseShortcut
{
    public AbilityLeaf Setting => setting;

    public AbilityShortcut Shortcut { get; set; } = new(setting.abilityID, setting.level, AbilityActionType.Ability);

    protected override IContentSimple? Shown => Shortcut;

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => shortcut is AbilityLeafShortcut other && Shortcut.IsEqual(other.Shortcut);

    public override int BuyPrice => Shortcut.BuyPrice;

    public override DragInfo GetDrag(IDragOrigin? origin, Combatant? user) => Shortcut.GetDrag(origin, user);

    public override string GetLevelUpCostString(Combatant combatant) => setting.GetCostString(combatant);

    public override IPortrait? GetPortrait(int typeID) => Shortcut.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => Shortcut.GetInfo(c);

    public override string GetName() => throw new NotImplementedException();

    public override string GetDescription() => throw new NotImplementedException();

    public override GuiContent GetContent() => throw new NotImplementedException();
}
