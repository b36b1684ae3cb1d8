using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>A combatant's shortcut lists. One of them is the current one. There can be separate lists for each class.</summary>
public class CombatantShortcuts(Combatant owner) : ISaveData
{
    private readonly ShortcutLists<CombatantShortcutList> lists = new();

    /// <summary>
    /// The shortcut lists of the combatant's former classes, by the ids of the classes. They are kept
    /// in case the combatant returns to one of them.
    /// </summary>
    private readonly Dictionary<int, CombatantShortcutList[]> classShortcutList = [];

    /// <summary>New abilities and items that are waiting to be put into slots automatically.</summary>
    private readonly List<IShortcut> autoAdd = [];

    /// <summary>
    /// The ability, item or command in use: the player is choosing its targets, or the combatant is performing it. Null if there is none.
    /// </summary>
    public IShortcut? Active { get; set; }

    public void DisableActive()
    {
        if (Active == null)
            return;
        owner.BattleMenu?.StopTargetSelection();
        Active = null;
    }

    public void RegisterChanges() => owner.Equipment.Changed += EquipmentChanged;

    public void ClearClassLists() => classShortcutList.Clear();

    public void EquipmentChanged(Combatant combatant)
    {
        if (combatant == owner)
            UpdateShortcuts();
    }

    /// <summary>
    /// Updates all slots of the combatant and the group to the current state of their abilities, items and other content. Depending on the
    /// settings, slots are emptied if their content is no longer available.
    /// </summary>
    public void UpdateShortcuts()
    {
        foreach (var list in lists.All)
            list.UpdateShortcuts();
        owner.Group.Shortcuts.UpdateShortcuts();
    }

    public void Init(Class cl) => lists.All = UsesClass && classShortcutList.TryGetValue(owner.ClassID, out var known) ? known : MakeLists(cl);

    /// <summary>
    /// Switches to the shortcut lists of the new class. Those of the old class are kept in case the combatant returns to it.
    /// </summary>
    public void ChangeClass(int prevClassID, Class newClass)
    {
        if (!UsesClass)
            return;
        classShortcutList[prevClassID] = lists.All;
        Init(newClass);
    }

    private bool UsesClass => owner.Setting.useClassShortcuts;

    private CombatantShortcutList[] MakeLists(Class cl)
    {
        CombatantTraits own = UsesClass ? cl : owner.Setting;
        var general = Tarv.ShortcutSettings;
        var made = MakeLists(own.ownShortcutListCount ? own.shortcutListCount : general.shortcutListCount);
        // Stores the lists before filling their slots, since the assignments look for the lists here.
        lists.All = made;
        foreach (var assignment in own.replaceDefaultShortcuts ? [] : general.defaultShortcut)
            assignment.Assign(owner);
        foreach (var assignment in own.defaultShortcut)
            assignment.Assign(owner);
        return made;
    }

    private CombatantShortcutList[] MakeLists(int count)
    {
        var made = new CombatantShortcutList[Math.Max(0, count)];
        for (var i = 0; i < made.Length; i++)
            made[i] = new(owner);
        return made;
    }

    public CombatantShortcutList? Current => lists.Current;

    /// <summary>Returns a shortcut list. For −1 or an invalid index, returns the current one.</summary>
    public CombatantShortcutList? GetList(int index) => lists.Get(index);

    public void ChangeList(int change, bool loop)
    {
        lists.Change(change, loop);
        owner.MarkHUDUpdate();
    }

    public void SetList(int index)
    {
        lists.Set(index);
        owner.MarkHUDUpdate();
    }

    /// <summary>Remembers a new ability or item, so that <see cref="CheckAutoAdd"/> can put it into a slot.</summary>
    public void AutoAdd(Combatant combatant, IShortcut? shortcut)
    {
        if (shortcut != null && combatant == owner)
            autoAdd.Add(shortcut);
    }

    /// <summary>
    /// Called every frame. Puts one new ability or item into one slot. An ability or item can fill several slots, so the list of new
    /// ones is cleared only when none of them fits into another slot.
    /// </summary>
    public void CheckAutoAdd()
    {
        if (autoAdd.Count == 0)
            return;
        var rules = AutoAddRules(owner);
        foreach (var shortcut in autoAdd)
            if (Array.Exists(rules, rule => rule.AutoAdd(owner, shortcut)))
                return;
        autoAdd.Clear();
    }

    public void AutoArrange()
    {
        foreach (var rule in AutoArrangeRules(owner))
            rule.AutoArrange(owner);
    }

    internal static AutoShortcutSlots[] AutoAddRules(Combatant combatant)
    {
        var own = SettingOf(combatant);
        return own.replaceDefaultAutoAddSlots ? own.autoAddShortcuts : [.. Tarv.ShortcutSettings.autoAddShortcuts, .. own.autoAddShortcuts];
    }

    internal static AutoShortcutSlots[] AutoArrangeRules(Combatant combatant)
    {
        var own = SettingOf(combatant);
        return own.replaceDefaultAutoArrangeSlots ? own.autoArrangeShortcuts
            : [.. Tarv.ShortcutSettings.autoArrangeShortcuts, .. own.autoArrangeShortcuts];
    }

    /// <summary>Returns the definition that decides about the combatant's shortcuts: the class's or the combatant's own.</summary>
    private static CombatantTraits SettingOf(Combatant combatant) =>
        combatant.Setting.useClassShortcuts ? Tarv.Classes.Get(combatant.ClassID) : combatant.Setting;

    public DefendShortcut DefendShortcut { get; } = new();

    public EscapeShortcut EscapeShortcut { get; } = new();

    public NoneShortcut NoneShortcut { get; } = new();

    public GridExamineShortcut GridExamineShortcut { get; } = new();

    public GridMoveShortcut? GridMoveShortcut { get; set; }

    public GridOrientationShortcut? GridOrientationShortcut { get; set; }

    public DataObject SaveGame()
    {
        // The list of new abilities and items isn't saved. Those that are still in it would have no slot after loading.
        while (autoAdd.Count > 0)
            CheckAutoAdd();
        var data = new DataObject();
        data.Set("shortcutList", Array.ConvertAll(lists.All, static list => list.SaveGame()));
        var ofClasses = new DataObject();
        foreach (var (classID, kept) in classShortcutList)
            ofClasses.Set(Culture.Text(classID), Array.ConvertAll(kept, static list => list.SaveGame()));
        data.Set("cshortcutList", ofClasses);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        classShortcutList.Clear();
        if (data == null)
            return;
        // Older saved games contain only one shortcut list.
        if (data.GetFile("shortcuts") is { } single)
        {
            if (lists.All is [{ } first, ..])
                first.LoadGame(single);
            return;
        }
        Load(lists.All, data.GetFileArray("shortcutList") ?? []);
        foreach (var (key, saved) in data.GetFile("cshortcutList")?.GetArrayData<DataObject>() ?? [])
            if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var classID))
                Load(classShortcutList[classID] = MakeLists(saved.Length), saved);
    }

    private static void Load(CombatantShortcutList[] lists, DataObject?[] saved)
    {
        for (var i = 0; i < lists.Length && i < saved.Length; i++)
            lists[i].LoadGame(saved[i]);
    }
}

/// <summary>
/// Lets a slot contain an ability at a lower level than the combatant has learned. Using the
/// ability from the slot selects this lower level.
/// </summary>
internal static class SlotLevel
{
    /// <summary>
    /// Returns the content of a slot after an update. Usually this is <paramref name="renewed"/>, the current state of the content. But a
    /// slot that was made for a lower level of an ability keeps its old content, <paramref name="held"/>.
    /// </summary>
    public static IShortcut? Keep(IShortcut? held, IShortcut? renewed, Combatant owner) =>
        held is AbilityShortcut named && renewed is AbilityShortcut ability && named.Level < ability.Level && !owner.Abilities.IsLearned(named)
            ? held : renewed;

    /// <summary>
    /// Returns <paramref name="renewed"/>, the current state of a slot's content, so that it can be used. If the slot was made for
    /// a lower level of this ability, selects that level first.
    /// </summary>
    public static IShortcut? Apply(IShortcut? held, IShortcut? renewed)
    {
        if (held is AbilityShortcut named && renewed is AbilityShortcut ability && named.Level < ability.Level)
            ability.SetUseLevel(named.Level);
        return renewed;
    }
}

/// <summary>The content of a combatant's shortcut slots, by their numbers.</summary>
public class CombatantShortcutList(Combatant owner) : ISaveData
{
    private readonly Dictionary<int, IShortcut?> slots = [];

    /// <summary>
    /// The content of a slot as the combatant has it now. Null if the slot is empty, or if the combatant no longer has its content.
    /// </summary>
    public IShortcut? this[int index]
    {
        get
        {
            if (!slots.TryGetValue(index, out var held))
                return null;
            var renewed = GetRenewedShortcut(held);
            if (renewed != null || !Tarv.ShortcutSettings.keepUnavailableShortcuts)
                slots[index] = SlotLevel.Keep(held, renewed, owner);
            return renewed;
        }
        set
        {
            if (value == null)
                slots.Remove(index);
            else
                slots[index] = value;
            owner.MarkHUDUpdate();
        }
    }

    /// <summary>
    /// Returns the slot's content so that it can be moved to another slot. An ability keeps the level that was chosen for the slot.
    /// </summary>
    public IShortcut? Held(int index) => this[index] == null ? null : slots[index];

    /// <summary>Returns the slot's content for use. An ability is first set to the level that was chosen for the slot.</summary>
    public IShortcut? Take(int index)
    {
        var renewed = this[index];
        return SlotLevel.Apply(slots.GetValueOrDefault(index), renewed);
    }

    public bool HasShortcut(int index) => slots.TryGetValue(index, out var shortcut) && CheckShortcut(shortcut);

    /// <summary>
    /// Returns whether the combatant still has the shortcut's content. Always true for money, and always false for passive abilities.
    /// </summary>
    public bool CheckShortcut(IShortcut? shortcut) => shortcut switch
    {
        AbilityShortcut ability => owner.Abilities.Has(ability),
        ItemShortcut or EquipShortcut => owner.Inventory.Has(shortcut, 1),
        MoneyShortcut => true,
        _ => IsAlwaysThere(shortcut),
    };

    internal static bool IsAlwaysThere(IShortcut? shortcut) => shortcut is AbilityLinkShortcut or DefendShortcut or EscapeShortcut
        or NoneShortcut or GridMoveShortcut or GridOrientationShortcut or GridExamineShortcut;

    public IShortcut? GetRenewedShortcut(IShortcut? shortcut)
    {
        switch (shortcut)
        {
            case AbilityShortcut ability:
                return owner.Abilities.Get(ability);
            case AbilityLinkShortcut link:
                link.UpdateAbility(owner);
                return link;
            case ItemShortcut or EquipShortcut or MoneyShortcut when !owner.Inventory.Has(shortcut, 1):
                return null;
            case ItemShortcut:
                return owner.Inventory.GetItem(shortcut.ID);
            case EquipShortcut equipment:
                return owner.Inventory.GetEquipment(equipment);
            case MoneyShortcut:
                return new MoneyShortcut(shortcut.ID, owner.Inventory.GetMoney(shortcut.ID));
            default:
                return IsAlwaysThere(shortcut) ? shortcut : null;
        }
    }

    public void UpdateShortcuts()
    {
        foreach (var (index, shortcut) in slots.ToArray())
            if (GetRenewedShortcut(shortcut) is { } renewed)
                slots[index] = SlotLevel.Keep(shortcut, renewed, owner);
            else if (!Tarv.ShortcutSettings.keepUnavailableShortcuts)
                slots.Remove(index);
    }

    public bool Contains(IShortcut shortcut)
    {
        foreach (var held in slots.Values)
            if (IsSame(held, shortcut))
                return true;
        return false;
    }

    /// <summary>Returns whether two shortcuts have the same content, whatever its level.</summary>
    internal static bool IsSame(IShortcut? held, IShortcut shortcut) => held == shortcut || held?.ID == shortcut.ID && (held, shortcut) switch
    {
        // An ability that equipment lends has a class of its own.
        (AbilityShortcut, AbilityShortcut) => true,
        (EquipShortcut one, EquipShortcut other) => one.Type == other.Type,
        _ => held.GetType() == shortcut.GetType(),
    };

    public DataObject SaveGame()
    {
        var data = new DataObject();
        foreach (var (index, shortcut) in slots)
            if (shortcut != null)
                data.Set(Culture.Text(index), shortcut.SaveGame());
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        slots.Clear();
        foreach (var (key, saved) in data?.GetData<DataObject>() ?? [])
            if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var index)
                && BaseShortcut.FromSavedGame(saved, owner) is { } shortcut)
                slots[index] = shortcut;
    }
}
