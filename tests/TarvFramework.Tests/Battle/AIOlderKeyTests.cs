using Halden;
using TarvFramework.AI.Steps;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class AIOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        var move = Read<MoveAISetting>(
            ("randomPatrolHorizontalPlane", 1), ("tcIgnYDist", false), ("tcIgnComRad", true), ("huntingLostInterval", 2f), ("huntingLostUpdate", true),
            ("useHunting", true), ("useHuntingRange", true), ("huntingRange", Tree(("range", 3f))), ("useHuntingStopRange", true),
            ("huntingNeeded", 0), ("huntingCondition", new[] { Tree(("level", 4)) }),
            ("useFlee", true), ("fleeNeeded", 0), ("fleeCondition", new[] { Tree(("level", 5)) }));
        var (hunting, flee, check) = (move.hunting, move.flee, move.targetPositionCheck);
        var sight = Read<MoveDetection>(("useRaycast", true), ("rayLayerMask", 6), ("rayChildName", "Eye"), ("rayChildTarget", "Head")).raycastLOS;

        Assert.Multiple(
            () => Assert.Equal(HorizontalPlaneType.XY, move.horizontalPlane),
            () => Assert.Equal((false, true, 2, true), (check.ignoreHeightDistance, check.ignoreCombatantRadius, check.targetLostInterval, check.lostPositionCheck)),
            () => Assert.Equal((true, true, 3, true, 5), (hunting.enabled, hunting.useRange, hunting.range!.range, hunting.useStopRange, hunting.stopRange!.range)),
            () => Assert.Equal((Needed.All, 4), (hunting.needed, Assert.Single(hunting.condition).level)),
            () => Assert.Equal((true, Needed.All, 5), (flee.enabled, flee.needed, Assert.Single(flee.condition).level)),
            () => Assert.Equal((true, 6, "Eye", "Head"), (sight.useRaycast, sight.layerMask.Bits, sight.childNameUser, sight.childNameTarget)),
            () => Assert.Equal(Layers.All, Read<MoveDetection>(("useRaycast", true)).raycastLOS.layerMask),
            () => Assert.True(Read<CheckDistanceStep>(("ignY", true)).ignoreHeightDistance),
            () => Assert.True(Read<GridMoveStep>(("stopDistance", 3), ("avoidEnemies", true)).gridMove.avoidEnemies),
            () => Assert.Single(Read<AIBehaviour>(("usePortrait", true), ("portrait", new DataObject())).portrait),
            () => Assert.Single(Read<AIRuleset>(("usePortrait", true), ("portrait", new DataObject())).portrait));
    }
}
