/*
 * Connects a listener to the events that match the kind of a condition, or disconnects it, without
 * evaluating the condition itself. Subscribe handles status values, effects, attributes, levels
 * and classes, and passes the remaining kinds to SubscribeToParts. Both directions go through the
 * same switches, where an arm that adds a handler is followed by one that removes the same handler
 * from the same event. A caller must therefore unsubscribe with the same condition, combatant and
 * listener that it subscribed with.
 */
namespace TarvFramework;

/// <summary>Subscribes a listener to the events after which a condition may have a different result.</summary>
internal static class StatusRequirementEvents
{
    /// <param name="on">True to subscribe the listener, false to unsubscribe it.</param>
    public static void Subscribe(BaseStatusRequirement asked, Combatant combatant, IStatusChanged notify, bool on)
    {
        // The ID is read anew on each call. If selectionID changed between subscribing and
        // unsubscribing, the handler would be removed from a different status value or attribute
        // and would stay on the first one.
        var (status, id) = (combatant.Status, asked.selectionID);
        // Arms are tried from top to bottom. The one with "when on" comes first, so the plain arm
        // after it is reached only when unsubscribing. A change to the event or handler in one arm
        // must be repeated in its partner, or handlers are left behind.
        switch (asked.statusNeeded)
        {
            case StatusNeeded.StatusValue:
                Watch(status[id], notify, on);
                // A value in percent also changes when its maximum changes.
                if (status[id].IsConsumable())
                    Watch(status[status[id].Setting.maxStatusID], notify, on);
                // The check reads the other value too, so a change there can alter the result
                // while the first value stays the same. If the other value is also the maximum
                // watched above, the handler is added twice, and unsubscribing removes it twice.
                if (asked.compareWithOther)
                    Watch(status[asked.otherStatusValueID], notify, on);
                break;
            // The guard applies to both kinds, not just to the second. The event isn't filtered by
            // ID here, so the listener has to evaluate the condition again to learn whether its
            // own effect is concerned.
            case StatusNeeded.StatusEffect or StatusNeeded.StatusEffectType when on:
                status.StatusEffectChanged += notify.StatusEffectChanged;
                break;
            case StatusNeeded.StatusEffect or StatusNeeded.StatusEffectType:
                status.StatusEffectChanged -= notify.StatusEffectChanged;
                break;
            case StatusNeeded.AttackAttribute when on:
                status.GetAttackAttribute(id).Changed += notify.AttackAttributeChanged;
                break;
            case StatusNeeded.AttackAttribute:
                status.GetAttackAttribute(id).Changed -= notify.AttackAttributeChanged;
                break;
            // The flag checkDefAttrVal splits this kind in the same way as the check does: either
            // the value of an attribute is compared, or the ID of the attribute that is set. Each
            // has its own event, which makes four arms with the two directions.
            case StatusNeeded.DefenceAttribute when on && asked.checkDefAttrVal:
                status.GetDefenceAttribute(id).Changed += notify.DefenceAttributeChanged;
                break;
            case StatusNeeded.DefenceAttribute when asked.checkDefAttrVal:
                status.GetDefenceAttribute(id).Changed -= notify.DefenceAttributeChanged;
                break;
            case StatusNeeded.DefenceAttribute when on:
                status.GetDefenceAttributeID(id).Changed += notify.DefenceAttributeIDChanged;
                break;
            case StatusNeeded.DefenceAttribute:
                status.GetDefenceAttributeID(id).Changed -= notify.DefenceAttributeIDChanged;
                break;
            // A class level can differ after a change of class even though no level was gained. If
            // a combatant has level 5 in one class and level 2 in another, switching can make a
            // condition for level 5 fail, so both events are needed.
            case StatusNeeded.Level when on && asked.classLevel:
                combatant.ClassLevelChanged += notify.ClassLevelChanged;
                combatant.ClassChanged += notify.ClassChanged;
                break;
            case StatusNeeded.Level when asked.classLevel:
                combatant.ClassLevelChanged -= notify.ClassLevelChanged;
                combatant.ClassChanged -= notify.ClassChanged;
                break;
            // Only the general level is left here, because the two arms above have taken the
            // conditions with classLevel set.
            case StatusNeeded.Level when on:
                combatant.LevelChanged += notify.LevelChanged;
                break;
            case StatusNeeded.Level:
                combatant.LevelChanged -= notify.LevelChanged;
                break;
            case StatusNeeded.Class when on:
                combatant.ClassChanged += notify.ClassChanged;
                break;
            case StatusNeeded.Class:
                combatant.ClassChanged -= notify.ClassChanged;
                break;
            // The second switch has no default, so a kind without an arm there is passed over
            // silently. A new kind that should notify its listener needs a pair of arms in one of
            // the two switches.
            default:
                SubscribeToParts(asked.statusNeeded, combatant, notify, on);
                break;
        }
    }

    private static void Watch(StatusValue value, IStatusChanged notify, bool on)
    {
        if (on)
            value.Changed += notify.StatusValueChanged;
        else
            value.Changed -= notify.StatusValueChanged;
    }

    /// <summary>Subscribes to the events for conditions on abilities, equipment, groups and battles, or unsubscribes from them.</summary>
    private static void SubscribeToParts(StatusNeeded needed, Combatant combatant, IStatusChanged notify, bool on)
    {
        var (battle, actions) = (combatant.Battle, combatant.Actions);
        switch (needed)
        {
            case StatusNeeded.Ability when on:
                combatant.Abilities.AbilitiesChanged += notify.AbilitiesChanged;
                break;
            case StatusNeeded.Ability:
                combatant.Abilities.AbilitiesChanged -= notify.AbilitiesChanged;
                break;
            case StatusNeeded.Weapon or StatusNeeded.Armor or StatusNeeded.WeaponItemType or StatusNeeded.ArmorItemType when on:
                combatant.Equipment.Changed += notify.EquipmentChanged;
                break;
            case StatusNeeded.Weapon or StatusNeeded.Armor or StatusNeeded.WeaponItemType or StatusNeeded.ArmorItemType:
                combatant.Equipment.Changed -= notify.EquipmentChanged;
                break;
            // The event belongs to the combatant and not to its Group object, so the subscription
            // isn't tied to the group that the combatant is in at this moment.
            case StatusNeeded.Combatant or StatusNeeded.GroupLeader or StatusNeeded.GroupSize when on:
                combatant.GroupChanged += notify.CombatantGroupChanged;
                break;
            case StatusNeeded.Combatant or StatusNeeded.GroupLeader or StatusNeeded.GroupSize:
                combatant.GroupChanged -= notify.CombatantGroupChanged;
                break;
            case StatusNeeded.Inventory when on:
                combatant.InventoryChanged += notify.CombatantInventoryChanged;
                break;
            case StatusNeeded.Inventory:
                combatant.InventoryChanged -= notify.CombatantInventoryChanged;
                break;
            case StatusNeeded.InBattle when on:
                battle.BattleStateChanged += notify.CombatantBattleStateChanged;
                break;
            case StatusNeeded.InBattle:
                battle.BattleStateChanged -= notify.CombatantBattleStateChanged;
                break;
            case StatusNeeded.InAction when on:
                actions.ActionStateChanged += notify.CombatantActionStateChanged;
                break;
            case StatusNeeded.InAction:
                actions.ActionStateChanged -= notify.CombatantActionStateChanged;
                break;
            case StatusNeeded.IsCasting when on:
                actions.CastingStateChanged += notify.CombatantCastingStateChanged;
                break;
            case StatusNeeded.IsCasting:
                actions.CastingStateChanged -= notify.CombatantCastingStateChanged;
                break;
            case StatusNeeded.IsChoosing when on:
                actions.ChoosingStateChanged += notify.CombatantChoosingStateChanged;
                break;
            case StatusNeeded.IsChoosing:
                actions.ChoosingStateChanged -= notify.CombatantChoosingStateChanged;
                break;
            case StatusNeeded.TurnState when on:
                battle.TurnStateChanged += notify.CombatantTurnStateChanged;
                break;
            case StatusNeeded.TurnState:
                battle.TurnStateChanged -= notify.CombatantTurnStateChanged;
                break;
            // One event serves both the current and the maximum range; maxGridMoveRange matters
            // only in the check.
            case StatusNeeded.GridMoveRange when on:
                battle.GridMoveRangeChanged += notify.CombatantGridMoveRangeChanged;
                break;
            case StatusNeeded.GridMoveRange:
                battle.GridMoveRangeChanged -= notify.CombatantGridMoveRangeChanged;
                break;
            case StatusNeeded.ResearchTree or StatusNeeded.ResearchItem when on:
                combatant.Research.Changed += notify.CombatantResearchChanged;
                break;
            case StatusNeeded.ResearchTree or StatusNeeded.ResearchItem:
                combatant.Research.Changed -= notify.CombatantResearchChanged;
                break;
            // This range depends on the order in which the members of StatusNeeded are declared. A
            // member inserted between these two would also get the AI event, and an AI kind moved
            // outside them would lose it. The arm for unsubscribing must keep the same range.
            case >= StatusNeeded.AIType and <= StatusNeeded.AIRulesetSlotCount when on:
                combatant.AI.Changed += notify.CombatantAIChanged;
                break;
            case >= StatusNeeded.AIType and <= StatusNeeded.AIRulesetSlotCount:
                combatant.AI.Changed -= notify.CombatantAIChanged;
                break;
        }
    }
}
