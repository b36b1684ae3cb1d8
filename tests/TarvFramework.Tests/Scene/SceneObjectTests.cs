/*
 * Checks where the name, icon, cursor and tooltip of a scene object come from, and when its
 * component destroys it. Start defines two types and three objects that the tests refer to by
 * index. Some tests ask these definitions directly, while others place components in the world and
 * step it so that the pointer, the tooltip or the destroy check can react.
 */
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class SceneObjectTests
{
    /// <summary>
    /// Gate has type 1, Stone. Wall has type 9, which doesn't exist, and Shrine has type 1 but its
    /// own cursor. The name of type 0 contains two text codes, %wood and the variable "locks",
    /// which are filled in for an object in the scene.
    /// </summary>
    private static World Start()
    {
        var world = World.Create();
        new ProjectBuilder()
            .With<SceneObjectTypesSettings>(section => section.data = [new($"Door %wood {TextCode.VariableIFloat}locks#") { useObjectVariableTextCodes = true }, new("Stone")])
            .With<SceneObjectsSettings>(section => section.data =
                [new("Gate") { typeID = 1 }, new("Wall") { typeID = 9 }, new("Shrine") { typeID = 1, ownCursorChange = true, cursorChange = new() }])
            .Start(world);
        return world;
    }

    [Fact]
    public void AnObjectInheritsWhatItLacksFromItsType()
    {
        using var world = Start();
        var (objects, types) = (Tarv.SceneObjects, Tarv.SceneObjectTypes);
        Assert.Same(types.Get(1).cursorChange, objects.Get(0).Cursor);
        // Type 9 is out of range, so Wall gets the cursor of the first type.
        Assert.Same(types.Get(0).cursorChange, objects.Get(1).Cursor);
        Assert.Same(objects.Get(2).cursorChange, objects.Get(2).Cursor);
        Assert.Equal("#sceneobject.icon2#", objects.Get(2).GetIconTextCode());
        // GetName reports an index that is out of range, while Get falls back to the first entry,
        // Gate.
        Assert.Equal(("SceneObject -1 not found", "Gate"), (objects.GetName(-1), objects.Get(-1).GetName()));
        Assert.Equal("0: Gate", Tarv.GetTypedNames(TarvDataType.SceneObject, true)[0]);
        Tarv.EditorSettings.popupTypedSceneObject = true;
        Assert.Equal("Stone/0: Gate", Tarv.GetTypedNames(TarvDataType.SceneObject, true)[0]);
    }

    [Fact]
    public void TextsOfATypeUseTheValuesOfTheObjectInTheScene()
    {
        using var world = Start();
        // A decoy: the type's text must show the object's own value, so this 9 may not appear in
        // any result below.
        Tarv.Game.Variables.Set("locks", 9f);
        var component = world.Add("Door").Add<SceneObjectComponent>();
        // Has a value for language 0 only.
        component.customTextCode = [new() { textCode = "%wood", value = ["of cedar"] }];
        var type = new SceneObjectTypeWrapper(Tarv.SceneObjectTypes.Get(0), component);
        // The door has no variables yet, so "locks" gives 0 rather than the game's 9.
        Assert.Equal("Door of cedar 0", type.GetName());
        // The variables sit on a child of the door and are still found from the component above.
        world.Add("Locks", component.WorldObject).Add<ObjectVariablesComponent>().GetHandler().Set("locks", 3f);
        Assert.Equal("Door of cedar 3", type.GetContent().Text);
        Tarv.Game.Language = 1;
        // Language 1 has no value for %wood. It becomes empty text and leaves the two spaces
        // around it.
        Assert.Equal("Door  3", type.GetContent().Text);
    }

    [Fact]
    public void TheObjectUnderThePointerShowsItsNameAndItsCursor()
    {
        using var world = Start();
        world.Add("Eye").Add<Camera>().WorldObject.Tag = "MainCamera";
        var gate = world.Add("Gate");
        // Places the gate in front of the camera, so that the pointer in the middle of the screen
        // meets its collider.
        gate.Transform.Position = new(0, 0, 5);
        gate.Add<BoxCollider>();
        var component = gate.Add<SceneObjectComponent>();
        component.sceneObjectID = 2;
        // Shrine uses its own cursor, so this texture is the one expected while the pointer is
        // over the gate.
        var hand = Tarv.SceneObjects.Get(2).cursorChange!.texture = new Texture(4, 4);
        world.Move(new(world.Width / 2, world.Height / 2));
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal("Shrine", Tarv.GUI.TooltipContent?.GetName());
        Assert.Same(hand, world.Cursor.Picture);

        // A box now covers the object, so the pointer no longer reaches it.
        var box = Tarv.GUIBoxes.Create(0);
        (box.settings.boxBounds, box.bounds) = (default, new(0, 0, 5000, 5000));
        box.Content = new DialogueContent("");
        box.InitIn();
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal((null, null), (Tarv.GUI.TooltipContent, world.Cursor.Picture));
        // Ends the box at once. The object is reachable again although the pointer hasn't moved.
        box.SetOutDone();
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Same(hand, world.Cursor.Picture);

        // The object vanishes under a resting pointer. Tooltip and cursor must be reset without an
        // error in the log.
        EngineObject.DestroyNow(gate);
        world.Step(0.02f);
        Assert.Null(Tarv.GUI.TooltipContent);
        Assert.Null(world.Cursor.Picture);
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>Both children of the village have names, and a coin lies there too. The wall's stone contains another coin.</summary>
    [Theory]
    [InlineData("Village/Wall", "Wall")]
    [InlineData("Village/Wall/Stone", "Wall")]
    [InlineData("Village/Entrance/Hinge", "Gate")]
    [InlineData("Village/Coin", "Coin")]
    [InlineData("Village/Ground", null)]
    [InlineData("Village", null)]
    public void ThingsBelowACommonObjectHaveTheirOwnNames(string path, string? name)
    {
        using var world = Start();
        Tarv.Items.data = [new("Coin")];
        Put<SceneObjectComponent>("Village/Entrance/Arch").sceneObjectID = 0;
        Put<SceneObjectComponent>("Village/Wall").sceneObjectID = 1;
        Put<ItemCollector>("Village/Wall/Stone");
        Put<ItemCollector>("Village/Coin");
        // Creates the object if no component was put there, as for Ground and Hinge.
        var thing = Find(path);
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal(name, ComponentHelper.GetContent(thing)?.GetName());

        T Put<T>(string path) where T : Component, new() => Find(path).Add<T>();

        // Walks down the path and creates each part that is missing, so paths with a common
        // beginning share their parents.
        WorldObject Find(string path)
        {
            WorldObject? found = null;
            foreach (var part in path.Split('/'))
                found = found == null ? world.Find(part) ?? world.Add(part) : found.Child(part) ?? world.Add(part, found);
            return found!;
        }
    }

    [Fact]
    public void AnObjectOnlyStaysWhileItsConditionsHold()
    {
        using var world = Start();
        var gate = world.Add("Gate");
        var component = gate.Add<SceneObjectComponent>();
        // Has the conditions checked again while the object exists, so a later change can still
        // destroy it.
        component.repeatDestroy = true;
        world.Step(0.02f);
        Assert.True(gate.IsAlive());
        // The object has no variables of its own, so the condition fails.
        component.checkObjectVariables = true;
        // The check doesn't run on each step. After 0.92 seconds in total the gate still stands,
        // and after 1.12 seconds it is gone.
        world.Step(0.9f);
        Assert.True(gate.IsAlive());
        world.Step(0.2f);
        Assert.False(gate.IsAlive());
    }
}
