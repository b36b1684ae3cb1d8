using System;

namespace TarvFramework.UI;

/// <summary>A compass bar.</summary>
public class NavigationHUDSetting : BaseHUDSetting
{
    /// <summary>How many degrees of all around the compass bar shows.</summary>
    public float navDisplayRange = 90;

    /// <summary>Where north is, in degrees; 0 is along the world's Z axis.</summary>
    public float navNorthOffset;

    /// <summary>By how many degrees the bar's middle is turned from where the player looks.</summary>
    public float navForwardOffset;

    /// <summary>The bar's middle is where the player's figure looks; otherwise where the camera looks.</summary>
    public bool navFromPlayer;

    /// <summary>The height, within the HUD, at which its elements stand.</summary>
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
