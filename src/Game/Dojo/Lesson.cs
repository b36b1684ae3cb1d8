using System;
using System.Globalization;
using System.Numerics;
using Halden;

/// <summary>Counts the cuts that hit the master and the pupil. The lesson ends when one of them has been hit often enough.</summary>
public class Lesson : Script
{
    /// <summary>Counts the points.</summary>
    public ScoreKeeper? score;

    public ClosingSequence? won;
    public ClosingSequence? lost;

    /// <summary>Shows how many cuts of the pupil have hit the master.</summary>
    public Tally? landedTally;

    /// <summary>Shows how many cuts of the master have hit the pupil.</summary>
    public Tally? takenTally;

    /// <summary>The object that the camera looks at.</summary>
    public Transform? sight;

    /// <summary>
    /// How far <see cref="sight"/> moves at the end of the lesson to make room for the result, in metres; used only in a wide window.
    /// </summary>
    public Vector3 aside = new(0.72f, 0, 0.21f);

    public int pointsForCut = 10, cutsToWin = 10, cutsToLose = 5;

    /// <summary>Time limit for the bonus, in seconds. If the pupil wins earlier, each remaining second earns a point.</summary>
    public int quickness = 90;

    private float seconds;

    /// <summary>The key of the text that explains how the pupil has lost the lesson; null until he has lost it.</summary>
    private string? slip;

    [NotStored] public int Landed, Taken;

    [NotStored] public bool IsOver;

    /// <summary>The result as text: the points, the time and the cuts taken. After a lost lesson, it also says what went wrong.</summary>
    public string Summary
    {
        get
        {
            var result = string.Format(CultureInfo.InvariantCulture, TextTable.Get("dojoResult"), score.Alive()?.Score ?? 0, (int)seconds, Taken);
            return slip == null ? result : $"{result}\n{TextTable.Get(slip)}";
        }
    }

    protected override void EveryFrame()
    {
        if (!IsOver)
            seconds += Clock.Delta;
    }

    /// <summary>Called when the pupil has cut the master. Returns whether the pupil has won the lesson with this cut.</summary>
    public bool Land()
    {
        Landed++;
        landedTally.Alive()?.Show(Landed);
        Add(pointsForCut);
        if (Landed < cutsToWin)
            return false;
        Add(Math.Max(0, quickness - (int)seconds) - Taken * pointsForCut);
        End(won);
        return true;
    }

    /// <summary>Called when the master has cut the pupil. Returns whether the pupil has lost the lesson with this cut.</summary>
    /// <param name="why">The key of the text that says what the pupil did wrong.</param>
    public bool Take(string why)
    {
        Taken++;
        takenTally.Alive()?.Show(Taken);
        if (Taken < cutsToLose)
            return false;
        slip = why;
        End(lost);
        return true;
    }

    private void Add(int points)
    {
        if (!score.IsAlive())
            return;
        score.ScorePlus(points);
        score.UpdateScoreGUI(score.Score);
    }

    private void End(ClosingSequence? closing)
    {
        IsOver = true;
        ClosingMusic.Play(closing == won ? "victory" : "defeat");
        StartRoutine(ClosingMusic.GoOn());
        closing.Alive()?.WorldObject.Send("Omigoto");
        // Moves the view aside only in wide windows. In tall ones, the result has room above the fighters.
        if (sight.Alive() is { } middle && Display.Width > Display.Height)
            Tweens.Move(middle, middle.Position + aside, 0.8f, Ease.OutExponential);
    }
}
