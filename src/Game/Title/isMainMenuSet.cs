using Halden;
using TarvFramework;

/// <summary>
/// Attached to the main menu: keeps the game variable "isNotMainMenu" false, so that the project's conditions can recognise this menu.
/// </summary>
public class isMainMenuSet : Script
{
    internal const string Flag = "isNotMainMenu";

    protected override void WhenStarted() => Tarv.Game.Variables.Set(Flag, false);

    protected override void EveryFrame()
    {
        if (Tarv.Game.Variables.GetBool(Flag))
            Tarv.Game.Variables.Set(Flag, false);
    }
}
