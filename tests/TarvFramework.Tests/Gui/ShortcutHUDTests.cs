/*
 * Checks the shortcut slots of the HUD: their arrangement, what a drag may put in or take out, and
 * how a slot follows the inventory and abilities of its owner. Start builds a world whose hero
 * carries three items, and the tests change slots through ShortcutHUD or the hero's shortcut
 * lists. Read then renders the first three slots as text, for example "Rice*1 1 2" if just slot 0
 * is filled. Slots belong either to the combatant or, with isGroupShortcut, to the group, and
 * several tests run for both.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Gui;

public class ShortcutHUDTests
{
    /// <summary>
    /// Wide enough for the default row: five cells of 50 pixels with four gaps of 5.
    /// </summary>
    private static readonly Rect area = new(0, 0, 270, 50);

    /// <summary>Starts a game in which each slot shows what it holds. An empty slot shows its index.</summary>
    private static World Start(out Combatant hero, GUISystemType gui = GUISystemType.LegacyGUI)
    {
        var world = new Fighters
        {
            Items = () => [new("Rice"), new("Tea"), new("Salt")],
            Shortcuts = section =>
            {
                section.defaultSlotLayouts.empty.content = [new() { text = new() { text = ["%s"] } }];
                section.defaultSlotLayouts.assigned.content = [new() { text = new() { text = ["%n*%"] } }];
            },
            More = project => project.With<MenuSettings>(section => section.guiSystemType = gui),
        }.Start();
        hero = Make(Tarv.Game.ActiveGroup);
        // Gives 1 rice, 2 tea and 3 salt. The different quantities show in the texts which item
        // and which amount a slot has.
        for (var item = 0; item < 3; item++)
            hero.Inventory.Add(new ItemShortcut(item, item + 1));
        return world;
    }

    /// <summary>
    /// Chooses the empty or assigned layout as GetShortcut reports, and creates the labels anew for
    /// each slot. It works for own and group slots alike, because the HUD decides which list it
    /// looks in.
    /// </summary>
    private static string Read(ShortcutHUD slots, Combatant hero)
    {
        var (box, texts) = (new GUIBox(new("HUD")), new List<string>());
        for (var i = 0; i < 3; i++)
        {
            List<BaseLabel> labels = [];
            var shown = slots.GetShortcut(hero, i)?.Shortcut;
            (shown == null ? slots.Layout.empty : slots.Layout.assigned).content[0].Create(box, labels, hero, shown, area, i);
            texts.Add(string.Concat(labels.OfType<TextLabel>().Select(label => label.Text)));
        }
        return string.Join(' ', texts);
    }

    /// <summary>
    /// Each expected entry is the slot index, then x and y of the cell's upper left corner. In the
    /// grids of 20 by 10 cells, the gap of 5 makes steps of 25 and 15. The default order fills a
    /// row first, while ColumnFill.Horizontal goes down a column first, so slot 1 is at 0,15.
    /// </summary>
    public static TheoryData<ShortcutHUD, string> Arrangements => new()
    {
        { new(), "0:0,0 1:55,0 2:110,0 3:165,0 4:220,0" },
        { new() { rows = 2, columns = 3, setCellSize = true, cellSize = new(20, 10), startIndex = 4 }, "4:0,0 5:25,0 6:50,0 7:0,15 8:25,15 9:50,15" },
        { new() { rows = 2, columns = 3, setCellSize = true, cellSize = new(20, 10), columnFill = ColumnFill.Horizontal }, "0:0,0 1:0,15 2:25,0 3:25,15 4:50,0 5:50,15" },
        { new() { rows = -1, columns = -1 }, "" },
        { Circle(4), "0:75,-25 1:175,75 2:75,175 3:-25,75" },
        { Circle(4, inverse: true), "0:75,-25 1:-25,75 2:75,175 3:175,75" },
        { Circle(3, degrees: 180), "0:75,-25 1:175,75 2:75,175" },
        { Circle(1, degrees: 180), "0:75,-25" },
        {
            new()
            {
                // A position refers to the anchor: the lower right corner of a 50 pixel cell at
                // 50,50 puts its upper left corner at 0,0. The second cell brings its own index,
                // 7, instead of its place in the list.
                cellMode = ChoiceButtonMode.Position,
                cellPosition = [new() { position = new(50, 50), anchor = TextAnchor.LowerRight }, new() { setSize = true, size = new(9, 9), setSlotIndex = true, slotIndex = 7 }],
            }, "0:0,0 7:0,0"
        },
    };

    /// <summary>
    /// Four slots on a full circle are 360 / 4 = 90 degrees apart, as the last one must not cover
    /// the first. Three slots on a half circle have a slot at both ends, so they are 180 / 2 = 90
    /// degrees apart. A single slot has no gap to divide by and must stay at the start.
    /// </summary>
    private static ShortcutHUD Circle(int slots, float degrees = 360, bool inverse = false) =>
        new() { cellMode = ChoiceButtonMode.Circle, circleSlotCount = slots, circleDegree = degrees, circleInverse = inverse };

    /// <summary>
    /// The rows are created when the test runs and not while tests are being discovered.
    /// </summary>
    [Theory]
    [MemberData(nameof(Arrangements), DisableDiscoveryEnumeration = true)]
    public void SlotsCanBeArrangedInAGridInACircleOrOneByOne(ShortcutHUD slots, string expected)
    {
        using var world = Start(out var hero);
        var labels = slots.CreateLabels(new GUIBox(new("HUD")), hero, area).Cast<ShortcutLabel>();
        // Rounding removes the tiny errors that the angles of a circle bring.
        Assert.Equal(expected, string.Join(' ', labels.Select(label => $"{label.Origin.Index}:{MathF.Round(label.bounds.X)},{MathF.Round(label.bounds.Y)}")));
    }

    [Theory]
    [InlineData(TextAnchor.LowerRight, 1)]
    [InlineData(TextAnchor.MiddleCenter, 0.5f)]
    public void ATextIsAtTheSameEdgeOfEachSlot(TextAnchor edge, float part)
    {
        using var world = Start(out _);
        var text = new ShortcutSlotText { anchor = edge, relativeTo = edge, text = new() { text = ["7"] } };
        // The second cell is away from the origin. A text placed without regard to the cell's
        // position would pass with the first cell alone.
        foreach (var cell in new Rect[] { new(0, 0, 50, 50), new(110, 60, 50, 50) })
        {
            var labels = new List<BaseLabel>();
            text.Create(new GUIBox(new("HUD")), labels, null, null, cell, 0);
            var shown = labels[0].bounds;
            // The part is the share of the size at which the edge lies. For the lower right edge
            // of the second cell, both sides must be 110 + 50 = 160 and 60 + 50 = 110.
            Assert.Equal(cell.Position + cell.Size * part, shown.Position + shown.Size * part);
        }
    }

    /// <summary>Slot 0 holds rice and slot 1 holds tea. Rice from slot 0, or from a menu, is dropped on the tea.</summary>
    [Theory]
    [InlineData(ShortcutInnerAssignType.None, false, false, "Rice*1 Tea*2 2")]
    [InlineData(ShortcutInnerAssignType.Keep, false, false, "Rice*1 Rice*1 2")]
    [InlineData(ShortcutInnerAssignType.Remove, false, false, "0 Rice*1 2")]
    [InlineData(ShortcutInnerAssignType.Swap, false, false, "Tea*2 Rice*1 2")]
    [InlineData(ShortcutInnerAssignType.Swap, true, false, "Tea*2 Rice*1 2")]
    [InlineData(ShortcutInnerAssignType.Swap, false, true, "Rice*1 Rice*1 2")]
    [InlineData(ShortcutInnerAssignType.Remove, false, true, "Rice*1 Rice*1 2")]
    public void ADropAssignsASlotAndChangesTheOneItComesFrom(ShortcutInnerAssignType type, bool isGroup, bool fromMenu, string expected)
    {
        using var world = Start(out var hero);
        // Dragging must be enabled, because the test takes the drag data from GetDrag.
        var slots = new ShortcutHUD { isGroupShortcut = isGroup, innerAssign = type, enableDrag = true };
        // The own and the group slots get the same content, so the expected text holds whichever
        // list the HUD uses.
        var (rice, tea) = (hero.Inventory.GetItem(0)!, hero.Inventory.GetItem(1)!);
        (hero.Shortcuts.Current![0], hero.Shortcuts.Current[1]) = (rice, tea);
        (hero.Group.Shortcuts.Current[0], hero.Group.Shortcuts.Current[1]) = (new(hero, rice), new(hero, tea));
        // A drag from a menu has no slot of origin. Nothing can be emptied or swapped there, so
        // Swap and Remove end like Keep, with rice in both slots. From slot 0, Swap sends the tea
        // back to it.
        slots.DropCell(hero, fromMenu ? rice.GetDrag(null, hero) : (DragInfo)slots.GetDrag(hero, rice, 0)!.data!, 1);
        Assert.Equal(expected, Read(slots, hero));
    }

    [Fact]
    public void OnlyTheOwnersItemsCanBeAssignedAndSomeSlotsTakeOnlyTheirOwn()
    {
        using var world = Start(out var hero);
        var (other, slots) = (Make(), new ShortcutHUD());
        var salt = hero.Inventory.GetItem(2)!;
        // The salt is the hero's, but the drag names the other combatant as its user, so the slot
        // refuses it.
        slots.DropCell(hero, salt.GetDrag(null, other), 0);
        // Here the user is right, but the item is wrapped as goods of a shop, which a slot does
        // not take.
        slots.DropCell(hero, new ShopWrapperShortcut(salt, -1).GetDrag(null, hero), 0);
        slots.noOuterAssign = true;
        // The drag has no origin, so it comes from outside the HUD and noOuterAssign blocks it.
        // The check below covers all three refusals at once.
        slots.DropCell(hero, salt.GetDrag(null, hero), 0);
        Assert.Equal("0 1 2", Read(slots, hero));
        // The same item is accepted as soon as the drag names this HUD as its origin.
        slots.DropCell(hero, salt.GetDrag(slots, hero), 0);
        Assert.Equal("Salt*3 1 2", Read(slots, hero));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void AMemberOrRecipeDroppedOntoASlotDoesNotReplaceItsContent(bool isGroup)
    {
        using var world = Start(out var hero);
        var slots = new ShortcutHUD { isGroupShortcut = isGroup };
        // The slot is filled first, so the test notices both a replaced and an emptied slot.
        slots.DropCell(hero, hero.Inventory.GetItem(0)!.GetDrag(null, hero), 0);
        slots.DropCell(hero, new CombatantShortcut(hero, 1).GetDrag(null, hero), 0);
        slots.DropCell(hero, new CraftingRecipeShortcut(0, 1).GetDrag(null, hero), 0);
        Assert.Equal("Rice*1 1 2", Read(slots, hero));
    }

    [Theory]
    [InlineData(true, "0 1 2")]
    [InlineData(false, "Rice*1 1 2")]
    public void AnItemDroppedIntoTheWorldLeavesItsSlotOnlyIfAllowed(bool removes, string expected)
    {
        using var world = Start(out var hero);
        var slots = new ShortcutHUD { removeOnWorldDrop = removes, enableDrag = true };
        var rice = hero.Shortcuts.Current![0] = hero.Inventory.GetItem(0);
        // The return value tells whether the HUD has dealt with the drop, which is the case just
        // when it empties the slot.
        Assert.Equal(removes, slots.DroppedToWorld(Vector3.Zero, (DragInfo)slots.GetDrag(hero, rice, 0)!.data!));
        // This drag has no slot of origin, so it must not clear slot 0, even though that slot
        // holds the same rice.
        Assert.False(slots.DroppedToWorld(Vector3.Zero, rice!.GetDrag(null, hero)));
        Assert.Equal(expected, Read(slots, hero));
    }

    [Fact]
    public void ASlotFindsAUsedUpItemAgainWhenThereIsMore()
    {
        using var world = Start(out var hero);
        hero.Shortcuts.Current![0] = hero.Inventory.GetItem(0);
        hero.Inventory.Remove(new ItemShortcut(0, 1), 1);
        // The only rice is gone, so there is nothing to take. The slot itself is not cleared, or
        // the new rice below would not turn up in it.
        Assert.Null(hero.Shortcuts.Current.Take(0));
        hero.Inventory.Add(new ItemShortcut(0, 9));
        // The quantity comes from the inventory: 9, and not the 1 that was there when the slot was
        // filled.
        Assert.Equal(9, hero.Shortcuts.Current.Take(0)?.Quantity);
    }

    [Fact]
    public void ASlotHasTheCurrentQuantityOfItsItem()
    {
        using var world = Start(out var hero);
        hero.Inventory.AddMoney(0, 100);
        (hero.Shortcuts.Current![0], hero.Shortcuts.Current[1]) = (new ItemShortcut(2, 3), new MoneyShortcut(0, 100));
        hero.Inventory.Remove(new ItemShortcut(2, 1), 1);
        hero.Inventory.AddMoney(0, -10);
        // The slots hold shortcuts of their own, created above with 3 and 100. This call brings
        // them in line with what the hero has left: 3 - 1 = 2 and 100 - 10 = 90.
        hero.Shortcuts.UpdateShortcuts();
        Assert.Equal((2, 90), (hero.Shortcuts.Current[0]?.Quantity, hero.Shortcuts.Current[1]?.Quantity));
        Assert.True(hero.Shortcuts.Current.HasShortcut(0));
    }

    /// <summary>The slot keeps the forgotten ability, which can be used again as soon as the hero has learned it again.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AForgottenAbilityCannotBeUsedFromItsSlot(bool isGroup)
    {
        using var world = new Fighters { Abilities = () => [new("Cut"), new("Heal")] }.Start();
        var (hero, slot) = (Make(Tarv.Game.ActiveGroup), new ShortcutSlot { isGroupShortcut = isGroup });
        hero.Abilities.Learn(1, 1);
        slot.SetShortcut(hero, hero.Abilities.Get(1));
        hero.Abilities.Forget(1, false, false);
        // Taking the shortcut checks whether the ability is known, so it yields null although the
        // slot still refers to ability 1.
        Assert.Null(slot.TakeShortcut(hero, out _));
        hero.Abilities.Learn(1, 1);
        Assert.Equal(1, slot.TakeShortcut(hero, out _)?.ID);
    }

    /// <summary>
    /// The ability moves twice: the player drags it to another slot, and then the gaps between the filled slots are closed.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void ASlotKeepsTheChosenLevelOfItsAbilityWhenItMoves(bool isGroup)
    {
        using var world = new Fighters
        {
            Abilities = () => [new("Cut") { allowLvlChange = true, level = [Cut(), Cut(), Cut()] }],
            Shortcuts = section => section.autoArrangeShortcuts = [new() { isGroupShortcut = isGroup, endIndex = 3 }],
        }.Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        hero.Abilities.Learn(0, 3);
        // The hero knows level 3, but the slot is set to level 1. A move that looked the ability
        // up again, instead of passing on this shortcut, would end with level 3.
        var weak = new AbilityShortcut(0, 1, AbilityActionType.Ability);
        var slots = new ShortcutHUD { isGroupShortcut = isGroup, innerAssign = ShortcutInnerAssignType.Remove, enableDrag = true };
        var (own, shared) = (hero.Shortcuts.Current!, hero.Group.Shortcuts.Current);
        if (isGroup)
            shared[1] = new(hero, weak);
        else
            own[1] = weak;
        // Moves the ability from slot 1 to slot 3. Remove empties slot 1, so slots 0 to 2 are free
        // for the next step.
        slots.DropCell(hero, (DragInfo)slots.GetDrag(hero, slots.GetShortcut(hero, 1)!.Shortcut, 1)!.data!, 3);
        Assert.Equal(1, LevelIn(3));
        // The arranged range reaches up to slot 3, so the ability moves to the first free slot, 0.
        // Both lists are arranged, and isGroup decides which one holds the ability.
        hero.Shortcuts.AutoArrange();
        hero.Group.Shortcuts.AutoArrange();
        Assert.Equal(1, LevelIn(0));

        static AbilityLevel Cut() => new() { active = new() };
        // GetLevel counts from 0, hence the 1 added. An empty slot gives null, so the assertion
        // fails with a clear message instead of an exception.
        int? LevelIn(int slot) => ((isGroup ? shared[slot]?.Take() : own.Take(slot)) as AbilityShortcut)?.GetLevel() + 1;
    }

    /// <summary>
    /// Can be used at any time and equals just itself, even as a copy. The look of its slot
    /// therefore depends on nothing but highlighting and activation.
    /// </summary>
    private sealed class Charm : BaseShortcut
    {
        public override IShortcut GetCopy(int quantity) => this;

        public override bool IsEqual(IShortcut? shortcut) => shortcut == this;

        public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => true;
    }

    /// <summary>A slot on the canvas has different backgrounds for its states, but must never show two of them at once.</summary>
    [Fact]
    public void ASlotOnTheCanvasShowsItsState()
    {
        using var world = Start(out var hero, GUISystemType.NewUI);
        var red = new Color(1, 0, 0);
        // Creates a new texture for each call, so that the three backgrounds can be told apart.
        Texture Picture() => new(1, 1);
        BaseImage Image(Texture picture) => new() { useImage = true, image = picture };
        var (plain, lit, used) = (Picture(), Picture(), Picture());
        var look = new ShortcutSlotDisplay
        {
            useImage = true, image = Image(plain), useHighlightedImage = true, highlightedImage = Image(lit), useActiveImage = true, activeImage = Image(used),
            activeColor = red, content = [new() { text = new() { text = ["%s"] } }],
        };
        var slots = new ShortcutHUD { ownSlotLayouts = true, slotLayout = new() { assigned = look } };
        var (parent, box, charm) = (World.Current.Add("Panel"), new GUIBox(new("HUD")), new Charm());
        var label = slots.Layout.Create(slots, box, hero, charm, new(0, 0, 50, 50), 0, charm);
        label.Origin = new(4, hero.Shortcuts.Current, null);
        label.CreateObject(box, parent);
        // Fails if no image is enabled and also if two are, which is how overlapping backgrounds
        // are noticed.
        Texture? Shown() => Assert.Single(parent.AllInChildren<CanvasImage>(), image => image.Enabled).Texture;

        // The label picks its background during this call, so it has to follow each change of
        // state before the next check.
        label.NewUIUpdateColor(Color.White);
        Assert.Equal(plain, Shown());
        // Asking for the tooltip at a point inside the slot also highlights the slot. The next
        // update shows the second picture for that reason.
        Assert.NotNull(label.GetTooltip(new(5, 5)));
        label.NewUIUpdateColor(Color.White);
        Assert.Equal(lit, Shown());
        // The slot is still highlighted here, so this checks that the active state wins over
        // highlighting.
        hero.Shortcuts.Active = charm;
        label.NewUIUpdateColor(Color.White);
        Assert.Equal(used, Shown());
        // Ending the highlight must not bring back the plain background while the charm is active.
        Tarv.GUI.HighlightedSlot = default;
        label.NewUIUpdateColor(Color.White);
        Assert.Equal(used, Shown());
        // The active colour replaces the white that was passed in.
        Assert.Equal(red, parent.AllInChildren<CanvasText>()[0].Renderer.Color);
    }
}
