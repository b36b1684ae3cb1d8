/*
 * Builds a small world with a shop and lets tests use it through its screen. The constructor
 * starts the world with the default goods and layout, each changed by an optional callback, and
 * then creates the hero. Open shows the shop, Press and Click send input through the world, and
 * the indexer, Shown, Focus and Bag turn what can be seen or owned into short strings to compare.
 * Boxes ties these together: a name's index is the guiBoxID in the layouts, and the name itself
 * finds the open box. Dispose has to end the visit, as the state behind it is static.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Shop;

namespace TarvFramework.Tests.Shops;

/// <summary>A hero with 100 gold visits a shop that sells potions for 10, a single sword for 30 and a lesson for 25.</summary>
internal sealed class ShopVisit : IDisposable
{
    public const int Cut = 0;
    /// <summary>
    /// Indices in the list of input keys. The constructor appends Close and Next to the existing
    /// ones, so these numbers hold only while five keys come before them.
    /// </summary>
    public const int CloseKey = 5, NextKey = 6;

    public static readonly string[] Boxes = ["Name", "Mode", "Types", "Goods", "Description", "Hire", "Quantity", "Question"];

    private readonly World world;

    public ShopVisit(Action<ShopSetting>? shop = null, Action<ShopLayout>? layout = null, Action<ProjectBuilder>? more = null, Action<InventorySettings>? bag = null, ContentFiles? files = null)
    {
        world = new Fighters
        {
            Files = files,
            Abilities = () => [new("Cut") { level = [new() { buyPrice = 25 }, new() { buyPrice = 60 }] }],
            Inventory = settings => bag?.Invoke(settings),
            Items = () => [new("Potion") { price = Price(10) }, new("Herb") { price = Price(4) }, new("Letter") { price = new() { sellable = false } }],
            Parts = () => [new("Hand")],
            Weapons = () => [new("Sword") { equipPart = [true], price = Price(30), level = [new(), new()] }],
            Combatant = hero => hero.buyPrice = 40,
            More = project =>
            {
                // The boxes form a grid with four columns, so that none covers another and hides
                // it from the mouse. Goods, at index 3, starts at x = 10 + 3 * 310 = 940 and y =
                // 20, and Description, at index 4, at x = 10 and y = 420.
                project.With<AbilityTypesSettings>(section => section.data = [new("Lessons")])
                    .With<ItemTypesSettings>(section => section.data = [new("Things")])
                    .With<InputKeysSettings>(section => section.data =
                        [.. section.data, new("Close", Key.C, Key.None, InputHandling.Down), new("Next", Key.N, Key.None, InputHandling.Down)])
                    .With<MenuSettings>(settings => settings.guiSystemType = GUISystemType.NewUI)
                    .With<GUIBoxesSettings>(section => section.data = [.. Boxes.Select((name, i) =>
                        new GUIBoxSetting(name) { boxBounds = new(10 + i % 4 * 310, 20 + i / 4 * 400, 300, 390) })])
                    .With<ShopLayoutsSettings>(section => Lay(section.data[0], layout))
                    .With<ShopsSettings>(section => Stock(section.data[0], shop));
                // Called after the settings above, so that a test can replace them, for example
                // the GUI system.
                more?.Invoke(project);
            },
        }.Start();
        Pass(1);
        Hero = Fighters.Make(Tarv.Game.ActiveGroup);
        // Needs Hero, because the setter writes to his inventory.
        Money = 100;
    }

    public static PriceSettings Price(int price) => new() { buyPrice = price, sellable = true };

    private static void Lay(ShopLayout layout, Action<ShopLayout>? change)
    {
        (layout.showBuySell, layout.buySellPart) = (true, new() { guiBoxID = 1 });
        layout.buyQuantity.type = layout.sellQuantity.type = QuantityType.One;
        layout.typeBoxID = 2;
        layout.listPart.guiBoxID = 3;
        // Keeps the order of the stock, potion, sword and lesson, which the expected strings rely
        // on.
        layout.listPart.contentSorter.sorting = ContentSorting.None;
        change?.Invoke(layout);
    }

    private static void Stock(ShopSetting shop, Action<ShopSetting>? change)
    {
        shop.item = [new() { itemID = 0 }];
        shop.weapon = [new() { limitQuantity = true }];
        shop.ability = [new() { abilityID = Cut }];
        // Called last, so a test can change an entry such as weapon[0] or replace a whole list.
        change?.Invoke(shop);
    }

    public Combatant Hero { get; }

    /// <summary>
    /// Asks the hero's present inventory. If each combatant has their own, this is his money and
    /// not the group's.
    /// </summary>
    public int Money
    {
        get => Hero.Inventory.GetMoney(0);
        set => Hero.Inventory.SetMoney(0, value);
    }

    /// <summary>
    /// Creating the ShopScreen is enough to open it. The frames that follow let its boxes appear
    /// before a test reads them.
    /// </summary>
    public ShopScreen Open(IEventStarter? starter = null, string sceneID = "", int faction = -1)
    {
        var shop = new ShopScreen(starter, 0, sceneID, faction);
        Pass();
        return shop;
    }

    /// <summary>
    /// The default is 15 * 0.02 = 0.3 seconds.
    /// </summary>
    public static void Pass(int frames = 15) => World.Current.Pass(frames * 0.02f);

    private static IEnumerable<WorldObject> ButtonsOf(string box) =>
        Tarv.GUI.GetLayerObject(0)!.Transform.Children.Select(child => child.WorldObject).Where(shown => shown.Name == box && shown.Active)
            .SelectMany(shown => shown.AllInChildren<CanvasButton>()).Select(button => button.WorldObject);

    /// <summary>
    /// Leaves out blank texts and joins the rest, so a button with the texts "Potion" and "10"
    /// gives "Potion 10".
    /// </summary>
    private static string TextOf(WorldObject button) => string.Join(" ", button.AllInChildren<CanvasText>().Select(text => text.Text).Where(text => text.Trim() != ""));

    /// <summary>The buttons of an open box with their prices. Inactive ones are in brackets.</summary>
    public string this[string box] => string.Join(", ", ButtonsOf(box).Select(button =>
        button.Get<CanvasButton>()!.Interactable ? TextOf(button) : $"({TextOf(button)})"));

    /// <summary>The open boxes, by the names of their templates.</summary>
    public static string Shown => string.Join(", ", Boxes.Where(name =>
        Tarv.GUI.GetLayerObject(0)!.Transform.Children.Any(child => child.WorldObject.Name == name)));

    public static string? Focus => Tarv.GUI.Focus?.settings.name;

    /// <summary>The hero's items with their quantities, for example "1 Potion, 3 Herb".</summary>
    public string Bag => string.Join(", ", Hero.Inventory.GetContent(addMoney: false).Select(stack => $"{stack.Quantity} {stack.GetName()}"));

    public void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            world.Tap(key);
        }
    }

    /// <summary>Clicks the button whose text begins with the given words.</summary>
    public void Click(string box, string button)
    {
        // First throws if the box is closed or has no such button, so a click also checks that the
        // button is there. Inactive buttons are found too.
        var layout = ButtonsOf(box).First(shown => TextOf(shown).StartsWith(button, StringComparison.Ordinal)).Get<RectLayout>()!;
        var middle = layout.Transform.PointToWorld(new Vector3(layout.Rect.Center, 0));
        // Pointing, pressing and releasing are spread over separate steps, so that the GUI can
        // notice each of them.
        world.Move(new(middle.X, middle.Y));
        world.Step(0.02f);
        world.PressMouse(0);
        world.Step(0.02f);
        world.ReleaseMouse(0);
        Pass();
    }

    public void Dispose() => world.Dispose();
}
