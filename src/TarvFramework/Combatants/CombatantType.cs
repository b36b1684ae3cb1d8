namespace TarvFramework;

public class CombatantType : BaseTreeType
{
    /// <summary>
    /// Whether this type is a subtype of <see cref="parentTypeID"/>. Menus can list the combatants of both types together.
    /// </summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.CombatantType)] public int parentTypeID;

    public CombatantType() { }

    public CombatantType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.CombatantTypes.data;

    protected override string IconWord => "combatanttype";
}

public class CombatantTypesSettings(TarvProjectAsset project) : LanguageListSettings<CombatantType>(project, [new("Default Type")])
{
    public override string FILENAME => "combatantTypes";
    public override TarvDataType DataType => TarvDataType.CombatantType;
}
