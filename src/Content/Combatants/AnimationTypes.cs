/*
 * Registers the kinds of animation that fighters' animations and battle steps refer to by number.
 */
using TarvFramework;

namespace Content;

internal sealed class AnimationTypes : SectionContent<AnimationTypesSettings>
{
    protected override void Fill(AnimationTypesSettings section)
    {
        // The entries carry no ID, so their order must match AnimationTypeID, which is cast to
        // int.
        section.data =
        [
            new("Idle"), new("Walk"), new("Run"), new("Sprint"), new("Jump"), new("Fall"), new("Land"), new("Damage"), new("Evade"),
            new("Death"), new("Revive"), new("Sword lock"), new("Victory"), new("Attack"), new("Critical damage"),
        ];
        section.victoryID = (int)AnimationTypeID.Victory;
    }
}
