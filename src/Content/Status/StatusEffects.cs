using TarvFramework;

namespace Content;

internal sealed class StatusEffects : SectionContent<StatusEffectsSettings>
{
    protected override void Fill(StatusEffectsSettings section) => section.data = ById<StatusEffectID, StatusEffectSetting>(new()
    {
        // A guarding fighter stands still and stops every blow that a guard can stop. Other blows harm him as usual.
        [StatusEffectID.Guard] = new("Guard") { hidden = true, endWithBattle = true, stopMovement = true, bonus = Blocks(100) },
        // Outweighs the chance with which the fighter usually stops a cut, but not the bonus of Covered.
        [StatusEffectID.Open] = Timed("Open", 1.5f, bonus: Blocks(-100)),
        // Outweighs Open: while a fighter visibly covers himself, no cut gets through.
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
    });

    private static StatusEffectSetting Timed(string name, float seconds, bool stops = false, BonusSettings? bonus = null) => new(name)
    {
        // Hidden, because the fighter's pose already shows his state.
        hidden = true, stopMove = stops, stopMovement = stops, endAfter = EndAfterType.Time, endAfterDuration = new(seconds), endChance = 100, endWithBattle = true,
        bonus = bonus ?? new(),
    };

    /// <summary>Returns the sword lock. When it ends, the opponent is no longer held either.</summary>
    private static StatusEffectSetting SwordLock()
    {
        var effect = Timed("Sword lock", 1.8f);
        effect.endCast = [new() { effectID = (int)StatusEffectID.Held, effectCast = EffectCast.Remove }];
        return effect;
    }

    /// <summary>Returns an effect that starts again from the beginning whenever it is added.</summary>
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

    /// <param name="chance">The percentage of blows that the fighter stops in addition; negative for fewer.</param>
    internal static BonusSettings Blocks(float chance) => new() { useCustomBonus = true, custom = new() { blockBonus = chance } };

    /// <summary>Returns the state of a thrown fighter. He stays on the ground, even if he is hit or dies there.</summary>
    private static StatusEffectSetting Fallen()
    {
        var effect = Timed("Fallen", 2, stops: true, bonus: Blocks(-400));
        (effect.ownAnimsBattle, effect.animationBattleID, effect.endOnDeath) = (true, (int)AnimationID.Fallen, false);
        return effect;
    }

    /// <summary>
    /// Returns the state of a fighter who has begun a blow. He can't stop any cut, not even one that a
    /// master foresees. Being hit doesn't stop his blow.
    /// </summary>
    private static StatusEffectSetting Committed()
    {
        var effect = Timed("Committed", 2, bonus: Blocks(-400));
        (effect.ownAnimsBattle, effect.animationBattleID) = (true, (int)AnimationID.Committed);
        return effect;
    }
}
