namespace TarvFramework;

/// <summary>A piece of equipment and the part on which a combatant could wear it, so that menus can preview the change.</summary>
public class EquipPartWrapperShortcut : BaseShortcut
{
    public EquipPartWrapperShortcut(int partID, EquipShortcut equip) => (PartID, Equip) = (partID, equip);

    public int PartID { get; }

    /// <summary>The equipment that the combatant could wear on this equipment part. This is the original, not a copy.</summary>
    public EquipShortcut Equip { get; }

    protected override IContentSimple? Shown => Equip;

    public override IShortcut GetCopy(int quantity) => new EquipPartWrapperShortcut(PartID, Equip);

    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is EquipPartWrapperShortcut other && other.PartID == PartID && other.Equip == Equip;

    public override int Quantity { get => Equip.Quantity; set => Equip.Quantity = value; }

    public override int BuyPrice => Equip.BuyPrice;

    public override int SellPrice => Equip.SellPrice;

    public override DragInfo GetDrag(IDragOrigin? origin, Combatant? user) => Equip.GetDrag(origin, user);

    public override string GetLevelUpCostString(Combatant combatant) => Equip.GetLevelUpCostString(combatant);

    public override IPortrait? GetPortrait(int typeID) => Equip.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => Equip.GetInfo(c);
}
