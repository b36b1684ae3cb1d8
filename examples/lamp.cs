#:project ../src/TarvFramework/TarvFramework.csproj
#:project ../src/Halden.Desktop/Halden.Desktop.csproj
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Halden.Desktop;
using TarvFramework;
using TarvFramework.UI;

// A night in a bamboo grove, seen through the player's own eyes. Start it with "dotnet run examples/lamp.cs".
// The mouse looks, WASD or the arrow keys walk, E lights a lamp, F hides the player's own one, and Escape leaves.

// The definitions' positions in the lists below.
const int Use = 3, MouseX = 5, MouseY = 6, HintBox = 0, PromptBox = 1;

using var world = World.Create(new WorldSettings { ContentFolder = ContentFolder.Find() });
// The console would show only errors, no messages and warnings.
world.Log.Written += line => Console.Error.WriteLine(line);

// The framework only controls a camera that is there when it starts.
var eye = world.Add("Eye").Add<Camera>();
eye.WorldObject.Tag = "MainCamera";
// The lamp in the player's hand would be cut off.
eye.NearPlane = 0.05f;

// The game copies the player from here. If this object were active, the original would stand in the grove, too.
var originals = world.Add("Originals");
originals.Active = false;
// The player's body. Nobody sees it, so it needs no model.
var traveller = world.Add("Traveller", originals);
// It would stand in the ground up to its belt.
traveller.Add<CharacterMover>().Center = new(0, 1, 0);
// E uses the nearest thing inside this trigger. If it had no object of its own, it would count as the player's body.
var reach = world.Add("Reach", traveller).Add<SphereCollider>();
(reach.IsTrigger, reach.Radius) = (true, 3);
reach.WorldObject.Add<InteractionController>().interactWithNearest = true;

new ProjectBuilder()
    .With<GameControlsSettings>(section =>
    {
        section.cameraControl.type = CameraControlType.FirstPerson;
        section.cameraControl.firstPersonControl = new()
        {
            // The pointer would leave the window while the player turns (lockCursor).
            offset = new(0, 1.5f, 0), horizontalAxis = MouseX, verticalAxis = MouseY, sensitivity = new(0.1f, 0.1f), lockCursor = true,
        };
        // The view would turn with each step to the side (firstPerson), and the player would slide on after the key is released (speedSmoothing).
        (section.playerControl.firstPerson, section.playerControl.speedSmoothing) = (true, 30);
        // The player would run faster than the giant.
        (section.playerControl.useSpeed, section.playerControl.runSpeed) = (false, 3.4f);
        section.interaction.interactKey = Use;
    })
    // If you add dialogues or menus, "Use" also accepts there, and "Cancel" goes back.
    .With<InputKeysSettings>(section => section.data =
    [
        new("None"), new("Horizontal", InputHandling.Hold), new("Vertical", InputHandling.Hold),
        new("Use", Key.E, Key.None, InputHandling.Down), new("Cancel", InputHandling.Down),
        new("Mouse X", InputHandling.Hold), new("Mouse Y", InputHandling.Hold),
    ])
    // In windows that aren't 16:9, texts would be squeezed (guiScaleMode), and boxes would be too far to the left (guiAnchor).
    .With<GameSettings>(section => (section.guiScaleMode, section.guiAnchor) = (GUIScaleMode.ScaleToFit, TextAnchor.MiddleCenter))
    .With<CombatantsSettings>(section => section.data = [new("Traveller") { prefab = traveller, noStatusDevelopment = true }])
    // Positions and sizes are meant for a window of 1920 × 1080 pixels, and scaled in others.
    .With<GUIBoxesSettings>(section => section.data =
    [
        new("Hint") { boxBounds = new(510, 40, 900, 60), boxPadding = new(30, 20, 30, 20), heightAdjustment = BoxHeightAdjustment.Auto },
        new("Prompt") { boxBounds = new(800, 640, 320, 60), boxPadding = new(30, 20, 30, 20), heightAdjustment = BoxHeightAdjustment.Auto },
    ])
    .With<MenuSettings>(section =>
        (section.skins.skin, section.skins.selectSkin) = (Assets.Load<GuiSkin>("Skins/ink.skin"), Assets.Load<GuiSkin>("Skins/paper-chosen.skin")))
    .With<HUDsSettings>(section => section.data =
    [
        // By default, HUDs have conditions that are never met here (gameState), and their box stays when there is no text (hideEmptyHUD).
        new("Hint") { guiBoxID = HintBox, settings = new InformationHUDSetting
        {
            gameState = new(), hideEmptyHUD = true, autoUpdate = true, updateInterval = 0.2f,
            element = [new() { text = ["#varstringhint#"], textFormat = new() { fontSize = 28 }, alignment = TextAlignment.Center }],
        } },
        new("Prompt") { guiBoxID = PromptBox, type = HUDType.Interaction, settings = new InteractionHUDSetting
            { element = [new() { text = ["E: light the lamp"], textFormat = new() { fontSize = 28 }, alignment = TextAlignment.Center }] } },
    ])
    .Start(world, starter => starter.startGame = true);
// Reports mistakes in the settings above.
DataCheck.Watch();

world.Add("Night").Add<Night>();
new CombatantGroupMember().Create(Tarv.Game.ActiveGroup)!.Spawn(default);
GameWindow.Run(world, new() { Title = "The lamp" });

/// <summary>The bamboo grove, and what happens in it until the sun rises.</summary>
public class Night : Script
{
    /// <summary>The corners of the path round the grove. The player begins at the first one, and at each of the others waits a stone figure.</summary>
    public static readonly Vector3[] Path = [new(0, 0, -19), new(-15, 0, -9), new(-10, 0, 11), new(9, 0, 14), new(15, 0, -6)];

    private readonly List<StoneFigure> figures = [];
    private HandLamp? lamp;
    private Giant? giant;

    public static WorldObject Put(string file, Vector3 place = default, float turn = 0)
    {
        var thing = World.Current.Copy(Assets.Load<WorldObject>(file)!);
        thing.Transform.SetPlace(place, Maths.FromEuler(new(0, turn, 0)));
        return thing;
    }

    public static void Say(string text) => Tarv.Game.Variables.Set("hint", text);

    protected override void WhenCreated()
    {
        Put("Seasons/summer-night.template");
        // The moon would be so bright that nobody needed a lamp.
        var sky = World.Current.Find<Atmosphere>()!;
        (sky.horizon, sky.mist, sky.mistFrom, sky.mistTo, sky.shade) = (new(0.08f, 0.18f, 0.3f), new(0.06f, 0.14f, 0.24f), 6, 42, new(0.17f, 0.22f, 0.4f));
        World.Current.Find<Light>()!.Color = new(0.28f, 0.35f, 0.58f);

        Put("Models/place-grass-summer.glb");
        var ground = Put("Models/place-ground-summer.glb");
        // Without the floor the player would fall, and without the four walls he could leave the grove.
        foreach (var (x, y, z) in new[] { (0, -50, 0), (75, 0, 0), (-75, 0, 0), (0, 0, 75), (0, 0, -75) })
        {
            var block = ground.Add<BoxCollider>();
            (block.Center, block.Size) = (new(x, y, z), new(100, 100, 100));
        }
        // With a fixed seed, the same bamboo grows in each game.
        var chance = new Random(5);
        for (var x = -30; x <= 30; x += 4)
            for (var z = -30; z <= 30; z += 4)
            {
                var place = new Vector3(x + chance.NextSingle() * 2, 0, z + chance.NextSingle() * 2);
                if (!IsOnPath(place))
                    Put("Models/place-bamboo.glb", place, chance.Next(360)).Add<CapsuleCollider>().Radius = 0.9f;
            }

        lamp = Put("Models/place-lamp.glb").Add<HandLamp>();
        giant = Put("Models/giant.glb").Add<Giant>();
        giant.lamp = lamp;
        giant.Caught += () => StartRoutine(Lose());
        foreach (var corner in Path[1..])
        {
            var figure = Put("Models/place-stone-figure.glb", corner * 1.12f, MathF.Atan2(-corner.X, -corner.Z) * Maths.ToDegrees).Add<StoneFigure>();
            figure.lamp = lamp;
            figure.Lit += () => Notice(figure);
            figures.Add(figure);
        }
    }

    protected override void WhenStarted() => Begin();

    private void Begin()
    {
        // The player begins with the fireflies of the first stone figure in sight.
        Tarv.Game.GetPlayer()!.Transform.SetPlace(Path[0], Maths.LookRotation(Path[1] - Path[0], Vector3.UnitY));
        Say("Four stone figures stand in the dark. Light a lamp for each.\nHide your own with F when the giant comes.");
        figures.ForEach(figure => figure.IsLit = false);
        lamp!.isHidden = false;
        giant!.Transform.Position = Path[3];
        giant.Enabled = true;
    }

    private void Notice(StoneFigure figure)
    {
        giant!.Seek(figure.Transform.Position);
        var dark = figures.FindAll(one => !one.IsLit).Count;
        if (dark == 0)
            StartRoutine(Win());
        else
            Say($"The giant comes to the new lamp. Hide yours until he leaves!\nFigures still in the dark: {dark}");
    }

    private IEnumerator<Wait> Lose()
    {
        giant!.Enabled = false;
        Tarv.Control.SetBlockPlayer(1);
        // The player would not see who has caught him from behind.
        var player = Tarv.Game.GetPlayer()!.Transform;
        player.Rotation = Maths.LookRotation((giant.Transform.Position - player.Position) with { Y = 0 }, Vector3.UnitY);
        yield return Wait.Seconds(1);
        lamp!.isHidden = true;
        figures.ForEach(figure => figure.IsLit = false);
        Say("The giant has blown out all lamps. Try again!");
        yield return Wait.Seconds(3);
        Tarv.Control.SetBlockPlayer(-1);
        Tarv.ScreenFader.FadeScreen(new(time: 1, startAlpha: 1, endAlpha: 0));
        Begin();
    }

    private IEnumerator<Wait> Win()
    {
        EngineObject.Destroy(giant!.WorldObject);
        lamp!.isHidden = true;
        Say("The sun rises, and the giant is gone. The end.\nEscape leaves the grove.");
        WorldObject.Add<SoundSource>().PlayOneShot(Assets.Load<SoundClip>("Music/victory.ogg")!);
        var (sky, light) = (World.Current.Find<Atmosphere>()!, World.Current.Find<Light>()!);
        // The sun rises where the player is looking.
        (sky.sun, sky.sunSize, sky.sunAt) = (new(0.85f, 0.25f, 0.17f), 14, new(Camera.Main!.Transform.EulerAngles.Y, -10));
        light.Transform.EulerAngles = new(25, sky.sunAt.X + 180, 0);
        for (var time = 0f; time < 15; time += Clock.Delta)
        {
            // In each frame, everything comes a little nearer to the colours of the morning.
            var share = Clock.Delta / 3;
            (sky.top, sky.sky) = (Color.Lerp(sky.top, new(0.3f, 0.3f, 0.5f), share), Color.Lerp(sky.sky, new(0.91f, 0.56f, 0.37f), share));
            (sky.horizon, sky.mist) = (Color.Lerp(sky.horizon, new(0.97f, 0.8f, 0.55f), share), Color.Lerp(sky.mist, new(0.95f, 0.75f, 0.55f), share));
            (sky.shade, light.Color) = (Color.Lerp(sky.shade, new(0.5f, 0.46f, 0.62f), share), Color.Lerp(light.Color, new(1, 0.93f, 0.8f), share));
            (sky.sunAt.Y, sky.mistTo) = (Maths.Lerp(sky.sunAt.Y, 7, share), Maths.Lerp(sky.mistTo, 160, share));
            yield return Wait.Frame;
        }
    }

    private static bool IsOnPath(Vector3 place)
    {
        for (var i = 0; i < Path.Length; i++)
        {
            var (from, to) = (Path[i], Path[(i + 1) % Path.Length]);
            var share = Math.Clamp(Vector3.Dot(place - from, to - from) / (to - from).LengthSquared(), 0, 1);
            if (Vector3.Distance(place, Vector3.Lerp(from, to, share)) < 3.4f)
                return true;
        }
        return false;
    }
}

/// <summary>A burning lamp: its light, and the bright ground below it.</summary>
public class Flame : Script
{
    private WorldObject? pool;

    protected override void WhenCreated()
    {
        var light = WorldObject.Add<Light>();
        (light.Kind, light.Color, light.Range) = (LightKind.Point, new(1, 0.72f, 0.38f), 9);
        pool = Night.Put("Models/place-glow.glb");
        pool.Transform.LocalScale = new(2);
        // The bright ground would stay when the lamp is put out.
        pool.Transform.Parent = Transform;
    }

    protected override void LateInFrame() => pool!.Transform.SetPlace(Transform.Position with { Y = 0.02f }, Quaternion.Identity);
}

/// <summary>The lamp in the player's hand.</summary>
public class HandLamp : Script
{
    public bool isHidden;
    private Flame? flame;

    protected override void WhenStarted()
    {
        Transform.SetParent(Camera.Main!.Transform, keepPlace: false);
        Transform.LocalScale = new(0.5f);
        flame = World.Current.Add("Flame", WorldObject).Add<Flame>();
    }

    protected override void EveryFrame()
    {
        if (Input.KeyDown(Key.F))
            isHidden = !isHidden;
        if (Input.KeyDown(Key.Escape))
            Device.Quit();
        flame!.WorldObject.Active = !isHidden;
        Transform.LocalPosition = Maths.MoveTowards(Transform.LocalPosition, new(0.5f, isHidden ? -1.2f : -0.6f, 1), 2 * Clock.Delta);
    }
}

/// <summary>A stone figure with a lamp beside it, which the player can light.</summary>
public class StoneFigure : BaseInteraction
{
    public HandLamp? lamp;
    private WorldObject? own, fireflies;

    public event Action? Lit;

    public override InteractionType Type => InteractionType.Custom;

    public bool IsLit
    {
        get => own!.Active;
        set => (own!.Active, fireflies!.Active) = (value, !value);
    }

    protected override void WhenCreated()
    {
        startType = EventStartType.Interact;
        // The player's trigger would not notice the figure.
        WorldObject.Add<BoxCollider>();
        own = Night.Put("Models/place-lamp.glb", Transform.Position + Vector3.Transform(new(0.8f, 0, 0.2f), Transform.Rotation));
        own.Add<Flame>();
        // Nobody would find the figures in the dark.
        var flies = World.Current.Add("Fireflies", WorldObject).Add<ParticleSystem>();
        flies.Transform.LocalPosition = new(0, 2.5f, 0);
        flies.Materials = [Assets.Load<Material>("Materials/flake.material")!];
        (flies.rate, flies.lifetime, flies.speed, flies.spread, flies.room) = (14, new(2, 4), new(0.1f, 0.4f), 180, new(1.5f, 4, 1.5f));
        (flies.size, flies.flutter, flies.startColor, flies.endColor) = (new(0.14f, 0.1f), 0.6f, new(1, 0.95f, 0.5f), new(0.8f, 0.9f, 0.3f, 0));
        fireflies = flies.WorldObject;
    }

    public override bool CanInteract(EventStartType type, WorldObject? startingObject) => !IsLit && base.CanInteract(type, startingObject);

    public override void StartEvent(WorldObject? startingObject)
    {
        if (lamp!.isHidden)
        {
            Night.Say("You can only light a lamp with your own. Take it out with F.");
            return;
        }

        IsLit = true;
        Lit.Tell();
    }
}

/// <summary>Walks round the grove all night, and runs to every light that he notices.</summary>
public class Giant : Script
{
    public HandLamp? lamp;
    private NavigationAgent? agent;
    private ClipPlayer? moves;
    private SoundSource? voice;
    private Vector3? seen;
    private int corner = 3;
    private float patience, walked;

    public event Action? Caught;

    protected override void WhenCreated()
    {
        Transform.LocalScale = new(1.15f);
        WorldObject.PutIntoHand(Assets.Load<WorldObject>("Models/weapon-greatsword.glb")!);
        agent = WorldObject.Add<NavigationAgent>();
        voice = WorldObject.Add<SoundSource>();
        // He would sound as near at the other end of the grove.
        (voice.SpatialBlend, voice.MinDistance, voice.MaxDistance) = (1, 3, 40);
        moves = WorldObject.Add<ClipPlayer>();
        foreach (var name in new[] { "GreatIdle", "GreatWalk", "GreatRun" })
            moves.Add(Assets.Load<MotionClip>($"Models/motion.glb#{name}")!, name, loop: true);
    }

    /// <summary>Lets the giant run to a light. There, he looks round for a while.</summary>
    public void Seek(Vector3 place)
    {
        if (seen == null)
            voice!.PlayOneShot(Assets.Load<SoundClip>("Resources/sound/Atk4.wav")!);
        (seen, patience) = (place, 3);
    }

    protected override void EveryFrame()
    {
        var player = Tarv.Game.GetPlayer()!.Transform.Position with { Y = 0 };
        var distance = Vector3.Distance(player, Transform.Position);
        if (!lamp!.isHidden && distance < 14)
            Seek(player);
        if (seen != null && distance < 1.8f)
        {
            seen = null;
            agent!.Speed = 0;
            moves!.CrossFade("GreatIdle");
            voice!.PlayOneShot(Assets.Load<SoundClip>("Resources/sound/GreatHit1.wav")!);
            Caught.Tell();
            return;
        }

        agent!.Destination = seen ?? Night.Path[corner];
        var hasArrived = Vector3.Distance(agent.Destination, Transform.Position) < 1.2f;
        agent.Speed = hasArrived ? 0 : seen == null ? 1.5f : 3.8f;
        moves!.CrossFade(hasArrived ? "GreatIdle" : seen == null ? "GreatWalk" : "GreatRun");
        if (hasArrived && (patience -= Clock.Delta) < 0)
            (seen, corner) = (null, (corner + 1) % Night.Path.Length);

        // The player hears him before he sees the light.
        walked += agent.Velocity.Length() * Clock.Delta;
        if (walked > 1.3f)
        {
            walked = 0;
            voice!.PlayOneShot(Assets.Load<SoundClip>("Resources/sound/GreatGround1.wav")!, 0.6f);
        }
    }
}
