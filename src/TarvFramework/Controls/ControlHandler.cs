using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Hears how much a block has been raised or lowered.</summary>
public delegate void ControlBlockChanged(int change);

public delegate void SceneChangeInfoNotify(bool inOldScene, bool beforeFade, SceneLoadType loadType);

/// <summary>
/// Decides whether the player may act. Whoever takes control away raises a block, and lowers it again by the same amount.
/// </summary>
public class ControlHandler
{
    private static readonly PerWorld<ControlHandler> instance = new();

    // Registered first, since what it sets up already asks for it.
    private ControlHandler() => instance.Value = this;

    public static ControlHandler Instance => instance.Value ?? new ControlHandler();

    public event ControlBlockChanged BlockPlayerChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event ControlBlockChanged BlockCameraChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>True: a scene change has begun.</summary>
    public event NotifyBool SceneChange { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event PlayerObjectChanged PlayerChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event SceneChangeInfoNotify SceneChangeInfo { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    // Each takes a signed amount.

    public void SetBlockPlayer(int add, bool notify) => throw new NotImplementedException();

    public void SetBlockCamera(int add, bool notify) => throw new NotImplementedException();

    /// <summary>Player and camera.</summary>
    public void SetBlockControl(int add, bool notify) => throw new NotImplementedException();

    public void SetChangingScene(int add) => throw new NotImplementedException();

    public void SetMenuBlock(int add) => throw new NotImplementedException();

    public void SetShopBlock(int add) => throw new NotImplementedException();

    public void SetEventBlock(int add) => throw new NotImplementedException();

    public void SetBlockMoveAI(int add) => throw new NotImplementedException();

    public void SetBlockControlMaps(int add) => throw new NotImplementedException();

    public void SetInBattle(int add) => throw new NotImplementedException();

    public void ClearInBattle() => throw new NotImplementedException();

    public bool Blocked => throw new NotImplementedException();

    public bool CameraBlocked => throw new NotImplementedException();

    /// <summary>No menu screen opens by its key.</summary>
    public bool MenuBlocked => throw new NotImplementedException();

    public bool CanInteract => throw new NotImplementedException();

    public bool ChangingScene => throw new NotImplementedException();

    public bool InMenu => throw new NotImplementedException();

    public bool InShop => throw new NotImplementedException();

    public bool InEvent => throw new NotImplementedException();

    public bool MoveAIBlocked => throw new NotImplementedException();

    public bool ControlMapsBlocked => throw new NotImplementedException();

    public bool InBattle => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void RestoreControl() => throw new NotImplementedException();

    public void AddPlayerControl(Component? component) => throw new NotImplementedException();

    public void RemovePlayerControl(Component? component) => throw new NotImplementedException();

    public void AddCameraControl(Component? component) => throw new NotImplementedException();

    public void RemoveCameraControl(Component? component) => throw new NotImplementedException();

    public void EnablePlayerControls(bool enable) => throw new NotImplementedException();

    public void EnableCameraControls(bool enable) => throw new NotImplementedException();

    public WorldObject? ControlledPlayer { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void ResetControlledPlayer() => throw new NotImplementedException();

    /// <summary>What the camera follows instead of the player.</summary>
    public WorldObject? CameraControlTarget => throw new NotImplementedException();

    public bool SetCameraControlTarget(WorldObject? target, CameraControlTargetTransition? transition) => throw new NotImplementedException();

    public void ResetCameraControlTarget(CameraControlTargetTransition? transition) => throw new NotImplementedException();

    public bool IsCameraTargetTransition() => throw new NotImplementedException();

    public void SwitchMember(int change, bool player, bool onlyBattle, bool notDead) => throw new NotImplementedException();

    public void SwitchBattleMenu(int change, bool player, bool onlyBattle, bool notDead) => throw new NotImplementedException();

    public InteractionController? InteractionController { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool CheckInteractions(WorldObject? player) => throw new NotImplementedException();

    public bool InteractionsAvailable(InteractionType type, string customType) => throw new NotImplementedException();

    public TouchControl Touch { get; } = new();

    public void UpdateMousePosition() => throw new NotImplementedException();

    /// <summary>In the coordinates of the GUI.</summary>
    public Vector2 MousePosition => throw new NotImplementedException();

    public bool MouseMoved => throw new NotImplementedException();

    public CursorSettings Cursor => Tarv.MenuSettings.cursorSettings;

    public void FireSceneChangeInfo(bool inOldScene, bool beforeFade, SceneLoadType loadType) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();
}
