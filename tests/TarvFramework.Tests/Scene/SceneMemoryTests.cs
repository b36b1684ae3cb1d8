/*
 * Checks what the scene handler of the running game remembers: contents of boxes and shops,
 * dropped and collected items, finished battles, positions and object variables. Start opens a
 * world and starts a project in it, and the tests then work on the handler through Scenes. That
 * handler belongs to the current game, so Start has to run first. InBox reduces a box to the
 * quantities of its stacks for comparison.
 */
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class SceneMemoryTests
{
    /// <summary>
    /// Sets the box, shop and drop options to one value, so a test switches the three kinds of
    /// memory together.
    /// </summary>
    private static World Start(SaveOption option = SaveOption.Game)
    {
        var world = World.Create();
        new ProjectBuilder().With<SaveGameMenuSettings>(section => section.boxSaveOption = section.shopsSaveOption = section.dropSaveOption = option).Start(world);
        return world;
    }

    private static SceneHandler Scenes => Tarv.Game.Scene;

    /// <summary>
    /// Gives [-1] for a box that isn't remembered, which keeps it apart from a remembered but empty
    /// box, [].
    /// </summary>
    private static int[] InBox(string id) => Scenes.GetItemBox(id, out var stacks) ? [.. stacks.Select(stack => stack.Quantity)] : [-1];

    private static ItemGain[] Money(int quantity) => [new() { type = ItemDropType.Currency, quantity = quantity }];

    [Fact]
    public void ItemsAddedToAllBoxesAreSeparateInEach()
    {
        using var world = Start();
        Scenes.AddToItemBox("", Money(9), true);
        Assert.False(Scenes.HasItemBoxes);
        Scenes.AddToItemBox("chest", Money(5), true);
        Scenes.AddToItemBox("barrel", Money(1), true);
        // Reaches both known boxes and, with false, adds a separate stack: chest holds 5 and 3,
        // barrel 1 and 3.
        Scenes.AddToItemBox("", [new MoneyShortcut(0, 3)], false);
        // With true, the money joins the existing stack: 5 + 10 = 15.
        Scenes.AddToItemBox("chest", Money(10), true);
        Assert.Equal([15, 3], InBox("chest"));
        Assert.Equal([1, 3], InBox("barrel"));
        Assert.True(Scenes.GetItemBox("chest", out var stacks));
        // Would also change the barrel if both boxes held the same stack object.
        stacks[1].Quantity = 2;
        Assert.Equal([1, 3], InBox("barrel"));
    }

    [Fact]
    public void AnEmptiedBoxIsRememberedAndAClearedOneForgotten()
    {
        using var world = Start();
        Scenes.AddToItemBox("chest", Money(5), true);
        Scenes.AddToShop("smith", Money(5));
        Scenes.ClearBox("", empty: true);
        // Emptying an unknown box must not create it, hence -1 below instead of an empty list.
        Scenes.ClearBox("unknown", empty: true);
        Scenes.ClearShop("smith", empty: false);
        Assert.Equal([], InBox("chest"));
        Assert.Equal([-1], InBox("unknown"));
        Assert.False(Scenes.GetShop("smith", out _));
        Scenes.ClearBox("", empty: false);
        Assert.Equal([-1], InBox("chest"));
    }

    [Fact]
    public void ADroppedItemAppearsOnceHoweverOftenItsSceneIsEntered()
    {
        using var world = Start();
        Scenes.Drop(default, new MoneyShortcut(0, 5));
        Scenes.SceneLoaded();
        var dropped = Assert.Single(world.FindAll<ItemCollector>());
        // Removes the object but not the memory of it, so the next SceneLoaded has to create it
        // again.
        HaldenWrapper.Destroy(dropped.WorldObject);
        world.Step(0.1f);
        Assert.Empty(world.FindAll<ItemCollector>());
        Scenes.SceneLoaded();
        Assert.Equal(5, Assert.Single(world.FindAll<ItemCollector>()).ItemList.Single().Quantity);
    }

    [Fact]
    public void NothingIsRememberedIfTheProjectDoesNotWantIt()
    {
        using var world = Start(SaveOption.None);
        Scenes.AddToItemBox("chest", Money(5), true);
        Scenes.AddToShop("smith", Money(5));
        Assert.False(Scenes.HasItemBoxes || Scenes.GetShop("smith", out _));
    }

    [Fact]
    public void ASavedGameRestoresRememberedThingsAndSkipsUnknownOnes()
    {
        using var world = Start(SaveOption.Save);
        Scenes.AddToItemBox("chest", Money(5), true);
        Scenes.SetItemBox("empty", []);
        Scenes.ItemCollected("field", 3);
        Scenes.BattleFinished("field", 4);
        Scenes.SetScenePosition("field", new("field", -1) { type = SceneTargetType.Position, position = new(1, 2, 3) });
        Scenes.GetObjectVariables("door").Set("open", true);
        var saved = Scenes.SaveGame();
        // Puts an entry of a foreign type before the real stack. Loading has to skip it and still
        // reach the 5 behind it.
        var strange = new DataObject();
        strange.Set(DataSerializer.TYPE, "World");
        saved.GetFile("boxes")!.Set("chest", (DataObject[])[strange, .. saved.GetFile("boxes")!.GetFileArray("chest")!]);

        // Without this, the checks could pass on what was remembered before saving.
        Scenes.Clear();
        Scenes.LoadGame(saved);
        Assert.Equal([5], InBox("chest"));
        Assert.Equal([], InBox("empty"));
        Assert.True(Scenes.IsItemCollected("field", 3) && Scenes.IsBattleFinished("field", 4) && Scenes.GetObjectVariables("door").GetBool("open"));
        Assert.Equal(new(1, 2, 3), Scenes.GetScenePosition("field")!.position);
    }
}
