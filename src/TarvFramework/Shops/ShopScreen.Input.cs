/*
 * Turns what the player does in the shop's boxes into new selections, trades and steps back. The
 * callbacks look up the box of origin with boxes.Find and act according to its kind. Selections
 * are stored in currentBS, types and items, and the accepting methods read them from there instead
 * of taking an index. Cancel goes back one level: from a combatant's box to the goods, from the
 * goods to the types if the layout has them, and otherwise out of the list.
 */
using System.Numerics;

namespace TarvFramework;

// How the shop reacts to what the player does in its boxes.
public partial class ShopScreen
{
    // Only the box that describes a combatant for sale can have OK and Cancel buttons.

    public bool ShowOKButton(GUIBox origin) => boxes.Find(origin) == ShopBox.Combatant && Layout.CombatantBox is { asDialogue: true };

    public bool ShowCancelButton(GUIBox origin) => ShowOKButton(origin);

    internal bool IsCloseKeyPressed => Layout.useCloseKey && Tarv.InputKeys.IsPressed(Layout.closeKeyID);

    /// <summary>
    /// Returns true if a key has closed the shop or turned a page, which also skips the remaining
    /// checks. A change of combatant still returns false.
    /// </summary>
    public bool Tick(GUIBox origin)
    {
        if (IsCloseKeyPressed)
        {
            MenuScreen.UseUpPress();
            Tarv.MenuSettings.audio.Play(Layout.closeAudioType);
            Close();
            return true;
        }
        if (boxes.Find(origin) is ShopBox.Type or ShopBox.List && TurnPages(origin))
            return true;
        // Updates the shop if an event has given or taken things or money since the last frame.
        if (shownBag != Bag)
            Refresh();
        // If both keys are pressed, the previous one wins. A step of 0 leaves the combatant
        // unchanged.
        var step = !Layout.allowComChange ? 0 : Tarv.InputKeys.IsPressed(Layout.prevKeyID) ? -1 : Tarv.InputKeys.IsPressed(Layout.nextKeyID) ? 1 : 0;
        if (step != 0)
        {
            origin.Audio.PlayUserChange();
            User = Tarv.Game.ActiveGroup.GetOffset(User, step, Layout.changeOnlyBattle) ?? User;
        }
        return false;
    }

    public void FocusGained(GUIBox origin)
    {
        if (!GUIBox.IsActive(origin))
            return;
        var which = boxes.Find(origin);
        if (which == ShopBox.BuySell)
            SelectionChanged(currentBS, origin);
        else if (which == ShopBox.List)
            SelectionChanged(items.Selection, origin);
        else if (which == ShopBox.Type)
        {
            SelectionChanged(types.Selection, origin);
            // In this display, AcceptType opens the goods only after a type has been chosen, so
            // they close again when the types regain the focus.
            if (Layout.display == MenuBoxDisplay.Sequence)
                boxes.Close(ShopBox.List);
        }
    }

    public void FocusLost(GUIBox origin)
    {
        // SelectItem sets this preview for the selected goods, so it has to go when the player
        // leaves their list.
        if (boxes.Find(origin) == ShopBox.List)
            Tarv.GUI.PreviewShortcut = null;
    }

    public void SelectionChanged(int index, GUIBox origin)
    {
        if (!GUIBox.IsActive(origin))
            return;
        switch (boxes.Find(origin))
        {
            case ShopBox.BuySell:
                currentBS = index;
                var selected = ButtonAt(index)?.button.button.Spoken();
                ShowDescription(ShopBox.BuySell, selected?.description ?? "", selected?.name ?? "");
                break;
            case ShopBox.Type:
                SelectType(index);
                break;
            case ShopBox.List:
                SelectItem(index);
                break;
        }
        if (boxes[ShopBox.Info]?.Content is { } info)
            info.NewContent = true;
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (!GUIBox.IsActive(origin))
            return;
        switch (boxes.Find(origin))
        {
            case ShopBox.BuySell:
                if (index != currentBS)
                    SelectionChanged(index, origin);
                // An index without a button gives null here and therefore leaves the shop, just
                // like the exit button.
                if (ButtonAt(index) is { type: not ShopMode.Exit })
                    origin.InitOut();
                else
                    Cancel(origin);
                break;
            case ShopBox.Type:
                if (index != types.Selection)
                    SelectionChanged(index, origin);
                AcceptType(origin);
                break;
            case ShopBox.List:
                // AcceptItem trades items.Selected. If entry 0 is selected and the player chooses
                // entry 2, the selection must move to 2 first, or entry 0 would be traded.
                if (index != items.Selection)
                    SelectionChanged(index, origin);
                AcceptItem(origin);
                break;
            // The index doesn't matter here: the combatant on offer is still the selected entry of
            // the goods list.
            case ShopBox.Combatant when items.Selected is { IsCombatant: true } offered:
                Trade(offered);
                break;
        }
    }

    public void Canceled(GUIBox origin)
    {
        if (!GUIBox.IsActive(origin))
            return;
        origin.Audio.PlayCancel();
        Cancel(origin);
    }

    private void Cancel(GUIBox origin)
    {
        switch (boxes.Find(origin))
        {
            case ShopBox.BuySell:
                // Must be set before the boxes close, because ShowDescription shows nothing more
                // once it is true.
                closeFlag = true;
                boxes.Close(ShopBox.BuySell, ShopBox.Name, ShopBox.Description);
                effects.ClosePictures();
                break;
            // Has to stay above the next case, which also matches the list but closes the
            // selection instead of returning to the types.
            case ShopBox.List when Layout.TypeBox != null:
                ReturnToTypes(origin);
                break;
            case ShopBox.Type or ShopBox.List:
                CloseItemSelection();
                break;
            case ShopBox.Combatant:
                origin.InitOut();
                ShowItems();
                // ShowItems doesn't request the focus if the types are open beside the goods, so
                // the list gets it here.
                boxes[ShopBox.List]!.SetFocus();
                break;
        }
    }

    /// <summary>
    /// Begins to buy the entry that the player has clicked on. Returns true, or false if the
    /// player can't buy the entry. Never returns null.
    /// </summary>
    public bool? Clicked(DragInfo drag)
    {
        // Trades the clicked entry itself, whatever is selected in the list. Entries that the
        // current user can't buy are refused before the focus moves.
        if (drag.Shortcut is not ShopWrapperShortcut entry || IsOver || closeFlag || boxes[ShopBox.List] is not { } list || !CanBuy(entry, User))
            return false;
        list.SetFocus();
        Trade(entry);
        return true;
    }

    // These methods do nothing, since goods that are dragged out of the list don't belong to the player yet.

    public void Dropped(DragInfo drag) { }

    public bool DroppedOnCombatant(Combatant combatant, DragInfo drag) => false;

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => false;
}
