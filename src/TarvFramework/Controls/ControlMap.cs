using System;
using Halden;

namespace TarvFramework;

public class ControlMapsSettings(TarvProjectAsset project) : ListSettings<ControlMap>(project)
{
    public ControlMap[] data = [new("Default")];

    public override string FILENAME => "controlMaps";
    public override TarvDataType DataType => TarvDataType.ControlMap;
    protected override ref ControlMap[] Entries => ref data;

    protected override ControlMap NewEntry() => new("New");

    protected override string NameOf(ControlMap entry) => entry.name;
}

/// <summary>Lets the player fight by keys. The first key that is pressed and can do its action ends the search.</summary>
public class ControlMap : BaseIndexData
{
    public string name = "";

    /// <summary>For keys that have done their action, unless they have a sound of their own.</summary>
    public SoundClip? successClip;

    public float successVolume = 1;

    /// <summary>When keys were pressed and none could do its action.</summary>
    public SoundClip? failClip;

    public float failVolume = 1;

    /// <summary>Useable outside battles.</summary>
    public bool field;

    /// <summary>In which battles.</summary>
    public BattleSystemCheck battleSystemCheck = new();

    /// <summary>Also while a battle menu waits for the combatant's choice.</summary>
    public bool whileChoosing;

    /// <summary>Also while it strikes by itself.</summary>
    public bool whileAutoAttacking;

    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public ControlMapKey[] controlKey = [];

    public ControlMap() { }

    public ControlMap(string name) => this.name = name;

    public bool Blocked { get; set; }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data kept the battle systems beside these fields.
        if (data.Contains<bool>("turnBased"))
            battleSystemCheck.SetData(data);
    }

    /// <summary>True when one of the keys has done its action.</summary>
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
    public bool isAxis;

    /// <summary>Beyond this value the axis counts as pressed; a negative one counts below.</summary>
    public float triggerAt;

    /// <summary>Seconds until it can be pressed again.</summary>
    public float axisTimeout = 0.5f;

    /// <summary>Only in the air, or only on the ground.</summary>
    public bool useAG;

    public bool inAir;
    public bool useSpeed;

    /// <summary>World units per second on the level.</summary>
    public float minSpeed;

    public ControlMapKeyType type;
    public ActionSelection? actionSettings;
    public bool blockBattleCamera;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;

    /// <summary>Shows what the action would use instead of doing it.</summary>
    public bool showTooltip;

    /// <summary>Pressed again, the key takes the tooltip away.</summary>
    public bool closeOn2nd = true;

    public bool autoCloseTooltip;

    /// <summary>Seconds.</summary>
    public float autoCloseTime = 3;

    /// <summary>Fails unless the cursor is over somebody whom the action can target.</summary>
    public bool onlyCursorOverTarget;

    /// <summary>He must also be within reach.</summary>
    public bool cursorOverInRange;

    /// <summary>Who is under the cursor becomes the target.</summary>
    public bool useCursorOverTarget;

    /// <summary>Else targets are found as the AI finds them.</summary>
    public bool useAutoTarget;

    /// <summary>Only where the ability or item allows it.</summary>
    public bool autoTargetOnly;

    /// <summary>Fails instead of asking for a target.</summary>
    public bool noTargetSelection;

    /// <summary>Fails when there is nobody to target.</summary>
    public bool needTargets;

    /// <summary>On or off, for keys that switch the auto attack.</summary>
    public bool enableAutoAttack;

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

    /// <summary>Pressed, and allowed as the combatant stands now.</summary>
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
        // Whoever is choosing has begun his turn already.
        combatant.Actions.Add(action, newTurn: !combatant.Actions.IsChoosing);
        return true;
    }
}

public enum ControlMapKeyType { Action = 0, AutoAttack = 1, GlobalEvent = 2 }
