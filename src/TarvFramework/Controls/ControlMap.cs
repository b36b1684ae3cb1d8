using Halden;

namespace TarvFramework;

public class ControlMapsSettings(TarvProjectAsset project) : ListSettings<ControlMap>(project, [new("Default")])
{
    public override string FILENAME => "controlMaps";
    public override TarvDataType DataType => TarvDataType.ControlMap;
}

/// <summary>
/// Input keys with which the player uses a combatant's actions. In each frame, only the first
/// pressed key whose action is possible has an effect.
/// </summary>
public class ControlMap : BaseNamedData
{
    /// <summary>The sound that plays when a key has started its action, unless the key has its own sound.</summary>
    public SoundClip? successClip;

    public float successVolume = 1;

    /// <summary>The sound that plays when keys of this map were pressed, but none of them could start its action.</summary>
    public SoundClip? failClip;

    public float failVolume = 1;

    /// <summary>Whether the keys work outside battles.</summary>
    public bool field;

    /// <summary>The kinds of battles in which the keys work.</summary>
    [OldInlineIf("turnBased")] public BattleSystemCheck battleSystemCheck = new();

    /// <summary>Whether the keys also work while the combatant's battle menu is open.</summary>
    public bool whileChoosing;

    /// <summary>Whether the keys also work while the combatant attacks automatically.</summary>
    public bool whileAutoAttacking;

    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public ControlMapKey[] controlKey = [];

    public ControlMap() { }

    public ControlMap(string name) => this.name = name;

    public bool Blocked { get; set; }

    /// <summary>
    /// Performs the action of the first pressed key whose action is possible, and plays the sound for success or
    /// failure. Returns whether a key had an effect.
    /// </summary>
    public bool Tick(Combatant combatant)
    {
        if (!CanUse(combatant))
            return false;
        var failed = false;
        foreach (var key in controlKey)
            if (key.KeyValid(combatant))
            {
                if (key.PerformAction(combatant))
                {
                    if (key.ownSuccessClip)
                        Play(key.successClip, key.successVolume);
                    else
                        Play(successClip, successVolume);
                    return true;
                }
                failed = true;
            }
        if (failed)
            Play(failClip, failVolume);
        return false;
    }

    private bool CanUse(Combatant combatant)
    {
        var actions = combatant.Actions;
        if (Blocked || controlKey.Length == 0
            || actions.ActionState != CombatantActionState.Available && !(whileAutoAttacking && actions.AutoAttacking)
            || useRequirements && requirement?.Check(combatant) == false)
            return false;
        var chooses = whileChoosing && actions.IsChoosing;
        if (field && !combatant.Battle.InBattle)
            return !Tarv.Control.Blocked || chooses;
        return combatant.Battle.InBattle && Tarv.Control.InBattle && Tarv.Battle.IsBattleRunning && battleSystemCheck.Check()
            && (whileAutoAttacking || !actions.AutoAttacking) && (chooses || actions.CanChoose);
    }

    private static void Play(SoundClip? clip, float volume)
    {
        if (clip.IsAlive())
            Tarv.Audio.Alive()?.PlayOneShot(clip, volume * Tarv.Game.SoundVolume);
    }
}

public class ControlMapKey : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int key;

    /// <summary>Whether the key counts as pressed when its axis passes <see cref="triggerAt"/>. Otherwise it works like a button.</summary>
    public bool isAxis;

    /// <summary>
    /// The key counts as pressed when its axis passes this value. A negative value is for the other direction of the axis. With 0, the key
    /// never counts as pressed. Used only if <see cref="isAxis"/> is true.
    /// </summary>
    public float triggerAt;

    /// <summary>
    /// How long the key does nothing after its axis has counted as pressed, in seconds. Used only if <see cref="isAxis"/> is true.
    /// </summary>
    public float axisTimeout = 0.5f;

    /// <summary>
    /// Whether the key works only in the air or only on the ground, depending on <see cref="inAir"/>. Otherwise it works in both cases.
    /// </summary>
    public bool useAG;

    /// <summary>
    /// Whether the key works only while the combatant is in the air. Otherwise it works only on the
    /// ground. Used only if <see cref="useAG"/> is true.
    /// </summary>
    public bool inAir;
    public bool useSpeed;

    /// <summary>
    /// How fast the combatant has to move along the ground for the key to work, in units per second;
    /// used only if <see cref="useSpeed"/> is true.
    /// </summary>
    public float minSpeed;

    public ControlMapKeyType type;
    public ActionSelection? actionSettings;

    /// <summary>Whether the battle camera ignores the action.</summary>
    public bool blockBattleCamera;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;

    /// <summary>Whether the key shows a tooltip about its ability or item, instead of using it.</summary>
    public bool showTooltip;

    /// <summary>Whether a second press closes the tooltip; used only if <see cref="showTooltip"/> is true.</summary>
    public bool closeOn2nd = true;

    /// <summary>
    /// Whether the tooltip closes automatically after <see cref="autoCloseTime"/>; used only if <see cref="showTooltip"/> is true.
    /// </summary>
    public bool autoCloseTooltip;

    /// <summary>Seconds until the tooltip closes automatically; used only if <see cref="autoCloseTooltip"/> is true.</summary>
    public float autoCloseTime = 3;

    /// <summary>Whether the key works only while the cursor is over a possible target.</summary>
    public bool onlyCursorOverTarget;

    /// <summary>
    /// Whether the possible target under the cursor also has to be within range; used only if <see cref="onlyCursorOverTarget"/> is true.
    /// </summary>
    public bool cursorOverInRange;

    /// <summary>Whether the combatant under the cursor becomes the action's target, if the action can reach them.</summary>
    public bool useCursorOverTarget;

    /// <summary>
    /// Whether the action first tries to find its targets automatically, before it uses a locked target or asks the player for one.
    /// </summary>
    public bool useAutoTarget;

    /// <summary>
    /// Whether <see cref="useAutoTarget"/> applies only to abilities and items that prefer certain targets
    /// (<see cref="TargetSettings.useAutoTarget"/>).
    /// </summary>
    public bool autoTargetOnly;

    /// <summary>
    /// Whether the key does nothing if the player would have to choose a combatant as the target. The player
    /// can still be asked for a point.
    /// </summary>
    public bool noTargetSelection;

    /// <summary>Whether the key does nothing if the player would have to choose a target, but no target is possible.</summary>
    public bool needTargets;

    /// <summary>
    /// Whether the key switches automatic attacks on. Otherwise it switches them off. Used only if <see cref="type"/> is "AutoAttack".
    /// </summary>
    public bool enableAutoAttack;

    /// <summary>Whether the key also works while the player is choosing a target.</summary>
    public bool duringTargetSelection = true;
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public bool ownSuccessClip;
    public SoundClip? successClip;
    public float successVolume = 1;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("selection", out ActionSelectType selection))
            ReadOlder(data, selection);
    }

    private void ReadOlder(DataObject data, ActionSelectType selection)
    {
        switch (data.Get("type", 0))
        {
            case 0:
                type = ControlMapKeyType.Action;
                actionSettings = new() { type = selection };
                if (selection == ActionSelectType.Ability)
                    actionSettings.abilityID = data.Get("useID", actionSettings.abilityID);
                else if (selection == ActionSelectType.Item)
                    actionSettings.itemID = data.Get("useID", actionSettings.itemID);
                else if (selection == ActionSelectType.Attack)
                    ReadOlderAttack(data, actionSettings);
                break;
            case 1:
                type = ControlMapKeyType.Action;
                actionSettings = new() { type = ActionSelectType.Shortcut, slot = new() };
                actionSettings.slot.isGroupShortcut = data.Get("isGroupShortcut", false);
                actionSettings.slot.index = data.Get("shortcutIndex", 0);
                break;
            case 2:
                type = ControlMapKeyType.AutoAttack;
                break;
            case 3:
                type = ControlMapKeyType.GlobalEvent;
                break;
        }
    }

    private static void ReadOlderAttack(DataObject data, ActionSelection action)
    {
        action.SetData(data);
        (action.type, action.attack) = (ActionSelectType.Attack, new());
        action.attack.SetData(data);
    }

    private double timeout;

    /// <summary>
    /// Returns whether the key is pressed and all its conditions are met. When an axis has counted as pressed, the key does
    /// nothing for the next <see cref="axisTimeout"/> seconds.
    /// </summary>
    public bool KeyValid(Combatant combatant) => Clock.ExactRealNow >= timeout
        && (!useAG || combatant.Component.Alive()?.InAir == inAir)
        && (!useSpeed || combatant.Component.Alive()?.HorizontalSpeed >= minSpeed)
        && ControlAccepted()
        && (duringTargetSelection || !Tarv.Battle.IsTargetSelectionActive)
        && !(useRequirements && requirement?.Check(combatant) == false);

    public bool ControlAccepted()
    {
        var input = Tarv.InputKeys.Get(key);
        if (!isAxis)
            return input.GetButton();
        var axis = input.GetAxis();
        if (!(triggerAt < 0 && axis < triggerAt || triggerAt > 0 && axis > triggerAt))
            return false;
        timeout = Clock.ExactRealNow + axisTimeout;
        return true;
    }

    public bool PerformAction(Combatant combatant)
    {
        switch (type)
        {
            case ControlMapKeyType.GlobalEvent:
                Tarv.GlobalEvents.CallGlobalEvent(globalEventID, combatant);
                return true;
            case ControlMapKeyType.AutoAttack:
                combatant.Battle.EnableAutoAttack = enableAutoAttack;
                return true;
        }
        if (actionSettings == null)
            return false;
        if (showTooltip)
            return actionSettings.ShowTooltip(combatant, autoCloseTooltip ? autoCloseTime : -1, closeOn2nd);
        var handled = actionSettings.GetAction(out var action, combatant, checkTime: true, checkUseCosts: true, onlyCursorOverTarget, cursorOverInRange,
            useCursorOverTarget, useAutoTarget, autoTargetOnly, noTargetSelection, needTargets, blockBattleCamera);
        if (action == null)
            return handled;
        // A combatant who is choosing an action has already begun the turn, so the action must not begin another one.
        // In active-time battles, "Add" decides whether a turn begins.
        var user = (action.User ?? combatant).Actions;
        user.Add(action, newTurn: Tarv.Battle.IsActiveTime ? null : !user.IsChoosing);
        return true;
    }
}

public enum ControlMapKeyType { Action = 0, AutoAttack = 1, GlobalEvent = 2 }
