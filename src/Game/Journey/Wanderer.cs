using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// In places where one walks: brings the player's fighter there, and lets him walk by clicks and touches too. Whose journey is
/// kept goes on with that when he first comes.
/// </summary>
public class Wanderer : Script
{
    /// <summary>The spawn point at which he appears, unless he is on his way to another one.</summary>
    public int arrival;

    /// <summary>What the place is called in the list of saved journeys.</summary>
    [TarvEditorInfo(TarvDataType.Area)] public int areaID;

    /// <summary>He may have to fight there.</summary>
    public bool isArmed;

    /// <summary>The ground under his feet there.</summary>
    public SoundClip?[] steps = [];

    /// <summary>What he can use from where he stands.</summary>
    public WorldObject? reach;

    /// <summary>Shows where a click has sent him.</summary>
    public WorldObject? marker;

    /// <summary>What the camera looks at, above his feet.</summary>
    public float sight = 1.35f;

    /// <summary>The layer of what nobody sees and nobody passes.</summary>
    internal const int Borders = 2;

    private bool hasNews;

    /// <summary>He comes here as the journey was kept: it holds nothing new, and may go on in another window meanwhile.</summary>
    private bool isAsKept;

    /// <summary>How often his bag had changed in the last frame: he takes another sword, and eats, without any menu.</summary>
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
        // A loaded journey has put him there already.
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

    /// <summary>Each place is kept as he finds it.</summary>
    private IEnumerator<Wait> KeepArrival()
    {
        while (!Rest.IsFree)
            yield return Wait.Frame;
        // He may not stand there yet, and the list of journeys names the place.
        Tarv.Game.SetArea(areaID, show: false);
        Journey.KeepNews();
    }

    /// <summary>What he has won in a fight, heard in a talk or chosen in the book isn't lost with the next one.</summary>
    protected override void EveryFrame()
    {
        if (!Tarv.Initialized || Tarv.SaveGame.IsLoading)
            return;
        var before = changes;
        changes = Tarv.Game.ActiveGroup.Inventory.ChangeCount;
        hasNews |= Tarv.Control.InBattle || Tarv.Control.InEvent || Tarv.Menu.AnyMenu || before != null && before != changes;
        if (!hasNews || !Rest.IsFree)
            return;
        hasNews = false;
        Journey.KeepNews();
    }

    private static void KeepIfFree()
    {
        if (Rest.IsFree)
            Journey.KeepForNow();
    }

    /// <summary>A journey that is being loaded has its own variables already.</summary>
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
        // Round carts, pots and corners, and to the nearest ground from what nobody can walk on.
        (clicks.mouseMoveType, clicks.navMeshSampleDistance) = (MouseControlMoveType.NavigationAgent, 12);
        clicks.useCharacterSpeed = true;
        clicks.cursorObject = marker;
        clicks.cursorOffset = new(0, 0.03f, 0);
        clicks.secureMove = true;
        // Nobody sees the borders of a place, and his own back hides nothing.
        clicks.layerMask = ~(1 << player.Layer | 1 << Borders);
        player.GetOrAdd<Walker>();
        player.GetOrAdd<Headgear>();
        player.GetOrAdd<EasedTurn>();
        if (isArmed)
        {
            player.GetOrAdd<SheathedSword>();
            LetWalk(player);
        }
        Tarv.Control.AddPlayerControl(clicks);
    }

    /// <summary>Replaces the fighter's own steps, with which his legs would spring into a run.</summary>
    private void LetWalk(WorldObject player)
    {
        if (player.Get<Footsteps>() is { } fighters and not Gait)
            Destroy(fighters);
        player.GetOrAdd<Gait>().steps = steps;
    }
}

/// <summary>On who walks: the camera begins behind him, and the keys and the stick end a walk that a click began.</summary>
public class Walker : Script
{
    /// <summary>How quickly the player reaches full speed, in fights and elsewhere. Outside fights the legs can't follow a quicker start.</summary>
    private const float Leaps = 10, SetsOff = 5;

    private bool isSteered;

    /// <summary>A key that was held on the way here leads nowhere until it is let go: here it points elsewhere, perhaps straight back.</summary>
    private bool isHeldOver;

    protected override void WhenStarted()
    {
        Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive()?.rotation = Transform.EulerAngles.Y;
        isHeldOver = IsSteering;
        // At once, or the key would turn him in this frame.
        if (isHeldOver)
            Tarv.Control.EnablePlayerControls(false);
    }

    protected override void EveryFrame()
    {
        WorldObject.Get<ButtonPlayerController>().Alive()?.speedSmoothing = Tarv.Control.InBattle ? Leaps : SetsOff;
        var wasSteered = isSteered;
        isSteered = IsSteering;
        if (isHeldOver)
            Tarv.Control.EnablePlayerControls(!(isHeldOver = isSteered));
        if (!isSteered || wasSteered)
            return;
        WorldObject.Get<MousePlayerController>().Alive()?.ClearCursor();
        WorldObject.Get<MoveToInteractionComponent>().Alive()?.Stop();
    }

    /// <summary>Whether the player holds a key or the stick that moves the fighter.</summary>
    internal static bool IsSteering => Steers(InputKeyID.Horizontal) || Steers(InputKeyID.Vertical);

    private static bool Steers(InputKeyID key) => Tarv.InputKeys.Get((int)key).GetAxis() != 0;
}
