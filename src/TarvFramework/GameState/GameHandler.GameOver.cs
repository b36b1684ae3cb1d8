using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// When the game is over. If GameOverChoice.fieldAuto is true, the game ends by itself when the player's group has fallen (HasFallen).
// This is checked
// - after each death outside battles and in real-time areas (JudgeDeath);
// - after each other battle. The events that continue then can still revive somebody (JudgeDefeat). The game also goes on if the others win
//   without the leader, except in battles that the leader's death loses;
// - after an event that has let the last living member leave the group. The event can still let somebody else join (JudgeDeparture).
// If the group has fallen, but a check is still to come, the game can't be saved (IsLost).
// The game goes on if the last living fighter was only sent into the reserve, since the player can call this fighter back.
public partial class GameHandler
{
    /// <summary>Whether the game was lost. False again when another game begins or is loaded, or when the title appears.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The events that each call of <see cref="JudgeDefeat"/> is still waiting for.</summary>
    private readonly List<List<BaseEvent>> openDefeats = [];

    /// <summary>The events that <see cref="JudgeDeparture"/> is still judging.</summary>
    private readonly List<BaseEvent> openDepartures = [];

    /// <summary>Whether the game is over or about to be, for example while the death of the last fighter is still being shown.</summary>
    internal bool IsLost => IsOver || Tarv.GameSettings.gameOver.fieldAuto && AwaitsVerdict && HasFallen(countDying: true);

    private bool AwaitsVerdict => IsInClosedBattle || openDefeats.Count > 0 || openDepartures.Count > 0
        || ActiveGroup.GetGroup().Exists(static member => member.MustFall || Tarv.Battle.Actions.IsFalling(member));

    /// <summary>Whether there is a battle that the player can't leave by walking away.</summary>
    internal static bool IsInClosedBattle => Tarv.Control.InBattle && !Tarv.Battle.IsRealTimeArea;

    private static bool IsPlayerFree => !(Tarv.Control.InEvent || Tarv.Control.Blocked || IsInClosedBattle);

    /// <summary>Whether the leader is dead, if the settings say that this is enough. Otherwise, whether all fighters are dead.</summary>
    /// <param name="countDying">Whether combatants who are about to die count as dead.</param>
    internal bool HasFallen(bool countDying) => !Tarv.GameSettings.gameOver.autoGroupDead && ActiveGroup.Leader is { } leader
        ? leader.Dead || countDying && leader.MustFall : ActiveGroup.HasFallen(countDying);

    /// <summary>Ends the game if the player's group has fallen and the settings allow it.</summary>
    public void CheckGameOver()
    {
        if (Running && Tarv.GameSettings.gameOver.fieldAuto && HasFallen(countDying: false))
            GameOver();
    }

    /// <summary>Called when a member of the active group has died outside battles or in a real-time area.</summary>
    internal void JudgeDeath()
    {
        // A blow can kill the leader, which ends the battle, and only then the others. The events after the defeat can still revive them all.
        if (openDefeats.Count == 0)
            CheckGameOver();
    }

    /// <summary>
    /// Called after a lost battle, and after a victory in which the player has fallen. The game is over unless one of the events that
    /// continue now revives the player.
    /// </summary>
    internal void JudgeDefeat(List<BaseEvent> following)
    {
        openDefeats.Add(following);
        Tarv.StartRoutine(Judge());

        IEnumerator<Wait> Judge()
        {
            // How long nothing has kept the player busy since the group has fallen or has been revived, in seconds.
            var freeTime = 0f;
            var isFallen = true;
            do
            {
                yield return Wait.Frame;
                if (HasFallen(countDying: true) != isFallen)
                    (freeTime, isFallen) = (0, !isFallen);
                else if (IsPlayerFree && Tarv.GUI.Focus == null)
                    freeTime += DeltaTime;
            }
            // The events may never end. If the player has walked on with survivors for two seconds, they no longer die of this defeat. And if
            // nobody has been revived for half a minute, nobody will be.
            while (IsInClosedBattle || freeTime < (isFallen ? 30 : 2) && following.Exists(static one => one.Executing));
            // If another game has begun in the meantime, its beginning has emptied the list.
            if (!openDefeats.Remove(following))
                yield break;
            CheckGameOver();
            Tarv.Battle.ResumeArea([]);
        }
    }

    /// <summary>
    /// Called when somebody has left the active group. If an event outside battles has sent away the last living member, the game is over
    /// unless this event or the next one revives somebody or lets somebody else join, who then becomes the player.
    /// </summary>
    internal void JudgeDeparture(Combatant left)
    {
        if (left.Dead || Tarv.Core.RunningEvent is not { } running || IsInClosedBattle || !ActiveGroup.AllDead())
            return;
        openDepartures.Add(running.Outermost);
        Tarv.StartRoutine(Judge(running.Outermost));

        IEnumerator<Wait> Judge(BaseEvent running)
        {
            // The next event may begin a little later, for example in the next scene. So the player has to be free for two seconds.
            for (var freeTime = 0f; freeTime < 2; freeTime += DeltaTime)
            {
                yield return Wait.Frame;
                if (running.Executing || !IsPlayerFree)
                    freeTime = 0;
                else if (!ActiveGroup.AllDead())
                    break;
            }
            if (!openDepartures.Remove(running))
                yield break;
            if (ActiveGroup.AllDead())
                CheckGameOver();
            // A dead friend has become the player, but the dead can't walk.
            else if (ActiveGroup is { FieldLeader.Dead: true } group)
                PlayerHandler.SetPlayer(group.GetFirstAlive()!, moveOldBack: false);
        }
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
