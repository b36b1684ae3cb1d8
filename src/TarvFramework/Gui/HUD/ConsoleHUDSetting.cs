using System;

namespace TarvFramework.UI;

/// <summary>Shows the console's lines.</summary>
public class ConsoleHUDSetting : BaseHUDSetting
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public VariableCondition variableCondition = new();
    public GameState gameState = new(Consider.No);
    public HUDImageSettings image = new();

    /// <summary>The newest line comes first.</summary>
    public bool consoleInvert;

    // Scrolls to new lines: when the last one was in sight, or always.

    public bool consoleAutoScrollDown;
    public bool alwaysAutoScrollDown;
    public bool allConsoleTypes = true;
    [TarvEditorInfo(TarvDataType.ConsoleType, noAutoAdd = true)] public int[] consoleTypeID = [];
    public bool consoleTabs;
    public ContentLayout consoleContentLayout = new() { infoType = ContentLayoutInfoType.None };

    /// <summary>One more tab, with the lines of all chosen types.</summary>
    public bool consoleAllTab;
    public bool consoleAllTabFirst = true;
    public LanguageInfoButton? consoleAllButton;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ReadOlderImages(data, image);
    }

    public override bool IsType(HUDType type) => type == HUDType.Console;

    public override string GetTitle(IContentSimple? content) => useTitle ? title.Spoken() : "";

    public override bool IsVisible(HUD instance) => gameState.Check() && variableCondition.CheckVariables();

    public override GUIBoxContent Create(HUDSetting template) => throw new NotImplementedException();
}
