namespace TarvFramework;

/// <summary>One part of a combatant: empty, holding a piece, blocked by one elsewhere, or taken by one of several parts.</summary>
public class EquipPartSlot : ISaveData
{
    private EquipShortcut? equipment;

    /// <summary>The part whose piece blocks this one; −1 for none.</summary>
    private int blocked = -1;

    /// <summary>The part that holds the piece which takes this one too; −1 for none.</summary>
    private int linked = -1;

    public EquipShortcut? Equipment
    {
        get => equipment;
        set => (equipment, blocked, linked) = (value, -1, -1);
    }

    public bool Equipped => equipment != null;

    /// <summary>The combatant may use the part now.</summary>
    public bool Available { get; set; }

    /// <summary>Events forbid any change.</summary>
    public bool Locked { get; set; }

    /// <summary>The piece is shown on the combatant.</summary>
    public bool DisplayViewer { get; set; } = true;

    public bool IsBlocked => blocked != -1;

    public bool IsLinked => linked != -1;

    public void SetBlockedBy(int partID) => (equipment, blocked, linked) = (null, partID, -1);

    public void SetLinkedTo(int partID) => (equipment, blocked, linked) = (null, -1, partID);

    /// <summary>The part whose piece occupies this one.</summary>
    public int GetRealPartID(int partID) => IsBlocked ? blocked : IsLinked ? linked : partID;

    public EquipPartSlot GetCopy() => new()
    {
        equipment = (EquipShortcut?)equipment?.GetCopy(-1), blocked = blocked, linked = linked,
    };

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("blocked", blocked);
        data.Set("linked", linked);
        data.Set("available", Available);
        data.Set("locked", Locked);
        if (equipment != null)
            data.Set("equipment", equipment.SaveGame());
        return data;
    }

    /// <summary>Without a piece that the project no longer has. Whoever loads all slots tests their marks.</summary>
    public void LoadGame(DataObject? data)
    {
        Equipment = null;
        if (data == null)
            return;
        Available = data.Get("available", Available);
        Locked = data.Get("locked", Locked);
        var piece = new EquipShortcut();
        piece.LoadGame(data.GetFile("equipment"));
        if (piece.Setting != null && ShortcutHelper.CheckValidID(piece))
            equipment = piece;
        else
            (blocked, linked) = (data.Get("blocked", blocked), data.Get("linked", linked));
    }
}
