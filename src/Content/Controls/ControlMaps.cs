using TarvFramework;

namespace Content;

internal sealed class ControlMaps : SectionContent<ControlMapsSettings>
{
    /// <summary>The attack stands first: every finger that lifts in the sword zone presses the other key too.</summary>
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

    /// <summary>Out of locked blades every stroke throws.</summary>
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

    /// <summary>Cuts only after a caught blow: else every finger that ends a guard would.</summary>
    private static ControlMapKey Tap()
    {
        var tap = Cut(InputKeyID.Kake);
        (tap.useRequirements, tap.requirement) = (true, Has(StatusEffectID.MayRiposte));
        return tap;
    }

    /// <summary>The next cut of the combo. It asks for no target: the blade finds whom it hits.</summary>
    private static ControlMapKey Cut(InputKeyID key) => new()
    {
        key = (int)key,
        type = ControlMapKeyType.Action,
        actionSettings = new() { type = ActionSelectType.Attack, attack = new() },
        useAutoTarget = true,
        noTargetSelection = true,
    };
}
