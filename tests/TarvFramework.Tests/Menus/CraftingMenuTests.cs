/*
 * Plays the crafting menu and the crafting list in a simulated game, and compares what their boxes
 * show with what the combatant's inventory holds. Each test calls Start for the recipes, then Add
 * for a hero with herbs, and then opens a PlayedMenu that it drives with keys, clicks or drags.
 * Start has to come first, because Add puts its combatant into the active group of the static
 * Tarv.Game. Recipes supplies the part for the recipe menu, while List and Things supply the pair
 * between which herbs are dragged.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class CraftingMenuTests
{
    /// <summary>
    /// These are positions in the item and recipe lists that Start builds, so reordering those
    /// lists changes their meaning. Brewing's ingredient names no item and relies on Herb being 0.
    /// </summary>
    private const int Herb = 0, Potion = 1, Elixir = 2, Brew = 0, Distil = 1;

    private static readonly ContentLayout TextOnly = new(ContentLayoutType.Text, ContentLayoutInfoType.None);

    /// <summary>
    /// Starts a game with three recipes: brewing turns two herbs into a potion, distilling turns a
    /// potion into an elixir, and forging makes nothing.
    /// </summary>
    private static World Start() => new Fighters
    {
        Inventory = settings => (settings.type, settings.itemAddType) = (CombatantScope.Individual, InventoryAddType.AutoStack),
        Items = () => [new("Herb") { targetSettings = new() { targetType = TargetType.Ally } }, new("Potion"), new("Elixir")],
        More = project =>
        {
            // The order of the names gives the box IDs used by the parts below: Types is 0,
            // Recipes 1, Create 2, List 3 and Bag 4.
            PlayedMenu.Boxes("Types", "Recipes", "Create", "List", "Bag")(project);
            project
                .With<CraftingTypesSettings>(section => section.data = [new("Alchemy"), new("Smithy")])
                .With<CraftingRecipesSettings>(section => section.data =
                [
                    new("Brewing") { ingredient = [new() { quantity = 2 }], outcome = [new() { id = Potion }] },
                    new("Distilling") { consume = true, ingredient = [new() { id = Potion }], outcome = [new() { id = Elixir }] },
                    new("Forging") { typeID = 1 },
                ]);
        },
    }.Start();

    /// <summary>
    /// Many expected values rest on these five herbs: they are enough for two brewings and leave
    /// one over (5 - 2 - 2 = 1).
    /// </summary>
    private static Combatant Add(string name)
    {
        var member = Make(Tarv.Game.ActiveGroup);
        member.SetName(name);
        member.Inventory.Add(new ItemShortcut(Herb, 5));
        member.Inventory.Crafting.AddRecipe(Brew);
        return member;
    }

    /// <summary>
    /// Counts the items by ID, so "1 2 0" means one herb, two potions and no elixir.
    /// </summary>
    private static string Bag(Combatant owner) => string.Join(' ', Enumerable.Range(0, 3).Select(owner.Inventory.Items.GetCount));

    /// <summary>
    /// Null if nothing has the focus or if the focused box holds no dialogue, so comparing it also
    /// checks the kind of box in focus.
    /// </summary>
    private static string? Text => (Tarv.GUI.Focus?.Content as DialogueContent)?.Text;

    /// <summary>
    /// With these texts a hero with five herbs sees "Brewing: 5/2 Herb", the owned amount before
    /// the needed one.
    /// </summary>
    private static CraftingMenuPart Recipes() => new()
    {
        guiBoxID2 = 1, guiBoxID3 = 2, contentLayout = TextOnly, createButton = new("Create"), ownLayout = true,
        layout = new() { text = ["%n: %in"], ingredientText = ["%a/% %n"] },
    };

    [Fact]
    public void RemovingATabKeepsTheTextOfAnotherBox()
    {
        // Forging is the only recipe of the type Smithy, so learning it adds a second tab and
        // forgetting it removes that tab again.
        const int Forge = 2;
        var world = Start();
        var (hero, part) = (Add("Hero"), Recipes());
        (part.typeDisplay, part.useChoice) = (MenuTypeDisplay.Tabs, true);
        hero.Inventory.Crafting.AddRecipe(Forge);
        using var menu = new PlayedMenu(world, part);
        menu.Press(Key.Return);
        Assert.Equal("Brewing: 5/2 Herb", PlayedMenu.Say("Create"));
        hero.Inventory.Crafting.RemoveRecipe(Forge);
        PlayedMenu.Pass();
        Assert.Equal("Brewing: 5/2 Herb", PlayedMenu.Say("Create"));
    }

    [Theory]
    [InlineData(AddButtonType.None)]
    [InlineData(AddButtonType.First)]
    [InlineData(AddButtonType.Last)]
    public void TheButtonCraftsWhileThereAreEnoughIngredients(AddButtonType back)
    {
        var world = Start();
        var (hero, part) = (Add("Hero"), Recipes());
        (part.useChoice, part.textBackButton.type) = (true, back);
        using var menu = new PlayedMenu(world, part);
        // Gives the expected row of buttons. For AddButtonType.First and "(Create)" it is "Back,
        // (Create)"; the parentheses stand for an inactive button.
        string Buttons(string create) => back switch { AddButtonType.None => create, AddButtonType.First => $"Back, {create}", _ => $"{create}, Back" };
        Assert.Equal(("Alchemy", "Brewing", Buttons("Create")), (menu["Types"], menu["Recipes"], menu["Create"]));
        // The first Return leads from the types to the recipes, the second from there to the
        // Create box.
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        Assert.Equal(("Create", "Brewing: 5/2 Herb"), (PlayedMenu.Focus, Text));
        menu.Click("Create", "Create");
        // Two clicks use four of the five herbs. The one left is less than the two needed, so the
        // button turns inactive and the next click must change nothing.
        menu.Click("Create", "Create");
        Assert.Equal(("1 2 0", "Brewing: 1/2 Herb", Buttons("(Create)")), (Bag(hero), Text, menu["Create"]));
        menu.Click("Create", "(Create)");
        Assert.Equal("1 2 0", Bag(hero));
        if (back == AddButtonType.None)
            menu.Press(Key.RightControl);
        else
            menu.Click("Create", "Back");
        Assert.Equal("Recipes", PlayedMenu.Focus);
    }

    [Theory]
    [InlineData(false, "3 1 0")]
    [InlineData(true, "5 0 0")]
    public void WithoutAButtonAcceptCraftsUnlessTheBoxOnlyInforms(bool infoOnly, string left)
    {
        var world = Start();
        var (hero, part) = (Add("Hero"), Recipes());
        part.infoOnly = infoOnly;
        using var menu = new PlayedMenu(world, part);
        // Two presses reach the Create box and the third accepts there. It turns two herbs into a
        // potion (5 to 3) unless the box only informs.
        for (var i = 0; i < 3; i++)
            menu.Press(Key.Return);
        Assert.Equal((left, "Create"), (Bag(hero), PlayedMenu.Focus));
        hero.Inventory.Items.Remove(Herb, 9);
        PlayedMenu.Pass();
        menu.Press(Key.Return);
        // Only the herb count is replaced: "3 1 0" becomes "0 1 0", which shows that accepting
        // without herbs made no second potion.
        Assert.Equal("0" + left[1..], Bag(hero));
    }

    [Fact]
    public void AConsumedRecipeDisappearsFromTheMenu()
    {
        var world = Start();
        var hero = Add("Hero");
        // With five potions distilling could go on, so the recipe can vanish only because it is
        // consumed, not for lack of ingredients.
        hero.Inventory.Add(new ItemShortcut(Potion, 5));
        hero.Inventory.Crafting.AddRecipe(Distil);
        using var menu = new PlayedMenu(world, Recipes());
        Assert.Equal("Brewing, Distilling", menu["Recipes"]);
        menu.Press(Key.Return);
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        Assert.Equal(("5 4 1", "Brewing", "Recipes"), (Bag(hero), menu["Recipes"], PlayedMenu.Focus));
    }

    [Fact]
    public void AnotherUserHasOtherRecipes()
    {
        var world = Start();
        var (hero, smith) = (Add("Hero"), Add("Smith"));
        smith.Inventory.Crafting.AddRecipe(2);
        using var menu = new PlayedMenu(world, Recipes());
        PlayedMenu.Screen.Combatant = smith;
        PlayedMenu.Pass();
        Assert.Equal("Alchemy, Smithy", menu["Types"]);
        // The hero no longer uses the menu, so what he forgets must not change the smith's lists.
        hero.Inventory.Crafting.ForgetAll();
        PlayedMenu.Pass();
        Assert.Equal("Alchemy, Smithy", menu["Types"]);
        smith.Inventory.Crafting.RemoveRecipe(Brew);
        PlayedMenu.Pass();
        Assert.Equal(("Smithy", "Forging"), (menu["Types"], menu["Recipes"]));
    }

    [Fact]
    public void NewRecipesAreMarkedUntilTheyAreSelected()
    {
        var world = Start();
        (Tarv.InventorySettings.markNewContent.markNewContent.markType, Tarv.InventorySettings.markNewContent.markNewContent.unmarkType) =
            (MarkNewContentType.FirstAdd, UnmarkNewContentType.Selection);
        // The marking has to be set up before this call, because Add already teaches Brewing,
        // which is expected to carry a mark.
        var hero = Add("Hero");
        hero.Inventory.Crafting.AddRecipe(Distil);
        var part = Recipes();
        (part.useNewContentLayout, part.newContentLayout) = (true, new(ContentLayoutType.Custom, ContentLayoutInfoType.None) { text = ["%n!"] });
        using var menu = new PlayedMenu(world, part);
        Assert.Equal("Brewing!, Distilling!", menu["Recipes"]);
        // Entering the list selects Brewing and clears its mark alone. Distilling keeps its own
        // until Down selects it.
        menu.Press(Key.Return);
        Assert.Equal("Brewing, Distilling!", menu["Recipes"]);
        menu.Press(Key.Down);
        Assert.Equal("Brewing, Distilling", menu["Recipes"]);
    }

    /// <summary>
    /// The first entry stands for the items lying in the list, so it shows nothing while the list
    /// is empty. Create must stay at index 1, where CraftingWithKeysCanCloseTheScreen looks for it.
    /// </summary>
    private static CraftingListMenuPart List(CraftingListCreationType type = CraftingListCreationType.One) => new()
    {
        guiBoxID = 3, creationType = type, receiveDrops = true, addQuantity = new() { type = QuantityType.All }, contentLayout = TextOnly,
        button =
        [
            new() { type = CraftingListMenuItemType.Items, contentLayout = new(ContentLayoutType.None, ContentLayoutType.Text, ContentLayoutInfoType.None) },
            Button(CraftingListMenuItemType.Create), Button(CraftingListMenuItemType.Clear), Button(CraftingListMenuItemType.Back),
        ],
    };

    private static CraftingListMenuItem Button(CraftingListMenuItemType type) => new() { type = type, button = PerLanguage.Info($"{type}") };

    private static InventoryMenuPart Things() => new()
    {
        typeDisplay = MenuTypeDisplay.Merged, guiBoxID2 = 4, enableDrag = true, contentLayout = TextOnly,
    };

    private static PlayedMenu OpenList(World world, CraftingListMenuPart part)
    {
        var menu = new PlayedMenu(world, part, Things());
        // The quantity type All moves the five herbs in one drag, so the bag is empty afterwards
        // if the list takes drops.
        menu.Drag("Bag", "Herb", "List", null);
        return menu;
    }

    /// <summary>
    /// Clicks a button in the crafting list. If another box has the focus, the first click only moves the focus to the list.
    /// </summary>
    private static void Choose(PlayedMenu menu, string button)
    {
        if (PlayedMenu.Focus != "List")
            menu.Click("List", button);
        menu.Click("List", button);
    }

    [Fact]
    public void ItemsDroppedOnTheListStayThereUntilCraftedOrTakenBack()
    {
        var world = Start();
        var hero = Add("Hero");
        using var menu = OpenList(world, List());
        Assert.Equal(("Herb, Create, Clear, Back", "0 0 0"), (menu["List"], Bag(hero)));
        Choose(menu, "Herb");
        Assert.Equal(("Create, Clear, Back", "5 0 0"), (menu["List"], Bag(hero)));
        menu.Drag("Bag", "Herb", "List", null);
        Choose(menu, "Clear");
        Assert.Equal("5 0 0", Bag(hero));
        menu.Drag("Bag", "Herb", "List", null);
        // One creation uses two herbs. The other three go back to the bag, which gives "3 1 0".
        Choose(menu, "Create");
        Assert.Equal(("Create, Clear, Back", "3 1 0"), (menu["List"], Bag(hero)));
    }

    [Fact]
    public void ClosingTheListInAnyWayReturnsItsItems()
    {
        var world = Start();
        var (hero, friend) = (Add("Hero"), Add("Friend"));
        using var menu = new PlayedMenu(world, List(), Things());
        // Removing the hero destroys his object, so it has to stay the last way to leave: each
        // round begins by making him the user again.
        foreach (var leave in new Action[]
        {
            () => Choose(menu, "Back"), PlayedMenu.Screen.Close, PlayedMenu.Screen.CloseImmediate, Tarv.Menu.Clear, () => Tarv.Menu.CloseAll(true),
            () => PlayedMenu.Screen.Combatant = friend, () => hero.SaveGame(), () => Tarv.Game.ActiveGroup.Remove(hero, setGroup: true, destroyObject: true),
        })
        {
            PlayedMenu.Screen.Combatant = hero;
            PlayedMenu.Screen.Show();
            PlayedMenu.Pass(20);
            menu.Drag("Bag", "Herb", "List", null);
            Assert.Equal("0 0 0", Bag(hero));
            leave();
            PlayedMenu.Pass(20);
            PlayedMenu.Screen.Close();
            // The friend's bag is compared too, because a change of user must not hand him the
            // hero's herbs.
            Assert.Equal(("5 0 0", "5 0 0"), (Bag(hero), Bag(friend)));
            PlayedMenu.Pass(20);
        }
    }

    [Fact]
    public void CraftingWithKeysCanCloseTheScreen()
    {
        var world = Start();
        var hero = Add("Hero");
        // Multi crafts as often as the herbs allow: five herbs give two potions and leave one,
        // where One would give "3 1 0".
        var part = List(CraftingListCreationType.Multi);
        (part.button[1].useKey, part.button[1].keyID, part.closeAfter) = (true, Tarv.GameControls.menuControls.acceptKeyID, true);
        using var menu = OpenList(world, part);
        // This single click only moves the focus from the bag to the list. If it also cleared the
        // list, Return would find no herbs to craft with.
        menu.Click("List", "Clear");
        menu.Press(Key.Return);
        Assert.Equal("1 2 0", Bag(hero));
        PlayedMenu.Pass(20);
        Assert.Equal(MenuStatus.Closed, PlayedMenu.Screen.Status);
    }

    [Fact]
    public void AListThatTakesNoDropsLeavesTheInventoryUnchanged()
    {
        var world = Start();
        var hero = Add("Hero");
        var part = List();
        part.receiveDrops = false;
        using var menu = OpenList(world, part);
        Assert.Equal(("Create, Clear, Back", "5 0 0"), (menu["List"], Bag(hero)));
    }
}
