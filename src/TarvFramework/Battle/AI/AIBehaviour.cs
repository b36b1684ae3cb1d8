/*
 * Lets an equipped set of battle AIs pick a combatant's action and, if configured, change its move
 * AI. GetAction checks the requirements, then asks the entries in turn until one returns an
 * action. The flag moveAIChangeOnUse decides which method applies moveAIChange: GetAction once it
 * has an action, or ChangeMoveAI independently of any action. The settings class holds the
 * project's list of behaviours.
 */
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A set of battle AIs that a combatant can equip.</summary>
public class AIBehaviour : EquippableAI
{
    /// <summary>The battle AIs that choose the combatant's actions. The first one that finds an action decides.</summary>
    public BattleAISelection[] battleAI = [];

    public AIBehaviour() { }

    public AIBehaviour(string name) : base(name) { }

    protected override string IconWord => "aibehaviour";

    internal override AINotification GetNotification(bool isAdded) => isAdded
        ? OwnOrDefault.Of(ownNotifications, addedNotification, Tarv.InventorySettings.notifications.aiBehaviourAdded)
        : OwnOrDefault.Of(ownNotifications, removedNotification, Tarv.InventorySettings.notifications.aiBehaviourRemoved);

    internal override ConsoleTextAI GetConsoleText(bool isAdded) => isAdded
        ? OwnOrDefault.Of(ownConsoleAdd, consoleAdd, Tarv.ConsoleSettings.aiBehaviourAdd)
        : OwnOrDefault.Of(ownConsoleRemove, consoleRemove, Tarv.ConsoleSettings.aiBehaviourRemove);

    protected override bool IsEquipped(CombatantAI ai) => ai.IsAIBehaviourEquipped(ID);

    public override BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        if (!CheckRequirements(user))
            return null;
        // Array order is priority: if entry 0 returns null and entry 1 an action, entry 2 is not
        // asked.
        foreach (var entry in battleAI)
            if (entry.GetAction(user, allies, enemies) is { } action)
            {
                // Reached only with an action in hand, so a behaviour that finds nothing leaves
                // the move AI alone. The result of Change doesn't affect the returned action.
                if (moveAIChangeOnUse)
                    moveAIChange.Change(user);
                return action;
            }
        return null;
    }

    /// <summary>
    /// The flag is tested first, so a behaviour that changes the move AI on use returns false here
    /// without evaluating its requirements.
    /// </summary>
    public override bool ChangeMoveAI(Combatant user) => !moveAIChangeOnUse && CheckRequirements(user) && moveAIChange.Change(user);
}

public class AIBehavioursSettings(TarvProjectAsset project) : LanguageListSettings<AIBehaviour>(project, [new("Default")])
{
    public override string FILENAME => "aiBehaviours";
    public override TarvDataType DataType => TarvDataType.AIBehaviour;
}
