using System.Collections.Generic;
using Halden;

/// <summary>
/// Shows a count as a row of brush strokes, such as three of five. Each child image is a stroke: the counted ones
/// have the colour <c>filled</c>, the others <c>open</c>.
/// </summary>
public class Tally : Script
{
    public Color open = Color.FromHex("#1c1a1f40"), filled = Color.FromHex("#c8402b");

    private int count;

    protected override void WhenStarted()
    {
        foreach (var mark in Marks)
            mark.Color = open;
    }

    private List<CanvasImage> Marks => WorldObject.AllInChildren<CanvasImage>();

    public void Show(int reached)
    {
        var marks = Marks;
        for (var i = 0; i < marks.Count; i++)
        {
            marks[i].Color = i < reached ? filled : open;
            if (i >= count && i < reached)
                Stamp(marks[i].Transform);
        }
        count = reached;
    }

    private static void Stamp(Transform mark) =>
        Tweens.Value(mark, 2.4f, 1, 0.22f, size => mark.LocalScale = new(size), Ease.OutExponential, realTime: true);
}
