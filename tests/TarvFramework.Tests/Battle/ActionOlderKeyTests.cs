/*
 * Loads settings stored under older keys and checks that their values arrive in the current
 * fields. Read builds an object of the given type from pairs of key and value, and Tree nests such
 * pairs. The raycast is loaded by hand through a DataObject and SetData.
 */
using System.Numerics;
using Halden;
using TarvFramework.UI;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class ActionOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        var cursor = new Texture(1, 1);
        var targets = Read<TargetSettings>(("useAffectRange", true), ("affectRange", Tree(("range", 7f))));
        // The stored type number decides the class of the settings object. Options may lie in a
        // nested tree, as for the item command, or directly beside the type, as for the defend
        // command, and both must reach that object.
        var command = Read<BattleMenuItem>(("type", (int)BMItemType.Item), ("item", Tree(("subMenu", true))));
        var flat = Read<BattleMenuItem>(("type", (int)BMItemType.Defend), ("useActionInfo", true));
        var aim = new DataObject();
        aim.Set("cursorTexture", cursor);
        aim.Set("cursorHotSpot", new float[] { 1, 2 });
        aim.Set("cursorMode", 1);
        var raycast = new TargetRaycast();
        raycast.SetData(aim);

        // Assert.Multiple runs all checks and reports their failures together, so one broken key
        // doesn't hide another. Some older keys merge into one value: addUnequip with unequipFirst
        // becomes the button type First, while addBack alone becomes Last.
        Assert.Multiple(
            () => Assert.Equal(3, Read<StatusChange>(("useSoundType", true), ("soundTypeID", 3)).audioSetting.soundTypeID),
            () => Assert.True(Read<ValueChange>(("useEffectAttributes", true)) is { useAttributeChanges: true, attributeChanges: not null }),
            () => Assert.False(Read<BattleAnimation>(("turnBased", false)).battleSystemCheck.turnBased),
            () => Assert.Equal(AffectRangeType.Calculation, targets.affectRangeType),
            () => Assert.Equal(7, targets.rangeAffect!.rangeDefault.custom!.maxRange!.range),
            () => Assert.Same(cursor, raycast.cursorChange.texture),
            () => Assert.Equal((new Vector2(1, 2), 1), (raycast.cursorChange.hotSpot, raycast.cursorChange.cursorMode)),
            () => Assert.Equal([5], Read<TargetSelection>(("limitAbilityUse", true), ("useAbility", new[] { 5 })).limitAbility!.ability),
            () => Assert.Equal([6], Read<TargetSelection>(("limitItemUse", true), ("useItemType", new[] { 6 })).limitItem!.itemType),
            () => Assert.False(Read<TargetSelection>(("turnBased", false)).battleSystemCheck.turnBased),
            () => Assert.Equal(AddButtonType.Last, Read<BattleMenu>(("addBack", true)).backButton.type),
            () => Assert.True(Assert.IsType<ItemBattleMenuItem>(command.settings).subMenu),
            () => Assert.True(Assert.IsType<DefendBattleMenuItem>(flat.settings).useActionInfo),
            () => Assert.True(Read<AutoBattleMenuItem>(("wholeGroup", true)).groupAuto),
            () => Assert.Equal(AddButtonType.First, Read<AIRulesetBattleMenuItem>(("addBackType", false), ("addUnequip", true), ("unequipFirst", true)).unequipButton.type));
    }
}
