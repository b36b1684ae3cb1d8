using System;
using System.Threading;

namespace Halden;

/// <summary>
/// An image of red, green, blue and alpha bytes, top row first. It is uploaded to the graphics card again whenever
/// <see cref="Version"/> has risen.
/// </summary>
public class Texture : EngineObject
{
    private byte[] pixels;
    private int width, height;
    private readonly Lock loading = new();

    /// <summary>Reads the image when it is first needed; null once that has happened.</summary>
    private volatile Func<(int Width, int Height, byte[] Pixels)>? load;

    public Texture(int width, int height)
    {
        (this.width, this.height) = (width, height);
        pixels = new byte[width * height * 4];
    }

    /// <summary>Creates a texture whose image is only read when it is first needed.</summary>
    internal Texture(Func<(int Width, int Height, byte[] Pixels)> load)
    {
        this.load = load;
        pixels = [];
    }

    public virtual int Width { get { Read(); return width; } }
    public virtual int Height { get { Read(); return height; } }

    /// <summary>Pixels of the image, four bytes for each. Call <see cref="Apply()"/> after changing them.</summary>
    public byte[] Pixels { get { Read(); return pixels; } }

    /// <summary>Whether texture coordinates outside 0 to 1 show the edge of the image. Otherwise the image repeats.</summary>
    public bool Clamp { get; set; } = true;

    /// <summary>Whether neighbouring pixels are blended when the image is scaled.</summary>
    public bool Smooth { get; set; } = true;

    public int Version { get; private set; } = 1;

    /// <summary>
    /// The rows of pixels that have changed since the previous <see cref="Version"/>. Code that last
    /// read an even older version has to read all rows.
    /// </summary>
    public (int First, int Count) ChangedRows { get; private set; }

    public Color GetPixel(int x, int y)
    {
        var at = (y * Width + x) * 4;
        return new(Pixels[at] / 255f, Pixels[at + 1] / 255f, Pixels[at + 2] / 255f, Pixels[at + 3] / 255f);
    }

    /// <summary>Sets a pixel. x is measured from the left, y from the top.</summary>
    public void SetPixel(int x, int y, Color color) => BitConverter.TryWriteBytes(Pixels.AsSpan((y * Width + x) * 4, 4), color.ToRgba());

    /// <summary>Makes changes to the pixels visible. Call this once after the last of several changes.</summary>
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
        // If another thread is already reading the image, this one has to wait until it is complete.
        lock (loading)
        {
            if (load is { } read)
                (width, height, pixels) = read();
            load = null;
        }
    }
}
