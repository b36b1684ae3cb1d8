using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Lets the book's key open the pause menu in fights that are controlled by menus.
/// The framework ignores the keys of menu screens there.
/// </summary>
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
