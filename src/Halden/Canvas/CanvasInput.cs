using System;
using System.Numerics;

namespace Halden;

/// <summary>
/// A text field. Selecting it starts editing, and deselecting it ends editing. The escape key also ends editing. In a
/// field with a single line, the return key does so too.
/// </summary>
public sealed class CanvasInput : CanvasControl, IPossibleDrag, IDrag
{
    [Stored] private string text = "";
    [Stored] private CanvasText? display;
    [Stored] private EventBinding[] whenEdited = [];
    private TextEditing? editing;
    private string before = "";
    private int firstFrame;

    /// <summary>
    /// Called with the text when editing ends, in addition to the methods that a scene file binds to the field. After the
    /// escape key, this is the text from before editing.
    /// </summary>
    public Action<string>? Edited { get; set; }

    /// <summary>
    /// Called with the text, after <see cref="Edited"/>, when the player ends editing with the return key or a gamepad's accept
    /// button. Nothing else reacts to this press of the return key.
    /// </summary>
    public Action<string>? Submitted { get; set; }

    public string Text
    {
        get => text;
        set
        {
            text = value ?? "";
            if (editing != null)
                editing = new TextEditing(text, HasLines);
            Show();
        }
    }

    /// <summary>Whether to show a star instead of each character.</summary>
    [field: Stored] public bool IsPassword { get; set; }

    /// <summary>
    /// 1 for a single line. Any greater number allows as many lines as the player wants: the return key
    /// then starts a new line instead of ending editing.
    /// </summary>
    [field: Stored] public int Lines { get; set; } = 1;

    /// <summary>Maximum number of characters that can be typed; −1 for no limit.</summary>
    [field: Stored] public int Longest { get; set; } = -1;

    /// <summary>
    /// The element that shows the text. If none is set, this is the first text element on the field's object or its descendants.
    /// </summary>
    [Living]
    public CanvasText? Display
    {
        get => display.IsAlive() ? display : display = WorldObject.InChildren<CanvasText>(inactive: true);
        set { display = value; Show(); }
    }

    public bool IsActive => editing != null;

    private bool HasLines => Lines > 1;

    /// <summary>Starts editing, unless the field is disabled. Typing works from the next frame on.</summary>
    public void Activate()
    {
        if (editing != null || !IsInteractable)
            return;
        var world = World;
        world.Canvas.Typing?.Deactivate();
        world.Canvas.Typing = this;
        // The key that has selected the field must not be typed into the field.
        firstFrame = world.Frame + 1;
        before = text;
        editing = new TextEditing(text, HasLines);
        Show();
    }

    /// <summary>Ends editing and calls <see cref="Edited"/>.</summary>
    public void Deactivate()
    {
        if (editing == null)
            return;
        editing = null;
        var world = World;
        world.Canvas.Typing = null;
        Show();
        EventBinding.Call(whenEdited, this, text);
        Edited.Tell(text);
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Show();
    }

    internal override void SwitchedOff()
    {
        Deactivate();
        base.SwitchedOff();
    }

    /// <summary>Applies the keys that were pressed in this frame to the text, if the field is being edited.</summary>
    internal void Edit()
    {
        var world = World;
        if (editing == null || world.Frame < firstFrame)
            return;
        var keystrokes = world.Input.Keystrokes;
        for (var i = 0; i < keystrokes.Count && editing != null; i++)
        {
            keystrokes[i].IsTaken = true;
            if (keystrokes[i].Characters != "")
                editing.Type(keystrokes[i].Characters, Longest);
            else
                Press(keystrokes[i]);
        }
        if (editing == null || keystrokes.Count == 0)
            return;
        text = editing.Text;
        Show();
    }

    private void Press(Keystroke keystroke)
    {
        var key = keystroke.Key;
        text = editing!.Text;
        if (key == Key.Return && HasLines)
            editing.Type("\n", Longest);
        else if (key is Key.Return or Key.Escape)
        {
            if (key == Key.Escape)
                text = before;
            // Nothing else may react to these keys: Escape would also close the menu behind the field.
            World.Input.SilenceTaken();
            if (key == Key.Return)
                Submit();
            else
                Deactivate();
        }
        else if (ShowText() is { } shown)
            editing.Press(keystroke, shown);
    }

    private void Submit()
    {
        Deactivate();
        Submitted.Tell(text);
    }

    protected private override void Use() => Activate();

    /// <summary>
    /// Called when the accept button is pressed. Starts editing, or ends it and submits the text if the player is already editing.
    /// </summary>
    protected private override void Accept()
    {
        if (IsActive)
            Submit();
        else
            Activate();
    }

    protected private override void Select() => Activate();

    protected private override void Deselect() => Deactivate();

    protected private override void Press(PointerEvent pointer)
    {
        Activate();
        // Activate scrolls a long text to its end, but the player clicked while its beginning was visible. Without
        // scrolling back, the caret would land on the wrong character.
        if (firstFrame > World.Frame && Display is { } shown)
            shown.Scroll = Vector2.Zero;
        if (CharacterAt(pointer) is { } at)
            editing?.Select(at, at);
        Show();
    }

    void IPossibleDrag.WhenDragIsPossible(PointerEvent pointer) => pointer.UseDragThreshold = false;

    void IDrag.WhenDragged(PointerEvent pointer)
    {
        if (editing == null || CharacterAt(pointer) is not { } at)
            return;
        editing.Select(editing.Anchor, at);
        Show();
    }

    private int? CharacterAt(PointerEvent pointer)
    {
        if (ShowText() is not { } shown)
            return null;
        var at = Display!.Layout.FromScreen(pointer.Position);
        var area = Display.Area;
        var point = new Vector2(at.X, -at.Y) + (Display.Scroll ?? default);
        var line = Math.Clamp((int)((point.Y - shown.LineStart(0, area, Display.Anchor).Y) / shown.LineHeight), 0, shown.Lines.Length - 1);
        return shown.CharacterAt(new(point.X - shown.LineStart(line, area, Display.Anchor).X, (line + 0.5f) * shown.LineHeight));
    }

    private TextBlock? ShowText()
    {
        if (Display is not { } shown)
            return null;
        shown.Text = IsPassword ? new string('*', text.Length) : text;
        shown.Wraps = HasLines;
        return shown.Block(shown.Layout.Size.X);
    }

    private void Show()
    {
        if (ShowText() is not { } block || Display is not { } shown)
            return;
        shown.Scroll = editing == null ? Vector2.Zero : KeepInView(shown, block);
        if (editing == null && shown.WorldObject.Get<CanvasCaret>() == null)
            return;
        var caret = shown.WorldObject.GetOrAdd<CanvasCaret>();
        caret.Editing = editing;
        caret.LastKey = WorldObject.World?.Time.RealNow ?? 0;
    }

    /// <summary>
    /// Returns how far to scroll the text: just enough to show the caret, and not at all if the whole text fits into its rectangle.
    /// </summary>
    private Vector2 KeepInView(CanvasText shown, TextBlock block)
    {
        var area = shown.Area;
        var line = block.LineOf(editing!.Caret);
        var caret = block.LineStart(line, area, shown.Anchor) + new Vector2(block.CaretAt(editing.Caret).X, 0) - area.Position;
        var scroll = shown.Scroll ?? default;
        var room = Vector2.Max(Vector2.Zero, area.Size - new Vector2(shown.Size / 14, block.LineHeight));
        return new(
            block.Size.X <= area.Width ? 0 : Math.Clamp(scroll.X, caret.X - room.X, caret.X),
            !HasLines || block.Size.Y <= area.Height ? 0 : Math.Clamp(scroll.Y, caret.Y - room.Y, caret.Y));
    }
}
