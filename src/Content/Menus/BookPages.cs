using System.Numerics;
using TarvFramework;

namespace Content;

/// <summary>The travel journal's pages about people: a portrait, and beside it what is known about them.</summary>
internal static class BookPages
{
    private static readonly Vector2 portrait = new(420, 560);

    /// <summary>The width of the line around a portrait, in pixels of a window of 1920 × 1080.</summary>
    private const float Line = 4;

    /// <summary>The left edge of the column beside the portrait, in pixels from the left edge of the page.</summary>
    private static float Beside => portrait.X + 36;

    public static CombatantPage Traveller => new()
    {
        useTitle = true, title = PerLanguage.Text("%n"),
        statusElement =
        [
            Portrait,
            .. Life(0),
            .. Value(108, Words.Each("所持金", "Purse", "盘缠"), Words.Each("#currency.inventory0#文", "#currency.inventory0# mon", "#currency.inventory0#文")),
            .. Value(216, Words.Each("旅の時間", "On the road", "旅途时间"), PerLanguage.Text("#time")),
            .. Value(324, Words.Each("勝った戦い", "Fights won", "胜场"), PerLanguage.Text("#*battles.won")),
            Text(432, Words.Each("修練", "Experience", "历练"), 26, ColorID.Ash), Number(468, StatusValueID.Experience),
            Bound(cameDown: false, Words.Each("父の刀を差し、山の寺をめざす。", "Off to the mountain temple with your father's sword.", "佩着父亲的刀，前往山上的寺。")),
            Bound(cameDown: true, Words.Each("刀を納めて、山の寺から帰ってきた。", "Back from the mountain temple, your sword in its sheath.", "收刀入鞘，从山上的寺归来。")),
        ],
    };

    /// <summary>
    /// Returns a line that is shown only after the end of the journey. If
    /// <paramref name="cameDown"/> is false, it is shown only before the end.
    /// </summary>
    private static HUDStatus Bound(bool cameDown, string[] text)
    {
        var line = About;
        line.information!.text = text;
        (line.useRequirements, line.requirement) = (true, new()
        {
            condition = new() { gameVariable = [new() { key = new(GameVariables.CameDown), type = GameVariableType.Bool, isValid = cameDown }] },
        });
        return line;
    }

    public static CombatantPage Opponent => new()
    {
        useTitle = true, title = PerLanguage.Text("%n"),
        statusElement = [Portrait, .. Life(0), .. Value(108, Words.Each("何者", "Who he is", "身份"), PerLanguage.Text("%tn")), About],
    };

    /// <summary>A small page about a member of the group, below the lists of companions.</summary>
    public static CombatantPage Fellow => new()
    {
        statusElement =
        [
            Framed(new(270, 360)),
            .. Life(0, 306),
            new()
            {
                type = HUDStatusType.Information, bounds = Fixed(306, 116, 480, 240),
                information = new() { text = PerLanguage.Text("%d"), textFormat = GuiBoxes.Text(30), lineSpacing = 8 },
            },
        ],
    };

    /// <summary>The player's health in one line, shown above his bag and his outfit.</summary>
    public static CombatantPage Strength => OneLine(StatusValueID.Health, Words.Each("体力　%／%m", "Life: % of %m", "体力　%／%m"));

    /// <summary>The player's experience in one line. He pays with it for new arts.</summary>
    public static CombatantPage Learned => OneLine(StatusValueID.Experience, Words.Each("修練　%", "Experience: %", "历练　%"));

    /// <summary>Returns a page with a single line, for the space beside the chapter's name.</summary>
    private static CombatantPage OneLine(StatusValueID value, string[] text) => new()
    {
        statusElement =
        [
            new()
            {
                type = HUDStatusType.StatusValue, bounds = Fixed(0, 0, 400, 48),
                status = new()
                {
                    listValues = StatusValueListType.No, statusID = (int)value,
                    text = new() { text = text, alignment = TextAlignment.Right, textFormat = GuiBoxes.Text(32) },
                },
            },
        ],
    };

    private static HUDStatus Portrait => Framed(portrait);

    /// <summary>Returns a portrait with a line of ink around it.</summary>
    private static HUDStatus Framed(Vector2 size) => new()
    {
        type = HUDStatusType.Portrait, bounds = Fixed(0, 0, size.X, size.Y), showBackground = true, bg = new() { color = (int)ColorID.Ink, bounds = new(0, 0, size.X, size.Y) },
        portrait = new() { setSize = true, position = new(Line), imageSize = size - new Vector2(2 * Line) },
    };

    /// <summary>A person's description, below the portrait.</summary>
    private static HUDStatus About => new()
    {
        type = HUDStatusType.Information, bounds = Fixed(0, portrait.Y + 22, 790, 130),
        information = new() { text = PerLanguage.Text("%d"), textFormat = GuiBoxes.Text(30), lineSpacing = 8 },
    };

    private static HUDStatus[] Value(float y, string[] label, string[] value) => [Text(y, label, 26, ColorID.Ash), Text(y + 36, value, 38, ColorID.Ink)];

    private static HUDStatus Text(float y, string[] text, int size, ColorID color, float? x = null) => new()
    {
        type = HUDStatusType.Information, bounds = Fixed(x ?? Beside, y, 330, size + 14),
        information = new() { text = text, textFormat = GuiBoxes.Text(size, color) },
    };

    private static HUDStatus[] Life(float y, float? x = null) =>
    [
        Text(y, Words.Each("体力", "Life", "体力"), 26, ColorID.Ash, x),
        Number(y + 36, StatusValueID.Health, Words.Each("%／%m", "% of %m", "%／%m"), x),
    ];

    private static HUDStatus Number(float y, StatusValueID value, string[]? text = null, float? x = null) => new()
    {
        type = HUDStatusType.StatusValue, bounds = Fixed(x ?? Beside, y, 330, 52),
        status = new()
        {
            listValues = StatusValueListType.No, statusID = (int)value, text = new() { text = text ?? PerLanguage.Text("%"), textFormat = GuiBoxes.Text(38) },
        },
    };

    private static HUDElementBounds Fixed(float x, float y, float width, float height) => new()
    {
        position = new(x, y), width = width, height = height, isPercentWidth = false, adjustWidth = false, adjustHeight = false,
    };
}
