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

/// <summary>A condition that depends on what is happening in the game, for example on whether a battle is running.</summary>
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

    /// <summary>
    /// Whether the player must be choosing a target ("Yes") or must not be choosing one ("No").
    /// "Ignore" allows both. Not checked if <see cref="inBattle"/> is "No".
    /// </summary>
    public Consider targetSelection = Consider.Ignore;

    /// <summary>
    /// Whether a combatant must be performing an action ("Yes") or nobody may be performing one
    /// ("No"). "Ignore" allows both. Not checked if <see cref="inBattle"/> is "No".
    /// </summary>
    public Consider performingAction = Consider.Ignore;

    /// <summary>
    /// The kinds of battles that meet the condition <see cref="inBattle"/>. Checked only if <see cref="inBattle"/> is "Yes".
    /// </summary>
    [OldInlineIf("turnBased")] public BattleSystemCheck battleSystemCheck = new();

    /// <summary>
    /// Whether a menu screen that keeps the player from acting must be open ("Yes") or must not be open ("No"). "Ignore" allows both.
    /// </summary>
    public Consider inMenu = Consider.Ignore;

    /// <summary>
    /// One of these menu screens must be open. If the list is empty, any menu screen is enough.
    /// Checked only if <see cref="inMenu"/> is "Yes".
    /// </summary>
    [TarvEditorInfo(TarvDataType.MenuScreen, noAutoAdd = true)] public int[] screenID = [];

    public GameState() { }

    /// <summary>Sets all conditions to the same value, except those for target selection and actions, which stay "Ignore".</summary>
    public GameState(Consider all) => inMenu = inControl = inShop = inEvent = inSceneChange = inPause = inBattle = all;

    public bool Check()
    {
        var control = Tarv.Control;
        return inControl.Fits(!control.Blocked) && inShop.Fits(control.InShop) && inEvent.Fits(control.InEvent)
            && inSceneChange.Fits(control.ChangingScene) && inPause.Fits(Tarv.Game.Paused) && CheckBattle() && CheckMenu();
    }

    /// <summary>
    /// Returns whether the conditions for battles, target selection and actions are met. If
    /// <see cref="inBattle"/> is "No", only the condition for battles is checked.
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
