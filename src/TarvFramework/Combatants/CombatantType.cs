using System;
using System.Collections.Generic;

namespace TarvFramework;

public class CombatantType : BaseContentData
{
    /// <summary>Stands below another type.</summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.CombatantType)] public int parentTypeID;

    public CombatantType() { }

    public CombatantType(string name) : base(name) { }

    /// <summary>−1 for none.</summary>
    public int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    /// <summary>The uppermost type above it; itself when it has no parent.</summary>
    public int RootType => throw new NotImplementedException();

    protected override string IconWord => "combatanttype";

    public bool HasSubTypes() => throw new NotImplementedException();

    public bool IsSubTypeOf(int parentID) => throw new NotImplementedException();

    public int GetParentTypeAfter(int parentID) => throw new NotImplementedException();

    public void AddTypeToList(int parentID, List<int> list) => throw new NotImplementedException();

    /// <summary>From the uppermost type down to this one.</summary>
    public List<int> GetTypePath() => throw new NotImplementedException();
}

public class CombatantTypesSettings(TarvProjectAsset project) : LanguageListSettings<CombatantType>(project)
{
    public CombatantType[] data = [new("Default Type")];

    public override string FILENAME => "combatantTypes";
    public override TarvDataType DataType => TarvDataType.CombatantType;
    protected override ref CombatantType[] Entries => ref data;

    protected override CombatantType NewEntry() => new("New");
}
