namespace TarvFramework;

/// <summary>A dialogue or menu that can be shown again, for example by the menu that has replaced it.</summary>
public interface IChoiceSimple
{
    /// <summary>Opens the dialogue or menu, for example when the player returns to it.</summary>
    void Show();
}

/// <summary>The controller of a box: it opens the box, is notified of what the player does there, and closes it.</summary>
public interface IChoice : IChoiceSimple
{
    /// <summary>Called during the layout. Returns whether the box has an OK button.</summary>
    bool ShowOKButton(GUIBox origin) => true;

    bool ShowCancelButton(GUIBox origin) => true;

    /// <summary>Returns whether the OK button is active. An inactive button is faded, and pressing it only plays the fail sound.</summary>
    bool IsOKButtonActive(GUIBox origin) => true;

    bool IsCancelButtonActive(GUIBox origin) => true;

    /// <summary>
    /// Called every frame while the box has the focus. Returns whether this object has already handled the
    /// player's keys, so that the box's content ignores them.
    /// </summary>
    bool Tick(GUIBox origin) => false;

    /// <summary>Called every frame while the box takes input but doesn't have the focus. The result is ignored.</summary>
    bool UnfocusedTick(GUIBox origin) => false;

    /// <summary>Called every frame while the box takes no input. The result is ignored.</summary>
    bool NotControlableTick(GUIBox origin) => false;

    /// <summary>Called before <see cref="GUIHandler.Focus"/> changes to the box.</summary>
    void FocusGained(GUIBox origin) { }

    void FocusLost(GUIBox origin) { }

    void OutOfBoxClick(GUIBox origin) { }

    /// <summary>
    /// Stops the sound that belongs to the box. Called instead of <see cref="Closed"/> when an event closes all its boxes.
    /// </summary>
    void Silence() { }

    /// <summary>Called when the box has closed and its closing animation has ended.</summary>
    void Closed(GUIBox origin);

    void ChoiceSelected(int index, GUIBox origin);

    void SelectionChanged(int index, GUIBox origin) { }

    /// <summary>
    /// Returns whether the cancel key and the cancel button have an effect now, for example lead back to the previous list. Otherwise, a menu
    /// that has the same key can open.
    /// </summary>
    bool CanCancel(GUIBox origin) => true;

    /// <summary>Called when the player cancels, if <see cref="CanCancel"/> allows it.</summary>
    void Canceled(GUIBox origin) { }
}

/// <summary>The controller of a box whose choices accept items and abilities that the player drops onto them.</summary>
public interface IChoiceDrop : IChoice
{
    void ChoiceDropped(int index, GUIBox origin, DragInfo drag);
}

/// <summary>The controller of a box with tabs. It is notified when the player chooses another tab.</summary>
public interface ITabChoice
{
    void TabChanged(int index, GUIBox box);
}
