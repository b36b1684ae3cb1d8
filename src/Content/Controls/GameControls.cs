using TarvFramework;

namespace Content;

internal sealed class GameControls : SectionContent<GameControlsSettings>
{
    /// <summary>
    /// Minimum time between two moves of the selection in a list, in seconds. It is short, so that quick taps aren't lost.
    /// </summary>
    public const float CursorTimeout = 0.05f;

    /// <summary>
    /// Switches off the framework's own camera control. Also names the game's scripts that move the camera, so that events can block them.
    /// </summary>
    protected override void Fill(GameControlsSettings section)
    {
        section.cameraControl.type = CameraControlType.None;
        section.customControl.behaviours = [Camera("CameraRig"), Camera("TopDownBorderCamera")];

        (section.menuControls.horizontalAxisID, section.menuControls.verticalAxisID) = ((int)InputKeyID.Across, (int)InputKeyID.Up);
        section.cursorTimeout = CursorTimeout;

        var interaction = section.interaction;
        // The framework would take the end of every drag for a click. The game's script Addressee handles clicks on people and things instead.
        interaction.maxClickDistance = 0;
        interaction.moveToInteraction = new()
        {
            useMoveToInteraction = true, compType = MoveComponentType.NavigationAgent, blockPlayer = true,
            // The path to a clicked person can be long, so the player can cancel the run.
            cancelKeyID = [(int)InputKeyID.Cancel],
            defaultInteractionRadius = 0.5f, defaultStopDistance = 0.4f, speed = new(MoveSpeedType.Run, 0),
        };
    }

    private static ControlBehaviour Camera(string name) => new() { name = name, objectType = CustomControlType.Camera, blockType = CustomControlType.Camera };
}
