using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Begins and ends passes. During a pass, everything is drawn into the same texture, or into the window.</summary>
/// <remarks>Mesa's software renderer can crash, because it frees a fence while a drawing thread still holds the fence's lock. A
/// fence of our own after each pass prevents this.</remarks>
internal static unsafe class RenderPass
{
    /// <summary>The parts of a framebuffer, for <see cref="Copy"/>.</summary>
    public const int Colors = 0x4000, Depths = 0x100;

    private const uint WhenAllIsDrawn = 0x9117, ReadFrame = 0x8CA8;

    // Static, because the whole process shares a single OpenGL state.
    private static readonly Queue<nint> fences = [];
    private static delegate* unmanaged<uint, uint, nint> createFence;
    private static delegate* unmanaged<nint, void> deleteFence;
    private static int older, newer;

    /// <summary>
    /// If Mesa's software renderer is used, turns on the fences that keep it from crashing. They would only slow down a graphics card.
    /// </summary>
    public static void Prepare()
    {
        if (OperatingSystem.IsLinux() && !GraphicsCard.IsThere()
            && GraphicsCard.Find("glFenceSync") is var make and not 0 && GraphicsCard.Find("glDeleteSync") is var free and not 0)
        {
            createFence = (delegate* unmanaged<uint, uint, nint>)make;
            deleteFence = (delegate* unmanaged<nint, void>)free;
        }
    }

    public static void Begin(uint frame)
    {
        End();
        Rlgl.EnableFramebuffer(frame);
    }

    public static void BeginWindow()
    {
        End();
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Copies a framebuffer to the one into which the current pass draws. Both must have the same size.</summary>
    /// <param name="parts">Which parts to copy: <see cref="Colors"/>, <see cref="Depths"/> or both, combined with "|".</param>
    public static void Copy(uint from, int width, int height, int parts)
    {
        Rlgl.BindFramebuffer(ReadFrame, from);
        rlBlitFramebuffer(0, 0, width, height, 0, 0, width, height, parts);
    }

    /// <summary>
    /// Blends whatever is drawn next over the image by its alpha. The image stays opaque where it was, so that nothing behind it shines
    /// through.
    /// </summary>
    public static void BlendOver()
    {
        Rlgl.SetBlendFactorsSeparate(Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }

    /// <summary>
    /// Tells the driver that the current framebuffer has no colours. Otherwise OpenGL versions before 4.1 refuse to draw into it.
    /// </summary>
    public static void LeaveOutColors()
    {
        const uint none = 0;
        foreach (var function in (ReadOnlySpan<string>)["glDrawBuffer", "glReadBuffer"])
            if (GraphicsCard.Find(function) is var choose and not 0)
                ((delegate* unmanaged<uint, void>)choose)(none);
    }

    /// <summary>
    /// Creates a fence at the end of a pass, if the renderer needs one. Also call this after changing a texture that is in use.
    /// </summary>
    public static void End()
    {
        if (createFence == null)
            return;
        fences.Enqueue(createFence(WhenAllIsDrawn, 0));
        newer++;
    }

    /// <summary>Ends the last pass of a frame. Keeps the fences of this frame and the previous one, and deletes all older fences.</summary>
    public static void EndFrame()
    {
        End();
        DeleteFences(older + newer);
        older = newer;
        newer = 0;
    }

    /// <summary>Deletes all fences and restores the usual way of blending. Call this while the window is still open.</summary>
    public static void Dispose()
    {
        // Raylib would take it for granted in the next window, although that begins with the usual one.
        Rlgl.SetBlendMode(BlendMode.Alpha);
        DeleteFences(0);
        createFence = null;
        older = newer = 0;
    }

    private static void DeleteFences(int kept)
    {
        while (fences.Count > kept)
            deleteFence(fences.Dequeue());
    }

    /// <summary>Copies one framebuffer to another. Declared here because the C# package's own declaration lacks the parameters.</summary>
    [DllImport("raylib")]
    private static extern void rlBlitFramebuffer(int x, int y, int width, int height, int toX, int toY, int toWidth, int toHeight, int parts);
}
