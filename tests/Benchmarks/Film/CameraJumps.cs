using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

/// <summary>Finds frames in which the camera jumps, and lists real cuts apart from them.</summary>
internal sealed class CameraJumps
{
    /// <summary>The smallest movement within a frame that is listed, in metres, and the smallest turn or zoom, in degrees.</summary>
    private const float LeastMetres = 0.2f, LeastDegrees = 3;

    /// <summary>
    /// A movement within a frame counts as a real cut from this many metres or degrees on, since the image is then a completely
    /// different one. After a smaller change, the image looks as if it had jerked.
    /// </summary>
    private const float CutMetres = 3, CutDegrees = 30;

    /// <param name="Metres">How far the camera moves in the frame.</param>
    /// <param name="Degrees">How far the camera turns in the frame.</param>
    /// <param name="Zoom">By how many degrees the field of view changes in the frame.</param>
    private readonly record struct Move(float Time, float Metres, float Degrees, float Zoom)
    {
        public bool IsCut => Metres >= CutMetres || Degrees >= CutDegrees;

        public bool IsJump => !IsCut && Size >= 1;

        /// <summary>The size of the movement; 1 is the smallest one that is listed.</summary>
        public float Size => MathF.Max(Metres / LeastMetres, MathF.Max(Degrees, Zoom) / LeastDegrees);

        public override string ToString() => $"{Metres * 100,6:0} cm {Degrees,4:0}° {Zoom,4:0}° zoom";
    }

    private readonly List<Move> moves = [];
    private readonly List<string> cuts = [];
    private Camera? camera;
    private Matrix4x4 place;
    private float view;

    public void Watch(float time)
    {
        if (Camera.Main is not { } now || !Matrix4x4.Invert(now.View, out var next))
            return;
        var zoom = MathF.Atan(1 / now.Projection.M22) * 2 * Maths.ToDegrees;
        if (camera != now)
            cuts.Add($"{time:0.00} s {Scenes.Active.Name}");
        else
            Add(new(time, Vector3.Distance(place.Translation, next.Translation), Turn(place, next), MathF.Abs(zoom - view)));
        (camera, place, view) = (now, next, zoom);
    }

    private void Add(Move move)
    {
        moves.Add(move);
        if (move.IsCut)
            cuts.Add($"{move.Time:0.00} s ({move.Metres:0.0} m, {move.Degrees:0}°)");
    }

    private static float Turn(Matrix4x4 before, Matrix4x4 after)
    {
        var turn = Quaternion.CreateFromRotationMatrix(after) * Quaternion.Inverse(Quaternion.CreateFromRotationMatrix(before));
        return 2 * MathF.Atan2(new Vector3(turn.X, turn.Y, turn.Z).Length(), MathF.Abs(turn.W)) * Maths.ToDegrees;
    }

    /// <summary>Prints all jumps in the order of their times. Jumps in successive frames share a line, which shows the largest one.</summary>
    public void Print()
    {
        Console.WriteLine($"\nFrames in which the camera moves by more than {LeastMetres * 100:0} cm, or turns or zooms by more than {LeastDegrees}°: {moves.Count(static move => move.IsJump)}");
        for (var first = 0; first < moves.Count; first++)
        {
            var jumps = moves.Skip(first).TakeWhile(static move => move.IsJump).ToArray();
            if (jumps.Length > 0)
                Console.WriteLine($"{jumps.MaxBy(static move => move.Size)} {jumps[0].Time,7:0.00} s{(jumps.Length > 1 ? $", {jumps.Length} frames" : "")}");
            first += jumps.Length;
        }
        Console.WriteLine($"Cuts: {(cuts.Count > 0 ? string.Join(", ", cuts) : "none")}");
    }
}
