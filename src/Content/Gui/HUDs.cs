using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using TarvFramework.UI;

namespace Content;

/// <summary>The displays on the screen, such as life bars, the compass and hints.</summary>
internal sealed class HUDs : SectionContent<HUDsSettings>
{
    protected override void Fill(HUDsSettings section) => section.data = ById<HUDID, HUDSetting>(new()
    {
        [HUDID.Player] = Fighters("Player", GUIBoxID.HUD, new() { player = true }, HUDBarFilling.LeftToRight),
        [HUDID.Opponents] = Fighters("Opponents", GUIBoxID.OpponentHUD, new() { enemy = true }, HUDBarFilling.RightToLeft, new() { phase = false }),
        [HUDID.BoardOpponents] = BoardOpponents(),
        [HUDID.Talk] = Hint("Talk", new() { any = false, evtInt = true }, "話す", "Talk", "交谈"),
        [HUDID.Open] = Hint("Open", new() { any = false, itemBox = true }, "開ける", "Open", "打开"),
        [HUDID.Remember] = Hint("Remember", new() { any = false, savePoint = true }, "手を合わせる", "Pray", "合掌"),
        [HUDID.Compass] = Compass(),
        [HUDID.Provisions] = Provisions(),
        [HUDID.Wounds] = Wounds(),
        [HUDID.Errands] = Errands(),
        [HUDID.Pick] = Hint("Pick", new() { any = false, item = true }, "摘む", "Pick it", "采摘"),
    });

    #region In the town

    private static GameState Walking => new() { inBattle = Consider.No, inPause = Consider.No, inSceneChange = Consider.No, inEvent = Consider.No, inMenu = Consider.No };

    private static VariableCondition Travels => new() { gameVariable = [new() { key = new(GameVariables.Travels), type = GameVariableType.Bool }] };

    /// <summary>
    /// Returns the slot for provisions, which the player eats by pressing a key or clicking. The slot is faint while
    /// the player is in full health, since he can't eat then.
    /// </summary>
    private static HUDSetting Provisions()
    {
        var format = new TextFormat((int)ColorID.Paper, -1) { fontSize = 30 };
        var eat = Words.Key(GameVariables.EatKey);
        var slip = new ShortcutSlotDisplay
        {
            useImage = true, image = new() { color = (int)ColorID.Ink, useAlphaMask = true, useMaterial = true, maskMaterial = Brush },
            content =
            [
                new() { text = new() { text = Words.Each($"{eat}　%n", $"{eat}   %n", $"{eat}　%n"), textFormat = format }, position = new(28, 0), anchor = TextAnchor.MiddleLeft, relativeTo = TextAnchor.MiddleLeft },
                new() { text = new() { text = PerLanguage.Text("%"), textFormat = format }, position = new(-40, 0), anchor = TextAnchor.MiddleRight, relativeTo = TextAnchor.MiddleRight },
            ],
        };
        var element = new HUDStatus
        {
            type = HUDStatusType.Shortcut, bounds = new() { height = 56, adjustWidth = false, adjustHeight = false },
            shortcut = new() { columns = 1, enableClick = true, clickCount = 1, useClickUse = true, ownSlotLayouts = true, slotLayout = new() { assigned = slip } },
        };
        // Without food there is no box, so that the player can walk by a click here.
        var food = Enumerable.Range(0, Tarv.Items.Count).Where(static id => Tarv.Items.Get(id).itemType == (int)ItemTypeID.Provisions);
        return LowerRight("Provisions", GUIBoxID.Provisions, element,
            [.. food.Select(static id => new BaseStatusRequirement { statusNeeded = StatusNeeded.Inventory, itemCheck = new() { id = id } })]);
    }

    /// <summary>Returns the player's life bar, which is shown only while he is hurt.</summary>
    private static HUDSetting Wounds()
    {
        var life = Life(HUDBarFilling.LeftToRight);
        life.bounds = new() { height = 14, adjustWidth = false, adjustHeight = false };
        (life.status!.bar!.image[0].useEmpty, life.status.bar.image[0].emptyImage) = (true, Stroke(ColorID.Ink));
        return LowerRight("Wounds", GUIBoxID.Wounds, life,
            [new() { selectionID = (int)StatusValueID.Health, comparison = ValueCheck.IsLess, value = 100, setter = ValueSetter.Percent }]);
    }

    /// <summary>
    /// Returns a display in the lower right corner, which is shown while the player meets one of the requirements. It is hidden while
    /// an event controls the player, since the box of a question would cover a part of it.
    /// </summary>
    private static HUDSetting LowerRight(string name, GUIBoxID box, HUDStatus element, BaseStatusRequirement[] requirements)
    {
        var walking = Walking;
        walking.inControl = Consider.Yes;
        return new(name)
        {
            guiBoxID = (int)box, type = HUDType.Combatant,
            settings = new CombatantHUDSetting
            {
                player = true, onlyLeader = true, gameState = walking, variableCondition = Travels, element = [element],
                needed = Needed.One, statusRequirement = Array.ConvertAll(requirements, static status => new StatusRequirement { status = status }),
            },
        };
    }

    /// <summary>Returns the list of the current errands, which shows how much of each is done. It appears below the compass.</summary>
    private static HUDSetting Errands()
    {
        var text = new TextFormat((int)ColorID.Paper, (int)ColorID.Ink) { fontSize = 28, shadowOffset = new(2, 2) };
        return new("Errands")
        {
            guiBoxID = (int)GUIBoxID.Errands, type = HUDType.Quest,
            settings = new QuestHUDSetting
            {
                gameState = Walking, variableCondition = Travels, hideEmptyHUD = true,
                element =
                [
                    new()
                    {
                        questText = PerLanguage.Text(""), taskText = PerLanguage.Text("%rfi"), taskReqText = Words.Each("%n　%／%m", "%n   %/%m", "%n　%／%m"),
                        textFormat = text, taskTextFormat = text, questSpacing = 4, taskSpacing = 0,
                    },
                ],
            },
        };
    }

    /// <summary>
    /// Returns the compass: a stroke of ink with the four directions, and below it the places that the player has heard of.
    /// </summary>
    private static HUDSetting Compass()
    {
        var bar = new NavigationHUDSetting
        {
            navDisplayRange = 170,
            gameState = Walking,
            variableCondition = Travels,
            element =
            [
                Tick(), Point(HUDNavigationType.North, ColorID.Ember, "北", "N", "北"), Point(HUDNavigationType.East, ColorID.Paper, "東", "E", "东"),
                Point(HUDNavigationType.South, ColorID.Paper, "南", "S", "南"), Point(HUDNavigationType.West, ColorID.Paper, "西", "W", "西"),
                Marker(Places.Yard, Mark(ColorID.Straw)), Place(Places.Yard, "稽古場", "Practice Yard", "练武场"),
                Marker(Places.Town, Mark(ColorID.Straw)), Place(Places.Town, "宿場町", "Town", "驿镇"),
                Next(Places.Ferry, "渡し", "Ferry", "渡口"), Next(Places.NorthGate, "北の門", "North Gate", "北门"), Next(Places.Barrier, "関所", "Barrier", "关卡"),
                Marker(Places.Ahead, Mark(ColorID.Vermilion)), Marker(Places.ToTheLeft, Turn("left")), Marker(Places.ToTheRight, Turn("right")),
            ],
        };
        bar.image.backgroundImage = [Ink()];
        // The brush stroke behind the compass is longer than the compass, so that no letters are on its dry ends.
        bar.image.backgroundImage[0].bounds = new(-44, -8, 664, 64);
        return new("Compass") { guiBoxID = (int)GUIBoxID.Compass, type = HUDType.Navigation, settings = bar };
    }

    private static HUDNavigation Tick() => new()
    {
        type = HUDNavigationType.Separation, separations = 5, bounds = new(-1, 18, 3, 12),
        content = [new() { bounds = new(0, 0, 3, 12), useImage = true, image = new() { color = (int)ColorID.Straw } }],
    };

    private static HUDNavigation Point(HUDNavigationType point, ColorID color, string japanese, string english, string chinese) => new()
    {
        type = point, bounds = new(-30, 1, 60, 44), forceSize = true,
        content = [Word(new(0, 0, 60, 44), new((int)color, -1) { fontSize = 32 }, japanese, english, chinese)],
    };

    /// <summary>
    /// Returns the compass label of a place that the player knows. The label keeps away from the ends of the compass,
    /// where it would be cut off.
    /// </summary>
    private static HUDNavigation Place(string name, string japanese, string english, string chinese)
    {
        var place = Marker(name, Name(24, 70, japanese, english, chinese));
        place.sideLimit = 50;
        return place;
    }

    /// <summary>Returns the compass label of the journey's next stop. It appears higher than the labels of other places.</summary>
    private static HUDNavigation Next(string name, string japanese, string english, string chinese) => Marker(name, Name(28, 36, japanese, english, chinese));

    private static HUDNavigation Marker(string name, params NavigationLabelHUD[] content) => new()
    {
        type = HUDNavigationType.NavigationMarker, markerType = name, bounds = new(-120, 20, 240, 110), forceSize = true, content = content,
    };

    private static NavigationLabelHUD[] Name(int size, float below, string japanese, string english, string chinese) =>
    [
        new() { bounds = new(30, below, 180, size + 10), useImage = true, image = Printed(ColorID.Ink, Brush) },
        Word(new(0, below + 2, 240, size + 10), new((int)ColorID.Paper, -1) { fontSize = size }, japanese, english, chinese),
    ];

    private static NavigationLabelHUD Mark(ColorID color) => Word(new(0, 17, 240, 24), new((int)color, -1) { fontSize = 20 }, "◆", "◆", "◆");

    private static NavigationLabelHUD Turn(string way) => new()
    {
        bounds = new(103, 13, 34, 34), useImage = true, image = Printed(ColorID.Vermilion, Assets.Load<Material>($"Materials/turn-{way}.material")),
    };

    private static BaseImage Printed(ColorID color, Material? shape) => new() { color = (int)color, useAlphaMask = true, useMaterial = true, maskMaterial = shape };

    private static NavigationLabelHUD Word(Rect bounds, TextFormat format, string japanese, string english, string chinese) => new()
    {
        bounds = bounds, text = new() { text = Words.Each(japanese, english, chinese), alignment = TextAlignment.Center, textFormat = format },
    };

    #endregion

    private static string Use => Words.Key(GameVariables.UseKey);

    /// <summary>Returns a hint that says what the player can do here, by pressing a key or clicking the hint.</summary>
    private static HUDSetting Hint(string name, InteractionCheck kind, string japanese, string english, string chinese) => new(name)
    {
        guiBoxID = (int)GUIBoxID.Hint,
        type = HUDType.Interaction,
        settings = new InteractionHUDSetting
        {
            interaction = kind,
            interactClick = true,
            element = [new()
            {
                text = Words.Each($"{Use}　{japanese}", $"{Use}   {english}", $"{Use}　{chinese}"),
                alignment = TextAlignment.Center, textFormat = new((int)ColorID.Paper, -1) { fontSize = 30 },
            }],
        },
    };

    /// <summary>
    /// Returns the display for one side's fighters. It is hidden in a pause, because it would cover the stage's
    /// panels. Combatants who only look on aren't shown.
    /// </summary>
    private static HUDSetting Fighters(string name, GUIBoxID box, CombatantHUDSetting kind, HUDBarFilling filling, BattleSystemCheck? where = null)
    {
        kind.gameState = new() { inBattle = Consider.Yes, inPause = Consider.No, inSceneChange = Consider.No, battleSystemCheck = where ?? new() };
        kind.statusRequirement = [new() { status = new() { statusNeeded = StatusNeeded.InBattle } }];
        kind.comOff = new(0, 92);
        kind.image.backgroundImage = [Ink()];
        var isPlayers = filling == HUDBarFilling.LeftToRight;
        kind.element =
        [
            TimeRim(), Life(filling), Time(filling), Written("%n", isPlayers ? (TextAnchor.MiddleLeft, 30) : (TextAnchor.MiddleRight, -30)),
            // "%to" is the fighter's place in the turn order of turn-based fights. It is a number, or a word during his own turn.
            Written("%to", isPlayers ? (TextAnchor.MiddleRight, -30) : (TextAnchor.MiddleLeft, 30)),
        ];
        return new(name) { guiBoxID = (int)box, type = HUDType.Combatant, settings = kind };
    }

    /// <summary>Returns the display for opponents on the board. It is small, since there is little room beside the board.</summary>
    private static HUDSetting BoardOpponents()
    {
        var hud = Fighters("Board opponents", GUIBoxID.BoardHUD, new() { enemy = true }, HUDBarFilling.RightToLeft, new() { turnBased = false, activeTime = false, realTime = false });
        var kind = (CombatantHUDSetting)hud.settings;
        var (life, name) = (Life(HUDBarFilling.RightToLeft), Written("%n", (TextAnchor.MiddleRight, -16)));
        (life.bounds.height, name.information!.textFormat.fontSize) = (40, 25);
        name.bounds.position.Y = 20;
        (kind.comOff, kind.image.backgroundImage[0].bounds, kind.element) = (new(0, 52), new(-7, -7, 270, 54), [life, name]);
        return hud;
    }

    private static HUDStatus Life(HUDBarFilling filling) => new()
    {
        type = HUDStatusType.StatusValue,
        bounds = new() { height = 56, adjustWidth = false, adjustHeight = false },
        status = new()
        {
            listValues = StatusValueListType.No, statusID = (int)StatusValueID.Health, useBar = true, overrideBar = true,
            bar = new()
            {
                filling = filling,
                image = [new() { image = Stroke(ColorID.Vermilion), useNegativeChanges = true, negativeChangesImage = Stroke(ColorID.Paper) }],
            },
        },
    };

    /// <summary>Returns the time bar below the health bar. It grows until the fighter can act.</summary>
    private static HUDStatus Time(HUDBarFilling filling) => new()
    {
        type = HUDStatusType.Timebar,
        bounds = new() { position = new(10, 54), width = 96, height = 24, adjustWidth = false, adjustHeight = false },
        timebar = new() { useBar = true, bar = new() { filling = filling, hideEmpty = true, image = [new() { image = Stroke(ColorID.Straw) }] } },
    };

    /// <summary>Returns the dark background of the time bar, which makes it visible in front of a bright sky.</summary>
    private static HUDStatus TimeRim() => new()
    {
        type = HUDStatusType.Timebar,
        bounds = new() { position = new(0, 46), width = 100, height = 40, adjustWidth = false, adjustHeight = false },
        timebar = new() { useBar = true, bar = new() { hideEmpty = true, image = [new() { image = Stroke(ColorID.Ink), useEmpty = true, emptyImage = Stroke(ColorID.Ink) }] } },
    };

    /// <summary>Returns the dark brush stroke behind the life bars and the compass. It keeps them visible in front of any sky.</summary>
    private static RelativeImage Ink() => new()
    {
        bounds = new(-12, -10, 484, 76), color = (int)ColorID.Ink, useAlphaMask = true, useMaterial = true, maskMaterial = Brush,
    };

    private static Material? Brush => Assets.Load<Material>("Materials/brush-bar.material");

    /// <summary>
    /// Returns the look of a bar that is painted as a single brush stroke. The filled part and the empty part each show their own piece
    /// of the stroke, instead of the whole stroke squeezed together.
    /// </summary>
    private static BarImage Stroke(ColorID color) => new()
    {
        color = (int)color, useAlphaMask = true, useMaterial = true, maskMaterial = Brush, cropImage = true,
    };

    /// <summary>Returns text that is vertically centred on the life bar, even if there is a time bar below.</summary>
    private static HUDStatus Written(string text, (TextAnchor Side, float Inwards) place) => new()
    {
        type = HUDStatusType.Information,
        bounds = new()
        {
            anchor = place.Side, relativeTo = place.Side == TextAnchor.MiddleLeft ? TextAnchor.UpperLeft : TextAnchor.UpperRight, position = new Vector2(place.Inwards, 28),
        },
        // The shadow keeps the text readable over the bright part of the life bar, which shows the life that was just lost.
        information = new() { text = PerLanguage.Text(text), textFormat = new((int)ColorID.White, (int)ColorID.Ink) { fontSize = 34, shadowOffset = new(2, 2) } },
    };
}
