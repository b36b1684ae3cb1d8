using System;

namespace TarvFramework;

/// <summary>A head start for one side of an arena battle.</summary>
public class BattleAdvantage : BaseData
{
    public bool enabled;

    /// <summary>
    /// How likely the side has a head start, in percent unless the game's settings give chances another range. An arena can
    /// have a chance of its own.
    /// </summary>
    public float chance;

    /// <summary>Nobody can flee from a battle that begins with this head start.</summary>
    public bool blockEscape;

    /// <summary>What the head start means for the player's side, whichever side has it.</summary>
    public GroupAdvantage playerGroupCondition = new();
    public GroupAdvantage enemyGroupCondition = new();
}

/// <summary>What a head start does to the members of one side.</summary>
public class GroupAdvantage : BaseData
{
    /// <summary>The side acts before the other in the first turns of a turn-based battle.</summary>
    public bool firstMove;

    /// <summary>For how many turns the side acts first; only with <see cref="firstMove"/>.</summary>
    public int firstMoveRounds = 1;

    /// <summary>The side's time bars begin with a certain amount in an active-time battle.</summary>
    public bool setTimebar;

    /// <summary>How full the side's time bars are at first; only with <see cref="setTimebar"/>.</summary>
    public float timebar;

    /// <summary>The side has the first phase in a phase battle.</summary>
    public bool firstPhase;

    /// <summary>For how many turns the side has the first phase; only with <see cref="firstPhase"/>.</summary>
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
    /// <summary>Status values that change when a battle begins, for all who fight from the start.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] startSetter = [];
    public StatusEffectCast[] startEffect = [];

    /// <summary>Status values that change at the start of each of a combatant's turns.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] turnSetter = [];
    public StatusEffectCast[] turnEffect = [];

    /// <summary>Status values that change when the battle is over, for all who live then.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] endSetter = [];
    public StatusEffectCast[] endEffect = [];

    /// <summary>Dead members of the player's groups come back to life after the battle.</summary>
    public bool reviveAfterBattle;

    /// <summary>Status values that the revived get. They must bring back life, or he dies again.</summary>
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
