using System;

namespace TarvFramework;

/// <summary>A head start for one side of an arena battle.</summary>
public class BattleAdvantage : BaseData
{
    public bool enabled;

    /// <summary>Within the game's random range. An arena can have its own.</summary>
    public float chance;

    /// <summary>Nobody can flee from such a battle.</summary>
    public bool blockEscape;

    /// <summary>For the player's side, whoever has the head start.</summary>
    public GroupAdvantage playerGroupCondition = new();
    public GroupAdvantage enemyGroupCondition = new();
}

/// <summary>What a head start does to the members of one side.</summary>
public class GroupAdvantage : BaseData
{
    /// <summary>In turn-based battles.</summary>
    public bool firstMove;

    /// <summary>In turns.</summary>
    public int firstMoveRounds = 1;

    /// <summary>In active-time battles.</summary>
    public bool setTimebar;

    /// <summary>What the bar begins with, in place of the start formula's result.</summary>
    public float timebar;

    /// <summary>In phase battles.</summary>
    public bool firstPhase;

    /// <summary>In turns.</summary>
    public int firstPhaseRounds = 1;
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] status = [];
    public StatusEffectCast[] effect = [];

    public void Apply(Combatant combatant)
    {
        if (setTimebar && Tarv.Battle.IsActiveTime)
            combatant.Battle.ActionBar = Math.Min(timebar, Tarv.BattleSystem.activeTime.maxTimebar);
        foreach (var setter in status)
            setter.Change(combatant);
        if (status.Length > 0)
            combatant.MarkStatusBoundsCheck();
        foreach (var cast in effect)
            cast.ChangeEffect(combatant, combatant, false, null);
    }
}

/// <summary>What combatants get at fixed moments of a battle.</summary>
public class BattleBonuses : BaseData
{
    /// <summary>For who takes part in a battle, when it begins and not when it joins later.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] startSetter = [];
    public StatusEffectCast[] startEffect = [];

    /// <summary>At the start of each turn.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] turnSetter = [];
    public StatusEffectCast[] turnEffect = [];

    /// <summary>When it is over, for who lives; the revived too.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] endSetter = [];
    public StatusEffectCast[] endEffect = [];

    /// <summary>Dead members of the player's groups come back.</summary>
    public bool reviveAfterBattle;

    /// <summary>Must give back what it takes to live, or the revived one dies again.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] reviveSetter = [];
    public StatusEffectCast[] reviveEffect = [];

    public void StartBonus(Combatant combatant) => AddBonus(combatant, startSetter, startEffect);

    public void TurnBonus(Combatant combatant) => AddBonus(combatant, turnSetter, turnEffect);

    public void EndBonus(Combatant combatant) => AddBonus(combatant, endSetter, endEffect);

    /// <summary>Revives the combatant, too.</summary>
    public void ReviveBonus(Combatant combatant)
    {
        if (!reviveAfterBattle || !combatant.Dead || !combatant.IsPlayerControlled())
            return;
        combatant.Dead = false;
        AddBonus(combatant, reviveSetter, reviveEffect);
    }

    private static void AddBonus(Combatant combatant, StatusValueSetter[] bonus, StatusEffectCast[] effect)
    {
        if (combatant.Dead)
            return;
        foreach (var setter in bonus)
            setter.Change(combatant);
        foreach (var cast in effect)
            cast.ChangeEffect(combatant, combatant, false, null);
        combatant.MarkStatusBoundsCheck();
    }

    /// <summary>Only consumable status values have bonuses.</summary>
    internal void RemoveStatusValue(int statusID)
    {
        startSetter = Without(startSetter);
        turnSetter = Without(turnSetter);
        endSetter = Without(endSetter);
        reviveSetter = Without(reviveSetter);

        StatusValueSetter[] Without(StatusValueSetter[] bonus) => Array.FindAll(bonus, setter => setter.statusID != statusID);
    }
}
