using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// What passes with time: its frame, and its death.
public partial class Combatant
{
    /// <summary>Built when first asked for; another class has others.</summary>
    private List<ControlMap>? controlMaps;

    private bool wasRevived;

    /// <summary>Writing false revives him: the next tick brings back what comes by itself to the living.</summary>
    public bool Dead
    {
        get;
        set
        {
            wasRevived |= field && !value;
            field = value;
        }
    }

    /// <param name="time">Seconds of the game.</param>
    /// <param name="battleTime">Seconds of the battle, which can run at another speed.</param>
    public void Tick(float time, float battleTime)
    {
        Inventory.FireChanged();
        if (markBoundsCheck > 0)
        {
            // First, here and below, since what follows can mark it anew.
            markBoundsCheck = 0;
            Status.CheckStatusBounds();
        }
        if (wasRevived)
        {
            wasRevived = false;
            Tarv.StatusEffects.CheckAuto(this);
            MarkResetStatus();
        }
        if (markReset > 0)
        {
            markReset = 0;
            Status.ResetStatus(true);
        }
        Shortcuts.CheckAutoAdd();
        Group.Shortcuts.CheckAutoAdd();
        for (var i = 0; i < Tarv.StatusValues.Count; i++)
            Status[i].Tick(Tarv.Core.GUITimeDelta);
        TickDisplays();
        Animations.Tick();
        if (!Tarv.Game.Paused)
        {
            research?.Tick(time);
            if (!Dead && (!Tarv.Control.Blocked || Battle.InBattle))
                Act(time, battleTime);
        }
        else
            // A menu that pauses the game shows what was changed in it.
            research?.FireChanged();
        if (battleMenu?.IsSpecialTick == true)
            battleMenu.Tick(null);
        if (markStartEffectCheck > 0)
            SetStartEffects();
        if (markHUDUpdate > 0)
            FireHUDUpdate();
    }

    private void Act(float time, float battleTime)
    {
        // The bars stand still, but whoever chooses or casts goes on.
        if (!Tarv.Battle.DoCombatantTick)
        {
            Battle.TickActionTime();
            Actions.Tick(battleTime);
            AI.TickDecisionTime(battleTime, checkConditions: true);
            return;
        }
        if (!Battle.InBattle)
            foreach (var change in Setting.fieldStatusChange)
                change.Tick(time, this);
        else if (!Tarv.Battle.BattleEnd)
            foreach (var change in Setting.battleStatusChange)
                change.Tick(battleTime, this);
        // However long the player reads what he has won, nobody dies of it.
        if (!Battle.InBattle || !Tarv.Battle.BattleEnd)
            Status.CheckEffectsTime(battleTime);
        var hasChanged = Battle.Tick(battleTime);
        Actions.Tick(battleTime);
        AI.Tick(battleTime);
        Abilities.TickBaseAttackTimeout(battleTime);
        if (hasChanged)
            FireChanged();
    }

    /// <summary>Answers whether one of its control maps has acted.</summary>
    public bool ControlMapTick()
    {
        if (Dead)
            return false;
        if (controlMaps == null)
        {
            controlMaps = [];
            foreach (var id in Setting.controlMap)
                controlMaps.Add(Tarv.ControlMaps.Get(id));
            foreach (var id in Tarv.Classes.Get(ClassID).controlMap)
                controlMaps.Add(Tarv.ControlMaps.Get(id));
        }
        foreach (var map in controlMaps)
            if (map.Tick(this))
                return true;
        return false;
    }

    /// <summary>It still lives, though a status value has reached the bound that kills.</summary>
    internal bool MustFall
    {
        get
        {
            if (Dead)
                return false;
            for (var i = 0; i < Tarv.StatusValues.Count; i++)
                if (Status[i].IsDead())
                    return true;
            return false;
        }
    }

    /// <summary>Answers whether it dies now.</summary>
    public bool CheckDeath()
    {
        if (!MustFall)
            return false;
        Death();
        return true;
    }

    /// <summary>Dead from now on; the action that shows it is still to come.</summary>
    public void Death()
    {
        if (Dead)
            return;
        EndBattleMenu(cancel: true);
        Dead = true;
        Abilities.LastAbilityID = -1;
        Battle.Death();
        Actions.FinishedChoosing = false;
        Actions.Clear(start: false);
        Status.CheckEffectEndDeath();
        Tarv.Battle.RemoveChoosingCombatant(this);
        // Last, since it begins at once outside battles.
        if (!Tarv.Battle.Actions.IsFalling(this))
            Tarv.Battle.Actions.Unshift(new DeathAction(this));
    }

    /// <summary>For the death action, at its end.</summary>
    public void Died()
    {
        Dead = true;
        Actions.ActionState = CombatantActionState.Available;
        Animations.StopAll();
        Setting.DoDeathChanges(this);
        Tarv.Battle.RemoveChoosingCombatant(this);
        // Whoever leaves his group by dying has another one afterwards.
        var fallenFrom = Group;
        fallenFrom.Spawner.Alive()?.SetVariables();
        if (fallenFrom.IsPlayerControlled())
            LeavePlayersSide(fallenFrom);
        else
        {
            if (IsPlayersPrey(fallenFrom))
                Tarv.Battle.EnemyDefeated(this);
            else
                Tarv.Battle.RemoveCombatant(this, died: true);
            fallenFrom.CheckSpawner(force: false);
            // Only now, since what the group yields asks whether all of its fighters have fallen.
            LeaveOnDeath(fallenFrom);
        }
        Battle.ClearAttackedBy();
        FireChanged();
    }

    private void LeavePlayersSide(Group fallenFrom)
    {
        var wasInBattle = Battle.InBattle;
        if (wasInBattle && Setting.leaveOnDeath)
            Tarv.Battle.RemoveCombatant(this, died: true);
        LeaveOnDeath(fallenFrom);
        if (!wasInBattle)
        {
            Tarv.Game.CheckGameOver();
            return;
        }
        if (Tarv.Battle.IsRealTimeArea)
            Tarv.Game.CheckGameOver();
        else
            Tarv.Battle.CheckBattleEnd();
    }

    private void LeaveOnDeath(Group fallenFrom)
    {
        if (!Setting.leaveOnDeath)
            return;
        fallenFrom.Remove(this, setGroup: true, !Setting.deathKeepPrefab, showNotification: true, showConsole: true);
        fallenFrom.DiedOut = fallenFrom.Size == 0;
    }

    /// <summary>Whom the player's side has fought yields its gains.</summary>
    private bool IsPlayersPrey(Group fallenFrom) =>
        Tarv.Game.ActiveGroup is var players && fallenFrom.IsEnemy(players.Leader) && Battle.CheckAttackedByFaction(players.FactionID);

    /// <summary>Adds what its defeat yields.</summary>
    public void GetLoot(List<IShortcut> list, bool useAddType)
    {
        if (Setting.lootOrigin is CombatantLootOrigin.StartInventory or CombatantLootOrigin.Both)
        {
            for (var i = 0; i < Setting.money.Length; i++)
                if (Setting.money[i] > 0)
                    ShortcutHelper.Add(list, new MoneyShortcut(i, Setting.money[i]), useAddType);
            foreach (var gain in Setting.itemDrop)
                if (gain.CheckChance() && gain.CreateShortcut() is { } item)
                    ShortcutHelper.Add(list, item, useAddType);
        }
        if (Setting.lootOrigin is not (CombatantLootOrigin.Loot or CombatantLootOrigin.Both) || Setting.lootID.Length == 0)
            return;
        if (Setting.lootRandom)
            Tarv.Loot.Get(Setting.lootID[Chance.Int(0, Setting.lootID.Length)]).Get(ref list, this, useAddType);
        else
            foreach (var id in Setting.lootID)
                Tarv.Loot.Get(id).Get(ref list, this, useAddType);
    }
}
