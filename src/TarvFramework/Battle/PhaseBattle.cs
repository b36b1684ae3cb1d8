using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// A battle in which whole factions take turns: in a faction's phase each member chooses and acts, then the next faction follows.
/// </summary>
public class PhaseBattle : TurnBattle, IEventStarter
{
    /// <summary>
    /// Whether each combatant acts right after choosing. Otherwise all members of a faction choose before the first of them acts.
    /// </summary>
    [TarvEditorHelp("Use Active Command")] public bool activeCommand;

    /// <summary>Whether a formula decides which faction comes first. Otherwise <see cref="sorter"/> decides.</summary>
    [TarvEditorHelp("Calculate Phase Order")] public bool calculatePhase;

    /// <summary>
    /// The formula that is calculated for each combatant to sort the factions. The faction with the highest single result acts first. If
    /// <see cref="sumValues"/> is true, it is the faction with the highest sum. Used only if <see cref="calculatePhase"/> is true.
    /// </summary>
    [TarvEditorHelp("Phase Calculation"), TarvEditorInfo(TarvDataType.Formula)] public int phaseFormulaID;

    /// <summary>The value with which the formula <see cref="phaseFormulaID"/> begins its calculation.</summary>
    [TarvEditorHelp("Initial Value (Phase)")] public float initialValuePhase;

    /// <summary>
    /// Whether a faction's place in the order depends on the sum of its members' formula results, instead of the highest
    /// one; used only if <see cref="calculatePhase"/> is true.
    /// </summary>
    [TarvEditorHelp("Sum Values")] public bool sumValues;
    public TypeSorter sorter = new();

    /// <summary>
    /// Whether a formula decides in which order a faction's members act. Otherwise <see cref="combatantSorter"/> decides.
    /// </summary>
    [TarvEditorHelp("Calculate Order")] public bool calculateCombatantOrder;

    /// <summary>
    /// The formula that decides in which order a faction's members act. It is calculated for each member, and the highest result comes
    /// first. Used only if <see cref="calculateCombatantOrder"/> is true.
    /// </summary>
    [TarvEditorHelp("Order Calculation"), TarvEditorInfo(TarvDataType.Formula)] public int combatantOrderFormulaID;

    /// <summary>The number with which the formula <see cref="combatantOrderFormulaID"/> starts its calculation.</summary>
    [TarvEditorHelp("Initial Value (Order)")] public float initialValueCombatantOrder;
    public TypeSorter combatantSorter = new() { sorting = TypeSorting.None };

    /// <summary>
    /// Whether closing the battle menu with <see cref="BaseBattle.battleMenuKey"/> lets the player pick another member. Otherwise the same
    /// member keeps choosing, and the key opens the menu again.
    /// </summary>
    [TarvEditorHelp("Close Back to Selection")] public bool battleMenuKeyBack;

    [TarvEditorHelp("Player Combatant Selection")] public PhaseCombatantChoice combatantChoice = new();

    /// <summary>
    /// What the battle does after the event at the start or end of a phase. If there is no such event, the battle does it immediately.
    /// </summary>
    private enum Stage { None, Choosing, NextPhase }

    /// <summary>
    /// The factions whose phases in this round haven't ended yet, the current one first. Each has a list of its members. Combatants
    /// who join the battle later have to wait for the next round.
    /// </summary>
    private readonly List<(int FactionID, List<Combatant> Members)> phaseOrder = [];

    /// <summary>
    /// The members of the current faction who can still be asked for an action in this phase, without the one who is choosing now;
    /// null between phases.
    /// </summary>
    private List<Combatant>? currentFaction;

    /// <summary>The members who have begun to choose an action in this phase, and whose turn hasn't ended yet.</summary>
    private readonly List<Combatant> performedOrder = [];

    /// <summary>
    /// The members of the current faction from whom the player can pick the next one to act. Emptied when the player has picked one.
    /// </summary>
    private readonly List<Combatant> playerControlled = [];

    /// <summary>
    /// The former index in <see cref="currentFaction"/> of the member whom the player picked last; −1 for none.
    /// The pick has removed the member from that list.
    /// </summary>
    private int selectingCombatantIndex = -1;

    /// <summary>The number of remaining rounds that begin with the side that has the advantage.</summary>
    private int firstPhaseRounds = 1;

    /// <summary>
    /// Whether all members have chosen, and their actions are now being performed. Has no meaning if <see cref="activeCommand"/> is true.
    /// </summary>
    private bool performingActions;

    /// <summary>Whether the player is picking a member, or choosing an action for a member.</summary>
    private bool inPlayerSelection;

    /// <summary>Whether the phase is only waiting for its last actions to end, since nobody else can act in it.</summary>
    private bool isPhaseOver;
    private PhaseChangeEvent? phaseEvent;
    private Stage afterEvent;

    protected override bool IsPerforming => activeCommand || performingActions;

    /// <summary>The faction whose phase it is; −1 for none.</summary>
    public int CurrentFactionID => phaseOrder.Count > 0 ? phaseOrder[0].FactionID : -1;

    /// <summary>Whether the event at the start or end of a phase is running.</summary>
    public bool PhaseEventRunning => phaseEvent != null;

    /// <summary>Whether the player can leave a member's battle menu to pick another member or to end the phase.</summary>
    public override bool IsMenuBackAllowed => combatantChoice is { useCombatantChoice: true, autoSelect: false }
        && (!combatantChoice.autoSelectOne || combatantChoice.addEndPhase || currentFaction is { Count: > 0 });

    public override void StartBattle(bool changed)
    {
        base.StartBattle(changed);
        ClearPhase();
        if (!changed)
            firstPhaseRounds = FindAdvantage(static condition => condition.firstPhase)?.firstPhaseRounds ?? 0;
        StartTurn();
    }

    private void ClearPhase()
    {
        phaseOrder.Clear();
        currentFaction = null;
        performedOrder.Clear();
        performingActions = inPlayerSelection = isPhaseOver = false;
        afterEvent = Stage.None;
    }

    public override void EndBattle()
    {
        base.EndBattle();
        ClearPlayerChoice();
        // If an event of the phase is still running, breaks it off, because nothing would continue it after the battle.
        var broken = phaseEvent;
        phaseEvent = null;
        afterEvent = Stage.None;
        broken?.BreakOff();
    }

    private void ClearPlayerChoice()
    {
        playerControlled.Clear();
        selectingCombatantIndex = -1;
        combatantChoice.Close();
    }

    #region Rounds

    private void StartTurn()
    {
        SelectingCombatant = null;
        if (LetDeadFall(StartTurn) || !IsRunning || Tarv.Battle.WaitForLastAction)
            return;
        if (Tarv.Battle.IsSideMissing)
        {
            // Tries again in the next frame. Without anybody in the scene, a turn would end at once, and the next one would begin.
            GetNextAction();
            return;
        }
        Tarv.Battle.Turn++;
        ClearPhase();
        if (!dynamicCombat)
            Queue.ClearStack();
        var factions = Tarv.Game.Combatants.GetByFaction(Tarv.Game.ActiveGroup.Leader, addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes);
        foreach (var factionID in SortFactions(factions))
            AddPhase(factionID, factions[factionID]);
        if (firstPhaseRounds > 0)
            firstPhaseRounds--;
        NextPhase();
    }

    private List<int> SortFactions(Dictionary<int, List<Combatant>> factions)
    {
        List<int> order = [.. factions.Keys];
        if (!calculatePhase)
        {
            sorter.Sort(order, TarvDataType.Faction);
            return order;
        }
        var values = order.ConvertAll(factionID => (factionID, GetPhaseValue(factions[factionID])));
        values.Sort(new PhaseSorter());
        return values.ConvertAll(static value => value.factionID);
    }

    private float GetPhaseValue(List<Combatant> members)
    {
        var value = 0f;
        foreach (var member in members)
        {
            var result = Tarv.Formulas.Get(phaseFormulaID).Calculate(new(initialValuePhase, member, member));
            value = sumValues ? value + result : Math.Max(value, result);
        }
        return value;
    }

    private void AddPhase(int factionID, List<Combatant> members)
    {
        foreach (var member in members)
        {
            member.Battle.TurnState = CombatantTurnState.BeforeTurn;
            GiveActions(member);
        }
        var players = Tarv.Game.ActiveGroup;
        var isFirst = firstPhaseRounds > 0 && Tarv.Battle.Advantage switch
        {
            GroupAdvantageType.Player => factionID == players.FactionID,
            GroupAdvantageType.Enemy => members[0].IsEnemy(players.Leader),
            _ => false,
        };
        phaseOrder.Insert(isFirst ? 0 : phaseOrder.Count, (factionID, members));
    }

    #endregion

    #region Phases

    /// <summary>
    /// Ends the current phase early: members who haven't been asked for an action yet lose their turn. Actions that were already
    /// chosen are still performed.
    /// </summary>
    public void ClearCurrentFaction() => currentFaction?.Clear();

    private void NextPhase()
    {
        ClearPlayerChoice();
        if (!IsRunning)
            return;
        // Some members may have begun their turn without ending it, for example if the player left their battle menu. Their turns end now.
        foreach (var member in currentFaction ?? [])
            if (member.Battle.TurnState == CombatantTurnState.InTurn)
            {
                member.Actions.FinishedChoosing = true;
                member.Battle.ReceiveActionsPerTurn = true;
                if (!performedOrder.Contains(member))
                    performedOrder.Add(member);
            }
        currentFaction?.Clear();
        if (Queue.Has())
        {
            performingActions = true;
            PerformNextAction();
            return;
        }
        isPhaseOver = IsOccupied || Queue.HasCasting() || Queue.HasActive();
        if (!isPhaseOver)
            EndPhase();
    }

    private void EndPhase()
    {
        SelectingCombatant = null;
        performingActions = inPlayerSelection = false;
        afterEvent = Stage.NextPhase;
        if (currentFaction == null)
        {
            EventEnded();
            return;
        }
        currentFaction = null;
        LetTurnsPass();
        EndTurns(performedOrder, RunPhaseEndEvent);
    }

    /// <summary>
    /// Lets a turn pass for members who can't act. Otherwise, status effects that stop them for some turns would never end.
    /// </summary>
    private void LetTurnsPass()
    {
        if (phaseOrder.Count == 0)
            return;
        foreach (var member in phaseOrder[0].Members)
            if (member is { Dead: false, Battle: { InBattle: true, TurnState: CombatantTurnState.BeforeTurn }, Status.StopMove: true })
                member.Battle.PassTurn();
    }

    private void RunPhaseEndEvent()
    {
        if (phaseOrder.Count == 0)
        {
            EventEnded();
            return;
        }
        var (factionID, members) = phaseOrder[0];
        phaseOrder.RemoveAt(0);
        Run(Tarv.Factions.Get(factionID).phaseEndAsset, members);
    }

    private void Run(TarvPhaseChangeEvent? asset, List<Combatant> members)
    {
        if (!asset.IsAlive())
        {
            EventEnded();
            return;
        }
        phaseEvent = new();
        asset.Lend(phaseEvent);
        phaseEvent.SetMembers(members);
        phaseEvent.StartEvent(this, null);
    }

    /// <summary>
    /// Lets the battle continue after the event at the start or end of a phase. If there is no
    /// such event, this method is called immediately.
    /// </summary>
    public void EventEnded()
    {
        phaseEvent = null;
        if (!IsRunning)
            return;
        var stage = afterEvent;
        afterEvent = Stage.None;
        if (stage == Stage.Choosing)
            GetNextAction();
        else if (stage == Stage.NextPhase && phaseOrder.Count == 0)
            StartTurn();
        else if (stage == Stage.NextPhase)
            StartPhase();
    }

    private void StartPhase()
    {
        var (factionID, members) = phaseOrder[0];
        performedOrder.Clear();
        currentFaction = [.. members];
        SortCurrentFaction(isNew: true);
        // Somebody may have fallen since the round began, and been saved from death.
        foreach (var member in currentFaction)
            if (member.Battle.HasLostActions)
                GiveActions(member);
        afterEvent = Stage.Choosing;
        Run(Tarv.Factions.Get(factionID).phaseStartAsset, members);
    }

    /// <param name="isNew">Whether the faction's phase is just beginning.</param>
    private void SortCurrentFaction(bool isNew)
    {
        if (currentFaction == null)
            return;
        currentFaction.RemoveAll(static member => member is { Dead: true } or { Battle.InBattle: false });
        if (!calculateCombatantOrder)
        {
            // With TypeSorting.None, sorting can only reverse the order. Doing this a second time would restore the old order.
            if (isNew || combatantSorter.sorting != TypeSorting.None)
                combatantSorter.Sort(currentFaction);
            return;
        }
        foreach (var member in currentFaction)
            member.Battle.TurnValue = Tarv.Formulas.Get(combatantOrderFormulaID).Calculate(new(initialValueCombatantOrder, member, member));
        currentFaction.Sort(new TurnSorter(inverse: false));
    }

    public void DontDestroy() => Tarv.Battle.BattleArena.Alive()?.DontDestroy();

    public void OnSceneLoaded() => Tarv.Battle.BattleArena.Alive()?.OnSceneLoaded();

    public WorldObject? StarterObject => Tarv.Battle.BattleArena.Alive()?.StarterObject;

    #endregion

    #region Choosing and acting

    protected override void FetchNextAction()
    {
        // Nobody can choose an action until the phase's event or the last actions of the phase have ended.
        if (phaseEvent != null || isPhaseOver)
            return;
        // Sorts the members again before each choice, since their values change, and some fall or leave while others act.
        SortCurrentFaction(isNew: false);
        if (phaseOrder.Count == 0)
            StartTurn();
        else if (SelectingCombatant is { Actions.CanChoose: true } current)
        {
            inPlayerSelection |= current.IsPlayerControlled();
            LetSelect(current);
        }
        else
            FindNextMember();
    }

    private void FindNextMember()
    {
        SelectingCombatant = null;
        playerControlled.Clear();
        if (currentFaction == null || !currentFaction.Exists(static member => member.Actions.CanChoose))
        {
            // With a key, the player can examine the grid or aim before anybody is picked. The phase must not end meanwhile.
            if (currentFaction?.Exists(static member => member.Actions.IsChoosing) == true)
                GetNextAction();
            else
                NextPhase();
            return;
        }
        playerControlled.AddRange(currentFaction.FindAll(static member => member.IsPlayerControlled()));
        if (playerControlled.Exists(static member => member.Actions.CanChoose) && !HasGroupAuto && combatantChoice.useCombatantChoice)
        {
            inPlayerSelection = true;
            combatantChoice.Show(playerControlled);
            return;
        }
        combatantChoice.EndPick(isPhaseOver: false);
        // Only the next member leaves the list. The others may still act in this phase, even if they can't choose an action now.
        SelectingCombatant = currentFaction.Find(static member => member.Actions.CanChoose)!;
        currentFaction.Remove(SelectingCombatant);
        LetSelect(SelectingCombatant);
    }

    private void LetSelect(Combatant combatant)
    {
        if (!combatant.Actions.CanChoose)
        {
            // The member can't choose any more. Null reports that no action was chosen, so that the battle asks the next member.
            Queue.Add(null);
            return;
        }
        if (!performedOrder.Contains(combatant))
            performedOrder.Add(combatant);
        Ask(combatant, newTurn: combatant.Battle.TurnState != CombatantTurnState.InTurn);
    }

    protected override void AfterChoice(BaseAction? action)
    {
        // Before anybody is picked, the player can aim with a key. The turn of the member who aimed also has to end.
        if (action?.User is { } user && currentFaction?.Remove(user) == true
            && user.Battle.TurnState == CombatantTurnState.InTurn && !performedOrder.Contains(user))
            performedOrder.Add(user);
        if (IsOccupied)
            return;
        inPlayerSelection = false;
        if (!activeCommand && (performingActions || currentFaction is not { Count: 0 } || SelectingCombatant is { Actions.CanChoose: true }))
        {
            GetNextAction();
            return;
        }
        ClearPlayerChoice();
        performingActions = true;
        PerformNextAction();
    }

    protected override void AfterActions()
    {
        if (phaseEvent != null)
            return;
        if (activeCommand && SelectingCombatant is { Battle.CanEndTurn: true } selecting)
        {
            performedOrder.Remove(selecting);
            EndTurn(selecting, GetNextAction);
        }
        else
            GetNextAction();
    }

    #endregion

    #region Picking a member

    /// <summary>Whether the events at the start of a member's turn are running. Picking another member now would let both choose.</summary>
    private bool IsTurnOpening => SelectingCombatant is { Actions.IsPreChoosing: true };

    /// <param name="combatant">The member who chooses next; null to end the faction's phase.</param>
    public void CombatantSelected(Combatant? combatant)
    {
        if (IsTurnOpening)
            return;
        if (SelectingCombatant is { } current)
            PutBack(current, isPhaseOver: combatant == null);
        playerControlled.Clear();
        selectingCombatantIndex = -1;
        combatantChoice.EndPick(isPhaseOver: combatant == null);
        if (combatant == null)
        {
            NextPhase();
            return;
        }
        if (currentFaction?.IndexOf(combatant) is not (>= 0 and var index))
        {
            // The combatant may have died or left while the player was choosing. The phase then continues as if nobody had been chosen.
            Queue.Add(null);
            return;
        }
        SelectingCombatant = combatant;
        selectingCombatantIndex = index;
        currentFaction!.RemoveAt(index);
        LetSelect(combatant);
    }

    /// <summary>Stops a member from choosing an action, so that this member can be picked again later.</summary>
    private void PutBack(Combatant user, bool isPhaseOver)
    {
        BreakOffChoice(user);
        StopAsking();
        CombatantCanceled(user, isPhaseOver);
    }

    private void CombatantCanceled(Combatant user, bool unsetLatestTurn)
    {
        user.Battle.ActionTimeRunning = false;
        // Keeps the member's place in the list, so that the keys for the next and the previous member keep their order.
        currentFaction?.Insert(selectingCombatantIndex < 0 ? currentFaction.Count : Math.Min(selectingCombatantIndex, currentFaction.Count), user);
        if (user != SelectingCombatant)
            return;
        performedOrder.Remove(user);
        SelectingCombatant = null;
        if (unsetLatestTurn)
            Tarv.Battle.FireLatestTurn(null);
    }

    /// <summary>Called when a member's battle menu was closed before an action was chosen. Lets the player pick a member again.</summary>
    public override void BattleMenuCanceled(Combatant user)
    {
        // If it isn't this combatant's turn, another member had opened the menu to give this combatant a
        // command. Then there is no turn to take back.
        if (user != SelectingCombatant)
            return;
        inPlayerSelection = false;
        StopAsking();
        CombatantCanceled(user, unsetLatestTurn: true);
        GetNextAction();
    }

    public override bool CombatantClicked(Combatant combatant)
    {
        if (!inPlayerSelection || IsTurnOpening || combatantChoice is not { useCombatantChoice: true, allowClicking: true }
            || !combatant.Actions.CanChoose || currentFaction?.Contains(combatant) != true
            || !playerControlled.Contains(combatant) && !CanClickWhileSelected)
            return false;
        CombatantSelected(combatant);
        return true;
    }

    private bool CanClickWhileSelected => combatantChoice.allowClickingWhileSelected && SelectingCombatant is { } selecting
        && selecting.BattleMenu is { Mode: not (BattleMenuMode.Target or BattleMenuMode.Command) };

    protected override void CloseBattleMenu(Combatant selecting) => selecting.EndBattleMenu(battleMenuKeyBack);

    public override void Tick()
    {
        base.Tick();
        if (!IsRunning)
            return;
        if (isPhaseOver)
            NextPhase();
        if (inPlayerSelection && SelectingCombatant == null && playerControlled.Count > 0
            && (combatantChoice.IsOutdated || !playerControlled.Exists(static member => member.Actions.CanChoose)))
            OfferAnew();
        if (combatantChoice is { useCombatantChoice: true, useKeys: true } && inPlayerSelection && !IsTurnOpening && currentFaction != null
            && (SelectingCombatant?.IsPlayerControlled() ?? playerControlled.Count > 0))
            TickKeys(currentFaction);
        phaseEvent?.Tick(Tarv.Game.DeltaTime);
    }

    private void OfferAnew()
    {
        combatantChoice.Close();
        playerControlled.Clear();
        GetNextAction();
    }

    private void TickKeys(List<Combatant> members)
    {
        if (Tarv.InputKeys.Get(combatantChoice.endPhaseKeyID).GetButton())
        {
            combatantChoice.PlayEndPhaseClip();
            CombatantSelected(null);
        }
        else if (members.Count == 0)
            return;
        else if (Tarv.InputKeys.Get(combatantChoice.nextCombatantKeyID).GetButton())
            // The list doesn't contain the member who is choosing, so the next member is the one at that member's old index.
            Change(selectingCombatantIndex, otherwise: 0);
        else if (Tarv.InputKeys.Get(combatantChoice.previousCombatantKeyID).GetButton())
            Change(selectingCombatantIndex - 1, otherwise: members.Count - 1);

        void Change(int index, int otherwise)
        {
            combatantChoice.PlayChangeCombatantClip();
            CombatantSelected(members[index >= 0 && index < members.Count ? index : otherwise]);
        }
    }

    #endregion

    public override void CombatantChanged(Combatant? oldCombatant, Combatant? newCombatant)
    {
        if (oldCombatant == null)
            return;
        if (oldCombatant == SelectingCombatant)
        {
            SelectingCombatant = newCombatant;
            Replace(performedOrder, oldCombatant, newCombatant);
        }
        Replace(playerControlled, oldCombatant, newCombatant?.IsPlayerControlled() == true ? newCombatant : null);
        Replace(currentFaction ?? [], oldCombatant, newCombatant);
        foreach (var (_, members) in phaseOrder)
            Replace(members, oldCombatant, newCombatant);
    }
}

/// <summary>Sorts factions for the order of their phases: the one with the highest value comes first.</summary>
public class PhaseSorter : IComparer<(int FactionID, float Value)>
{
    public int Compare((int FactionID, float Value) x, (int FactionID, float Value) y) => y.Value.CompareTo(x.Value);
}
