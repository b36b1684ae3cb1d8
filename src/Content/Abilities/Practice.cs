using TarvFramework;

namespace Content;

/// <summary>The arts that the player can learn during the game. He pays for them with the experience from his fights.</summary>
internal sealed class School : SectionContent<AbilityTreesSettings>
{
    protected override void Fill(AbilityTreesSettings section) => section.data =
    [
        new()
        {
            languageInfo = Words.Named(("修行", ""), ("Practice", ""), ("修行", "")),
            ability = [Leaf(AbilityID.SwallowsTurn, 20), Leaf(AbilityID.DeepBreath, 30), Leaf(AbilityID.StillHeart, 50)],
        },
    ];

    private static AbilityLeaf Leaf(AbilityID ability, int experience) => new()
    {
        abilityID = (int)ability,
        learnCost = [new() { type = LearnCostType.Experience, statusID = (int)StatusValueID.Experience, costValue = new(experience) }],
    };
}
