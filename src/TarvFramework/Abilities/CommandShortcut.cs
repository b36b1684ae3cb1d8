using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A command of the battle menu that doesn't use an ability or item. Its target is the user.</summary>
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

/// <summary>A command that uses up part of the combatant's turn.</summary>
public abstract class TurnCommandShortcut : CommandShortcut
{
    protected virtual bool IsBlocked(Combatant user) => false;

    protected abstract float GetCost(Combatant user);

    /// <param name="useAction">Whether the user performs the command as an action of the battle. Otherwise
    /// the command takes effect immediately.</param>
    protected abstract void Perform(Combatant user, bool useAction);

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) =>
        user is { Dead: false, Battle.InBattle: true, Actions: { BlockActionUse: false, ActionState: CombatantActionState.Available } }
        && !IsBlocked(user) && (!checkTime || user.Battle.CanUse(GetCost(user)));

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (!CanUse(user, checkTime: true, checkUseCosts: false) || targets is not [var target] || target != user)
            return false;
        Perform(target, useAction);
        return true;
    }
}

/// <summary>A command that ends the turn without an action.</summary>
public class NoneShortcut : TurnCommandShortcut
{
    protected override LanguageInfo[] Texts => Tarv.BattleTexts.noneCommandText;

    /// <summary>Returns 0, so that the player can always end the turn, however little of it is left.</summary>
    protected override float GetCost(Combatant user) => 0;

    protected override void Perform(Combatant user, bool useAction) => user.Battle.EndTurnCommand(isSilent: false);
}

public class DefendShortcut : TurnCommandShortcut
{
    protected override LanguageInfo[] Texts => Tarv.BattleTexts.defendCommandText;

    protected override bool IsBlocked(Combatant user) => user.Status.BlockDefend;

    protected override float GetCost(Combatant user) => Tarv.Battle.GetDefendActionCost(user);

    protected override void Perform(Combatant user, bool useAction)
    {
        if (useAction)
            user.Actions.Add(new DefendAction(user));
        else
            user.Battle.Defending = true;
    }
}

public class EscapeShortcut : TurnCommandShortcut
{
    protected override LanguageInfo[] Texts => Tarv.BattleTexts.escapeCommandText;

    protected override bool IsBlocked(Combatant user) => user.Status.BlockEscape;

    protected override float GetCost(Combatant user) => Tarv.Battle.GetEscapeActionCost(user);

    protected override void Perform(Combatant user, bool useAction)
    {
        if (useAction)
            user.Actions.Add(new EscapeAction(user));
        else if (Tarv.GameSettings.CheckRandom(user.GetEscapeChance()))
            user.Battle.Escape();
    }
}
