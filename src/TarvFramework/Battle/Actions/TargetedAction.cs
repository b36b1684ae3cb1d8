using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>
/// An action that uses an ability or an item. The target settings of the ability or item decide which targets are possible.
/// </summary>
public abstract class TargetedAction(Combatant? user) : BaseAction(user)
{
    /// <summary>A preview of the action's effect on each target, for texts in the console.</summary>
    private Dictionary<Combatant, StatusChangeInformation>? statusChanges;

    /// <summary>Returns an action that uses the ability or item; null for other shortcuts.</summary>
    public static TargetedAction? Create(Combatant? user, IShortcut? shortcut) => shortcut switch
    {
        AbilityShortcut ability => new AbilityAction(user, ability),
        ItemShortcut item => new ItemAction(user, item),
        _ => null,
    };

    /// <summary>The target settings of the ability or item; null for an ability that can't be used.</summary>
    protected abstract TargetSettings? Targets { get; }

    public override object? GetSelectedData() => Shortcut;

    public override string GetName() => Shortcut!.GetName();

    public override void SetTarget(Combatant combatant) => target = [combatant];

    public override void SetTargets(List<Combatant> list) => target = list;

    /// <summary>Chooses targets without asking the player. A confused user aims at allies instead of enemies.</summary>
    public override bool AutoTarget(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) =>
        Targets?.SetAutoTargets(this, preferred, allies, User?.Status.AttackAllies == true ? allies : enemies) ?? false;

    public override bool ForceFoundTargets(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => Targets?.targetType switch
    {
        TargetType.Self => AutoTarget(preferred, allies, enemies),
        TargetType.Enemy => AutoTarget(preferred, allies, preferred),
        TargetType.Ally => AutoTarget(preferred, preferred, enemies),
        TargetType.All => AutoTarget(preferred, preferred, preferred),
        _ => false,
    };

    public override bool SetGroupTarget() => SetTargetOf(User?.Group.SelectedTargets);

    public override bool SetIndividualTarget() => SetTargetOf(User?.SelectedTargets);

    private bool SetTargetOf(SelectedTargets? selected)
    {
        if (selected?.GetShortcutTarget(User!, Shortcut) is not { } found)
            return false;
        SetTarget(found);
        return true;
    }

    public override void SetRandomTarget()
    {
        var allies = TargetHelper.GetNear(User, Consider.No);
        var enemies = TargetHelper.GetNear(User, Consider.Yes);
        if (!forceFoundTargets)
        {
            AutoTarget(null, allies, enemies);
            return;
        }
        List<Combatant> found = [.. target ?? [], .. outOfRange ?? []];
        target = outOfRange = null;
        ForceFoundTargets(found, allies, enemies);
    }

    public override bool CanTarget(Combatant combatant) => User?.Status.AttackAllies == true || Shortcut!.CanTarget(User, combatant);

    public override bool TargetNone() => Targets?.NoneTarget ?? false;

    public override bool InRange(Combatant? combatant) => combatant == null || User == null || Targets?.InRange(User, combatant) == true;

    public override bool InRange(Vector3 point) => User == null || Targets?.InRange(User, point) == true;

    /// <summary>
    /// Returns the targets. If the settings add nearby combatants at this <paramref name="moment"/>, returns these as well.
    /// </summary>
    protected List<Combatant> Widen(List<Combatant> targets, AffectRangeType moment) =>
        Targets is { } settings && settings.affectRangeType == moment ? GetTargetsWithAffectRange(settings, targets) : targets;

    protected void Print(bool own, ConsoleTextActionPreview? ownText, ConsoleTextActionPreview general)
    {
        if (User == null || !ActionConsole.Prints || OwnOrDefault.Of(own, ownText, general) is not { enabled: true } text)
            return;
        statusChanges ??= [];
        foreach (var combatant in target ?? [])
            if (!statusChanges.ContainsKey(combatant))
                statusChanges.Add(combatant, new(Shortcut!, User, combatant));
        text.Print(User, target, statusChanges, Shortcut);
    }

    /// <summary>
    /// Uses the ability or item on the targets, and counts hits and misses in <see cref="BaseAction.results"/>. If the user is
    /// dead or there are no targets, only clears the old results.
    /// </summary>
    public sealed override void Calculate(List<Combatant> targets, float damageFactor, bool animate)
    {
        results = new();
        targets = WithoutGone(Widen(targets, AffectRangeType.Calculation));
        LookAtDamage(targets);
        if (User is not { Dead: false } || targets is not [not null, ..])
            return;
        CheckBestiary(targets);
        Use(User, targets, damageFactor, animate);
        ConsumeDone = true;
    }

    protected abstract void Use(Combatant user, List<Combatant> targets, float damageFactor, bool animate);
}
