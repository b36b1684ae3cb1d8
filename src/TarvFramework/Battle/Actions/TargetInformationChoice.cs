/*
 * Holds the settings and the display state for showing the player information about an action's
 * user and its targets. TargetInformationChoice configures the two sides separately, each with its
 * own GUI box or HUD and position, and keeps one box for the user but an array of boxes for
 * targets. TargetConfirmationChoice has a single box, with a title, a message and optional
 * buttons. Both keep settings and display state in the same object, so an instance has room for
 * the state of one display at a time.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class TargetInformationChoice : BaseData
{
    public BattleSystemCheck? battleSystemCheck;
    public bool showUserChanges;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int userBoxID;
    public bool userCursorOver;
    public bool userCursorMoveOnly;
    public bool atUserObject;
    public string userChildName = "";
    public Vector2 userPositionOffset;
    public bool useUserHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int userHudID;
    public bool ownUserInfo;
    /// <summary>
    /// Set independently of ownUserInfo: the flag can be true while this is still null.
    /// </summary>
    public TargetInformationDisplay? userInfo;
    public bool showTargetChanges;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int targetBoxID;
    public bool targetBestiaryInformation;
    public bool targetUseOneBox;
    public bool targetCursorOver;
    public bool targetCursorMoveOnly;
    public bool atTargetObject;
    public string targetChildName = "";
    public bool isRelative;
    public TextAnchor relativeTo;
    public Vector2 targetPositionOffset;
    public bool useTargetHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int targetHudID;
    [TarvEditorArray(TarvDataType.Language)] public string[] targetSeparation = PerLanguage.Text("");
    public bool ownTargetInfo;
    public TargetInformationDisplay? targetInfo;
    public GUIBox? userBox;
    /// <summary>
    /// Starts empty, so its length can be read before a box exists, whereas userBox starts as null.
    /// </summary>
    public GUIBox[] targetBox = [];
    /// <summary>
    /// Starts below the first array index, 0, so it must not be used as an index before it is set.
    /// </summary>
    public int current = -1;

    public void Show(Combatant user, List<Combatant> targets, IShortcut shortcut) => throw new NotImplementedException();

    public bool CombatantCursorOver(Combatant? combatant, bool changed) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public Combatant? GetHUD(Combatant combatant, bool useHUD, int hudID, bool isBestiary) => throw new NotImplementedException();
}

public class TargetConfirmationChoice : BaseData
{
    public BattleSystemCheck? battleSystemCheck;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    /// <summary>
    /// Unlike message, this starts without entries, so reading the text of any language fails until
    /// the array is filled.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("%user\n\n%target");
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;
    public bool ownUserInfo;
    public TargetInformationDisplay? userInfo;
    public bool targetBestiaryInformation;
    [TarvEditorArray(TarvDataType.Language)] public string[] targetSeparation = PerLanguage.Text("");
    public bool ownTargetInfo;
    public TargetInformationDisplay? targetInfo;
    public GUIBox? box;
    public int current = -1;
    public ButtonClick? callback;
    public string tmpTitle = "";
    public string tmpText = "";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: yesButton, noButton
    }

    public void Show(BaseAction action, Notify callback) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();
}
