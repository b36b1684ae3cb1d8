namespace TarvFramework;

/// <summary>No turns and no costs: every combatant acts as soon as it has chosen and is free.</summary>
public class RealTimeBattle : BaseBattle
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int battleMenuKey;
    public bool keyCloses;

    /// <summary>No battle time passes while a battle menu is open.</summary>
    public bool menuPause = true;
    public bool canCounter = true;
    public bool defeatPlayerDead;
    public bool deathImmediately;
    public bool endImmediately;
    public bool defendFirst;

    /// <summary>No menu screens during a battle.</summary>
    public bool blockMenu;
    public bool canAutoAttack = true;
    public bool blockAutoAttackMenu;
    public bool leaveAreaCollectGains;
    public CollectBattleGainsSettings? collectGainsLeaveArea;

    /// <summary>Nobody who has left the battle, be it in this very frame, and nobody any more once it is decided.</summary>
    public override bool CanChoose(Combatant combatant) => combatant.Battle.InBattle && !Tarv.Battle.WaitForLastAction;

    public override bool CanCounter => canCounter;

    public override bool DeathImmediately => deathImmediately;

    public override bool EndImmediately => endImmediately;

    public override bool IsMenuBackAllowed => true;

    public override bool MenuBlockAutoAttack => blockAutoAttackMenu;

    public override bool CanAutoAttack => canAutoAttack;

    public override bool DefeatOnPlayerDeath => defeatPlayerDead;

    public override bool DefendFirst => defendFirst;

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
            leader.Actions.Choose(true, true);
        else if (keyCloses && leader.Actions.IsChoosing)
            leader.EndBattleMenu(true);
    }

    public override bool DoCombatantTick() => !menuPause || !Tarv.Battle.MenuActive;

    public override void ActionAdded(BaseAction? action) => PerformNextAction3();

    public override void ActionUnshifted(BaseAction action) => PerformNextAction3();

    protected override void PerformNextAction3()
    {
        if (Tarv.Battle.BattleEnd || !Tarv.Battle.Actions.Has())
            return;
        // Asking begins a cast; the action comes back when that is complete.
        if (Tarv.Battle.Actions.NextPerformable() is { } action && !action.IsCastingAbility())
            PerformAction(action);
    }
}
