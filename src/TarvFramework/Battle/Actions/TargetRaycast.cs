using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where the ray that aims an ability or item starts: at its user, or at a point on the screen.</summary>
public enum TargetRayOrigin { User = 0, Screen = 1 }

/// <summary>Lets the user of an ability or item aim at the point that a ray hits, instead of at a combatant.</summary>
public class TargetRaycast : BaseData
{
    /// <summary>
    /// Whether the ability or item is aimed at a point in the scene. Has an effect only if its
    /// <see cref="TargetSettings.targetRange"/> is "None".
    /// </summary>
    public bool active;

    /// <summary>How far the ray reaches, in units. If the ray hits nothing, the action is aimed at the end of the ray.</summary>
    public float distance = 100;
    public Layers layerMask = Layers.All;

    /// <summary>Whether the ray passes through the body of the action's user.</summary>
    public bool ignoreUser;
    public TargetRayOrigin rayOrigin;

    /// <summary>The path of the user's child object at which the ray starts, for example "Body/Hand"; empty for the user itself.</summary>
    public string pathToChild = "";

    /// <summary>
    /// Moves the start of the ray. If the ray starts at the action's user, this is in units along the world's
    /// axes. If it starts at the screen, this is in pixels.
    /// </summary>
    public Vector3 offset;

    /// <summary>
    /// The direction of a ray that starts at the action's user, as seen by the user: (0, 0, 1) is straight ahead. Not used
    /// if <see cref="mouseTouch"/> allows clicks or touches.
    /// </summary>
    public Vector3 rayDirection = new(0, 0, 1);

    /// <summary>Whether the player can't walk while aiming.</summary>
    public bool blockPlayerControl;

    /// <summary>Whether the player can't move the camera while aiming.</summary>
    public bool blockCameraControl;

    /// <summary>Whether the action's user turns towards the point at which the player is aiming.</summary>
    public bool rotateToRaycast;

    /// <summary>
    /// Whether the ray aims at one of the possible targets when the player doesn't choose the point himself, for example
    /// when an AI uses the ability. Otherwise the ray goes through the middle of the screen or the mouse pointer. Has no
    /// effect if the ray follows <see cref="rayDirection"/>.
    /// </summary>
    public bool autoTarget = true;

    /// <summary>
    /// The path of the target's child object at which the ray aims, for example "Body/Head"; empty for the target itself.
    /// </summary>
    public string pathToTarget = "";
    public Vector3 targetOffset;

    /// <summary>
    /// Whether a ray that is aimed automatically goes through the mouse pointer, instead of the middle of the
    /// screen. Has no effect if the ray aims at a target.
    /// </summary>
    public bool useMousePosition;

    /// <summary>
    /// Whether only the leader of the player's group aims with the mouse pointer. All others then use the middle of the
    /// screen. Used only if <see cref="useMousePosition"/> is true.
    /// </summary>
    public bool mouseOnlyPlayer = true;

    /// <summary>The offset of the ray from the mouse pointer or the middle of the screen, in units of the GUI.</summary>
    public Vector3 screenOffset;

    /// <summary>
    /// The clicks or touches with which the player chooses the point to aim at. If none are allowed, the point is chosen automatically.
    /// </summary>
    public MouseTouchControl mouseTouch = new();
    public CursorChange cursorChange = new();

    /// <summary>Whether an object shows the point that the player is aiming at.</summary>
    public bool useRayCursor;

    /// <summary>
    /// The template of the object that shows where the player is aiming; used only if <see cref="useRayCursor"/> is true.
    /// </summary>
    public WorldObject? rayCursorPrefab;

    /// <summary>An offset for <see cref="rayCursorPrefab"/> that isn't used any more, but can still be in stored data.</summary>
    public Vector3 rayCursorOffset;

    /// <summary>
    /// Whether the player can also aim with keys: <see cref="cursorInput"/> moves the point, and the accept key confirms it. Used
    /// only if <see cref="mouseTouch"/> allows clicks or touches.
    /// </summary>
    public bool useInputKeys;

    /// <summary>How fast the keys move the point to aim at, in units per second; used only if <see cref="useInputKeys"/> is true.</summary>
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

    /// <summary>Whether the player has to choose the point to aim at.</summary>
    public bool NeedInteraction => active && mouseTouch.Active();

    #region Aiming by the player, for the action in the user's battle menu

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

    /// <summary>
    /// Ends the aiming. Call this exactly once for each call of <see cref="Start"/>. Doesn't remove the
    /// cursor objects: the battle menu destroys them itself.
    /// </summary>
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
        // If keys can also move the point, the point follows the mouse only while the mouse moves. A
        // resting mouse would pull it back immediately.
        else if ((!HasOwnMouse || menu.aimingCursor.IsAlive()) && (!useInputKeys || Tarv.Control.MouseMoved))
            Hover(user, menu, action);
    }

    /// <summary>
    /// Lets the player move the target point with keys. Returns whether the player has confirmed the point with the accept key.
    /// </summary>
    private bool UseKeys(Combatant user, ActiveBattleMenu menu, BaseAction action)
    {
        // Uses real time, since an open menu can stop the game's time.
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

    /// <summary>
    /// Returns the point in the world that the camera shows at a position on the screen. If nothing is there, the
    /// point is <see cref="distance"/> away from the camera.
    /// </summary>
    public Vector3 ScreenRayPoint(Vector3 screenPoint)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var ray = RaycastHelper.FromScreen(camera, new(screenPoint.X, screenPoint.Y));
        return RaycastHelper.Cast(ray.Origin, ray.Direction, out var hit, distance, layerMask) ? hit.Point : ray.At(distance);
    }

    /// <summary>
    /// Returns the point that the ray hits. If the ray hits nothing, returns its end. Null if <see cref="active"/>
    /// is false, or if the user or the camera is missing.
    /// </summary>
    /// <param name="target">The point to aim at: a position on the screen if the ray starts there, and a position in the world if it
    /// doesn't. Not used if the ray follows <see cref="rayDirection"/>.</param>
    public Vector3? GetRayPoint(WorldObject? user, Vector3 target)
    {
        if (!active || !user.IsAlive() || GetRay(user, target) is not { } ray)
            return null;
        var hit = RaycastHelper.RaycastAll(ray.Origin, ray.Direction, distance, layerMask)
            .Find(hit => !ignoreUser || !ComponentHelper.BelongTogether(hit.transform, user.Transform));
        return hit?.point ?? ray.At(distance);
    }

    private Ray? GetRay(WorldObject user, Vector3 target)
    {
        if (rayOrigin == TargetRayOrigin.Screen)
            return Camera.Main is { } camera ? RaycastHelper.FromScreen(camera, new(target.X + offset.X, target.Y + offset.Y)) : null;
        var origin = TransformHelper.GetChild(pathToChild, user.Transform)!.Position + offset;
        return new(origin, mouseTouch.Active() ? target - origin : user.Transform.DirectionToWorld(rayDirection));
    }

    /// <summary>
    /// Aims the action at the point of the scene that appears at a position on the screen, if that point is in range. A ray that
    /// starts at the user follows <see cref="rayDirection"/> instead.
    /// </summary>
    public void GetAutoPoint(WorldObject? user, Vector3 screenPoint, BaseAction action) => Accept(GetRayPoint(user, screenPoint), action);

    /// <summary>
    /// Chooses a point for the action without asking the player. This is the target's position if <see cref="autoTarget"/> is
    /// true. Otherwise it is the point under the mouse or in the centre of the screen, depending on
    /// <see cref="useMousePosition"/>. A point that is out of range is ignored.
    /// </summary>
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
            // A ray that starts at the user has to aim at a point in the world, instead of one on the screen.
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
