using TarvFramework;

namespace Content;

internal sealed class Abilities : SectionContent<AbilitiesSettings>
{
    protected override void Fill(AbilitiesSettings section) => section.data = ById<AbilityID, Ability>(new()
    {
        // Nobody is chosen: the cut goes where the stroke went, and the blade finds whom it hits.
        [AbilityID.Cut] = Make("Cut", WithBlade(new() { targetType = TargetType.Enemy, targetRange = TargetRange.None }, damage: 20)),
        [AbilityID.Blow] = Make("Blow", WithBlade(Within(0.85f), damage: 20)),
        [AbilityID.Thrust] = Make("Thrust", WithBlade(Within(1.35f), damage: 18)),
        // No guard holds against it.
        [AbilityID.HeavyBlow] = Make("Heavy blow", WithBlade(Within(1), damage: 30, blockable: false)),
        [AbilityID.TwinCuts] = Make("Twin cuts", WithBlade(Within(0.7f), damage: 12)),
        [AbilityID.Guard] = Make("Guard", new()
        {
            targetSettings = new() { targetType = TargetType.Self, targetRange = TargetRange.Single },
            animate = true,
            animation = [new() { evt = Events.Get<GuardEvent, TarvBattleEvent>(), field = true }],
            userChange = new() { effect = [new() { effectID = (int)StatusEffectID.Guard, effectCast = EffectCast.Add }] },
        }),
        [AbilityID.Skill] = Make("Falling leaf", new() { targetSettings = new() { targetType = TargetType.Enemy, targetRange = TargetRange.None } }),
    });

    private static Ability Make(string name, ActiveAbility active) => new(name) { level = [new() { active = active }] };

    private static ActiveAbility WithBlade(TargetSettings targets, int damage, bool blockable = true) => new()
    {
        targetSettings = targets,
        animate = true,
        animation = [new() { evt = Events.Get<CutEvent, TarvBattleEvent>(), field = true }],
        ddActivation = new() { animate = true, animation = [new() { evt = Events.Get<HitEvent, TarvBattleEvent>() }] },
        targetChange = new()
        {
            blockable = blockable,
            consume = [new() { statusID = (int)StatusValueID.Health, simpleOperator = SimpleOperator.Sub, valueOrigin = ValueOrigin.Value, value = damage }],
        },
    };

    /// <summary>Whoever is farther away walks up first.</summary>
    /// <param name="reach">Metres between the bodies.</param>
    private static TargetSettings Within(float reach) => new()
    {
        targetType = TargetType.Enemy,
        ownUseRange = true,
        useRange = new() { rangeDefault = new() { type = BattleRangeType.Custom, custom = new() { useMax = true, maxRange = new(reach) } } },
    };
}
