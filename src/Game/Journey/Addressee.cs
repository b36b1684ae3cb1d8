using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Shows who and what answers where one walks: the nearest one's name stands above him, the pointer changes over each of them,
/// and a click right beside somebody means him.
/// </summary>
public class Addressee : Script
{
    public CanvasText? text;
    public CanvasBranch? branch;

    /// <summary>The pointer's picture over whoever answers.</summary>
    public CursorChange pointer = new();

    /// <summary>Metres from which on a name can be read.</summary>
    public float reads = 9;

    /// <summary>Metres beside somebody where a click still means him; from afar it is a share of the way. Further out it means the road.</summary>
    private const float Beside = 0.15f, BesideFromAfar = 0.015f;

    /// <summary>
    /// How far behind the surface that a click meets somebody can stand and still be meant, in metres. The stone figure's shelter is one solid
    /// block to a click.
    /// </summary>
    private const float Sheltered = 1.4f;

    /// <summary>Metres between a head and its name, and how much wider than the name its strip of ink is.</summary>
    private const float Above = 0.15f, Margin = 30;

    private readonly List<Answering> all = [];

    /// <param name="Name">As his talk calls him; things have none.</param>
    private readonly record struct Answering(BaseInteraction Thing, Collider Body, string Name);

    private Held? changedPointer;
    private bool wasFree;

    protected override void LateInFrame()
    {
        var isFree = Rest.IsFree;
        // Talks and fights may have brought others, or taken some away.
        if (isFree && !wasFree)
            LookRound();
        wasFree = isFree;
        if (Camera.Main is not { } camera || Tarv.Game.GetPlayer().Alive() is not { } player)
            isFree = false;
        else if (isFree)
        {
            ShowName(camera, player);
            Point(camera, player);
        }
        if (isFree)
            return;
        branch.Alive()?.Opacity = 0;
        changedPointer?.GiveBack();
    }

    private void LookRound()
    {
        all.Clear();
        foreach (var thing in Tarv.Game.Interactions.GetAll())
            if (thing.IsAlive() && thing.startType == EventStartType.Interact && thing.WorldObject.Get<Collider>() is { } body)
                all.Add(new(thing, body, GetName(thing)));
    }

    /// <summary>People who have faded near the camera are on the layer of unseen things.</summary>
    private static bool Answers(BaseInteraction thing, WorldObject player) =>
        thing.IsAlive() && thing.IsActiveAndEnabled && thing.WorldObject.Layer != Wanderer.Borders && thing.CanInteract(EventStartType.Interact, player);

    private static string GetName(BaseInteraction thing)
    {
        var talk = new GameEvent();
        (thing as EventInteraction).Alive()?.eventAsset.Alive()?.Fill(talk);
        return talk.actor is [{ actorName: { Length: > 0 } name }, ..] ? name.Spoken() : "";
    }

    private void ShowName(Camera camera, WorldObject player)
    {
        if (!text.IsAlive() || !branch.IsAlive())
            return;
        var (nearest, place, way) = (default(Answering), Vector3.Zero, reads);
        foreach (var one in all)
        {
            if (one.Name == "" || !one.Thing.IsAlive() || Vector3.Distance(one.Thing.Transform.Position, player.Transform.Position) is var far && far >= way)
                continue;
            var box = one.Body.Bounds;
            var above = camera.WorldToScreen(box.Center with { Y = box.Max.Y + Above });
            if (above.Z > 0 && above.X > 0 && above.X < Display.Width && Answers(one.Thing, player))
                (nearest, place, way) = (one, above, far);
        }
        branch.Opacity = Maths.MoveTowards(branch.Opacity, nearest.Name != null ? 1 : 0, Clock.Delta * 5);
        if (nearest.Name == null)
            return;
        var layout = WorldObject.Get<RectLayout>()!;
        layout.AnchoredPosition = new Vector2(place.X, place.Y) / Transform.WorldScale.X;
        if (text.Text == nearest.Name)
            return;
        text.Text = nearest.Name;
        layout.SizeDelta = layout.SizeDelta with { X = text.PreferredSize.X + Margin };
    }

    private void Point(Camera camera, WorldObject player)
    {
        var isOver = Find(Input.MousePosition, camera, player, out _) != null;
        (changedPointer ??= new(on =>
        {
            if (on)
                Tarv.MenuSettings.cursorSettings.ShowCustomCursor(pointer);
            else
                Tarv.MenuSettings.cursorSettings.RemoveCustomCursor(pointer);
        }, this)).Set(isOver);
        // The mouse is one of them.
        var fingers = Input.Fingers;
        for (var i = 0; i < fingers.Count; i++)
            if (fingers[i].Phase == FingerPhase.Began)
                Click(fingers[i].Position, camera, player);
    }

    /// <summary>The framework itself hears a click that meets somebody.</summary>
    private void Click(Vector2 point, Camera camera, WorldObject player)
    {
        if (Find(point, camera, player, out var isMet) is { } meant && !isMet)
            meant.TouchInteract();
    }

    /// <param name="isMet">The point lies on him, not beside him.</param>
    private BaseInteraction? Find(Vector2 point, Camera camera, WorldObject player, out bool isMet)
    {
        isMet = false;
        var onBoxes = VectorHelper.ScreenToGUI(new(point, 0));
        if (EventSystem.Under(point).IsAlive() || Tarv.GUI.CheckCursorOver(new(onBoxes.X, onBoxes.Y)))
            return null;
        var ray = camera.ScreenPointToRay(point);
        var isHit = RaycastHelper.Cast(ray.Origin, ray.Direction, out var hit, 100, ~(1 << player.Layer | 1 << Wanderer.Borders));
        var (found, least) = (default(BaseInteraction?), float.PositiveInfinity);
        foreach (var (thing, body, _) in all)
        {
            if (!thing.IsAlive() || !body.IsAlive())
                continue;
            if (isHit && hit.Transform == thing.Transform)
            {
                isMet = true;
                return Answers(thing, player) ? thing : null;
            }
            var box = body.Bounds;
            var ahead = Vector3.Dot(box.Center - ray.Origin, ray.Direction);
            // Who stands behind something can't be meant.
            if (ahead <= 0 || isHit && Vector3.Distance(ray.Origin, hit.Point) < ahead - Sheltered)
                continue;
            var margin = MathF.Max(Beside, ahead * BesideFromAfar);
            var way = Vector3.Distance(box.ClosestPoint(ray.Origin + ray.Direction * ahead), ray.Origin + ray.Direction * ahead);
            if (way < MathF.Min(margin, least) && Answers(thing, player))
                (found, least) = (thing, way);
        }
        return found;
    }
}
