namespace TarvFramework;

/// <summary>Adds, removes or toggles a status effect.</summary>
public class StatusEffectCast : BaseData
{
    /// <summary>Casts on all status effects of a type, not on a single one.</summary>
    public bool useType;

    [TarvEditorInfo(TarvDataType.StatusEffectType)] public int typeID;
    [TarvEditorInfo(TarvDataType.StatusEffect)] public int effectID;

    /// <summary>Whether the status effect is added, removed, or toggled: removed from who has it, and added to who hasn't.</summary>
    public EffectCast effectCast;

    /// <summary>How likely the status effect takes hold is said here, not by the effect itself.</summary>
    public bool ownHitChance;

    /// <summary>
    /// The status effect takes hold only with <see cref="hitChance"/>, otherwise always. Counts only with
    /// <see cref="ownHitChance"/>.
    /// </summary>
    public bool useHitChance;

    /// <summary>Percent of the casts that take hold; only with <see cref="useHitChance"/>.</summary>
    public FloatValue? hitChance;

    /// <summary>Works on combatants who are immune to the status effect, too; the hit chance still counts.</summary>
    public bool force;

    /// <summary>Where a combatant has the status effect several times, only one of them is removed.</summary>
    public bool removeSingle;

    /// <summary>Who must meet <see cref="requirement"/> for anything to happen: the user, the target or nobody.</summary>
    public RequirementTargetType requirementType;
    public SimpleCombatantRequirement? requirement;

    public void ChangeEffect(Combatant? user, Combatant target, bool isAutoEffect = false, object? source = null)
    {
        if (!CheckRequirements(user, target))
            return;
        if (!useType)
        {
            Change(effectID, user, target, isAutoEffect, source);
            return;
        }
        foreach (var effect in Tarv.StatusEffects.data)
            if (effect.typeID == typeID)
                Change(effect.RealID, user, target, isAutoEffect, source);
    }

    internal bool Means(int id) => useType ? Tarv.StatusEffects.Get(id).typeID == typeID : id == effectID;

    public void Change(int id, Combatant? user, Combatant target, bool isAutoEffect, object? source)
    {
        var status = target.Status;
        if (effectCast == EffectCast.Remove)
            status.RemoveEffect(id, force, removeSingle, source);
        else if (effectCast == EffectCast.Toggle && status.IsEffectSet(id))
            status.RemoveEffect(id, force, source: source);
        else if (effectCast != EffectCast.None)
            status.AddEffect(id, user, ownHitChance ? this : null, force, isAutoEffect, source);
    }

    /// <summary>Takes back what it added.</summary>
    public void RemoveEffect(Combatant target, object? source)
    {
        if (effectCast != EffectCast.Add)
            return;
        if (!useType)
        {
            target.Status.RemoveEffect(effectID, force, source: source);
            return;
        }
        foreach (var effect in Tarv.StatusEffects.data)
            if (effect.typeID == typeID)
                target.Status.RemoveEffect(effect.RealID, force, source: source);
    }

    /// <summary>A switched-on requirement that the data lacks fails.</summary>
    public bool CheckRequirements(Combatant? user, Combatant? target) => requirementType switch
    {
        RequirementTargetType.User => requirement?.Check(user) == true,
        RequirementTargetType.Target => requirement?.Check(target) == true,
        _ => true,
    };

    public bool CheckHit(Combatant? user, Combatant target) =>
        !useHitChance || hitChance == null || Tarv.GameSettings.CheckRandom(hitChance.GetValue(user, target));
}

public enum EffectCast
{
    None = 0,
    Add = 1,
    Remove = 2,

    /// <summary>Removes it from who has it, and gives it to who hasn't.</summary>
    Toggle = 3,
}

public enum RequirementTargetType
{
    None = 0,

    /// <summary>Who casts it.</summary>
    User = 1,

    /// <summary>On whom it is cast.</summary>
    Target = 2,
}
