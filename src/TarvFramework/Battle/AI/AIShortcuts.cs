using System.Collections.Generic;

namespace TarvFramework;

/// <summary>An AI behaviour or ruleset in an inventory or in a combatant's slot.</summary>
public abstract class AIShortcut<T> : HeldShortcut where T : EquippableAI
{
    protected AIShortcut() { }

    protected AIShortcut(int id, int quantity) : base(id, quantity) { }

    public abstract T Setting { get; }

    protected override IContentSimple? Shown => Setting;

    internal override PriceSettings Price => Setting.price;

    internal override bool IsCounted => Setting.useQuantity;

    internal override void Tell(int quantity, bool isAdded, bool showNotification, bool showConsole)
    {
        var setting = Setting;
        if (showNotification)
            setting.GetNotification(isAdded).Show(setting, quantity);
        if (showConsole && Tarv.ConsoleSettings.displayInventory)
            setting.GetConsoleText(isAdded).Print(setting, quantity);
    }

    /// <summary>Returns whether the combatant can equip this behaviour or ruleset. Doesn't check whether a slot is free.</summary>
    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => user != null && Setting.CanEquip(user);

    /// <summary>
    /// Lets the first target equip this behaviour or ruleset. Returns whether the target is allowed to equip it. The result is
    /// true even if nothing was equipped because no slot was free.
    /// </summary>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (targets is not [{ } target, ..] || !Setting.CanEquip(target))
            return false;
        Equip(target.AI);
        return true;
    }

    protected abstract void Equip(CombatantAI ai);

    public override IPortrait? GetPortrait(int typeID) => Setting.GetPortrait(typeID);
}

public class AIBehaviourShortcut : AIShortcut<AIBehaviour>
{
    public AIBehaviourShortcut() { }

    public AIBehaviourShortcut(int id, int quantity) : base(id, quantity) { }

    public override AIBehaviour Setting => Tarv.AIBehaviours.Get(ID);

    internal override bool Exists => ID >= 0 && ID < Tarv.AIBehaviours.Count;

    protected override void Equip(CombatantAI ai) => ai.EquipAIBehaviour(ID, -1, fromCollection: true, notify: true);

    public override string GetInfo(Combatant? c) => IsCounted ? Tarv.InventorySettings.quantityText.GetAIBehaviourText(this) : "";
}

public class AIRulesetShortcut : AIShortcut<AIRuleset>
{
    public AIRulesetShortcut() { }

    public AIRulesetShortcut(int id, int quantity) : base(id, quantity) { }

    public override AIRuleset Setting => Tarv.AIRulesets.Get(ID);

    internal override bool Exists => ID >= 0 && ID < Tarv.AIRulesets.Count;

    protected override void Equip(CombatantAI ai) => ai.EquipAIRuleset(ID, -1, collect: true, fromCollection: true, notify: true);

    public override string GetInfo(Combatant? c) => IsCounted ? Tarv.InventorySettings.quantityText.GetAIRulesetText(this) : "";
}
