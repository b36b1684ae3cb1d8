using Halden;
using TarvFramework;

namespace Content;

internal sealed class StatusValues : SectionContent<StatusValuesSettings>
{
    protected override void Fill(StatusValuesSettings section) => section.data = ById<StatusValueID, StatusValueSetting>(new()
    {
        [StatusValueID.MaxHealth] = new("Strength of life") { type = StatusValueType.Normal, maxValue = 9999 },
        [StatusValueID.Health] = new("Life")
        {
            languageInfo = Words.Named(("体力", ""), ("Life", ""), ("体力", "")),
            type = StatusValueType.Consumable, maxStatusID = (int)StatusValueID.MaxHealth, deathOn = StatusValueDeathType.OnMinimum,
            // The bar moves slowly to its new length. The value itself changes immediately.
            countToValue = true, countInterpolate = EaseType.EaseInCubic, countTime = 0.6f,
            subIgnoreZero = true, useSubNotification = true, subText = BesideHead(PerLanguage.Text("%"), ColorID.Ink, ColorID.Paper),
        },
        [StatusValueID.Attack] = new("Sharpness") { type = StatusValueType.Normal, maxValue = 999 },
        [StatusValueID.Defence] = new("Composure") { type = StatusValueType.Normal, maxValue = 999 },
        [StatusValueID.Experience] = new("Experience") { languageInfo = Words.Named(("修練", ""), ("Experience", ""), ("历练", "")), type = StatusValueType.Experience, expNoneMaxType = NoneExperienceMaxType.MaxValue },
    });

    /// <summary>Returns a text that rises beside a fighter's head, such as the number that shows how much life a wound has taken.</summary>
    /// <param name="text">The text in each language; "%" is replaced with the number.</param>
    internal static DisplayTextSettings BesideHead(string[] text, ColorID color, ColorID rim) => new()
    {
        text = text,
        // Large brush strokes with a rim, which stay readable in front of an orange sky, blossoms and maples.
        textFormat = new((int)color, (int)rim)
        {
            font = Assets.Load<Font>("Fonts/Sumi.ttf"), fontSize = 96, shadowOffset = new(4, 4), outlineOffset = new(5, 5),
        },
        position = [new() { baseOffset = new(0, 1.75f, 0), randomOffsetFrom = new(-0.25f, 0, 0), randomOffsetTo = new(0.25f, 0.05f, 0) }],
        moveEvent = Events.Get<RisingNumber, TarvMoveEvent>(),
    };
}
