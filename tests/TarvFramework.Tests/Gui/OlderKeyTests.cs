/*
 * Checks that settings stored under older keys end up in the current fields when they are read.
 * Read builds a settings object from key and value pairs, and Tree makes the nested data. Where a
 * field has since become a list or an object, the old value must arrive in its first entry or
 * inner value.
 */
using System.Numerics;
using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class GuiOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // Shared by three keys for button texts, each of which must put the name into button[0].
        DataObject[] no = [Tree(("name", "No"))];
        // One old value can set several fields: moveOutDelay fills both the move and the scale
        // delay. The interpolation is checked on the scale field, which it reaches together with
        // moveInUseScale.
        var box = Read<GUIBoxSetting>(("centerPosition", true), ("lineSpacing", 4f), ("tabsLeftArrow", no),
            ("useFadeIn", true), ("fadeIn", Tree(("time", 7f))), ("moveIn", true), ("moveInStart", new float[] { 1, 2 }),
            ("moveInInterpolation", (int)EaseType.EaseOutQuad), ("moveInUseScale", true), ("moveOutDelay", 3f));
        // The old background keys become one list entry, and bgRelativeTo also turns isRelative
        // on. There is no foreground key, so that list must stay empty.
        var images = Read<HUDImageSettings>(("showBackground", true), ("bgImage", Tree(("color", 3))), ("bgRelativeTo", (int)TextAnchor.LowerRight));

        // Runs all checks even if some fail, so one run names each key that lost its meaning.
        Assert.Multiple(
            () => Assert.Equal(VerticalTextAlignment.Middle, box.contentVerticalAlignment),
            () => Assert.Equal(4, box.choiceOffsetToText),
            () => Assert.Equal("No", box.tabsLeftArrow.button[0].name),
            () => Assert.Equal((true, 7, true, new Vector2(1, 2), true), (box.openBoxBehaviour.useFade, box.openBoxBehaviour.fade.time,
                box.openBoxBehaviour.useMove, box.openBoxBehaviour.movePosition, box.openBoxBehaviour.useScale)),
            () => Assert.Equal(EaseType.EaseOutQuad, box.openBoxBehaviour.scaleInterpolation),
            () => Assert.Equal((3, 3), (box.closeBoxBehaviour.moveDelay, box.closeBoxBehaviour.scaleDelay)),
            () => Assert.Equal("No", Read<DefaultButtonSettings>(("cancelButton", no)).cancelButton.button[0].name),
            () => Assert.Equal("No", Read<QuestionChoice>(("noButton", no)).noButton!.button[0].name),
            () => Assert.Equal(PortraitScaleType.Horizontal, Read<PortraitPosition>(("verticalScale", false)).scaleType),
            () => Assert.Equal(new Vector3(1, 2, 3), Read<DisplayTextSettings>(("baseOffset", new float[] { 1, 2, 3 })).position[0].baseOffset),
            () => Assert.Equal(ChildColorFadeMode.Color, Read<GUIBoxSkins>(("okFadeMode", (int)ChildColorFadeMode.Color)).okButton.fadeMode),
            () => Assert.Equal((3, true, TextAnchor.LowerRight), (images.backgroundImage[0].color, images.backgroundImage[0].isRelative, images.backgroundImage[0].relativeTo)),
            () => Assert.Empty(images.foregroundImage),
            () => Assert.Single(Read<HUDImageSettings>(("showBackground", false), ("showForeground", true)).foregroundImage),
            () => Assert.Equal(2, Read<DialogueChoice>(("time", 2f)).time!.value),
            () => Assert.Equal("Sound", Read<GameOption>(("fieldName", "Sound")).name[0]));
    }
}
