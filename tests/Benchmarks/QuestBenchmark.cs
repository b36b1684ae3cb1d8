/*
 * Fills a project with active quests and then times three operations on them. Fill runs once per
 * quest count: it starts the project, adds two combatants to the active group, activates the
 * quests and takes one snapshot. The benchmarks reuse that state, and ChangeLeader and
 * ChangeVariable share one counter, so that successive calls never pass the same argument twice
 * running.
 */
using System.Linq;
using BenchmarkDotNet.Attributes;
using Halden;
using TarvFramework;

/// <summary>
/// Measures three things while many quests are active: changing the leader, loading the quests, and changing a variable that no task
/// needs. The change of the variable must not allocate any memory.
/// </summary>
[MemoryDiagnoser]
public class QuestBenchmark
{
    private World world = null!;
    private Combatant[] leaders = [];
    private DataObject saved = null!;
    private int turn;

    [Params(30, 300)]
    public int Quests { get; set; }

    [GlobalSetup]
    public void Fill()
    {
        world = World.Create();
        // Each quest gets three tasks, so 30 quests make 90: one waits for a kill, one for an item
        // and one for the variable "never". The benchmarks set only "steps", which leaves that
        // last requirement unmet.
        new ProjectBuilder()
            .With<ItemsSettings>(section => section.data = [new("Herb")])
            .With<CombatantsSettings>(section => section.data = [new("Hero") { noStatusDevelopment = true }])
            .With<QuestSettings>(section => section.activeQuests = Quests)
            .With<QuestsSettings>(section => section.data = [.. Enumerable.Range(0, Quests).Select(static id => new QuestSetting($"Quest {id}"))])
            .With<QuestTasksSettings>(section => section.data = [.. Enumerable.Range(0, Quests).SelectMany(static id => (QuestTaskSetting[])
            [
                Task(id, new() { enemyKill = [new()] }), Task(id, new() { item = [new()] }),
                Task(id, new() { variables = new() { gameVariable = [new() { key = new("never"), type = GameVariableType.Bool }] } }),
            ])])
            .Start(world, starter => starter.startGame = true);
        leaders = [Join(), Join()];
        for (var id = 0; id < Quests; id++)
            Tarv.Game.Quests.AddQuest(id);
        // Taken once, after all quests have been added, so that each Load restores the same set of
        // quests.
        saved = Tarv.Game.Quests.SaveGame();
    }

    private static QuestTaskSetting Task(int quest, QuestTaskRequirements needed) =>
        new("Task") { questID = quest, autoActivate = true, autoFinish = true, finishRequirements = needed };

    private static Combatant Join()
    {
        var combatant = Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!;
        combatant.Init();
        return combatant;
    }

    [GlobalCleanup]
    public void Clean() => world.Dispose();

    /// <summary>
    /// The remainder alternates between 1 and 0, so the leader really changes at each call.
    /// </summary>
    [Benchmark]
    public void ChangeLeader() => Tarv.Game.PlayerHandler.SetPlayer(leaders[++turn % 2], moveOldBack: false);

    [Benchmark]
    public void Load()
    {
        Tarv.Game.Quests.LoadGame(saved);
        Tarv.Game.Quests.RegisterAfterLoad(Tarv.Game.ActiveGroup.Leader);
    }

    [Benchmark]
    public void ChangeVariable() => Tarv.Game.Variables.Set("steps", ++turn % 100f);
}
