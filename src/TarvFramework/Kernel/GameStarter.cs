using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Starts the framework from the first scene that carries it; in any later scene it does nothing.</summary>
[Order(-2)]
[MenuPath("Tarv Framework/Scenes/Tarv Game Starter")]
[SceneIcon("GameStarter.psd")]
public sealed class GameStarter : Script
{
    public TarvProjectAsset? project;

    /// <summary>Shows the title menu; no game is started then.</summary>
    public bool callMainMenu;

    /// <summary>Seconds until the title menu opens; only with <see cref="callMainMenu"/>.</summary>
    public float callAfter;

    /// <summary>Begins a new game at once; ignored while <see cref="callMainMenu"/> is on.</summary>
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
