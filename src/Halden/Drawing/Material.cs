using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// How a surface looks: its kind of shading, a texture, and named colours, numbers and switches,
/// such as "_Color", "_RimLight" and "_EMISSION".
/// </summary>
public sealed class Material : EngineObject
{
    private readonly Dictionary<string, Color> colors = [];
    private readonly Dictionary<string, float> floats = [];
    private readonly HashSet<string> keywords = [];

    /// <summary>The material of renderers that have none of their own.</summary>
    internal static readonly Material Default = new();

    /// <summary>The only renderer that uses this material; null for materials that several renderers can share.</summary>
    internal Renderer? Owner;

    public Material(string shading = "Print") => Shading = shading;

    public Material(Material original)
    {
        Name = original.Name;
        Shading = original.Shading;
        MainTexture = original.MainTexture;
        Mask = original.Mask;
        colors = new(original.colors);
        floats = new(original.floats);
        keywords = new(original.keywords);
    }

    /// <summary>
    /// The kind of shading: "Print" for lit surfaces with an outline, "Plain" for lit ones without, "Flat" for unlit
    /// ones, "Brush" for trails, "Opaque" for GUI images without transparency.
    /// </summary>
    public string Shading { get; set; }

    [Living] public Texture? MainTexture { get => field.Alive(); set; }

    /// <summary>
    /// A texture that masks the images that GUIs draw with this material: where the texture is
    /// transparent, nothing is drawn. Null to draw whole images.
    /// </summary>
    [Living] public Texture? Mask { get => field.Alive(); set; }

    public Color MainColor { get => GetColor("_Color"); set => SetColor("_Color", value); }

    public IReadOnlyDictionary<string, Color> Colors => colors;
    public IReadOnlyDictionary<string, float> Floats => floats;
    public IReadOnlyCollection<string> Keywords => keywords;

    /// <summary>Returns a colour, or white if it was never set.</summary>
    public Color GetColor(string name) => colors.TryGetValue(name, out var color) ? color : Color.White;

    public void SetColor(string name, Color color) => colors[name] = color;

    public float GetFloat(string name) => floats.GetValueOrDefault(name);

    public void SetFloat(string name, float value) => floats[name] = value;

    /// <summary>Returns whether a colour or number of that name is set. "_Color" always counts as set.</summary>
    public bool Has(string name) => name == "_Color" || colors.ContainsKey(name) || floats.ContainsKey(name);

    public bool IsOn(string keyword) => keywords.Contains(keyword);

    public void Switch(string keyword, bool on)
    {
        if (on)
            keywords.Add(keyword);
        else
            keywords.Remove(keyword);
    }

    /// <summary>
    /// Returns a hash of everything that decides how the material looks to a camera. The mask isn't included, since only GUIs use it.
    /// </summary>
    public int HashValues()
    {
        var hash = new HashCode();
        hash.Add((Shading, MainTexture, MainTexture?.Version));
        foreach (var (name, color) in colors)
            hash.Add((name, color));
        foreach (var (name, number) in floats)
            hash.Add((name, number));
        foreach (var keyword in keywords)
            hash.Add(keyword);
        return hash.ToHashCode();
    }
}
