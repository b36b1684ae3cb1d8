/*
 * Checks the choice of teleports that an event can offer. Start prepares scenes and teleports, an
 * Offer step shows the choice from within an event, and the tests answer or close the box that has
 * the focus. The active scene then tells which teleport was used. Wait has to follow each action,
 * since boxes, events and scene changes need several frames.
 */
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class TeleportTests
{
    /// <summary>
    /// Lets a test run a choice as an ordinary step, with the step's own next as the way on.
    /// </summary>
    private sealed class Offer(TeleportChoice choice) : BaseEventStep
    {
        public override void Execute(BaseEvent baseEvent) => choice.Show(baseEvent, next);
    }

    /// <summary>Starts a game with three teleports, A, B and C. Each leads to the scene with its name. Teleport B is blocked.</summary>
    private static World Start(ContentFiles files)
    {
        foreach (var scene in new[] { "start", "A", "B", "C" })
            files.With($"{scene}.scene", """{ "objects": [] }""");
        var world = files.Open();
        new ProjectBuilder()
            .With<TeleportsSettings>(section =>
            {
                section.data = [.. new[] { "A", "B", "C" }.Select(name => new Teleport(name) { target = [new(name, -1)], useFadeIn = false, useFadeOut = false })];
                // Teleport B needs the game variable "open", which no test sets, so it is offered
                // only if conditions are ignored.
                section.data[1].variables.gameVariable = [new() { key = new("open"), type = GameVariableType.Bool }];
            })
            .Start(world);
        Scenes.Load("start");
        Wait();
        return world;
    }

    private static void Wait() => World.Current.Pass(1.5f, frame: 0.05f);

    /// <summary>
    /// With B blocked, the buttons are A, C and cancel, or cancel, A and C. Button 1 is therefore C
    /// in the first order and A in the second. Without a cancel button and with conditions ignored,
    /// they are A, B and C, so button 1 is B.
    /// </summary>
    [Theory]
    [InlineData(AddButtonType.Last, false, 1, "C")]
    [InlineData(AddButtonType.Last, false, 2, "start")]
    [InlineData(AddButtonType.First, false, 0, "start")]
    [InlineData(AddButtonType.First, false, 1, "A")]
    [InlineData(AddButtonType.None, true, 1, "B")]
    public void TheChosenTeleportIsUsedOnceTheEventHasEnded(AddButtonType cancel, bool ignoreConditions, int button, string scene)
    {
        // Declared before the world, so the files are disposed only after the world that reads
        // them.
        using var files = new ContentFiles();
        using var world = Start(files);
        var choice = new TeleportChoice { ignoreConditions = ignoreConditions, cancelButton = new() { type = cancel } };
        new GameEvent { startIndex = 0, step = [new Offer(choice)] }.StartEvent(null, null);
        Wait();
        choice.ChoiceSelected(button, Tarv.GUI.Focus!);
        Wait();
        Assert.Equal(scene, Scenes.Active.Name);
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>For example, a button in the template of the box can close it.</summary>
    [Fact]
    public void ClosingTheBoxWithoutAnAnswerCountsAsCancelling()
    {
        using var files = new ContentFiles();
        using var world = Start(files);
        // Cancelling the first choice leads to step 1, the second choice.
        var (first, afterCancelling) = (new TeleportChoice { cancelNext = 1 }, new TeleportChoice());
        new GameEvent { startIndex = 0, step = [new Offer(first), new Offer(afterCancelling)] }.StartEvent(null, null);
        Wait();
        Tarv.GUI.Focus!.InitOut();
        Wait();
        // The player hasn't moved to another scene, and the box in focus now belongs to the second
        // choice.
        Assert.Equal(("start", afterCancelling), (Scenes.Active.Name, Tarv.GUI.Focus?.Content?.ControlInterface));
    }
}
