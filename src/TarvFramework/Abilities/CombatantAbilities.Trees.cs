using System.Collections.Generic;

namespace TarvFramework;

public partial class CombatantAbilities
{
    private readonly List<int> abilityTree = [];

    /// <summary>All trees that the combatant has ever learned, to decide which ones are marked as new.</summary>
    private readonly List<int> addedAbilityTrees = [];
    private readonly List<int> newAbilityTrees = [];

    /// <summary>Adds an ability tree. Returns false if the combatant already has it.</summary>
    public bool LearnTree(int treeID, bool showConsole)
    {
        if (abilityTree.Contains(treeID))
            return false;
        abilityTree.Add(treeID);
        MarkNewTree(treeID);
        var tree = Tarv.AbilityTrees.Get(treeID);
        if (showConsole && Tarv.ConsoleSettings.displayLearning)
            OwnOrDefault.Of(tree.ownConsoleLearning, tree.consoleLearning, Tarv.ConsoleSettings.learnAbilityTree).PrintLearnRange(owner, tree);
        TellOfTrees();
        return true;
    }

    private void MarkNewTree(int treeID)
    {
        var isFirst = !addedAbilityTrees.Contains(treeID);
        if (isFirst)
            addedAbilityTrees.Add(treeID);
        if (MarkNewContent.AbilityTree.Marks(isFirst ? MarkNewContentType.FirstAdd : MarkNewContentType.EachAdd))
            newAbilityTrees.Add(treeID);
    }

    private void TellOfTrees()
    {
        FireChanged();
        owner.FireChanged();
    }

    /// <summary>Removes an ability tree. The combatant keeps the abilities that were learned from it.</summary>
    public void ForgetTree(int treeID, bool showConsole)
    {
        if (!abilityTree.Remove(treeID))
            return;
        UnmarkNewTree(treeID);
        var tree = Tarv.AbilityTrees.Get(treeID);
        if (showConsole && Tarv.ConsoleSettings.displayForgetting)
            OwnOrDefault.Of(tree.ownConsoleForgetting, tree.consoleForgetting, Tarv.ConsoleSettings.forgetAbilityTree).PrintForgetRange(owner, tree);
        TellOfTrees();
    }

    public bool HasTrees() => abilityTree.Count > 0;

    /// <param name="checkParent">Whether a subtree of the given tree is enough.</param>
    /// <param name="checkNewContent">Whether only trees that are marked as new count.</param>
    public bool HasTree(bool checkParent, int treeID, bool checkNewContent) => (checkNewContent ? newAbilityTrees : abilityTree).Exists(
        known => known == treeID || checkParent && Tarv.AbilityTrees.Get(known).IsSubTypeOf(treeID));

    /// <summary>
    /// Returns the combatant's ability trees that a menu lists below <paramref name="parentTreeID"/>. −1
    /// stands for the top level, −2 for all levels.
    /// </summary>
    public List<int> GetTrees(int parentTreeID)
    {
        List<int> trees = [];
        foreach (var treeID in abilityTree)
            Tarv.AbilityTrees.Get(treeID).AddTypeToList(parentTreeID, trees);
        return trees;
    }

    public bool UnmarkNewTree(int treeID) => newAbilityTrees.Remove(treeID);
}
