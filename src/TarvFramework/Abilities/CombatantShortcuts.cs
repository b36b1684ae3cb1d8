using System;

namespace TarvFramework;

public class CombatantShortcuts : ISaveData
{
    public CombatantShortcuts(Combatant owner) => throw new NotImplementedException();

    public void RegisterChanges() => throw new NotImplementedException();

    public void ClearClassLists() => throw new NotImplementedException();

    public void DisableActive() => throw new NotImplementedException();

    public void EquipmentChanged(Combatant combatant) => throw new NotImplementedException();

    public void UpdateShortcuts() => throw new NotImplementedException();

    public void Init(Class cl) => throw new NotImplementedException();

    public void ChangeClass(int prevClassID, Class newClass) => throw new NotImplementedException();

    public void ChangeList(int change, bool loop) => throw new NotImplementedException();

    public void SetList(int index) => throw new NotImplementedException();

    public void AutoAdd(Combatant? combatant, IShortcut? shortcut) => throw new NotImplementedException();

    public void AutoArrange() => throw new NotImplementedException();

    public DefendShortcut DefendShortcut => throw new NotImplementedException();

    public EscapeShortcut EscapeShortcut => throw new NotImplementedException();

    public NoneShortcut NoneShortcut => throw new NotImplementedException();

    public GridExamineShortcut GridExamineShortcut => throw new NotImplementedException();

    public GridMoveShortcut GridMoveShortcut => throw new NotImplementedException();

    public GridOrientationShortcut GridOrientationShortcut { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class CombatantShortcutList : ISaveData
{
    public bool HasShortcut(int index) => throw new NotImplementedException();

    public void UpdateShortcuts() => throw new NotImplementedException();

    public bool Contains(IShortcut shortcut) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
