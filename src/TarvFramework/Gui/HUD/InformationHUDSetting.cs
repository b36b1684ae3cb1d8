using System.Numerics;
using Halden;

namespace TarvFramework.UI;

/// <summary>Shows texts, as the time of the game.</summary>
public class InformationHUDSetting : BaseHUDSetting
{
    /// <summary>Whether elements that show nothing leave a gap. Otherwise the next element moves up.</summary>
    public bool emptyElements;

    /// <summary>Whether the HUD is hidden while it has nothing to show.</summary>
    public bool hideEmptyHUD;

    /// <summary>The HUD is written anew from time to time, for texts that change by themselves, like the play time.</summary>
    public bool autoUpdate;

    /// <summary>Seconds until the HUD is written anew; only with <see cref="autoUpdate"/>.</summary>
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
    /// <summary>Whether elements that show nothing leave a gap. Otherwise the next element moves up.</summary>
    public bool emptyElements;

    /// <summary>Whether the HUD is hidden while it has nothing to show.</summary>
    public bool hideEmptyHUD;

    /// <summary>A click on the HUD uses what it shows.</summary>
    public bool interactClick;

    /// <summary>The HUD stands beside what the player can use, or beside a child of it.</summary>
    public bool interactionAtPosition;
    public string interactionChildName = "";
    public Vector2 interactionPositionOffset;
    public InteractionCheck interaction = new();
    public bool useTitle;

    /// <summary>The title, in each language: "%n", "%d", "%i" are name, description and icon of what the player can use.</summary>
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
