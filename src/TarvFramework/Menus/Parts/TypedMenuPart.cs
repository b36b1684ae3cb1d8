using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Menu.Parts;

/// <summary>
/// Base class of menu parts whose entries are grouped by type, for example items by item type. Each subclass declares its own
/// settings, since stored data depends on the order of fields.
/// </summary>
public abstract class TypedMenuPart : BoxMenuPart, ITabChoice
{
    /// <summary>Used in place of a type's index. Stands for all types.</summary>
    protected internal const int AllTypes = -2;

    /// <summary>Used in place of a type's index. Stands for no type, for example while the back button is selected.</summary>
    protected internal const int NoType = -1;

    protected TypedMenuPart() => Types = new(this);

    /// <summary>The list of types, which also remembers the chosen type. It exists even if no box shows it.</summary>
    protected internal TypeMenuBox Types { get; }

    /// <summary>The boxes that follow the one with the types. The first of them lists the entries of the chosen type.</summary>
    protected abstract IEnumerable<MenuBox> Lists { get; }

    protected override IEnumerable<MenuBox> Boxes => Types.Settings.typeDisplay == MenuTypeDisplay.GUIBox ? Lists.Prepend(Types) : Lists;

    #region Types and their content

    /// <summary>Which of the project's data lists contains the types, for example the list of item types.</summary>
    protected internal abstract TarvDataType TypeData { get; }

    /// <summary>
    /// Returns the types to list when the player has opened the given parent type. Types without entries are left out.
    /// <see cref="BaseTreeType.AddTypeToList"/> explains the special values −1 and −2.
    /// </summary>
    protected internal abstract List<int> GetTypes(int parentType);

    /// <summary>Returns whether there are any entries of this type.</summary>
    /// <param name="checkParent">Whether entries of the type's subtypes count too.</param>
    protected internal abstract bool HasType(bool checkParent, int typeID);

    /// <summary>Returns whether this type or one of its subtypes has new entries.</summary>
    protected internal abstract bool HasNew(int typeID);

    /// <summary>
    /// Returns whether the button for all types is marked as new. Unless overridden, it is marked if any listed type has new entries.
    /// </summary>
    /// <param name="types">The types that are listed.</param>
    protected internal virtual bool HasNew(List<int> types) => types.Exists(type => type >= 0 && HasNew(type));

    /// <summary>
    /// Called when the player has seen these types in the list, or selected one of them. An override can remove their marks for new content.
    /// </summary>
    protected internal virtual void TypesSeen(IEnumerable<int> types, UnmarkNewContentType occasion) { }

    /// <summary>Whether there are entries of any type, so that the button for all types can be used.</summary>
    protected internal abstract bool HasAny { get; }

    /// <summary>
    /// Whether <see cref="ResetSelection"/> also resets the selection in the lists of subtypes. Otherwise each of
    /// these lists remembers its selected entry.
    /// </summary>
    protected virtual bool ForgetsLevels => false;

    #endregion

    /// <summary>Returns the settings for the list of types. Each setting is copied from the menu part's field with the same name.</summary>
    protected internal virtual TypeListSettings GetTypeSettings()
    {
        var settings = new TypeListSettings();
        ReflectionTypeHandler.Instance.CopyFields(this, settings);
        return settings;
    }

    /// <summary>
    /// Reads two settings from the data of older versions: how the types are displayed, and the back button of their list.
    /// </summary>
    /// <returns>Whether the data is so old that the caller has to convert the part's other buttons as well.</returns>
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

/// <summary>
/// The list of types in a menu part. When the player chooses a type that has subtypes, the list shows these subtypes next,
/// unless <see cref="TypeListSettings.mergeSubTypes"/> is true.
/// </summary>
public sealed class TypeMenuBox(TypedMenuPart part) : ListMenuBox<int>(part)
{
    /// <summary>The index of the last selected entry in each list of types, by the parent type of that list.</summary>
    private readonly Dictionary<int, int> lastSelections = [];

    /// <summary>The type whose subtypes are listed; −1 for the top-level types.</summary>
    private int parentType = TypedMenuPart.NoType;

    /// <summary>The chosen type. Used only if the types aren't shown in a box or as tabs.</summary>
    private int shownType = TypedMenuPart.NoType;

    public TypeListSettings Settings { get; private set; } = new();

    public override MenuBoxDisplay ToNext => Settings.display;

    /// <summary>
    /// Whether the list shows one level of types at a time: those directly below the same parent type. A type is
    /// then also listed if only its subtypes have entries.
    /// </summary>
    private bool HasLevels => Settings.typeDisplay == MenuTypeDisplay.GUIBox || Settings.mergeSubTypes;

    /// <summary>
    /// Returns whether the list for a type also contains the entries of its subtypes. False if
    /// the player can choose these subtypes separately.
    /// </summary>
    internal bool Merges(int type) => Settings.mergeSubTypes && (type < 0 || type != parentType);

    private int StartParent => Settings.setStartParentType ? Settings.startParentTypeID : TypedMenuPart.NoType;

    internal void Begin(TypeListSettings settings)
    {
        Settings = settings;
        // If the player closed the menu while it showed subtypes, the menu opens with the first list again.
        parentType = StartParent;
        IsFilled = false;
    }

    internal void ForgetLevels() => lastSelections.Clear();

    #region The types

    /// <summary>
    /// Returns the indexes of the types that the list shows now. The button for all types counts as <see cref="TypedMenuPart.AllTypes"/>.
    /// </summary>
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
            // Keeps only the subtypes of the parent type. Also keeps the parent type itself if it has
            // entries that belong to none of its subtypes.
            types.RemoveAll(type => type == parentType ? !part.HasType(false, type) : TypeOf(type)?.ParentType != parentType);
        Settings.typeSorter.Sort(types, part.TypeData);
        if (Settings is { allTypes: true, addAllTypeChoice: true } && parentType == StartParent)
            types.Insert(Settings.allTypeChoiceFirst ? 0 : types.Count, TypedMenuPart.AllTypes);
        if (!types.Contains(shownType))
            shownType = types.Count > 0 ? types[0] : TypedMenuPart.NoType;
        return types;
    }

    private BaseTreeType? TypeOf(int id) => id < 0 ? null : Tarv.Get(part.TypeData, id) as BaseTreeType;

    /// <summary>Returns the types whose entries are to be listed. A single −1 stands for all types.</summary>
    internal IEnumerable<int> GetChosen()
    {
        if (Settings.typeDisplay is MenuTypeDisplay.GUIBox or MenuTypeDisplay.Tabs && HasSelection)
            return Only(Selected);
        var types = GetTypes();
        return Settings.typeDisplay != MenuTypeDisplay.Merged ? Only(shownType) : Settings.allTypes ? [NoLimit] : types;
    }

    private static int[] Only(int type) => type switch { TypedMenuPart.AllTypes => [NoLimit], TypedMenuPart.NoType => [], _ => [type] };

    private const int NoLimit = -1;

    /// <summary>The name of the chosen type, which replaces "%n" in the title of the list of entries; empty if no single type is chosen.</summary>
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

    protected override int FirstSelection => lastSelections.GetValueOrDefault(parentType);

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

    /// <summary>Returns a button for each type. These buttons serve as the tabs of the list of entries.</summary>
    internal ChoiceContent[] BuildTabs()
    {
        Build();
        IsFilled = true;
        return Choices;
    }

    #endregion

    #region Choosing

    /// <summary>
    /// Remembers which entry is selected in the current list of types, to select it again when the player returns to this list.
    /// </summary>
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
        part.UpdateTypes();
    }

    /// <summary>Selects the next or previous type in the box with the types. Called when the player presses the key for this.</summary>
    internal void Step(int change)
    {
        if (Box?.Content is { } content && Entries.Count > 0)
            content.Selection = ValueHelper.Wrap(Selection + change, Entries.Count);
    }

    /// <summary>
    /// Chooses the next or previous type if the types have no box of their own. Called when the player presses the key for this.
    /// </summary>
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

/// <summary>The box with the entries of the chosen type.</summary>
public abstract class TypedListMenuBox<T>(TypedMenuPart part) : ListMenuBox<T>(part)
{
    /// <summary>Adds the entries of a type to <paramref name="found"/>.</summary>
    /// <param name="typeID">The type; −1 for all types.</param>
    protected abstract void Gather(int typeID, List<T> found);

    /// <summary>The types whose entries are listed, in this order.</summary>
    protected virtual IEnumerable<int> Chosen => part.Types.GetChosen();

    protected override string TitleName => part.Types.ChosenName;

    /// <summary>
    /// The types whose entries were listed last. An update keeps the selected entry only while <see cref="Subject"/> returns the
    /// same array, so the array is replaced only if the types have changed.
    /// </summary>
    private int[] listed = [];

    protected override object? Subject => listed;

    protected override void Gather(List<T> found)
    {
        if (part.Types.Settings.typeDisplay == MenuTypeDisplay.Tabs)
            // The tabs must be created before the entries are gathered, since the selected tab decides which entries are listed.
            tabs = part.Types.BuildTabs();
        var chosen = Chosen.ToArray();
        // An update keeps the selected entry only while Subject returns the same object, which is "listed". So "listed" is
        // replaced only when the list switches to other types.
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

/// <summary>How a menu part lists its types, for example types of items.</summary>
public class TypeListSettings
{
    /// <summary>Whether to list all types. Otherwise only those in <see cref="availableTypeID"/> are listed.</summary>
    public bool allTypes = true;

    /// <summary>
    /// Whether to list only top-level types, each with everything that belongs to its subtypes.
    /// Otherwise subtypes can be chosen separately.
    /// </summary>
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();

    /// <summary>Whether to list the subtypes of <see cref="startParentTypeID"/> instead of the top-level types.</summary>
    public bool setStartParentType;

    /// <summary>The type whose subtypes are listed; used only if <see cref="setStartParentType"/> is true.</summary>
    public int startParentTypeID;

    /// <summary>
    /// Whether the list of types has one more entry, which stands for all types; used only if <see cref="allTypes"/> is true.
    /// </summary>
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;

    /// <summary>The types that are listed; used only if <see cref="allTypes"/> is false.</summary>
    public int[] availableTypeID = [];

    /// <summary>Whether keys switch the menu to the next or the previous type, even if the types have no box of their own.</summary>
    public bool useTypeKeys;
    public int nextTypeKey;
    public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;

    /// <summary>Whether empty types are listed as inactive. Otherwise they are hidden.</summary>
    public bool showEmptyTypes;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the
    /// types, and the second lists their entries.
    /// </summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    public int guiBoxID;

    /// <summary>The button for going back in the list of types; used only if the types have their own box.</summary>
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    public string[] typeTitle = [];

    /// <summary>Whether the list uses <see cref="newTypeContentLayout"/> for types with new entries.</summary>
    public bool useNewTypeContentLayout;

    /// <summary>The layout of the buttons for the types, and of the back button.</summary>
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();
}
