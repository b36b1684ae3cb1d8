using TarvFramework;

namespace Content;

internal sealed class SaveGames : SectionContent<SaveGameMenuSettings>
{
    protected override void Fill(SaveGameMenuSettings section)
    {
        section.storeOptionLanguage = section.storeOptionMusicVolume = section.storeOptionSoundVolume = true;
        section.saveSlots = 3;
        // This text is stored when the game is saved. So the name of the place stays in the language of that moment.
        section.fileInfo = Words.Contents("%　%a　%t", "%   %a   %t", "%　%a　%t");
        section.emptyInfo = Words.Contents("%　　空き", "%    empty", "%　　空");
        section.autoFileName = Words.Each("自動", "Automatic", "自动");
        // Saves what the player has dropped in the places of the journey. In the dojo and the duels he has nothing to drop.
        section.dropSaveOption = SaveOption.Save;
        // Doesn't save which controls are blocked. They would stay blocked forever, since the event that
        // releases them is no longer running after loading.
        section.saveBlockStates = false;

        var point = section.savePoint;
        point.guiBoxID = (int)GUIBoxID.SaveChoice;
        point.message = Words.Each("石仏に手を合わせた。", "You pray before the stone figure.", "你向石佛合掌。");
        point.saveButton = Words.Button("旅を記録する", "Save the journey", "保存旅程");
        point.loadButton = Words.Button("記録した旅に戻る", "Load a saved journey", "回到保存的旅程");
        point.cancelButton = Back("立ち去る", "Walk on", "离开");
        point.closeAfterSave = true;

        var save = section.saveMenu;
        save.guiBoxID = save.qGuiBoxID = (int)GUIBoxID.SaveChoice;
        save.iGuiBoxID = (int)GUIBoxID.Saved;
        save.oneBox = true;
        save.message = Words.Each("どこに記録する？", "Where will you save it?", "保存在哪里？");
        save.cancelButton = Back("やめる", "Not now", "算了");
        save.qMessage = Words.Each("%番に記録する？　前の記録は消える。", "Save it as number %?\nThe journey saved there will be lost.", "保存为第%号？原有记录会被覆盖。");
        save.emptyMessage = Words.Each("%番に記録する？", "Save it as number %?", "保存为第%号？");
        (save.useChoice, save.yesButton, save.noButton) = (true, Words.Button("はい", "Yes", "是"), Words.Button("いいえ", "No", "否"));
        save.iMessage = Words.Each("旅を%番に記録した。", "The journey is saved as number %.", "旅程已保存为第%号。");
        save.failMessage = Words.Each(
            "記録できなかった。\n保存先がいっぱいか、書き込めない。", "It can't be saved: the disk is full,\nor the game can't write to its data folder.", "无法保存：\n磁盘已满，或无法写入存档文件夹。");

        var load = section.loadMenu;
        load.guiBoxID = load.qGuiBoxID = (int)GUIBoxID.SaveChoice;
        load.oneBox = true;
        load.message = Words.Each("どの旅に戻る？", "Which journey will you return to?", "回到哪段旅程？");
        load.cancelButton = Back("やめる", "Not now", "算了");
        load.qMessage = Words.Each("「%」の旅に戻る？\n記録した後のことは失われる。", "Return to \"%\"?\nEverything since then will be lost.", "回到“%”？此后的进度将会丢失。");
        (load.useChoice, load.yesButton, load.noButton) = (true, Words.Button("はい", "Yes", "是"), Words.Button("いいえ", "No", "否"));
        load.useInfo = false;
    }

    private static AddCancelButton Back(string japanese, string english, string chinese) =>
        new() { type = AddButtonType.Last, useCustomButton = true, customButton = Words.InfoButton(japanese, english, chinese) };
}
