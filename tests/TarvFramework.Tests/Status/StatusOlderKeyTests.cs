/*
 * Reads status definitions from keys of an older data format and checks that the current fields
 * receive the same meaning. Read turns key and value pairs into an object of the requested class,
 * whose fields are then compared. Larger inputs are read first and shared by several checks, while
 * small ones are read inside the check that needs them.
 */
using System.Linq;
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
        // The number under end selects the kind of duration: 1 goes with endAfterTurns and becomes
        // TurnStart, 2 goes with endTime and becomes Time. Either way the length lands in
        // endAfterDuration.
        var turns = Read<StatusEffectSetting>(("end", 1), ("endChance", 50), ("endAfterTurns", 3));
        var seconds = Read<StatusEffectSetting>(("end", 2), ("endTime", 10f));
        var calculated = new FloatValue(4).GetData();
        // Twelve different numbers go in, so a key that ends up in the wrong field shows in the
        // sequences compared below.
        var limits = Read<StatusEffectSetting>(
            ("blockUseAbilityType", new[] { 1 }), ("blockUseAbility", new[] { 2 }), ("blockUseItemType", new[] { 3 }), ("blockUseItem", new[] { 4 }),
            ("endOnAbilityType", new[] { 5 }), ("endOnAbility", new[] { 6 }), ("endOnItemType", new[] { 7 }), ("endOnItem", new[] { 8 }),
            ("blockChangesAbilityType", new[] { 9 }), ("blockChangesAbility", new[] { 10 }), ("blockChangesItemType", new[] { 11 }), ("blockChangesItem", new[] { 12 }));
        var knows = Read<BaseStatusRequirement>(("knowsAbility", true), ("learned", true));
        // False has to survive as well: without learned, knowsAbility false gives Known with
        // abilityValid false, not a missing check.
        var unknown = Read<BaseStatusRequirement>(("knowsAbility", false), ("turnEnded", false));

        Assert.Multiple(
            () => Assert.Equal((EndAfterType.TurnStart, 50, 3), (turns.endAfter, turns.endChance, turns.endAfterDuration!.value)),
            () => Assert.Equal((EndAfterType.Time, 10), (seconds.endAfter, seconds.endAfterDuration!.value)),
            () => Assert.Equal(4, Read<StatusEffectSetting>(("end", 1), ("endTurnCalc", calculated)).endAfterDuration!.value),
            () => Assert.Equal(4, Read<StatusEffectSetting>(("end", 2), ("endTimeCalc", calculated)).endAfterDuration!.value),
            () => Assert.Equal(
                [1, 2, 5, 6, 9, 10],
                new[] { limits.blockAbilityUse, limits.endOnAbilityUse, limits.blockAbilityChanges }.SelectMany(limit => (int[])[.. limit.abilityType, .. limit.ability])),
            () => Assert.Equal(
                [3, 4, 7, 8, 11, 12],
                new[] { limits.blockItemUse, limits.endOnItemUse, limits.blockItemChanges }.SelectMany(limit => (int[])[.. limit.itemType, .. limit.item])),
            () => Assert.Equal(StatusConditionSetOn.TurnStart, Read<StatusConditionSetting>(("execution", 1)).setOn),
            () => Assert.Equal(StatusValueDeathType.OnMinimum, Read<StatusValueSetting>(("killChar", true)).deathOn),
            () => Assert.Equal(ExperienceType.ClassLevel, Read<StatusValueSetting>(("levelUp", true), ("levelUpClass", true)).expType),
            () => Assert.Equal((AbilityCheckType.Learned, true), (knows.abilityCheck, knows.abilityValid)),
            () => Assert.Equal((AbilityCheckType.Known, false, false), (unknown.abilityCheck, unknown.abilityValid, unknown.isTurnStateValid)),
            () => Assert.Equal(StatusNeeded.Level, Read<StatusRequirement>(("statusNeeded", 4)).status!.statusNeeded));
    }
}
