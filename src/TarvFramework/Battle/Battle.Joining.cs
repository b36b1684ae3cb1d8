using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Lets combatants join a battle, and gives them a spot and a name.
public partial class Battle
{
    private readonly EnemyNames names = new();

    public void Join(List<Combatant> combatants)
    {
        // Goes through a copy: the list can belong to a group, and may change when a member joins the battle.
        foreach (var combatant in combatants.ToArray())
            Join(combatant);
    }

    public void Join(Combatant combatant)
    {
        if (combatant.IsPlayerControlled() && !combatant.HasBody)
            combatant.IsGuest = !combatant.Group.IsBattleMember(combatant);
        combatant.Battle.CameForBattle = !combatant.HasBody;
        combatant.CanBeMetAgain |= !combatant.HasBody && combatant.IsEnemy(Tarv.Game.ActiveGroup.Leader);
        left.Remove(combatant);
        Tarv.Game.Combatants.Add(combatant, isJoiningBattle: true);
        Tarv.Game.Bestiary.Encounter(combatant);
        if (BattleArena.IsAlive())
            GiveSpot(BattleArena, combatant);
        // The combatant joins first and appears then, since some have another figure in battles, or only there.
        combatant.Battle.StartBattle();
        combatant.CheckSpawnedPrefab();
        var isAnimated = IsBattleRunning && JoinRunning(combatant);
        // The time bar is filled after StartBattle, which empties it.
        FillStartBar(combatant);
        if (isAnimated)
            Actions.Unshift(new JoinBattleAction(combatant));
    }

    /// <summary>
    /// Lets a combatant whom somebody has called join the battle. If the combatant has no figure yet, and the battle no spots, because it is that of
    /// a real-time area, the combatant appears behind the caller until the battle is over. Does nothing without a battle, for example if the player
    /// has just left the area.
    /// </summary>
    /// <param name="caller">The caller. If null or not in the scene, the player's leader counts as the caller.</param>
    internal void Summon(Combatant combatant, Combatant? caller)
    {
        // The battle has a system as soon as its start event runs. Members of the caller's group come to its next battle anyway.
        if (System == null)
            return;
        Join(combatant);
        var leader = caller is { HasBody: true } ? caller : Tarv.Game.ActiveGroup.Foremost;
        if (combatant.HasBody || !IsBattleRunning || !IsRealTimeArea || leader == null)
            return;
        combatant.IsSummoned = true;
        Group.SpawnBehind(leader, combatant);
    }

    /// <summary>
    /// Called when one combatant replaces another. The new combatant takes over the old one's place in the battle and the rest of the turn.
    /// </summary>
    internal void HandPlaceOn(Combatant old, Combatant joined)
    {
        // Registers the new combatant first. Otherwise the combatant's scene object would do that later, and would
        // make the combatant join a battle area a second time.
        Tarv.Game.Combatants.Add(joined, isJoiningBattle: true);
        left.Remove(joined);
        if (!joined.Battle.InBattle)
            joined.Battle.StartBattle();
        BattleArena.Alive()?.SetSpot(old, joined);
        joined.BattleSpot = old.BattleSpot;
        joined.Battle.CameForBattle = old.Battle.CameForBattle;
        var cell = old.GridCell;
        old.GridCell = null;
        // The cell may belong to somebody else, if the old combatant was just walking over it. SetMoveCell then leaves it to its owner.
        joined.SetMoveCell(cell);
        joined.Battle.ActionBar = old.Battle.ActionBar;
        joined.Battle.UsedActionBar = old.Battle.UsedActionBar;
        joined.Battle.FreeChoices.UnionWith(old.Battle.FreeChoices);
        joined.Battle.TurnValue = old.Battle.TurnValue;
        joined.Battle.TurnValueDummy = old.Battle.TurnValueDummy;
    }

    private void GiveSpot(BattleComponent arena, Combatant combatant)
    {
        if (combatant.IsPlayerControlled())
            arena.SetNextPlayerSpot(combatant, Advantage);
        else if (combatant.IsEnemy(Tarv.Game.ActiveGroup.Leader))
            arena.SetNextEnemySpot(combatant, Advantage);
        else
            arena.SetNextAllySpot(combatant, Advantage);
    }

    /// <returns>Whether the combatant still has to come to the battle spot. A
    /// <see cref="JoinBattleAction"/> then brings the combatant there.</returns>
    private bool JoinRunning(Combatant combatant)
    {
        if (combatant.IsEnemy(Tarv.Game.ActiveGroup.Leader))
        {
            names.Count(combatant);
            names.Number(combatant);
        }
        var isAnimated = combatant.BattleSpot.Alive() is { } spot && TakeSpot(combatant, spot.Transform);
        if (combatant.Setting.joinLookAt)
            DoLookAt(combatant, GetFighting(combatant, Consider.Yes, Consider.No));
        return isAnimated;
    }

    private bool TakeSpot(Combatant combatant, Transform spot)
    {
        if (Grid.IsAlive())
        {
            var place = combatant.SpawnedObject.Alive()?.Transform.Position ?? spot.Position;
            if (Grid.GetNearestCell(place, float.PositiveInfinity, BattleGridHelper.IsFreeCell) is { } cell)
            {
                combatant.GridCell = cell;
                spot.Position = cell.WorldObject.Transform.Position;
            }
        }
        var isScaled = Tarv.BattleSpots.useScale;
        if (!combatant.HasBody)
            combatant.Spawn(spot.Position, setRotation: true, Heading.Of(spot), isScaled, spot.LocalScale);
        else if (combatant.Setting.animateJoinBattle)
            return true;
        else if (spot != combatant.SpawnedObject.Transform)
            combatant.PlaceAt(spot.Position, setRotation: true, Heading.Of(spot), isScaled, spot.LocalScale);
        return false;
    }

    /// <summary>Adds letters or numbers to the names of enemies of the same kind.</summary>
    internal void NameEnemies()
    {
        var enemies = GetFighting(Tarv.Game.ActiveGroup.Leader, Consider.Yes, Consider.No);
        // All enemies are counted first, since the only enemy of its kind gets no number.
        names.CountAll(enemies);
        foreach (var enemy in enemies)
            names.Number(enemy);
    }

    /// <summary>Tells enemies of the same kind apart by a letter or number.</summary>
    private sealed class EnemyNames
    {
        /// <summary>
        /// For each kind of enemy, the number of enemies in the battle, and how many of them already have a letter or number behind
        /// their name. The keys are the enemies' <see cref="Combatant.RealID"/>.
        /// </summary>
        private readonly Dictionary<int, (int Count, int Numbered)> kinds = [];

        public void CountAll(List<Combatant> enemies)
        {
            kinds.Clear();
            foreach (var enemy in enemies)
                Count(enemy);
        }

        public void Count(Combatant enemy)
        {
            var (count, numbered) = kinds.GetValueOrDefault(enemy.RealID);
            kinds[enemy.RealID] = (count + 1, numbered);
        }

        /// <summary>Gives an enemy the next letter or number, unless it is the only one of its kind in the battle.</summary>
        public void Number(Combatant enemy)
        {
            var (count, numbered) = kinds.GetValueOrDefault(enemy.RealID);
            if (Tarv.BattleSettings.enemyCounter == EnemyCounting.None || count < 2)
            {
                // The enemy may still have a letter or number from another battle.
                if (enemy.NameCount != "")
                    enemy.NameCount = "";
                return;
            }
            enemy.NameCount = TextHelper.GetCounter(Tarv.BattleSettings.enemyCounter, numbered);
            kinds[enemy.RealID] = (count, numbered + 1);
        }
    }
}
