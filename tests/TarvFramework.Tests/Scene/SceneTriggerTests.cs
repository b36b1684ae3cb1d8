/*
 * Checks what starts when something in a scene is triggered: entering an area, dropping an item on
 * an interaction, or starting a music player. The drop tests call DropInteract directly and
 * compare its result with the inventory, because an item may only be used up if something really
 * begins. Pass lets the current world run for a moment, so that new components and moved colliders
 * take effect before the checks.
 */
using System;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class SceneTriggerTests
{
    /// <summary>The trigger reacts to any part of the player's body, but to nobody else's.</summary>
    [Fact]
    public void ThePlayerEntersAnAreaThroughItsTrigger()
    {
        using var world = World.Create();
        new ProjectBuilder().With<AreasSettings>(section => section.data = [new("Road"), new("Harbour")]).Start(world, starter => starter.startGame = true);
        var place = world.Add("Harbour");
        place.Add<SphereCollider>().IsTrigger = true;
        place.Add<AreaComponent>().areaID = 1;
        var player = Tarv.Control.ControlledPlayer = world.Add("Player");
        // The loose ball comes first and must leave the area at -1. Only the ball below the player
        // may then set it to 1. Both exist from the start, but the second still waits outside.
        foreach (var (who, area) in new[] { (Ball(null), -1), (Ball(player), 1) })
        {
            who.Transform.Position = Vector3.Zero;
            Pass();
            Assert.Equal(area, Tarv.Game.AreaID);
        }

        // The player is still inside when the area is enabled again.
        var harbour = place.Get<AreaComponent>()!;
        // While the component is off, the area stays at the 0 set by hand. Switching it on must
        // set 1 again, although nothing newly enters the trigger.
        foreach (var on in new[] { false, true })
        {
            harbour.Enabled = on;
            Tarv.Game.SetArea(0, false);
            Pass();
            Assert.Equal(on ? 1 : 0, Tarv.Game.AreaID);
        }

        // Makes a ball 50 units away, outside the trigger, so that moving it to the origin counts
        // as entering.
        WorldObject Ball(WorldObject? parent)
        {
            var ball = world.Add("Hand", parent);
            ball.Transform.Position = new(0, 0, 50);
            ball.Add<SphereCollider>();
            ball.Add<Body>().IsKinematic = true;
            return ball;
        }
    }

    private static void Pass() => World.Current.Pass(0.2f);

    [Fact]
    public void AnItemDroppedOnAnAltarIsTakenFromItsOwner()
    {
        // With individual inventories, each member holds its own rice, which shows whose item was
        // taken.
        using var world = new Fighters { Items = () => [new("Rice")], Inventory = bag => bag.type = CombatantScope.Individual }.Start();
        var (leader, friend) = (Fighters.Make(Tarv.Game.ActiveGroup), Fighters.Make(Tarv.Game.ActiveGroup));
        leader.SpawnedObject = world.Add("Leader");
        foreach (var member in new[] { leader, friend })
            member.Inventory.Add(new ItemShortcut(0, 1));
        var altar = world.Add("Altar").Add<VariableEvent>();
        (altar.startType, altar.consumeDrop) = (EventStartType.Drop, true);
        Pass();
        // The dropped shortcut names the friend as owner. The leader keeps 1 and the friend goes
        // from 1 to 0.
        Assert.True(altar.DropInteract(new(null, new ItemShortcut(0, 1), friend)));
        Assert.Equal((1, 0), (leader.Inventory.Items.GetCount(0), friend.Inventory.Items.GetCount(0)));
    }

    /// <summary>The player drags the item out of a menu. Events that block the player, save points and battles don't begin behind a menu.</summary>
    [Theory]
    [InlineData(typeof(EventInteraction)), InlineData(typeof(SavePoint)), InlineData(typeof(BattleComponent))]
    public void AnItemIsNotUsedUpIfNothingCanBegin(Type kind)
    {
        using var world = new Fighters { Items = () => [new("Rice")] }.Start();
        var leader = Fighters.Make(Tarv.Game.ActiveGroup);
        leader.Inventory.Add(new ItemShortcut(0, 1));
        // An event interaction needs an event that blocks the player, while the other kinds are
        // added as they are. The start type None is replaced by Drop below.
        var altar = kind == typeof(EventInteraction) ? world.Add("Altar").AddEvent(new GameEvent { blockingEvent = true }.With(new CommentStep()), EventStartType.None)
            : (BaseInteraction)world.Add("Altar").Add(kind);
        (altar.startType, altar.consumeDrop, altar.inBlockedControl) = (EventStartType.Drop, true, true);
        Pass();
        // The busy case has to come first: the refused drop leaves the only rice in place, and the
        // accepted one then uses it up.
        foreach (var isBusy in new[] { true, false })
        {
            // The block is a counter: 1 adds a block and -1 takes the same one back.
            Tarv.Control.SetBlockControl(isBusy ? 1 : -1);
            Assert.Equal(!isBusy, altar.DropInteract(new(null, new ItemShortcut(0, 1), leader)));
            Assert.Equal(isBusy ? 1 : 0, leader.Inventory.Items.GetCount(0));
        }
    }

    /// <summary>In a real-time battle area, the player can move and use things, but no other battle begins.</summary>
    [Fact]
    public void AnItemIsNotUsedUpForABattleDuringAnotherOne()
    {
        using var fight = new ArenaFight(project => project.With<ItemsSettings>(section => section.data = [new("Rice")]));
        fight.Player.Inventory.Add(new ItemShortcut(0, 1));
        (fight.Arena.startType, fight.Arena.consumeDrop, fight.Arena.WorldObject.Active) = (EventStartType.Drop, true, true);
        Tarv.Battle.RealTimeAreaCount++;
        // Shows that the control isn't blocked, so the refusal below comes from the running
        // battle.
        Assert.True(Tarv.Control.CanInteract);
        Assert.False(fight.Arena.DropInteract(new(null, new ItemShortcut(0, 1), fight.Player)));
        Assert.Equal(1, fight.Player.Inventory.Items.GetCount(0));
    }

    [Fact]
    public void AMusicPlayerWorksEachTime()
    {
        using var world = World.Create();
        new ProjectBuilder().With<MusicClipsSettings>(section => section.data = [new("Street"), new("Inn")]).Start(world, starter => starter.startGame = true);
        foreach (var clip in Tarv.MusicClips.data)
            clip.clip = new(new float[9000], 1, 1000);
        var band = world.Add("Band").Add<MusicPlayer>();
        // Starts the same player twice with different settings. The second start would leave clip
        // 1 current if the component worked only once.
        foreach (var (type, id) in new[] { (MusicPlayType.FadeTo, 1), (MusicPlayType.Play, 0) })
        {
            (band.playType, band.musicID) = (type, id);
            // The cast chooses the overload that takes a world object.
            band.StartEvent((WorldObject?)null);
            Pass();
            Assert.Equal(id, Tarv.Music[0].GetCurrentID());
        }
    }
}
