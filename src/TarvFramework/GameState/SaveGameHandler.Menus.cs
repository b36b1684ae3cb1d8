using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// What menus show of the slots.
public partial class SaveGameHandler
{
    /// <summary>The first second of 2036. Two years later the seconds no longer fit into the number that is stored.</summary>
    private const int LastDate = 2082758400;

    private readonly Dictionary<int, SlotInfo> infos = [];

    /// <summary>Of all saved games that were seen, or made, so far.</summary>
    private int latestTimestamp;

    /// <param name="Edition">Another one means that somebody else has saved there: the same game can run twice.</param>
    private readonly record struct SlotInfo(GuiContent Content, SlotState State, int Timestamp, object? Edition)
    {
        public bool IsLoadable => State == SlotState.Loadable;
    }

    private enum SlotState
    {
        Empty,

        /// <summary>It holds a saved game that can be read, and whose scene there is.</summary>
        Loadable,
        Damaged,

        /// <summary>What a later version of the game has saved there would lose what only that knows.</summary>
        Newer,
    }

    /// <summary>The slots' texts are out of date.</summary>
    public void FilesChanged() => HaveFilesChanged = true;

    internal bool HaveFilesChanged { get; private set; } = true;

    /// <summary>The automatic ones come last, from the first downwards.</summary>
    private static IEnumerable<int> AllSlots()
    {
        for (var i = 0; i < Tarv.SaveGameMenu.saveSlots; i++)
            yield return i;
        for (var i = 0; i < Tarv.SaveGameMenu.autoSaveSlots; i++)
            yield return AUTOSAVE_INDEX - i;
    }

    public GuiContent GetFileInfo(int index) => Info(index).Content;

    private SlotInfo Info(int index)
    {
        if (HaveFilesChanged || !infos.TryGetValue(index, out var info))
            CreateInfos();
        // One that was deleted keeps its text.
        else if (FileExists(index) && !Equals(info.Edition, SavedTexts.EditionOf(index)))
            infos[index] = CreateFileInfo(index);
        return infos.GetValueOrDefault(index);
    }

    /// <summary>Reads every saved game, so it waits until something has changed.</summary>
    private void CreateInfos()
    {
        HaveFilesChanged = false;
        infos.Clear();
        foreach (var index in AllSlots())
            infos[index] = CreateFileInfo(index);
    }

    /// <summary>Seconds since 1970. What is saved last is the newest, also within one second or after the clock was set back.</summary>
    private int GetNewestTimestamp()
    {
        if (infos.Count == 0)
            CreateInfos();
        // From the last date on it only counts.
        var seconds = Math.Min((Clock.Local - new DateTime(1970, 1, 1)).TotalSeconds, LastDate);
        return latestTimestamp = Math.Max((int)seconds, latestTimestamp + 1);
    }

    private SlotInfo CreateFileInfo(int index)
    {
        // Before it is read: what is saved there meanwhile is another edition.
        var edition = SavedTexts.EditionOf(index);
        var state = SlotState.Empty;
        var data = FileExists(index) ? Read(index, out state) : null;
        var content = data == null ? Tarv.SaveGameMenu.GetEmptyInfo()
            : Tarv.SaveGameMenu.GetFileInfo() with { Text = data.Get("fileInfo", "") };
        var timestamp = state == SlotState.Loadable ? data!.Get("savetimestamp", 0) : 0;
        // Seconds that didn't fit, of a clock that stood too late. Nothing could come after them.
        if (timestamp == int.MaxValue)
            timestamp = LastDate;
        latestTimestamp = Math.Max(latestTimestamp, timestamp);
        return new(content with { Text = content.Text.Replace("%", GetSlotText(index)) }, state, timestamp, edition);
    }

    /// <summary>The slot that was last saved to or loaded from.</summary>
    public int LastIndex => lastIndex;

    /// <summary>What players call it.</summary>
    internal static string GetSlotText(int index) =>
        index > AUTOSAVE_INDEX ? Culture.Text(index + 1) : Tarv.SaveGameMenu.GetAutoName(AutoSlotOf(index));

    /// <summary>The text that a new saved game gets. The slot's number is filled in only when it is shown.</summary>
    private string GetSavedInfo()
    {
        var settings = Tarv.SaveGameMenu;
        var text = settings.GetFileInfo().Text.Fill(("%s", Culture.Text(SaveCount)));
        if (settings.saveTime)
            text = text.Fill(("%t", Tarv.Game.GetTimeString()));
        // "%cl" goes before "%c", which is its beginning.
        if (settings.saveGroups && Tarv.Game.ActiveGroup.Leader is { } leader)
            text = text.Fill(
                ("%n", leader.GetName()),
                ("%l", Culture.Text(leader.Level)),
                ("%cl", Culture.Text(leader.ClassLevel)),
                ("%c", Tarv.Classes.GetName(leader.ClassID)));
        if (settings.saveGroups && settings.saveGroupPosition)
            text = text.Fill(("%a", Tarv.Areas.GetName(Tarv.Game.AreaID)));
        return TextHelper.ReplaceSpecials(text);
    }

    /// <summary>Adds a menu's choices, and for each the slot that it stands for.</summary>
    public void GetFileList(bool isLoad, bool allAutoSlots, List<ChoiceContent?> choices, List<int> actions, AddCancelButton cancelButton, CustomChoiceSkin fileSkin, CustomChoiceSkin emptySkin)
    {
        for (var i = 0; isLoad && i < Tarv.SaveGameMenu.autoSaveSlots; i++)
            if (allAutoSlots || FileExists(AUTOSAVE_INDEX - i))
                Add(AUTOSAVE_INDEX - i);
        for (var i = 0; i < Tarv.SaveGameMenu.saveSlots; i++)
            Add(i);
        cancelButton.AddButton(null, choices, actions);

        void Add(int index)
        {
            var exists = FileExists(index);
            var info = Info(index);
            var choice = new ChoiceContent(info.Content, !isLoad || exists && info.IsLoadable);
            (exists ? fileSkin : emptySkin).SetSkin(choice);
            choices.Add(choice);
            actions.Add(index);
        }
    }

    public List<ChoiceContent> GetAutoSaveSlotChoice()
    {
        var choices = new List<ChoiceContent>();
        for (var i = 0; i < Tarv.SaveGameMenu.autoSaveSlots; i++)
            choices.Add(new(GetFileInfo(AUTOSAVE_INDEX - i)));
        choices.Add(Tarv.MenuSettings.defaultButtons.cancelButton.GetChoiceContent());
        return choices;
    }

    public bool HasContinue() => GetNewest() != null;

    /// <summary>The slot of the newest saved game that there still is. The first of several equally new ones counts.</summary>
    private int? GetNewest()
    {
        int? newest = null;
        var latest = -1;
        foreach (var index in AllSlots())
            if (FileExists(index) && Info(index) is { IsLoadable: true } info && info.Timestamp > latest)
                (newest, latest) = (index, info.Timestamp);
        return newest;
    }

    /// <summary>A slot holds a game that can't be loaded: its text is damaged, or its scene has gone.</summary>
    public bool HasDamaged() => Has(SlotState.Damaged);

    /// <summary>A slot holds a game that only a later version of this one can load.</summary>
    public bool HasNewer() => Has(SlotState.Newer);

    private bool Has(SlotState state)
    {
        foreach (var index in AllSlots())
            if (FileExists(index) && Info(index).State == state)
                return true;
        return false;
    }

    /// <summary>Loads the newest saved game; answers whether it is on its way.</summary>
    public bool Continue() => GetNewest() is { } newest && Load(newest);
}
