using System;
using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Base class of the menu parts that show the bestiary. They need no combatant, since the game has only one bestiary.</summary>
public abstract class BestiaryMenuPart : MergingMenuPart
{
    protected static BestiaryHandler Bestiary => Tarv.Game.Bestiary;

    internal abstract BestiaryPageSettings PageSettings { get; }

    protected internal override bool HasAny => !Bestiary.IsEmpty;

    protected internal override bool NeedsUser => false;

    protected override void Listen(Combatant? user) => Bestiary.Changed += Refresh;

    protected override void Unlisten(Combatant? user) => Bestiary.Changed -= Refresh;

    protected override void CheckDataChanged() => Bestiary.CheckDataChanged();

    public override void ChangeCombatant(Combatant? old) { }

    /// <param name="portraitType">The type of the portrait; −1 for no portrait.</param>
    private protected static ChoiceContent? MakeButton(BestiaryEntry entry, ContentLayout layout, int portraitType)
    {
        var choice = layout.GetChoiceContent(entry);
        if (portraitType >= 0)
            choice?.portrait = Tarv.Combatants.Get(entry.ID).GetPortrait(portraitType);
        return choice;
    }

    /// <summary>
    /// Called when bestiary entries become visible in a list. If the settings say that this is
    /// enough, the entries are no longer marked as new.
    /// </summary>
    /// <param name="areaID">The area in which the entries are listed; −1 for all areas.</param>
    private protected static void SeeAll(IEnumerable<BestiaryEntry?> listed, int areaID)
    {
        foreach (var entry in listed)
            if (entry != null)
                MarkNewContent.Bestiary.UnmarkView(entry, areaID);
    }

    private protected static void SeeSelected(BestiaryEntry entry, int areaID)
    {
        if (MarkNewContent.Bestiary.UnmarkSelection(entry, areaID))
            Bestiary.MarkDataChanged(true);
    }
}

/// <summary>How a menu part shows the pages about the selected enemy of the bestiary.</summary>
/// <param name="PortraitType">The type of the portrait; −1 for no portrait.</param>
/// <param name="Replaced">The boxes of the menu part that close while the page is open. Null elements are ignored.</param>
/// <param name="IsDescribed">Whether the screen's description parts show the entry when the page gets the focus.</param>
/// <param name="KeepsPage">Whether the page number stays the same when the player selects another entry.
/// Otherwise each entry opens on its first page.</param>
internal readonly record struct BestiaryPageSettings(
    int BoxID, BaseCombatantInformationDisplay Info, bool HasOKButton, bool HasCancelButton, int PortraitType, MenuBox?[] Replaced, bool IsDescribed,
    bool UsesEntryKeys, int NextKey, int PreviousKey, GUIBoxAudioType KeySound, bool KeepsPage);

/// <summary>
/// Shows the pages about the enemy who is selected in the list of entries. <see cref="MenuBox.Selection"/> is the index of the open page.
/// </summary>
internal sealed class BestiaryPageBox(BestiaryMenuPart part, ListMenuBox<BestiaryEntry> entries) : MenuBox(part)
{
    private BestiaryPageSettings Settings => part.PageSettings;

    public override int TemplateID => Settings.BoxID;

    public override bool Replaces(MenuBox earlier) => Array.IndexOf(Settings.Replaced, earlier) >= 0;

    public override bool HasOKButton => Settings.HasOKButton;

    public override bool HasCancelButton => Settings.HasCancelButton;

    public override bool OffersNothing => Settings is { HasOKButton: false, HasCancelButton: false, UsesEntryKeys: false, Info.page.Length: <= 1 };

    public override bool IsDescribed => Settings.IsDescribed && entries.HasSelection;

    public override bool ShowDescription() => Settings.IsDescribed && entries.ShowDescription();

    public override void Fill(GUIBox box)
    {
        var (settings, combatant) = (Settings, entries.Selected?.GetCombatant());
        if (box.Content is BestiaryHUDContent page)
            settings.Info.UpdateBestiaryPage(page, part, combatant, settings.PortraitType, Selection);
        else
            box.Content = settings.Info.GetBestiaryPage(part, combatant, settings.PortraitType, Selection, HasOKButton || HasCancelButton);
    }

    public override void Accept(int index)
    {
        if (Settings.Info.pageKeys.acceptNext)
            Turn(1);
    }

    /// <summary>Turns to the next page with 1, or to the previous one with −1. The first page follows the last.</summary>
    private void Turn(int change)
    {
        Selection = ValueHelper.Wrap(Selection + change, Math.Max(1, Settings.Info.page.Length));
        Fill(Box!);
    }

    public override bool Tick()
    {
        var settings = Settings;
        var change = !settings.UsesEntryKeys ? 0 : Tarv.InputKeys.IsPressed(settings.NextKey) ? 1 : Tarv.InputKeys.IsPressed(settings.PreviousKey) ? -1 : 0;
        if (change == 0)
            return settings.Info.pageKeys.UsePageKeys(Box!, settings.Info.page.Length, Turn);
        if (entries.HasOthers)
            ShowOther(change);
        return true;
    }

    private void ShowOther(int change)
    {
        entries.SelectOther(change, () => Box!.Audio.Play(Settings.KeySound));
        if (!Settings.KeepsPage)
            Selection = 0;
        Fill(Box!);
    }

    public override void FocusLost() => entries.ShowSelection();
}
