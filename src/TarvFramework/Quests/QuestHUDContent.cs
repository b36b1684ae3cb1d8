using System.Numerics;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>The content of a quest HUD's box. This content is created again when the quest log has changed.</summary>
public class QuestHUDContent(QuestHUDSetting setting) : ElementHUDContent(setting.element, setting)
{
    protected override void Listen(bool begins)
    {
        if (begins)
            Tarv.Game.Quests.Changed += Recalculate;
        else
            Tarv.Game.Quests.Changed -= Recalculate;
    }

    protected override bool HasChanged() => IsTimeToUpdate();

    /// <summary>
    /// Called when the player clicks. Hides or shows a quest's tasks or a task's navigation markers. Returns null if the
    /// click had no effect, otherwise an empty content, since nothing can be dragged from this HUD.
    /// </summary>
    public override ChoiceContent? GetDragOnPosition(Vector2 position) => Ask(position, static (content, at) => content.GetDragOnPosition(at));

    public override IContentSimple? GetTooltip(Vector2 position) =>
        Box == null || Box.IsClosing ? null : Ask(position, static (content, at) => content.GetTooltip(at));
}
