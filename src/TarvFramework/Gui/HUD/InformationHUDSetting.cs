using System.Numerics;
using Halden;

namespace TarvFramework.UI;

/// <summary>A HUD that shows texts, for example the game's time.</summary>
public class InformationHUDSetting : ElementHUDSetting
{
    /// <summary>Whether to update the HUD regularly, for texts that change automatically, such as the play time.</summary>
    public bool autoUpdate;

    /// <summary>Seconds between two updates of the HUD; used only if <see cref="autoUpdate"/> is true.</summary>
    public float updateInterval = 1;
    public GameState gameState = new(Consider.No);
    [OldName("infoElement")] public HUDText[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.Information;

    public override bool IsVisible(HUD instance) => gameState.Check() && base.IsVisible(instance);

    public override GUIBoxContent Create(HUDSetting template) => new InformationHUDContent(this);
}

/// <summary>A HUD that shows what the player can interact with.</summary>
public class InteractionHUDSetting : ElementHUDSetting
{
    /// <summary>Whether a click on the HUD starts the interaction that it shows.</summary>
    public bool interactClick;

    /// <summary>Whether the HUD follows the object that the player can interact with, instead of staying at its own position.</summary>
    public bool interactionAtPosition;

    /// <summary>
    /// The path of the child that the HUD follows; empty for the object itself. Used only if <see cref="interactionAtPosition"/> is true.
    /// </summary>
    public string interactionChildName = "";
    public Vector2 interactionPositionOffset;
    public InteractionCheck interaction = new();
    [OldName("interactionElement")] public HUDInteraction[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.Interaction;

    public override string GetTitle(IContentSimple? content) => base.GetTitle(content).FillContent(content);

    /// <summary>
    /// Returns whether the player can interact with something now. If <see cref="interactionAtPosition"/>
    /// is true, also makes the HUD follow that object.
    /// </summary>
    public override bool IsVisible(HUD instance)
    {
        var found = Tarv.Control.Blocked ? null : interaction.GetFirst(Tarv.Control.InteractionController);
        if (!variableCondition.CheckVariables())
            found = null;
        instance.SetInteraction(found);
        return found.IsAlive();
    }

    public override GUIBoxContent Create(HUDSetting template) => new InteractionHUDContent(this);
}
