using System;

namespace Halden;

/// <summary>A picture of red, green, blue and alpha bytes, top row first. Whoever draws uploads it anew when <see cref="Version"/> has risen.</summary>
public class Texture : EngineObject
{
    private byte[] pixels;
    private int width, height;
    private Func<(int Width, int Height, byte[] Pixels)>? load;

    public Texture(int width, int height)
    {
        (this.width, this.height) = (width, height);
        pixels = new byte[width * height * 4];
    }

    /// <summary>A picture whose content is read when it is first asked for.</summary>
    internal Texture(Func<(int Width, int Height, byte[] Pixels)> load)
    {
        this.load = load;
        pixels = [];
    }

    public virtual int Width { get { Read(); return width; } }
    public virtual int Height { get { Read(); return height; } }

    /// <summary>Four bytes a pixel. Call <see cref="Apply()"/> after writing into them.</summary>
    public byte[] Pixels { get { Read(); return pixels; } }

    /// <summary>Texture coordinates outside 0 to 1 show the edge; otherwise the picture repeats.</summary>
    public bool Clamp { get; set; } = true;

    /// <summary>Blends neighbouring pixels when the picture is scaled.</summary>
    public bool Smooth { get; set; } = true;

    public int Version { get; private set; } = 1;

    /// <summary>The rows that changed with the latest version, so that an atlas need not be uploaded whole.</summary>
    public (int First, int Count) ChangedRows { get; private set; }

    public Color GetPixel(int x, int y)
    {
        var at = (y * Width + x) * 4;
        return new(Pixels[at] / 255f, Pixels[at + 1] / 255f, Pixels[at + 2] / 255f, Pixels[at + 3] / 255f);
    }

    /// <summary>x from the left, y from the top.</summary>
    public void SetPixel(int x, int y, Color color) => BitConverter.TryWriteBytes(Pixels.AsSpan((y * Width + x) * 4, 4), color.ToRgba());

    /// <summary>Tells that the pixels have changed.</summary>
    public void Apply() => Apply(0, Height);

    public void Apply(int firstRow, int rows)
    {
        Version++;
        ChangedRows = (firstRow, rows);
    }

    private void Read()
    {
        if (load == null)
            return;
        var read = load;
        load = null;
        (width, height, pixels) = read();
    }
}
