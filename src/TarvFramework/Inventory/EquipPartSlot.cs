namespace TarvFramework;

/// <summary>
/// An equipment part of a combatant, such as the left hand. It can hold a weapon or piece of armour. Equipment on
/// another part can also fill this part, or block it.
/// </summary>
public class EquipPartSlot : ISaveData
{
    private EquipShortcut? equipment;

    /// <summary>The index of another equipment part whose equipment blocks this one; −1 for none.</summary>
    private int blocked = -1;

    /// <summary>The index of another equipment part whose equipment also fills this one; −1 for none.</summary>
    private int linked = -1;

    public EquipShortcut? Equipment
    {
        get => equipment;
        set => (equipment, blocked, linked) = (value, -1, -1);
    }

    public bool Equipped => equipment != null;

    /// <summary>Whether the combatant can use this equipment part now.</summary>
    public bool Available { get; set; }

    /// <summary>Whether this equipment part is locked, so that its equipment can't be changed. Events can lock and unlock parts.</summary>
    public bool Locked { get; set; }

    /// <summary>Whether the equipment that is worn on this equipment part is visible.</summary>
    public bool DisplayViewer { get; set; } = true;

    public bool IsBlocked => blocked != -1;

    public bool IsLinked => linked != -1;

    public void SetBlockedBy(int partID) => (equipment, blocked, linked) = (null, partID, -1);

    public void SetLinkedTo(int partID) => (equipment, blocked, linked) = (null, -1, partID);

    /// <summary>
    /// Returns the index of the other part whose equipment fills or blocks this part. If there is none, returns <paramref name="partID"/>.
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
    /// Loads the slot, but leaves it empty if the project no longer has the equipment. The caller then has to free the
    /// other parts that this equipment filled or blocked.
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
