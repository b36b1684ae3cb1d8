using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Who takes part, at which spot and under which name.</summary>
public partial class Battle
{
    private readonly EnemyNames names = new();

    public void Join(List<Combatant> combatants)
    {
        // Some lists are the groups' own, which a joining member can change.
        foreach (var combatant in combatants.ToArray())
            Join(combatant);
    }

    public void Join(Combatant combatant)
    {
        if (combatant.IsPlayerControlled() && !combatant.HasBody)
            combatant.IsGuest = !combatant.Group.IsBattleMember(combatant);
        Tarv.Game.Combatants.Add(combatant, isJoiningBattle: true);
        Tarv.Game.Bestiary.Encounter(combatant);
        if (BattleArena.IsAlive())
            GiveSpot(BattleArena, combatant);
        var isAnimated = IsBattleRunning && JoinRunning(combatant);
        combatant.Battle.StartBattle();
        // After the start, which empties the bars.
        FillStartBar(combatant);
        if (isAnimated)
            Actions.Unshift(new JoinBattleAction(combatant));
    }

    /// <summary>Who is exchanged gives the new one his place, and what he has left of his turn.</summary>
    internal void HandPlaceOn(Combatant old, Combatant joined)
    {
        // First, else his body would join a battle area once more.
        Tarv.Game.Combatants.Add(joined, isJoiningBattle: true);
        if (!joined.Battle.InBattle)
            joined.Battle.StartBattle();
        BattleArena.Alive()?.SetSpot(old, joined);
        joined.BattleSpot = old.BattleSpot;
        var cell = old.GridCell;
        old.GridCell = null;
        // Where the old one was a guest, the cell stays its occupant's.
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

    /// <returns>The combatant walks in by an action of its own.</returns>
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

    /// <summary>The event before the fight needs them too: the player looks round the board while he chooses his place.</summary>
    internal void NameEnemies()
    {
        var enemies = GetFighting(Tarv.Game.ActiveGroup.Leader, Consider.Yes, Consider.No);
        // All are counted first, since a single one of its kind gets no number.
        names.CountAll(enemies);
        foreach (var enemy in enemies)
            names.Number(enemy);
    }

    /// <summary>Tells enemies of one kind apart by a letter or number.</summary>
    private sealed class EnemyNames
    {
        /// <summary>For each kind of enemy how many are in the battle, and how many of them were numbered.</summary>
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

        /// <summary>A single one of its kind needs no number.</summary>
        public void Number(Combatant enemy)
        {
            var (count, numbered) = kinds.GetValueOrDefault(enemy.RealID);
            if (Tarv.BattleSettings.enemyCounter == EnemyCounting.None || count < 2)
            {
                // It may have had one in another battle.
                if (enemy.NameCount != "")
                    enemy.NameCount = "";
                return;
            }
            enemy.NameCount = TextHelper.GetCounter(Tarv.BattleSettings.enemyCounter, numbered);
            kinds[enemy.RealID] = (count, numbered + 1);
        }
    }
}
