using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework.Menu.Parts;

/// <summary>Shows the player's group, and lets the player move members into and out of the battle group.</summary>
[TarvEditorHelp("Group")]
public class GroupMenuPart : BoxMenuPart, IChoiceDrop, IDragOrigin
{
    /// <summary>Whether a box lists the actions for the group. Otherwise the player can use the actions only with keys.</summary>
    public bool showActionBox = true;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the
    /// actions, and the second lists the members who fight.
    /// </summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the list of actions.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useActionTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] actionTitle = [];
    public ContentLayout actionContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts actionHeaderTexts = new();
    public GroupMenuItem[] menuItem = [new() { action = GroupMenuAction.Change }, new() { action = GroupMenuAction.Remove }];

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the members
    /// who fight, and the second lists those who don't.
    /// </summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the members who fight.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>The title of the list of members who fight, in each language; "%n" is the name of the chosen action.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>The layout of free places and of the back button. Members have their own layout.</summary>
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts battleHeaderTexts = new();

    /// <summary>The text for a free place among the members who fight.</summary>
    public LanguageInfoButton emptySlot = new("Empty");

    /// <summary>The GUI box with the members who don't fight.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>
    /// Whether the box with the actions closes as soon as the player turns to the members who don't fight.
    /// </summary>
    public bool closeTypeBox;
    public AddBackButton nonBattleBackButton = new();
    public bool useTitleNon;

    /// <summary>The title of the list of members who don't fight, in each language; "%n" is the name of the chosen action.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleNon = [];
    public HeaderTexts nonBattleHeaderTexts = new();

    /// <summary>Whether the player can drag members from one list into the other.</summary>
    public bool enableDrag;

    /// <summary>Whether the player can pick up a member with <see cref="clickCount"/> clicks, and put it down with another click.</summary>
    public bool enableClick;
    public int clickCount = 2;

    /// <summary>Whether members have tooltips that describe them.</summary>
    public bool enableTooltip;

    /// <summary>Whether the members' buttons have their own layout, instead of the one in the text display settings.</summary>
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.Contains<bool>("addBack"))
            return;
        backButton.DataUpgrade(data, "addBack", "backFirst");
        nonBattleBackButton.DataUpgrade(data, "addBackNon", "backFirstNon");
    }

    private readonly ActionBox actions;
    private readonly BattleBox battle;
    private readonly OtherBox others;

    /// <summary>The list that the player used last. Other parts of the screen can show the member who is selected there.</summary>
    private MemberBox told;
    private Group? heard;

    public GroupMenuPart()
    {
        (actions, battle, others) = (new(this), new(this), new(this));
        told = battle;
    }

    protected override IEnumerable<MenuBox> Boxes => showActionBox ? [actions, battle, others] : [battle, others];

    /// <summary>Used instead of the player's chosen action if this menu part offers no actions and only shows the group.</summary>
    private readonly GroupMenuItem noAction = new();

    private GroupMenuItem Action => menuItem.Length == 0 ? noAction : menuItem[Math.Max(0, actions.Selection)];

    private Group? Group => Owner.Combatant?.Group;

    /// <summary>Subscribes to the user's current group. Stores the group for unsubscribing, since the user may change groups.</summary>
    protected override void Listen(Combatant? user)
    {
        heard = user?.Group;
        heard?.Changed += GroupChanged;
    }

    protected override void Unlisten(Combatant? user) => heard?.Changed -= GroupChanged;

    private void GroupChanged(Group group) => Refresh();

    public override void ResetSelection()
    {
        base.ResetSelection();
        actions.Selection = 0;
    }

    public override void FocusGained(GUIBox origin)
    {
        told = Of(origin) == others ? others : battle;
        base.FocusGained(origin);
    }

    /// <summary>Passes the selected members to those parts of the screen that show a single member.</summary>
    private void TellSelected()
    {
        foreach (var part in Owner.part.OfType<GroupCombatantMenuPart>())
        {
            var isBattle = part.scope == GroupMenuCombatantScope.Both ? told == battle : part.scope == GroupMenuCombatantScope.Battle;
            part.SetCombatant((isBattle ? battle : (MemberBox)others).Selected?.Member, isBattle ? GroupMenuCombatantScope.Battle : GroupMenuCombatantScope.NonBattle);
        }
    }

    /// <summary>
    /// If the key of an action is pressed, chooses this action, or plays a sound if the action is
    /// impossible. Returns whether such a key is pressed.
    /// </summary>
    private bool TakeKey(MenuBox origin)
    {
        if (Array.Find(menuItem, static item => item.useKey && Tarv.InputKeys.IsPressed(item.keyID)) is not { } item)
            return false;
        // Marks the key press as used. Otherwise the box that gets the focus now would react to it in the same frame.
        Tarv.InputKeys.Get(item.keyID).Received = false;
        if (origin == battle && !(battle.Selected is { } place && item.CanUseBattleGroup(place.Member)))
        {
            origin.Box!.Audio.PlayFail();
            return true;
        }
        var index = Array.IndexOf(menuItem, item);
        if (actions.IsActive)
            actions.Box!.Content!.Selection = index;
        else
            actions.Selection = index;
        // Members for whom the selected action is impossible are inactive in the list, so the list has to be updated.
        Update(battle);
        origin.Box!.Audio.PlayAccept();
        origin.Accept(origin.Selection);
        return true;
    }

    #region Dragging members between the lists

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag)
    {
        // Checks IsMember, since the combatant may have left the group while being dragged.
        if (drag.Origin != this || drag.BoxOrigin == origin || Of(origin) is not MemberBox list
            || drag.Shortcut is not CombatantShortcut { Combatant: { } member } || Group is not { } group || !group.IsMember(member))
            return;
        var there = list.MemberAt(index);
        if (list == battle && (there == null || group.IsLockedBattleMember(there)))
            group.JoinBattle(member);
        else if (list == battle)
            group.ChangeBattle(there, member);
        else if (there != null)
            group.ChangeBattle(member, there);
        else if (group.BattleSize > 1)
            group.LeaveBattle(member, destroyObject: true);
    }

    public void Dropped(DragInfo drag) => Refresh();

    public bool DroppedOnCombatant(Combatant combatant, DragInfo drag) => false;

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => false;

    #endregion

    private sealed class ActionBox(GroupMenuPart part) : ListMenuBox<GroupMenuItem>(part)
    {
        protected override ListLook Look => new(part.guiBoxID, part.useActionTitle ? part.actionTitle : null, part.actionHeaderTexts.GetContent());

        public override MenuBoxDisplay ToNext => part.display;

        protected override void Gather(List<GroupMenuItem> found) => found.AddRange(part.menuItem);

        protected override ChoiceContent? GetButton(GroupMenuItem item) => item.GetButton(part.actionContentLayout);

        protected override IContentSimple? GetContent(GroupMenuItem? item) => null;

        protected override void Choose(GroupMenuItem item)
        {
            if (item.Leaves)
                part.Cancel(this);
            else
                base.Choose(item);
        }

        public override bool Tick() => part.TakeKey(this);
    }

    /// <summary>An entry in a list of members. Its member is null for a free place.</summary>
    private sealed record Place(Combatant? Member);

    private abstract class MemberBox(GroupMenuPart owner) : ListMenuBox<Place>(owner)
    {
        protected readonly GroupMenuPart part = owner;

        public Combatant? MemberAt(int index) => Entries.ElementAtOrDefault(index)?.Member;

        protected abstract bool CanChoose(Combatant? member);

        protected override ChoiceContent? GetButton(Place place)
        {
            var choice = place.Member is { } member ? GetButton(member) : part.contentLayout.GetChoiceContent(part.emptySlot);
            choice?.Active = CanChoose(place.Member);
            return choice;
        }

        private ChoiceContent GetButton(Combatant member)
        {
            var layout = OwnOrDefault.Of(part.ownCombatantChoice, part.combatantChoice, Tarv.TextDisplaySettings.combatantChoice);
            var choice = layout.GetChoiceContent(member);
            if (part.enableDrag || part.enableClick || part.enableTooltip)
            {
                choice.isDragable = part.enableDrag;
                choice.clickCount = part.enableClick ? part.clickCount : 0;
                choice.isTooltip = part.enableTooltip;
                choice.data = new MemberDragInfo(part, member, User, layout.GetStatusElements());
            }
            return choice;
        }

        /// <summary>The name of the chosen action, which replaces "%n" in the title of the list.</summary>
        protected override string TitleName =>
            User == null || part.Action.Leaves ? "" : part.Action.GetButton(part.actionContentLayout)?.Content.Text ?? "";

        protected override IContentSimple? GetContent(Place? place) => place?.Member;

        protected override void Complete(DialogueContent content) => part.TellSelected();

        public override bool ShowDescription()
        {
            part.TellSelected();
            return base.ShowDescription();
        }
    }

    private sealed class BattleBox(GroupMenuPart owner) : MemberBox(owner)
    {
        protected override ListLook Look =>
            new(part.guiBoxID2, part.useTitle ? part.title : null, part.battleHeaderTexts.GetContent(), part.backButton, part.contentLayout);

        public override MenuBoxDisplay ToNext => part.displayText;

        protected override void Gather(List<Place> found)
        {
            found.AddRange(User!.Group.GetBattle().Select(static member => new Place(member)));
            // Events can raise the maximum size of the battle group. The additional places are shown only if
            // the player's group has enough members for them.
            var places = Math.Min(Tarv.Battle.PlayerMaxBattleGroupSize, Math.Max(Tarv.GameSettings.maxBattleGroup, User.Group.Size));
            while (found.Count < places)
                found.Add(new(null));
        }

        protected override bool CanChoose(Combatant? member) => part.Action.Leaves || part.Action.CanUseBattleGroup(member);

        protected override void Choose(Place place)
        {
            if (part.Action.action is GroupMenuAction.Remove or GroupMenuAction.Screen)
                part.Action.Use(Screen, place.Member, null);
            else
                base.Choose(place);
        }

        public override bool Tick() => part.TakeKey(this);
    }

    /// <summary>The box that lists the members who could take a place in the battle group.</summary>
    private sealed class OtherBox(GroupMenuPart owner) : MemberBox(owner)
    {
        protected override ListLook Look =>
            new(part.guiBoxID3, part.useTitleNon ? part.titleNon : null, part.nonBattleHeaderTexts.GetContent(), part.nonBattleBackButton, part.contentLayout);

        public override bool Replaces(MenuBox earlier) => part.closeTypeBox && earlier == part.actions;

        protected override void Gather(List<Place> found) => found.AddRange(User!.Group.GetNonBattle().Select(static member => new Place(member)));

        protected override bool CanChoose(Combatant? member) => part.Action.action != GroupMenuAction.Remove
            && !(part.battle.Selected?.Member is { } replaced && replaced.Group.IsLockedBattleMember(replaced));

        protected override void Choose(Place place)
        {
            part.Action.Use(Screen, part.battle.Selected?.Member, place.Member);
            // If the action has opened another screen, the menu may be closed already.
            if (IsActive)
                part.Cancel(this);
        }
    }
}

/// <summary>
/// The data of a group member who is dragged. Also fills the member's button with HUD elements and keeps them up to date.
/// </summary>
internal sealed class MemberDragInfo : DragInfo
{
    private readonly Combatant member;
    private readonly StatusElementWatch watch;

    public MemberDragInfo(IDragOrigin origin, Combatant member, Combatant? user, HUDStatus[] elements) : base(origin, new CombatantShortcut(member, 1), user) =>
        (this.member, Elements, watch) = (member, elements, new(elements));

    private protected override bool HasSubject => true;

    private protected override Combatant Subject => member;

    private protected override void Lay(MultiHUDContent content, GUIBox box, Rect area, Rect previous) =>
        content.UpdateContent(member, false, box, area, previous);

    public override void CreateHUDContent(GUIBox box, bool adjustWidth, bool adjustHeight, ref Rect bounds)
    {
        base.CreateHUDContent(box, adjustWidth, adjustHeight, ref bounds);
        watch.RememberShown(member);
    }

    public override bool CheckTickUpdate() => watch.HasChanged(member);

    public override bool RegisterDisplayUpdate(Notify notify)
    {
        watch.Listen(member, notify, true);
        return true;
    }

    public override bool UnregisterDisplayUpdate(Notify notify)
    {
        watch.Listen(member, notify, false);
        return true;
    }
}
