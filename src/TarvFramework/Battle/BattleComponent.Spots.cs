using Halden;

namespace TarvFramework;

// Where the combatants stand during a battle.
public partial class BattleComponent
{
    private readonly ArenaSpots playerSpots = new("_PlayerSpot");
    private readonly ArenaSpots allySpots = new("_AllySpot");
    private readonly ArenaSpots enemySpots = new("_EnemySpot");

    public void SetNextPlayerSpot(Combatant combatant, GroupAdvantageType advantage) => combatant.BattleSpot = playerSpots.Take(
        combatant, this, ownSpots ? ArenaSpots.Choose(playerSpots.Count, advantage, playerSpot, playerSpotPA, playerSpotEA) : null,
        (index, spot) => Tarv.BattleSpots.SetPlayerSpot(index, advantage, WorldObject, spot));

    public void SetNextAllySpot(Combatant combatant, GroupAdvantageType advantage) => combatant.BattleSpot = allySpots.Take(
        combatant, this, ownSpots ? ArenaSpots.Choose(allySpots.Count, advantage, allySpot, allySpotPA, allySpotEA) : null,
        (index, spot) => Tarv.BattleSpots.SetAllySpot(index, advantage, WorldObject, spot));

    public void SetNextEnemySpot(Combatant combatant, GroupAdvantageType advantage) => combatant.BattleSpot = enemySpots.Take(
        combatant, this, ownSpots ? ArenaSpots.Choose(enemySpots.Count, advantage, enemySpot, enemySpotPA, enemySpotEA) : null,
        (index, spot) => Tarv.BattleSpots.SetEnemySpot(index, advantage, WorldObject, spot));

    /// <param name="newUser">The combatant who takes over the spot of <paramref name="oldUser"/>; null to leave the spot empty.</param>
    public void SetSpot(Combatant oldUser, Combatant? newUser)
    {
        if (!playerSpots.HandOn(oldUser, newUser) && !allySpots.HandOn(oldUser, newUser))
            enemySpots.HandOn(oldUser, newUser);
    }

    /// <summary>Moves a new spot to where the player can walk, if the arena was made or moved to where the fight has begun.</summary>
    internal void KeepOffWalls(Transform spot)
    {
        if (isWhereFightBegins)
            spot.Position = Ground.FindPlace(Tarv.Game.ActiveGroup.Leader?.SpawnedObject, Transform.Position, spot.Position,
                [.. playerSpots.Places, .. allySpots.Places, .. enemySpots.Places]);
    }

    public void PlaceSpotsOnGround()
    {
        if (!Tarv.BattleSpots.onGround || Ground.NothingFalls)
            return;
        var height = WorldObject.Transform.Position.Y + 1;
        playerSpots.PlaceOnGround(height);
        allySpots.PlaceOnGround(height);
        enemySpots.PlaceOnGround(height);
    }
}
