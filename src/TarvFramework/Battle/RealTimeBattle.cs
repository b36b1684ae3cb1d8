namespace TarvFramework;

/// <summary>A battle without turns: combatants act as soon as they have chosen an action and are free to perform it.</summary>
public class RealTimeBattle : BaseBattle
{
    /// <summary>Whether <see cref="BaseBattle.battleMenuKey"/> also closes the battle menu.</summary>
    public bool keyCloses;

    /// <summary>
    /// Whether an open battle menu pauses status effects, and the time until an AI chooses its next action. Running actions continue.
    /// </summary>
    public bool menuPause = true;

    /// <summary>Has no effect, but stored data contains it. Menu screens can always be opened in battles.</summary>
    public bool blockMenu;
    public bool canAutoAttack = true;

    /// <summary>Whether an open battle menu stops its combatant's automatic attacks.</summary>
    public bool blockAutoAttackMenu;

    /// <summary>
    /// Whether the player receives all uncollected gains when the battle ends because the player has
    /// left the real-time area. Otherwise the gains are lost.
    /// </summary>
    public bool leaveAreaCollectGains;

    /// <summary>
    /// How the player receives the gains after leaving the real-time area, for example with a dialogue; null for the default
    /// settings. Used only if <see cref="leaveAreaCollectGains"/> is true.
    /// </summary>
    public CollectBattleGainsSettings? collectGainsLeaveArea;

    /// <summary>
    /// Returns whether the combatant can choose an action. False if the combatant isn't in the battle, or if the battle is already decided.
    /// </summary>
    public override bool CanChoose(Combatant combatant) => combatant.Battle.InBattle && !Tarv.Battle.WaitForLastAction;

    public override bool IsMenuBackAllowed => true;

    public override bool MenuBlockAutoAttack => blockAutoAttackMenu;

    public override bool CanAutoAttack => canAutoAttack;

    public override Combatant? SelectingCombatant { get => Tarv.Game.ActiveGroup.Leader; set { } }

    public override void Tick()
    {
        if (Tarv.Game.ActiveGroup.Leader is { Dead: false } leader && Tarv.InputKeys.Get(battleMenuKey).GetButton())
            ToggleMenu(leader);
        PerformNextAction3();
    }

    private void ToggleMenu(Combatant leader)
    {
        if (leader.Actions.CanChoose)
            leader.Actions.CallMenu();
        else if (keyCloses && leader.Actions.IsChoosing)
            leader.EndBattleMenu(cancel: true);
    }

    public override bool DoCombatantTick() => !menuPause || !Tarv.Battle.MenuActive;

    public override void ActionAdded(BaseAction? action) => PerformNextAction3();

    public override void ActionUnshifted(BaseAction action) => PerformNextAction3();

    protected override void PerformNextAction3()
    {
        if (Tarv.Battle.BattleEnd || !Tarv.Battle.Actions.Has())
            return;
        // IsCastingAbility also begins the cast, if the action needs one. The action is performed when the cast is complete.
        if (Tarv.Battle.Actions.NextPerformable() is { } action && !action.IsCastingAbility())
            PerformAction(action);
    }
}
