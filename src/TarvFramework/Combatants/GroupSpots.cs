using Halden;

namespace TarvFramework;

public enum GroupAdvantageType { None = 0, Player = 1, Enemy = 2 }

/// <summary>
/// The position of a combatant in the battle arena. There can be other positions for battles in which the
/// player or the enemies begin with an advantage.
/// </summary>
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
