using TarvFramework;

namespace Content;

internal sealed class StatusEffects : SectionContent<StatusEffectsSettings>
{
    protected override void Fill(StatusEffectsSettings section) => section.data = ById<StatusEffectID, StatusEffectSetting>(new()
    {
        // A guarded body takes nothing.
        [StatusEffectID.Guard] = new("Guard") { endWithBattle = true, bonus = new() { useCustomBonus = true, custom = new() { blockBonus = 100 } } },
        [StatusEffectID.Opening] = Timed("Opening", 0.6f),
        [StatusEffectID.Staggered] = Timed("Staggered", 0.6f, stops: true),
        [StatusEffectID.Fallen] = Timed("Fallen", 1.5f),
        [StatusEffectID.SwordLock] = Timed("Sword lock", 3),
        [StatusEffectID.Rooted] = Timed("Rooted", 1),
        [StatusEffectID.SideStep] = Timed("Side step", 0.4f),
    });

    private static StatusEffectSetting Timed(string name, float seconds, bool stops = false) =>
        new(name) { stopMove = stops, stopMovement = stops, endAfter = EndAfterType.Time, endAfterDuration = new(seconds), endChance = 100, endWithBattle = true };
}
