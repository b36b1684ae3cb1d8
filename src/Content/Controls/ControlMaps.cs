using TarvFramework;

namespace Content;

internal sealed class ControlMaps : SectionContent<ControlMapsSettings>
{
    /// <summary>
    /// Defines what the keys do. The attack key must come before the key for taps, because lifting a
    /// finger after a cut also presses the key for taps.
    /// </summary>
    protected override void Fill(ControlMapsSettings section) => section.data =
    [
        new("Swordsman") { field = true, controlKey = [Throw(), Cut(InputKeyID.Attack), Tap(), Use(InputKeyID.SwordLock, AbilityID.SwordLock)] },
        new("Traveller")
        {
            field = true, battleSystemCheck = new() { turnBased = false, activeTime = false, realTime = false, phase = false }, controlKey = [Eat()],
            useRequirements = true, requirement = new() { condition = new() { gameVariable = [new() { key = new(GameVariables.Travels), type = GameVariableType.Bool }] } },
        },
    ];

    private static ControlMapKey Eat() => new()
    {
        key = (int)InputKeyID.Provisions,
        type = ControlMapKeyType.Action,
        actionSettings = new() { type = ActionSelectType.Shortcut, slot = new() },
        useAutoTarget = true,
        noTargetSelection = true,
    };

    /// <summary>Returns the setting for the attack key during a sword lock. The key then throws the opponent, instead of cutting.</summary>
    private static ControlMapKey Throw()
    {
        var key = Use(InputKeyID.Attack, AbilityID.Throw);
        (key.useRequirements, key.requirement) = (true, Has(StatusEffectID.SwordLock));
        return key;
    }

    private static ControlMapKey Use(InputKeyID key, AbilityID ability) => new()
    {
        key = (int)key,
        type = ControlMapKeyType.Action,
        actionSettings = new() { type = ActionSelectType.Ability, abilityID = (int)ability },
        useAutoTarget = true,
        noTargetSelection = true,
    };

    private static SimpleCombatantRequirement Has(StatusEffectID effect) => new() { req = [FightSteps.Has(effect)] };

    /// <summary>
    /// Returns the setting for the key that turns a tap into a cut. The key works only just after the player has stopped a blow.
    /// Otherwise, lifting the finger from a guard would also cut.
    /// </summary>
    private static ControlMapKey Tap()
    {
        var tap = Cut(InputKeyID.Kake);
        (tap.useRequirements, tap.requirement) = (true, Has(StatusEffectID.MayRiposte));
        return tap;
    }

    /// <summary>
    /// Returns the setting for a key that makes the player cut. The cut needs no target, since the blade hits every opponent whom it meets.
    /// </summary>
    private static ControlMapKey Cut(InputKeyID key) => new()
    {
        key = (int)key,
        type = ControlMapKeyType.Action,
        actionSettings = new() { type = ActionSelectType.Attack, attack = new() },
        useAutoTarget = true,
        noTargetSelection = true,
    };
}
