using System;
using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>What the parts share that show the bestiary. It belongs to nobody, so they need no user.</summary>
public abstract class BestiaryMenuPart : TypedMenuPart
{
    protected static BestiaryHandler Bestiary => Tarv.Game.Bestiary;

    internal abstract BestiaryPageSettings PageSettings { get; }

    protected internal override bool HasAny => !Bestiary.IsEmpty;

    protected internal override bool NeedsUser => false;

    protected override void Listen(Combatant? user) => Bestiary.Changed += Refresh;

    protected override void Unlisten(Combatant? user) => Bestiary.Changed -= Refresh;

    protected override void CheckDataChanged() => Bestiary.CheckDataChanged();

    public override void ChangeCombatant(Combatant? old) { }

    /// <param name="portraitType">−1 for no portrait.</param>
    private protected static ChoiceContent? MakeButton(BestiaryEntry entry, ContentLayout layout, int portraitType)
    {
        var choice = layout.GetChoiceContent(entry);
        if (portraitType >= 0)
            choice?.portrait = Tarv.Combatants.Get(entry.ID).GetPortrait(portraitType);
        return choice;
    }

    /// <summary>The player sees that there are these entries.</summary>
    /// <param name="areaID">−1: in all areas.</param>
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

/// <summary>How a bestiary part shows the selected entry.</summary>
/// <param name="PortraitType">−1 for none.</param>
/// <param name="Replaced">The boxes that close while the page has its turn.</param>
/// <param name="IsDescribed">The screen's description parts hear of the entry when the page gets the focus.</param>
/// <param name="KeepsPage">Another entry opens at the same page; else at its first.</param>
internal readonly record struct BestiaryPageSettings(
    int BoxID, BaseCombatantInformationDisplay Info, bool HasOKButton, bool HasCancelButton, int PortraitType, MenuBox?[] Replaced, bool IsDescribed,
    bool UsesEntryKeys, int NextKey, int PreviousKey, GUIBoxAudioType KeySound, bool KeepsPage);

/// <summary>What is known of the entry that is selected in the list before. The selection is the page.</summary>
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

    /// <summary>Turns the pages, wrapping around at both ends.</summary>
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
