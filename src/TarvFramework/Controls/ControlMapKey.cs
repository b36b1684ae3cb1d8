/*
 * Holds a project's control maps, which are named sets of input keys with conditions and sounds.
 * ControlMapsSettings keeps the maps in one array, which ListSettings reaches through the
 * overridden members. Each ControlMap has its ControlMapKey entries in controlKey, and both levels
 * carry a requirement and a success clip of their own.
 */
using System;
using Halden;

namespace TarvFramework;

public class ControlMapsSettings(TarvProjectAsset project) : ListSettings<ControlMap>(project)
{
    public ControlMap[] data = [new("Default")];

    public override string FILENAME => "controlMaps";
    public override TarvDataType DataType => TarvDataType.ControlMap;
    /// <summary>
    /// Returned by reference, so a base class that assigns a longer array here replaces data
    /// itself. With a plain return value, data would keep the old array.
    /// </summary>
    protected override ref ControlMap[] Entries => ref data;

    protected override ControlMap NewEntry() => new("New");

    protected override string NameOf(ControlMap entry) => entry.name;
}

public class ControlMap : BaseIndexData
{
    public string name = "";
    public SoundClip? successClip;
    public float successVolume = 1;
    public SoundClip? failClip;
    public float failVolume = 1;
    public bool field;
    public BattleSystemCheck battleSystemCheck = new();
    public bool whileChoosing;
    public bool whileAutoAttacking;
    /// <summary>
    /// Doesn't guarantee a requirement: the field below can still be null when this is true.
    /// </summary>
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public ControlMapKey[] controlKey = [];

    public ControlMap() { }

    public ControlMap(string name) => this.name = name;

    public bool Tick(Combatant combatant) => throw new NotImplementedException();
}

public class ControlMapKey : BaseData
{
    public int key;
    public bool isAxis;
    public float triggerAt;

    /// <summary>Seconds.</summary>
    public float axisTimeout = 0.5f;
    public bool useAG;
    public bool inAir;
    public bool useSpeed;
    public float minSpeed;
    /// <summary>
    /// A new key starts as Action, the enum's zero value, while actionSettings is still null.
    /// </summary>
    public ControlMapKeyType type;
    public ActionSelection? actionSettings;
    public bool blockBattleCamera;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;
    public bool showTooltip;
    public bool closeOn2nd = true;
    public bool autoCloseTooltip;

    /// <summary>Seconds.</summary>
    public float autoCloseTime = 3;
    public bool onlyCursorOverTarget;
    public bool cursorOverInRange;
    public bool useCursorOverTarget;
    public bool useAutoTarget;
    public bool autoTargetOnly;
    public bool noTargetSelection;
    public bool needTargets;
    public bool enableAutoAttack;
    public bool duringTargetSelection = true;
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public bool ownSuccessClip;
    public SoundClip? successClip;
    public float successVolume = 1;

    public bool KeyValid(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>
/// The numbers are explicit, so reordering the names changes no value. Whichever name has 0 is the
/// default of ControlMapKey.type.
/// </summary>
public enum ControlMapKeyType { Action = 0, AutoAttack = 1, GlobalEvent = 2 }
