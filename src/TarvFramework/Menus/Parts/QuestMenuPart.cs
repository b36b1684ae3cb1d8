using System.Collections.Generic;
using Halden;

namespace TarvFramework.Menu.Parts;

/// <summary>
/// Lists the player's quests by type, with details about the selected one. If <see cref="useChoice"/> is true,
/// the player can also activate and deactivate quests.
/// </summary>
[TarvEditorHelp("Quest")]
public class QuestMenuPart : MergingMenuPart
{
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;

    /// <summary>
    /// Where a quest's text is shown: in the same box as the list of quests, in another box beside it, or in another box that replaces it.
    /// </summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the list of quests.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showQuestPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int questPortraitTypeID;
    public ContentSorter contentSorter = new();

    // The following fields decide which quests are listed.
    public bool addInactive = true;
    public bool addActive = true;
    public bool addFinished = true;
    public bool addFailed = true;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>The title of the list of quests, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewQuestContentLayout;
    public HeaderTexts headerTexts = new();
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newQuestContentLayout = new() { infoType = ContentLayoutInfoType.None };

    /// <summary>Whether inactive quests have their own layouts.</summary>
    public bool useInactiveLayout;
    public ContentLayout? inactiveContentLayout;
    public ContentLayout? newInactiveContentLayout;

    /// <summary>Whether active quests have their own layouts.</summary>
    public bool useActiveLayout;
    public ContentLayout? activeContentLayout;
    public ContentLayout? newActiveContentLayout;

    /// <summary>Whether finished quests have their own layouts.</summary>
    public bool useFinishedLayout;
    public ContentLayout? finishedContentLayout;
    public ContentLayout? newFinishedContentLayout;

    /// <summary>Whether failed quests have their own layouts.</summary>
    public bool useFailedLayout;
    public ContentLayout? failedContentLayout;
    public ContentLayout? newFailedContentLayout;

    /// <summary>The GUI box with a quest's text.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>Whether the box with the types closes when the text of a quest opens.</summary>
    public bool closeTypeBox;
    public bool showInfoPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int infoPortraitTypeID;

    /// <summary>Whether the box with a quest's text also has a button to activate or deactivate the quest.</summary>
    public bool useChoice;
    public AddBackButton textBackButton = new();
    public ContentLayout textContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public LanguageInfoButton? activateButton;
    public LanguageInfoButton? inactivateButton;

    /// <summary>
    /// Whether <see cref="layout"/> decides what the text about a quest contains, instead of the layout of the quest or the quest settings.
    /// </summary>
    public bool ownLayout;
    public QuestLayout? layout;

    protected override void ReadOlderButtons(DataObject data)
    {
        backButton.DataUpgrade(data, "addBack", "backFirst");
        textBackButton.DataUpgrade(data, "addBackText", "backFirstText");
    }

    private readonly QuestBox quests;
    private readonly InfoBox info;

    public QuestMenuPart() => (quests, info) = (new(this), new(this));

    protected internal override MenuBoxDisplay TypesToNext => display;

    protected override IEnumerable<MenuBox> Lists => [quests, info];

    #region The quest log

    private static QuestHandler Log => Tarv.Game.Quests;

    public override TarvDataType TypeData => TarvDataType.QuestType;

    protected internal override List<int> GetTypes(int parentType) => Log.GetTypes(parentType, addInactive, addActive, addFinished, addFailed);

    protected internal override bool HasType(bool checkParent, int typeID) =>
        Log.HasType(checkParent, typeID, addInactive, addActive, addFinished, addFailed);

    protected internal override bool HasNew(int typeID) => Log.HasNewQuests(true, typeID);

    protected internal override bool HasAny => Log.HasQuests();

    protected override void Listen(Combatant? user) => Log.Changed += Refresh;

    protected override void Unlisten(Combatant? user) => Log.Changed -= Refresh;

    #endregion

    public override void Show(MenuScreen screen)
    {
        if (screen.Combatant == null && HasAny)
            EngineLog.WarningOnce($"The list of quests in \"{screen.name}\" stays empty, because nobody is in the player's group: turn on \"{nameof(MainMenuSettings.setStartGroup)}\" in the main menu's settings.");
        base.Show(screen);
    }

    /// <summary>The box that lists the quests of the chosen type.</summary>
    private sealed class QuestBox(QuestMenuPart part) : TypedListMenuBox<Quest>(part)
    {
        protected override ListLook Look =>
            new(part.guiBoxID2, part.useTitle ? part.title : null, part.headerTexts.GetContent(), part.backButton, part.contentLayout, part.contentSorter);

        public override MenuBoxDisplay ToNext => part.displayText;

        protected override void Gather(int typeID, List<Quest> found) =>
            Log.GetQuestsByType(part.Types.Merges(typeID), typeID, part.addInactive, part.addActive, part.addFinished, part.addFailed, found);

        protected override ChoiceContent? GetButton(Quest quest)
        {
            var choice = GetLayout(quest).GetChoiceContent(quest, User);
            if (part.showQuestPortraits)
                choice?.portrait = quest.Setting.GetPortrait(part.questPortraitTypeID);
            return choice;
        }

        private ContentLayout GetLayout(Quest quest)
        {
            var (isOwn, layout, newLayout) = quest.Status switch
            {
                QuestStatusType.Inactive => (part.useInactiveLayout, part.inactiveContentLayout, part.newInactiveContentLayout),
                QuestStatusType.Active => (part.useActiveLayout, part.activeContentLayout, part.newActiveContentLayout),
                QuestStatusType.Finished => (part.useFinishedLayout, part.finishedContentLayout, part.newFinishedContentLayout),
                _ => (part.useFailedLayout, part.failedContentLayout, part.newFailedContentLayout),
            };
            if (!isOwn)
                (layout, newLayout) = (part.contentLayout, part.newQuestContentLayout);
            return (part.useNewQuestContentLayout && quest.IsNewContent ? newLayout : null) ?? layout ?? part.contentLayout;
        }

        protected override MarkNewContent GetNewRule(Quest quest) => MarkNewContent.Quests;
    }

    private enum Deed { Inactivate = 0, Activate = 1, Back = -1 }

    /// <summary>The box with the details of the selected quest.</summary>
    private sealed class InfoBox(QuestMenuPart part) : ListMenuBox<Deed>(part)
    {
        private string title = "", text = "";

        private Quest? Quest => part.quests.Selected;

        protected override ListLook Look =>
            new(part.guiBoxID3, BackButton: part.useChoice && Quest != null ? part.textBackButton : null, BackLayout: part.textContentLayout);

        public override bool Replaces(MenuBox earlier) => part.closeTypeBox && earlier == part.Types;

        public override bool HasOKButton => true;

        public override bool CanAccept => Quest != null;

        protected override object? Subject => Quest;

        protected override string Title => title;

        protected override string Text => text;

        protected override IPortrait? Portrait => part.showInfoPortrait ? Quest?.Setting.GetPortrait(part.infoPortraitTypeID) : null;

        protected override Deed BackEntry => Deed.Back;

        protected override void Gather(List<Deed> found)
        {
            (title, text) = ("", "");
            if (Quest is not { } quest)
                return;
            OwnOrDefault.Of(part.ownLayout, part.layout, quest.Layout).GetContent(User, quest, ref title, ref text);
            if (part.useChoice && (quest.IsActive || quest.IsInactive))
                found.Add(quest.IsActive ? Deed.Inactivate : Deed.Activate);
        }

        protected override ChoiceContent? GetButton(Deed deed) =>
            part.textContentLayout.GetChoiceContent((deed == Deed.Activate ? part.activateButton : part.inactivateButton) ?? new());

        public override bool ShowDescription() => false;

        protected override void Choose(Deed deed)
        {
            if (deed == Deed.Activate)
                Quest!.SetActive(User, showNotification: true, showConsole: true);
            else
                Quest!.SetInactive(User, showNotification: true, showConsole: true);
            part.Refresh();
        }
    }
}
