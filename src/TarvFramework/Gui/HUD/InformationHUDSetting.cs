using System.Numerics;
using Halden;

namespace TarvFramework.UI;

/// <summary>Shows texts, as the time of the game.</summary>
public class InformationHUDSetting : BaseHUDSetting
{
    /// <summary>Elements that show nothing keep their place.</summary>
    public bool emptyElements;

    /// <summary>The box hides while nothing is shown in it.</summary>
    public bool hideEmptyHUD;

    /// <summary>For texts that change with time.</summary>
    public bool autoUpdate;

    /// <summary>Seconds.</summary>
    public float updateInterval = 1;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public GameState gameState = new(Consider.No);
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDText[] element = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ReadOlderImages(data, image);
        data.ReadParts("infoElement", ref element);
    }

    public override bool IsType(HUDType type) => type == HUDType.Information;

    public override string GetTitle(IContentSimple? content) => useTitle ? title.Spoken() : "";

    public override bool IsVisible(HUD instance) => gameState.Check() && variableCondition.CheckVariables();

    public override GUIBoxContent Create(HUDSetting template) => new InformationHUDContent(this);

    public override bool HideEmptyHUD() => hideEmptyHUD;
}

/// <summary>Shows what the player can interact with.</summary>
public class InteractionHUDSetting : BaseHUDSetting
{
    /// <summary>Elements that show nothing keep their place.</summary>
    public bool emptyElements;

    /// <summary>The box hides while nothing is shown in it.</summary>
    public bool hideEmptyHUD;

    /// <summary>A click starts the interaction.</summary>
    public bool interactClick;

    /// <summary>The box stands at the interaction's object, or a child of it.</summary>
    public bool interactionAtPosition;
    public string interactionChildName = "";
    public Vector2 interactionPositionOffset;
    public InteractionCheck interaction = new();
    public bool useTitle;

    /// <summary>Codes: "%n", "%d", "%i" what the player can interact with.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDInteraction[] element = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ReadOlderImages(data, image);
        data.ReadParts("interactionElement", ref element);
    }

    public override bool IsType(HUDType type) => type == HUDType.Interaction;

    public override string GetTitle(IContentSimple? content) => useTitle ? title.Spoken().FillContent(content) : "";

    /// <summary>Also keeps the HUD at the interaction that is in reach.</summary>
    public override bool IsVisible(HUD instance)
    {
        var found = Tarv.Control.Blocked ? null : interaction.GetFirst(Tarv.Control.InteractionController);
        if (!variableCondition.CheckVariables())
            found = null;
        instance.SetInteraction(found);
        return found.IsAlive();
    }

    public override GUIBoxContent Create(HUDSetting template) => new InteractionHUDContent(this);

    public override bool HideEmptyHUD() => hideEmptyHUD;
}
