using TarvFramework;

namespace Content;

internal sealed class Bag : SectionContent<InventorySettings>
{
    /// <summary>Lets the whole group share one bag, in which equal items are stacked.</summary>
    protected override void Fill(InventorySettings section)
    {
        section.type = CombatantScope.Group;
        section.itemAddType = InventoryAddType.AutoStack;
        section.itemCollection.guiBoxID = (int)GUIBoxID.Information;
        section.itemCollection.message = Words.Each("%n（%）を見つけた。", "You found: %n (%).", "找到了%n（%）。");
        section.itemCollection.messageMoney = Words.Each("%文を見つけた。", "You found % mon.", "找到了%文钱。");

        var chest = section.itemBoxCollection;
        chest.guiBoxID = (int)GUIBoxID.Chest;
        chest.useItemButtons = false;
        chest.useChoice = true;
        chest.showTakeAll = true;
        chest.showExit = true;
        chest.autoClose = true;
        chest.message = Words.Each("中には――\n%items", "Inside:\n%items", "里面有：\n%items");
        chest.itemText = Words.Each("%n　%", "%n  %", "%n　%");
        chest.takeAllButton = Words.InfoButton("すべて取る", "Take it all", "全部拿走");
        chest.exitButton = Words.InfoButton("そのままにする", "Leave it", "留在原处");

        // Notices about items appear one after the other.
        var notes = section.notifications;
        notes.queue = true;
        notes.itemAdded = Tell("%n（%）を手に入れた。", "You got: %n (%).", "得到了%n（%）。");
        // Appears only when the player sells something. Eating shows no notice, since players know what they have eaten.
        notes.itemRemoved = Tell("%n（%）を売った。", "You sold: %n (%).", "卖掉了%n（%）。");
        notes.recipeLearned = new("") { show = true, guiBoxID = (int)GUIBoxID.Notice, text = Words.Each("%nのつくり方を覚えた。", "You can now make: %n.", "学会了%n的做法。") };
    }

    private static InventoryNotification Tell(string japanese, string english, string chinese) =>
        new() { show = true, guiBoxID = (int)GUIBoxID.Notice, text = Words.Each(japanese, english, chinese) };
}
