using System;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>The state of a gamepad in one frame. For both sticks, right and up are positive.</summary>
/// <param name="Buttons">One bit for each <see cref="GamepadButton"/> that is held.</param>
/// <param name="Look">The position of the right stick.</param>
/// <param name="Stick">The position of the left stick.</param>
internal readonly record struct PadState(bool IsThere, int Buttons = 0, Vector2 Stick = default, Vector2 Look = default)
{
    public bool Holds(GamepadButton button) => (Buttons & 1 << (int)button) != 0;

    /// <summary>Returns −1 while only the first button is held, 1 while only the second one is held, and otherwise 0.</summary>
    public int Cross(GamepadButton less, GamepadButton more) => (Holds(more) ? 1 : 0) - (Holds(less) ? 1 : 0);

    /// <summary>
    /// Returns whether the player has pressed or released a button, or moved a stick, since an earlier state.
    /// Ignores small movements, because worn sticks tremble.
    /// </summary>
    public bool HasMoved(PadState before) => Buttons != before.Buttons || IsFar(Stick - before.Stick) || IsFar(Look - before.Look);

    private static bool IsFar(Vector2 way) => MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) > 0.25f;
}

/// <summary>
/// Notifies the world of what the player does with a gamepad. Only the gamepad that was used last counts,
/// since others can seem to be pressed all the time.
/// </summary>
internal sealed class PadInput(World world)
{
    /// <summary>Maximum number of gamepads that Raylib supports at a time.</summary>
    private const int MaxPads = 4;

    /// <summary>
    /// The buttons of a gamepad, with the engine's names for them. Names such as "Fire1" and "Fire2" can also stand for keyboard
    /// keys, but "Pad Left" and "Pad Up" always mean the gamepad.
    /// </summary>
    public static readonly (GamepadButton Button, string Name)[] Buttons =
    [
        (GamepadButton.RightFaceDown, "Submit"), (GamepadButton.RightFaceRight, "Cancel"),
        (GamepadButton.RightFaceLeft, "Fire1"), (GamepadButton.RightFaceUp, "Fire2"),
        (GamepadButton.RightFaceLeft, "Pad Left"), (GamepadButton.RightFaceUp, "Pad Up"),
        (GamepadButton.LeftTrigger2, "Fire3"), (GamepadButton.RightTrigger2, "Jump"),
        (GamepadButton.MiddleLeft, "Pause"),
    ];

    private readonly PadState[] pads = new PadState[MaxPads];

    /// <summary>The state of each gamepad when it was connected or last used.</summary>
    private readonly PadState[] rest = new PadState[MaxPads];

    private readonly bool[] held = new bool[Buttons.Length];
    private Vector2 stick, look;
    private bool isBack;

    /// <summary>The number of the gamepad that controls the game; −1 if there is none.</summary>
    private int used = -1;

    /// <param name="isFocused">Whether the window has the focus. Without it, the gamepad mustn't control the game.</param>
    public void Read(bool isFocused)
    {
        for (var i = 0; i < MaxPads; i++)
            pads[i] = isFocused && Raylib.IsGamepadAvailable(i) ? Look(i) : default;
        if (Take(pads))
            world.Pad = Raylib.GetGamepadName_(used);
    }

    private static PadState Look(int pad)
    {
        var buttons = 0;
        for (var button = GamepadButton.LeftFaceUp; button <= GamepadButton.RightThumb; button++)
            if (Raylib.IsGamepadButtonDown(pad, button))
                buttons |= 1 << (int)button;
        float Axis(GamepadAxis axis) => Raylib.GetGamepadAxisMovement(pad, axis);
        return new(true, buttons, new(Axis(GamepadAxis.LeftX), -Axis(GamepadAxis.LeftY)), new(Axis(GamepadAxis.RightX), -Axis(GamepadAxis.RightY)));
    }

    /// <summary>
    /// Notifies the world of presses, releases and moved sticks. Returns whether the player has used a gamepad since the last frame.
    /// </summary>
    public bool Take(ReadOnlySpan<PadState> pads)
    {
        var hasMoved = FindUsed(pads);
        if (hasMoved)
            world.UsesFinger = false;
        var pad = used < 0 ? default : pads[used];
        Push("Horizontal", ref stick.X, pad.Stick.X + pad.Cross(GamepadButton.LeftFaceLeft, GamepadButton.LeftFaceRight));
        Push("Vertical", ref stick.Y, pad.Stick.Y + pad.Cross(GamepadButton.LeftFaceDown, GamepadButton.LeftFaceUp));
        Push("Look X", ref look.X, pad.Look.X + pad.Cross(GamepadButton.LeftTrigger1, GamepadButton.RightTrigger1));
        Push("Look Y", ref look.Y, pad.Look.Y);
        for (var i = 0; i < held.Length; i++)
            if (Turn(ref held[i], pad.Holds(Buttons[i].Button)))
            {
                if (held[i])
                    world.Press(Buttons[i].Name);
                else
                    world.Release(Buttons[i].Name);
            }
        // The start button does the same as the Escape key.
        if (Turn(ref isBack, pad.Holds(GamepadButton.MiddleRight)))
        {
            if (isBack)
                world.Press(Key.Escape);
            else
                world.Release(Key.Escape);
        }
        return hasMoved;
    }

    private bool FindUsed(ReadOnlySpan<PadState> pads)
    {
        var hasMoved = false;
        for (var i = 0; i < pads.Length; i++)
        {
            var isNew = pads[i].IsThere != rest[i].IsThere;
            if (isNew && i == used)
                used = -1;
            if (!isNew && !pads[i].HasMoved(rest[i]))
                continue;
            rest[i] = pads[i];
            if (isNew)
                continue;
            used = i;
            hasMoved = true;
        }
        return hasMoved;
    }

    private void Push(string axis, ref float before, float now)
    {
        now = Math.Clamp(now, -1, 1);
        if (now != before)
            world.Push(axis, now);
        before = now;
    }

    /// <summary>Returns whether the button's state has changed, and stores the new state in <paramref name="before"/>.</summary>
    private static bool Turn(ref bool before, bool now)
    {
        var hasTurned = before != now;
        before = now;
        return hasTurned;
    }
}
