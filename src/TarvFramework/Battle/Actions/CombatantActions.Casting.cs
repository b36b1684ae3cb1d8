using Halden;

namespace TarvFramework;

// Casting, which some abilities need before they take effect.
public partial class CombatantActions
{
    private AbilityAction? Cast => actionState == CombatantActionState.Casting ? castAbilityAction : null;

    public bool IsCastingAbility => Cast != null;

    public void CastAbility(AbilityAction action)
    {
        // Ends an earlier cast first. It may have stopped the combatant from walking, and only its end allows walking again.
        if (castAbilityAction != null)
            EndCast();
        castAbilityAction = action;
        ChangeStateOnly(CombatantActionState.Casting);
        if (!action.castMove)
            owner.Status.ChangeStopMovement(1);
        FireCastingStateChanged();
    }

    private void ChangeStateOnly(CombatantActionState state)
    {
        if (actionState == state)
            return;
        actionState = state;
        FireActionStateChanged();
    }

    /// <summary>Ends the cast, lets the combatant walk again, and returns the action that was being cast.</summary>
    private AbilityAction EndCast()
    {
        var action = castAbilityAction!;
        castAbilityAction = null;
        Tarv.Battle.Actions.RemoveCasting(action);
        if (!action.castMove)
            owner.Status.ChangeStopMovement(-1);
        return action;
    }

    private void TickCast(float battleTime)
    {
        // The cast continues even if an automatic attack has been started, since that attack waits until the cast has ended.
        if (Cast is not { } action)
            return;
        owner.MarkHUDUpdate();
        action.castTime += battleTime;
        if (action.castTime < action.castTimeMax)
            return;
        action.casted = true;
        EndCast();
        ChangeStateOnly(CombatantActionState.InAction);
        IsWaiting &= action.IsBesideTurn;
        FireCastingStateChanged();
        Tarv.Battle.Actions.Perform(action);
    }

    /// <summary>Cancels the cast, if the ability allows it.</summary>
    public void CancelCast()
    {
        if (Cast is not { } action || !action.CancelAbilityCast())
            return;
        if (Tarv.BattleTexts is { useCastCancelNotification: true, castCancelTextSettings: { } text }
            && !owner.Setting.blockNotificationsCastCancel && owner.SpawnedObject.IsAlive())
            text.ShowText(action.GetName(), owner.SpawnedObject);
        if (owner.IsAIControlled())
            owner.AI.RealTimeTimeout = owner.Setting.aiTimeout;
        ActionState = CombatantActionState.Available;
        IsWaiting &= action.IsBesideTurn;
        // A cancelled cast takes as much of the action bar as a completed one.
        if (!action.IsBesideTurn && Tarv.Battle is { System: not null, IsRealTime: false })
        {
            owner.Battle.UsedActionBar -= action.ActionCost;
            owner.Battle.ActionBar -= action.ActionCost;
        }
        EndCast();
        FireCastingStateChanged();
        if (!action.IsBesideTurn)
            DequeueNextAction();
    }

    public AbilityShortcut? GetCastingAbility() => Cast?.Ability;

    public bool CanCastMove() => Cast is { castMove: true };

    public bool CanCancelCast() => Cast?.Ability.Cancelable() ?? false;

    public string GetCastAbilityName() => Cast?.GetName() ?? "";

    /// <summary>Returns how long the combatant has been casting, in seconds; −1 if the combatant isn't casting.</summary>
    public float GetCastTime() => Cast?.castTime ?? -1;

    /// <summary>Returns how long the whole cast takes, in seconds; −1 if the combatant isn't casting.</summary>
    public float GetCastTimeMax() => Cast?.castTimeMax ?? -1;
}
