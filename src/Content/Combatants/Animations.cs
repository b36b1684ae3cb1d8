using TarvFramework;

namespace Content;

/// <summary>What the fighters' animators show for each type. How fast a fighter walks they take from his speed.</summary>
internal sealed class Animations : SectionContent<AnimationsSettings>
{
    protected override void Fill(AnimationsSettings section) => section.data = ById<AnimationID, AnimationSetting>(new()
    {
        // He is free for the next cut before his blade has come back.
        [AnimationID.Swordsman] = Fighter("Swordsman", "Attack", 0.45f),
        [AnimationID.Opponent] = Fighter("Opponent", "DaiGiri", 1.3f),
        [AnimationID.Spearman] = Fighter("Spearman", "Cut1", 1.6f),
        [AnimationID.Giant] = Fighter("Giant", "Cut1", 1.6f),
        [AnimationID.Twinblade] = Fighter("Twinblade", "Cut1", 1.4f),
        [AnimationID.Duel] = new("Duel") { corvane = [Stand(onGuard: true)] },
    });

    /// <param name="cut">An opponent's must be seen coming.</param>
    private static AnimationSetting Fighter(string name, string cut, float seconds) => new(name)
    {
        mSetAutoHorizontal = true,
        mAutoHoriziontal = "Forward",
        corvane =
        [
            Stand(onGuard: false),
            Show(AnimationTypeID.Damage, "Damage", 0.68f),
            Show(AnimationTypeID.CriticalDamage, "Damage", 0.68f),
            Show(AnimationTypeID.Evade, "SideStepBack", 0.5f),
            Show(AnimationTypeID.Death, "Death", 1.8f),
            Show(AnimationTypeID.Revive, "GetUp", 1.67f),
            Show(AnimationTypeID.SwordLock, "Tsubaseri", 1.3f),
            Show(AnimationTypeID.Victory, "Victory", 2.6f),
            Show(AnimationTypeID.Attack, cut, seconds),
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
        duration = seconds,
    };
}
