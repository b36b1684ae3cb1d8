namespace TarvFramework;

/// <summary>Adds, removes or toggles a status effect.</summary>
public class StatusEffectCast : BaseData
{
    /// <summary>Whether to change all status effects of the type <see cref="typeID"/>, instead of only <see cref="effectID"/>.</summary>
    public bool useType;

    [TarvEditorInfo(TarvDataType.StatusEffectType)] public int typeID;
    [TarvEditorInfo(TarvDataType.StatusEffect)] public int effectID;

    /// <summary>
    /// What happens to the status effect: it is added, removed or toggled. Toggling removes it from
    /// combatants who have it, and adds it to all others.
    /// </summary>
    public EffectCast effectCast;

    /// <summary>Whether this change has its own chance of success, instead of the one in the status effect's settings.</summary>
    public bool ownHitChance;

    /// <summary>
    /// Whether the status effect is added only with the chance <see cref="hitChance"/>. Otherwise, the chance is 100
    /// percent. Used only if <see cref="ownHitChance"/> is true.
    /// </summary>
    public bool useHitChance;

    /// <summary>The chance that the status effect is added, in percent; used only if <see cref="useHitChance"/> is true.</summary>
    public FloatValue? hitChance;

    /// <summary>
    /// Whether the status effect is added even to immune combatants, and removed even if something
    /// keeps it active. The chance still applies.
    /// </summary>
    public bool force;

    /// <summary>
    /// Whether to remove only one status effect if a combatant has the same effect several times. Used
    /// only if <see cref="effectCast"/> is "Remove".
    /// </summary>
    public bool removeSingle;

    /// <summary>
    /// Which combatant has to meet <see cref="requirement"/> before status effects are added or
    /// removed: the action's user, the target or neither.
    /// </summary>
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

    /// <summary>
    /// Removes the status effects that <see cref="ChangeEffect"/> adds, whatever has caused them. If something else
    /// keeps an effect active, for example worn equipment, the effect stays unless <see cref="force"/> is true.
    /// Does nothing if <see cref="effectCast"/> isn't "Add".
    /// </summary>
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

    /// <summary>
    /// Checks the requirement for the user or for the target, depending on
    /// <see cref="requirementType"/>. Returns true if neither has to meet it.
    /// </summary>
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

    /// <summary>Removes the effect from combatants who have it, and adds it to all others.</summary>
    Toggle = 3,
}

public enum RequirementTargetType
{
    None = 0,

    /// <summary>The combatant who causes a change, for example by using an ability.</summary>
    User = 1,

    /// <summary>The combatant whom a change affects, for example the target of an ability.</summary>
    Target = 2,
}
