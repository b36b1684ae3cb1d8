/*
 * Builds fighters from the project's real content and checks them in a simulated world. Each test
 * creates its own world, copies the game-start template into it and only then uses the shared Tarv
 * registries. Time moves only when a test calls Pass or Step, so animation and movement are
 * measured in simulated seconds. Some tests spawn a fighter and watch its body, while others walk
 * through the combatant data without spawning anybody.
 */
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using TarvFramework.Events.Steps;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the project's combatants, created from its real data.</summary>
public class CombatantTests
{
    /// <summary>
    /// Each row pairs a combatant id with the name it must report, so renumbering or renaming a
    /// fighter in the data breaks its row.
    /// </summary>
    [Theory]
    [InlineData(0, "Swordsman")]
    [InlineData(1, "Ronin")]
    [InlineData(2, "Spearman")]
    [InlineData(3, "Giant")]
    [InlineData(4, "Twinblade")]
    [InlineData(5, "Master")]
    public void AFighterStandsBreathesAndWalks(int id, string name)
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        Tarv.Game.Running = true;
        var fighter = Tarv.Combatants.Create(id, null)!;
        fighter.Init();
        fighter.Spawn(Vector3.Zero, setRotation: true);
        var (body, animator) = (fighter.SpawnedObject!, fighter.SpawnedObject!.Get<StateAnimator>()!);
        // First throws if the skeleton has no bone of this exact name, so a model with other bone
        // names fails here.
        var head = body.AllInChildren<Transform>().First(bone => bone.Name == "mixamorig:Head");
        world.Pass(0.6f);
        var before = head.Position;
        world.Pass(0.6f);
        Assert.Equal((name, "Idle"), (fighter.GetName(), animator.GetState()));
        // The lower bound shows that the idle animation really moves the head, and the upper bound
        // that it only sways.
        Assert.InRange(Vector3.Distance(before, head.Position), 0.0001f, 0.1f);

        for (var i = 0; i < 30; i++)
        {
            // Moving 0.024 in each step of 0.02 seconds gives 0.024 / 0.02 = 1.2 units per second,
            // the value expected of "Forward" below, compared to one decimal place.
            body.Get<CharacterMover>()!.Move(new(0, 0, 0.024f));
            world.Step(0.02f);
        }
        Assert.Equal(1.2f, animator.GetFloat("Forward"), 1);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>The travel journal lists opponents by name, and shows their portraits only one at a time.</summary>
    [Fact]
    public void NoTwoCombatantsHaveTheSameName()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        for (var language = 0; language < 3; language++)
            Assert.Distinct(Tarv.Combatants.data.Select(fighter => fighter.languageInfo![language].name));
    }

    /// <summary>Each blow must make the fighter's weapon deal damage. A player who loses to the blow must be shown advice.</summary>
    [Fact]
    public void EachBlowThatAFighterLearnsIsComplete()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        var blows = 0;
        // Gathers the ids of both the base attacks and the abilities learned at a level, then
        // searches each ability's nested parts for battle events. Only an event whose first
        // "BeginBlow" message carries a text counts as a blow.
        foreach (var fighter in Tarv.Combatants.data)
            foreach (var id in fighter.baseAttack.Select(static attack => attack.id).Concat(fighter.abilityDevelopment.atLevel.Select(static learned => learned.abilityID)))
                foreach (var course in new DataPart(Tarv.Abilities.Get(id), null, "").WithParts().Select(static part => part.Thing).OfType<BattleEvent>())
                    if (course.step.OfType<MessageStep>().FirstOrDefault(static step => step.name == "BeginBlow")?.parameter?.stringValue is { } name)
                    {
                        blows++;
                        // A text that equals its own key counts as missing.
                        Assert.True(TextTable.Get($"lost to {name}") != $"lost to {name}", $"A player who loses to {name} reads no advice.");
                        // Only events that set their damage dealers automatically need a weapon on
                        // the prefab that shares an activation tag with the ability's first level.
                        Assert.True(!course.autoDamageDealers || fighter.prefab!.AllInChildren<DamageDealer>().Any(weapon =>
                            weapon.activationTag.Intersect(Tarv.Abilities.Get(id).level[0].active!.activationTags).Any()), $"The weapon of {fighter.GetName()} hurts nobody with {name}.");
                    }
        // Without this check the test would pass if the search above matched nothing.
        Assert.True(blows > 10, $"Only {blows} blows were found.");
    }

    [Fact]
    public void AnEventWaitsUntilTheFightersAnimationHasEnded()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        var fighter = Tarv.Combatants.Create((int)CombatantID.Ronin, null)!;
        fighter.Init();
        fighter.Spawn(Vector3.Zero, setRotation: true);
        world.Step(0.02f);
        var show = new GameEvent
        {
            actor = [new(ActorType.StartingObject)], startIndex = 0,
            step = [new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack, wait = true }],
        };
        show.StartEvent(world.Add().Add<EventInteraction>(), fighter);

        var seconds = 0f;
        // The limit of 5 seconds ends the loop even if the event never finishes, and the final
        // check then fails.
        for (; show.Executing && seconds < 5; seconds += 0.02f)
        {
            world.Step(0.02f);
            // The event gets the same time step as the world, so its clock and the animation's
            // stay together.
            show.Tick(0.02f);
            if (seconds is > 0.2f and < 0.5f)
                Assert.Equal("Raise", fighter.SpawnedObject!.Get<StateAnimator>()!.GetState());
        }
        // Accepts 1.15 to 1.25 seconds, so an event that did not wait for the animation would end
        // too early.
        Assert.Equal(1.2f, seconds, 0.05f);
    }

    [Fact]
    public void AFighterPlacedInASceneHasItsFactionAndUsesTheNearestArena()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        var body = world.Copy(Assets.Load<WorldObject>("Templates/ronin.template")!);
        var placed = body.Add<AddCombatant>();
        (placed.factionID, placed.combatantSetting.id, placed.useNearestArena) = ((int)FactionID.Enemies, (int)CombatantID.Ronin, true);
        var arena = world.Add("Arena").Add<BattleComponent>();
        // The faction, id and arena setting are assigned before this step, and the combatant is
        // looked up only after it.
        world.Step(0.02f);

        var fighter = ComponentHelper.GetCombatant(body)!;
        Assert.Equal(("Ronin", body, (int)FactionID.Enemies), (fighter.GetName(), fighter.SpawnedObject, fighter.Group.FactionID));
        Assert.Equal(arena, placed.GetBattleComponent(Vector3.UnitX, Vector3.Zero));
        // Destroys the arena at once, so that the next call has none to find and must return a
        // component at the position passed to it.
        EngineObject.DestroyNow(arena.WorldObject);
        Assert.Equal(Vector3.UnitX, placed.GetBattleComponent(Vector3.UnitX, Vector3.Zero).Transform.Position);
    }
}
