/*
 * Follows game variables from being set, through a save written as XML and parsed again, into a
 * second handler, and checks what survives.
 */
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class VariableTests
{
    [Fact]
    public void VariablesAreSavedAsTheSettingsChooseAndReadBack()
    {
        using var world = World.Create();
        new ProjectBuilder().With<SaveGameMenuSettings>(settings => settings.gameVariableList = ["secret"]).Start(world);
        var store = Tarv.Game.Variables;
        var notifications = 0;
        store.Changed += () => notifications++;
        store.Set("", "nobody");
        // The text contains the end mark of an XML CDATA section, which must not cut the value
        // short.
        store.Set("name", "a]]>b");
        store.Set("secret", true);
        store.ChangeFloat("money", 0, FormulaOperator.Divide);
        store.Set("place", new Vector3(1, 2, 3));
        // Five writes ran, so one of them must pass without a notification.
        Assert.Equal(4, notifications);
        Assert.False(store.Check("nothing", false));

        var (save, door, loaded) = (new DataObject(), new VariableHandler(), new VariableHandler());
        save.Set("Old Red Chest", store.SaveGame());
        save.Set("Old Red Door", door.SaveGame());
        save = new XMLParser(save.GetDataFile("savegame1", false).GetXML()).Parse();
        loaded.LoadGame(save.GetFile("Old Red Chest"));
        // Variables in gameVariableList are left out of the save here, so the store matches only
        // without this one.
        store.Remove("secret");
        Assert.True(loaded.IsEqual(store));
        // Loading replaces earlier values: an empty save empties the handler.
        loaded.LoadGame(save.GetFile("Old Red Door"));
        Assert.True(loaded.IsEmpty);

        var flat = new DataObject();
        flat.Set("money", 5f);
        loaded.LoadGame(flat);
        Assert.Equal(5, loaded.GetFloat("money"));
        Assert.Empty(loaded.GetStringKeys());
    }
}
