using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

public class TownTalkTests
{
    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    private static int Count(ItemID item) => Hero.Inventory.Items.GetCount((int)item);

    private static (bool Talks, bool Controls) State(EventInteraction talk) => (talk.EventStarted, Tarv.Control.CanInteract);

    /// <summary>Moves the player in front of a person and starts a conversation by pressing Enter.</summary>
    private static EventInteraction Address(Played town, string who)
    {
        var host = town.Find(who);
        var body = Hero.SpawnedObject!.Transform;
        body.Position = host.Transform.Position + host.Transform.Forward * 1.3f;
        body.LookAt(host.Transform.Position);
        town.Pass(0.5f);
        town.Press(Key.Return);
        town.Pass(0.8f);
        var talk = host.Get<EventInteraction>()!;
        Assert.Equal((true, false), State(talk));
        return talk;
    }

    private static void Answer(Played town, params Key[] keys)
    {
        foreach (var key in keys)
        {
            town.Press(key);
            town.Pass(1);
        }
    }

    [Fact]
    public void PeopleGiveThingsAnswerQuestionsAndRememberThePlayer()
    {
        using var town = new Played("Town");
        var view = Camera.Main!.Transform;
        var talk = Address(town, "Merchant");
        var near = view.Position;
        // The first key press shows the rest of what the merchant is saying; the second makes him hand over his gift.
        Answer(town, Key.Return, Key.Return);
        Assert.Equal(1, Count(ItemID.RiceBall));
        // The player asks where to practise, and reads the answer.
        Answer(town, Key.Return, Key.Return, Key.Return);
        Assert.Equal((true, false), State(talk));
        Assert.Single(Tarv.Game.Scene.GetNavigationMarkers(Places.Yard));
        // Escape ends the conversation.
        Answer(town, Key.Escape);
        // One press too many doesn't start the conversation again.
        Answer(town, Key.Return);
        Assert.Equal((false, true), State(talk));
        Assert.True(Vector3.Distance(near, view.Position) > 1);

        talk = Address(town, "Merchant");
        Answer(town, Key.Escape);
        town.Pass(1);
        Assert.Equal((1, (false, true)), (Count(ItemID.RiceBall), State(talk)));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheChildTellsOfTheSwordInTheChestWhileItLiesThere(bool isThere)
    {
        using var town = new Played("Town");
        Tarv.Game.Variables.Set("knowsChild", true);
        if (!isThere)
            Tarv.Game.Scene.SetItemBox("town-chest", []);
        var talk = Address(town, "Child");
        // The first key press shows the rest of what the child is saying. The second one leads to the tale of the sword. If
        // the sword is gone, it ends the conversation instead.
        Answer(town, Key.Return, Key.Return);
        town.Pass(1);
        Assert.Equal(isThere, talk.EventStarted);
    }

    /// <summary>Talks to a person until the conversation ends, and returns what the person says first.</summary>
    private static string GetFirstWords(Played town, string who)
    {
        Address(town, who);
        town.Pass(0.5f);
        var words = ((DialogueContent)Tarv.GUI.Focus!.Content!).Text;
        for (var press = 0; press < 12 && !Tarv.Control.CanInteract; press++)
            Answer(town, Tarv.GUI.Focus?.settings.name == "Question" ? Key.Escape : Key.Return);
        town.Pass(1.3f);
        return words;
    }

    /// <summary>The food appears where dialogues have their "next" button.</summary>
    [Fact]
    public void OneClickTooManyAfterATalkDoesNotEatAndWithoutFoodAClickThereWalks()
    {
        using var town = new Played("Town");
        Hero.Inventory.Add(new ItemShortcut((int)ItemID.RiceBall, 1));
        Hero.Status[(int)StatusValueID.Health].AddValue(-50, checkLevelUp: true);
        Address(town, "Monk");
        for (var clicks = 0; clicks < 12 && !Tarv.Control.CanInteract; clicks++)
            Click();
        var place = Hero.SpawnedObject!.Transform.Position;
        Click();
        Assert.Equal((true, 1, place), (Tarv.Control.CanInteract, Count(ItemID.RiceBall), Hero.SpawnedObject.Transform.Position));
        town.Pass(1);
        Click();
        Assert.Equal((0, place), (Count(ItemID.RiceBall), Hero.SpawnedObject.Transform.Position));
        town.Pass(1);
        Click();
        Assert.NotEqual(place, Hero.SpawnedObject.Transform.Position);

        void Click()
        {
            World.Current.Move(new(World.Current.Width * 0.8f, World.Current.Height * 0.083f));
            World.Current.PressMouse(0);
            town.Pass(0.1f);
            World.Current.ReleaseMouse(0);
            town.Pass(0.25f);
        }
    }

    [Theory]
    [InlineData("Merchant")]
    [InlineData("Innkeeper")]
    [InlineData("Porter")]
    [InlineData("Monk")]
    [InlineData("Child")]
    [InlineData("Guest")]
    public void AfterEachVictoryEverybodyHasNewsButOnlyOnce(string who)
    {
        using var town = new Played("Town");
        foreach (var acquaintance in new[] { "metMerchant", "hasAmulet", "knowsChild", "metGuest" })
            Tarv.Game.Variables.Set(acquaintance, true);
        var heard = new HashSet<string> { GetFirstWords(town, who) };
        foreach (var victory in new[] { GameVariables.Won("level1"), GameVariables.Won("level2"), GameVariables.Won("level3"), GameVariables.CameDown })
        {
            Tarv.Game.Variables.Set(victory, true);
            var news = GetFirstWords(town, who);
            Assert.True(heard.Add(news), $"Repeated after \"{victory}\": {news}");
            Assert.NotEqual(news, GetFirstWords(town, who));
        }
    }

    /// <summary>Developers look for mistakes in an event by reading the summaries of its steps.</summary>
    [Fact]
    public void TheStepsOfAConversationReadLikeAPlot()
    {
        using var town = new Played("Town");
        var talk = new GameEvent();
        town.Find("Merchant").Get<EventInteraction>()!.eventAsset!.Fill(talk);
        var plot = string.Join('\n', talk.step.Select(static step => step.ToString()));
        Assert.Matches(
            """
            (?s)^Wait: 0\.35s
            Message: SoftenSimilar
            Change Camera Position: Set to position
            Check Game Variable: Global
            Show Dialogue: Actor 0: .+?
            Add To Inventory: Actor 1: Rice ball 1
            .*
            Open Shop: The merchant’s shop
            """,
            plot);
    }

    [Fact]
    public void TheJourneysFirstWordsAppearSomeSecondsAfterAConversation()
    {
        using var town = new Played("Town");
        Address(town, "Child");
        town.Pass(12);
        Answer(town, Key.Escape, Key.Escape);
        town.Pass(1.5f);
        Assert.True(Tarv.Control.CanInteract);
        Assert.Empty(Tarv.GUI.GetBoxes((int)GUILayerID.Boxes));
        town.Pass(2.5f);
        var words = Assert.Single(Tarv.GUI.GetBoxes((int)GUILayerID.Boxes)).windowRect;
        // The journey's first words must cover neither the provisions nor the prompts.
        Assert.DoesNotContain(Tarv.GUI.GetBoxes((int)GUILayerID.HUD), box => box.windowRect.Overlaps(words));
    }

    /// <summary>If the two people didn't turn first, the camera would show them in the middle of a step, or back to back.</summary>
    [Fact]
    public void BothPeopleStandFaceToFaceWhenTheCameraTurnsToTheirConversation()
    {
        using var town = new Played("Town");
        var (body, host, view) = (Hero.SpawnedObject!.Transform, town.Find("Merchant").Transform, Camera.Main!.Transform);
        body.Position = host.Position - 1.2f * Vector3.UnitZ;
        town.Pass(0.5f);
        World.Current.Press(Key.Return);
        var (eye, place) = (view.Position, body.Position);
        for (var frame = 0; Vector3.Distance(eye, view.Position) < 1; frame++)
        {
            Assert.True(frame < 300, "No talk begins.");
            (eye, place) = (view.Position, body.Position);
            World.Current.Step(1 / 60f);
        }
        World.Current.Release(Key.Return);
        var shown = body.WorldObject.InChildren<StateAnimator>()!;
        Assert.Equal(place, body.Position);
        Assert.InRange(shown.GetFloat("Forward"), 0, 0.4f);
        Assert.InRange(Maths.Angle(shown.Skeleton.Bone("Armature")!.Forward, (host.Position - body.Position) with { Y = 0 }), 0, 10);
    }

    /// <summary>The other person may be an adult, a child, or somebody seated.</summary>
    [Theory]
    [InlineData("Merchant")]
    [InlineData("Child")]
    [InlineData("Guest")]
    public void ThePlayersHeadStaysOnTheScreenDuringAConversation(string host)
    {
        using var town = new Played("Town");
        Address(town, host);
        var view = World.Current.Drawing.Views[0];
        var crown = Vector4.Transform(new Vector4(Hero.SpawnedObject!.Transform.Position + new Vector3(0, 1.7f, 0), 1), view.View * view.Projection);
        Assert.InRange(crown.Y / crown.W, 0, 0.95f);
    }

    [Theory]
    [InlineData(500, 110)]
    [InlineData(640, 600)]
    public void AClickOnTheTextOrBesideItContinuesAConversation(int x, int y)
    {
        using var town = new Played("Town");
        Address(town, "Merchant");
        for (var clicks = 0; clicks < 2; clicks++)
        {
            Assert.Equal(0, Count(ItemID.RiceBall));
            World.Current.Touch(0, new(x, y));
            town.Pass(0.05f);
            World.Current.Lift(0);
            town.Pass(1);
        }
        Assert.Equal(1, Count(ItemID.RiceBall));
    }

    /// <summary>The player clicks again and again on the seal, the button that continues the text.</summary>
    [Fact]
    public void HastyClicksThroughAConversationAnswerNoQuestion()
    {
        using var town = new Played("Town");
        var talk = Address(town, "Merchant");
        for (var clicks = 0; clicks < 8; clicks++)
        {
            World.Current.Touch(0, new(1024, 60));
            town.Pass(0.05f);
            World.Current.Lift(0);
            town.Pass(0.5f);
        }
        Assert.Equal(("Question", (true, false)), (Tarv.GUI.Focus?.settings.name, State(talk)));
    }

    /// <summary>
    /// One of the answers appears exactly where the player has clicked to continue the text. One
    /// more click there must not choose this answer.
    /// </summary>
    [Fact]
    public void OneClickTooManyOnTheTextAnswersNoQuestion()
    {
        using var town = new Played("Town");
        var talk = Address(town, "Merchant");
        var isAsked = false;
        for (var clicks = 0; clicks < 6 && !isAsked; clicks++)
        {
            isAsked = Tarv.GUI.Focus?.settings.name == "Question";
            World.Current.Touch(0, new(400, 130));
            town.Pass(0.05f);
            World.Current.Lift(0);
            town.Pass(0.5f);
        }
        Assert.Equal((true, "Question", (true, false)), (isAsked, Tarv.GUI.Focus?.settings.name, State(talk)));
    }

    /// <summary>Enter used to choose the wrong answer, because the question ignored the first arrow key.</summary>
    [Fact]
    public void KeysChooseAnAnswerAsSoonAsTheQuestionAppears()
    {
        using var town = new Played("Town");
        Tarv.Game.Variables.Set("metMerchant", true);
        Address(town, "Merchant");
        Answer(town, Key.Return);
        while (Tarv.GUI.Focus?.settings.name != "Question")
            town.Press(Key.Return);
        town.Pass(0.2f);
        // The second question is selected now, since the first one has just been answered. The third opens the shop.
        foreach (var key in new[] { Key.Down, Key.Return })
        {
            town.Press(key);
            town.Pass(0.05f);
        }
        town.Pass(1);
        Assert.True(Tarv.Control.InShop);
    }

    /// <summary>The same question used to be selected again after its answer.</summary>
    [Fact]
    public void EnterAloneAsksTheMerchantOneQuestionAfterTheOtherAndThenLeaves()
    {
        using var town = new Played("Town");
        Tarv.Game.Variables.Set("metMerchant", true);
        var talk = Address(town, "Merchant");
        for (var presses = 0; talk.EventStarted; presses++)
        {
            Assert.True(presses < 12, "The conversation doesn't end.");
            Answer(town, Key.Return);
        }
        Assert.Equal((true, true), (Tarv.Game.Logs.KnowsText((int)LogTextID.Yard), Tarv.Game.Logs.KnowsText((int)LogTextID.TempleRumour)));
    }

    [Fact]
    public void EscapeAloneRefusesToGiveANameAndEndsTheConversation()
    {
        using var town = new Played("Town");
        var talk = Address(town, "Child");
        // The first press ends the text input, the second one the conversation.
        Answer(town, Key.Escape, Key.Escape);
        town.Pass(1);
        Assert.Equal(("Town", (false, true)), (Scenes.Active.Name, State(talk)));
    }

    [Fact]
    public void ANameCanBeTypedAtOnceAndConfirmedByPressingEnterTwice()
    {
        using var town = new Played("Town");
        Address(town, "Child");
        // The name is cut to the length that fits into conversations.
        World.Current.Type("Aki of the three rivers");
        town.Pass(0.1f);
        Answer(town, Key.Return, Key.Return);
        Assert.Equal("Aki of the three", Tarv.Game.Variables.GetString("heroName"));
        // The name is still used after a restart.
        Journey.Keep();
        town.Restart("Town");
        Tarv.SaveGame.Continue();
        town.Pass(2);
        Assert.Equal("Aki of the three", Hero.GetName());
    }

    [Fact]
    public void ThePlayerIsFreeIfTheOtherPersonDisappearsDuringAConversation()
    {
        using var town = new Played("Town");
        var view = Camera.Main!.Transform;
        var behind = view.Position;
        Address(town, "Monk");
        EngineObject.Destroy(town.Find("Monk"));
        town.Pass(2);
        Assert.True(Tarv.Control.CanInteract);
        Assert.InRange(Vector3.Distance(view.Position, Hero.SpawnedObject!.Transform.Position), 3, 7);
    }
}
