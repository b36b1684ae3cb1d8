namespace TarvFramework.Menu.Parts;

/// <summary>Where the screen's user buys upgrades of its status values.</summary>
public class StatusValueUpgradeMenuPart : BoxMenuPart
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;

    // Which status values are listed.
    public bool addUpgradeable = true;

    /// <summary>The costs can't be paid.</summary>
    public bool addNotUpgradeable = true;
    public bool addNoUpgradeReq = true;
    public bool addNoUpgrade = true;

    /// <summary>A value at its maximum counts as one without an upgrade.</summary>
    public bool hideMaxed;
    public AddBackButton backButton = new();
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool enableTooltip;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.LevelUpCost };
    public HeaderTexts headerTexts = new();

    /// <summary>Each state has its own layout.</summary>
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
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }
}
