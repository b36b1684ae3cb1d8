/*
 * Plays random battles in two stages and checks that they end without a line in the engine's log.
 * The seed draws the battle type, the rules and the menu, and then a stream of random keys and
 * disturbances. Afterwards the survivors are woken and weakened, and ChooseKey plays sensibly by
 * reading the open menu. Both stages send their keys through Press, which also lets the time pass.
 * All draws come from one Random, so adding, removing or reordering a draw changes the battle that
 * a seed stands for.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>
/// Presses random keys in battle menus while fighters die, leave or are stunned. A sensible player must still be able to finish the battle.
/// </summary>
public class MenuChaosTests
{
    /// <summary>The seed of the first random battle. To repeat a battle that failed, set this to its seed.</summary>
    private const int First = 0;

    /// <summary>The number of random battles, each with its own seed. Raise it to test more of them.</summary>
    private const int Count = 25;

    /// <summary>
    /// These are positions in the list of status effects that the test sets up, so the two orders
    /// must match.
    /// </summary>
    private const int Stun = 0, Rage = 1;

    /// <summary>
    /// Repeated keys are drawn more often: three of eight presses confirm, and two move down.
    /// </summary>
    private static readonly Key[] Keys = [Key.Return, Key.Return, Key.Return, Key.Down, Key.Down, Key.Up, Key.RightControl, Key.N];

    public static TheoryData<int> Seeds() => [.. Enumerable.Range(First, Count)];

    [Theory, MemberData(nameof(Seeds))]
    public void TheBattleCanAlwaysBeFoughtToItsEnd(int seed)
    {
        var random = new Random(seed);
        // The battle type is drawn first, as the arguments are evaluated before the constructor
        // can call the functions that draw the menu and the rules.
        using var fight = new MenuFight(menu => DrawMenu(random, menu), project => project
            .With<FormulasSettings>(section => section.data = [new("Nothing")])
            .With<StatusEffectsSettings>(section => section.data = [new("Stun") { stopMove = true }, new("Rage") { autoAttack = true }])
            .With<BattleSystemSettings>(section => DrawRules(random, section)), (BattleSystemType)random.Next(4));
        var reserve = ArenaFight.Make(1, fight.Hero.Group);
        Combatant[] all = [fight.Hero, fight.Friend, reserve, fight.Ronin, fight.Monk];
        foreach (var one in all)
            (one.Setting.aiControlledPlayer, one.AI.Blocked) = (true, false);
        // The chaotic stage lasts for 120 presses at most, with a disturbance after about one in
        // six. It can also end the battle by itself, which is fine.
        for (var i = 0; Tarv.Battle.IsBattleRunning && i < 120; i++)
        {
            Press(fight, all, Keys[random.Next(Keys.Length)], random.Next(12));
            if (random.Next(6) == 0 && Tarv.Battle.IsBattleRunning)
                Disturb(random, all, all[random.Next(all.Length)]);
        }
        // Stunned or raging fighters could not follow the player's choices, so the effects go
        // first. A health of 20 brings the end within reach of the presses below.
        foreach (var one in all)
        {
            Wake(one);
            if (one is { Dead: false, Battle.InBattle: true })
                PacedFight.SetHealth(one, 20);
        }
        // Each press takes 9 frames, one with the key down and 8 after it. Four hundred of them
        // are about 72 seconds of battle, and one that still runs then counts as stuck.
        for (var i = 0; Tarv.Battle.IsBattleRunning && i < 400; i++)
            Press(fight, all, ChooseKey(random), 8);
        Assert.False(Tarv.Battle.IsBattleRunning, "Nobody gets out of this battle.");
        Assert.Empty(EngineLog.Lines);
    }

    private static bool Draw(Random random) => random.Next(2) == 0;

    /// <summary>
    /// Keeps the first entry in front and puts the end of the turn last, because ChooseKey looks
    /// for them at these two places.
    /// </summary>
    private static void DrawMenu(Random random, BattleMenu menu)
    {
        menu.item =
        [
            menu.item[0],
            new() { type = BMItemType.Command, settings = new CommandBattleMenuItem { button = PerLanguage.Info("Command") } },
            new() { type = BMItemType.ChangeMember, settings = new ChangeMemberBattleMenuItem { button = PerLanguage.Info("Change") } },
            new() { type = BMItemType.End, settings = new EndBattleMenuItem { button = PerLanguage.Info("End") } },
        ];
        menu.backButton = Draw(random) ? new() { type = AddButtonType.First } : menu.backButton;
    }

    private static void DrawRules(Random random, BattleSystemSettings systems)
    {
        var turns = systems.turnBased;
        var time = systems.activeTime;
        var phase = systems.phase;
        var choice = systems.phase.combatantChoice;
        // A chained assignment draws once and gives the same value to all three battle types. Only
        // one of them is played, so separate draws would add nothing.
        turns.dynamicCombat = time.dynamicCombat = phase.dynamicCombat = Draw(random);
        turns.endImmediately = time.endImmediately = phase.endImmediately = Draw(random);
        // Allows 1, 1.5 or 2 actions per turn. The division by 2f keeps the half.
        turns.actionsPerTurn.actionsPerTurn = phase.actionsPerTurn.actionsPerTurn = new(1 + random.Next(3) / 2f);
        turns.aiDecisionTime = time.aiDecisionTime = phase.aiDecisionTime = new() { maxTime = new(Draw(random) ? 0 : 0.6f) };
        (turns.mode, phase.activeCommand) = ((TurnBasedMode)random.Next(3), Draw(random));
        time.initialValueTime = 50;
        time.multiChoice = Draw(random);
        time.useTimebarAction = (UseTimebarAction)random.Next(3);
        time.menuBorder = Draw(random) ? 500 : 1000;
        (time.menuPause, time.choosingPause, time.actionPause) = (Draw(random), Draw(random), Draw(random));
        phase.sorter = phase.combatantSorter = new(TypeSorting.ID);
        // The choice of a combatant is on in three of four battles, so the options below it matter
        // more often than not.
        choice.useCombatantChoice = random.Next(4) > 0;
        choice.keepOpen = Draw(random);
        choice.autoSelectOne = Draw(random);
        choice.addEndPhase = Draw(random);
        choice.onlyAvailable = Draw(random);
        systems.realTime.battleMenuKey = MenuFight.Next;
    }

    /// <summary>
    /// Presses a key and lets frames pass. Before that, gives a body to reserves who have entered
    /// the battle, since nothing else does so here.
    /// </summary>
    private static void Press(MenuFight fight, Combatant[] all, Key key, int frames)
    {
        foreach (var one in all)
            if (one.Battle.InBattle && !one.SpawnedObject.IsAlive())
                one.SpawnedObject = fight.World.Add("Body");
        fight.World.Press(key);
        // The key must be down for a whole frame, or the game would have no chance to see it.
        fight.World.Step(0.02f);
        fight.World.Release(key);
        for (var i = 0; i < frames; i++)
            fight.World.Step(0.02f);
    }

    /// <summary>
    /// Of twelve equal draws, three stun the victim, three wake everybody, and the other six stand
    /// for one disturbance each. If a condition fails, nothing happens. Deaths and departures also
    /// need a coin toss, which makes them rarer and keeps fighters in the battle for longer.
    /// </summary>
    private static void Disturb(Random random, Combatant[] all, Combatant victim)
    {
        switch (random.Next(12))
        {
            case < 3: victim.Status.AddEffect(Stun, victim, force: true); break;
            case < 6: Array.ForEach(all, Wake); break;
            case 6: victim.Status.AddEffect(Rage, victim, force: true); break;
            case 7: victim.AI.AIControlled = !victim.AI.AIControlled; break;
            case 8: Tarv.Battle.CombatantClicked(victim); break;
            case 9 when victim.Actions.IsChoosing: victim.Battle.EndTurnCommand(isSilent: false); break;
            case 10 when victim.Battle.InBattle && Draw(random): victim.Death(); break;
            case 11 when victim.Battle.InBattle && Draw(random): Tarv.Battle.RemoveCombatant(victim, died: false); break;
        }
    }

    private static void Wake(Combatant one)
    {
        one.Status.RemoveEffect(Stun, force: true);
        one.Status.RemoveEffect(Rage, force: true);
    }

    /// <summary>
    /// Returns the next key to press on the way to an attack. If no attack is possible, the keys lead to the end of the turn.
    /// </summary>
    private static Key ChooseKey(Random random)
    {
        // Without an open menu there is nothing to read. Real-time battles then get N, and others
        // a random Return or Down, which can also get through a choice of combatants.
        if (Tarv.Battle.GetMenuUser() is not { BattleMenu: { Box.Content: { } content } menu } user || MenuFight.EntriesOf(user) is not { } entries)
            return Tarv.Battle.IsRealTime ? Key.N : Draw(random) ? Key.Return : Key.Down;
        // Picks the first active target, or in the list the first entry if it is active and the
        // last one if not. Other modes, and a choice without any active target, give -1.
        var wanted = menu.Mode == BattleMenuMode.Target ? entries.FindIndex(static entry => entry is TargetBMItem && entry.Content.Active)
            : menu.Mode != BattleMenuMode.List ? -1 : entries[0].Content.Active ? 0 : entries.Count - 1;
        // A negative index goes back one menu. Otherwise the selection moves one entry per call:
        // with 3 wanted and 1 selected, two calls press Down and the third presses Return.
        return wanted < 0 ? Key.RightControl : wanted == content.Selection ? Key.Return : wanted < content.Selection ? Key.Up : Key.Down;
    }
}
