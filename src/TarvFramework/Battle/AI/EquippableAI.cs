using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Base of AI behaviours and rulesets, which combatants collect and equip like items to influence their AI.</summary>
public abstract class EquippableAI : BaseContentData, IContent
{
    protected EquippableAI() { }

    protected EquippableAI(string name) : base(name) { }

    public abstract int TypeID { get; }

    public IContentSimple? GetTypeContent() => Tarv.AITypes.Get(TypeID);

    public string GetInfo(Combatant? c) => "";

    /// <summary>
    /// The requirement that the combatant must always meet to keep the behaviour or ruleset equipped; null for no requirement.
    /// </summary>
    internal abstract SimpleCombatantRequirement? KeptRequirement { get; }

    /// <summary>Returns the notification that tells the player when the behaviour or ruleset is gained or lost.</summary>
    internal abstract AINotification GetNotification(bool isAdded);

    internal abstract ConsoleTextAI GetConsoleText(bool isAdded);

    /// <summary>
    /// Returns whether the behaviour or ruleset takes effect now. This is partly random, so the result can differ from call to call.
    /// </summary>
    public abstract bool CheckRequirements(Combatant user);

    protected static bool TakesPart(Combatant user, FloatValue chance, bool useRequirement, SimpleCombatantRequirement? requirement) =>
        Tarv.GameSettings.CheckRandom(chance.GetValue(user, user)) && !(useRequirement && requirement?.Check(user) == false);

    public abstract bool CanEquip(Combatant user);

    /// <summary>
    /// Returns the action that this behaviour or ruleset chooses for the user; null to let the next behaviour or ruleset choose.
    /// </summary>
    public abstract BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies);

    /// <summary>Changes the user's move AI if the settings of this behaviour or ruleset say so. Returns whether they do.</summary>
    public abstract bool ChangeMoveAI(Combatant user);

    public abstract IPortrait? GetPortrait(int typeID);

    /// <summary>
    /// Creates the object that shows this behaviour or ruleset in a scene, where the player can collect
    /// it. Returns null if no such object is defined.
    /// </summary>
    public abstract WorldObject? GetTemplateInstance();
}
