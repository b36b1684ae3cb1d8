using Content;
using Halden;
using TarvFramework;

/// <summary>
/// On the first stage: says what catches a blow until the player has caught one, then what answers it until he has done
/// that, and at last how he cuts. Whoever wins without it has learned enough.
/// </summary>
public class FirstLesson : Script
{
    /// <summary>Seconds for which the last line stays, and within which an answer comes out of a caught blow.</summary>
    private const float Stays = 12, Answers = 0.9f;

    /// <summary>The line that is shown; none before the lesson and after it.</summary>
    private string? shown;

    private float caught = float.NegativeInfinity;

    /// <summary>Of the opponent, when the blow was caught.</summary>
    private int life;

    protected override void EveryFrame()
    {
        if (!Tarv.Initialized || !Tarv.Game.Variables.GetBool(GameVariables.Learns) || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        if (GameData.getInstance().isLock)
        {
            // Who has lost goes on learning the next time.
            if (!player.Dead)
                End();
            return;
        }
        // Without the talk before it, the duel begins behind its name.
        if (shown == null && !Tarv.Control.Blocked && !World.Current.Find<StageTitle>().IsAlive())
            Say("lessonGuard");
        if (Clock.Now - caught < Answers && Life < life)
        {
            End();
            Say("lessonCut", Stays);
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
            Say("lessonAnswer");
    }

    private static int Life => ComponentHelper.GetCombatant(World.Current.FindWithTag("Enemy"))?.Status[(int)StatusValueID.Health].GetValue() ?? 0;

    private static void End() => Tarv.Game.Variables.Set(GameVariables.Learns, false);

    /// <param name="seconds">As long as he needs, if nothing else is said.</param>
    private void Say(string line, float seconds = 3600)
    {
        shown = line;
        LessonHint.Say(line, seconds);
    }
}
