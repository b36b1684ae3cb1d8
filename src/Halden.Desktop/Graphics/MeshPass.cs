using System.Numerics;

namespace Halden.Desktop;

/// <summary>What the painters of meshes need to know about the image that they draw: the camera, its surroundings and its buffers.</summary>
/// <param name="ToClip">The matrix from the world to the camera's clip space.</param>
/// <param name="Time">The game time in seconds, with which things sway in the wind.</param>
internal readonly record struct MeshPass(
    CameraView View, Atmosphere Look, LightDraw Sun, ShadowMap Shadows, Quality Quality, CameraBuffers Target, Matrix4x4 ToClip, float Time)
{
    /// <summary>The length in pixels of an object that is one metre long and one metre away from the camera.</summary>
    public float Pixels => View.Projection.M22 * Target.Height / 2;

    /// <summary>
    /// The side that <see cref="Culling"/> removes when surfaces are drawn: the one that faces away from the camera. Its number is
    /// different for target textures, which are drawn upside down.
    /// </summary>
    public int FarSide => View.Target.IsAlive() ? Culling.Back : Culling.Front;

    /// <summary>The side that <see cref="Culling"/> removes when outlines are drawn: the one that faces the camera.</summary>
    public int NearSide => View.Target.IsAlive() ? Culling.Front : Culling.Back;
}
