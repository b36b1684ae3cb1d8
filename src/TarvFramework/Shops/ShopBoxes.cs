using System;

namespace TarvFramework;

internal enum ShopBox { Name, BuySell, Type, List, Description, Info, UserInfo, Combatant }

/// <summary>The GUI boxes of an open shop. A box stays here until it has finished closing or another box replaces it.</summary>
internal sealed class ShopBoxes
{
    /// <summary>Whether boxes that are opened from now on work even while the game is paused.</summary>
    public bool InPause { get; set; }

    private readonly GUIBox?[] boxes = new GUIBox?[Enum.GetValues<ShopBox>().Length];

    public GUIBox? this[ShopBox which] { get => boxes[(int)which]; private set => boxes[(int)which] = value; }

    /// <summary>
    /// Returns which of the shop's boxes this GUI box is; null if it is none of them, for example because it was replaced.
    /// </summary>
    public ShopBox? Find(GUIBox box) => Array.IndexOf(boxes, box) is >= 0 and var index ? (ShopBox)index : null;

    /// <summary>Returns whether the box is open and not about to close.</summary>
    public bool IsOpen(ShopBox which) => GUIBox.IsActive(this[which]);

    public bool AreGone(params ReadOnlySpan<ShopBox> some)
    {
        foreach (var which in some)
            if (this[which] != null)
                return false;
        return true;
    }

    public bool AllGone => Array.TrueForAll(boxes, static box => box == null);

    public void Open(ShopBox which, GUIBox box)
    {
        box.inPause = InPause;
        // The box is stored before it opens: opening gives it the focus, and the shop then looks for it here.
        this[which] = box;
        box.InitIn();
    }

    /// <summary>Shows content in the box if it is open, otherwise in a new one.</summary>
    /// <param name="takesInput">Whether the player can use the box. Otherwise it only shows information.</param>
    public void Show(ShopBox which, int guiBoxID, GUIBoxContent content, bool takesInput)
    {
        if (IsOpen(which))
        {
            this[which]!.Content = content;
            return;
        }
        var box = Tarv.GUIBoxes.Create(guiBoxID);
        box.controlable &= takesInput;
        box.disableChoice = !takesInput;
        box.Content = content;
        Open(which, box);
    }

    /// <summary>
    /// Shows text, choices or both. If the box is already open, its text, title and choices are replaced. It
    /// keeps its old headers and its scroll position.
    /// </summary>
    public void Show(
        ShopBox which, int guiBoxID, IChoice controller, string text, string title, ChoiceContent[]? choices = null, int selection = 0,
        HeaderTexts? headers = null, bool takesInput = true, bool takesFocus = true)
    {
        if (IsOpen(which) && this[which]!.Content is DialogueContent shown)
        {
            shown.Update(text, title, choices, selection);
            return;
        }
        var box = Tarv.GUIBoxes.Create(guiBoxID);
        box.controlable &= takesInput;
        box.openFocused = takesFocus;
        box.Content = new DialogueContent(text, title, choices, controller, selection) { Header = headers?.GetContent() };
        Open(which, box);
    }

    /// <summary>
    /// Uses an open box for another purpose: for example, the box that has listed the types then lists the
    /// goods. The caller has to show the new content.
    /// </summary>
    public void Turn(ShopBox which, ShopBox into)
    {
        this[into] = this[which];
        this[which] = null;
    }

    public void Close(params ReadOnlySpan<ShopBox> some)
    {
        foreach (var which in some)
            if (IsOpen(which))
                this[which]!.InitOut();
    }

    public void CloseAll() => Close(Enum.GetValues<ShopBox>());

    /// <summary>Clears the reference to a box that has closed.</summary>
    public void Forget(ShopBox which) => this[which] = null;

    /// <summary>Removes all boxes without closing animations, and without notifying the shop.</summary>
    public void Drop()
    {
        foreach (var box in boxes)
        {
            box?.Content?.ControlInterface = null;
            box?.SetOutDone();
        }
        Array.Clear(boxes);
    }
}
