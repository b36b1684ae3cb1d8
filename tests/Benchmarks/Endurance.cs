/*
 * Steps one world through 432,000 frames while a script in it creates short-lived objects, and
 * compares readings of managed memory. Run builds the floor, the camera and the ball template,
 * then adds the Spawner, whose frames make sparks, figures, boxes and copies of that ball. Each of
 * these gets a delay after which it is destroyed, so the number alive levels off and a lasting
 * rise means that something is kept. The template has to be set before the first step, since the
 * Spawner copies it.
 */
using System;
using System.Diagnostics;
using System.Numerics;
using Halden;

/// <summary>Plays two hours of game time in a scene that keeps creating and destroying objects. The use of memory must not grow.</summary>
internal static class Endurance
{
    /// <summary>
    /// An hour at 60 frames per second is 60 * 60 * 60 = 216,000 frames.
    /// </summary>
    private const int Frames = 2 * 60 * 60 * 60;

    private sealed class Spawner : Script
    {
        /// <summary>
        /// Created together with the script, so a world must be current by then. All boxes share
        /// this canvas.
        /// </summary>
        private readonly WorldObject canvas = World.Current.Add("Canvas").Add<Canvas>().WorldObject;

        protected override void EveryFrame()
        {
            if (Clock.Frame % 3 == 0)
                MakeSpark();
            if (Clock.Frame % 20 == 0)
                MakeFigure();
            if (Clock.Frame % 10 == 0)
                MakeBox();
            if (Clock.Frame % 15 == 0)
                MakeBall();
        }

        /// <summary>Creates a ball with a body, sparks, a trail and a skinned mesh. It disappears after a few seconds.</summary>
        private static void MakeBall()
        {
            // The template is inactive, so the copy is placed first and only then switched on.
            var made = World.Current.Copy(ball);
            made.Transform.Position = new(Chance.Float(-5, 5), 4, Chance.Float(-5, 5));
            made.Active = true;
            made.Get<Body>()!.Velocity = Chance.InSphere * 3;
            made.Get<ParticleSystem>()!.Play();
            Destroy(made, Chance.Float(1, 4));
        }

        private static void MakeSpark()
        {
            var made = World.Current.Add("Spark");
            made.Transform.Position = Chance.InSphere * 10;
            made.Add<SphereCollider>();
            made.Add<Fader>();
            World.Current.Add("Child", made).Add<SoundSource>();
            Destroy(made, Chance.Float(0.5f, 2));
        }

        private static void MakeFigure()
        {
            var figure = World.Current.Add("Figure");
            figure.Transform.Position = new(Chance.Float(-5, 5), 2, Chance.Float(-5, 5));
            // The walk clip's track finds its bone by this name.
            World.Current.Add("Bone", figure);
            figure.Add<CharacterMover>();
            figure.Add<Walker>();
            figure.Add<StateAnimator>().Graph = graph;
            Destroy(figure, Chance.Float(1, 5));
        }

        private void MakeBox()
        {
            var button = World.Current.Add("Box", canvas).Add<CanvasImage>().WorldObject.Add<CanvasButton>();
            World.Current.Add("Text", button.WorldObject).Add<CanvasText>().Text = $"Score {Clock.Frame}";
            // With a new box every 10 frames and a life of one second, about six exist at once.
            Destroy(button.WorldObject, 1);
        }
    }

    private static readonly MotionClip walk = new("Walk", 1, [new BoneTrack("Bone", [default, Vector3.UnitX], [], [])]);

    private static WorldObject ball = null!;

    private static WorldObject MakeTemplate(World world)
    {
        var made = world.Add("Ball");
        made.Active = false;
        made.Add<SphereCollider>();
        made.Add<Body>();
        made.Add<ParticleSystem>();
        made.Add<TrailRenderer>().Emits = true;
        var mesh = Shapes.Box();
        (mesh.Bones, mesh.Weights) = (new uint[mesh.Positions.Length], new Vector4[mesh.Positions.Length]);
        // All bone indices are 0 and each weight is (1, 0, 0, 0), so every vertex follows the
        // single bone below completely.
        Array.Fill(mesh.Weights, Vector4.UnitX);
        var skinned = made.Add<SkinnedRenderer>();
        (skinned.Mesh, skinned.Bones, skinned.InverseBinds) = (mesh, [world.Add("Bone", made).Transform], [Matrix4x4.Identity]);
        return made;
    }

    /// <summary>
    /// Must stay below the walk clip: static fields are initialized in the order of the text, and
    /// the clip would still be null here.
    /// </summary>
    private static readonly AnimatorGraph graph = new()
    {
        layers = [new() { states = [new() { name = "Walk", loop = true, motions = [new() { clip = walk }] }] }],
    };

    private sealed class Walker : Script
    {
        private int touched;

        /// <summary>
        /// Pulls the figure towards the origin by 1% of its position per frame, for example 0.05 m
        /// at x = 5, and down by gravity.
        /// </summary>
        protected override void EveryFrame() =>
            WorldObject.Get<CharacterMover>()!.Move(Transform.Position * -0.01f + Physics.Gravity * Clock.Delta);

        protected override void WhenInContact(Contact contact) => touched++;
    }

    private sealed class Fader : Script
    {
        protected override void WhenStarted()
        {
            Tweens.Value(this, 0, 1, 0.5f, _ => { });
            // The method is called by its name, so renaming it means changing this text too. The
            // calls are still repeating when the spark is destroyed.
            CallEvery("Pulse", 0.1f, 0.2f);
        }

        private void Pulse() => Transform.Turn(new(0, 10, 0));
    }

    public static int Run()
    {
        using var world = World.Create();
        world.Add("Floor").Add<BoxCollider>().Size = new(30, 1, 30);
        world.Add("Camera").Add<Camera>().Transform.Position = new(0, 3, -15);
        ball = MakeTemplate(world);
        world.Add("Spawner").Add<Spawner>();
        var clock = Stopwatch.StartNew();
        long first = 0, last = 0;
        for (var frame = 1; frame <= Frames; frame++)
        {
            world.Step(1f / 60);
            // Reports every 36,000 frames, which is ten minutes of game time, and so twelve times
            // in all.
            if (frame % (Frames / 12) != 0)
                continue;
            last = GC.GetTotalMemory(forceFullCollection: true) / 1024;
            // The first reading is the reference, so growth during the first ten minutes doesn't
            // count.
            first = first == 0 ? last : first;
            Console.WriteLine($"{frame / 3600,4} min of game time, {clock.Elapsed.TotalSeconds,5:0} s: {last:N0} kB, {world.Log.Lines.Count} lines in the log");
        }
        // Allows 10% and 200 kB of growth: from 10,000 kB, the last reading must stay below 11,200
        // kB.
        var isLevel = last < first * 1.1 + 200;
        Console.WriteLine(isLevel ? "Memory stays level." : "Memory grows!");
        return isLevel ? 0 : 1;
    }
}
