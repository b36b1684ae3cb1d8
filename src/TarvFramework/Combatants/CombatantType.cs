using System;
using Halden;

namespace TarvFramework;

public class CombatantType : BaseLanguageData, IContentSimple
{
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.CombatantType)] public int parentTypeID;

    public CombatantType() { }

    public CombatantType(string name) : base(name) { }

    public int ParentType => throw new NotImplementedException();

    public int RootType => throw new NotImplementedException();

    public bool HasSubTypes() => throw new NotImplementedException();

    public bool IsSubTypeOf(int parentID) => throw new NotImplementedException();

    public int GetParentTypeAfter(int parentID) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class CombatantTypesSettings(TarvProjectAsset project) : LanguageListSettings<CombatantType>(project)
{
    public CombatantType[] data = [new("Default Type")];

    public override string FILENAME => "combatantTypes";
    public override TarvDataType DataType => TarvDataType.CombatantType;
    protected override ref CombatantType[] Entries => ref data;

    protected override CombatantType NewEntry() => new("New");
}
