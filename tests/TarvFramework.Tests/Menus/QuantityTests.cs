/*
 * Checks the dialogue that asks for a quantity of an item: its limits, texts, keys, clicks and
 * callbacks. Start builds a world with one item and one box, and has to run before Offer, which
 * reads the active group of the running game. Offer packs a request into a QuantityData whose
 * callback is the test's owner. The dialogue changes data.quantity while it is open and reports to
 * the owner when it ends, so the tests read either the data or the owner's list.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Tests.Gui;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class QuantityTests
{
    /// <summary>Records the chosen quantities; −1 if the player has cancelled.</summary>
    private sealed class Owner : IQuantityCallback
    {
        public readonly List<int> Quantities = [];
        public Action? Next;

        public void QuantityCallback(IShortcut shortcut, int quantity, QuantitySelectionMode mode)
        {
            Quantities.Add(quantity);
            // Next is cleared before it is invoked, because the invoked action can open the
            // dialogue again. If it were still set, the answer to that second request would open a
            // third.
            var next = Next;
            Next = null;
            next?.Invoke();
        }
    }

    private readonly Owner owner = new();

    private static World Start(GUISystemType type = GUISystemType.LegacyGUI) => new Fighters
    {
        Items = () => [new("Potion")],
        More = project => project.With<MenuSettings>(settings => settings.guiSystemType = type)
            .With<GUIBoxesSettings>(section => section.data = [new("Quantity") { boxBounds = new(100, 50, 600, 400) }]),
    }.Start();

    private QuantityData Offer(int most, int held = 9, int price = 15) =>
        new(Make(Tarv.Game.ActiveGroup), inPause: false, owner, new ItemShortcut(0, held), most, availableQuantity: 4,
            currencyID: 0, availableCurrency: 100, price, QuantitySelectionMode.Buy, add: null, remove: null);

    private static void Pass(float seconds = 0.3f) => World.Current.Pass(seconds);

    private static void Press(Key key) => World.Current.Tap(key);

    /// <summary>
    /// With loop, a step past one end lands on the other end and the excess is dropped: 9 + 5 with
    /// a limit of 10 gives 1, not 4. Without loop the same step stops at 10. With a limit of 0 the
    /// quantity stays 0 instead of rising to the usual minimum of 1.
    /// </summary>
    [Theory]
    [InlineData(10, 1, -1, true, 10)]
    [InlineData(10, 1, -1, false, 1)]
    [InlineData(10, 9, 5, true, 1)]
    [InlineData(10, 9, 5, false, 10)]
    [InlineData(0, 0, 1, true, 0)]
    [InlineData(0, 0, -1, false, 0)]
    public void TheQuantityStaysWithinItsLimits(int most, int quantity, int change, bool loop, int expected)
    {
        using var world = Start();
        var data = Offer(most);
        data.quantity = quantity;
        var dialogue = new QuantitySelection();
        dialogue.Show(data);
        dialogue.ChangeQuantity(change, loop);
        Assert.Equal(expected, data.quantity);
    }

    [Fact]
    public void TheTextsShowWhatIsLeft()
    {
        using var world = Start();
        var data = Offer(9);
        data.quantity = 3;
        var dialogue = new QuantitySelection
        {
            useTitle = true, title = ["Buy %n"], topMessage = ["%n: %p, %t, %ms, %ma, %m"], quantityMessage = ["% of %m"], bottomMessage = ["%qs, %qa, %q"],
        };
        dialogue.Show(data);
        // At quantity 3 and price 15 the total is 45, so the money texts are 100 − 45 = 55 and 100
        // + 45 = 145. The quantity 4 from Offer gives 4 − 3 = 1 and 4 + 3 = 7 in the same way.
        Assert.Equal(("Buy Potion", "Potion: 15, 45, 55, 145, 100", "3 of 9", "1, 7, 4"), dialogue.GetMessage());
        dialogue.quantityMessage = ["some"];
        Assert.Equal("3", dialogue.GetMessage().Quantity);
    }

    /// <summary>
    /// The up and down keys change the quantity by ten. The left and right keys and the buttons beside the number change it by one.
    /// </summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void KeysAndClicksChangeTheQuantity(GUISystemType type)
    {
        using var world = Start(type);
        var data = Offer(30, 30);
        var dialogue = new QuantitySelection { type = QuantityInputType.BothButtons };
        dialogue.vertical.change = 10;
        dialogue.Show(data);
        Pass();
        Press(Key.Up);
        Press(Key.Right);
        Press(Key.Right);
        Press(Key.Left);
        // The quantity starts at 1, so the keys give 1 + 10 + 1 + 1 − 1 = 12. The limit of 30 is
        // high enough not to cut a step.
        Assert.Equal(12, data.quantity);
        // Clicks twice on the button that increases the number, at the right edge, and once on the one that decreases it.
        foreach (var x in new[] { 670, 670, 130 })
            BoxTests.Click(world, x, 150);
        // The box spans x from 100 to 700, which puts the clicks 30 inside its right and left
        // edges: 12 + 1 + 1 − 1 = 13.
        Assert.Equal(13, data.quantity);
        Press(Key.Return);
        Assert.Equal([13], owner.Quantities);
    }

    /// <summary>The alignment is set for the box's other buttons. It must not affect the buttons that change the quantity.</summary>
    [Theory]
    [InlineData(TextAlignment.Left)]
    [InlineData(TextAlignment.Right)]
    public void QuantityButtonsHaveCentredTexts(TextAlignment alignment)
    {
        using var world = Start(GUISystemType.NewUI);
        var looks = Tarv.GUIBoxes.Get(0).buttonSettings;
        (looks.alignment, looks.padding) = (alignment, new(30, 5, 30, 5));
        new QuantitySelection().Show(Offer(5));
        Pass();
        var buttons = world.FindAll<CanvasButton>().FindAll(button => button.WorldObject.Name.StartsWith("Horizontal"));
        Assert.Equal(2, buttons.Count);
        foreach (var button in buttons)
            Assert.InRange((Middle(button) - Middle(button.WorldObject.AllInChildren<CanvasText>()[0])).Length(), 0, 1);

        // Converts the centre to world space, since each rectangle is given in the space of its
        // own layout. The var pattern matches even null and serves to name the layout inside the
        // expression.
        static Vector3 Middle(Component shown) => shown.WorldObject.Get<RectLayout>()! is var layout ? layout.Transform.PointToWorld(new(layout.Rect.Center, 0)) : default;
    }

    [Fact]
    public void TheCallerCanAskAgainWhenTheDialogueEnds()
    {
        using var world = Start();
        var dialogue = Tarv.QuantitySelections.Get(0);
        // Show is called from inside the callback, while the first request is still being
        // answered.
        owner.Next = () => dialogue.Show(Offer(5));
        dialogue.Show(Offer(5));
        Pass();
        Press(Key.Return);
        Press(Key.RightControl);
        Assert.Equal([1, -1], owner.Quantities);
        dialogue.Show(Offer(5));
        dialogue.Show(Offer(5));
        dialogue.Close();
        Pass();
        // Two calls of Show and one Close add two more −1, so no request is left without an answer
        // or answered twice.
        Assert.Equal([1, -1, -1, -1], owner.Quantities);
        Assert.False(Tarv.GUI.FocusBlocked);
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, null)]
    [InlineData(0, null)]
    public void OneOfASmallStackIsMovedWithoutAsking(int held, int? moved)
    {
        using var world = Start();
        var asked = new QuantityDefault { minimum = 3 }.Call(Offer(held, held));
        // Call returns the data if the player must still be asked, and null if it has moved one
        // piece itself. The cast to int? makes an empty list yield null rather than 0.
        Assert.Equal((moved == null, moved), (asked != null, owner.Quantities.Cast<int?>().FirstOrDefault()));
    }
}
