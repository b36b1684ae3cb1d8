using TarvFramework;

namespace Content;

internal sealed class Abilities : SectionContent<AbilitiesSettings>
{
    protected override void Fill(AbilitiesSettings section) => section.data = ById<AbilityID, Ability>(new()
    {
        [AbilityID.Cut] = Make("Cut", new()
        {
            // Nobody is chosen: the cut goes where the stroke went, and the blade finds whom it hits.
            targetSettings = new() { targetType = TargetType.Enemy, targetRange = TargetRange.None },
            animate = true,
            animation = [new() { evt = Events.Get<CutEvent, TarvBattleEvent>() }],
            targetChange = new()
            {
                consume = [new() { statusID = (int)StatusValueID.Health, simpleOperator = SimpleOperator.Sub, valueOrigin = ValueOrigin.Value, value = 20 }],
            },
        }),
        [AbilityID.Guard] = Make("Guard", new()
        {
            targetSettings = new() { targetType = TargetType.Self, targetRange = TargetRange.Single },
            animate = false,
            animation = [],
            userChange = new() { effect = [new() { effectID = (int)StatusEffectID.Guard, effectCast = EffectCast.Add }] },
        }),
        [AbilityID.Skill] = Make("Falling leaf", new() { targetSettings = new() { targetType = TargetType.Enemy, targetRange = TargetRange.None } }),
    });

    private static Ability Make(string name, ActiveAbility active) => new(name) { level = [new() { active = active }] };
}
