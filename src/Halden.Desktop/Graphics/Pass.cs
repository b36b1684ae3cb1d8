using System;
using System.Collections.Generic;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// A stretch of drawing into one picture, or into the window. Mesa's software renderer frees the fence at a pass's end while
/// a thread that drew it may still hold its lock: a mark of our own keeps the fence alive until nobody can.
/// </summary>
internal static unsafe class Pass
{
    private const uint WhenAllIsDrawn = 0x9117;

    // OpenGL, too, has one state for the whole process.
    private static readonly Queue<nint> marks = [];
    private static delegate* unmanaged<uint, uint, nint> mark;
    private static delegate* unmanaged<nint, void> giveBack;
    private static int older, newer;

    /// <summary>Only that renderer needs marks: a card would be held up by them.</summary>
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

    /// <summary>To be called, too, after what the driver may have ended a pass for: changing a picture that it draws with.</summary>
    public static void End()
    {
        if (mark == null)
            return;
        marks.Enqueue(mark(WhenAllIsDrawn, 0));
        newer++;
    }

    /// <summary>The marks of the frame before the last one go.</summary>
    public static void EndFrame()
    {
        End();
        GiveBack(older + newer);
        (older, newer) = (newer, 0);
    }

    /// <summary>To be called while there is still a window.</summary>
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
