using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists the logs that the player knows, by type, and shows the text of the selected one.</summary>
[TarvEditorHelp("Log")]
public class LogMenuPart : MergingMenuPart
{
    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the types, and the second lists the logs.
    /// </summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the logs, and
    /// the second shows the text of the selected one.
    /// </summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the list of logs.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showLogPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int logPortraitTypeID;
    public ContentSorter contentSorter = new();
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>The title of the list of logs, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether the list of logs uses <see cref="newLogContentLayout"/> for logs with new texts.</summary>
    public bool useNewLogsContentLayout;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newLogContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();

    /// <summary>The GUI box with a log's text.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>Whether the box with the types closes when the text of a log opens.</summary>
    public bool closeTypeBox;
    public bool showInfoPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int infoPortraitTypeID;
    public bool useTextTitle;

    /// <summary>The title of a log's text, in each language; "%n" is the name of the log.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] textTitle = [];

    protected override void ReadOlderButtons(DataObject data) => backButton.DataUpgrade(data, "addBack", "backFirst");

    private readonly LogBox logs;
    private readonly TextBox text;

    public LogMenuPart() => (logs, text) = (new(this), new(this));

    protected internal override MenuBoxDisplay TypesToNext => display;

    protected override IEnumerable<MenuBox> Lists => [logs, text];

    #region The player's logs

    private static LogHandler Book => Tarv.Game.Logs;

    public override TarvDataType TypeData => TarvDataType.LogType;

    protected internal override List<int> GetTypes(int parentType) => Book.GetTypes(parentType);

    protected internal override bool HasType(bool checkParent, int typeID) => Book.HasType(checkParent, typeID);

    protected internal override bool HasNew(int typeID) => Book.HasType(true, typeID, checkNewContent: true);

    protected internal override bool HasAny => Book.HasLogs();

    protected internal override bool NeedsUser => false;

    protected override void Listen(Combatant? user) => Book.Changed += Refresh;

    protected override void Unlisten(Combatant? user) => Book.Changed -= Refresh;

    public override void ChangeCombatant(Combatant? old) { }

    #endregion

    /// <summary>The box that lists the logs of the chosen type.</summary>
    private sealed class LogBox(LogMenuPart part) : TypedListMenuBox<LogEntry>(part)
    {
        protected override ListLook Look =>
            new(part.guiBoxID2, part.useTitle ? part.title : null, part.headerTexts.GetContent(), part.backButton, part.contentLayout, part.contentSorter);

        public override MenuBoxDisplay ToNext => part.displayText;

        protected override void Gather(int typeID, List<LogEntry> found) => found.AddRange(Book.GetLogsByType(part.Types.Merges(typeID), typeID));

        protected override ChoiceContent? GetButton(LogEntry log)
        {
            var layout = part.useNewLogsContentLayout && log.IsNewContent ? part.newLogContentLayout : part.contentLayout;
            var choice = layout.GetChoiceContent(log, User);
            if (part.showLogPortraits)
                choice?.portrait = log.GetPortrait(part.logPortraitTypeID);
            return choice;
        }

        protected override MarkNewContent GetNewRule(LogEntry log) => MarkNewContent.Logs;
    }

    /// <summary>The box that shows everything that the player knows of the selected log, page by page.</summary>
    private sealed class TextBox(LogMenuPart part) : ListMenuBox<object>(part)
    {
        private LogEntry? Log => part.logs.Selected;

        protected override ListLook Look => new(part.guiBoxID3, part.useTextTitle ? part.textTitle : null);

        public override bool Replaces(MenuBox earlier) => part.closeTypeBox && earlier == part.Types;

        public override bool HasOKButton => true;

        public override bool HasCancelButton => true;

        protected override object? Subject => Log;

        protected override string TitleName => Log?.GetName() ?? "";

        protected override string Text => Log?.GetText() ?? "";

        protected override IPortrait? Portrait => part.showInfoPortrait ? Log?.GetPortrait(part.infoPortraitTypeID) : null;

        protected override void Gather(List<object> found) { }

        protected override ChoiceContent? GetButton(object entry) => null;

        public override bool ShowDescription() => false;
    }
}
