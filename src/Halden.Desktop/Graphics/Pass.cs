using System;
using System.Collections.Generic;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Begins and ends passes, in each of which everything is drawn into one texture or into the window. Also prevents a crash in Mesa's
/// software renderer: at the end of a pass, it frees a fence whose lock a drawing thread may still hold. A mark, which is a sync
/// object of our own, keeps the fence alive until no thread uses it.
/// </summary>
internal static unsafe class Pass
{
    private const uint WhenAllIsDrawn = 0x9117;

    // Static, because OpenGL has only one state for the whole process as well.
    private static readonly Queue<nint> marks = [];
    private static delegate* unmanaged<uint, uint, nint> mark;
    private static delegate* unmanaged<nint, void> giveBack;
    private static int older, newer;

    /// <summary>Turns the marks on if that renderer is used. They would only slow down a graphics card.</summary>
    public static void Prepare()
    {
        if (OperatingSystem.IsLinux() && !GraphicsCard.IsThere()
            && GraphicsCard.Find("glFenceSync") is var make and not 0 && GraphicsCard.Find("glDeleteSync") is var free and not 0)
        {
            mark = (delegate* unmanaged<uint, uint, nint>)make;
            giveBack = (delegate* unmanaged<nint, void>)free;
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

    /// <summary>Ends a pass. Also needed after changing a texture that is in use, since the driver may end the pass for that.</summary>
    public static void End()
    {
        if (mark == null)
            return;
        marks.Enqueue(mark(WhenAllIsDrawn, 0));
        newer++;
    }

    /// <summary>Ends the last pass of a frame, and deletes the marks of the frame before the previous one.</summary>
    public static void EndFrame()
    {
        End();
        GiveBack(older + newer);
        (older, newer) = (newer, 0);
    }

    /// <summary>Deletes all marks. Call this while the window is still open.</summary>
    public static void Dispose()
    {
        GiveBack(0);
        mark = null;
        older = newer = 0;
    }

    private static void GiveBack(int kept)
    {
        while (marks.Count > kept)
            giveBack(marks.Dequeue());
    }
}
