using System;

namespace TarvFramework;

/// <summary>Shortcut lists that the members of a group share.</summary>
public class GroupShortcuts : ISaveData
{
    public GroupShortcuts(Group owner) => throw new NotImplementedException();

    public GroupShortcutList Current => throw new NotImplementedException();

    /// <summary>The current list for −1 and for any that there isn't.</summary>
    public GroupShortcutList GetList(int index) => throw new NotImplementedException();

    public void ChangeList(int change, bool loop) => throw new NotImplementedException();

    public void SetList(int index) => throw new NotImplementedException();

    /// <summary>Empties the slots of a member that leaves.</summary>
    public void RemoveCombatant(Combatant combatant) => throw new NotImplementedException();

    public void UpdateShortcuts() => throw new NotImplementedException();

    public void AutoAdd(Combatant combatant, IShortcut? shortcut) => throw new NotImplementedException();

    public void CheckAutoAdd() => throw new NotImplementedException();

    public void AutoArrange() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class GroupShortcutList : ISaveData
{
    public GroupShortcutList(Group group) => throw new NotImplementedException();

    /// <summary>Takes slots of the group's battle members only.</summary>
    public GroupShortcutSlot? this[int index] { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool HasShortcut(int index) => throw new NotImplementedException();

    public bool Contains(Combatant combatant, IShortcut shortcut) => throw new NotImplementedException();

    public void RemoveCombatant(Combatant combatant) => throw new NotImplementedException();

    public void UpdateShortcuts() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>A shortcut with the member who uses it.</summary>
public class GroupShortcutSlot : ISaveData
{
    public GroupShortcutSlot(Combatant owner, IShortcut shortcut) => throw new NotImplementedException();

    /// <summary>From a saved game.</summary>
    public GroupShortcutSlot(Group group, DataObject data) => throw new NotImplementedException();

    public Combatant? Owner => throw new NotImplementedException();

    /// <summary>Reading brings it up to date with what the owner has now.</summary>
    public IShortcut? Shortcut => throw new NotImplementedException();

    public bool CheckShortcut() => throw new NotImplementedException();

    public void RenewShortcut() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
