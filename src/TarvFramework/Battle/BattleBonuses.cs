using System;

namespace TarvFramework;

/// <summary>An advantage that one side can have at the start of an arena battle.</summary>
public class BattleAdvantage : BaseData
{
    public bool enabled;

    /// <summary>
    /// The chance that a battle begins with this advantage. It is in percent, unless the game settings define another
    /// range for chances. Arenas can have their own chance.
    /// </summary>
    public float chance;

    /// <summary>Whether the player can't flee from a battle that begins with this advantage. Enemies still can.</summary>
    public bool blockEscape;

    /// <summary>What this advantage changes for the player's side. The advantage itself can belong to either side.</summary>
    public GroupAdvantage playerGroupCondition = new();
    public GroupAdvantage enemyGroupCondition = new();
}

/// <summary>What an advantage changes for the members of one side.</summary>
public class GroupAdvantage : BaseData
{
    /// <summary>Whether the side acts before the other one in the first turns of a turn-based battle.</summary>
    public bool firstMove;

    /// <summary>
    /// The number of turns at the start of the battle in which this whole side acts first; used only if <see cref="firstMove"/> is true.
    /// </summary>
    public int firstMoveRounds = 1;

    /// <summary>Whether <see cref="timebar"/> sets how full the side's time bars are at the start of an active-time battle.</summary>
    public bool setTimebar;

    /// <summary>
    /// How full the side's time bars are at the start of the battle, in the same unit as
    /// <see cref="ActiveTimeBattle.maxTimebar"/>; used only if <see cref="setTimebar"/> is true.
    /// </summary>
    public float timebar;

    /// <summary>Whether the side has the first phase in a phase battle.</summary>
    public bool firstPhase;

    /// <summary>The number of turns in which the side has the first phase; used only if <see cref="firstPhase"/> is true.</summary>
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

/// <summary>How battles change the status of combatants at certain moments, for example at the start of each turn.</summary>
public class BattleBonuses : BaseData
{
    /// <summary>
    /// Status values that change when a battle begins, for everybody who fights from the start. If one side has an
    /// advantage, the settings of that advantage are used instead.
    /// </summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] startSetter = [];
    public StatusEffectCast[] startEffect = [];

    /// <summary>Status values that change at the start of each of a combatant's turns.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] turnSetter = [];
    public StatusEffectCast[] turnEffect = [];

    /// <summary>Status values that change at the end of a battle, for everybody in it who is alive or has just been revived.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] endSetter = [];
    public StatusEffectCast[] endEffect = [];

    /// <summary>Whether dead members of the player's active group come back to life after a battle in which they fought.</summary>
    public bool reviveAfterBattle;

    /// <summary>Changes to the status values of revived members. Without a change that restores health, the members die again.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueSetter.statusID))] public StatusValueSetter[] reviveSetter = [];
    public StatusEffectCast[] reviveEffect = [];

    public void StartBonus(Combatant combatant) => AddBonus(combatant, startSetter, startEffect);

    public void TurnBonus(Combatant combatant) => AddBonus(combatant, turnSetter, turnEffect);

    public void EndBonus(Combatant combatant) => AddBonus(combatant, endSetter, endEffect);

    /// <summary>
    /// If the settings allow it, revives a dead member of the player's group and applies the bonuses for revived members.
    /// </summary>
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

    /// <summary>Removes the bonuses for a status value. Called when the value is no longer consumable.</summary>
    internal void RemoveStatusValue(int statusID)
    {
        startSetter = Without(startSetter);
        turnSetter = Without(turnSetter);
        endSetter = Without(endSetter);
        reviveSetter = Without(reviveSetter);

        StatusValueSetter[] Without(StatusValueSetter[] bonus) => Array.FindAll(bonus, setter => setter.statusID != statusID);
    }
}
