using System;

namespace TarvFramework;

/// <summary>Adds, removes or toggles a status effect.</summary>
public class StatusEffectCast : BaseData
{
    /// <summary>All effects of a type.</summary>
    public bool useType;

    [TarvEditorInfo(TarvDataType.StatusEffectType)] public int typeID;
    [TarvEditorInfo(TarvDataType.StatusEffect)] public int effectID;
    public EffectCast effectCast;

    /// <summary>Overrules the effect's own.</summary>
    public bool ownHitChance;

    public bool useHitChance;

    /// <summary>Percent.</summary>
    public FloatValue? hitChance;

    /// <summary>Immunities don't count; the hit chance still does.</summary>
    public bool force;

    /// <summary>Removes one of several.</summary>
    public bool removeSingle;

    public RequirementTargetType requirementType;
    public SimpleCombatantRequirement? requirement;

    public void ChangeEffect(Combatant? user, Combatant target, bool isAutoEffect, object? source) => throw new NotImplementedException();

    public void Change(int id, Combatant? user, Combatant target, bool isAutoEffect, object? source) => throw new NotImplementedException();

    /// <summary>Takes back what it added.</summary>
    public void RemoveEffect(Combatant target, object? source) => throw new NotImplementedException();

    public bool CheckRequirements(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool CheckHit(Combatant user, Combatant target) => throw new NotImplementedException();
}

public enum EffectCast { None = 0, Add = 1, Remove = 2, Toggle = 3 }

public enum RequirementTargetType { None = 0, User = 1, Target = 2 }
