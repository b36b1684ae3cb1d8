using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.UI;

/// <summary>A HUD that shows the lines of the game's console, a log of what happens.</summary>
public class ConsoleHUDSetting : BaseHUDSetting
{
    public GameState gameState = new(Consider.No);

    /// <summary>Whether the newest line is at the top instead of the bottom.</summary>
    public bool consoleInvert;

    /// <summary>
    /// Whether the HUD scrolls down to new lines. A player who has scrolled up isn't disturbed,
    /// unless <see cref="alwaysAutoScrollDown"/> is set.
    /// </summary>
    public bool consoleAutoScrollDown;

    /// <summary>
    /// Whether the HUD scrolls down to new lines even if the player has scrolled up; used only if
    /// <see cref="consoleAutoScrollDown"/> is true.
    /// </summary>
    public bool alwaysAutoScrollDown;

    /// <summary>Whether to show lines of all console types. Otherwise only those of <see cref="consoleTypeID"/> are shown.</summary>
    public bool allConsoleTypes = true;
    [TarvEditorInfo(TarvDataType.ConsoleType, noAutoAdd = true)] public int[] consoleTypeID = [];

    /// <summary>Whether each console type has its own tab.</summary>
    public bool consoleTabs;
    public ContentLayout consoleContentLayout = new() { infoType = ContentLayoutInfoType.None };

    /// <summary>Whether an additional tab shows the lines of all console types; used only if <see cref="consoleTabs"/> is true.</summary>
    public bool consoleAllTab;
    public bool consoleAllTabFirst = true;
    public LanguageInfoButton? consoleAllButton;

    public override bool IsType(HUDType type) => type == HUDType.Console;

    public override bool IsVisible(HUD instance) => gameState.Check() && base.IsVisible(instance);

    public override GUIBoxContent Create(HUDSetting template)
    {
        List<int> types = [.. allConsoleTypes ? Enumerable.Range(0, Tarv.ConsoleTypes.data.Length) : consoleTypeID];
        if (consoleTabs && consoleAllTab)
            types.Insert(consoleAllTabFirst ? 0 : types.Count, -1);
        var content = new ConsoleHUDContent(this, types);
        if (consoleTabs)
            content.SetTabs([.. types.Select(CreateTab)], 0);
        return content;
    }

    private ChoiceContent CreateTab(int type) => (type < 0
        ? consoleContentLayout.GetChoiceContent(consoleAllButton ?? new()) : consoleContentLayout.GetChoiceContent(Tarv.ConsoleTypes.Get(type))) ?? new();
}
