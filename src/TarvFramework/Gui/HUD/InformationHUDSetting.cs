using System;
using System.Numerics;

namespace TarvFramework.UI;

/// <summary>Shows texts, as the time of the game.</summary>
public class InformationHUDSetting : BaseHUDSetting
{
    /// <summary>Elements that show nothing keep their place.</summary>
    public bool emptyElements;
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

    public override string GetTitle(IContentSimple? content) => throw new NotImplementedException();

    public override bool IsVisible(HUD instance) => throw new NotImplementedException();

    public override GUIBoxContent Create(HUDSetting template) => new InformationHUDContent(this);

    public override bool HideEmptyHUD() => hideEmptyHUD;
}

/// <summary>Shows what the player can interact with.</summary>
public class InteractionHUDSetting : BaseHUDSetting
{
    /// <summary>Elements that show nothing keep their place.</summary>
    public bool emptyElements;
    public bool hideEmptyHUD;

    /// <summary>A click starts the interaction.</summary>
    public bool interactClick;

    /// <summary>The box stands at the interaction's object, or a child of it.</summary>
    public bool interactionAtPosition;
    public string interactionChildName = "";
    public Vector2 interactionPositionOffset;
    public InteractionCheck interaction = new();
    public bool useTitle;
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

    public override string GetTitle(IContentSimple? content) => throw new NotImplementedException();

    public override bool IsVisible(HUD instance) => throw new NotImplementedException();

    public override GUIBoxContent Create(HUDSetting template) => new InteractionHUDContent(this);

    public override bool HideEmptyHUD() => hideEmptyHUD;
}
