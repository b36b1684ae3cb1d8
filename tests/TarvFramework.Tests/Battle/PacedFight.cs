using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.Tests;

/// <summary>A fight in which AIs control both sides. Each cut takes 10 of 100 health. Combatants with more experience are faster.</summary>
internal sealed class PacedFight : IDisposable
{
    private readonly ArenaFight fight;

    public PacedFight(BattleSystemType type, Action<BattleSystemSettings>? systems = null, Action<ProjectBuilder>? project = null, Action<CombatantSetting>? fighters = null)
    {
        fight = new(filled =>
        {
            project?.Invoke(filled);
            filled
                .With<FormulasSettings>(section => section.data =
                    [new("Speed") { startIndex = 0, step = [new StatusValueStep { id = ArenaFight.Experience }] }, new("Nothing")])
                .With<BattleSystemSettings>(section =>
                {
                    section.activeTime.startFormulaID = 1;
                    systems?.Invoke(section);
                });
        }, type, fighter =>
        {
            fighter.aiControlled = true;
            fighter.aiControlledPlayer = true;
            fighter.aiStartBlocked = false;
            fighter.aiNearestTarget = true;
            fighters?.Invoke(fighter);
        });
        Tarv.Battle.LatestTurn += combatant => Turns.Add(NameOf(combatant));
    }

    /// <summary>
    /// The name of each combatant who has begun to choose an action, in order. "nobody" means that a choice was cancelled.
    /// </summary>
    public List<string> Turns { get; } = [];

    public World World => fight.World;

    public Combatant Hero => fight.Player;

    public List<Combatant> Enemies { get; private set; } = [];

    public List<Combatant> Friends { get; } = [];

    /// <summary>The health of all fighters together.</summary>
    public int Health => Enemies.Concat(Friends).Append(Hero).Sum(ArenaFight.HealthOf);

    public BattleComponent Arena => fight.Arena;

    public string NameOf(Combatant? combatant) =>
        combatant == null ? "nobody" : combatant == Hero ? "hero"
        : Enemies.IndexOf(combatant) is >= 0 and var enemy ? $"enemy {enemy + 1}" : $"friend {Friends.IndexOf(combatant) + 1}";

    /// <summary>Begins the fight. Each number is the speed of one fighter: the hero, his friends and their enemies.</summary>
    public PacedFight Begin(float hero, float[] friends, params float[] enemies)
    {
        SetSpeed(Hero, hero);
        foreach (var speed in friends)
        {
            Friends.Add(ArenaFight.Make(ArenaFight.Hero, Hero.Group));
            SetSpeed(Friends[^1], speed);
        }
        var group = new Group(1);
        Enemies = [.. enemies.Select(speed =>
        {
            var enemy = ArenaFight.Make(ArenaFight.Enemy, group);
            SetSpeed(enemy, speed);
            return enemy;
        })];
        Arena.WorldObject.Active = true;
        Arena.StartGroups([group], null);
        return this;
    }

    private static void SetSpeed(Combatant combatant, float speed) => combatant.Status[ArenaFight.Experience].InitValue((int)speed);

    public static void SetHealth(Combatant combatant, int health) =>
        combatant.Status[ArenaFight.Health].SetValue(health, checkDeath: true);

    /// <summary>Continues the fight until the condition is true, or until the seconds are over. Returns whether it has become true.</summary>
    public bool StepUntil(Func<bool> happens, float seconds = 60)
    {
        for (var time = 0f; time < seconds && !happens(); time += 0.02f)
            World.Step(0.02f);
        return happens();
    }

    /// <summary>
    /// Continues the fight, and returns the next things that happen: the name of each combatant
    /// who begins to choose, and "hit" for each hit.
    /// </summary>
    public List<string> Record(int count)
    {
        var story = new List<string>();
        var health = Health;
        StepUntil(() =>
        {
            story.AddRange(Turns);
            Turns.Clear();
            for (; health > Health; health -= 10)
                story.Add("hit");
            return story.Count >= count;
        });
        return story[..Math.Min(count, story.Count)];
    }

    public void Dispose() => fight.Dispose();
}
