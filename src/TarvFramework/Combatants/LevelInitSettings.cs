using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Where the level with which a combatant starts comes from: the definition, the level of the
/// player's group, a random number, or a variable.
/// </summary>
public enum CombatantInit { Default = 0, Player = 1, Random = 2, Variable = 3 }

/// <summary>Chooses the level or the class level of a new or reset combatant.</summary>
public class LevelInitSettings : BaseData
{
    public CombatantInit type;

    /// <summary>
    /// Whether only the battle group counts for the average level of the player's group; only for <see cref="CombatantInit.Player"/>.
    /// </summary>
    public bool onlyBattle;

    /// <summary>
    /// With <see cref="CombatantInit.Player"/>, the level is the average level of the player's group plus a random number. This
    /// is the minimum of that number; negative for a lower level.
    /// </summary>
    public int minOffset = -5;

    /// <summary>
    /// With <see cref="CombatantInit.Player"/>, the level is the average level of the player's group plus a
    /// random number. This is the maximum of that number.
    /// </summary>
    public int maxOffset = 5;

    /// <summary>The minimum of a random level; only for <see cref="CombatantInit.Random"/>.</summary>
    public int minRandom = 1;

    /// <summary>The maximum of a random level; only for <see cref="CombatantInit.Random"/>.</summary>
    public int maxRandom = 99;

    /// <summary>The name of the game variable that contains the level; only for <see cref="CombatantInit.Variable"/>.</summary>
    [TarvEditorInfo(isVariableField = true)] public string key = "";

    public int GetLevel(Combatant combatant) => GetLevel(combatant.Setting.startLevel, isClassLevel: false);

    public int GetClassLevel(Combatant combatant) => GetLevel(combatant.Setting.startClassLevel, isClassLevel: true);

    /// <summary>Returns the level or class level for a new or reset combatant; at least 1.</summary>
    /// <param name="start">The level or class level in the combatant's definition; used only for
    /// <see cref="CombatantInit.Default"/>.</param>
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
