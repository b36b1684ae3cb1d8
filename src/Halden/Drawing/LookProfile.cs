using System.Numerics;

namespace Halden;

/// <summary>A vignette: how the edges of the image are darkened.</summary>
[Stored]
public struct VignetteSettings()
{
    /// <summary>
    /// How the shape of the vignette is defined: 0 for <see cref="center"/>, <see cref="smoothness"/> and <see cref="roundness"/>,
    /// 1 for the alpha channel of the image <see cref="mask"/>.
    /// </summary>
    public int mode;
    public Color color = Color.FromHex("#1c1a1f");

    /// <summary>Centre of the vignette, from (0, 0) at the image's lower left to (1, 1) at its upper right.</summary>
    public Vector2 center = new(0.5f);
    public float intensity = 0.45f;

    /// <summary>How gradually the vignette begins. Small values give it a hard edge.</summary>
    public float smoothness = 0.2f;

    /// <summary>The shape of the vignette: 1 stretches it like the window, 0 makes it a circle.</summary>
    public float roundness = 1;
    public Texture? mask;
    public float opacity = 1;

    /// <summary>Whether the vignette is always a circle. <see cref="roundness"/> then has no effect.</summary>
    public bool rounded;
}

[Stored]
public sealed class VignetteModel
{
    public bool enabled;
    public VignetteSettings settings = new();
}

[Stored]
public struct GradingSettings()
{
    /// <summary>Saturation of the image: 0 for grey, 1 for unchanged colours.</summary>
    public float saturation = 1;

    /// <summary>Contrast of the image; 1 leaves it unchanged.</summary>
    public float contrast = 1;

    /// <summary>Brightness of the image; 1 leaves it unchanged.</summary>
    public float brightness = 1;

    /// <summary>Tint that the colours are multiplied by; white leaves them unchanged.</summary>
    public Color tint = Color.White;
}

[Stored]
public sealed class GradingModel
{
    public bool enabled;
    public GradingSettings settings = new();
}

/// <summary>
/// Effects that are applied to a camera's finished image. The vignette and the colour grading can each be switched on and off.
/// </summary>
public sealed class LookProfile : DataAsset
{
    public VignetteModel vignette = new();
    public GradingModel colorGrading = new();

    /// <summary>How much the image looks like a simple print in black, grey and red, from 0 to 1.</summary>
    public float twoBlocks;
}
