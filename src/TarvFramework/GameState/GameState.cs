using System;

namespace TarvFramework;

/// <summary>Asks for one side of something, or for neither. Stored by number.</summary>
public enum Consider { Yes = 0, No = 1, Ignore = 2 }

public static class ConsiderTest
{
    public static bool Fits(this Consider wanted, bool state) => wanted == Consider.Ignore || wanted == Consider.Yes == state;
}

/// <summary>What must be going on in the game for something to be allowed.</summary>
public class GameState : BaseData
{
    /// <summary>Whether the player must be able to act ("Yes"), must not ("No"), or it doesn't matter.</summary>
    public Consider inControl = Consider.Ignore;

    /// <summary>Whether a shop must be open that keeps the player from acting ("Yes"), must not ("No"), or it doesn't matter.</summary>
    public Consider inShop = Consider.Ignore;

    /// <summary>Whether an event must run that keeps the player from acting ("Yes"), must not ("No"), or it doesn't matter.</summary>
    public Consider inEvent = Consider.Ignore;
    public Consider inSceneChange = Consider.Ignore;
    public Consider inPause = Consider.Ignore;

    /// <summary>
    /// Whether a battle must run ("Yes"), must not ("No"), or it doesn't matter. Which battles count,
    /// <see cref="battleSystemCheck"/> says.
    /// </summary>
    public Consider inBattle = Consider.Ignore;

    /// <summary>Whether the player must be choosing a target ("Yes"), must not ("No"), or it doesn't matter.</summary>
    public Consider targetSelection = Consider.Ignore;

    /// <summary>Whether somebody must be acting in a battle ("Yes"), must not ("No"), or it doesn't matter.</summary>
    public Consider performingAction = Consider.Ignore;

    /// <summary>Which battles count for <see cref="inBattle"/>.</summary>
    public BattleSystemCheck battleSystemCheck = new();

    /// <summary>Whether a menu screen must be open that keeps the player from acting ("Yes"), must not ("No"), or it doesn't matter.</summary>
    public Consider inMenu = Consider.Ignore;

    /// <summary>The menu screens that count for <see cref="inMenu"/>; empty means all.</summary>
    [TarvEditorInfo(TarvDataType.MenuScreen, noAutoAdd = true)] public int[] screenID = [];

    public GameState() { }

    /// <summary>The same for all but target selection and actions.</summary>
    public GameState(Consider all) => inMenu = inControl = inShop = inEvent = inSceneChange = inPause = inBattle = all;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has the battle systems' switches here.
        if (data.Contains<bool>("turnBased"))
            battleSystemCheck.SetData(data);
    }

    public bool Check()
    {
        var control = Tarv.Control;
        return inControl.Fits(!control.Blocked) && inShop.Fits(control.InShop) && inEvent.Fits(control.InEvent)
            && inSceneChange.Fits(control.ChangingScene) && inPause.Fits(Tarv.Game.Paused) && CheckBattle() && CheckMenu();
    }

    /// <summary>Outside battles nobody asks for targets and actions.</summary>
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
