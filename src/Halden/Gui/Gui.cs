using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Numerics;

namespace Halden;

/// <summary>How an image fills a rectangle with other proportions.</summary>
public enum PictureFit { Stretch = 0, Crop = 1, Fit = 2 }

/// <summary>
/// The immediate-mode GUI. Its controls work only inside <c>EveryGuiPass</c>, and their areas are relative to the current group's upper
/// left corner. Matrix, skin, depth and tints are reset before each pass.
/// </summary>
public static partial class Gui
{
    private static GuiStage Stage => World.Current.Gui;

    /// <summary>
    /// The stage that draws the GUI and handles its input. For methods that work only inside <c>EveryGuiPass</c>: if such a
    /// method is called elsewhere, the log names its caller.
    /// </summary>
    private static GuiStage Pass
    {
        get
        {
            if (!Stage.IsInPass)
                NameCaller();
            return Stage;
        }
    }

    /// <summary>
    /// How many GUI calls outside <c>EveryGuiPass</c> are always traced to their callers. Of the later calls, only some are
    /// traced, since tracing is slow: see <see cref="NextMisplaced"/>.
    /// </summary>
    private const int FirstMisplaced = 50;

    /// <summary>
    /// The first <see cref="FirstMisplaced"/> calls outside <c>EveryGuiPass</c> are traced to their callers.
    /// After that, only one in this many calls is traced.
    /// </summary>
    private const int NextMisplaced = 97;

    private static void NameCaller()
    {
        var calls = ++Stage.MisplacedCalls;
        if (calls > FirstMisplaced && calls % NextMisplaced != 0)
            return;
        var caller = Caller();
        if (Stage.MisplacedCallers.Add(caller))
            EngineLog.Error($"{caller} uses the Gui outside EveryGuiPass, where nothing is drawn or clicked. Move the call into EveryGuiPass.");
    }

    private static string Caller()
    {
        foreach (var frame in new StackTrace().GetFrames())
            if (frame.GetMethod() is { DeclaringType: { } type } method && type != typeof(Gui))
                return NameOf(type, method.Name);
        return "Something";
    }

    /// <summary>
    /// Returns the names of the class and method as in the source code. The compiler renames lambdas and
    /// async methods, for example to "&lt;Load&gt;d__1".
    /// </summary>
    private static string NameOf(Type type, string method)
    {
        for (; type.Name.StartsWith('<') && type.DeclaringType is { } outer; type = outer)
            if (!method.StartsWith('<'))
                method = type.Name;
        return $"{type.Name}.{method.Split(['<', '>'], StringSplitOptions.RemoveEmptyEntries)[0]}";
    }

    public static GuiEvent Event => Stage.Event;
    public static Matrix4x4 Matrix { get => Stage.Matrix; set => Stage.Matrix = value; }
    public static GuiSkin Skin { get => Stage.Skin; set => Stage.Skin = value; }

    /// <summary>The depth of the script that is drawing. Scripts with a lower depth draw above those with a higher one.</summary>
    public static float Depth { get => Stage.Depth; set => Stage.Depth = value; }

    /// <summary>Tint of everything that the script draws from now on in this pass.</summary>
    public static Color Color { get => Stage.Colors.All; set => Stage.Colors = Stage.Colors with { All = value }; }
    public static Color BackgroundColor { get => Stage.Colors.Background; set => Stage.Colors = Stage.Colors with { Background = value }; }
    public static Color ContentColor { get => Stage.Colors.Content; set => Stage.Colors = Stage.Colors with { Content = value }; }

    /// <summary>Whether controls react. While this is false, they are drawn pale.</summary>
    public static bool Enabled { get => Stage.Enabled; set => Stage.Enabled = value; }

    /// <summary>
    /// The tooltip of the control under the pointer; empty if there is none. Read it after the calls that
    /// show the controls, since it is empty until then.
    /// </summary>
    public static string Tooltip => Stage.Tooltip;

    /// <param name="letters">Number of characters to show so far. Lines break as in the whole text, so
    /// no letter moves while others appear.</param>
    public static void Label(Rect area, GuiContent content, GuiStyle? style = null, int letters = int.MaxValue) =>
        Show(area, content, style ?? Skin.label, letters);

    public static void Box(Rect area, GuiContent content, GuiStyle? style = null) => Show(area, content, style ?? Skin.box);

    /// <summary>Shows a button. Returns true once for each click, when the player releases the button.</summary>
    public static bool Button(Rect area, GuiContent content, GuiStyle? style = null) =>
        Press(area, content, style ?? Skin.button, isOn: false);

    public static bool Toggle(Rect area, bool on, GuiStyle? style = null) => Toggle(area, on, GuiContent.None, style);

    public static bool Toggle(Rect area, bool on, GuiContent content, GuiStyle? style = null) =>
        Press(area, content, style ?? Skin.toggle, on) ? !on : on;

    public static float HorizontalSlider(Rect area, float value, float from, float to, GuiStyle? slider = null, GuiStyle? thumb = null) =>
        Slide(area, value, from, to, vertical: false, slider ?? Skin.horizontalSlider, thumb ?? Skin.horizontalSliderThumb, 0);

    public static float VerticalSlider(Rect area, float value, float from, float to, GuiStyle? slider = null, GuiStyle? thumb = null) =>
        Slide(area, value, from, to, vertical: true, slider ?? Skin.verticalSlider, thumb ?? Skin.verticalSliderThumb, 0);

    /// <summary>
    /// Shows a grid of buttons, of which one is selected. Returns the index of the selected button,
    /// which changes when the player presses another.
    /// </summary>
    public static int SelectionGrid(Rect area, int selected, IReadOnlyList<GuiContent> contents, int columns, GuiStyle? style = null)
    {
        columns = Math.Max(1, columns);
        var rows = (contents.Count + columns - 1) / columns;
        for (var i = 0; i < contents.Count; i++)
        {
            var (width, height) = (area.Width / columns, area.Height / rows);
            var cell = new Rect(area.X + i % columns * width, area.Y + i / columns * height, width - 2, height - 2);
            if (Press(cell, contents[i], style ?? Skin.button, i == selected))
                selected = i;
        }
        return selected;
    }

    /// <summary>
    /// Begins a group. Until <see cref="EndGroup"/>, positions are relative to the group's upper left
    /// corner, and everything outside the group is hidden.
    /// </summary>
    public static void BeginGroup(Rect area) => Pass.BeginGroup(area);

    /// <summary>
    /// Masks everything that is added to the current group from now on: it is visible only where the image <paramref name="shape"/> is
    /// opaque. Null adds no mask.
    /// </summary>
    public static void CutTo(Rect area, Texture? shape) => Stage.CutTo(area, shape);

    public static void EndGroup() => Stage.EndGroup();

    /// <summary>
    /// Begins a scroll view, which shows a part of a larger area. All controls up to <see cref="EndScrollView"/> belong to this area.
    /// Returns the new scroll position. Pass it as <paramref name="scroll"/> at the next call.
    /// </summary>
    /// <param name="inside">The larger area.</param>
    public static Vector2 BeginScrollView(Rect area, Vector2 scroll, Rect inside, bool alwaysHorizontal = false, bool alwaysVertical = false)
    {
        var (bar, flatBar) = (Skin.verticalScrollbar.fixedWidth, Skin.horizontalScrollbar.fixedHeight);
        var vertical = alwaysVertical || inside.Height > area.Height;
        var horizontal = flatBar > 0 && (alwaysHorizontal || inside.Width > area.Width - (vertical ? bar : 0));
        var shown = new Rect(area.X, area.Y, area.Width - (vertical ? bar : 0), area.Height - (horizontal ? flatBar : 0));
        var most = Vector2.Max(Vector2.Zero, inside.Size - shown.Size);
        if (Event.Kind == GuiEventKind.Scroll && Stage.Hovers(area))
        {
            // Scrolls 40 pixels for each notch of the wheel.
            scroll.Y += Event.Scroll * 40;
            Event.Use();
        }
        if (vertical)
            scroll.Y = Slide(new(shown.XMax, area.Y, bar, shown.Height), scroll.Y, 0, most.Y, vertical: true,
                Skin.verticalScrollbar, Skin.verticalScrollbarThumb, shown.Height / MathF.Max(1, inside.Height));
        if (horizontal)
            scroll.X = Slide(new(area.X, shown.YMax, shown.Width, flatBar), scroll.X, 0, most.X, vertical: false,
                Skin.horizontalScrollbar, Skin.horizontalScrollbarThumb, shown.Width / MathF.Max(1, inside.Width));
        scroll = Vector2.Clamp(scroll, Vector2.Zero, most);
        Stage.BeginGroup(shown, scroll + inside.Position);
        return scroll;
    }

    public static void EndScrollView() => Stage.EndGroup();

    /// <summary>
    /// Opens a window: a group that is drawn above everything else and receives clicks first. Its position
    /// doesn't depend on the groups around the call.
    /// </summary>
    /// <param name="body">Draws the content. Called as soon as the script's <see cref="Script.EveryGuiPass"/> has ended.</param>
    public static void Window(int id, Rect area, Action<int> body, GuiContent content, GuiStyle? style = null) =>
        Pass.AddWindow(id, area, body, content, style ?? Skin.window);

    public static void DrawTexture(Rect area, Texture? picture, PictureFit fit = PictureFit.Stretch, bool alphaBlend = true, float aspect = 0)
    {
        if (Pass.Event.Kind != GuiEventKind.Repaint || !picture.IsAlive())
            return;
        var uv = new Rect(0, 0, 1, 1);
        var wanted = aspect > 0 ? aspect : picture.Width / (float)Math.Max(1, picture.Height);
        var wider = area.Width / MathF.Max(1e-6f, area.Height) / wanted;
        if (fit == PictureFit.Crop)
            uv = wider > 1 ? new(0, (1 - 1 / wider) / 2, 1, 1 / wider) : new((1 - wider) / 2, 0, wider, 1);
        else if (fit == PictureFit.Fit)
            area = wider > 1
                ? new(area.X + area.Width * (1 - 1 / wider) / 2, area.Y, area.Width / wider, area.Height)
                : new(area.X, area.Y + area.Height * (1 - wider) / 2, area.Width, area.Height * wider);
        Stage.List.Picture(area, uv, Color.ToRgba(), Stage.LocalToWindow, picture, alphaBlend ? null : Opaque);
    }

    /// <summary>Draws a part of an image. The part's coordinates go from (0, 0) at the image's lower left to (1, 1) at its upper right.</summary>
    public static void DrawTexture(Rect area, Texture? picture, Rect coordinates, Material? material = null)
    {
        if (Pass.Event.Kind == GuiEventKind.Repaint && picture.IsAlive())
            Stage.List.Picture(area, new(coordinates.X, 1 - coordinates.YMax, coordinates.Width, coordinates.Height),
                Color.ToRgba(), Stage.LocalToWindow, picture, material);
    }

    private static readonly Material Opaque = new("Opaque");

    private static void Show(Rect area, GuiContent content, GuiStyle style, int letters = int.MaxValue)
    {
        var stage = Pass;
        if (content.Tooltip != "" && stage.Hovers(area))
            stage.Tooltip = content.Tooltip;
        if (stage.Event.Kind == GuiEventKind.Repaint)
            GuiPainter.Draw(stage, area, content, style, style.normal, letters: letters);
    }

    private static bool Press(Rect area, GuiContent content, GuiStyle style, bool isOn)
    {
        var stage = Pass;
        var control = stage.NextControl(ControlKind.Button, area);
        var hovers = stage.Hovers(area);
        if (hovers && content.Tooltip != "")
            stage.Tooltip = content.Tooltip;
        switch (stage.Event.Kind)
        {
            case GuiEventKind.Press when hovers && stage.Event.Button == 0:
                stage.Controls.Hot = control;
                stage.Event.Use();
                break;
            case GuiEventKind.Release when stage.Controls.Hot == control:
                stage.Controls.Hot = default;
                stage.Event.Use();
                return hovers;
            case GuiEventKind.Repaint:
                var isHot = stage.Controls.Hot == control;
                GuiPainter.Draw(stage, area, content, style,
                    style.State(hovers && (isHot || stage.Controls.Hot == default), isHot && hovers, isOn, stage.Controls.Focus == control));
                break;
        }
        return false;
    }

    /// <param name="share">The length of the thumb as a share of the track, from 0 to 1. With 0, the
    /// thumb has the size that its style defines.</param>
    private static float Slide(Rect area, float value, float from, float to, bool vertical, GuiStyle groove, GuiStyle thumb, float share)
    {
        var stage = Pass;
        var control = stage.NextControl(ControlKind.Slider, area);
        var length = vertical ? area.Height : area.Width;
        var size = share > 0 ? MathF.Max(16, length * MathF.Min(1, share)) : MathF.Min(length, vertical ? thumb.fixedHeight : thumb.fixedWidth);
        var way = MathF.Max(1e-3f, length - size);
        var pressed = stage.Event.Kind == GuiEventKind.Press && stage.Event.Button == 0 && stage.Hovers(area);
        if (pressed)
            stage.Controls.Hot = control;
        if (stage.Controls.Hot == control && stage.Event.Kind is GuiEventKind.Press or GuiEventKind.Drag)
        {
            var at = stage.Event.MousePosition - area.Position;
            value = Maths.Lerp(from, to, ((vertical ? at.Y : at.X) - size / 2) / way);
            stage.Event.Use();
        }
        if (stage.Event.Kind != GuiEventKind.Repaint)
            return value;
        GuiPainter.Draw(stage, area, GuiContent.None, groove, groove.normal);
        var gone = to == from ? 0 : Maths.Clamp01((value - from) / (to - from)) * way;
        var place = vertical ? new Rect(area.X, area.Y + gone, area.Width, size) : new Rect(area.X + gone, area.Y, size, area.Height);
        GuiPainter.Draw(stage, place, GuiContent.None, thumb, thumb.State(stage.Hovers(place), stage.Controls.Hot == control), filling: true);
        return value;
    }
}
