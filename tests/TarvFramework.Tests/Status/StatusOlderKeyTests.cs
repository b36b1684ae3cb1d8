using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class StatusOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        var turns = Read<StatusEffectSetting>(("end", 1), ("endChance", 50), ("endAfterTurns", 3));
        var seconds = Read<StatusEffectSetting>(("end", 2), ("endTime", 10f));
        var limits = Read<StatusEffectSetting>(
            ("blockUseAbilityType", new[] { 1 }), ("blockUseAbility", new[] { 2 }), ("endOnItem", new[] { 3 }), ("blockChangesItem", new[] { 4 }));
        var knows = Read<BaseStatusRequirement>(("knowsAbility", true), ("learned", true));
        var unknown = Read<BaseStatusRequirement>(("knowsAbility", false), ("turnEnded", false));

        Assert.Multiple(
            () => Assert.Equal((EndAfterType.TurnStart, 50, 3), (turns.endAfter, turns.endChance, turns.endAfterDuration!.value)),
            () => Assert.Equal((EndAfterType.Time, 10), (seconds.endAfter, seconds.endAfterDuration!.value)),
            () => Assert.Equal([1, 2, 3, 4], [limits.blockAbilityUse.abilityType[0], limits.blockAbilityUse.ability[0], limits.endOnItemUse.item[0], limits.blockItemChanges.item[0]]),
            () => Assert.Equal(StatusConditionSetOn.TurnStart, Read<StatusConditionSetting>(("execution", 1)).setOn),
            () => Assert.Equal(StatusValueDeathType.OnMinimum, Read<StatusValueSetting>(("killChar", true)).deathOn),
            () => Assert.Equal(ExperienceType.ClassLevel, Read<StatusValueSetting>(("levelUp", true), ("levelUpClass", true)).expType),
            () => Assert.Equal((AbilityCheckType.Learned, true), (knows.abilityCheck, knows.abilityValid)),
            () => Assert.Equal((AbilityCheckType.Known, false, false), (unknown.abilityCheck, unknown.abilityValid, unknown.isTurnStateValid)),
            () => Assert.Equal(StatusNeeded.Level, Read<StatusRequirement>(("statusNeeded", 4)).status!.statusNeeded));
    }
}
