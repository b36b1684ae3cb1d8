using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Where one walks: shows on the compass where the journey leads next, by what the player has done and heard. Its mark never leaves the
/// compass: what lies beside or behind him stands at the nearer end.
/// </summary>
public class NextPlace : Script
{
    /// <summary>Degrees from the compass's middle to where the longest name still has room.</summary>
    public float end = 62;

    // Each place, and in other scenes the way there.
    private static readonly (string Place, string Object)[] inn = [(Places.Inn, "Innkeeper"), (Places.Inn, "Town Gate")],
        ferry = [(Places.Ferry, "South Gate"), (Places.Ferry, "Town Gate")],
        north = [(Places.Barrier, "Barrier"), (Places.NorthGate, "North Gate"), (Places.NorthGate, "Town Gate")];

    /// <summary>Of the marker that the game keeps.</summary>
    private const string Mark = "next place";

    private WorldObject? goal;
    private bool wasFree;

    protected override void LateInFrame()
    {
        var isFree = Rest.IsFree;
        // Talks, notices and nights change it.
        if (isFree && !wasFree)
            Choose();
        wasFree = isFree;
        if (!isFree || !goal.IsAlive() || Camera.Main is not { } camera || Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        var way = goal.Transform.Position - player.Transform.Position;
        var ahead = camera.Transform.EulerAngles.Y;
        var aside = Math.Clamp(Maths.DeltaAngle(ahead, MathF.Atan2(way.X, way.Z) * Maths.ToDegrees), -end, end);
        Transform.Position = player.Transform.Position + Vector3.Transform(Vector3.UnitZ * 10, Maths.AngleAxis(ahead + aside, Vector3.UnitY));
    }

    private void Choose()
    {
        goal = null;
        Tarv.Game.Scene.RemoveNavigationMarker(Mark);
        foreach (var (place, thing) in Find())
            if ((goal = World.Current.Find(thing)).IsAlive())
            {
                Tarv.Game.Scene.SetNavigationMarker(Mark, new() { markerType = place, sceneName = Scenes.Active.Name, isFindObject = true, findObject = new() { name = WorldObject.Name } });
                return;
            }
    }

    private static (string Place, string Object)[] Find()
    {
        var (variables, notes) = (Tarv.Game.Variables, Tarv.Game.Logs);
        return variables.GetBool(GameVariables.CameDown) ? []
            : variables.GetBool(GameVariables.Won("level1")) ? north
            : variables.GetBool(GameVariables.RiverFell) ? ferry
            : notes.KnowsText((int)LogTextID.RiverHigh) ? inn
            : notes.KnowsText((int)LogTextID.Stamp) ? ferry
            : north;
    }
}
