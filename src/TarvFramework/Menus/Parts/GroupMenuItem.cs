using System;

namespace TarvFramework;

/// <summary>What can be done with the player's group. Stored by number.</summary>
public enum GroupMenuAction
{
    /// <summary>Puts another member into a place of the battle group.</summary>
    Change = 0,

    /// <summary>Takes a member out of the battle group.</summary>
    Remove = 1,

    /// <summary>Calls a menu screen for a member of the battle group.</summary>
    Screen = 2,
    Back = 3,
    Cancel = 4,
}

/// <summary>An action of the group part.</summary>
public class GroupMenuItem : BaseData
{
    public GroupMenuAction action = GroupMenuAction.Cancel;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>Overrules the default buttons for removing, going back and cancelling; the others always have their own.</summary>
    public bool ownContent;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");
    public CustomChoiceSkin customSkin = new();

    /// <param name="c">The selected place's member; none for a free place.</param>
    public bool CanUseBattleGroup(Combatant? c) => throw new NotImplementedException();

    public void Use(MenuScreen origin, Combatant? battle, Combatant? nonBattle) => throw new NotImplementedException();
}
