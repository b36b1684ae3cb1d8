using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Passes mouse and touch input to the canvas, but no keys, since GUI boxes read those themselves.</summary>
public class TarvInputModule : PointerModule
{
    private Vector2 pointer;
    private bool hasMoved;

    protected override void UpdateModule()
    {
        hasMoved = pointer != Input.MousePosition;
        pointer = Input.MousePosition;
    }

    /// <summary>
    /// Returns whether the event system should switch to this module. This is the case if the player uses the mouse or a finger. The accept
    /// and cancel keys also activate the module, although it passes no keys to the canvas.
    /// </summary>
    protected override bool ShouldActivateModule() => hasMoved || Input.MouseDown(0) || IsTouched
        || Tarv.InputKeys.IsPressed(Controls.acceptKeyID) || Tarv.InputKeys.IsPressed(Controls.cancelKeyID);

    private static bool IsTouched
    {
        get
        {
            foreach (var finger in Input.Fingers)
                if (!finger.IsOver)
                    return true;
            return false;
        }
    }

    private static MenuControls Controls => Tarv.GameControls.menuControls;

    protected override void Process()
    {
        UpdateSelected();
        if (!ProcessTouches())
            ProcessMouse();
    }
}
