using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Groups behaviours and rulesets in menus.</summary>
public class AIType : BaseContentData
{
    /// <summary>Stands below another type.</summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.AIType)] public int parentTypeID;

    public AIType() { }

    public AIType(string name) : base(name) { }

    /// <summary>−1 for none.</summary>
    public int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    /// <summary>The uppermost type above it; itself when it has no parent.</summary>
    public int RootType => throw new NotImplementedException();

    protected override string IconWord => "aitype";

    public bool HasSubTypes() => throw new NotImplementedException();

    public bool IsSubTypeOf(int parentID) => throw new NotImplementedException();

    public int GetParentTypeAfter(int parentID) => throw new NotImplementedException();

    public void AddTypeToList(int parentID, List<int> list) => throw new NotImplementedException();

    /// <summary>From the uppermost type down to this one.</summary>
    public List<int> GetTypePath() => throw new NotImplementedException();
}

public class AITypesSettings(TarvProjectAsset project) : LanguageListSettings<AIType>(project)
{
    public AIType[] data = [new("Default Type")];

    public override string FILENAME => "aiTypes";
    public override TarvDataType DataType => TarvDataType.AIType;
    protected override ref AIType[] Entries => ref data;

    protected override AIType NewEntry() => new("New");
}
