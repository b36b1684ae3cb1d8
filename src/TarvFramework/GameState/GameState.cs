using System;

namespace TarvFramework;

/// <summary>
/// Whether something must be true, must be false, or doesn't matter. Stored data contains this
/// enum's numeric values, so they must not change.
/// </summary>
public enum Consider { Yes = 0, No = 1, Ignore = 2 }

public static class ConsiderTest
{
    public static bool Fits(this Consider wanted, bool state) => wanted == Consider.Ignore || wanted == Consider.Yes == state;
}

/// <summary>Conditions for what is happening in the game, for example whether a battle must be running.</summary>
public class GameState : BaseData
{
    /// <summary>Whether the player must be able to act ("Yes") or must be unable to act ("No"). "Ignore" allows both.</summary>
    public Consider inControl = Consider.Ignore;

    /// <summary>
    /// Whether a shop that keeps the player from acting must be open ("Yes") or must not be open ("No"). "Ignore" allows both.
    /// </summary>
    public Consider inShop = Consider.Ignore;

    /// <summary>
    /// Whether an event that keeps the player from acting must be running ("Yes") or must not be running ("No"). "Ignore" allows both.
    /// </summary>
    public Consider inEvent = Consider.Ignore;
    public Consider inSceneChange = Consider.Ignore;
    public Consider inPause = Consider.Ignore;

    /// <summary>Whether a battle must be running ("Yes") or must not be running ("No"). "Ignore" allows both.</summary>
    public Consider inBattle = Consider.Ignore;

    /// <summary>Whether the player must be choosing a target ("Yes") or must not be choosing one ("No"). "Ignore" allows both.</summary>
    public Consider targetSelection = Consider.Ignore;

    /// <summary>Whether somebody must be acting in a battle ("Yes") or nobody may be acting ("No"). "Ignore" allows both.</summary>
    public Consider performingAction = Consider.Ignore;

    /// <summary>The kinds of battles that count for <see cref="inBattle"/>; only if <see cref="inBattle"/> is "Yes".</summary>
    public BattleSystemCheck battleSystemCheck = new();

    /// <summary>
    /// Whether a menu screen that keeps the player from acting must be open ("Yes") or must not be open ("No"). "Ignore" allows both.
    /// </summary>
    public Consider inMenu = Consider.Ignore;

    /// <summary>The menu screens that count for <see cref="inMenu"/>; empty for all. Only if <see cref="inMenu"/> is "Yes".</summary>
    [TarvEditorInfo(TarvDataType.MenuScreen, noAutoAdd = true)] public int[] screenID = [];

    public GameState() { }

    /// <summary>Sets everything except target selection and actions to the same value.</summary>
    public GameState(Consider all) => inMenu = inControl = inShop = inEvent = inSceneChange = inPause = inBattle = all;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data stores the fields of battleSystemCheck directly in the game state, not as a separate part.
        if (data.Contains<bool>("turnBased"))
            battleSystemCheck.SetData(data);
    }

    public bool Check()
    {
        var control = Tarv.Control;
        return inControl.Fits(!control.Blocked) && inShop.Fits(control.InShop) && inEvent.Fits(control.InEvent)
            && inSceneChange.Fits(control.ChangingScene) && inPause.Fits(Tarv.Game.Paused) && CheckBattle() && CheckMenu();
    }

    /// <summary>
    /// Returns whether the conditions for battles are met. If the player must not be in a battle, only this condition is checked.
    /// </summary>
    private bool CheckBattle()
    {
        if (inBattle == Consider.No)
            return !Tarv.Control.InBattle;
        if (inBattle == Consider.Yes && !(Tarv.Control.InBattle && battleSystemCheck.Check()))
            return false;
        return targetSelection.Fits(Tarv.Battle.IsTargetSelectionActive)
            && (performingAction == Consider.Ignore || performingAction.Fits(Tarv.Battle.Actions.HasActive()));
    }

    private bool CheckMenu() => inMenu.Fits(Tarv.Control.InMenu) && (inMenu != Consider.Yes || screenID.Length == 0
        || Array.Exists(screenID, static id => Tarv.MenuScreens.Get(id).Status == MenuStatus.Opened));
}
