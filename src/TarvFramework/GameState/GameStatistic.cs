using System;

namespace TarvFramework;

/// <summary>What the player has done so far. Its counters are still to be written.</summary>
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

    public void Clear() => throw new NotImplementedException();

    public void Clear(StatisticType type, int index) => throw new NotImplementedException();

    public string GetStatisticText(ref string text) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public enum StatisticType
{
    TotalKilled = 0, SingleKilled = 1, TotalUsed = 2, SingleUsed = 3, TotalCreated = 4, SingleCreatedItem = 5,
    SingleCreatedWeapon = 6, SingleCreatedArmor = 7, TotalBattles = 8, WonBattles = 9, LostBattles = 10, EscapedBattles = 11,
    Custom = 12, SingleCreatedAIBehaviour = 13, SingleCreatedAIRuleset = 14, SingleCreatedCraftingRecipes = 15,
}

public class GameState : BaseData
{
    public Consider inControl;
    public Consider inShop;
    public Consider inEvent;
    public Consider inSceneChange;
    public Consider inPause;
    public Consider inBattle;
    public Consider targetSelection;
    public Consider performingAction;
    public BattleSystemCheck? battleSystemCheck;
    public Consider inMenu;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int[] screenID = [];
}

public enum Consider { Yes = 0, No = 1, Ignore = 2 }
