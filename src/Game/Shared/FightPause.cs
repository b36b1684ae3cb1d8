using Content;
using Halden;
using TarvFramework;

/// <summary>Opens the pause in fights with menus: there the player's control is blocked, and with it the keys of all menu screens.</summary>
public class FightPause : Script
{
    protected override void EveryFrame()
    {
        if (Tarv.Initialized && Tarv.Control.MenuBlocked && Tarv.InputKeys.IsPressed((int)InputKeyID.Book)
            && Tarv.MenuScreens.Get((int)MenuScreenID.Pause) is { Status: MenuStatus.Closed } pause && pause.CheckRequirements())
            pause.Show();
    }
}
