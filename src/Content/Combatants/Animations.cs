using TarvFramework;

namespace Content;

/// <summary>What the fighters' animators show for each type. How fast a fighter walks they take from his speed.</summary>
internal sealed class Animations : SectionContent<AnimationsSettings>
{
    protected override void Fill(AnimationsSettings section) => section.data = ById<AnimationID, AnimationSetting>(new()
    {
        [AnimationID.Swordsman] = Fighter("Swordsman"),
        [AnimationID.Opponent] = Fighter("Opponent"),
        [AnimationID.Duel] = new("Duel") { corvane = [Stand(onGuard: true)] },
    });

    private static AnimationSetting Fighter(string name) => new(name)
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
            Show(AnimationTypeID.Attack, "Attack", 0.7f),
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
