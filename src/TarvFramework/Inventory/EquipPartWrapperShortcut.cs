using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class EquipPartWrapperShortcut : BaseShortcut
{
    private readonly EquipShortcut equip;

    public EquipPartWrapperShortcut(int partID, EquipShortcut equip) => (PartID, this.equip) = (partID, equip);

    public int PartID { get; }

    protected override IContentSimple? Shown => equip;

    public override IShortcut GetCopy(int quantity) => new EquipPartWrapperShortcut(PartID, equip);

    public override bool IsEqual(IShortcut? shortcut) => shortcut is EquipPartWrapperShortcut other && other.PartID == PartID && other.equip == equip;

    public override int Quantity { get => equip.Quantity; set => equip.Quantity = value; }

    public override int BuyPrice => equip.BuyPrice;

    public override int SellPrice => equip.SellPrice;

    public override DragInfo GetDrag(IDragOrigin? origin, Combatant? user) => equip.GetDrag(origin, user);

    public override string GetLevelUpCostString(Combatant combatant) => equip.GetLevelUpCostString(combatant);

    public override IPortrait? GetPortrait(int typeID) => equip.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => equip.GetInfo(c);
}

public class EquipAbilityShortcut : AbilityShortcut
{
    public EquipAbilityShortcut(EquipShortcut equipment, EquipmentAbility equipAbility, int index) => throw new NotImplementedException();

    public EquipShortcut Equipment => throw new NotImplementedException();

    public override void UsesExperience(Combatant combatant, int points) => throw new NotImplementedException();

    public override bool CanLevelUp() => throw new NotImplementedException();

    public override bool CanLevelUpSpend(Combatant combatant) => throw new NotImplementedException();

    public override void SpendExperience(Combatant combatant) => throw new NotImplementedException();

    public override string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public override void RegisterStatusChanges(Combatant c) => throw new NotImplementedException();

    public override void UnregisterStatusChanges(Combatant c) => throw new NotImplementedException();

    public override void StatusValueChanged(Combatant c, int id, int change) => throw new NotImplementedException();
}

public class EquipGain : BaseData
{
    public EquipSet type;
    public int equipID; // TODO which kind of data?
    public int level = 1;
}
