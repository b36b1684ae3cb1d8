using Halden;

namespace TarvFramework;

public enum GroupAdvantageType { None = 0, Player = 1, Enemy = 2 }

/// <summary>One place of a battle's arena, with others for battles that begin with an advantage.</summary>
public class GroupSpots : BaseData
{
    public BattleSpot spot = new();

    // With the player's advantage.

    /// <summary>Where the player has a head start, the combatant stands at another place, <see cref="paSpot"/>.</summary>
    public bool usePA;
    public BattleSpot? paSpot;

    // With the enemies' advantage.

    /// <summary>Where the enemies have a head start, the combatant stands at another place, <see cref="eaSpot"/>.</summary>
    public bool useEA;
    public BattleSpot? eaSpot;

    public void SetSpot(GroupAdvantageType advantage, Transform arenaTransform, Transform spotTransform)
    {
        var advantageSpot = advantage switch
        {
            GroupAdvantageType.Player when usePA => paSpot,
            GroupAdvantageType.Enemy when useEA => eaSpot,
            _ => null,
        };
        (advantageSpot ?? spot).SetSpot(arenaTransform, spotTransform);
    }
}
