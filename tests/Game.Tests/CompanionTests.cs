using System;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the companion, a guest who drinks tea in the town. If asked, he walks and fights beside the player.</summary>
public class CompanionTests
{
    private static Group Group => Tarv.Game.ActiveGroup;

    private static Combatant Friend => Group.GetMember((int)CombatantID.Companion)!;

    private static void Press(Played game, params Key[] keys)
    {
        foreach (var key in keys)
        {
            game.Press(key);
            game.Pass(0.7f);
        }
    }

    internal static Played StartWithHim()
    {
        var town = new Played("Town");
        AskHim(town);
        return town;
    }

    /// <summary>Keeps everybody in the meadow from attacking the player.</summary>
    internal static void HideRobbers()
    {
        foreach (var robber in Tarv.Game.Combatants.GetAll().FindAll(static one => one.IsEnemy(Group.Leader)))
            robber.SpawnedObject!.Active = false;
    }

    private static void AskHim(Played town)
    {
        var (guest, body) = (town.Find("Guest"), Group.Leader!.SpawnedObject!.Transform);
        body.Position = guest.Transform.Position + guest.Transform.Forward * 1.3f;
        body.LookAt(guest.Transform.Position);
        town.Pass(0.5f);
        Press(town, Key.Return);
        // Before the conversation begins, the player steps in front of the guest.
        town.Pass(0.5f);
        Press(town, Key.Return);
        town.Pass(4);
    }

    [Fact]
    public void HeComesAlongAndStaysAfterARestart()
    {
        using var town = StartWithHim();
        Assert.Equal((2, false, true), (Group.BattleSize, town.Find("Guest").Active, Tarv.Control.CanInteract));
        Assert.True(Tarv.SaveGame.Save(0));
        town.Restart("Town");
        town.Pass(3);
        Assert.Equal((2, null), (Group.BattleSize, World.Current.Find("Guest")));
        // The player always stays in the fighting group, whatever happens to the companion.
        Assert.True(Group.IsLockedBattleMember(Group.Leader!));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void TheBookSetsHowHeFightsAndWhetherHeDoes()
    {
        using var town = StartWithHim();
        Group.Inventory.AICollection.AddAIBehaviour((int)AIBehaviourID.Careful);
        Tarv.MenuScreens.Get((int)MenuScreenID.Fellows).Show();
        town.Pass(0.7f);
        // Chooses "How he fights", then the companion, who is listed below the player, then his only slot and the first scroll.
        Press(town, Key.Return, Key.Down, Key.Return, Key.Return, Key.Return);
        Assert.True(Friend.AI.IsAIBehaviourEquipped((int)AIBehaviourID.Careful));
        Assert.True(Group.Inventory.AICollection.HasAIBehaviour((int)AIBehaviourID.Finisher, 1));
        Press(town, Key.Escape);
        Assert.Equal(MenuStatus.Opened, Tarv.MenuScreens.Get((int)MenuScreenID.Fellows).Status);
        // Makes the companion stay out of fights.
        Press(town, Key.Down, Key.Down, Key.Return, Key.Return);
        Assert.Equal((2, 1), (Group.Size, Group.BattleSize));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>The player stands in one of four places: in the open, or in front of the stone figure, the shrine or the fence.</summary>
    [Theory]
    [InlineData(2, 20)]
    [InlineData(14, 20.6f)]
    [InlineData(14.9f, 26.8f)]
    [InlineData(7.8f, 21.3f)]
    public void HeNeverStandsBetweenTheCameraAndThePlayer(float x, float z)
    {
        using var town = StartWithHim();
        var hero = Group.Leader!.SpawnedObject!.Transform;
        hero.Position = new(x, 0, z);
        for (var turn = 0; turn < 360; turn += 30)
        {
            Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = turn;
            town.Pass(2);
            var (sight, him) = (Maths.Normalize((Camera.Main.Transform.Position - hero.Position) with { Y = 0 }), town.Find("Fellow/Body").Transform.Position - hero.Position);
            Assert.True(Vector3.Dot(him, sight) < 0 || Vector3.Cross(him with { Y = 0 }, sight).Length() > 0.5f, $"The camera looks from {turn} degrees, and he stands {him} from the player.");
        }
    }

    /// <summary>The player talks to the monk, once from the side of the lantern and once from the side of the steps.</summary>
    [Theory]
    [InlineData(16.1f, 26.7f)]
    [InlineData(13.5f, 22.2f)]
    public void HeDoesNotHideThePersonThePlayerTalksTo(float x, float z)
    {
        using var town = StartWithHim();
        var (hero, monk) = (Group.Leader!.SpawnedObject!.Transform, town.Find("Monk").Transform.Position);
        hero.Position = new(x, 0, z);
        hero.LookAt(monk);
        town.Pass(1.5f);
        town.Find("Monk").Get<EventInteraction>()!.Interact();
        town.Pass(6);
        Assert.True(Tarv.Control.InEvent);
        var (sight, him) = (Maths.Normalize((Camera.Main!.Transform.Position - monk) with { Y = 0 }), town.Find("Fellow/Body").Transform.Position - monk);
        Assert.True(Vector3.Dot(him, sight) < 0 || Vector3.Cross(him with { Y = 0 }, sight).Length() > 0.5f, $"He stands {him} from the monk.");
    }

    [Fact]
    public void HeIsInvisibleWhileThePlayerReadsAtTheBarrier()
    {
        using var game = StartWithHim();
        Scenes.Load("Meadow");
        game.Pass(2);
        var him = game.Find("Fellow/Body");
        Assert.Equal(1, Seen(him));
        Group.Leader!.SpawnedObject!.Transform.Position = new(0, 0, 20.5f);
        game.Pass(2);
        Assert.Equal((false, 0), (Tarv.Control.CanInteract, Seen(him)));
    }

    internal static float Seen(WorldObject who) => who.AllInChildren<MeshRenderer>()[0].Material!.MainColor.A;

    /// <summary>He used to be faint for a quarter of the time.</summary>
    /// <param name="rate">Frames per second, whatever FRAME_RATE says.</param>
    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void HeIsNeitherAGhostNorFlickersBesideARunningPlayer(int rate)
    {
        using var game = StartWithHim();
        Scenes.Load("Meadow");
        game.Pass(2);
        HideRobbers();
        Put(Vector3.Zero, 0);
        var him = game.Find("Fellow/Body");
        var (faint, changes, wasFaint) = (0, 0, Seen(him) < 1);
        World.Current.Press(Key.W);
        for (var second = 0; second < 40; second++)
        {
            // Runs in a wide circle to the right, and then in one to the left.
            var turn = second < 20 ? Key.E : Key.Q;
            if (second % 2 == 0)
                World.Current.Press(turn);
            for (var frame = 0; frame < rate; frame++)
            {
                World.Current.StepPicture(1f / rate, longest: 1);
                var isFaint = Seen(him) < 1;
                faint += isFaint ? 1 : 0;
                changes += isFaint && !wasFaint ? 1 : 0;
                wasFaint = isFaint;
            }
            World.Current.Release(turn);
        }
        Assert.InRange(faint / (40f * rate), 0, 0.08f);
        Assert.InRange(changes, 0, 6);
    }

    [Fact]
    public void HeIsFullyVisibleWhileThePlayerPrays()
    {
        using var town = StartWithHim();
        Put(new(12.5f, 0, 21), 100);
        town.Pass(1.5f);
        town.Find("Save Point").Get<BaseInteraction>()!.Interact();
        town.Pass(3);
        Assert.Equal((false, 1), (Tarv.Control.CanInteract, Seen(town.Find("Fellow/Body"))));
    }

    /// <summary>Beside the shop, the camera is very near the player. So the companion used to be half outside the screen there.</summary>
    [Fact]
    public void HeIsSeenWholeBesideTheMerchantsShop()
    {
        using var town = StartWithHim();
        Put(new(0, 0, -0.5f), 0);
        town.Pass(1);
        World.Current.Press(Key.W);
        town.Hold(Key.D, 2);
        World.Current.Release(Key.W);
        town.Pass(3);
        Assert.Equal(1, Seen(town.Find("Fellow/Body")));
    }

    /// <summary>The companion makes room for the player in front of the merchant's wares, where there is little space.</summary>
    [Fact]
    public void HeDoesNotSpinWhenHeMakesRoomBesideAWall()
    {
        using var town = StartWithHim();
        Put(new(3, 0, 4), 105);
        town.Pass(1.5f);
        World.Current.Press(Key.W);
        var (him, turned) = (town.Find("Fellow/Body").Transform, 0f);
        for (var frame = 0; frame < 120; frame++)
        {
            var before = him.EulerAngles.Y;
            World.Current.Step(1 / 60f);
            turned += MathF.Abs(Maths.DeltaAngle(before, him.EulerAngles.Y));
        }
        Assert.InRange(turned, 0, 120);
    }

    /// <summary>Puts the player at a place, and the camera behind him. Both look in the given direction, in degrees from north.</summary>
    private static void Put(Vector3 place, float degrees)
    {
        Group.Leader!.SpawnedObject!.Transform.SetPlace(place, Maths.AngleAxis(degrees, Vector3.UnitY));
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = degrees;
    }

    [Fact]
    public void HeWaitsWhileThePlayerComesBackToHim()
    {
        using var town = StartWithHim();
        var (hero, him) = (Group.Leader!.SpawnedObject!.Transform, town.Find("Fellow/Body").Transform);
        hero.SetPlace(new(2, 0, 18), Quaternion.Identity);
        Walk(0.1f, 30);
        town.Pass(2);
        var stood = him.Position;
        hero.LookAt(hero.Position - Vector3.UnitZ);
        Walk(-0.1f, 20);
        Assert.InRange(Vector3.Distance(stood, him.Position), 0, 0.7f);

        void Walk(float step, int steps)
        {
            for (; steps > 0; steps--, town.Pass(0.05f))
                hero.Position += new Vector3(0, 0, step);
        }
    }

    [Fact]
    public void HeNeitherJumpsNorOverlapsThePlayerWhoTurnsBack()
    {
        using var town = StartWithHim();
        var (hero, him) = (Group.Leader!.SpawnedObject!.Transform, town.Find("Fellow/Body").Transform);
        hero.SetPlace(new(2, 0, 18), Quaternion.Identity);
        town.Pass(1);
        var last = him.Position;
        for (var frame = 0; frame < 360; frame++, last = him.Position)
        {
            hero.Position += new Vector3(0, 0, frame / 90 % 2 == 0 ? 0.07f : -0.07f);
            World.Current.Step(1 / 60f);
            Assert.InRange(Vector3.Distance(last, him.Position), 0, 0.18f);
            Assert.True(Vector3.Distance(hero.Position, him.Position) > 0.5f);
        }
    }

    /// <summary>The cases: the player walks past the merchant's wares; along the houses on the left; past the porter's cart.</summary>
    [Theory]
    [InlineData(1.9f, 0, 9)]
    [InlineData(-2.7f, 0, 12)]
    [InlineData(2.3f, 12, 22)]
    public void HeWalksThroughNobodyAndNothing(float x, float from, float to)
    {
        using var town = StartWithHim();
        var (hero, him) = (Group.Leader!.SpawnedObject!.Transform, town.Find("Fellow/Body").Transform);
        hero.SetPlace(new(x, 0, from), Quaternion.Identity);
        town.Pass(2);
        for (var z = from; z < to; z += 0.1f)
        {
            hero.Position = new(x, 0, z);
            town.Pass(0.05f);
            var steps = town.Find("Fellow").Transform.Position;
            var up = new Vector3(0, 0.6f, 0);
            Assert.False(Physics.CastLine(steps + up, him.Position + up, out _, ~(1 << 14)), $"Something is in his way at {him.Position}.");
        }
    }

    /// <summary>The companion must keep up even at only ten frames per second.</summary>
    [Fact]
    public void HeKeepsUpWithARunner()
    {
        using var town = StartWithHim();
        var hero = Group.Leader!.SpawnedObject!.Transform;
        for (var frame = 0; frame < 30; frame++)
        {
            hero.Position += new Vector3(0, 0, 0.5f);
            World.Current.Step(0.1f);
        }
        Assert.InRange(Vector3.Distance(hero.Position, town.Find("Fellow/Body").Transform.Position), 0.5f, 2.6f);
    }

    /// <summary>If he lagged behind, he would be near the camera and hide the view.</summary>
    [Fact]
    public void HeStaysNearARunningPlayer()
    {
        using var game = StartWithHim();
        Scenes.Load("Meadow");
        game.Pass(2);
        World.Current.Press(Key.W);
        game.Pass(3);
        Assert.InRange(Vector3.Distance(Group.Leader!.SpawnedObject!.Transform.Position, game.Find("Fellow/Body").Transform.Position), 1, 1.5f);
    }

    [Fact]
    public void AnOpponentWhoStrikesHimTurnsToHimAndNotToThePlayer()
    {
        using var game = StartWithHim();
        Scenes.Load("Meadow");
        game.Pass(2);
        var robber = MeadowTests.Find(CombatantID.Highwayman);
        var body = robber.SpawnedObject!.Transform;
        Group.Leader!.SpawnedObject!.Transform.Position = body.Position + body.Forward;
        var blows = 0;
        for (var i = 0; i < 300 && blows == 0; i++)
        {
            // Keeps the robber and the player alive until the robber has struck the companion.
            robber.Status[(int)StatusValueID.Health].SetValue(60, checkDeath: false);
            Group.Leader.Status[(int)StatusValueID.Health].SetValue(100, checkDeath: false);
            game.Press(Key.Return);
            for (var frame = 0; frame < 6; frame++, game.Pass(0.05f))
                if (robber.Battle is { IsActing: true, LastTargets: [var struck] } && struck == Friend && body.WorldObject.Get<StateAnimator>()!.IsInState("Blow"))
                {
                    blows++;
                    Assert.InRange(Maths.Angle(body.Forward, Friend.SpawnedObject!.Transform.Position - body.Position), 0, 25);
                }
        }
        Assert.NotEqual(0, blows);
    }

    [Fact]
    public void TheFireThrowerThrowsAtHimFromHisOwnPlace()
    {
        using var game = StartWithHim();
        Scenes.Load("Meadow");
        game.Pass(2);
        var thrower = MeadowTests.Find(CombatantID.FireThrower);
        var body = thrower.SpawnedObject!.Transform;
        Group.Leader!.SpawnedObject!.Transform.Position = body.Position + body.Forward;
        var (place, throws) = (body.Position, 0);
        for (var frame = 0; frame < 6000 && throws == 0; frame++)
        {
            thrower.Status[(int)StatusValueID.Health].SetValue(45, checkDeath: false);
            Group.Leader.Status[(int)StatusValueID.Health].SetValue(100, checkDeath: false);
            if (frame % 20 == 0)
                game.Press(Key.Return);
            World.Current.Step(1 / 60f);
            if (thrower.Battle is not { IsActing: true, LastTargets: [var target] } || target != Friend)
                place = body.Position;
            else if (body.WorldObject.Get<StateAnimator>()!.IsInState("Throws"))
                throws++;
        }
        Assert.Equal(1, throws);
        Assert.InRange(Vector3.Distance(place, body.Position), 0, 0.1f);
    }

    [Fact]
    public void HeFightsOnTheMeadowAndLooksOnInTheYard()
    {
        using var game = StartWithHim();
        Scenes.Load("Yard");
        game.Pass(2);
        Assert.Equal((2, 1), (Group.Size, Group.BattleSize));
        Scenes.Load("Meadow");
        game.Pass(2);
        Assert.Equal(2, Group.BattleSize);
        var robber = MeadowTests.Find(CombatantID.Highwayman);
        Group.Leader!.SpawnedObject!.Transform.Position = robber.SpawnedObject!.Transform.Position + robber.SpawnedObject.Transform.Forward;
        for (var i = 0; i < 100 && !Tarv.Battle.IsBattleRunning; i++)
            game.Pass(0.1f);
        Assert.True(Friend.SpawnedObject.IsAlive());
        for (var i = 0; i < 300 && !Tarv.Control.CanInteract; i++)
        {
            Press(game, Key.Return);
            // Neither the companion's blows nor a falling opponent may turn the camera away from the player, as long as he stands.
            if ((robber.Dead || Friend.Battle.IsActing) && Group.Leader is { Dead: false, Battle.IsActing: false })
                Assert.InRange(Camera.Main!.WorldToViewport(Group.Leader.SpawnedObject.Transform.Position + Vector3.UnitY).X, 0.15f, 0.85f);
        }
        Assert.False(Friend.SpawnedObject.IsAlive());
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>
    /// The epilogue says that the companion goes home. If the player asks him again, the same combatant comes along, not a new one.
    /// </summary>
    [Fact]
    public void HeGoesHomeAtTheEndAndComesAlongAgain()
    {
        using var game = StartWithHim();
        var friend = Friend;
        Scenes.Load("Temple");
        game.Pass(1);
        var picture = game.Find("Closing");
        for (var i = 0; i < 60 && !picture.Active; i++, game.Pass(1))
            game.Press(Key.Return);
        Assert.Equal(1, Group.Size);
        Scenes.Load("Town");
        game.Pass(3);
        Assert.Equal((true, false), (game.Find("Guest").Active, game.Find("Fellow/Body").Active));
        AskHim(game);
        Assert.Equal((2, friend, true), (Group.BattleSize, Friend, game.Find("Fellow/Body").Active));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>He used to leave the fight backwards, past the camera, and filled the screen.</summary>
    [Fact]
    public void HeStaysAwayFromTheCameraWhenHeLeavesAFight()
    {
        using var game = StartWithHim();
        Group.LeaveBattle(Friend, destroyObject: true);
        Scenes.Load("Meadow");
        game.Pass(1);
        var robber = MeadowTests.Find(CombatantID.Highwayman).SpawnedObject!.Transform;
        Put(robber.Position - 9 * Vector3.UnitZ, 0);
        game.Pass(0.1f);
        World.Current.Press(Key.W);
        for (var i = 0; i < 100 && !Tarv.Battle.BattleArena.IsAlive(); i++)
            game.Pass(0.05f);
        var (him, nearest) = (game.Find("Fellow/Body").Transform, float.MaxValue);
        for (var i = 0; i < 60; i++, game.Pass(0.05f))
            nearest = MathF.Min(nearest, Vector3.Distance(him.Position, World.Current.Drawing.Views[0].Position));
        Assert.True(Tarv.Battle.IsBattleRunning);
        Assert.InRange(nearest, 4, 10);
        Assert.InRange(Vector3.Distance(him.Position, Tarv.Battle.BattleArena!.WorldObject.Transform.Position), 6, 10);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void HeRemembersInTheYardWhetherHeIsToFight(bool fights)
    {
        using var game = StartWithHim();
        if (!fights)
            Group.LeaveBattle(Friend, destroyObject: true);
        // In the yard and in "level1", the companion only watches. In the meadow he can fight again.
        foreach (var place in new[] { "Yard", "level1", "Meadow" })
        {
            Scenes.Load(place);
            game.Pass(2);
        }
        Assert.Equal((fights, false), (Group.IsBattleMember(Friend), Group.IsHiddenMember(Friend)));
    }
}
