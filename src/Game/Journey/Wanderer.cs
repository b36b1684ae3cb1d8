using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to each place of the journey: creates the player's character there. If no journey is
/// running, continues the last one or begins a new one.
/// </summary>
public class Wanderer : Script
{
    /// <summary>The number of the spawn point at which the player appears if he doesn't come from another place.</summary>
    public int arrival;

    /// <summary>The area whose name stands for this place in the list of saved journeys.</summary>
    [TarvEditorInfo(TarvDataType.Area)] public int areaID;

    /// <summary>Whether the player may have to fight in this place, and so carries his sword.</summary>
    public bool isArmed;

    /// <summary>The sounds of the player's steps on the ground of this place.</summary>
    public SoundClip?[] steps = [];

    /// <summary>The template of the area around the player in which he can use things and talk to people.</summary>
    public WorldObject? reach;

    /// <summary>The object that marks the place to which a click has sent the player.</summary>
    public WorldObject? marker;

    /// <summary>The height of the point at which the camera looks, in metres above the player's feet.</summary>
    public float sight = 1.35f;

    /// <summary>The layer of invisible objects that stop people, such as the borders of a place.</summary>
    internal const int BorderLayer = 2;

    /// <summary>The layer of houses and walls while they are invisible, because they would hide the player.</summary>
    public const int FadedLayer = 3;

    private bool hasNews;

    /// <summary>
    /// Whether the player came here by loading the automatic save. Saving again would add nothing, and
    /// could replace a newer save from another window.
    /// </summary>
    private bool isAsKept;

    /// <summary>
    /// The number of changes to the player's bag up to the last frame; null before the first one. When
    /// this number has grown, the journey is saved.
    /// </summary>
    private int? changes;

    protected override void WhenCreated() =>
        isAsKept = Tarv.Initialized && Tarv.SaveGame is { IsLoading: true, LastIndex: SaveGameHandler.AUTOSAVE_INDEX };

    protected override void WhenStarted()
    {
        if (!Tarv.Initialized)
            return;
        new Held(on =>
        {
            if (on)
            {
                Tarv.Control.PlayerChanged += Prepare;
                World.Current.Closing += KeepIfFree;
            }
            else
            {
                Tarv.Control.PlayerChanged -= Prepare;
                World.Current.Closing -= KeepIfFree;
            }
        }, this).Raise();
        // In a loaded journey, the player's figure already exists.
        Prepare(Tarv.Control.ControlledPlayer, null);
        if (Tarv.Game.Running && Tarv.Control.ControlledPlayer.IsAlive())
            Journey.GoOn();
        var isOnHisWay = Tarv.Control.ChangingScene;
        if (Tarv.SaveGame.IsLoading || !isOnHisWay && !Journey.IsRunning && Tarv.SaveGame.Continue())
            return;
        if (!isOnHisWay && !Journey.IsRunning)
            Journey.Begin();
        if (!Tarv.Game.Running)
            Tarv.Game.NewGame(false);
        if (!isAsKept)
            StartRoutine(KeepArrival());
        Tarv.Game.Variables.Set(GameVariables.Travels, true);
        Tarv.Game.Variables.Set(GameVariables.Walks, !isArmed);
        if (Tarv.Game.GetPlayer().IsAlive())
            Tarv.Game.ActiveGroup.Leader?.CheckSpawnedPrefab();
        else if (!isOnHisWay)
            Tarv.Game.PlayerHandler.SpawnPlayer(arrival);
    }

    /// <summary>Saves the journey as soon as the player can move after arriving.</summary>
    private IEnumerator<Wait> KeepArrival()
    {
        while (!Journey.IsPlayerFree)
            yield return Wait.Frame;
        // The list of saved journeys names the place, so it has to be set before the journey is saved.
        Tarv.Game.SetArea(areaID, show: false);
        Journey.KeepNews();
    }

    /// <summary>
    /// Saves the journey after each change of the bag, and whenever the player is free again after a fight, a conversation, a menu or
    /// something that he has read, so that nothing is lost in the next fight.
    /// </summary>
    protected override void EveryFrame()
    {
        if (!Tarv.Initialized || Tarv.SaveGame.IsLoading)
            return;
        var before = changes;
        changes = Tarv.Game.ActiveGroup.Inventory.ChangeCount;
        hasNews |= !Journey.IsPlayerFree || before != null && before != changes;
        if (!hasNews || !Journey.IsPlayerFree)
            return;
        hasNews = false;
        Journey.KeepNews();
    }

    private static void KeepIfFree()
    {
        if (Journey.IsPlayerFree)
            Journey.KeepForNow();
    }

    /// <summary>
    /// Resets the variables that apply only to places of the journey. If a saved journey is being loaded,
    /// they already have its values, and must keep them.
    /// </summary>
    protected override void WhenDestroyed()
    {
        if (!Tarv.Initialized || Tarv.SaveGame.IsLoading)
            return;
        Tarv.Game.Variables.Set(GameVariables.Travels, false);
        Tarv.Game.Variables.Set(GameVariables.Walks, false);
    }

    private void Prepare(WorldObject? player, WorldObject? old)
    {
        if (!player.IsAlive())
            return;
        Tarv.Game.SetArea(areaID, show: false);
        var eyes = player.Child("Sight").Alive() ?? World.Current.Add("Sight", player);
        eyes.Transform.LocalPosition = new(0, sight, 0);
        if (reach.IsAlive() && !player.InChildren<InteractionController>().IsAlive())
            new MountSettings().MountTo(player.Transform, World.Current.Copy(reach).Transform);
        player.GetOrAdd<NavigationAgent>();
        var clicks = player.GetOrAdd<MousePlayerController>();
        // Leads the player around obstacles. If he can't stand at the clicked point, he walks to the nearest point where he can stand.
        (clicks.mouseMoveType, clicks.navMeshSampleDistance) = (MouseControlMoveType.NavigationAgent, 12);
        clicks.useCharacterSpeed = true;
        clicks.cursorObject = marker;
        clicks.cursorOffset = new(0, 0.03f, 0);
        clicks.secureMove = true;
        // Clicks pass through everything invisible, and through the player himself.
        clicks.layerMask = ~(1 << player.Layer | 1 << BorderLayer | 1 << FadedLayer);
        player.GetOrAdd<Walker>();
        player.GetOrAdd<OneFinger>();
        player.GetOrAdd<Headgear>();
        player.GetOrAdd<EasedTurn>();
        player.GetOrAdd<StuckPlayer>();
        if (isArmed)
        {
            player.GetOrAdd<SheathedSword>();
            LetWalk(player);
            // A lost duel switches these animations off, and saved journeys keep that. Without them, he would fight without his stance.
            ComponentHelper.GetCombatant(player)?.Animations.AutoMoveAnimation = true;
        }
        Tarv.Control.AddPlayerControl(clicks);
    }

    /// <summary>
    /// Gives the player's figure the gait for journeys instead of the one for fights. With a fighter's gait, he
    /// would change from standing to running within one frame.
    /// </summary>
    private void LetWalk(WorldObject player)
    {
        if (player.Get<Footsteps>() is { } fighters and not Gait)
            Destroy(fighters);
        player.GetOrAdd<Gait>().steps = steps;
    }
}

/// <summary>
/// Attached to the player in the places of the journey. Steering with the keys or the stick stops a walk that was started by a click.
/// </summary>
public class Walker : Script
{
    /// <summary>
    /// How quickly the player reaches full speed; higher values are faster. <c>FightStartRate</c> is for fights, <c>StartRate</c> for
    /// everything else, where the animation of the legs can't follow a quicker start.
    /// </summary>
    private const float FightStartRate = 10, StartRate = 5;

    private bool isSteered;

    /// <summary>
    /// The direction in which the player was already steering when he arrived; null once he has let go or steers in a new direction. Until
    /// then he stands still, since his old direction might lead him straight back.
    /// </summary>
    private Vector2? heldOver;

    protected override void WhenStarted()
    {
        Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive()?.rotation = Transform.EulerAngles.Y;
        // Blocks the controls immediately. Otherwise the key that is still held would turn the player in this frame.
        if (IsSteering)
        {
            heldOver = Stick;
            Tarv.Control.EnablePlayerControls(false);
        }
    }

    protected override void EveryFrame()
    {
        if (WorldObject.Get<ButtonPlayerController>().Alive() is { } keys)
            keys.speedSmoothing = Tarv.Control.InBattle ? FightStartRate : StartRate;
        var wasSteered = isSteered;
        isSteered = IsSteering;
        if (heldOver is { } held)
        {
            if (!isSteered || IsNew(Stick.X, held.X) || IsNew(Stick.Y, held.Y))
                heldOver = null;
            Tarv.Control.EnablePlayerControls(heldOver == null);
        }
        if (!isSteered || wasSteered)
            return;
        WorldObject.Get<MousePlayerController>().Alive()?.ClearCursor();
        WorldObject.Get<MoveToInteractionComponent>().Alive()?.Stop();
    }

    /// <summary>Returns whether the player has begun to steer along an axis, or has reversed his direction on it.</summary>
    private static bool IsNew(float axis, float before) => MathF.Abs(axis) > 0.5f && axis * before <= 0;

    private static Vector2 Stick => new(Tarv.InputKeys.Get((int)InputKeyID.Horizontal).GetAxis(), Tarv.InputKeys.Get((int)InputKeyID.Vertical).GetAxis());

    /// <summary>Whether the player holds a key or the stick for walking.</summary>
    internal static bool IsSteering => Stick != Vector2.Zero;
}
