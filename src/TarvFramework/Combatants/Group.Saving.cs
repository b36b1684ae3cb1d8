using System.Collections.Generic;

namespace TarvFramework;

public partial class Group
{
    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("factionID", FactionID);
        data.Set("battleLeaderIndex", battleLeaderIndex);
        if (Tarv.InventorySettings.type == CombatantScope.Group)
            data.Set("inventory", OwnInventory.SaveGame());
        data.Set("members", Save(members));
        data.Set("inactiveMembers", Save(inactiveMembers));
        data.Set("battleMembers", PlacesOf(battleMembers));
        data.Set("lockedBattleMembers", PlacesOf(lockedBattleMembers));
        data.Set("hiddenMembers", PlacesOf(hiddenMembers));
        data.Set("abilities", Abilities.SaveGame());
        data.Set("shortcuts", Shortcuts.SaveGame());
        return data;
    }

    private static DataObject[] Save(List<Combatant> list) => [.. list.ConvertAll(static member => member.SaveGame())];

    /// <summary>Returns the combatants' indexes in the list of members. Skips combatants who have left the group.</summary>
    private int[] PlacesOf(List<Combatant> list) => [.. list.ConvertAll(members.IndexOf).FindAll(static place => place >= 0)];

    /// <summary>Loads the group without its members. <see cref="LoadMembers"/> adds them later.</summary>
    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        FactionID = data.Get("factionID", FactionID);
        data.Get("battleLeaderIndex", ref battleLeaderIndex);
    }

    public void LoadMembers(DataObject? data, bool loadPositions)
    {
        if (data == null)
            return;
        List<(Combatant Member, DataObject Data)> loaded = [];
        Read(data, "members", members, loaded);
        Read(data, "inactiveMembers", inactiveMembers, loaded);
        Find(data, "battleMembers", battleMembers);
        Find(data, "lockedBattleMembers", lockedBattleMembers);
        Find(data, "hiddenMembers", hiddenMembers);
        // The group's abilities and inventory are loaded first, since the members' equipment and status can depend on them.
        Abilities.LoadGame(data.GetFile("abilities"));
        if (Tarv.InventorySettings.type == CombatantScope.Group && data.GetFile("inventory") is { } owned)
            OwnInventory.LoadGame(owned);
        // Each step is done for all members before the next step begins, since members can depend on each other.
        foreach (var (member, saved) in loaded)
            member.SumLoaded(saved);
        foreach (var (member, saved) in loaded)
            member.EndLoading(saved);
        // Older saved games store the shortcut lists directly in the group's data.
        if ((data.GetFileArray("shortcutList") != null ? data : data.GetFile("shortcuts")) is { } stored)
        {
            Shortcuts = new(this);
            Shortcuts.LoadGame(stored);
        }
        if (!loadPositions)
            return;
        foreach (var (member, saved) in loaded)
            member.LoadPosition(saved);
    }

    private void Read(DataObject data, string key, List<Combatant> list, List<(Combatant Member, DataObject Data)> loaded)
    {
        foreach (var entry in data.GetFileArray(key) ?? [])
            if (entry != null)
            {
                list.Add(Combatant.Read(entry, this));
                loaded.Add((list[^1], entry));
            }
    }

    private void Find(DataObject data, string key, List<Combatant> list)
    {
        int[] places = [];
        data.Get(key, ref places);
        foreach (var place in places)
            if (place >= 0 && place < members.Count)
                list.Add(members[place]);
    }
}
