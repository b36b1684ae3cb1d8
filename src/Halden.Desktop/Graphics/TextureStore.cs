using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Keeps a copy of each texture in graphics memory until the texture is destroyed.</summary>
internal sealed unsafe class TextureStore : IDisposable
{
    private readonly ConditionalWeakTable<Texture, Entry> stored = [];
    private readonly List<(WeakReference<Texture> Texture, Entry Entry)> all = [];

    /// <summary>The texture slot for uploads. No shader uses it, so an upload can't replace a texture that is still needed.</summary>
    private const int Spare = 15;

    private uint[] multiplied = [];

    public TextureStore()
    {
        var (white, clear) = (uint.MaxValue, 0u);
        White = Rlgl.LoadTexture(&white, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
        Clear = Rlgl.LoadTexture(&clear, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
    }

    private sealed class Entry
    {
        public uint Id;
        public int Version, Width, Height;
        public bool Clamp;
        public CameraBuffers? Buffers;
    }

    /// <summary>A single white pixel, for shapes without a texture.</summary>
    public uint White { get; }

    /// <summary>A single transparent pixel, for target textures into which no camera has drawn yet.</summary>
    public uint Clear { get; }

    /// <summary>
    /// Returns the OpenGL number under which the graphics card knows a texture. If the texture has changed, copies it to the graphics card
    /// again first. For null or a destroyed texture, returns <see cref="White"/>.
    /// </summary>
    public uint Get(Texture? texture)
    {
        if (!texture.IsAlive())
            return White;
        var entry = Find(texture);
        if (texture is TargetTexture target)
            return target.IsCreated && entry.Buffers != null ? entry.Buffers.Picture : Clear;
        if (entry.Version != texture.Version)
            Upload(texture, entry);
        if (entry.Clamp != texture.Clamp)
            SetEdge(entry, texture.Clamp);
        return entry.Id == 0 ? White : entry.Id;
    }

    /// <summary>Returns the framebuffers with which a camera draws into a target texture. They are created when first used.</summary>
    public CameraBuffers GetBuffers(TargetTexture target) => Find(target).Buffers ??= new CameraBuffers(target.Width, target.Height);

    /// <summary>Frees the graphics memory of textures that were destroyed or released, or that nothing refers to any more.</summary>
    public void Sweep()
    {
        for (var i = all.Count - 1; i >= 0; i--)
        {
            var (reference, entry) = all[i];
            if (reference.TryGetTarget(out var texture) && texture.IsAlive() && texture is not TargetTexture { IsCreated: false })
                continue;
            if (texture != null)
                stored.Remove(texture);
            Free(entry);
            all.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var (_, entry) in all)
            Free(entry);
        all.Clear();
        Rlgl.UnloadTexture(White);
        Rlgl.UnloadTexture(Clear);
    }

    private Entry Find(Texture texture)
    {
        if (stored.TryGetValue(texture, out var entry))
            return entry;
        entry = new Entry();
        stored.Add(texture, entry);
        all.Add((new(texture), entry));
        return entry;
    }

    private void Upload(Texture texture, Entry entry)
    {
        // Uses a spare slot, since the caller may already have bound another texture to the current one.
        Rlgl.ActiveTextureSlot(Spare);
        var (width, height) = (texture.Width, texture.Height);
        if (width == 0 || height == 0)
            return;
        var (first, rows) = (0, height);
        var isNew = entry.Id == 0 || entry.Width != width || entry.Height != height;
        // The texture remembers only which rows its latest change affected. If the uploaded copy also lacks
        // earlier changes, the whole texture is uploaded again.
        if (!isNew && entry.Version == texture.Version - 1)
            (first, rows) = texture.ChangedRows;
        // Only smooth textures from files get mipmaps. Images that the game draws itself have a higher
        // version, and are always shown at their own size.
        var shrinks = isNew && texture is { Version: 1, Smooth: true };
        MultiplyByAlpha(MemoryMarshal.Cast<byte, uint>(texture.Pixels.AsSpan(first * width * 4, rows * width * 4)),
            shrinks ? Mipmaps.Room(width, height) : 0);
        var mipmaps = shrinks ? Mipmaps.Add(multiplied, width, height) : 1;
        fixed (uint* pixels = multiplied)
        {
            if (isNew)
            {
                if (entry.Id != 0)
                    Rlgl.UnloadTexture(entry.Id);
                entry.Id = Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, mipmaps);
                (entry.Width, entry.Height) = (width, height);
            }
            else if (rows > 0)
            {
                Rlgl.UpdateTexture(entry.Id, 0, first, width, rows, PixelFormat.UncompressedR8G8B8A8, pixels);
                RenderPass.End();
            }
        }
        entry.Version = texture.Version;
        var filter = texture.Smooth ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST;
        Rlgl.TextureParameters(entry.Id, Rlgl.TEXTURE_MIN_FILTER, shrinks ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : filter);
        Rlgl.TextureParameters(entry.Id, Rlgl.TEXTURE_MAG_FILTER, filter);
        SetEdge(entry, texture.Clamp);
    }

    private static void SetEdge(Entry entry, bool clamp)
    {
        entry.Clamp = clamp;
        Rlgl.TextureParameters(entry.Id, Rlgl.TEXTURE_WRAP_S, clamp ? Rlgl.TEXTURE_WRAP_CLAMP : Rlgl.TEXTURE_WRAP_REPEAT);
        Rlgl.TextureParameters(entry.Id, Rlgl.TEXTURE_WRAP_T, clamp ? Rlgl.TEXTURE_WRAP_CLAMP : Rlgl.TEXTURE_WRAP_REPEAT);
    }

    /// <summary>
    /// Multiplies each colour by its alpha, and stores the results in <see cref="multiplied"/>. Otherwise invisible black pixels would
    /// give images a dark rim. The shaders divide by alpha again.
    /// </summary>
    /// <param name="room">How many pixels to leave free behind those of the texture, for its mipmaps.</param>
    private void MultiplyByAlpha(ReadOnlySpan<uint> pixels, int room)
    {
        if (multiplied.Length < pixels.Length + room)
            multiplied = new uint[pixels.Length + room];
        for (var i = 0; i < pixels.Length; i++)
            multiplied[i] = MultiplyByAlpha(pixels[i]);
    }

    private static uint MultiplyByAlpha(uint pixel)
    {
        var alpha = pixel >> 24;
        if (alpha == 255)
            return pixel;
        return ((pixel & 255) * alpha + 127) / 255 | ((pixel >> 8 & 255) * alpha + 127) / 255 << 8
            | ((pixel >> 16 & 255) * alpha + 127) / 255 << 16 | alpha << 24;
    }

    private static void Free(Entry entry)
    {
        entry.Buffers?.Dispose();
        if (entry.Id != 0)
            Rlgl.UnloadTexture(entry.Id);
    }
}
