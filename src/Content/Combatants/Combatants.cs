using Halden;
using TarvFramework;

namespace Content;

internal sealed class Combatants : SectionContent<CombatantsSettings>
{
    protected override void Fill(CombatantsSettings section) => section.data = ById<CombatantID, CombatantSetting>(new()
    {
        [CombatantID.Swordsman] = Swordsman(),
        [CombatantID.Ronin] = Opponent("Ronin", "ronin", health: 80),
        [CombatantID.Spearman] = Opponent("Spearman", "spearman", health: 100, AbilityID.Thrust, MoveAIID.Spearman),
        [CombatantID.Giant] = Opponent("Giant", "giant", health: 120, AbilityID.HeavyBlow),
        [CombatantID.Twinblade] = Opponent("Twinblade", "twinblade", health: 80, AbilityID.TwinCuts),
        [CombatantID.Master] = Opponent("Master", "master", health: 140),
    });

    private static CombatantSetting Swordsman()
    {
        var setting = Make("Swordsman", "swordsman", health: 100);
        setting.controlMap = [(int)ControlMapID.Swordsman];
        setting.aiControlled = false;
        setting.abilityDevelopment.atLevel = [Learns(AbilityID.Guard), Learns(AbilityID.Skill)];
        return setting;
    }

    private static LearnAbility Learns(AbilityID ability) => new() { abilityID = (int)ability, showNotification = false, showConsole = false };

    private static CombatantSetting Opponent(string name, string template, int health,
        AbilityID attack = AbilityID.Blow, MoveAIID moves = MoveAIID.Duellist)
    {
        var setting = Make(name, template, health);
        setting.animationID = (int)AnimationID.Opponent;
        setting.baseAttack = [new() { id = (int)attack }];
        (setting.useMoveAI, setting.moveID) = (true, (int)moves);
        setting.moveSettings.walkSpeed = new(1.8f);
        setting.battleStartRange = new(8);
        // Some cuts he catches, so that he comes to his own.
        setting.blockChance = new(25);
        // He lies where he fell.
        setting.deathKeepPrefab = true;
        setting.deathVarOrigin = LootVariableOrigin.Global;
        setting.variables.gameVariable = [Gain("StackedExp", 200), Gain("StackedMoney", 50)];
        // Between two cuts there is time to answer.
        setting.aiTimeout = 1.2f;
        return setting;
    }

    /// <summary>What the stage counts as its score.</summary>
    private static ChangeGameVariable Gain(string name, float by) =>
        new() { key = new(name), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(by) };

    private static CombatantSetting Make(string name, string template, int health)
    {
        var setting = new CombatantSetting(name)
        {
            prefab = Assets.Load<WorldObject>($"Templates/{template}.template"),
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
