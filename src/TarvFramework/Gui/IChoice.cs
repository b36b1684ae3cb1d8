namespace TarvFramework;

/// <summary>A dialogue or menu that can be shown again, as by the one that it was left for.</summary>
public interface IChoiceSimple
{
    /// <summary>Opens its boxes, with what they showed before.</summary>
    void Show();
}

/// <summary>
/// The controller of a box: it has opened the box, hears what the player does there, and closes it. A content never closes
/// its own box. Most controllers declare only what they answer or do otherwise than here.
/// </summary>
public interface IChoice : IChoiceSimple
{
    /// <summary>Asked while the content is laid out.</summary>
    bool ShowOKButton(GUIBox origin) => true;

    bool ShowCancelButton(GUIBox origin) => true;

    /// <summary>An inactive button is faded and answers a press with the fail sound.</summary>
    bool IsOKButtonActive(GUIBox origin) => true;

    bool IsCancelButtonActive(GUIBox origin) => true;

    /// <summary>Called each frame while the box has the focus; true keeps the content from reading the player's keys.</summary>
    bool Tick(GUIBox origin) => false;

    /// <summary>Called each frame while another box has the focus. The answer doesn't matter.</summary>
    bool UnfocusedTick(GUIBox origin) => false;

    /// <summary>Called each frame while the box takes no input. The answer doesn't matter.</summary>
    bool NotControlableTick(GUIBox origin) => false;

    /// <summary>Told before the GUI driver remembers the new focus.</summary>
    void FocusGained(GUIBox origin) { }

    void FocusLost(GUIBox origin) { }

    void OutOfBoxClick(GUIBox origin) { }

    /// <summary>Ends the sound that belongs to the box. An event that closes its boxes asks for this alone, and the controller hears no more.</summary>
    void Silence() { }

    /// <summary>The box is gone, its closing animation too.</summary>
    void Closed(GUIBox origin);

    void ChoiceSelected(int index, GUIBox origin);

    void SelectionChanged(int index, GUIBox origin) { }

    void Canceled(GUIBox origin);
}

/// <summary>A controller onto whose choices things can be dropped.</summary>
public interface IChoiceDrop : IChoice
{
    void ChoiceDropped(int index, GUIBox origin, DragInfo drag);
}

/// <summary>A controller whose box has tabs.</summary>
public interface ITabChoice
{
    void TabChanged(int index, GUIBox box);
}
