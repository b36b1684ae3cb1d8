using System.Numerics;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>The boxes in which the game shows texts and menus. By default, they look like paper with a border of ink.</summary>
internal sealed class GuiBoxes : SectionContent<GUIBoxesSettings>
{
    protected override void Fill(GUIBoxesSettings section)
    {
        var boxes = Common();
        BookBoxes.Add(boxes);
        section.data = ById(boxes);
    }

    private static Entries<GUIBoxID, GUIBoxSetting> Common() => new()
    {
        [GUIBoxID.Speech] = Speech(),
        [GUIBoxID.HUD] = Lives("HUD", 30),
        [GUIBoxID.Notice] = Notice("Notice"),
        [GUIBoxID.News] = Notice("News"),
        [GUIBoxID.Information] = Information(),
        [GUIBoxID.OpponentHUD] = Lives("Opponent HUD", 1430),
        [GUIBoxID.BattleMenu] = BattleMenu(),
        [GUIBoxID.BattleHint] = BattleHint(),
        [GUIBoxID.BattleTarget] = BattleTarget(),
        [GUIBoxID.Hint] = Hint(),
        [GUIBoxID.Question] = Question(),
        [GUIBoxID.Entry] = Entry(),
        [GUIBoxID.Compass] = Compass(),
        [GUIBoxID.Provisions] = LowerRight("Provisions", new(1470, 978, 394, 56), takesClicks: true),
        [GUIBoxID.Wounds] = LowerRight("Wounds", new(1482, 958, 362, 14), takesClicks: false),
        [GUIBoxID.Errands] = Errands(),
        [GUIBoxID.DuelHint] = DuelHint(),
        [GUIBoxID.Chest] = Chest(),
        [GUIBoxID.BoardHUD] = BoardHUD(),
        [GUIBoxID.Way] = Way(),
        [GUIBoxID.Gains] = Gains(),
        [GUIBoxID.Sky] = Sky(),
        [GUIBoxID.RingHint] = RingHint(),
        [GUIBoxID.BattleList] = BattleList(),
        [GUIBoxID.Thought] = Thought(),
    };

    /// <summary>Returns the box for dialogues, at the lower edge of the screen, with the speaker's name on a seal.</summary>
    private static GUIBoxSetting Speech() => Rising(new("Speech")
    {
        layerID = (int)GUILayerID.Boxes,
        boxBounds = new(960, 1040, 1280, 230),
        boxAnchor = TextAnchor.LowerCenter,
        boxPadding = new(48, 44, 120, 30),
        textFormat = Text(36),
        lineSpacing = 8,
        useTextTyping = true,
        // Keys that are still held keep working, so that the player can walk on as soon as the dialogue is closed.
        resetHaldenInput = false,
        typingInterval = 0.025f,
        nameBounds = new(40, 24, 200, 56),
        nameAdjWidth = true,
        nameAdjHeight = true,
        namePadding = new(24, 8, 24, 8),
        nameTextFormat = Text(32, ColorID.White),
        ownButtons = true,
        buttons = new() { useCancel = false, ok = NextButton() },
        clickAccepts = true,
    });

    /// <summary>
    /// Returns the box that shows a picture of the road ahead, with a text below it. Events pass the picture as the speaker's portrait.
    /// </summary>
    private static GUIBoxSetting Way()
    {
        var box = Speech();
        (box.name, box.layerID, box.textFormat) = ("Way", (int)GUILayerID.Front, Text(32));
        (box.boxBounds, box.boxAnchor, box.boxPadding) = (new(960, 540, 1104, 868), TextAnchor.MiddleCenter, new(48, 712, 130, 16));
        (box.ownPortraitPosition, box.portraitPosition) = (true, new()
        {
            isRelative = true, relativeTo = TextAnchor.UpperCenter, anchor = TextAnchor.UpperCenter, position = new(0, 32), boxPosition = PortraitBoxPosition.InFront,
            setSize = true, imageSize = new(1040, 650),
        });
        (box.openBoxBehaviour, box.closeBoxBehaviour) = (new() { useFade = true }, new(closes: true) { useFade = true });
        box.openBoxBehaviour.fade.time = box.closeBoxBehaviour.fade.time = 0.4f;
        return box;
    }

    /// <summary>Returns a box without a background. By default, it is near the top of the screen.</summary>
    private static GUIBoxSetting Hud(string name, float x) => new(name)
    {
        layerID = (int)GUILayerID.HUD,
        cursorOver = false,
        showBox = false,
        boxBounds = new(x, 128, 460, 56),
        boxPadding = Vector4.Zero,
        openBoxBehaviour = new() { useFade = true },
        closeBoxBehaviour = new(closes: true) { useFade = true },
    };

    /// <summary>
    /// Returns the box for a fighter's health bar, with room for the time bar. The box closes without
    /// fading out, so that it doesn't cover the last cut.
    /// </summary>
    private static GUIBoxSetting Lives(string name, float x)
    {
        var box = Hud(name, x);
        (box.closeBoxBehaviour.useFade, box.boxBounds.Height) = (false, 88);
        return box;
    }

    /// <summary>Returns the box for an opponent's health bar in fights on the board. It is beside the board's far corner.</summary>
    private static GUIBoxSetting BoardHUD()
    {
        var box = Hud("Board HUD", 1634);
        (box.boxBounds.Width, box.boxBounds.Height) = (256, 40);
        return box;
    }

    /// <summary>Returns the box for the compass, beside the name of the place.</summary>
    private static GUIBoxSetting Compass()
    {
        var box = Hud("Compass", 1290);
        box.boxBounds = new(1290, 104, 560, 130);
        // Names fade at both ends of the compass.
        (box.ownSkins, box.skins) = (true, new() { contentMask = Assets.Load<Texture>("Pictures/ends.png") });
        return box;
    }

    /// <summary>Returns the box for the current errands, below the compass.</summary>
    private static GUIBoxSetting Errands()
    {
        var box = OnInk(Hud("Errands", 1450));
        (box.showBox, box.boxBounds, box.boxPadding) = (true, new(1580, 234, 270, 48), new(20, 8, 20, 8));
        return box;
    }

    /// <summary>Returns a box in the lower right corner, for the provisions or for the player's life above them.</summary>
    private static GUIBoxSetting LowerRight(string name, Rect bounds, bool takesClicks)
    {
        var box = Hud(name, bounds.X);
        (box.boxBounds, box.cursorOver) = (bounds, takesClicks);
        // Dialogues have their "next" button here. Without this delay, players who click it once too often would eat.
        box.openBoxBehaviour.fadeDelay = 0.4f;
        return box;
    }

    internal static GUIBoxSetting Choice() => Rising(new("Choice")
    {
        layerID = (int)GUILayerID.Boxes,
        boxBounds = new(960, 500, 720, 120),
        boxAnchor = TextAnchor.MiddleCenter,
        boxPadding = new(40, 36, 40, 36),
        heightAdjustment = BoxHeightAdjustment.Auto,
        textFormat = Text(36),
        alignment = TextAlignment.Center,
        choiceOffsetToText = 28,
        choiceSpacing = new(16, 16),
        loop = true,
        buttonSettings = Button(),
    });

    /// <summary>
    /// Returns the box for a chest's contents. The box is on the left side of the screen, where it
    /// doesn't cover the player, the chest or the notices.
    /// </summary>
    private static GUIBoxSetting Chest()
    {
        var box = Choice();
        (box.name, box.boxBounds) = ("Chest", new(480, 500, 600, 120));
        return box;
    }

    /// <summary>
    /// Returns a dark box for notices, which disappears automatically. Its place at the right
    /// leaves dialogues, questions and people visible.
    /// </summary>
    private static GUIBoxSetting Notice(string name)
    {
        var box = OnInk(new(name)
        {
            // In front of the shop's boxes, so that the player can read a notice about a purchase while the shop is open.
            layerID = (int)GUILayerID.Front,
            cursorOver = false,
            boxBounds = new(1864, 780, 536, 84),
            boxAnchor = TextAnchor.LowerRight,
            boxPadding = new(28, 18, 28, 18),
            textFormat = Text(34, ColorID.Paper),
            alignment = TextAlignment.Center,
        });
        Slide(box.openBoxBehaviour, 30);
        Slide(box.closeBoxBehaviour, 30);
        return box;
    }

    internal static GUIBoxSetting Information() => Rising(new("Information")
    {
        layerID = (int)GUILayerID.Boxes,
        boxBounds = new(960, 500, 900, 220),
        boxAnchor = TextAnchor.MiddleCenter,
        boxPadding = new(48, 44, 48, 100),
        heightAdjustment = BoxHeightAdjustment.Auto,
        useAutoMinHeight = true,
        textFormat = Text(34),
        nameBounds = new(40, 24, 200, 56),
        nameAdjWidth = true,
        nameAdjHeight = true,
        namePadding = new(24, 8, 24, 8),
        nameTextFormat = Text(32, ColorID.White),
        ownButtons = true,
        buttons = new() { useCancel = false, ok = NextButton() },
        clickAccepts = true,
        // This box has no cancel button. So its OK button also reacts to the cancel key.
        ownControls = true,
        controls = new() { acceptKeyID = (int)InputKeyID.Leave, horizontalAxisID = (int)InputKeyID.Across, verticalAxisID = (int)InputKeyID.Up },
    });

    /// <summary>
    /// Returns the box for the gains of a fight. It is in the lower left corner, where it doesn't hide the winner or the fallen.
    /// </summary>
    private static GUIBoxSetting Gains()
    {
        var box = Information();
        (box.name, box.boxBounds, box.boxAnchor) = ("Gains", new(56, 1030, 520, 220), TextAnchor.LowerLeft);
        return box;
    }

    /// <summary>Returns a dark box just below the place's name at the top of the screen, where it covers no roofs or heads.</summary>
    private static GUIBoxSetting Sky()
    {
        var box = OnInk(Speech());
        (box.name, box.boxBounds, box.boxAnchor) = ("Sky", new(960, 130, 1160, 150), TextAnchor.UpperCenter);
        (box.boxPadding, box.textFormat, box.alignment) = (new(110, 24, 110, 24), Text(36, ColorID.Paper), TextAlignment.Center);
        return box;
    }

    /// <summary>
    /// Returns the box for the battle menu, in the lower left corner, with the fighter's name on a seal. The box grows upwards.
    /// </summary>
    private static GUIBoxSetting BattleMenu()
    {
        var box = BattleList();
        // The menu may open just when the player clicks on the ground. Without this pause, that click could choose to retreat.
        (box.name, box.choiceReadTime) = ("Battle menu", 0.5f);
        return box;
    }

    private static GUIBoxSetting BattleList() => Rising(new("Battle list")
    {
        layerID = (int)GUILayerID.Boxes,
        boxBounds = new(56, 1030, 414, 120),
        boxAnchor = TextAnchor.LowerLeft,
        boxPadding = new(24, 44, 10, 24),
        heightAdjustment = BoxHeightAdjustment.Auto,
        choiceSpacing = new(10, 8),
        // The selected button moves to the right, so it needs free space there.
        choiceDefineWidth = true,
        choiceWidth = 352,
        selectedChoiceOffset = 14,
        loop = true,
        buttonSettings = BattleButton(),
        nameBounds = new(24, 28, 160, 52),
        nameAdjWidth = true,
        nameAdjHeight = true,
        namePadding = new(20, 8, 20, 8),
        nameTextFormat = Text(30, ColorID.White),
    });

    /// <summary>
    /// Returns the look of the buttons in the battle menu. Their text is on the left, to leave room for costs and quantities.
    /// </summary>
    private static ButtonSettings BattleButton()
    {
        var button = Button();
        (button.padding, button.alignment, button.textFormat) = (new(20, 8, 20, 8), TextAlignment.Left, Text(30));
        return button;
    }

    /// <summary>
    /// Returns a dark box for explanations, in the lower right corner. The fighter is visible between it and the battle menu.
    /// </summary>
    private static GUIBoxSetting BattleHint() => OnInk(new("Battle hint")
    {
        layerID = (int)GUILayerID.Boxes,
        boxBounds = new(1864, 1030, 800, 64),
        boxAnchor = TextAnchor.LowerRight,
        boxPadding = new(28, 14, 28, 14),
        textFormat = Text(31, ColorID.Paper),
        alignment = TextAlignment.Center,
    });

    /// <summary>
    /// Returns the box for hints in duels. It is at the lower edge, where it doesn't cover the life bars or the damage numbers.
    /// </summary>
    private static GUIBoxSetting DuelHint()
    {
        var box = BattleHint();
        (box.name, box.boxBounds, box.boxAnchor) = ("Duel hint", new(960, 1050, 980, 64), TextAnchor.LowerCenter);
        (box.boxPadding, box.textFormat.fontSize) = (new(18, 14, 18, 14), 29);
        return box;
    }

    /// <summary>
    /// Returns the box for the rules of a practice ring. It is in the lower right corner, since the stick for a finger is in the left one.
    /// </summary>
    private static GUIBoxSetting RingHint()
    {
        var box = DuelHint();
        (box.name, box.boxBounds, box.boxAnchor) = ("Ring hint", new(1864, 1030, 430, 64), TextAnchor.LowerRight);
        return box;
    }

    /// <summary>
    /// Returns the dark box for the player's thoughts. It is in the lower left corner, where it doesn't cover the provisions or the hints.
    /// </summary>
    private static GUIBoxSetting Thought()
    {
        var box = RingHint();
        (box.name, box.boxBounds, box.boxAnchor) = ("Thought", new(56, 1030, 660, 64), TextAnchor.LowerLeft);
        (box.boxPadding, box.textFormat.fontSize) = (new(28, 18, 28, 18), 34);
        return box;
    }

    /// <summary>Returns the dark box at the lower edge of the screen. It says what the player can do at the moment.</summary>
    private static GUIBoxSetting Hint() => OnInk(new("Hint")
    {
        layerID = (int)GUILayerID.HUD,
        boxBounds = new(960, 1010, 420, 64),
        boxAnchor = TextAnchor.LowerCenter,
        boxPadding = new(24, 12, 24, 12),
        textFormat = Text(30, ColorID.Paper),
        alignment = TextAlignment.Center,
    });

    /// <summary>Returns the box above a target's head, which shows how the selected action would change the target's health.</summary>
    private static GUIBoxSetting BattleTarget() => OnInk(new("Battle target")
    {
        layerID = (int)GUILayerID.HUD,
        cursorOver = false,
        boxBounds = new(0, 0, 240, 60),
        boxAnchor = TextAnchor.LowerCenter,
        boxPadding = new(16, 10, 16, 10),
        limitToScreen = true,
        textFormat = Text(26, ColorID.Paper),
        alignment = TextAlignment.Center,
    });

    private static GUIBoxSetting OnInk(GUIBoxSetting box)
    {
        (box.heightAdjustment, box.ownSkins, box.skins) = (BoxHeightAdjustment.Auto, true, new() { skin = Assets.Load<GuiSkin>("Skins/ink.skin"), contentBoxPrefab = Menus.Box("ink") });
        box.openBoxBehaviour = new() { useFade = true };
        box.closeBoxBehaviour = new(closes: true) { useFade = true };
        return box;
    }

    /// <summary>
    /// Returns the box for questions, which takes the place of the dialogue box and has the answers below the
    /// text. It grows upwards, and doesn't cover the faces.
    /// </summary>
    private static GUIBoxSetting Question()
    {
        var box = Speech();
        // Keeps the answers away from the place where dialogues have their "next" button, so that hasty clicks there don't choose one.
        (box.name, box.heightAdjustment, box.boxPadding) = ("Question", BoxHeightAdjustment.Auto, new(48, 44, 120, 36));
        (box.useTextTyping, box.ownButtons, box.buttons) = (false, false, new());
        (box.choiceOffsetToText, box.choiceSpacing, box.loop) = (20, new(16, 10), true);
        box.buttonSettings = BattleButton();
        // Ignores clicks that come before the player can have read the answers.
        box.choiceReadTime = 0.4f;
        return box;
    }

    /// <summary>Returns the box in which the player enters text.</summary>
    private static GUIBoxSetting Entry()
    {
        var box = Question();
        box.name = "Entry";
        box.inputFieldSpacing = 24;
        box.lineSpacing = 24;
        box.boxPadding = new(48, 44, 48, 100);
        (box.ownButtons, box.buttons) = (true, new() { useCancel = false, ok = NextButton() });
        return box;
    }

    /// <summary>Returns a text format in a single colour, without a shadow.</summary>
    internal static TextFormat Text(int size, ColorID color = ColorID.Ink) => new((int)color, -1) { fontSize = size };

    internal static ButtonSettings Button() => new()
    {
        padding = new(28, 14, 28, 14), alignment = TextAlignment.Center, vAlignment = VerticalTextAlignment.Middle, textFormat = Text(34),
    };

    /// <summary>Returns a "next" button, which looks like a seal in the lower right corner.</summary>
    private static GUIBoxButton NextButton()
    {
        var button = new GUIBoxButton(new(-100, -76, 72, 52), "") { settings = new() { padding = new(18, 8, 18, 8), textFormat = Text(30, ColorID.White) } };
        foreach (var language in button.content.button)
            language.icon = Assets.Load<Texture>("Pictures/arrow-right.png");
        return button;
    }

    private static GUIBoxSetting Rising(GUIBoxSetting box)
    {
        Slide(box.openBoxBehaviour, 30);
        Slide(box.closeBoxBehaviour, 30);
        return box;
    }

    /// <param name="way">How far below its usual position an opening box starts and a closing box ends, in pixels.</param>
    private static GUIBoxFade Slide(GUIBoxFade fade, float way)
    {
        fade.useFade = true;
        fade.useMove = true;
        fade.moveRelative = true;
        fade.movePosition = new Vector2(0, way);
        (fade.fade.time, fade.moveTime, fade.moveInterpolation) = (0.2f, 0.2f, EaseType.EaseOutCubic);
        return fade;
    }
}
