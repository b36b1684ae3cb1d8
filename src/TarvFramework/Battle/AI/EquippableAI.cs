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

    /// <summary>What its wearer must meet all the time; none where it stays on in any case.</summary>
    internal abstract SimpleCombatantRequirement? KeptRequirement { get; }

    /// <summary>What tells that somebody gets it, or loses it.</summary>
    internal abstract AINotification GetNotification(bool isAdded);

    internal abstract ConsoleTextAI GetConsoleText(bool isAdded);

    /// <summary>It takes part this time: with each question its chance is drawn anew.</summary>
    public abstract bool CheckRequirements(Combatant user);

    protected static bool TakesPart(Combatant user, FloatValue chance, bool useRequirement, SimpleCombatantRequirement? requirement) =>
        Tarv.GameSettings.CheckRandom(chance.GetValue(user, user)) && !(useRequirement && requirement?.Check(user) == false);

    public abstract bool CanEquip(Combatant user);

    /// <summary>None when it leaves the choice to others.</summary>
    public abstract BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies);

    /// <summary>Answers whether it changed the user's move AI.</summary>
    public abstract bool ChangeMoveAI(Combatant user);

    public abstract IPortrait? GetPortrait(int typeID);

    /// <summary>Returns a new copy of the object that shows it in a scene.</summary>
    public abstract WorldObject? GetTemplateInstance();
}
