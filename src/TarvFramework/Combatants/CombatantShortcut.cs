using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class CombatantShortcut : BaseShortcut
{
    /// <summary>−1: a shop sells any number.</summary>
    private int quantity = -1;

    public CombatantShortcut() { }

    public CombatantShortcut(Combatant combatant, int quantity) => (Combatant, this.quantity) = (combatant, quantity);

    public Combatant? Combatant { get; private set; }

    protected override IContentSimple? Shown => Combatant;

    public override int Quantity { get => quantity; set => quantity = value; }

    public override bool IsEqual(IShortcut? shortcut) => shortcut is CombatantShortcut other && other.Combatant == Combatant;

    public override string GetInfo(Combatant? c) => Combatant?.GetInfo(c) ?? "";

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override int BuyPrice => throw new NotImplementedException();

    public override IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();
}
