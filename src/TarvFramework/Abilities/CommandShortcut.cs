using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A command of the battle menu that is no ability or item; the user is its own target.</summary>
public abstract class CommandShortcut : BaseShortcut
{
    protected abstract LanguageInfo[] Texts { get; }

    public override IShortcut GetCopy(int quantity) => (IShortcut)MemberwiseClone();

    public override bool IsEqual(IShortcut? shortcut) => GetType().IsInstanceOfType(shortcut);

    public override bool IsUseable(UseableIn useIn) => useIn == UseableIn.Battle;

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => [user];

    public override bool CanTarget(Combatant? user, Combatant? target) => target != null && target == user;

    public override string GetName() => Texts.Spoken()?.name ?? "";

    public override string GetDescription() => Texts.Spoken()?.description ?? "";

    public override Texture? GetIcon() => Texts.Spoken()?.icon;

    public override GuiContent GetContent() => Texts.Spoken()?.GetContent() ?? "";
}

/// <summary>Ends the turn without an action.</summary>
public class NoneShortcut : CommandShortcut
{
    protected override LanguageInfo[] Texts => Tarv.BattleTexts.noneCommandText;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) =>
        user is { Dead: false, Battle.InBattle: true, Actions: { BlockActionUse: false, ActionState: CombatantActionState.Available } }
        && (!checkTime || user.Battle.CanUse(Tarv.Battle.GetNoneActionCost(user)));

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (!CanUse(user, true, false) || targets is not [var target] || target != user)
            return false;
        user.Battle.EndTurnCommand(false);
        return true;
    }
}

public class DefendShortcut : CommandShortcut
{
    protected override LanguageInfo[] Texts => Tarv.BattleTexts.defendCommandText;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();
}

public class EscapeShortcut : CommandShortcut
{
    protected override LanguageInfo[] Texts => Tarv.BattleTexts.escapeCommandText;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();
}
