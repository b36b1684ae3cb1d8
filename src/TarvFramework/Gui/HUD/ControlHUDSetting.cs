using System;
using Halden;

namespace TarvFramework.UI;

/// <summary>A HUD with buttons and sticks for a touch screen.</summary>
public class ControlHUDSetting : BaseHUDSetting
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public VariableCondition variableCondition = new();
    public GameState gameState = new(Consider.No);
    [OldInlineIf("showBackground")] public HUDImageSettings image = new();
    [OldName("controlElement")] public HUDControl[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.Control;

    public override string GetTitle(IContentSimple? content) => useTitle ? title.Spoken() : "";

    public override bool IsVisible(HUD instance) => gameState.Check() && variableCondition.CheckVariables();

    public override GUIBoxContent Create(HUDSetting template) => new ControlHUDContent(this);
}
