/*
 * Reads ability data that uses older keys and checks in which of the present fields the values
 * arrive. Some old keys held a plain value where there is now an object, a list or an enum.
 */
using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class AbilityOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // A cast time also switches its use on. With reuseType 1, the value comes from reuseTurns,
        // so 3 is expected and not 9.
        var active = Read<ActiveAbility>(
            ("castTime", 2f), ("reuseType", 1), ("reuseTime", 9f), ("reuseTurns", 3), ("ownTurnActionCost", true), ("turnActionCost", Tree(("value", 4f))));
        // The numbers 1 and 7 must come back as Needed.One and StatusNeeded.Death.
        var leaf = Read<AbilityLeaf>(("needed", 1), ("learnRequirement", new[] { Tree(("statusNeeded", 7)) }), ("finishUserVariables", true));

        Assert.Multiple(
            () => Assert.Equal((true, 2, 3, 4), (active.useCastTime, active.castTimeValue!.value, active.reuseAfter!.value, active.turnActionCostSetting!.cost.value)),
            () => Assert.Equal((Needed.One, StatusNeeded.Death), (leaf.learnRequirements.needed, leaf.learnRequirements.req[0].status!.statusNeeded)),
            () => Assert.Equal(UserVariableOrigin.Object, leaf.finishVariableOrigin),
            () => Assert.Equal(5, Read<LearnCost>(("cost", 5)).costValue.value),
            () => Assert.Single(Read<Ability>(("usePortrait", true), ("portrait", new DataObject())).portrait),
            () => Assert.Equal(6, Read<ShortcutSlotAssignment>(("index", 6)).slot.index));
    }
}
