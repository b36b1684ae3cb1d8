/*
 * Turns key presses into actions of the group's leader: pausing, selecting targets, switching
 * menus or members, interacting and running control maps. The constructor joins Tick to
 * Turn.Control, and Tick tries these in a fixed order, where a handled press usually ends the turn
 * so that later steps don't react to it too. Both ways of switching members end in Switch, which
 * also drops the interaction controller that the class's other code caches.
 */
namespace TarvFramework;

// The keys that work everywhere in the game, such as the one that pauses it.
public partial class ControlHandler
{
    /// <summary>
    /// The combatant for whom the shared target cursors were last set; null at first, so the first
    /// user sets them too.
    /// </summary>
    private Combatant? lastTargetUser;

    public void Tick()
    {
        if (!Tarv.Game.Running)
            return;
        var controls = Tarv.GameControls;
        // Comes before the check of Paused, because the same key also has to end a pause.
        if (Tarv.InputKeys.IsPressed(controls.pauseKey))
        {
            Tarv.Game.TogglePause();
            Tarv.InputKeys.ResetInputAxes();
            return;
        }
        if (Tarv.Game.Paused || eventBlock > 0 || Tarv.Game.PlayerHandler.ActiveGroup.Leader is not { } player)
            return;
        SelectTargets(player);
        if (SwitchMenuUser(controls, player) || SwitchPlayer(controls, player))
            return;
        // Blocked covers menus, shops and scene changes. If the interaction succeeds, the control
        // maps are skipped, so one key can't do both.
        if (!Blocked && Tarv.InputKeys.IsPressed(controls.interaction.interactKey) && CheckInteractions(player.SpawnedObject))
            return;
        // If combatants choose their actions one after the other, the battle system checks their control maps.
        if (blockControlMaps == 0 && !(Tarv.Battle.IsBattleRunning && Tarv.Battle.System?.UseControlMap() == true))
            player.ControlMapTick();
    }

    private void SelectTargets(Combatant player)
    {
        var (groupTargets, ownTargets) = (Tarv.BattleSettings.groupTargetSelection, Tarv.BattleSettings.individualTargetSelection);
        if (groupTargets.Length == 0 && ownTargets.Length == 0)
            return;
        var inMenu = Tarv.GUI.IsControlShown();
        // Group targets always tick for the leader, while individual targets below tick for the
        // combatant whose battle menu is in use, if there is one.
        for (var i = 0; i < groupTargets.Length; i++)
            groupTargets[i].Tick(player, inMenu, i, isGroup: true);
        if (ownTargets.Length == 0)
            return;
        var user = Tarv.Battle.IsBattleRunning ? Tarv.Battle.GetMenuUser() ?? player : player;
        // All combatants share the same target cursors, so these have to move when another combatant begins to choose.
        if (lastTargetUser != user)
        {
            lastTargetUser = user;
            user.SelectedTargets.SetCursors();
        }
        for (var i = 0; i < ownTargets.Length; i++)
            ownTargets[i].Tick(user, inMenu, i, isGroup: false);
    }

    /// <summary>
    /// Handles the keys that change an ability's level or open another member's battle menu. Returns true if a key for another menu was
    /// pressed, so that the same press doesn't also switch the player.
    /// </summary>
    private bool SwitchMenuUser(GameControlsSettings controls, Combatant player)
    {
        var battle = Tarv.Battle;
        if (!battle.IsBattleRunning || !battle.MenuActive)
            return false;
        // A changed ability level still returns false, so the rest of Tick goes on.
        if (Tarv.InputKeys.IsPressed(controls.abilityPlusKey))
            battle.ChangeMenuAbilityLevel(1);
        else if (Tarv.InputKeys.IsPressed(controls.abilityMinusKey))
            battle.ChangeMenuAbilityLevel(-1);
        else if (controls.switchMenuUser && battle.MenuCount > 1
            && (controls.switchMenuActiveTime && battle.IsActiveTime || controls.switchMenuRealTime && battle.IsRealTime)
            && MemberKeys(controls) is var change and not 0)
        {
            SwitchBattleMenu(change, player, controls.switchOnlyBattle, controls.switchNotDead);
            return true;
        }
        return false;
    }

    private bool SwitchPlayer(GameControlsSettings controls, Combatant player)
    {
        if (!controls.switchPlayer)
            return false;
        var battle = Tarv.Battle;
        // In battle, the kind of battle decides and Blocked isn't checked, so an open menu alone
        // doesn't prevent switching. In the field, Blocked does.
        var allowed = player.Battle.InBattle
            ? InBattle && battle.IsBattleRunning && (controls.switchTurnBased && battle.IsTurnBased
                || controls.switchActiveTime && battle.IsActiveTime || controls.switchRealTime && battle.IsRealTime
                || controls.switchPhase && battle.IsPhase)
            : controls.switchField && !Blocked;
        if (!allowed || MemberKeys(controls) is not (var change and not 0))
            return false;
        SwitchMember(change, player, controls.switchOnlyBattle, controls.switchNotDead);
        // The press counts as handled even if Switch found no other member.
        return true;
    }

    /// <summary>
    /// Returns 1 for the next member, −1 for the previous one and 0 for no key; plus wins if both
    /// are pressed.
    /// </summary>
    private static int MemberKeys(GameControlsSettings controls) =>
        Tarv.InputKeys.IsPressed(controls.memberPlusKey) ? 1 : Tarv.InputKeys.IsPressed(controls.memberMinusKey) ? -1 : 0;

    public void SwitchMember(int change, Combatant player, bool onlyBattle, bool notDead) => Switch(change, player, onlyBattle, notDead);

    /// <summary>
    /// Returns the new player, or null if there is no other suitable member; then nothing has
    /// changed, and an open battle menu stays open.
    /// </summary>
    private Combatant? Switch(int change, Combatant player, bool onlyBattle, bool notDead)
    {
        var next = Tarv.Game.PlayerHandler.ActiveGroup.GetOffsetControllable(player, change, onlyBattle, notDead);
        if (next == null || next == player)
            return null;
        if (Tarv.Battle.IsRealTime)
            player.EndBattleMenu(cancel: true);
        Tarv.Game.PlayerHandler.SetPlayer(next, moveOldBack: change > 0);
        Tarv.Battle.Actions.FollowPlayer();
        // A found controller is kept until it is destroyed, so without this the old player's
        // controller would still be used for the new one.
        interactionController = null;
        return next;
    }

    public void SwitchBattleMenu(int change, Combatant player, bool onlyBattle, bool notDead)
    {
        // In real time the menu moves by making the other member the player. Otherwise only the
        // menu's user changes, and onlyBattle and notDead have no effect.
        if (Tarv.Battle.IsRealTime && Tarv.GameControls.switchPlayer)
            Switch(change, player, onlyBattle, notDead)?.Actions.CallMenu();
        else
            Tarv.Battle.ChangeMenuUserIndex(change);
        Tarv.InputKeys.ResetInputAxes();
    }
}
