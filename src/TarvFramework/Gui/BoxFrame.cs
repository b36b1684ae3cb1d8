using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Lets a box or picture change the matrix, skin and colours while it is drawn in the immediate GUI. The old ones return at the
/// end of the block: <c>using var frame = new BoxFrame();</c>
/// </summary>
public readonly ref struct BoxFrame : IDisposable
{
    private readonly Matrix4x4 matrix = Gui.Matrix;
    private readonly GuiSkin skin = Gui.Skin;
    private readonly Color color = Gui.Color;
    private readonly Color background = Gui.BackgroundColor;
    private readonly Color content = Gui.ContentColor;

    public BoxFrame() { }

    public void Dispose()
    {
        Gui.Matrix = matrix;
        Gui.Skin = skin;
        Gui.Color = color;
        Gui.BackgroundColor = background;
        Gui.ContentColor = content;
    }
}
