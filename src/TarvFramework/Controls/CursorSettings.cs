using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Mouse cursors for different situations, for example over a valid target. If several situations apply at once, <see cref="CursorType"/>
/// defines which cursor is shown.
/// </summary>
public class CursorSettings : BaseData
{
    /// <summary>
    /// The cursor that is shown when none of the other cursors applies. Without a picture, the system's own cursor is shown.
    /// </summary>
    public CursorChange defaultCursor = new();

    /// <summary>Whether the cursor for a valid target also appears over the GUI box in which the ability or item was clicked.</summary>
    public bool targetValidOriginBox;

    /// <summary>Whether the cursor for a valid target also appears over the slot or menu entry of the chosen ability or item.</summary>
    public bool targetValidOriginShortcut;

    /// <summary>The cursor over a valid target, while the player chooses a target for an action that can be used only on its user.</summary>
    public CursorChange targetSelfValid = new();

    /// <summary>The cursor over a valid target, while the player chooses a target for an action that can be used only on allies.</summary>
    public CursorChange targetAllyValid = new();

    /// <summary>The cursor over a valid target, while the player chooses a target for an action that can be used only on enemies.</summary>
    public CursorChange targetEnemyValid = new();

    /// <summary>The cursor over a valid target, while the player chooses a target for an action that can be used on anybody.</summary>
    public CursorChange targetAllValid = new();

    /// <summary>The cursor over an invalid target, while the player chooses a target for an action that can be used only on its user.</summary>
    public CursorChange targetSelfInvalid = new();

    /// <summary>The cursor over an invalid target, while the player chooses a target for an action that can be used only on allies.</summary>
    public CursorChange targetAllyInvalid = new();

    /// <summary>The cursor over an invalid target, while the player chooses a target for an action that can be used only on enemies.</summary>
    public CursorChange targetEnemyInvalid = new();

    /// <summary>The cursor over an invalid target, while the player chooses a target for an action that can be used on anybody.</summary>
    public CursorChange targetAllInvalid = new();

    /// <summary>
    /// The cursor over anything but a combatant or a grid cell, while the player chooses a target for an action that
    /// can be used only on its user.
    /// </summary>
    public CursorChange targetSelfNone = new();

    /// <summary>
    /// The cursor over anything but a combatant or a grid cell, while the player chooses a target for an action
    /// that can be used only on allies.
    /// </summary>
    public CursorChange targetAllyNone = new();

    /// <summary>
    /// The cursor over anything but a combatant or a grid cell, while the player chooses a target for an action
    /// that can be used only on enemies.
    /// </summary>
    public CursorChange targetEnemyNone = new();

    /// <summary>
    /// The cursor over anything but a combatant or a grid cell, while the player chooses a target for an
    /// action that can be used on anybody.
    /// </summary>
    public CursorChange targetAllNone = new();

    /// <summary>
    /// Whether the cursor stays the same when a combatant dies. Dying counts as an action of that
    /// combatant, so it would otherwise change the cursor.
    /// </summary>
    public bool inActionIgnoreDeath;

    /// <summary>The cursor while a member of the player's group performs an action.</summary>
    public CursorChange inActionPlayer = new();

    public CursorChange inActionAlly = new();
    public CursorChange inActionEnemy = new();

    /// <summary>
    /// Whether the cursor depends on the base attack of the combatant who is choosing an action: <see cref="inAttackRange"/> if the attack
    /// can reach a target, otherwise <see cref="outOfAttackRange"/>.
    /// </summary>
    public bool showAttackRangeCursor;

    /// <summary>
    /// Whether the cursors <see cref="inAttackRange"/> and <see cref="outOfAttackRange"/> appear only over a possible target.
    /// Used only if <see cref="showAttackRangeCursor"/> is true.
    /// </summary>
    public bool attackRangeCursorOver;

    public CursorChange inAttackRange = new();
    public CursorChange outOfAttackRange = new();

    /// <summary>The situations that apply now, from the lowest to the highest priority. The cursor of the last one is shown.</summary>
    private readonly List<CursorType> current = [];

    /// <summary>The cursors that <see cref="ShowCustomCursor"/> has added. Only the last one can be shown.</summary>
    private readonly List<CursorChange> customCursors = [];
    private readonly List<Combatant> attackRangeCombatants = [];
    private bool isInAttackRange;

    /// <summary>
    /// Records that a situation applies, for example that an enemy is acting. Then shows the cursor of the situation with the highest
    /// priority. <see cref="CursorType.Default"/> removes all situations, and shows the default cursor.
    /// </summary>
    public bool ShowCursor(CursorType type)
    {
        if (current.Contains(type))
            return true;
        if (type == CursorType.Default)
        {
            current.Clear();
            customCursors.Clear();
            return ShowCurrentCursor();
        }
        // The cursors for valid, invalid and missing targets are mutually exclusive.
        if (IsTargetSelection(type))
            current.RemoveAll(IsTargetSelection);
        Add(type);
        return ShowCurrentCursor();
    }

    private static bool IsTargetSelection(CursorType type) => type is >= CursorType.TargetSelfValid and <= CursorType.TargetAllNone;

    private void Add(CursorType type)
    {
        var index = 0;
        while (index < current.Count && current[index] >= type)
            index++;
        current.Insert(index, type);
    }

    public void RemoveCursor(CursorType type)
    {
        if (current.Remove(type))
            ShowCurrentCursor();
    }

    /// <summary>Shows the cursor with the highest priority. Returns false if that cursor has no picture or is switched off.</summary>
    public bool ShowCurrentCursor()
    {
        var type = current.Count > 0 ? current[^1] : CursorType.Default;
        // If the range cursor is switched off, or if there is no custom cursor, the cursor on the screen stays as it is.
        if (type == CursorType.AttackRange && !showAttackRangeCursor || type == CursorType.Custom && customCursors.Count == 0)
            return false;
        if (type != CursorType.Default && Get(type).SetCursor())
            return true;
        ShowDefaultCursor();
        return type == CursorType.Default && defaultCursor.texture.IsAlive();
    }

    private CursorChange Get(CursorType type) => type switch
    {
        CursorType.Custom => customCursors[^1],
        CursorType.TargetSelfValid => targetSelfValid,
        CursorType.TargetAllyValid => targetAllyValid,
        CursorType.TargetEnemyValid => targetEnemyValid,
        CursorType.TargetAllValid => targetAllValid,
        CursorType.TargetSelfInvalid => targetSelfInvalid,
        CursorType.TargetAllyInvalid => targetAllyInvalid,
        CursorType.TargetEnemyInvalid => targetEnemyInvalid,
        CursorType.TargetAllInvalid => targetAllInvalid,
        CursorType.TargetSelfNone => targetSelfNone,
        CursorType.TargetAllyNone => targetAllyNone,
        CursorType.TargetEnemyNone => targetEnemyNone,
        CursorType.TargetAllNone => targetAllNone,
        CursorType.AttackRange => isInAttackRange ? inAttackRange : outOfAttackRange,
        CursorType.InActionPlayer => inActionPlayer,
        CursorType.InActionAlly => inActionAlly,
        CursorType.InActionEnemy => inActionEnemy,
        _ => defaultCursor,
    };

    public void ShowDefaultCursor()
    {
        if (!defaultCursor.SetCursor())
            Reset();
    }

    /// <summary>Shows the system's own cursor.</summary>
    public void Reset() => MouseCursor.Set(null);

    #region Targets

    public bool ShowTargetValid(TargetSettings? targetSettings) => ShowTarget(targetSettings, CursorType.TargetSelfValid);

    public bool ShowTargetInvalid(TargetSettings? targetSettings) => ShowTarget(targetSettings, CursorType.TargetSelfInvalid);

    public bool ShowTargetNone(TargetSettings? targetSettings) => ShowTarget(targetSettings, CursorType.TargetSelfNone);

    /// <param name="first">The cursor for <see cref="TargetType.Self"/>. Those for the other target types follow in the same order.</param>
    private bool ShowTarget(TargetSettings? targetSettings, CursorType first) =>
        targetSettings != null && ShowCursor(first + (int)targetSettings.targetType);

    /// <summary>
    /// Sets the cursor while the pointer is over a GUI box. Returns false if the pointer isn't over a box, or if the suitable
    /// cursor has no picture. The caller then has to choose a cursor.
    /// </summary>
    public bool ShowTargetOverBox(Combatant? user, IShortcut? shortcut)
    {
        if (Tarv.GUI.GetCursorOverBox(Tarv.Control.MousePosition) is not { } box)
            return false;
        if (user != null && (targetValidOriginBox && box == user.BattleMenu?.TargetOriginBox
            || targetValidOriginShortcut && GUIBox.IsHoveringOver(box, shortcut)))
            return ShowTargetValid(TargetSettings.Get(shortcut));
        RemoveTargetSelection();
        return true;
    }

    public void RemoveTargetSelection()
    {
        current.RemoveAll(IsTargetSelection);
        ShowCurrentCursor();
    }

    #endregion

    #region Actions

    public bool ShowInAction(BaseAction? action) => GetInAction(action) is { } type && ShowCursor(type);

    public void RemoveInAction(BaseAction? action)
    {
        if (GetInAction(action) is { } type)
            RemoveCursor(type);
    }

    private CursorType? GetInAction(BaseAction? action) => action?.User == null || inActionIgnoreDeath && action is DeathAction
        ? null : CursorType.InActionPlayer + (int)action.ActionAffiliation;

    #endregion

    #region Attack range

    public bool ShowAttackRange(Combatant combatant)
    {
        if (!showAttackRangeCursor || attackRangeCursorOver || !IsPlayers(combatant))
            return false;
        if (!attackRangeCombatants.Contains(combatant))
            attackRangeCombatants.Add(combatant);
        // Without this line, ShowCursor would ignore the type if it already applies, and the cursor would
        // keep showing the previous combatant's range.
        current.Remove(CursorType.AttackRange);
        return ShowAttackRange(combatant, static (combatant, attack) => attack.HasPossibleTargets(combatant, null));
    }

    private static bool IsPlayers(Combatant combatant) => combatant.IsPlayerControlled() && !combatant.IsAIControlled();

    private bool ShowAttackRange(Combatant combatant, Func<Combatant, AbilityShortcut, bool> reaches)
    {
        isInAttackRange = combatant.Abilities.GetCurrentBaseAttack() is { } attack
            && attack.CanUse(combatant, attack.Type != AbilityActionType.CounterAttack, checkUseCosts: true)
                && (attack.NoneTarget() || reaches(combatant, attack));
        return ShowCursor(CursorType.AttackRange);
    }

    public void RemoveAttackRange(Combatant combatant)
    {
        if (!showAttackRangeCursor || attackRangeCursorOver || !attackRangeCombatants.Remove(combatant))
            return;
        RemoveCursor(CursorType.AttackRange);
        if (attackRangeCombatants.Count > 0)
            ShowAttackRange(attackRangeCombatants[^1]);
    }

    public bool ShowAttackRangeCursorOver(Combatant? combatant, Combatant? target)
    {
        if (!showAttackRangeCursor || !attackRangeCursorOver || combatant == null || target == null || !IsPlayers(combatant))
            return false;
        attackRangeCombatants.Clear();
        attackRangeCombatants.Add(combatant);
        RemoveCursor(CursorType.AttackRange);
        return combatant.Abilities.GetCurrentBaseAttack()?.CanTarget(combatant, target) == true
            && ShowAttackRange(combatant, (combatant, attack) => attack.InRange(combatant, target));
    }

    public void RemoveAttackRangeCursorOver(Combatant combatant)
    {
        if (!showAttackRangeCursor || !attackRangeCursorOver || !attackRangeCombatants.Contains(combatant))
            return;
        attackRangeCombatants.Clear();
        RemoveCursor(CursorType.AttackRange);
    }

    #endregion

    public bool ShowCustomCursor(CursorChange cursor)
    {
        if (customCursors.Contains(cursor))
            return false;
        customCursors.Add(cursor);
        Add(CursorType.Custom);
        ShowCurrentCursor();
        return true;
    }

    public void RemoveCustomCursor(CursorChange cursor)
    {
        if (customCursors.Remove(cursor))
            RemoveCursor(CursorType.Custom);
    }
}

/// <summary>A picture for the mouse cursor.</summary>
public class CursorChange : BaseData
{
    public Texture? texture;

    /// <summary>The pixel of the picture that counts as the pointer's tip, counted from the picture's upper left corner.</summary>
    public Vector2 hotSpot;

    /// <summary>
    /// How the cursor is drawn: 0 by the system, 1 by the game. Has no effect, since the game's window always draws the cursor itself.
    /// </summary>
    public int cursorMode;

    /// <summary>Shows the picture as the mouse cursor. Returns false, and changes nothing, if there is no picture.</summary>
    public bool SetCursor()
    {
        if (!texture.IsAlive())
            return false;
        MouseCursor.Set(texture, hotSpot, cursorMode);
        return true;
    }

    /// <summary>
    /// Shows the system's cursor again. Does nothing for a cursor without a picture, since it never replaced the system's cursor.
    /// </summary>
    public void ResetCursor()
    {
        if (texture.IsAlive())
            MouseCursor.Set(null);
    }
}

/// <summary>
/// The situations for which the mouse cursor can have its own picture. If several apply, the one with the lowest number decides.
/// <see cref="Default"/> is used only if no other situation applies.
/// </summary>
public enum CursorType
{
    Custom = 0, Default = 1, TargetSelfValid = 2, TargetAllyValid = 3, TargetEnemyValid = 4, TargetAllValid = 5,
    TargetSelfInvalid = 6, TargetAllyInvalid = 7, TargetEnemyInvalid = 8, TargetAllInvalid = 9, TargetSelfNone = 10,
    TargetAllyNone = 11, TargetEnemyNone = 12, TargetAllNone = 13, AttackRange = 14, InActionPlayer = 15, InActionAlly = 16,
    InActionEnemy = 17,
}

/// <summary>The two input axes with which the player moves a cursor on the ground.</summary>
public class CursorInput : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID;

    /// <summary>How far a stick has to be pushed to count, from 0 to 1.</summary>
    public float axisMinimum = 0.3f;

    /// <summary>
    /// Whether "up" moves the cursor away from the camera. Otherwise "up" is always the same direction:
    /// along the Z axis, or the Y axis in 2D games.
    /// </summary>
    public bool useCameraDirection;

    /// <summary>
    /// An angle by which the cursor's direction is turned, in degrees. With 90, "up" moves the cursor to the right, as seen from the
    /// camera. In 2D games, it moves to the left. Used only if <see cref="useCameraDirection"/> is true.
    /// </summary>
    public float cameraDirectionOffset;

    /// <summary>Returns the direction in which the axes are pushed; zero if neither is pushed far enough.</summary>
    public Vector3 GetInput(HorizontalPlaneType horizontalPlane)
    {
        var (right, up) = (Tarv.InputKeys.Get(horizontalAxisID).GetAxis(), Tarv.InputKeys.Get(verticalAxisID).GetAxis());
        if (MathF.Abs(right) < axisMinimum && MathF.Abs(up) < axisMinimum)
            return Vector3.Zero;
        if (useCameraDirection && Camera.Main is { } camera)
            return InputHelper.GetDirectionJoystick(right, up, camera.Transform, horizontalPlane, cameraDirectionOffset);
        return horizontalPlane == HorizontalPlaneType.XZ ? new(right, 0, up) : new(right, up, 0);
    }
}
