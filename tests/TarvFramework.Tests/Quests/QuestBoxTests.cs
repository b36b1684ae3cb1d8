/*
 * Checks the quest HUD and the dialogue that offers a quest, by pressing keys and reading the
 * texts on the screen. Start builds a project with two quests and three tasks, creates the player
 * and lets the first boxes appear. Offer runs an event with a quest choice whose two outcomes lead
 * to different marked steps. Changes to the quest log reach the screen only after some time has
 * passed, so the tests call Pass or Press before they read Shown.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Tests.Menus;
using TarvFramework.UI;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Quests;

/// <summary>Tests the boxes that show quests to the player.</summary>
public class QuestBoxTests
{
    /// <summary>
    /// These are positions in the lists that Start fills, so they have to change together with the
    /// order there.
    /// </summary>
    private const int Hunt = 0, Errand = 1, Bring = 0, Rest = 1, Herb = 0, Medal = 1;

    /// <summary>
    /// Both callbacks run while the project is being built, before the world starts. Text typing is
    /// off so that a text is complete as soon as its box is shown.
    /// </summary>
    private static World Start(Action<HUDQuest>? list = null, Action<QuestHUDSetting>? hud = null, GUISystemType gui = GUISystemType.NewUI)
    {
        var world = new Fighters
        {
            Items = () => [new("Herb"), new("Medal")],
            More = project => project
                .With<MenuSettings>(settings => settings.guiSystemType = gui)
                .With<GUIBoxesSettings>(section => section.data = [new("Box") { useTextTyping = false }])
                .With<HUDsSettings>(section =>
                {
                    var setting = new QuestHUDSetting { gameState = new(), element = [new() { taskText = ["- %n %rfi"] }] };
                    list?.Invoke(setting.element[0]);
                    hud?.Invoke(setting);
                    section.data = [new("Quests") { type = HUDType.Quest, settings = setting }];
                })
                .With<QuestSettings>(settings => settings.questLayout.text = ["%n"])
                .With<QuestTypesSettings>(section => section.data = [new("Main"), new("Errands")])
                .With<QuestsSettings>(section => section.data =
                    [new("Hunt") { reward = new() { item = [new() { id = Medal }] } }, new("Errand") { questTypeID = 1 }])
                .With<QuestTasksSettings>(section => section.data =
                [
                    new("Bring") { autoActivate = true, autoFinish = true, finishRequirements = new() { item = [new() { id = Herb, quantity = 2 }] } },
                    new("Rest") { questID = Errand, autoActivate = true, autoFinish = true, reward = new() { item = [new() { id = Medal }] } },
                    new("Sleep") { questID = Errand, autoActivate = true },
                ]),
        }.Start();
        Make(Tarv.Game.ActiveGroup);
        Pass();
        return world;
    }

    private static void Pass() => World.Current.Pass(0.2f);

    /// <summary>
    /// Time passes after each key, so that the box has handled one key before the next arrives.
    /// </summary>
    private static void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            World.Current.Tap(key, 0.2f);
        }
    }

    /// <summary>
    /// Blank texts and inactive objects are left out, so a screen without visible text gives an
    /// empty string.
    /// </summary>
    private static string Shown => string.Join('|', World.Current.FindAll<CanvasText>()
        .Where(text => text.WorldObject.ActiveInHierarchy && text.Text.Trim() != "").Select(text => text.Text));

    private static Inventory Bag => Tarv.Game.ActiveGroup.Leader!.Inventory;

    /// <summary>
    /// Accepting leads to step 1 and declining to step 2, and Reached tells which mark was met, or
    /// -1 if none was. The callback runs after the defaults are set, so it can replace them.
    /// </summary>
    private static WaySteps Offer(Action<QuestChoice> set, int quest = Hunt)
    {
        var way = new WaySteps();
        var offer = new QuestChoiceStep { next = 1 };
        offer.dialogue.questID = quest;
        offer.dialogue.cancelNext = 2;
        set(offer.dialogue);
        new MoveEvent { startIndex = 0, step = [offer, way.Mark(1), way.Mark(2)] }.StartEvent(null, null);
        Pass();
        return way;
    }

    [Fact]
    public void AnAcceptedQuestIsShownOnTheScreenUntilItIsRewarded()
    {
        using var world = Start(hud: setting => setting.hideEmptyHUD = true);
        Assert.Equal("", Shown);
        var offer = new QuestChoiceStep { next = 1 };
        // The offer already names Bring as an active task, although the quest isn't in the log
        // yet. Accepting continues with step 1, which adds it.
        offer.dialogue.layout = new() { text = ["%n? %tac"] };
        offer.dialogue.ownLayout = true;
        new MoveEvent { startIndex = 0, step = [offer, new AddQuestStep { id = Hunt, showNotification = false }] }.StartEvent(null, null);
        Pass();
        Assert.Equal("Ok|Hunt? Bring", Shown);
        Press(Key.Return);
        Assert.Equal("Hunt|- Bring Herb 0/2", Shown);
        Bag.Add(new ItemShortcut(Herb, 1), markNewContent: true);
        Pass();
        Assert.Equal("Hunt|- Bring Herb 1/2", Shown);
        // The second herb finishes Bring, the only task of Hunt, and with it the quest. The HUD
        // becomes empty again, and the reward adds one medal.
        Bag.Add(new ItemShortcut(Herb, 1), markNewContent: true);
        Pass();
        Assert.Equal(("", 1), (Shown, Bag.Items.GetCount(Medal)));
    }

    [Fact]
    public void AQuestWithoutAnyTextShowsNoEmptyBox()
    {
        // The quest's name is blanked and tasks show only their requirements. Errand's tasks have
        // none, so it yields no text at all, while Hunt yields "Herb 0/2".
        using var world = Start(list => (list.questText, list.taskText) = ([""], ["%rfi"]), hud => hud.hideEmptyHUD = true);
        Tarv.Game.Quests.AddQuest(Errand);
        Pass();
        Assert.All(Tarv.GUI.GetBoxes(0), static box => Assert.True(box.hidden));
        Tarv.Game.Quests.AddQuest(Hunt);
        Pass();
        Assert.Equal("Herb 0/2", Shown);
    }

    /// <summary>
    /// With Last, accepting comes first and Down is needed to decline. With First, Return declines
    /// at once. With None there is no button, but the cancel key still works. Null stands for a
    /// dialogue without choices, where Return accepts and the cancel key declines.
    /// </summary>
    [Theory]
    [InlineData(AddButtonType.Last, new[] { Key.Return }, 1)]
    [InlineData(AddButtonType.Last, new[] { Key.Down, Key.Return }, 2)]
    [InlineData(AddButtonType.First, new[] { Key.Return }, 2)]
    [InlineData(AddButtonType.None, new[] { Key.RightControl }, 2)]
    [InlineData(null, new[] { Key.Return }, 1)]
    [InlineData(null, new[] { Key.RightControl }, 2)]
    public void ThePlayerAcceptsOrDeclines(AddButtonType? decline, Key[] keys, int expected)
    {
        using var world = Start();
        var way = Offer(dialogue =>
        {
            (dialogue.allowCancel, dialogue.useChoice) = (true, decline != null);
            dialogue.acceptButton = new("Yes");
            dialogue.cancelButton.type = decline ?? AddButtonType.First;
        });
        Press(keys);
        Assert.Equal(expected, way.Reached);
        // The dialogue itself adds no quest, even when it is accepted. It only chooses the next
        // step.
        Assert.False(Tarv.Game.Quests.HasQuests());
    }

    [Fact]
    public void AnOfferThatCannotBeDeclinedStaysOpen()
    {
        using var world = Start();
        // Without allowCancel the cancel key has no effect, so no mark is reached until the offer
        // is accepted.
        var way = Offer(_ => { });
        Press(Key.RightControl);
        Assert.Equal(-1, way.Reached);
        Press(Key.Return);
        Assert.Equal(1, way.Reached);
    }

    /// <summary>
    /// The first task is finished, and gives its reward, as soon as the quest begins. Showing the offer must not begin the quest.
    /// </summary>
    [Fact]
    public void LookingAtAnOfferGivesNothing()
    {
        using var world = Start();
        // The preview lists Rest under the finished tasks and Sleep under the active ones, as they
        // will be after the start, yet the medal isn't handed out.
        Offer(dialogue => (dialogue.ownLayout, dialogue.layout) = (true, new() { text = ["%tfi, %tac"] }), Errand);
        Assert.Equal(("Ok|Rest, Sleep", 0), (Shown, Bag.Items.GetCount(Medal)));
        Tarv.Game.Quests.AddQuest(Errand);
        Assert.Equal(1, Bag.Items.GetCount(Medal));
    }

    [Fact]
    public void QuestsAreListedByTypeAndStatus()
    {
        using var world = Start(list =>
        {
            // Only type 1 is listed, which leaves Hunt out. The active task comes before the
            // finished one, which uses its own text. The space after "Sleep" remains from the
            // empty requirements.
            list.allTypes = false;
            list.availableTypeID = [1];
            list.taskAddFinished = true;
            list.taskUseFinished = true;
            list.taskFinishedText = ["(%n)"];
            list.taskFilling = HUDBarFilling.BottomToTop;
        });
        foreach (var quest in (int[])[Hunt, Errand])
            Tarv.Game.Quests.AddQuest(quest);
        Pass();
        Assert.Equal("Errand|- Sleep |(Rest)", Shown);
        Tarv.Game.Quests.GetQuest(Errand)!.SetInactive(null);
        Pass();
        Assert.Equal("", Shown);
    }

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void AClickCollapsesAQuestUntilTheLogChanges(GUISystemType gui)
    {
        using var world = Start(gui: gui);
        Tarv.Game.Quests.AddQuest(Hunt);
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new QuestHUDContent(new() { element = [new() { questClickType = HUDQuestClickType.ToggleTasks }] });
        box.InitIn();
        Pass();
        Assert.True(ShowsTask());
        // Asking for a drag at the quest's place is what carries out the click. Find stops at the
        // first hit, since another one could toggle the tasks back.
        Assert.NotNull(Find(Tarv.GUI.GetDrag));
        Assert.False(ShowsTask());
        // A change of the log rebuilds the content, and the tasks are shown again.
        Tarv.Game.Quests.MarkDataChanged();
        Pass();
        Assert.True(ShowsTask());

        // Changes that happen while the box is closed are visible when it opens again.
        var listeners = BookMenuTests.ListenerCount;
        // A closed box must give up its listener, or boxes would pile up on the quest log. The
        // count therefore drops by one.
        box.InitOut();
        Pass();
        Assert.Equal(listeners - 1, BookMenuTests.ListenerCount);
        Tarv.Game.Quests.RemoveQuest(Hunt);
        Pass();
        box.Reset();
        box.InitIn();
        Pass();
        Assert.Null(Find(box.Content.GetTooltip));

        // A task is visible if its tooltip can be found at some place. This works in both GUI
        // systems, whereas Shown reads only canvas texts.
        bool ShowsTask() => Find(at => box.Content.GetTooltip(at) as QuestTask) != null;

        // Probes 30 points, 15 to the right of the box's corner and 0 to 145 below it in steps of
        // 5. The query is lazy, so nothing is asked after the first hit.
        T? Find<T>(Func<Vector2, T?> ask) where T : class =>
            Enumerable.Range(0, 30).Select(row => ask(box.windowRect.Position + new Vector2(15, 5 * row))).FirstOrDefault(found => found != null);
    }
}
