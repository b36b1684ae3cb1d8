/*
 * Puts odd numbers into one object and checks that the rest of its world carries on. Try, the
 * transform test and the force test share a pattern: Ball adds a healthy ball as a witness, a
 * second object gets the odd value, the world runs for a tenth of a second, and then the ball must
 * have fallen and no log line may contain "Exception". Try first has Odd turn the number into a
 * value of the field's type. The test for null uses a mesh that must still be seen as its witness.
 * Each case has a world of its own, so that one bad value can't spoil the next case.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Xunit;

namespace Halden.Tests;

/// <summary>Invalid or extreme numbers affect at most the object that has them.</summary>
public class OddValueTests
{
    /// <summary>
    /// Besides NaN and the infinities there are finite values that fail in arithmetic: the square
    /// of 1e30 overflows to infinity, and that of 1e-30 underflows to 0.
    /// </summary>
    private static readonly float[] odd = [float.NaN, float.PositiveInfinity, float.NegativeInfinity, float.MaxValue, 1e30f, 1e9f, 1e-30f, 0, -1];

    public static TheoryData<string> Components => AllComponentsTests.Components;

    [Theory]
    [MemberData(nameof(Components))]
    public void AnOddNumberInAComponentDoesNotStopOtherObjects(string name)
    {
        var type = typeof(World).Assembly.GetType("Halden." + name)!;
        // Reflection doesn't return the private fields of base types, so the loop climbs from the
        // component's type to Component and reads the fields that each level declares itself.
        for (var part = type; part != typeof(Component); part = part.BaseType!)
            foreach (var field in part.GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly))
                if (field.IsDefined(typeof(StoredAttribute)))
                    foreach (var value in odd)
                        Try(type, field, value);
    }

    private static void Try(Type type, FieldInfo field, float value)
    {
        // Null from Odd means that the field's type can't hold such a number, so there is nothing
        // to try.
        if (Odd(field.FieldType, value) is not { } made)
            return;
        using var world = World.Create();
        var (ball, thing) = (Ball(world), Ball(world));
        thing.WorldObject.Name = $"{field.Name} {value}";
        // Writing the field by reflection goes around the property setters, which therefore can't
        // refuse or correct the value.
        field.SetValue(thing.WorldObject.Add(type), made);
        // Unlike the original, the copy's component has the odd value from the start.
        world.Copy(thing.WorldObject).Transform.Position = new(-100, 0, 0);
        world.Pass(0.1f);
        Assert.Empty(EngineLog.Lines.Where(line => line.Text.Contains("Exception")).Select(line => $"{thing}: {line.Text}"));
        // With a gravity of 9.81, a free fall of 0.1 seconds covers about 0.05, so the limit of
        // 0.01 is passed clearly but not by rounding errors.
        Assert.True(ball.Transform.Position.Y < -0.01f, $"{thing} stops the ball from falling.");
    }

    [Theory]
    [MemberData(nameof(Components))]
    public void AnOddPositionScaleOrRotationDoesNotStopOtherObjects(string name)
    {
        foreach (var value in odd)
            for (var part = 0; part < 3; part++)
            {
                using var world = World.Create();
                var ball = Ball(world);
                var thing = world.Add($"{part} {value}");
                thing.Add<SphereCollider>();
                thing.Add(typeof(World).Assembly.GetType("Halden." + name)!);
                // The object goes through one step with normal values first, so the odd value
                // arrives as a change. The copy below starts with it instead.
                world.Step(0.02f);
                switch (part)
                {
                    case 0: thing.Transform.LocalPosition = new(1, value, 1); break;
                    case 1: thing.Transform.LocalScale = new(1, value, 1); break;
                    // None of the odd values makes this a quaternion of length 1. Even 0 gives a
                    // length of about 1.73.
                    case 2: thing.Transform.LocalRotation = new(1, value, 1, 1); break;
                }
                world.Copy(thing);
                world.Pass(0.1f);
                Assert.Empty(EngineLog.Lines.Where(line => line.Text.Contains("Exception")).Select(line => $"{thing}: {line.Text}"));
                Assert.True(ball.Transform.Position.Y < -0.01f, $"{thing} stops the ball from falling.");
            }
    }

    [Theory]
    [MemberData(nameof(Components))]
    public void NullInAComponentCountsAsEmpty(string name)
    {
        var type = typeof(World).Assembly.GetType("Halden." + name)!;
        foreach (var property in type.GetProperties())
            if (property is { CanWrite: true, PropertyType.IsValueType: false } && property.SetMethod!.IsPublic && property.DeclaringType != typeof(Component))
            {
                using var world = World.Create();
                world.Add().Add<Camera>().Transform.Position = new(0, 0, -10);
                // Each property is tried on an object without a parent and on one below a canvas.
                foreach (var parent in new[] { null, world.Add().Add<Canvas>().WorldObject })
                    property.SetValue(world.Add(property.Name, parent).Add(type), null);
                // This mesh is added after the objects with null. If one of them broke off the
                // work of the pass, it might never be seen.
                var later = world.Add().Add<MeshRenderer>();
                later.Mesh = Shapes.Box();
                world.Pass(0.06f);
                Assert.DoesNotContain(EngineLog.Lines, line => line.Text.Contains("Exception"));
                Assert.True(later.IsSeen, property.Name);
            }
    }

    [Fact]
    public void AnOddForceStopsOnlyTheBodyThatItPushes()
    {
        foreach (var value in odd)
            for (var push = 0; push < 12; push++)
            {
                using var world = World.Create();
                var ball = Ball(world);
                var body = Ball(world);
                var flat = world.Add("flat");
                flat.Add<CircleCollider2D>();
                var flatBody = flat.Add<Body2D>();
                Action act = push switch
                {
                    0 => () => body.Velocity = new(0, value, 1),
                    1 => () => body.AddForce(new(0, value, 1)),
                    2 => () => body.AddForceAt(new(0, value, 1), new(value, 0, 0)),
                    3 => () => body.AddForceAt(new(0, 1, 1), new(value, 0, 0)),
                    4 => () => body.AddTorque(new(0, value, 1)),
                    5 => () => body.AddExplosion(value, new(value, 0, 0), value),
                    6 => () => body.AddExplosion(1, new(1, 0, 0), 3, value, ForceMode.Impulse),
                    7 => () => body.Mass = value,
                    8 => () => flatBody.Velocity = new(value, 1),
                    9 => () => flatBody.AddForceAt(new(value, 1), new(value, 0)),
                    10 => () => flatBody.AddTorque(value),
                    _ => () => flatBody.Mass = value,
                };
                // Five steps of 0.02 make 0.1 seconds. The push is repeated before each step, so
                // the value also meets a body that has already dealt with it.
                for (var i = 0; i < 5; i++)
                {
                    act();
                    world.Step(0.02f);
                }
                Assert.Empty(EngineLog.Lines.Where(line => line.Text.Contains("Exception")).Select(line => $"{push} {value}: {line.Text}"));
                // One sum checks all coordinates of both positions, because NaN or infinity in any
                // of them carries through. A coordinate beyond about 1.8e19 fails too, since its
                // square overflows.
                Assert.True(ball.Transform.Position.Y < -0.01f && float.IsFinite(body.Transform.Position.LengthSquared() + flat.Transform.Position.LengthSquared()),
                    $"{push} {value}: {body.Transform.Position}, {flat.Transform.Position}");
                // The push happens five times but may leave two lines at most, so a message for
                // each step would fail here.
                Assert.InRange(EngineLog.Lines.Count, 0, 2);
            }
    }

    private static Body Ball(World world)
    {
        var made = world.Add("ball");
        // The X position grows by 100 with each object in the world, which keeps the balls from
        // touching.
        made.Transform.Position = new(100 * world.Objects.Count(), 0, 0);
        made.Add<SphereCollider>();
        return made.Add<Body>();
    }

    /// <summary>
    /// Converts the number to the field's type, or returns null if the type isn't listed. For int,
    /// 1e-30 becomes 0 and 1e9 becomes 1000000000. NaN is mapped explicitly.
    /// </summary>
    private static object? Odd(Type type, float value) =>
        type == typeof(float) ? value
        : type == typeof(Vector2) ? new Vector2(value, 1)
        : type == typeof(Vector3) ? new Vector3(1, value, 1)
        : type == typeof(int) ? float.IsNaN(value) ? int.MinValue : (int)value
        : type == typeof(Color) ? new Color(value, 1, 1)
        : null;
}
