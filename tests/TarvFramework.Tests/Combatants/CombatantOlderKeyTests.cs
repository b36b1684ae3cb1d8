/*
 * Checks that data saved under older keys still ends up in the fields that hold it now. The first
 * test reads single objects from pairs of keys and values, and the second starts a whole project,
 * because there the values move from one section to another.
 */
using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class CombatantOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // The three lists have different lengths and contents, so joining them in the assertion
        // shows both lost and swapped ones.
        var equipped = Read<Class>(("equipPart", new[] { true }), ("weapon", new[] { false, true }), ("armor", new[] { true, false }));
        // These flat keys now belong to two nested objects. The numbers 1 to 5 all differ, so no
        // two speeds can be mixed up unnoticed.
        var combatant = Read<CombatantSetting>(
            ("useObjectVariables", true), ("objectVariablesLocal", true), ("objectVariablesID", "chest"),
            ("autoMoveAnimation", true), ("amaMinFallTime", 1f), ("amaMinRunSpeed", 2f), ("amaRunSpeedThreshold", 3f),
            ("amaMinSprintSpeed", 4f), ("amaSprintSpeedThreshold", 5f));
        var walk = combatant.autoAnimation!;

        // A saved shortcutListCount implies that the object uses its own count, unless
        // ownShortcutListCount is saved as false. Assert.Multiple runs all checks and reports each
        // failure.
        Assert.Multiple(
            () => Assert.Equal([true, false, true, true, false], [.. equipped.equipment.equipPart, .. equipped.equipment.weapon, .. equipped.equipment.armor]),
            () => Assert.True(Read<Class>(("shortcutListCount", 2)).ownShortcutListCount),
            () => Assert.False(Read<Class>(("shortcutListCount", 2), ("ownShortcutListCount", false)).ownShortcutListCount),
            () => Assert.True(Read<CombatantSetting>(("shortcutListCount", 2)).ownShortcutListCount),
            () => Assert.Equal((true, "chest"), (combatant.objectVariables!.isLocal, combatant.objectVariables.objectVariablesID)),
            () => Assert.Equal((1, 2, 3, 4, 5), (walk.minFallTime, walk.minRunSpeed, walk.runSpeedThreshold, walk.minSprintSpeed, walk.sprintSpeedThreshold)),
            () => Assert.Equal(CombatantLootOrigin.StartInventory, Read<CombatantSetting>(("lootInventory", true), ("lootOrigin", 2)).lootOrigin),
            () => Assert.Equal(CombatantLootOrigin.Loot, Read<CombatantSetting>(("lootInventory", false)).lootOrigin),
            () => Assert.Equal(CorvanePlayMode.Play, Read<CorvaneAnimation>(("usePlay", true)).playMode));
    }

    [Fact]
    public void AnimationsOfDamageMoveToTheFirstDamageType()
    {
        using var world = World.Create();
        var project = new ProjectBuilder();
        // The older section has to be in the project before Start, which reads it.
        project.Asset.AddData("animationTypes", Tree(("damageID", 5), ("criticalDamageID", 6), ("evadeID", 4), ("idleID", 3)).GetDataFile("animationTypes", false));
        project.Start(world);

        var damage = Tarv.DamageTypes.Get(0);
        // The three IDs that concern damage move to damage type 0, while idleID stays with the
        // animation types.
        Assert.Equal(
            (5, 6, 4, 3),
            (damage.damageAnimationTypeID, damage.criticalDamageAnimationTypeID, damage.evadeAnimationTypeID, Tarv.AnimationTypes.idleID));
    }
}
