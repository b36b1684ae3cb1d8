using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>An AI behaviour or ruleset as somebody owns it.</summary>
public abstract class AIShortcut<T> : BaseShortcut, IMarkNewContent where T : EquippableAI
{
    protected AIShortcut() { }

    protected AIShortcut(int id, int quantity) => throw new NotImplementedException();

    public abstract T Setting { get; }

    protected override IContentSimple? Shown => Setting;

    public override int ID => throw new NotImplementedException();

    /// <summary>Always 1 where the definition doesn't count.</summary>
    public override int Quantity { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public override int BuyPrice => throw new NotImplementedException();

    public override int SellPrice => throw new NotImplementedException();

    public bool IsNewContent { get; set; }

    public void UnmarkID(int id) { }

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override bool IsUseable(UseableIn useIn) => true;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => Setting.GetPortrait(typeID);

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class AIBehaviourShortcut : AIShortcut<AIBehaviour>
{
    public AIBehaviourShortcut() { }

    public AIBehaviourShortcut(int id, int quantity) : base(id, quantity) { }

    public override AIBehaviour Setting => Tarv.AIBehaviours.Get(ID);

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    /// <summary>Equips it on the first target.</summary>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();
}

public class AIRulesetShortcut : AIShortcut<AIRuleset>
{
    public AIRulesetShortcut() { }

    public AIRulesetShortcut(int id, int quantity) : base(id, quantity) { }

    public override AIRuleset Setting => Tarv.AIRulesets.Get(ID);

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    /// <summary>Equips it on the first target.</summary>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();
}
