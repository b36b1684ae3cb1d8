using System;
using System.Collections.Generic;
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

    // Each holds as long as it is above 0.
    private int blockPlayer;
    private int blockCamera;
    private int blockMoveAI;
    private int blockControlMaps;
    private int changingScene;
    private int eventBlock;
    private int menuBlock;
    private int shopBlock;
    private int inBattle;

    // Components that are on only while the player may act, and while the camera is free.
    private readonly List<Component> playerControls = [];
    private readonly List<Component> cameraControls = [];

    // Registered first, since what it sets up already asks for it.
    private ControlHandler() => instance.Value = this;

    public static ControlHandler Instance => instance.Value ?? new ControlHandler();

    public event ControlBlockChanged? BlockPlayerChanged;

    public event ControlBlockChanged? BlockCameraChanged;

    /// <summary>True: a scene change has begun.</summary>
    public event NotifyBool? SceneChange;

    public event PlayerObjectChanged? PlayerChanged;

    public event SceneChangeInfoNotify? SceneChangeInfo;

    #region Blocks. Each takes a signed amount.

    public void SetBlockPlayer(int add, bool notify)
    {
        var change = Count(ref blockPlayer, add);
        EnablePlayerControls(true);
        if (notify)
            BlockPlayerChanged.Tell(change, static (changed, change) => changed(change));
    }

    public void SetBlockCamera(int add, bool notify)
    {
        var change = Count(ref blockCamera, add);
        EnableCameraControls(true);
        if (notify)
            BlockCameraChanged.Tell(change, static (changed, change) => changed(change));
    }

    /// <summary>Player and camera.</summary>
    public void SetBlockControl(int add, bool notify)
    {
        SetBlockPlayer(add, notify);
        SetBlockCamera(add, notify);
    }

    public void SetChangingScene(int add)
    {
        BlockAll(ref changingScene, add);
        SceneChange.Tell(ChangingScene, static (changed, isChanging) => changed(isChanging));
    }

    public void SetMenuBlock(int add) => BlockAll(ref menuBlock, add);

    public void SetShopBlock(int add) => BlockAll(ref shopBlock, add);

    private void BlockAll(ref int counter, int add)
    {
        var change = Count(ref counter, add);
        EnablePlayerControls(true);
        EnableCameraControls(true);
        BlockPlayerChanged.Tell(change, static (changed, change) => changed(change));
        BlockCameraChanged.Tell(change, static (changed, change) => changed(change));
    }

    public void SetEventBlock(int add) => Count(ref eventBlock, add);

    public void SetBlockMoveAI(int add) => Count(ref blockMoveAI, add);

    public void SetBlockControlMaps(int add) => Count(ref blockControlMaps, add);

    /// <summary>Answers how much it has really changed: nobody can give back what isn't taken.</summary>
    private static int Count(ref int counter, int add)
    {
        var old = counter;
        counter = Math.Max(0, counter + add);
        return counter - old;
    }

    /// <summary>Leaving the last battle clears it.</summary>
    public void SetInBattle(int add)
    {
        if (IsGroupOnlyInBattle && add > 0 && inBattle == 0)
            Tarv.Game.ActiveGroup.SpawnGroup(onlyBattle: true, onlyNonCreated: false);
        inBattle += add;
        if (inBattle >= 1)
            return;
        Tarv.Battle.ClearBattle();
        ClearInBattle();
    }

    public void ClearInBattle()
    {
        inBattle = 0;
        if (IsGroupOnlyInBattle)
            Tarv.Game.ActiveGroup.DestroySpawnedGroup();
    }

    private static bool IsGroupOnlyInBattle => Tarv.Battle.IsRealTime && Tarv.GameSettings.onlyInBattleArea;

    public bool Blocked => blockPlayer + changingScene + menuBlock + shopBlock > 0;

    public bool CameraBlocked => blockCamera + changingScene + menuBlock + shopBlock > 0;

    /// <summary>No menu screen opens by its key.</summary>
    public bool MenuBlocked => blockPlayer + changingScene + eventBlock > 0;

    public bool CanInteract => blockPlayer + eventBlock + menuBlock + shopBlock == 0;

    public bool ChangingScene => changingScene > 0;

    public bool InMenu => menuBlock > 0;

    public bool InShop => shopBlock > 0;

    public bool InEvent => eventBlock > 0;

    public bool MoveAIBlocked => blockMoveAI > 0;

    public bool ControlMapsBlocked => blockControlMaps > 0;

    public bool InBattle => inBattle > 0;

    public void Clear()
    {
        interactionController = null;
        playerControls.Clear();
        (inBattle, blockMoveAI, blockControlMaps) = (0, 0, 0);
        ControlledPlayer = null;
        CameraControlTarget = null;
        RestoreControl();
    }

    /// <summary>Gives control back, whoever has taken it.</summary>
    public void RestoreControl()
    {
        var (player, camera) = (blockPlayer, blockCamera);
        (blockPlayer, blockCamera, changingScene, eventBlock, menuBlock, shopBlock) = (0, 0, 0, 0, 0, 0);
        EnablePlayerControls(true);
        EnableCameraControls(true);
        if (!World.Current.IsPlaying)
            return;
        BlockPlayerChanged.Tell(-player, static (changed, change) => changed(change));
        BlockCameraChanged.Tell(-camera, static (changed, change) => changed(change));
    }

    #endregion

    #region Components that control

    public void AddPlayerControl(Component? component) => Add(playerControls, component, !Blocked);

    public void RemovePlayerControl(Component? component) => playerControls.Remove(component!);

    public void AddCameraControl(Component? component) => Add(cameraControls, component, !CameraBlocked);

    public void RemoveCameraControl(Component? component) => cameraControls.Remove(component!);

    private static void Add(List<Component> controls, Component? component, bool enable)
    {
        if (!component.IsAlive() || controls.Contains(component))
            return;
        controls.Add(component);
        component.Enabled = enable;
    }

    /// <summary>They stay off while anything blocks them.</summary>
    public void EnablePlayerControls(bool enable) => Enable(playerControls, enable && !Blocked);

    public void EnableCameraControls(bool enable) => Enable(cameraControls, enable && !CameraBlocked);

    private static void Enable(List<Component> controls, bool enable)
    {
        controls.RemoveAll(static component => !component.IsAlive());
        foreach (var component in controls)
        {
            // Who is switched off while he runs would go on running.
            if (!enable && component.WorldObject.Get<CharacterMover>() is { Enabled: true } mover)
                mover.Move(Vector3.Zero);
            component.Enabled = enable;
        }
    }

    /// <summary>The object that the player moves; it gets the components for it.</summary>
    public WorldObject? ControlledPlayer
    {
        get;
        set
        {
            if (value == field)
                return;
            var old = field;
            Tarv.GameControls.RemovePlayerComponents(old);
            field = value;
            Tarv.GameControls.AddPlayerComponents(value);
            PlayerChanged.Tell((value, old), static (changed, who) => changed(who.value, who.old));
        }
    }

    public void ResetControlledPlayer() => ControlledPlayer = Tarv.Game.ActiveGroup.Leader?.SpawnedObject;

    /// <summary>What the camera follows instead of the player.</summary>
    public WorldObject? CameraControlTarget { get; private set; }

    /// <summary>Answers whether it is another one.</summary>
    public bool SetCameraControlTarget(WorldObject? target, CameraControlTargetTransition? transition)
    {
        if (target == CameraControlTarget)
            return false;
        CameraControlTarget = target;
        foreach (var component in cameraControls)
            (component.Alive() as BaseCameraControl)?.SetCameraControlTarget(target, transition);
        return true;
    }

    public void ResetCameraControlTarget(CameraControlTargetTransition? transition)
    {
        foreach (var component in cameraControls)
            (component.Alive() as BaseCameraControl)?.ResetCurrentCameraTarget(transition);
    }

    public bool IsCameraTargetTransition() =>
        cameraControls.Exists(static component => component.Alive() is BaseCameraControl { IsCameraTargetTransition: true });

    #endregion

    public void SwitchMember(int change, bool player, bool onlyBattle, bool notDead) => throw new NotImplementedException();

    public void SwitchBattleMenu(int change, bool player, bool onlyBattle, bool notDead) => throw new NotImplementedException();

    private InteractionController? interactionController;

    /// <summary>Looked for on the player's object when none is known.</summary>
    public InteractionController? InteractionController
    {
        get => interactionController = interactionController.Alive() ?? Tarv.Game.GetPlayer().Alive()?.InChildren<InteractionController>();
        set => interactionController = value;
    }

    public bool CheckInteractions(WorldObject? player)
    {
        if (!player.IsAlive())
            return false;
        interactionController = interactionController.Alive() ?? player.InChildren<InteractionController>();
        return interactionController is { Enabled: true } controller && controller.Interact();
    }

    public bool InteractionsAvailable(InteractionType type, string customType) =>
        InteractionController.Alive()?.InteractionAvailable(type, customType) == true;

    public TouchControl Touch { get; } = new();

    public void UpdateMousePosition() => throw new NotImplementedException();

    /// <summary>In the coordinates of the GUI.</summary>
    public Vector2 MousePosition => throw new NotImplementedException();

    public bool MouseMoved => throw new NotImplementedException();

    public CursorSettings Cursor => Tarv.MenuSettings.cursorSettings;

    public void FireSceneChangeInfo(bool inOldScene, bool beforeFade, SceneLoadType loadType) => SceneChangeInfo.Tell(
        (inOldScene, beforeFade, loadType), static (changed, info) => changed(info.inOldScene, info.beforeFade, info.loadType));

    public void Tick() => throw new NotImplementedException();
}
