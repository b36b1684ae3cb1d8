using System.Collections.Generic;

namespace Halden;

/// <summary>Takes the pictures of all cameras and holds what a window draws.</summary>
public sealed class DrawingStage
{
    private readonly World world;

    internal DrawingStage(World world) => this.world = world;

    /// <summary>In the order of drawing: those into target textures first.</summary>
    public List<CameraView> Views { get; } = [];

    /// <summary>What the canvases and the immediate-mode GUI draw over the pictures.</summary>
    public DrawList Canvases { get; } = new();
    public DrawList Gui { get; } = new();

    internal void Run() => _ = world;
}
