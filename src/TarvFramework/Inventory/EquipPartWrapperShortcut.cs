namespace TarvFramework;

/// <summary>A piece on one part, for previews of what wearing it there would change.</summary>
public class EquipPartWrapperShortcut : BaseShortcut
{
    private readonly EquipShortcut equip;

    public EquipPartWrapperShortcut(int partID, EquipShortcut equip) => (PartID, this.equip) = (partID, equip);

    public int PartID { get; }

    protected override IContentSimple? Shown => equip;

    public override IShortcut GetCopy(int quantity) => new EquipPartWrapperShortcut(PartID, equip);

    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is EquipPartWrapperShortcut other && other.PartID == PartID && other.equip == equip;

    public override int Quantity { get => equip.Quantity; set => equip.Quantity = value; }

    public override int BuyPrice => equip.BuyPrice;

    public override int SellPrice => equip.SellPrice;

    public override DragInfo GetDrag(IDragOrigin? origin, Combatant? user) => equip.GetDrag(origin, user);

    public override string GetLevelUpCostString(Combatant combatant) => equip.GetLevelUpCostString(combatant);

    public override IPortrait? GetPortrait(int typeID) => equip.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => equip.GetInfo(c);
}
