using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// Rules that a combatant can equip. They decide what the combatant's AI does first, what it must not do, and whom it targets.
/// </summary>
public class AIRuleset : EquippableAI
{
    /// <summary>The rules of this ruleset, in order of precedence.</summary>
    public AIRule[] rule = [];

    public AIRuleset() { }

    public AIRuleset(string name) : base(name) { }

    protected override string IconWord => "airuleset";

    internal override AINotification GetNotification(bool isAdded) => isAdded
        ? OwnOrDefault.Of(ownNotifications, addedNotification, Tarv.InventorySettings.notifications.aiRulesetAdded)
        : OwnOrDefault.Of(ownNotifications, removedNotification, Tarv.InventorySettings.notifications.aiRulesetRemoved);

    internal override ConsoleTextAI GetConsoleText(bool isAdded) => isAdded
        ? OwnOrDefault.Of(ownConsoleAdd, consoleAdd, Tarv.ConsoleSettings.aiRulesetAdd)
        : OwnOrDefault.Of(ownConsoleRemove, consoleRemove, Tarv.ConsoleSettings.aiRulesetRemove);

    protected override bool IsEquipped(CombatantAI ai) => ai.IsAIRulesetEquipped(ID);

    public override BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        if (!CheckRequirements(user) || FindAction(user, allies, enemies) is not { } action)
            return null;
        foreach (var entry in rule)
            if (entry is { type: AIRuleType.Target, target: { bindToRuleset: true } target } && target.SetActionTargets(action, user, allies, enemies))
                break;
        if (moveAIChangeOnUse)
            moveAIChange.Change(user);
        ChangeMoveAI(user, onUse: true);
        return action;
    }

    private BaseAction? FindAction(Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        foreach (var entry in rule)
            if (entry.GetAction(user, allies, enemies) is { } action)
                return action;
        return null;
    }

    private bool ChangeMoveAI(Combatant user, bool onUse)
    {
        foreach (var entry in rule)
            if (entry is { type: AIRuleType.MoveAI, moveAI: { } change } && change.moveAIChangeOnUse == onUse && change.moveAIChange.Change(user))
                return true;
        return false;
    }

    public override bool ChangeMoveAI(Combatant user) =>
        CheckRequirements(user) && (!moveAIChangeOnUse && moveAIChange.Change(user) || ChangeMoveAI(user, onUse: false));

    /// <summary>
    /// Chooses targets for any action of the AI, with the rules that aren't bound to this ruleset's own
    /// actions. Returns whether any targets were found.
    /// </summary>
    public bool SetActionTargets(BaseAction action, Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        if (!CheckRequirements(user))
            return false;
        foreach (var entry in rule)
            if (entry is { type: AIRuleType.Target, target: { bindToRuleset: false } target } && target.SetActionTargets(action, user, allies, enemies))
                return true;
        return false;
    }

    // These methods return false if the ruleset forbids an action. The ruleset forbids nothing if its
    // requirements aren't met or its chance fails.

    public bool CanUseAbility(Combatant user, int abilityID) =>
        !CheckRequirements(user) || !Array.Exists(rule, entry => entry.type == AIRuleType.BlockAbility && entry.blockAbility?.CanUse(abilityID) == false);

    public bool CanUseAttack(Combatant user) => !CheckRequirements(user) || !Array.Exists(rule, static entry => entry.type == AIRuleType.BlockAttack);

    public bool CanUseCounterAttack(Combatant user) =>
        !CheckRequirements(user) || !Array.Exists(rule, static entry => entry.type == AIRuleType.BlockCounterAttack);

    public bool CanUseItem(Combatant user, int itemID) =>
        !CheckRequirements(user) || !Array.Exists(rule, entry => entry.type == AIRuleType.BlockItem && entry.blockItem?.CanUse(itemID) == false);
}

public class AIRulesetsSettings(TarvProjectAsset project) : LanguageListSettings<AIRuleset>(project, [new("Default")])
{
    public override string FILENAME => "aiRulesets";
    public override TarvDataType DataType => TarvDataType.AIRuleset;
}
