using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Remembers the matrix, skin and colours of the immediate-mode GUI, and restores them at the end of a
/// block: <c>using var frame = new BoxFrame();</c>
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
