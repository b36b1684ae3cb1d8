using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>An AI behaviour or ruleset as somebody owns it.</summary>
public abstract class AIShortcut<T> : BaseShortcut, IMarkNewContent where T : EquippableAI
{
    private int id;
    private int quantity;

    protected AIShortcut() { }

    protected AIShortcut(int id, int quantity) => (this.id, Quantity) = (id, quantity);

    public abstract T Setting { get; }

    internal abstract PriceSettings Price { get; }

    /// <summary>Owned units are counted.</summary>
    internal abstract bool IsCounted { get; }

    /// <summary>The project still has the definition.</summary>
    internal abstract bool Exists { get; }

    protected override IContentSimple? Shown => Setting;

    public override int ID => id;

    /// <summary>Always 1 where the definition doesn't count.</summary>
    public override int Quantity { get => IsCounted ? quantity : 1; set => quantity = IsCounted ? value : 1; }

    public override int BuyPrice => Price.buyPrice;

    public override int SellPrice => Price.GetSellPrice();

    public bool IsNewContent { get; set; }

    public void UnmarkID(int id) { }

    public override IShortcut GetCopy(int quantity) => Make(id, quantity < 0 ? this.quantity : quantity);

    protected abstract IShortcut Make(int id, int quantity);

    public override bool IsEqual(IShortcut? shortcut) => shortcut is AIShortcut<T> other && other.id == id && other.quantity == quantity;

    public override bool IsUseable(UseableIn useIn) => true;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => user != null && Setting.CanEquip(user);

    /// <summary>Equips it on the first target, if that has a slot free.</summary>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (targets is not [{ } target, ..] || !Setting.CanEquip(target))
            return false;
        Equip(target.AI);
        return true;
    }

    protected abstract void Equip(CombatantAI ai);

    public override IPortrait? GetPortrait(int typeID) => Setting.GetPortrait(typeID);

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("id", id);
        data.Set("quantity", quantity);
        data.Set("isNewContent", IsNewContent);
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        if (data != null)
            (id, quantity, IsNewContent) = (data.Get("id", id), data.Get("quantity", quantity), data.Get("isNewContent", IsNewContent));
    }
}

public class AIBehaviourShortcut : AIShortcut<AIBehaviour>
{
    public AIBehaviourShortcut() { }

    public AIBehaviourShortcut(int id, int quantity) : base(id, quantity) { }

    public override AIBehaviour Setting => Tarv.AIBehaviours.Get(ID);

    internal override PriceSettings Price => Setting.price;

    internal override bool IsCounted => Setting.useQuantity;

    internal override bool Exists => ID >= 0 && ID < Tarv.AIBehaviours.Count;

    protected override IShortcut Make(int id, int quantity) => new AIBehaviourShortcut(id, quantity);

    protected override void Equip(CombatantAI ai) => ai.EquipAIBehaviour(ID, -1, collect: false, fromCollection: true, notify: true);

    public override string GetInfo(Combatant? c) => IsCounted ? Tarv.InventorySettings.quantityText.GetAIBehaviourText(this) : "";
}

public class AIRulesetShortcut : AIShortcut<AIRuleset>
{
    public AIRulesetShortcut() { }

    public AIRulesetShortcut(int id, int quantity) : base(id, quantity) { }

    public override AIRuleset Setting => Tarv.AIRulesets.Get(ID);

    internal override PriceSettings Price => Setting.price;

    internal override bool IsCounted => Setting.useQuantity;

    internal override bool Exists => ID >= 0 && ID < Tarv.AIRulesets.Count;

    protected override IShortcut Make(int id, int quantity) => new AIRulesetShortcut(id, quantity);

    protected override void Equip(CombatantAI ai) => ai.EquipAIRuleset(ID, -1, collect: true, fromCollection: true, notify: true);

    public override string GetInfo(Combatant? c) => IsCounted ? Tarv.InventorySettings.quantityText.GetAIRulesetText(this) : "";
}
