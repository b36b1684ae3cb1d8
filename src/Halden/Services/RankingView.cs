using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>Shows a list of the local ranking in a window above everything else, until the player closes it.</summary>
[Order(-1)]
internal sealed class RankingView : Script
{
    private const float Width = 380, Row = 36;

    private readonly List<(string Name, string Value)> rows = [];
    private string title = "";

    public static void Open<T>(string title, Dictionary<string, T> values, string unit)
    {
        if (World.Current.Find<RankingView>() is { } old)
            EngineObject.Destroy(old.WorldObject);
        var view = World.Current.Add("Ranking").Add<RankingView>();
        view.title = title;
        foreach (var (name, value) in values)
            view.rows.Add((name, FormattableString.Invariant($"{value}{unit}")));
        if (values.Count == 0)
            view.rows.Add(("There are none yet.", ""));
    }

    /// <summary>
    /// Closes the window when the player presses a key for "Submit" or "Cancel". The screen behind the window doesn't notice that key.
    /// </summary>
    protected internal override void EveryFrame()
    {
        if (!Input.ButtonDown("Submit") && !Input.ButtonDown("Cancel"))
            return;
        Input.Reset();
        Destroy(WorldObject);
    }

    protected internal override void EveryGuiPass()
    {
        Gui.Depth = -10;
        var height = (rows.Count + 3) * Row;
        Gui.Window(1, new((Display.Width - Width) / 2, (Display.Height - height) / 2, Width, height), ShowRows, title);
    }

    private void ShowRows(int window)
    {
        var right = new GuiStyle(Gui.Skin.label) { alignment = TextAnchor.UpperRight };
        for (var i = 0; i < rows.Count; i++)
        {
            var line = new Rect(28, (i + 1.3f) * Row, Width - 56, Row);
            Gui.Label(line, rows[i].Name);
            Gui.Label(line, rows[i].Value, right);
        }
        if (Gui.Button(new(Width / 2 - 60, (rows.Count + 1.7f) * Row, 120, Row), "Close"))
            Destroy(WorldObject);
    }
}
