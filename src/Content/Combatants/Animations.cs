using TarvFramework;

namespace Content;

/// <summary>What the fighters' animators show for each type. How fast a fighter walks they take from his speed.</summary>
internal sealed class Animations : SectionContent<AnimationsSettings>
{
    protected override void Fill(AnimationsSettings section) => section.data = ById<AnimationID, AnimationSetting>(new()
    {
        // He is free for the next cut before his blade has come back.
        [AnimationID.Swordsman] = Fighter("Swordsman", "Tsubaseri", Show(AnimationTypeID.Attack, "Attack", 0.45f)),
        // The blow follows its raise by itself.
        [AnimationID.Opponent] = Fighter("Opponent", "TsubaseriOther", Show(AnimationTypeID.Attack, "Raise", 1.2f)),
        [AnimationID.Duel] = new("Duel") { corvane = [Stand(onGuard: true)] },
        [AnimationID.Committed] = new("Committed") { corvane = [Flinch()] },
        [AnimationID.Fallen] = new("Fallen") { corvane = [Flinch(), LiesDead()] },
    });

    /// <param name="locked">One pushes while the other gives way.</param>
    private static AnimationSetting Fighter(string name, string locked, CorvaneAnimation attack) => new(name)
    {
        mSetAutoHorizontal = true,
        mAutoHoriziontal = "Forward",
        corvane =
        [
            Stand(onGuard: false),
            Struck(AnimationTypeID.Damage, "Damage", 0.68f),
            Struck(AnimationTypeID.CriticalDamage, "Damage", 0.68f),
            Show(AnimationTypeID.Evade, "SideStepBack", 0.5f),
            Struck(AnimationTypeID.Death, "Death", 1.6f),
            Show(AnimationTypeID.Revive, "GetUp", 1.67f),
            Lock(locked),
            Wins(),
            attack,
        ],
    };

    /// <summary>At ease, or with the blade between himself and the other. Both also walk.</summary>
    private static CorvaneAnimation Stand(bool onGuard) => new()
    {
        typeID = (int)AnimationTypeID.Idle,
        playParameter = [new() { name = "OnTargeted", bVal = onGuard }],
    };

    /// <param name="seconds">For events that wait for it.</param>
    private static CorvaneAnimation Show(AnimationTypeID type, string state, float seconds) => new()
    {
        typeID = (int)type,
        name = state,
        playMode = CorvanePlayMode.CrossFade,
        // Of a stance that lasts seconds, while a blade meets within a tenth of one.
        transitionDuration = 0.01f,
        duration = seconds,
    };

    /// <summary>Bent at once: the blow holds him as he is now. Whoever dies sinks from there, as his animator eases.</summary>
    private static CorvaneAnimation Struck(AnimationTypeID type, string state, float seconds)
    {
        var struck = Show(type, state, seconds);
        struck.playMode = CorvanePlayMode.Play;
        return struck;
    }

    /// <summary>He has time now, and may come out of a wide stance or a blow.</summary>
    private static CorvaneAnimation Wins()
    {
        var wins = Show(AnimationTypeID.Victory, "Victory", 2.6f);
        wins.transitionDuration = 0.12f;
        return wins;
    }

    /// <summary>Until it is stopped.</summary>
    private static CorvaneAnimation Lock(string state)
    {
        var shown = Show(AnimationTypeID.SwordLock, state, 1.3f);
        (shown.playParameter, shown.stopParameter) = ([new() { name = "Locked", bVal = true }], [new() { name = "Locked" }]);
        return shown;
    }

    /// <summary>As he lies after the throw, and in the same direction.</summary>
    private static CorvaneAnimation LiesDead()
    {
        var dead = Show(AnimationTypeID.Death, "Felled", 1.8f);
        (dead.setNormalizedTime, dead.normalizedTime, dead.transitionDuration) = (true, 0.42f, 0.08f);
        return dead;
    }

    /// <summary>Only the upper body gives way, and so little that his blow finds its way.</summary>
    private static CorvaneAnimation Flinch()
    {
        var flinch = Show(AnimationTypeID.Damage, "Flinch", 0.68f);
        (flinch.layer, flinch.setLayerWeight, flinch.layerWeight) = (3, true, 0.15f);
        return flinch;
    }
}
