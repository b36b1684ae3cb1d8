namespace TarvFramework.Menu.Parts;

public class AbilityTreeMenuPart : BaseMenuPart
{
    public bool addLearned = true;
    public bool addLevelUp = true;
    public bool addLearnable = true;
    public bool addNotLearnable = true;
    public bool useAdvancedLayout;
    public ContentLayout? learnableContentLayout;
    public ContentLayout? notLearnableContentLayout;
    public ContentLayout? learnedContentLayout;
    public ContentLayout? levelUpContentLayout;
    public bool showLearnQuestion;
    public ContentQuestionChoice? learnQuestion;
    public bool showLevelUpQuestion;
    public ContentQuestionChoice? levelUpQuestion;
}
