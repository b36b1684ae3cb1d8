using System;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>The content of a quest HUD's box. It is laid out anew when the quest log has changed.</summary>
public class QuestHUDContent : GUIBoxContent
{
    public QuestHUDContent(QuestHUDSetting setting) => throw new NotImplementedException();

    /// <summary>Lays out every so many seconds too; 0 means never.</summary>
    public void SetAutoUpdate(float interval) => throw new NotImplementedException();

    /// <summary>Asks for a new layout.</summary>
    public void Recalculate() => throw new NotImplementedException();
}
