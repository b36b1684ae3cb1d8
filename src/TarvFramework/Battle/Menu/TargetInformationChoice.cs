using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>
/// Boxes that appear while the player chooses targets for an ability or item. They show what the ability or item would do.
/// </summary>
public class TargetInformationChoice : BaseData, IChoice
{
    /// <summary>The battle systems in which the boxes are shown, for example only turn-based battles.</summary>
    public BattleSystemCheck battleSystemCheck = new();
    public bool showUserChanges;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int userBoxID;

    /// <summary>Whether the box about the action's user is shown only while the cursor is over the user.</summary>
    public bool userCursorOver;

    /// <summary>
    /// Whether every mouse movement updates the box about the action's user. Otherwise the box is updated only when the mouse reaches or
    /// leaves a combatant, which usually looks the same. Used only if <see cref="userCursorOver"/> is true.
    /// </summary>
    public bool userCursorMoveOnly;

    /// <summary>Whether the box about the action's user appears beside the user in the scene, instead of at its usual position.</summary>
    public bool atUserObject;

    /// <summary>
    /// The path of the user's child object beside which the box appears, for example "Body/Head"; empty for the user
    /// itself. Used only if <see cref="atUserObject"/> is true.
    /// </summary>
    public string userChildName = "";
    public Vector2 userPositionOffset;

    /// <summary>Whether the box about the action's user also shows a combatant HUD, <see cref="userHudID"/>.</summary>
    public bool useUserHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int userHudID;

    /// <summary>
    /// Whether the box about the action's user has its own texts, <see cref="userInfo"/>, instead of those in the text display settings.
    /// </summary>
    public bool ownUserInfo;
    public TargetInformationDisplay? userInfo;
    public bool showTargetChanges;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int targetBoxID;

    /// <summary>Whether the boxes show only what the bestiary knows about targets outside the player's group.</summary>
    public bool targetBestiaryInformation;

    /// <summary>Whether a single box describes all targets, instead of one box for each.</summary>
    public bool targetUseOneBox;

    /// <summary>
    /// Whether a target's box is shown only while the cursor is over the target. A single box for all targets is always shown.
    /// </summary>
    public bool targetCursorOver;

    /// <summary>
    /// Whether the game checks at each mouse movement which targets' boxes to show. Otherwise it checks this only when the mouse reaches or
    /// leaves a combatant, which usually looks the same. Used only if <see cref="targetCursorOver"/> is true.
    /// </summary>
    public bool targetCursorMoveOnly;

    /// <summary>Whether each target's box appears beside the target in the scene, instead of at its usual position.</summary>
    public bool atTargetObject;
    public string targetChildName = "";

    /// <summary>
    /// Whether each target's box is placed next to the box of the previous target. Otherwise each box appears at its usual
    /// position. Used only if <see cref="atTargetObject"/> is false.
    /// </summary>
    public bool isRelative;

    /// <summary>
    /// The point of the previous box from which the next box is placed: a corner, the middle of an edge, or the
    /// centre. Used only if <see cref="isRelative"/> is true.
    /// </summary>
    public TextAnchor relativeTo;

    /// <summary>
    /// The offset of each target's box, measured from the target itself. If <see cref="atTargetObject"/> is
    /// false, it is measured from the previous target's box.
    /// </summary>
    public Vector2 targetPositionOffset;
    public bool useTargetHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int targetHudID;

    /// <summary>
    /// The text between the descriptions of two targets, in each language. Used only if <see cref="targetUseOneBox"/> is true.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] targetSeparation = PerLanguage.Text("");
    public bool ownTargetInfo;
    public TargetInformationDisplay? targetInfo;

    // The combatants whom the boxes describe, and the boxes themselves.
    private readonly List<Combatant> targets = [];
    private readonly List<GUIBox> targetBox = [];
    private Combatant? user;
    private GUIBox? ownUserBox;

    /// <summary>
    /// Whether the box about the action's user is the first one in <see cref="targetBox"/>, because it looks the same as the boxes of the
    /// targets. Otherwise it is stored in <see cref="ownUserBox"/>.
    /// </summary>
    private bool UserBoxInTargetList =>
        userBoxID == targetBoxID && !atUserObject && !atTargetObject && showTargetChanges && !targetUseOneBox;

    private GUIBox? UserBox => !UserBoxInTargetList ? ownUserBox : targetBox is [var first, ..] ? first : null;

    /// <summary>
    /// Shows the boxes about the user and the targets. Boxes that are already open stay open, and show the new information.
    /// </summary>
    public void Show(Combatant user, List<Combatant> targets, IShortcut shortcut)
    {
        if (!battleSystemCheck.Check())
            return;
        this.user = user;
        this.targets.Clear();
        this.targets.AddRange(targets);
        var count = showUserChanges && ShowUser(user, shortcut) ? 1 : 0;
        if (showTargetChanges && targets.Count > 0)
            count += ShowTargets(user, shortcut, count);
        DropBoxFrom(count);
        // Boxes that are visible only while the pointer is over their combatant are hidden at first. If the pointer is already
        // over one of these combatants, shows that combatant's box.
        CombatantCursorOver(Tarv.Battle.CursorOverCombatant, changed: true);
    }

    public void Show() { }

    /// <returns>True if the user's box is the first one in the list of the targets' boxes. False if it is a separate box.</returns>
    private bool ShowUser(Combatant user, IShortcut shortcut)
    {
        var display = OwnOrDefault.Of(ownUserInfo, userInfo, Tarv.TextDisplaySettings.targetInfoDisplay);
        var info = new StatusChangeInformation(shortcut, user);
        var (title, text) = (display.GetTitle(user, info, shortcut), display.GetText(user, info, shortcut, false));
        var hud = GetHUD(user, useUserHUD, userHudID, isBestiary: false);
        if (UserBoxInTargetList)
        {
            AddBox(0, title, text, hud, user).hidden = userCursorOver;
            return true;
        }
        if (GUIBox.IsActive(ownUserBox))
        {
            Update(ownUserBox!, title, text, hud);
            return false;
        }
        ownUserBox = Create(userBoxID, title, text, hud);
        ownUserBox.hidden = userCursorOver;
        if (atUserObject)
            PlaceAt(ownUserBox, user, userChildName, userPositionOffset);
        ownUserBox.InitIn();
        return false;
    }

    /// <summary>Shows the boxes about the targets, and returns the number of these boxes.</summary>
    private int ShowTargets(Combatant user, IShortcut shortcut, int first)
    {
        var display = OwnOrDefault.Of(ownTargetInfo, targetInfo, Tarv.TextDisplaySettings.targetInfoDisplay);
        if (targetUseOneBox)
        {
            AddBox(first, display.GetTitle(combatant: null, info: null, shortcut),
                JoinTexts(display, user, targets, shortcut, targetSeparation, targetBestiaryInformation), null, null);
            return 1;
        }
        for (var i = 0; i < targets.Count; i++)
        {
            var target = targets[i];
            var isBestiary = targetBestiaryInformation && !IsOwn(target);
            if (isBestiary)
                target.FindBestiaryEntry();
            var info = new StatusChangeInformation(shortcut, user, target);
            AddBox(first + i, display.GetTitle(target, info, shortcut), display.GetText(target, info, shortcut, isBestiary),
                GetHUD(target, useTargetHUD, targetHudID, isBestiary), target).hidden = targetCursorOver;
        }
        return targets.Count;
    }

    /// <summary>Returns a single text that describes what would happen to each target.</summary>
    internal static string JoinTexts(
        TargetInformationDisplay display, Combatant user, List<Combatant> targets, IShortcut shortcut, string[] separation, bool isBestiary) =>
        string.Join(separation.Spoken(), targets.ConvertAll(target =>
        {
            var hides = isBestiary && !IsOwn(target);
            if (hides)
                target.FindBestiaryEntry();
            return display.GetText(target, new(shortcut, user, target), shortcut, hides);
        }));

    /// <summary>
    /// Returns whether the target is in the player's group. The player knows everything about such a combatant, whatever the bestiary says.
    /// </summary>
    private static bool IsOwn(Combatant target) => target.Group == Tarv.Game.ActiveGroup;

    /// <summary>Updates the box at the index in <see cref="targetBox"/>, or adds a new box if there is none. Returns the box.</summary>
    /// <param name="combatant">The combatant beside whom the box is placed if <see cref="atTargetObject"/> is true;
    /// null if the box is about several combatants.</param>
    private GUIBox AddBox(int index, string title, string text, CombatantHUDWrapper? data, Combatant? combatant)
    {
        if (index < targetBox.Count)
        {
            var known = targetBox[index];
            Update(known, title, text, data);
            if (atTargetObject && combatant != null)
                PlaceAt(known, combatant, targetChildName, targetPositionOffset);
            return known;
        }
        var box = Create(targetBoxID, title, text, data);
        targetBox.Add(box);
        if (atTargetObject)
        {
            if (combatant != null)
                PlaceAt(box, combatant, targetChildName, targetPositionOffset);
        }
        else if (index > 0)
        {
            if (isRelative)
                box.SetRelativeTo(targetBox[index - 1], relativeTo);
            box.BaseOffset = isRelative ? targetPositionOffset : targetPositionOffset * index;
        }
        box.InitIn();
        return box;
    }

    private GUIBox Create(int boxID, string title, string text, CombatantHUDWrapper? data)
    {
        var box = Tarv.GUIBoxes.Create(boxID);
        box.controlable = false;
        box.Content = new DialogueContent(text, title, controller: this) { Data = data };
        return box;
    }

    private static void Update(GUIBox box, string title, string text, CombatantHUDWrapper? data)
    {
        if (box.Content is not DialogueContent content)
            return;
        content.Data = data;
        content.Update(text, title, resetScrollPosition: true);
    }

    private static void PlaceAt(GUIBox box, Combatant combatant, string childName, Vector2 offset)
    {
        box.AtObject = TransformHelper.GetChildObject(childName, combatant.SpawnedObject);
        box.BaseOffset = offset;
    }

    private static CombatantHUDWrapper? GetHUD(Combatant combatant, bool useHUD, int hudID, bool isBestiary) =>
        useHUD && Tarv.HUDs.Get(hudID).settings is CombatantHUDSetting { element: { Length: > 0 } elements } ? new(combatant, elements, isBestiary) : null;

    private void DropBoxFrom(int index)
    {
        for (var i = targetBox.Count - 1; i >= index; i--)
        {
            CloseBox(targetBox[i]);
            targetBox.RemoveAt(i);
        }
    }

    private static void CloseBox(GUIBox? box)
    {
        if (GUIBox.IsActive(box))
            box!.InitOut();
    }

    /// <summary>Shows or hides the boxes that are visible only while the pointer is over their combatant.</summary>
    /// <param name="combatant">The combatant under the pointer; null for none.</param>
    /// <param name="changed">Whether the pointer has just reached or left a combatant.</param>
    public void CombatantCursorOver(Combatant? combatant, bool changed)
    {
        var hasMoved = Tarv.Control.MouseMoved;
        if (showUserChanges && userCursorOver && (changed || userCursorMoveOnly && hasMoved))
            UserBox?.hidden = combatant != user;
        if (!targetCursorOver || targetUseOneBox || !(changed || targetCursorMoveOnly && hasMoved))
            return;
        var first = showUserChanges && UserBoxInTargetList ? 1 : 0;
        for (var i = 0; i < targets.Count && first + i < targetBox.Count; i++)
            targetBox[first + i].hidden = combatant != targets[i];
    }

    public void Close()
    {
        user = null;
        targets.Clear();
        CloseBox(ownUserBox);
        ownUserBox = null;
        DropBoxFrom(0);
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin) { }

    public void ChoiceSelected(int index, GUIBox origin) => Close();

    public void Canceled(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        Close();
    }
}

/// <summary>Asks the player to confirm an action on the chosen targets.</summary>
public class TargetConfirmationChoice : YesNoBox
{
    /// <summary>The battle systems in which the player has to confirm actions.</summary>
    public BattleSystemCheck battleSystemCheck = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;

    /// <summary>
    /// The question's title, in each language: "%n", "%d" and "%i" are the name, description and icon of the ability
    /// or item. Used only if <see cref="useTitle"/> is true.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>
    /// The question, in each language: "%user" and "%target" say what would happen to the action's user and to the targets.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("%user\n\n%target");

    /// <summary>
    /// Whether the player answers with <see cref="yesButton"/> and <see cref="noButton"/>, instead of the GUI box's usual buttons.
    /// </summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    /// <summary>
    /// Whether <see cref="userInfo"/> defines how the question describes the action's user. Otherwise the text display settings
    /// define it.
    /// </summary>
    public bool ownUserInfo;
    public TargetInformationDisplay? userInfo;

    /// <summary>
    /// Whether the question that confirms an action hides what the bestiary doesn't know yet about targets outside the player's group.
    /// </summary>
    public bool targetBestiaryInformation;

    /// <summary>The text between the descriptions of two targets, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] targetSeparation = PerLanguage.Text("");
    public bool ownTargetInfo;
    public TargetInformationDisplay? targetInfo;

    private BaseAction? action;
    private QuestionClosed? callback;

    /// <param name="callback">Called with true if the player confirms the action, otherwise with false.</param>
    public void Show(BaseAction action, QuestionClosed callback)
    {
        (this.action, this.callback) = (action, callback);
        Show();
    }

    public override void Show()
    {
        var (name, text) = action is TargetedAction { Shortcut: { } shortcut, User: { } user }
            ? (useTitle ? title.Spoken().FillContent(shortcut) : "", GetText(user, action.target ?? [], shortcut)) : ("", "");
        Open(guiBoxID, name, text, useChoice, yesButton, noButton);
    }

    private string GetText(Combatant user, List<Combatant> targets, IShortcut shortcut)
    {
        var general = Tarv.TextDisplaySettings.targetInfoDisplay;
        return message.Spoken().Fill(
            ("%user", OwnOrDefault.Of(ownUserInfo, userInfo, general).GetText(user, new(shortcut, user), shortcut, false)),
            ("%target", TargetInformationChoice.JoinTexts(
                OwnOrDefault.Of(ownTargetInfo, targetInfo, general), user, targets, shortcut, targetSeparation, targetBestiaryInformation)));
    }

    protected override void Answer(bool accepted)
    {
        var told = callback;
        callback = null;
        told?.Invoke(accepted);
    }
}
