using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// How the player locks a target in advance. Later actions are then used on this target: those of
/// one combatant, or those of the whole group.
/// </summary>
public class TargetSelection : BaseData
{
    /// <summary>Whether targets can be locked only while the combatant is free to choose an action.</summary>
    public bool noActionOnly;

    /// <summary>Whether the player can lock targets even while a menu is open.</summary>
    public bool inMenus;

    /// <summary>Whether the nearest target is locked automatically while no other target is locked.</summary>
    public bool autoSelect;

    /// <summary>
    /// Whether keys and <see cref="autoSelect"/> lock only targets within the battle range from the battle settings. Otherwise they lock
    /// targets within <see cref="range"/>, or at any distance if that is null. Clicks can always lock targets at any distance.
    /// </summary>
    public bool onlyInBattleRange = true;
    public Range? range;

    /// <summary>
    /// Which combatants can be locked as targets: only enemies ("Yes"), only combatants who aren't enemies ("No"), or everybody ("Ignore").
    /// </summary>
    public Consider selectEnemies;

    /// <summary>Which combatants can be locked as targets: only the dead ("Yes"), only the living ("No"), or both ("Ignore").</summary>
    public Consider selectDead = Consider.No;

    /// <summary>Whether the player can also lock targets outside battles.</summary>
    public bool field;

    /// <summary>The battle systems in which targets can be locked.</summary>
    [OldInlineIf("turnBased")] public BattleSystemCheck battleSystemCheck = new();
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int previousKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nearestKey;

    /// <summary>The input key that unlocks the target; used only if <see cref="autoSelect"/> is false.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int removeKey;
    public MouseTouchControl clickControl = new();

    /// <summary>Whether the player can unlock the target by clicking on something that can't be a target, for example the ground.</summary>
    public bool allowClickRemove;
    public bool useTargetCursor;
    public WorldObject? cursorPrefab;
    public MountSettings cursorMount = new();

    /// <summary>Whether automatic attacks are aimed at the locked target.</summary>
    public bool autoAttackTarget;

    /// <summary>
    /// Whether only the leader of the player's group makes automatic attacks on the locked target; used
    /// only if <see cref="autoAttackTarget"/> is true.
    /// </summary>
    public bool aaPlayerOnly;

    /// <summary>
    /// Whether only the abilities in <see cref="limitAbility"/> are used on the locked target automatically. For
    /// other abilities, the player has to choose a target.
    /// </summary>
    public bool limitAbilityUse;
    public LimitAbility? limitAbility;

    /// <summary>
    /// Whether only the items in <see cref="limitItem"/> are used on the locked target automatically. For
    /// other items, the player has to choose a target.
    /// </summary>
    public bool limitItemUse;
    public LimitItem? limitItem;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data stores the settings of limitAbility and limitItem directly in this object.
        if (limitAbilityUse && (data.ContainsArray<int>("useAbilityType") || data.ContainsArray<int>("useAbility")))
        {
            limitAbility = new();
            limitAbility.UpdateData(data, "useAbilityType", "useAbility");
        }
        if (limitItemUse && (data.ContainsArray<int>("useItemType") || data.ContainsArray<int>("useItem")))
        {
            limitItem = new();
            limitItem.UpdateData(data, "useItemType", "useItem");
        }
    }

    /// <summary>
    /// The object that marks the locked target in the scene. There is only one, even if several combatants have locked targets.
    /// </summary>
    private WorldObject? cursorInstance;

    /// <summary>Lets the player lock targets. Called every frame.</summary>
    /// <param name="index">The index of these settings in the battle settings. The locked target is stored at the
    /// same index in <see cref="SelectedTargets"/>.</param>
    public void Tick(Combatant? user, bool inMenu, int index, bool isGroup)
    {
        if (user == null || !CheckSystem(user) || noActionOnly && !user.Actions.CanChoose)
            return;
        var targets = isGroup ? user.Group.SelectedTargets : user.SelectedTargets;
        if (targets[index] is { } locked && (!locked.SpawnedObject.IsAlive() || !TargetHelper.CheckDeath(locked, selectDead)))
            targets[index] = null;
        if (!inMenu || inMenus)
            CheckInput(user, targets, index);
        if (autoSelect && !targets.HasTarget(index))
            targets[index] = GetNearest(user, addPlayerGroup: false);
    }

    private void CheckInput(Combatant user, SelectedTargets targets, int index)
    {
        var all = Tarv.Game.Combatants;
        if (clickControl.Interacted(out var point))
        {
            if (GetClicked(user, point) is { } clicked)
                targets[index] = clicked;
            else if (allowClickRemove)
                targets[index] = null;
        }
        else if (Tarv.InputKeys.IsPressed(nextKey))
            targets[index] = all.GetOffset(targets[index], 1, user, addPlayerGroup: true, Reach, selectEnemies, selectDead, InBattle);
        else if (Tarv.InputKeys.IsPressed(previousKey))
            targets[index] = all.GetOffset(targets[index], -1, user, addPlayerGroup: true, Reach, selectEnemies, selectDead, InBattle);
        else if (Tarv.InputKeys.IsPressed(nearestKey))
            targets[index] = GetNearest(user, addPlayerGroup: true);
        else if (!autoSelect && Tarv.InputKeys.IsPressed(removeKey))
            targets[index] = null;
    }

    private Combatant? GetNearest(Combatant user, bool addPlayerGroup) =>
        Tarv.Game.Combatants.GetNearest(user, addPlayerGroup, Reach, selectEnemies, selectDead, InBattle);

    private Range? Reach => onlyInBattleRange ? Range.Battle : range;

    /// <summary>
    /// Which combatants can be locked as targets: only those in a battle ("Yes"), only those outside battles ("No"), or both ("Ignore").
    /// </summary>
    private Consider InBattle => !this.field ? Consider.Yes
        : battleSystemCheck is { turnBased: false, activeTime: false, realTime: false, phase: false } ? Consider.No : Consider.Ignore;

    private Combatant? GetClicked(Combatant user, Vector3 point)
    {
        if (Camera.Main is not { } camera)
            return null;
        var ray = RaycastHelper.FromScreen(camera, new(point.X, point.Y));
        if (!RaycastHelper.Raycast(ray.Origin, ray.Direction, out var hit))
            return null;
        var combatant = ComponentHelper.GetCombatant(hit.transform.Alive()?.WorldObject);
        return combatant != null && selectEnemies.Fits(combatant.IsEnemy(user)) ? combatant : null;
    }

    /// <summary>Moves the target cursor to a combatant; null removes the cursor.</summary>
    public void AddCursor(Combatant? combatant)
    {
        HaldenWrapper.Destroy(cursorInstance);
        cursorInstance = null;
        if (!useTargetCursor || !cursorPrefab.IsAlive() || combatant?.SpawnedObject.Alive() is not { } place)
            return;
        cursorInstance = HaldenWrapper.Instantiate(cursorPrefab);
        cursorMount.MountTo(place.Transform, cursorInstance.Transform);
    }

    public bool UseAutoAttackTarget(Combatant user) =>
        autoAttackTarget && CheckSystem(user) && (!aaPlayerOnly || Tarv.Game.PlayerHandler.IsPlayer(user));

    public bool CanUseAbility(int abilityID, int typeID) => !limitAbilityUse || limitAbility?.Contains(abilityID, typeID) != false;

    public bool CanUseItem(int itemID, int typeID) => !limitItemUse || limitItem?.Contains(itemID, typeID) != false;

    /// <summary>
    /// Returns whether targets can be locked for the user at the moment. The settings can forbid this
    /// in some battle systems, or outside battles.
    /// </summary>
    public bool CheckSystem(Combatant user) => user.Battle.InBattle
        ? Tarv.Control.InBattle && Tarv.Battle.IsBattleRunning && battleSystemCheck.Check() : field && !Tarv.Control.Blocked;
}

/// <summary>The locked targets of a combatant or a group, one for each <see cref="TargetSelection"/>.</summary>
public class SelectedTargets
{
    private readonly Combatant? owner;
    private readonly Group? ownerGroup;

    /// <summary>
    /// The locked target of each <see cref="TargetSelection"/>, or null where no target is locked.
    /// The array is created when it is first needed.
    /// </summary>
    private Combatant?[]? targets;

    public SelectedTargets(Combatant owner) => this.owner = owner;

    public SelectedTargets(Group owner) => ownerGroup = owner;

    public bool IsGroupTarget => ownerGroup != null;

    private TargetSelection[] Settings =>
        IsGroupTarget ? Tarv.BattleSettings.groupTargetSelection : Tarv.BattleSettings.individualTargetSelection;

    private Combatant?[] Targets => targets ??= new Combatant?[Settings.Length];

    public int Count => Targets.Length;

    /// <summary>The locked target at an index, or null if there isn't one. Setting it also moves the target cursor.</summary>
    public Combatant? this[int index]
    {
        get => index >= 0 && index < Count ? targets![index] : null;
        set
        {
            if (index < 0 || index >= Count || targets![index] == value)
                return;
            StopListening(targets[index]);
            targets[index] = value;
            Settings[index].AddCursor(value);
            MarkHUDUpdate();
            if (value != null)
                value.UpdateHUD += MarkHUDUpdate;
        }
    }

    private void StopListening(Combatant? target)
    {
        if (target != null)
            target.UpdateHUD -= MarkHUDUpdate;
    }

    /// <summary>Updates the HUDs of the combatant or group that has locked the targets, since these HUDs can show them.</summary>
    private void MarkHUDUpdate()
    {
        owner?.MarkHUDUpdate();
        foreach (var member in ownerGroup?.GetGroup() ?? [])
            member.MarkHUDUpdate();
    }

    public bool HasTarget(int index) => this[index] != null;

    public void Clear()
    {
        foreach (var target in targets ?? [])
            StopListening(target);
        targets = null;
    }

    /// <summary>
    /// Moves the target cursors to the locked targets of this combatant or group. Called when another combatant begins to
    /// choose, since all combatants share the same cursors.
    /// </summary>
    public void SetCursors()
    {
        for (var i = 0; i < Count; i++)
            Settings[i].AddCursor(targets![i]);
    }

    // The following methods return the first locked target that suits the ability, item or automatic attack, or null if there is none.

    public Combatant? GetShortcutTarget(Combatant user, IShortcut? shortcut) => shortcut switch
    {
        AbilityShortcut ability => GetAbilityTarget(user, ability),
        ItemShortcut item => GetItemTarget(user, item),
        _ => null,
    };

    /// <summary>Returns the same target as <see cref="GetShortcutTarget"/>, but null if the user can't reach it from here.</summary>
    public Combatant? GetTargetInRange(Combatant user, IShortcut? shortcut) =>
        GetShortcutTarget(user, shortcut) is { } locked && TargetSettings.Get(shortcut)?.InRange(user, locked) == true ? locked : null;

    public Combatant? GetAbilityTarget(Combatant user, AbilityShortcut ability) => Find(ability, user, static (selection, ability, user, target) =>
        selection.CanUseAbility(ability.ID, ability.TypeID) && TargetSettings.Get(ability)?.CanTarget(user, target) == true);

    public Combatant? GetItemTarget(Combatant user, ItemShortcut item) => Find(item, user, static (selection, item, user, target) =>
        selection.CanUseItem(item.ID, item.TypeID) && TargetSettings.Get(item)?.CanTarget(user, target) == true);

    public Combatant? GetAutoAttackTarget(Combatant user) =>
        Find(user, user, static (selection, _, user, _) => selection.UseAutoAttackTarget(user));

    private Combatant? Find<T>(T shortcut, Combatant user, Func<TargetSelection, T, Combatant, Combatant, bool> fits)
    {
        for (var i = 0; i < Count; i++)
            if (targets![i] is { } target && fits(Settings[i], shortcut, user, target))
                return target;
        return null;
    }
}
