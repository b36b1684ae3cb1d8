namespace TarvFramework;

public class CraftingType : BaseTreeType
{
    public bool isSubType;

    /// <summary>
    /// The index of this type's parent type; used only if <see cref="isSubType"/> is true. If it is
    /// the type's own index, the type has no parent.
    /// </summary>
    [TarvEditorInfo(TarvDataType.CraftingType)] public int parentTypeID;

    public CraftingType() { }

    public CraftingType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.CraftingTypes.data;

    protected override string IconWord => "craftingtype";
}

public class CraftingTypesSettings(TarvProjectAsset project) : LanguageListSettings<CraftingType>(project, [new("Default Type")])
{
    public override string FILENAME => "craftingTypes";
    public override TarvDataType DataType => TarvDataType.CraftingType;
}
