using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Halden.Desktop;

/// <summary>Records the mouse buttons on X11, including touches, which count as the left button. Does nothing on other systems.</summary>
internal sealed unsafe class XMouseRecord : MouseRecord
{
    private const byte Press = 4, Release = 5, Left = 1, Right = 3;
    private const int FromServer = 0, AllClients = 3;

    private readonly List<MouseChange> changes = [];
    private readonly GCHandle self;
    private readonly nint control, data;
    private readonly nuint context;

    public XMouseRecord()
    {
        self = GCHandle.Alloc(this);
        try
        {
            if (!OperatingSystem.IsLinux() || (control = XOpenDisplay(0)) == 0 || (data = XOpenDisplay(0)) == 0)
                return;
            if (XRecordQueryVersion(control, out _, out _) == 0)
                return;
            var (range, clients) = (new Range { FirstDeliveredEvent = Press, LastDeliveredEvent = Release }, (nuint)AllClients);
            var ranges = &range;
            context = XRecordCreateContext(control, 0, &clients, 1, &ranges, 1);
            _ = XSync(control, 0);
            IsRunning = context != 0 && XRecordEnableContextAsync(data, context, &Hear, GCHandle.ToIntPtr(self)) != 0;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without the library that records input, the game only has the clicks that Raylib notices.
        }
    }

    public override ReadOnlySpan<MouseChange> Read()
    {
        changes.Clear();
        if (IsRunning)
        {
            XRecordProcessReplies(data);
            TakeNotices();
        }
        return CollectionsMarshal.AsSpan(changes);
    }

    /// <summary>
    /// Discards the notices that every connection gets when keys or buttons are remapped. While such
    /// notices are waiting, no more presses arrive.
    /// </summary>
    private void TakeNotices()
    {
        const int alreadyRead = 0, partsOfNotice = 24;
        var notice = stackalloc nint[partsOfNotice];
        while (XEventsQueued(data, alreadyRead) > 0)
            _ = XNextEvent(data, notice);
    }

    public override void Dispose()
    {
        // The recording has to end first. Until then the server answers nothing else on this connection, and closing it would wait forever.
        if (IsRunning)
        {
            _ = XRecordDisableContext(control, context);
            _ = XSync(control, 0);
        }
        if (data != 0)
            _ = XCloseDisplay(data);
        if (control != 0)
            _ = XCloseDisplay(control);
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(nint closure, Intercepted* heard)
    {
        if (heard->Category == FromServer && heard->Length >= 6 && GCHandle.FromIntPtr(closure).Target is XMouseRecord record)
        {
            // In an event, byte 0 is the type, byte 1 the button, and the pointer's position begins at byte 20.
            var number = heard->Data[1];
            var place = (short*)(heard->Data + 20);
            if (number is >= Left and <= Right)
                record.changes.Add(new(number switch { Left => 0, Right => 1, _ => 2 }, (heard->Data[0] & 127) == Press, new(place[0], place[1])));
        }
        XRecordFreeData(heard);
    }

    [StructLayout(LayoutKind.Explicit, Size = 32)]
    private struct Range
    {
        [FieldOffset(16)] public byte FirstDeliveredEvent;
        [FieldOffset(17)] public byte LastDeliveredEvent;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Intercepted
    {
        public nuint Client, Time, Sequence;
        public int Category, IsSwapped;
        public byte* Data;
        public nuint Length;
    }

    private const string X = "libX11.so.6", Record = "libXtst.so.6";
    [DllImport(X)] private static extern nint XOpenDisplay(nint name);
    [DllImport(X)] private static extern int XCloseDisplay(nint display);
    [DllImport(X)] private static extern int XSync(nint display, int discard);
    [DllImport(X)] private static extern int XEventsQueued(nint display, int mode);
    [DllImport(X)] private static extern int XNextEvent(nint display, nint* notice);
    [DllImport(Record)] private static extern int XRecordQueryVersion(nint display, out int major, out int minor);
    [DllImport(Record)] private static extern nuint XRecordCreateContext(nint display, int flags, nuint* clients, int clientCount, Range** ranges, int rangeCount);
    [DllImport(Record)] private static extern int XRecordEnableContextAsync(nint display, nuint context, delegate* unmanaged[Cdecl]<nint, Intercepted*, void> heard, nint closure);
    [DllImport(Record)] private static extern int XRecordDisableContext(nint display, nuint context);
    [DllImport(Record)] private static extern void XRecordProcessReplies(nint display);
    [DllImport(Record)] private static extern void XRecordFreeData(Intercepted* data);
}
