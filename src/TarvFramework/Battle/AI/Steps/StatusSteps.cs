namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Get Status Value")]
public class GetStatusValueStep : BaseAIStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>Count only what the bestiary knows.</summary>
    public bool forceKnowledge;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>Else the lowest.</summary>
    public bool getHighest;

    /// <summary>All with that value instead of the first.</summary>
    public bool allMatching;
}

[TarvEditorHelp("Get Attack Attribute")]
public class GetAttackAttributeStep : BaseAIStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>Count only what the bestiary knows.</summary>
    public bool forceKnowledge;
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(attributeID))] public int subID;

    /// <summary>Else the lowest.</summary>
    public bool getHighest;

    /// <summary>All with that value instead of the first.</summary>
    public bool allMatching;
}

[TarvEditorHelp("Get Defence Attribute")]
public class GetDefenceAttributeStep : BaseAIStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>Count only what the bestiary knows.</summary>
    public bool forceKnowledge;
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(attributeID))] public int subID;

    /// <summary>Else the lowest.</summary>
    public bool getHighest;

    /// <summary>All with that value instead of the first.</summary>
    public bool allMatching;
}

[TarvEditorHelp("Compare Status Value")]
public class CompareStatusValueStep : BaseAIStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>Count only what the bestiary knows.</summary>
    public bool forceKnowledge;

    /// <summary>Go on at <see cref="nextFail"/> when nobody passes.</summary>
    public bool useFailedNext;
    public int nextFail = -1;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public ValueCheck check;
    public ValueSetter checkIn = ValueSetter.Value;

    /// <summary>Compare with that share of the user's value.</summary>
    public bool usePercentValue;
    public AIFloat? percentValue;

    /// <summary>The target's value is another one than the user's.</summary>
    public bool checkOther;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int targetStatusID;

    public override string GetNextName(int index) => useFailedNext ? index switch { 0 => "Success", 1 => "Failed", _ => "" } : "Next";

    public override int GetNextCount() => useFailedNext ? 2 : 1;

    public override int GetNext(int index) => index switch { 0 => next, 1 => nextFail, _ => -1 };

    public override void SetNext(int index, int next)
    {
        if (index == 0)
            this.next = next;
        else if (index == 1)
            nextFail = next;
    }
}

[TarvEditorHelp("Status Value Sort Targets")]
public class StatusValueSortTargetsStep : BaseAIStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public StatusValueGetValue usedValue;
    public bool inverseOrder;
}
