using System;
using System.Collections.Generic;

namespace TarvFramework;

public partial class CombatantAbilities
{
    private readonly List<int> abilityTree = [];

    /// <summary>All that it ever learned, for marks on new content.</summary>
    private readonly List<int> addedAbilityTrees = [];
    private readonly List<int> newAbilityTrees = [];

    /// <summary>New marks have changed since the tree menu last looked.</summary>
    public bool TreeDataChanged { get; set; }

    /// <summary>False for a tree that is known already.</summary>
    public bool LearnTree(int treeID, bool showConsole) => throw new NotImplementedException();

    public void ForgetTree(int treeID, bool showConsole) => throw new NotImplementedException();

    public bool HasTrees() => abilityTree.Count > 0;

    public bool HasTree(bool checkParent, int treeID, bool checkNewContent) => throw new NotImplementedException();

    /// <summary>The trees to show at one level.</summary>
    public List<int> GetTrees(int parentTreeID) => throw new NotImplementedException();

    public bool UnmarkNewTree(int treeID) => throw new NotImplementedException();
}
