namespace TarvFramework;

/// <summary>A group of quests. Types can have subtypes, which menus show as a tree.</summary>
public class QuestType : BaseTreeType
{
    /// <summary>Whether this is a subtype of <see cref="parentTypeID"/>. Menus can list the quests of both types together.</summary>
    public bool isSubType;

    /// <summary>
    /// The index of this type's parent type; used only if <see cref="isSubType"/> is true. If it is
    /// the type's own index, the type has no parent.
    /// </summary>
    [TarvEditorInfo(TarvDataType.QuestType)] public int parentTypeID;

    public QuestType() { }

    public QuestType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.QuestTypes.data;

    protected override string IconWord => "questtype";
}

public class QuestTypesSettings(TarvProjectAsset project) : LanguageListSettings<QuestType>(project, [new("Default Type")])
{
    public override string FILENAME => "questTypes";
    public override TarvDataType DataType => TarvDataType.QuestType;
}
