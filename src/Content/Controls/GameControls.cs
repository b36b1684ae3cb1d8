using TarvFramework;

namespace Content;

internal sealed class GameControls : SectionContent<GameControlsSettings>
{
    /// <summary>
    /// Seconds between two moves in a list. Short, so that all quick taps count: the keys have their own delay for holding.
    /// </summary>
    public const float CursorTimeout = 0.05f;

    /// <summary>Leaves cameras and ways of walking to the scenes, and blocks them while an event is in control.</summary>
    protected override void Fill(GameControlsSettings section)
    {
        section.cameraControl.type = CameraControlType.None;
        section.customControl.behaviours = [Camera("CameraRig"), Camera("TopDownBorderCamera")];

        (section.menuControls.horizontalAxisID, section.menuControls.verticalAxisID) = ((int)InputKeyID.Across, (int)InputKeyID.Up);
        section.cursorTimeout = CursorTimeout;

        var interaction = section.interaction;
        // As far as the player can see anybody: the swordsman walks up to a person who is clicked.
        interaction.maxClickDistance = 60;
        interaction.moveToInteraction = new()
        {
            useMoveToInteraction = true, compType = MoveComponentType.NavigationAgent, blockPlayer = true,
            // The walk can be long, so the player can cancel it.
            cancelKeyID = [(int)InputKeyID.Cancel],
            defaultInteractionRadius = 0.5f, defaultStopDistance = 0.4f, speed = new(MoveSpeedType.Run, 0),
        };
    }

    private static ControlBehaviour Camera(string name) => new() { name = name, objectType = CustomControlType.Camera, blockType = CustomControlType.Camera };
}
