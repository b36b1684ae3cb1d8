using System;

namespace TarvFramework;

public class GroupShortcuts : ISaveData
{
    public GroupShortcuts(Group owner) => throw new NotImplementedException();

    public void InitLists() => throw new NotImplementedException();

    public void ChangeList(int change, bool loop) => throw new NotImplementedException();

    public void SetList(int index) => throw new NotImplementedException();

    public void RemoveCombatant(Combatant combatant) => throw new NotImplementedException();

    public void UpdateShortcuts() => throw new NotImplementedException();

    public void AutoAdd(Combatant? combatant, IShortcut? shortcut) => throw new NotImplementedException();

    public void AutoArrange() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class GroupShortcutList : ISaveData
{
    public bool HasShortcut(int index) => throw new NotImplementedException();

    public bool Contains(Combatant combatant, IShortcut shortcut) => throw new NotImplementedException();

    public void RemoveCombatant(Combatant combatant) => throw new NotImplementedException();

    public void UpdateShortcuts() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class GroupShortcutSlot : ISaveData
{
    public void RenewShortcut() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
