using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using System.Threading.Tasks;

namespace Halden.Desktop;

/// <summary>Settings for the shadows and the mist that <see cref="ProcessorLight"/> adds to a camera's image.</summary>
/// <param name="ToShadow">The matrix from the camera's clip space to a position and a depth in the shadow map, each from 0 to 1.</param>
/// <param name="Middle">The position in the shadow map around which shadows are shown. Far from there, they fade out.</param>
/// <param name="Shade">The shares of red, green and blue that remain in a full shadow, each from 0 to 1.</param>
/// <param name="Look">The look of the scene. Only its mist is used here.</param>
/// <param name="Ground">The background colour, for pixels where nothing was drawn and there is no sky.</param>
/// <param name="IsSoft">Whether shadows have wide, soft edges.</param>
/// <param name="IsOver">Whether the images of other cameras stay visible where this camera draws nothing.</param>
internal readonly record struct LightSettings(
    Matrix4x4 ToShadow, Vector3 Middle, Vector3 Shade, Atmosphere Look, Color Ground, bool IsSoft, bool IsOver);

/// <summary>
/// Adds shadows and mist as light.frag does, but with the processor's vector instructions. Without a
/// graphics card, this is much faster than the shader.
/// </summary>
internal sealed unsafe class ProcessorLight : IDisposable
{
    private const int Group = PixelMemory.Group;

    /// <summary>The number of rows that a processor core draws at a time.</summary>
    private const int Band = 24;

    private readonly ShadowPixels shadows = new();
    private readonly ProcessorSky sky = new();
    private readonly Action<int> drawBand;

    /// <summary>The colour of each pixel, before shadows and mist are added.</summary>
    private PixelMemory? colors;

    /// <summary>The depth of each pixel, from the camera's depth buffer.</summary>
    private PixelMemory? depths;

    /// <summary>The finished image, with shadows and mist.</summary>
    private PixelMemory? picture;

    private Viewport viewport;
    private LightSettings settings;
    private bool hasSky;

    public ProcessorLight() => drawBand = DrawBand;

    public void Draw(CameraBuffers buffers, Viewport viewport, ShadowMap map, in LightSettings settings, SkySettings? sky)
    {
        if (colors?.Width != buffers.Width || colors.Height != buffers.Height)
            Resize(buffers.Width, buffers.Height);
        (this.viewport, this.settings) = (viewport, settings);
        hasSky = sky != null;
        if (sky is { } known)
            this.sky.Begin(known, viewport);
        PixelCopy.ReadColors(buffers.Flats, colors!);
        PixelCopy.ReadDepths(buffers.Depth, depths!);
        // Without this copy, writing the result would remove what other cameras have drawn.
        if (settings.IsOver || viewport != new Viewport(0, 0, buffers.Width, buffers.Height))
            PixelCopy.ReadColors(buffers.Picture, picture!);
        shadows.Load(map);
        Parallel.For(0, (buffers.Height + Band - 1) / Band, drawBand);
        PixelCopy.WriteColors(buffers.Picture, picture!);
    }

    public void Dispose()
    {
        foreach (var part in (IDisposable?[])[colors, depths, picture, shadows])
            part?.Dispose();
    }

    private void Resize(int width, int height)
    {
        foreach (var old in (ReadOnlySpan<PixelMemory?>)[colors, depths, picture])
            old?.Dispose();
        colors = new PixelMemory(width, height);
        depths = new PixelMemory(width, height);
        picture = new PixelMemory(width, height);
    }

    private void DrawBand(int band)
    {
        var (first, last) = (Math.Max(band * Band, viewport.Y), Math.Min((band + 1) * Band, viewport.Y + viewport.Height));
        for (var y = first; y < Math.Min(last, picture!.Height); y++)
            DrawRow(y);
    }

    // This method takes most of the time, so it is fully optimized from its first call, not only after many frames.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void DrawRow(int y)
    {
        uint* colors = this.colors!.Row(y), picture = this.picture!.Row(y);
        var depths = (float*)this.depths!.Row(y);
        var (left, right) = (Math.Max(viewport.X, 0), Math.Min(viewport.X + viewport.Width, this.picture.Width));
        // Positions in the shadow map: "from" belongs to the row's first pixel at depth 0, "step" leads
        // to the next pixel, and "deeper" to depth 1.
        var toShadow = settings.ToShadow;
        var corner = new Vector4(2 * (0.5f - viewport.X) / viewport.Width - 1, 2 * (y + 0.5f - viewport.Y) / viewport.Height - 1, -1, 1);
        var from = Vector4.Transform(corner, toShadow);
        var step = new Vector4(toShadow.M11, toShadow.M12, toShadow.M13, toShadow.M14) * (2f / viewport.Width);
        var deeper = new Vector4(toShadow.M31, toShadow.M32, toShadow.M33, toShadow.M34) * 2;
        var ground = Vector256.Create(Pack(settings.Ground));
        var (lost, look) = (Vector3.One - settings.Shade, settings.Look);
        var mistScale = 1 / (look.mistTo - look.mistFrom);
        var (one, columns) = (Vector256<float>.One, Vector256.Create(0f, 1, 2, 3, 4, 5, 6, 7));
        for (var x = left; x < right; x += Group)
        {
            var color = Vector256.Load(colors + x);
            var alpha = color >> 24;
            var column = columns + Vector256.Create((float)x);
            var isBare = Vector256.Equals(alpha, Vector256<uint>.Zero);
            var bare = ground;
            if (settings.IsOver)
                bare = Vector256.Load(picture + x);
            else if (hasSky && isBare != Vector256<uint>.Zero)
                bare = sky.Find(column, y);
            var result = bare;
            if (isBare != Vector256<uint>.AllBitsSet)
            {
                var depth = Vector256.Load(depths + x);
                var distance = one / (Vector256.Create(from.W) + column * step.W + depth * deeper.W);
                var inX = (Vector256.Create(from.X) + column * step.X + depth * deeper.X) * distance;
                var inY = (Vector256.Create(from.Y) + column * step.Y + depth * deeper.Y) * distance;
                var inZ = (Vector256.Create(from.Z) + column * step.Z + depth * deeper.Z) * distance;
                var shade = shadows.IsEmpty ? Vector256<float>.Zero : FindShade(alpha, inX, inY, inZ);
                var far = Vector256.Clamp((distance - Vector256.Create(look.mistFrom)) * mistScale, Vector256<float>.Zero, one);
                far *= (Vector256.Create(2f) - far) * look.mist.A;
                var red = Mix(color, shade * lost.X, far, look.mist.R);
                var green = Mix(color >> 8, shade * lost.Y, far, look.mist.G);
                var blue = Mix(color >> 16, shade * lost.Z, far, look.mist.B);
                result = Vector256.ConditionalSelect(isBare, bare, red | green << 8 | blue << 16 | Vector256.Create(0xFF000000));
            }
            // Pixels to the right of the camera's part of the image must not change.
            if (right - x < Group)
            {
                var isInside = Vector256.LessThan(columns, Vector256.Create((float)(right - x))).AsUInt32();
                result = Vector256.ConditionalSelect(isInside, result, Vector256.Load(picture + x));
            }
            result.Store(picture + x);
        }
    }

    /// <summary>Returns how much a shadow darkens each of eight points, from 0 to 1.</summary>
    /// <param name="alpha">How much a shadow can darken each point, from 0 to 255.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Vector256<float> FindShade(Vector256<uint> alpha, Vector256<float> x, Vector256<float> y, Vector256<float> depth)
    {
        // Fades shadows out near the edge of the shadow map. Otherwise they would end there in a straight line.
        var off = Vector256.Max(Vector256.Abs(x - Vector256.Create(settings.Middle.X)), Vector256.Abs(y - Vector256.Create(settings.Middle.Y)));
        var near = Vector256.Clamp((Vector256.Create(0.465f) - off) * (1 / (0.465f - 0.43f)), Vector256<float>.Zero, Vector256<float>.One);
        near *= near * (Vector256.Create(3f) - 2 * near);
        var isInside = Vector256.LessThanOrEqual(Vector256.Abs(depth - Vector256.Create(settings.Middle.Z)), Vector256.Create(0.5f));
        var dark = Vector256.ConvertToSingle(alpha.AsInt32()) * (1 / 255f) * near & isInside;
        return Vector256.GreaterThanAny(dark, Vector256<float>.Zero) ? dark * shadows.Find(x, y, depth, dark, settings.IsSoft) : dark;
    }

    /// <summary>
    /// Returns one channel of eight colours, darkened and then blended with the mist. The channel must be in the lowest eight
    /// bits of each colour.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<uint> Mix(Vector256<uint> colors, Vector256<float> lost, Vector256<float> far, float mist)
    {
        var channel = Vector256.ConvertToSingle((colors & Vector256.Create(255u)).AsInt32());
        channel -= channel * lost;
        return Avx.ConvertToVector256Int32(channel + (Vector256.Create(mist * 255) - channel) * far).AsUInt32();
    }

    private static uint Pack(Color color)
    {
        static uint Byte(float value) => (uint)MathF.Round(Math.Clamp(value, 0, 1) * 255);
        return Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A) << 24;
    }
}
