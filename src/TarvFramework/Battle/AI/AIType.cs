namespace TarvFramework;

/// <summary>A category of AI behaviours and rulesets, by which menus group them.</summary>
public class AIType : BaseTreeType
{
    /// <summary>
    /// Whether this is a subtype of <see cref="parentTypeID"/>. Menus can list the AI behaviours or rulesets of both types together.
    /// </summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.AIType)] public int parentTypeID;

    public AIType() { }

    public AIType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.AITypes.data;

    protected override string IconWord => "aitype";
}

public class AITypesSettings(TarvProjectAsset project) : LanguageListSettings<AIType>(project, [new("Default Type")])
{
    public override string FILENAME => "aiTypes";
    public override TarvDataType DataType => TarvDataType.AIType;
}
