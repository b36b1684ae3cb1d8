using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What the battle menu shows.</summary>
public enum BattleMenuMode
{
    None = 0, List = 1, AbilityType = 2, Ability = 3, ItemType = 4, Item = 5, Target = 6, EquipmentPart = 7, Equipment = 8,
    Command = 9, ChangeMember = 10, AIType = 11, AIBehaviourSlot = 12, AIBehaviour = 13, AIRulesetSlot = 14, AIRuleset = 15,
    GridMove = 16, GridOrientation = 17, GridExamine = 18,
}

/// <summary>
/// The battle menu of a combatant whom the player controls, including the choice of targets. It can be open without a box,
/// for example while the player aims at a point in the scene.
/// </summary>
public partial class ActiveBattleMenu(Combatant owner, int menuID) : IChoice, IDragOrigin
{
    /// <summary>
    /// A special value of <see cref="currentSelection"/>, which is otherwise an index. It makes the menu go back
    /// to the previous list as soon as the box has closed.
    /// </summary>
    private const int ToListBefore = -1;

    /// <summary>
    /// A special value of <see cref="currentSelection"/>, which is otherwise an index. It makes
    /// the menu close as soon as its box has closed.
    /// </summary>
    private const int ToClosing = -2;

    /// <summary>
    /// A special value of <see cref="currentSelection"/>. It means that the owner's choice of an
    /// action is cancelled as soon as the box has closed.
    /// </summary>
    private const int ToEnd = -3;

    /// <summary>The earlier lists to which the player can go back, with the previous one on top.</summary>
    private readonly Stack<(List<BMItem>? Items, int Selection, int ParentType, BattleMenuMode Mode)> before = new();

    // The index of the entry that was last selected in each list. When the list opens again, the same entry is selected. Lists of ability
    // types and item types have an index for each parent type, since each parent type opens another list.
    private readonly Dictionary<BattleMenuMode, int> rememberedSelection = [];
    private readonly Dictionary<int, int> abilityTypeSelection = [], itemTypeSelection = [];

    private readonly SpeedChange speed = new();
    private List<BMItem>? items;

    /// <summary>The index of the selected entry, or a special value such as <see cref="ToListBefore"/>.</summary>
    private int currentSelection;

    private BMItem? Current => EntryAt(currentSelection);

    /// <summary>When the menu last checked which entries can be used.</summary>
    private float lastUpdate;
    private GUIBox? descBox;
    private WorldObject? userCursor;

    public int MenuID => menuID;

    public BattleMenu Settings { get; } = Tarv.BattleMenus.Get(menuID);

    public TargetHighlight TargetHighlight { get; } = new(owner);

    public GUIBox? Box { get; private set; }

    /// <summary>
    /// The GUI box in which the player has clicked on the ability or item whose target is being chosen; null for the battle menu itself.
    /// </summary>
    public GUIBox? TargetOriginBox { get; set; }

    public BattleMenuMode Mode { get; private set; }

    public bool Controlable => Box is { Controlable: true };

    /// <summary>
    /// The group member who gives this combatant a command; null if nobody does. That member's menu comes back when this one closes.
    /// </summary>
    public Combatant? CommandedBy { get; set; }

    /// <summary>The type of abilities or items whose subtypes the menu lists at the moment; −1 if it lists no subtypes.</summary>
    public int CurrentParentType { get; set; } = -1;

    public bool RememberSelection => Settings.rememberSelection;

    private static BattleGridSettings Grid => Tarv.BattleSystem.gridSettings;

    private static CursorSettings Cursor => Tarv.Control.Cursor;

    /// <summary>Whether the player can leave the menu from its first list.</summary>
    private bool CanLeave => Tarv.Battle.IsMenuBackAllowed || CommandedBy != null;

    private static bool IsGridMode(BattleMenuMode mode) =>
        mode is BattleMenuMode.GridMove or BattleMenuMode.GridOrientation or BattleMenuMode.GridExamine;

    #region Opening and closing

    /// <summary>
    /// Whether the menu is open. Setting this opens or closes the menu. A menu that was opened in
    /// this way doesn't show a list of actions yet.
    /// </summary>
    public bool IsOpen
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                Opened();
            else
                HasClosed();
        }
    }

    private void Opened()
    {
        Settings.userHighlight.Highlight(owner.SpawnedObject, ref userCursor);
        owner.Actions.IsChoosing = true;
        // The player is choosing now, so there is no need to wait for an AI's decision.
        owner.AI.DecisionTime = 0;
        Tarv.Battle.DoBattleMenuBlock(1);
        if (FreezesTime)
            Tarv.Game.FreezeTime(true);
        else if (Settings.setTimeScale)
            speed.Begin(Settings.setTarvScale, Settings.timeScale);
        Tarv.Battle.AddMenuUser(owner);
        MenuAudioClips.Play(Settings.openClip, Settings.openVolume);
    }

    /// <summary>Opens the menu and puts it in front. If another combatant's menu is open, that menu has to wait.</summary>
    private void Take()
    {
        IsOpen = true;
        // The player can aim with a key while the menu is closing. The menu still counts as open then,
        // but its owner no longer counts as choosing.
        owner.Actions.IsChoosing = true;
        Tarv.Battle.TakeMenu(owner);
    }

    private void HasClosed()
    {
        Settings.userHighlight.StopHighlight(owner.SpawnedObject, ref userCursor);
        Tarv.Battle.DoBattleMenuBlock(-1);
        if (FreezesTime)
            Tarv.Game.FreezeTime(false);
        speed.End();
        // The box takes a moment to close, and would then call Closed. By that time, the player may already be making the next
        // choice, and the call would end it. DropBox prevents the call.
        if (Box != null)
            DropBox();
        CloseDescription();
        // Clear has to run first. RemoveMenuUser can open the next combatant's menu, and Clear would
        // then remove the highlights of that new menu.
        Clear();
        Tarv.Battle.RemoveMenuUser(owner);
        MenuAudioClips.Play(Settings.closeClip, Settings.closeVolume);
    }

    private bool FreezesTime => Settings is { setTimeScale: true, setTarvScale: false, timeScale: 0 };

    public void Close()
    {
        if (GUIBox.IsActive(Box))
        {
            // Clears the selection first. When the box has closed, the menu would carry out an entry that is still selected.
            Clear();
            CloseBox();
            return;
        }
        if (!IsOpen)
            Clear();
        Leave(ToClosing);
    }

    private void CloseBox()
    {
        Box?.InitOut();
        CloseDescription();
    }

    /// <summary>Closes the menu's boxes without ending the menu.</summary>
    public void CloseSilent()
    {
        if (!GUIBox.IsActive(Box))
            return;
        DropBox();
        CloseDescription();
    }

    /// <summary>Closes the box, but keeps it from calling <see cref="Closed"/>.</summary>
    private void DropBox()
    {
        Box?.Content?.ControlInterface = null;
        Box?.InitOut();
        Box = null;
    }

    /// <summary>
    /// Lets the player give a command to another group member, whose menu replaces the owner's. The owner still
    /// counts as choosing, so that the battle waits.
    /// </summary>
    public void Command(Combatant member)
    {
        if (member.BattleMenu is not { } menu)
            return;
        Reset(call: false);
        Tarv.Battle.LendMenu(owner, member);
        menu.CommandedBy = owner;
        menu.Show(reset: true);
    }

    public void Reset(bool call)
    {
        if (call)
        {
            TargetHighlight.Clear();
            Show(reset: false);
            return;
        }
        CloseSilent();
        CloseDescription();
        Clear();
    }

    public void Clear()
    {
        StopAiming();
        SetMode(BattleMenuMode.None);
        TargetHighlight.Clear();
        currentSelection = ToClosing;
        items = null;
        before.Clear();
        TargetOriginBox = null;
        Grid.CloseSelections(owner);
    }

    private void SetMode(BattleMenuMode mode)
    {
        if (mode == Mode)
            return;
        if (Mode == BattleMenuMode.Target)
            Tarv.Battle.IsTargetSelectionActive = false;
        Mode = mode;
        if (mode == BattleMenuMode.Target)
        {
            Tarv.Battle.IsTargetSelectionActive = true;
            Cursor.RemoveAttackRange(owner);
            Cursor.RemoveAttackRangeCursorOver(owner);
        }
        else if (IsOpen)
            Cursor.ShowAttackRange(owner);
        // Reports the combatant under the pointer again, since the new mode may react differently to this combatant.
        Tarv.Battle.ResetCursorOverCombatant();
    }

    #endregion

    #region Lists

    /// <summary>Opens the menu at its first list. If a list is already open, that list stays open.</summary>
    public void Show() => Show(reset: false);

    /// <summary>Opens the menu at its first list.</summary>
    /// <param name="reset">Whether to go back to the first list if another one is open. Otherwise an open list stays open.</param>
    public void Show(bool reset)
    {
        // A list that is already open stays as it is. Clearing the menu removes the list at once, but its box may still be
        // closing. So the box alone doesn't show that a list is open.
        if (Box != null && items != null && !reset)
            return;
        Clear();
        Show(Settings.GetMenu(owner), 0, BattleMenuMode.List);
    }

    public void Show(List<BMItem> list, int selection, BattleMenuMode mode)
    {
        if (Tarv.Battle.Grid.IsAlive())
        {
            Grid.CloseSelections(owner);
            if (mode == BattleMenuMode.Target)
                Grid.CloseAlwaysActiveExamineTarget();
        }
        Take();
        if (Box != null)
        {
            StoreCurrent();
            DropBox();
            CloseDescription();
        }
        SetMode(mode);
        if (mode is not (BattleMenuMode.AbilityType or BattleMenuMode.ItemType))
            CurrentParentType = -1;
        items = list;
        CheckList();
        currentSelection = Math.Min(Math.Max(0, ChooseStart(selection)), list.Count - 1);
        OpenBox(list);
        // The box reports each change of the selection, but not the entry that is selected when it opens.
        SelectionChanged(currentSelection, Box!);
    }

    /// <summary>
    /// Returns the index of the entry to select when a list opens: <paramref name="selection"/>, unless the menu's
    /// settings ask for another one.
    /// </summary>
    private int ChooseStart(int selection)
    {
        if (Settings.resetSelection)
            selection = 0;
        if (Mode != BattleMenuMode.Target)
            return Settings.rememberSelection && rememberedSelection.TryGetValue(Mode, out var remembered)
                ? TypeSelections?.TryGetValue(CurrentParentType, out var ofType) == true ? ofType : remembered : selection;
        if (Settings.selectSelf)
            selection = FindTarget(entry => entry.Contains(owner, owner)) ?? selection;
        if (Settings.selectLastTarget)
            selection = FindTarget(entry => entry.ContainsAny(owner, owner.Battle.LastTargets)) ?? selection;
        return selection;
    }

    private int? FindTarget(Predicate<BMItem> fits) => items?.FindIndex(entry => entry is TargetBMItem && fits(entry)) is >= 0 and var index ? index : null;

    private Dictionary<int, int>? TypeSelections => Mode switch
    {
        BattleMenuMode.AbilityType => abilityTypeSelection,
        BattleMenuMode.ItemType => itemTypeSelection,
        _ => null,
    };

    private void StoreSelection()
    {
        if (Mode == BattleMenuMode.Target || !Settings.rememberSelection)
            return;
        rememberedSelection[Mode] = currentSelection;
        if (TypeSelections is { } selections)
            selections[CurrentParentType] = currentSelection;
    }

    private void OpenBox(List<BMItem> list)
    {
        var portrait = Settings.showPortrait ? owner.GetPortrait(Settings.portraitTypeID) : null;
        var content = new DialogueContent("", GetTitle(), CreateChoices(list), this, currentSelection, portrait)
        {
            Header = Settings.GetHeaderContent(Mode),
        };
        if (Settings is { showPortrait: true, ownPortraitPosition: true })
            content.SetPortraitPosition(Settings.portraitPosition);
        Box = Tarv.GUIBoxes.Create(Settings.GetGUIBoxID(Mode));
        Box.hidden = Box.usedWhileHidden = Mode == BattleMenuMode.Target && !Tarv.BattleSettings.useTargetMenu;
        Box.inPause = Settings is { setTimeScale: true, timeScale: 0 };
        Box.Content = content;
        Box.InitIn();
    }

    private ChoiceContent[] CreateChoices(List<BMItem> list)
    {
        foreach (var entry in list)
            entry.CreateDrag(owner);
        return [.. list.ConvertAll(static entry => entry.Content)];
    }

    private void CheckList()
    {
        lastUpdate = Clock.Now;
        for (var i = 0; i < items?.Count; i++)
            items[i].ActiveCheck(owner);
    }

    /// <summary>Stores the current list, so that the player can return to it. Returns false if there is nothing to store.</summary>
    private bool StoreCurrent()
    {
        if (items == null && !IsGridMode(Mode))
            return false;
        before.Push((items, currentSelection, CurrentParentType, Mode));
        return true;
    }

    /// <summary>
    /// Stores the current list before a selection outside the menu begins, so that the player can
    /// return to it. Returns false if none was stored.
    /// </summary>
    public bool ExternalStoreCurrent(BattleMenuMode nextMode) => IsOpen && nextMode != Mode
        && (before.Count == 0 ? Mode == BattleMenuMode.List || IsGridMode(Mode) : Mode != BattleMenuMode.Target) && StoreCurrent();

    /// <summary>Goes back to the previous list. From the first list, leaves the menu if that is allowed.</summary>
    public void Back()
    {
        owner.Shortcuts.Active = null;
        TargetOriginBox = null;
        if (!before.TryPop(out var last))
        {
            if (CanLeave)
                owner.EndBattleMenu(cancel: true);
            else if (Mode == BattleMenuMode.Target || !owner.Actions.IsAsked)
                IsOpen = false;
            else
                Show(reset: false);
            return;
        }
        CurrentParentType = last.ParentType;
        // A selection on the grid has no list that could be shown again, so the selection starts from the beginning.
        switch (last.Mode)
        {
            case BattleMenuMode.GridMove:
                StartGridMoveSelection(null, before.Count > 0);
                break;
            case BattleMenuMode.GridOrientation:
                StartGridOrientationSelection(null, before.Count > 0);
                break;
            case BattleMenuMode.GridExamine:
                StartGridExamine(Grid.SelectedCell, before.Count > 0);
                break;
            default:
                Show(last.Items ?? [], last.Selection, last.Mode);
                break;
        }
    }

    public void ChangeAbilityLevel(int change)
    {
        if (Current?.ChangeUseLevel(change, owner) == true)
            (Box?.Content as DialogueContent)?.UpdateChoice(CreateChoices(items!), false);
    }

    public ChoiceContent GetCombatantChoice(Combatant combatant) =>
        OwnOrDefault.Of(Settings.ownCombatantChoice, Settings.combatantChoice, Tarv.TextDisplaySettings.combatantChoice).GetChoiceContent(combatant);

    public string GetTitle() => !Settings.showTitle ? "" : owner.Faction.ReplaceFactionTexts(Settings.title.Spoken().FillContent(owner));

    #endregion

    #region Input in the box

    private BMItem? EntryAt(int index) => index >= 0 && index < items?.Count ? items[index] : null;

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public bool IsOKButtonActive(GUIBox origin) => false;

    public bool IsCancelButtonActive(GUIBox origin) => false;

    public void SelectionChanged(int index, GUIBox origin)
    {
        if (EntryAt(index) is not { } entry)
            return;
        ShowDescription(entry.Content.description);
        currentSelection = index;
        StoreSelection();
        entry.Selected(owner);
    }

    /// <summary>Called when the player has chosen an entry. Closes the box, after which the entry takes effect.</summary>
    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (EntryAt(index) == null)
            return;
        currentSelection = index;
        StoreSelection();
        CloseBox();
    }

    /// <summary>
    /// Returns false for the menu's first list if the player can't leave the menu now. He can still cancel a target selection that began
    /// without the menu.
    /// </summary>
    public bool CanCancel(GUIBox origin) => before.Count > 0 || CanLeave || Mode == BattleMenuMode.Target;

    public void Canceled(GUIBox origin)
    {
        var next = before.Count > 0 ? ToListBefore : CanLeave ? ToEnd : ToClosing;
        if (next == ToClosing)
            SetMode(BattleMenuMode.None);
        owner.Shortcuts.Active = null;
        TargetOriginBox = null;
        TargetHighlight.Clear();
        origin.Audio.PlayCancel();
        currentSelection = next;
        CloseBox();
    }

    public void Closed(GUIBox origin)
    {
        Box = null;
        if (currentSelection < 0)
        {
            Leave(currentSelection);
            return;
        }
        if (Current is not { } entry)
            return;
        // If the player leaves a list with its back button, the list isn't stored. Otherwise the next
        // back button would lead to the same list again.
        if (entry is not BackBMItem)
            StoreCurrent();
        // If the entry can no longer be used, the menu goes back, so that the player isn't left without an open box.
        entry.ActiveCheck(owner);
        if (!(entry.Content.Active && entry.Accepted(owner)) && owner.BattleMenu == this && Box == null)
            Back();
    }

    /// <param name="next">What the menu does now: <see cref="ToListBefore"/>, <see cref="ToClosing"/> or <see cref="ToEnd"/>.</param>
    private void Leave(int next)
    {
        switch (next)
        {
            case ToListBefore:
                Back();
                break;
            case ToClosing:
                IsOpen = false;
                // If the menu hasn't opened yet, IsOpen is already false, and the line above does nothing. Even then,
                // the menu's owner must stop waiting for the menu.
                Tarv.Battle.RemoveMenuUser(owner);
                CommandedBy = null;
                break;
            case ToEnd:
                owner.EndBattleMenu(cancel: true);
                break;
        }
    }

    private void ShowDescription(string description)
    {
        if (description == "" && !Settings.descAlways)
        {
            CloseDescription();
            return;
        }
        if (!Settings.useDesc)
            return;
        var content = new DialogueContent(description, Settings.GetDescriptionTitle());
        if (descBox != null)
        {
            descBox.Content = content;
            return;
        }
        descBox = Tarv.GUIBoxes.Create(Settings.descBoxID);
        descBox.controlable = false;
        descBox.Content = content;
        descBox.InitIn();
    }

    private void CloseDescription()
    {
        descBox?.InitOut();
        descBox = null;
    }

    #endregion

    #region Dragging entries out of the menu

    public void Dropped(DragInfo drag) { }

    /// <summary>
    /// Called when the player drags an ability or item onto a combatant. The owner of the menu then uses it on this combatant.
    /// </summary>
    public bool DroppedOnCombatant(Combatant target, DragInfo? drag)
    {
        if (drag == null)
            return false;
        if (CommandedBy == null)
            return drag.UseOn(target, true);
        if (drag.GetAction() is not { } action)
            return false;
        action.SetTarget(target);
        AddAction(action);
        return true;
    }

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => false;

    #endregion
}
