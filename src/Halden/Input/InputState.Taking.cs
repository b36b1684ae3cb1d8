using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Brings what was reported into the picture of the frame.</summary>
internal sealed partial class InputState
{
    /// <summary>Answers false for what must wait for the next frame, with everything later from the same source.</summary>
    private bool Take(Report report)
    {
        switch (report.Source)
        {
            case Source.Pointer when isMouseLate:
                return false;
            case Source.Pointer:
                return mouse[0].Held || changed.Contains((Source.Finger, 0)) ? MoveMouseFinger(report.At) : MovePointerTo(report.At, report.On);
            case Source.Mouse when report.Id == 0:
                return TakeFinger(report with { Source = Source.Finger, At = Pointer });
            case Source.Finger:
                return TakeFinger(report);
            case Source.Stick:
                Named(report.Name).Stick = report.Value;
                // Who walks with it is back, but none rests quite still.
                IsAway &= Math.Abs(report.Value) < 0.5f;
                return true;
            case Source.Wheel:
                Wheel += report.Value;
                return true;
            // What has begun in this frame must be seen before it is released.
            case Source.Focus when changed.Count > 0:
                return false;
            case Source.Focus:
                ReleaseAll();
                return true;
        }
        // A key that repeats while it is held only types.
        if (report.Source == Source.Key && report.On && keys.GetValueOrDefault(report.Id).Held
            && !changed.Contains((report.Source, report.Id)))
            return true;
        // The key must also keep its later reports waiting.
        var isFirst = changed.Add((report.Source, report.Id));
        if (MustWait(report) || !isFirst)
            // On a slow machine, quick taps on one key would pile up and come later and later. Of the overdue ones only the last counts.
            return report.IsOverdue && IsFollowed(report);
        TakeSwitch(report);
        return true;
    }

    /// <summary>Returns whether the same key has been pressed or released again since.</summary>
    private bool IsFollowed(Report report)
    {
        foreach (var later in reports)
            if (later.Source == report.Source && later.Id == report.Id)
                return true;
        return false;
    }

    /// <summary>
    /// Returns whether another key has been pressed before this one in the same frame. Only one key goes down in each frame, or Enter
    /// would choose before Down has moved the mark. Modifiers go down together with the next key, and keys that a text has taken or that
    /// are overdue with all others.
    /// </summary>
    private bool MustWait(Report report)
    {
        if (report is not { Source: Source.Key, On: true, Keystroke.IsTaken: false } || (Key)report.Id is >= Key.RightShift and <= Key.LeftAlt)
            return false;
        var mustWait = hasKeyDown && !report.IsOverdue;
        hasKeyDown = true;
        return mustWait;
    }

    private void TakeSwitch(Report report)
    {
        var state = new Switch(report.On, report.On, !report.On);
        // A text may have taken the press in an earlier frame, and may have closed since.
        var isTyped = report.Keystroke is { IsTaken: true };
        AnythingDown |= report.On && !isTyped;
        switch (report.Source)
        {
            case Source.Mouse when report.Id is 1 or 2:
                mouse[report.Id] = state;
                break;
            case Source.Key:
                if (isTyped)
                    silentKeys.Add(report.Id);
                else if (report.On)
                    silentKeys.Remove(report.Id);
                keys[report.Id] = state;
                break;
            case Source.Button:
                Named(report.Name).IsPadSilent &= !report.On;
                Named(report.Name).Pad = state;
                break;
        }
    }

    /// <param name="isMovement">Otherwise it has only come there.</param>
    private bool MovePointerTo(Vector2 to, bool isMovement = true)
    {
        if (isMovement)
            pointerDelta += to - Pointer;
        Pointer = to;
        return true;
    }

    private bool MoveMouseFinger(Vector2 to) => leadingFinger switch
    {
        0 => TakeFinger(new(Source.Finger, 0, "", to, true, 0)),
        // Released in this frame: the click counts where it was made, so the pointer leaves in the next one.
        < 0 => false,
        _ => MovePointerTo(to),
    };

    private bool TakeFinger(Report report)
    {
        var at = IndexOf(report.Id);
        // A finger that came down, went up or was held back in this frame has had its turn.
        if (changed.Contains((Source.Finger, report.Id)))
            return false;
        if (at < 0)
        {
            if (!report.On)
                return true;
            changed.Add((Source.Finger, report.Id));
            fingers.Add(new(report.Id, report.At, default, FingerPhase.Began));
            AnythingDown = true;
            if (leadingFinger < 0)
                Lead(report.Id, report.At);
            return true;
        }
        var finger = fingers[at];
        if (report.On)
        {
            var moved = report.At != finger.Position || finger.Phase == FingerPhase.Moved;
            fingers[at] = finger with
            {
                Position = report.At,
                Delta = finger.Delta + report.At - finger.Position,
                Phase = moved ? FingerPhase.Moved : FingerPhase.Stationary,
            };
            if (report.Id == leadingFinger)
                MovePointerTo(report.At);
            return true;
        }
        changed.Add((Source.Finger, report.Id));
        fingers[at] = finger with { Phase = report.Value > 0 ? FingerPhase.Cancelled : FingerPhase.Ended };
        if (report.Id == leadingFinger)
        {
            mouse[0] = new(Up: true);
            leadingFinger = -1;
        }
        return true;
    }

    private int IndexOf(int finger)
    {
        for (var i = 0; i < fingers.Count; i++)
            if (fingers[i].Id == finger)
                return i;
        return -1;
    }

    private void Lead(int finger, Vector2 at)
    {
        leadingFinger = finger;
        MovePointerTo(at);
        mouse[0] = new(Held: true, Down: true);
    }

    private void ReleaseAll()
    {
        IsAway = true;
        for (var i = 0; i < fingers.Count; i++)
            fingers[i] = fingers[i] with { Phase = FingerPhase.Cancelled };
        leadingFinger = -1;
        for (var i = 0; i < mouse.Length; i++)
            mouse[i] = new(Up: mouse[i].Held);
        foreach (var (key, state) in keys)
            keys[key] = new(Up: state.Held);
        foreach (var input in named.Values)
            (input.Pad, input.Stick) = (new(Up: input.Pad.Held), 0);
    }
}
