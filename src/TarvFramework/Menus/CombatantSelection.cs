using System;
using System.Collections.Generic;
using System.Linq;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>A dialogue in which the player chooses a member of a group, for example to use an item on them.</summary>
public class CombatantSelection : BaseNamedData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether to list only the members of the group who fight, instead of all.</summary>
    public bool onlyBattle = true;

    /// <summary>Whether combatants on whom the item or ability can't be used are hidden. Otherwise they are listed as inactive.</summary>
    public bool onlyAvailable;

    /// <summary>Whether to list even those members of the group whom an event has hidden.</summary>
    public bool showHiddenMembers;

    /// <summary>
    /// Whether the dialogue opens with the same position selected as when it was last used. Otherwise the first position is selected.
    /// </summary>
    public bool rememberSelection;

    /// <summary>
    /// Whether the dialogue is skipped if it would offer only one choice: a single combatant, or a whole group. That choice is then made
    /// automatically.
    /// </summary>
    public bool autoAcceptOne;
    public AddBackButton backButton = new();
    public ContentLayout backLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage message = new();

    /// <summary>Whether the buttons for combatants have their own layout, instead of the one in the text display settings.</summary>
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;

    public CombatantSelection() { }

    public CombatantSelection(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    #region Questions and candidates

    /// <summary>
    /// A request to the player to choose a combatant. Candidates for whom <c>IsActive</c> returns false are listed, but can't be chosen.
    /// </summary>
    /// <param name="Chosen">Called with the chosen combatants: a single one, or a whole group if one button stands for all.</param>
    private sealed record Request(List<Combatant> Candidates, Action<List<Combatant>> Chosen)
    {
        public BaseMenuPart? Asker { get; init; }
        public bool IsWholeGroup { get; init; }
        public bool CanCancel { get; init; } = true;
        public Predicate<Combatant> IsActive { get; init; } = static _ => true;
        public CombatantChanged? SelectionChanged { get; init; }
        public Action? Canceled { get; init; }

        /// <summary>The event that asks for the combatant. If the event is cancelled, the dialogue closes.</summary>
        public BaseEvent? Event { get; init; }

        /// <summary>The texts and icon of the item, ability or button for which the player chooses a combatant.</summary>
        public (string Name, string Description, string IconTextCode) Subject { get; init; } = ("", "", "");
    }

    private static (string, string, string) About(IShortcut shortcut) => (shortcut.GetName(), shortcut.GetDescription(), shortcut.GetIconTextCode());

    /// <summary>Lets the player choose the combatant for whom a button's menu screen opens.</summary>
    public void ShowMenu(MenuScreenItem item, BaseMenuPart origin)
    {
        var button = item.button.button.Spoken();
        Ask(new(origin.Screen?.Combatant is { } user ? MembersWith(user) : [], chosen => item.SetUser(chosen[0]))
        {
            Asker = origin, Subject = (button?.name ?? "", button?.description ?? "", ""),
        });
    }

    /// <summary>
    /// Lets the player choose on whom the menu screen's combatant uses an item or an ability. Does
    /// nothing if the item or ability is meant for enemies.
    /// </summary>
    /// <param name="useAction">Whether the combatant uses the item or ability as an action of the battle.
    /// Otherwise it takes effect immediately.</param>
    public void ShowUse(IShortcut shortcut, BaseMenuPart origin, bool useAction)
    {
        if (origin.Screen?.Combatant is not { } user || shortcut.TargetEnemy())
            return;
        var targets = MembersWith(user);
        if (onlyAvailable)
            targets = shortcut.GetPossibleTargets(user, targets);
        if (targets.Count > 0)
            Ask(new(targets, chosen => _ = ShortcutHelper.IsHeldBy(shortcut, user) && shortcut.Use(user, chosen, useAction))
            {
                Asker = origin, Subject = About(shortcut), IsWholeGroup = shortcut.GroupTarget(),
                IsActive = target => onlyAvailable || shortcut.CanTarget(user, target),
            });
    }

    /// <summary>Lets the player choose the group member to whom the menu screen's combatant gives something.</summary>
    public void ShowGive(IShortcut shortcut, BaseMenuPart origin, QuantityCall? giveCall)
    {
        if (origin.Screen is not { Combatant: { } user } screen || shortcut.TargetEnemy())
            return;
        var receivers = MembersWith(user);
        receivers.Remove(user);
        if (receivers.Count > 0)
            Ask(new(receivers, chosen => Give(chosen[0].Inventory))
            {
                Asker = origin, Subject = About(shortcut), IsActive = receiver => receiver.Inventory.GetAllowedCount(shortcut) != 0,
            });

        void Give(Inventory receiver) => (giveCall ?? new()).Call(new(
            user, screen.InPause, callback: null, shortcut, receiver.GetAllowedQuantity(shortcut, -1), receiver.GetCount(shortcut),
            currencyID: 0, user.Inventory.GetMoney(0), shortcut.BuyPrice, QuantitySelectionMode.Give, user.Inventory.UpToHeld(receiver.AddCopy), user.Inventory.Remove));
    }

    /// <summary>Lets the player choose a member of the combatant's group.</summary>
    public void ShowSelect(Combatant user, CombatantChanged callback, bool canCancel, BaseEvent? asking = null) =>
        ShowSelect(MembersWith(user), callback, canCancel, asking);

    public void ShowSelect(List<Combatant> combatants, CombatantChanged callback, bool canCancel, BaseEvent? asking = null) =>
        ShowSelect(combatants, callback, null, canCancel, asking);

    /// <param name="callback">Called with the chosen combatant; with null if the player has
    /// cancelled, or if there is nobody to choose.</param>
    /// <param name="asking">The event that asks for the combatant. If the event is cancelled, the dialogue closes.</param>
    public void ShowSelect(
        List<Combatant> combatants, CombatantChanged callback, CombatantChanged? selectionChangedCallback, bool canCancel, BaseEvent? asking = null)
    {
        var candidates = combatants.FindAll(IsShown);
        if (candidates.Count == 0)
            callback(null!);
        else
            Ask(new(candidates, chosen => callback(chosen[0]))
            {
                CanCancel = canCancel, SelectionChanged = selectionChangedCallback, Canceled = () => callback(null!), Event = asking,
            });
    }

    private List<Combatant> MembersWith(Combatant user) => (onlyBattle ? user.Group.GetBattle() : user.Group.GetGroup()).FindAll(IsShown);

    private bool IsShown(Combatant member) => showHiddenMembers || !member.Group.IsHiddenMember(member);

    #endregion

    #region The dialogue

    private readonly AnswerBox box = new();
    private Request? request;

    /// <summary>The combatants that each button stands for; null for the back button.</summary>
    private readonly List<List<Combatant>?> answers = [];
    private int selection;

    /// <summary>Opens the dialogue. If the previous question is still open, it is cancelled.</summary>
    private void Ask(Request next)
    {
        if (box.Drop())
            End(null);
        request = next;
        Show();
    }

    public void Show()
    {
        if (request is not { } shown)
            return;
        var buttons = MakeButtons(shown);
        if (autoAcceptOne && answers is [var only])
        {
            End(only);
            return;
        }
        if (shown.CanCancel)
            backButton.AddButton(backLayout, buttons, answers);
        selection = rememberSelection ? Math.Clamp(selection, 0, Math.Max(0, buttons.Count - 1)) : 0;
        var (name, description, icon) = shown.Subject;
        var opened = box.Open(this, guiBoxID, shown.Asker, message.GetMessage(out var title, name, description, icon), title, buttons, selection);
        // An event that is cancelled has to close this dialogue, or the dialogue would keep the focus.
        shown.Event?.AddGUIBox(opened);
        SelectionChanged(selection, opened);
    }

    /// <summary>Closes the dialogue without a choice, because the code that asked for a combatant no longer needs one.</summary>
    internal void Withdraw()
    {
        request = null;
        box.Drop();
    }

    private List<ChoiceContent?> MakeButtons(Request shown)
    {
        var layout = OwnOrDefault.Of(ownCombatantChoice, combatantChoice, Tarv.TextDisplaySettings.combatantChoice);
        answers.Clear();
        if (shown.IsWholeGroup)
        {
            answers.Add(shown.Candidates);
            return [layout.contentLayout.GetChoiceContent(Tarv.BattleTexts.allAlliesButton)];
        }
        answers.AddRange(shown.Candidates.ConvertAll(static candidate => (List<Combatant>)[candidate]));
        return shown.Candidates.ConvertAll(candidate =>
        {
            var button = layout.GetChoiceContent(candidate);
            button.Active = shown.IsActive(candidate);
            return (ChoiceContent?)button;
        });
    }

    /// <summary>Ends the player's choice, and passes the result to the code that has asked for it.</summary>
    /// <param name="chosen">The chosen combatants; null if the player has cancelled.</param>
    private void End(List<Combatant>? chosen)
    {
        if (request is not { } ended)
            return;
        // Reset before the callback, which may open the dialogue again immediately.
        request = null;
        if (chosen != null)
            ended.Chosen(chosen);
        else
            ended.Canceled?.Invoke();
        ended.Asker?.CombatantChoiceClosed(chosen == null);
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void SelectionChanged(int index, GUIBox origin)
    {
        selection = index;
        request?.SelectionChanged?.Invoke(answers.ElementAtOrDefault(index)?[0]!);
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        selection = index;
        box.Choose(index, origin);
    }

    public bool CanCancel(GUIBox origin) => request is { CanCancel: true };

    public void Canceled(GUIBox origin) => box.Cancel(origin);

    public void Closed(GUIBox origin)
    {
        request?.Event?.RemoveGUIBox(origin);
        if (box.HasClosed(origin, out var answer))
            End(answers.ElementAtOrDefault(answer));
    }

    #endregion
}

/// <summary>
/// The title and the text above a list of choices. They can contain "%n", "%d" and "%i" for the name, description and icon of what the choice is
/// about, for example an item.
/// </summary>
public class ChoiceMessage : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    public string GetMessage(out string title, IContentSimple content) =>
        GetMessage(out title, content.GetName(), content.GetDescription(), content.GetIconTextCode());

    public string GetMessage(out string title, string name, string description, string iconTextCode)
    {
        title = useTitle ? Fill(this.title) : "";
        return Fill(message);

        string Fill(string[] text) => text.Spoken().Fill(("%n", name), ("%d", description), ("%i", iconTextCode));
    }
}

public class CombatantSelectionsSettings(TarvProjectAsset project) : ListSettings<CombatantSelection>(project, [new("Default")])
{
    public override string FILENAME => "combatantSelections";
    public override TarvDataType DataType => TarvDataType.CombatantSelection;
}
