using System.Collections.Generic;
using Halden;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists the abilities of the combatant for whom the menu screen is open.</summary>
[TarvEditorHelp("Ability")]
public class AbilityMenuPart : UseMenuPart
{
    // Don't rename or remove these fields. The base classes copy most of them to the fields with the same names in
    // UseListSettings and TypeListSettings.

    /// <summary>Whether the menu screen closes after the player has done something with an ability, for example used it.</summary>
    public bool closeAfter;

    /// <summary>
    /// Whether the previous menu screen stays closed when this one closes automatically. Otherwise the player returns to it.
    /// </summary>
    public bool closeAfterNoReturn;

    /// <summary>
    /// Whether all other open menu screens also close when this screen closes automatically; used only
    /// if <see cref="closeAfterNoReturn"/> is true.
    /// </summary>
    public bool closeAfterAll;

    /// <summary>Whether abilities are used on the combatant for whom the menu is open, without asking for a target.</summary>
    public bool useScreenCom;
    public bool animateUse = true;

    /// <summary>What happens when the player chooses an ability: it is used, assigned to a shortcut, or something else.</summary>
    public SubMenuAction defaultAction;
    public AssignShortcutMenu? shortcutMenu;

    /// <summary>Whether to list all types. Otherwise only those in <see cref="availableTypeID"/> are listed.</summary>
    public bool allTypes = true;

    /// <summary>
    /// Whether to list only top-level types, each with the abilities of all its subtypes. Otherwise subtypes can be chosen separately.
    /// </summary>
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();

    /// <summary>Whether to list the subtypes of <see cref="startParentTypeID"/> instead of the top-level types.</summary>
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int startParentTypeID;

    /// <summary>
    /// Whether the list of types has one more entry, which shows the abilities of all types; used only if <see cref="allTypes"/> is true.
    /// </summary>
    public bool addAllTypeChoice;

    /// <summary>Whether the entry for all types comes first instead of last; used only if <see cref="addAllTypeChoice"/> is true.</summary>
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.AbilityType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;

    /// <summary>
    /// How the player chooses a type: in a GUI box, with tabs, or only with keys. "Merged" shows all types in one list instead.
    /// </summary>
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;

    /// <summary>Whether types without any abilities are listed as inactive. Otherwise they are hidden.</summary>
    public bool showEmptyTypes;
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();

    /// <summary>The GUI box with the list of abilities.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showAbilityPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int abilityPortraitTypeID;
    public ContentSorter contentSorter = new();

    // The fields from addAttacks to addTemporary decide which abilities are listed.
    public bool addAttacks;

    /// <summary>Whether to list the ability with which the combatant counters attacks.</summary>
    public bool addCounter;

    /// <summary>Whether to list the ability that the combatant's class provides.</summary>
    public bool addClass;
    public bool addActive = true;
    public bool addPassive = true;

    /// <summary>Whether to list temporary abilities. "Only" leaves out all others.</summary>
    public IncludeCheckType addTemporary;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>The title of the list of abilities, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether the player can drag entries onto a combatant or into another list.</summary>
    public bool enableDrag;

    /// <summary>Whether the player can pick up an entry with <see cref="clickCount"/> clicks, and put it down with another click.</summary>
    [OldName("enableDoubleClick")] public bool enableClick;
    public int clickCount = 2;

    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;
    public bool dragInactive;

    /// <summary>Whether the list uses <see cref="newContentLayout"/> for abilities that are marked as new.</summary>
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();

    /// <summary>Whether input keys change the level at which the selected ability is used.</summary>
    public bool allowLvlChange;
    [TarvEditorInfo(TarvDataType.InputKey)] public int increaseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int decreaseKey;

    /// <summary>
    /// Whether the choice of the level wraps around: <see cref="increaseKey"/> leads from the highest level to the first, and
    /// <see cref="decreaseKey"/> leads back. Used only if <see cref="allowLvlChange"/> is true.
    /// </summary>
    public bool loopLevels;
    public bool useSubMenu;
    public SubMenu? subMenu;

    /// <summary>Whether buttons also show how far an ability is from its next level.</summary>
    public bool displayLevelPoints;
    public HUDLevelPoints[] levelPointsElement = [];

    private readonly AbilityBox abilities;

    public AbilityMenuPart() => abilities = new(this);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
            backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    protected override IEnumerable<MenuBox> Lists => [abilities];

    private protected override UseListBox List => abilities;

    private CombatantAbilities? Held => Screen?.Combatant?.Abilities;

    protected internal override TarvDataType TypeData => TarvDataType.AbilityType;

    protected internal override List<int> GetTypes(int parentType) =>
        Held?.GetTypes(parentType, addAttacks, addCounter, addClass, addActive, addPassive, addTemporary) ?? [];

    protected internal override bool HasType(bool checkParent, int typeID) => HasType(checkParent, typeID, false);

    protected internal override bool HasNew(int typeID) => HasType(mergeSubTypes || typeDisplay == MenuTypeDisplay.GUIBox, typeID, true);

    protected internal override bool HasAny => HasType(checkParent: false, AllTypes, checkNewContent: false);

    private bool HasType(bool checkParent, int typeID, bool checkNewContent) =>
        Held?.HasType(checkParent, typeID, addAttacks, addCounter, addClass, addActive, addPassive, addTemporary, checkNewContent) == true;

    protected override bool HearsUser => true;

    protected override void CheckDataChanged()
    {
        if (Held is { DataChanged: true })
            Refresh();
    }

    /// <summary>Lets the ability list use a pressed key first. Only keys that the list doesn't use can switch to another type.</summary>
    public override bool Tick(GUIBox origin) => origin == abilities.Box && abilities.Tick() || base.Tick(origin);

    private sealed class AbilityBox(AbilityMenuPart part) : UseListBox(part)
    {
        protected override int PortraitTypeID => part.showAbilityPortraits ? part.abilityPortraitTypeID : -1;

        protected override void Gather(int typeID, List<IShortcut> found)
        {
            foreach (var ability in part.Held!.GetByType(
                part.Types.Merges(typeID), typeID, part.addAttacks, part.addCounter, part.addClass, part.addActive, part.addPassive, part.addTemporary))
                if (!ability.Setting.hidden)
                    found.Add(ability);
        }

        /// <summary>
        /// Returns the button for an ability. If the accept key opens the submenu, the button is active only if the submenu can open.
        /// </summary>
        protected override ChoiceContent? GetButton(IShortcut entry)
        {
            var choice = base.GetButton(entry);
            if (Keys.IsAccept)
                choice?.Active = Keys.OpensFor(entry);
            return choice;
        }

        public override bool Tick() => ChangeLevel() || base.Tick();

        /// <summary>
        /// Raises or lowers the level at which the selected ability will be used, if one of the keys for that is
        /// pressed. Returns whether the level has changed.
        /// </summary>
        private bool ChangeLevel()
        {
            var change = !part.allowLvlChange ? 0 : Tarv.InputKeys.IsPressed(part.increaseKey) ? 1 : Tarv.InputKeys.IsPressed(part.decreaseKey) ? -1 : 0;
            if (change == 0 || Selected is not AbilityShortcut ability || !ability.ChangeUseLevel(change, part.loopLevels))
                return false;
            Box!.Audio.PlayAbilityLevel();
            part.Update(this);
            return true;
        }

        public override void Viewed()
        {
            if (UnmarkAll(MarkNewContent.Ability))
                part.Held!.DataChanged = true;
        }

        public override void SelectionSeen()
        {
            if (!UnmarkSelected(MarkNewContent.Ability))
                return;
            part.Held!.DataChanged = true;
            part.Refresh();
        }
    }
}
