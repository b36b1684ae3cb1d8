using System;
using System.Globalization;
using System.Numerics;
using Halden;

/// <summary>
/// Counts the cuts of both sides. Whoever has taken enough of them kneels, and a won lesson is worth its cuts, the quickness
/// and what the pupil has spared himself.
/// </summary>
public class Lesson : Script
{
    /// <summary>Carries the points.</summary>
    public ScoreKeeper? score;

    /// <summary>The closings of a won and of a lost lesson.</summary>
    public ClosingSequence? won, lost;

    /// <summary>Show the cuts of the pupil and those of the master.</summary>
    public Tally? landedTally, takenTally;

    /// <summary>What the camera looks at. At the end it goes by this much, so that the result stands beside the fighters.</summary>
    public Transform? sight;
    public Vector3 aside = new(0.72f, 0, 0.21f);

    public int pointsForCut = 10, cutsToWin = 10, cutsToLose = 5;

    /// <summary>Seconds within which each one saved is worth a point.</summary>
    public int quickness = 90;

    private float seconds;

    /// <summary>The text that tells a pupil who has lost why the last cut reached him.</summary>
    private string? slip;

    [NotStored] public int Landed, Taken;

    [NotStored] public bool IsOver;

    /// <summary>The points, the time and the cuts taken; after a lost lesson also what went wrong.</summary>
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

    /// <summary>The pupil has cut the master. Answers whether that was the last one.</summary>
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

    /// <summary>Called when the master has cut the pupil. Returns whether that was the last cut.</summary>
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
        // Tall windows have room above them.
        if (sight.Alive() is { } middle && Display.Width > Display.Height)
            Tweens.Move(middle, middle.Position + aside, 0.8f, Ease.OutExponential);
    }
}

/// <summary>Shows a lesson's result on its text.</summary>
public class LessonResult : Script
{
    protected override void WhenStarted()
    {
        if (World.Current.Find<Lesson>() is { } lesson && WorldObject.Get<CanvasText>() is { } text)
            text.Text = lesson.Summary;
    }
}
