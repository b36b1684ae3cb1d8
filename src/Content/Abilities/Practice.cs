using TarvFramework;

namespace Content;

/// <summary>What his master would still teach him: he pays with what he has learned in fights.</summary>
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
