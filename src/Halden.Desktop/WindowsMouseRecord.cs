using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Halden.Desktop;

/// <summary>
/// Records the mouse buttons on Windows. There, the game can read the messages to its window before Raylib receives them.
/// </summary>
internal sealed unsafe class WindowsMouseRecord : MouseRecord
{
    private const int OwnMessages = 3, Taken = 1;
    private const uint LeftDown = 0x201, MiddleDoubleClick = 0x209;

    /// <summary>
    /// The changes since the last call of <see cref="Read"/>. Static, because the hook's callback can't refer to an object.
    /// </summary>
    private static List<MouseChange> heard = [];

    /// <summary>
    /// The changes that <see cref="Read"/> returned last. This list and <see cref="heard"/> take
    /// turns, so that no new list has to be created.
    /// </summary>
    private static List<MouseChange> told = [];

    private readonly nint hook;

    public WindowsMouseRecord()
    {
        hook = SetWindowsHookExW(OwnMessages, &Hear, 0, GetCurrentThreadId());
        IsRunning = hook != 0;
    }

    public override bool IsInStep => true;

    public override ReadOnlySpan<MouseChange> Read()
    {
        (heard, told) = (told, heard);
        heard.Clear();
        return CollectionsMarshal.AsSpan(told);
    }

    public override void Dispose()
    {
        if (IsRunning)
            _ = UnhookWindowsHookEx(hook);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint Hear(int code, nint isTaken, Message* message)
    {
        // Windows has three messages for each button, with consecutive numbers: press, release, and the second press of a double click.
        if (code == 0 && isTaken == Taken && message->Kind is >= LeftDown and <= MiddleDoubleClick)
        {
            var kind = (int)(message->Kind - LeftDown);
            heard.Add(new(kind / 3, kind % 3 != 1, new(message->X, message->Y)));
        }
        return CallNextHookEx(0, code, isTaken, message);
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Message
    {
        public nint Window;
        public uint Kind;
        public nint First, Second;
        public uint Time;
        public int X, Y;
    }

    private const string User = "user32.dll";
    [DllImport(User)] private static extern nint SetWindowsHookExW(int kind, delegate* unmanaged[Stdcall]<int, nint, Message*, nint> heard, nint module, uint thread);
    [DllImport(User)] private static extern nint CallNextHookEx(nint hook, int code, nint first, Message* second);
    [DllImport(User)] private static extern int UnhookWindowsHookEx(nint hook);
    [DllImport("kernel32.dll")] private static extern uint GetCurrentThreadId();
}
