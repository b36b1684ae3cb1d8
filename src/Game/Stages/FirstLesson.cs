using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the first stage: teaches the player to stop a blow, to strike back by releasing the guard, and to draw cuts.
/// </summary>
public class FirstLesson : Script
{
    /// <summary>How long a hit still counts as an answer after the player's chance to strike back has ended, in seconds.</summary>
    private const float Answers = 0.9f;

    /// <summary>The key of the line that was shown last; null before the lesson.</summary>
    private string? shown;

    /// <summary>The last moment at which the player was able to strike back after stopping a blow, in seconds of game time.</summary>
    private float caught = float.NegativeInfinity;

    /// <summary>The opponent's life when the player last stopped a blow.</summary>
    private int life;

    protected override void EveryFrame()
    {
        if (!Tarv.Initialized || !Tarv.Game.Variables.GetBool(GameVariables.Learns) || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        if (GameData.getInstance().isLock)
        {
            // If the player has lost, the lesson isn't over. It begins again in the next duel.
            if (!player.Dead)
                End();
            return;
        }
        // Waits until the stage's title has disappeared. If no conversation precedes the duel, the title is still visible at first.
        if (shown == null && !Tarv.Control.Blocked && !World.Current.Find<StageTitle>().IsAlive())
            Ask("lessonGuard");
        if (Clock.Now - caught < Answers && Life < life)
        {
            End();
            LessonHint.Say("lessonCut");
        }
        else if (player.Status.IsEffectSet((int)StatusEffectID.MayRiposte))
            Catch();
    }

    private void Catch()
    {
        if (Clock.Now - caught > Answers)
            life = Life;
        caught = Clock.Now;
        if (shown == "lessonGuard")
            Ask("lessonAnswer");
    }

    private static int Life => ComponentHelper.GetCombatant(World.Current.FindWithTag("Enemy"))?.Status[(int)StatusValueID.Health].GetValue() ?? 0;

    private static void End() => Tarv.Game.Variables.Set(GameVariables.Learns, false);

    /// <summary>Shows a line until the player has done what it says.</summary>
    private void Ask(string line)
    {
        shown = line;
        LessonHint.Keep(line);
    }
}
