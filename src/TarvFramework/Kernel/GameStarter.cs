using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Starts the framework, unless an earlier scene has already started it.</summary>
[Order(-2)]
[MenuPath("Tarv Framework/Scenes/Tarv Game Starter")]
[SceneIcon("GameStarter.psd")]
public sealed class GameStarter : Script
{
    public TarvProjectAsset? project;

    /// <summary>Whether to open the title menu. No game is started then.</summary>
    public bool callMainMenu;

    /// <summary>Seconds until the title menu opens; used only if <see cref="callMainMenu"/> is true.</summary>
    public float callAfter;

    /// <summary>
    /// Whether to begin a new game immediately, in the current scene. The scene for new games in the main menu's settings isn't loaded. Used
    /// only if <see cref="callMainMenu"/> is false.
    /// </summary>
    public bool startGame;

    protected override void WhenCreated()
    {
        if (Tarv.Initialized)
            return;
        if (!project.IsAlive())
        {
            EngineLog.Error("You must select an Tarv Project Asset!");
            return;
        }
        Tarv.Initialize(project);
        if (Tarv.Game.Running)
            return;
        if (callMainMenu)
            StartRoutine(CallMainMenu());
        else if (startGame)
            Tarv.Game.NewGame(false);
    }

    public IEnumerator<Wait> CallMainMenu()
    {
        if (callAfter > 0)
            yield return Wait.Seconds(callAfter);
        Tarv.MainMenu.menu.Show();
    }
}
