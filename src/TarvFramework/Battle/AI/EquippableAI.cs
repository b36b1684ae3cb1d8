using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// What behaviours and rulesets have in common: they are collected like items, equipped in slots, and steer the AI of whoever
/// wears them.
/// </summary>
public abstract class EquippableAI : BaseContentData, IContent
{
    protected EquippableAI() { }

    protected EquippableAI(string name) : base(name) { }

    public abstract int TypeID { get; }

    public IContentSimple? GetTypeContent() => Tarv.AITypes.Get(TypeID);

    public string GetInfo(Combatant? c) => "";

    /// <summary>It takes part this time.</summary>
    public bool CheckRequirements(Combatant user) => throw new NotImplementedException();

    public bool CanEquip(Combatant user) => throw new NotImplementedException();

    /// <summary>None when it leaves the choice to others.</summary>
    public abstract BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies);

    /// <summary>Answers whether it changed the user's move AI.</summary>
    public abstract bool ChangeMoveAI(Combatant user);

    public IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    /// <summary>A new copy of the object that stands for it in the scene.</summary>
    public WorldObject? GetTemplateInstance() => throw new NotImplementedException();
}
