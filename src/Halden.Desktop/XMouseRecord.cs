using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Halden.Desktop;

/// <summary>X11 is asked for a record of the mouse. Other systems have none.</summary>
internal sealed unsafe class XMouseRecord : MouseRecord
{
    private const byte Press = 4, Release = 5, MostButtons = 255;
    private const int FromServer = 0, AllClients = 3;

    /// <summary>The server's numbers for left, right and middle.</summary>
    private static readonly int[] buttons = [1, 3, 2];

    /// <summary>What the player has made of the mouse's buttons, by their places on it: who is left-handed swaps them.</summary>
    private readonly byte[] mapping = new byte[MostButtons];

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
            _ = XGetPointerMapping(control, mapping, MostButtons);
            var (range, clients) = (new Range { FirstDeviceEvent = Press, LastDeviceEvent = Release }, (nuint)AllClients);
            var ranges = &range;
            context = XRecordCreateContext(control, 0, &clients, 1, &ranges, 1);
            _ = XSync(control, 0);
            IsRunning = context != 0 && XRecordEnableContextAsync(data, context, &Hear, GCHandle.ToIntPtr(self)) != 0;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without the extension's library clicks are as long as Raylib sees them.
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

    /// <summary>Every connection hears when keys or buttons are swapped, and brings nothing more until it has been told.</summary>
    private void TakeNotices()
    {
        const int alreadyRead = 0, partsOfNotice = 24;
        var notice = stackalloc nint[partsOfNotice];
        while (XEventsQueued(data, alreadyRead) > 0)
        {
            _ = XNextEvent(data, notice);
            _ = XGetPointerMapping(control, mapping, MostButtons);
        }
    }

    public override void Dispose()
    {
        // As long as it records, the server leaves everything else on this connection unanswered, its farewell too.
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
            // As the protocol lays an event out: its kind, the button's place on the mouse, counted from 1, and from the 20th byte on
            // where the pointer was.
            var button = heard->Data[1] > 0 ? Array.IndexOf(buttons, record.mapping[heard->Data[1] - 1]) : -1;
            var place = (short*)(heard->Data + 20);
            if (button >= 0)
                record.changes.Add(new(button, (heard->Data[0] & 127) == Press, new(place[0], place[1])));
        }
        XRecordFreeData(heard);
    }

    [StructLayout(LayoutKind.Explicit, Size = 32)]
    private struct Range
    {
        [FieldOffset(18)] public byte FirstDeviceEvent;
        [FieldOffset(19)] public byte LastDeviceEvent;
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
    [DllImport(X)] private static extern int XGetPointerMapping(nint display, byte[] mapping, int count);
    [DllImport(Record)] private static extern int XRecordQueryVersion(nint display, out int major, out int minor);
    [DllImport(Record)] private static extern nuint XRecordCreateContext(nint display, int flags, nuint* clients, int clientCount, Range** ranges, int rangeCount);
    [DllImport(Record)] private static extern int XRecordEnableContextAsync(nint display, nuint context, delegate* unmanaged[Cdecl]<nint, Intercepted*, void> heard, nint closure);
    [DllImport(Record)] private static extern int XRecordDisableContext(nint display, nuint context);
    [DllImport(Record)] private static extern void XRecordProcessReplies(nint display);
    [DllImport(Record)] private static extern void XRecordFreeData(Intercepted* data);
}
