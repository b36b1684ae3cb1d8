/*
 * Drives the quest log with items, defeated enemies, variables and event steps, and checks the
 * statuses, counts and rewards that follow. The constructor starts a world with two quests: Hunt
 * has the tasks Bring, Kill and Report, and Errand has Deliver. xUnit creates a new instance for
 * each test case, so a test may change the shared definitions. It does so before it adds the
 * quest, because tasks check their requirements as soon as they begin. Most results are compared
 * through Statuses, which lists a quest's tasks in the order of their definitions.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests.Quests;

public sealed class QuestTests : IDisposable
{
    /// <summary>
    /// Positions in the lists of the constructor. Kill and Deliver are tasks 1 and 3, and task 2 is
    /// Report.
    /// </summary>
    private const int Hunt = 0, Errand = 1, Bring = 0, Kill = 1, Deliver = 3, Herb = 0, Medal = 1;

    private readonly World world;
    private readonly Combatant player;

    /// <summary>
    /// Only one quest can be active at a time. Kill waits until Bring is finished, whereas Report
    /// begins with the quest and makes all of it fail if "late" is set. Hunt's type is a subtype,
    /// which matters for searches by type.
    /// </summary>
    public QuestTests()
    {
        world = new Fighters
        {
            Items = () => [new("Herb"), new("Medal")],
            More = project => project
                .With<SceneObjectsSettings>(section => section.data = [new("Thing")])
                .With<QuestSettings>(settings => settings.activeQuests = 1)
                .With<QuestTypesSettings>(section => section.data = [new("Main"), new("Side") { isSubType = true }])
                .With<QuestsSettings>(section => section.data =
                [
                    new("Hunt") { text = ["Help."], questTypeID = 1, reward = new() { item = [new() { id = Medal, quantity = 2 }] } }, new("Errand"),
                ])
                .With<QuestTasksSettings>(section => section.data =
                [
                    new("Bring") { autoActivate = true, autoFinish = true, finishRequirements = new() { item = [new() { id = Herb, quantity = 3, allowRemove = true }] } },
                    new("Kill")
                    {
                        autoActivate = true, autoFinish = true, updateText = true, text = ["Hurry."],
                        finishRequirements = new() { enemyKill = [new() { quantity = 2 }], count = [new() { tag = "tracks", targetCount = 2 }] },
                        activateRequirements = new() { finishedTask = [Bring] },
                    },
                    new("Report")
                    {
                        autoActivate = true, autoFinish = true, autoFail = true, failQuest = true,
                        finishRequirements = new() { variables = Flag("told") }, failRequirements = new() { variables = Flag("late") },
                    },
                    new("Deliver") { questID = Errand, autoActivate = true, autoFinish = true, finishRequirements = new() { item = [new() { id = Herb, collect = true }] } },
                ]),
        }.Start();
        player = Make(Tarv.Game.ActiveGroup);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The condition is met once the variable with this key is true.
    /// </summary>
    private static VariableCondition Flag(string key) => new() { gameVariable = [new() { key = new(key), type = GameVariableType.Bool }] };

    private static QuestHandler Log => Tarv.Game.Quests;

    /// <summary>
    /// For Hunt, "Active Inactive Active" stands for Bring, Kill and Report.
    /// </summary>
    private static string Statuses(int quest) => string.Join(" ", Log.GetQuest(quest)!.GetTasks().Select(task => task.Status));

    /// <summary>
    /// Adds herbs as newly found ones. Return, in contrast, puts items back without counting them
    /// as found again.
    /// </summary>
    private void Gain(int count) => player.Inventory.Add(new ItemShortcut(Herb, count), markNewContent: true);

    /// <summary>
    /// Reports a new member of another group as defeated, so that no battle has to be fought.
    /// </summary>
    private static void Defeat() => Tarv.Battle.EnemyDefeated(Make(new Group(1)));

    /// <summary>
    /// The log is emptied in between, so whatever is found afterwards comes from the saved data.
    /// The player is registered last, when the loaded quests exist.
    /// </summary>
    private void SaveAndLoad()
    {
        var saved = Log.SaveGame();
        Log.Clear();
        Assert.False(Log.HasQuests());
        Log.LoadGame(saved);
        Log.RegisterAfterLoad(player);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AQuestIsFinishedTaskByTask(bool isLoadedHalfWay)
    {
        // One herb is owned before the quest begins and two are found later. All three count.
        Gain(1);
        Log.AddQuest(Hunt, showNotification: true, showConsole: true);
        Assert.Equal("Active Inactive Active", Statuses(Hunt));
        Gain(2);
        Assert.Equal("Finished Active Active", Statuses(Hunt));
        // Kill has updateText set, so its text is appended to the quest's when it begins.
        Assert.Equal("Help.Hurry.", Log.GetQuest(Hunt)!.GetText());
        Defeat();
        // One of two enemies is defeated at this point. The saved game has to keep that count, or
        // the second defeat below would not finish the quest.
        if (isLoadedHalfWay)
            SaveAndLoad();
        // Five tracks exceed the target of two, but Kill stays active because an enemy is still
        // missing.
        Log.GetTask(Kill)!.ChangeCount("tracks", 5, FormulaOperator.Add);
        Tarv.Game.Variables.Set("told", true);
        Assert.Equal("Finished Active Finished", Statuses(Hunt));
        Defeat();
        Assert.True(Log.GetQuest(Hunt)!.IsFinished);
        Assert.Equal(2, player.Inventory.Items.GetCount(Medal));
        // A finished quest no longer takes up the single active place, so Errand becomes active at
        // once.
        Log.AddQuest(Errand, showNotification: true, showConsole: true);
        Assert.True(Log.GetQuest(Errand)!.IsActive);
    }

    /// <summary>
    /// The variable already has the right value and doesn't change any more. So the task has to check it as soon as it begins.
    /// </summary>
    [Fact]
    public void ALaterTaskNoticesVariablesThatAreAlreadySet()
    {
        // Report needs the same variable and finishes when the quest begins. Kill can't begin
        // before the three herbs finish Bring, long after the variable was set.
        Tarv.QuestTasks.data[Kill].finishRequirements = new() { variables = Flag("told") };
        Tarv.Game.Variables.Set("told", true);
        Log.AddQuest(Hunt);
        Gain(3);
        Assert.Equal("Finished Finished Finished", Statuses(Hunt));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void EarlierKillsCountIfTheTaskSaysSo(bool countsEarlier, int expected)
    {
        // The running statistic has its own copy of the flag, so both are set. It is cleared
        // afterwards so that only the defeat below is on record.
        Tarv.GameSettings.statistic.logSingleEnemies = Tarv.Statistic.logSingleEnemies = true;
        Tarv.Statistic.Clear();
        // Without the requirement, Kill begins together with the quest and the count can be read
        // right away.
        Tarv.QuestTasks.data[Kill].activateRequirements = new();
        Tarv.QuestTasks.data[Kill].finishRequirements.enemyKill[0].countEarlier = countsEarlier;
        Defeat();
        Log.AddQuest(Hunt);
        Assert.Equal([expected], Log.GetTask(Kill)!.FinishRequirements.KillCounts);
        // Loading the game must not count the earlier kills again.
        SaveAndLoad();
        Assert.Equal([expected], Log.GetTask(Kill)!.FinishRequirements.KillCounts);
        Defeat();
        Assert.Equal([expected + 1], Log.GetTask(Kill)!.FinishRequirements.KillCounts);
    }

    /// <summary>Every task is checked whenever any variable changes, and a game can have hundreds of quests.</summary>
    [Fact]
    public void AVariableThatNoTaskNeedsAllocatesNothing()
    {
        // Bring is finished at once, so Kill and Report are both active while the allocations are
        // measured. Neither of them asks for "steps".
        Gain(3);
        Log.AddQuest(Hunt);
        Assert.Equal("Finished Active Active", Statuses(Hunt));
        // A static lambda captures nothing, so the measured bytes can't come from the test itself.
        Assert.Equal(0, Allocated.ByRepeating(static () => Tarv.Game.Variables.Set("steps", 1f)));
    }

    /// <summary>Two tasks of the quest need the same herbs. Finishing the first of these tasks ends the quest.</summary>
    [Fact]
    public void ItemsThatEndAQuestAlsoCountForItsOtherTask()
    {
        Tarv.QuestTasks.data[Bring].finishQuest = true;
        // Report now shares Bring's requirement. The herbs finish both, although Bring already
        // ends the quest, and Kill no longer begins.
        Tarv.QuestTasks.data[2].finishRequirements = Tarv.QuestTasks.data[Bring].finishRequirements;
        Log.AddQuest(Hunt);
        Gain(3);
        Assert.Equal("Finished Inactive Finished", Statuses(Hunt));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void ATaskCanBeFinishedWhileEnoughItemsAreLeft()
    {
        // Without autoFinish the task stays active, so CheckFinish can be asked repeatedly.
        Tarv.QuestTasks.data[Bring].autoFinish = false;
        Gain(5);
        Log.AddQuest(Hunt);
        // Five herbs are owned, but the text shows no more than the three that are needed.
        Assert.Equal("Herb 3/3", new QuestLayout().GetRequirementListText(Log.GetTask(Bring)!));
        foreach (var left in new[] { 3, 2 })
        {
            // Removes two herbs, which leaves the required three, and then one more, which leaves
            // too few.
            player.Inventory.Items.Remove(Herb, player.Inventory.Items.GetCount(Herb) - left);
            Assert.Equal(left == 3, Log.GetTask(Bring)!.CheckFinish());
        }
    }

    /// <summary>
    /// Unused ingredients return to the inventory, and so does equipment that is taken off. That
    /// must not count as finding these things again.
    /// </summary>
    [Fact]
    public void ReturnedItemsDoNotCountTwice()
    {
        // Without allowRemove the task keeps its own count of found herbs, which doesn't fall when
        // herbs leave the inventory.
        Tarv.QuestTasks.data[Bring].finishRequirements.item[0].allowRemove = false;
        Gain(1);
        Log.AddQuest(Hunt);
        for (var i = 0; i < 3; i++)
        {
            player.Inventory.Remove(new ItemShortcut(Herb, 1), 1);
            player.Inventory.Return(new ItemShortcut(Herb, 1));
        }
        // Counting each return would give 4 here and finish the task.
        Assert.Equal("Herb 1/3", new QuestLayout().GetRequirementListText(Log.GetTask(Bring)!));
        // Returned items aren't counted twice. But these two herbs were never counted before, so they count now.
        player.Inventory.Return(new ItemShortcut(Herb, 2));
        Assert.True(Log.GetTask(Bring)!.IsFinished);
    }

    [Fact]
    public void CountedItemsStillCountAfterLoading()
    {
        Tarv.QuestTasks.data[Bring].finishRequirements.item[0].allowRemove = false;
        Log.AddQuest(Hunt);
        Gain(2);
        // One herb is left in the inventory, but two have been found. The count of 2 after loading
        // can therefore come only from the saved data, not from the inventory.
        player.Inventory.Items.Remove(Herb, 1);
        SaveAndLoad();
        Assert.Equal("Herb 2/3", new QuestLayout().GetRequirementListText(Log.GetTask(Bring)!));
    }

    [Fact]
    public void AQuestFailsWithItsTaskAndGivesNoReward()
    {
        Log.AddQuest(Hunt);
        // Report fails and takes the quest with it. Neither the variable that would finish Report
        // nor the herbs for Bring may change a status afterwards.
        Tarv.Game.Variables.Set("late", true);
        Tarv.Game.Variables.Set("told", true);
        Assert.Equal("Active Inactive Failed", Statuses(Hunt));
        Gain(3);
        Assert.Equal("Active Inactive Failed", Statuses(Hunt));
        Assert.True(Log.GetQuest(Hunt)!.IsFailed && Log.HasEndedQuests && !Log.HasNotEndedQuests);
        Assert.Equal(0, player.Inventory.Items.GetCount(Medal));
    }

    [Fact]
    public void NothingCountsInAFailedQuest()
    {
        Log.AddQuest(Hunt);
        Gain(3);
        Log.GetQuest(Hunt)!.SetFailed(player);
        // Kill has been active since Bring was finished, so only the failure of the quest can keep
        // this count at 0.
        Log.GetTask(Kill)!.ChangeCount("tracks", 2, FormulaOperator.Add);
        Assert.Equal(0, Log.GetTask(Kill)!.FinishRequirements.Counts[0]);
    }

    [Fact]
    public void ARewardIsAddedToAFullInventoryUpToTheQuantityLimit()
    {
        (Tarv.InventorySettings.limit, Tarv.InventorySettings.blockAdd, Tarv.InventorySettings.limitValue) = (true, true, new(0));
        (Tarv.InventorySettings.limitQuantity, Tarv.InventorySettings.quantityLimit) = (true, 3);
        // With a space limit of 0, an item that takes up space doesn't fit. The reward is added
        // all the same, but two times two medals stop at the quantity limit of 3.
        Tarv.Items.Get(Medal).inventorySpace = 1;
        Tarv.Quests.Get(Hunt).reward.GetRewards(player);
        Tarv.Quests.Get(Hunt).reward.GetRewards(player);
        Assert.Equal(3, player.Inventory.Items.GetCount(Medal));
    }

    [Fact]
    public void AFailedQuestGivesNoRewardAfterLoadingEither()
    {
        // Bring gets a reward of its own, so a medal would show if the herbs still finished it
        // after loading.
        Tarv.QuestTasks.data[Bring].reward = new() { item = [new() { id = Medal }] };
        Log.AddQuest(Hunt, showNotification: true, showConsole: true);
        Log.GetQuest(Hunt)!.SetFailed(player);
        SaveAndLoad();
        Gain(3);
        // The tasks keep the status they had when the quest failed, because SetFailed changes the
        // quest and not its tasks.
        Assert.Equal("Active Inactive Active", Statuses(Hunt));
        Assert.Equal(0, player.Inventory.Items.GetCount(Medal));
    }

    [Fact]
    public void ActivatingAQuestBeyondTheLimitDeactivatesTheOthers()
    {
        Log.AddQuest(Hunt);
        // An offered quest is added as inactive and leaves the active one alone. Only SetActive
        // replaces Hunt, since the limit is one.
        Log.OfferQuest(Errand);
        Assert.True(Log.GetQuest(Hunt)!.IsActive && Log.GetQuest(Errand)!.IsInactive);
        Log.GetQuest(Errand)!.SetActive(player);
        Assert.True(Log.GetQuest(Hunt)!.IsInactive && Log.GetQuest(Errand)!.IsActive);
        Log.RemoveQuest(Errand);
        Log.GetQuest(Hunt)!.SetActive(player);
        Assert.True(Log.GetQuest(Hunt)!.IsActive);
    }

    /// <summary>
    /// The player already has everything that the task needs. So the task and the quest are finished while the quest is still being added.
    /// </summary>
    [Fact]
    public void ATaskThatIsAlreadyFulfilledEndsWhenItBegins()
    {
        // With 3 of 9 herbs this requirement remains open. If the finished task kept listening,
        // another herb would still cause a notification.
        Tarv.QuestTasks.data[Bring].failRequirements = new() { item = [new() { id = Herb, quantity = 9 }] };
        (Tarv.QuestTasks.data[Bring].autoFail, Tarv.QuestTasks.data[Bring].finishQuest) = (true, true);
        Gain(3);
        Log.AddQuest(Hunt);
        // The quest ends while its first task begins, so Kill and Report don't begin at all.
        Assert.Equal("Finished Inactive Inactive", Statuses(Hunt));
        Assert.True(Log.GetQuest(Hunt)!.IsFinished);
        // Delivers the changes that are still pending, so that the counter below starts from a
        // quiet log.
        Log.FireChanged();
        var notifications = 0;
        Log.Changed += () => notifications++;
        Gain(1);
        Log.FireChanged();
        Assert.Equal(0, notifications);
        Log.AddQuest(Errand);
        Assert.True(Log.GetQuest(Errand)!.IsActive);
    }

    [Fact]
    public void TasksCountTheItemsOfTheNewPlayer()
    {
        // Deliver collects, so it counts only what is found after it has begun. These five herbs
        // leave it active.
        Gain(5);
        Log.AddQuest(Errand);
        Assert.Equal("Active", Statuses(Errand));
        var old = player.Inventory;
        var next = Make(new Group(1));
        Log.PlayerChanged(next, player);
        // The former player's inventory must no longer count, or this herb would finish the task.
        old.Add(new ItemShortcut(Herb, 1), markNewContent: true);
        Assert.Equal("Active", Statuses(Errand));
        next.Inventory.Add(new ItemShortcut(Herb, 1), markNewContent: true);
        Assert.Equal("Finished", Statuses(Errand));
    }

    [Fact]
    public void TasksCountTheItemsOfTheFirstMemberOfANewGroup()
    {
        Log.AddQuest(Errand);
        // The new group has no members yet. Its first one becomes the player without a call of
        // PlayerChanged, and the task has to count that inventory.
        Tarv.Game.PlayerHandler.SetActiveGroup(1);
        Make(Tarv.Game.ActiveGroup).Inventory.Add(new ItemShortcut(Herb, 1), markNewContent: true);
        Assert.Equal("Finished", Statuses(Errand));
    }

    [Fact]
    public void DisplaysAreNotifiedWhenTheNewPlayerHasOtherItems()
    {
        // Bring stands at 2 of 3 herbs. The new player has none, so the displayed progress changes
        // although nobody gained or lost an item.
        Gain(2);
        Log.AddQuest(Hunt);
        Log.FireChanged();
        var notifications = 0;
        Log.Changed += () => notifications++;
        Log.PlayerChanged(Make(new Group(1)), player);
        Log.FireChanged();
        Assert.Equal(1, notifications);
    }

    [Fact]
    public void QuestsAreFoundByTypeAndStatus()
    {
        Log.AddQuest(Hunt);
        // Hunt has the subtype 1, whose parent is 0. It is found under type 0 only if parents are
        // checked.
        Assert.Equal((true, false), (Log.HasType(checkParent: true, 0, addActive: true), Log.HasType(checkParent: false, 0, addInactive: true, addActive: true, addFinished: true, addFailed: true)));
        // For -1, GetTypes returns the top-level type, although the quest itself belongs to the
        // subtype. GetQuestsByType takes -1 as any type.
        Assert.Equal([0], Log.GetTypes(-1, addActive: true));
        Assert.Empty(Log.GetQuestsByType(checkParent: true, -1, addInactive: true, addFinished: true, addFailed: true));
        Assert.Equal([Hunt], Log.GetQuestsByType(checkParent: true, 0, addActive: true).Select(quest => quest.ID));
    }

    /// <summary>A saved game may contain quests that the project no longer has.</summary>
    [Fact]
    public void UnknownEntriesOfASavedLogAreLeftOut()
    {
        Log.AddQuest(Hunt);
        var saved = Log.SaveGame();
        // The project has the quests 0 and 1, so -1 and 2 lie just outside the range, and "other"
        // is no number at all.
        foreach (var key in new[] { "-1", "2", "other" })
            saved.Set(key, new DataObject());
        Log.LoadGame(saved);
        Assert.Equal([Hunt], Log.GetQuestsByType(checkParent: false, -1, addInactive: true, addActive: true, addFinished: true, addFailed: true).Select(quest => quest.ID));
    }

    /// <summary>
    /// Hunt and its task Bring are active, while Errand and Deliver aren't in the log. The two
    /// flags tell whether the condition holds for the added and for the missing ones.
    /// </summary>
    [Theory]
    [InlineData(QuestCheckType.NotAdded, false, true)]
    [InlineData(QuestCheckType.Active, true, false)]
    [InlineData(QuestCheckType.Finished, false, false)]
    public void ConditionsCheckTheStatusOfAQuestOrItsAbsence(QuestCheckType type, bool ofAdded, bool ofMissing)
    {
        Log.AddQuest(Hunt);
        foreach (var isValid in new[] { true, false })
        {
            // With isValid false the result is inverted. For Active, Hunt gives true when isValid
            // is true and false when it isn't.
            Assert.Equal(ofAdded == isValid, new CheckQuestStatus { type = type, questID = Hunt, isValid = isValid }.Check());
            Assert.Equal(ofMissing == isValid, new CheckQuestStatus { type = type, questID = Errand, isValid = isValid }.Check());
            Assert.Equal(ofAdded == isValid, new CheckQuestTaskStatus { type = type, taskID = Bring, isValid = isValid }.Check());
            Assert.Equal(ofMissing == isValid, new CheckQuestTaskStatus { type = type, taskID = Deliver, isValid = isValid }.Check());
        }
    }

    [Fact]
    public void EventsChangeAndCheckTheQuestLog()
    {
        // Deliver can't be finished, because its quest hasn't been added.
        Assert.Equal(Failed, Run(new CheckTaskFinishStep { id = Deliver }));
        Run(new AddQuestStep { id = Hunt });
        Assert.Equal((Success, Failed), (Run(new HasQuestStep { id = Hunt }), Run(new HasQuestStep { id = Errand })));
        // The step finishes Bring without any herbs, and Kill begins as it would after a normal
        // finish.
        Run(new ChangeTaskStatusStep { id = Bring });
        Assert.Equal("Finished Active Active", Statuses(Hunt));
        // Bring is finished and doesn't match its entry. Both entries for Kill match, and the
        // first of them decides.
        Assert.Equal(3, Run(new TaskConditionForkStep
        {
            taskStatus = [new() { taskID = Bring, next = Failed }, new() { taskID = Kill, next = 3 }, new() { taskID = Kill, next = Failed }],
        }));
        // The value 1.7 is cut to 1 and not rounded to 2, as the text below shows.
        Run(new ChangeTaskCountStep { id = Kill, tag = new("tracks"), value = new(1.7f) });
        Assert.Equal("Hero 0/2\nThing 1/2", new QuestLayout().GetRequirementListText(Log.GetTask(Kill)!));
        // The quest ends as finished, but the two medals of its reward are withheld.
        Run(new ChangeQuestStatusStep { id = Hunt, getRewards = false });
        Assert.Equal((true, 0), (Log.GetQuest(Hunt)!.IsFinished, player.Inventory.Items.GetCount(Medal)));
        Run(new RemoveQuestStep { id = Hunt });
        Assert.False(Log.HasQuests());
    }

    [Fact]
    public void ALayoutListsTasksWithTheirRequirementsAndTheRewards()
    {
        Gain(1);
        Log.AddQuest(Hunt);
        var (title, text) = ("as it was", "");
        // The inactive Kill uses its own text, and Report's requirement is a variable, for which
        // no text is listed. No task is finished, so %tfi leaves nothing behind. The title is
        // passed by reference and stays as it was, because the layout sets none.
        new QuestLayout { taskText = ["%n: %rfi"], useInactive = true, inactiveText = ["(%n)"], text = ["%n: %t\n%tal\n%tfi%ral %rit"] }
            .GetContent(player, Log.GetQuest(Hunt), ref title, ref text);
        Assert.Equal(("as it was", "Hunt: Help.\nBring: Herb 1/3\n(Kill)\nReport: \nMedal (2) %rit"), (title, text));
    }

    [Fact]
    public void ANotificationShowsTheQuest()
    {
        var notification = new QuestNotification("%n: %t (%tn)") { show = true };
        // This quest is created only for the notification and isn't in the log.
        notification.Show(new(Hunt));
        Assert.Equal("Hunt: Help. (Side)", ((DialogueContent)Tarv.GUI.QuestNotification!.Content!).Text);
    }

    /// <summary>
    /// The quest's task is finished immediately, and the task's event adds the quest again. Without a limit, this would continue forever.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AQuestThatAddsItselfAgainStopsItsEventsAndNotTheGame(bool waits)
    {
        BaseEventStep[] again = [new RemoveQuestStep { id = Errand }, new AddQuestStep { id = Errand }];
        BaseEventStep count = new ChangeGameVariableStep
        {
            change = new() { gameVariable = [new() { key = new("rounds"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }] },
        };
        // Without requirements Deliver finishes as soon as Errand is added. Its event then removes
        // and adds the quest, which starts the next round.
        Tarv.QuestTasks.data[Deliver].finishRequirements = new();
        // With the wait, each round begins after the previous call has returned, so nothing is
        // nested and nothing is logged. Without it, the rounds call each other and are stopped at
        // 101 with a single log entry. The player must not stay blocked by the stopped events.
        Tarv.QuestTasks.data[Deliver].finishGameEvent = new GameEvent { blockPlayer = true }
            .With(waits ? [count, new WaitStep { time = new(0.01f) }, .. again] : [count, .. again, .. again]).ToAsset();
        Log.AddQuest(Errand);
        world.Pass(0.2f);
        if (waits)
            Assert.Empty(EngineLog.Lines);
        else
            Assert.Equal((101, false, true), (Tarv.Game.Variables.GetFloat("rounds"), Tarv.Control.Blocked, Assert.Single(EngineLog.Lines).Text.Contains("calls itself")));
    }

    /// <summary>
    /// Each member has an inventory of their own. When a friend becomes the leader, the quest has to count what the friend finds.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void TheNewLeaderContinuesAQuestAfterTheLastFighterHasLeft(bool comesBack)
    {
        (Tarv.InventorySettings.type, Tarv.Battle.PlayerMaxBattleGroupSize) = (CombatantScope.Individual, 1);
        Log.AddQuest(Hunt);
        // The friend joins before the player goes, so the group still has a member who can become
        // the leader.
        var friend = Make(Tarv.Game.ActiveGroup);
        if (comesBack)
            Tarv.Game.ActiveGroup.Leave(player);
        else
            Tarv.Game.ActiveGroup.Remove(player, setGroup: true, destroyObject: true);
        // These herbs go to the player who has left, and must not count any more.
        Gain(3);
        Assert.True(Log.GetTask(Bring)!.IsActive);
        friend.Inventory.Add(new ItemShortcut(Herb, 3), markNewContent: true);
        Assert.True(Log.GetTask(Bring)!.IsFinished);
    }
}
