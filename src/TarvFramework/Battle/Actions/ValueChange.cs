using System;

namespace TarvFramework;

public class ValueChange : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public bool ignoreBarrier;
    public bool ignoreStatusChangeModifier;
    public bool showNotification = true;
    public bool showConsole = true;
    public SimpleOperator simpleOperator;
    public ValueOrigin valueOrigin;
    public int value;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int valID;
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;
    public float initialValue;
    public bool formulaMinMaxDisplay;
    [TarvEditorInfo(TarvDataType.Formula)] public int minFormulaID;
    public float minInitialValue;
    [TarvEditorInfo(TarvDataType.Formula)] public int maxFormulaID;
    public float maxInitialValue;
    public int randomMin;
    public int randomMax;
    public float efficiency = 1;
    public bool cancelCasts;
    public bool blockable;
    public bool ignoreDefend;
    public bool useAbsorbEffect;
    public bool absorb;
    public bool absorbPositive;
    public float absorbePercent;
    public bool useAttributeChanges;
    public StatusValueAttributeChange? attributeChanges;
    public RequirementTargetType requirementType;
    public SimpleCombatantRequirement? requirement;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: useEffectAttributes
    }

    public Add IsAdd => throw new NotImplementedException();

    public Add IsSub => throw new NotImplementedException();

    public Add IsSet => throw new NotImplementedException();

    public bool HasRandomDisplay() => throw new NotImplementedException();
}

public enum ValueOrigin { Value = 0, Status = 1, Formula = 2, Random = 3 }
