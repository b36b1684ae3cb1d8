using System;

namespace TarvFramework;

/// <summary>Where a first level comes from: the definition, the player's group, a draw or a variable.</summary>
public enum CombatantInit { Default = 0, Player = 1, Random = 2, Variable = 3 }

public class LevelInitSettings : BaseData
{
    public CombatantInit type;

    /// <summary>For <see cref="CombatantInit.Player"/>: the average of the battle group alone.</summary>
    public bool onlyBattle;

    // For the same: what is added to the average, by lot.
    public int minOffset = -5;
    public int maxOffset = 5;

    public int minRandom = 1;
    public int maxRandom = 99;
    [TarvEditorInfo(isVariableField = true)] public string key = "";

    public int GetLevel(Combatant combatant) => throw new NotImplementedException();

    public int GetClassLevel(Combatant combatant) => throw new NotImplementedException();
}
