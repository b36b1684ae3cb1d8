using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Menu.Parts;

/// <summary>
/// What parts share that list things by their types: the types with their parents and sub-types, in a box or as tabs,
/// and next to them the things of the chosen type. The settings stand in each part itself, since their order is stored
/// data.
/// </summary>
public abstract class TypedMenuPart : BoxMenuPart, ITabChoice
{
    /// <summary>The type that stands for all.</summary>
    protected internal const int AllTypes = -2;

    /// <summary>No type; also the back button's.</summary>
    protected internal const int NoType = -1;

    protected TypedMenuPart() => Types = new(this);

    /// <summary>The types' box. Without one it still knows the types.</summary>
    protected internal TypeMenuBox Types { get; }

    /// <summary>The boxes after that of the types; the first lists the things of the chosen type.</summary>
    protected abstract IEnumerable<MenuBox> Lists { get; }

    protected override IEnumerable<MenuBox> Boxes => Types.Settings.typeDisplay == MenuTypeDisplay.GUIBox ? Lists.Prepend(Types) : Lists;

    #region What there is of each type

    /// <summary>The list in which the types stand.</summary>
    protected internal abstract TarvDataType TypeData { get; }

    /// <summary>The types of what there is, as <see cref="BaseTreeType.AddTypeToList"/> tells them for that parent.</summary>
    protected internal abstract List<int> GetTypes(int parentType);

    /// <param name="checkParent">Things of its sub-types count.</param>
    protected internal abstract bool HasType(bool checkParent, int typeID);

    /// <summary>Something new is of that type, or of one below it.</summary>
    protected internal abstract bool HasNew(int typeID);

    /// <summary>The button of all types is marked as new.</summary>
    /// <param name="types">Those that are listed.</param>
    protected internal virtual bool HasNew(List<int> types) => types.Exists(type => type >= 0 && HasNew(type));

    /// <summary>The player sees that there are these types, or has selected one.</summary>
    protected internal virtual void TypesSeen(IEnumerable<int> types, UnmarkNewContentType occasion) { }

    /// <summary>There is anything at all.</summary>
    protected internal abstract bool HasAny { get; }

    /// <summary>What was selected below each type is forgotten together with the selections.</summary>
    protected virtual bool ForgetsLevels => false;

    #endregion

    /// <summary>
    /// The part's own settings of its type list. All parts name them alike in their data, from which this reads them: take
    /// it once for each opening.
    /// </summary>
    protected internal virtual TypeListSettings GetTypeSettings()
    {
        var settings = new TypeListSettings();
        ReflectionTypeHandler.Instance.CopyFields(this, settings);
        return settings;
    }

    /// <summary>Reads how earlier versions held the settings of the type list.</summary>
    /// <returns>The back buttons are held in the older form too.</returns>
    protected static bool ReadOlderTypes(DataObject data, ref MenuTypeDisplay display, AddBackButton backButton)
    {
        if (data.TryRead("showTypeBox", out bool showTypeBox))
            display = showTypeBox ? MenuTypeDisplay.GUIBox
                : data.Get("mergeTypes", false) ? MenuTypeDisplay.Merged
                : data.Get("typeTabs", false) ? MenuTypeDisplay.Tabs : MenuTypeDisplay.None;
        backButton.DataUpgrade(data, "addBackType", "backFirstType");
        return data.Contains<bool>("addBackType");
    }

    public override void Show(MenuScreen screen)
    {
        Types.Begin(GetTypeSettings());
        base.Show(screen);
    }

    public override void ResetSelection()
    {
        base.ResetSelection();
        Types.ResetSelection();
        if (ForgetsLevels)
            Types.ForgetLevels();
    }

    public override void CombatantChoiceClosed(bool canceled) => Refresh();

    internal override void Select(MenuBox box, int index)
    {
        if (box == Types)
            Types.Remember(index);
        base.Select(box, index);
    }

    internal void UpdateTypes() => Update(Types);

    public virtual void TabChanged(int index, GUIBox box)
    {
        if (Of(box) is not { } list || list != Lists.First())
            return;
        Types.Selection = index;
        Update(list);
    }

    public override bool Tick(GUIBox origin) => TakeTypeKeys(origin) || base.Tick(origin);

    private bool TakeTypeKeys(GUIBox origin)
    {
        var settings = Types.Settings;
        var change = !settings.useTypeKeys ? 0 : Tarv.InputKeys.IsPressed(settings.nextTypeKey) ? 1 : Tarv.InputKeys.IsPressed(settings.prevTypeKey) ? -1 : 0;
        if (change == 0)
            return false;
        origin.Audio.Play(settings.typeKeysAudioType);
        var isInList = Of(origin) == Lists.First();
        if (settings.typeDisplay == MenuTypeDisplay.GUIBox)
            Types.Step(change);
        else if (isInList)
            Types.StepHidden(change);
        if (isInList)
            Update(Lists.First());
        return true;
    }
}

/// <summary>The types of a part's things, level by level.</summary>
public sealed class TypeMenuBox(TypedMenuPart part) : ListMenuBox<int>(part)
{
    private readonly Dictionary<int, int> lastSelections = [];

    /// <summary>Whose sub-types are listed; −1 lists the roots.</summary>
    private int parentType = TypedMenuPart.NoType;

    /// <summary>The chosen type where neither a box nor tabs show it.</summary>
    private int shownType = TypedMenuPart.NoType;

    public TypeListSettings Settings { get; private set; } = new();

    public override MenuBoxDisplay ToNext => Settings.display;

    /// <summary>Things of sub-types count for the types above them.</summary>
    private bool HasLevels => Settings.typeDisplay == MenuTypeDisplay.GUIBox || Settings.mergeSubTypes;

    /// <summary>The type shows what belongs to its sub-types, too. Among these it stands only for its own.</summary>
    internal bool Merges(int type) => Settings.mergeSubTypes && (type < 0 || type != parentType);

    private int StartParent => Settings.setStartParentType ? Settings.startParentTypeID : TypedMenuPart.NoType;

    internal void Begin(TypeListSettings settings)
    {
        Settings = settings;
        // A remembered selection may be one of a level below.
        if (parentType != StartParent)
            Selection = lastSelections.GetValueOrDefault(StartParent);
        parentType = StartParent;
        IsFilled = false;
    }

    internal void ForgetLevels() => lastSelections.Clear();

    #region The types

    /// <summary>Those that are listed now, without buttons.</summary>
    private List<int> GetTypes()
    {
        List<int> types = Settings switch
        {
            { allTypes: true, showEmptyTypes: true } => [.. Enumerable.Range(0, Tarv.Count(part.TypeData))],
            { allTypes: true } => part.GetTypes(HasLevels ? parentType : TypedMenuPart.AllTypes),
            { showEmptyTypes: true } => [.. Settings.availableTypeID],
            _ => [.. Settings.availableTypeID.Where(type => part.HasType(HasLevels, type))],
        };
        if (HasLevels)
            // Among its own sub-types the parent stands for what is directly of its type.
            types.RemoveAll(type => type == parentType ? !part.HasType(false, type) : TypeOf(type)?.ParentType != parentType);
        Settings.typeSorter.Sort(types, part.TypeData);
        if (Settings is { allTypes: true, addAllTypeChoice: true } && parentType == StartParent)
            types.Insert(Settings.allTypeChoiceFirst ? 0 : types.Count, TypedMenuPart.AllTypes);
        if (!types.Contains(shownType))
            shownType = types.Count > 0 ? types[0] : TypedMenuPart.NoType;
        return types;
    }

    private BaseTreeType? TypeOf(int id) => id < 0 ? null : Tarv.Get(part.TypeData, id) as BaseTreeType;

    /// <summary>The types whose things are to be listed; −1 for the things of all types.</summary>
    internal IEnumerable<int> GetChosen()
    {
        if (Settings.typeDisplay is MenuTypeDisplay.GUIBox or MenuTypeDisplay.Tabs && HasSelection)
            return Only(Selected);
        var types = GetTypes();
        return Settings.typeDisplay != MenuTypeDisplay.Merged ? Only(shownType) : Settings.allTypes ? [NoLimit] : types;
    }

    private static int[] Only(int type) => type switch { TypedMenuPart.AllTypes => [NoLimit], TypedMenuPart.NoType => [], _ => [type] };

    private const int NoLimit = -1;

    /// <summary>What stands for "%n" in the title of the list beside the types.</summary>
    internal string ChosenName => Settings.typeDisplay switch
    {
        MenuTypeDisplay.GUIBox or MenuTypeDisplay.Tabs => HasSelection && Selected != TypedMenuPart.NoType ? SelectedText : "",
        MenuTypeDisplay.None when shownType == TypedMenuPart.AllTypes => Settings.allTypeButton?.button.Spoken()?.name ?? "",
        MenuTypeDisplay.None => TypeOf(shownType)?.GetName() ?? "",
        _ => "",
    };

    #endregion

    #region The buttons

    protected override ListLook Look => new(Settings.guiBoxID, Settings.useTypeTitle ? Settings.typeTitle : null, Settings.typeHeaderTexts.GetContent(),
        Settings.typeDisplay == MenuTypeDisplay.GUIBox ? Settings.typeBackButton : null, Settings.typeContentLayout);

    protected override object? Subject => parentType;

    protected override void Gather(List<int> found) => found.AddRange(GetTypes());

    protected override ChoiceContent? GetButton(int type)
    {
        var isAll = type == TypedMenuPart.AllTypes;
        var isNew = Settings.useNewTypeContentLayout && (isAll ? part.HasNew(GetTypes()) : part.HasNew(type));
        var layout = isNew ? Settings.newTypeContentLayout : Settings.typeContentLayout;
        var choice = isAll ? layout.GetChoiceContent(Settings.allTypeButton ?? new()) : layout.GetChoiceContent(TypeOf(type));
        if (choice != null && Settings.showEmptyTypes)
            choice.Active = isAll ? part.HasAny : part.HasType(HasLevels && type != parentType, type);
        return choice;
    }

    protected override int BackEntry => TypedMenuPart.NoType;

    protected override IContentSimple? GetContent(int type) => TypeOf(type);

    public override void Viewed() => part.TypesSeen(Entries, UnmarkNewContentType.View);

    public override void SelectionSeen()
    {
        if (HasSelection)
            part.TypesSeen([Selected], UnmarkNewContentType.Selection);
    }

    /// <summary>The buttons as the tabs of the list.</summary>
    internal ChoiceContent[] BuildTabs()
    {
        Build();
        IsFilled = true;
        return Choices;
    }

    #endregion

    #region Choosing

    /// <summary>Remembers the selection for this level.</summary>
    internal void Remember(int selection) => lastSelections[parentType] = selection;

    protected override void Choose(int type)
    {
        if (!Settings.mergeSubTypes && type != parentType && TypeOf(type)?.HasSubTypes() == true)
            Enter(type);
        else
            base.Choose(type);
    }

    public override bool GoBack()
    {
        if (parentType == StartParent)
            return false;
        Enter(TypeOf(parentType)?.ParentType ?? TypedMenuPart.NoType);
        return true;
    }

    private void Enter(int parent)
    {
        parentType = parent;
        Selection = lastSelections.GetValueOrDefault(parent);
        part.UpdateTypes();
    }

    /// <summary>By a key, in the box.</summary>
    internal void Step(int change)
    {
        if (Box?.Content is { } content && Entries.Count > 0)
            content.Selection = ValueHelper.Wrap(Selection + change, Entries.Count);
    }

    /// <summary>By a key, where tabs or nothing show the types.</summary>
    internal void StepHidden(int change)
    {
        var types = GetTypes();
        if (types.Count == 0)
            shownType = TypedMenuPart.NoType;
        else if (Settings.typeDisplay == MenuTypeDisplay.Tabs)
            Selection = ValueHelper.Wrap(Selection + change, types.Count);
        else
            shownType = types[ValueHelper.Wrap(Math.Max(0, types.IndexOf(shownType)) + change, types.Count)];
    }

    #endregion
}

/// <summary>The things of the chosen type.</summary>
public abstract class TypedListMenuBox<T>(TypedMenuPart part) : ListMenuBox<T>(part)
{
    /// <param name="typeID">−1: of all types.</param>
    protected abstract void Gather(int typeID, List<T> found);

    /// <summary>The types whose things are listed, one after the other.</summary>
    protected virtual IEnumerable<int> Chosen => part.Types.GetChosen();

    protected override string TitleName => part.Types.ChosenName;

    /// <summary>The types whose things were listed last; the same object while they stay the same.</summary>
    private int[] listed = [];

    protected override object? Subject => listed;

    protected override void Gather(List<T> found)
    {
        if (part.Types.Settings.typeDisplay == MenuTypeDisplay.Tabs)
            // Before the things, since the selected tab says whose they are.
            tabs = part.Types.BuildTabs();
        var chosen = Chosen.ToArray();
        // Where all types stand in one list, another one changes nothing.
        if (part.Types.Settings.typeDisplay != MenuTypeDisplay.Merged && !chosen.SequenceEqual(listed))
            listed = chosen;
        foreach (var type in chosen)
            Gather(type, found);
    }

    private ChoiceContent[] tabs = [];

    protected override void Complete(DialogueContent content)
    {
        if (part.Types.Settings.typeDisplay == MenuTypeDisplay.Tabs)
            content.SetTabs(tabs, part.Types.Selection);
    }
}

/// <summary>How a part lists its types.</summary>
public class TypeListSettings
{
    /// <summary>
    /// Whether to list all types that have any entries. Otherwise only those in <see cref="availableTypeID"/> are listed.
    /// </summary>
    public bool allTypes = true;

    /// <summary>A type also shows what belongs to the types below it, and these aren't listed themselves.</summary>
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();

    /// <summary>Lists the types below a certain one, not those at the top.</summary>
    public bool setStartParentType;

    /// <summary>The type whose sub types are listed first; only with <see cref="setStartParentType"/>.</summary>
    public int startParentTypeID;

    /// <summary>One more entry shows the things of all types; only with <see cref="allTypes"/>.</summary>
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;

    /// <summary>The types that are listed; only without <see cref="allTypes"/>.</summary>
    public int[] availableTypeID = [];

    /// <summary>Keys lead from one type to the next, whether or not the types are listed.</summary>
    public bool useTypeKeys;
    public int nextTypeKey;
    public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;

    /// <summary>Types of which there is nothing are listed as inactive; otherwise they are missing.</summary>
    public bool showEmptyTypes;

    /// <summary>Whether types and their things have boxes of their own, and whether both stand at once.</summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    public int guiBoxID;

    /// <summary>The button to go back in the list of types; only where types have a box of their own.</summary>
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    public string[] typeTitle = [];

    /// <summary>Types that hold something new look different.</summary>
    public bool useNewTypeContentLayout;

    /// <summary>How types are written, and the button to go back.</summary>
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();
}
