/*
 * Holds the options of steps that find, compare or sort targets by status values and attributes.
 * They derive directly from BaseAIStep rather than from the check step class, so next is the one
 * exit that they inherit.
 */
namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Get Status Value")]
public class GetStatusValueStep : BaseAIStep
{
    public bool forceKnowledge;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public bool getHighest;
    public bool allMatching;
}

[TarvEditorHelp("Get Attack Attribute")]
public class GetAttackAttributeStep : BaseAIStep
{
    public bool forceKnowledge;
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;
    public int subID;
    public bool getHighest;
    public bool allMatching;
}

[TarvEditorHelp("Get Defence Attribute")]
public class GetDefenceAttributeStep : BaseAIStep
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;
}

[TarvEditorHelp("Compare Status Value")]
public class CompareStatusValueStep : BaseAIStep
{
    public bool forceKnowledge;
    public bool useFailedNext;
    /// <summary>
    /// Declared here because BaseAIStep has no failure link; useFailedNext goes with it.
    /// </summary>
    public int nextFail = -1;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public ValueCheck check;
    public ValueSetter checkIn = ValueSetter.Value;
    public bool usePercentValue;
    /// <summary>
    /// Null by default, so it has to be created before a percentage can be read from it.
    /// </summary>
    public AIFloat? percentValue;
    public bool checkOther;
    /// <summary>
    /// The default of 0 is a valid index too, so it can't show that no status value was chosen;
    /// checkOther is the separate switch.
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int targetStatusID;
}

[TarvEditorHelp("Status Value Sort Targets")]
public class StatusValueSortTargetsStep : BaseAIStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public StatusValueGetValue usedValue;
    public bool inverseOrder;
}
