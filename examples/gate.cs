#:project ../src/TarvFramework/TarvFramework.csproj
#:project ../src/Halden.Desktop/Halden.Desktop.csproj
using System;
using System.Numerics;
using Halden;
using Halden.Desktop;
using TarvFramework;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;
using TarvFramework.UI;

// A fight on a grid, in which whole sides take turns: three friends win a gate back from three robbers and a giant. Start it with
// "dotnet run examples/gate.cs". It is played with the mouse, or with the arrow keys, Return and Escape. Most comments say what would
// happen without the line below them.

// Definitions refer to each other by their positions in lists. These are the positions in the lists below.
const int MaxHealth = 0, Health = 1;
const int Cut = 0, Thrust = 1, FirePot = 2, Slash = 3, Cleave = 4;
const int Sen = 0, Aki = 1, Toru = 2, Robber = 3, Spearman = 4, Giant = 5;
const int White = 0, Black = 1, Red = 2, Blue = 3;
const int TextBox = 1, TalkBox = 2, TurnBox = 3, LifeBox = 4, QuestionBox = 5;
const int Ground = 0, Rocks = 1;
const int MenuAcross = 5, MenuUp = 6;
const int FightMusic = 0, VictoryMusic = 1, DefeatMusic = 2;
// The kinds of movements. All but the last one are in the list from the beginning.
const int Idle = 0, Run = 2, Hurt = 7, Death = 9, Victory = 11, Strike = 12, Throw = 13;

// The length of a square's sides, in metres.
const float Square = 1.6f;

// The board as the player sees it. Friends begin on F, and enemies on E. Rocks (#) block the way and the view.
string[] map =
[
    ". . E . E . .",
    ". E . . . E .",
    ". # . . # . .",
    ". . # . . . #",
    ". . . . # . .",
    ". . F F F . .",
];

// Chance would decide the same at every start (Seed).
using var world = World.Create(new WorldSettings { ContentFolder = ContentFolder.Find(), Seed = Environment.TickCount });
// The console would show only errors, no warnings.
world.Log.Written += line => Console.Error.WriteLine(line);

world.Copy(Assets.Load<WorldObject>("Templates/place-level1.template")!);
var eye = world.Add("Eye").Add<Camera>();
// The window would stay empty.
eye.WorldObject.Tag = "MainCamera";
eye.Transform.SetPlace(new(0, 10.5f, -5.5f), Maths.FromEuler(new(37.5f, 0, 0)));
eye.FieldOfView = 39;

// The game copies the marks on the squares from here. If this object were active, the originals would lie in the yard, too.
var originals = world.Add("Originals");
originals.Active = false;

new ProjectBuilder()
    .With<ColorsSettings>(section => section.data = [.. section.data, new("Red", Color.FromHex("#c8402b")), new("Blue", Color.FromHex("#2a70a8"))])
    .With<GameControlsSettings>(section =>
    {
        // The camera would follow Sen.
        section.cameraControl.type = CameraControlType.None;
        // Menus would miss quick presses.
        section.cursorTimeout = 0.05f;
        // Menus would use the keys for walking. Nobody needs those here, but your game may have a camp between two fights.
        section.menuControls.horizontalAxisID = MenuAcross;
        section.menuControls.verticalAxisID = MenuUp;
    })
    // Only the arrow keys, Return and the right Ctrl key would work. With these names, WASD, Escape and a gamepad do, too.
    .With<InputKeysSettings>(section => section.data =
    [
        new("None"), new("Horizontal", InputHandling.Hold), new("Vertical", InputHandling.Hold),
        new("Submit", InputHandling.Down), new("Cancel", InputHandling.Down),
        new("Horizontal", InputHandling.Down), new("Vertical", InputHandling.Down),
    ])
    .With<AnimationTypesSettings>(section => section.data = [.. section.data, new("Throw")])
    .With<AnimationsSettings>(section => section.data = [new("Fighter") { legacy =
    [
        new() { typeID = Idle, name = "Idle" }, new() { typeID = Run, name = "Run" },
        Once(Hurt, "Hurt"), Once(Strike, "Strike"), Once(Throw, "Throw"), Once(Victory, "Victory"),
        // The fallen would stand up again (StopAll).
        new() { typeID = Death, name = "Death", playMode = ClipPlayMode.StopAll },
    ] }])
    // In windows that aren't 16:9, texts would be squeezed (guiScaleMode), and boxes would be too far to the left (guiAnchor).
    .With<GameSettings>(section => (section.guiScaleMode, section.guiAnchor) = (GUIScaleMode.ScaleToFit, TextAnchor.LowerCenter))
    .With<MusicClipsSettings>(section => section.data =
        [Music("Resources/sound/bgfight", doLoop: true), Music("Music/victory"), Music("Music/defeat")])
    .With<BattleSystemSettings>(section =>
    {
        var fight = section.phase;
        // The side whose name comes first in the alphabet would begin.
        fight.sorter = new(TypeSorting.ID);
        // Nobody would act before all friends have chosen.
        fight.activeCommand = true;
        // The arrow keys would also move Sen off his square.
        fight.playerControl = BattleControlBlock.Battle;
        // The player would have to choose "Walk" in each turn, and couldn't strike afterwards.
        fight.playerAutoGridMove = AutoGridMoveType.FirstAction;
        (fight.actionsPerTurn.ownGridMoveCost, fight.actionsPerTurn.gridMoveCostSetting) = (true, new() { cost = new(0) });
        fight.startEvent = new BattleStartEvent().WithSteps(
            new ShowBattleGridStep(), new SpawnCombatantsStep(), new PlaceOnGridStep { useDeploymentCells = true }, new LookAtEnemiesStep(), Play(FightMusic),
            Show(new() { guiBoxID = TalkBox, useTitle = true, title = ["Sen"], message = ["Robbers hold our gate, with a giant to help them. Let's win it back!"] }));

        var grid = section.gridSettings;
        grid.cellSize = Square;
        grid.cellSelection = new()
        {
            useInputSelection = true, horizontalAxisID = MenuAcross, verticalAxisID = MenuUp, useCameraDirection = true, cursorTimeout = 0.05f,
            selectAudio = Sound("WoodKakesound1").clip, selectVolume = 0.3f, acceptAudio = Sound("WoodKakesound2").clip, acceptVolume = 0.6f,
            cancelAudio = Sound("WoodKakesound2").clip, cancelVolume = 0.4f,
            // Keys would have no effect while the mouse rests on the board (mouseMoveOnly).
            mouseTouch = new(active: true), mouseHoverSelect = true, mouseMoveOnly = true,
            // A click beside the board would choose the nearest square.
            mouseLimitSelectionRange = true, mouseSelectionRange = Square,
        };
        var walk = grid.moveCommand;
        walk.moveRange = new(4);
        // People could walk on and on (useOnlyOnce), and would have to leave their square (allowCancel).
        (walk.useOnlyOnce, walk.allowCancel) = (true, true);
        // They would be at their goal at once.
        (walk.animate, walk.battleEvent) = (true, [new() { evt = Walk() }]);
        (walk.showInfo, walk.info) = (true, Hint("%un: choose a blue square to walk to, or the white one to stay."));
        var aim = grid.targetCellSelection;
        aim.allowCancel = true;
        (aim.showInfo, aim.info) = (true, Hint("%an: choose the middle of the fire."));

        var marks = section.gridHighlights;
        marks.moveRangeHighlight = Mark("cell-wash", "#2a70a8a8");
        marks.movePathHighlight = Mark("cell-wash", "#2a4068c8");
        marks.useRangeHighlight = Mark("cell-wash", "#d9731ab0");
        marks.affectRangeHighlight = Mark("cell-wash", "#7d1714d8");
        marks.moveSelectionHighlight = marks.targetCellSelectionHighlight = marks.availableTargetEnemyHighlight = Mark("cell-frame", "#c8402bff");
        marks.noMoveSelectionHighlight = marks.noTargetCellSelectionHighlight = Mark("cell-frame", "#1c1a1fb0");
        marks.selectingPlayerHighlight = Mark("cell-frame", "#f6f1e3ff");
        // The square of the friend who walks would look as if he couldn't stay there.
        marks.selectingPriority = true;
        // The player would only see where people can walk, not what they can hit.
        marks.useRangeActionSelection = marks.useRangeTargetSelection = marks.affectRangeTargetSelection = marks.availableTargetTargetSelection = true;
    })
    .With<StatusValuesSettings>(section => section.data =
    [
        new("Most health"),
        new("Health")
        {
            type = StatusValueType.Consumable, maxStatusID = MaxHealth, deathOn = StatusValueDeathType.OnMinimum,
            // Nobody would see how hard a blow was.
            useSubNotification = true,
            subText = new("%") { textFormat = new(White, Black) { fontSize = 52 }, position = [new() { baseOffset = new(0, 2.2f, 0) }], destroyTime = 1.2f },
        },
    ])
    .With<AbilitiesSettings>(section => section.data =
    [
        Skill("Cut", "Hits an enemy beside you.", damage: 20, reach: 1, Blow()),
        Skill("Thrust", "Reaches two squares, but not past rocks or people.", damage: 15, reach: 2, Blow(lift: 0.15f)),
        Skill("Fire pot", "Burns a square and all beside it, friends too.", damage: 15, reach: 3, Fire(), burns: true),
        Skill("Slash", "", damage: 14, reach: 1, Blow()),
        Skill("Cleave", "", damage: 25, reach: 1, Blow(lift: 0.4f)),
    ])
    .With<FactionsSettings>(section =>
        (section.data[0].phaseStartAsset, section.data[1].phaseStartAsset) = (Announce("Your turn"), Announce("The robbers' turn")))
    // Enemies strike if they can reach somebody. Otherwise they walk to the nearest friend, and then try again.
    .With<BattleAIsSettings>(section => section.data = [new("Enemy") { startIndex = 0, step = StepOrder.InOrder(
        new AttackStep { needTargets = true },
        new GetNearestStep { targetType = BattleAITargetType.Enemy },
        new GridMoveStep { gridMove = new() { targetCells = new(1), ignoreBlockingCombatants = true } }) }])
    .With<CombatantsSettings>(section => section.data =
    [
        Fighter("Sen", "swordsman", "katana", "", health: 70, Cut),
        Fighter("Aki", "lancer", "spear", "Spear", health: 60, Thrust),
        Fighter("Toru", "companion", "short", "", health: 50, Cut, FirePot),
        Fighter("The robber", "highwayman", "katana-worn", "", health: 34, Slash),
        Fighter("The spearman", "ronin", "spear", "Spear", health: 30, Thrust),
        Fighter("The giant", "giant", "greatsword", "Great", health: 90, Cleave),
    ])
    .With<CombatantGroupsSettings>(section => section.data = [new("The friends") { member = [new() { id = Sen }, new() { id = Aki }, new() { id = Toru }] }])
    .With<BattleSettings>(section =>
    {
        // Nobody would flinch.
        section.playDamageAnim = true;
        // Clicks on people would do nothing.
        section.targetMouseTouch = new(active: true);
        // The player wouldn't see whom a name in a menu means. Now a ring is around his feet.
        (section.useTargetCursor, section.cursorPrefab) = (true, Picture("ring", "#c8402be0"));
        section.cursorMount = new() { offset = new(0, 0.03f, 0), rotationOffset = new(90, 0, 0) };
    })
    .With<BattleMenusSettings>(section => section.data = [new("Commands") { useDesc = true, descBoxID = TextBox, item =
    [
        new() { settings = new AbilityBattleMenuItem { typeDisplay = BMTypeDisplay.List } },
        new() { type = BMItemType.End, settings = new EndBattleMenuItem { button = [new("Wait")] } },
        new() { type = BMItemType.GridMove, settings = new GridMoveBattleMenuItem { button = [new("Walk")] } },
    ] }])
    // A text about each action would cover the hints.
    .With<BattleTextsSettings>(section => section.showInfo = false)
    .With<BattleGridCellTypesSettings>(section => section.data =
    [
        new("Ground") { template = Lying("cell-frame", "#1c1a1f30") },
        new("Rocks") { blocked = true, template = new()
            { template = Assets.Load<WorldObject>("Models/place-rocks.glb"), positionOffset = new(0.2f, 0, 0.1f), setScale = true, scale = new(0.6f) } },
    ])
    // Positions and sizes are meant for a window of 1920 × 1080 pixels, and scaled in others.
    .With<GUIBoxesSettings>(section => section.data =
    [
        Box("Menu", 50, 330, 330, TextAnchor.UpperLeft), Box("Text", 960, 1066, 960, TextAnchor.LowerCenter),
        Box("Talk", 960, 1066, 1300, TextAnchor.LowerCenter), Box("Turn", 960, 40, 360, TextAnchor.UpperCenter),
        // Clicks on a bar would miss the square behind it (cursorOver).
        new("Life") { boxBounds = new(0, 0, 110, 14), boxAnchor = TextAnchor.LowerCenter, showBox = false, boxPadding = default, cursorOver = false },
        Box("Question", 960, 40, 1300, TextAnchor.UpperCenter),
    ])
    // The friends wouldn't be there.
    .With<MainMenuSettings>(section => section.setStartGroup = true)
    .With<MenuSettings>(section =>
    {
        // Boxes would be dark and plain.
        (section.skins.skin, section.skins.selectSkin) = (Assets.Load<GuiSkin>("Skins/paper.skin"), Assets.Load<GuiSkin>("Skins/paper-chosen.skin"));
        section.skins.okSkin = section.skins.nameSkin = Assets.Load<GuiSkin>("Skins/seal.skin");
        section.audio.cursorMoveAudio = Sound("WoodKakesound1").clip;
        section.audio.acceptAudio = section.audio.cancelAudio = Sound("WoodKakesound2").clip;
        // Menus would be louder than the fight.
        (section.audio.cursorMoveVolume, section.audio.acceptVolume, section.audio.cancelVolume) = (0.3f, 0.6f, 0.4f);
        section.okCancel.ok = new(new(-110, -62, 90, 46), "OK") { settings = new() { padding = new(20, 5, 20, 5), textFormat = Text(White) } };
    })
    .With<HUDsSettings>(section => section.data = [Lives("Friends", Blue, new() { player = true }), Lives("Enemies", Red, new() { enemy = true })])
    .Start(world, starter => starter.startGame = true);
// Reports mistakes in the settings above.
DataCheck.Watch();

var board = world.Add("Board").Add<BattleGridComponent>();
(board.rows, board.columns) = (map.Length, map[0].Length / 2 + 1);
board.Transform.Position = new(0, 0, 7);
BattleGridGenerator.Generate(board);
foreach (var row in board.cellRow)
    foreach (var cell in row.cell)
    {
        var sign = map[cell!.row][2 * cell.column];
        cell.cellTypeID = sign == '#' ? Rocks : Ground;
        cell.ownDeployment = true;
        cell.deployment = new() { type = sign switch { 'F' => GridDeploymentType.Player, 'E' => GridDeploymentType.Enemy, _ => GridDeploymentType.None } };
    }

var arena = world.Add("Arena").Add<BattleComponent>();
arena.battleType = BattleSystemType.Phase;
(arena.gridUseType, arena.gridObject) = (GridUseBattleType.DefinedGrid, board);
arena.combatant = Array.ConvertAll([Robber, Spearman, Robber, Giant], id => new BattleCombatant { factionID = 1, useGroup = false, member = new() { id = id } });
// Only one of them would come.
arena.allGroups = true;
// Nobody could try again.
arena.useSceneID = false;
arena.useDefaultEnd = false;
arena.victoryEventAsset = End(VictoryMusic, "The gate is ours again, and tonight the village will sleep. Fight once more?");
arena.defeatEventAsset = End(DefeatMusic, "The robbers keep the gate. Try again?");
// After each fight, the next one begins (repeatExecution), unless an event has led to another scene.
var story = arena.WorldObject.Add<EventInteraction>();
(story.startType, story.repeatExecution) = (EventStartType.Autostart, true);
story.eventAsset = new GameEvent { actor = [new(ActorType.Object)] }.WithSteps(new StartBattleStep { onObject = new(0) });

GameWindow.Run(world, new() { Title = "The gate" });

// Makes a person with a weapon. "Spear" and "Great" are the beginnings of the names of movements for long weapons.
static CombatantSetting Fighter(string name, string model, string weapon, string style, int health, params int[] skills)
{
    var figure = Assets.Load<WorldObject>($"Models/{model}.glb")!;
    figure.Transform.LocalScale = new(model == "giant" ? 1.25f : 1);
    var body = figure.Add<CharacterMover>();
    // The mouse would find him on the squares beside and behind him, too.
    (body.Radius, body.Height) = (0.3f, 1.4f);
    // He would stand in the ground up to his belt.
    body.Center = new(0, 0.7f, 0);
    figure.PutIntoHand(Assets.Load<WorldObject>($"Models/weapon-{weapon}.glb")!);
    var movements = figure.Add<ClipPlayer>();
    Add("Idle", style == "" ? "StanceMiddle" : $"{style}Stance", loop: true);
    Add("Run", style == "" ? "StanceRun" : $"{style}Run", loop: true);
    Add("Strike", $"{style}Cut1");
    Add("Hurt", $"{style}HitAbove");
    Add("Throw", "Throws");
    Add("Victory", "Victory");
    Add("Death", "Death");
    return new(name)
    {
        prefab = figure, noStatusDevelopment = true, startValue = [health, health],
        baseAttack = [new() { id = skills[0] }], abilityDevelopment = new() { atLevel = Array.ConvertAll(skills, id => new LearnAbility { abilityID = id }) },
        // He would glide (autoMoveAnimation), an AI would command the friends (aiControlled), and enemies would only stand there (aiBehaviour).
        autoMoveAnimation = true, aiControlled = false, aiBehaviour = [new()],
        animateDeath = true, deathEvent = [new() { evt = new BattleEvent { audioClip = [Sound("Fall1")] }.WithSteps(
            new CombatantAnimationStep { animate = new(0), typeID = Death },
            // Nobody could step onto the square of a fallen friend.
            new SetGridCellCombatantStep { combatantObject = new(0), useNearestCell = true, setType = SetCellCombatantType.Remove },
            new WaitStep { time = new(1.1f) }, new PlaySoundStep(),
            new FadeObjectStep { onObject = new(0), color = new(time: 0.7f, startAlpha: 1, endAlpha: 0), wait = true },
            // A fallen friend would still catch clicks, although nobody sees him.
            new EnableComponentStep { onObject = new(0), name = nameof(CharacterMover) }) }],
    };

    void Add(string clip, string movement, bool loop = false) => movements.Add(Assets.Load<MotionClip>($"Models/motion.glb#{movement}")!, clip, loop);
}

static Ability Skill(string name, string about, int damage, int reach, TarvBattleEvent show, bool burns = false)
{
    var use = new ActiveAbility { animate = true, animation = [new() { evt = show }] };
    use.targetChange = new() { consume = [new() { statusID = Health, simpleOperator = SimpleOperator.Sub, value = damage }] };
    var target = use.targetSettings;
    (target.ownUseRange, target.useRange) = (true, Near(new() { gridRange = reach, addOriginCell = false, useLineOfSight = !burns }));
    if (burns)
    {
        // Fire needs a square instead of an enemy, and hits everybody on it and beside it.
        (target.targetType, target.targetRange, target.noneSelectGridCell) = (TargetType.All, TargetRange.None, true);
        (target.affectRangeType, target.rangeAffect) = (AffectRangeType.Execution, Near(new()));
    }
    var skill = new Ability(name) { level = [new() { active = use }] };
    skill.languageInfo![0].description = about;
    return skill;

    static UseRangeSettings Near(GridRangeSetting squares)
    {
        squares.gridShapeType = GridShapeType.Range;
        return new() { rangeDefault = new() { type = BattleRangeType.Custom, custom = new() { gridSettings = squares } } };
    }
}

// In these events, 0 is the fighter who acts, and 1 whom he hits. CalculateStep is the moment of the hit. A long weapon has to be
// raised first, which takes `lift` seconds.
static TarvBattleEvent Blow(float lift = 0) => new BattleEvent { calcNeeded = true, audioClip = [Sound("Bunsound1"), Sound("Damagesound1")] }.WithSteps(
    new RotateToStep { toObject = true, targetObject = new(1), useCenter = true }, new WaitStep { time = new(0.2f) },
    new CombatantAnimationStep { animate = new(0), typeID = Strike }, new WaitStep { time = new(lift) },
    new PlaySoundStep { onObject = new(0) }, new WaitStep { time = new(0.1f) },
    new CalculateStep(), new PlaySoundStep { onObject = new(1), id = 1 }, Redden(), new WaitStep { time = new(0.9f) });

static TarvBattleEvent Fire() => new BattleEvent { calcNeeded = true, audioClip = [Sound("FirePot")], prefab = [Original("fire-pot"), Original("flames")] }.WithSteps(
    new RotateToStep { toObject = true, targetObject = new(1), useCenter = true }, new CombatantAnimationStep { animate = new(0), typeID = Throw },
    new WaitStep { time = new(0.45f) }, new SpawnPrefabStep { useObject = new(0), place = new() { offset = new(0, 1.5f, 0.5f) } },
    new ChangePositionStep
    {
        moveObject = new() { type = StepObjectType.Prefab }, toObject = true, targetObject = new(1), useCenter = true, ignoreHeightDistance = false,
        move = true, wait = true, time = new(0.35f),
    },
    new DestroyPrefabStep(), new SpawnPrefabStep { id = 1, useObject = new(1) }, new PlaySoundStep { onObject = new(0) },
    new CalculateStep(), Redden(), new WaitStep { time = new(1.4f) });

static FadeObjectStep Redden()
{
    var red = new FadeColorSettings { time = 0.4f, fromCurrent = true, alpha = false, green = true, blue = true, endColor = new(1, 0.1f, 0.1f) };
    return new() { onObject = new(1), flash = true, color = red };
}

static TarvBattleEvent Walk() => new BattleEvent().WithSteps(
    StepOrder.At("next", new StoreGridPathStep { foundObject = new() { objectKey = new("square"), changeType = ListChangeType.Set }, removeFromPath = true }),
    new ChangePositionStep
    {
        toObject = true, targetObject = new() { type = StepObjectType.FoundObjects, objectKey = new("square") }, ignoreRadius = true,
        move = true, wait = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = 4, stopAtTarget = true,
        // The body of somebody who has just fallen would stop him.
        useController = false,
    },
    new HasGridPathLeftStep { nextFail = StepOrder.To("next") });

static TarvPhaseChangeEvent Announce(string text) => new PhaseChangeEvent().WithSteps(
    Show(new() { guiBoxID = TurnBox, type = DialogueType.AutoClose, time = new(1.5f), blockAccept = true, message = [text] }));

// After "Yes", all friends are alive and well again, and the next fight gives them new figures.
static TarvBattleEndEvent End(int music, string question) => new BattleEndEvent().WithSteps(
    Play(music), new WaitStep { time = new(2) },
    Show(new() { guiBoxID = QuestionBox, type = DialogueType.Choice, message = [question], choiceOption = [Answer("Yes", "again"), Answer("No", "leave")] }),
    StepOrder.At("leave", new CallFunctionStep { name = "Halden.Device", isStatic = true, method = new() { functionName = "Quit" }, next = StepOrder.End }),
    StepOrder.At("again", new DestroyCombatantsStep { player = true }), new RegenerateStep { wholeGroup = true, reviveDead = true });

static ChoiceOption Answer(string text, string step) => new() { content = [new(text)], next = StepOrder.To(step) };

static ShowDialogueStep Show(DialogueChoice dialogue) => new() { dialogue = dialogue };

static InfoBoxChoice Hint(string text) => new() { guiBoxID = TextBox, infoText = [text] };

GridHighlight Mark(string picture, string color) => new() { enable = true, ownHighlight = true, highlight = new() { useTemplate = true, template = Lying(picture, color) } };

// A picture that lies flat on a square. Frames are above areas.
GridCellTemplate Lying(string picture, string color) =>
    new() { template = Picture(picture, color), positionOffset = new(0, picture == "cell-frame" ? 0.02f : 0.015f, 0), rotationOffset = new(90, 0, 0) };

WorldObject Picture(string name, string color)
{
    var picture = world.Add(name, originals).Add<SpriteRenderer>();
    picture.Picture = Assets.Load<Texture>($"Pictures/{name}.png")!;
    picture.Color = Color.FromHex(color);
    picture.PixelsPerUnit = picture.Picture.Width / Square;
    return picture.WorldObject;
}

// A bar above each head.
static HUDSetting Lives(string name, int color, CombatantHUDSetting bars)
{
    (bars.comScope, bars.comPosOff) = (CombatantScope.Individual, new(0, -134));
    // No bars would appear: by default, they have conditions that are never met.
    bars.gameState = new();
    // The fallen would keep theirs.
    bars.statusRequirement = [new() { status = new() { selectionID = Health, comparison = ValueCheck.IsGreater } }];
    bars.element = [new() { type = HUDStatusType.StatusValue, bounds = new() { width = 100, height = 12 }, status = new()
    {
        listValues = StatusValueListType.No, statusID = Health, useBar = true, overrideBar = true,
        bar = new() { image = [new() { image = new() { color = color }, useEmpty = true, emptyImage = new() { color = Black } }] },
    } }];
    return new(name) { guiBoxID = LifeBox, type = HUDType.Combatant, settings = bars };
}

static GUIBoxSetting Box(string name, float x, float y, float width, TextAnchor anchor)
{
    var box = new GUIBoxSetting(name) { boxBounds = new(x, y, width, 0), boxAnchor = anchor, heightAdjustment = BoxHeightAdjustment.Auto, loop = true };
    // The OK button would cover the end of the text.
    box.boxPadding = new(24, 16, name == "Talk" ? 130 : 24, 16);
    (box.nameAdjWidth, box.namePadding) = (true, new(14, 8, 14, 8));
    // The player would have to hit the OK button.
    box.clickAccepts = true;
    box.textFormat = box.buttonSettings.textFormat = Text(Black);
    box.nameTextFormat = Text(White);
    return box;
}

static TextFormat Text(int color) => new(color, -1) { fontSize = 32 };

// On the same layer as "Idle", a movement would end at once.
static LegacyAnimation Once(int type, string clip) => new() { typeID = type, name = clip, setLayer = true, layer = 1 };

static MusicClip Music(string file, bool doLoop = false) => new(file) { clip = Assets.Load<SoundClip>($"{file}.ogg"), doLoop = doLoop };

static ChangeMusicStep Play(int music) => new() { music = new() { type = MusicPlayType.FadeTo, id = music } };

static EventAudio Sound(string name) => new() { clip = Assets.Load<SoundClip>($"Resources/sound/{name}.wav") };

static EventPrefab Original(string name) => new() { prefab = Assets.Load<WorldObject>($"Templates/{name}.template") };
