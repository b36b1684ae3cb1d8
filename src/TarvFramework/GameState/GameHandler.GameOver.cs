using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// When the game is over. An event can end it at any time ("Game Over"). If GameOverChoice.fieldAuto is true, CheckGameOver also ends it when
// the player's group has fallen
// - outside battles or in a real-time area;
// - in a battle that wasn't lost, for example because the last fighters of both sides have killed each other.
// After a lost battle, only events decide how the game goes on.
public partial class GameHandler
{
    /// <summary>Whether the game was lost. False again when another game begins or is loaded, or when the title appears.</summary>
    public bool IsOver { get; private set; }

    /// <summary>
    /// Whether the game can't be saved because it is over, or because a loaded game would continue with nobody alive. This includes the time
    /// in which the death that ends the game is still being shown.
    /// </summary>
    internal bool IsLost => IsOver || Tarv.GameSettings.gameOver.fieldAuto && HasFallen(countDying: true)
        && (ActiveGroup.GetGroup().Exists(static member => member.MustFall || Tarv.Battle.Actions.IsFalling(member))
            || !ActiveGroup.GetGroup().Exists(static member => !member.Dead));

    /// <summary>Whether the leader is dead, if the settings say that this is enough. Otherwise, whether all fighters are dead.</summary>
    /// <param name="countDying">Whether combatants who are about to die count as dead.</param>
    private bool HasFallen(bool countDying) => !Tarv.GameSettings.gameOver.autoGroupDead && ActiveGroup.Leader is { } leader
        ? leader.Dead || countDying && leader.MustFall : ActiveGroup.HasFallen(countDying);

    /// <summary>Ends the game if the player's group has fallen and the settings allow it.</summary>
    public void CheckGameOver()
    {
        if (Running && Tarv.GameSettings.gameOver.fieldAuto && HasFallen(countDying: false))
            GameOver();
    }

    /// <summary>Ends the game because the player has lost it. Does nothing if the game is already over.</summary>
    public void GameOver()
    {
        if (IsOver)
            return;
        IsOver = true;
        Tarv.EndEvents();
        Tarv.Menu.CloseAll(true);
        // The player may have paused in the last moment. The key for it no longer works, and without time, no choice would ever appear.
        EndPauses();
        Tarv.GameSettings.gameOver.LoadScene();
    }

    public void CallGameOverChoice() => Tarv.StartRoutine(ShowGameOver());

    private IEnumerator<Wait> ShowGameOver()
    {
        var (settings, game) = (Tarv.GameSettings.gameOver, Tarv.GameNumber);
        yield return Wait.Seconds(settings.waitTime);
        // If the player has begun another game in the meantime, that game must continue.
        if (game != Tarv.GameNumber)
            yield break;
        if (settings.showChoice)
            settings.Show();
        else
            LoadMainMenuScene();
    }
}
