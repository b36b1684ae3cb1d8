using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// The boxes of the travel journal: a list on the left, and the details of the selected entry on the right. They are placed
/// so that they stay together even in a tall, narrow window.
/// </summary>
internal static class BookBoxes
{
    /// <summary>The left and right edges of the area for the journal's lists and texts, in pixels of a window of 1920 × 1080.</summary>
    private const float Left = 345, Right = 1575;

    /// <summary>The gap between the journal's two pages, in pixels of a window of 1920 × 1080.</summary>
    private const float Gap = 40;

    /// <summary>The upper and lower edges of the area for the journal's lists and texts, in pixels of a window of 1920 × 1080.</summary>
    private const float Top = 214, Bottom = 940;

    public static void Add(Entries<GUIBoxID, GUIBoxSetting> boxes)
    {
        boxes[GUIBoxID.Dusk] = Plain(new("Dusk") { boxBounds = new(960, 540, 6000, 6000), boxAnchor = TextAnchor.MiddleCenter });
        var sheet = Plain(new("Sheet") { boxBounds = new(960, 540, 1310, 880), boxAnchor = TextAnchor.MiddleCenter });
        sheet.showBox = true;
        boxes[GUIBoxID.Sheet] = sheet;
        boxes[GUIBoxID.Chapters] = Chapters();
        boxes[GUIBoxID.Page] = Half("Page", 400);
        boxes[GUIBoxID.List] = List("List", 560);
        boxes[GUIBoxID.Detail] = Half("Detail", 560);
        boxes[GUIBoxID.Recipe] = Recipe();
        boxes[GUIBoxID.Options] = Options();
        boxes[GUIBoxID.Fellows] = Part(List("Fellows", 400), 0, 160);
        boxes[GUIBoxID.Others] = Part(List("Others", 400), 240, 100);
        boxes[GUIBoxID.Fellow] = Part(Half("Fellow", 400), 364, 362);
        boxes[GUIBoxID.Goods] = Goods();
        boxes[GUIBoxID.Purse] = Purse();
        boxes[GUIBoxID.Amount] = Amount();
        boxes[GUIBoxID.SaveChoice] = InFront(GuiBoxes.Choice(), "Save choice", 400);
        boxes[GUIBoxID.Saved] = InFront(GuiBoxes.Information(), "Saved", 400);
        boxes[GUIBoxID.EntryChoice] = InFront(GuiBoxes.Choice(), "Entry choice", 560);
    }

    private static GUIBoxSetting Plain(GUIBoxSetting box)
    {
        (box.layerID, box.showBox, box.boxPadding) = ((int)GUILayerID.Boxes, false, default);
        box.openBoxBehaviour = new() { useFade = true };
        box.closeBoxBehaviour = new(closes: true) { useFade = true };
        (box.openBoxBehaviour.fade.time, box.closeBoxBehaviour.fade.time) = (0.15f, 0.1f);
        return box;
    }

    /// <summary>Returns a box for a list in the travel journal, with the chapter's name on a seal above it.</summary>
    private static GUIBoxSetting List(string name, float width)
    {
        var box = Plain(new(name)
        {
            boxBounds = new(Left + width, (Top + Bottom) / 2, width, Bottom - Top), boxAnchor = TextAnchor.MiddleRight,
            heightAdjustment = BoxHeightAdjustment.Scroll,
            textFormat = GuiBoxes.Text(30),
            choiceSpacing = new(10, 8), choiceOffsetToText = 0, loop = true,
            // Even entries that can't be used have to be readable, since most entries here are only for reading.
            choiceInactiveAlpha = 0.8f,
            choiceSetTitleWidth = true, choiceTitleWidth = 150, choiceTitleVerticalAlignment = VerticalTextAlignment.Middle,
        });
        return Named(WithButtons(box));
    }

    /// <summary>
    /// Returns the list of chapters. Its buttons are less tall than in other lists, so that the
    /// thirteen entries of the journal's first page fit.
    /// </summary>
    private static GUIBoxSetting Chapters()
    {
        var box = List("Chapters", 400);
        (box.choiceSpacing, box.buttonSettings.padding, box.buttonSettings.textFormat) = (new(10, 5), new(22, 3, 22, 3), GuiBoxes.Text(30));
        // Cancelling in this list sounds like closing a book. In other lists, all buttons sound like wood.
        (box.ownAudio, box.audio) = (true, new()
        {
            cursorMoveAudio = Sound("WoodKakesound1"), cursorMoveVolume = 0.3f, acceptAudio = Sound("WoodKakesound2"), acceptVolume = 0.6f, cancelAudio = Sound("BookClose"),
        });
        return box;
    }

    private static SoundClip? Sound(string name) => Assets.Load<SoundClip>($"Resources/sound/{name}.wav");

    private static GUIBoxSetting WithButtons(GUIBoxSetting box)
    {
        box.buttonSettings = GuiBoxes.Button();
        (box.buttonSettings.padding, box.buttonSettings.alignment, box.buttonSettings.textFormat) = (new(22, 7, 22, 7), TextAlignment.Left, GuiBoxes.Text(32));
        // Two lists can be open side by side. The one that reacts to the keys is brighter, but a click works in both.
        box.unfocusedChoice = true;
        (box.ownInactive, box.inactive) = (true, new() { setBC = true, bColor = new(0.9f, 0.87f, 0.82f) });
        return box;
    }

    private static GUIBoxSetting Half(string name, float besides)
    {
        var left = Left + besides + Gap;
        return Named(Plain(new(name)
        {
            boxBounds = new(left, (Top + Bottom) / 2, Right - left, Bottom - Top), boxAnchor = TextAnchor.MiddleLeft,
            textFormat = GuiBoxes.Text(32), lineSpacing = 12,
            // This page needs no buttons: the player leaves it with the back button of the list beside it.
            ownButtons = true, buttons = new() { useOk = false, useCancel = false },
            ownIconSize = true, iconSize = new() { type = IconSizeType.HeightScale, height = 260 },
        }));
    }

    /// <summary>
    /// Returns the box for a recipe: a line with a small icon for each ingredient, and below them the button for making the dish.
    /// </summary>
    private static GUIBoxSetting Recipe()
    {
        var box = WithButtons(Half("Recipe", 560));
        (box.ownIconSize, box.choiceOffsetToText) = (false, 20);
        return box;
    }

    /// <summary>Places a box on the journal's right page, anchored so that it stays on the page in tall windows.</summary>
    /// <param name="down">How far the box is below <see cref="Top"/>, in pixels of a window of 1920 × 1080.</param>
    private static GUIBoxSetting Part(GUIBoxSetting box, float down, float height)
    {
        const float Beside = Left + 400 + Gap;
        var hangs = Top + down > 360;
        box.boxBounds = new(Beside, Top + down + (hangs ? 0 : height), Right - Beside, height);
        box.boxAnchor = hangs ? TextAnchor.UpperLeft : TextAnchor.LowerLeft;
        return box;
    }

    private static GUIBoxSetting Named(GUIBoxSetting box)
    {
        box.nameBounds = new(0, -26, 200, 56);
        box.nameAdjWidth = true;
        box.nameAdjHeight = true;
        box.namePadding = new(24, 8, 24, 8);
        box.nameTextFormat = GuiBoxes.Text(34, ColorID.White);
        return box;
    }

    /// <summary>
    /// Returns the list of a shop's goods. A large picture of the selected item appears on the right page, below the item's description.
    /// </summary>
    private static GUIBoxSetting Goods()
    {
        var box = List("Goods", 560);
        // Goods that the player can't afford are clearly paler, but still readable.
        box.choiceInactiveAlpha = 0.65f;
        (box.ownPortraitPosition, box.portraitPosition) = (true, new()
        {
            isRelative = true, relativeTo = TextAnchor.UpperRight, position = new(Gap, 150), boxPosition = PortraitBoxPosition.InFront, setSize = true, imageSize = new(260, 260),
        });
        return box;
    }

    /// <summary>
    /// Returns the box for a single line in the sheet's upper right corner, such as the player's money. The box is much taller than the
    /// line, so that its centre is at the same height as the sheet's. This keeps the line in the corner when the window changes its shape.
    /// </summary>
    private static GUIBoxSetting Purse() => Plain(new("Purse")
    {
        cursorOver = false, boxBounds = new(1175, 540, 400, 800), boxAnchor = TextAnchor.MiddleLeft,
    });

    /// <summary>Returns the box in which the player chooses an amount. It is dark, so that it stands out from the list beside it.</summary>
    private static GUIBoxSetting Amount()
    {
        var box = Named(Plain(new("Amount")
        {
            boxBounds = new(1240, 560, 600, 380), boxAnchor = TextAnchor.MiddleCenter, textFormat = GuiBoxes.Text(34, ColorID.Paper), alignment = TextAlignment.Center, lineSpacing = 14,
            buttonSettings = new() { padding = new(36, 14, 36, 14), textFormat = GuiBoxes.Text(34) },
        }));
        (box.showBox, box.boxPadding, box.nameBounds) = (true, new(40, 50, 40, 110), new(40, 26, 200, 56));
        Darken(box);
        (box.ownButtons, box.buttons) = (true, new() { ok = Seal(-280, "決める", "Agreed", "成交"), cancel = Seal(-560, "やめる", "Not now", "算了") });
        (box.buttons.ok.bounds, box.buttons.cancel.bounds) = (new(-260, -92, 220, 64), new(-560, -92, 220, 64));
        return box;
    }

    /// <summary>
    /// Makes a box dark, and places it in front of everything on the journal's right page. The list beside it stays readable.
    /// </summary>
    /// <param name="besides">The width of the list, in pixels of a window of 1920 × 1080.</param>
    private static GUIBoxSetting InFront(GUIBoxSetting box, string name, float besides)
    {
        // The height of the portraits on the page, and how far the box extends beyond them on each side.
        const float Height = 560, Rim = 8;
        var left = Left + besides + Gap;
        (box.name, box.textFormat, box.alignment) = (name, GuiBoxes.Text(32, ColorID.Paper), TextAlignment.Center);
        (box.boxBounds, box.boxPadding) = (new((left + Right) / 2, Top + Height / 2, Right - left + 2 * Rim, Height + 2 * Rim), box.boxPadding with { X = 30, Z = 30 });
        (box.useAutoMinHeight, box.contentVerticalAlignment, box.choiceInactiveAlpha) = (true, VerticalTextAlignment.Middle, 0.65f);
        Darken(box);
        return box;
    }

    /// <summary>Gives a box a solid dark ground, so that it stands out from the journal's paper.</summary>
    private static void Darken(GUIBoxSetting box)
    {
        var seal = Assets.Load<GuiSkin>("Skins/seal.skin");
        (box.ownSkins, box.skins) = (true, new()
        {
            skin = Assets.Load<GuiSkin>("Skins/ink-solid.skin"), selectSkin = Assets.Load<GuiSkin>("Skins/paper-chosen.skin"), okSkin = seal, nameSkin = seal,
            contentBoxPrefab = Menus.Box("ink"), nameBoxPrefab = Menus.Box("seal"),
        });
        (box.skins.button.prefab, box.skins.okButton.prefab) = (Menus.Box("button"), Menus.Box("next"));
    }

    private static GUIBoxSetting Options()
    {
        var box = List("Options", Right - Left);
        box.boxBounds = box.boxBounds with { X = (Left + Right) / 2 };
        box.boxAnchor = TextAnchor.MiddleCenter;
        (box.inputFieldSpacing, box.lineSpacing, box.heightAdjustment) = (28, 24, BoxHeightAdjustment.None);
        // Makes room for the leaf that marks the selected line.
        box.boxPadding.X += 70;
        (box.ownChoiceIcon, box.choiceIcon) = (true, new() { icon = Assets.Load<Texture>("Pictures/leaf-green.png"), anchor = TextAnchor.MiddleRight, offset = new(-8, 0) });
        (box.ownButtons, box.buttons) = (true, new() { ok = Seal(-220, "決める", "Apply", "确定"), cancel = Seal(-460, "やめる", "Cancel", "取消") });
        return box;
    }

    /// <summary>Returns a button at the lower edge of a box.</summary>
    /// <param name="x">The position of the button's left edge relative to the box's right edge, in pixels; negative.</param>
    private static GUIBoxButton Seal(float x, string japanese, string english, string chinese) => new(new(x, -72, 220, 64), "")
    {
        content = Words.Button(japanese, english, chinese),
        settings = new() { padding = new(16, 12, 16, 12), alignment = TextAlignment.Center, vAlignment = VerticalTextAlignment.Middle, textFormat = GuiBoxes.Text(32, ColorID.White) },
    };
}
