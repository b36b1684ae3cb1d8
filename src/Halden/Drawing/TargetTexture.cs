namespace Halden;

/// <summary>Describes a render target. Depth and format have no effect: each target has a depth buffer and four bytes per pixel.</summary>
public readonly record struct TargetDescription(int Width, int Height, int DepthBits = 24, string Format = "ARGB32");

/// <summary>A render target: a texture that cameras draw into. Its surface can be released and created again.</summary>
public sealed class TargetTexture(TargetDescription description) : Texture(0, 0)
{
    public TargetDescription Description => description;

    public override int Width => description.Width;
    public override int Height => description.Height;

    public bool IsCreated { get; private set; }

    public bool Create() => IsCreated = !IsDestroyed;

    public void Release() => IsCreated = false;
}
