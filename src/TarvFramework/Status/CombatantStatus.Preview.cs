/*
 * Builds the preview for the current selection and keeps it in one field, where null means that
 * there is none. SelectedShortcutChanged chooses between two ways. Equipment goes through
 * ResetPreview, which calculates the values again from a set of bonuses, while abilities and items
 * start from a new preview of the owner and add their changes to it. UpdatePreview takes the same
 * path again with the selection that the GUI holds at that moment.
 */
namespace TarvFramework;

// The status that the combatant would have if the player used the selected item, ability or equipment.
public partial class CombatantStatus
{
    private StatusPreview? preview;

    public bool PreviewAvailable => preview != null;

    public StatusPreview? Preview => preview;

    public void SelectedShortcutChanged(PreviewSelection? selectedPreview)
    {
        switch (selectedPreview?.Shortcut)
        {
            case EquipPartWrapperShortcut part:
                ResetPreview(GetStatusChanges(owner.Equipment.GetFakeEquip(part.PartID, part.Equip)));
                break;
            case EquipShortcut equip:
                ResetPreview(GetStatusChanges(owner.Equipment.GetFakeEquip(-1, equip)));
                break;
            // The var pattern matches either result and only stores it for the calls below. A user
            // who can't be a target still gets a preview, because use costs and user changes apply
            // to them.
            case AbilityShortcut or ItemShortcut when selectedPreview.CanTarget(owner) is var canTarget && (canTarget || selectedPreview.User == owner):
                preview = new(owner);
                AddStatusPreviewAbility(selectedPreview, canTarget);
                AddStatusPreviewItem(selectedPreview, canTarget);
                break;
            default:
                preview = null;
                break;
        }
    }

    /// <summary>Called when something about the combatant has changed. Calculates the preview again, if there is one.</summary>
    public void UpdatePreview()
    {
        if (preview != null)
            SelectedShortcutChanged(Tarv.GUI.PreviewShortcut);
    }

    /// <summary>
    /// Calculates the values that the combatant would have with these bonuses; null ends the preview. The steps must
    /// have the same order as in <see cref="ResetStatus"/>.
    /// </summary>
    public void ResetPreview(StatusPreviewInformation? info)
    {
        preview = info == null ? null : new(info);
        if (preview == null)
            return;
        // The bonus arrays hold only the bonuses at first, and AddBase turns them into totals in
        // place. Running this twice on one preview would add the base values twice.
        for (var i = 0; i < attackAttribute.Length; i++)
            AddBase(attackAttribute[i], preview.atkAttr[i].bonus);
        for (var i = 0; i < defenceAttribute.Length; i++)
            AddBase(defenceAttribute[i], preview.defAttr[i].bonus);
        var amounts = preview.statusValue;
        // Normal values start from their base value, because info brings the bonuses: a base value
        // of 40 and a bonus of 5 give 45. The other values start from GetValue instead.
        for (var i = 0; i < value.Length; i++)
            amounts.minValue[i] = info!.statusValue[i] + (value[i].IsNormal() ? value[i].GetBaseValue() : value[i].GetValue());
        foreach (var applied in effect)
            applied.ResetChange(owner, amounts.minValue);
        for (var i = 0; i < value.Length; i++)
            if (value[i].IsPlain)
                ValueHelper.Limit(ref amounts.minValue[i], value[i].GetMinValue(), value[i].GetMaxValue());
        for (var i = 0; i < value.Length; i++)
            value[i].FinalPreviewValue(info!.statusValuePercent[i]);
        for (var i = 0; i < value.Length; i++)
        {
            // Limits every value, including those skipped above, since the percentages come after
            // the first limit. Minimum and maximum become equal because the result is a single
            // number, not a range.
            ValueHelper.Limit(ref amounts.minValue[i], value[i].GetMinValue(), value[i].GetMaxValue());
            amounts.maxValue[i] = amounts.minValue[i];
        }
    }

    private static void AddBase(AttributeValues attribute, float[] bonus)
    {
        for (var i = 0; i < bonus.Length; i++)
        {
            bonus[i] += attribute.GetBaseValue(i);
            // With a maximum of 100, a base value of 90 and a bonus of 15 give 100, not 105.
            ValueHelper.Limit(ref bonus[i], attribute.GetMinValue(), attribute.GetMaxValue());
        }
    }

    public void AddStatusPreviewAbility(PreviewSelection? selectedPreview, bool canTarget)
    {
        if (preview == null || selectedPreview is not { User: { } user, Shortcut: AbilityShortcut ability } || ability.GetActiveLevel() is not { } active)
            return;
        var (shown, selected) = (Tarv.MenuSettings.preview, new SelectedDataHandler(SelectedDataHelper.Action, ability));
        if (owner == user)
        {
            if (shown.abilityUseCosts)
                Add(active.useCost);
            // The critical change is a fallback: it is added only if the normal user change is
            // switched off in the settings or Add returns false for it.
            if (!(shown.abilityUserChanges && Add(active.userChange)) && shown.abilityCriticalChanges && active.hasCritical)
                Add(active.userCriticalChange);
        }
        if (canTarget && shown.abilityTargetChanges)
        {
            if (!Add(active.targetChange) && shown.abilityCriticalChanges && active.hasCritical)
                Add(active.targetCriticalChange);
            (preview.isChanceAvailable, preview.useHitChance, preview.hasCritical) = (true, active.useHitChance, active.hasCritical);
            if (active.useHitChance)
                preview.hitChance = active.hitChance?.GetValue(user, owner, null, selected) ?? 0;
            if (active.hasCritical)
                preview.criticalChance = active.criticalChance?.GetValue(user, owner, null, selected) ?? 0;
        }
        preview.statusValue.CheckValues();

        // Returns false for a missing change as well, which lets the callers fall back to the
        // critical change.
        bool Add(StatusChange? change) => change?.GetChangeInfo(preview.statusValue, user, owner, null, selected) == true;
    }

    public void AddStatusPreviewItem(PreviewSelection? selectedPreview, bool canTarget)
    {
        if (preview == null || selectedPreview is not { User: { } user, Shortcut: ItemShortcut item })
            return;
        var (shown, selected) = (Tarv.MenuSettings.preview, new SelectedDataHandler(SelectedDataHelper.Action, item));
        // A user who is also the target can get both changes in the same preview.
        if (owner == user && shown.itemUserChanges)
            item.Setting.userChange.GetChangeInfo(preview.statusValue, user, owner, null, selected);
        if (canTarget && shown.itemTargetChanges)
            item.Setting.targetChange.GetChangeInfo(preview.statusValue, user, owner, null, selected);
        preview.statusValue.CheckValues();
    }
}
