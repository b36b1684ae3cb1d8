using TarvFramework;

namespace Content;

internal sealed class StatusEffects : SectionContent<StatusEffectsSettings>
{
    protected override void Fill(StatusEffectsSettings section) => section.data = ById<StatusEffectID, StatusEffectSetting>(new()
    {
        // Who guards stands still, and takes nothing; what no guard stops harms him as it harms anybody.
        [StatusEffectID.Guard] = new("Guard") { hidden = true, endWithBattle = true, stopMovement = true, bonus = Blocks(100) },
        // Outweighs a fighter's own skill, but not where he still covers himself as well.
        [StatusEffectID.Open] = Timed("Open", 1.5f, bonus: Blocks(-100)),
        // Outweighs an opening: where one sees him cover himself, nothing passes.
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
        // One sees how a fighter stands.
        hidden = true, stopMove = stops, stopMovement = stops, endAfter = EndAfterType.Time, endAfterDuration = new(seconds), endChance = 100, endWithBattle = true,
        bonus = bonus ?? new(),
    };

    /// <summary>When the blades part, nobody is held any longer.</summary>
    private static StatusEffectSetting SwordLock()
    {
        var effect = Timed("Sword lock", 1.8f);
        effect.endCast = [new() { effectID = (int)StatusEffectID.Held, effectCast = EffectCast.Remove }];
        return effect;
    }

    /// <summary>It begins anew each time.</summary>
    private static StatusEffectSetting AsLongAsGiven(string name, float seconds)
    {
        var effect = Timed(name, seconds);
        effect.effectRecast = EffectRecast.Reset;
        return effect;
    }

    /// <summary>He catches his breath afterwards.</summary>
    private static StatusEffectSetting SideStep()
    {
        var effect = Timed("Side step", 1.15f);
        effect.endCast = [new() { effectID = (int)StatusEffectID.Winded, effectCast = EffectCast.Add }];
        return effect;
    }

    /// <param name="chance">Percent of the blows that come.</param>
    internal static BonusSettings Blocks(float chance) => new() { useCustomBonus = true, custom = new() { blockBonus = chance } };

    /// <summary>He stays down, whatever strikes him, and dies there.</summary>
    private static StatusEffectSetting Fallen()
    {
        var effect = Timed("Fallen", 2, stops: true, bonus: Blocks(-400));
        (effect.ownAnimsBattle, effect.animationBattleID, effect.endOnDeath) = (true, (int)AnimationID.Fallen, false);
        return effect;
    }

    /// <summary>A fighter who strikes can't parry, not even a cut that a master foresees. What strikes him doesn't stop him.</summary>
    private static StatusEffectSetting Committed()
    {
        var effect = Timed("Committed", 2, bonus: Blocks(-400));
        (effect.ownAnimsBattle, effect.animationBattleID) = (true, (int)AnimationID.Committed);
        return effect;
    }
}
