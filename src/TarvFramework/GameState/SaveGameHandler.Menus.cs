using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The texts of the slots, and other information about slots for menus.
public partial class SaveGameHandler
{
    /// <summary>
    /// The latest date that saved games use as their timestamp: the beginning of 2036, in seconds since 1970. After this date, each new
    /// saved game gets the last timestamp plus 1, so that timestamps still fit into an int.
    /// </summary>
    private const int LastDate = 2082758400;

    private readonly Dictionary<int, SlotInfo> infos = [];

    /// <summary>The latest timestamp of all saved games that have been read or written so far.</summary>
    private int latestTimestamp;

    /// <param name="Edition">The value of <see cref="SavedTexts.EditionOf"/> when the slot was read. If it
    /// differs later, somebody has saved into the slot, possibly from another window of the game.</param>
    private readonly record struct SlotInfo(GuiContent Content, SlotState State, int Timestamp, object? Edition)
    {
        public bool IsLoadable => State == SlotState.Loadable;
    }

    private enum SlotState
    {
        Empty,

        /// <summary>The slot holds a saved game that can be read, and whose scene exists.</summary>
        Loadable,

        /// <summary>The slot holds a saved game whose text is damaged, or whose scene no longer exists.</summary>
        Damaged,

        /// <summary>
        /// The slot holds a game from a later version. If this version loaded and saved it, everything
        /// that only the later version knows would be lost.
        /// </summary>
        Newer,
    }

    /// <summary>Marks the texts of all slots as out of date. Call this after a saved game or the language has changed.</summary>
    public void FilesChanged() => HaveFilesChanged = true;

    internal bool HaveFilesChanged { get; private set; } = true;

    /// <summary>Returns the indexes of all slots: first the player's slots, then the automatic ones, whose indexes count downwards.</summary>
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
        // Another running copy of the game may have saved in this slot, so the slot is read again. If the saved game was deleted, the old text stays.
        else if (FileExists(index) && !Equals(info.Edition, SavedTexts.EditionOf(index)))
            infos[index] = CreateFileInfo(index);
        return infos.GetValueOrDefault(index);
    }

    /// <summary>Reads the saved games of all slots. This is slow, so it is done only after something has changed.</summary>
    private void CreateInfos()
    {
        HaveFilesChanged = false;
        infos.Clear();
        foreach (var index in AllSlots())
            infos[index] = CreateFileInfo(index);
    }

    /// <summary>
    /// Returns the timestamp for a new saved game, in seconds since 1970. It is later than
    /// those of all other saved games, even if the clock was set back.
    /// </summary>
    private int GetNewestTimestamp()
    {
        if (infos.Count == 0)
            CreateInfos();
        // The clock may have been set back, or may have passed LastDate. Then the new timestamp is the latest one plus 1.
        var seconds = Math.Min((Clock.Local - new DateTime(1970, 1, 1)).TotalSeconds, LastDate);
        return latestTimestamp = Math.Max((int)seconds, latestTimestamp + 1);
    }

    private SlotInfo CreateFileInfo(int index)
    {
        // The edition is read before the text. If another window saves in between, the edition
        // is out of date, so the slot is read again next time.
        var edition = SavedTexts.EditionOf(index);
        var state = SlotState.Empty;
        var data = FileExists(index) ? Read(index, out state) : null;
        var content = data == null ? Tarv.SaveGameMenu.GetEmptyInfo()
            : Tarv.SaveGameMenu.GetFileInfo() with { Text = data.Get("fileInfo", "") };
        var timestamp = state == SlotState.Loadable ? data!.Get("savetimestamp", 0) : 0;
        // If the computer's clock was wrong, a saved game may have the highest possible timestamp. Such a timestamp is
        // lowered, so that later saved games can get higher ones.
        if (timestamp == int.MaxValue)
            timestamp = LastDate;
        latestTimestamp = Math.Max(latestTimestamp, timestamp);
        return new(content with { Text = content.Text.Replace("%", GetSlotText(index)) }, state, timestamp, edition);
    }

    /// <summary>
    /// The slot that was last saved to or loaded from; <see cref="AUTOSAVE_INDEX"/> if the running game has used no slot yet.
    /// </summary>
    public int LastIndex => lastIndex;

    /// <summary>Returns the name of a slot as players see it: its number, counted from 1, or the name of an automatic slot.</summary>
    internal static string GetSlotText(int index) =>
        index > AUTOSAVE_INDEX ? Culture.Text(index + 1) : Tarv.SaveGameMenu.GetAutoName(AutoSlotOf(index));

    /// <summary>
    /// Returns the text that describes a new saved game in menus. The code "%" stays in
    /// the text until a menu replaces it with the slot's name.
    /// </summary>
    private string GetSavedInfo()
    {
        var settings = Tarv.SaveGameMenu;
        var text = settings.GetFileInfo().Text.Fill(("%s", Culture.Text(SaveCount)));
        if (settings.saveTime)
            text = text.Fill(("%t", Tarv.Game.GetTimeString()));
        // "%cl" is replaced before "%c", which would match its beginning.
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

    /// <summary>
    /// Adds the choices of the menu for saving or loading to <paramref name="choices"/>, and the slot
    /// of each choice to <paramref name="actions"/>.
    /// </summary>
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

    /// <summary>Returns the first slot for automatic saving that holds no saved game; null if all are full.</summary>
    internal int? GetEmptyAutoSaveSlot()
    {
        for (var i = 0; i < Tarv.SaveGameMenu.autoSaveSlots; i++)
            if (!FileExists(AutoSlotOf(i)))
                return i;
        return null;
    }

    public bool HasContinue() => GetNewest() != null;

    /// <summary>Returns the slot of the newest saved game that can be loaded; null if there is none.</summary>
    private int? GetNewest()
    {
        int? newest = null;
        var latest = -1;
        foreach (var index in AllSlots())
            if (FileExists(index) && Info(index) is { IsLoadable: true } info && info.Timestamp > latest)
                (newest, latest) = (index, info.Timestamp);
        return newest;
    }

    /// <summary>Returns whether any slot holds a saved game that is damaged, or whose scene no longer exists.</summary>
    public bool HasDamaged() => Has(SlotState.Damaged);

    /// <summary>Returns whether any slot holds a saved game that only a later version of the game can load.</summary>
    public bool HasNewer() => Has(SlotState.Newer);

    private bool Has(SlotState state)
    {
        foreach (var index in AllSlots())
            if (FileExists(index) && Info(index).State == state)
                return true;
        return false;
    }

    /// <summary>Begins to load the newest saved game. Returns false if no saved game can be loaded.</summary>
    public bool Continue() => GetNewest() is { } newest && Load(newest);
}
