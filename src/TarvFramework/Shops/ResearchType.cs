/*
 * Defines the categories that research trees are sorted into, and the list of them. A type can sit
 * below another through parentTypeID, which gives the hierarchy that the checkParent arguments of
 * ResearchHandler refer to. Trees point to a type with researchTypeID.
 */
using System;
using Halden;

namespace TarvFramework;

public class ResearchType : BaseLanguageData, IContentSimple
{
    public bool isSubType;
    /// <summary>
    /// Only meaningful together with isSubType: its default, 0, is also the position of the first
    /// type, so the number alone can't say "no parent".
    /// </summary>
    [TarvEditorInfo(TarvDataType.ResearchType)] public int parentTypeID;

    public ResearchType() { }

    public ResearchType(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public bool HasSubTypes() => throw new NotImplementedException();

    public bool IsSubTypeOf(int parentID) => throw new NotImplementedException();
}

public class ResearchTypesSettings(TarvProjectAsset project) : LanguageListSettings<ResearchType>(project)
{
    /// <summary>
    /// The first entry matches the default researchTypeID of 0, so a new tree has a type to refer
    /// to.
    /// </summary>
    public ResearchType[] data = [new("Default Type")];

    public override string FILENAME => "researchTypes";
    public override TarvDataType DataType => TarvDataType.ResearchType;
    protected override ref ResearchType[] Entries => ref data;

    protected override ResearchType NewEntry() => new("New");
}
