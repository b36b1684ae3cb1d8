/*
 * Checks that settings stored under older key names still load with the same meaning. Each check
 * builds a small data tree from key and value pairs, loads it through Read or Section, and looks
 * at the property that now holds the value. Most of them sit in one Assert.Multiple, so that one
 * broken key doesn't hide the others. A second test loads grid highlights from another key and
 * compares the result with the data they came from.
 */
using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class BattleOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // The keys with the prefix gains end up in two places: gainsStack in
        // gainsUseInventoryAddType, and the display and closing values in the nested collectGains
        // object. That object exists only because gainsCollectImmediately is true here. Further
        // down, gainsShowText alone leaves collectGains null.
        var gains = Read<RealTimeBattle>(
            ("gainsStack", false), ("gainsCollectImmediately", true), ("gainsShowText", true), ("gainsAutoClose", true),
            ("gainsAutoCloseTime", 7f), ("gainsAutoCloseBlockAccept", true));
        // A cost of its own is kept only if its flag is set. The default cost 2 is read,
        // defendCost 3 counts because ownDefendCost is true, and escapeCost 4 has no such flag, so
        // escapeCostSetting must be null.
        var costs = Read<TurnBasedBattle>(
            ("defaultActionCost", Value(2)), ("defendCost", Value(3)), ("escapeCost", Value(4)),
            ("actionsPerTurn", Tree(("ownDefendCost", true)))).actionsPerTurn;
        var target = new DataObject();
        target.Set("useGroupTarget", true);
        target.Set("nextTargetKey", 5);
        target.Set("groupMouseTouch", new DataObject());

        Assert.Multiple(
            () => Assert.False(gains.gainsUseInventoryAddType),
            () => Assert.Equal(
                (true, true, 7f, true),
                (gains.collectGains!.display, gains.collectGains.autoClose, gains.collectGains.closeTime, gains.collectGains.blockAccept)),
            () => Assert.Null(Read<RealTimeBattle>(("gainsShowText", true)).collectGains),
            () => Assert.Equal(TurnBasedMode.MultiTurns, Read<TurnBasedBattle>(("activeCommand", true), ("useMultiTurns", true)).mode),
            () => Assert.Equal(TurnBasedMode.Active, Read<TurnBasedBattle>(("activeCommand", true)).mode),
            () => Assert.True(Read<TurnBasedBattle>(("addActionsPerTurn", true)).actionsPerTurn.addActionsPerTurn),
            () => Assert.Equal(2, costs.defaultActionCostSetting.cost.GetValue(null, null)),
            () => Assert.Equal(3, costs.defendCostSetting!.cost.GetValue(null, null)),
            () => Assert.Null(costs.escapeCostSetting),
            () => Assert.True(Read<PhaseBattle>(("addActionsPerTurn", true)).actionsPerTurn.addActionsPerTurn),
            () => Assert.Equal(2, Read<PhaseBattle>(("defaultActionCost", Value(2))).actionsPerTurn.defaultActionCostSetting.cost.GetValue(null, null)),
            () => Assert.Equal(9, Read<ExperienceReward>(("reward", 9)).rewardValue.GetValue(null, null)),
            () => Assert.Equal(BattleCameraType.BlockEvents, Read<BattleCamera>(("blockEventCams", true)).type),
            () => Assert.Equal([4], Read<LookAtActionBlock>(("blockItemUse", Tree(("ability", new[] { 4 })))).blockItemUse!.item),
            () => Assert.Equal(CameraLookAtType.SimpleLook, Read<LookAtSettings>(("simpleLook", true)).type),
            () => Assert.Equal("Enough", Read<PhaseCombatantChoice>(("addEndPhase", true), ("endPhaseButton", Button("Enough"))).endPhaseButton!.button[0].name),
            () => Assert.Equal("Again", Read<GameOverChoice>(("retryButton", Button("Again"))).retryButton.button[0].name),
            () => Assert.Equal("All of us", Section(new BattleTextsSettings(new()), ("allAlliesText", Button("All of us"))).allAlliesButton.button[0].name),
            () => Assert.True(Section(new BattleSettings(new()), ("bmDoubleClick", true)).bmClick),
            () => Assert.Equal(5, Assert.Single(Section(new BattleSettings(new()), ("groupTarget", target)).groupTargetSelection).nextKey),
            () => Assert.Single(Section(new BattleSettings(new()), ("targetInformation", new DataObject())).targetInformation));
    }

    [Fact]
    public void GridHighlightsAreReadFromTheirOlderPlace()
    {
        using var world = World.Create();
        // The data of untouched highlights is put under the key gridSettings. Reading it must give
        // gridHighlights with the same text form, so nothing may be lost or renamed on the way.
        var older = new BattleSystemSettings(new()).gridHighlights.GetData();
        var section = Section(new BattleSystemSettings(new()), ("gridSettings", older));

        Assert.Equal(older.ToString(), section.gridHighlights.GetData().ToString());
    }

    /// <summary>
    /// Loads the keys into a section that the caller has already constructed, and returns that same
    /// object so that a check fits in one expression.
    /// </summary>
    private static T Section<T>(T section, params (string, object)[] keys) where T : CoreSettings
    {
        section.SetData(Tree(keys));
        return section;
    }

    private static DataObject Value(float value) => new FloatValue(value).GetData();

    /// <summary>
    /// Button data is an array with one entry, which is why the checks read button[0].
    /// </summary>
    private static DataObject[] Button(string name) => [Tree(("name", name))];
}
