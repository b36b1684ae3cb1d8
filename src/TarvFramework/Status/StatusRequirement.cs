using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum StatusRequirementType
{
    /// <summary>The single condition in <see cref="StatusRequirement.status"/>.</summary>
    Status = 0,

    /// <summary>The list of requirements in <see cref="StatusRequirement.req"/>.</summary>
    Requirements = 1,

    /// <summary>A template: a list of requirements that several definitions can share.</summary>
    Template = 2,
}

/// <summary>A requirement for a combatant: a single condition, a list of requirements or a shared template.</summary>
public class StatusRequirement : BaseData
{
    public StatusRequirementType requirementType;
    public BaseStatusRequirement? status;

    /// <summary>
    /// Whether all entries of <see cref="req"/> have to be met, or only one; used only if <see cref="requirementType"/> is "Requirements".
    /// </summary>
    public Needed needed;
    public StatusRequirement[] req = [];
    [TarvEditorInfo(TarvDataType.StatusRequirementTemplate)] public int templateID;

    /// <summary>Reads the data. Older data contains only a single condition.</summary>
    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Contains<int>("requirementType"))
            return;
        requirementType = StatusRequirementType.Status;
        status = new();
        status.SetData(data);
    }

    public static bool Check(Combatant? combatant, StatusRequirement[] req, Needed needed) =>
        needed.Holds(req, combatant, static (entry, combatant) => entry.CheckRequirement(combatant));

    public static bool CheckPreview(Combatant? combatant, StatusRequirement[] req, Needed needed) =>
        needed.Holds(req, combatant, static (entry, combatant) => entry.CheckRequirementPreview(combatant));

    /// <summary>
    /// Returns whether the combatant meets the requirements, as far as the player can tell from the bestiary. A requirement fails if
    /// it concerns something that the bestiary doesn't show yet.
    /// </summary>
    public static bool CheckBestiary(Combatant? combatant, StatusRequirement[] req, Needed needed) =>
        needed.Holds(req, combatant, static (entry, combatant) => entry.CheckRequirementBestiary(combatant));

    internal static bool AskForDeath(StatusRequirement[] req) => Array.Exists(req, static entry => entry.requirementType switch
    {
        StatusRequirementType.Status => entry.status is { statusNeeded: StatusNeeded.Death, isDead: true },
        StatusRequirementType.Requirements => AskForDeath(entry.req),
        _ => Tarv.StatusRequirementTemplates.Get(entry.templateID).AsksForDeath(),
    });

    public bool CheckRequirement(Combatant? combatant) => requirementType switch
    {
        StatusRequirementType.Status => status?.CheckRequirement(combatant) == true,
        StatusRequirementType.Requirements => Check(combatant, req, needed),
        _ => Tarv.StatusRequirementTemplates.Get(templateID).CheckRequirement(combatant),
    };

    public bool CheckRequirementPreview(Combatant? combatant) => requirementType switch
    {
        StatusRequirementType.Status => status?.CheckRequirementPreview(combatant) == true,
        StatusRequirementType.Requirements => CheckPreview(combatant, req, needed),
        _ => Tarv.StatusRequirementTemplates.Get(templateID).CheckRequirementPreview(combatant),
    };

    public bool CheckRequirementBestiary(Combatant? combatant) => requirementType switch
    {
        StatusRequirementType.Status => status?.CheckRequirementBestiary(combatant) == true,
        StatusRequirementType.Requirements => CheckBestiary(combatant, req, needed),
        _ => Tarv.StatusRequirementTemplates.Get(templateID).CheckRequirementBestiary(combatant),
    };

    public void RegisterStatusChanges(Combatant? combatant, IStatusChanged notify)
    {
        if (requirementType == StatusRequirementType.Status)
            status?.RegisterStatusChanges(combatant, notify);
        else if (requirementType == StatusRequirementType.Template)
            Tarv.StatusRequirementTemplates.Get(templateID).RegisterStatusChanges(combatant, notify);
        else
            Array.ForEach(req, entry => entry.RegisterStatusChanges(combatant, notify));
    }

    public void UnregisterStatusChanges(Combatant? combatant, IStatusChanged notify)
    {
        if (requirementType == StatusRequirementType.Status)
            status?.UnregisterStatusChanges(combatant, notify);
        else if (requirementType == StatusRequirementType.Template)
            Tarv.StatusRequirementTemplates.Get(templateID).UnregisterStatusChanges(combatant, notify);
        else
            Array.ForEach(req, entry => entry.UnregisterStatusChanges(combatant, notify));
    }

    public override string GetInfoText() => "";
}

/// <summary>Requirements that several definitions can share.</summary>
public class StatusRequirementTemplate : BaseNamedData
{
    public Needed needed;
    public StatusRequirement[] req = [];

    private readonly CircleGuard circle = new("Status requirement template");

    public StatusRequirementTemplate() { }

    public StatusRequirementTemplate(string name) => this.name = name;

    public bool CheckRequirement(Combatant? combatant) =>
        circle.Ask(name, (this, combatant), static to => StatusRequirement.Check(to.combatant, to.Item1.req, to.Item1.needed));

    public bool CheckRequirementPreview(Combatant? combatant) =>
        circle.Ask(name, (this, combatant), static to => StatusRequirement.CheckPreview(to.combatant, to.Item1.req, to.Item1.needed));

    public bool CheckRequirementBestiary(Combatant? combatant) =>
        circle.Ask(name, (this, combatant), static to => StatusRequirement.CheckBestiary(to.combatant, to.Item1.req, to.Item1.needed));

    internal bool AsksForDeath() => circle.Ask(name, req, StatusRequirement.AskForDeath);

    public void RegisterStatusChanges(Combatant? combatant, IStatusChanged notify) =>
        ForAll((combatant, notify), static (entry, to) => entry.RegisterStatusChanges(to.combatant, to.notify));

    public void UnregisterStatusChanges(Combatant? combatant, IStatusChanged notify) =>
        ForAll((combatant, notify), static (entry, to) => entry.UnregisterStatusChanges(to.combatant, to.notify));

    private void ForAll<T>(T to, Action<StatusRequirement, T> act) => circle.Ask(name, (req, to, act), static about =>
    {
        foreach (var entry in about.req)
            about.act(entry, about.to);
        return true;
    });
}

public class StatusRequirementTemplatesSettings(TarvProjectAsset project) : ListSettings<StatusRequirementTemplate>(project, [new("None")])
{
    public override string FILENAME => "statusRequirementTemplates";
    public override TarvDataType DataType => TarvDataType.StatusRequirementTemplate;
}

/// <summary>Requirements that a combatant has to meet, and values that variables must have.</summary>
public class SimpleCombatantRequirement : BaseData
{
    public Needed needed;
    public StatusRequirement[] req = [];

    /// <summary>Whether <see cref="condition"/> checks the combatant's own variables, instead of the game's.</summary>
    public bool useObjectVariable;

    /// <summary>The values that variables must have, in addition to the requirements in <see cref="req"/>.</summary>
    public VariableCondition condition = new();

    public bool Check(Combatant? combatant) =>
        combatant != null && StatusRequirement.Check(combatant, req, needed) && CheckVariables(combatant);

    /// <summary>Reads requirements from older data, which stored them directly in the object that uses them.</summary>
    internal void ReadOlder(Needed needed, DataObject?[]? conditions)
    {
        this.needed = needed;
        req = new StatusRequirement[conditions?.Length ?? 0];
        for (var i = 0; i < req.Length; i++)
        {
            req[i] = new();
            if (conditions![i] is { } condition)
                req[i].SetData(condition);
        }
    }

    public bool CheckVariables(Combatant? combatant) =>
        GetUsedVariableHandler(combatant) is { } store && condition.CheckVariables(store);

    public VariableHandler? GetUsedVariableHandler(Combatant? combatant) => useObjectVariable ? combatant?.Variables : Tarv.Game.Variables;

    /// <summary>Removes all combatants who don't meet the requirements.</summary>
    public void FilterList(List<Combatant> list) => list.RemoveAll(combatant => !Check(combatant));

    public void RegisterChanges(Combatant? combatant, IStatusChanged statusChanged, Notify variablesChanged)
    {
        foreach (var entry in req)
            entry.RegisterStatusChanges(combatant, statusChanged);
        if (condition.gameVariable.Length > 0 && GetUsedVariableHandler(combatant) is { } store)
            store.Changed += variablesChanged;
    }

    public void UnregisterChanges(Combatant? combatant, IStatusChanged statusChanged, Notify variablesChanged)
    {
        foreach (var entry in req)
            entry.UnregisterStatusChanges(combatant, statusChanged);
        if (condition.gameVariable.Length > 0 && GetUsedVariableHandler(combatant) is { } store)
            store.Changed -= variablesChanged;
    }
}
