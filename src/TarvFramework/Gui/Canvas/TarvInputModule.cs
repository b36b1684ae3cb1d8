using System;
using Halden;

namespace TarvFramework;

/// <summary>Hands the canvas pointer input alone: boxes read the player's keys themselves.</summary>
public class TarvInputModule : PointerModule
{
    /// <summary>Also the accept and cancel keys wake it.</summary>
    protected override bool ShouldActivateModule() => throw new NotImplementedException();

    protected override void Process()
    {
        UpdateSelected();
        if (!ProcessTouches())
            ProcessMouse();
    }
}
