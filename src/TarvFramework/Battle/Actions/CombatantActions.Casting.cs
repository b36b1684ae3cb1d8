using Halden;

namespace TarvFramework;

// An ability that takes time before it is used.
public partial class CombatantActions
{
    private AbilityAction? Cast => actionState == CombatantActionState.Casting ? castAbilityAction : null;

    public bool IsCastingAbility => Cast != null;

    public void CastAbility(AbilityAction action)
    {
        // Another cast that still runs would keep the combatant from walking for good.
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

    /// <summary>Forgets the cast, and gives back what it took.</summary>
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
        // An auto attack can't be running meanwhile: one that was begun waits until the cast has ended.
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

    /// <summary>Does nothing where the ability doesn't allow it.</summary>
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
        // A cast that is broken off costs its time all the same.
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

    /// <summary>Seconds; −1 while nothing is cast.</summary>
    public float GetCastTime() => Cast?.castTime ?? -1;

    public float GetCastTimeMax() => Cast?.castTimeMax ?? -1;
}
