/*
 * Feeds settings with data under older key names and checks that the values arrive in the fields
 * used today. Read builds one settings object from key and value pairs, and Tree builds nested
 * data for a whole section. One test covers single settings objects, the other covers keys that
 * have to be passed on to different parts of the section.
 */
using System.Numerics;
using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class ControlOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // The meaning of an older key can depend on its neighbours. With the selection Ability,
        // useID 7 becomes the ability's ID. With selection 0 and type 1, the next line expects a
        // shortcut slot, whose list index is -1 because the data names no list.
        var ability = Read<ControlMapKey>(("selection", (int)ActionSelectType.Ability), ("useID", 7)).actionSettings!;
        var slot = Read<ControlMapKey>(("selection", 0), ("type", 1), ("isGroupShortcut", true), ("shortcutIndex", 2)).actionSettings!;
        var find = Read<FindObjectSetting>(("isTag", true), ("ignoreYDistance", true));
        var player = Read<PlayerControlSettings>(("useEventMover", true), ("ignoreYDistance", false));
        // One older value can feed several camera types: the child "Head" must reach both the
        // follow control and the mouse control, while the other keys each end up in a single type.
        var camera = Read<CameraControlSettings>(
            ("onChild", "Head"), ("distanceFollow", 12f), ("sensitivity", new[] { 1f, 2f }), ("tdbHeight", 9f), ("mLimitChange", false));

        Assert.Multiple(
            () => Assert.Equal((ActionSelectType.Ability, 7), (ability.type, ability.abilityID)),
            () => Assert.Equal((ActionSelectType.Shortcut, true, -1, 2), (slot.type, slot.slot!.isGroupShortcut, slot.slot.listIndex, slot.slot.index)),
            () => Assert.False(Read<ControlMap>(("turnBased", false)).battleSystemCheck.turnBased),
            () => Assert.Equal((FindObjectType.Tag, true), (find.type, find.ignoreHeightDistance)),
            () => Assert.Equal((MouseControlMoveType.EventMover, false), (player.mouseMoveType, player.ignoreHeightDistance)),
            () => Assert.False(Read<MoveToInteractionSettings>(("ignoreYDistance", false)).ignoreHeightDistance),
            () => Assert.Equal(("Head", 12, "Head"), (camera.followControl.onChild, camera.followControl.distance, camera.mouseControl.onChild)),
            () => Assert.Equal((new Vector2(1, 2), 9, false), (camera.firstPersonControl.sensitivity, camera.topDownBorderControl.height, camera.mouseControl.limitChange)));
    }

    [Fact]
    public void OlderSettingsFromOutsideTheSectionAreRead()
    {
        // The section is created by hand and gets its data directly, so no project is started in
        // this world.
        using var world = World.Create();
        var section = new GameControlsSettings(new TarvProjectAsset());
        section.SetData(Tree(
            ("addIC", true), ("icMount", Tree(("childName", "Hand"))), ("interaction", Tree()),
            ("acceptKey", 8), ("cancelKey", 7), ("verticalAxis", 6), ("horizontalAxis", 5),
            ("cameraControl", Tree(("behaviours", new[] { Tree(("name", "Shaker")) })))));

        var menu = section.menuControls;
        // The accept key 8 has two uses. It becomes the key for interactions here, and the accept
        // key of the menu controls in the next line.
        Assert.Equal((true, "Hand", 8), (section.interaction.addIC, section.interaction.icMount.childName, section.interaction.interactKey));
        Assert.Equal((8, 7, 6, 5), (menu.acceptKeyID, menu.cancelKeyID, menu.verticalAxisID, menu.horizontalAxisID));
        // Behaviours listed under the camera move to the shared custom list, so their object type
        // has to be set to Camera to keep them apart.
        Assert.Equal((CustomControlType.Camera, "Shaker"), (section.customControl.behaviours[0].objectType, section.customControl.behaviours[0].name));
    }
}
