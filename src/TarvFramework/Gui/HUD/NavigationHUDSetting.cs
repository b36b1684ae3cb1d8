using System;

namespace TarvFramework.UI;

/// <summary>A compass bar.</summary>
public class NavigationHUDSetting : BaseHUDSetting
{
    /// <summary>How many degrees the bar covers.</summary>
    public float navDisplayRange = 90;

    /// <summary>Degrees; 0 is the world's rotation 0.</summary>
    public float navNorthOffset;

    /// <summary>Degrees.</summary>
    public float navForwardOffset;

    /// <summary>The player looks along it, not the camera.</summary>
    public bool navFromPlayer;

    /// <summary>The height at which elements stand.</summary>
    public float navLineY;
    public HorizontalPlaneType horizontalPlane;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public GameState gameState = new(Consider.No);
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDNavigation[] element = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ReadOlderImages(data, image);
        data.ReadParts("navigationElement", ref element);
    }

    public override bool IsType(HUDType type) => type == HUDType.Navigation;

    public override string GetTitle(IContentSimple? content) => useTitle ? title.Spoken() : "";

    public override bool IsVisible(HUD instance) => gameState.Check() && variableCondition.CheckVariables();

    public override GUIBoxContent Create(HUDSetting template) => new NavigationHUDContent(this);
}
