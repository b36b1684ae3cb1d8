using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Halden;
using TarvFramework.Menu.Parts;
using TarvFramework.Tests.Gui;

namespace TarvFramework.Tests.Menus;

/// <summary>Opens menu screens, reads their real boxes, and uses them as a player would.</summary>
internal sealed class PlayedMenu : IDisposable
{
    private readonly World world;

    /// <param name="world">A running game. Tests that read boxes with <see cref="this[string]"/> have to start it with
    /// <see cref="Boxes"/>.</param>
    /// <param name="parts">The parts of the first screen. Without any parts, no screen opens until <see cref="Open"/> is called.</param>
    public PlayedMenu(World world, params BaseMenuPart[] parts)
    {
        this.world = world;
        world.Step(0.02f);
        if (parts.Length > 0)
            Open(parts);
    }

    /// <summary>Opens the first screen with these parts.</summary>
    /// <returns>The text and the buttons of the focused box; see <see cref="Shown"/>.</returns>
    public static string Open(params BaseMenuPart[] parts)
    {
        Screen.part = parts;
        Screen.Show();
        Pass();
        return Shown;
    }

    /// <summary>
    /// Returns a function that adds a GUI box template for each of these names to a project. The boxes stand side by side on the canvas.
    /// </summary>
    public static Action<ProjectBuilder> Boxes(params string[] names) => project => project
        .With<MenuSettings>(settings => settings.guiSystemType = GUISystemType.NewUI)
        .With<GUIBoxesSettings>(section => section.data =
            [.. names.Select((name, i) => new GUIBoxSetting(name) { boxBounds = new(20 + 320 * i, 50, 300, 900), heightAdjustment = BoxHeightAdjustment.Auto })]);

    public static MenuScreen Screen => Tarv.MenuScreens.Get(0);

    public static void Pass(int frames = 5) => World.Current.Pass(frames * 0.02f);

    private static IEnumerable<WorldObject> Find(string box) =>
        Tarv.GUI.GetLayerObject(0)!.Transform.Children.Select(child => child.WorldObject).Where(shown => shown.Name == box && shown.Active);

    private static IEnumerable<WorldObject> ButtonsOf(string box) =>
        Find(box).SelectMany(shown => shown.AllInChildren<CanvasButton>()).Select(button => button.WorldObject);

    /// <summary>Returns the text of a button, in brackets if it is inactive.</summary>
    private static string TextOf(WorldObject button)
    {
        var text = string.Concat(button.AllInChildren<CanvasText>().Select(text => text.Text)).Trim();
        return button.Get<CanvasButton>()!.Interactable ? text : $"({text})";
    }

    /// <summary>The texts of the buttons in an open box, separated by commas. The texts of inactive buttons are in brackets.</summary>
    public string this[string box] => string.Join(", ", ButtonsOf(box).Select(TextOf));

    /// <summary>The name of the focused box's template.</summary>
    public static string? Focus => Tarv.GUI.Focus?.settings.name;

    /// <summary>Returns the texts in an open box, separated by vertical bars. Leaves out the texts of its buttons.</summary>
    public static string Say(string box) => string.Join('|', Find(box).SelectMany(shown => shown.AllInChildren<CanvasText>())
        .Where(text => text.WorldObject.ActiveInHierarchy && text.Text.Trim() != "" && !text.WorldObject.InAncestors<CanvasButton>().IsAlive())
        .Select(text => text.Text.Trim()));

    private static readonly FieldInfo choices = typeof(DialogueContent).GetField("choices", BindingFlags.Instance | BindingFlags.NonPublic)!,
        area = typeof(GUIBoxContent).GetField("contentBounds", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>The buttons of the focused box.</summary>
    public static ChoiceContent[] Choices => Tarv.GUI.Focus?.Content is DialogueContent content ? (ChoiceContent[]?)choices.GetValue(content) ?? [] : [];

    /// <summary>
    /// The focused box's text and buttons, or "-" if no box has the focus. The selected button is in
    /// brackets, and inactive ones have an exclamation mark.
    /// </summary>
    public static string Shown => Tarv.GUI.Focus is not { Content: { } content } ? "-" : string.Join(" ", [
        .. content is DialogueContent { Text: not "" } dialogue ? [$"{dialogue.Text}:"] : (string[])[],
        .. Choices.Select((choice, i) => (i == content.Selection ? $"[{choice.Content.Text}]" : choice.Content.Text) + (choice.Active ? "" : "!")),
    ]);

    /// <returns>The text and the buttons that are shown afterwards.</returns>
    public string Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            world.Tap(key, 0.4f);
        }
        return Shown;
    }

    /// <summary>Clicks on the button with this text in the focused box. Works in the immediate-mode GUI and on the canvas.</summary>
    /// <returns>The text and the buttons that are shown afterwards.</returns>
    public string Click(string button) => Click(Array.FindIndex(Choices, choice => choice.Content.Text == button));

    public string Click(int button)
    {
        var box = Tarv.GUI.Focus!;
        var place = box.windowRect.Position + ((Rect)area.GetValue(box.Content)!).Position + Choices[button].buttonBounds.Center;
        BoxTests.Click(world, place.X, place.Y);
        Pass(20);
        return Shown;
    }

    public void Click(string box, string button)
    {
        MoveTo(box, button);
        world.PressMouse(0);
        world.Step(0.02f);
        world.ReleaseMouse(0);
        Pass();
    }

    /// <param name="meanwhile">Called between pressing and releasing the mouse button.</param>
    public void Hold(string box, string button, Action meanwhile)
    {
        MoveTo(box, button);
        world.PressMouse(0);
        world.Step(0.02f);
        meanwhile();
        Pass(2);
        world.ReleaseMouse(0);
        Pass();
    }

    /// <param name="toButton">The button onto which the dragged one is dropped; null to drop it beside the buttons.</param>
    public void Drag(string box, string button, string toBox, string? toButton) => Drag(box, button, () => MoveTo(toBox, toButton));

    /// <summary>Drags a button out of its box to a place on the screen, in pixels from the lower left.</summary>
    public void Drag(string box, string button, Vector2 place) => Drag(box, button, () => MoveTo(place));

    private void Drag(string box, string button, Action move)
    {
        MoveTo(box, button);
        world.PressMouse(0);
        world.Step(0.02f);
        move();
        world.ReleaseMouse(0);
        Pass();
    }

    /// <summary>Drags a button to the middle of the screen, where the scene is visible.</summary>
    public void DragOut(string box, string button)
    {
        MoveTo(box, button);
        world.PressMouse(0);
        world.Step(0.02f);
        world.Move(new(world.Width / 2, world.Height / 2));
        world.Step(0.02f);
        world.ReleaseMouse(0);
        Pass();
    }

    /// <summary>Adds the main camera to the scene, and puts a combatant into the middle of its image.</summary>
    public void ShowInScene(Combatant somebody)
    {
        var camera = world.Add("Main Camera");
        camera.Tag = "MainCamera";
        camera.Add<Camera>();
        var body = world.Add(somebody.GetName());
        body.Transform.Position = new(0, 0, 10);
        body.Add<BoxCollider>();
        somebody.SpawnedObject = body;
    }

    private void MoveTo(string box, string? button)
    {
        var layout = (button == null ? Find(box).First().Get<GUIBoxComponent>()!.ContentBox : ButtonsOf(box).First(shown => TextOf(shown) == button)).Get<RectLayout>()!;
        var place = layout.Transform.PointToWorld(new Vector3(button == null ? layout.Rect.Position + new Vector2(3) : layout.Rect.Center, 0));
        MoveTo(new Vector2(place.X, place.Y));
    }

    private void MoveTo(Vector2 place)
    {
        world.Move(place);
        world.Step(0.02f);
    }

    public void Dispose() => world.Dispose();
}
