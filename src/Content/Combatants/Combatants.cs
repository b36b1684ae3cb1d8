using System;
using Halden;
using TarvFramework;

namespace Content;

internal sealed class Combatants : SectionContent<CombatantsSettings>
{
    protected override void Fill(CombatantsSettings section)
    {
        var people = Everybody();
        foreach (var (who, setting) in people)
            People.Introduce(who, setting);
        section.data = ById(people);
    }

    private static Entries<CombatantID, CombatantSetting> Everybody() => new()
    {
        [CombatantID.Swordsman] = Swordsman(),
        [CombatantID.Ronin] = Ronin(),
        [CombatantID.Spearman] = Spearman(),
        // Both fighters of the pair pause between their blows. Otherwise the giant would always
        // strike first, because he has the longer reach.
        [CombatantID.Giant] = OfPair("giant", health: 88, AbilityID.HeavyBlow, MoveAIID.Giant, pause: 1.5f),
        [CombatantID.Twinblade] = OfPair("twinblade", health: 74, AbilityID.TwinCuts, MoveAIID.Twinblade, pause: 1.15f),
        [CombatantID.Master] = Master(),
        [CombatantID.Pupil] = Pupil("pupil", health: 48),
        [CombatantID.PupilWithTwoBlades] = Pupil("elder", health: 60),
        [CombatantID.SparringPartner] = SparringPartner(),
        [CombatantID.BoardPupil] = OnBoard("pupil", AbilityID.PupilStrike),
        [CombatantID.BoardLancer] = OnBoard("lancer", AbilityID.Lunge),
        [CombatantID.Highwayman] = Highwayman(),
        [CombatantID.Runaway] = OfMeadow("runaway", health: 30, MoveAIID.Coward, money: 40),
        [CombatantID.FireThrower] = FireThrower(),
        [CombatantID.Watchman] = OfMeadow("watchman", health: 60, MoveAIID.Patrol, money: 0),
        [CombatantID.WatchBoy] = OfMeadow("apprentice", health: 40, MoveAIID.Follower, money: 0),
        [CombatantID.Companion] = Companion(),
        [CombatantID.Accomplice] = Accomplice(),
    };

    private static CombatantSetting Swordsman()
    {
        var setting = Make("swordsman", health: 100);
        setting.controlMap = [(int)ControlMapID.Swordsman, (int)ControlMapID.Traveller];
        setting.aiControlled = false;
        // Turns off the standard damage numbers, because OwnWounds shows the player's own wounds in red.
        setting.blockNotificationsStatusValue = true;
        (setting.animateEscape, setting.escapeEvent) = (true, [new() { evt = Events.Get<RetreatEvent, TarvBattleEvent>() }]);
        // The player begins with his father's sword. He can wear every weapon and every piece of armour in the game.
        (setting.ownEquipment, setting.equipment) = (true, new() { equipPart = All<EquipmentPartID>(), weapon = All<WeaponID>(), armor = All<ArmorID>() });
        setting.startEquipment = [new() { maxLevel = 99, equipment = [new() { type = EquipSet.Weapon, equipID = (int)WeaponID.FathersKatana }, new(), new()] }];
        setting.moveSettings.runSpeed = new(4.2f);
        setting.conditionalPrefab = [new()
        {
            prefab = Assets.Load<WorldObject>("Templates/traveller.template"), boxRadius = setting.boxRadius,
            condition = new() { gameVariable = [new() { key = new(GameVariables.Walks), type = GameVariableType.Bool }] },
        }];
        setting.abilityDevelopment.atLevel =
        [
            Learns(AbilityID.Guard), Learns(AbilityID.SwordLock), Learns(AbilityID.Throw), Learns(AbilityID.Skill),
            Learns(AbilityID.Strike), Learns(AbilityID.WideCut), Learns(AbilityID.Torch),
        ];
        setting.abilityDevelopment.abilityTree = [new() { showConsole = false }];
        return setting;
    }

    /// <summary>Returns a flag for each member of the enum. All of them are true.</summary>
    private static bool[] All<TID>() where TID : struct, Enum => Array.ConvertAll(Enum.GetValues<TID>(), static _ => true);

    private static LearnAbility Learns(AbilityID ability) => new() { abilityID = (int)ability, showNotification = false, showConsole = false };

    /// <summary>Returns an opponent who teaches the player when to cut. While this opponent stands ready, he stops every cut.</summary>
    private static CombatantSetting Ronin()
    {
        var setting = Opponent("ronin", health: 140, AbilityID.Blow, pause: 0.4f);
        setting.blockChance = new(100);
        setting.abilityDevelopment.atLevel = [Learns(AbilityID.Kick), Learns(AbilityID.SlowBlow)];
        setting.aiBehaviour = [new() { battleAI = (int)BattleAIID.Ronin }];
        return setting;
    }

    /// <summary>Returns an opponent with a long spear, who thrusts or sweeps at random.</summary>
    private static CombatantSetting Spearman()
    {
        var setting = Opponent("spearman", health: 189, AbilityID.Thrust, MoveAIID.Spearman, pause: 0.1f);
        // The shaft of the spear stops most cuts that come at the wrong time.
        setting.blockChance = new(90);
        setting.abilityDevelopment.atLevel = [Learns(AbilityID.Sweep)];
        setting.aiBehaviour = [new() { battleAI = (int)BattleAIID.Spearman }];
        return setting;
    }

    private static CombatantSetting OfPair(string template, int health, AbilityID attack, MoveAIID moves, float pause)
    {
        var setting = Opponent(template, health, attack, moves, pause);
        setting.aiBehaviour = [new() { battleAI = (int)BattleAIID.Pair }];
        return setting;
    }

    private static CombatantSetting Master()
    {
        var setting = Opponent("master", health: 300, AbilityID.MasterBlow, pause: 0.1f);
        setting.abilityDevelopment.atLevel = [Learns(AbilityID.Riposte), Learns(AbilityID.Kick)];
        setting.aiBehaviour = [new() { battleAI = (int)BattleAIID.Master }];
        setting.blockChance = new() { type = NumberValueType.GameVariable, name = CutEvent.Foresight };
        return setting;
    }

    /// <summary>
    /// Returns a pupil of the practice yard. He never starts a fight himself. After a defeat, he
    /// stays on the ground until the fight is over.
    /// </summary>
    private static CombatantSetting Pupil(string template, int health)
    {
        var setting = Make(template, health);
        setting.animationID = (int)AnimationID.Opponent;
        setting.baseAttack = [new() { id = (int)AbilityID.PupilCut }];
        setting.autoStartBattles = false;
        setting.deathKeepPrefab = true;
        setting.money[(int)CurrencyID.Mon] = 5;
        return Teaches(setting, 10);
    }

    private static CombatantSetting Teaches(CombatantSetting setting, int experience)
    {
        (setting.useExpReward, setting.expReward) = (true, [new() { statusID = (int)StatusValueID.Experience, rewardValue = new(experience) }]);
        return setting;
    }

    /// <summary>
    /// Returns one of the people in the meadow, who walk about on their own. If they meet the player, a turn-based battle begins.
    /// </summary>
    private static CombatantSetting OfMeadow(string template, int health, MoveAIID moves, int money)
    {
        var setting = Pupil(template, health);
        (setting.useMoveAI, setting.moveID) = (true, (int)moves);
        (setting.autoStartBattles, setting.battleStartRange) = (true, new(0.9f));
        // After a fight that he hasn't lost, he leaves the player alone for a while, even if the two stand face to face.
        setting.autoStartBattleRequirementType = RequirementTargetType.User;
        setting.autoStartBattleRequirement = new()
        {
            useObjectVariable = true, condition = new() { gameVariable = [new() { key = new(GameVariables.Truce), type = GameVariableType.Bool, isValid = false }] },
        };
        setting.money[(int)CurrencyID.Mon] = money;
        return setting;
    }

    /// <summary>
    /// Returns the highwayman, who fights a lonely traveller by strokes. He is slower than an opponent in a duel, and never kicks.
    /// </summary>
    private static CombatantSetting Highwayman()
    {
        var setting = OfMeadow("highwayman", health: 60, MoveAIID.Hunter, money: 15);
        setting.baseAttack = [new() { id = (int)AbilityID.RobbersBlow }];
        // In turn-based fights, he uses this cut instead.
        setting.abilityDevelopment.atLevel = [Learns(AbilityID.PupilCut)];
        setting.aiBehaviour = [new() { battleAI = (int)BattleAIID.Highwayman }];
        (setting.useBattleMoveAI, setting.battleMoveID) = (true, (int)MoveAIID.Duellist);
        setting.moveSettings.walkSpeed = new(2.3f);
        setting.blockChance = new(50);
        setting.aiTimeout = 0.1f;
        return setting;
    }

    /// <summary>Returns the companion. He fights beside the player, in the style that the player has chosen for him with scrolls.</summary>
    private static CombatantSetting Companion()
    {
        var setting = Make("companion", health: 80);
        setting.animationID = (int)AnimationID.Opponent;
        setting.baseAttack = [new() { id = (int)AbilityID.LongCut }];
        setting.autoStartBattles = false;
        setting.aiBehaviourSlot = [new() { aiBehaviourID = (int)AIBehaviourID.Finisher }];
        setting.aiRulesetSlot = [new() { unequip = true }];
        // The companion needs this ability if the player gives him the scroll for throwing fire pots.
        setting.abilityDevelopment.atLevel = [Learns(AbilityID.FirePot)];
        return setting;
    }

    private static CombatantSetting Accomplice()
    {
        var setting = OfMeadow("accomplice", health: 110, MoveAIID.Accomplice, money: 15);
        setting.abilityDevelopment.atLevel = [Learns(AbilityID.TakesAim), Learns(AbilityID.AimedCut)];
        setting.aiBehaviour = [new() { battleAI = (int)BattleAIID.Accomplice }];
        return setting;
    }

    private static CombatantSetting FireThrower()
    {
        var setting = OfMeadow("firethrower", health: 45, MoveAIID.Cautious, money: 25);
        setting.abilityDevelopment.atLevel = [Learns(AbilityID.FirePot)];
        setting.aiBehaviourSlot = [new() { aiBehaviourID = (int)AIBehaviourID.Firework }];
        setting.aiRulesetSlot = [new() { aiRulesetID = (int)AIRulesetID.NoBlade }];
        return setting;
    }

    /// <summary>
    /// Returns the player's partner for practice duels. He strikes like the ronin, but never kicks, and stops only half of the cuts.
    /// </summary>
    private static CombatantSetting SparringPartner()
    {
        var setting = Opponent("pupil", health: 90, AbilityID.Blow, pause: 0.4f);
        (setting.autoStartBattles, setting.variables) = (false, new());
        setting.money[(int)CurrencyID.Mon] = 10;
        // As much experience as the two pupils in the other rings give together.
        return Teaches(setting, 20);
    }

    /// <param name="pause">Seconds between two of the opponent's blows, in which the player can strike back.</param>
    private static CombatantSetting Opponent(string template, int health, AbilityID attack, MoveAIID moves = MoveAIID.Duellist, float pause = 1.2f)
    {
        var setting = Make(template, health);
        setting.animationID = (int)AnimationID.Opponent;
        setting.baseAttack = [new() { id = (int)attack }];
        (setting.useMoveAI, setting.moveID) = (true, (int)moves);
        // Fast enough that the player can't escape from the opponent by walking backwards.
        setting.moveSettings.walkSpeed = new(2.3f);
        setting.battleStartRange = new(8);
        // An opponent who stands ready stops half of the cuts.
        setting.blockChance = new(50);
        // The opponent's body stays where he has fallen.
        setting.deathKeepPrefab = true;
        setting.deathVarOrigin = LootVariableOrigin.Global;
        setting.variables.gameVariable = [Gain("StackedExp", 200), Gain("StackedMoney", 50)];
        setting.aiTimeout = pause;
        return setting;
    }

    /// <summary>
    /// Returns a pupil as an opponent for fights on the board. If he can't reach anybody, he walks towards the player's fighters.
    /// </summary>
    private static CombatantSetting OnBoard(string template, AbilityID attack)
    {
        // With this health, the pupil is beaten by a fire pot and a strike, or by two strikes.
        var setting = Pupil(template, health: 36);
        setting.baseAttack = [new() { id = (int)attack }];
        (setting.deathEvent, setting.deathKeepPrefab) = ([new() { evt = Events.Get<BoardDeathEvent, TarvBattleEvent>() }], false);
        setting.aiBehaviour = [new() { battleAI = (int)BattleAIID.BoardPupil }];
        setting.aiNearestTarget = true;
        return setting;
    }

    /// <summary>
    /// Returns a change that adds points to the game variable "StackedExp" or "StackedMoney". A stage's score is the sum of the two.
    /// </summary>
    internal static ChangeGameVariable Gain(string name, float by) =>
        new() { key = new(name), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(by) };

    private static CombatantSetting Make(string template, int health)
    {
        var setting = new CombatantSetting("")
        {
            prefab = Assets.Load<WorldObject>($"Templates/{template}.template"),
            portrait = People.Portrait(template),
            boxRadius = 0.4f,
            animationSystem = AnimationSystem.Corvane,
            autoMoveAnimation = true,
            useBattleAnims = true,
            animationBattleID = (int)AnimationID.Duel,
            baseAttack = [new() { id = (int)AbilityID.Cut }],
            animateDeath = true,
            deathEvent = [new() { evt = Events.Get<DeathEvent, TarvBattleEvent>() }],
            noStatusDevelopment = true,
            startValue = new int[Tarv.StatusValues.Count],
        };
        setting.startValue[(int)StatusValueID.MaxHealth] = health;
        setting.startValue[(int)StatusValueID.Health] = health;
        setting.startValue[(int)StatusValueID.Attack] = 10;
        setting.startValue[(int)StatusValueID.Defence] = 10;
        return setting;
    }
}
