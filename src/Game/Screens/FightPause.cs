using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Opens the pause menu when the player presses the key for the travel journal in a fight that is controlled by menus.
/// The framework itself ignores this key in such fights. In fights by strokes, Escape opens it too, as in the duels.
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
        if (!Tarv.Initialized)
            return;
        if (Tarv.Control.MenuBlocked && Tarv.InputKeys.IsPressed((int)InputKeyID.Book) || Tarv.Battle.IsRealTime && Input.KeyDown(Key.Escape))
            Open();
    }
}
