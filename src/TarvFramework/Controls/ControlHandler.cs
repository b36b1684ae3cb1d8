using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Called when something, such as a menu or an event, begins or stops blocking the player's control of the figure or of the camera.
/// </summary>
/// <param name="change">The change in the number of things that block the control; negative if there are fewer now.
/// The player has control while nothing blocks it.</param>
public delegate void ControlBlockChanged(int change);

public delegate void SceneChangeInfoNotify(bool inOldScene, bool beforeFade, SceneLoadType loadType);

/// <summary>Decides whether the player can act. Code that blocks a control has to unblock it again later.</summary>
public partial class ControlHandler
{
    private static readonly PerWorld<ControlHandler> instance = new();

    private int blockPlayer, blockCamera, blockMoveAI, blockControlMaps;
    private int changingScene, eventBlock, menuBlock, shopBlock, inBattle;

    private ControlHandler()
    {
        // Set first, since the code that is called next already uses this instance.
        instance.Value = this;
        TarvCore.Instance.Join(Turn.Pointer, UpdateMousePosition);
        TarvCore.Instance.Join(Turn.Control, Tick);
    }

    public static ControlHandler Instance => instance.Value ?? new ControlHandler();

    public event ControlBlockChanged? BlockPlayerChanged;
    public event ControlBlockChanged? BlockCameraChanged;

    /// <summary>Raised when a scene change begins (true) or ends (false).</summary>
    public event NotifyBool? SceneChange;
    public event PlayerObjectChanged? PlayerChanged;
    public event SceneChangeInfoNotify? SceneChangeInfo;

    public bool Blocked => blockPlayer > 0 || IsElsewhere;
    public bool CameraBlocked => blockCamera > 0 || IsElsewhere;

    /// <summary>Whether the player can't open menu screens. Screens that are already open still work.</summary>
    public bool MenuBlocked => blockPlayer > 0 || changingScene > 0 || eventBlock > 0;
    public bool CanInteract => blockPlayer + eventBlock + menuBlock + shopBlock == 0;
    public bool ChangingScene => changingScene > 0;
    public bool InMenu => menuBlock > 0;

    /// <summary>
    /// Whether clicks and keys belong to the game's menu or to a dialogue, so that the player can't aim behind it. Other boxes don't count: in phase
    /// battles, the list of combatants can have the focus while the player aims.
    /// </summary>
    internal bool IsAnswering => InMenu || Tarv.GUI.Focus?.Content?.ControlInterface is EventDialogue;

    public bool InShop => shopBlock > 0;
    public bool InEvent => eventBlock > 0;
    public bool MoveAIBlocked => blockMoveAI > 0;
    public bool ControlMapsBlocked => blockControlMaps > 0;
    public bool InBattle => inBattle > 0;

    private bool IsElsewhere => changingScene > 0 || menuBlock > 0 || shopBlock > 0;

    // Several things, such as a menu and an event, can block the same control at once. So each
    // control has a counter of the things that block it.

    public void SetBlockPlayer(int add, bool notify = true)
    {
        var change = Change(ref blockPlayer, add);
        EnablePlayerControls(true);
        if (notify)
            Tell(BlockPlayerChanged, change);
    }

    public void SetBlockCamera(int add, bool notify = true)
    {
        var change = Change(ref blockCamera, add);
        EnableCameraControls(true);
        if (notify)
            Tell(BlockCameraChanged, change);
    }

    /// <summary>
    /// Blocks or unblocks the controls of both the player and the camera. They work again when everything
    /// that has blocked them has also unblocked them.
    /// </summary>
    /// <param name="add">1 to block the controls, −1 to unblock them again.</param>
    public void SetBlockControl(int add, bool notify = true)
    {
        SetBlockPlayer(add, notify);
        SetBlockCamera(add, notify);
    }

    public void SetChangingScene(int add)
    {
        ChangeBoth(ref changingScene, add);
        SceneChange.Tell(changingScene > 0, static (listener, changing) => listener(changing));
    }

    public void SetMenuBlock(int add) => ChangeBoth(ref menuBlock, add);

    public void SetShopBlock(int add) => ChangeBoth(ref shopBlock, add);

    public void SetEventBlock(int add) => Change(ref eventBlock, add);

    public void SetBlockMoveAI(int add) => Change(ref blockMoveAI, add);

    public void SetBlockControlMaps(int add) => Change(ref blockControlMaps, add);

    /// <summary>
    /// Adds to the number of battles and battle areas that the player is in; negative to subtract. When the number
    /// reaches 0, the current battle is cleared.
    /// </summary>
    public void SetInBattle(int add)
    {
        if (add > 0 && inBattle == 0 && SpawnsInBattlesOnly)
            Tarv.Game.PlayerHandler.ActiveGroup.SpawnGroup(onlyBattle: true, onlyNonCreated: false);
        inBattle += add;
        if (inBattle > 0)
            return;
        Tarv.Battle.ClearBattle();
        ClearInBattle();
    }

    public void ClearInBattle()
    {
        inBattle = 0;
        if (SpawnsInBattlesOnly)
            Tarv.Game.PlayerHandler.ActiveGroup.DestroySpawnedGroup();
    }

    /// <summary>Whether the player's companions are in the scene only for the current battle.</summary>
    internal static bool SpawnsInBattlesOnly => Tarv.GameSettings.onlyInBattleArea && Tarv.Battle.IsRealTime;

    /// <summary>Forgets the player and ends all control blocks after a game. The camera remains, so its controls stay registered.</summary>
    public void Clear()
    {
        interactionController = null;
        playerControls.Clear();
        (inBattle, blockMoveAI, blockControlMaps) = (0, 0, 0);
        ControlledPlayer = null;
        CameraControlTarget = null;
        RestoreControl();
        Cursor.ShowCursor(CursorType.Default);
    }

    /// <summary>Lets the player control the figure and the camera again, no matter what has blocked them.</summary>
    public void RestoreControl()
    {
        var (player, camera) = (blockPlayer, blockCamera);
        blockPlayer = 0;
        blockCamera = 0;
        changingScene = 0;
        eventBlock = 0;
        menuBlock = 0;
        shopBlock = 0;
        EnablePlayerControls(true);
        EnableCameraControls(true);
        if (!World.Current.IsPlaying)
            return;
        Tell(BlockPlayerChanged, -player);
        Tell(BlockCameraChanged, -camera);
    }

    public void FireSceneChangeInfo(bool inOldScene, bool beforeFade, SceneLoadType loadType) =>
        SceneChangeInfo.Tell((inOldScene, beforeFade, loadType), static (listener, info) => listener(info.inOldScene, info.beforeFade, info.loadType));

    private void ChangeBoth(ref int counter, int add)
    {
        var change = Change(ref counter, add);
        EnablePlayerControls(true);
        EnableCameraControls(true);
        Tell(BlockPlayerChanged, change);
        Tell(BlockCameraChanged, change);
    }

    /// <summary>Changes a counter, but never to less than 0. Returns the real change.</summary>
    private static int Change(ref int counter, int add)
    {
        var old = counter;
        counter = Math.Max(0, old + add);
        return counter - old;
    }

    private static void Tell(ControlBlockChanged? listeners, int change) =>
        listeners.Tell(change, static (listener, change) => listener(change));
}
