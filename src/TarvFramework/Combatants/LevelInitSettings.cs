using System;
using Halden;

namespace TarvFramework;

/// <summary>Where a first level comes from: the definition, the player's group, a draw or a variable.</summary>
public enum CombatantInit { Default = 0, Player = 1, Random = 2, Variable = 3 }

public class LevelInitSettings : BaseData
{
    public CombatantInit type;

    /// <summary>Only the members who fight count for the average level; only for <see cref="CombatantInit.Player"/>.</summary>
    public bool onlyBattle;

    // For the same: what is added to the average, by lot.

    /// <summary>The least that is added to the average level, by lot; the next field is the most.</summary>
    public int minOffset = -5;

    /// <summary>The most that is added to the average level, by lot.</summary>
    public int maxOffset = 5;

    /// <summary>The lowest level that can be drawn by lot; the next field is the highest.</summary>
    public int minRandom = 1;

    /// <summary>The highest level that can be drawn by lot.</summary>
    public int maxRandom = 99;

    /// <summary>The name of a game variable that holds the level.</summary>
    [TarvEditorInfo(isVariableField = true)] public string key = "";

    public int GetLevel(Combatant combatant) => GetLevel(combatant.Setting.startLevel, isClassLevel: false);

    public int GetClassLevel(Combatant combatant) => GetLevel(combatant.Setting.startClassLevel, isClassLevel: true);

    /// <summary>At least 1.</summary>
    /// <param name="start">The definition's.</param>
    internal int GetLevel(int start, bool isClassLevel)
    {
        var players = Tarv.Game.ActiveGroup;
        var average = isClassLevel ? onlyBattle ? players.AverageBattleClassLevel : players.AverageClassLevel
            : onlyBattle ? players.AverageBattleLevel : players.AverageLevel;
        return Math.Max(1, type switch
        {
            CombatantInit.Player => Chance.Int(average + minOffset, average + maxOffset + 1),
            CombatantInit.Random => Chance.Int(minRandom, maxRandom + 1),
            CombatantInit.Variable => (int)Tarv.Game.Variables.GetFloat(key),
            _ => start,
        });
    }
}
