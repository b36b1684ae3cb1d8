using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Handles all clicks on people and things. Also shows what the player can talk to or use: the name of the nearest person appears, and the
/// pointer changes over everything that reacts.
/// </summary>
public class Addressee : Script
{
    public CanvasText? text;
    public CanvasBranch? branch;

    /// <summary>The mouse pointer over people and things that react to a click.</summary>
    public CursorChange pointer = new();

    /// <summary>Maximum distance at which a person's name is shown, in metres.</summary>
    public float reads = 9;

    /// <summary>
    /// How far beside a person or thing a click can be and still select it. <c>ClickDistance</c> is in metres, and
    /// <c>ClickDistanceShare</c> is a share of the distance from the camera. The greater of the two distances counts.
    /// </summary>
    private const float ClickDistance = 0.15f, ClickDistanceShare = 0.015f;

    /// <summary>
    /// How far in front of a person or thing an object must be to hide them from clicks, in metres. The ground just before their feet
    /// mustn't hide them.
    /// </summary>
    private const float MinCoverDistance = 1.8f;

    /// <summary>
    /// <see cref="NameHeight"/>: how far above a person's head the name appears, in metres. <see cref="NameMargin"/>: how much
    /// wider than the name its background is, in canvas units.
    /// </summary>
    private const float NameHeight = 0.15f, NameMargin = 30;

    private readonly List<Answering> all = [];

    /// <param name="Name">The name that is shown above a person; empty for things.</param>
    private readonly record struct Answering(BaseInteraction Thing, Collider Body, string Name);

    /// <summary>The person whose name is shown; null for none.</summary>
    private BaseInteraction? named;

    private Held? changedPointer;
    private bool wasFree;

    protected override void LateInFrame()
    {
        var isFree = Journey.IsPlayerFree;
        // Looks for people and things again, since some may have appeared or disappeared during a conversation or a fight.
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

    /// <summary>
    /// Returns whether the player can talk to the person or use the thing now. False for people who have faded near the camera, which puts
    /// them on the layer <see cref="Wanderer.BorderLayer"/>.
    /// </summary>
    private static bool Answers(BaseInteraction thing, WorldObject player) =>
        thing.IsAlive() && thing.IsActiveAndEnabled && thing.WorldObject.Layer != Wanderer.BorderLayer && thing.CanInteract(EventStartType.Interact, player);

    /// <summary>Returns the person the player can talk to now by pressing a key, or null.</summary>
    internal static Transform? FindHost() =>
        Journey.IsPlayerFree && Tarv.Control.InteractionController.Alive()?.GetFirstAvailable(InteractionType.Any, "") is { } thing
            && thing.WorldObject.Get<StateAnimator>().IsAlive() ? thing.Transform : null;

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
            var above = camera.WorldToScreen(box.Center with { Y = box.Max.Y + NameHeight });
            if (above.Z > 0 && above.X > 0 && above.X < Display.Width && Answers(one.Thing, player))
                (nearest, place, way) = (one, above, far);
        }
        branch.Opacity = Maths.MoveTowards(branch.Opacity, nearest.Name != null ? 1 : 0, Clock.Delta * 5);
        named = nearest.Thing;
        if (nearest.Name == null)
            return;
        var layout = WorldObject.Get<RectLayout>()!;
        layout.AnchoredPosition = new Vector2(place.X, place.Y) / Transform.WorldScale.X;
        if (text.Text == nearest.Name)
            return;
        text.Text = nearest.Name;
        layout.SizeDelta = layout.SizeDelta with { X = text.PreferredSize.X + NameMargin };
    }

    private void Point(Camera camera, WorldObject player)
    {
        var isOver = Find(Input.MousePosition, camera, player) != null;
        (changedPointer ??= new(on =>
        {
            if (on)
                Tarv.MenuSettings.cursorSettings.ShowCustomCursor(pointer);
            else
                Tarv.MenuSettings.cursorSettings.RemoveCustomCursor(pointer);
        }, this)).Set(isOver);
        if (Input.UsesFinger)
        {
            // A finger that stays down may be turning the view.
            if (player.Get<OneFinger>().Alive()?.Tap is { } tap)
                Find(tap, camera, player)?.Interact();
            return;
        }
        // Input.Fingers includes the mouse.
        var fingers = Input.Fingers;
        for (var i = 0; i < fingers.Count; i++)
            if (fingers[i].Phase == FingerPhase.Began)
                Find(fingers[i].Position, camera, player)?.Interact();
    }

    /// <summary>Returns the person or thing that a click on a point means: one at this point, just beside it, or with its name there.</summary>
    private BaseInteraction? Find(Vector2 point, Camera camera, WorldObject player)
    {
        var onBoxes = VectorHelper.ScreenToGUI(new(point, 0));
        if (EventSystem.Under(point).IsAlive() || Tarv.GUI.CheckCursorOver(new(onBoxes.X, onBoxes.Y)))
            return null;
        if (named.IsAlive() && WorldObject.Get<RectLayout>()!.ContainsScreenPoint(point))
            return named;
        var ray = camera.ScreenPointToRay(point);
        var isHit = RaycastHelper.Cast(ray.Origin, ray.Direction, out var hit, 100, ~(1 << player.Layer | 1 << Wanderer.BorderLayer | 1 << Wanderer.FadedLayer));
        var (found, least) = (default(BaseInteraction?), float.PositiveInfinity);
        foreach (var (thing, body, _) in all)
        {
            if (!thing.IsAlive() || !body.IsAlive())
                continue;
            if (isHit && hit.Transform == thing.Transform)
                return Answers(thing, player) ? thing : null;
            var box = body.Bounds;
            var ahead = Vector3.Dot(box.Center - ray.Origin, ray.Direction);
            // The player can't mean somebody who is hidden behind another object.
            if (ahead <= 0 || isHit && Vector3.Distance(ray.Origin, hit.Point) < ahead - MinCoverDistance)
                continue;
            var margin = MathF.Max(ClickDistance, ahead * ClickDistanceShare);
            var way = Vector3.Distance(box.ClosestPoint(ray.Origin + ray.Direction * ahead), ray.Origin + ray.Direction * ahead);
            if (way < MathF.Min(margin, least) && Answers(thing, player))
                (found, least) = (thing, way);
        }
        return found;
    }
}
