using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>Shortcut lists that the members of a group share.</summary>
public class GroupShortcuts(Group owner) : ISaveData
{
    private readonly ShortcutLists<GroupShortcutList> lists = new();

    /// <summary>The members' new abilities and items, which are waiting to be put into slots automatically.</summary>
    private readonly List<GroupShortcutSlot> autoAdd = [];

    /// <summary>The group's shortcut lists. They are created on first access, since most groups never need any.</summary>
    private ShortcutLists<GroupShortcutList> Lists
    {
        get
        {
            if (lists.All.Length == 0)
                MakeLists();
            return lists;
        }
    }

    private void MakeLists()
    {
        lists.All = new GroupShortcutList[Math.Max(1, Tarv.GameSettings.groupShortcutListCount)];
        for (var i = 0; i < lists.All.Length; i++)
            lists.All[i] = new(owner);
    }

    public GroupShortcutList Current => Lists.Current!;

    /// <summary>Returns a shortcut list. For −1 or an invalid index, returns the current one.</summary>
    public GroupShortcutList GetList(int index) => Lists.Get(index)!;

    public void ChangeList(int change, bool loop)
    {
        Lists.Change(change, loop);
        owner.MarkHUDUpdate();
    }

    public void SetList(int index)
    {
        Lists.Set(index);
        owner.MarkHUDUpdate();
    }

    /// <summary>
    /// Empties the slots that contain a member's abilities and items. Called when the member leaves the group or its battle group.
    /// </summary>
    public void RemoveCombatant(Combatant combatant)
    {
        foreach (var list in lists.All)
            list.RemoveCombatant(combatant);
        owner.MarkHUDUpdate();
    }

    public void UpdateShortcuts()
    {
        foreach (var list in lists.All)
            list.UpdateShortcuts();
    }

    public void AutoAdd(Combatant combatant, IShortcut? shortcut)
    {
        if (shortcut != null && combatant.Group == owner)
            autoAdd.Add(new(combatant, shortcut));
    }

    /// <summary>
    /// Puts a new ability or item of a member into a slot of the group, if the member's settings allow it. Called
    /// every frame, and fills at most one slot each time.
    /// </summary>
    public void CheckAutoAdd()
    {
        if (autoAdd.Count == 0)
            return;
        foreach (var slot in autoAdd)
            if (slot.Owner is { } member && Array.Exists(CombatantShortcuts.AutoAddRules(member), rule => rule.AutoAddGroup(slot)))
                return;
        autoAdd.Clear();
    }

    public void AutoArrange()
    {
        foreach (var member in owner.GetBattle().ToArray())
            foreach (var rule in CombatantShortcuts.AutoArrangeRules(member))
                rule.AutoArrangeGroup(member);
    }

    public DataObject SaveGame()
    {
        // The list of new abilities and items isn't saved. Those that are still in it would have no slot after loading.
        while (autoAdd.Count > 0)
            CheckAutoAdd();
        var data = new DataObject();
        if (lists.All.Length > 0)
            data.Set("shortcutList", Array.ConvertAll(lists.All, static list => list.SaveGame()));
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data?.GetFileArray("shortcutList") is not { } saved)
            return;
        MakeLists();
        for (var i = 0; i < lists.All.Length && i < saved.Length; i++)
            lists.All[i].LoadGame(saved[i]);
    }
}

public class GroupShortcutList(Group group) : ISaveData
{
    private readonly Dictionary<int, GroupShortcutSlot> slots = [];

    /// <summary>
    /// The content of a slot; null if the slot is empty. Setting content whose owner isn't in the battle group has no effect.
    /// </summary>
    public GroupShortcutSlot? this[int index]
    {
        get => slots.GetValueOrDefault(index);
        set
        {
            if (value == null)
                slots.Remove(index);
            else if (value.Owner is { } member && group.IsBattleMember(member))
                slots[index] = value;
            group.MarkHUDUpdate();
        }
    }

    public bool HasShortcut(int index) => slots.TryGetValue(index, out var slot) && slot.CheckShortcut();

    public bool Contains(Combatant combatant, IShortcut shortcut)
    {
        foreach (var slot in slots.Values)
            if (slot.Owner == combatant && CombatantShortcutList.IsSame(slot.Shortcut, shortcut))
                return true;
        return false;
    }

    public void RemoveCombatant(Combatant combatant)
    {
        foreach (var (index, slot) in slots.ToArray())
            if (slot.Owner == combatant)
                slots.Remove(index);
    }

    public void UpdateShortcuts()
    {
        foreach (var (index, slot) in slots.ToArray())
            if (slot.Shortcut == null && !Tarv.ShortcutSettings.keepUnavailableShortcuts)
                slots.Remove(index);
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        foreach (var (index, slot) in slots)
            data.Set(Culture.Text(index), slot.SaveGame());
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        slots.Clear();
        foreach (var (key, saved) in data?.GetData<DataObject>() ?? [])
            if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var index)
                && new GroupShortcutSlot(group, saved) is { Owner: not null, Shortcut: not null } slot)
                slots[index] = slot;
    }
}

/// <summary>The content of one of a group's shortcut slots, and the member who owns it.</summary>
public class GroupShortcutSlot : ISaveData
{
    private IShortcut? shortcut;

    public GroupShortcutSlot(Combatant owner, IShortcut shortcut) => (Owner, this.shortcut) = (owner, shortcut);

    /// <summary>Loads a slot from a saved game. <see cref="Owner"/> is null if the group no longer has that member.</summary>
    public GroupShortcutSlot(Group group, DataObject data)
    {
        Owner = group.MemberAt(data.Get("combatant", -1));
        LoadGame(data);
    }

    public Combatant? Owner { get; }

    /// <summary>
    /// The slot's content, as its owner has it now. If the owner no longer has the content, this is the old content, or null if
    /// <see cref="ShortcutSettings.keepUnavailableShortcuts"/> is false.
    /// </summary>
    public IShortcut? Shortcut
    {
        get
        {
            var renewed = GetRenewedShortcut();
            if (renewed == null && Tarv.ShortcutSettings.keepUnavailableShortcuts)
                return shortcut;
            if (Owner != null)
                shortcut = SlotLevel.Keep(shortcut, renewed, Owner);
            return renewed;
        }
    }

    /// <summary>The content that can be moved from this slot to another one; null if <see cref="Shortcut"/> is null.</summary>
    public IShortcut? Held => Shortcut == null ? null : shortcut;

    /// <summary>
    /// Returns the ability or item in the slot, so that it can be used. Returns null if the owner doesn't have it at the moment.
    /// </summary>
    public IShortcut? Take()
    {
        var renewed = Shortcut;
        return GetRenewedShortcut() == null ? null : SlotLevel.Apply(shortcut, renewed);
    }

    public bool CheckShortcut() => Owner != null && shortcut switch
    {
        AbilityShortcut ability => Owner.Abilities.Has(ability),
        ItemShortcut or EquipShortcut => Owner.Inventory.Has(shortcut, 1),
        MoneyShortcut => true,
        _ => CombatantShortcutList.IsAlwaysThere(shortcut),
    };

    private IShortcut? GetRenewedShortcut()
    {
        if (Owner == null)
            return shortcut;
        (shortcut as AbilityLinkShortcut)?.UpdateAbility(Owner);
        return shortcut switch
        {
            AbilityShortcut ability => Owner.Abilities.Get(ability),
            ItemShortcut => Owner.Inventory.GetItem(shortcut.ID),
            EquipShortcut equipment => Owner.Inventory.GetEquipment(equipment),
            MoneyShortcut => new MoneyShortcut(shortcut.ID, Owner.Inventory.GetMoney(shortcut.ID)),
            _ => shortcut,
        };
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("combatant", Owner?.Group.GetMemberIndex(Owner) ?? -1);
        if (shortcut != null)
            data.Set("shortcut", shortcut.SaveGame());
        return data;
    }

    public void LoadGame(DataObject? data) => shortcut = BaseShortcut.FromSavedGame(data?.GetFile("shortcut"), Owner);
}
