using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The combatant's updates every frame, and the combatant's death.
public partial class Combatant
{
    /// <summary>
    /// The control maps of the combatant's definition and current class; null until the keys are
    /// checked for the first time after a change of class.
    /// </summary>
    private List<ControlMap>? controlMaps;

    private bool wasRevived;

    /// <summary>
    /// Whether the combatant is dead. Setting this to false revives the combatant. The next tick then
    /// applies the automatic status effects again.
    /// </summary>
    public bool Dead
    {
        get;
        set
        {
            wasRevived |= field && !value;
            field = value;
        }
    }

    /// <summary>Notifies menus and HUDs if the combatant's inventory or research has changed since the last call.</summary>
    internal void TellWhatIsNew()
    {
        Inventory.FireChanged();
        research?.FireChanged();
    }

    /// <param name="time">Game time since the last tick, in seconds.</param>
    /// <param name="battleTime">Battle time since the last tick, in seconds. Battle time can run faster or slower than game time.</param>
    public void Tick(float time, float battleTime)
    {
        Inventory.FireChanged();
        if (markBoundsCheck > 0)
        {
            // Each mark is cleared before its update, since the update can set it again.
            markBoundsCheck = 0;
            Status.CheckStatusBounds();
        }
        if (wasRevived)
        {
            wasRevived = false;
            Tarv.StatusEffects.CheckAuto(this);
            MarkResetStatus();
            MarkStartEffects();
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
            // In a menu that pauses the game, the player can still begin or cancel research. Displays have to show such changes.
            research?.FireChanged();
        if (battleMenu?.IsSpecialTick == true)
            battleMenu.Tick(null);
        if (markStartEffectCheck > 0)
        {
            SetStartEffects();
            // The figure depends on the same things as the automatic effects, for example on the inventory or the size of the group.
            CheckSpawnedPrefab();
        }
        if (markHUDUpdate > 0)
            FireHUDUpdate();
    }

    private void Act(float time, float battleTime)
    {
        // While the battle system pauses, for example for a menu, action bars and status effects stand still. The turn's time limit,
        // casting, automatic attacks and the AI's decisions continue.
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
        // After a battle, nobody dies of an effect while the player is still reading the rewards.
        if (!Battle.InBattle || !Tarv.Battle.BattleEnd)
            Status.CheckEffectsTime(battleTime);
        var hasChanged = Battle.Tick(battleTime);
        Actions.Tick(battleTime);
        AI.Tick(battleTime);
        Abilities.TickBaseAttackTimeout(battleTime);
        if (hasChanged)
            FireChanged();
    }

    /// <summary>Checks the keys of the combatant's control maps. Returns whether one of them has started an action.</summary>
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

    /// <summary>
    /// Whether the combatant has to die: a status value such as health has reached its deadly limit,
    /// but <see cref="Death"/> hasn't been called yet.
    /// </summary>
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

    /// <summary>Kills the combatant if a status value has reached its deadly limit. Returns whether the combatant was killed.</summary>
    public bool CheckDeath()
    {
        if (!MustFall)
            return false;
        Death();
        return true;
    }

    /// <summary>
    /// Marks the combatant as dead, and adds the death action as the next action. This action shows
    /// the death and then calls <see cref="Died"/>.
    /// </summary>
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
        // Everything above has to happen before the death action is added, since outside battles it begins immediately.
        if (!Tarv.Battle.Actions.IsFalling(this))
            Tarv.Battle.Actions.Unshift(new DeathAction(this));
    }

    /// <summary>
    /// Applies the consequences of the combatant's death, for example rewards for the player or the end of
    /// the battle. Called at the end of the death action.
    /// </summary>
    public void Died()
    {
        Dead = true;
        Actions.ActionState = CombatantActionState.Available;
        Animations.StopAll();
        Setting.DoDeathChanges(this);
        Tarv.Battle.RemoveChoosingCombatant(this);
        // Remembers the group, since the combatant can leave it by dying.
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
            // The combatant leaves the group only after the rewards have been given, since the last member to
            // die also brings the loot of the whole group.
            LeaveOnDeath(fallenFrom);
        }
        Battle.ClearAttackedBy();
        FireChanged();
    }

    private void LeavePlayersSide(Group fallenFrom)
    {
        if (Battle.InBattle && Setting.leaveOnDeath)
            Tarv.Battle.RemoveCombatant(this, died: true);
        LeaveOnDeath(fallenFrom);
        if (Tarv.Control.InBattle && !Tarv.Battle.IsRealTimeArea)
            Tarv.Battle.CheckBattleEnd();
        else
            Tarv.Game.CheckGameOver();
    }

    private void LeaveOnDeath(Group fallenFrom)
    {
        if (!Setting.leaveOnDeath)
            return;
        fallenFrom.Remove(this, setGroup: true, !Setting.deathKeepPrefab, showNotification: true, showConsole: true);
        fallenFrom.DiedOut = fallenFrom.Size == 0;
    }

    /// <summary>
    /// Returns whether the combatant was an enemy whom the player's side had attacked. The
    /// player's group gets rewards only for such enemies.
    /// </summary>
    private bool IsPlayersPrey(Group fallenFrom) =>
        Tarv.Game.ActiveGroup is var players && fallenFrom.IsEnemy(players.Leader) && Battle.CheckAttackedByFaction(players.FactionID);

    /// <summary>Adds the loot for defeating the combatant to a list. The loot can be random.</summary>
    /// <param name="useAddType">Whether the inventory settings decide if equal items are merged into one stack or split into single
    /// units. If false, each drop becomes a stack of its own.</param>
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
