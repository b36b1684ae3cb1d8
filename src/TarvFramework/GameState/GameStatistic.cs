using System;

namespace TarvFramework;

public enum StatisticType
{
    TotalKilled = 0, SingleKilled = 1, TotalUsed = 2, SingleUsed = 3, TotalCreated = 4, SingleCreatedItem = 5,
    SingleCreatedWeapon = 6, SingleCreatedArmor = 7, TotalBattles = 8, WonBattles = 9, LostBattles = 10, EscapedBattles = 11,
    Custom = 12, SingleCreatedAIBehaviour = 13, SingleCreatedAIRuleset = 14, SingleCreatedCraftingRecipes = 15,
}

/// <summary>What the player has done so far, as far as the project counts it. Arrays count each thing under its index.</summary>
public class GameStatistic : BaseData, ISaveData
{
    public bool logKilledEnemies;
    public bool logSingleEnemies;
    public bool logUsedItems;
    public bool logSingleItems;
    public bool logCreatedItems;
    public bool logSingleCreated;
    public bool logBattles;
    public bool logWonBattles;
    public bool logLostBattles;
    public bool logEscapedBattles;
    public bool logCustom;
    public int killedEnemies;
    public int[] singleEnemies = [];
    public int usedItems;
    public int[] singleItems = [];
    public int createdItems;
    public int[] singleCreatedItems = [];
    public int[] singleCreatedWeapons = [];
    public int[] singleCreatedArmors = [];
    public int[] singleCreatedAIBehaviours = [];
    public int[] singleCreatedAIRulesets = [];
    public int[] singleCreatedCraftingRecipes = [];
    public int battles;
    public int wonBattles;
    public int lostBattles;
    public int escapedBattles;
    public int[] custom = [];

    /// <summary>Resets what is counted.</summary>
    public void Clear() => throw new NotImplementedException();

    /// <param name="index">Of the single thing, for the kinds that count each.</param>
    public void Clear(StatisticType type, int index) => throw new NotImplementedException();

    /// <summary>0 for what was never counted.</summary>
    public int Get(StatisticType type, int index) => throw new NotImplementedException();

    public void EnemyKilled(int id) => throw new NotImplementedException();

    public void ItemUsed(int id) => throw new NotImplementedException();

    public void ItemCreated(int id, int quantity, ItemDropType type) => throw new NotImplementedException();

    public void BattleStarted() => throw new NotImplementedException();

    public void BattleWon() => throw new NotImplementedException();

    public void BattleLost() => throw new NotImplementedException();

    public void BattleEscaped() => throw new NotImplementedException();

    public void CustomChanged(int index, int add) => throw new NotImplementedException();

    /// <summary>Fills in the statistic's codes.</summary>
    public void GetStatisticText(ref string text) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
