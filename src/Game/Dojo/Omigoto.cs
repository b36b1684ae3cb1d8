using Halden;

/// <summary>Ends a lesson with a closing word, such as "well done" (omigoto), and the exit menu.</summary>
public abstract class ClosingSequence : Script
{
    public WorldObject? OmigotoPrefab;
    public WorldObject? AttackController, LeftStickController, RightStickController;
    public WorldObject? ExitMenuPrefab;

    /// <summary>The object with the <see cref="ScoreKeeper"/>.</summary>
    public WorldObject? ScoreObj;

    public void Omigoto()
    {
        Make(OmigotoPrefab);
        SwitchOff(AttackController);
        SwitchOff(LeftStickController);
        SwitchOff(RightStickController);
        if (ScoreObj.IsAlive() && ScoreObj.Get<ScoreKeeper>() is { } keeper)
            Services.Ranking.ReportScore("TopScore2", keeper.Score);
        CallLater(nameof(CallExit), 3);
    }

    public void CallExit() => Make(ExitMenuPrefab);

    private static void Make(WorldObject? template)
    {
        if (template.IsAlive())
            World.Current.Copy(template);
    }

    private static void SwitchOff(WorldObject? control)
    {
        if (control.IsAlive())
            control.Active = false;
    }
}

/// <summary>The component that scenes use. Its method <c>Omigoto</c> is in the base class, since C# allows no method with its class's name.</summary>
public class Omigoto : ClosingSequence;
