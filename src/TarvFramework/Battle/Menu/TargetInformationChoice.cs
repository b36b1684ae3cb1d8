using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>Boxes that show during the choice of targets what an ability or item would do.</summary>
public class TargetInformationChoice : BaseData, IChoice
{
    /// <summary>In which battles these boxes are shown.</summary>
    public BattleSystemCheck battleSystemCheck = new();
    public bool showUserChanges;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int userBoxID;

    /// <summary>The box about the user stands only while the cursor is over him.</summary>
    public bool userCursorOver;

    /// <summary>Whether the cursor is over him is asked at each move of the mouse, not only when it comes to somebody else.</summary>
    public bool userCursorMoveOnly;

    /// <summary>The box about the user stands beside him.</summary>
    public bool atUserObject;

    /// <summary>The path of the user's child beside which the box stands, like "Body/Head"; empty means the user himself.</summary>
    public string userChildName = "";
    public Vector2 userPositionOffset;

    /// <summary>The box about the user also shows a combatant HUD, <see cref="userHudID"/>.</summary>
    public bool useUserHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int userHudID;

    /// <summary>What the box tells is said here, not by the text display settings.</summary>
    public bool ownUserInfo;
    public TargetInformationDisplay? userInfo;
    public bool showTargetChanges;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int targetBoxID;

    /// <summary>Tells of enemies only what the bestiary knows.</summary>
    public bool targetBestiaryInformation;

    /// <summary>One box tells about all targets; otherwise each has a box of its own.</summary>
    public bool targetUseOneBox;

    /// <summary>A target's box stands only while the cursor is over the target. One box for all always stands.</summary>
    public bool targetCursorOver;

    /// <summary>Whether the cursor is over a target is asked at each move of the mouse, not only when it comes to somebody else.</summary>
    public bool targetCursorMoveOnly;

    /// <summary>Each target's box stands beside the target.</summary>
    public bool atTargetObject;
    public string targetChildName = "";

    /// <summary>Each target's box is placed from the box before it.</summary>
    public bool isRelative;

    /// <summary>The corner of the box before from which the next one is placed; only with <see cref="isRelative"/>.</summary>
    public TextAnchor relativeTo;

    /// <summary>How far a target's box stands from the target or the box before. Otherwise each box is shifted by this from the one before.</summary>
    public Vector2 targetPositionOffset;
    public bool useTargetHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int targetHudID;

    /// <summary>What stands between the texts of two targets, in each language, where one box tells about all.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] targetSeparation = PerLanguage.Text("");
    public bool ownTargetInfo;
    public TargetInformationDisplay? targetInfo;

    // Who is shown, and in which boxes.
    private readonly List<Combatant> targets = [];
    private readonly List<GUIBox> targetBox = [];
    private Combatant? user;
    private GUIBox? ownUserBox;

    /// <summary>Where both look alike, the user's box is the first of the targets'.</summary>
    private bool UserBoxInTargetList =>
        userBoxID == targetBoxID && !atUserObject && !atTargetObject && showTargetChanges && !targetUseOneBox;

    private GUIBox? UserBox => !UserBoxInTargetList ? ownUserBox : targetBox is [var first, ..] ? first : null;

    /// <summary>Boxes that are open already change their texts.</summary>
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
        // New boxes don't know yet whom the pointer is over.
        CombatantCursorOver(Tarv.Battle.CursorOverCombatant, changed: true);
    }

    public void Show() { }

    /// <returns>True when it takes the first of the targets' boxes.</returns>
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

    /// <summary>Answers the number of boxes that it needs.</summary>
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

    /// <summary>What would happen to each target, one after another.</summary>
    internal static string JoinTexts(
        TargetInformationDisplay display, Combatant user, List<Combatant> targets, IShortcut shortcut, string[] separation, bool isBestiary) =>
        string.Join(separation.Spoken(), targets.ConvertAll(target =>
        {
            var hides = isBestiary && !IsOwn(target);
            if (hides)
                target.FindBestiaryEntry();
            return display.GetText(target, new(shortcut, user, target), shortcut, hides);
        }));

    /// <summary>The player knows his own beast, whatever he knows of its kin.</summary>
    private static bool IsOwn(Combatant target) => target.Group == Tarv.Game.ActiveGroup;

    /// <summary>Answers the box at that place; a new one only joins behind the others.</summary>
    /// <param name="combatant">At whom the box can stand.</param>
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

    /// <summary>Some boxes show only while the pointer is over whom they are about.</summary>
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

/// <summary>Asks whether an action is to be used on the chosen targets.</summary>
public class TargetConfirmationChoice : YesNoBox
{
    /// <summary>In which battles the player is asked.</summary>
    public BattleSystemCheck battleSystemCheck = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;

    /// <summary>The question's title, in each language: "%n", "%d" and "%i" are the name, description and icon of what is used.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>The question, in each language: "%user" and "%target" are what would happen to them.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("%user\n\n%target");

    /// <summary>Whether to offer two choices with their own texts, instead of the GUI box's usual buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    /// <summary>What is told about the user is said here, not by the text display settings.</summary>
    public bool ownUserInfo;
    public TargetInformationDisplay? userInfo;

    /// <summary>Tells of enemies only what the bestiary knows.</summary>
    public bool targetBestiaryInformation;

    /// <summary>What stands between the texts of two targets, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] targetSeparation = PerLanguage.Text("");
    public bool ownTargetInfo;
    public TargetInformationDisplay? targetInfo;

    private BaseAction? action;
    private QuestionClosed? callback;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (useChoice)
            ReadOlderButtons(data, ref yesButton, ref noButton);
    }

    /// <param name="callback">Hears whether the player accepts.</param>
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
