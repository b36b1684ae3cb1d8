using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>All crafting recipes, AI behaviours or AI rulesets in an inventory. Their ids are the indexes of their definitions.</summary>
/// <param name="count">Returns how many definitions of this kind the project has.</param>
/// <param name="make">Creates a shortcut from an id and a quantity.</param>
internal sealed class HeldContent<T>(
    Inventory inventory, ItemDropType kind, Func<int> count, Func<int, int, T> make, Func<MarkNewContent> marking)
    where T : HeldShortcut, new()
{
    private readonly List<T> held = [];

    // The ids of everything that was ever added, even if it has been removed since. They decide what is marked as new.
    private readonly List<int> everAdded = [];

    public bool IsEmpty => held.Count == 0;

    public void Clear()
    {
        held.Clear();
        everAdded.Clear();
        inventory.MarkFireChanged();
    }

    #region Adding and removing

    /// <summary>
    /// Adds a recipe or an AI. If the inventory already has it, only its quantity increases. If the inventory doesn't count
    /// copies of it, nothing changes.
    /// </summary>
    public void Add(int id, int quantity, bool showNotification, bool showConsole, bool markNew)
    {
        if (Find(id) is not { } known)
            AddNew(make(id, quantity), markNew);
        else if (!known.IsCounted)
            return;
        else
        {
            known.Quantity += quantity;
            if (markNew)
                marking().MarkEachChange(known);
        }
        Tell(id, quantity, isAdded: true, showNotification, showConsole);
    }

    private void AddNew(T shortcut, bool markNew)
    {
        held.Add(shortcut);
        var isFirst = !everAdded.Contains(shortcut.ID);
        if (isFirst)
            everAdded.Add(shortcut.ID);
        if (!markNew)
            return;
        if (isFirst)
            marking().MarkFirstAdd(shortcut);
        else
            marking().MarkEachAdd(shortcut);
    }

    /// <param name="quantity">How many to remove; −1 for all.</param>
    public void Remove(int id, int quantity, bool showNotification, bool showConsole)
    {
        if (Find(id) is not { } known)
            return;
        if (quantity != -1 && quantity < known.Quantity)
            known.Quantity -= quantity;
        else
        {
            quantity = known.Quantity;
            held.Remove(known);
        }
        Tell(id, quantity, isAdded: false, showNotification, showConsole);
    }

    private void Tell(int id, int quantity, bool isAdded, bool showNotification, bool showConsole)
    {
        make(id, 1).Tell(quantity, isAdded, showNotification, showConsole);
        inventory.FireChanged(kind, id, 0, isAdded ? quantity : -quantity);
    }

    public void AddType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) =>
        ForType(typeID, checkParent, id => Add(id, quantity, showNotification, showConsole, markNew: true));

    public void RemoveType(int typeID, bool checkParent, int quantity, bool showNotification, bool showConsole) =>
        ForType(typeID, checkParent, id => Remove(id, quantity, showNotification, showConsole));

    private void ForType(int typeID, bool checkParent, Action<int> change)
    {
        for (var id = 0; id < count(); id++)
            if (IsOfType(TypeOf(make(id, 1)), typeID, checkParent))
                change(id);
    }

    /// <summary>
    /// Takes one copy of an AI out of the inventory, so that a combatant can use it. If copies aren't counted, the inventory keeps
    /// the AI. Returns false if the inventory doesn't have the AI.
    /// </summary>
    public bool TakeOut(int id)
    {
        if (Find(id) is not { Quantity: > 0 } known)
            return false;
        if (known.IsCounted)
            Remove(id, 1, showNotification: false, showConsole: false);
        return true;
    }

    #endregion

    #region Queries

    private T? Find(int id) => held.Find(shortcut => shortcut.ID == id);

    public bool Has(int id, int quantity) => Find(id) is { } known && (!known.IsCounted || known.Quantity >= quantity);

    public int GetQuantity(int id) => Find(id)?.Quantity ?? 0;

    /// <summary>
    /// Adds the recipe or AI with this id to <paramref name="list"/>. If the inventory holds more pieces than <paramref name="quantity"/>,
    /// the list gets a copy with only <paramref name="quantity"/> pieces.
    /// </summary>
    public void Get(int id, int quantity, List<IShortcut> list)
    {
        if (Find(id) is { } known)
            list.Add(quantity >= known.Quantity ? known : known.GetCopy(quantity));
    }

    /// <param name="typeID">The type of the recipes or AIs to return; −1 for all types.</param>
    public List<T> GetByType(int typeID, bool checkParent) =>
        held.FindAll(shortcut => typeID == -1 || IsOfType(TypeOf(shortcut), typeID, checkParent));

    /// <param name="typeID">The type of the recipes or AIs to look for; −1 for any type.</param>
    public bool HasType(int typeID, bool checkParent, bool onlyNew) =>
        held.Exists(shortcut => (shortcut.IsNewContent || !onlyNew) && (typeID == -1 || IsOfType(TypeOf(shortcut), typeID, checkParent)));

    private static BaseTreeType TypeOf(T shortcut) => (BaseTreeType)shortcut.GetTypeContent()!;

    private static bool IsOfType(BaseTreeType type, int typeID, bool checkParent) => type.ID == typeID || checkParent && type.IsSubTypeOf(typeID);

    /// <summary>
    /// Returns the ids of the types that a menu lists below <paramref name="parentType"/>. Skips
    /// types to which nothing in the inventory belongs.
    /// </summary>
    /// <param name="parentType">The id of a type; −1 for the top level, −2 for all levels.</param>
    public List<int> GetTypes(int parentType)
    {
        List<int> found = [];
        foreach (var shortcut in held)
            TypeOf(shortcut).AddTypeToList(parentType, found);
        return found;
    }

    /// <param name="types">The types of the recipes or AIs to return; null for all types.</param>
    public List<T> GetSellable(List<int>? types) =>
        held.FindAll(shortcut => shortcut.Price.sellable && types?.Contains(shortcut.TypeID) != false);

    #endregion

    public void Save(DataObject data, string key, string addedKey, bool withContent)
    {
        if (withContent)
            data.Set(key, held.ConvertAll(static shortcut => shortcut.SaveGame()).ToArray());
        if (everAdded.Count > 0)
            data.Set(addedKey, everAdded.ToArray());
    }

    /// <summary>
    /// Loads the ids of all things that were ever added. If <paramref name="withContent"/> is true, also loads the things that the
    /// inventory held, except for those that the project no longer contains.
    /// </summary>
    public void Load(DataObject data, string key, string addedKey, bool withContent)
    {
        if (data.TryRead(addedKey, out int[]? added) && added != null)
            everAdded.AddRange(added);
        foreach (var saved in withContent ? data.GetFileArray(key) ?? [] : [])
        {
            var shortcut = new T();
            shortcut.LoadGame(saved);
            Restore(shortcut);
        }
    }

    public void Restore(T shortcut)
    {
        if (shortcut.Exists)
            AddNew(shortcut, markNew: false);
    }
}
