using System;
using System.Collections.Generic;
using System.Linq;
using TarvFramework;

namespace Content;

internal sealed class Abilities : SectionContent<AbilitiesSettings>
{
    protected override void Fill(AbilitiesSettings section) => section.data = ById(new Entries<AbilityID, Ability>(Blow.All.Select(static blow => KeyValuePair.Create(blow.Key, Make(blow.Value))))
    {
        // The player chooses no target for the cut. It follows his stroke on the screen, and hits every opponent whom the blade meets.
        [AbilityID.Cut] = Make("Cut", WithBlade<SwordsmanHitEvent>(Shows<CutEvent>(), Nobody(), Harm(24, blockable: true))),
        [AbilityID.MeasuredCut] = Make("Measured cut", Measured(damage: 24)),
        [AbilityID.PupilCut] = Make("Pupil's cut", Measured(damage: 9)),
        [AbilityID.LongCut] = Make("Long cut", Measured(damage: 16)),
        [AbilityID.TakesAim] = Make("Takes aim", new() { targetSettings = new() { targetType = TargetType.Self }, animate = true, animation = [new() { evt = Events.Get<TakesAimEvent, TarvBattleEvent>() }] }),
        [AbilityID.AimedCut] = Make("Aimed cut", Measured<AimedCutEvent>(damage: 50)),
        [AbilityID.Guard] = ByStroke("thing-sword", ("受け", "勝負で、来る刃を構えて止める。槍の突きと大太刀は止められない。"), ("Guard", "In duels: stops every blade but a great sword and a thrusting spear."), ("格挡", "对决中：横刀于身前，挡住来刀，唯独挡不住枪刺和大刀。"), new()
        {
            targetSettings = new() { targetType = TargetType.Self, targetRange = TargetRange.Single },
            animate = true,
            animation = Shows<GuardEvent>(),
            userChange = new() { effect = [new() { effectID = (int)StatusEffectID.Guard, effectCast = EffectCast.Add }] },
        }),
        // The player can't lock swords with an opponent who has begun a blow, since the lock wouldn't stop it.
        [AbilityID.SwordLock] = Hidden("Sword lock", new()
        {
            // Before the player can lock swords, he must use the right defence against a blow. He loses this chance when the next blow
            // begins. After a throw, he also has to wait for a while.
            useRequirements = true, requirement = new() { req = Lacks(StatusEffectID.Wary, StatusEffectID.Unanswered) },
            // Excludes opponents who are waiting for their turn to fight. Otherwise the player could lock swords with them in passing.
            targetSettings = Without(Near(0.6f), StatusEffectID.Committed, StatusEffectID.Wary, StatusEffectID.Waiting), animate = true, animation = Shows<SwordLockEvent>(),
        }),
        // Only the opponent in the sword lock can be thrown, not a companion of his who stands just as near.
        [AbilityID.Throw] = Hidden("Throw", new() { targetSettings = Only(Near(1), StatusEffectID.SwordLock), animate = true, animation = Shows<ThrowEvent>(), targetChange = Harm(10, blockable: false) }),
        [AbilityID.Skill] = ByStroke("leaf", ("木の葉落とし", "勝負で使う、散る葉に学んだ大技。誰にも受けられない。\nだが、隙のない相手は跳んでかわす。"), ("Falling leaf", "In duels: the great cut you learned from falling leaves. Nobody can parry it, but a man who stands ready leaps clear."), ("落叶斩", "对决中：从落叶中悟出的绝招，无人能挡。但对手若无破绽，便会跃开。"), Skill()),
        [AbilityID.SwallowsTurn] = Art("eight-cuts", ("燕返し", "順に打つ戦いで、ふり下ろした刃をそのまま斬り上げる。"),
            ("Swallow's turn", "Where fighters take turns:\ndown, and up again before he knows it."),
            ("燕返", "轮流出手时：劈下的刀顺势上撩。"), Measured<SwallowsTurnEvent>(damage: 40)),
        [AbilityID.DeepBreath] = Breath(),
        [AbilityID.StillHeart] = new()
        {
            languageInfo = Words.Pictured("crest", ("不動心", "体力の上限が20増える。"), ("Still heart", "Maximum life +20."), ("不动心", "体力上限增加20。")), useableIn = UseableIn.None,
            level = [new() { passive = new() { bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = (int)StatusValueID.MaxHealth, bonus = 20 }] } } } }],
        },
        [AbilityID.Strike] = Named("eight-cuts", BoardAbilities.Strike(damage: 24), ("打ち込み", "稽古場の盤の上で、隣の敵を打つ。"), ("Strike", "On the practice yard's board: an enemy next to you."), ("劈砍", "练武场的棋盘上：攻击相邻的敌人。")),
        [AbilityID.WideCut] = Named("eight-cuts", BoardAbilities.WideCut(), ("薙ぎ払い", "稽古場の盤の上で、前の三マスを払う。"), ("Wide cut", "On the practice yard's board: all three squares before you."), ("横扫", "练武场的棋盘上：攻击前方三格。")),
        [AbilityID.Torch] = Named("thing-fire-pot", BoardAbilities.Torch(), ("焙烙玉", "稽古場の盤の上で三マス先まで投げる。\nまわりの敵も焼く。"), ("Fire pot", "On the practice yard's board: up to three squares away. Burns enemies around, too."), ("火油罐", "练武场的棋盘上：投向三格之内，周围的敌人一并烧伤。")),
        [AbilityID.PupilStrike] = Named("eight-cuts", BoardAbilities.Strike(damage: 9), ("打ち込み", ""), ("Strike", ""), ("劈砍", "")),
        [AbilityID.Lunge] = Named("eight-cuts", BoardAbilities.Lunge(), ("突き", ""), ("Lunge", ""), ("突刺", "")),
        [AbilityID.FirePot] = Named("thing-fire-pot", BoardAbilities.FirePot(), ("焙烙玉", ""), ("Fire pot", ""), ("火油罐", "")),
        [AbilityID.Embers] = Named("cell-embers", BoardAbilities.OfCell(SimpleOperator.Sub, 10), ("炭火", ""), ("Embers", ""), ("炭火", "")),
        [AbilityID.Herbs] = Named("cell-herbs", BoardAbilities.OfCell(SimpleOperator.Add, 20), ("薬草", ""), ("Healing herbs", ""), ("药草", "")),
    });

    private static Ability Named(string picture, ActiveAbility active, params (string Name, string Description)[] languages) => new()
    {
        languageInfo = Words.Pictured(picture, languages),
        level = [new() { active = active }], useableIn = UseableIn.Battle, abilityType = (int)AbilityTypeID.Board,
    };

    private static Ability Breath()
    {
        var breath = Art("thing-blossom", ("深い息", "順に打つ戦いで、ひと息つく。体力が35戻る。"), ("Deep breath", "Where fighters take turns: a moment to breathe. Restores 35 life."), ("调息", "轮流出手时：调匀呼吸，恢复35点体力。"), new()
        {
            targetSettings = new() { targetType = TargetType.Self }, animate = true, animation = [new() { evt = Events.Get<RecoverEvent, TarvBattleEvent>() }],
            targetChange = new() { consume = [new() { statusID = (int)StatusValueID.Health, simpleOperator = SimpleOperator.Add, valueOrigin = ValueOrigin.Value, value = 35 }] },
        });
        breath.useableIn = UseableIn.Battle;
        return breath;
    }

    /// <summary>Creates an ability that the travel journal lists, with its picture, name and description.</summary>
    private static Ability Art(string picture, (string, string) japanese, (string, string) english, (string, string) chinese, ActiveAbility active) =>
        new() { languageInfo = Words.Pictured(picture, japanese, english, chinese), level = [new() { active = active }] };

    private static Ability ByStroke(string picture, (string, string) japanese, (string, string) english, (string, string) chinese, ActiveAbility active)
    {
        var art = Art(picture, japanese, english, chinese, active);
        (art.abilityType, art.useableIn) = ((int)AbilityTypeID.Strokes, UseableIn.Battle);
        return art;
    }

    private static Ability Make(string name, ActiveAbility active) => new(name) { level = [new() { active = active }] };

    /// <summary>Makes an ability for duels that no menu offers. The player uses it with strokes, or by coming near an opponent.</summary>
    private static Ability Hidden(string name, ActiveAbility active) => new(name) { level = [new() { active = active }], hidden = true, abilityType = (int)AbilityTypeID.Strokes };

    private static ActiveAbility Measured(int damage) => Measured<MeasuredCutEvent>(damage);

    private static ActiveAbility Measured<TEvent>(int damage) where TEvent : EventContent<TarvBattleEvent>, new() => new()
    {
        targetSettings = new() { targetType = TargetType.Enemy },
        animate = true,
        animation = [new() { evt = Events.Get<TEvent, TarvBattleEvent>() }],
        targetChange = Harm(damage, blockable: true),
    };

    private static ActiveAbility Skill()
    {
        var skill = WithBlade<SwordsmanHitEvent>(Shows<SkillEvent>(), Nobody(), Harm(42, blockable: false));
        (skill.reuseType, skill.reuseAfter) = (EndAfter.Time, new(12));
        // During a sword lock, the player can only throw his opponent.
        (skill.useRequirements, skill.requirement) = (true, new() { req = Lacks(StatusEffectID.SwordLock) });
        return skill;
    }

    private static BattleAnimation[] Shows<TEvent>() where TEvent : EventContent<TarvBattleEvent>, new() =>
        [new() { evt = Events.Get<TEvent, TarvBattleEvent>(), field = true }];

    private static TargetSettings Nobody() => new() { targetType = TargetType.Enemy, targetRange = TargetRange.None };

    /// <param name="reach">Maximum distance between the fighters' bodies at which the ability works, in metres.</param>
    /// <param name="walksUp">Whether the fighter can choose the ability even from too far away. He then walks up to his target
    /// first. The ability can't be cancelled while he walks.</param>
    private static TargetSettings Near(float reach, bool walksUp = true) => new()
    {
        targetType = TargetType.Enemy,
        ownUseRange = true,
        useRange = new() { rangeDefault = new() { type = BattleRangeType.Custom, custom = new() { useMax = true, maxRange = new(reach), moveAIMoveIntoRange = walksUp } } },
    };

    private static StatusChange Harm(int damage, bool blockable) => new()
    {
        blockable = blockable,
        // The target also gets the status effects that come with the attacker's weapon.
        useAttackEffects = true,
        consume = [new() { statusID = (int)StatusValueID.Health, simpleOperator = SimpleOperator.Sub, valueOrigin = ValueOrigin.Value, value = damage }],
    };

    private static Ability Make(Blow blow)
    {
        var (reach, harm) = (Near(blow.Reach, walksUp: false), Harm(blow.Harm, blow.CanBeStopped));
        BattleAnimation[] shows = [new() { evt = Events.Get(new BlowEvent(blow)), field = true }];
        var ability = Make(blow.Name, blow.Kicks ? new() { targetSettings = reach, animate = true, animation = shows, targetChange = harm }
            : blow.Sweeps ? WithBlade<SweepingHitEvent>(shows, reach, harm)
            : blow.Throws ? WithBlade<ThrowingHitEvent>(shows, reach, harm) : WithBlade<OpponentHitEvent>(shows, reach, harm));
        // If the blow's Lurks is set, the opponent waits for a random time before the blow. He can walk meanwhile, to stay near the player.
        var active = ability.level[0].active!;
        (active.useCastTime, active.castTimeValue, active.castMove) = (blow.Lurks > 0, new() { type = NumberValueType.Random, value2 = blow.Lurks }, true);
        return ability;
    }

    private static TargetSettings Without(TargetSettings targets, params StatusEffectID[] effects) => Require(targets, Lacks(effects));

    private static TargetSettings Only(TargetSettings targets, StatusEffectID effect) => Require(targets, FightSteps.Has(effect));

    private static TargetSettings Require(TargetSettings targets, params StatusRequirement[] requirements)
    {
        (targets.useRequirements, targets.requirement) = (true, new() { req = requirements });
        return targets;
    }

    private static StatusRequirement[] Lacks(params StatusEffectID[] effects) =>
        Array.ConvertAll(effects, static effect => FightSteps.Has(effect, false));

    /// <summary>Makes an ability in which the fighter's weapon hurts everybody whom it touches.</summary>
    private static ActiveAbility WithBlade<THit>(BattleAnimation[] shows, TargetSettings targets, StatusChange harm) where THit : EventContent<TarvBattleEvent>, new() => new()
    {
        targetSettings = targets,
        animate = true,
        animation = shows,
        // All weapons have this tag too. Without it, they would touch the target without hurting him.
        activationTags = ["blade"],
        ddActivation = new() { animate = true, animation = [new() { evt = Events.Get<THit, TarvBattleEvent>() }] },
        targetChange = harm,
    };
}

internal sealed class AbilityTypes : SectionContent<AbilityTypesSettings>
{
    protected override void Fill(AbilityTypesSettings section) =>
        section.data = ById<AbilityTypeID, AbilityType>(new() { [AbilityTypeID.Sword] = new("Sword"), [AbilityTypeID.Board] = new("Board"), [AbilityTypeID.Strokes] = new("Strokes") });
}
