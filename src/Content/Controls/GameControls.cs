using TarvFramework;

namespace Content;

internal sealed class GameControls : SectionContent<GameControlsSettings>
{
    /// <summary>The game's own camera rig leads the camera, and rests while an event does.</summary>
    protected override void Fill(GameControlsSettings section)
    {
        section.cameraControl.type = CameraControlType.None;
        section.customControl.behaviours =
            [new() { name = "CameraRig", objectType = CustomControlType.Camera, blockType = CustomControlType.Camera }];
    }
}
