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
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public GameState gameState = new(Consider.No);
    public VariableCondition variableCondition = new();
    [OldInlineIf("showBackground")] public HUDImageSettings image = new();
    [OldName("questElement")] public HUDQuest[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.Quest;

    public override string GetTitle(IContentSimple? content) => useTitle ? title.Spoken() : "";

    public override bool IsVisible(HUD instance) => gameState.Check() && variableCondition.CheckVariables();

    public override GUIBoxContent Create(HUDSetting template) => new QuestHUDContent(this);

    public override bool HideEmptyHUD() => hideEmptyHUD;
}
