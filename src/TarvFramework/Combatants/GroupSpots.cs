using Halden;

namespace TarvFramework;

public enum GroupAdvantageType { None = 0, Player = 1, Enemy = 2 }

/// <summary>Where one combatant stands in the battle arena. This can depend on which side begins with an advantage.</summary>
public class GroupSpots : BaseData
{
    public BattleSpot spot = new();

    /// <summary>Whether the combatant has another position, <see cref="paSpot"/>, if the player has the advantage.</summary>
    public bool usePA;
    public BattleSpot? paSpot;

    /// <summary>Whether the combatant has another position, <see cref="eaSpot"/>, if the enemies have the advantage.</summary>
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
