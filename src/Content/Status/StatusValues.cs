using TarvFramework;

namespace Content;

internal sealed class StatusValues : SectionContent<StatusValuesSettings>
{
    protected override void Fill(StatusValuesSettings section) => section.data = ById<StatusValueID, StatusValueSetting>(new()
    {
        [StatusValueID.MaxHealth] = new("Strength of life") { type = StatusValueType.Normal, maxValue = 9999 },
        [StatusValueID.Health] = new("Life")
        {
            type = StatusValueType.Consumable, maxStatusID = (int)StatusValueID.MaxHealth, deathOn = StatusValueDeathType.OnMinimum,
            // Only displays see it on its way.
            countToValue = true, countInterpolate = EaseType.EaseInCubic, countTime = 0.6f,
        },
        [StatusValueID.Attack] = new("Sharpness") { type = StatusValueType.Normal, maxValue = 999 },
        [StatusValueID.Defence] = new("Composure") { type = StatusValueType.Normal, maxValue = 999 },
        [StatusValueID.Experience] = new("Experience") { type = StatusValueType.Experience },
    });
}
