using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum HUDStatusType
{
    Information = 0, Faction = 1, StatusValue = 2, StatusEffect = 3, AttackAttribute = 4, DefenceAttribute = 5,
    DefenceAttributeID = 6, Timebar = 7, CastTime = 8, InventorySpace = 9, Portrait = 10, Shortcut = 11, Equipment = 12,
    DelayTime = 13, ActionsPerTurn = 14, GridMoveRange = 15, ActionTime = 16, Console = 17, HitChance = 18, CriticalChance = 19,
}

/// <summary>Whose values are shown: the HUD's combatant's own, or those of somebody it aims or aimed at.</summary>
public enum HUDStatusCombatantOrigin { User = 0, GroupTarget = 1, IndividualTarget = 2, LastTarget = 3 }

public enum HUDCombatantClickType { None = 0, MenuScreen = 1, ChangeMenuUser = 2, ChangePlayer = 3, SelectTarget = 4, GlobalEvent = 5 }

/// <summary>The current value or the previewed one, and when a preview is hidden.</summary>
public enum HUDStatusOrigin { Current = 0, Preview = 1, PreviewHide = 2, PreviewHideNoChange = 3, PreviewHideChange = 4 }

/// <summary>One kind of information about a combatant.</summary>
public class HUDStatus : HUDElement
{
    public HUDStatusType type;
    public HUDStatusCombatantOrigin combatantOrigin;
    public int originTargetIndex;

    // The settings of each type, of which only one is there.

    public StatusTextHUD? information;
    public FactionTextHUD? faction;
    public StatusValueHUD? status;
    public EffectTextHUD? effect;
    public AtkAttrHUD? atkAttr;
    public DefAttrHUD? defAttr;
    public DefIDHUD? defID;
    public TimebarHUD? timebar;
    public CastTimeHUD? castTime;
    public InventorySpaceHUD? invSpace;
    public PortraitHUD? portrait;
    public ShortcutHUD? shortcut;
    public EquipmentHUD? equipment;
    public DelayTimeHUD? delayTime;
    public ActionsPerTurnHUD? actionsPerTurn;
    public GridMoveRangeHUD? gridMoveRange;
    public ActionTimeHUD? actionTime;
    public CombatantConsoletHUD? console;
    public ChanceHUD? hitChance;
    public ChanceHUD? criticalChance;

    // When it is shown.

    public bool useRequirements;
    public bool checkGameStates;
    public Consider hasStatusPreview = Consider.Ignore;

    /// <summary>While previews blink: their visible phase, or the hidden one.</summary>
    public Consider isPreviewBlink = Consider.Ignore;
    public Consider isMenuUser = Consider.Ignore;
    public Consider isShopUser = Consider.Ignore;
    public SimpleCombatantRequirement? requirement;
    public GameState? gameState;

    /// <summary>What a click does.</summary>
    public HUDCombatantClickType clickType;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int callScreenID;

    /// <summary>A click closes the screen again: always, or only for the combatant that it shows.</summary>
    public bool closeScreen;
    public bool closeScreenChange = true;
    public bool screenUseReq;
    [TarvEditorInfo(TarvDataType.Requirement)] public int screenReqID;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;
    public SoundClip? clickClip;
    public float clickVolume = 1;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        var (key, useBar) = type switch
        {
            HUDStatusType.StatusValue => (nameof(status), status?.useBar),
            HUDStatusType.Timebar => (nameof(timebar), timebar?.useBar),
            HUDStatusType.CastTime => (nameof(castTime), castTime?.useBar),
            HUDStatusType.InventorySpace => (nameof(invSpace), invSpace?.useBar),
            HUDStatusType.Equipment => (nameof(equipment), equipment?.useBar),
            HUDStatusType.DelayTime => (nameof(delayTime), delayTime?.useBar),
            HUDStatusType.ActionsPerTurn => (nameof(actionsPerTurn), actionsPerTurn?.useBar),
            HUDStatusType.GridMoveRange => (nameof(gridMoveRange), gridMoveRange?.useBar),
            HUDStatusType.ActionTime => (nameof(actionTime), actionTime?.useBar),
            _ => ("", false),
        };
        if (useBar == true)
            ReadOlderBar(data.GetFile(key));
    }

    /// <summary>Whose values are shown for the HUD's combatant.</summary>
    public Combatant? GetCombatantOrigin(Combatant? combatant) => throw new NotImplementedException();

    /// <summary>For the combatant whose values are shown.</summary>
    public bool CheckRequirements(Combatant? combatant) => throw new NotImplementedException();

    /// <summary>For the HUD's combatant, and without regard to previews: asked in each frame.</summary>
    public bool CheckRequirementsOrigin(Combatant? combatant) => throw new NotImplementedException();

    // Of what the HUD must be told to keep it up to date.

    public bool HasTurnOrder => throw new NotImplementedException();

    public bool HasPreviewBlink => throw new NotImplementedException();

    public bool HasCheckTickUpdate => throw new NotImplementedException();

    public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => CreateLabels(box, combatant, false, bounds);

    /// <param name="isBestiary">Hides what the player doesn't know yet.</param>
    public List<BaseLabel>? CreateLabels(
        GUIBox box, Combatant? combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();

    public override bool CheckClick(Combatant? owner, Vector2 position) => throw new NotImplementedException();
}
