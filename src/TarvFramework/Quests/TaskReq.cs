using System;
using System.Collections.Generic;

namespace TarvFramework;

public delegate void QuestAutoCheck(bool showNotification, bool showConsole);

/// <summary>Follows one set of a task's requirements and counts what was done for them.</summary>
/// <param name="autoCheck">Runs whenever something has changed.</param>
public class TaskReq(QuestTaskRequirements setting, QuestAutoCheck autoCheck) : ISaveData
{
    // One entry for each requirement of the kind.
    private readonly bool[] finishedTask = new bool[setting.finishedTask.Length];
    private readonly int[] item = new int[setting.item.Length];
    private readonly int[] enemyKill = new int[setting.enemyKill.Length];
    private readonly int[] count = new int[setting.count.Length];

    private bool isFollowing;

    /// <summary>The one that is followed. Its owner may be the player no longer when that ends.</summary>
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

    /// <summary>Asked for each task whenever a variable changes, so it makes nothing.</summary>
    private static bool AreReached<T>(Needed needed, T[] entries, int[] counts, Func<T, int> target)
    {
        for (var i = 0; i < entries.Length; i++)
            if (counts[i] >= target(entries[i]) == (needed == Needed.One))
                return needed == Needed.One;
        return needed == Needed.All || entries.Length == 0;
    }

    /// <param name="combatant">Whose inventory is followed; none for no inventory.</param>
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
            // They may be as wanted already, and then nothing need change any more.
            isDue = true;
        }
        // Once all is followed: the check can end the task, which then lets go of everything.
        Tell(isDue);
    }

    /// <returns>Whether what it holds already counts.</returns>
    private bool Follow(Inventory followed)
    {
        inventory = followed;
        inventory.ContentChanged += InventoryChanged;
        var isCounted = false;
        for (var i = 0; i < item.Length; i++)
            if (setting.item[i] is { collect: false } needed)
            {
                var held = Recognise(needed, Held(followed, needed));
                // What was counted before a load may be used by now, and counts on.
                (item[i], isCounted) = (needed.allowRemove ? held : Math.Max(item[i], held), true);
            }
        return isCounted;
    }

    /// <returns>Whether they count for anything.</returns>
    private bool CountEarlierKills()
    {
        var isCounted = false;
        for (var i = 0; i < enemyKill.Length; i++)
            if (setting.enemyKill[i] is { countEarlier: true } needed)
            {
                // A saved game may be older than the statistic.
                enemyKill[i] = Math.Max(enemyKill[i], Capped(needed.CountKilled(), needed.quantity, needed.allowOvercount));
                isCounted = true;
            }
        return isCounted;
    }

    private static int Recognise(QuestItemRequirement needed, int quantity) => Math.Max(0, Capped(quantity, needed.quantity, needed.allowOvercount));

    /// <summary>Of what is more than enough, some can go without a loss: only the inventory knows what is left.</summary>
    private static bool CountsHolding(QuestItemRequirement needed) => needed is { collect: false, allowRemove: true };

    /// <summary>Lets go of what it follows. With hundreds of quests it takes long to look for a listener that isn't there.</summary>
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

    /// <param name="inventory">The one that tells. None is followed any more when another task, told before, has ended the quest.</param>
    private static int Held(Inventory inventory, QuestItemRequirement needed) => inventory.GetCount(needed.CreateShortcut());

    /// <summary>Who wore the sword when the quest began can bring it; but nothing is found twice.</summary>
    private static int AfterReturn(Inventory inventory, QuestItemRequirement needed, int counted) =>
        needed.collect ? counted : Math.Max(counted, Recognise(needed, Held(inventory, needed)));

    private static int Capped(int count, int needed, bool allowOvercount) => allowOvercount ? count : Math.Min(count, needed);

    private void Tell(bool isCounted)
    {
        if (!isCounted)
            return;
        autoCheck(showNotification: true, showConsole: true);
        Tarv.Game.Quests.MarkDataChanged(true);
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

    /// <summary>Requirements that are newer than the saved game begin at nothing.</summary>
    private static void Load<T>(T[] counts, T[]? saved)
    {
        Array.Clear(counts);
        Array.Copy(saved ?? [], counts, Math.Min(counts.Length, saved?.Length ?? 0));
    }
}
