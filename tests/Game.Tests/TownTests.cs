/*
 * Plays the town and the places beyond its gates with simulated keys, mouse, finger and gamepad,
 * and checks where the player and the camera end up, who begins to talk, and what a saved journey
 * keeps. A typical test creates a Played, puts the player or the camera into a certain situation,
 * gives some input, and lets time pass before it looks at the result. Input takes effect only in
 * frames that pass, which is why Hold, Click, Take and CountCuts combine each press with some
 * waiting. The results are read from global state such as Tarv, World.Current, Scenes and
 * EngineLog, so they always concern the scene that is active at that moment.
 */
using System;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using TarvFramework.UI;
using Xunit;

namespace Game.Tests;

public class TownTests
{
    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    /// <summary>
    /// Looked up at each use instead of being stored, because gates and restarts change the scene,
    /// and the player's object with it.
    /// </summary>
    private static Transform Body => Hero.SpawnedObject!.Transform;

    private static int Sword => Hero.Equipment[(int)EquipmentPartID.Sword].Equipment!.ID;

    /// <summary>
    /// The pause at the end lets the release take effect before the caller reads a position.
    /// </summary>
    private static void Hold(Played town, Key key, float seconds)
    {
        World.Current.Press(key);
        town.Pass(seconds);
        World.Current.Release(key);
        town.Pass(0.2f);
    }

    [Fact]
    public void KeysAndClicksMoveThePlayerAndKeysComeFirst()
    {
        using var town = new Played("Town");
        var start = Body.Position;
        Hold(town, Key.W, 1);
        // One second of walking covers between 2.5 and 5 m along Z, the direction in which W leads
        // at the start.
        Assert.InRange(Body.Position.Z - start.Z, 2.5f, 5);

        Click(town, new(640, 400));
        town.Pass(0.5f);
        var onTheWay = Body.Position;
        Assert.True(onTheWay.Z > start.Z + 4);
        // The key interrupts the walk that the click began. The second that follows would reveal a
        // walk that resumes after the release, since the player would then get further north
        // again.
        Hold(town, Key.Down, 0.5f);
        town.Pass(1);
        Assert.True(Body.Position.Z < onTheWay.Z);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheMugwortIsInNobodysWayAndCanStillBePicked(bool byClick)
    {
        using var town = new Played("Town");
        town.Pass(1);
        // This one grows on the open square.
        var plant = World.Current.Objects.Last(static thing => thing.Name == "Mugwort").Transform;
        // The walk begins 1.5 m before the plant and must end more than 0.5 m behind it. A plant
        // that blocks the way would stop the player, and one that is picked by mere touch would
        // already be in the inventory.
        Body.Position = plant.Position - 1.5f * Vector3.UnitZ;
        town.Pass(0.5f);
        Hold(town, Key.W, 0.8f);
        Assert.True(Body.Position.Z > plant.Position.Z + 0.5f, $"The player stands at {Body.Position}.");
        Assert.Equal(0, Hero.Inventory.Items.GetCount((int)ItemID.Mugwort));
        // A click must work from 2.5 m away, since it also leads the player to the plant. The key
        // is pressed within reach, at 0.7 m.
        Body.Position = plant.Position - (byClick ? 2.5f : 0.7f) * Vector3.UnitZ;
        town.Pass(1);
        if (byClick)
        {
            // Aims 0.3 m above the ground, at the plant itself and not at the earth under it.
            var seen = Camera.Main!.WorldToScreen(plant.Position + 0.3f * Vector3.UnitY);
            Click(town, new(seen.X, seen.Y));
        }
        else
            town.Press(Key.Return);
        town.Pass(2);
        Assert.Equal(1, Hero.Inventory.Items.GetCount((int)ItemID.Mugwort));
        Assert.False(plant.IsAlive());
    }

    /// <summary>The finger comes down where a mouse click would send the player to another place.</summary>
    [Fact]
    public void ASingleFingerTurnsTheViewWithADragAndWalksWithATap()
    {
        using var town = new Played("Town");
        town.Pass(1);
        var (start, view) = (Body.Position, Camera.Main!.Transform);
        var ahead = view.EulerAngles.Y;
        World.Current.UsesFinger = true;
        World.Current.Touch(0, new(640, 400));
        town.Pass(0.2f);
        // Thirteen touches, 20 pixels and 0.02 s apart, make a drag of 240 pixels to the left.
        for (var x = 640; x >= 400; x -= 20, town.Pass(0.02f))
            World.Current.Touch(0, new(x, 400));
        World.Current.Lift(0);
        town.Pass(1);
        // DeltaAngle gives the shorter way around the circle, so a turn across 0° is measured
        // correctly: from 350° to 40° it is 50°, not 310°.
        Assert.InRange(MathF.Abs(Maths.DeltaAngle(ahead, view.EulerAngles.Y)), 40, 80);
        Assert.InRange(Vector3.Distance(start, Body.Position), 0, 0.1f);

        // The same place as before, but without a drag: now the touch has to make the player walk.
        Click(town, new(640, 400));
        town.Pass(1);
        Assert.True(Vector3.Distance(start, Body.Position) > 1);
        // The name of the key in the prompts follows the device: a finger makes it "Tap", and
        // without the finger it is "Enter" again.
        Assert.Equal("Tap", Tarv.Game.Variables.GetString(GameVariables.UseKey));
        World.Current.UsesFinger = false;
        town.Pass(0.1f);
        Assert.Equal("Enter", Tarv.Game.Variables.GetString(GameVariables.UseKey));
    }

    [Fact]
    public void ThePlayerWalksToADistantPersonUnlessAKeyIsPressed()
    {
        using var town = new Played("Town");
        town.Pass(1);
        var porter = town.Find("Porter").Get<EventInteraction>()!;
        porter.Interact();
        town.Pass(1.5f);
        // The controls are already taken while the player is still on his way, before any talk has
        // started.
        Assert.Equal((false, true), (Tarv.Control.CanInteract, Body.Position.Z > 2));
        // A key breaks off the walk: the controls come back and no talk begins. The second attempt
        // is left alone for 8 s, long enough for the whole way.
        Hold(town, Key.S, 0.3f);
        town.Pass(0.2f);
        Assert.Equal((true, false), (Tarv.Control.CanInteract, porter.EventStarted));
        porter.Interact();
        town.Pass(8);
        Assert.True(porter.EventStarted);
    }

    /// <summary>A click that narrowly misses the merchant still selects him, but a click on the road beside him doesn't.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(32, true)]
    [InlineData(-32, true)]
    [InlineData(-62, false)]   // the road beside him
    [InlineData(150, false)]
    public void AClickRightBesideAPersonIsMeantForThem(int pixels, bool isMeant)
    {
        using var town = new Played("Town");
        town.Pass(1);
        var merchant = town.Find("Merchant");
        Assert.Equal(("Merchant", 1), (town.Text("Place UI/who answers"), town.Find("who answers").Get<CanvasBranch>()!.Opacity));
        var seen = Camera.Main!.WorldToScreen(merchant.Transform.Position + new Vector3(0, 1, 0));
        // The offset is in pixels to the side of a point 1 m above the merchant's feet. An offset
        // of 32 pixels to either side still selects him, but 62 pixels to the left no longer do.
        var place = new Vector2(seen.X + pixels, seen.Y);
        World.Current.Move(place);
        town.Pass(0.1f);
        // The cursor has a picture only over something that can be used. The click below must
        // agree with it, so that the player is never promised something else than what happens.
        Assert.Equal(isMeant, World.Current.Cursor.Picture != null);
        Click(town, place);
        town.Pass(4);
        Assert.Equal(isMeant, merchant.Get<EventInteraction>()!.EventStarted);
    }

    /// <summary>The name disappears when the player is too far away. A click where it was is then meant for the road.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AClickOnTheNameAboveAPersonIsMeantForThem(bool isShown)
    {
        using var town = new Played("Town");
        town.Pass(1);
        // Far enough from the merchant for his name to fade out completely within the next two
        // seconds.
        if (!isShown)
            Body.Position = new(0, 0, -4.7f);
        town.Pass(2);
        Assert.Equal(isShown ? 1 : 0, town.Find("Place UI/who answers").Get<CanvasBranch>()!.Opacity);
        // The hidden name still has its place on the screen, so both cases click where it is or
        // would be.
        var place = town.Middle("Place UI/who answers");
        World.Current.Move(place);
        town.Pass(0.1f);
        Assert.Equal(isShown, World.Current.Cursor.Picture != null);
        Click(town, place);
        town.Pass(4);
        Assert.Equal(isShown, town.Find("Merchant").Get<EventInteraction>()!.EventStarted);
    }

    /// <summary>A finger that comes down on the name may only want to turn the view.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(240, false)]
    public void AFingerOnTheNameAboveAPersonTalksWithATapAndTurnsTheViewWithADrag(int pixels, bool isMeant)
    {
        using var town = new Played("Town");
        town.Pass(3);
        var place = town.Middle("Place UI/who answers");
        World.Current.UsesFinger = true;
        // With 0 pixels the loop runs once, which makes a tap. With 240 it runs 13 times and makes
        // a drag to the left.
        for (var x = 0; x <= pixels; x += 20, town.Pass(0.02f))
            World.Current.Touch(0, place with { X = place.X - x });
        World.Current.Lift(0);
        town.Pass(4);
        Assert.Equal(isMeant, town.Find("Merchant").Get<EventInteraction>()!.EventStarted);
    }

    /// <summary>Somebody who turns the view, or is late in releasing the mouse button, can let go anywhere.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ADragThatEndsOnAPersonIsNotMeantForThem(bool isFinger)
    {
        using var town = new Played("Town");
        town.Pass(1);
        var merchant = town.Find("Merchant");
        World.Current.UsesFinger = isFinger;
        for (var x = 200; x >= 0; x -= 20, town.Pass(0.02f))
        {
            // Calculated anew for each touch, because a finger's drag turns the view and so moves
            // the merchant on the screen. The last touch, with x = 0, must lie exactly on him.
            var seen = Camera.Main!.WorldToScreen(merchant.Get<Collider>()!.Bounds.Center);
            World.Current.Touch(0, new(seen.X - x, seen.Y));
        }
        World.Current.Lift(0);
        town.Pass(4);
        Assert.False(merchant.Get<EventInteraction>()!.EventStarted);
    }

    /// <summary>Before the conversation, the player walks around the person to a place where the camera can show them both.</summary>
    [Theory]
    [InlineData("Merchant", 3, 5.9f)]
    [InlineData("Porter", 4.3f, 18)]
    [InlineData("Monk", 13.6f, 26.8f)]
    [InlineData("Guest", 13, 31.2f)]
    public void AConversationCanBeginFromBesideOrBehindAPerson(string name, float x, float z)
    {
        using var town = new Played("Town");
        Body.Position = new(x, 0, z);
        town.Pass(0.2f);
        town.Find(name).Get<EventInteraction>()!.Interact();
        town.Pass(3);
        Assert.True(Tarv.Control.InEvent);
        // Each person has a marker named "Before the ..." where the player has to stand during the
        // talk. He must have reached it to within 0.2 m after three seconds.
        Assert.InRange(Vector3.Distance(Body.Position, town.Find($"Before the {name}").Transform.Position), 0, 0.2f);
    }

    /// <summary>The prompt for talking to a person appears where the place's name would be.</summary>
    [Fact]
    public void ThePlacesLargeNameIsHiddenNearAPerson()
    {
        using var town = new Played("Town");
        var name = town.Find("opening");
        Body.Position = new(3, 0, 3.3f);
        // The prompt is for a person in front of the player, so standing near the merchant isn't
        // enough: the player has to face him.
        Body.LookAt(town.Find("Merchant").Transform.Position);
        town.Pass(0.7f);
        Assert.False(name.Active);
    }

    /// <summary>A cart with shafts stands on the direct path to the porter.</summary>
    [Fact]
    public void ThePlayerWalksAroundObstacles()
    {
        using var town = new Played("Town");
        Body.Position = new(3.4f, 0, 12);
        town.Pass(0.5f);
        town.Find("Porter").Get<EventInteraction>()!.Interact();
        town.Pass(4);
        Assert.True(town.Find("Porter").Get<EventInteraction>()!.EventStarted, $"The player stands at {Body.Position}.");
    }

    [Fact]
    public void APersonCanBeAddressedAgainFromOneStepBack()
    {
        using var town = new Played("Town");
        var innkeeper = town.Find("Innkeeper").Get<EventInteraction>()!;
        // The second round is the real test: it begins after a finished talk, 1.7 m from the
        // innkeeper.
        for (var talk = 0; talk < 2; talk++)
        {
            Body.Position = innkeeper.Transform.Position - new Vector3(0, 0, 1.7f);
            town.Pass(0.5f);
            innkeeper.Interact();
            town.Pass(1.5f);
            Assert.True(innkeeper.EventStarted, $"talk {talk}: {Body.Position}");
            // Escape and Enter together get past whatever the talk shows. The loop ends as soon as
            // the controls are back, since one more Enter would address the innkeeper again.
            for (var press = 0; press < 4 && !Tarv.Control.CanInteract; press++)
            {
                town.Press(Key.Escape);
                town.Press(Key.Return);
                town.Pass(1);
            }
        }
    }

    /// <summary>The camera stands outside the invisible border of the place. The border must not catch the click.</summary>
    [Fact]
    public void AClickAtTheEdgeOfAPlaceLeadsBackIntoIt()
    {
        using var town = new Played("Town");
        // Close to the southern border, with the camera behind the player and so beyond it.
        Body.Position = new(0, 0, -4.7f);
        town.Pass(2);
        Click(town, new(700, 330));
        town.Pass(2);
        Assert.True(Body.Position.Z > -3, $"The player stands at {Body.Position}.");
    }

    /// <summary>
    /// The pointer moves first, so that the press already happens at the new place. Time passes
    /// after the press and after the release, so that the game notices both. While UsesFinger is
    /// set, the same steps count as a tap.
    /// </summary>
    private static void Click(Played town, Vector2 at)
    {
        World.Current.Move(at);
        World.Current.PressMouse(0);
        town.Pass(0.05f);
        World.Current.ReleaseMouse(0);
        town.Pass(0.05f);
    }

    [Fact]
    public void AGamepadIsEnoughToWalkAndToOpenAChest()
    {
        using var town = new Played("Town");
        var (chest, start) = (town.Find("Chest"), Body.Position);
        // Puts the chest straight ahead, so that pushing the stick forward for 0.7 s brings the
        // player near it.
        chest.Transform.Position = start + new Vector3(0, 0, 4);
        World.Current.Push("Vertical", 1);
        town.Pass(0.7f);
        World.Current.Push("Vertical", 0);
        town.Pass(0.3f);
        // One press opens the chest and the other takes its contents.
        for (var press = 0; press < 2; press++)
        {
            World.Current.Press("Submit");
            town.Pass(0.05f);
            World.Current.Release("Submit");
            town.Pass(1.5f);
        }
        Assert.False(chest.Get<ItemCollector>()!.HasItems());
    }

    [Fact]
    public void AnEmptiedChestIsSilentWhenThePlayerComesBack()
    {
        using var town = new Played("Town");
        // Empties the box in the saved state of the scene, then loads the scene again, as if the
        // player had taken everything and come back.
        Tarv.Game.Scene.SetItemBox("town-chest", []);
        Scenes.Load("Town");
        town.Pass(0.3f);
        var lid = town.Find("Lid");
        // The lid must be open from the beginning, turned by more than 10°, without the sound of
        // opening.
        Assert.Equal((true, false), (lid.Transform.LocalEulerAngles.X > 10, lid.Get<SoundSource>()!.IsPlaying));
    }

    [Fact]
    public void AClickOnAChestLeadsThereAndOpensIt()
    {
        using var town = new Played("Town");
        var chest = town.Find("Chest");
        chest.Transform.Position = Body.Position + new Vector3(1.2f, 0, 6);
        town.Pass(0.2f);
        var seen = Camera.Main!.WorldToScreen(chest.Transform.Position + new Vector3(0, 0.3f, 0));
        Click(town, new(seen.X, seen.Y));
        // Waits in small steps, for at most 60 × 0.05 = 3 s, because the sound of the lid has to
        // be caught while it is playing.
        for (var i = 0; i < 60 && !chest.Get<ItemCollector>()!.EventStarted; i++)
            town.Pass(0.05f);
        town.Pass(0.05f);
        Assert.True(town.Find("Lid").Get<SoundSource>()!.IsPlaying);
        town.Pass(1);
        // Near enough to reach into the chest, but not inside it.
        Assert.InRange(Vector3.Distance(Body.Position, chest.Transform.Position), 0.5f, 2);
        town.Press(Key.Escape);
        town.Pass(1);
        // Escape may only close the chest. It must neither leave the town nor keep the controls
        // locked.
        Assert.Equal(("Town", true), (Scenes.Active.Name, Tarv.Control.CanInteract));
    }

    /// <summary>
    /// The stone figure stands inside a shelter. A player who stands beside the chest can't walk any
    /// closer to the figure, but a click on it must work.
    /// </summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1)]
    [InlineData(1.6f)]
    public void AClickOnTheStoneFigureWorksFromBesideTheChest(float height)
    {
        using var town = new Played("Town");
        // Waits until the texts at the beginning of the journey have disappeared, since they cover the figure.
        town.Pass(14);
        Body.Position = new(14.8f, 0.1f, 18.8f);
        // The target gets the player's own height, so that the body turns without tilting.
        Body.LookAt(town.Find("Chest").Transform.Position with { Y = Body.Position.Y });
        town.Pass(1.5f);
        var figure = town.Find("Save Point");
        var seen = Camera.Main!.WorldToScreen(figure.Transform.Position + new Vector3(0, height, 0));
        Click(town, new(seen.X, seen.Y));
        town.Pass(2);
        Assert.True(figure.Get<SavePoint>()!.EventStarted);
    }

    [Fact]
    public void AHouseBehindThePlayerFadesAndAppearsFaintlyWhenHePushesAgainstIt()
    {
        using var town = new Played("Town");
        // The player and the camera look along negative X, with a house right behind them.
        Body.SetPlace(new(2, 0, 8), Maths.AngleAxis(270, Vector3.UnitY));
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = 270;
        town.Pass(1.5f);
        // A house that is faded out is moved to a layer of its own, which is how the test finds
        // it. First throws if no house has faded.
        var house = World.Current.Find("Place")!.Transform.Children.First(static one => one.WorldObject.Layer == Wanderer.FadedLayer);
        float Opacity() => house.WorldObject.InChildren<MeshRenderer>()!.Material!.MainColor.A;
        Assert.Equal(0, Opacity());
        // S leads backwards, into the invisible house, which must then show itself at an opacity
        // between 0.2 and 0.5. The camera keeps its direction meanwhile, and the house vanishes
        // again after the release.
        World.Current.Press(Key.S);
        town.Pass(1.5f);
        Assert.InRange(Opacity(), 0.2f, 0.5f);
        Assert.InRange(Camera.Main.Transform.EulerAngles.Y, 269, 271);
        World.Current.Release(Key.S);
        town.Pass(0.7f);
        Assert.Equal(0, Opacity());
    }

    /// <summary>The cat used to hang in the air where the inn's step had been.</summary>
    [Fact]
    public void TheCatFadesWithTheInn()
    {
        using var town = new Played("Town");
        Body.SetPlace(new(1, 0, 26.9f), Maths.AngleAxis(90, Vector3.UnitY));
        var cat = town.Find("Place/place-cat").InChildren<MeshRenderer>()!;
        // The cat must be opaque before the camera turns; otherwise the zero at the end would
        // prove nothing.
        Assert.Equal(1, cat.Material!.MainColor.A);
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = 90;
        town.Pass(1.5f);
        Assert.Equal(0, cat.Material!.MainColor.A);
    }

    /// <summary>
    /// The cases: the player stands with his back to the houses on the left; with his back to those on the right; at an
    /// angle to those on the right; in the middle of the street.
    /// </summary>
    [Theory]
    [InlineData(-3.2f, 90)]
    [InlineData(3.3f, 270)]
    [InlineData(3.6f, 300)]
    [InlineData(0, 0)]
    public void APlayerInFrontOfAWallIsVisibleButDoesNotFillTheScreen(float x, float turn)
    {
        using var town = new Played("Town");
        Body.Position = new(x, 0, 8);
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = turn;
        town.Pass(2);
        var view = World.Current.Drawing.Views[0];
        // Projects a point 1.6 m above the feet. Divided by W, X and Y run from -1 to 1 across the
        // screen, so 0.95 leaves a narrow margin at the edges.
        var head = Vector4.Transform(new Vector4(Body.Position + new Vector3(0, 1.6f, 0), 1), view.View * view.Projection);
        Assert.InRange(head.X / head.W, -0.95f, 0.95f);
        Assert.InRange(head.Y / head.W, -0.95f, 0.95f);
        // W is the distance in front of the camera. A distance of 1.2 m is accepted if the head is
        // well to the side, say at 0.5, but not at 0.1, near the middle.
        Assert.True(head.W > 1.5f || MathF.Abs(head.X / head.W) > 0.4f, $"The player fills the screen at a distance of {head.W} m.");
        // Nothing that the camera collides with may stand between the head and the camera. The bit
        // of the faded layer is removed from the mask, because the player can be seen through
        // those houses.
        Assert.False(Physics.CastLine(Body.Position + new Vector3(0, 1.6f, 0), view.Position, out _, Camera.Main.WorldObject.Get<CollisionCamera>()!.layerMask & ~(1 << Wanderer.FadedLayer)));
    }

    /// <summary>
    /// After a conversation with the guest, a pillar of the shrine's gate used to stand between the camera and the player.
    /// </summary>
    [Theory]
    [InlineData("Merchant")]
    [InlineData("Innkeeper")]
    [InlineData("Porter")]
    [InlineData("Child")]
    [InlineData("Monk")]
    [InlineData("Guest")]
    public void ThePlayerIsVisibleAfterAConversation(string host)
    {
        using var town = new Played("Town");
        var talker = town.Find(host).Transform;
        // Stands the player where he would be after talking, 1.35 m in front of the person. The
        // camera then has two seconds to find its place.
        Body.Position = talker.Position + talker.Forward * 1.35f;
        town.Pass(2);
        // The shifts come before the "or", so the mask holds both layers and is then inverted: the
        // line can hit everything except the player and faded houses.
        Assert.False(Physics.CastLine(World.Current.Drawing.Views[0].Position, Body.Position + new Vector3(0, 1.2f, 0), out _, ~(1 << Body.WorldObject.Layer | 1 << Wanderer.FadedLayer)));
    }

    /// <summary>Before the talk, the camera stands inside the house behind the merchant.</summary>
    [Fact]
    public void ATalkBeginsAndEndsWithASingleCutAndBringsTheOldViewBack()
    {
        using var town = new Played("Town");
        var merchant = town.Find("Merchant").Transform;
        Body.SetPlace(merchant.Position + merchant.Forward * 1.35f, Maths.AngleAxis(90, Vector3.UnitY));
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = 90;
        town.Pass(2);
        var before = World.Current.Drawing.Views[0].Position;
        // Enter begins the talk, and the view may jump only once on the way into it.
        Assert.Equal(1, CountCuts(town, Key.Return, 1.5f));
        Assert.True(Tarv.Control.InEvent);
        // Shows the whole text, goes on to the questions, and chooses the last one, which ends the talk.
        Key[] keys = [Key.Return, Key.Return, Key.Up, Key.Return];
        // The sum over all four keys has to be 1, for the cut back at the end. InEvent is read
        // after the sum, when the last key has already had its effect.
        Assert.Equal((1, false), (keys.Sum(key => CountCuts(town, key, 1.2f)), Tarv.Control.InEvent));
        Assert.InRange(Vector3.Distance(before, World.Current.Drawing.Views[0].Position), 0, 1);
    }

    /// <summary>Presses a key, and returns how often the view changes suddenly within the given number of seconds.</summary>
    private static int CountCuts(Played town, Key key, float seconds)
    {
        var (cuts, eye) = (0, World.Current.Drawing.Views[0].Position);
        World.Current.Press(key);
        for (var time = 0f; time < seconds; time += 0.05f)
        {
            town.Pass(0.05f);
            World.Current.Release(key);
            // A cut is a movement of more than 1 m within 0.05 s. The eye is updated after each
            // step, so a slow flight of the camera over several metres doesn't add up to one.
            cuts += Vector3.Distance(eye, World.Current.Drawing.Views[0].Position) > 1 ? 1 : 0;
            eye = World.Current.Drawing.Views[0].Position;
        }
        return cuts;
    }

    /// <summary>The player eats by pressing R or by clicking on the slot.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FoodInTheSlotIsEatenOnlyIfHealthIsMissing(bool byMouse)
    {
        using var town = new Played("Town");
        town.Pass(1);
        var hero = Tarv.Game.ActiveGroup.Leader!;
        var health = hero.Status[(int)StatusValueID.Health];
        void Eat()
        {
            // The slot's place is a fraction of the screen's size, so the click hits it at other
            // resolutions too.
            if (byMouse)
                Click(town, new(World.Current.Width * 0.9f, World.Current.Height * 0.07f));
            else
                town.Press(Key.R);
            town.Pass(1);
        }
        hero.Inventory.Add(new ItemShortcut((int)ItemID.RiceBall, 2));
        town.Pass(1);
        Eat();
        // With full health, both rice balls must still be there, and a message has to say why.
        Assert.Equal((2, "You are not hurt."), (hero.Inventory.GetItem((int)ItemID.RiceBall)!.Quantity, Notice()));
        health.AddValue(-50, checkLevelUp: true);
        town.Pass(0.2f);
        Eat();
        // Once health is missing, one rice ball is used up and health reads 80. The earlier
        // message must be gone, and no new one may appear.
        Assert.Equal((80, 1, null), (health.GetValue(), hero.Inventory.GetItem((int)ItemID.RiceBall)!.Quantity, Notice()));
        // Null if nothing is shown in front, or if the first box there holds no dialogue.
        static string? Notice() => Tarv.GUI.GetBoxes((int)GUILayerID.Front).Select(static box => (box.Content as DialogueContent)?.Text).FirstOrDefault();
    }

    /// <summary>Texts name the buttons of the device that the player is using.</summary>
    [Fact]
    public void PromptsNameTheGamepadsButtonsWhichWorkLikeTheKeys()
    {
        using var town = new Played("Town");
        Hero.Inventory.Add(new ItemShortcut((int)ItemID.RiceBall, 2));
        Hero.Inventory.Weapons.Add(new EquipShortcut(EquipSet.Weapon, (int)WeaponID.NightRain, 1, 1));
        // The food would be refused at full health, and the button would seem not to work.
        Hero.Status[(int)StatusValueID.Health].AddValue(-50, checkLevelUp: true);
        town.Pass(1);
        Assert.Equal("Enter   Talk", Prompt);
        (World.Current.Pad, var before) = ("Xbox Wireless Controller", Camera.Main!.Transform.EulerAngles.Y);
        // Pushing the right stick turns the view, here by 20° to 80° in half a second. Using the
        // pad also makes the prompts name its buttons.
        World.Current.Push("Look X", 1);
        town.Pass(0.5f);
        World.Current.Push("Look X", 0);
        Assert.InRange(Camera.Main!.Transform.EulerAngles.Y - before, 20, 80);
        Assert.Equal("A   Talk", Prompt);

        foreach (var button in new[] { "Pad Left", "Pad Up" })
        {
            World.Current.Press(button);
            town.Pass(0.1f);
            World.Current.Release(button);
            town.Pass(0.5f);
        }
        // Between them, the two buttons have eaten one of the two rice balls and drawn the other
        // sword.
        Assert.Equal((1, (int)WeaponID.NightRain), (Hero.Inventory.Items.GetCount((int)ItemID.RiceBall), Sword));
    }

    /// <summary>
    /// Takes the text from the settings of the prompt and fills in the names of the current device,
    /// so it works whether or not the prompt is on the screen.
    /// </summary>
    private static string Prompt =>
        TextHelper.ReplaceSpecials(((InteractionHUDSetting)Tarv.HUDs.Get((int)HUDID.Talk).settings).element[0].GetText(interaction: null));

    /// <summary>
    /// Null means that no gamepad is connected, so the keyboard's key is named. Otherwise the name
    /// that the device reports decides which sign belongs to its lower button.
    /// </summary>
    [Theory]
    [InlineData(null, "Enter")]
    [InlineData("Microsoft X-Box 360 pad", "A")]
    [InlineData("Wireless Controller", "×")]
    [InlineData("Nintendo Switch Pro Controller", "B")]
    public void TheLowerButtonHasTheNameThatIsPrintedOnIt(string? pad, string name) => Assert.Equal(name, Prompts.NamesFor(pad).Use);

    [Fact]
    public void ProvisionsCannotBeEatenOutsideTheJourney()
    {
        using var game = new Played("Town");
        Hero.Inventory.Add(new ItemShortcut((int)ItemID.RiceBall, 1));
        // Health is missing, so only the place can be the reason why nothing is eaten.
        Hero.Status[(int)StatusValueID.Health].AddValue(-50, checkLevelUp: true);
        Scenes.Load("LevelMenu");
        game.Pass(1);
        game.Press(Key.R);
        game.Pass(1);
        Assert.Equal(1, Hero.Inventory.Items.GetCount((int)ItemID.RiceBall));
    }

    [Fact]
    public void AFrameInTheTownAllocatesNothing()
    {
        using var town = new Played("Town");
        // Lets everything settle that allocates only at the beginning.
        town.Pass(5);
        // People's steps are heard all the time, and each new sound allocates memory.
        foreach (var walker in World.Current.FindAll<Footsteps>())
            walker.steps = [];
        foreach (var ground in World.Current.FindAll<Underfoot>())
            ground.steps = [];
        var frames = new long[60];
        // The lambda is static and captures nothing, so the measurement doesn't add an allocation
        // of its own.
        for (var i = 0; i < frames.Length; i++)
            frames[i] = Allocated.By(static () => World.Current.Step(1 / 60f));
        Array.Sort(frames);
        // After sorting, a zero at index 45 means that at least 46 of the 60 frames allocated
        // nothing. The other 14 may contain rare events that do.
        Assert.Equal(0, frames[45]);
    }

    /// <summary>
    /// The game can end without warning, for example by a crash in the next duel. Even then, the
    /// player must not lose the choice of a sword.
    /// </summary>
    [Fact]
    public void TheChosenSwordIsSavedAtOnce()
    {
        using var town = new Played("Town");
        // Opens the chest directly, without walking there.
        town.Find("Chest").Get<ItemCollector>()!.StartEvent(Body.WorldObject);
        town.Pass(1);
        Take(town, 1);
        town.Pass(0.5f);
        town.Press(Key.X);
        town.Pass(0.2f);
        // Nothing has been saved by hand since X exchanged the swords 0.2 s ago, so the choice can
        // survive the restart only if the exchange itself saved it.
        town.Restart("Town");
        town.Pass(2);
        Assert.Equal((int)WeaponID.NightRain, Sword);
    }

    [Fact]
    public void AJourneyContinuesWhereItWasSaved()
    {
        using var town = new Played("Town");
        town.Find("Chest").Get<ItemCollector>()!.StartEvent(Body.WorldObject);
        town.Pass(1);
        Take(town, 1);
        // Taking the sword from the chest only puts it into the inventory. The father's sword
        // stays in the hand until X is pressed.
        Assert.Equal((30, 1, (int)WeaponID.FathersKatana),
            (Hero.Inventory.GetMoney((int)CurrencyID.Mon), Hero.Inventory.Weapons.GetCount((int)WeaponID.NightRain), Sword));
        town.Press(Key.X);
        town.Pass(0.2f);
        Assert.Equal((int)WeaponID.NightRain, Sword);
        // The body is a skinned mesh, so the only other visible mesh must be the new sword. A
        // second one would mean that the old sword is still shown.
        Assert.Equal("weapon-katana-black", Assert.Single(Body.WorldObject.AllInChildren<MeshRenderer>(), part => part.Enabled && part is not SkinnedRenderer).WorldObject.Name);

        var place = new Vector3(12.5f, 0, 21);
        // A place away from the town's start, so that the position after the restart can only come
        // from the saved game.
        Body.Position = place;
        town.Find("Save Point").Get<SavePoint>()!.StartEvent(Body.WorldObject);
        town.Pass(1);
        // The player chooses to save, picks the first slot, confirms the choice, and closes the message about the saved game.
        Take(town, 4);
        Assert.True(Tarv.Control.CanInteract);

        town.Restart("Town");
        town.Pass(4);
        Assert.True(Vector3.Distance(place, Body.Position) < 0.3f, $"The player stands at {Body.Position}.");
        // The chest must stay empty as well, or its contents could be taken again after each
        // restart.
        Assert.Equal(((int)WeaponID.NightRain, false), (Sword, town.Find("Chest").Get<ItemCollector>()!.HasItems()));
        // Loading must not leave a second controller behind, which would obey the same keys. The
        // walk below shows that the one that remains is connected to the player.
        Assert.Single(World.Current.FindAll<MousePlayerController>());
        Hold(town, Key.W, 0.5f);
        Assert.True(Vector3.Distance(place, Body.Position) > 1);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>Without the variable that marks a journey, the game used to load the town again and again.</summary>
    [Fact]
    public void AJourneyContinuesEvenIfItsSavedVariableIsLost()
    {
        using var town = new Played("Town");
        // An unusual amount, by which the loaded game can be recognized.
        Hero.Inventory.SetMoney((int)CurrencyID.Mon, 77);
        Tarv.Game.Variables.Remove("journey");
        // The variable is already gone when the game is saved, so the saved game lacks it too.
        // Loading is tried only if saving succeeded.
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        town.Pass(4);
        Assert.Equal((true, true, 77), (Journey.IsRunning, Tarv.Control.CanInteract, Hero.Inventory.GetMoney((int)CurrencyID.Mon)));
    }

    [Fact]
    public void TheGateLeadsIntoTheYardAndBack()
    {
        using var town = new Played("Town");
        // The second gate is looked up only after the first has led into the yard, because each
        // gate belongs to the scene that is active then.
        foreach (var (gate, scene) in new[] { ("Yard Gate", "Yard"), ("Town Gate", "Town") })
        {
            var way = town.Find(gate).Transform;
            // Puts the player on the ground inside the gate, which must be enough to be led
            // through it.
            Body.SetPlace(way.Position with { Y = 0 }, way.Rotation);
            town.Pass(3);
            Assert.Equal((scene, true), (Scenes.Active.Name, Tarv.Control.CanInteract));
            Assert.NotNull(Body.WorldObject.Get<MousePlayerController>());
            // The player's object in the new scene needs its controller and all four sounds of
            // steps, not just its figure.
            Assert.Equal(4, Body.WorldObject.Get<Footsteps>()!.steps.Length);
        }
        // Who comes back from the yard must arrive at its gate, not where a journey begins.
        Assert.True(Vector3.Distance(town.Find("Yard Gate Start").Transform.Position, Body.Position) < 1);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>Each house, cart and gate used to push the player a little aside, until one of them blocked the path.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-3)]
    [InlineData(1.5f)]
    public void HoldingOneKeyLeadsFromTheFirstHouseToTheNorthGate(float x)
    {
        using var town = new Played("Town");
        Body.Position = new(x, 0, -0.5f);
        World.Current.Press(Key.W);
        // Long enough to walk the whole street without stopping. A player who is caught on
        // something doesn't reach the meadow in time.
        town.Pass(22);
        World.Current.Release(Key.W);
        Assert.Equal("Meadow", Scenes.Active.Name);
    }

    /// <summary>
    /// A player who walked along the houses used to be stopped by a stall, by a cart, and by the goods in front of the shops.
    /// </summary>
    /// <param name="way">The direction in which the player walks, in degrees.</param>
    [Theory]
    [InlineData(0, 2, -15)]
    [InlineData(6.5f, 34, 35)]
    public void APlayerWhoWalksDiagonallyIntoHousesSlidesAlongThem(float x, float z, float way)
    {
        using var town = new Played("Town");
        Body.Position = new(x, 0, z);
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = way;
        town.Pass(1);
        Hold(town, Key.W, 6);
        // W follows the camera, so at 35° a free walk of 15 m along Z would also lead about 10.5 m
        // to the side. The houses prevent that, so the player has to slide along them to get so
        // far.
        Assert.True(Body.Position.Z > z + 15, $"The player stands at {Body.Position}.");
    }

    [Fact]
    public void APlayerAtTheCornerBesideTheGateIsLedThroughIt()
    {
        using var town = new Played("Town");
        Body.Position = new(9, 0, 62);
        // Looks almost straight north, so that the player runs into the corner unless something
        // guides him to the opening.
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = 3;
        town.Pass(1);
        Hold(town, Key.W, 6);
        Assert.Equal("Meadow", Scenes.Active.Name);
    }

    [Fact]
    public void AClickIntoTheYardsGateLeadsThroughIt()
    {
        using var town = new Played("Town");
        Body.Position = new(3.5f, 0, 31);
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = 330;
        town.Pass(1.5f);
        // Aims at the ground in the gate, because a click there has to count as a way to walk.
        var seen = Camera.Main.WorldToScreen(town.Find("Yard Gate").Transform.Position with { Y = 0 });
        Click(town, new(seen.X, seen.Y));
        town.Pass(4);
        Assert.Equal("Yard", Scenes.Active.Name);
    }

    /// <summary>
    /// Behind a gate, the camera looks in another direction, so a held key used to lead the player straight back through the gate.
    /// </summary>
    [Theory]
    [InlineData("Yard")]
    [InlineData("Meadow")]
    public void HoldingAKeyBeyondAGateDoesNotLeadStraightBack(string place)
    {
        using var game = new Played(place);
        // Two metres inside the gate, at the height of the ground. Walking towards negative Z
        // leads through it.
        Body.Position = game.Find("Town Gate").Transform.Position with { Y = 0 } + 2 * Vector3.UnitZ;
        World.Current.Press(Key.Down);
        // The gate is reached early in these 8 s. The key stays down for the rest, in which it
        // must not move the player back.
        game.Pass(8);
        Assert.Equal("Town", Scenes.Active.Name);
        World.Current.Release(Key.Down);
        game.Pass(0.2f);
        var start = Body.Position;
        // After the release, a new press has to work normally, or the player would be stuck.
        Hold(game, Key.W, 0.5f);
        Assert.True(Vector3.Distance(start, Body.Position) > 1);
    }

    [Fact]
    public void AKeyPressedBeyondAGateWorksEvenIfItFollowsAHeldKeyWithoutAPause()
    {
        using var game = new Played("Yard");
        Body.Position = game.Find("Town Gate").Transform.Position with { Y = 0 } + 2 * Vector3.UnitZ;
        World.Current.Press(Key.S);
        game.Pass(4);
        var start = Body.Position;
        // W goes down before S comes up, so there is no frame without a key. The game has to
        // recognize the new key by itself instead of waiting until nothing is held.
        World.Current.Press(Key.W);
        World.Current.Release(Key.S);
        game.Pass(1);
        Assert.Equal("Town", Scenes.Active.Name);
        Assert.True(Vector3.Distance(start, Body.Position) > 1);
    }

    [Theory]
    [InlineData(Key.A)]
    [InlineData(Key.D)]
    public void AHeldKeyDoesNotTurnAnArrivingPlayer(Key key)
    {
        using var game = new Played("Yard");
        Body.Position = game.Find("Town Gate").Transform.Position with { Y = 0 } + 2 * Vector3.UnitZ;
        World.Current.Press(Key.S);
        // S brings the player to the gate. The other key then takes over and is still held when he
        // arrives in the town.
        game.Pass(0.6f);
        World.Current.Press(key);
        World.Current.Release(Key.S);
        game.Pass(3);
        Assert.Equal("Town", Scenes.Active.Name);
        // The player has to look where the starting point behind the gate looks, to within 0.1°.
        Assert.Equal(game.Find("Yard Gate Start").Transform.EulerAngles.Y, Body.EulerAngles.Y, 0.1f);
    }

    /// <summary>
    /// The player's object turns around within a single frame. The figure has to follow gradually: its
    /// hands and feet used to jump by half a metre.
    /// </summary>
    [Fact]
    public void ThePlayersFigureTurnsAroundSmoothly()
    {
        using var town = new Played("Town");
        var hand = Body.WorldObject.InChildren<StateAnimator>()!.Skeleton.BoneEnding("LeftHand")!;
        var (place, step) = (hand.Position, Vector3.Zero);
        // From W to S is a half turn, and from S to A a quarter turn.
        foreach (var key in new[] { Key.W, Key.S, Key.A })
        {
            World.Current.Press(key);
            for (var frame = 0; frame < 90; frame++)
            {
                // The key is held for 40 of the 90 frames, about 0.67 s. The rest shows the figure
                // coming to a stop.
                if (frame == 40)
                    World.Current.Release(key);
                World.Current.Step(1 / 60f);
                // Compares each movement of the hand with the one before, so speed alone doesn't
                // matter. A steady 0.05 m per frame gives 0, but a sudden jump of 0.5 m after it
                // gives 0.45 and fails.
                Assert.InRange((hand.Position - place - step).Length(), 0, 0.15f);
                step = hand.Position - place;
                place = hand.Position;
            }
        }
    }

    private static bool IsHinted => Tarv.GUI.GetBoxes((int)GUILayerID.Front).Any(static box =>
        box.Content is DialogueContent words && words.Text.Contains("P opens your journal", StringComparison.Ordinal));

    [Fact]
    public void TheFirstHintGivesWayToAConversationAndComesBackAfterIt()
    {
        using var town = new Played("Town");
        // The player already stands where the talk takes place, so it can begin without a walk.
        Body.Position = town.Find("Before the Merchant").Transform.Position;
        Until(true);
        var merchant = town.Find("Merchant").Get<EventInteraction>()!;
        merchant.Interact();
        town.Pass(2);
        Assert.Equal((true, false), (merchant.EventStarted, IsHinted));
        while (!Tarv.Control.CanInteract)
        {
            town.Press(Key.Escape);
            town.Press(Key.Return);
            town.Pass(0.5f);
        }
        // The hint has to come back after the talk, and then disappear on its own.
        Until(true);
        Until(false);

        void Until(bool isHinted)
        {
            // Checks twice a second, for at most 30 s, and stops as soon as the hint is in the
            // wanted state.
            for (var half = 0; half < 60 && IsHinted != isHinted; half++)
                town.Pass(0.5f);
            Assert.Equal(isHinted, IsHinted);
        }
    }

    /// <summary>Presses Enter several times, for example to take things from a chest.</summary>
    private static void Take(Played town, int answers)
    {
        for (var i = 0; i < answers; i++)
        {
            town.Press(Key.Return);
            // Each answer brings up the next box, which needs this second before it can take
            // another press.
            town.Pass(1);
        }
    }
}
