using System;

namespace TarvFramework;

public class StatusEffectCast : BaseData
{
    public bool useType;
    [TarvEditorInfo(TarvDataType.StatusEffectType)] public int typeID;
    [TarvEditorInfo(TarvDataType.StatusEffect)] public int effectID;
    public EffectCast effectCast;
    public bool ownHitChance;
    public bool useHitChance;

    /// <summary>Percent.</summary>
    public FloatValue? hitChance;
    public bool force;
    public bool removeSingle;
    public RequirementTargetType requirementType;
    public SimpleCombatantRequirement? requirement;

    public bool CheckRequirements(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool CheckHit(Combatant user, Combatant target) => throw new NotImplementedException();
}

public enum EffectCast { None = 0, Add = 1, Remove = 2, Toggle = 3 }

public enum RequirementTargetType { None = 0, User = 1, Target = 2 }
