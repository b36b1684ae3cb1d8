using System;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class CanvasBoxTests
{
    private static World Start(params Func<GUIBoxSetting>[] boxes) =>
        BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = GUISystemType.NewUI), boxes);

    private static string[] NamesBelow(WorldObject obj) => [.. obj.Transform.Children.Select(child => child.WorldObject.Name)];

    private static GUIBox Open(string text, params ChoiceContent[] choices)
    {
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new DialogueContent(text, "Kenji", choices.Length == 0 ? null : choices, null);
        box.InitIn();
        return box;
    }

    [Fact]
    public void BoxesStandOnTheirLayersAndGiveBackWhatTheyUsed()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { layerID = 1, boxBounds = new(100, 50, 300, 200) });
        Assert.Equal(["Notifications", "Layer 0: Low", "Layer 1: High", "Screen Fader"], NamesBelow(Tarv.GUI.Canvas!.WorldObject));
        var box = Open("Halt!");
        var layer = Tarv.GUI.GetLayerObject(1)!;
        Assert.Equal(["Images", "Speech"], NamesBelow(layer));
        var container = box.uiComponent!.WorldObject;
        Assert.True(container.Active);
        Assert.Equal(new(100, -50), container.Get<RectLayout>()!.AnchoredPosition);
        Assert.Equal(new(300, 200), box.uiComponent.ContentBox.Get<RectLayout>()!.Size);
        Assert.Equal(["Halt!", "Kenji"], container.AllInChildren<CanvasText>().Select(text => text.Text).Where(text => text != "").Order());

        box.InitOut();
        world.Step(0.02f);
        Assert.Equal(["Images"], NamesBelow(layer));
        Assert.True(Tarv.GUI.NewUIPool.PoolObject.AllInChildren<CanvasText>().Count >= 2);
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>A value that changes while the player presses.</summary>
    private sealed class Counter : HUDWrapper
    {
        public Notify? Changed;

        public override bool RegisterDisplayUpdate(Notify notify)
        {
            Changed += notify;
            return true;
        }

        public override bool UnregisterDisplayUpdate(Notify notify)
        {
            Changed -= notify;
            return true;
        }

        public override void CreateHUDContent(GUIBox box, bool adjustWidth, bool adjustHeight, ref Rect bounds) { }
    }

    [Fact]
    public void AChoiceWhoseValuesChangeKeepsItsButton()
    {
        var counter = new Counter();
        using var world = Start(() => new GUIBoxSetting("Menu"));
        var choices = new[] { new ChoiceContent("Health") { data = counter }, new ChoiceContent("Back") };
        Open("", choices);
        world.Step(0.02f);
        var buttons = Array.ConvertAll(choices, choice => choice.ButtonObject);
        counter.Changed!();
        world.Step(0.02f);
        Assert.Equal(buttons, choices.Select(choice => choice.ButtonObject));
        Assert.Equal(["Health", "Back"], choices.Select(choice => string.Concat(choice.ButtonObject!.AllInChildren<CanvasText>().Select(text => text.Text))));
    }

    [Fact]
    public void ABoxGrowsAboutItsAnchor()
    {
        using var world = Start(() => new GUIBoxSetting("Growing") { boxBounds = new(100, 100, 200, 100), openBoxBehaviour = new() { useScale = true, scaleTime = 1 } });
        var layout = Open("Big").uiComponent!.WorldObject.Get<RectLayout>()!;
        Assert.Equal(new Vector2(150, -125), layout.AnchoredPosition);
        Assert.Equal(0.5f, layout.WorldObject.Transform.LocalScale.X, 0.001f);
    }
}
