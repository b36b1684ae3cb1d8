using Halden;

namespace TarvFramework;

/// <summary>
/// A number in the settings of a battle AI's step. If it comes from a formula, it is 0 unless there are both a user and a target.
/// </summary>
public class AIFloat : FloatValue
{
    public AIFloat() { }

    public AIFloat(float value) : base(value) { }

    public override float GetValue(Combatant? user, Combatant? target) =>
        type == NumberValueType.Formula && (user == null || target == null) ? 0 : base.GetValue(user, target);
}

/// <summary>How long an AI waits before it acts, as if it were thinking: a random time between two limits, in seconds.</summary>
public class AIDecisionTime : BaseData
{
    public FloatValue minTime = new();
    public FloatValue maxTime = new();

    public float GetTime(Combatant combatant) => Chance.Float(minTime.GetValue(combatant, combatant), maxTime.GetValue(combatant, combatant));
}
