using System.Numerics;
using Halden;

namespace TarvFramework;

public enum TargetRayOrigin { User = 0, Screen = 1 }

/// <summary>Aims at a point instead of a combatant: by a ray from the user, or from the screen through the camera.</summary>
public class TargetRaycast : BaseData
{
    /// <summary>The user aims at a point, which a ray finds.</summary>
    public bool active;

    /// <summary>How far the ray reaches, in units. Where it hits nothing its end is the point.</summary>
    public float distance = 100;
    public Layers layerMask = Layers.All;

    /// <summary>The ray passes through the user's own body.</summary>
    public bool ignoreUser;
    public TargetRayOrigin rayOrigin;

    /// <summary>The path of a child of the user, like "Body/Hand", from which the ray starts.</summary>
    public string pathToChild = "";

    /// <summary>How far from its origin the ray starts: in units from the user, or in pixels on the screen.</summary>
    public Vector3 offset;

    /// <summary>Where the ray goes, as the user sees it: (0, 0, 1) is straight ahead. Clicks and touches choose the point themselves.</summary>
    public Vector3 rayDirection = new(0, 0, 1);

    // While the player aims.

    /// <summary>The player can't walk about while he aims.</summary>
    public bool blockPlayerControl;

    /// <summary>The player can't move the camera while he aims.</summary>
    public bool blockCameraControl;

    /// <summary>The user turns to the point at which he aims.</summary>
    public bool rotateToRaycast;

    /// <summary>When the player doesn't choose, the ray goes towards a combatant.</summary>
    public bool autoTarget = true;

    /// <summary>The path of a child of that combatant, like "Body/Head", at which the ray aims.</summary>
    public string pathToTarget = "";
    public Vector3 targetOffset;

    /// <summary>Without a combatant to aim at, the ray goes to where the mouse points, not to the screen's middle.</summary>
    public bool useMousePosition;

    /// <summary>Only the leader of the player's group aims with the mouse; only with <see cref="useMousePosition"/>.</summary>
    public bool mouseOnlyPlayer = true;

    /// <summary>How far from the mouse, or from the screen's middle, the ray goes, in units of the GUI.</summary>
    public Vector3 screenOffset;

    /// <summary>The clicks or touches with which the player chooses the point.</summary>
    public MouseTouchControl mouseTouch = new();
    public CursorChange cursorChange = new();

    /// <summary>An object shows the point at which the player aims.</summary>
    public bool useRayCursor;

    /// <summary>The template that shows the point at which the player aims; only with <see cref="useRayCursor"/>.</summary>
    public WorldObject? rayCursorPrefab;

    /// <summary>Does nothing, and is only kept for stored data: the object stands at the point itself.</summary>
    public Vector3 rayCursorOffset;

    /// <summary>Keys move the point, and the accept key chooses it.</summary>
    public bool useInputKeys;

    /// <summary>How fast keys move the point, in units a second.</summary>
    public float inputCursorSpeed = 3;
    public CursorInput? cursorInput;
    public bool useUserHighlight;
    public HighlightSceneObjectSetting? userHighlight;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.TryRead("cursorTexture", out Texture texture))
            return;
        cursorChange.texture = texture;
        if (data.TryRead("cursorHotSpot", out float[]? hotSpot))
            cursorChange.hotSpot = ArrayHelper.GetVector2(hotSpot);
        cursorChange.cursorMode = data.Get("cursorMode", cursorChange.cursorMode);
    }

    /// <summary>The player chooses the point.</summary>
    public bool NeedInteraction => active && mouseTouch.Active();

    #region While the player aims, for the action that the user's battle menu holds

    private bool HasOwnMouse => cursorChange.texture.IsAlive();

    public void Start(Combatant user)
    {
        Block(1);
        if (HasOwnMouse)
            Tarv.Control.Cursor.ShowCustomCursor(cursorChange);
        if (!user.SpawnedObject.IsAlive() || user.BattleMenu is not { RayAction: { } action } menu)
            return;
        var place = user.SpawnedObject.Transform.Position;
        action.rayPoint = place;
        if (useUserHighlight)
            userHighlight?.Highlight(user.SpawnedObject, ref menu.aimingUserCursor);
        if (!useRayCursor || !rayCursorPrefab.IsAlive())
            return;
        if (!menu.aimingCursor.IsAlive())
            menu.aimingCursor = HaldenWrapper.Instantiate(rayCursorPrefab);
        menu.aimingCursor.Active = true;
        menu.aimingCursor.Transform.Position = place + offset;
    }

    private void Block(int add)
    {
        if (blockPlayerControl)
            Tarv.Control.SetBlockPlayer(add);
        if (blockCameraControl)
            Tarv.Control.SetBlockCamera(add);
    }

    /// <summary>Each start needs its stop. The menu destroys the cursor objects, which are its own.</summary>
    public void Stop(Combatant user)
    {
        Block(-1);
        if (HasOwnMouse)
            Tarv.Control.Cursor.RemoveCustomCursor(cursorChange);
        else
            Tarv.Control.Cursor.RemoveTargetSelection();
        WorldObject? none = null;
        if (useUserHighlight)
            userHighlight?.StopHighlight(user.SpawnedObject, ref none);
    }

    public void Tick(Combatant user)
    {
        if (!user.SpawnedObject.IsAlive() || user.BattleMenu is not { RayAction: { } action } menu)
            return;
        if (useInputKeys && UseKeys(user, menu, action) || !mouseTouch.Active())
            return;
        if (mouseTouch.Interacted(out var clicked))
        {
            if (FindPoint(user, clicked) is not { } point)
                return;
            Look(user, point);
            if (action.InRange(point))
                menu.SetRayPoint(point);
        }
        // A mouse that rests must not take the mark away from the keys.
        else if ((!HasOwnMouse || menu.aimingCursor.IsAlive()) && (!useInputKeys || Tarv.Control.MouseMoved))
            Hover(user, menu, action);
    }

    /// <summary>Moves the point from where it is. True when the player has chosen it.</summary>
    private bool UseKeys(Combatant user, ActiveBattleMenu menu, BaseAction action)
    {
        // In real time, since a menu can stop the game's.
        var way = (cursorInput?.GetInput(Tarv.GameSettings.horizontalPlane) ?? Vector3.Zero) * inputCursorSpeed * Tarv.Core.GUITimeDelta;
        if (way != Vector3.Zero && Camera.Main is { } camera && FindPoint(user, camera.WorldToScreen(action.rayPoint + way)) is { } point)
        {
            if (action.InRange(point))
                MoveTo(menu, action.rayPoint = point);
            Look(user, point);
        }
        if (!Tarv.InputKeys.Get(Tarv.GameControls.menuControls.acceptKeyID).GetButton() || !action.InRange(action.rayPoint))
            return false;
        menu.SetRayPoint(action.rayPoint);
        return true;
    }

    private void Hover(Combatant user, ActiveBattleMenu menu, BaseAction action)
    {
        if (FindPoint(user, VectorHelper.GUIToScreen(new(Tarv.Control.MousePosition, 0))) is not { } point)
            return;
        var isInRange = action.InRange(point);
        if (isInRange)
            MoveTo(menu, point);
        var cursor = Tarv.Control.Cursor;
        if (!HasOwnMouse && !cursor.ShowTargetOverBox(user, action.Shortcut))
            _ = isInRange ? cursor.ShowTargetValid(TargetSettings.Get(action)) : cursor.ShowTargetInvalid(TargetSettings.Get(action));
        Look(user, point);
    }

    private static void MoveTo(ActiveBattleMenu menu, Vector3 point) => menu.aimingCursor.Alive()?.Transform.Position = point;

    private void Look(Combatant user, Vector3 point)
    {
        if (rotateToRaycast)
            user.LookAt(point);
    }

    private Vector3? FindPoint(Combatant user, Vector3 screenPoint) =>
        GetRayPoint(user.SpawnedObject, rayOrigin == TargetRayOrigin.User ? ScreenRayPoint(screenPoint) : screenPoint);

    #endregion

    /// <summary>What the camera sees at a place of the screen.</summary>
    public Vector3 ScreenRayPoint(Vector3 screenPoint)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var ray = RaycastHelper.FromScreen(camera, new(screenPoint.X, screenPoint.Y));
        return RaycastHelper.Cast(ray.Origin, ray.Direction, out var hit, distance, layerMask) ? hit.Point : ray.At(distance);
    }

    /// <summary>None without a user or camera to aim from.</summary>
    /// <param name="target">A point in the world or, for a ray from the screen, on the screen.</param>
    public Vector3? GetRayPoint(WorldObject? user, Vector3 target)
    {
        if (!active || !user.IsAlive() || GetRay(user, target) is not { } ray)
            return null;
        var root = user.Transform.Root;
        var hit = RaycastHelper.RaycastAll(ray.Origin, ray.Direction, distance, layerMask).Find(hit => !ignoreUser || hit.transform.Alive()?.Root != root);
        return hit?.point ?? ray.At(distance);
    }

    private Ray? GetRay(WorldObject user, Vector3 target)
    {
        if (rayOrigin == TargetRayOrigin.Screen)
            return Camera.Main is { } camera ? RaycastHelper.FromScreen(camera, new(target.X + offset.X, target.Y + offset.Y)) : null;
        var origin = TransformHelper.GetChild(pathToChild, user.Transform)!.Position + offset;
        return new(origin, mouseTouch.Active() ? target - origin : user.Transform.DirectionToWorld(rayDirection));
    }

    /// <summary>Aims through a place of the screen; out of reach the action keeps its point.</summary>
    public void GetAutoPoint(WorldObject? user, Vector3 screenPoint, BaseAction action) => Accept(GetRayPoint(user, screenPoint), action);

    /// <summary>Aims at an object, or else through the mouse or the screen's centre.</summary>
    public void GetAIPoint(Combatant user, WorldObject? target, BaseAction action)
    {
        Vector3 point;
        if (autoTarget && target.IsAlive())
        {
            point = TransformHelper.GetChild(pathToTarget, target.Transform)!.Position + targetOffset;
            if (rayOrigin == TargetRayOrigin.Screen && Camera.Main is { } camera)
                point = camera.WorldToScreen(point);
        }
        else
        {
            var isMouse = useMousePosition && (!mouseOnlyPlayer || user == Tarv.Game.ActiveGroup.Leader);
            var place = isMouse ? new(Tarv.Control.MousePosition, 0) : Tarv.GameSettings.GetScreenCenter();
            point = VectorHelper.GUIToScreen(place + screenOffset);
            // A ray from the user needs a point in the world.
            if (rayOrigin == TargetRayOrigin.User)
                point = ScreenRayPoint(point);
        }
        Accept(GetRayPoint(user.SpawnedObject, point), action);
    }

    private static void Accept(Vector3? point, BaseAction action)
    {
        if (point is { } reached && action.InRange(reached))
            (action.rayTargetSet, action.rayPoint) = (true, reached);
    }
}
