using TarvFramework;

namespace Content;

internal sealed class SaveGames : SectionContent<SaveGameMenuSettings>
{
    protected override bool Encrypt => true;

    protected override void Fill(SaveGameMenuSettings section)
    {
        section.storeOptionLanguage = true;
        section.saveSlots = 3;
        section.fileInfo = Contents("%：%n　%t", "%: %n, %t", "%：%n　%t");
        section.emptyInfo = Contents("%：空き", "%: empty", "%：空");
        // The dojo and the duels keep nothing that could be dropped.
        section.dropSaveOption = SaveOption.Save;

        var point = section.savePoint;
        point.guiBoxID = (int)GUIBoxID.Choice;
        point.message = Words.Each("石仏に手を合わせた。", "You join your hands before the stone figure.", "你向石佛合掌。");
        point.saveButton = Words.Button("旅をしるす", "Note down the journey", "记下旅程");
        point.loadButton = Words.Button("しるした旅に戻る", "Return to a noted journey", "回到记下的旅程");
        point.cancelButton = Back("立ち去る", "Walk on", "离开");
        point.closeAfterSave = true;

        var save = section.saveMenu;
        save.guiBoxID = save.qGuiBoxID = (int)GUIBoxID.Choice;
        save.iGuiBoxID = (int)GUIBoxID.Information;
        save.oneBox = true;
        save.message = Words.Each("どこにしるす？", "Where shall it be noted?", "记在哪里？");
        save.cancelButton = Back("やめる", "Not now", "算了");
        save.qMessage = Words.Each("%番にしるす？", "Note it down as number %?", "记为第%号？");
        (save.useChoice, save.yesButton, save.noButton) = (true, Words.Button("はい", "Yes", "是"), Words.Button("いいえ", "No", "否"));
        save.iMessage = Words.Each("旅を%番にしるした。", "The journey is noted down as number %.", "旅程已记为第%号。");

        var load = section.loadMenu;
        load.guiBoxID = load.qGuiBoxID = (int)GUIBoxID.Choice;
        load.oneBox = true;
        load.message = Words.Each("どの旅に戻る？", "Which journey shall go on?", "回到哪段旅程？");
        load.cancelButton = Back("やめる", "Not now", "算了");
        load.qMessage = Words.Each("%番の旅に戻る？", "Return to number %? What has happened since is lost.", "回到第%号？之后的一切都会失去。");
        (load.useChoice, load.yesButton, load.noButton) = (true, Words.Button("はい", "Yes", "是"), Words.Button("いいえ", "No", "否"));
        load.useInfo = false;
    }

    private static LanguageContent[] Contents(string japanese, string english, string chinese) => [new(japanese), new(english), new(chinese)];

    private static AddCancelButton Back(string japanese, string english, string chinese) =>
        new() { type = AddButtonType.Last, useCustomButton = true, customButton = Words.InfoButton(japanese, english, chinese) };
}
