using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework.Tests.FlatGames;

/// <summary>
/// What a map shows of a combatant or an object: its name, position, speed and direction of view. The
/// direction is in degrees, clockwise from north.
/// </summary>
internal readonly record struct Sight(string Who, float East, float North, float Height, float Look, float Speed, bool InAir)
{
    public override string ToString() => FormattableString.Invariant(
        $"{Who} at {East:0.00}, {North:0.00}, height {Height:0.00}, looks to {Look:0}, speed {Speed:0.0}{(InAir ? ", in the air" : "")}");

    public bool IsLike(Sight other) => Who == other.Who && InAir == other.InAir && MathF.Abs(Speed - other.Speed) < 0.1f
        && Vector3.Distance(new(East, North, Height), new(other.East, other.North, other.Height)) < 0.1f
        && MathF.Abs(Maths.DeltaAngle(Look, other.Look)) < 1;
}

/// <summary>
/// A small game that looks the same from above in 3D and in 2D. The ground extends 20 units from the middle to each side.
/// </summary>
internal sealed class MapGame(bool isFlat) : IDisposable
{
    public const int Hero = 0, Friend = 1, Wolf = 2;
    public const int East = 1, North = 2, Sprint = 3;

    private readonly World world = World.Create(new WorldSettings { Width = 1000, Height = 1000 });
    private readonly List<WorldObject> watched = [];

    /// <summary>
    /// The place, direction and speed of each combatant and watched object at the end of each call of <see cref="Wait"/>.
    /// </summary>
    public List<Sight> Seen { get; } = [];

    public HorizontalPlaneType Plane => isFlat ? HorizontalPlaneType.XY : HorizontalPlaneType.XZ;

    public Combatant Player => Tarv.Game.ActiveGroup.Leader!;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Converts a position on the map to a position in the world. In a 2D game, the viewer looks down along
    /// the Z axis, so the height becomes a negative Z.
    /// </summary>
    public Vector3 At(float east, float north, float height = 0) => isFlat ? new(east, north, -height) : new(east, height, north);

    /// <summary>Converts a direction on the map into Euler angles. The direction is in degrees, clockwise from north.</summary>
    public Vector3 Look(float degrees) => isFlat ? new(0, 0, -degrees) : new(0, degrees, 0);

    /// <param name="hasBody">Whether figures have a body that bumps into things, and that falls in
    /// 3D. Otherwise they are mere pictures.</param>
    public MapGame Start(Action<ProjectBuilder>? fill = null, Action<PlayerControlSettings>? control = null, bool hasBody = true,
        Action<CombatantSetting>? fighters = null)
    {
        var body = world.Add("Body");
        body.Transform.Position = new(1000, 0, 0);
        if (hasBody)
            body.Add<CharacterMover>().Center = new(0, 1, 0);
        var project = new ProjectBuilder()
            .With<GameSettings>(settings =>
            {
                settings.horizontalPlane = Plane;
                settings.raycastType = isFlat ? RaycastType.Only2D : RaycastType.Only3D;
            })
            .With<InputKeysSettings>(section => section.data = [new("None"), new("East"), new("North"), new("Sprint")])
            .With<GameControlsSettings>(section =>
            {
                section.cameraControl.type = CameraControlType.None;
                section.playerControl.type = PlayerControlType.None;
                control?.Invoke(section.playerControl);
            })
            .With<StatusValuesSettings>(section => section.data = ArenaFight.StatusValues())
            .With<CombatantsSettings>(section => section.data = [.. new[] { "Hero", "Friend", "Wolf" }.Select(name =>
            {
                var fighter = new CombatantSetting(name) { prefab = body, noStatusDevelopment = true, startValue = [100, 100, 0], aiStartBlocked = true, setObjectName = true };
                fighters?.Invoke(fighter);
                return fighter;
            })]);
        fill?.Invoke(project);
        project.Start(world);
        Tarv.Game.Running = true;
        Build();
        Join(Hero);
        return this;
    }

    private void Build()
    {
        var (ground, wall) = (world.Add("Ground"), world.Add("Wall"));
        Shape(ground, 40, 40);
        Shape(wall, 40, 1);
        ground.Transform.Position = isFlat ? new(0, 0, 0.5f) : new(0, -0.5f, 0);
        wall.Transform.Position = At(0, -18, isFlat ? 0 : 0.5f);
        var camera = world.Add("Camera");
        camera.Tag = "MainCamera";
        var lens = camera.Add<Camera>();
        (lens.Orthographic, lens.OrthographicSize) = (true, 20);
        camera.Transform.SetPlace(isFlat ? new(0, 0, -50) : new(0, 50, 0), Maths.FromEuler(isFlat ? default : new(90, 0, 0)));
    }

    /// <summary>Adds a member to the player's group, but not to the scene.</summary>
    public Combatant Join(int id) => ArenaFight.Make(id, Tarv.Game.ActiveGroup);

    public Combatant Enter(int id, float east, float north, float look = 0, Group? group = null)
    {
        var combatant = id == Hero ? Player : ArenaFight.Make(id, group ?? new(1));
        combatant.Spawn(At(east, north));
        combatant.SpawnedObject!.Transform.EulerAngles = Look(look);
        return combatant;
    }

    /// <summary>
    /// Adds an object with one component, which starts in the next frame. Before that,
    /// <paramref name="fill"/> can set the component's fields.
    /// </summary>
    public T Put<T>(float east, float north, float look = 0, Action<T>? fill = null) where T : Component, new()
    {
        var thing = world.Add(typeof(T).Name);
        thing.Active = false;
        thing.Transform.SetPlace(At(east, north), Maths.FromEuler(Look(look)));
        var made = thing.Add<T>();
        fill?.Invoke(made);
        thing.Active = true;
        return made;
    }

    /// <summary>Gives an object a box-shaped collider. The two numbers are its size from west to east and from south to north.</summary>
    public ColliderBase Shape(WorldObject thing, float east, float north)
    {
        if (isFlat)
        {
            var flat = thing.Add<BoxCollider2D>();
            flat.Size = new(east, north);
            return flat;
        }
        var box = thing.Add<BoxCollider>();
        box.Size = new(east, 1, north);
        return box;
    }

    /// <summary>
    /// Makes <see cref="Seen"/> record the movements of an object that isn't a combatant. Combatants are always recorded.
    /// </summary>
    public void Watch(Component thing) => watched.Add(thing.WorldObject);

    public void Wait(float seconds = 0.1f)
    {
        for (var i = 0; i < seconds * 50; i++)
            world.Step(0.02f);
        Look();
    }

    private void Look()
    {
        foreach (var thing in Tarv.Game.Combatants.GetAll().Select(combatant => combatant.SpawnedObject).Concat(watched))
            if (thing.IsAlive())
                Seen.Add(See(thing.Transform, thing.Get<CombatantComponent>()));
    }

    private Sight See(Transform thing, CombatantComponent? motion)
    {
        var at = thing.Position;
        var way = isFlat ? thing.Up : thing.Forward;
        return new(thing.Name, at.X, isFlat ? at.Y : at.Z, isFlat ? -at.Z : at.Y, MathF.Atan2(way.X, isFlat ? way.Y : way.Z) * Maths.ToDegrees,
            motion?.HorizontalSpeed ?? 0, motion?.InAir ?? false);
    }

    /// <summary>Runs an event that consists of these steps, with the given object as its actor.</summary>
    public static void Play(WorldObject actor, params BaseEventStep[] steps) => Tarv.Core.RootObject!.Add<GameEventTicker>()
        .StartEvent(new GameEvent { actor = [new(ActorType.StartingObject)] }.With(steps).ToAsset(), null, actor, null, inPause: false);

    public void Click(float east, float north)
    {
        var point = Camera.Main!.WorldToScreen(At(east, north));
        world.Move(new(point.X, point.Y));
        world.PressMouse(0);
        world.Step(0.02f);
        world.ReleaseMouse(0);
        world.Step(0.02f);
    }

    public static void Hold(int key, float axis) => Tarv.InputKeys.Get(key).SetAxis(axis);
}
