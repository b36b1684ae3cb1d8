using System;
using System.IO;
using HarfBuzzSharp;
using SkiaSharp;
using Shaper = HarfBuzzSharp.Font;

namespace Halden;

/// <summary>Style of a font. Stored data contains this enum's numeric values, so they must not change.</summary>
[Flags]
public enum FontStyle { Normal = 0, Bold = 1, Italic = 2, BoldItalic = 3 }

/// <summary>A font file, which is read when its first text is measured or drawn.</summary>
public sealed class Font : EngineObject
{
    private static readonly Lazy<Font> builtIn = new(ReadBuiltIn);

    private readonly Lazy<Face> face;

    /// <param name="path">A .ttf, .otf or .ttc file.</param>
    public Font(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        face = new(() => Read(path));
    }

    private Font(string name, SKData data)
    {
        Name = name;
        face = new(() => new Face(data));
    }

    /// <summary>
    /// The font that comes with the engine, so that even a text without a font can be read. It has Latin, Greek and Cyrillic letters.
    /// </summary>
    public static Font BuiltIn => builtIn.Value;

    /// <summary>How far letters reach above the baseline, relative to the font size.</summary>
    public float Ascent => face.Value.Ascent;

    /// <summary>Distance between two baselines, relative to the font size.</summary>
    public float LineHeight => face.Value.Ascent + face.Value.Descent + face.Value.Gap;

    internal SKTypeface Typeface => face.Value.Typeface;

    /// <summary>Finds the glyphs of a text and measures them. Its unit is the font size divided by <see cref="UnitsPerEm"/>.</summary>
    internal Shaper Shaper => face.Value.Shaper;

    internal int UnitsPerEm => face.Value.UnitsPerEm;

    public bool Has(int character) => Shaper.TryGetNominalGlyph((uint)character, out _);

    /// <summary>Reads a font file. If that fails, the log says so once, and the built-in font is used instead.</summary>
    private static Face Read(string path)
    {
        using var typeface = File.Exists(path) ? SKTypeface.FromFile(path) : null;
        if (typeface != null)
            return new Face(SKData.Create(path));
        EngineLog.Warning($"The font \"{path}\" can't be read. The built-in one is used instead.");
        return BuiltIn.face.Value;
    }

    private static Font ReadBuiltIn()
    {
        using var stream = typeof(Font).Assembly.GetManifestResourceStream("DejaVuSerif.ttf")!;
        return new Font("DejaVuSerif", SKData.Create(stream));
    }

    /// <summary>A font file, opened for both libraries: one shapes texts, the other draws them.</summary>
    private sealed class Face
    {
        public readonly SKTypeface Typeface;
        public readonly Shaper Shaper;
        public readonly int UnitsPerEm;
        public readonly float Ascent, Descent, Gap;

        public Face(SKData data)
        {
            Typeface = SKTypeface.FromData(data);
            var blob = new Blob(data.Data, (int)data.Size, MemoryMode.ReadOnly, data.Dispose);
            var shapes = new HarfBuzzSharp.Face(blob, 0);
            UnitsPerEm = shapes.UnitsPerEm;
            Shaper = new Shaper(shapes);
            Shaper.SetFunctionsOpenType();
            Shaper.SetScale(UnitsPerEm, UnitsPerEm);
            using var measured = new SKFont(Typeface, UnitsPerEm);
            var metrics = measured.Metrics;
            Ascent = -metrics.Ascent / UnitsPerEm;
            Descent = metrics.Descent / UnitsPerEm;
            Gap = metrics.Leading / UnitsPerEm;
        }
    }
}
