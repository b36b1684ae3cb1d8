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

// A role-playing game in 2D: Sen looks for a way home from an island. Begin your own game in 2D with it. The camera looks straight down, and
// everything is a picture that lies on the ground. A comment often says what would happen without the lines below it.

// Appears above the window and in the title menu, and names the folder of the saved games.
const string Name = "The island";

// Settings refer to each other by their positions in lists. These are the names of the positions.
const int MaxHealth = 0, Health = 1, Sen = 0, Robber = 1;
const int Submit = 3, MenuAcross = 5, MenuUp = 6, Click = 7;
const int Message = 1, GoalBox = 2, KeyBox = 3, LifeBox = 4, Ink = 0, Red = 1, Paper = 2;
const int Hit = 7, Fall = 9, Strike = 12, TownMusic = 0, FightMusic = 1;

// The player's goals. They are shown at the top of the screen, and decide what people say.
const string Look = "Find somebody who can help you", Take = "Take the oil from the two robbers in the cave",
    Light = "Light the large lantern on the beach";

// For a map of your own, write its letters here. In content/Island, copy Island.scene under its name, or Cave.scene for a cave. A digit leads to
// the same digit on another map. Each letter is a square with sides of one metre: sand (.), grass (,), a path (=), rock (:), an invisible wall (!),
// one of the things below, or whatever FillMap adds for it. People, things and digits are on the same ground as the square to their left.
var maps = new Dictionary<string, string[]>
{
    ["Island"] =
    [
        "                                        ",
        "              ...........               ",
        "         ..P.P,,,P,r,P,,P.P..           ",
        "        .P,,,,,,,,,1,,,,,,,P.           ",
        "        ..,,,S,,,,,=,,,,,,,..           ",
        "       .P,,,,,,,,,,=,,,,,,,,P.          ",
        "       ..B,,,,,,,,,=,,,,B,,,B..         ",
        "     .......,,,,,!=G=!,,,,,.......      ",
        "   ...,,,,,,,,,,,,,=,m,,,,,,,,,,,...    ",
        "  ..,C,,,,,,,,,,l,,=,,l,,,,,,,,,M,..    ",
        " ..,,,,,H,,,,,,,,,,=,,,,,,,I,,,,,,..    ",
        " ..,,,,,,,,,,,w,,,,=,,,,,,,,,,,,,,M..   ",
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
    ],
    ["Cave"] =
    [
        "                            ",
        "         ::::::::c:         ",
        "      ::::::l:::::::::      ",
        "     ::::::::::::::l:::     ",
        "    ::b:::x::::::::::::     ",
        "    ::::::::::::x:::::      ",
        "      ::::::::::::r:::      ",
        "        :::::l::::::        ",
        "            :::::           ",
        "            :::::           ",
        "          :::::::::         ",
        "         ::l::::::::        ",
        "          ::::::::          ",
        "             :1:            ",
        "                            ",
    ],
};
var map = maps["Island"];

// The letter and the picture of each thing, and the width and depth of its solid part, in metres.
(char Letter, string Picture, float Width, float Depth)[] things =
[
    ('P', "pine-tall", 0.5f, 0.5f), ('C', "cherry", 0.5f, 0.5f), ('M', "maple", 0.5f, 0.5f), ('W', "willow", 0.5f, 0.5f), ('B', "bush", 1.6f, 0.5f),
    ('H', "house-low", 4, 2), ('I', "house-tea", 4, 2), ('S', "shrine", 2.4f, 2), ('G', "torii", 0, 0.5f), ('w', "well", 2, 1.4f), ('f', "fence", 3, 0.3f),
    ('l', "street-lamp", 0.3f, 0.3f), ('L', "lantern", 0.8f, 0.5f), ('s', "tea-stall", 2.6f, 1), ('c', "chest", 0.9f, 0.5f), ('r', "rocks", 2.4f, 0.8f),
    ('b', "barrels", 1.2f, 0.5f),
];

using var world = World.Create(new WorldSettings
{
    ContentFolder = ContentFolder.Find(),
    // Saved games would vanish when the program ends.
    DataFolder = DataFolder.Find(Name),
    // Chance would decide the same at every start.
    Seed = Environment.TickCount,
});
// The console would show only errors.
world.Log.Written += line => Console.Error.WriteLine(line);

// The game makes copies of the people in here. They would be visible from the beginning if their parent were active.
var templates = world.Add("Templates");
templates.Active = false;

new ProjectBuilder()
    .With<ColorsSettings>(section => section.data =
        [new("Ink", new(0.11f, 0.1f, 0.12f)), new("Red", new(0.78f, 0.25f, 0.17f)), new("Paper", new(0.95f, 0.91f, 0.83f))])
    .With<GameControlsSettings>(section =>
    {
        section.cameraControl.type = CameraControlType.TopDownBorder;
        section.cameraControl.topDownBorderControl = new() { distance = 0, height = 8, initialDamping = false };
        // Sen would slide on after each step.
        section.playerControl.speedSmoothing = 60;
        section.playerControl.useSpeed = false;
        section.playerControl.runSpeed = 4.2f;
        // Menus would miss quick presses.
        section.cursorTimeout = 0.05f;
        // Menus would react to a key that is still held for walking.
        section.menuControls.horizontalAxisID = MenuAcross;
        section.menuControls.verticalAxisID = MenuUp;
    })
    // Only the arrow keys, Return and the right Ctrl key would work. With these names, WASD, Escape and a gamepad do, too.
    .With<InputKeysSettings>(section => section.data =
    [
        new("None"), new("Horizontal", InputHandling.Hold), new("Vertical", InputHandling.Hold),
        new("Submit", InputHandling.Down), new("Cancel", InputHandling.Down),
        new("Horizontal", InputHandling.Down), new("Vertical", InputHandling.Down), new("Click") { type = InputKeyType.Mouse },
    ])
    .With<MusicClipsSettings>(section => section.data = [Music("bgtown"), Music("bgfight")])
    // The framework calls these methods of the class Figure, which is at the end of this file.
    .With<AnimationsSettings>(section => section.data =
        [new("Pictures") { custom = [Calls(Strike, "Strike"), Calls(Hit, "Suffer"), Calls(Fall, "Fall")] }])
    // Return and clicks would do nothing in a fight, or ask for a target each time (useAutoTarget).
    .With<ControlMapsSettings>(section => section.data = [new("Sword") { controlKey = Array.ConvertAll([Submit, Click], key => new ControlMapKey
        { key = key, useAutoTarget = true, noTargetSelection = true, actionSettings = new() { type = ActionSelectType.Attack } }) }])
    .With<GameSettings>(section =>
    {
        // In windows that aren't 16:9, texts would be squeezed.
        section.guiScaleMode = GUIScaleMode.ScaleToFit;
        // In wide windows, boxes would be too far to the left. In tall ones, the goal would cover the person in front of Sen.
        section.guiAnchor = TextAnchor.UpperCenter;
        // After a defeat, the game would go on (fieldAuto), or end without a question (showChoice).
        section.gameOver = new() { message = ["Game over"], showChoice = true, fieldAuto = true };
    })
    .With<BattleSystemSettings>(section =>
    {
        // The robbers would stand still.
        section.realTime.allowMoveAI = true;
        // If you begin a fight with "Start Battle", the game would go on after a defeat.
        section.realTime.defeatEvent = new BattleEndEvent().WithSteps(new GameOverStep());
    })
    // The robbers would stand still, too.
    .With<MoveAIsSettings>(section => section.data[0].compAdd = true)
    .With<StatusValuesSettings>(section => section.data =
        [new("Most health"), new("Health") { type = StatusValueType.Consumable, maxStatusID = MaxHealth, deathOn = StatusValueDeathType.OnMinimum }])
    .With<AbilitiesSettings>(section => section.data = [Blow("Cut", 10)])
    .With<CombatantsSettings>(section =>
    {
        var (sen, robber) = (Fighter("Sen", "swordsman", 100), Fighter("The robber", "highwayman", 30));
        section.data = [sen, robber];
        sen.controlMap = [0];
        sen.prefab!.Add<Pointer>();
        // Sen could use things only by clicking on them. Return uses the nearest thing in this trigger. If it had no object of its own, it would
        // count as his body, and fights by chance would begin beside their area.
        var reach = world.Add("Reach", sen.prefab).Add<SphereCollider>();
        (reach.IsTrigger, reach.Radius) = (true, 1.5f);
        reach.WorldObject.Add<InteractionController>().interactWithNearest = true;
        robber.useMoveAI = true;
        // The robbers would strike in each frame.
        robber.aiTimeout = 1.5f;
        // They would disappear when they fall.
        robber.deathKeepPrefab = true;
        // The chest stays closed until two have fallen.
        robber.variables.gameVariable =
            [new() { key = new("fallen"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }];
    })
    .With<CombatantGroupsSettings>(section => section.data = [new("Sen") { member = [new() { id = Sen }] }])
    // Nobody would flinch.
    .With<BattleSettings>(section => section.playDamageAnim = true)
    // A text would name each blow.
    .With<BattleTextsSettings>(section => section.showInfo = false)
    // Positions and sizes are meant for a window of 1920 × 1080 pixels, and scaled in others.
    .With<GUIBoxesSettings>(section => section.data =
    [
        Box("Menu", new(100, 160, 440, 100)), Box("Message", new(960, 1040, 1100, 100), TextAnchor.LowerCenter), Box("Goal", new(560, 40, 800, 56)),
        Box("Key", new(0, 0, 140, 56), TextAnchor.LowerCenter),
        new("Life") { boxBounds = new(0, 0, 110, 14), boxAnchor = TextAnchor.LowerCenter, showBox = false, boxPadding = default },
    ])
    .With<MainMenuSettings>(section =>
    {
        section.mainMenuScene = "IslandTitle";
        section.newGameScene = "Island";
        // No title menu would appear.
        section.autoCall = true;
        section.menu.useTitle = true;
        section.menu.title = [Name];
        // There would be no button to continue the last game.
        section.menu.showContinue = true;
        // This button would be there, but dead, before the player has saved a game.
        section.menu.hideContinue = true;
        // Later, the menu would begin with "New Game" instead.
        section.menu.selectLoad = false;
        section.setStartGroup = true;
        section.startEvent = new GameEvent { blockPlayer = true }.WithSteps(
            new SpawnPlayerStep { target = PlayerSpawnTarget.Position, position = new(Find('@', maps["Island"])!.Value) }, Goal(Look),
            Say("What a storm! Your boat is gone, and you don't know this island. Somebody must live here."),
            Say("Walk with the arrow keys, or hold the mouse button down."));
    })
    .With<SaveGameMenuSettings>(section =>
    {
        // With the mouse alone, the player couldn't leave these menus.
        section.savePoint.cancelButton.type = section.saveMenu.cancelButton.type = section.loadMenu.cancelButton.type = AddButtonType.Last;
        // After saving, the menu would open again, as if nothing had happened.
        section.savePoint.closeAfterSave = true;
        // Boxes without texts would appear before and after saving and loading.
        section.saveMenu.useInfo = section.loadMenu.useQuestion = section.loadMenu.useInfo = false;
        // The player couldn't tell "File 1" from "File 2". This adds the time played.
        section.fileInfo = [new("File %: %t")];
        section.saveMenu.qGuiBoxID = Message;
        section.saveMenu.qMessage = ["Replace File %?"];
        section.saveMenu.emptyMessage = ["Save here?"];
        // On a full disk, the player would think that the game is saved.
        section.saveMenu.iGuiBoxID = Message;
        section.saveMenu.failMessage = ["The game can't be saved: the disk is full, or its folder can't be written."];
        // Loading a game would revive the robbers.
        section.saveSpawnedCombatants = CombatantSaveOption.All;
    })
    .With<MenuSettings>(section =>
    {
        section.skins.skin = Skin("paper");
        section.skins.selectSkin = Skin("paper-chosen");
        section.skins.nameSkin = section.skins.okSkin = Skin("seal");
        section.audio.cursorMoveAudio = Sound("WoodKakesound1.wav");
        section.audio.acceptAudio = section.audio.cancelAudio = Sound("WoodKakesound2.wav");
        // Menus would be louder than fights.
        (section.audio.cursorMoveVolume, section.audio.acceptVolume, section.audio.cancelVolume) = (0.3f, 0.6f, 0.4f);
        // The words on these buttons would be cut off, and cover the last line of a text.
        section.okCancel.ok = Seal(-150, "OK");
        section.okCancel.cancel = Seal(-320, "Cancel");
    })
    .With<HUDsSettings>(section => section.data =
    [
        new("Goal") { guiBoxID = GoalBox, settings = new InformationHUDSetting
        {
            autoUpdate = true, updateInterval = 0.2f, gameState = new(),
            element = [new() { text = ["#varstringgoal#"], alignment = TextAlignment.Center, textFormat = Text() }],
            variableCondition = new() { gameVariable = [new() { key = new("goal"), stringValue = new(""), isValid = false }] },
        } },
        // The key with which the player can use a thing, above the thing.
        new("Key") { guiBoxID = KeyBox, type = HUDType.Interaction, settings = new InteractionHUDSetting
        {
            interactClick = true, interactionAtPosition = true, interactionPositionOffset = new(0, -170),
            element = [new() { text = ["Return"], alignment = TextAlignment.Center, textFormat = Text() }],
        } },
        Lives(LifeBox, new() { player = true }), Lives(LifeBox, new() { enemy = true }),
    ])
    .Start(world);
DataCheck.Watch();

Scenes.Loaded += (scene, _) => FillMap(scene.Name == "IslandTitle" ? "Island" : scene.Name);
Scenes.Load("IslandTitle");
GameWindow.Run(world, new() { Title = Name });

void FillMap(string scene)
{
    map = maps[scene];
    var isCave = Find(':', map) != null;
    var music = Add<MusicPlayer>("Music", 0, 0);
    (music.startType, music.playType, music.musicID) = (EventStartType.Autostart, MusicPlayType.FadeTo, isCave ? FightMusic : TownMusic);
    // People would fall into the depth.
    var floor = Add<BoxCollider>("Floor", 0, 0);
    (floor.Center, floor.Size) = (new(0, -0.5f, 0), new(1000, 1, 1000));
    DrawGround();

    // After a defeat, "Retry" would be dead. It leads back to the moment when the player has entered this map.
    var retry = Add<SavePoint>("Retry", 0, 0);
    (retry.savePointType, retry.startType) = (SavePointType.RetryPoint, EventStartType.Autostart);

    // The robbers would only stand there.
    if (Find('x', map) != null)
        Add<RealTimeBattleArea>("Fights", 0, 0);
    var lamps = new List<Vector3>();
    if (isCave)
        Add<Night>("Darkness", 0, 0).lamps = lamps;
    ForEachSquare((letter, column, row) =>
    {
        // Lamps, houses and shrines shine in the dark.
        if ("lLHIS".Contains(letter))
            lamps.Add(new(column, 0, -row));
        switch (letter)
        {
            case '!':
            // Nobody can swim, or walk through rock.
            case ' ' when IsNear(".,=:", column, row):
                AddArea(Add<Transform>("Wall", column, -row), 1, 1).IsTrigger = false;
                break;
            case >= '0' and <= '9':
                AddWay(letter, scene, column, row);
                break;
            case 'S':
                Add<SavePoint>("Shrine", column, -row, "shrine").startType = EventStartType.Interact;
                break;
            case 'x':
                var camp = Add<CombatantSpawner>("Camp", column, -row);
                (camp.startType, camp.battleType) = (EventStartType.Autostart, BattleSystemType.RealTime);
                camp.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = Robber } }];
                // The fallen would be back when the player returns.
                (camp.useSceneID, camp.rememberCombatants, camp.spawnerID) = (false, true, $"{scene} {column} {row}");
                break;
            case 'm':
                var monk = Add<Transform>("Monk", column, -row, "monk");
                Meet(monk, [Look], Say("You want to go home? No boat comes here any more. Our lantern on the beach is dark.", "The monk"),
                    Say("Two robbers in the cave have taken its oil. Strike them with Return or with clicks, and bring it back!", "The monk"),
                    Say("But first, pray at the shrine, so that your journey isn't forgotten.", "The monk"), Goal(Take));
                Meet(monk, [Take, Light], Say("The lantern needs its oil. Then the boats will come back.", "The monk"));
                break;
            case 'k':
                Meet(Add<Transform>("Merchant", column, -row, "merchant"), [],
                    Say("You look hungry. Have a rice cake! You can always come back for more.", "The merchant"), new RegenerateStep());
                break;
            case 'c':
                var chest = Meet(Add<Transform>("Chest", column, -row, "chest"), [], Say("You have found the oil for the lantern."), Goal(Light));
                // Sen could take the oil during the fight, and again and again.
                chest.variableCondition = new()
                {
                    gameVariable =
                    [
                        new() { key = new("goal"), stringValue = new(Light), isValid = false },
                        new() { key = new("fallen"), type = GameVariableType.Float, floatCheck = VariableValueCheck.IsGreater, floatValue = new(1) },
                    ],
                };
                break;
            case 'L':
                var lantern = Add<Night>("Lantern", column, -row, "lantern");
                (lantern.lamps, lantern.boat) = (lamps, Add<Transform>("Boat", 80, 0));
                Blot(new(80, 0, 0), 3.5f, 1.2f, "#6b4630", lantern.boat.WorldObject);
                Blot(new(80, 0.1f, 0), 3, 0.8f, "#3d2a20", lantern.boat.WorldObject);
                Show("flat-street-lamp", new(80, 0.2f, 1), lantern.boat.WorldObject);
                Meet(lantern, [Look, Take], Say("A large lantern. It could be seen from far away, but it has no oil."));
                // The piece that Night.Fall plays lasts 7 seconds. The rest would be silent.
                Meet(lantern, [Light], Goal(""), new MessageStep { name = nameof(Night.Fall), onObject = new(1) }, new WaitStep { time = new(7) },
                    new ChangeMusicStep { music = new() { type = MusicPlayType.FadeIn, id = TownMusic } }, new WaitStep { time = new(11) },
                    Say("Somebody has seen your light, and a boat has come to take you home. The end."), new ExitGameStep());
                break;
            default:
                if (Array.Find(things, thing => thing.Letter == letter).Picture is { } picture)
                    Add<Transform>(picture, column, -row, picture);
                break;
        }
    });
}

void DrawGround()
{
    // The ground consists of round blots that flow into each other: shallow water, foam, sand, grass, paths and rock, each with a rim. Blots are
    // only needed near the ground that the second text names. Elsewhere, others would hide them.
    foreach (var (kind, near, height, size, color) in new[]
    {
        (".,=", " ", -1f, 3.6f, "#5f97ad"), (".,=", " ", -0.9f, 2.66f, "#f1e9d4"), (".,=", " .", -0.8f, 2.5f, "#dfcb97"),
        (",=", ".", -0.7f, 2.08f, "#71893f"), (",=", ",=", -0.6f, 2f, "#93aa56"), ("=", ",", -0.5f, 1.3f, "#b59c62"), ("=", ",=", -0.4f, 1.2f, "#d8c08a"),
        (":", " ", -0.9f, 2.6f, "#5c5148"), (":", ":", -0.8f, 2f, "#9c8a74"),
    })
        ForEachSquare((_, column, row) =>
        {
            if (!kind.Contains(Ground(column, row)) || !IsNear(near, column, row))
                return;
            Put(column, row);
            // A path would look like a row of stones.
            for (var share = 0.2f; share < 0.9f && kind == "="; share += 0.2f)
            {
                if (Ground(column + 1, row) == '=')
                    Put(column + share, row);
                if (Ground(column, row + 1) == '=')
                    Put(column, row + share);
            }

            // With straight edges, the island would look like a board.
            void Put(float x, float z) => Blot(new(x + 0.2f * MathF.Sin(z), height, -z + 0.2f * MathF.Sin(x * 0.8f)), size, size, color);
        });
    // Waves.
    for (var i = 0; i < 250 && Find(':', map) == null; i++)
    {
        var wave = Show("brush-line", new(Chance.Float(-14, 54), -1.1f, Chance.Float(-42, 14)));
        (wave.PixelsPerUnit, wave.Color) = (Chance.Float(400, 900), new(1, 1, 1, 0.25f));
    }
}

// Adds a way to the same digit on another map.
void AddWay(char digit, string scene, int column, int row)
{
    // From a cave, the player sees daylight.
    Blot(new(column, -0.2f, -row), 1.9f, 1.2f, Ground(column, row) == ':' ? "#f1e9d4" : "#1c1a1f");
    foreach (var (name, other) in maps)
        if (name != scene && Find(digit, other) is { } goal)
        {
            var way = Add<SceneChanger>($"Way {digit}", column, -row);
            AddArea(way, 1.6f, 0.6f);
            // Sen would be gone before he has reached it (startByTrigger).
            (way.startType, way.startByTrigger) = (EventStartType.TriggerEnter, false);
            // Players who still hold the key would walk straight back. So they arrive on that side of the way from which the map goes on.
            var (x, z) = (goal.X / other[0].Length - 0.5f, goal.Z / other.Length + 0.5f);
            var side = Math.Abs(x) > Math.Abs(z) ? new Vector3(x > 0 ? -1.5f : 1.5f, 0, 0) : new Vector3(0, 0, z > 0 ? -1.5f : 1.5f);
            way.target = [new(name, -1) { type = SceneTargetType.Position, position = goal + side, yRot = side.Z < 0 ? 180 : 0 }];
        }
}

// Calls the action with the letter, the column and the row of each square.
void ForEachSquare(Action<char, int, int> action)
{
    for (var row = 0; row < map.Length; row++)
        for (var column = 0; column < map[row].Length; column++)
            action(map[row][column], column, row);
}

static Vector3? Find(char letter, string[] map)
{
    var row = Array.FindIndex(map, line => line.Contains(letter));
    return row < 0 ? null : new(map[row].IndexOf(letter), 0, -row);
}

// Returns the letter of the ground in a square.
char Ground(int column, int row)
{
    if (row < 0 || row >= map.Length || column < 0 || column >= map[row].Length)
        return ' ';
    return " .,=:".Contains(map[row][column]) ? map[row][column] : Ground(column - 1, row);
}

// Returns whether a square or one beside it has this ground.
bool IsNear(string kinds, int column, int row)
{
    for (var i = 0; i < 9; i++)
        if (kinds.Contains(Ground(column + i % 3 - 1, row + i / 3 - 1)))
            return true;
    return false;
}

// Adds a person or a thing with this picture, or something invisible.
T Add<T>(string name, float x, float z, string? picture = null, float turn = 180) where T : Component, new()
{
    var part = world.Add(name);
    part.Transform.SetPlace(new(x, 0, z), Maths.AngleAxis(turn, Vector3.UnitY));
    var thing = Array.Find(things, thing => thing.Picture == picture);
    if (thing.Picture != null)
        ShowThing(part, thing.Picture, thing.Width, thing.Depth);
    else if (picture != null)
        ShowPerson(part, picture);
    var added = part.GetOrAdd<T>();
    if (picture != null && added is BaseInteraction interaction)
        LetClick(interaction);
    return added;
}

// Lays a picture on the ground. Higher ones cover lower ones.
SpriteRenderer Show(string name, Vector3 place, WorldObject? parent = null)
{
    var picture = world.Add(name, parent).Add<SpriteRenderer>();
    (picture.Picture, picture.PixelsPerUnit) = (Assets.Load<Texture>($"Pictures/{name}.png"), 80);
    picture.Transform.SetPlace(place, Maths.FromEuler(new(90, 0, 0)));
    return picture;
}

void Blot(Vector3 place, float width, float depth, string color, WorldObject? parent = null)
{
    var blot = Show("blot", place, parent);
    (blot.PixelsPerUnit, blot.Color, blot.Transform.LocalScale) = (128, Color.FromHex(color), new(width, depth, 1));
}

// Without its shadow, a person or a thing would seem to float.
void Shadow(WorldObject part, float width, float depth) =>
    Blot(part.Transform.Position with { Y = -0.3f }, width + 0.6f, depth + 0.5f, "#1a1a264d", part);

void ShowThing(WorldObject thing, string name, float width, float depth)
{
    var picture = Show($"flat-{name}", thing.Transform.Position, thing);
    // Things farther south cover those behind them.
    picture.Transform.Position += new Vector3(0, -thing.Transform.Position.Z / 100, (picture.Picture!.Height / 80f - depth) / 2);
    // People can walk through things without a width.
    if (width == 0)
        return;
    Shadow(thing, width, depth);
    thing.Add<BoxCollider>().Size = new(width, 4, depth);
}

WorldObject ShowPerson(WorldObject person, string picture)
{
    var body = person.Add<CharacterMover>();
    (body.Center, body.Radius, body.Height) = (new(0, 0.9f, 0), 0.42f, 1.8f);
    var figure = person.Add<Figure>();
    figure.picture = Show($"flat-{picture}", person.Transform.Position, person);
    figure.slash = Show("ring", person.Transform.Position, person);
    Shadow(person, 0.2f, 0);
    return person;
}

// From above, the player would have to click on feet. Now the whole picture counts.
static void LetClick(BaseInteraction interaction)
{
    var picture = interaction.WorldObject.InChildren<SpriteRenderer>(true)!;
    var touch = picture.WorldObject.Add<InteractionForwarder>();
    (touch.baseInteraction, touch.startType) = (interaction, EventStartType.Interact);
    var area = picture.WorldObject.GetOrAdd<BoxCollider>();
    // In the picture's own directions, this is above the heads.
    area.Center = new(0, 0, -2.5f);
    var isPerson = interaction.WorldObject.Get<Figure>().IsAlive();
    area.Size = isPerson ? new(1.2f, 2.4f, 0.1f) : new(picture.Picture!.Width / 80f, picture.Picture.Height / 80f, 0.1f);
}

static BoxCollider AddArea(Component part, float width, float length)
{
    var area = part.WorldObject.Add<BoxCollider>();
    (area.IsTrigger, area.Size) = (true, new(width, 4, length));
    return area;
}

// Lets the player talk to somebody or use something, as long as one of the goals is shown. Without goals, it is always possible.
static EventInteraction Meet(Component who, string[] goals, params BaseEventStep[] steps)
{
    var meeting = who.WorldObject.Add<EventInteraction>();
    meeting.startType = EventStartType.Interact;
    // Things would turn, too.
    meeting.turnToPlayer = who.WorldObject.Get<Figure>().IsAlive();
    var story = new GameEvent { actor = [new(ActorType.Player), new(ActorType.Object)], blockingEvent = true, blockPlayer = true };
    meeting.eventAsset = story.WithSteps(steps);
    var conditions = Array.ConvertAll(goals, goal => new CheckGameVariable { key = new("goal"), stringValue = new(goal) });
    meeting.variableCondition = new() { needed = Needed.One, gameVariable = conditions };
    // Things would disappear while their conditions aren't met.
    meeting.autoDestroy = false;
    LetClick(meeting);
    return meeting;
}

CombatantSetting Fighter(string name, string picture, int health) => new(name)
{
    prefab = ShowPerson(world.Add(name, templates), picture), noStatusDevelopment = true, startValue = [health, health],
    animationSystem = AnimationSystem.Custom, animationCustomName = nameof(Figure),
};

static Ability Blow(string name, int points)
{
    var blow = new ActiveAbility { targetChange = Change(Health, -points) };
    // A blow would reach everybody, however far away.
    blow.targetSettings.ownUseRange = true;
    var reach = new UseRange { type = BattleRangeType.Custom, custom = new() { useMax = true, maxRange = new(1.6f) } };
    blow.targetSettings.useRange = new() { useRealTimeRange = true, rangeRealTime = reach };
    // The fighter turns to his target and strikes. CalculateStep is the moment of the hit.
    var steps = new BattleEvent { calcNeeded = true }.WithSteps(new RotateToStep { toObject = true, targetObject = new(1) },
        new CombatantAnimationStep { typeID = Strike }, new WaitStep { time = new(0.15f) }, new CalculateStep(), new WaitStep { time = new(0.2f) });
    blow.animate = true;
    blow.animation = [new() { evt = steps }];
    return new(name) { level = [new() { active = blow }] };
}

// Raises or lowers a status value.
static StatusChange Change(int value, int points) => new()
{
    consume = [new() { statusID = value, simpleOperator = points < 0 ? SimpleOperator.Sub : SimpleOperator.Add, value = Math.Abs(points) }],
};

// Shows a text. Then the event goes on with the next step in the list, or ends if `next` is StepOrder.End.
static ShowDialogueStep Say(string text, string who = "", int next = -1) => new()
{
    next = next, dialogue = new() { guiBoxID = Message, useTitle = who != "", title = [who], message = [text] },
};

static ChangeGameVariableStep Goal(string text) => new() { change = new() { gameVariable = [new() { key = new("goal"), stringValue = new(text) }] } };

// A bar above each head, as long as a fight lasts.
static HUDSetting Lives(int box, CombatantHUDSetting whose)
{
    whose.gameState = new() { inBattle = Consider.Yes };
    whose.comScope = CombatantScope.Individual;
    whose.comPosOff = new(0, -180);
    // The fallen would keep theirs.
    whose.statusRequirement = [new() { status = new() { selectionID = Health, comparison = ValueCheck.IsGreater } }];
    whose.element = [new() { type = HUDStatusType.StatusValue, bounds = new() { width = 100, height = 12 }, status = new()
    {
        listValues = StatusValueListType.No, statusID = Health, useBar = true, overrideBar = true,
        bar = new() { image = [new() { image = new() { color = Red }, useEmpty = true, emptyImage = new() { color = Ink } }] },
    } }];
    return new("Lives") { guiBoxID = box, type = HUDType.Combatant, settings = whose };
}

static GUIBoxSetting Box(string name, Rect bounds, TextAnchor anchor = TextAnchor.UpperLeft) => new(name)
{
    // Long lists would lose their end.
    heightAdjustment = BoxHeightAdjustment.Auto, boxBounds = bounds, boxAnchor = anchor,
    boxPadding = bounds.Height < 100 ? new(20, 10, 20, 10) : new(24, 24, 24, 30),
    textFormat = Text(), buttonSettings = new() { textFormat = Text(), padding = new(18, 10, 18, 10) },
    nameTextFormat = Text(Paper), namePadding = new(20, 6, 20, 6), nameAdjWidth = true,
    // The player would have to hit the OK button.
    clickAccepts = true,
};

static GUIBoxButton Seal(float x, string word) => new(new(x, -24, 130, 48), word)
{
    settings = new() { textFormat = Text(Paper), alignment = TextAlignment.Center },
};

static TextFormat Text(int color = Ink) => new(color, -1) { fontSize = 30 };

static GuiSkin Skin(string name) => Assets.Load<GuiSkin>($"Skins/{name}.skin")!;

static MusicClip Music(string name) => new(name) { clip = Sound($"{name}.ogg"), doLoop = true };

static SoundClip Sound(string file) => Assets.Load<SoundClip>($"Resources/sound/{file}")!;

static CustomAnimation Calls(int type, string method) => new() { typeID = type, playMethod = new() { functionName = method } };

/// <summary>Attached to Sen: he walks towards the pointer while the mouse button is held.</summary>
public class Pointer : Script
{
    protected override void EveryFrame()
    {
        var way = Camera.Main!.ScreenToWorld(new(Input.MousePosition, 8)) - Transform.Position;
        way = Input.MouseHeld(0) && new Vector2(way.X, way.Z).Length() > 0.3f ? Maths.Normalize(way with { Y = 0 }) : default;
        Tarv.InputKeys.Get(1).SetAxis(way.X);
        Tarv.InputKeys.Get(2).SetAxis(way.Z);
    }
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

    public void Suffer() => Begin(Hit, "Damagesound1");

    public void Fall()
    {
        Begin(Death, "Fall1");
        // Others would stumble over the body, or could still talk to it.
        WorldObject.Get<CharacterMover>()!.Enabled = false;
        picture!.WorldObject.Get<BoxCollider>().Alive()?.Enabled = false;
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
        var turn = Transform.EulerAngles.Y + 80 - 160 * share;
        slash.Transform.SetPlace(place + Transform.Forward * 0.7f + new Vector3(0, 1, 0.5f), Maths.FromEuler(new(90, turn, 0)));
        // The person turns, but the picture stays upright. The feet are a third above its lower edge.
        picture.Transform.SetPlace(place + new Vector3(0, column == Death + 2 ? -0.2f : -place.Z / 100, Size / 80f / 6), Maths.FromEuler(new(90, 0, 0)));
    }
}

/// <summary>Darkness in which only lamps shine. In a cave, it is always there. Otherwise it waits for "Fall", and a boat comes.</summary>
public class Night : Script
{
    /// <summary>The number of squares in the darkness for each metre.</summary>
    private const int Detail = 2;
    public List<Vector3> lamps = [];

    /// <summary>The boat that comes at night; null in a cave.</summary>
    public Transform? boat;
    private readonly Texture shade = new(64 * Detail, 48 * Detail);
    private SpriteRenderer? picture;
    private float since = -1;

    public void Fall()
    {
        since = 0;
        // Two pieces would play at once.
        Tarv.Music[0].FadeOut(1, EaseType.Linear);
        Tarv.Audio.Alive()?.PlayOneShot(Assets.Load<SoundClip>("Music/victory.ogg")!);
    }

    protected override void WhenStarted()
    {
        picture = World.Current.Add("Shade").Add<SpriteRenderer>();
        (picture.Picture, picture.PixelsPerUnit) = (shade, Detail);
    }

    protected override void EveryFrame()
    {
        since += since < 0 ? 0 : Clock.Delta;
        var dark = boat == null ? 1 : Rise(0, 6);
        if (dark == 0)
            return;
        boat?.Position = Transform.Position + Vector3.Lerp(new(24, 0, -13), new(2, 0, -4.5f), Rise(9, 17));
        // One lamp after the other begins to shine, from here to the end of the island.
        var lights = lamps.ConvertAll(lamp => (lamp, boat == null ? 1 : Rise(2 + TimeTo(lamp), 4 + TimeTo(lamp))));
        // In a cave, the player has a light.
        if ((boat ?? Tarv.Game.GetPlayer().Alive()?.Transform) is { } bearer)
            lights.Add((bearer.Position, 1));
        var eye = Camera.Main!.Transform.Position;
        var corner = new Vector3(MathF.Round(eye.X) - 32, 0, MathF.Round(eye.Z) + 24);
        picture!.Transform.SetPlace(corner + new Vector3(32, 4, -24), Maths.FromEuler(new(90, 0, 0)));
        for (var y = 0; y < shade.Height; y++)
            for (var x = 0; x < shade.Width; x++)
            {
                var place = corner + new Vector3(x + 0.5f, 0, -y - 0.5f) / Detail;
                var light = 0f;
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
        if (since < 0)
            return;
        Camera.Main!.OrthographicSize = 4.5f + 8 * Rise(2, 7) - 5 * Rise(15, 19);
        Camera.Main.Transform.Position += new Vector3(0, 0, 7 * Rise(2, 7) - 9 * Rise(9, 14));
    }

    private float TimeTo(Vector3 lamp) => Vector3.Distance(lamp, Transform.Position) / 4;

    // Returns how much of the time between two moments has passed, from 0 to 1.
    private float Rise(float from, float to) => Math.Clamp((since - from) / (to - from), 0, 1);
}
