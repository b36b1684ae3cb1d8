namespace TarvFramework;

/// <summary>No turns and no costs: every combatant acts as soon as it has chosen and is free.</summary>
public class RealTimeBattle : BaseBattle
{
    /// <summary>Opens the battle menu of the player's leader.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int battleMenuKey;

    /// <summary>A second press closes the menu.</summary>
    public bool keyCloses;

    /// <summary>No battle time passes while a battle menu is open.</summary>
    public bool menuPause = true;
    public bool canCounter = true;

    /// <summary>The leader's death alone is a defeat; else the whole battle group must have fallen.</summary>
    public bool defeatPlayerDead;

    /// <summary>Who dies falls at once; else when the current action has ended.</summary>
    public bool deathImmediately;

    /// <summary>A decided battle breaks off what still runs; else it waits for that.</summary>
    public bool endImmediately;

    /// <summary>Defend actions go before all others that wait.</summary>
    public bool defendFirst;

    /// <summary>Kept with stored data: menu screens open in battles too.</summary>
    public bool blockMenu;
    public bool canAutoAttack = true;

    /// <summary>Whose battle menu is open makes no auto attacks.</summary>
    public bool blockAutoAttackMenu;

    /// <summary>What was won is handed out when the player leaves the last real-time area; else it is lost.</summary>
    public bool leaveAreaCollectGains;

    /// <summary>How it is; none for the defaults.</summary>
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
            leader.Actions.Choose(newTurn: true, autoCallMenu: true);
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
        // Asking begins a cast; the action comes back when that is complete.
        if (Tarv.Battle.Actions.NextPerformable() is { } action && !action.IsCastingAbility())
            PerformAction(action);
    }
}
