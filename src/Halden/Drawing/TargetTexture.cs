namespace Halden;

/// <summary>Depth and format are only told: each target has its depth, and four bytes a pixel.</summary>
public readonly record struct TargetDescription(int Width, int Height, int DepthBits = 24, string Format = "ARGB32");

/// <summary>A render target: a picture that cameras draw into. Its surface can be released and created again.</summary>
public sealed class TargetTexture(TargetDescription description) : Texture(0, 0)
{
    public TargetDescription Description => description;

    public override int Width => description.Width;
    public override int Height => description.Height;

    public bool IsCreated { get; private set; }

    public bool Create() => IsCreated = !Gone;

    public void Release() => IsCreated = false;
}
