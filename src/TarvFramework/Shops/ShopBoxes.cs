using System;
using Halden;

namespace TarvFramework;

internal enum ShopBox { Name, BuySell, Type, List, Description, Info, UserInfo, Combatant }

/// <summary>The boxes of an open shop. Each stays here until it has finished closing, or another one has taken its place.</summary>
internal sealed class ShopBoxes
{
    /// <summary>They go on while the game is paused.</summary>
    public bool InPause { get; set; }

    private readonly GUIBox?[] boxes = new GUIBox?[Enum.GetValues<ShopBox>().Length];

    public GUIBox? this[ShopBox which] { get => boxes[(int)which]; private set => boxes[(int)which] = value; }

    /// <summary>None for a box that another one has replaced.</summary>
    public ShopBox? Find(GUIBox box) => Array.IndexOf(boxes, box) is >= 0 and var index ? (ShopBox)index : null;

    /// <summary>It is there and not about to go.</summary>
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
        // First, since the box gets the focus while it opens.
        this[which] = box;
        box.InitIn();
    }

    /// <summary>Shows a content in the open box, or in a new one.</summary>
    /// <param name="takesInput">Else it only tells.</param>
    public void Show(ShopBox which, int guiBoxID, GUIBoxContent content, bool takesInput)
    {
        if (IsOpen(which))
        {
            this[which]!.Content = content;
            return;
        }
        var box = Tarv.GUIBoxes.Create(guiBoxID);
        (box.controlable, box.disableChoice, box.Content) = (takesInput && box.controlable, !takesInput, content);
        Open(which, box);
    }

    /// <summary>Shows a text or choices; an open box keeps its header and its place in a long list.</summary>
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
        (box.controlable, box.openFocused) = (takesInput && box.controlable, takesFocus);
        box.Content = new DialogueContent(text, title, choices, controller, selection) { Header = headers?.GetContent() };
        Open(which, box);
    }

    /// <summary>What showed one thing shows another now.</summary>
    public void Turn(ShopBox which, ShopBox into) => (this[into], this[which]) = (this[which], null);

    public void Close(params ReadOnlySpan<ShopBox> some)
    {
        foreach (var which in some)
            if (IsOpen(which))
                this[which]!.InitOut();
    }

    public void CloseAll() => Close(Enum.GetValues<ShopBox>());

    /// <summary>A box has finished closing.</summary>
    public void Forget(ShopBox which) => this[which] = null;

    /// <summary>Without animations, and without telling the shop.</summary>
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
