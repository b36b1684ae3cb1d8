using System;

namespace TarvFramework;

/// <summary>A combatant's shortcut lists, of which one is current. Classes can have lists of their own.</summary>
public class CombatantShortcuts : ISaveData
{
    public CombatantShortcuts(Combatant owner) => throw new NotImplementedException();

    /// <summary>The one whose targets are being chosen.</summary>
    public IShortcut? Active { get; set; }

    public void DisableActive() => throw new NotImplementedException();

    public void RegisterChanges() => throw new NotImplementedException();

    public void ClearClassLists() => throw new NotImplementedException();

    public void EquipmentChanged(Combatant combatant) => throw new NotImplementedException();

    public void UpdateShortcuts() => throw new NotImplementedException();

    public void Init(Class cl) => throw new NotImplementedException();

    public void ChangeClass(int prevClassID, Class newClass) => throw new NotImplementedException();

    public CombatantShortcutList? Current => throw new NotImplementedException();

    /// <summary>The current list for −1 and for any that there isn't.</summary>
    public CombatantShortcutList? GetList(int index) => throw new NotImplementedException();

    public void ChangeList(int change, bool loop) => throw new NotImplementedException();

    public void SetList(int index) => throw new NotImplementedException();

    /// <summary>Offers something new to the rules that place it by themselves.</summary>
    public void AutoAdd(Combatant combatant, IShortcut? shortcut) => throw new NotImplementedException();

    public void CheckAutoAdd() => throw new NotImplementedException();

    public void AutoArrange() => throw new NotImplementedException();

    public DefendShortcut DefendShortcut { get; } = new();

    public EscapeShortcut EscapeShortcut { get; } = new();

    public NoneShortcut NoneShortcut { get; } = new();

    public GridExamineShortcut GridExamineShortcut { get; } = new();

    public GridMoveShortcut? GridMoveShortcut { get; set; }

    public GridOrientationShortcut? GridOrientationShortcut { get; set; }

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>Shortcuts by their slot.</summary>
public class CombatantShortcutList : ISaveData
{
    public CombatantShortcutList(Combatant owner) => throw new NotImplementedException();

    /// <summary>Reading brings the shortcut up to date with what the combatant has now.</summary>
    public IShortcut? this[int index] { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool HasShortcut(int index) => throw new NotImplementedException();

    /// <summary>The combatant still has what the shortcut stands for.</summary>
    public bool CheckShortcut(IShortcut? shortcut) => throw new NotImplementedException();

    public IShortcut? GetRenewedShortcut(IShortcut? shortcut) => throw new NotImplementedException();

    public void UpdateShortcuts() => throw new NotImplementedException();

    public bool Contains(IShortcut shortcut) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
