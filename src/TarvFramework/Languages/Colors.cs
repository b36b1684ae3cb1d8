using Halden;

namespace TarvFramework;

/// <summary>A named colour of the project.</summary>
public class ColorSetting : BaseNamedData
{
    public Color color = Color.White;

    private Texture? texture;

    public ColorSetting() { }

    public ColorSetting(string n, Color c) => (name, color) = (n, c);

    /// <summary>Returns a small picture in this colour. It is made only once, and doesn't follow later changes of the colour.</summary>
    public Texture GetTexture()
    {
        if (texture.IsAlive())
            return texture;
        texture = new Texture(2, 2);
        for (var i = 0; i < 4; i++)
            texture.SetPixel(i % 2, i / 2, color);
        texture.Apply();
        return texture;
    }
}

/// <summary>The project's colours for texts, shadows, outlines and bars. Other settings refer to them by index.</summary>
public class ColorsSettings(TarvProjectAsset project) : ListSettings<ColorSetting>(project,
    [new("Default Text", Color.White), new("Default Shadow", Color.Black)])
{
    public override string FILENAME => "colorSettings";
    public override TarvDataType DataType => TarvDataType.Color;
}
