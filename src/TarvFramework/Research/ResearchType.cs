namespace TarvFramework;

/// <summary>A category of research trees, by which menus group them. A type can have subtypes.</summary>
public class ResearchType : BaseTreeType
{
    public bool isSubType;

    /// <summary>
    /// The index of this type's parent type; used only if <see cref="isSubType"/> is true. If it is
    /// the type's own index, the type has no parent.
    /// </summary>
    [TarvEditorInfo(TarvDataType.ResearchType)] public int parentTypeID;

    public ResearchType() { }

    public ResearchType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.ResearchTypes.data;

    protected override string IconWord => "researchtype";
}

public class ResearchTypesSettings(TarvProjectAsset project) : LanguageListSettings<ResearchType>(project, [new("Default Type")])
{
    public override string FILENAME => "researchTypes";
    public override TarvDataType DataType => TarvDataType.ResearchType;
}
