using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the first stage: teaches the player to stop a blow, to strike back by releasing the guard, and to draw cuts.
/// </summary>
public class FirstLesson : Script
{
    /// <summary>How long a hit still counts as an answer after the player's chance to strike back has ended, in seconds.</summary>
    private const float AnswerTime = 0.9f;

    /// <summary>The key of the line that was shown last; null before the lesson.</summary>
    private string? shown;

    /// <summary>The last moment at which the player was able to strike back after stopping a blow, in seconds of game time.</summary>
    private float caught = float.NegativeInfinity;

    /// <summary>The opponent's life when the player last stopped a blow.</summary>
    private int life;

    /// <summary>
    /// Whether the player is being taught in the first duel. If he leaves it or loses it, the lesson continues when he comes back.
    /// Wherever he practises in the meantime, the usual rules apply.
    /// </summary>
    public static bool IsRunning => Tarv.Game.Variables.GetBool(GameVariables.Learns) && World.Current.Find<FirstLesson>().IsAlive();

    protected override void EveryFrame()
    {
        if (!Tarv.Initialized || !IsRunning || GameData.getInstance().isLock || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        // Waits until the stage's title has disappeared. If no conversation precedes the duel, the title is still visible at first.
        if (shown == null && !Tarv.Control.Blocked && !World.Current.Find<StageTitle>().IsAlive())
            Ask("lessonGuard");
        if (Clock.Now - caught < AnswerTime && Life < life)
        {
            End();
            LessonHint.Say("lessonCut");
        }
        else if (player.Status.IsEffectSet((int)StatusEffectID.MayRiposte))
            Catch();
    }

    private void Catch()
    {
        if (Clock.Now - caught > AnswerTime)
            life = Life;
        caught = Clock.Now;
        if (shown == "lessonGuard")
            Ask("lessonAnswer");
    }

    private static int Life => ComponentHelper.GetCombatant(World.Current.FindWithTag("Enemy"))?.Status[(int)StatusValueID.Health].GetValue() ?? 0;

    /// <summary>Ends the lesson for good, because the player has struck back or has won the duel.</summary>
    public static void End() => Tarv.Game.Variables.Set(GameVariables.Learns, false);

    /// <summary>Shows a line until the player has done what it says.</summary>
    private void Ask(string line)
    {
        shown = line;
        LessonHint.Keep(line);
    }
}
