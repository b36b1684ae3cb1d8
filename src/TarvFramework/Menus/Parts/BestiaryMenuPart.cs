using System;

namespace TarvFramework.Menu.Parts;

/// <summary>Base class of the menu parts that show the bestiary. They need no combatant, since the game has only one bestiary.</summary>
public abstract class BestiaryMenuPart : MergingMenuPart
{
    public bool showBestiaryPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int bestiaryPortraitType;
    public ContentSorter bestiarySorter = new();

    /// <summary>
    /// Whether the list of enemies uses <see cref="newEntryContentLayout"/> for those about whom the player has learned something new.
    /// </summary>
    public bool useNewEntryContentLayout;
    public ContentLayout newEntryContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();

    /// <summary>
    /// Whether the page about an enemy has an OK button. The button turns to the next page if
    /// <see cref="PageKeys.acceptNext"/> is true. Otherwise it does nothing.
    /// </summary>
    public bool showOkButton;

    /// <summary>Whether the page about an enemy has a cancel button, which leads back to the list.</summary>
    public bool showCancelButton;
    public bool showEntryPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int entryPortraitType;

    /// <summary>The information about an enemy, on one or several pages.</summary>
    public BaseCombatantInformationDisplay entryInfo = new();

    /// <summary>Whether the player can switch to the next or previous enemy with keys while the page about an enemy is open.</summary>
    public bool useEntryNavigationKeys;

    /// <summary>
    /// Whether the same page stays open when the player switches to another enemy. Otherwise the first page opens. Used
    /// only if <see cref="useEntryNavigationKeys"/> is true.
    /// </summary>
    public bool entryNavigationKeepPage = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextEntryKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevEntryKey;
    public GUIBoxAudioType entryNavigationAudioType = GUIBoxAudioType.Cursor;

    protected static BestiaryHandler Bestiary => Tarv.Game.Bestiary;

    /// <summary>The GUI box with the pages about an enemy.</summary>
    internal abstract int PageBoxID { get; }

    /// <summary>Whether the screen's description parts show the enemy when the page about him gets the focus.</summary>
    internal abstract bool IsPageDescribed { get; }

    /// <summary>Returns whether the given box is closed while the page about an enemy is open.</summary>
    internal abstract bool PageReplaces(MenuBox earlier);

    protected internal override bool HasAny => !Bestiary.IsEmpty;

    protected internal override bool NeedsUser => false;

    protected override void Listen(Combatant? user) => Bestiary.Changed += Refresh;

    protected override void Unlisten(Combatant? user) => Bestiary.Changed -= Refresh;

    public override void ChangeCombatant(Combatant? old) { }

    /// <param name="layout">The layout for enemies who aren't new, or if new ones have no layout of their own.</param>
    private protected ChoiceContent? MakeButton(BestiaryEntry entry, bool isNew, ContentLayout layout)
    {
        var choice = (useNewEntryContentLayout && isNew ? newEntryContentLayout : layout).GetChoiceContent(entry);
        if (showBestiaryPortrait)
            choice?.portrait = Tarv.Combatants.Get(entry.ID).GetPortrait(bestiaryPortraitType);
        return choice;
    }
}

/// <summary>
/// Shows the pages about the enemy who is selected in the list of entries. <see cref="MenuBox.Selection"/> is the index of the open page.
/// </summary>
internal sealed class BestiaryPageBox(BestiaryMenuPart part, ListMenuBox<BestiaryEntry> entries) : MenuBox(part)
{
    public override int TemplateID => part.PageBoxID;

    public override bool Replaces(MenuBox earlier) => part.PageReplaces(earlier);

    public override bool HasOKButton => part.showOkButton;

    public override bool HasCancelButton => part.showCancelButton;

    public override bool OffersNothing => part is { showOkButton: false, showCancelButton: false, useEntryNavigationKeys: false, entryInfo.page.Length: <= 1 };

    public override bool IsDescribed => part.IsPageDescribed && entries.HasSelection;

    public override bool ShowDescription() => part.IsPageDescribed && entries.ShowDescription();

    public override void Fill(GUIBox box)
    {
        var combatant = entries.Selected?.GetCombatant();
        var portraitType = part.showEntryPortrait ? part.entryPortraitType : -1;
        if (box.Content is BestiaryHUDContent page)
            part.entryInfo.UpdateBestiaryPage(page, part, combatant, portraitType, Selection);
        else
            box.Content = part.entryInfo.GetBestiaryPage(part, combatant, portraitType, Selection, HasOKButton || HasCancelButton);
    }

    public override void Accept(int index)
    {
        if (part.entryInfo.pageKeys.acceptNext)
            Turn(1);
    }

    /// <summary>Turns to the next page with 1, or to the previous one with −1. The first page follows the last.</summary>
    private void Turn(int change)
    {
        Selection = ValueHelper.Wrap(Selection + change, Math.Max(1, part.entryInfo.page.Length));
        Fill(Box!);
    }

    public override bool Tick()
    {
        var change = !part.useEntryNavigationKeys ? 0 : Tarv.InputKeys.IsPressed(part.nextEntryKey) ? 1 : Tarv.InputKeys.IsPressed(part.prevEntryKey) ? -1 : 0;
        if (change == 0)
            return part.entryInfo.pageKeys.UsePageKeys(Box!, part.entryInfo.page.Length, Turn);
        if (entries.HasOthers)
            ShowOther(change);
        return true;
    }

    private void ShowOther(int change)
    {
        entries.SelectOther(change, () => Box!.Audio.Play(part.entryNavigationAudioType));
        if (!part.entryNavigationKeepPage)
            Selection = 0;
        Fill(Box!);
    }

    public override void FocusLost() => entries.ShowSelection();
}
