using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Runs the passes of the immediate-mode GUI every frame: one for the layout, one for each input, and one for drawing.</summary>
internal sealed class GuiStage(World world)
{
    private readonly List<Drawing> drawings = [];
    private readonly List<Drawing> spare = [];
    private readonly List<WindowCall> windowCalls = [];
    private readonly List<WindowPlace> windows = [];
    private readonly List<WindowPlace> newWindows = [];
    private readonly Stack<GuiGroup> groups = new();
    private readonly GuiSkin defaultSkin = new();

    /// <summary>The ID of the GUI window whose controls are being processed; 0 for controls outside windows.</summary>
    private long currentWindow;

    private sealed record Drawing(DrawList List)
    {
        public float Depth;
        public int Order;
    }

    private sealed record WindowCall(int Id, Rect Area, Action<int> Body, GuiContent Content, GuiStyle Style, GuiColors Colors, GuiSkin Skin, Matrix4x4 Matrix);

    private readonly record struct WindowPlace(long Id, Rect Area);

    public GuiEvent Event { get; } = new();

    /// <summary>Whether scripts are running their <c>EveryGuiPass</c>. Only then do controls draw and react.</summary>
    public bool IsInPass { get; private set; }

    /// <summary>How often code has used the <see cref="Gui"/> outside <c>EveryGuiPass</c>. Such calls have no effect.</summary>
    public int MisplacedCalls { get; set; }

    /// <summary>Methods that have used the <see cref="Gui"/> outside <c>EveryGuiPass</c>. The log names each of them only once.</summary>
    public HashSet<string> MisplacedCallers { get; } = [];

    public Matrix4x4 Matrix { get; set; } = Matrix4x4.Identity;
    public GuiSkin Skin { get => field.Alive() ?? defaultSkin; set; }
    public float Depth { get; set; }
    public GuiColors Colors { get; set; } = GuiColors.Plain;
    public bool Enabled { get; set; } = true;
    public DrawList List { get; private set; } = new();
    public GuiGroup Group { get; private set; }
    public string Tooltip { get; set; } = "";
    public GuiControls Controls { get; } = new();

    public void Run()
    {
        world.Drawing.Gui.Clear();
        if (!world.HasGuiScripts)
        {
            Controls.DropFocus();
            world.Input.IsGuiTypedInto = false;
            return;
        }
        var at = FromLowerLeft(world.Input.Pointer);
        // The layout comes first, so that events find the windows where they are in this frame.
        newWindows.Clear();
        SendEvent(GuiEventKind.Layout, at);
        windows.Clear();
        windows.AddRange(newWindows);
        PassPointer(at);
        PassKeys(at);
        // The repaint comes last, so that it shows what the events have changed.
        SendEvent(GuiEventKind.Repaint, at);
        world.Input.IsGuiTypedInto = Controls.IsTyping;
        ShowDrawings();
    }

    public Vector2 ToLocal(Vector2 pointer) =>
        Matrix3x2.Invert(LocalToWindow, out var back) ? Vector2.Transform(pointer, back) : Vector2.Zero;

    /// <summary>The matrix that converts positions in the current group of controls to pixels of the window.</summary>
    public Matrix3x2 LocalToWindow => Matrix3x2.CreateTranslation(Group.Origin) * Flat(Matrix);

    /// <summary>
    /// Returns the identity of the control that calls this method. Every control has to call it in
    /// every pass, or the control loses the focus.
    /// </summary>
    public ControlId NextControl(ControlKind kind, Rect area) => Controls.Next(kind, area, ToPixels(area), currentWindow);

    /// <summary>Returns whether the pointer is over a visible part of the area. Always false while controls are disabled.</summary>
    public bool Hovers(Rect area)
    {
        if (!Enabled || !Group.Clip.Contains(Event.Pointer) || !area.Contains(ToLocal(Event.Pointer)))
            return false;
        var top = 0L;
        foreach (var window in windows)
            if (window.Area.Contains(Event.Pointer))
                top = window.Id;
        return top == currentWindow;
    }

    public void BeginGroup(Rect area, Vector2 scroll = default)
    {
        groups.Push(Group);
        Enter(Group with { Origin = Group.Origin + area.Position - scroll, Clip = Group.Clip.Cut(ToPixels(area)) });
    }

    public void CutTo(Rect area, Texture? shape)
    {
        if (shape.IsAlive())
            Enter(Group with { Shape = shape, ShapeArea = ToPixels(area) });
    }

    public void EndGroup()
    {
        if (groups.Count == 0)
            throw new InvalidOperationException("EndGroup was called without a BeginGroup.");
        Enter(groups.Pop());
    }

    private void Enter(in GuiGroup group)
    {
        Group = group;
        (List.Clip, List.Mask, List.MaskArea) = (group.Clip, group.Shape, group.ShapeArea);
    }

    public Rect ToPixels(Rect area)
    {
        var (a, b) = (Vector2.Transform(area.Position, LocalToWindow), Vector2.Transform(area.Position + area.Size, LocalToWindow));
        return Rect.FromEdges(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));
    }

    public void AddWindow(int id, Rect area, Action<int> body, GuiContent content, GuiStyle style) =>
        windowCalls.Add(new(id, area, body, content, style, Colors, Skin, Matrix));

    private void PassPointer(Vector2 at)
    {
        for (var button = 0; button < 3; button++)
        {
            var state = world.Input.Mouse(button);
            if (state.Down)
                SendEvent(GuiEventKind.Press, at, button: button);
            else if (state.Held && world.Input.HasPointerMoved)
                SendEvent(GuiEventKind.Drag, at, button: button);
            if (!state.Up)
                continue;
            SendEvent(GuiEventKind.Release, at, button: button);
            // Marks the pressed control as released, since sliders, for example, don't do this themselves.
            // Only the left button (0) presses controls.
            if (button == 0)
                Controls.Hot = default;
        }
        if (world.Input.Wheel != 0)
            SendEvent(GuiEventKind.Scroll, at, scroll: -world.Input.Wheel);
    }

    private void PassKeys(Vector2 at)
    {
        var keystrokes = world.Input.Keystrokes;
        for (var i = 0; i < keystrokes.Count; i++)
        {
            keystrokes[i].IsTaken |= Controls.IsTyping;
            if (keystrokes[i].Characters == "")
                SendEvent(GuiEventKind.KeyDown, at, keystroke: keystrokes[i], character: keystrokes[i].Key == Key.Return ? '\n' : '\0');
            foreach (var character in keystrokes[i].Characters)
                SendEvent(GuiEventKind.KeyDown, at, keystroke: keystrokes[i], character: character);
        }
    }

    private void SendEvent(GuiEventKind kind, Vector2 at, int button = 0, float scroll = 0, Keystroke? keystroke = null, char character = '\0')
    {
        Event.Kind = kind;
        Event.Pointer = at;
        Event.Button = button;
        Event.Scroll = scroll;
        Event.Keystroke = keystroke;
        Event.Character = character;
        Controls.BeginPass(kind);
        IsInPass = true;
        world.RunGuiPass();
        IsInPass = false;
        Controls.EndPass(kind);
        // Restores the default skin, colours and other settings, which scripts may have changed. Code that measures
        // texts outside the GUI passes needs these defaults.
        Settle(Matrix4x4.Identity);
    }

    /// <summary>Calls a script's callback, and draws the windows that it has added.</summary>
    internal void Call(Script script)
    {
        Begin(0, Matrix4x4.Identity);
        try
        {
            script.EveryGuiPass();
        }
        finally
        {
            EndDrawing(Depth);
            // Draws windows last and outside their groups, so that they cover everything else and aren't cut off.
            foreach (var window in windowCalls.ToArray())
                Show(window);
            windowCalls.Clear();
        }
    }

    private void Settle(Matrix4x4 matrix)
    {
        Matrix = matrix;
        Skin = defaultSkin;
        Depth = 0;
        Colors = GuiColors.Plain;
        Enabled = true;
        Controls.NextName = "";
        groups.Clear();
        Group = new(Vector2.Zero, new(0, 0, world.Width, world.Height));
    }

    private void Begin(long window, Matrix4x4 matrix)
    {
        (currentWindow, Tooltip) = (window, "");
        Settle(matrix);
        if (Event.Kind != GuiEventKind.Repaint)
            return;
        var drawing = spare.Count > 0 ? spare[^1] : new Drawing(new DrawList());
        if (spare.Count > 0)
            spare.RemoveAt(spare.Count - 1);
        drawing.List.Clear();
        drawing.List.Clip = Group.Clip;
        drawing.Order = drawings.Count;
        drawings.Add(drawing);
        List = drawing.List;
    }

    private void EndDrawing(float depth)
    {
        if (Event.Kind == GuiEventKind.Repaint)
            drawings[^1].Depth = depth;
    }

    private void Show(WindowCall window)
    {
        // The number 0 stands for controls outside windows. Scripts can use any number for a window, even 0 or a
        // negative one, so each is turned into a number above 0.
        var id = 1L + (uint)window.Id;
        Begin(id, window.Matrix);
        (Skin, Colors) = (window.Skin, window.Colors);
        if (Event.Kind == GuiEventKind.Layout)
            newWindows.Add(new(id, ToPixels(window.Area)));
        try
        {
            if (Event.Kind == GuiEventKind.Repaint)
                GuiPainter.Draw(this, window.Area, window.Content, window.Style, window.Style.normal);
            BeginGroup(window.Area);
            window.Body(window.Id);
            // A press or a turn of the mouse wheel on a window must not reach the controls behind it.
            if (Event.Kind is GuiEventKind.Press or GuiEventKind.Scroll && Hovers(new(Vector2.Zero, window.Area.Size)))
                Event.Use();
        }
        finally
        {
            EndDrawing(float.NegativeInfinity);
        }
    }

    private void ShowDrawings()
    {
        drawings.Sort((a, b) => a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth) : a.Order.CompareTo(b.Order));
        foreach (var drawing in drawings)
        {
            drawing.List.Finish();
            world.Drawing.Gui.Append(drawing.List);
            spare.Add(drawing);
        }
        drawings.Clear();
        world.Drawing.Gui.Finish();
    }

    private Vector2 FromLowerLeft(Vector2 point) => new(point.X, world.Height - point.Y);

    private static Matrix3x2 Flat(in Matrix4x4 matrix) =>
        new(matrix.M11, matrix.M12, matrix.M21, matrix.M22, matrix.M41, matrix.M42);
}

/// <param name="Origin">Position of the group's upper left corner, before the matrix is applied.</param>
/// <param name="Clip">The visible part of the group, in the window's pixels.</param>
/// <param name="Shape">An image that covers <paramref name="ShapeArea"/>. Where it is transparent, the
/// group is invisible. Null for no such image.</param>
internal readonly record struct GuiGroup(Vector2 Origin, Rect Clip, Texture? Shape = null, Rect ShapeArea = default);

/// <summary>The colours of the GUI: one tints everything, one only the backgrounds, and one only the texts and images.</summary>
internal readonly record struct GuiColors(Color All, Color Background, Color Content)
{
    public static GuiColors Plain => new(Color.White, Color.White, Color.White);
}
