using Halden;

namespace TarvFramework;

/// <summary>Effects that both abilities and items can have on a target, for example reviving it.</summary>
internal static class UseEffects
{
    public static void Block(Combatant target, ActionResults? results)
    {
        if (results != null)
            results.block++;
        if (Tarv.BattleTexts.useBlockNotification && !target.Setting.blockNotificationsBlocking)
            ShowText(Tarv.BattleTexts.blockTextSettings, target);
    }

    public static void ShowText(DisplayTextSettings? text, Combatant target)
    {
        if (text != null && target.SpawnedObject.IsAlive())
            text.ShowText("", target.SpawnedObject);
    }

    public static void Revive(Combatant target, bool animate)
    {
        target.Dead = false;
        if (animate)
            target.Animations.Play(Tarv.AnimationTypes.reviveID);
    }

    /// <param name="places">How many places the target moves back in the turn order; negative to move forward. If the
    /// battle's mode is <see cref="TurnBasedMode.MultiTurns"/>, this number is subtracted from the target's turn value
    /// instead. Ignored if <paramref name="remove"/> is true.</param>
    public static void ChangeOrder(Combatant target, bool remove, int places)
    {
        if (remove)
            Tarv.Battle.RemoveFromOrder(target);
        else if (places != 0)
            Tarv.Battle.OrderChange(target, places);
    }

    /// <param name="change">The number with which <paramref name="op"/> changes the time bar, for example
    /// by adding it; null to change nothing.</param>
    public static void ChangeTimebar(Combatant target, float? change, FormulaOperator op, Rounding rounding)
    {
        if (Tarv.Battle.IsActiveTime)
            target.Battle.ActionBar = Changed(target.Battle.ActionBar, change, op, rounding);
    }

    /// <param name="used">Whether to change <see cref="CombatantBattle.UsedActionBar"/>, the number of actions that
    /// the target has already chosen. Otherwise changes <see cref="CombatantBattle.ActionBar"/>, the number of
    /// actions that the target has left in this turn.</param>
    public static void ChangeActionsPerTurn(Combatant target, bool used, float? change, FormulaOperator op, Rounding rounding)
    {
        if (!Tarv.Battle.IsTurnBased && !Tarv.Battle.IsPhase)
            return;
        if (used)
            target.Battle.UsedActionBar = Changed(target.Battle.UsedActionBar, change, op, rounding);
        else
            target.Battle.ActionBar = Changed(target.Battle.ActionBar, change, op, rounding);
    }

    private static float Changed(float bar, float? change, FormulaOperator op, Rounding rounding)
    {
        if (change is not { } value)
            return bar;
        ValueHelper.UseOperator(ref bar, value, op);
        return ValueHelper.GetRounded(bar, rounding);
    }
}
