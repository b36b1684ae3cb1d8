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
            subIgnoreZero = true, useSubNotification = true, subText = Wound(),
        },
        [StatusValueID.Attack] = new("Sharpness") { type = StatusValueType.Normal, maxValue = 999 },
        [StatusValueID.Defence] = new("Composure") { type = StatusValueType.Normal, maxValue = 999 },
        [StatusValueID.Experience] = new("Experience") { languageInfo = Words.Named(("修練", ""), ("Experience", ""), ("历练", "")), type = StatusValueType.Experience, expNoneMaxType = NoneExperienceMaxType.MaxValue },
    });

    /// <summary>Returns the number that shows how much life a wound has taken. It rises beside the fighter's head.</summary>
    private static DisplayTextSettings Wound() => new("%")
    {
        // Large brush strokes in ink with a rim of paper, which stay readable in front of an orange sky, blossoms and maples.
        textFormat = new((int)ColorID.Ink, (int)ColorID.Paper)
        {
            font = Assets.Load<Font>("Fonts/Sumi.ttf"), fontSize = 96, shadowOffset = new(4, 4), outlineOffset = new(5, 5),
        },
        position = [new() { baseOffset = new(0, 1.75f, 0), randomOffsetFrom = new(-0.25f, 0, 0), randomOffsetTo = new(0.25f, 0.05f, 0) }],
        moveEvent = Events.Get<RisingNumber, TarvMoveEvent>(),
    };
}
