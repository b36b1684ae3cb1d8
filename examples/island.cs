#:project ../src/TarvFramework/TarvFramework.csproj
#:project ../src/Halden.Desktop/Halden.Desktop.csproj
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Halden.Desktop;
using TarvFramework;
using TarvFramework.Events.Steps;
using TarvFramework.UI;

// A game in 2D: Sen looks for a way home from an island. Start it with "dotnet run examples/island.cs". The arrow keys or WASD walk, and Return
// talks, uses things and strikes. The camera looks straight down, and everything is a picture that lies on the ground.

// Appears above the window, and names the folder for the player's files.
const string Name = "The island";

// The definitions' positions in the lists below.
const int MaxHealth = 0, Health = 1, Sen = 0, Robber = 1, Hurt = 7, Death = 9, Revive = 10, Strike = 12, Submit = 3;
const int TalkBox = 0, GoalBox = 1, KeyBox = 2, LifeBox = 3, Red = 2, Ink = 3, Paper = 4;

// The player's goals. They are shown at the top of the screen, and decide what people say.
const string Look = "Find somebody who can help you", Take = "Take the oil from the two robbers behind the red gate",
    Light = "Light the large lantern on the beach", End = "The end";

// Each letter is a square with sides of one metre: the sea, sand (.), grass (,), a path (=), an invisible wall (!), a person or a thing.
string[] map =
[
    "                                        ",
    "           .............                ",
    "         ..P.P,,,P,P,,P.P..             ",
    "        .P,,,,,,,,,,,,,,,P..            ",
    "       ..,,,,,,c,,S,,,,,,,,..           ",
    "       .P,,,,,,,,,=,,,,,,,P..           ",
    "       ..,,,,x,,,,=,,,x,,,,..           ",
    "       .P,,,,,,,,,=,,,,,,,P..           ",
    "       ..,,,,,,,,,=,,,,,,,,..           ",
    "        ..,,,,,,,,=,,,,,,,..            ",
    "         .,,,,,,,,=,,,,,,,..            ",
    "         ..,,,,,,,=,,,,,,..             ",
    "         ..B,,,B,,=,,B,,,B..            ",
    "     .......,,,,!,G,!,,,,.......        ",
    "   ...,,,,,,,,,,,,=,m,,,,,,,,,,,,...    ",
    "  ..,C,,,,,,,,,l,,=,,l,,,,,,,,,,M,..    ",
    " ..,,,,,H,,,,,,,,,=,,,,,,,,I,,,,,,,..   ",
    " ..,,,,,,,,,,,w,,,=,,,,,,,,,,,,,,,M..   ",
    " ..W,,==============================..  ",
    "  ..,,,,,,,,,,,,,,,=,,,,,,,,,,,,,,,,..  ",
    "  ..,C,,,f,,f,,f,l,=,l,,,s,,,,,B,,,..   ",
    "   ..,,,,,,,,,,,,,,=,,,k,,,,,,,,,M,..   ",
    "    ..,,B,,,,,,,,,,=,,,,,,,,,B,,,..     ",
    "     ...,,,,,,,,,,,=,,,,,,,,,,,...      ",
    "        .....,,,,,,=,,,,,,.....         ",
    "             ........L...r..            ",
    "              ..@..........             ",
    "               b........                ",
    "                                        ",
];
const string Sand = ".@Lrb", Path = "=G", Grass = Path + ",!xmkclPCMWBHISwfs", Lamps = "lLHIS";

// The picture of each thing, and the width and depth of its solid part, in metres.
var things = new Dictionary<char, (string Picture, float Width, float Depth)>
{
    ['P'] = ("pine-tall", 0.5f, 0.5f), ['C'] = ("cherry", 0.5f, 0.5f), ['M'] = ("maple", 0.5f, 0.5f), ['W'] = ("willow", 0.5f, 0.5f), ['B'] = ("bush", 1.6f, 0.5f),
    ['H'] = ("house-low", 4, 2), ['I'] = ("house-tea", 4, 2), ['S'] = ("shrine", 2.4f, 2), ['G'] = ("torii", 0, 0.5f), ['w'] = ("well", 2, 1.4f), ['f'] = ("fence", 3, 0.3f),
    ['l'] = ("street-lamp", 0.3f, 0.3f), ['L'] = ("lantern", 0.8f, 0.5f), ['s'] = ("tea-stall", 2.6f, 1), ['c'] = ("chest", 0.9f, 0.5f), ['r'] = ("rocks", 2.4f, 0.8f),
    ['b'] = ("barrels", 1.2f, 0.5f),
};

using var world = World.Create(new WorldSettings { ContentFolder = ContentFolder.Find(), DataFolder = DataFolder.Find(Name), Seed = Environment.TickCount });
// Without this line, the console shows only errors.
world.Log.Written += line => Console.Error.WriteLine(line);

var eye = world.Add("Eye").Add<Camera>();
// Nothing would be drawn.
eye.WorldObject.Tag = "MainCamera";
(eye.Orthographic, eye.OrthographicSize, eye.Transform.EulerAngles) = (true, 4.5f, new(90, 0, 0));
(eye.Clear, eye.Background) = (ClearMode.Color, Color.FromHex("#35688c"));
var music = world.Add("Music").Add<SoundSource>();
(music.Clip, music.Loop, music.Volume) = (Assets.Load<SoundClip>("Resources/sound/bgtown.ogg"), true, 0.4f);
// Blossoms and the sound of the wind.
world.Copy(Assets.Load<WorldObject>("Seasons/spring-evening.template")!).Transform.Position = new(20, 0, -14);

// The game makes copies of the people in here. They would be visible from the beginning if their parent were active.
var templates = world.Add("Templates");
templates.Active = false;

new ProjectBuilder()
    .With<ColorsSettings>(section => section.data =
        [.. section.data, new("Red", Color.FromHex("#c8402b")), new("Ink", Color.FromHex("#1c1a1f")), new("Paper", Color.FromHex("#f1e9d4"))])
    .With<GameControlsSettings>(section =>
    {
        section.cameraControl = new() { type = CameraControlType.TopDownBorder, topDownBorderControl = new() { distance = 0, height = 8, initialDamping = false } };
        // Sen would slide on after each step (speedSmoothing).
        (section.playerControl.speedSmoothing, section.playerControl.useSpeed, section.playerControl.runSpeed) = (60, false, 4.2f);
    })
    // Only the arrow keys, Return and the right Ctrl key would work. With these names, WASD, Escape and a gamepad do, too.
    .With<InputKeysSettings>(section => section.data =
    [
        new("None"), new("Horizontal", InputHandling.Hold), new("Vertical", InputHandling.Hold),
        new("Submit", InputHandling.Down), new("Cancel", InputHandling.Down),
    ])
    // The framework calls these methods of the class Figure, which is at the end of this file.
    .With<AnimationsSettings>(section => section.data = [new("Pictures") { custom = [Calls(Strike, "Strike"), Calls(Hurt, "Hurt"), Calls(Death, "Fall"), Calls(Revive, "Rise")] }])
    // Return would do nothing in a fight, or ask for a target each time (useAutoTarget).
    .With<ControlMapsSettings>(section => section.data = [new("Sword") { controlKey =
        [new() { key = Submit, useAutoTarget = true, noTargetSelection = true, actionSettings = new() { type = ActionSelectType.Attack } }] }])
    // In windows that aren't 16:9, texts would be squeezed (guiScaleMode), and boxes would be too far to the left (guiAnchor).
    .With<GameSettings>(section => (section.guiScaleMode, section.guiAnchor) = (GUIScaleMode.ScaleToFit, TextAnchor.MiddleCenter))
    // The robbers would stand still (allowMoveAI, compAdd).
    .With<BattleSystemSettings>(section => section.realTime.allowMoveAI = true)
    .With<MoveAIsSettings>(section => section.data[0].compAdd = true)
    .With<StatusValuesSettings>(section => section.data =
        [new("Most health"), new("Health") { type = StatusValueType.Consumable, maxStatusID = MaxHealth, deathOn = StatusValueDeathType.OnMinimum }])
    .With<AbilitiesSettings>(section =>
    {
        var cut = new ActiveAbility { targetChange = new() { consume = [new() { statusID = Health, simpleOperator = SimpleOperator.Sub, value = 10 }] } };
        // A blow would reach everybody, however far away.
        cut.targetSettings.ownUseRange = true;
        cut.targetSettings.useRange = new() { useRealTimeRange = true, rangeRealTime = new() { type = BattleRangeType.Custom, custom = new() { useMax = true, maxRange = new(1.6f) } } };
        // The fighter turns to his target and strikes. CalculateStep is the moment of the hit.
        (cut.animate, cut.animation) = (true, [new() { evt = new BattleEvent { calcNeeded = true }.WithSteps(
            new RotateToStep { toObject = true, targetObject = new(1) }, new CombatantAnimationStep { typeID = Strike }, new WaitStep { time = new(0.15f) },
            new CalculateStep(), new WaitStep { time = new(0.2f) }) }]);
        section.data = [new("Cut") { level = [new() { active = cut }] }];
    })
    .With<CombatantsSettings>(section =>
    {
        var (sen, robber) = (Fighter("Sen", "swordsman", 100), Fighter("The robber", "highwayman", 40));
        section.data = [sen, robber];
        sen.controlMap = [0];
        // Sen could use things only by clicking on them. Return uses the nearest thing in this trigger.
        sen.prefab!.Add<InteractionController>().interactWithNearest = true;
        var reach = sen.prefab.Add<SphereCollider>();
        (reach.IsTrigger, reach.Radius) = (true, 1.5f);
        // Sen would be dead for good. Now he wakes up on the beach.
        (sen.animateDeath, sen.deathEvent) = (true, [new() { evt = new BattleEvent().WithSteps(
            new CombatantAnimationStep { typeID = Death }, new WaitStep { time = new(1.5f) }, Fade(0, 1), new CancelDeathStep(), new RegenerateStep(),
            new ChangePositionStep { position = new(Find('@')) }, new CombatantAnimationStep { typeID = Revive }, Fade(1, 0),
            Say("", "You wake up on the beach. The robbers were stronger. Strike with Return when they are near!")) }]);
        // The robbers would strike in each frame (aiTimeout), and disappear when they fall (deathKeepPrefab). At the edge of the wood, Sen could fight
        // against only one of them, while the other one looks on (autoStartBattles).
        (robber.useMoveAI, robber.aiTimeout, robber.deathKeepPrefab, robber.autoStartBattles) = (true, 1.5f, true, false);
        // The chest stays closed until two have fallen.
        robber.variables.gameVariable = [OneMore()];
    })
    .With<CombatantGroupsSettings>(section => section.data = [new("Sen") { member = [new() { id = Sen }] }])
    // Nobody would flinch.
    .With<BattleSettings>(section => section.playDamageAnim = true)
    // A text would name each blow.
    .With<BattleTextsSettings>(section => section.showInfo = false)
    // Positions and sizes are meant for a window of 1920 × 1080 pixels, and scaled in others.
    .With<GUIBoxesSettings>(section => section.data =
    [
        Box("Talk", 960, 1030, 1100, TextAnchor.LowerCenter, button: 110), Box("Goal", 960, 40, 800, TextAnchor.UpperCenter), Box("Key", 0, 0, 140, TextAnchor.LowerCenter),
        new("Life") { boxBounds = new(0, 0, 110, 14), boxAnchor = TextAnchor.LowerCenter, showBox = false, boxPadding = default },
    ])
    .With<MainMenuSettings>(section =>
    {
        section.setStartGroup = true;
        section.startEvent = new GameEvent { blockPlayer = true }.WithSteps(new SpawnPlayerStep(), Goal(Look),
            Say("", "What a storm! Your boat is gone, and you don't know this island. Somebody must live here."));
    })
    .With<MenuSettings>(section =>
    {
        section.skins.skin = Assets.Load<GuiSkin>("Skins/paper.skin");
        section.skins.okSkin = section.skins.nameSkin = Assets.Load<GuiSkin>("Skins/seal.skin");
        section.okCancel.ok = new(new(-100, -64, 84, 48), "OK");
        (section.okCancel.ok.settings.textFormat, section.okCancel.ok.settings.alignment) = (new(Paper, -1) { fontSize = 26 }, TextAlignment.Center);
    })
    .With<HUDsSettings>(section => section.data =
    [
        new("Goal") { guiBoxID = GoalBox, settings = new InformationHUDSetting
        {
            autoUpdate = true, updateInterval = 0.2f, gameState = new(), element = [new() { text = ["#varstringgoal#"], alignment = TextAlignment.Center, textFormat = new(Ink, -1) { fontSize = 30 } }],
            variableCondition = new() { gameVariable = [new() { key = new("goal"), stringValue = new(""), isValid = false }] },
        } },
        // The key with which the player can use a thing, above the thing.
        new("Key") { guiBoxID = KeyBox, type = HUDType.Interaction, settings = new InteractionHUDSetting
        {
            interactionAtPosition = true, interactionPositionOffset = new(0, -170),
            element = [new() { text = ["Return"], alignment = TextAlignment.Center, textFormat = new(Ink, -1) { fontSize = 24 } }],
        } },
        Lives("Sen", new() { player = true }), Lives("Robbers", new() { enemy = true }),
    ])
    .Start(world, starter => starter.startGame = true);
DataCheck.Watch();

// The ground consists of round spots that flow into each other: shallow water, foam, sand, grass and paths, each with a rim. Spots are only
// needed near the squares that the second text names. Elsewhere, others would hide them.
foreach (var (kind, near, height, size, color) in new[]
{
    (Sand + Grass, " ", -1f, 3.6f, "#5f97ad"), (Sand + Grass, " ", -0.9f, 2.66f, "#f1e9d4"), (Sand + Grass, " " + Sand, -0.8f, 2.5f, "#dfcb97"),
    (Grass, Sand, -0.7f, 2.08f, "#71893f"), (Grass, Grass, -0.6f, 2f, "#93aa56"), (Path, Grass, -0.5f, 1.3f, "#b59c62"), (Path, Grass, -0.4f, 1.2f, "#d8c08a"),
})
    ForEachSquare((letter, column, row) =>
    {
        if (!kind.Contains(letter) || !IsNear(near, column, row))
            return;
        Put(column, row);
        // A path would look like a row of stones.
        for (var share = 0.2f; share < 0.9f && kind == Path; share += 0.2f)
        {
            if (Path.Contains(map[row][column + 1]))
                Put(column + share, row);
            if (Path.Contains(map[row + 1][column]))
                Put(column, row + share);
        }

        // With straight edges, the island would look like a board.
        void Put(float x, float z) => Spot(new(x + 0.2f * MathF.Sin(z), height, -z + 0.2f * MathF.Sin(x * 0.8f)), size, size, color);
    });

// Waves.
for (var i = 0; i < 250; i++)
{
    var wave = Show("brush-line", new(Chance.Float(-14, 54), -1.1f, Chance.Float(-42, 14)));
    (wave.PixelsPerUnit, wave.Color) = (Chance.Float(400, 900), new(1, 1, 1, 0.25f));
}

// People would fall into the depth.
var floor = world.Add("Floor").Add<BoxCollider>();
(floor.Center, floor.Size) = (new(0, -0.5f, 0), new(1000, 1, 1000));
var start = world.Add("Start").Add<SpawnPoint>();
(start.sceneID, start.onGround, start.Transform.Position) = (0, false, Find('@'));
// Fights take place north of the red gate.
var wood = world.Add("Wood").Add<RealTimeBattleArea>().WorldObject.Add<BoxCollider>();
(wood.IsTrigger, wood.Size, wood.Transform.Position) = (true, new(40, 2, 10), new(20, 0, -2));
// Until the end, this boat is far away.
var boat = world.Add("Boat");
Spot(default, 3.5f, 1.2f, "#6b4630", boat);
Spot(new(0, 0.1f, 0), 3, 0.8f, "#3d2a20", boat);
Show("flat-street-lamp", new(0, 0.2f, 1), boat);
boat.Transform.Position = new(80, 0, 0);

var lamps = new List<Vector3>();
ForEachSquare((letter, column, row) =>
{
    var place = new Vector3(column, 0, -row);
    var thing = things.TryGetValue(letter, out var shape) ? Thing(shape.Picture, place, shape.Width, shape.Depth) : null;
    if (Lamps.Contains(letter))
        lamps.Add(place);
    switch (letter)
    {
        case '!':
        // Nobody can swim.
        case ' ' when IsNear(Sand + Grass, column, row):
            Wall(place, 1, 1);
            break;
        case 'x':
            var camp = world.Add("Camp").Add<CombatantSpawner>();
            (camp.startType, camp.battleType, camp.Transform.Position) = (EventStartType.Autostart, BattleSystemType.RealTime, place);
            camp.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = Robber } }];
            break;
        case 'm':
            var monk = Person("monk", place);
            Meet(monk, [Look], Say("The monk", "You want to go home? No boat comes here any more. Our lantern on the beach is dark, and nobody finds the harbour."),
                Say("The monk", "Two robbers took its oil. They sit in the wood, behind the red gate. Strike them with Return, and bring it back!"), Goal(Take));
            Meet(monk, [Take, Light], Say("The monk", "The lantern needs its oil. Then the boats will come back."));
            Meet(monk, [End], Say("The monk", "All our lamps burn again! Thank you, stranger."));
            break;
        case 'k':
            Meet(Person("merchant", place), [], Say("The merchant", "You look hungry. Have a rice cake! You can always come back for more."), new RegenerateStep());
            break;
        case 'c':
            var chest = Meet(thing!, [], Say("", "You have found the oil for the lantern."), Goal(Light));
            // Sen could take the oil during the fight (variableCondition), and again and again (variableSetter).
            chest.variableCondition.gameVariable = [new() { key = new("fallen"), type = GameVariableType.Float, floatValue = new(2) }];
            chest.variableSetter.gameVariable = [OneMore()];
            break;
        case 'L':
            Meet(thing!, [Look, Take], Say("", "A large lantern. It could be seen from far away, but it has no oil."));
            Meet(thing!, [Light], Goal(""), new MessageStep { name = nameof(Night.Fall), onObject = new(1) }, new WaitStep { time = new(18) },
                Say("", "Somebody has seen your light, and a boat has come to take you home."), Goal(End));
            (thing!.Add<Night>().lamps, thing.Get<Night>()!.boat) = (lamps, boat.Transform);
            break;
    }
});

GameWindow.Run(world, new() { Title = Name });

void ForEachSquare(Action<char, int, int> action)
{
    for (var row = 0; row < map.Length; row++)
        for (var column = 0; column < map[row].Length; column++)
            action(map[row][column], column, row);
}

Vector3 Find(char letter)
{
    var row = Array.FindIndex(map, line => line.Contains(letter));
    return new(map[row].IndexOf(letter), 0, -row);
}

// Returns whether one of the letters is in a square or beside it.
bool IsNear(string letters, int column, int row)
{
    for (var y = Math.Max(row - 1, 0); y <= Math.Min(row + 1, map.Length - 1); y++)
        for (var x = Math.Max(column - 1, 0); x <= Math.Min(column + 1, map[y].Length - 1); x++)
            if (letters.Contains(map[y][x]))
                return true;
    return false;
}

// Lays a picture on the ground. Higher ones cover lower ones.
SpriteRenderer Show(string name, Vector3 place, WorldObject? parent = null)
{
    var picture = world.Add(name, parent).Add<SpriteRenderer>();
    (picture.Picture, picture.PixelsPerUnit) = (Assets.Load<Texture>($"Pictures/{name}.png"), 80);
    picture.Transform.SetPlace(place, Maths.FromEuler(new(90, 0, 0)));
    return picture;
}

void Spot(Vector3 place, float width, float depth, string color, WorldObject? parent = null)
{
    var spot = Show("blot", place, parent);
    (spot.PixelsPerUnit, spot.Color, spot.Transform.LocalScale) = (128, Color.FromHex(color), new(width, depth, 1));
}

// Without its shadow, a person or a thing would seem to float.
void Shadow(Vector3 place, float width, float depth, WorldObject? parent = null) => Spot(place with { Y = -0.3f }, width + 0.6f, depth + 0.5f, "#1a1a264d", parent);

// Adds a thing, and returns its solid part. Without a width, people can walk through it.
WorldObject? Thing(string name, Vector3 place, float width, float depth)
{
    var picture = Show($"flat-{name}", place);
    // Things farther south cover those behind them.
    picture.Transform.Position += new Vector3(0, -place.Z / 100, (picture.Picture!.Height / 80f - depth) / 2);
    if (width == 0)
        return null;
    Shadow(place, width, depth);
    return Wall(place, width, depth);
}

WorldObject Wall(Vector3 place, float width, float depth)
{
    var wall = world.Add("Wall").Add<BoxCollider>();
    (wall.Size, wall.Transform.Position) = (new(width, 2, depth), place);
    return wall.WorldObject;
}

WorldObject Person(string picture, Vector3 place, WorldObject? parent = null)
{
    var person = world.Add(picture, parent);
    person.Transform.Position = place;
    var body = person.Add<CharacterMover>();
    (body.Center, body.Radius, body.Height) = (new(0, 0.9f, 0), 0.42f, 1.8f);
    var figure = person.Add<Figure>();
    (figure.picture, figure.slash) = (Show($"flat-{picture}", place, person), Show("ring", place, person));
    Shadow(place, 0.2f, 0, person);
    person.Transform.EulerAngles = new(0, 180, 0);
    return person;
}

CombatantSetting Fighter(string name, string picture, int health) => new(name)
{
    prefab = Person(picture, default, templates), noStatusDevelopment = true, startValue = [health, health],
    animationSystem = AnimationSystem.Custom, animationCustomName = nameof(Figure),
};

// Lets the player talk to somebody or use something, as long as one of the goals is shown. Without goals, it is always possible.
static EventInteraction Meet(WorldObject thing, string[] goals, params BaseEventStep[] steps)
{
    var meeting = thing.Add<EventInteraction>();
    (meeting.startType, meeting.turnToPlayer) = (EventStartType.Interact, thing.Get<Figure>().IsAlive());
    meeting.eventAsset = new GameEvent { actor = [new(ActorType.Player), new(ActorType.Object)], blockingEvent = true, blockPlayer = true }.WithSteps(steps);
    meeting.variableCondition = new() { needed = Needed.One, gameVariable = Array.ConvertAll(goals, goal => new CheckGameVariable { key = new("goal"), stringValue = new(goal) }) };
    // Things would disappear while their conditions aren't met.
    meeting.autoDestroy = false;
    return meeting;
}

static ShowDialogueStep Say(string who, string text) => new() { dialogue = new() { guiBoxID = TalkBox, useTitle = who != "", title = [who], message = [text] } };

static ChangeGameVariableStep Goal(string text) => new() { change = new() { gameVariable = [new() { key = new("goal"), stringValue = new(text) }] } };

static ChangeGameVariable OneMore() => new() { key = new("fallen"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) };

static FadeScreenStep Fade(float from, float to) => new() { wait = true, color = new(0.8f, from, to) };

// A bar above each head, as long as a fight lasts.
static HUDSetting Lives(string name, CombatantHUDSetting bars)
{
    (bars.gameState, bars.comScope, bars.comPosOff) = (new() { inBattle = Consider.Yes }, CombatantScope.Individual, new(0, -180));
    // The fallen would keep theirs.
    bars.statusRequirement = [new() { status = new() { selectionID = Health, comparison = ValueCheck.IsGreater } }];
    bars.element = [new() { type = HUDStatusType.StatusValue, bounds = new() { width = 100, height = 12 }, status = new()
    {
        listValues = StatusValueListType.No, statusID = Health, useBar = true, overrideBar = true,
        bar = new() { image = [new() { image = new() { color = Red }, useEmpty = true, emptyImage = new() { color = Ink } }] },
    } }];
    return new(name) { guiBoxID = LifeBox, type = HUDType.Combatant, settings = bars };
}

static CustomAnimation Calls(int type, string method) => new() { typeID = type, playMethod = new() { functionName = method } };

static GUIBoxSetting Box(string name, float x, float y, float width, TextAnchor anchor, float button = 0)
{
    var box = new GUIBoxSetting(name)
    {
        boxBounds = new(x, y, width, 0), boxAnchor = anchor, heightAdjustment = BoxHeightAdjustment.Auto, boxPadding = new(24, 16, 24 + button, 16),
        nameAdjWidth = true, namePadding = new(14, 8, 14, 8), clickAccepts = true,
    };
    (box.textFormat, box.nameTextFormat) = (new(Ink, -1) { fontSize = 32 }, new(Paper, -1) { fontSize = 32 });
    return box;
}

/// <summary>Attached to a person: shows the right part of the picture. Its rows are the four sides, and its columns the movements.</summary>
public class Figure : Script
{
    /// <summary>The width and height of each part, in pixels.</summary>
    private const int Size = 256;

    // The first columns of these movements.
    private const int Run = 1, Blow = 7, Hit = 10, Death = 11;
    public SpriteRenderer? picture, slash;
    private int movement;
    private float since;
    private Vector3 last;

    public void Strike() => Begin(Blow, "Bunsound1");

    public void Hurt() => Begin(Hit, "Damagesound1");

    public void Fall()
    {
        Begin(Death, "Fall1");
        // Others would stumble over the body.
        WorldObject.Get<CharacterMover>()!.Enabled = false;
    }

    public void Rise()
    {
        movement = 0;
        WorldObject.Get<CharacterMover>()!.Enabled = true;
    }

    private void Begin(int column, string sound)
    {
        (movement, since) = (column, 0);
        Tarv.Audio.Alive()?.PlayOneShot(Assets.Load<SoundClip>($"Resources/sound/{sound}.wav")!, 0.7f);
    }

    protected override void LateInFrame()
    {
        since += Clock.Delta;
        var place = Transform.Position;
        var runs = Vector3.Distance(place, last) > Clock.Delta;
        last = place;
        if (movement != Death && since > 0.3f)
            movement = 0;
        // Each column is shown for a tenth of a second. Those who have fallen stay on the ground.
        var column = movement switch
        {
            Blow or Death => movement + Math.Min((int)(since * 10), 2),
            Hit => Hit,
            _ => runs ? Run + (int)(Clock.Now * 10) % 6 : 0,
        };
        // The rows show people from the front, the left, the back and the right.
        var row = ((int)MathF.Round(Transform.EulerAngles.Y / 90) + 2) % 4;
        var part = new Vector2(Size) / new Vector2(picture!.Picture!.Width, picture.Picture.Height);
        picture.Part = new(new Vector2(column, row) * part, part);
        picture.Color = movement == Hit && since < 0.1f ? new(1, 0.4f, 0.3f) : Color.White;
        // The blade leaves half a ring in the air.
        var share = movement == Blow ? Math.Clamp(since * 5, 0, 1) : 1;
        (slash!.Color, slash.Part) = (new(1, 1, 1, 1 - share), new(0, 0, 1, 0.5f));
        slash.Transform.SetPlace(place + Transform.Forward * 0.7f + new Vector3(0, 1, 0.5f), Maths.FromEuler(new(90, Transform.EulerAngles.Y + 80 - 160 * share, 0)));
        // The person turns, but the picture stays upright. The feet are a third above its lower edge.
        picture.Transform.SetPlace(place + new Vector3(0, column == Death + 2 ? -0.2f : -place.Z / 100, Size / 80f / 6), Maths.FromEuler(new(90, 0, 0)));
    }
}

/// <summary>Attached to the large lantern: lets night fall and all lamps shine, and brings a boat.</summary>
public class Night : Script
{
    /// <summary>The number of squares in the darkness for each metre.</summary>
    private const int Detail = 2;
    public List<Vector3> lamps = [];
    public Transform? boat;
    private readonly Texture shade = new(64 * Detail, 48 * Detail);
    private float dark = 0.7f, since = -1;

    public void Fall()
    {
        since = 0;
        Tarv.Audio.Alive()?.PlayOneShot(Assets.Load<SoundClip>("Music/victory.ogg")!, 0.7f);
    }

    protected override void WhenStarted()
    {
        var picture = World.Current.Add("Shade").Add<SpriteRenderer>();
        (picture.Picture, picture.PixelsPerUnit) = (shade, Detail);
        picture.Transform.SetPlace(new(20, 4, -18), Maths.FromEuler(new(90, 0, 0)));
    }

    protected override void EveryFrame()
    {
        var isNight = since >= 0;
        if (isNight)
            since += Clock.Delta;
        // The game begins below the last clouds of the storm.
        dark = Maths.MoveTowards(dark, isNight ? 1 : 0, Clock.Delta / 6);
        if (dark == 0 || since > 22)
            return;
        boat!.Position = Vector3.Lerp(new(44, 0, -38), new(22, 0, -29.5f), Rise(9, 17));
        // One lamp after the other begins to shine, from here to the end of the island.
        var lights = lamps.ConvertAll(lamp => (lamp, Rise(Vector3.Distance(lamp, Transform.Position) / 4 + 2, Vector3.Distance(lamp, Transform.Position) / 4 + 4)));
        lights.Add((boat.Position, isNight ? 1 : 0));
        for (var y = 0; y < shade.Height; y++)
            for (var x = 0; x < shade.Width; x++)
            {
                var (place, light) = (new Vector3((x + 0.5f) / Detail - 12, 0, 6 - (y + 0.5f) / Detail), 0f);
                foreach (var (lamp, power) in lights)
                    light += power * Math.Max(0, 1 - Vector3.Distance(lamp, place) / 5);
                light = Maths.SmoothStep(light);
                var color = Maths.Lerp(new Vector3(0.04f, 0.06f, 0.2f), new Vector3(1, 0.6f, 0.2f), light);
                shade.SetPixel(x, y, new(color.X, color.Y, color.Z, dark * (0.75f - 0.6f * light)));
            }
        shade.Apply();
    }

    // Shows the whole island, and then the boat. In EveryFrame, the framework would move the camera back.
    protected override void LateInFrame()
    {
        Camera.Main!.OrthographicSize = 4.5f + 8 * Rise(2, 7) - 5 * Rise(15, 19);
        Camera.Main.Transform.Position += new Vector3(0, 0, 7 * Rise(2, 7) - 9 * Rise(9, 14));
    }

    // Returns how much of the time between two moments has passed, from 0 to 1.
    private float Rise(float from, float to) => Math.Clamp((since - from) / (to - from), 0, 1);
}
