namespace TarvFramework;

// This part of the class shows the boxes with information beside the shop's lists.
public partial class ShopScreen
{
    private int infoPage, userInfoPage, buyCombatantInfoPage;

    private void ShowDescription(ShopBox source, string description, string name)
    {
        if (closeFlag || closeItemSel || Layout.DescriptionBox is not { } part)
            return;
        // The goods beside the list of types stay described if the selected type has no description.
        if (source == ShopBox.Type && Layout.display == MenuBoxDisplay.Multi && (description == "" || !part.showInType))
            return;
        var isShown = source switch { ShopBox.BuySell => part.showInBuySell, ShopBox.Type => part.showInType, _ => part.showInList };
        if (isShown && (description != "" || part.always))
            boxes.Show(ShopBox.Description, part.guiBoxID, this, description, part.useTitle ? part.title.Spoken().Fill(("%n", name)) : "", takesInput: false);
        else
            boxes.Close(ShopBox.Description);
    }

    private void ShowInfo()
    {
        if (Layout.InfoBox is { } display)
            boxes.Show(ShopBox.Info, display.guiBoxID, display.page[infoPage].GetContent(this), takesInput: false);
    }

    private void ShowUserInfo()
    {
        if (Layout.UserInfoBox is { } display)
            ShowPage(ShopBox.UserInfo, display.guiBoxID, display, User, userInfoPage, takesInput: false);
    }

    /// <summary>Shows information about the selected combatant who is for sale. Closes the box if something else is selected.</summary>
    private void ShowBuyCombatantInfo()
    {
        if (Layout.CombatantBox is not { } display)
            return;
        if ((items.Selected?.Shortcut as CombatantShortcut)?.Combatant is { } offered)
            ShowPage(ShopBox.Combatant, display.guiBoxID, display, offered, buyCombatantInfoPage, display.asDialogue);
        else
            boxes.Close(ShopBox.Combatant);
    }

    private void ShowPage(ShopBox which, int guiBoxID, BaseCombatantInformationDisplay display, Combatant shown, int page, bool takesInput)
    {
        if (boxes.IsOpen(which) && boxes[which]!.Content is DialogueContent content)
            display.UpdatePage(content, shown, page);
        else
            boxes.Show(which, guiBoxID, display.GetPage(this, shown, page), takesInput);
    }

    private bool TurnPages(GUIBox origin) =>
        Layout.InfoBox is { } info && info.pageKeys.UsePageKeys(origin, info.page.Length, ChangeInfoPage)
        || Layout.UserInfoBox is { } user && user.pageKeys.UsePageKeys(origin, user.page.Length, ChangeUserInfoPage)
        || Layout.CombatantBox is { } offered && offered.pageKeys.UsePageKeys(origin, offered.page.Length, ChangeBuyCombatantInfoPage);

    // These methods turn the pages of a box, wrapping around at both ends. They do nothing while the box isn't open.

    public void ChangeInfoPage(int change)
    {
        if (boxes[ShopBox.Info] == null)
            return;
        infoPage = ValueHelper.Wrap(infoPage + change, Layout.InfoBox!.page.Length);
        ShowInfo();
    }

    public void ChangeUserInfoPage(int change)
    {
        if (boxes[ShopBox.UserInfo] == null)
            return;
        userInfoPage = ValueHelper.Wrap(userInfoPage + change, Layout.UserInfoBox!.page.Length);
        ShowUserInfo();
    }

    public void ChangeBuyCombatantInfoPage(int change)
    {
        if (boxes[ShopBox.Combatant] == null)
            return;
        buyCombatantInfoPage = ValueHelper.Wrap(buyCombatantInfoPage + change, Layout.CombatantBox!.page.Length);
        ShowBuyCombatantInfo();
    }
}
