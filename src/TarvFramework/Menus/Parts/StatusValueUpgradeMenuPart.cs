namespace TarvFramework.Menu.Parts;

public class StatusValueUpgradeMenuPart : BaseMenuPart
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool addUpgradeable = true;
    public bool addNotUpgradeable = true;
    public bool addNoUpgradeReq = true;
    public bool addNoUpgrade = true;
    public bool hideMaxed;
    public AddBackButton? backButton;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool enableTooltip;
    public ContentLayout contentLayout = new();
    public HeaderTexts headerTexts = new();
    public bool useAdvancedLayout;
    public ContentLayout? upgradeableContentLayout;
    public ContentLayout? notUpgradeableContentLayout;
    public ContentLayout? noUpgradeReqContentLayout;
    public ContentLayout? noUpgradeContentLayout;
    public bool showLearnQuestion;
    public ContentQuestionChoice? learnQuestion;
    public bool closeAfter;
    public bool closeAfterNoReturn;
    public bool closeAfterAll;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: addBack, backFirst
    }
}
