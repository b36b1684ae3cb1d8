using System.Numerics;

namespace Halden;

/// <summary>How a darkened edge looks.</summary>
[Stored]
public struct VignetteSettings()
{
    /// <summary>0 classic, from the numbers below; 1 masked, by the mask's alpha.</summary>
    public int mode;
    public Color color = Color.FromHex("#1c1a1f");

    /// <summary>0 to 1 from the lower left.</summary>
    public Vector2 center = new(0.5f);
    public float intensity = 0.45f;

    /// <summary>Width of the border: small ones are hard.</summary>
    public float smoothness = 0.2f;

    /// <summary>1 follows the shape of the window, lower ones become a square.</summary>
    public float roundness = 1;
    public Texture? mask;
    public float opacity = 1;

    /// <summary>A circle, whatever the shape of the window.</summary>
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
    /// <summary>0 is grey, 1 leaves the colours.</summary>
    public float saturation = 1;

    /// <summary>1 leaves the picture as it is, here and below.</summary>
    public float contrast = 1;
    public float brightness = 1;
    public Color tint = Color.White;
}

[Stored]
public sealed class GradingModel
{
    public bool enabled;
    public GradingSettings settings = new();
}

/// <summary>What is done to a finished picture; each model has its own switch.</summary>
public sealed class LookProfile : DataAsset
{
    public VignetteModel vignette = new();
    public GradingModel colorGrading = new();

    /// <summary>From 0 to 1: how far all colours but red have given way to ink and one grey on paper.</summary>
    public float twoBlocks;
}

/// <summary>On a camera: treats its pictures after a profile, which can be swapped at any time.</summary>
public sealed class PostProcessing : Component
{
    public LookProfile? profile;
}
