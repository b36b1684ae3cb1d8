using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// A shortcut for its owner's base attack or counter attack. <see cref="UpdateAbility"/> finds out which ability this currently is.
/// </summary>
public class AbilityLinkShortcut : BaseShortcut
{
    private ShortcutAbilityLinkType type;

    /// <summary>The index of the base attack in the owner's combo; −1 for the current one.</summary>
    private int index;

    public AbilityLinkShortcut() { }

    public AbilityLinkShortcut(Combatant combatant, ShortcutAbilityLinkType type, int index)
    {
        (this.type, this.index) = (type, index);
        UpdateAbility(combatant);
    }

    /// <summary>
    /// The ability that the shortcut currently stands for; null if there is none. After loading, it is
    /// null until <see cref="UpdateAbility"/> is called.
    /// </summary>
    public AbilityShortcut? Shortcut { get; private set; }

    protected override IContentSimple? Shown => Shortcut;

    public void UpdateAbility(Combatant combatant)
    {
        var abilities = combatant.Abilities;
        Shortcut = type == ShortcutAbilityLinkType.CounterAttack ? abilities.GetCounterAttack()
            : index == -1 ? abilities.GetCurrentBaseAttack() : abilities.GetBaseAttack(index);
    }

    public override IShortcut GetCopy(int quantity) => (IShortcut)MemberwiseClone();

    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is AbilityLinkShortcut other && other.type == type && other.Shortcut == Shortcut
        && (type != ShortcutAbilityLinkType.BaseAttack || other.index == index);

    public override int BuyPrice => Shortcut?.BuyPrice ?? 0;

    /// <summary>Returns drag information for the ability itself, not for this shortcut.</summary>
    public override DragInfo GetDrag(IDragOrigin? origin, Combatant? user) => Shortcut?.GetDrag(origin, user) ?? base.GetDrag(origin, user);

    public override string GetLevelUpCostString(Combatant combatant) => Shortcut?.GetLevelUpCostString(combatant) ?? "";

    public override bool IsUseable(UseableIn useIn) => Shortcut?.IsUseable(useIn) ?? false;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => Shortcut?.CanUse(user, checkTime, checkUseCosts) ?? false;

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => Shortcut?.Use(user, targets, useAction) ?? false;

    public override string GetReuseTimeText(Combatant user, int decimals) => Shortcut?.GetReuseTimeText(user, decimals) ?? "";

    public override bool TargetEnemy() => Shortcut?.TargetEnemy() ?? false;

    public override bool GroupTarget() => Shortcut?.GroupTarget() ?? false;

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => Shortcut?.GetPossibleTargets(user, available) ?? [];

    public override bool CanTarget(Combatant? user, Combatant? target) => Shortcut?.CanTarget(user, target) ?? false;

    public override IPortrait? GetPortrait(int typeID) => Shortcut?.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => Shortcut?.GetInfo(c) ?? "";

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("type", type);
        data.Set("index", index);
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        type = data.Get("type", type);
        index = data.Get("index", index);
    }
}

public enum ShortcutAbilityLinkType { BaseAttack = 0, CounterAttack = 1 }
