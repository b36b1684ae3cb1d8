using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the two robbers who attack the player on the meadow if his companion fights.</summary>
public class AccompliceTests
{
    private static Group Group => Tarv.Game.ActiveGroup;

    private static Combatant Highwayman => MeadowTests.Find(CombatantID.Highwayman);

    private static Combatant? Accomplice => Tarv.Game.Combatants.GetAll().SingleOrDefault(static one => one.Setting.ID == (int)CombatantID.Accomplice);

    private static WorldObject Friend => Group.GetMember((int)CombatantID.Companion)!.SpawnedObject!;

    private static Vector3 Place(Combatant one) => one.SpawnedObject!.Transform.Position;

    /// <summary>Enters the meadow with the companion.</summary>
    private static Played Enter()
    {
        var game = CompanionTests.StartWithHim();
        Scenes.Load("Meadow");
        game.Pass(2);
        return game;
    }

    private static void Fight(Played game)
    {
        Group.Leader!.SpawnedObject!.Transform.Position = Place(Highwayman) + Highwayman.SpawnedObject!.Transform.Forward;
        for (var i = 0; i < 100 && !Tarv.Battle.IsBattleRunning; i++)
            game.Pass(0.1f);
        Assert.Equal((true, true), (Tarv.Battle.IsBattleRunning, Accomplice!.Battle.InBattle));
    }

    private static void Fell(Played game, params Combatant[] robbers)
    {
        foreach (var robber in robbers)
        {
            robber.Battle.SetAttackedBy(Group.Leader!);
            robber.Death();
        }
        game.Pass(3);
    }

    /// <summary>Reads what the fight has brought.</summary>
    private static void ReadOn(Played game)
    {
        for (var i = 0; i < 60 && !Tarv.Control.CanInteract; i++, game.Pass(0.5f))
            game.Press(Key.Return);
    }

    /// <param name="side">The side of the highwayman on which the accomplice comes: 1 for his right, −1 for his left.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void TwoRobbersHuntTwoTravellersAndNobodyHidesAnotherInTheFight(int side)
    {
        using var game = Enter();
        Group.Leader!.SpawnedObject!.Transform.Position = Place(Highwayman) + Highwayman.SpawnedObject!.Transform.Forward * 7;
        game.Pass(1);
        Assert.All([Highwayman, Accomplice!], static one => Assert.Equal("！", one.SpawnedObject!.InChildren<SceneText>()!.Text));
        Accomplice!.SpawnedObject!.Transform.Position = Place(Highwayman) + Highwayman.SpawnedObject.Transform.Right * side;
        Fight(game);
        game.Pass(2);
        Combatant[] fighters = [.. Group.GetBattle(), Highwayman, Accomplice!];
        Assert.All(fighters, static one => Assert.InRange(Vector3.Distance(Place(one), one.BattleSpot!.Transform.Position), 0, 0.2f));
        var places = fighters.Select(static one => Camera.Main!.WorldToViewport(Place(one) + Vector3.UnitY)).OrderBy(static place => place.X).ToArray();
        Assert.All(places, static place => Assert.InRange(place.X, 0.1f, 0.9f));
        // Two robbers who change sides would block each other's way.
        Assert.Equal(side > 0, Camera.Main!.WorldToViewport(Place(Accomplice)).X < Camera.Main.WorldToViewport(Place(Highwayman)).X);
        Assert.All(places.Zip(places.Skip(1)), static two => Assert.True(two.Second.X - two.First.X > 0.05f, $"{two}"));
        // Otherwise one of them would stand on the other when he falls.
        Assert.InRange(Vector3.Distance(Place(Highwayman), Place(Accomplice)), 2, 3);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>The camera looks over the player's shoulder, and the companion's back would hide the robber.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheCompanionFadesWhileThePlayerCutsARobber(bool closesJournal)
    {
        using var game = Enter();
        if (closesJournal)
        {
            var journal = Tarv.MenuScreens.Get((int)MenuScreenID.Fellows);
            journal.Show();
            game.Pass(1);
            Group.Leader!.SpawnedObject!.Transform.Position = Place(Highwayman) + Highwayman.SpawnedObject!.Transform.Forward;
            journal.Close();
        }
        Fight(game);
        for (var i = 0; i < 30 && CompanionTests.Seen(Friend) > 0.3f; i++, game.Pass(0.2f))
            if (Group.Leader!.Actions.IsChoosing)
                game.Press(Key.Return);
        Assert.Equal(0.3f, CompanionTests.Seen(Friend));
        while (!Group.Leader!.Actions.IsChoosing)
            game.Pass(0.5f);
        Assert.Equal(1, CompanionTests.Seen(Friend));
    }

    /// <summary>Otherwise the player could never get the fallen robber's money.</summary>
    [Theory]
    [InlineData(BattleOutcome.Defeat, false)]
    [InlineData(BattleOutcome.Escape, true)]
    public void AFallenRobberGetsUpIfTheFightIsNotWon(BattleOutcome outcome, bool isAccomplice)
    {
        using var game = Enter();
        Fight(game);
        Fell(game, isAccomplice ? Accomplice! : Highwayman);
        Tarv.Battle.EndBattle(outcome);
        ReadOn(game);
        game.Pass(3);
        Assert.Equal((0, false), (Group.Leader!.Inventory.GetMoney((int)CurrencyID.Mon), Tarv.Battle.InBattle));
        Assert.All([Highwayman, Accomplice!], static one => Assert.Equal((false, one.Status[(int)StatusValueID.MaxHealth].GetValue()), (one.Dead, one.Status[(int)StatusValueID.Health].GetValue())));
        Assert.All([Highwayman, Accomplice!], static one => Assert.NotEqual("Death", one.SpawnedObject!.Get<StateAnimator>()!.GetState()));
        // Neither has been beaten yet.
        Scenes.Load("Meadow");
        game.Pass(2);
        Fight(game);
        Fell(game, Accomplice!, Highwayman);
        ReadOn(game);
        Assert.Equal((30, 20), (Group.Leader.Inventory.GetMoney((int)CurrencyID.Mon), Group.Leader.Status[(int)StatusValueID.Experience].GetValue()));
        Scenes.Load("Meadow");
        game.Pass(2);
        Assert.DoesNotContain(Tarv.Game.Combatants.GetAll(), static one => one.Setting.ID is (int)CombatantID.Highwayman or (int)CombatantID.Accomplice);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void TheCompanionSaysOnlyOnceThatTwoRobbersWillCome()
    {
        using var game = Enter();
        game.Pass(1);
        Assert.True(AreAnnounced);
        // Waits until the notice has closed, since it would stay open in the next scene.
        game.Pass(9);
        Scenes.Load("Meadow");
        game.Pass(3);
        Assert.False(AreAnnounced);
    }

    [Fact]
    public void TheCompanionAnnouncesNobodyInASeasonInWhichTheHighwaymanIsBeaten()
    {
        using var game = CompanionTests.StartWithHim();
        Tarv.Game.Variables.Set("Highwayman beaten in", Journey.Season);
        Scenes.Load("Meadow");
        game.Pass(3);
        Assert.False(AreAnnounced);
        Tarv.Game.Variables.Set("Highwayman beaten in", "another season");
        Scenes.Load("Meadow");
        game.Pass(3);
        Assert.True(AreAnnounced);
    }

    /// <summary>Whether the companion is just saying that two robbers will come.</summary>
    private static bool AreAnnounced => Tarv.GUI.GetBoxes((int)GUILayerID.Front)
        .Any(static box => box.Content is DialogueContent { Text: var text } && text.Contains("there will be two of them"));

    /// <summary>Otherwise his raised sword would tell the player in the next fight that a heavy blow comes.</summary>
    [Fact]
    public void TheAccompliceLowersHisRaisedSwordIfThePlayerRetreats()
    {
        using var game = Enter();
        Fight(game);
        game.Pass(3);
        Accomplice!.Status.AddEffect((int)StatusEffectID.Aims, Accomplice, force: true);
        game.Pass(1);
        var animator = Accomplice.SpawnedObject!.Get<StateAnimator>()!;
        Assert.Equal("Aims", animator.GetState(layer: 1));
        Tarv.Battle.EndBattle(BattleOutcome.Escape);
        ReadOn(game);
        game.Pass(1);
        Assert.Equal("Empty", animator.GetState(layer: 1));
    }

    /// <summary>The player changes his mind in his journal while the highwayman is already running towards him.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheAccompliceIsThereOnlyWhileTheCompanionFights(bool fights)
    {
        using var game = Enter();
        Group.Leader!.SpawnedObject!.Transform.Position = Place(Highwayman) + Highwayman.SpawnedObject!.Transform.Forward * 1.2f;
        bool[] choices = fights ? [true, false] : [true, false, true];
        var journal = Tarv.MenuScreens.Get((int)MenuScreenID.Fellows);
        journal.Show();
        foreach (var staysBack in choices)
        {
            Choose(staysBack);
            game.Pass(0.1f);
            Assert.Equal(staysBack, Accomplice == null);
        }
        journal.Close();
        for (var i = 0; i < 100 && !Tarv.Battle.IsBattleRunning; i++)
            game.Pass(0.1f);
        Assert.Equal((true, !fights), (Tarv.Battle.IsBattleRunning, Tarv.Battle.IsRealTime));
        Fell(game, fights ? [Accomplice!, Highwayman] : [Highwayman]);
        ReadOn(game);
        Assert.Equal((fights ? 30 : 15, false), (Group.Leader!.Inventory.GetMoney((int)CurrencyID.Mon), Tarv.Battle.InBattle));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>The player has just run away from the highwayman when he asks his companion to fight again.</summary>
    [Fact]
    public void AnAccompliceWhoComesAfterAFightLeavesThePlayerAloneForAWhile()
    {
        using var game = Enter();
        Choose(staysBack: true);
        Group.Leader!.SpawnedObject!.Transform.Position = Place(Highwayman) + Highwayman.SpawnedObject!.Transform.Forward;
        game.Pass(3);
        Assert.True(Tarv.Battle.IsBattleRunning);
        Tarv.Battle.EndBattle(BattleOutcome.Escape);
        game.Pass(1);
        Choose(staysBack: false);
        game.Pass(1);
        // Walks to where the highwayman isn't in the accomplice's way.
        Group.Leader.SpawnedObject.Transform.Position = Place(Accomplice!) + Vector3.UnitX;
        game.Pass(5);
        Assert.False(Tarv.Battle.InBattle);
        game.Pass(6);
        Assert.Equal((true, false), (Accomplice!.Battle.InBattle, Tarv.Battle.IsRealTime));
    }

    /// <summary>Does what the journal does if the player tells his companion to stay out of fights, or to fight again.</summary>
    private static void Choose(bool staysBack)
    {
        var friend = Group.GetMember((int)CombatantID.Companion)!;
        if (staysBack)
            Group.LeaveBattle(friend, destroyObject: true);
        else
            Group.JoinBattle(friend);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoWaitsIsDecidedWhenThePlayerComesOrLoadsAGame(bool fights)
    {
        using var game = Enter();
        var friend = Group.GetMember((int)CombatantID.Companion)!;
        if (!fights)
            Group.LeaveBattle(friend, destroyObject: true);
        Assert.NotNull(Accomplice);
        Scenes.Load("Meadow");
        game.Pass(2);
        Assert.Equal(fights, Accomplice != null);
        Assert.True(Tarv.SaveGame.Save(0));
        // Loading must not look at the group that is there before.
        if (fights)
            Group.LeaveBattle(friend, destroyObject: true);
        else
            Group.JoinBattle(friend);
        Assert.True(Tarv.SaveGame.Load(0));
        game.Pass(3);
        Assert.Equal(fights, Accomplice != null);
    }
}
