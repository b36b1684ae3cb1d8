using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Menu.Parts;

/// <summary>
/// Base class of menu parts whose entries are grouped by type, for example items by item type. Ability trees count as the types of their
/// abilities.
/// </summary>
public abstract class TypedMenuPart : BoxMenuPart, ITabChoice
{
    /// <summary>Whether to list all types. Otherwise only those in <see cref="availableTypeID"/> are listed.</summary>
    public bool allTypes = true;
    public TypeSorter typeSorter = new();

    /// <summary>Whether to list the subtypes of <see cref="startParentTypeID"/> instead of the top-level types.</summary>
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(TypeData))] public int startParentTypeID;

    /// <summary>
    /// Whether the list of types has one more entry, which shows the entries of all types; used only if <see cref="allTypes"/> is true.
    /// </summary>
    public bool addAllTypeChoice;

    /// <summary>Whether the entry for all types comes first instead of last; used only if <see cref="addAllTypeChoice"/> is true.</summary>
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;

    /// <summary>The types that are listed; used only if <see cref="allTypes"/> is false.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(TypeData), noAutoAdd = true)] public int[] availableTypeID = [];

    /// <summary>Whether keys switch the menu to the next or the previous type, even if the types have no box of their own.</summary>
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;

    /// <summary>
    /// How the player chooses a type: in a GUI box, with tabs, or only with keys. For <see cref="MenuTypeDisplay.Merged"/>, there
    /// is no choice, and one list shows the entries of all types.
    /// </summary>
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;

    /// <summary>Whether types without entries are listed as inactive. Otherwise they are hidden.</summary>
    public bool showEmptyTypes;

    /// <summary>The button for going back in the list of types; used only if the types have their own box.</summary>
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];

    /// <summary>Whether the list uses <see cref="newTypeContentLayout"/> for types with new entries.</summary>
    public bool useNewTypeContentLayout;

    /// <summary>The layout of the buttons for the types, and of the back button.</summary>
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();

    /// <summary>Used in place of a type's index. Stands for all types.</summary>
    protected internal const int AllTypes = -2;

    /// <summary>Used in place of a type's index. Stands for no type, for example while the back button is selected.</summary>
    protected internal const int NoType = -1;

    protected TypedMenuPart() => Types = new(this);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("showTypeBox", out bool showTypeBox))
            typeDisplay = showTypeBox ? MenuTypeDisplay.GUIBox
                : data.Get("mergeTypes", false) ? MenuTypeDisplay.Merged
                : data.Get("typeTabs", false) ? MenuTypeDisplay.Tabs : MenuTypeDisplay.None;
        typeBackButton.DataUpgrade(data, "addBackType", "backFirstType");
        if (data.Contains<bool>("addBackType"))
            ReadOlderButtons(data);
    }

    /// <summary>Reads the part's other buttons from the data of older versions, where two flags stand for each button.</summary>
    protected virtual void ReadOlderButtons(DataObject data) { }

    /// <summary>The GUI box with the list of types.</summary>
    protected internal abstract int TypeBoxID { get; }

    /// <summary>How the list of types and the first list of entries are shown, for example both at the same time.</summary>
    protected internal abstract MenuBoxDisplay TypesToNext { get; }

    /// <summary>Whether the list for a type also contains the entries of its subtypes, so that these can't be chosen separately.</summary>
    protected internal virtual bool MergesSubTypes => false;

    /// <summary>The list of types, which also remembers the chosen type. It exists even if no box shows it.</summary>
    protected internal TypeMenuBox Types { get; }

    /// <summary>The boxes that follow the one with the types. The first of them lists the entries of the chosen type.</summary>
    protected abstract IEnumerable<MenuBox> Lists { get; }

    protected override IEnumerable<MenuBox> Boxes => typeDisplay == MenuTypeDisplay.GUIBox ? Lists.Prepend(Types) : Lists;

    #region Types and their content

    /// <summary>Which of the project's data lists contains the types, for example the list of item types.</summary>
    public abstract TarvDataType TypeData { get; }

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
    /// Called when the player has seen a type in the list, or selected it. An override can remove the type's own mark for new content,
    /// and return whether it had one.
    /// </summary>
    protected internal virtual bool UnmarkType(int type, UnmarkNewContentType occasion) => false;

    /// <summary>Whether there are entries of any type, so that the button for all types can be used.</summary>
    protected internal abstract bool HasAny { get; }

    /// <summary>
    /// Whether <see cref="ResetSelection"/> also resets the selection in the lists of subtypes. Otherwise each of
    /// these lists remembers its selected entry.
    /// </summary>
    protected virtual bool ForgetsLevels => false;

    #endregion

    public override void Show(MenuScreen screen)
    {
        Types.Begin();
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
        var change = !useTypeKeys ? 0 : Tarv.InputKeys.IsPressed(nextTypeKey) ? 1 : Tarv.InputKeys.IsPressed(prevTypeKey) ? -1 : 0;
        if (change == 0)
            return false;
        origin.Audio.Play(typeKeysAudioType);
        var isInList = Of(origin) == Lists.First();
        if (typeDisplay == MenuTypeDisplay.GUIBox)
            Types.Step(change);
        else if (isInList)
            Types.StepHidden(change);
        if (isInList)
            Update(Lists.First());
        return true;
    }
}

/// <summary>
/// Base class of the typed menu parts that begin with the list of types, and can list the entries of subtypes together with those of their
/// parent type.
/// </summary>
public abstract class MergingMenuPart : TypedMenuPart
{
    /// <summary>
    /// Whether to list only top-level types, each with the entries of all its subtypes. Otherwise subtypes can be chosen separately.
    /// </summary>
    public bool mergeSubTypes;

    /// <summary>The GUI box with the list of types.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    protected internal sealed override bool MergesSubTypes => mergeSubTypes;

    protected internal sealed override int TypeBoxID => guiBoxID;
}

/// <summary>
/// The list of types in a menu part. When the player chooses a type that has subtypes, the list shows these subtypes next,
/// unless <see cref="TypedMenuPart.MergesSubTypes"/> is true.
/// </summary>
public sealed class TypeMenuBox(TypedMenuPart part) : ListMenuBox<int>(part)
{
    /// <summary>The index of the last selected entry in each list of types, by the parent type of that list.</summary>
    private readonly Dictionary<int, int> lastSelections = [];

    /// <summary>The type whose subtypes are listed; −1 for the top-level types.</summary>
    private int parentType = TypedMenuPart.NoType;

    /// <summary>The chosen type. Used only if the types aren't shown in a box or as tabs.</summary>
    private int shownType = TypedMenuPart.NoType;

    public override MenuBoxDisplay ToNext => part.TypesToNext;

    /// <summary>
    /// Whether the list shows one level of types at a time: those directly below the same parent type. A type is
    /// then also listed if only its subtypes have entries.
    /// </summary>
    private bool HasLevels => part.typeDisplay == MenuTypeDisplay.GUIBox || part.MergesSubTypes;

    /// <summary>
    /// Returns whether the list for a type also contains the entries of its subtypes. False if
    /// the player can choose these subtypes separately.
    /// </summary>
    internal bool Merges(int type) => part.MergesSubTypes && (type < 0 || type != parentType);

    private int StartParent => part.setStartParentType ? part.startParentTypeID : TypedMenuPart.NoType;

    internal void Begin()
    {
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
        List<int> types = part switch
        {
            { allTypes: true, showEmptyTypes: true } => [.. Enumerable.Range(0, Tarv.Count(part.TypeData))],
            { allTypes: true } => part.GetTypes(HasLevels ? parentType : TypedMenuPart.AllTypes),
            { showEmptyTypes: true } => [.. part.availableTypeID],
            _ => [.. part.availableTypeID.Where(type => part.HasType(HasLevels, type))],
        };
        if (HasLevels)
            // Keeps only the subtypes of the parent type. Also keeps the parent type itself if it has
            // entries that belong to none of its subtypes.
            types.RemoveAll(type => type == parentType ? !part.HasType(false, type) : TypeOf(type)?.ParentType != parentType);
        part.typeSorter.Sort(types, part.TypeData);
        if (part is { allTypes: true, addAllTypeChoice: true } && parentType == StartParent)
            types.Insert(part.allTypeChoiceFirst ? 0 : types.Count, TypedMenuPart.AllTypes);
        if (!types.Contains(shownType))
            shownType = types.Count > 0 ? types[0] : TypedMenuPart.NoType;
        return types;
    }

    private BaseTreeType? TypeOf(int id) => id < 0 ? null : Tarv.Get(part.TypeData, id) as BaseTreeType;

    /// <summary>Returns the types whose entries are to be listed. A single −1 stands for all types.</summary>
    internal IEnumerable<int> GetChosen()
    {
        if (part.typeDisplay is MenuTypeDisplay.GUIBox or MenuTypeDisplay.Tabs && HasSelection)
            return Only(Selected);
        var types = GetTypes();
        return part.typeDisplay != MenuTypeDisplay.Merged ? Only(shownType) : part.allTypes ? [NoLimit] : types;
    }

    private static int[] Only(int type) => type switch { TypedMenuPart.AllTypes => [NoLimit], TypedMenuPart.NoType => [], _ => [type] };

    private const int NoLimit = -1;

    /// <summary>The name of the chosen type, which replaces "%n" in the title of the list of entries; empty if no single type is chosen.</summary>
    internal string ChosenName => part.typeDisplay switch
    {
        MenuTypeDisplay.GUIBox or MenuTypeDisplay.Tabs => HasSelection && Selected != TypedMenuPart.NoType ? SelectedText : "",
        MenuTypeDisplay.None when shownType == TypedMenuPart.AllTypes => part.allTypeButton?.button.Spoken()?.name ?? "",
        MenuTypeDisplay.None => TypeOf(shownType)?.GetName() ?? "",
        _ => "",
    };

    #endregion

    #region The buttons

    protected override ListLook Look => new(part.TypeBoxID, part.useTypeTitle ? part.typeTitle : null, part.typeHeaderTexts.GetContent(),
        part.typeDisplay == MenuTypeDisplay.GUIBox ? part.typeBackButton : null, part.typeContentLayout);

    protected override object? Subject => parentType;

    protected override int FirstSelection => lastSelections.GetValueOrDefault(parentType);

    protected override void Gather(List<int> found) => found.AddRange(GetTypes());

    protected override ChoiceContent? GetButton(int type)
    {
        var isAll = type == TypedMenuPart.AllTypes;
        var isNew = part.useNewTypeContentLayout && (isAll ? part.HasNew(GetTypes()) : part.HasNew(type));
        var layout = isNew ? part.newTypeContentLayout : part.typeContentLayout;
        var choice = isAll ? layout.GetChoiceContent(part.allTypeButton ?? new()) : layout.GetChoiceContent(TypeOf(type));
        if (choice != null && part.showEmptyTypes)
            choice.Active = isAll ? part.HasAny : part.HasType(HasLevels && type != parentType, type);
        return choice;
    }

    protected override int BackEntry => TypedMenuPart.NoType;

    protected override IContentSimple? GetContent(int type) => TypeOf(type);

    private protected override bool Unmark(int type, UnmarkNewContentType occasion) => part.UnmarkType(type, occasion);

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
        if (!part.MergesSubTypes && type != parentType && TypeOf(type)?.HasSubTypes() == true)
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
        else if (part.typeDisplay == MenuTypeDisplay.Tabs)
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
        if (part.typeDisplay == MenuTypeDisplay.Tabs)
            // The tabs must be created before the entries are gathered, since the selected tab decides which entries are listed.
            tabs = part.Types.BuildTabs();
        var chosen = Chosen.ToArray();
        // An update keeps the selected entry only while Subject returns the same object, which is "listed". So "listed" is
        // replaced only when the list switches to other types.
        if (part.typeDisplay != MenuTypeDisplay.Merged && !chosen.SequenceEqual(listed))
            listed = chosen;
        foreach (var type in chosen)
            Gather(type, found);
    }

    private ChoiceContent[] tabs = [];

    protected override void Complete(DialogueContent content)
    {
        if (part.typeDisplay == MenuTypeDisplay.Tabs)
            content.SetTabs(tabs, part.Types.Selection);
    }
}
