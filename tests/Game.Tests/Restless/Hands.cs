using System.Numerics;
using Halden;

namespace Game.Tests.Restless;

/// <summary>Uses the keys, the mouse, the touch screen and a gamepad, and lets frames pass meanwhile.</summary>
internal sealed class Hands(Watch watch)
{
    /// <summary>Seconds from one frame to the next.</summary>
    public float Frame { get; set; } = 1 / 20f;

    /// <summary>How long the player has played, in seconds.</summary>
    public double Seconds { get; private set; }

    public void Pass(float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += Frame)
        {
            World.Current.Step(Frame);
            Seconds += Frame;
            watch.Look(Frame);
        }
    }

    public void Press(Key key, float seconds = 0.05f)
    {
        watch.Note($"{key}");
        World.Current.Press(key);
        Pass(seconds);
        World.Current.Release(key);
        Pass(0.05f);
    }

    /// <summary>Holds the gamepad's stick in a direction for some seconds. If a button is given, holds it for the same time.</summary>
    public void Push(Vector2 way, float seconds, string button = "")
    {
        World.Current.Push("Horizontal", way.X);
        World.Current.Push("Vertical", way.Y);
        if (button != "")
            World.Current.Press(button);
        Pass(seconds);
        if (button != "")
            World.Current.Release(button);
        World.Current.Push("Horizontal", 0);
        World.Current.Push("Vertical", 0);
    }

    public void Click(Vector2 at, string what)
    {
        watch.Note($"click on {what} at {at:0}");
        World.Current.Move(at);
        World.Current.PressMouse(0);
        Pass(0.05f);
        World.Current.ReleaseMouse(0);
        Pass(0.05f);
    }

    public void Draw(int finger, Vector2 from, Vector2 to)
    {
        watch.Note($"finger {finger} from {from:0} to {to:0}");
        for (var step = 0; step < 4; step++)
        {
            World.Current.Touch(finger, Vector2.Lerp(from, to, step / 3f));
            Pass(1 / 30f);
        }
        World.Current.Lift(finger);
        Pass(0.05f);
    }
}
