using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// What menus show of the slots.
public partial class SaveGameHandler
{
    /// <summary>No slot is the newest.</summary>
    private const int NoSlot = -10;

    private readonly Dictionary<int, SlotInfo> infos = [];
    private int latestSaveIndex = NoSlot;
    private int latestTimestamp;

    /// <param name="IsLoadable">It holds a saved game that can be read, and whose scene there is.</param>
    private readonly record struct SlotInfo(GuiContent Content, bool IsLoadable);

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
        if (HaveFilesChanged || !infos.ContainsKey(index))
            CreateInfos();
        return infos.GetValueOrDefault(index);
    }

    /// <summary>Reads every saved game, so it waits until something has changed.</summary>
    private void CreateInfos()
    {
        (latestSaveIndex, latestTimestamp, HaveFilesChanged) = (NoSlot, -1, false);
        infos.Clear();
        foreach (var index in AllSlots())
            infos[index] = CreateFileInfo(index);
    }

    /// <summary>Seconds since 1970. What is saved last is the newest, also within one second or after the clock was set back.</summary>
    private int GetNewestTimestamp()
    {
        if (infos.Count == 0)
            CreateInfos();
        return latestTimestamp = Math.Max((int)(DateTime.Now - new DateTime(1970, 1, 1)).TotalSeconds, latestTimestamp + 1);
    }

    private SlotInfo CreateFileInfo(int index)
    {
        var data = FileExists(index) ? Read(index) : null;
        var content = data == null ? Tarv.SaveGameMenu.GetEmptyInfo()
            : Tarv.SaveGameMenu.GetFileInfo() with { Text = data.Get("fileInfo", "") };
        var isLoadable = data != null && HasScene(data);
        // The first of several equally new ones counts.
        if (isLoadable && data!.Get("savetimestamp", 0) is var timestamp && timestamp > latestTimestamp)
            (latestSaveIndex, latestTimestamp) = (index, timestamp);
        return new(content with { Text = content.Text.Replace("%", GetSlotText(index)) }, isLoadable);
    }

    /// <summary>The slot that was last saved to or loaded from.</summary>
    internal int LastIndex => lastIndex;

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

    public bool HasContinue()
    {
        if (HaveFilesChanged)
            CreateInfos();
        return latestSaveIndex != NoSlot && FileExists(latestSaveIndex);
    }

    /// <summary>A slot holds a game that can't be loaded: its text is damaged, or its scene has gone.</summary>
    public bool HasDamaged()
    {
        foreach (var index in AllSlots())
            if (FileExists(index) && !Info(index).IsLoadable)
                return true;
        return false;
    }

    /// <summary>Loads the newest saved game; answers whether it is on its way.</summary>
    public bool Continue() => HasContinue() && Load(latestSaveIndex);
}
