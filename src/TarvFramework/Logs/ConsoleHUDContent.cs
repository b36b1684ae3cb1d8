using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>The content of a console HUD: the game's message log, optionally with a tab for each type of line.</summary>
/// <param name="consoleTypes">The types of lines to show. If the HUD has tabs, each tab shows one of them, or all types for −1.</param>
public class ConsoleHUDContent(ConsoleHUDSetting setting, List<int> consoleTypes) : HUDContent(setting.image)
{
    private readonly TextTyping typing = new();
    private MultiContent? content;

    /// <summary>Whether the last lines were visible before the current layout.</summary>
    private bool wasAtEnd;

    protected override void Listen(bool begins)
    {
        if (begins)
            Tarv.Game.Console.Changed += Recalculate;
        else
            Tarv.Game.Console.Changed -= Recalculate;
    }

    protected override void TabChosen(int index) => Recalculate();

    public override void Tick()
    {
        base.Tick();
        if (content != null)
            typing.Tick(Box!.settings, content, TarvCore.Instance.GUITimeDelta);
        IsInterfaceTick();
    }

    protected override void BeforeLayout()
    {
        // Rounding can leave the scroll position half a pixel before the end.
        wasAtEnd = Scroll.Y + contentBounds.Height >= scrollRect.Height - 0.5f;
    }

    protected override float Lay(float width)
    {
        var (box, settings, padding) = (Box!, Box!.settings, Box.boxPadding);
        content = new(Tarv.Game.Console.GetLines(ShownTypes, setting.consoleInvert),
            new(0, 0, width, box.bounds.Height - padding.Y - padding.W - TabsHeight), settings.lineSpacing, settings.alignment, settings.vAlignment,
            settings.heightAdjustment, settings.oneline, settings.textFormat, box.IconSize);
        typing.Begin(settings);
        return content.bounds.Height;
    }

    protected override void AfterLayout()
    {
        if (setting.consoleAutoScrollDown && (setting.alwaysAutoScrollDown || wasAtEnd))
            Scroll = new(0, MathF.Max(0, scrollRect.Height - contentBounds.Height));
    }

    /// <summary>The types of lines to show; null for all.</summary>
    private List<int>? ShownTypes => setting.allConsoleTypes ? null : !setting.consoleTabs ? [.. consoleTypes.Distinct()]
        : SelectedTab < consoleTypes.Count && consoleTypes[SelectedTab] is >= 0 and var type ? [type] : null;

    public override void ShowWindow()
    {
        Box!.SetGUIColor(false);
        BeginContent();
        typing.Show(content!);
        EndContent();
        ShowTabs();
    }

    protected override void CreateObjects(WorldObject panel) => typing.CreateObjects(content!, Box!, panel);
}

/// <summary>A combatant's own console, inside that combatant's HUD.</summary>
public class CombatantConsoletHUD : BaseData
{
    /// <summary>Whether the newest line is at the top, instead of the bottom.</summary>
    public bool consoleInvert;
    public bool allConsoleTypes = true;
    [TarvEditorInfo(TarvDataType.ConsoleType, noAutoAdd = true)] public int[] consoleTypeID = [];
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();

    public List<BaseLabel>? CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => combatant.Console is not { } lines ? null
        : StatusTextHUD.Lay(lines.GetLines(allConsoleTypes ? null : consoleTypeID, consoleInvert), box, bounds, lineSpacing, alignment, vAlignment, textFormat);
}
