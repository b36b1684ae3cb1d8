using System;
using System.Collections.Generic;
using System.Globalization;
using Halden;

namespace TarvFramework;

// The gains that the player's side has won, but not collected yet.
public partial class Battle
{
    private readonly List<IShortcut> loot = [];

    // Experience and other status values that are waiting to be collected. The keys are the IDs of the status values.
    private readonly OrderedDictionary<int, List<ExperienceLoot>> expGains = [];
    private readonly OrderedDictionary<int, int> normalSVGains = [];

    public bool HasGains => loot.Count > 0 || expGains.Count > 0 || normalSVGains.Count > 0;

    public void ClearGains()
    {
        loot.Clear();
        expGains.Clear();
        normalSVGains.Clear();
    }

    #region Defeated enemies

    public void EnemyDefeated(Combatant? enemy)
    {
        if (enemy == null)
            return;
        Tarv.Statistic.EnemyKilled(enemy.RealID);
        if (Tarv.GameSettings.bestiary.useBestiary && enemy.Battle.GetAttackedBy().Exists(static attacker => attacker.IsPlayerControlled()))
            Tarv.Game.Bestiary.Killed(enemy);
        if (System != null)
            TakeLoot(enemy, System.gainsUseInventoryAddType);
        TakeExperience(enemy);
        foreach (var reward in enemy.Setting.normalSVReward)
            if (reward.Happens(enemy))
                AddNormalStatusValueReward(reward.statusID, SplitNormalValue((int)reward.rewardValue.GetValue(enemy, enemy)));
        if (System is { gainsCollectImmediately: true })
        {
            DropLoot(enemy, System);
            (System.collectGains ?? new()).CollectGains(null, -1);
        }
        // This comes after the gains, since removing the enemy can end the battle, which hands out all gains.
        RemoveCombatant(enemy, died: true);
        EnemyKilled.Tell(enemy, static (listener, enemy) => listener(enemy));
    }

    private void TakeLoot(Combatant enemy, bool useAddType)
    {
        enemy.GetLoot(loot, useAddType);
        if (!enemy.Group.GetBattle().TrueForAll(static member => member.Dead))
            return;
        foreach (var shortcut in enemy.Group.Loot)
            ShortcutHelper.Add(loot, shortcut, useAddType);
        // The group's loot counts only once, but this code runs for each of its members if several fall at once.
        enemy.Group.Loot.Clear();
    }

    private void TakeExperience(Combatant enemy)
    {
        if (!enemy.Setting.useExpReward)
        {
            for (var id = 0; id < Tarv.StatusValues.Count; id++)
                if (enemy.Status[id] is var value && value.IsExperience())
                    Take(id, value.GetBaseValue());
            return;
        }
        var multipliers = Tarv.Difficulties.Get(Tarv.Game.Difficulty).GetMultipliers(enemy.Group.FactionID);
        foreach (var reward in enemy.Setting.expReward)
            if (reward.Happens(enemy))
                Take(reward.statusID, (int)(reward.rewardValue.GetValue(enemy, enemy) * (multipliers?.statusMultiplier[reward.statusID] ?? 1)));

        void Take(int statusID, int experience)
        {
            if (experience != 0)
                AddExperienceReward(statusID, SplitExperience(experience), enemy.Level, enemy.ClassLevel);
        }
    }

    private static int SplitExperience(int value) =>
        Tarv.BattleEnd is { splitExp: true } end ? Split(value, end.wholePartyExp) : value;

    private static int SplitNormalValue(int value) =>
        Tarv.BattleEnd is { splitNormalSV: true } end ? Split(value, end.wholePartyNormalSV) : value;

    internal static int Split(int value, bool wholeParty)
    {
        var group = Tarv.Game.ActiveGroup;
        return value / Math.Max(1, wholeParty ? group.Size : group.BattleSize);
    }

    /// <summary>
    /// Drops loot on the ground where the enemy fell. The battle system's settings decide which types of loot are
    /// dropped. The player gets all other loot directly.
    /// </summary>
    private void DropLoot(Combatant enemy, BaseBattle system)
    {
        if (!enemy.SpawnedObject.IsAlive())
            return;
        var place = enemy.SpawnedObject.Transform.Position;
        loot.RemoveAll(shortcut =>
        {
            var isDropped = shortcut switch
            {
                MoneyShortcut => system.gainsDropMoney,
                ItemShortcut or EquipShortcut => system.gainsDropItems,
                AIBehaviourShortcut or AIRulesetShortcut => system.gainsDropAI,
                CraftingRecipeShortcut => system.gainsDropRecipes,
                _ => false,
            };
            if (isDropped)
                Tarv.Game.Scene.Drop(place, shortcut);
            return isDropped;
        });
    }

    /// <summary>Adds a gain to the battle's loot, if the gain's own chance succeeds.</summary>
    public void AddLoot(ItemGain? gain)
    {
        if (System != null && gain?.CheckChance() == true && gain.CreateShortcut() is { } shortcut)
            ShortcutHelper.Add(loot, shortcut, System.gainsUseInventoryAddType);
    }

    /// <param name="level">The level of the defeated enemy.</param>
    /// <param name="classLevel">The class level of the defeated enemy.</param>
    public void AddExperienceReward(int statusID, int exp, int level, int classLevel)
    {
        if (!expGains.TryGetValue(statusID, out var gains))
            expGains[statusID] = gains = [];
        gains.Add(new(exp, level, classLevel));
    }

    public void AddNormalStatusValueReward(int statusID, int value)
    {
        if (value != 0)
            normalSVGains[statusID] = normalSVGains.GetValueOrDefault(statusID) + value;
    }

    #endregion

    #region Handing out the gains

    /// <param name="autoClose">Seconds until each page closes automatically; −1 for never.</param>
    /// <param name="baseEvent">The event that waits for the dialogue; null for none. Used only if
    /// <paramref name="showGains"/> is true.</param>
    /// <param name="next">The step with which the event continues after the dialogue.</param>
    public void CollectGains(
        bool collectLoot = true, bool collectExp = true, bool showGains = false, float autoClose = -1, bool autoCloseBlockAccept = false,
        bool useItemBox = false, bool itemBoxAddType = true, string itemBoxID = "", BaseEvent? baseEvent = null, int next = -1)
    {
        var report = new GainsReport();
        if (collectLoot)
            CollectLoot(report, useItemBox, itemBoxAddType, itemBoxID);
        if (collectExp)
            CollectExperience(report);
        if (!showGains)
            return;
        if (report.GetTexts() is { Count: > 0 } texts)
            Tarv.BattleEnd.end.Show(texts, autoClose, autoCloseBlockAccept, baseEvent, next);
        else
            // If no dialogue is shown, nothing else would continue the event.
            baseEvent?.StepFinished(next);
    }

    private void CollectLoot(GainsReport report, bool useItemBox, bool itemBoxAddType, string itemBoxID)
    {
        if (Tarv.Game.ActiveGroup.Leader is not { } leader)
            return;
        // A quest's event can start as soon as the leader gets something, and add or clear gains. So the list is emptied first.
        List<IShortcut> won = [.. loot];
        loot.Clear();
        // In two cases, the loot goes into the inventory instead of an item box. First, the game may not remember item boxes. Second, an
        // empty id stands for all remembered boxes, but there may be none yet.
        useItemBox = useItemBox && Tarv.SaveGameMenu.boxSaveOption != SaveOption.None && (itemBoxID != "" || Tarv.Game.Scene.HasItemBoxes);
        if (useItemBox)
            Tarv.Game.Scene.AddToItemBox(itemBoxID, won, itemBoxAddType);
        foreach (var shortcut in won)
            if (useItemBox || leader.Inventory.AddCopy(shortcut, showNotification: true, showConsole: true, markNewContent: true))
                report.AddLoot(leader, shortcut);
        report.AddMoney(leader);
    }

    private void CollectExperience(GainsReport report)
    {
        var group = Tarv.Game.ActiveGroup;
        var end = Tarv.BattleEnd;
        // Copies, since an event can start as soon as somebody gets something, and change the gains or the group.
        Combatant[] receivers = [.. end.wholePartyExp ? group.GetGroup() : group.GetBattle()];
        KeyValuePair<int, List<ExperienceLoot>>[] experience = [.. expGains];
        KeyValuePair<int, int>[] values = [.. normalSVGains];
        expGains.Clear();
        normalSVGains.Clear();
        foreach (var receiver in receivers)
        {
            if (!receiver.Dead || end.deadExp)
                foreach (var (statusID, gains) in experience)
                    ReceiveExperience(report, receiver, statusID, gains);
            if (!receiver.Dead || end.deadNormalSV)
                foreach (var (statusID, value) in values)
                    ReceiveNormalValue(report, receiver, statusID, value);
        }
        foreach (var receiver in receivers)
            report.AddLevelUp(receiver.CheckLevelUp());
    }

    private static void ReceiveExperience(GainsReport report, Combatant receiver, int statusID, List<ExperienceLoot> gains)
    {
        var total = 0;
        foreach (var gain in gains)
            total += receiver.Status[statusID].Setting.GetExperience(
                gain.experience, receiver.Level - gain.baseLevel, receiver.ClassLevel - gain.classLevel);
        if (total <= 0)
            return;
        var received = (int)(total * receiver.ExperienceFactor);
        report.AddExperience(receiver, statusID, received);
        Add(receiver.Status[statusID], received);
    }

    private static void ReceiveNormalValue(GainsReport report, Combatant receiver, int statusID, int value)
    {
        if (value <= 0)
            return;
        report.AddNormalValue(receiver, statusID, value);
        receiver.Status[statusID].AddBaseValue(value);
        Add(receiver.Status[statusID], value);
    }

    private static void Add(StatusValue status, int value) => status.AddValue(
        value, checkDeath: true, showNotification: true, showConsole: true);

    /// <summary>Collects the texts with which the dialogue after a battle lists the gains.</summary>
    private sealed class GainsReport
    {
        private readonly int[] money = new int[Tarv.Currencies.Count];
        private readonly List<(BattleEndTextType Type, string Text)> levelUps = [];
        private string moneyText = "", itemText = "", experienceText = "", normalValueText = "";

        public void AddLoot(Combatant leader, IShortcut shortcut)
        {
            if (shortcut is not MoneyShortcut)
                AddLine(ref itemText, Tarv.BattleEnd.GetItemText(leader, shortcut));
            else if (shortcut.ID >= 0 && shortcut.ID < money.Length)
                money[shortcut.ID] += shortcut.Quantity;
        }

        public void AddMoney(Combatant leader)
        {
            for (var currency = 0; currency < money.Length; currency++)
                if (money[currency] > 0)
                    AddLine(ref moneyText, Tarv.BattleEnd.GetMoneyText(leader, currency, money[currency]));
        }

        public void AddExperience(Combatant receiver, int statusID, int value) =>
            AddLine(ref experienceText, Tarv.BattleEnd.GetExperienceText(receiver, statusID, value));

        public void AddNormalValue(Combatant receiver, int statusID, int value) =>
            AddLine(ref normalValueText, Tarv.BattleEnd.GetNormalStatusValueText(receiver, statusID, value));

        public void AddLevelUp(string text)
        {
            if (text != "" && Tarv.BattleEnd.showLevelUp)
                levelUps.Add((BattleEndTextType.LevelUp, text));
        }

        private static void AddLine(ref string text, string line)
        {
            if (line != "")
                text += line + "\n";
        }

        public List<(BattleEndTextType Type, string Text)> GetTexts()
        {
            if (Tarv.BattleEnd.showGains && moneyText + itemText + experienceText + normalValueText != ""
                && Tarv.BattleEnd.GetGainText(moneyText, itemText, experienceText, normalValueText) is var gains and not "")
                levelUps.Insert(0, (BattleEndTextType.Gains, gains));
            return levelUps;
        }
    }

    #endregion

    #region Saving the gains

    public DataObject SaveGame()
    {
        var data = new DataObject();
        if (Tarv.SaveGameMenu.savePlayerMaxBattleGroupSize)
            data.Set("maxPlayerBattleGroupSize", maxPlayerBattleGroupSize);
        if (!Tarv.SaveGameMenu.saveBattleGains)
            return data;
        if (loot.Count > 0)
            data.Set("loot", loot.ConvertAll(static shortcut => shortcut.SaveGame()));
        if (expGains.Count > 0)
        {
            var saved = new DataObject();
            foreach (var (statusID, gains) in expGains)
                saved.Set($"{statusID}", gains.ConvertAll(static gain => gain.SaveGame()));
            data.Set("expGains", saved);
        }
        if (normalSVGains.Count > 0)
        {
            var saved = new DataObject();
            foreach (var (statusID, value) in normalSVGains)
                saved.Set($"{statusID}", value);
            data.Set("normalSVGains", saved);
        }
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        ClearGains();
        if (data == null)
            return;
        maxPlayerBattleGroupSize = Tarv.GameSettings.maxBattleGroup;
        if (Tarv.SaveGameMenu.savePlayerMaxBattleGroupSize)
            maxPlayerBattleGroupSize = Math.Max(1, data.Get("maxPlayerBattleGroupSize", maxPlayerBattleGroupSize));
        if (!Tarv.SaveGameMenu.saveBattleGains)
            return;
        foreach (var saved in data.GetFileArray("loot") ?? [])
            if (BaseShortcut.FromSavedGame(saved) is { } shortcut)
                loot.Add(shortcut);
        foreach (var (key, saved) in data.GetFile("expGains")?.GetArrayData<DataObject>() ?? [])
            if (IsStatusValue(key, out var statusID))
                foreach (var entry in saved)
                {
                    var gain = new ExperienceLoot();
                    gain.LoadGame(entry);
                    AddExperienceReward(statusID, gain.experience, gain.baseLevel, gain.classLevel);
                }
        foreach (var (key, value) in data.GetFile("normalSVGains")?.GetData<int>() ?? [])
            if (IsStatusValue(key, out var statusID))
                AddNormalStatusValueReward(statusID, value);
    }

    /// <summary>
    /// Returns whether the project still has this status value. An older saved game can contain status values that were removed later.
    /// </summary>
    private static bool IsStatusValue(string key, out int statusID) =>
        int.TryParse(key, NumberStyles.None, CultureInfo.InvariantCulture, out statusID) && statusID < Tarv.StatusValues.Count;

    #endregion
}
