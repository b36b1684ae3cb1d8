/*
 * Loads a canvas scene and a template from handwritten JSON and checks where their objects end up.
 * The files are held in memory as constants, opened as a world and loaded by name; after one frame
 * the tests look up objects and compare positions and sizes. The scene's references tie it
 * together: the button calls a method of the stage script by id, and the script's field names the
 * template.
 */
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class CanvasFileTests
{
    private sealed class CanvasFileStage : Script
    {
        /// <summary>
        /// Filled from the scene by its name, so it must match the "entry" key in Menu.
        /// </summary>
        public WorldObject? entry = null;
        public List<string> heard = [];

        private void OnClick(WorldObject button) => heard.Add(button.Name);
    }

    /// <summary>
    /// The canvas is 960 by 540 units in a window twice as large, so lengths double on screen.
    /// Here, anchor and pivot [1, 0] tie the button to the lower right corner.
    /// </summary>
    private const string Menu = """
        { "objects": [
          { "id": 1, "name": "Stage", "components": [ { "id": 2, "type": "CanvasFileStage", "fields": { "entry": { "asset": "entry.template" } } } ] },
          { "id": 3, "name": "Canvas", "components": [ { "type": "Canvas", "fields": { "referenceSize": [960, 540] } } ] },
          { "id": 4, "name": "btnNext", "parent": 3, "components": [
            { "type": "RectLayout", "fields": { "anchorMin": [1, 0], "anchorMax": [1, 0], "pivot": [1, 0], "anchoredPosition": [-10, 20], "sizeDelta": [200, 50] } },
            { "type": "CanvasImage", "fields": { "brush": true, "color": "#d8c08c" } },
            { "type": "CanvasButton", "fields": { "whenClicked": [ { "target": { "id": 2 }, "method": "OnClick", "argument": "Self" } ] } } ] },
          { "id": 5, "name": "Label", "parent": 4, "components": [
            { "type": "RectLayout", "fields": { "anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-20, 0] } },
            { "type": "CanvasText", "fields": { "text": "Next", "size": 24, "anchor": "MiddleCenter" } } ] }
        ] }
        """;

    private const string Entry = """
        { "objects": [
          { "id": 1, "name": "Entry", "components": [
            { "type": "RectLayout", "fields": { "anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1], "anchoredPosition": [5, -6], "sizeDelta": [80, 30] } },
            { "type": "CanvasImage" }, { "type": "CanvasButton" } ] },
          { "name": "Text", "parent": 1, "components": [ { "type": "CanvasText" },
            { "type": "RectLayout", "fields": { "anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0] } } ] }
        ] }
        """;

    [Fact]
    public void ACanvasFromAHandwrittenFileIsInPlaceAndCallsItsScript()
    {
        // The world is declared after its files and is therefore disposed before them.
        using var files = new ContentFiles().With("menu.scene", Menu).With("entry.template", Entry);
        using var world = files.Open();
        Scenes.Load("menu");
        world.Step();
        Assert.Empty(EngineLog.Lines);

        var button = world.Find("btnNext")!;
        // The offset of (-10, 20) doubles to 20 pixels from the right edge, 1920 - 20 = 1900, and
        // 40 from the bottom. The label stretches with 20 units less, 200 - 20 = 180, and its
        // position is the button's centre at (1700, 90).
        Assert.Equal(new Vector3(1900, 40, 0), button.Transform.Position);
        Assert.Equal(new Vector2(180, 50), button.Child("Label")!.Get<RectLayout>()!.Size);
        Assert.Equal(new Vector3(1700, 90, 0), button.Child("Label")!.Transform.Position);
        // Tap counts from above, so this is 60 pixels from the bottom, inside the button's range
        // from 40 to 140.
        world.Tap(1800, 1080 - 60);
        Assert.Equal(["btnNext"], world.Find<CanvasFileStage>()!.heard);
    }

    [Fact]
    public void TemplatesKnowTheirSizeAndCopiesKeepTheirOffsetInANewParent()
    {
        using var files = new ContentFiles().With("menu.scene", Menu).With("entry.template", Entry);
        using var world = files.Open();
        Scenes.Load("menu");
        world.Step();
        var template = world.Find<CanvasFileStage>()!.entry!;
        // The template is not on a canvas, yet its stretched child must already have its size.
        Assert.Equal(new Vector2(80, 30), template.Child("Text")!.Get<RectLayout>()!.Size);

        var copy = world.Copy(template);
        // Without keepPlace: false the copy would hold its place in the world instead of its
        // offset of (5, -6) from the new parent's upper left corner, which is (10, 1080 - 12) on
        // screen.
        copy.Transform.SetParent(world.Find("Canvas")!.Transform, keepPlace: false);
        world.Step();
        Assert.Equal(new Vector3(10, 1080 - 12, 0), copy.Transform.Position);
        // No frame follows this copy, so its offset and its child's size must be right at once.
        var again = world.Copy(copy, world.Find("btnNext"));
        Assert.Equal(new Vector2(5, -6), again.Get<RectLayout>()!.AnchoredPosition);
        Assert.Equal(new Vector2(80, 30), again.Child("Text")!.Get<RectLayout>()!.Size);
    }
}
