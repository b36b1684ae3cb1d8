using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Shows on the compass where the journey leads next. If the place is beside or behind the player,
/// its name stays at the nearer end of the compass.
/// </summary>
public class NextPlace : Script
{
    /// <summary>
    /// Maximum angle between the middle of the compass and the name of the place, in degrees. If the place is farther to the side, its name
    /// stays at this angle. Even the longest name must be fully visible there.
    /// </summary>
    public float end = 50;

    // For each stop of the journey, the objects to which the compass can point. The compass points to the
    // first of them that exists in the current scene.
    private static readonly (string Place, string Object)[] ferry = [(Places.Ferry, "South Gate"), (Places.Ferry, "Town Gate")],
        north = [(Places.Barrier, "Barrier"), (Places.NorthGate, "North Gate"), (Places.NorthGate, "Town Gate")];

    /// <summary>
    /// The name of the variable that says whether the player has won the first duel. Stored to avoid building it every frame.
    /// </summary>
    private static readonly string hasPassedGate = GameVariables.Won("level1");

    /// <summary>
    /// The angle from straight ahead beyond which a place counts as behind the player, in degrees. The compass then keeps pointing to the
    /// left or right as before, instead of jumping between the two sides.
    /// </summary>
    private const float MaxAngle = 165;

    // Names of the markers in the game's data.
    private const string Mark = "next place", Sign = "way to turn";

    private (string Place, string Object)[]? places;
    private WorldObject? goal;
    private string? turn;

    protected override void LateInFrame()
    {
        // While a saved game is being loaded, it sets its own compass markers. They must not be changed here.
        if (!Tarv.Initialized || !Tarv.Game.Running || Tarv.SaveGame.IsLoading)
        {
            places = null;
            return;
        }
        if (Find() is var next && next != places)
            Choose(places = next);
        if (!goal.IsAlive() || Camera.Main is not { } camera || Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        var way = goal.Transform.Position - player.Transform.Position;
        var ahead = camera.Transform.EulerAngles.Y;
        var aside = Maths.DeltaAngle(ahead, MathF.Atan2(way.X, way.Z) * Maths.ToDegrees);
        if (MathF.Abs(aside) > MaxAngle && turn is Places.ToTheLeft or Places.ToTheRight)
            aside = turn == Places.ToTheLeft ? -180 : 180;
        Show(aside < -end ? Places.ToTheLeft : aside > end ? Places.ToTheRight : Places.Ahead);
        Transform.Position = player.Transform.Position + Vector3.Transform(Vector3.UnitZ * 10, Maths.AngleAxis(ahead + Math.Clamp(aside, -end, end), Vector3.UnitY));
    }

    private void Show(string turn)
    {
        if (this.turn == turn)
            return;
        this.turn = turn;
        SetMarker(Sign, turn);
    }

    private void Choose((string Place, string Object)[] places)
    {
        (goal, turn) = (null, null);
        foreach (var (place, thing) in places)
            if ((goal = World.Current.Find(thing)).IsAlive())
            {
                SetMarker(Mark, place);
                return;
            }
        Tarv.Game.Scene.RemoveNavigationMarker(Mark);
        Tarv.Game.Scene.RemoveNavigationMarker(Sign);
    }

    /// <summary>Sets a marker that follows this object.</summary>
    private void SetMarker(string name, string type) =>
        Tarv.Game.Scene.SetNavigationMarker(name, new() { markerType = type, sceneName = Scenes.Active.Name, isFindObject = true, findObject = new() { name = WorldObject.Name } });

    private static (string Place, string Object)[] Find() =>
        Tarv.Game.Variables.GetBool(GameVariables.CameDown) ? [] : Tarv.Game.Variables.GetBool(hasPassedGate) ? north : ferry;
}
