using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Cursors that tell what a click would do. Of several reasons the one with the highest priority shows.</summary>
public class CursorSettings : BaseData
{
    /// <summary>How the cursor usually looks; without a picture it is the system's own.</summary>
    public CursorChange defaultCursor = new();

    /// <summary>While the player chooses a target, the cursor also shows it over the box that asks for it.</summary>
    public bool targetValidOriginBox;

    /// <summary>While the player chooses a target, the cursor also shows it over the shortcut from which he chose the action.</summary>
    public bool targetValidOriginShortcut;

    /// <summary>The cursor over somebody who can be chosen, for actions on the user himself.</summary>
    public CursorChange targetSelfValid = new();

    /// <summary>The cursor over somebody who can be chosen, for actions on allies.</summary>
    public CursorChange targetAllyValid = new();

    /// <summary>The cursor over somebody who can be chosen, for actions on enemies.</summary>
    public CursorChange targetEnemyValid = new();

    /// <summary>The cursor over somebody who can be chosen, for actions on anybody.</summary>
    public CursorChange targetAllValid = new();

    /// <summary>The cursor over somebody who can't be chosen, for actions on the user himself.</summary>
    public CursorChange targetSelfInvalid = new();

    /// <summary>The cursor over somebody who can't be chosen, for actions on allies.</summary>
    public CursorChange targetAllyInvalid = new();

    /// <summary>The cursor over somebody who can't be chosen, for actions on enemies.</summary>
    public CursorChange targetEnemyInvalid = new();

    /// <summary>The cursor over somebody who can't be chosen, for actions on anybody.</summary>
    public CursorChange targetAllInvalid = new();

    /// <summary>The cursor over nobody, for actions on the user himself.</summary>
    public CursorChange targetSelfNone = new();

    /// <summary>The cursor over nobody, for actions on allies.</summary>
    public CursorChange targetAllyNone = new();

    /// <summary>The cursor over nobody, for actions on enemies.</summary>
    public CursorChange targetEnemyNone = new();

    /// <summary>The cursor over nobody, for actions on anybody.</summary>
    public CursorChange targetAllNone = new();
    public bool inActionIgnoreDeath;

    /// <summary>The cursor while a member of the player's group acts.</summary>
    public CursorChange inActionPlayer = new();

    public CursorChange inActionAlly = new();
    public CursorChange inActionEnemy = new();

    /// <summary>While a combatant chooses his action, the cursor tells whether his attack reaches anybody.</summary>
    public bool showAttackRangeCursor;

    /// <summary>The cursor tells it only over a possible target, and whether that one is reached.</summary>
    public bool attackRangeCursorOver;

    public CursorChange inAttackRange = new();
    public CursorChange outOfAttackRange = new();

    /// <summary>The reasons that there are now; the last one shows, which has the highest priority.</summary>
    private readonly List<CursorType> current = [];

    /// <summary>Cursors of others, the newest last.</summary>
    private readonly List<CursorChange> customCursors = [];
    private readonly List<Combatant> attackRangeCombatants = [];
    private bool isInAttackRange;

    // The showing ones answer whether their cursor shows.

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
        // Only one answer about the target can hold at a time.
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

    public bool ShowCurrentCursor()
    {
        var type = current.Count > 0 ? current[^1] : CursorType.Default;
        // Where range cursors are switched off, the present one stays.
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

    /// <summary>Back to the system's cursor.</summary>
    public void Reset() => MouseCursor.Set(null);

    #region Targets

    public bool ShowTargetValid(TargetSettings? targetSettings) => ShowTarget(targetSettings, CursorType.TargetSelfValid);

    public bool ShowTargetInvalid(TargetSettings? targetSettings) => ShowTarget(targetSettings, CursorType.TargetSelfInvalid);

    public bool ShowTargetNone(TargetSettings? targetSettings) => ShowTarget(targetSettings, CursorType.TargetSelfNone);

    /// <param name="first">Each of the three groups follows the order of the target types.</param>
    private bool ShowTarget(TargetSettings? targetSettings, CursorType first) =>
        targetSettings != null && ShowCursor(first + (int)targetSettings.targetType);

    /// <summary>Where the pointer is over a box, that decides: only what asks for the target can count as one.</summary>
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
        // It tells of the last one who asked.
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

    /// <summary>The point of the picture that clicks, counted from its upper left corner.</summary>
    public Vector2 hotSpot;

    /// <summary>0 lets the system draw the cursor, 1 the game itself.</summary>
    public int cursorMode;

    /// <summary>False without a picture, which changes nothing.</summary>
    public bool SetCursor()
    {
        if (!texture.IsAlive())
            return false;
        MouseCursor.Set(texture, hotSpot, cursorMode);
        return true;
    }

    /// <summary>Back to the system's cursor, if this was another.</summary>
    public void ResetCursor()
    {
        if (texture.IsAlive())
            MouseCursor.Set(null);
    }
}

/// <summary>In the order of their priority.</summary>
public enum CursorType
{
    Custom = 0, Default = 1, TargetSelfValid = 2, TargetAllyValid = 3, TargetEnemyValid = 4, TargetAllValid = 5,
    TargetSelfInvalid = 6, TargetAllyInvalid = 7, TargetEnemyInvalid = 8, TargetAllInvalid = 9, TargetSelfNone = 10,
    TargetAllyNone = 11, TargetEnemyNone = 12, TargetAllNone = 13, AttackRange = 14, InActionPlayer = 15, InActionAlly = 16,
    InActionEnemy = 17,
}

/// <summary>Moves a cursor on the ground by two axes.</summary>
public class CursorInput : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID;

    /// <summary>How far a stick must be pushed to count, from 0 to 1.</summary>
    public float axisMinimum = 0.3f;

    /// <summary>"Up" is away from the camera; otherwise it is north.</summary>
    public bool useCameraDirection;

    /// <summary>By how much that direction is turned, in degrees.</summary>
    public float cameraDirectionOffset;

    /// <summary>Zero near the middle.</summary>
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
