/*
 * Plays small games whose settings stop something from working, and compares the complete engine
 * log with the one message that should explain it. A key of the dictionary is the expected text,
 * and its function builds a game, plays past the point where the text is due and returns the game,
 * which the theory then disposes of. Since the log is compared as a whole list, a missing,
 * repeated or additional line fails the test. Two facts play similar games in which the setting is
 * no mistake, so the log must stay empty.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Support;
using TarvFramework.Events.Steps;
using TarvFramework.Menu.Parts;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests what the log says when a running game can't do something because of its settings.</summary>
public class RefusalTests
{
    /// <summary>Each message, with a game that plays until it should have appeared, and then goes on.</summary>
    private static readonly Dictionary<string, Func<IDisposable>> games = new()
    {
        ["\"Gate\" can't be used, because the \"startType\" of its SceneChanger is \"None\": set it to \"TriggerEnter\"."] = () =>
        {
            var fight = new ArenaFight();
            Put<SceneChanger>(fight, "Gate").WorldObject.Get<BoxCollider>()!.IsTrigger = true;
            // The walk enters the gate twice, so a message for each contact would show up as a
            // second line.
            WalkToAndFro(fight);
            return fight;
        },
        ["\"Keeper\" can't be used, because the \"startType\" of its ShopInteraction is \"None\": set it to \"Interact\"."] = () =>
        {
            var fight = new ArenaFight();
            // The player's reach is a trigger of radius 2, so it touches the keeper's box, which
            // begins at x 9, from any place beyond x 7.
            var reach = fight.Player.SpawnedObject!.Add<SphereCollider>();
            (reach.IsTrigger, reach.Radius) = (true, 2);
            reach.WorldObject.Add<InteractionController>();
            Put<ShopInteraction>(fight, "Keeper");
            WalkToAndFro(fight);
            // Coming near is not yet an attempt to use the keeper. The message is due when the key
            // is pressed.
            Assert.Empty(EngineLog.Lines);
            fight.Player.SpawnedObject!.Transform.Position = new(8, 0, 0);
            // Three presses, but one line is expected.
            for (var i = 0; i < 3; i++)
                fight.World.Tap(Key.Return, 0.1f);
            return fight;
        },
        ["\"Foe\" can't walk, because it has no SimpleMove: add one to its template, or set \"compAdd\" beside \"compType\" to true."] = () =>
        {
            var duel = new Duel(fighters: static fighter => fighter.useMoveAI = true);
            // Three different targets make three separate orders to walk, which must still give
            // one line.
            for (var i = 0; i < 3; i++)
                duel.Foe.SpawnedObject!.Get<MoveAIComponent>()!.SetMovePosition(new(0, 0, i));
            return duel;
        },
        ["\"Arena\": the player can't move in this fight, because \"blockPlayer\" of the event that has started it lasts until the event ends. Unblock the player with \"Block Player Control\" before \"Start Battle\"."] =
            () => BeginByTalk(new StartBattleStep()),
        ["The list of quests in \"Log\" stays empty, because nobody is in the player's group: turn on \"setStartGroup\" in the main menu's settings."] = () =>
        {
            var world = World.Create();
            new ProjectBuilder().With<QuestsSettings>(section => section.data = [new("The wolf")])
                .With<MenuScreensSettings>(section => section.data = [new("Log") { part = [new QuestMenuPart()] }]).Start(world, static starter => starter.startGame = true);
            // A quest is there to be listed, so the missing group is what leaves the list empty.
            Tarv.Game.Quests.AddQuest(0);
            Tarv.MenuScreens.Get(0).Show();
            world.Pass(0.5f);
            return world;
        },
        ["Nobody can act in this fight, because the opponents are farther apart than \"battleRange\" in the battle settings: use \"Place At Spots\" in the battle's start event."] = () =>
        {
            var fight = new ArenaFight(type: BattleSystemType.TurnBased);
            // The arena has to be moved before the fight begins, because this distance is what
            // puts the opponents out of range.
            fight.Arena.Transform.Position = new(50, 0, 0);
            fight.Begin();
            fight.World.Pass(1);
            return fight;
        },
        ["The time bars don't fill, so nobody can act: set \"initialValueTime\" in \"activeTime\" of the battle system."] = () =>
        {
            var fight = new ArenaFight(type: BattleSystemType.ActiveTime);
            fight.Begin();
            fight.World.Pass(1);
            return fight;
        },
        ["The status effect \"Stunned\" won't end in this fight: in real time, those who can't act have no turns. Set its \"endAfter\" to \"Time\"."] = () =>
        {
            // The two effects differ in "endOnAttack" alone. "Asleep" can still end by an attack,
            // so it must not be reported, and "Stunned" must be.
            var duel = new Duel(project: static project => project.With<StatusEffectsSettings>(static section => section.data =
            [
                new("Stunned") { stopMove = true, endAfter = EndAfterType.TurnEnd, endAfterDuration = new(2) },
                new("Asleep") { stopMove = true, endAfter = EndAfterType.TurnEnd, endAfterDuration = new(2), endOnAttack = true },
            ]));
            // Both fighters get both effects. These are four calls of AddEffect for a single
            // expected line.
            foreach (var victim in new[] { duel.Hero, duel.Foe })
                for (var effect = 0; effect < 2; effect++)
                    victim.Status.AddEffect(effect, null);
            return duel;
        },
        ["GameEvent, step 0, Spawn Prefab: 0: Object: nothing appears, because the template \"Arrow\" was destroyed with its scene. Load it from a file, or call its KeepAcrossLoads."] = () =>
        {
            var world = World.Create();
            new ProjectBuilder().Start(world);
            var arrow = world.Add("Arrow");
            var shot = new GameEvent { prefab = [new() { prefab = arrow }] }.With(new SpawnPrefabStep { useCenter = true });
            shot.StartEvent(null, null);
            // While the template exists, the step works and logs nothing. This shows that the
            // later message comes from its destruction.
            Assert.Empty(EngineLog.Lines);
            EngineObject.DestroyNow(arrow);
            shot.StartEvent(null, null);
            shot.StartEvent(null, null);
            return world;
        },
        ["ProjectBuilder.Start does nothing in a tool's world: call Tarv.Initialize with the builder's \"Asset\" instead."] = () =>
        {
            var tool = World.Create(new WorldSettings { Editor = true });
            new ProjectBuilder().Start(tool);
            return tool;
        },
    };

    /// <summary>
    /// The theory gets the texts alone, because xUnit can serialise strings but not delegates. The
    /// test uses the text to look up its function.
    /// </summary>
    public static TheoryData<string> Messages => [.. games.Keys];

    [Theory]
    [MemberData(nameof(Messages))]
    public void TheLogSaysOnceWhatTheGameCannotDo(string expected)
    {
        using var game = games[expected]();
        Assert.Equal([expected], EngineLog.Lines.Select(static line => line.Text));
    }

    /// <summary>A script may open the gate later, for example for somebody who has the key.</summary>
    [Fact]
    public void AGateThatAScriptOpensIsNoMistake()
    {
        using var fight = new ArenaFight();
        var gate = Put<SceneChanger>(fight, "Gate").WorldObject;
        gate.Get<BoxCollider>()!.IsTrigger = true;
        // This script is what differs from the gate that is reported above: its presence on the
        // object is enough to keep the log empty.
        gate.Add<Lock>();
        WalkToAndFro(fight);
        Assert.Empty(EngineLog.Lines);
    }

    private sealed class Lock : Script;

    [Fact]
    public void ATalkThatReleasesThePlayerBeforeTheFightIsNoMistake()
    {
        // The order of the steps matters: the player must be released before the battle starts, as
        // the message for the blocked player demands.
        using var fight = BeginByTalk(new BlockPlayerControlStep(), new StartBattleStep());
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>
    /// Places an interaction in a box from x 9 to 11 and leaves its "startType" as it is by
    /// default. The box is no trigger until the caller makes it one.
    /// </summary>
    private static T Put<T>(ArenaFight fight, string name) where T : BaseInteraction, new()
    {
        var thing = fight.World.Add(name);
        thing.Transform.Position = new(10, 0, 0);
        thing.Add<BoxCollider>().Size = new(2, 2, 2);
        return thing.Add<T>();
    }

    private static void WalkToAndFro(ArenaFight fight)
    {
        // Position 9 is the near side of the box that Put places, and 0 is well away from it. Time
        // passes after each move so that the world can notice the contact or its end.
        foreach (var place in new[] { 0, 9, 0, 9 })
        {
            fight.Player.SpawnedObject!.Transform.Position = new(place, 0, 0);
            fight.World.Pass(0.2f);
        }
    }

    private static ArenaFight BeginByTalk(params BaseEventStep[] steps)
    {
        var fight = new ArenaFight();
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        fight.Arena.WorldObject.Active = true;
        var herald = fight.World.Add("Herald").AddEvent(new GameEvent { blockPlayer = true, actor = [new(ActorType.Object) { isEventObject = false }] }.With(steps));
        // The event's actor is not the object that carries the event, so the arena has to be
        // handed over here for the battle step to find it.
        herald.actor = [fight.Arena.WorldObject];
        fight.World.Pass(0.1f);
        herald.StartEvent(null);
        fight.World.Pass(0.5f);
        // Without a running battle, an empty log would prove nothing about the blocked player.
        Assert.True(Tarv.Battle.IsBattleRunning);
        return fight;
    }
}
