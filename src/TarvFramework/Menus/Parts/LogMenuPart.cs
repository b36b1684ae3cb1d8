using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists the logs that the player knows, by type, and shows the text of the selected one.</summary>
[TarvEditorHelp("Log")]
public class LogMenuPart : TypedMenuPart
{
    // Don't rename or remove fields that seem unused. The base class copies them to the fields with the same names in TypeListSettings.

    /// <summary>Whether to list all types of logs. Otherwise only those in <see cref="availableTypeID"/> are listed.</summary>
    public bool allTypes = true;

    /// <summary>
    /// Whether to list only top-level types, each with the logs of all its subtypes. Otherwise subtypes can be chosen separately.
    /// </summary>
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();

    /// <summary>Whether to list the subtypes of <see cref="startParentTypeID"/> instead of the top-level types.</summary>
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.LogType)] public int startParentTypeID;

    /// <summary>
    /// Whether the list of types has one more entry, which shows the logs of all types; used only if <see cref="allTypes"/> is true.
    /// </summary>
    public bool addAllTypeChoice;

    /// <summary>Whether the entry for all types comes first instead of last; used only if <see cref="addAllTypeChoice"/> is true.</summary>
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.LogType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;

    /// <summary>
    /// How the player chooses a type: in a GUI box, with tabs, or only with keys. For <see cref="MenuTypeDisplay.Merged"/>, there
    /// is no choice, and one list shows the entries of all types.
    /// </summary>
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;

    /// <summary>Whether types without any known logs are listed as inactive. Otherwise they are hidden.</summary>
    public bool showEmptyTypes;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the types, and the second lists the logs.
    /// </summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();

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

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
            backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    private readonly LogBox logs;
    private readonly TextBox text;

    public LogMenuPart() => (logs, text) = (new(this), new(this));

    protected override IEnumerable<MenuBox> Lists => [logs, text];

    #region The player's logs

    private static LogHandler Book => Tarv.Game.Logs;

    protected internal override TarvDataType TypeData => TarvDataType.LogType;

    protected internal override List<int> GetTypes(int parentType) => Book.GetTypes(parentType);

    protected internal override bool HasType(bool checkParent, int typeID) => Book.HasType(checkParent, typeID);

    protected internal override bool HasNew(int typeID) => Book.HasType(true, typeID, checkNewContent: true);

    protected internal override bool HasAny => Book.HasLogs();

    protected internal override bool NeedsUser => false;

    protected override void Listen(Combatant? user) => Book.Changed += Refresh;

    protected override void Unlisten(Combatant? user) => Book.Changed -= Refresh;

    protected override void CheckDataChanged() => Book.CheckDataChanged();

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

        public override void Viewed() => UnmarkAll(MarkNewContent.Logs);

        public override void SelectionSeen()
        {
            if (UnmarkSelected(MarkNewContent.Logs))
                Book.MarkDataChanged(true);
        }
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
