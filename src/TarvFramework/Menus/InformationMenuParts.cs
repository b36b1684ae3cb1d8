using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Base class of menu parts that show one page at a time.</summary>
public abstract class PagedMenuPart : BoxMenuPart
{
    private readonly PageBox box;

    protected PagedMenuPart() => box = new(this);

    protected override IEnumerable<MenuBox> Boxes => [box];

    private protected abstract (int BoxID, PageKeys Keys, int Count) Pages { get; }

    private protected abstract void Fill(GUIBox box, int page);

    private protected virtual bool HasOKButton => false;

    private protected virtual bool HasCancelButton => false;

    /// <summary>Whether the player can choose something on the page now.</summary>
    private protected virtual bool OffersChoice => false;

    private protected void Fill(GUIBox box, BaseCombatantInformationDisplay display, Combatant? shown, int page)
    {
        if (box.Content is DialogueContent content)
            display.UpdatePage(content, shown, page);
        else
            box.Content = display.GetPage(this, shown, page);
    }

    private protected void ShowFirstPage()
    {
        box.Page = 0;
        Refresh();
    }

    public override void Show(MenuScreen screen)
    {
        box.Page = 0;
        base.Show(screen);
    }

    // When keys move the focus between the parts of the screen, they skip parts that show pages.

    public override bool Controlable => false;

    public override bool FocusFirst() => false;

    private sealed class PageBox(PagedMenuPart part) : MenuBox(part)
    {
        public int Page { get; set; }

        public override int TemplateID => part.Pages.BoxID;

        public override bool HasOKButton => part.HasOKButton;

        public override bool HasCancelButton => part.HasCancelButton;

        public override void Fill(GUIBox box)
        {
            box.controlable = box.focusable = HasOKButton || HasCancelButton || part.Pages.Count > 1 || part.OffersChoice;
            box.disableChoice = !part.OffersChoice;
            part.Fill(box, Page);
            Selection = box.Content!.Selection;
        }

        public override bool Tick()
        {
            var (_, keys, count) = part.Pages;
            return count > 1 && (!part.OffersChoice && keys.AcceptNext(Box!, count, Turn) || keys.UsePageKeys(Box!, count, Turn));
        }

        public override void Accept(int index)
        {
            if (part.Pages is { Keys.acceptNext: true, Count: > 1 })
                Turn(1);
        }

        private void Turn(int change)
        {
            Page = ValueHelper.Wrap(Page + change, part.Pages.Count);
            part.Refresh();
        }
    }
}

/// <summary>
/// Pages about the combatant for whom the screen is open. A menu button can also use them to let the player choose a combatant.
/// </summary>
[TarvEditorHelp("Combatant")]
public class CombatantMenuPart : PagedMenuPart
{
    /// <summary>
    /// Whether the page about the combatant has an OK button. The button turns to the next page if
    /// <see cref="PageKeys.acceptNext"/> is true. Otherwise it does nothing.
    /// </summary>
    public bool showOkButton;

    /// <summary>
    /// Whether the page has a cancel button, which closes the menu screen. The cancel key then does the same. A
    /// single page without buttons doesn't react to keys.
    /// </summary>
    public bool showCancelButton;
    public CombatantInformationDisplay infoDisplay = new();

    /// <summary>The button for which the player is choosing a combatant, and its part of the menu; null while nobody is being chosen.</summary>
    private (MenuScreenItem Item, BaseMenuPart Origin)? request;

    /// <summary>The index of the selected member, who is selected again when the box reopens.</summary>
    private int place;

    private protected override (int, PageKeys, int) Pages => (infoDisplay.guiBoxID, infoDisplay.pageKeys, infoDisplay.page.Length);

    private protected override bool HasOKButton => showOkButton;

    private protected override bool HasCancelButton => showCancelButton;

    private protected override bool OffersChoice => request != null;

    private protected override void Fill(GUIBox box, int page)
    {
        if (box.Content != null || infoDisplay.showChoiceIcon)
        {
            Fill(box, infoDisplay, Owner.Combatant, page);
            return;
        }
        var content = infoDisplay.GetPage(this, Owner.Combatant, page);
        content.Selection = place;
        box.Content = content;
    }

    internal override void Select(MenuBox box, int index)
    {
        if (request != null)
            place = index;
        base.Select(box, index);
    }

    public override void ResetSelection()
    {
        base.ResetSelection();
        place = 0;
    }

    /// <summary>
    /// Lets the player choose a combatant on this page. The menu button <paramref name="item"/> then opens its screen for that combatant.
    /// </summary>
    /// <returns>False if this part is closed, or if it shows only the current combatant.</returns>
    public bool StartCombatantSelection(MenuScreenItem item, BaseMenuPart origin)
    {
        if (IsClosed || infoDisplay.scope == MenuCombatantScope.Current)
            return false;
        request = (item, origin);
        Refresh();
        TakeFocus();
        return true;
    }

    public override void ChoiceSelected(int index, GUIBox origin)
    {
        if (request == null)
            base.ChoiceSelected(index, origin);
        else
            EndCombatantSelection((origin.Content as DialogueContent)?.GetChoiceCombatant(index));
    }

    public override void Canceled(GUIBox origin)
    {
        if (request == null)
        {
            base.Canceled(origin);
            return;
        }
        origin.Audio.PlayCancel();
        EndCombatantSelection(null);
    }

    private void EndCombatantSelection(Combatant? chosen)
    {
        var (item, origin) = request!.Value;
        request = null;
        if (chosen != null)
            item.SetUser(chosen);
        Refresh();
        origin.CombatantChoiceClosed(canceled: chosen == null);
    }

    public override void Show(MenuScreen screen)
    {
        request = null;
        base.Show(screen);
    }
}

/// <summary>Pages about the member who is selected in the screen's group menu.</summary>
[TarvEditorHelp("Group Combatant")]
public class GroupCombatantMenuPart : PagedMenuPart
{
    /// <summary>
    /// Whether the page about the combatant has an OK button. The button turns to the next page if
    /// <see cref="PageKeys.acceptNext"/> is true. Otherwise it does nothing.
    /// </summary>
    public bool showOkButton;

    /// <summary>
    /// Whether the page has a cancel button, which closes the menu screen. The cancel key then does the same. A
    /// single page without buttons doesn't react to keys.
    /// </summary>
    public bool showCancelButton;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>
    /// Which list of the group menu decides whom the page describes: the list of fighting members, the list of the others, or both.
    /// </summary>
    public GroupMenuCombatantScope scope = GroupMenuCombatantScope.Both;
    public BaseCombatantInformationDisplay infoDisplay = new();

    private Combatant? member;

    private protected override (int, PageKeys, int) Pages => (guiBoxID, infoDisplay.pageKeys, infoDisplay.page.Length);

    private protected override bool HasOKButton => showOkButton;

    private protected override bool HasCancelButton => showCancelButton;

    private protected override void Fill(GUIBox box, int page) => Fill(box, infoDisplay, member, page);

    /// <summary>
    /// Called by the group menu when the player selects a member in one of its lists. Has no effect
    /// if <see cref="scope"/> excludes this list.
    /// </summary>
    /// <param name="origin">The list in which the member is selected.</param>
    public void SetCombatant(Combatant? combatant, GroupMenuCombatantScope origin)
    {
        if (combatant == member || scope != GroupMenuCombatantScope.Both && scope != origin)
            return;
        member = combatant;
        Refresh();
    }

    public override void ChangeCombatant(Combatant? old) { }

    public override void Close()
    {
        member = null;
        base.Close();
    }

    public override void CloseImmediate()
    {
        member = null;
        base.CloseImmediate();
    }
}

/// <summary>Pages with information about the game, for example the play time and the area.</summary>
[TarvEditorHelp("Information")]
public class InformationMenuPart : PagedMenuPart
{
    public InformationDisplay infoDisplay = new();

    private protected override (int, PageKeys, int) Pages => (infoDisplay.guiBoxID, infoDisplay.pageKeys, infoDisplay.page.Length);

    private protected override void Fill(GUIBox box, int page) => box.Content = infoDisplay.PageAt(page).GetContent(this);

    public override void ChangeCombatant(Combatant? old) => ShowFirstPage();

    /// <summary>Closes the menu screen when the cancel key is pressed, since the page's content doesn't react to keys itself.</summary>
    public override bool Tick(GUIBox origin)
    {
        if (base.Tick(origin))
            return true;
        if (!Tarv.InputKeys.Get(origin.Controls.cancelKeyID).GetButton())
            return false;
        Tarv.InputKeys.ResetInputAxes(origin.settings.resetHaldenInput);
        Canceled(origin);
        return true;
    }
}
