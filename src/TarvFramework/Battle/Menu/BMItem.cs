using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>An entry of an open battle menu: a button, and what happens when it is selected and accepted.</summary>
public abstract class BMItem(ChoiceContent? content)
{
    public ChoiceContent Content { get; private protected set; } = content ?? new();

    /// <summary>Sets up the button, so that the player can drag and click it, and see its tooltip and portrait.</summary>
    public virtual void CreateDrag(Combatant owner) { }

    /// <summary>Updates whether the entry can be used. Returns whether that has changed.</summary>
    public virtual bool ActiveCheck(Combatant owner) => false;

    public virtual void Selected(Combatant owner) => owner.BattleMenu?.TargetHighlight.Clear();

    /// <summary>Called when the player has chosen this entry. Returns false if it had no effect.</summary>
    public abstract bool Accepted(Combatant owner);

    /// <summary>Returns whether <paramref name="target"/> is a target of this entry.</summary>
    public virtual bool Contains(Combatant owner, Combatant target) => false;

    public virtual bool ContainsAny(Combatant owner, List<Combatant>? list) => false;

    public virtual bool ChangeUseLevel(int change, Combatant owner) => false;

    private protected bool SetActive(bool isActive)
    {
        if (Content.Active == isActive)
            return false;
        Content.Active = isActive;
        return true;
    }

    /// <summary>
    /// Shows the list that this entry opens, with a back button if the settings want one. Always returns true, so that
    /// <see cref="Accepted"/> can return the result directly.
    /// </summary>
    private protected static bool Show(ActiveBattleMenu menu, List<BMItem> list, BattleMenuMode mode)
    {
        menu.Settings.AddBack(list);
        menu.Show(list, 0, mode);
        return true;
    }
}

/// <summary>A battle menu entry that returns to the previous list.</summary>
public class BackBMItem(ChoiceContent? content) : BMItem(content)
{
    public override bool Accepted(Combatant owner)
    {
        if (owner.BattleMenu is not { } menu)
            return false;
        menu.Back();
        return true;
    }
}

/// <summary>A battle menu entry for a command without settings of its own: defend, escape, end the turn, or use the battle grid.</summary>
public class BaseBMItem(ChoiceContent? content, BMItemType type) : BMItem(content)
{
    public override bool ActiveCheck(Combatant owner)
    {
        var (status, state, battle) = (owner.Status, owner.Battle, Tarv.Battle);
        return type switch
        {
            BMItemType.Defend => SetActive(!status.BlockDefend && state.CanUse(battle.GetDefendActionCost(owner))),
            BMItemType.Escape => SetActive(battle.CanEscape && !status.BlockEscape && state.CanUse(battle.GetEscapeActionCost(owner))),
            // Ending the turn costs whatever is left of the action bar, so there is always enough for it.
            BMItemType.End => SetActive(true),
            BMItemType.GridMove => SetActive(
                state is { GridMoveRange: > 0, GridMoveState: GridMoveState.Available } && !status.StopMove && !status.StopMovement),
            BMItemType.GridOrientation => SetActive(!status.StopMove && !status.StopMovement),
            _ => false,
        };
    }

    public override bool Accepted(Combatant owner)
    {
        switch (type)
        {
            case BMItemType.Defend:
                owner.BattleMenu?.AddAction(new DefendAction(owner));
                break;
            case BMItemType.Escape:
                owner.BattleMenu?.AddAction(new EscapeAction(owner));
                break;
            case BMItemType.End when owner.BattleMenu is { CommandedBy: not null } menu:
                // Another member has opened this menu, so there is no turn to end. Instead, the owner will do nothing in their next turn.
                menu.AddAction(new NoneAction(owner));
                break;
            case BMItemType.End:
                owner.Battle.EndTurnCommand(isSilent: false);
                break;
            case BMItemType.GridMove:
                owner.BattleMenu?.StartGridMoveSelection(null, backToMenu: true);
                break;
            case BMItemType.GridOrientation:
                owner.BattleMenu?.StartGridOrientationSelection(null, backToMenu: true);
                break;
            case BMItemType.GridExamine:
                owner.BattleMenu?.StartGridExamine(owner.GridCell, backToMenu: true);
                break;
        }
        return true;
    }
}

/// <summary>A battle menu entry for using an ability or item. The player may have to choose the targets next.</summary>
public abstract class UseBMItem(ChoiceContent? content, IShortcut shortcut, bool blockBattleCamera) : BMItem(content)
{
    /// <summary>Returns the type of portrait that the menu shows for this entry's ability or item, or null if it shows none.</summary>
    private protected abstract int? GetPortraitType(BattleMenu settings);

    public override void CreateDrag(Combatant owner)
    {
        var (settings, menu) = (Tarv.BattleSettings, owner.BattleMenu);
        if (Content.data == null)
        {
            Content.isDragable = settings.bmDrag;
            Content.clickCount = settings.bmClick ? settings.bmClickCount : 0;
            Content.isTooltip = settings.bmTooltip;
            if (Content.isDragable || Content.clickCount > 0 || Content.isTooltip)
                Content.data = shortcut.GetDrag(menu, owner);
        }
        if (menu != null && GetPortraitType(menu.Settings) is { } portraitType)
            Content.portrait ??= shortcut.GetPortrait(portraitType);
    }

    public override bool ActiveCheck(Combatant owner) => SetActive(
        CanUse(owner, shortcut) && TargetSettings.Get(shortcut) is { } settings && (settings.NoneTarget || settings.HasPossibleTargets(owner, null)));

    /// <summary>
    /// Returns whether the owner can use the ability or item now. A counter attack can be used even if the action bar is empty.
    /// </summary>
    internal static bool CanUse(Combatant owner, IShortcut shortcut) =>
        shortcut.CanUse(owner, checkTime: shortcut is not AbilityShortcut { Type: AbilityActionType.CounterAttack }, checkUseCosts: true);

    public override void Selected(Combatant owner) => owner.BattleMenu?.TargetHighlight.SelectAction(shortcut);

    public override bool Accepted(Combatant owner)
    {
        if (owner.BattleMenu is not { } menu || TargetSettings.Get(shortcut) is not { } settings)
            return false;
        if (!settings.TargetSelf && settings.NoneTarget)
            return UseWithoutTarget(owner, menu, settings);
        if ((settings.TargetSelf ? owner : FindLocked(owner, menu.Settings)) is not { } target)
            return ListTargets(menu, settings);
        var action = CreateAction(owner);
        action.SetTarget(target);
        menu.AddAction(action);
        return true;
    }

    private TargetedAction CreateAction(Combatant owner)
    {
        var action = TargetedAction.Create(owner, shortcut)!;
        action.blockBattleCamera = blockBattleCamera;
        return action;
    }

    /// <summary>Uses an ability or item without targets. The player may still have to choose a cell or a point.</summary>
    private bool UseWithoutTarget(Combatant owner, ActiveBattleMenu menu, TargetSettings settings)
    {
        if (Tarv.Battle.Grid.IsAlive() && settings.noneSelectGridCell)
        {
            menu.StartGridTargetCellSelection(shortcut, blockBattleCamera);
            menu.CloseSilent();
            return true;
        }
        var action = CreateAction(owner);
        if (action.targetRaycast.NeedInteraction)
        {
            menu.RayAction = action;
            menu.CloseSilent();
            return true;
        }
        if (action.targetRaycast.active)
            action.targetRaycast.GetAutoPoint(owner.SpawnedObject, VectorHelper.GetScreenCenter(), action);
        menu.AddAction(action);
        return true;
    }

    private Combatant? FindLocked(Combatant owner, BattleMenu settings) =>
        (settings.useGroupTarget ? owner.Group.SelectedTargets.GetTargetInRange(owner, shortcut) : null)
        ?? (settings.useIndividualTarget ? owner.SelectedTargets.GetTargetInRange(owner, shortcut) : null);

    private bool ListTargets(ActiveBattleMenu menu, TargetSettings settings)
    {
        // Find the targets again: some may have come into range or left it since the entry was selected.
        menu.TargetHighlight.Clear();
        menu.TargetHighlight.AcceptAction(shortcut);
        var (available, selection) = (menu.TargetHighlight.AvailableTargets, 0);
        List<BMItem> list = [];
        if (settings.SingleTarget)
        {
            foreach (var target in available)
                list.Add(new TargetBMItem(menu.GetCombatantChoice(target), [target], shortcut, blockBattleCamera));
            if (settings is { useAutoTarget: true, autoTarget: { } preferred })
                selection = Math.Max(0, available.FindIndex(preferred.Check));
        }
        else if (available.Count > 0)
            list.Add(new TargetBMItem(
                Tarv.BattleTexts.GetAllCombatantsContent(settings.targetType, menu.Settings.contentLayout), [.. available], shortcut, blockBattleCamera));
        if (list.Count == 0)
        {
            // There is no possible target. Without this call, the entry would still count as highlighted when the player selects it again.
            menu.TargetHighlight.Clear();
            return false;
        }
        var preferredEntry = list[selection];
        if (Tarv.BattleSettings.useTargetMenu)
            menu.Settings.AddBack(list);
        menu.TargetHighlight.AcceptHighlights();
        // Looks for the entry again: if the list now begins with a back button, the entry's index has changed.
        menu.Show(list, list.IndexOf(preferredEntry), BattleMenuMode.Target);
        return true;
    }
}

/// <summary>A battle menu entry for an ability.</summary>
public class AbilityBMItem(ChoiceContent? content, AbilityShortcut ability, bool blockBattleCamera = false) : UseBMItem(content, ability, blockBattleCamera)
{
    private protected override int? GetPortraitType(BattleMenu settings) => settings.showAbilityPortraits ? settings.abilityPortraitTypeID : null;

    public override bool ChangeUseLevel(int change, Combatant owner)
    {
        if (!ability.ChangeUseLevel(change, Tarv.GameControls.loopAbilityLevels))
            return false;
        if (owner.BattleMenu is not { } menu)
            return true;
        menu.Box?.Audio.PlayAbilityLevel();
        var old = Content;
        Content = menu.Settings.contentLayout.GetChoiceContent(ability, owner) ?? new();
        (Content.customSkin, Content.iconSize) = (old.customSkin, old.iconSize);
        // The player has changed the level at which the ability is used. So this checks again whether the
        // ability can be used, and which targets it reaches.
        ActiveCheck(owner);
        menu.TargetHighlight.Clear();
        Selected(owner);
        return true;
    }
}

/// <summary>A battle menu entry for an item.</summary>
public class ItemBMItem(ChoiceContent? content, ItemShortcut item, bool blockBattleCamera = false) : UseBMItem(content, item, blockBattleCamera)
{
    private protected override int? GetPortraitType(BattleMenu settings) => settings.showItemPortraits ? settings.itemPortraitTypeID : null;
}

/// <summary>A battle menu entry for a target of an ability or item, or for several targets at once.</summary>
public class TargetBMItem(ChoiceContent? content, List<Combatant> targets, IShortcut shortcut, bool blockBattleCamera = false) : BMItem(content)
{
    public override void CreateDrag(Combatant owner)
    {
        if (owner.BattleMenu is not { Settings: { showTargetPortraits: true } settings })
            return;
        foreach (var target in targets)
            Content.portrait ??= target.GetPortrait(settings.targetPortraitTypeID);
    }

    public override bool ActiveCheck(Combatant owner) => SetActive(
        UseBMItem.CanUse(owner, shortcut) && (shortcut is not ItemShortcut || owner.Inventory.Items.Has(shortcut.ID, 1))
        && TargetSettings.Get(shortcut) is { } settings && targets.Exists(target => settings.InRange(owner, target) && shortcut.CanTarget(owner, target)));

    public override void Selected(Combatant owner)
    {
        if (owner.BattleMenu is not { TargetHighlight: { } highlight })
            return;
        highlight.AcceptAction(shortcut);
        highlight.AcceptHighlights();
        highlight.SelectTargets(targets, shortcut);
    }

    public override bool Accepted(Combatant owner)
    {
        if (TargetedAction.Create(owner, shortcut) is not { } action)
            return false;
        action.blockBattleCamera = blockBattleCamera;
        // A copy, since the action removes targets from its list, and the player may come back to this entry.
        action.SetTargets([.. targets]);
        owner.BattleMenu?.AddAction(action);
        return true;
    }

    public override bool Contains(Combatant owner, Combatant target) => targets.Contains(target) && shortcut.CanTarget(owner, target);

    public override bool ContainsAny(Combatant owner, List<Combatant>? list) => list?.Exists(target => Contains(owner, target)) ?? false;
}

/// <summary>
/// A battle menu entry that opens the list of abilities, items, AI behaviours or AI rulesets of one type. If
/// <paramref name="typeID"/> is −1, the list contains those of all types.
/// </summary>
/// <param name="isSubMenu">Whether the entry is in a list of subtypes.</param>
/// <param name="slotIndex">The index of the AI slot for which the player is choosing a behaviour or
/// ruleset. Not used for abilities and items.</param>
public class TypeBMItem(ChoiceContent? content, int typeID, BattleMenuItem parent, bool isSubMenu, bool hasSubTypes, int slotIndex = 0) : BMItem(content)
{
    public override bool ActiveCheck(Combatant owner) =>
        parent.settings is TypedBattleMenuItem settings && settings.IsAvailable(owner, typeID) is { } isAvailable && SetActive(isAvailable);

    public override bool Accepted(Combatant owner)
    {
        if (owner.BattleMenu is not { } menu)
            return false;
        if (parent.settings is not TypedBattleMenuItem settings)
            return Show(menu, [], BattleMenuMode.List);
        if (!hasSubTypes && (isSubMenu || !settings.StartsWithTypes))
            return Show(menu, settings.GetEntries(owner, menu.Settings, typeID, slotIndex, withHidden: false), settings.ListMode);
        menu.CurrentParentType = typeID;
        return Show(menu, settings.GetTypes(owner, menu.Settings, parent, typeID, isSubMenu: true, slotIndex), settings.TypeMode);
    }
}
