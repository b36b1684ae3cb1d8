using System;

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

    public override bool CanCounter => canCounter;

    public override bool DeathImmediately => deathImmediately;

    public override bool EndImmediately => endImmediately;

    public override bool IsMenuBackAllowed => throw new NotImplementedException();

    public override bool MenuBlockAutoAttack => blockAutoAttackMenu;

    public override bool CanAutoAttack => canAutoAttack;

    public override bool DefeatOnPlayerDeath => defeatPlayerDead;

    public override bool DefendFirst => defendFirst;

    public override Combatant? SelectingCombatant { get => throw new NotImplementedException(); set { } }

    public override void Tick() => throw new NotImplementedException();

    public override bool DoCombatantTick() => throw new NotImplementedException();

    public override void ActionAdded(BaseAction? action) => throw new NotImplementedException();

    public override void ActionUnshifted(BaseAction action) => throw new NotImplementedException();

    protected override void PerformNextAction3() => throw new NotImplementedException();
}
