/*
 * Checks when an input key counts as received and which axis value it gives. Most tests build
 * their own keys, start a world with them through With, and reach them through Own. World methods
 * press and release the devices, and a step must pass before GetButton or GetAxis is read. The
 * tests cover the kinds of handling, timeouts, axes, keys set by code, keys made of other keys,
 * combinations and double clicks.
 */
using System;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Controls;

public class InputKeyTests
{
    /// <summary>Starts a game with the given keys. They begin at index 5, since an empty project already has the keys 0 to 4.</summary>
    private static World With(params InputKey[] keys)
    {
        var world = World.Create();
        new ProjectBuilder().With<InputKeysSettings>(section => section.data = [.. section.data, .. keys]).Start(world);
        return world;
    }

    private static InputKey Own(int index) => Tarv.InputKeys.Get(5 + index);

    /// <summary>
    /// Runs frames of a tenth of a second. Returns a character for each frame: "x" if the key was received, otherwise ".".
    /// </summary>
    private static string Watch(World world, InputKey key, int frames, Func<int, bool> held, Key code = Key.Space)
    {
        var seen = "";
        for (var i = 0; i < frames; i++)
        {
            // The device is touched only when the state changes from one frame to the next.
            // Pressing it again in each held frame could look like a new press to the key.
            if (held(i) && (i == 0 || !held(i - 1)))
                world.Press(code);
            else if (!held(i) && i > 0 && held(i - 1))
                world.Release(code);
            world.Step(0.1f);
            seen += key.GetButton() ? 'x' : '.';
        }
        return seen;
    }

    /// <summary>
    /// The key is held in frames 0 to 2 and released in frame 3. A pause of 0.15 swallows frame 1,
    /// which comes 0.1 seconds after the first input, but lets frame 2 through at 0.2 seconds. A
    /// hold time of 0.15 is likewise first reached in frame 2. Down with a hold time never fires,
    /// because the press itself has lasted no time yet.
    /// </summary>
    [Theory]
    [InlineData(InputHandling.Down, 0f, 0f, "x.....")]
    [InlineData(InputHandling.Hold, 0f, 0f, "xxx...")]
    [InlineData(InputHandling.Up, 0f, 0f, "...x..")]
    [InlineData(InputHandling.Any, 0f, 0f, "xxxx..")]
    [InlineData(InputHandling.Hold, 0.15f, 0f, "x.x...")]
    [InlineData(InputHandling.Hold, 0f, 0.15f, "..x...")]
    [InlineData(InputHandling.Down, 0f, 0.15f, "......")]
    public void AKeyReactsOnlyToItsKindOfInput(InputHandling handling, float pause, float hold, string expected)
    {
        using var world = With(new InputKey("Own", Key.Space, Key.None, handling) { inputTimeout = pause, inputHoldTime = hold });

        Assert.Equal(expected, Watch(world, Own(0), 6, frame => frame < 3));
    }

    /// <summary>
    /// For a key named after an input, Hold leaves out the first frame, which counts as Down only.
    /// A key with its own key code, as in the test above, already reports Hold in that frame.
    /// </summary>
    [Theory]
    [InlineData("Horizontal", Key.D, InputHandling.Down, "x...")]
    [InlineData("Horizontal", Key.D, InputHandling.Hold, ".xx.")]
    [InlineData("Submit", Key.Return, InputHandling.Down, "x...")]
    public void AKeyNamedAfterAnInputWorksWithKeyboardAndGamepad(string name, Key code, InputHandling handling, string expected)
    {
        using var world = With(new InputKey(name, handling));
        Assert.Equal(expected, Watch(world, Own(0), 4, frame => frame < 3, code));
        // The gamepad goes through the same four frames in the same world. Watch released the
        // keyboard key in its last frame, so nothing is held when this round begins.
        var seen = "";
        for (var frame = 0; frame < 4; frame++)
        {
            // "Horizontal" is an axis that is pushed and let go, while "Submit" is a button with
            // one press and one release.
            if (name == "Horizontal")
                world.Push(name, frame < 3 ? 0.5f : 0);
            else if (frame == 0)
                world.Press(name);
            else if (frame == 3)
                world.Release(name);
            world.Step(0.1f);
            seen += Own(0).GetButton() ? 'x' : '.';
        }
        Assert.Equal(expected, seen);
    }

    [Fact]
    public void AnAxisCanBeInvertedScaledAndLimited()
    {
        using var world = With(new InputKey("Own", Key.A, Key.B, InputHandling.Hold)
        {
            invertAxis = true, axisFactor = 3, limitAxis = true, minAxis = -2, maxAxis = 5,
        });
        world.Press(Key.A);
        world.Step(0.1f);
        // The inverted axis gives -1, the factor makes it -3, and the lower limit cuts it to -2.
        // The other key gives 3, which is within the upper limit of 5 and stays as it is.
        Assert.Equal(-2, Own(0).GetAxis());
        world.Release(Key.A);
        world.Press(Key.B);
        world.Step(0.1f);
        Assert.Equal(3, Own(0).GetAxis());
    }

    [Fact]
    public void AKeyHeldByCodeStaysHeldUntilItIsReleasedOrBlocked()
    {
        using var world = With(new InputKey("Own"));
        Own(0).SetAxis(3);
        world.Step(0.1f);
        // Resetting the input axes must not release a key that code holds. The value 3 set above
        // reads back as 1.
        Tarv.InputKeys.ResetInputAxes();
        world.Step(0.1f);
        Assert.Equal((true, 1), (Own(0).GetButton(), Own(0).GetAxis()));

        // Blocking ends the held state. An axis set during the block makes the button count as
        // received again, but the axis itself stays at 0.
        Own(0).Blocked = true;
        world.Step(0.1f);
        Assert.False(Own(0).GetButton());
        Own(0).SetAxis(1);
        Assert.Equal((true, 0), (Own(0).GetButton(), Own(0).GetAxis()));
    }

    [Fact]
    public void KeyCollectionsWorkEvenIfTheyContainEachOther()
    {
        using var world = With(
            new InputKey("One") { type = InputKeyType.TarvInputKey, needed = Needed.One, inputKeyID = [6, 7] },
            new InputKey("All") { type = InputKeyType.TarvInputKey, needed = Needed.All, inputKeyID = [5, 7] },
            new InputKey("Key", Key.Space, Key.None, InputHandling.Down));
        world.Press(Key.Space);
        world.Step(0.1f);

        Assert.Equal([true, true], new[] { Own(0), Own(1) }.Select(key => key.GetButton()));
        Assert.Equal((1, 1), (Own(0).GetAxis(), Own(1).GetAxis()));
    }

    /// <summary>
    /// Each name or dot takes one step of 0.1 seconds. In the second row, B comes 0.4 seconds after
    /// A, which is longer than the timeout of 0.35. In the third, the wrong key D breaks the order.
    /// In the last, the second A begins the combination anew, and it can still be completed.
    /// </summary>
    [Theory]
    [InlineData("A B C", true)]
    [InlineData("A . . . B C", false)]
    [InlineData("A D B C", false)]
    [InlineData("A B A B C", true)]
    public void ACombinationNeedsItsKeysInTimeAndInOrder(string pressed, bool complete)
    {
        InputKey[] keys = [.. new[] { Key.A, Key.B, Key.C, Key.D }.Select(key => new InputKey($"{key}", key, Key.None, InputHandling.Down))];
        var combo = new InputKey("Combo")
        {
            type = InputKeyType.KeyCombo, comboInput = [.. Enumerable.Range(5, 3).Select(id => new ComboInputKey { inputKeyID = id, timeout = 0.35f })],
        };
        using var world = With([.. keys, combo]);
        var received = false;
        foreach (var name in pressed.Split(' '))
        {
            if (name != ".")
                world.Press(Enum.Parse<Key>(name));
            world.Step(0.1f);
            // The combination may be received in any step, so the results are collected and not
            // just read at the end.
            received |= Own(4).GetButton();
            if (name != ".")
                world.Release(Enum.Parse<Key>(name));
        }

        Assert.Equal(complete, received);
    }

    [Theory]
    [InlineData(0.1f, 1)]
    [InlineData(0.3f, 0)]
    public void ADoubleClickIsTwoQuickClicks(float pause, int expected)
    {
        using var world = With(new InputKey("Own") { type = InputKeyType.Mouse, clickCount = 2 });
        var received = 0;
        // The clicks begin one pause apart: 0.05 seconds held plus the rest released. With a pause
        // of 0.1, the second click completes a double click and the third starts a new count,
        // which gives 1 and not 2.
        for (var click = 0; click < 3; click++)
        {
            world.PressMouse(0);
            world.Step(0.05f);
            received += Own(0).GetButton() ? 1 : 0;
            world.ReleaseMouse(0);
            world.Step(pause - 0.05f);
        }

        Assert.Equal(expected, received);
    }
}
