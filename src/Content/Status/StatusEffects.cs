using TarvFramework;

namespace Content;

internal sealed class StatusEffects : SectionContent<StatusEffectsSettings>
{
    protected override void Fill(StatusEffectsSettings section) => section.data = ById<StatusEffectID, StatusEffectSetting>(new()
    {
        // A guarding fighter stands still and stops every blow that a guard can stop. Other blows harm him as usual.
        [StatusEffectID.Guard] = new("Guard") { hidden = true, endWithBattle = true, stopMovement = true, bonus = Blocks(100) },
        // With −100, the fighter stops no cuts. There are two exceptions: a master still stops a cut that he
        // foresees, and the effect Covered outweighs this one.
        [StatusEffectID.Open] = Timed("Open", 1.5f, bonus: Blocks(-100)),
        // The fighter visibly covers himself with his blade. So he stops every cut, even if he also has the effect Open.
        [StatusEffectID.Covered] = Timed("Covered", 1.1f, bonus: Blocks(150)),
        [StatusEffectID.Committed] = Committed(),
        [StatusEffectID.Held] = Timed("Held", 1.8f, stops: true, bonus: Blocks(-200)),
        [StatusEffectID.MayRiposte] = Timed("May riposte", 0.6f),
        [StatusEffectID.Staggered] = Timed("Staggered", 0.6f, stops: true, bonus: Blocks(-200)),
        [StatusEffectID.Fallen] = Fallen(),
        [StatusEffectID.SwordLock] = SwordLock(),
        [StatusEffectID.Rooted] = Timed("Rooted", 1),
        [StatusEffectID.SideStep] = SideStep(),
        [StatusEffectID.Winded] = AsLongAsGiven("Winded", 1.5f),
        [StatusEffectID.Wary] = Timed("Wary", 14),
        [StatusEffectID.Unanswered] = new("Unanswered") { hidden = true, endWithBattle = true },
        [StatusEffectID.Waiting] = new("Waiting") { hidden = true, endWithBattle = true },
        [StatusEffectID.Lenient] = new("Lenient") { hidden = true },
        [StatusEffectID.Restless] = new("Restless") { hidden = true, endWithBattle = true },
        [StatusEffectID.LastStand] = new("Last stand") { hidden = true, endWithBattle = true },
        [StatusEffectID.Silent] = new("Silent") { hidden = true, endWithBattle = true, stopMovement = true },
        [StatusEffectID.Aims] = new("Aims") { hidden = true, endWithBattle = true },
    });

    private static StatusEffectSetting Timed(string name, float seconds, bool stops = false, BonusSettings? bonus = null) => new(name)
    {
        // The player needs no icon for the effect, since the fighter's pose already shows it.
        hidden = true, stopMove = stops, stopMovement = stops, endAfter = EndAfterType.Time, endAfterDuration = new(seconds), endChance = 100, endWithBattle = true,
        bonus = bonus ?? new(),
    };

    /// <summary>
    /// Returns the status effect that both fighters have during a sword lock. When this effect ends, it also ends the
    /// effect "Held", which keeps the opponent from moving.
    /// </summary>
    private static StatusEffectSetting SwordLock()
    {
        var effect = Timed("Sword lock", 1.8f);
        effect.endCast = [new() { effectID = (int)StatusEffectID.Held, effectCast = EffectCast.Remove }];
        return effect;
    }

    /// <summary>Returns an effect that lasts for some seconds. If it is added again, its time starts from the beginning.</summary>
    private static StatusEffectSetting AsLongAsGiven(string name, float seconds)
    {
        var effect = Timed(name, seconds);
        effect.effectRecast = EffectRecast.Reset;
        return effect;
    }

    /// <summary>Returns the state of a fighter who leaps aside. Afterwards he has to catch his breath.</summary>
    private static StatusEffectSetting SideStep()
    {
        var effect = Timed("Side step", 1.15f);
        effect.endCast = [new() { effectID = (int)StatusEffectID.Winded, effectCast = EffectCast.Add }];
        return effect;
    }

    /// <param name="chance">Added to the fighter's chance to stop a blow, in percent; negative to lower it.</param>
    internal static BonusSettings Blocks(float chance) => new() { useCustomBonus = true, custom = new() { blockBonus = chance } };

    /// <summary>Returns the state of a thrown fighter. He stays on the ground, even if he is hit or dies there.</summary>
    private static StatusEffectSetting Fallen()
    {
        var effect = Timed("Fallen", 2, stops: true, bonus: Blocks(-400));
        (effect.ownAnimsBattle, effect.animationBattleID, effect.endOnDeath) = (true, (int)AnimationID.Fallen, false);
        return effect;
    }

    /// <summary>Returns the state of a fighter who has begun a blow. Every cut hits him now, but his blow continues.</summary>
    private static StatusEffectSetting Committed()
    {
        var effect = Timed("Committed", Blow.Longest, bonus: Blocks(-400));
        (effect.ownAnimsBattle, effect.animationBattleID) = (true, (int)AnimationID.Committed);
        return effect;
    }
}
