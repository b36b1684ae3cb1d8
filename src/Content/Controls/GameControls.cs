using TarvFramework;

namespace Content;

internal sealed class GameControls : SectionContent<GameControlsSettings>
{
    /// <summary>The keys themselves tell taps from holding, so quick taps all count.</summary>
    public const float CursorTimeout = 0.05f;

    /// <summary>Scenes bring their own cameras and ways of walking; all of them rest while an event leads.</summary>
    protected override void Fill(GameControlsSettings section)
    {
        section.cameraControl.type = CameraControlType.None;
        section.customControl.behaviours = [Camera("CameraRig"), Camera("TopDownBorderCamera")];

        (section.menuControls.horizontalAxisID, section.menuControls.verticalAxisID) = ((int)InputKeyID.Across, (int)InputKeyID.Up);
        section.cursorTimeout = CursorTimeout;

        var interaction = section.interaction;
        // He walks up to whomever one can see.
        interaction.maxClickDistance = 60;
        interaction.moveToInteraction = new()
        {
            useMoveToInteraction = true, compType = MoveComponentType.NavigationAgent, blockPlayer = true,
            // It can be a long way.
            cancelKeyID = [(int)InputKeyID.Cancel],
            defaultInteractionRadius = 0.5f, defaultStopDistance = 0.4f, speed = new(MoveSpeedType.Run, 0),
        };
    }

    private static ControlBehaviour Camera(string name) => new() { name = name, objectType = CustomControlType.Camera, blockType = CustomControlType.Camera };
}
