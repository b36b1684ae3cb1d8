using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>The abilities of the screen's user.</summary>
public class AbilityMenuPart : UseMenuPart
{
    /// <summary><see cref="UseListSettings"/> explains what all lists share whose things can be used.</summary>
    public bool closeAfter;

    /// <summary>Not to the screen or event that opened this one.</summary>
    public bool closeAfterNoReturn;
    public bool closeAfterAll;

    /// <summary>Abilities are used on the screen's user, without a choice of target.</summary>
    public bool useScreenCom;
    public bool animateUse = true;

    /// <summary>What accepting an ability does.</summary>
    public SubMenuAction defaultAction;
    public AssignShortcutMenu? shortcutMenu;

    /// <summary>How types are listed: <see cref="TypeListSettings"/> explains this and what follows, down to the headers.</summary>
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.AbilityType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;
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

    /// <summary>Of the list of abilities.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showAbilityPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int abilityPortraitTypeID;
    public ContentSorter contentSorter = new();

    // Which abilities are listed.
    public bool addAttacks;

    /// <summary>What the user answers attacks with.</summary>
    public bool addCounter;

    /// <summary>The ability of the user's class.</summary>
    public bool addClass;
    public bool addActive = true;
    public bool addPassive = true;

    /// <summary>Abilities that equipment or status effects lend: with the others, left out, or alone.</summary>
    public IncludeCheckType addTemporary;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>"%n" stands for the type's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool enableDrag;

    /// <summary>Picked up by <see cref="clickCount"/> clicks, dropped by another.</summary>
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool dragInactive;

    /// <summary>Abilities that are marked as new look different.</summary>
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();

    /// <summary>Input keys change at which of its levels the selected ability is used.</summary>
    public bool allowLvlChange;
    [TarvEditorInfo(TarvDataType.InputKey)] public int increaseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int decreaseKey;

    /// <summary>Behind the highest level comes the first.</summary>
    public bool loopLevels;
    public bool useSubMenu;
    public SubMenu? subMenu;

    /// <summary>Only on abilities that can level up.</summary>
    public bool displayLevelPoints;
    public HUDLevelPoints[] levelPointsElement = [];

    private readonly AbilityBox abilities;

    public AbilityMenuPart() => abilities = new(this);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
            backButton.DataUpgrade(data, "addBack", "backFirst");
        enableClick = data.Get("enableDoubleClick", enableClick);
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

    /// <summary>The keys of the list come before those of the types.</summary>
    public override bool Tick(GUIBox origin) => origin == abilities.Box && abilities.Tick() || base.Tick(origin);

    private sealed class AbilityBox(AbilityMenuPart part) : UseListBox(part)
    {
        protected override int PortraitTypeID => part.showAbilityPortraits ? part.abilityPortraitTypeID : -1;

        protected override void Gather(int typeID, List<IShortcut> found)
        {
            foreach (var ability in part.Held!.GetByType(
                part.mergeSubTypes, typeID, part.addAttacks, part.addCounter, part.addClass, part.addActive, part.addPassive, part.addTemporary))
                if (!ability.Setting.hidden)
                    found.Add(ability);
        }

        /// <summary>Where accepting calls the sub menu, the default action makes no button active.</summary>
        protected override ChoiceContent? GetButton(IShortcut entry)
        {
            var choice = base.GetButton(entry);
            if (Keys.IsAccept)
                choice?.Active = Keys.OpensFor(entry);
            return choice;
        }

        public override bool Tick() => ChangeLevel() || base.Tick();

        /// <summary>At which level the selected ability is used.</summary>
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
