using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// How a combatant's starting level is chosen: from the combatant's definition, from the level of the
/// player's group, at random, or from a variable.
/// </summary>
public enum CombatantInit { Default = 0, Player = 1, Random = 2, Variable = 3 }

/// <summary>Chooses the level or the class level of a new or reset combatant.</summary>
public class LevelInitSettings : BaseData
{
    public CombatantInit type;

    /// <summary>
    /// Whether the average level of the player's group is calculated only from the members of the battle
    /// group. Used only if <see cref="type"/> is "Player".
    /// </summary>
    public bool onlyBattle;

    /// <summary>
    /// The minimum of the random number that is added to the average level of the player's group; negative for a lower
    /// level. Used only if <see cref="type"/> is "Player".
    /// </summary>
    public int minOffset = -5;

    /// <summary>
    /// The maximum of the random number that is added to the average level of the player's group.
    /// Used only if <see cref="type"/> is "Player".
    /// </summary>
    public int maxOffset = 5;

    /// <summary>The minimum of a random level; used only if <see cref="type"/> is "Random".</summary>
    public int minRandom = 1;

    /// <summary>The maximum of a random level; used only if <see cref="type"/> is "Random".</summary>
    public int maxRandom = 99;

    /// <summary>The name of the game variable that contains the level; used only if <see cref="type"/> is "Variable".</summary>
    [TarvEditorInfo(isVariableField = true)] public string key = "";

    public int GetLevel(Combatant combatant) => GetLevel(combatant.Setting.startLevel, isClassLevel: false);

    public int GetClassLevel(Combatant combatant) => GetLevel(combatant.Setting.startClassLevel, isClassLevel: true);

    /// <summary>Returns the level or class level for a new or reset combatant; at least 1.</summary>
    /// <param name="start">The level or class level in the combatant's definition; used only if <see cref="type"/> is "Default".</param>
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
