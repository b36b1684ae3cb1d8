using Content;
using Halden;
using TarvFramework;

/// <summary>Opens the pause menu in fights that use menus, where the usual keys for menu screens are blocked.</summary>
public class FightPause : Script
{
    private static MenuScreen Screen => Tarv.MenuScreens.Get((int)MenuScreenID.Pause);

    public static bool CanOpen => Tarv.Initialized && !Tarv.Menu.AnyMenu && Screen.CheckRequirements();

    public static void Open()
    {
        if (CanOpen)
            Screen.Show();
    }

    protected override void EveryFrame()
    {
        if (Tarv.Initialized && Tarv.Control.MenuBlocked && Tarv.InputKeys.IsPressed((int)InputKeyID.Book))
            Open();
    }
}
