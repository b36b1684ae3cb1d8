using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class HUDStatus : HUDElement
{
    public HUDStatusType type;
    public HUDStatusCombatantOrigin combatantOrigin;
    public int originTargetIndex;
    public Dictionary<string, BestiaryEntry>? information;
    public float criticalChance; // TODO starts as: absent
    public bool useRequirements;
    public bool checkGameStates;
    public Consider hasStatusPreview = Consider.Ignore;
    public Consider isPreviewBlink = Consider.Ignore;
    public Consider isMenuUser = Consider.Ignore;
    public Consider isShopUser = Consider.Ignore;
    public SimpleCombatantRequirement? requirement;
    public GameState? gameState;
    public HUDCombatantClickType clickType;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int callScreenID;
    public bool closeScreen;
    public bool closeScreenChange = true;
    public bool screenUseReq;
    [TarvEditorInfo(TarvDataType.Requirement)] public int screenReqID;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;
    public SoundClip? clickClip;
    public float clickVolume = 1;

    public HUDStatusCombatantOrigin GetCombatantOrigin(ref Combatant combatant) => throw new NotImplementedException();

    public bool CheckRequirementsOrigin(Combatant combatant) => throw new NotImplementedException();

    public bool CheckRequirements(Combatant combatant) => throw new NotImplementedException();

    public bool HasTurnOrder => throw new NotImplementedException();

    public List<object> CreateLabels(GUIBox box, out List<BaseLabel> label, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}

public enum HUDStatusType
{
    Information = 0, Faction = 1, StatusValue = 2, StatusEffect = 3, AttackAttribute = 4, DefenceAttribute = 5,
    DefenceAttributeID = 6, Timebar = 7, CastTime = 8, InventorySpace = 9, Portrait = 10, Shortcut = 11, Equipment = 12,
    DelayTime = 13, ActionsPerTurn = 14, GridMoveRange = 15, ActionTime = 16, Console = 17, HitChance = 18, CriticalChance = 19,
}

public enum HUDStatusCombatantOrigin { User = 0, GroupTarget = 1, IndividualTarget = 2, LastTarget = 3 }

public enum HUDCombatantClickType { None = 0, MenuScreen = 1, ChangeMenuUser = 2, ChangePlayer = 3, SelectTarget = 4, GlobalEvent = 5 }

public enum HUDStatusOrigin { Current = 0, Preview = 1, PreviewHide = 2, PreviewHideNoChange = 3, PreviewHideChange = 4 }
