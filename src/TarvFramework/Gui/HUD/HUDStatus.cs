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

/// <summary>
/// The combatant whose values an element shows: the HUD's own combatant, a target that the whole group or this combatant
/// has selected, or this combatant's last target.
/// </summary>
public enum HUDStatusCombatantOrigin { User = 0, GroupTarget = 1, IndividualTarget = 2, LastTarget = 3 }

/// <summary>What a click on a combatant's HUD does. The menu user is the combatant for whom the menu screens are open.</summary>
public enum HUDCombatantClickType { None = 0, MenuScreen = 1, ChangeMenuUser = 2, ChangePlayer = 3, SelectTarget = 4, GlobalEvent = 5 }

/// <summary>
/// Whether an element shows the current value or the previewed one. The options with "Hide" show nothing if there is no preview.
/// "PreviewHideNoChange" also hides values that the preview leaves unchanged, and "PreviewHideChange" those that it changes.
/// </summary>
public enum HUDStatusOrigin { Current = 0, Preview = 1, PreviewHide = 2, PreviewHideNoChange = 3, PreviewHideChange = 4 }

/// <summary>A HUD element that shows one kind of information about a combatant.</summary>
public class HUDStatus : HUDElement
{
    public HUDStatusType type;

    /// <summary>The combatant whose values are shown, for example the HUD's own combatant or a selected target.</summary>
    public HUDStatusCombatantOrigin combatantOrigin;

    /// <summary>
    /// The index of a target selection in the battle settings. The element shows the target selected there. Used only if
    /// <see cref="combatantOrigin"/> is "GroupTarget" or "IndividualTarget".
    /// </summary>
    public int originTargetIndex;

    // The settings for each type of information. All except those for the chosen type are null.

    /// <summary>
    /// A text about the combatant. In this text, "%n", "%d" and "%i" stand for the combatant's name,
    /// description and icon, and "%" for the level.
    /// </summary>
    /// <remarks>"%c" is the class level. "%cn", "%cd" and "%ci" describe the class, "%tn", "%td" and "%ti" the type. "%ft0%" is the first
    /// text of the faction. In turn-based battles, "%t" is the combatant's turn and "%to" the place in the turn order.</remarks>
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

    // The following fields decide when the element is shown.

    /// <summary>
    /// Whether the element is shown only while its conditions are met, such as <see cref="requirement"/>. Otherwise it is always shown.
    /// </summary>
    public bool useRequirements;

    /// <summary>
    /// Whether the element is shown only while the conditions in <see cref="gameState"/> are met; used
    /// only if <see cref="useRequirements"/> is true.
    /// </summary>
    public bool checkGameStates;

    /// <summary>
    /// When the element is shown: only while changes of the combatant's values are previewed ("Yes"), only
    /// without a preview ("No"), or always ("Ignore").
    /// </summary>
    public Consider hasStatusPreview = Consider.Ignore;

    /// <summary>
    /// During a preview, the display blinks between the current and the previewed values. The element can be shown only with the previewed
    /// ones ("Yes"), only with the current ones ("No"), or all the time ("Ignore").
    /// </summary>
    public Consider isPreviewBlink = Consider.Ignore;

    /// <summary>
    /// The combatants for whom the element is shown: only the one for whom a menu is open ("Yes"), only others ("No"), or all ("Ignore").
    /// </summary>
    public Consider isMenuUser = Consider.Ignore;

    /// <summary>
    /// The combatants for whom the element is shown: only the one who buys and sells in a shop
    /// ("Yes"), only others ("No"), or all ("Ignore").
    /// </summary>
    public Consider isShopUser = Consider.Ignore;
    public SimpleCombatantRequirement? requirement;
    public GameState? gameState;

    /// <summary>What happens when the player clicks on the element. For example, it can open a menu screen.</summary>
    public HUDCombatantClickType clickType;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int callScreenID;

    /// <summary>Whether a click closes the menu screen <see cref="callScreenID"/> if that is already open.</summary>
    public bool closeScreen;

    /// <summary>
    /// Whether clicking another combatant shows that combatant in the open menu screen, instead of closing the
    /// screen; used only if <see cref="closeScreen"/> is true.
    /// </summary>
    public bool closeScreenChange = true;

    /// <summary>Whether a click opens the menu screen only if the requirement <see cref="screenReqID"/> is met.</summary>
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

    /// <summary>
    /// Returns the combatant whose values this element shows. <see cref="combatantOrigin"/> decides whether this is the
    /// HUD's own <paramref name="combatant"/>, or a selected or last target. Returns null if there is no such target.
    /// Elements that show shortcuts always use the HUD's own combatant.
    /// </summary>
    public Combatant? GetCombatantOrigin(Combatant? combatant) =>
        combatant == null || type == HUDStatusType.Shortcut ? combatant : combatantOrigin switch
        {
            HUDStatusCombatantOrigin.GroupTarget => combatant.Group.SelectedTargets[originTargetIndex],
            HUDStatusCombatantOrigin.IndividualTarget => combatant.SelectedTargets[originTargetIndex],
            HUDStatusCombatantOrigin.LastTarget => combatant.Battle.LastTargets is [var first, ..] ? first : null,
            _ => combatant,
        };

    /// <summary>Returns whether the element's conditions for being shown are met.</summary>
    /// <param name="combatant">The combatant whose values the element shows, as returned by <see cref="GetCombatantOrigin"/>.</param>
    public bool CheckRequirements(Combatant? combatant)
    {
        if (!useRequirements)
            return true;
        if (combatant == null)
            return false;
        var hasPreview = combatant.Status.Preview != null;
        return hasStatusPreview.Fits(hasPreview) && (!hasPreview || isPreviewBlink.Fits(Tarv.GUI.PreviewBlinkVisible)) && CheckLasting(combatant);
    }

    /// <summary>
    /// Returns whether the element's conditions for being shown are met, apart from those about previews. Called every frame.
    /// </summary>
    /// <param name="combatant">The combatant to whom the HUD belongs. The element can show the values of another
    /// combatant, such as this combatant's target.</param>
    public bool CheckRequirementsOrigin(Combatant? combatant) =>
        !useRequirements || GetCombatantOrigin(combatant) is { } shown && CheckLasting(shown);

    private bool CheckLasting(Combatant combatant) =>
        Tarv.Menu.IsUser(combatant, isMenuUser, isShopUser) && (!checkGameStates || gameState?.Check() != false) && requirement?.Check(combatant) != false;

    #region Which changes require an update

    public bool HasTurnOrder => type == HUDStatusType.Information && (information?.text).Spoken().Contains("%to");

    public bool HasPreviewBlink => type switch
    {
        HUDStatusType.StatusValue => status is { origin: not HUDStatusOrigin.Current, usePreviewBlink: true },
        HUDStatusType.AttackAttribute => atkAttr is { origin: not HUDStatusOrigin.Current, usePreviewBlink: true },
        HUDStatusType.DefenceAttribute => defAttr is { origin: not HUDStatusOrigin.Current, usePreviewBlink: true },
        HUDStatusType.DefenceAttributeID => defID is { origin: not HUDStatusOrigin.Current, usePreviewBlink: true },
        _ => false,
    };

    /// <summary>Whether the element's conditions must be checked every frame, because nothing notifies the HUD when they change.</summary>
    public bool HasCheckTickUpdate => useRequirements
        && (checkGameStates || isMenuUser != Consider.Ignore || isShopUser != Consider.Ignore || requirement?.condition.gameVariable.Length > 0);

    public bool HasConsole => type == HUDStatusType.Console && Tarv.ConsoleSettings.useCombatantConsoles;

    #endregion

    public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => CreateLabels(box, combatant, false, bounds);

    /// <param name="isBestiary">Whether to hide what the player hasn't found out about the combatant yet, as in the bestiary.</param>
    public List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, bool isBestiary, Rect bounds)
    {
        if (GetCombatantOrigin(combatant) is not { } shown || !CheckRequirements(shown))
            return null;
        var battle = Tarv.Battle.IsBattleRunning ? Tarv.Battle : null;
        var preview = shown.Status.Preview is { isChanceAvailable: true } chances ? chances : null;
        return type switch
        {
            HUDStatusType.Information => information?.Lay(Write(information.text.Spoken(), shown), box, bounds),
            HUDStatusType.Faction => faction?.CreateLabels(box, shown, bounds),
            HUDStatusType.StatusValue => status?.CreateLabels(box, shown, isBestiary, bounds),
            HUDStatusType.StatusEffect => effect?.CreateLabels(box, shown, bounds),
            HUDStatusType.AttackAttribute => atkAttr?.CreateLabels(box, shown, isBestiary, bounds),
            HUDStatusType.DefenceAttribute => defAttr?.CreateLabels(box, shown, isBestiary, bounds),
            HUDStatusType.DefenceAttributeID => defID?.CreateLabels(box, shown, isBestiary, bounds),
            HUDStatusType.Timebar when battle is { IsActiveTime: true } => timebar?.CreateLabels(box, shown, bounds),
            HUDStatusType.CastTime when shown.Actions.IsCastingAbility => castTime?.CreateLabels(box, shown, bounds),
            HUDStatusType.InventorySpace => invSpace?.CreateLabels(box, shown, bounds),
            HUDStatusType.Portrait => portrait == null ? null : CreatePortrait(box, shown, bounds),
            HUDStatusType.Shortcut => shortcut?.CreateLabels(box, shown, bounds),
            HUDStatusType.Equipment => equipment?.CreateLabels(box, shown, isBestiary, bounds),
            HUDStatusType.DelayTime when shown.Battle.DelayTime > 0 => delayTime?.CreateLabels(box, shown, bounds),
            HUDStatusType.ActionsPerTurn when battle is { IsTurnBased: true } or { IsPhase: true } => actionsPerTurn?.CreateLabels(box, shown, bounds),
            HUDStatusType.GridMoveRange when Tarv.Battle.Grid.IsAlive() => gridMoveRange?.CreateLabels(box, shown, bounds),
            HUDStatusType.ActionTime when HasActionTime(battle) => actionTime?.CreateLabels(box, shown, bounds),
            HUDStatusType.Console when HasConsole => console?.CreateLabels(box, shown, bounds),
            HUDStatusType.HitChance when preview != null => hitChance?.CreateLabels(box, preview.useHitChance, preview.hitChance, bounds),
            HUDStatusType.CriticalChance when preview != null => criticalChance?.CreateLabels(box, preview.hasCritical, preview.criticalChance, bounds),
            _ => null,
        };
    }

    private static bool HasActionTime(Battle? battle) => battle?.System is TurnBasedBattle { actionTime.useActionTime: true }
        or ActiveTimeBattle { actionTime.useActionTime: true } or PhaseBattle { actionTime.useActionTime: true };

    private List<BaseLabel>? CreatePortrait(GUIBox box, Combatant combatant, Rect bounds)
    {
        if (combatant.GetPortrait(portrait!.portraitTypeID) is not { } found)
            return null;
        box.Content?.InitializePortrait(found);
        return found.Image.IsAlive() ? portrait.CreateLabels(found, bounds) : null;
    }

    private static string Write(string text, Combatant combatant)
    {
        var (setting, trade) = (combatant.Setting, Tarv.Classes.Get(combatant.ClassID));
        text = combatant.Faction.ReplaceFactionTexts(text).FillContent(combatant).FillContent(trade, "c").Fill(("%c", $"{combatant.ClassLevel}"))
            .FillContent(Tarv.CombatantTypes.Get(setting.typeID), "t");
        var isTurnBased = Tarv.Battle is { IsBattleRunning: true, IsTurnBased: true };
        // Calculating the turn order takes time, so this is done only for texts that contain its code.
        if (text.Contains("%to"))
            text = text.Fill(("%to", isTurnBased ? Tarv.BattleSystem.turnBased.GetTurnOrderInfo(combatant) : ""));
        return text.Fill(("%t", isTurnBased ? $"{combatant.Battle.Turn}" : ""), ("%", $"{combatant.Level}"));
    }

    public override bool CheckClick(Combatant? owner, Vector2 position)
    {
        if (clickType == HUDCombatantClickType.None || GetCombatantOrigin(owner) is not { } clicked || !CheckRequirements(clicked))
            return false;
        if (Click(clicked))
            MenuAudioClips.Play(clickClip, clickVolume);
        return true;
    }

    /// <returns>Whether the click has had an effect. Only then is its sound played.</returns>
    private bool Click(Combatant combatant)
    {
        var isPlayers = combatant.IsPlayerControlled();
        switch (clickType)
        {
            case HUDCombatantClickType.MenuScreen:
                return CallScreen(combatant, callScreenID, closeScreen && (!closeScreenChange || Tarv.MenuScreens.Get(callScreenID).Combatant == combatant),
                    screenUseReq ? screenReqID : null);
            case HUDCombatantClickType.ChangeMenuUser when isPlayers && (Tarv.Menu.AnyMenu || Tarv.Menu.AnyShop):
                Tarv.Menu.ChangeUser(combatant, menus: true, shops: true);
                return true;
            case HUDCombatantClickType.ChangePlayer when isPlayers && combatant != Tarv.Game.ActiveGroup.Leader:
                Tarv.Game.PlayerHandler.SetPlayer(combatant, moveOldBack: false);
                return true;
            case HUDCombatantClickType.SelectTarget:
                return Tarv.Battle.CombatantClicked(combatant);
            case HUDCombatantClickType.GlobalEvent:
                Tarv.GlobalEvents.CallGlobalEvent(globalEventID, combatant);
                return true;
            default:
                return false;
        }
    }
}
