using Halden;
using TarvFramework;

namespace Content;

internal sealed class Menus : SectionContent<MenuSettings>
{
    /// <summary>Sets the look, sounds and buttons of all boxes that don't have their own.</summary>
    protected override void Fill(MenuSettings section)
    {
        section.guiSystemType = GUISystemType.LegacyGUI;
        section.newUI.defaultFont = Assets.Load<Font>("Fonts/Mokuhan.ttf");
        section.defaultIconSize = new() { type = IconSizeType.HeightScale, height = 36 };
        section.skins.skin = Assets.Load<GuiSkin>("Skins/paper.skin");
        section.skins.selectSkin = Assets.Load<GuiSkin>("Skins/paper-chosen.skin");
        section.skins.okSkin = section.skins.nameSkin = Assets.Load<GuiSkin>("Skins/seal.skin");
        section.skins.contentBoxPrefab = Box("paper");
        section.skins.nameBoxPrefab = Box("seal");
        (section.skins.button.prefab, section.skins.okButton.prefab) = (Box("button"), Box("next"));
        section.skins.textInputPrefab = Box("entry");
        section.audio.cursorMoveAudio = Assets.Load<SoundClip>("Resources/sound/WoodKakesound1.wav");
        section.audio.acceptAudio = section.audio.cancelAudio = section.audio.valueInputAudio = Assets.Load<SoundClip>("Resources/sound/WoodKakesound2.wav");
        (section.audio.cursorMoveVolume, section.audio.acceptVolume, section.audio.cancelVolume) = (0.3f, 0.6f, 0.4f);
        // Lets players hear how loud sounds are while they change the volume.
        (section.audio.valueInputVolume, section.audio.valueInputInterval) = (0.6f, 0.1f);
        // Explains an entry as soon as the pointer is over it, since a click would already choose the entry.
        section.choiceMouseOver = true;
        section.headerSettings.textFormat = GuiBoxes.Text(28);
        section.quantityBuy.id = (int)AmountID.Buy;
        section.quantitySell.id = (int)AmountID.Sell;
        section.quantityRemove.id = section.quantityDrop.id = section.quantityGive.id = (int)AmountID.Other;
        section.generalShopBG = section.generalMenuBG =
        [
            new() { boxID = (int)GUIBoxID.Dusk, image = new() { color = (int)ColorID.Dusk } },
            new() { boxID = (int)GUIBoxID.Sheet, image = new() { useImage = true, image = Assets.Load<Texture>("Pictures/pages.png") } },
        ];
        section.defaultButtons.backButton = Words.InfoButton("戻る", "Back", "返回");
        section.defaultButtons.unequipButton = new("")
        {
            // The button is there even if nothing is worn, so its description says that it does nothing then.
            button = Words.Named(
                ("外す", "身に着けた物を持ち物に戻す。何もなければ外せない。"),
                ("Take it off", "What you wear there goes back into the bag, if you wear anything."), ("取下", "把穿戴之物放回行囊。没有穿戴便无从取下。")),
        };
        section.defaultButtons.cancelButton = Words.InfoButton("やめる", "Not now", "算了");
        section.defaultButtons.useButton = Words.InfoButton("使う", "Use it", "使用");
    }

    /// <summary>Returns the template for a part of the GUI on the canvas, for example a box ("paper") or a button ("button").</summary>
    internal static WorldObject? Box(string name) => Assets.Load<WorldObject>($"Templates/box-{name}.template");
}
