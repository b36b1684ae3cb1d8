using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What the battle menu shows. Stored by number.</summary>
public enum BattleMenuMode
{
    None = 0, List = 1, AbilityType = 2, Ability = 3, ItemType = 4, Item = 5, Target = 6, EquipmentPart = 7, Equipment = 8,
    Command = 9, ChangeMember = 10, AIType = 11, AIBehaviourSlot = 12, AIBehaviour = 13, AIRulesetSlot = 14, AIRuleset = 15,
    GridMove = 16, GridOrientation = 17, GridExamine = 18,
}

/// <summary>
/// The battle menu of a combatant that the player controls: its lists of commands, and the choice of their targets. It can be
/// open without a box, while the player aims or selects a cell of the battle grid.
/// </summary>
public partial class ActiveBattleMenu(Combatant owner, int menuID) : IChoice, IDragOrigin
{
    // What a closed box leads to, in place of an entry.
    private const int ToListBefore = -1, ToClosing = -2, ToEnd = -3;

    /// <summary>The lists that lead here.</summary>
    private readonly Stack<(List<BMItem>? Items, int Selection, int ParentType, BattleMenuMode Mode)> before = new();

    // The last selections: of each mode, and of the lists of types below each parent type.
    private readonly Dictionary<BattleMenuMode, int> rememberedSelection = [];
    private readonly Dictionary<int, int> abilityTypeSelection = [], itemTypeSelection = [];

    private readonly SpeedChange speed = new();
    private List<BMItem>? items;

    /// <summary>An entry's index, or one of the constants above.</summary>
    private int currentSelection;

    private BMItem? Current => EntryAt(currentSelection);

    /// <summary>When the entries were last tested for whether they can be used.</summary>
    private float lastUpdate;
    private GUIBox? descBox;
    private WorldObject? userCursor;

    public int MenuID => menuID;

    public BattleMenu Settings { get; } = Tarv.BattleMenus.Get(menuID);

    public TargetHighlight TargetHighlight { get; } = new(owner);

    public GUIBox? Box { get; private set; }

    /// <summary>The box from which a click began the choice of a target.</summary>
    public GUIBox? TargetOriginBox { get; set; }

    public BattleMenuMode Mode { get; private set; }

    public bool Controlable => Box is { Controlable: true };

    /// <summary>The member who gives this one a command; its menu comes back when this one closes.</summary>
    public Combatant? CommandedBy { get; set; }

    /// <summary>The type whose sub types are listed; −1 for none.</summary>
    public int CurrentParentType { get; set; } = -1;

    public bool RememberSelection => Settings.rememberSelection;

    private static BattleGridSettings Grid => Tarv.BattleSystem.gridSettings;

    private static CursorSettings Cursor => Tarv.Control.Cursor;

    /// <summary>The first list can be left.</summary>
    private bool CanLeave => Tarv.Battle.IsMenuBackAllowed || CommandedBy != null;

    private static bool IsGridMode(BattleMenuMode mode) =>
        mode is BattleMenuMode.GridMove or BattleMenuMode.GridOrientation or BattleMenuMode.GridExamine;

    #region Opening and closing

    /// <summary>Setting it opens or closes the menu.</summary>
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
        // The player chooses now, whoever does so otherwise.
        owner.AI.DecisionTime = 0;
        Tarv.Battle.DoBattleMenuBlock(1);
        if (FreezesTime)
            Tarv.Game.FreezeTime(true);
        else if (Settings.setTimeScale)
            speed.Begin(Settings.setTarvScale, Settings.timeScale);
        Tarv.Battle.AddMenuUser(owner);
        MenuAudioClips.Play(Settings.openClip, Settings.openVolume);
    }

    /// <summary>Opens it, or brings it back to the front: there is one menu for all, and whoever is shown something has it.</summary>
    private void Take()
    {
        IsOpen = true;
        Tarv.Battle.TakeMenu(owner);
    }

    private void HasClosed()
    {
        Settings.userHighlight.StopHighlight(owner.SpawnedObject, ref userCursor);
        Tarv.Battle.DoBattleMenuBlock(-1);
        if (FreezesTime)
            Tarv.Game.FreezeTime(false);
        speed.End();
        // Else it would end the next choice as soon as it has closed.
        if (Box != null)
            DropBox();
        CloseDescription();
        // Before the menu of the next one shows what belongs to that.
        Clear();
        Tarv.Battle.RemoveMenuUser(owner);
        MenuAudioClips.Play(Settings.closeClip, Settings.closeVolume);
    }

    private bool FreezesTime => Settings is { setTimeScale: true, setTarvScale: false, timeScale: 0 };

    public void Close()
    {
        if (GUIBox.IsActive(Box))
        {
            // The box leads out of the menu when it has closed, since nothing is selected any more.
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

    /// <summary>Closes the boxes only; the menu stays open.</summary>
    public void CloseSilent()
    {
        if (!GUIBox.IsActive(Box))
            return;
        DropBox();
        CloseDescription();
    }

    /// <summary>The box closes by itself, and tells nobody.</summary>
    private void DropBox()
    {
        Box?.Content?.ControlInterface = null;
        Box?.InitOut();
        Box = null;
    }

    /// <summary>
    /// Lets another member hear what to do next. The owner puts its menu aside and goes on choosing: had it ended its choice,
    /// the battle would go on without it, and others would act before anybody has been told anything.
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
        // Whoever is under the pointer can mean something else now.
        Tarv.Battle.ResetCursorOverCombatant();
    }

    #endregion

    #region Lists

    /// <summary>Opens the first list.</summary>
    public void Show() => Show(reset: false);

    /// <param name="reset">Also when another list is shown.</param>
    public void Show(bool reset)
    {
        // A cleared menu whose box is still closing opens again.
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
        // The box tells of changes, not of the entry with which it opens.
        SelectionChanged(currentSelection, Box!);
    }

    /// <summary>What the settings say goes before what the caller asks for.</summary>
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
        Box.hidden = Mode == BattleMenuMode.Target && !Tarv.BattleSettings.useTargetMenu;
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

    /// <summary>Remembers the list for the way back.</summary>
    private bool StoreCurrent()
    {
        if (items == null && !IsGridMode(Mode))
            return false;
        before.Push((items, currentSelection, CurrentParentType, Mode));
        return true;
    }

    /// <summary>Keeps the present list for the way back from somebody else's mode.</summary>
    public bool ExternalStoreCurrent(BattleMenuMode nextMode) => IsOpen && nextMode != Mode
        && (before.Count == 0 ? Mode == BattleMenuMode.List || IsGridMode(Mode) : Mode != BattleMenuMode.Target) && StoreCurrent();

    /// <summary>To the list before; from the first one out of the menu, where that can be left.</summary>
    public void Back()
    {
        owner.Shortcuts.Active = null;
        TargetOriginBox = null;
        if (!before.TryPop(out var last))
        {
            if (CanLeave)
                owner.EndBattleMenu(cancel: true);
            else if (Mode == BattleMenuMode.Target)
                IsOpen = false;
            else
                Show(reset: false);
            return;
        }
        CurrentParentType = last.ParentType;
        // A selection on the grid has no list to return to, and begins anew.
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

    #region What the player does in the box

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

    /// <summary>The entry is accepted once the box has closed.</summary>
    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (EntryAt(index) == null)
            return;
        currentSelection = index;
        StoreSelection();
        CloseBox();
    }

    public void Canceled(GUIBox origin)
    {
        var next = ToListBefore;
        if (before.Count == 0)
        {
            next = ToEnd;
            if (!CanLeave)
            {
                // Only targets that are chosen from outside the menu have no list before them, and can always be left.
                if (Mode != BattleMenuMode.Target)
                    return;
                SetMode(BattleMenuMode.None);
                next = ToClosing;
            }
        }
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
        // Else the way back would lead here again.
        if (entry is not BackBMItem)
            StoreCurrent();
        // Since the list was last looked through, whoever is meant may have died or gone. Without any box the player could
        // choose no more.
        entry.ActiveCheck(owner);
        if (!(entry.Content.Active && entry.Accepted(owner)) && owner.BattleMenu == this && Box == null)
            Back();
    }

    /// <param name="next">One of the constants.</param>
    private void Leave(int next)
    {
        switch (next)
        {
            case ToListBefore:
                Back();
                break;
            case ToClosing:
                IsOpen = false;
                // Also who still waited for it, and had none open.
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

    #region What is dragged out of the menu

    public void Dropped(DragInfo drag) { }

    /// <summary>Who only gives a command lets the menu hand it on.</summary>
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
