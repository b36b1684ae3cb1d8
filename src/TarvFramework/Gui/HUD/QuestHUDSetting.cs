/*
 * Describes a HUD that is visible only while its game state check passes and the base conditions
 * also hold, and whose boxes get a new QuestHUDContent.
 */
using Halden;

namespace TarvFramework.UI;

/// <summary>A HUD that shows quests and their tasks.</summary>
public class QuestHUDSetting : ElementHUDSetting
{
    public GameState gameState = new(Consider.No);
    [OldName("questElement")] public HUDQuest[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.Quest;

    public override bool IsVisible(HUD instance) => gameState.Check() && base.IsVisible(instance);

    public override GUIBoxContent Create(HUDSetting template) => new QuestHUDContent(this);
}
