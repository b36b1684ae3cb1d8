using TarvFramework;

namespace Content;

/// <summary>What the keys do in a duel and on the journey.</summary>
internal sealed class ControlMaps : SectionContent<ControlMapsSettings>
{
    protected override void Fill(ControlMapsSettings section) => section.data =
    [
        new("Swordsman")
        {
            field = true,
            controlKey =
            [
                // During a sword lock, the attack key throws the opponent instead of cutting.
                Use(InputKeyID.Attack, AbilityID.Throw, during: StatusEffectID.SwordLock),
                // Must come before the key for taps, because lifting a finger after a cut also presses the key for taps.
                Cut(InputKeyID.Attack),
                // A tap cuts only just after the player has stopped a blow. Otherwise, lifting the finger from a guard would also cut.
                Cut(InputKeyID.Kake, during: StatusEffectID.MayRiposte),
                Use(InputKeyID.SwordLock, AbilityID.SwordLock),
            ],
        },
        new("Traveller")
        {
            field = true, battleSystemCheck = new() { turnBased = false, activeTime = false, realTime = false, phase = false },
            // Eats some of the provisions.
            controlKey = [Act(InputKeyID.Provisions, new() { type = ActionSelectType.Shortcut, slot = new() })],
            useRequirements = true, requirement = new() { condition = new() { gameVariable = [new() { key = new(GameVariables.Travels), type = GameVariableType.Bool }] } },
        },
    ];

    private static ControlMapKey Use(InputKeyID key, AbilityID ability, StatusEffectID? during = null) =>
        Act(key, new() { type = ActionSelectType.Ability, abilityID = (int)ability }, during);

    private static ControlMapKey Cut(InputKeyID key, StatusEffectID? during = null) => Act(key, new() { type = ActionSelectType.Attack, attack = new() }, during);

    /// <summary>
    /// Returns the setting for a key that starts an action. The player needn't choose a target: a cut, for example, hits every opponent whom
    /// the blade meets.
    /// </summary>
    /// <param name="during">The key works only while the player has this status effect; null for always.</param>
    private static ControlMapKey Act(InputKeyID key, ActionSelection action, StatusEffectID? during = null) => new()
    {
        key = (int)key,
        type = ControlMapKeyType.Action,
        actionSettings = action,
        useAutoTarget = true,
        noTargetSelection = true,
        useRequirements = during != null,
        requirement = during is { } effect ? new() { req = [FightSteps.Has(effect)] } : null,
    };
}
