using Content;
using Halden;
using TarvFramework;

/// <summary>
/// In places where one walks: brings the player's fighter there, and lets him walk by clicks and touches too. Who has noted down
/// a journey goes on with that when he first comes.
/// </summary>
public class Wanderer : Script
{
    /// <summary>What the journey remembers once it has begun.</summary>
    private const string Begun = "journey";

    /// <summary>The spawn point at which he appears, unless he is on his way to another one.</summary>
    public int arrival;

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

    /// <summary>One that goes on, or one that was noted down.</summary>
    public static bool HasJourney => Tarv.Initialized && (Tarv.Game.Variables.GetBool(Begun) || Tarv.SaveGame.HasContinue());

    /// <summary>The next place in which he walks is the first of a new one.</summary>
    public static void BeginJourney()
    {
        Tarv.Clear(true, true);
        Tarv.Game.Running = false;
        Tarv.Game.Variables.Set(Begun, true);
    }

    protected override void WhenStarted()
    {
        if (!Tarv.Initialized)
            return;
        new Held(on =>
        {
            if (on)
                Tarv.Control.PlayerChanged += Prepare;
            else
                Tarv.Control.PlayerChanged -= Prepare;
        }, this).Raise();
        // A loaded journey has put him there already.
        Prepare(Tarv.Control.ControlledPlayer, null);
        var isOnHisWay = Tarv.Control.ChangingScene;
        if (Tarv.SaveGame.IsLoading || !isOnHisWay && !Tarv.Game.Variables.GetBool(Begun) && Tarv.SaveGame.Continue())
            return;
        if (!Tarv.Game.Running)
            Tarv.Game.NewGame(false);
        Tarv.Game.Variables.Set(Begun, true);
        Tarv.Game.Variables.Set(GameVariables.Travels, true);
        Tarv.Game.Variables.Set(GameVariables.Walks, !isArmed);
        if (Tarv.Game.GetPlayer().IsAlive())
            Tarv.Game.ActiveGroup.Leader?.CheckSpawnedPrefab();
        else if (!isOnHisWay)
            Tarv.Game.PlayerHandler.SpawnPlayer(arrival);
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
        var eyes = player.Child("Sight").Alive() ?? World.Current.Add("Sight", player);
        eyes.Transform.LocalPosition = new(0, sight, 0);
        if (reach.IsAlive() && !player.InChildren<InteractionController>().IsAlive())
            new MountSettings().MountTo(player.Transform, World.Current.Copy(reach).Transform);
        var clicks = player.GetOrAdd<MousePlayerController>();
        (clicks.useCharacterSpeed, clicks.cursorObject, clicks.cursorOffset, clicks.secureMove) = (true, marker, new(0, 0.03f, 0), true);
        clicks.layerMask = ~(1 << player.Layer);
        player.GetOrAdd<Walker>();
        if (isArmed)
        {
            player.GetOrAdd<SheathedSword>();
            player.GetOrAdd<Footsteps>().steps = steps;
        }
        Tarv.Control.AddPlayerControl(clicks);
    }
}

/// <summary>On who walks: the camera begins behind him, and the keys and the stick end a walk that a click began.</summary>
public class Walker : Script
{
    private bool isSteered;

    protected override void WhenStarted() => Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive()?.rotation = Transform.EulerAngles.Y;

    protected override void EveryFrame()
    {
        var wasSteered = isSteered;
        isSteered = Steers(InputKeyID.Horizontal) || Steers(InputKeyID.Vertical);
        if (isSteered && !wasSteered)
            WorldObject.Get<MousePlayerController>().Alive()?.ClearCursor();
    }

    private static bool Steers(InputKeyID key) => Tarv.InputKeys.Get((int)key).GetAxis() != 0;
}
