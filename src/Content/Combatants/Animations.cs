using TarvFramework;

namespace Content;

/// <summary>Defines which animations fighters play, for example when they are hit or win.</summary>
internal sealed class Animations : SectionContent<AnimationsSettings>
{
    protected override void Fill(AnimationsSettings section) => section.data = ById<AnimationID, AnimationSetting>(new()
    {
        // The length given here is shorter than the clip, so that the player can begin his next cut while his blade is still coming back.
        [AnimationID.Swordsman] = Fighter("Swordsman", "Tsubaseri", Show(AnimationTypeID.Attack, "Attack", 0.45f)),
        // Plays only the part in which the opponent raises his weapon. After that, the animator continues with the blow by itself.
        [AnimationID.Opponent] = Fighter("Opponent", "TsubaseriOther", Show(AnimationTypeID.Attack, "Raise", 1.2f)),
        [AnimationID.Duel] = new("Duel") { corvane = [Stand(onGuard: true)] },
        [AnimationID.Committed] = new("Committed") { corvane = [Flinch()] },
        [AnimationID.Fallen] = new("Fallen") { corvane = [Flinch(), LiesDead()] },
    });

    /// <param name="locked">The animator state for a sword lock. One fighter pushes while the other
    /// gives way, so their states differ.</param>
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

    /// <summary>
    /// Returns a fighter's stance: at ease, or with his blade raised towards his opponent. Each stance includes its way of walking.
    /// </summary>
    private static CorvaneAnimation Stand(bool onGuard) => new()
    {
        typeID = (int)AnimationTypeID.Idle,
        playParameter = [new() { name = "OnTargeted", bVal = onGuard }],
    };

    /// <param name="seconds">The length of the animation, in seconds. Events that wait for the animation continue after this time.</param>
    private static CorvaneAnimation Show(AnimationTypeID type, string state, float seconds) => new()
    {
        typeID = (int)type,
        name = state,
        playMode = CorvanePlayMode.CrossFade,
        // 1 % of the current animation's length. A blow often begins during a stance, which lasts several seconds. With a larger
        // share, the blade would hit before the transition is over.
        transitionDuration = 0.01f,
        duration = seconds,
    };

    /// <summary>
    /// Returns an animation for a fighter who is hit. It begins without a transition, since the fighter freezes for a
    /// moment at the hit and must already be in the new pose.
    /// </summary>
    private static CorvaneAnimation Struck(AnimationTypeID type, string state, float seconds)
    {
        var struck = Show(type, state, seconds);
        struck.playMode = CorvanePlayMode.Play;
        return struck;
    }

    /// <summary>
    /// Returns the winner's animation. Its transition is longer than usual, since he may still be in the middle of a blow.
    /// </summary>
    private static CorvaneAnimation Wins()
    {
        var wins = Show(AnimationTypeID.Victory, "Victory", 2.6f);
        wins.transitionDuration = 0.12f;
        return wins;
    }

    /// <summary>Returns the animation of a fighter whose sword is locked with his opponent's. It lasts until the sword lock ends.</summary>
    private static CorvaneAnimation Lock(string state)
    {
        var shown = Show(AnimationTypeID.SwordLock, state, 1.3f);
        (shown.playParameter, shown.stopParameter) = ([new() { name = "Locked", bVal = true }], [new() { name = "Locked" }]);
        return shown;
    }

    /// <summary>
    /// Returns the death animation of a fighter who is already on the ground after a throw. He
    /// dies as he lies there, without turning round.
    /// </summary>
    private static CorvaneAnimation LiesDead()
    {
        var dead = Show(AnimationTypeID.Death, "Felled", 1.8f);
        dead.transitionDuration = 0.08f;
        return dead;
    }

    /// <summary>
    /// Returns the animation for a fighter who is hit during his own blow or while he lies on the ground. It is only a
    /// slight jolt, so that his other animation continues.
    /// </summary>
    private static CorvaneAnimation Flinch()
    {
        var flinch = Show(AnimationTypeID.Damage, "Flinch", 0.68f);
        (flinch.layer, flinch.setLayerWeight, flinch.layerWeight) = (3, true, 0.15f);
        return flinch;
    }
}
