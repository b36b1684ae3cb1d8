/*
 * Declares what can be asked of, and done to, the research trees of one combatant. Trees are
 * addressed by ID, by research type or as an instance, and their items by tree ID plus index. A
 * combatant can have several copies of the same tree, which is why lookups by ID return lists and
 * removal distinguishes one copy from all. Each ResearchTree is constructed with its handler, so
 * trees and handler refer to each other.
 */
using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>What a combatant researches.</summary>
public class ResearchHandler : ISaveData
{
    /// <summary>
    /// No setter for Owner is offered, so another combatant needs a handler of its own.
    /// </summary>
    public ResearchHandler(Combatant owner) => throw new NotImplementedException();

    /// <summary>Told once in the next frame.</summary>
    public event CombatantChanged? Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event Notify? ChangedSimple { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public Combatant Owner => throw new NotImplementedException();

    public bool HasResearch => throw new NotImplementedException();

    /// <summary>How many items are being researched.</summary>
    public int InResearch => throw new NotImplementedException();

    /// <param name="time">Seconds.</param>
    public void Tick(float time) => throw new NotImplementedException();

    /// <param name="multiAdd">Also when the combatant has it already.</param>
    public void AddTree(int id, bool multiAdd, bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <summary>
    /// The checkParent flag concerns the hierarchy that ResearchType builds with isSubType and
    /// parentTypeID.
    /// </summary>
    public void AddType(
        int typeID, bool checkParent, bool multiAdd, bool showNotification,
        bool showConsole) => throw new NotImplementedException();

    /// <param name="removeAll">Every copy, not only the first.</param>
    public void RemoveTree(int id, bool removeAll, bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <summary>
    /// Names one particular copy, where an ID can match several.
    /// </summary>
    public void RemoveTree(ResearchTree tree, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveType(
        int typeID, bool checkParent, bool removeAll, bool showNotification,
        bool showConsole) => throw new NotImplementedException();

    public bool HasTree(int id) => throw new NotImplementedException();

    /// <summary>
    /// Unlike HasTree, this can also ask for completion, or for the absence of a tree.
    /// </summary>
    public bool CheckTreeState(int id, ResearchTreeStateCheck state) => throw new NotImplementedException();

    // Of each copy of a tree.

    public List<ResearchTree> GetTree(int id) => throw new NotImplementedException();

    /// <summary>
    /// The index is the item's place in the tree. The result is a list because each copy of the
    /// tree has its own item there, with its own state and progress.
    /// </summary>
    public List<ResearchItem> GetItem(int id, int index) => throw new NotImplementedException();

    public List<ResearchTree> GetAllTrees() => throw new NotImplementedException();

    /// <summary>
    /// Compares the item's own state, not the ResearchDisplayType that menus show, which also
    /// covers limits, costs and requirements.
    /// </summary>
    public bool CheckItemState(int id, int index, ResearchItemState state) => throw new NotImplementedException();

    /// <summary>
    /// A count is needed besides the state because a setting can allow an item to be researched
    /// more than once.
    /// </summary>
    public bool CheckItemResearchCount(int id, int index, int count, ValueCheck check) => throw new NotImplementedException();

    /// <param name="typeID">−1 for all.</param>
    /// <param name="states">Only trees with an item that menus show like this; none for all.</param>
    public List<ResearchTree> GetTreesByType(
        int typeID, bool checkParent, IReadOnlyList<ResearchDisplayType>? states = null) => throw new NotImplementedException();

    /// <summary>
    /// The states are a required argument here and in HasType, whereas GetTreesByType can go
    /// without them.
    /// </summary>
    public List<int> GetTypes(int parentType, IReadOnlyList<ResearchDisplayType> states) => throw new NotImplementedException();

    public bool HasType(bool checkParent, int typeID, IReadOnlyList<ResearchDisplayType> states) => throw new NotImplementedException();

    public bool HasNewTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public void MarkDataChanged(bool fireChanged) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    /// <summary>
    /// The parameter is nullable although SaveGame returns a non-null object, so callers may pass
    /// on a missing entry.
    /// </summary>
    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
