using System;

namespace TarvFramework.Menu.Parts;

/// <summary>
/// What parts share that list things by their types: the types with their parents and sub-types, in a box or as tabs,
/// and next to them the things of the chosen type. The settings stand in each part itself, since their order is stored
/// data.
/// </summary>
public abstract class TypedMenuPart : BoxMenuPart, ITabChoice
{
    /// <summary>The type that stands for all.</summary>
    protected const int AllTypes = -2;

    /// <summary>No type; also the back button's.</summary>
    protected const int NoType = -1;

    /// <summary>
    /// The part's own settings of its type list. All parts name them alike in their data, from which this reads them: take
    /// it once for each opening.
    /// </summary>
    protected virtual TypeListSettings GetTypeSettings()
    {
        var settings = new TypeListSettings();
        settings.SetData(GetData());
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

    public override void ResetSelection() => throw new NotImplementedException();

    public override bool ShowFirstDescription() => throw new NotImplementedException();

    public virtual void TabChanged(int index, GUIBox box) => throw new NotImplementedException();
}

/// <summary>How a part lists its types.</summary>
public class TypeListSettings : BaseData
{
    public bool allTypes = true;

    /// <summary>A type also shows what its sub-types hold, and these are not listed.</summary>
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;

    /// <summary>Whose sub-types are the list's top.</summary>
    public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;

    /// <summary>Without <see cref="allTypes"/>.</summary>
    public int[] availableTypeID = [];
    public bool useTypeKeys;
    public int nextTypeKey;
    public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;
    public bool showEmptyTypes;
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    public int guiBoxID;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();
}
