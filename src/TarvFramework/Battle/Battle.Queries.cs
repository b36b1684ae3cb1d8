using Halden;

namespace TarvFramework;

// The rules that apply now. They come from the current battle system. Outside battles, FieldMode or fixed values replace them.
public partial class Battle
{
    public bool IsTurnBased => IsType(BattleSystemType.TurnBased);
    public bool IsActiveTime => IsType(BattleSystemType.ActiveTime);
    public bool IsRealTime => IsType(BattleSystemType.RealTime);
    public bool IsPhase => IsType(BattleSystemType.Phase);
    public bool IsBattleRunning => System != null && InBattle && !BattleEnd;

    /// <summary>
    /// Whether the rules of a real-time area apply to the battle: for example, it lasts until the player leaves the area. They don't apply in an
    /// arena, unless it was only made for this battle.
    /// </summary>
    public bool IsRealTimeArea => IsRealTime && RealTimeAreaCount > 0 && BattleArena.Alive() is null or { WasMadeForBattle: true };

    /// <summary>Whether several actions can run at the same time.</summary>
    public bool IsDynamicCombat => System?.IsDynamicCombat() ?? false;
    public bool CanCounter => System?.canCounter ?? Tarv.BattleSystem.fieldMode.canCounter;
    public bool DeathImmediately => System?.deathImmediately ?? true;
    public bool MenuBlockAutoAttack => System?.MenuBlockAutoAttack ?? false;
    public bool CanAutoAttack => IsBattleRunning && System!.CanAutoAttack;
    public bool DefendFirst => System?.defendFirst ?? false;
    public bool IsMenuBackAllowed => System?.IsMenuBackAllowed ?? true;
    public Combatant? SelectingCombatant => System?.SelectingCombatant;

    /// <summary>
    /// Whether action bars and status effects advance. False while the battle system pauses them, for example because a menu is open.
    /// </summary>
    public bool DoCombatantTick => System?.DoCombatantTick() ?? true;

    public bool DisplayInfoTexts => System == null ? Tarv.BattleTexts.infoInField : type switch
    {
        BattleSystemType.TurnBased => Tarv.BattleTexts.infoInTurnBased,
        BattleSystemType.ActiveTime => Tarv.BattleTexts.infoInActiveTime,
        BattleSystemType.RealTime => Tarv.BattleTexts.infoInRealTime,
        _ => Tarv.BattleTexts.infoPhase,
    };

    public bool IsType(BattleSystemType type) => System != null && this.type == type;

    public bool CanChoose(Combatant combatant) => System?.CanChoose(combatant) ?? !combatant.Actions.IsWaiting;

    public bool CanDecreaseActionTime(Combatant combatant) => System?.CanDecreaseActionTime(combatant) ?? false;

    public void SetDecisionTime(Combatant? combatant) => System?.SetDecisionTime(combatant);

    public float GetDefendActionCost(Combatant user) => System?.GetDefendActionCost(user) ?? 0;

    public float GetEscapeActionCost(Combatant user) => System?.GetEscapeActionCost(user) ?? 0;

    public float GetNoneActionCost(Combatant user) => System?.GetNoneActionCost(user) ?? 0;

    public float GetChangeMemberActionCost(Combatant user) => System?.GetChangeMemberActionCost(user) ?? 0;

    public float GetGridMoveActionCost(Combatant user) => System?.GetGridMoveActionCost(user) ?? 0;

    public void RemoveFromOrder(Combatant combatant) => System?.RemoveFromOrder(combatant);

    public void OrderChange(Combatant combatant, int change) => System?.OrderChange(combatant, change);

    public void BattleMenuCanceled(Combatant user) => System?.BattleMenuCanceled(user);

    public void StartBonus(Combatant combatant) => System?.bonuses.StartBonus(combatant);

    public void TurnBonus(Combatant combatant) => System?.bonuses.TurnBonus(combatant);

    public void EndBonus(Combatant combatant) => System?.bonuses.EndBonus(combatant);

    public void ReviveBonus(Combatant combatant) => System?.bonuses.ReviveBonus(combatant);
}
