using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>The research trees of a combatant, in the order in which they were added.</summary>
public class ResearchHandler : ISaveData
{
    private readonly ChangeMark changes = new();

    /// <summary>The combatant's trees. Each change creates a new array, since a loop over the old one may be running.</summary>
    private ResearchTree[] trees = [];

    /// <summary>The IDs of all trees that the combatant has ever had.</summary>
    private readonly List<int> addedTrees = [];

    public ResearchHandler(Combatant owner)
    {
        Owner = owner;
        owner.Changed += Update;
        changes.Mark();
    }

    /// <summary>Raised at most once per frame, when anything about the combatant's research has changed.</summary>
    public event CombatantChanged? Changed;

    public event Notify? ChangedSimple { add => changes.Changed += value; remove => changes.Changed -= value; }

    public Combatant Owner { get; }

    public bool HasResearch => trees.Length > 0;

    /// <summary>The number of items that are being researched.</summary>
    public int InResearch => trees.Sum(static tree => tree.InResearch);

    /// <param name="time">Time since the last call, in seconds.</param>
    public void Tick(float time)
    {
        foreach (var tree in trees)
            tree.TimeProgress(time);
        FireChanged();
    }

    /// <summary>Raises <see cref="Changed"/> if something has changed.</summary>
    public void FireChanged()
    {
        if (changes.Fire())
            Changed.Tell(Owner, static (changed, owner) => changed(owner));
    }

    /// <summary>Makes the next <see cref="FireChanged"/> notify displays.</summary>
    public void MarkDataChanged() => changes.Mark();

    /// <summary>Updates the durations of all research, since they can depend on the combatant's values.</summary>
    private void Update(Combatant combatant)
    {
        foreach (var tree in trees)
            tree.UpdateDuration();
    }

    internal void AbilityLearned(int id)
    {
        foreach (var tree in trees)
            foreach (var item in tree.GetItems())
                item.AbilityLearned(id);
    }

    #region Adding and removing

    /// <param name="multiAdd">Whether to add the tree even if the combatant already has it.</param>
    public void AddTree(int id, bool multiAdd = false, bool showNotification = false, bool showConsole = false) =>
        Add(Tarv.ResearchTrees.Get(id), multiAdd, showNotification, showConsole);

    /// <param name="checkParent">Whether to also add the research trees of the type's subtypes.</param>
    public void AddType(int typeID, bool checkParent = false, bool multiAdd = false, bool showNotification = false, bool showConsole = false)
    {
        foreach (var setting in Tarv.ResearchTrees.data)
            if (IsOfType(setting.researchTypeID, checkParent, typeID))
                Add(setting, multiAdd, showNotification, showConsole);
    }

    private static bool IsOfType(int type, bool checkParent, int wanted) =>
        type == wanted || checkParent && Tarv.ResearchTypes.Get(type).IsSubTypeOf(wanted);

    private void Add(ResearchTreeSetting setting, bool multiAdd, bool showNotification, bool showConsole)
    {
        if (!multiAdd && HasTree(setting.ID))
            return;
        var tree = new ResearchTree(this, setting.ID);
        trees = [.. trees, tree];
        MarkNew(tree);
        setting.ShowTreeAdded(Owner, tree, showNotification, showConsole);
        changes.Mark();
    }

    private void MarkNew(ResearchTree tree)
    {
        var isFirst = !addedTrees.Contains(tree.ID);
        if (isFirst)
            addedTrees.Add(tree.ID);
        if (MarkNewContent.ResearchTree.Marks(isFirst ? MarkNewContentType.FirstAdd : MarkNewContentType.EachAdd))
            tree.MarkAllNew();
    }

    /// <summary>Removes a research tree. Its running research ends without a message or a refund.</summary>
    /// <param name="removeAll">Whether to remove every copy of the tree, instead of only the first.</param>
    public void RemoveTree(int id, bool removeAll = false, bool showNotification = false, bool showConsole = false)
    {
        foreach (var tree in GetTree(id).Take(removeAll ? int.MaxValue : 1))
            RemoveTree(tree, showNotification, showConsole);
    }

    public void RemoveTree(ResearchTree tree, bool showNotification = false, bool showConsole = false)
    {
        if (!trees.Contains(tree))
            return;
        tree.Setting.ShowTreeRemoved(Owner, tree, showNotification, showConsole);
        trees = Array.FindAll(trees, held => held != tree);
        changes.Mark();
    }

    public void RemoveType(int typeID, bool checkParent = false, bool removeAll = false, bool showNotification = false, bool showConsole = false)
    {
        foreach (var setting in Tarv.ResearchTrees.data)
            if (IsOfType(setting.researchTypeID, checkParent, typeID))
                RemoveTree(setting.ID, removeAll, showNotification, showConsole);
    }

    #endregion

    #region Look-ups

    public bool HasTree(int id) => Array.Exists(trees, tree => tree.ID == id);

    public bool CheckTreeState(int id, ResearchTreeStateCheck state) => state switch
    {
        ResearchTreeStateCheck.Known => HasTree(id),
        ResearchTreeStateCheck.Unknown => !HasTree(id),
        ResearchTreeStateCheck.Complete => Array.Exists(trees, tree => tree.ID == id && tree.IsComplete),
        _ => false,
    };

    // A combatant can have several copies of the same tree. The methods below look at all copies.

    public List<ResearchTree> GetTree(int id) => [.. trees.Where(tree => tree.ID == id)];

    public List<ResearchItem> GetItem(int id, int index) => [.. GetTree(id).Select(tree => tree.GetItem(index)).OfType<ResearchItem>()];

    public List<ResearchTree> GetAllTrees() => [.. trees];

    public bool CheckItemState(int id, int index, ResearchItemState state) => GetItem(id, index).Exists(item => item.State == state);

    public bool CheckItemResearchCount(int id, int index, int count, ValueCheck check) =>
        GetItem(id, index).Exists(item => ValueHelper.CheckValue(item.ResearchCount, count, check));

    /// <param name="typeID">The type of the trees; −1 for all types.</param>
    /// <param name="states">Limits the result to trees that have an item in one of these states; null for all trees.</param>
    public List<ResearchTree> GetTreesByType(int typeID, bool checkParent, IReadOnlyList<ResearchDisplayType>? states = null) =>
        [.. trees.Where(tree => IsWanted(tree, typeID, checkParent) && (states == null || tree.ContainsItemState(states)))];

    private static bool IsWanted(ResearchTree tree, int typeID, bool checkParent) => typeID == -1 || IsOfType(tree.TypeID, checkParent, typeID);

    /// <summary>
    /// Returns the research types that a menu lists. Each of them, or one of its subtypes, has a research item in one of the states.
    /// </summary>
    /// <param name="parentType">The type whose menu is open. −1 for the menu of top-level types, −2 for a menu that lists all types.</param>
    public List<int> GetTypes(int parentType, IReadOnlyList<ResearchDisplayType> states)
    {
        List<int> types = [];
        foreach (var tree in trees)
            if (tree.ContainsItemState(states))
                Tarv.ResearchTypes.Get(tree.TypeID).AddTypeToList(parentType, types);
        return types;
    }

    public bool HasType(bool checkParent, int typeID, IReadOnlyList<ResearchDisplayType> states) =>
        Array.Exists(trees, tree => IsWanted(tree, typeID, checkParent) && tree.ContainsItemState(states));

    /// <summary>
    /// Returns whether a research tree of this type is marked as new. If
    /// <paramref name="checkParent"/> is true, trees of its subtypes count too.
    /// </summary>
    public bool IsNewType(bool checkParent, int typeID) =>
        Array.Exists(trees, tree => tree.IsNewContent && IsOfType(tree.TypeID, checkParent, typeID));

    #endregion

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("inResearchCount", InResearch);
        data.Set("trees", Array.ConvertAll(trees, static tree => tree.SaveGame()));
        if (addedTrees.Count > 0)
            data.Set("addedTrees", addedTrees.ToArray());
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        addedTrees.Clear();
        addedTrees.AddRange(data.Get("addedTrees", Array.Empty<int>()));
        // Skips trees that the project no longer has; otherwise another tree would take their place.
        trees = [.. from saved in data.GetFileArray("trees") ?? []
            where saved != null && DefinitionList.Has(Tarv.ResearchTrees.data, saved.Get("id", 0))
            select new ResearchTree(this, saved)];
        addedTrees.AddRange(trees.Select(static tree => tree.ID).Distinct().Except(addedTrees).ToArray());
        changes.Mark();
    }
}
