using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

// Updates the state of the current frame with the input that the window has reported.
internal sealed partial class InputState
{
    /// <summary>
    /// Applies a report of input, such as a key press. Returns false if the report has to wait for the next frame. All later
    /// reports about the same key, button or finger then also wait.
    /// </summary>
    private bool Take(Report report)
    {
        switch (report.Source)
        {
            case Source.LockedPointer:
                pointerDelta += report.At;
                return true;
            // This report is from the time before the pointer was locked.
            case Source.Pointer when IsLocked:
                return true;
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
                // Moving a stick shows that the player is back. Small values don't, since sticks never rest at exactly 0.
                IsAway &= Math.Abs(report.Value) < 0.5f;
                return true;
            case Source.Wheel:
                Wheel += report.Value;
                return true;
            // All keys are released when the window loses the focus. After a key press in this frame, the release waits for
            // the next frame, so that the game notices the press.
            case Source.Focus when changed.Count > 0:
                return false;
            case Source.Focus:
                ReleaseAll();
                return true;
        }
        // A key that repeats while it is held only types characters. It doesn't go down again.
        if (report.Source == Source.Key && report.On && keys.GetValueOrDefault(report.Id).Held
            && !changed.Contains((report.Source, report.Id)))
            return true;
        // The key or button counts as changed even if this report has to wait. Otherwise its later reports would overtake this one.
        var isFirst = changed.Add((report.Source, report.Id));
        if (MustWait(report) || !isFirst)
            // On a slow machine, quick taps on a key would pile up. So an overdue tap is skipped if the same key has been used again since.
            return report.IsOverdue && IsFollowed(report);
        TakeSwitch(report);
        return true;
    }

    /// <summary>Returns whether a newer report about the same key is waiting, for example its release.</summary>
    private bool IsFollowed(Report report)
    {
        foreach (var later in reports)
            if (later.Source == report.Source && later.Id == report.Id)
                return true;
        return false;
    }

    /// <summary>
    /// Returns whether a key press has to wait because another key has gone down in this frame. For example, if the player
    /// presses the Down key and then Enter, the selection has to move before Enter chooses an entry.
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
        var state = new ButtonState(report.On, report.On, !report.On);
        // The keystroke itself remembers whether a text field has taken it, since that field may have closed in the meantime.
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

    /// <param name="isMovement">Whether the player has moved the pointer. False if it has only appeared
    /// there, for example from another window.</param>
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
        // The mouse button has been released in this frame. The pointer moves on only in the next
        // frame, so that the click hits what was under the pointer.
        < 0 => false,
        _ => MovePointerTo(to),
    };

    private bool TakeFinger(Report report)
    {
        var at = IndexOf(report.Id);
        // If a finger has come down or has been lifted in this frame, its next change waits for the next frame.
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
        {
            input.Pad = new(Up: input.Pad.Held);
            input.Stick = 0;
        }
    }
}
