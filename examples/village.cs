#:project ../src/TarvFramework/TarvFramework.csproj
#:project ../src/Halden.Desktop/Halden.Desktop.csproj
using System;
using System.Numerics;
using Halden;
using Halden.Desktop;
using TarvFramework;
using TarvFramework.Events.Steps;
using TarvFramework.UI;

// A small role-playing game as most players expect it: two friends free a town from robbers. Begin your own game with it, because many
// settings have defaults that suit other kinds of games. A comment often says what would happen without the lines below it.
//
// Settings refer to each other by their positions in lists. These are the names of the positions.
const int MaxHealth = 0, Health = 1, MaxMagic = 2, Magic = 3, Experience = 4;
const int Cut = 0, Fire = 1, GreatCut = 2, Herb = 0;
const int Rin = 0, Ken = 1, Robber = 2, Thief = 3, Giant = 4, CampThief = 5;
const int Submit = 3, MenuAcross = 5, MenuUp = 6;
const int Message = 1, Friends = 2, Enemies = 3, Notice = 4, Quantity = 5, Ink = 0, Red = 1, Paper = 2;
const int Idle = 0, Run = 2, Hit = 7, Fall = 9, Strike = 12;
const int HitSound = 0, FallSound = 2, StrikeSound = 6, TitleMusic = 0, TownMusic = 1, FightMusic = 2;

// Appears above the window and in the title menu, and names the folder of the saved games. Two games with the same name would overwrite each
// other's.
const string Name = "The village";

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

new ProjectBuilder()
    .With<ColorsSettings>(section => section.data =
        [new("Ink", new(0.11f, 0.1f, 0.12f)), new("Red", new(0.78f, 0.25f, 0.17f)), new("Paper", new(0.95f, 0.91f, 0.83f))])
    .With<GameControlsSettings>(section =>
    {
        // The camera would turn with the player, who would run in circles while left or right is held.
        section.cameraControl.type = CameraControlType.TopDownBorder;
        // The camera would look at the player's feet (onChild).
        section.cameraControl.topDownBorderControl = new() { distance = 5, height = 1, onChild = "Shoulders" };
        // Walls would hide the player. People have a layer of their own (layerMask), or the camera would jump whenever somebody stands behind him.
        section.cameraControl.collisionCamera = new() { enable = true, childName = "Shoulders", moveTowards = 0.2f, layerMask = Layers.Of(0) };
        // The player would run on after the key is released.
        section.playerControl.speedSmoothing = 30;
        // A player who dies in the thieves' camp would glide on while the key is held.
        section.playerControl.moveDead = false;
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
        new("Horizontal", InputHandling.Down), new("Vertical", InputHandling.Down),
    ])
    .With<MusicClipsSettings>(section => section.data = [Music("bgmusic"), Music("bgtown"), Music("bgfight")])
    .With<GameSettings>(section =>
    {
        // In windows that aren't 16:9, texts would be squeezed (guiScaleMode), and boxes would be too far to the left (guiAnchor).
        (section.guiScaleMode, section.guiAnchor) = (GUIScaleMode.ScaleToFit, TextAnchor.MiddleCenter);
        // The player couldn't try again after a defeat (showChoice), and would walk on after dying outside a fight (fieldAuto). If Rin died in
        // the thieves' camp, the game would go on, because Ken, who isn't there, still lives (autoGroupDead).
        section.gameOver = new() { message = ["Game over"], showChoice = true, fieldAuto = true, autoGroupDead = false };
    })
    .With<BattleSystemSettings>(section =>
    {
        // For phases, write section.phase here. For time bars, write section.activeTime, and set fight.initialValueTime to 50, or the bars would
        // never fill. Also change the two lines with BattleSystemType.TurnBased.
        var fight = section.turnBased;
        // The player would walk around while choosing a command.
        fight.playerControl = BattleControlBlock.Battle;
        fight.startEvent = new BattleStartEvent().WithSteps(BeginFight());
        // A victory would bring nothing, and Ken would be left standing in the street.
        fight.victoryEvent = new BattleEndEvent().WithSteps(
            Play(TownMusic), new CollectBattleGainsStep { collectGains = new() { display = true } }, new DestroyCombatantsStep());
        // The robber would still be there, and attack again at once.
        fight.escapeEvent = new BattleEndEvent().WithSteps(Play(TownMusic), new DestroyCombatantsStep());
        // The game would go on after a defeat.
        fight.defeatEvent = new BattleEndEvent().WithSteps(new GameOverStep());
        // A friend who has fallen would still be dead after the victory.
        fight.bonuses = new() { reviveAfterBattle = true, reviveSetter = [new() { statusID = Health, value = 1 }] };
        // In real time, enemies would stand still.
        section.realTime.allowMoveAI = true;
        // They would leave nothing, or the player wouldn't see what they leave.
        section.realTime.gainsCollectImmediately = true;
        section.realTime.collectGains = new() { display = true, autoClose = true, blockAccept = true };
    })
    .With<StatusValuesSettings>(section => section.data =
    [
        new("Most health"), new("Health")
        {
            type = StatusValueType.Consumable, maxStatusID = MaxHealth, deathOn = StatusValueDeathType.OnMinimum,
            // No numbers would rise above those who are hit.
            useSubNotification = true, subText = RisingNumber(),
        },
        new("Most magic"), new("Magic") { type = StatusValueType.Consumable, maxStatusID = MaxMagic },
        new("Experience") { type = StatusValueType.Experience, expType = ExperienceType.Level },
    ])
    // The status values at the levels 1, 2 and 3. Health and magic have none, because only their maximum grows.
    .With<StatusDevelopmentsSettings>(section => section.data = [new("Friend") { maxLevel = 3, statusValue =
        [Curve(100, 120, 140), null, Curve(20, 25, 30), null, Curve(0, 10, 30)] }])
    // Blows would end after 0.1 seconds: movements on the same layer end each other.
    .With<AnimationsSettings>(section => section.data = [new("Person") { legacy =
    [
        new() { typeID = Idle, name = "Idle" }, new() { typeID = Run, name = "Run" }, Above(1, Strike, "Strike"), Above(2, Hit, "Hit"),
        Above(3, Fall, "Fall"),
    ] }])
    .With<AbilitiesSettings>(section => section.data =
    [
        Blow("Cut", 10), new("Fire") { level = [new() { active = new()
        {
            targetChange = Change(Health, -30), useCost = Change(Magic, -5), animate = true, animation = [new() { evt = Burn() }],
        } }] }, Blow("Great cut", 25, time: 0.5f),
    ])
    // Three herbs would be three lines in every list.
    .With<InventorySettings>(section => section.itemAddType = InventoryAddType.AutoStack)
    .With<ItemsSettings>(section => section.data = [new()
    {
        languageInfo = [new("Herb") { description = "Gives back 30 health." }],
        targetSettings = new() { targetType = TargetType.Self }, targetChange = Change(Health, 30), price = new() { buyPrice = 5, sellable = true },
        // Somebody in full health could eat it, and would only lose it.
        useRequirements = true, requirement = new()
            { req = [new() { status = new() { selectionID = Health, comparison = ValueCheck.IsLess, value = 100, setter = ValueSetter.Percent } }] },
    }])
    // In real time, Return would do nothing, or ask for a target each time (useAutoTarget).
    .With<ControlMapsSettings>(section => section.data = [new("Sword") { controlKey =
        [new() { key = Submit, type = ControlMapKeyType.Action, useAutoTarget = true, actionSettings = new() { type = ActionSelectType.Attack } }] }])
    .With<CombatantsSettings>(section => section.data =
    [
        Friend("Rin", "swordsman"), Friend("Ken", "companion"), Enemy("The robber", "highwayman", 50),
        Enemy("The thief", "ronin", 30), Enemy("The giant", "giant", 300, GreatCut, "Great"), Enemy("The thief", "ronin", 30, startsFights: false),
    ])
    .With<CombatantGroupsSettings>(section => section.data = [new("The friends") { member = [new() { id = Rin }, new() { id = Ken }], money = [20] }])
    // Everybody would stand on the same point.
    .With<BattleSpotsSettings>(section => (section.playerSpot, section.enemySpot) =
        ([Spot(-1.2f, -2), Spot(1.6f, -2), Spot(0.2f, -3.2f)], [Spot(0.6f, 2), Spot(-0.2f, 3), Spot(-2.4f, 2)]))
    // With the mouse alone, the player couldn't go back from the list of enemies (backButton).
    .With<BattleMenusSettings>(section => section.data = [new("Commands") { backButton = new() { type = AddButtonType.Last }, item =
    [
        new() { settings = new AttackBattleMenuItem { useAbilityInfo = true } },
        new() { settings = new ItemBattleMenuItem { typeDisplay = BMTypeDisplay.List } },
        new() { settings = new EscapeBattleMenuItem { useActionInfo = true } },
        new() { settings = new AbilityBattleMenuItem { typeDisplay = BMTypeDisplay.List } },
    ] }])
    // Messages about the fight would cover its menu. In the same box as the others, they would cover the first words after the fight.
    .With<BattleTextsSettings>(section => section.infoBoxID = Notice)
    // Positions and sizes are meant for a window of 1920 × 1080 pixels, and scaled in others.
    .With<GUIBoxesSettings>(section => section.data =
    [
        Box("Menu", new(100, 160, 440, 100)), Box("Message", new(560, 90, 800, 100)), Box("Friends", new(1480, 90, 360, 56)),
        Box("Enemies", new(1480, 296, 360, 56)), Box("Notice", new(560, 960, 800, 56)), Box("Quantity", new(560, 300, 440, 100)),
    ])
    .With<MainMenuSettings>(section =>
    {
        // No title menu would appear.
        section.mainMenuScene = "Title";
        section.autoCall = true;
        // A new game would begin in the title's scene, without the two friends.
        section.newGameScene = "Village";
        section.setStartGroup = true;
        // The friends would belong to the game, but nobody would stand in the village (SpawnPlayerStep).
        section.startEvent = new GameEvent { blockPlayer = true }.WithSteps(new SpawnPlayerStep(),
            Say("Robbers have taken the town. Their leader, a giant, is waiting beside the red gate of the shrine."),
            Say("Walk with the arrow keys. Return talks, chooses, and strikes at the thieves by the north gate."));
        section.menu.useTitle = true;
        section.menu.title = [Name];
        // There would be no button to continue the last game.
        section.menu.showContinue = true;
        // This button would be there, but dead, before the player has saved a game.
        section.menu.hideContinue = true;
        // Later, the menu would begin with "New Game" instead.
        section.menu.selectLoad = false;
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
        // Loading a game would revive the robber at the gate.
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
    // The question how many herbs the player wants would cover their list.
    .With<QuantitySelectionsSettings>(section => section.data = [new("How many?") { guiBoxID = Quantity }])
    .With<ShopLayoutsSettings>(section => section.data = [new("Usual")
    {
        // The player could only buy.
        showBuySell = true, buySellPart = new(),
        // The player wouldn't know how much money is left, nor what a herb is good for.
        listPart = new() { useTitle = true, title = ["Your money: #currency.inventory0#"], backButton = new() { type = AddButtonType.Last } },
        showDesc = true, descPart = new() { guiBoxID = Message },
    }])
    .With<ShopsSettings>(section => section.data = [new("Stall") { item = [new() { itemID = Herb }] }])
    // Enemies would be listed even before the fight.
    .With<HUDsSettings>(section => section.data =
    [
        Lives(Friends, new() { player = true }),
        Lives(Enemies, new() { enemy = true, statusRequirement = [new() { status = new() { statusNeeded = StatusNeeded.InBattle } }] }),
    ])
    .Start(world);
DataCheck.Watch();

// A scene's file contains only what other scenes and saved games refer to. Everything else comes from here, each time the scene is loaded.
// Somebody who has joined the friends would be there again: add such people only if Tarv.Game.ActiveGroup.GetMember returns null.
Scenes.Loaded += (scene, _) =>
{
    AddMusic(world.Add("Music"), EventStartType.Autostart, scene.Name == "Title" ? TitleMusic : TownMusic);
    if (scene.Name == "Village")
        FillVillage();
};
Scenes.Load("Title");
GameWindow.Run(world, new() { Title = Name });

void FillVillage()
{
    // In One Stroke, which has the same town, this gate is closed. Here it is open, and invisible walls keep the player on the road before it.
    world.Find("Closed South Gate")!.Active = false;
    AddWall(-4.5f, -16, 1, 18);
    AddWall(4.5f, -16, 1, 18);
    AddWall(0, -21, 10, 1);

    Add<SavePoint>("Stone", 2.6f, -13, "place-stone-figure").startType = EventStartType.Interact;
    var merchant = Add<ShopInteraction>("Merchant", 3, 4.6f, "merchant", turn: 270);
    merchant.startType = EventStartType.Interact;
    Add<Transform>("Neighbour", -2.2f, 9, "neighbour", turn: 60, "Talking");
    Add<Transform>("Weaver", -1.2f, 9.6f, "weaver", turn: 240);

    // At the inn, everybody recovers. An event is a list of steps, and each answer leads to one of them. Without StepOrder.End, the steps of the
    // other answer would follow.
    var host = Add<EventInteraction>("Host", 2.3f, 26.4f, "innkeeper", turn: 200);
    host.startType = EventStartType.Interact;
    host.eventAsset = new GameEvent { actor = [new(ActorType.Player)], blockingEvent = true, blockPlayer = true }.WithSteps(
        Ask("Stay for the night?", ("Yes", StepOrder.To("sleep")), ("No", StepOrder.To("leave"))),
        StepOrder.At("sleep", new RegenerateStep { wholeGroup = true, reviveDead = true }), Say("You feel much better.", next: StepOrder.End),
        StepOrder.At("leave", Say("Beware of the thieves by the north gate!", "The host")));

    // The player sees these two before the fight.
    AddEnemy(Robber, 0, -8);
    var last = AddEnemy(Giant, 6.8f, 29.6f);
    // The giant speaks first.
    last.useDefaultStart = false;
    last.startEventAsset = new BattleStartEvent().WithSteps([Say("This town is mine. Go home, or fight!", "The giant"), .. BeginFight()]);
    // The last fight has its own end, which leads back to the title.
    last.useDefaultEnd = false;
    last.victoryEventAsset = new BattleEndEvent().WithSteps(Play(TownMusic), Say("The town is free again. The end."), new ExitGameStep());
    last.defeatEventAsset = new BattleEndEvent().WithSteps(new GameOverStep());
    // After a flight, only Ken goes (all). If the giant went as well, the player couldn't come back and win.
    last.escapeEventAsset = new BattleEndEvent().WithSteps(Play(TownMusic), new DestroyCombatantsStep { all = false });

    // In the upper street, fights begin by chance while the player walks.
    var street = Add<RandomBattleArea>("Upper street", 9, 47);
    AddArea(street, 12, 18);
    street.battleType = BattleSystemType.TurnBased;
    street.combatant = One(Thief);
    // There would be a fight every few steps.
    street.minBattleDistance = 10;
    // The friends would hide each other: without an arena that moves along, their places would turn with the player.
    street.battleComponentObject = AddArena(0, 0).WorldObject;
    street.setBCPos = true;

    // At the north gate, the player fights in real time while he is in this area.
    var camp = Add<RealTimeBattleArea>("Camp", 7, 66);
    AddArea(camp, 14, 14);
    // Such a fight has no events that could change the music.
    AddMusic(camp.WorldObject, EventStartType.TriggerEnter, FightMusic);
    AddMusic(camp.WorldObject, EventStartType.TriggerExit, TownMusic);
    var thieves = Add<CombatantSpawner>("Thieves", 7, 70);
    // If the player left the camp for a moment, a usual thief would fight on alone, and the other would only look on.
    thieves.combatant = One(CampThief);
    thieves.quantity = [2];
    // Nobody would be there.
    thieves.startType = EventStartType.Autostart;
    // They would neither strike nor be hit.
    thieves.battleType = BattleSystemType.RealTime;
    // After a defeat, "Retry" would be dead.
    var retry = camp.WorldObject.Add<SavePoint>();
    retry.savePointType = SavePointType.RetryPoint;
    retry.startType = EventStartType.TriggerEnter;
}

// Adds an enemy who waits for the player.
BattleComponent AddEnemy(int enemy, float x, float z)
{
    var arena = AddArena(x, z - 2);
    var lair = Add<CombatantSpawner>("Lair", x, z, turn: 180);
    lair.startType = EventStartType.Autostart;
    lair.combatant = One(enemy);
    lair.battleType = BattleSystemType.TurnBased;
    lair.battleComponentObject = arena.WorldObject;
    // After a flight, nobody would be there when the player returns.
    lair.useSceneID = false;
    // He would be back even after his death.
    lair.rememberCombatants = true;
    lair.spawnerID = $"{x} {z}";
    return arena;
}

BattleComponent AddArena(float x, float z)
{
    var arena = Add<BattleComponent>("Arena", x, z);
    arena.startType = EventStartType.None;
    // Only one fight could begin in each arena.
    arena.useSceneID = false;
    return arena;
}

static void AddMusic(WorldObject place, EventStartType start, int music)
{
    var player = place.Add<MusicPlayer>();
    player.startType = start;
    player.musicID = music;
    // The old music would stop at once.
    player.playType = MusicPlayType.FadeTo;
    // At the camp's edge, the town's music would play during the fight: it would begin when the player's body leaves the camp. The fight lasts
    // until his trigger has left, too.
    player.startByCollider = false;
}

// Adds a person, a thing or, without a model, something that nobody sees.
T Add<T>(string name, float x, float z, string? model = null, float turn = 0, string movement = "Waiting") where T : Component, new()
{
    var part = model == null ? world.Add(name) : world.Copy(Model(model));
    part.Name = name;
    part.Transform.SetPlace(new(x, 0, z), Maths.AngleAxis(turn, Vector3.UnitY));
    if (part.InChildren<SkinnedRenderer>().IsAlive())
    {
        AddBody(part);
        // People would stand there with outstretched arms.
        var clips = part.GetOrAdd<ClipPlayer>();
        clips.Add(Movement(movement), loop: true);
        clips.Play(movement);
    }
    // With a box around it, nobody could walk through a gate.
    else if (model != null)
        part.Add<MeshCollider>().Mesh = part.InChildren<MeshRenderer>()!.Meshes[0];
    return part.GetOrAdd<T>();
}

static void AddBody(WorldObject person)
{
    person.Layer = 1;
    var body = person.GetOrAdd<CharacterMover>();
    body.Center = new(0, 0.9f, 0);
    body.Radius = 0.3f;
    body.Height = 1.8f;
}

void AddWall(float x, float z, float width, float length)
{
    var wall = AddArea(Add<Transform>("Wall", x, z), width, length);
    wall.IsTrigger = false;
    // The camera would jump into the head of a player who stands in front of it. It looks past this layer.
    wall.WorldObject.Layer = 2;
}

static BoxCollider AddArea(Component part, float width, float length)
{
    var area = part.WorldObject.Add<BoxCollider>();
    area.IsTrigger = true;
    area.Size = new(width, 4, length);
    return area;
}

static BattleCombatant[] One(int enemy) => [new() { factionID = 1, useGroup = false, member = new() { id = enemy } }];

CombatantSetting Friend(string name, string model)
{
    var friend = Fighter(name, model, 100, Cut);
    friend.noStatusDevelopment = false;
    friend.abilityDevelopment.atLevel = [new() { abilityID = Fire }];
    friend.controlMap = [0];
    world.Add("Shoulders", friend.prefab).Transform.LocalPosition = new(0, 1.4f, 0);
    // The player could use things only by clicking on them. Return uses the nearest thing in this trigger. If it had no object of its own, it would
    // count as the player's body, and fights by chance would begin beside their area.
    var reach = world.Add("Reach", friend.prefab).Add<SphereCollider>();
    reach.IsTrigger = true;
    reach.Radius = 1.5f;
    reach.WorldObject.Add<InteractionController>().interactWithNearest = true;
    return friend;
}

CombatantSetting Enemy(string name, string model, int health, int blow = Cut, string style = "", bool startsFights = true)
{
    var enemy = Fighter(name, model, health, blow, style);
    enemy.useExpReward = true;
    enemy.expReward = [new() { statusID = Experience, rewardValue = new(10) }];
    // The player could slip past the robber at the gate.
    enemy.battleStartRange.range = 2.5f;
    // Without this, he fights only in areas like the thieves' camp.
    enemy.autoStartBattles = startsFights;
    // In real time, he would stand still.
    enemy.useMoveAI = true;
    // He would strike without a pause.
    enemy.aiTimeout = 1.5f;
    return enemy;
}

CombatantSetting Fighter(string name, string model, int health, int blow, string style = "")
{
    // People with the same model get all of this, too, for example the sword.
    var figure = Model(model);
    AddBody(figure);
    figure.PutIntoHand(Model(style == "Great" ? "weapon-greatsword" : "weapon-katana"));
    var clips = figure.Add<ClipPlayer>();
    clips.Add(Movement($"{style}Idle"), "Idle", loop: true);
    clips.Add(Movement($"{style}Run"), "Run", loop: true);
    clips.Add(Movement($"{style}Cut1"), "Strike");
    clips.Add(Movement($"{style}HitAbove"), "Hit");
    clips.Add(Movement("Death"), "Fall");
    // Without SimpleMove, enemies would stand still in real time.
    figure.Add<SimpleMove>();
    return new(name)
    {
        prefab = figure, noStatusDevelopment = true, startValue = [health, health], baseAttack = [new() { id = blow }],
        battleSound =
        [
            new() { typeID = StrikeSound, audioClip = Sound("Atk1.wav") }, new() { typeID = HitSound, audioClip = Sound("Damagesound1.wav") },
            new() { typeID = FallSound, audioClip = Sound("Fall1.wav") },
        ],
        // People would run at 6 metres per second, and their feet would slide over the ground.
        moveSettings = new() { runSpeed = new(4.5f) },
        // The fallen would disappear at once.
        animateDeath = true, deathEvent = [new() { evt = Die() }],
        // This is what a friend has at first, and what an enemy leaves.
        itemDrop = [new() { id = Herb }],
        // An AI would command everybody except the leader (aiControlled), and people would glide (autoMoveAnimation).
        aiControlled = false, autoMoveAnimation = true,
    };
}

// The blade reaches the target after `time`, in seconds.
static Ability Blow(string name, int points, float time = 0.12f)
{
    var blow = new ActiveAbility { targetChange = Change(Health, -points) };
    // In real time, everybody would hit everybody from 10 metres away. With a range, enemies come as near as they need to.
    var reach = new UseRange { type = BattleRangeType.Custom, custom = new() { useMax = true, maxRange = new(1.5f) } };
    blow.targetSettings.ownUseRange = true;
    blow.targetSettings.useRange = new() { useRealTimeRange = true, rangeRealTime = reach };
    // When it is his turn, the fighter runs to his target and back.
    var inTurns = new BattleEvent().WithSteps([RunTo(new(1)), .. Swing(time), RunTo(new() { type = StepObjectType.Waypoint }), TurnToTarget()]);
    blow.animate = true;
    blow.animation =
    [
        new() { battleSystemCheck = new() { realTime = false }, evt = inTurns },
        new() { battleSystemCheck = new() { turnBased = false, activeTime = false, phase = false }, evt = new BattleEvent().WithSteps(Swing(time)) },
    ];
    return new(name) { level = [new() { active = blow }] };
}

// The steps of a blow. In the events of fights, 0 is the fighter, 1 is the target, and the first waypoint is where the fighter stood before.
static BaseEventStep[] Swing(float time) =>
[
    TurnToTarget(), new CombatantAnimationStep { typeID = Strike },
    SoundOf(StrikeSound), new WaitStep { time = new(time) }, new CalculateStep(), SoundOf(HitSound, 1), new WaitStep { time = new(0.3f) },
    // The fighter would glide away in the pose of his blow, and another one right after it wouldn't be shown.
    new CombatantAnimationStep { typeID = Strike, stop = true }, new WaitStep { time = new(0.12f) },
];

// Plays a fighter's own sound. Without oneShot, it would cut off his last one.
static PlaySoundStep SoundOf(int sound, int fighter = 0) =>
    new() { onObject = new(fighter), useSoundType = true, soundTypeID = sound, audio = new() { oneShot = true } };

static RotateToStep TurnToTarget() => new() { toObject = true, targetObject = new(1) };

static ChangePositionStep RunTo(EventObjectSetting goal) => new()
{
    move = true, wait = true, toObject = true, targetObject = goal, useSpeed = true, speedType = MoveSpeedType.Run, stopAtTarget = true,
    distance = goal.type == StepObjectType.Actor ? 1.5f : 0,
    // The fight would wait for ever if somebody were in the way.
    secureMove = true,
};

// The body touches the ground after a second.
static TarvBattleEvent Die() => new BattleEvent().WithSteps(
    new DeathAnimationEventStep { stopMoveAnimations = true }, new WaitStep(), SoundOf(FallSound), new WaitStep { time = new(1.6f) });

static TarvBattleEvent Burn() => new BattleEvent
{
    prefab = [new() { prefab = Assets.Load<WorldObject>("Templates/flames.template") }], audioClip = [new() { clip = Sound("FirePot.wav") }],
}.WithSteps(
    new CombatantAnimationStep { typeID = Strike }, new SpawnPrefabStep { useObject = new(1) }, new PlaySoundStep { onObject = new(1) },
    new WaitStep { time = new(0.5f) }, new CalculateStep(), new WaitStep { time = new(0.8f) }, new DestroyPrefabStep());

static HUDSetting Lives(int box, CombatantHUDSetting whose)
{
    // The HUD would never appear: by default, it has conditions that are never met.
    whose.gameState = new();
    // The boxes would touch each other.
    whose.comOff = new(0, 62);
    var name = new HUDStatus { type = HUDStatusType.Information, information = new() { text = ["%n"], textFormat = Text() } };
    var bar = new HUDStatus { type = HUDStatusType.StatusValue, bounds = new() { position = new(160, 8), width = 160, height = 20 } };
    // The bar's size would be in percent, and adapt to its content.
    bar.bounds.isPercentWidth = bar.bounds.isPercentHeight = bar.bounds.adjustWidth = bar.bounds.adjustHeight = false;
    bar.status = new() { listValues = StatusValueListType.No, statusID = Health, useBar = true, overrideBar = true };
    bar.status.bar = new() { image = [new() { image = new() { color = Red } }] };
    whose.element = [name, bar];
    return new("Lives") { guiBoxID = box, type = HUDType.Combatant, settings = whose };
}

static GUIBoxSetting Box(string name, Rect bounds) => new(name)
{
    // Long lists would lose their end.
    heightAdjustment = BoxHeightAdjustment.Auto, boxBounds = bounds, boxPadding = bounds.Height < 100 ? new(20, 10, 20, 10) : new(24, 24, 24, 30),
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

static DisplayTextSettings RisingNumber() => new("%")
{
    textFormat = new(Red, Paper) { fontSize = 90, font = Assets.Load<Font>("Fonts/Sumi.ttf"), outlineOffset = new(4, 4) },
    position = [new() { baseOffset = new(0, 1.8f, 0) }], destroyTime = 0.9f,
    moveEvent = new MoveEvent().WithSteps(new ChangePositionStep
    {
        move = true, wait = true, time = new(0.8f), position = new(new(0, 0.4f, 0)), localPosition = true, ignoreHeightDistance = false, face = false,
    }),
};

// After a defeat, only players who have saved could try again (AutoSaveGameStep). Now everybody can, from the beginning of the fight. The player
// would stay where the fight has begun, perhaps inside the robber (PlaceAtSpotsStep), and look past him (LookAtEnemiesStep).
static BaseEventStep[] BeginFight() =>
    [new AutoSaveGameStep { retry = true }, new SpawnCombatantsStep(), new PlaceAtSpotsStep(), new LookAtEnemiesStep(), Play(FightMusic)];

// Shows a text. Then the event goes on with the next step in the list, or ends if `next` is StepOrder.End.
static ShowDialogueStep Say(string text, string who = "", int next = -1) =>
    new() { next = next, dialogue = new() { guiBoxID = Message, useTitle = who != "", title = [who], message = [text] } };

static ShowDialogueStep Ask(string question, params (string Text, int Next)[] answers)
{
    var step = Say(question);
    step.dialogue.type = DialogueType.Choice;
    step.dialogue.choiceOption = Array.ConvertAll(answers, answer => new ChoiceOption { content = [new(answer.Text)], next = answer.Next });
    return step;
}

static ChangeMusicStep Play(int music) => new() { music = new() { type = MusicPlayType.FadeTo, id = music } };

static MusicClip Music(string name) => new(name) { clip = Sound($"{name}.ogg"), doLoop = true };

static SoundClip Sound(string file) => Assets.Load<SoundClip>($"Resources/sound/{file}")!;

static WorldObject Model(string name) => Assets.Load<WorldObject>($"Models/{name}.glb")!;

static MotionClip Movement(string name) => Assets.Load<MotionClip>($"Models/motion.glb#{name}")!;

static GuiSkin Skin(string name) => Assets.Load<GuiSkin>($"Skins/{name}.skin")!;

static LearnStatusValue Curve(params int[] levels) => new() { type = StatDevType.Curve, levelValue = levels };

static LegacyAnimation Above(int layer, int type, string name) => new() { typeID = type, name = name, setLayer = true, layer = layer };

// Raises or lowers a status value.
static StatusChange Change(int value, int points) => new()
{
    consume = [new() { statusID = value, simpleOperator = points < 0 ? SimpleOperator.Sub : SimpleOperator.Add, value = Math.Abs(points) }],
};

static GroupSpots Spot(float x, float z) => new() { spot = new() { spot = new(x, 0, z) } };
