using System;
using Halden;

namespace TarvFramework.UI;

/// <summary>A HUD that shows quests and their tasks.</summary>
public class QuestHUDSetting : BaseHUDSetting
{
    /// <summary>Whether elements that show nothing leave a gap. Otherwise the next element moves up.</summary>
    public bool emptyElements;

    /// <summary>
    /// Whether the HUD is hidden while none of its elements shows anything; used only if <see cref="emptyElements"/> is false.
    /// </summary>
    public bool hideEmptyHUD;
    public GameState gameState = new(Consider.No);
    [OldName("questElement")] public HUDQuest[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.Quest;

    public override bool IsVisible(HUD instance) => gameState.Check() && base.IsVisible(instance);

    public override GUIBoxContent Create(HUDSetting template) => new QuestHUDContent(this);

    public override bool HideEmptyHUD() => hideEmptyHUD;
}
