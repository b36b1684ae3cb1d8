namespace TarvFramework;

/// <summary>What can be done with the player's group. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum GroupMenuAction
{
    /// <summary>Puts another member into the battle group: instead of the selected member, or in a free place.</summary>
    Change = 0,

    /// <summary>Takes a member out of the battle group.</summary>
    Remove = 1,

    /// <summary>Opens a menu screen for a member of the battle group.</summary>
    Screen = 2,

    /// <summary>Goes back without changing the group.</summary>
    Back = 3,

    /// <summary>Does the same as <see cref="Back"/>, but the button has another text by default.</summary>
    Cancel = 4,
}

/// <summary>An action in the menu for the player's group.</summary>
public class GroupMenuItem : BaseData
{
    public GroupMenuAction action = GroupMenuAction.Cancel;

    /// <summary>The menu screen that opens; used only if <see cref="action"/> is "Screen".</summary>
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>
    /// Whether a button for removing a member, going back or cancelling has its own texts, instead of those in the menu
    /// settings. Buttons for other actions always have their own.
    /// </summary>
    public bool ownContent;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = PerLanguage.Info("");
    public CustomChoiceSkin customSkin = new();

    /// <summary>Whether the button only leads back, without changing the group.</summary>
    internal bool Leaves => action is GroupMenuAction.Back or GroupMenuAction.Cancel;

    internal ChoiceContent? GetButton(ContentLayout layout)
    {
        var standard = Tarv.MenuSettings.defaultButtons;
        var choice = action switch
        {
            _ when ownContent || action is GroupMenuAction.Change or GroupMenuAction.Screen => layout.GetChoiceContent(button),
            GroupMenuAction.Remove => layout.GetChoiceContent(standard.removeButton),
            GroupMenuAction.Back => layout.GetChoiceContent(standard.backButton),
            _ => layout.GetChoiceContent(standard.cancelButton),
        };
        if (choice != null)
            customSkin.SetSkin(choice);
        return choice;
    }

    /// <summary>Returns whether the action is possible for a place in the battle group.</summary>
    /// <param name="combatant">The member in this place; null for a free place.</param>
    public bool CanUseBattleGroup(Combatant? combatant) => action switch
    {
        GroupMenuAction.Change => combatant == null || !combatant.Group.IsLockedBattleMember(combatant),
        GroupMenuAction.Remove => combatant != null && combatant.Group.GetBattle().Count > 1 && !combatant.Group.IsLockedBattleMember(combatant),
        GroupMenuAction.Screen => combatant != null,
        _ => false,
    };

    /// <summary>Carries out <see cref="action"/> with the selected members of the group.</summary>
    /// <param name="battle">The selected member of the battle group; null for a free place.</param>
    /// <param name="nonBattle">The selected member outside the battle group; null if there is none.</param>
    public void Use(MenuScreen origin, Combatant? battle, Combatant? nonBattle)
    {
        switch (action)
        {
            case GroupMenuAction.Change when battle != null && nonBattle != null:
                battle.Group.ChangeBattle(battle, nonBattle);
                break;
            case GroupMenuAction.Change:
                nonBattle?.Group.JoinBattle(nonBattle);
                break;
            case GroupMenuAction.Remove:
                battle?.Group.LeaveBattle(battle, destroyObject: true);
                break;
            case GroupMenuAction.Screen when battle != null:
                var call = new MenuScreenItem { screenID = screenID };
                call.SetUser(battle);
                // Some screens close all others when they open. The current screen would then forget what
                // has opened it, so the current screen has to close first.
                if (call.IsCallSingleScreen())
                    origin.Close(call);
                else
                    call.Selected(origin);
                break;
        }
    }
}
