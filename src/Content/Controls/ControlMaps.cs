using TarvFramework;

namespace Content;

internal sealed class ControlMaps : SectionContent<ControlMapsSettings>
{
    /// <summary>The attack stands first: every finger that lifts in the sword zone presses the other key too.</summary>
    protected override void Fill(ControlMapsSettings section) => section.data =
    [
        new("Swordsman") { field = true, controlKey = [Cut(InputKeyID.Attack), Tap()] },
    ];

    /// <summary>Cuts only into an opening: else every finger that ends a guard would.</summary>
    private static ControlMapKey Tap()
    {
        var tap = Cut(InputKeyID.Kake);
        tap.useRequirements = true;
        tap.requirement = new()
        {
            req = [new() { status = new() { statusNeeded = StatusNeeded.StatusEffect, selectionID = (int)StatusEffectID.Opening, applied = true } }],
        };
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
