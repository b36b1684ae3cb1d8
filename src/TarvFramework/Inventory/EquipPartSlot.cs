namespace TarvFramework;

/// <summary>An equipment part of a combatant. It is empty, holds a piece, or is filled or blocked by a piece at another part.</summary>
public class EquipPartSlot : ISaveData
{
    private EquipShortcut? equipment;

    /// <summary>The index of the part whose piece blocks this part; −1 for none.</summary>
    private int blocked = -1;

    /// <summary>The index of the part whose piece also fills this part; −1 for none.</summary>
    private int linked = -1;

    public EquipShortcut? Equipment
    {
        get => equipment;
        set => (equipment, blocked, linked) = (value, -1, -1);
    }

    public bool Equipped => equipment != null;

    /// <summary>Whether the combatant can use this equipment part now.</summary>
    public bool Available { get; set; }

    /// <summary>Whether the equipment at this part can't be changed. Events can lock and unlock parts.</summary>
    public bool Locked { get; set; }

    /// <summary>Whether the piece at this part is visible on the combatant.</summary>
    public bool DisplayViewer { get; set; } = true;

    public bool IsBlocked => blocked != -1;

    public bool IsLinked => linked != -1;

    public void SetBlockedBy(int partID) => (equipment, blocked, linked) = (null, partID, -1);

    public void SetLinkedTo(int partID) => (equipment, blocked, linked) = (null, -1, partID);

    /// <summary>
    /// Returns the index of another equipment part if the piece there also fills or blocks this part; otherwise <paramref name="partID"/>.
    /// </summary>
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

    /// <summary>
    /// Loads the slot, but leaves it empty if the project no longer has the piece. The caller then has to free the other parts that
    /// this piece filled or blocked.
    /// </summary>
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
        {
            blocked = data.Get("blocked", blocked);
            linked = data.Get("linked", linked);
        }
    }
}
