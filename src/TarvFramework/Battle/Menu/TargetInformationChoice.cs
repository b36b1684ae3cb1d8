using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Boxes that show during the choice of targets what an ability or item would do.</summary>
public class TargetInformationChoice : BaseData, IChoice
{
    /// <summary>In which battles they show.</summary>
    public BattleSystemCheck battleSystemCheck = new();
    public bool showUserChanges;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int userBoxID;

    /// <summary>Only while the cursor is over the user.</summary>
    public bool userCursorOver;
    public bool userCursorMoveOnly;

    /// <summary>The box stands at the user.</summary>
    public bool atUserObject;
    public string userChildName = "";
    public Vector2 userPositionOffset;
    public bool useUserHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int userHudID;

    /// <summary>Else the text display settings' texts.</summary>
    public bool ownUserInfo;
    public TargetInformationDisplay? userInfo;
    public bool showTargetChanges;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int targetBoxID;

    /// <summary>Only what the bestiary knows of the target.</summary>
    public bool targetBestiaryInformation;
    public bool targetUseOneBox;
    public bool targetCursorOver;
    public bool targetCursorMoveOnly;
    public bool atTargetObject;
    public string targetChildName = "";

    /// <summary>Each box counts from the one before.</summary>
    public bool isRelative;
    public TextAnchor relativeTo;
    public Vector2 targetPositionOffset;
    public bool useTargetHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int targetHudID;
    [TarvEditorArray(TarvDataType.Language)] public string[] targetSeparation = PerLanguage.Text("");
    public bool ownTargetInfo;
    public TargetInformationDisplay? targetInfo;

    public void Show(Combatant user, List<Combatant> targets, IShortcut shortcut) => throw new NotImplementedException();

    public void Show() { }

    public void CombatantCursorOver(Combatant? combatant, bool changed) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin) { }

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

/// <summary>Asks whether an action is to be used on the chosen targets.</summary>
public class TargetConfirmationChoice : BaseData, IChoice
{
    /// <summary>In which battles it asks.</summary>
    public BattleSystemCheck battleSystemCheck = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("%user\n\n%target");

    /// <summary>Asks by two choices instead of the box's own buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;
    public bool ownUserInfo;
    public TargetInformationDisplay? userInfo;
    public bool targetBestiaryInformation;
    [TarvEditorArray(TarvDataType.Language)] public string[] targetSeparation = PerLanguage.Text("");
    public bool ownTargetInfo;
    public TargetInformationDisplay? targetInfo;

    /// <param name="callback">Hears whether the player accepts.</param>
    public void Show(BaseAction action, QuestionClosed callback) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
