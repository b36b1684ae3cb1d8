using Halden;

namespace TarvFramework;

/// <summary>Hands the canvas pointer input alone: boxes read the player's keys themselves.</summary>
public class TarvInputModule : PointerModule
{
    /// <summary>Also the accept and cancel keys wake it.</summary>
    protected override bool ShouldActivateModule() => base.ShouldActivateModule() || IsPressed(Controls.acceptKeyID) || IsPressed(Controls.cancelKeyID);

    private static MenuControls Controls => Tarv.GameControls.menuControls;

    private static bool IsPressed(int key) => Tarv.InputKeys.Get(key).GetButton();

    protected override void Process()
    {
        UpdateSelected();
        if (!ProcessTouches())
            ProcessMouse();
    }
}
