using System;
using System.Collections.Generic;

namespace TarvFramework;

public delegate void QuestAutoCheck(bool showNotification, bool showConsole);

/// <summary>Watches one set of a task's requirements, and counts what the player has done for them.</summary>
/// <param name="autoCheck">Called after each change that could have met the requirements.</param>
public class TaskReq(QuestTaskRequirements setting, QuestAutoCheck autoCheck) : ISaveData
{
    // Each array has one entry for each requirement of its kind.
    private readonly bool[] finishedTask = new bool[setting.finishedTask.Length];
    private readonly int[] item = new int[setting.item.Length];
    private readonly int[] enemyKill = new int[setting.enemyKill.Length];
    private readonly int[] count = new int[setting.count.Length];

    private bool isFollowing;

    /// <summary>
    /// The inventory whose changes are counted; null for none. It is stored here because the player may
    /// have another inventory when the counting stops.
    /// </summary>
    private Inventory? inventory;

    public IReadOnlyList<int> ItemCounts => item;

    public IReadOnlyList<int> KillCounts => enemyKill;

    public IReadOnlyList<int> Counts => count;

    public bool Check() =>
        setting.finishedTasksNeeded.Holds(finishedTask, this, static (isFinished, _) => isFinished)
        && AreReached(setting.itemsNeeded, setting.item, item, static needed => needed.quantity)
        && AreReached(setting.enemyKillsNeeded, setting.enemyKill, enemyKill, static needed => needed.quantity)
        && AreReached(setting.countsNeeded, setting.count, count, static needed => needed.targetCount)
        && setting.variables.CheckVariables();

    /// <summary>
    /// Returns whether one or all of the <paramref name="entries"/> are met, depending on <paramref name="needed"/>. Also returns true if
    /// there are no entries. Called very often, so it allocates no memory.
    /// </summary>
    private static bool AreReached<T>(Needed needed, T[] entries, int[] counts, Func<T, int> target)
    {
        for (var i = 0; i < entries.Length; i++)
            if (counts[i] >= target(entries[i]) == (needed == Needed.One))
                return needed == Needed.One;
        return needed == Needed.All || entries.Length == 0;
    }

    /// <param name="combatant">The combatant whose inventory is watched; null for none.</param>
    public void Register(Combatant? combatant)
    {
        isFollowing = true;
        var isDue = false;
        if (setting.finishedTask.Length > 0)
        {
            Tarv.Game.Quests.TaskFinished += TaskFinished;
            for (var i = 0; i < finishedTask.Length; i++)
                if (Tarv.Game.Quests.GetTask(setting.finishedTask[i]) is { IsFinished: true })
                    finishedTask[i] = isDue = true;
        }
        if (combatant != null && setting.item.Length > 0)
            isDue |= Follow(combatant.Inventory);
        if (setting.enemyKill.Length > 0)
        {
            Tarv.Battle.EnemyKilled += EnemyKilled;
            isDue |= CountEarlierKills();
        }
        if (setting.variables.gameVariable.Length > 0)
        {
            Tarv.Game.Variables.Changed += VariablesChanged;
            // Checks the variables once immediately. If they already have the right values, they may never change
            // again, and only a change would start another check.
            isDue = true;
        }
        // This comes last, since the check can end the task and remove its subscriptions again.
        Tell(isDue);
    }

    /// <returns>Whether any requirement counts items that are already in the inventory.</returns>
    private bool Follow(Inventory followed)
    {
        inventory = followed;
        inventory.ContentChanged += InventoryChanged;
        var isCounted = false;
        for (var i = 0; i < item.Length; i++)
            if (setting.item[i] is { collect: false } needed)
            {
                var held = Recognise(needed, Held(followed, needed));
                // Items that were counted earlier may have been used since. They still count, unless allowRemove is set.
                item[i] = needed.allowRemove ? held : Math.Max(item[i], held);
                isCounted = true;
            }
        return isCounted;
    }

    /// <returns>Whether any requirement counts enemies who were defeated before the task began.</returns>
    private bool CountEarlierKills()
    {
        var isCounted = false;
        for (var i = 0; i < enemyKill.Length; i++)
            if (setting.enemyKill[i] is { countEarlier: true } needed)
            {
                // The statistic can contain fewer kills than the task has counted, for example if an old saved game lacks the statistic.
                enemyKill[i] = Math.Max(enemyKill[i], Capped(needed.CountKilled(), needed.quantity, needed.allowOvercount));
                isCounted = true;
            }
        return isCounted;
    }

    private static int Recognise(QuestItemRequirement needed, int quantity) => Math.Max(0, Capped(quantity, needed.quantity, needed.allowOvercount));

    /// <summary>
    /// Returns whether the items in the inventory have to be counted again after each change. Adding the change to the old count would be
    /// wrong, since that count may leave out items beyond the required quantity.
    /// </summary>
    private static bool CountsHolding(QuestItemRequirement needed) => needed is { collect: false, allowRemove: true };

    /// <summary>
    /// Stops watching the player's progress. Does nothing if the task isn't watching: with hundreds of quests, searching for listeners that
    /// aren't there would take long.
    /// </summary>
    public void Unregister()
    {
        if (!isFollowing)
            return;
        isFollowing = false;
        if (setting.finishedTask.Length > 0)
            Tarv.Game.Quests.TaskFinished -= TaskFinished;
        inventory?.ContentChanged -= InventoryChanged;
        inventory = null;
        if (setting.enemyKill.Length > 0)
            Tarv.Battle.EnemyKilled -= EnemyKilled;
        if (setting.variables.gameVariable.Length > 0)
            Tarv.Game.Variables.Changed -= VariablesChanged;
    }

    private void TaskFinished(int taskID)
    {
        var isListed = false;
        for (var i = 0; i < finishedTask.Length; i++)
            if (setting.finishedTask[i] == taskID)
                finishedTask[i] = isListed = true;
        if (isListed)
            autoCheck(showNotification: true, showConsole: true);
    }

    private void InventoryChanged(Inventory inventory, ItemDropType type, int id, int level, int quantity)
    {
        var isCounted = false;
        for (var i = 0; i < item.Length; i++)
            if (setting.item[i] is var needed && needed.Check(type, id, level, quantity))
            {
                item[i] = inventory.IsReturning && !needed.allowRemove ? AfterReturn(inventory, needed, item[i])
                    : Recognise(needed, CountsHolding(needed) ? Held(inventory, needed) : item[i] + quantity);
                isCounted = true;
            }
        Tell(isCounted);
    }

    /// <param name="inventory">The inventory to count in. The field <c>inventory</c> can't be used here: it may already be
    /// null, if another task has received the same change earlier and ended the quest.</param>
    private static int Held(Inventory inventory, QuestItemRequirement needed) => inventory.GetCount(needed.CreateShortcut());

    /// <summary>
    /// Returns a task's new count after an item has returned to the inventory, for example after it was worn. If the
    /// task counts only newly collected items, this item isn't counted again.
    /// </summary>
    private static int AfterReturn(Inventory inventory, QuestItemRequirement needed, int counted) =>
        needed.collect ? counted : Math.Max(counted, Recognise(needed, Held(inventory, needed)));

    private static int Capped(int count, int needed, bool allowOvercount) => allowOvercount ? count : Math.Min(count, needed);

    private void Tell(bool isCounted)
    {
        if (!isCounted)
            return;
        autoCheck(showNotification: true, showConsole: true);
        Tarv.Game.Quests.MarkDataChanged();
    }

    private void EnemyKilled(Combatant enemy)
    {
        var isCounted = false;
        for (var i = 0; i < enemyKill.Length; i++)
            if (setting.enemyKill[i] is var needed && (needed.allowOvercount || enemyKill[i] < needed.quantity) && needed.Check(enemy))
            {
                enemyKill[i]++;
                isCounted = true;
            }
        Tell(isCounted);
    }

    private void VariablesChanged() => autoCheck(showNotification: true, showConsole: true);

    public void ChangeCount(string tag, int change, FormulaOperator operation)
    {
        var isCounted = false;
        for (var i = 0; i < count.Length; i++)
            if (setting.count[i] is var needed && needed.tag == tag)
            {
                ValueHelper.UseOperator(ref count[i], change, operation);
                count[i] = Capped(count[i], needed.targetCount, needed.allowOvercount);
                isCounted = true;
            }
        Tell(isCounted);
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("finishedTask", finishedTask);
        data.Set("item", item);
        data.Set("enemyKill", enemyKill);
        data.Set("count", count);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        Load(finishedTask, data?.Get("finishedTask", Array.Empty<bool>()));
        Load(item, data?.Get("item", Array.Empty<int>()));
        Load(enemyKill, data?.Get("enemyKill", Array.Empty<int>()));
        Load(count, data?.Get("count", Array.Empty<int>()));
    }

    /// <summary>Reads saved counts. Requirements that are newer than the saved game start at 0.</summary>
    private static void Load<T>(T[] counts, T[]? saved)
    {
        Array.Clear(counts);
        Array.Copy(saved ?? [], counts, Math.Min(counts.Length, saved?.Length ?? 0));
    }
}
