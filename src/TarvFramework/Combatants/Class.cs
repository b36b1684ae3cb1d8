namespace TarvFramework;

public delegate void ClassChanged(Combatant combatant, int id);

/// <summary>
/// A combatant's profession, such as knight or mage. It decides which equipment the combatant can use, and
/// can bring abilities, bonuses and levels of its own.
/// </summary>
public class Class : CombatantTraits
{
    /// <summary>Whether combatants can use <see cref="classAbility"/> for as long as they have the class.</summary>
    public bool useClassAbility;
    public AbilitySetting? classAbility;

    /// <summary>
    /// The equipment parts, weapons and armour that combatants of this class can use, unless their definition has its own list.
    /// </summary>
    [OldInlineIf("equipPart")] public AvailableEquipment equipment = new();

    /// <summary>Whether the class has levels of its own, with their own experience.</summary>
    public bool useClassLevel;

    /// <summary>How status values grow with the levels of the class; used only if <see cref="useClassLevel"/> is true.</summary>
    [TarvEditorInfo(TarvDataType.StatusDevelopment)] public int statusDevelopmentID;

    /// <summary>Whether the class has its own bonuses for a new class level, instead of those in the battle settings.</summary>
    public bool ownLvlUp;
    public LevelUpBonus? lvlUp;

    public Class() { }

    public Class(string name) : base(name) { }

    protected override string IconWord => "class";

    /// <summary>Returns the description, in which "%bonus" is replaced with the bonuses of the class.</summary>
    public override string GetDescription() => StatusPreviewInformation.Describe(base.GetDescription(), bonus);

    /// <summary>Returns how the levels of the class raise status values, or null if the class has no levels of its own.</summary>
    public StatusDevelopment? GetStatusDevelopment() => useClassLevel ? Tarv.StatusDevelopments.Get(statusDevelopmentID) : null;
}

/// <summary>A change of a combatant's class.</summary>
public class ClassChange : BaseData
{
    [TarvEditorInfo(TarvDataType.Class)] public int classID;

    /// <summary>
    /// Whether the combatant forgets all abilities and ability trees that the old class teaches up to the combatant's current levels, even
    /// if they were also learned in another way, for example from an item. Only what the combatant's own definition teaches stays.
    /// </summary>
    public bool forget;

    /// <summary>Whether the combatant learns all abilities that the new class teaches up to the combatant's current levels.</summary>
    public bool learn;

    /// <summary>
    /// Whether the combatant always begins the new class at the start class level. Otherwise a combatant who
    /// had this class before keeps the level reached then.
    /// </summary>
    public bool reset;

    /// <summary>
    /// Whether the status values lose what the levels of the old class have added to them. Use this together with <see cref="add"/>: a
    /// combatant who returns to a class without its bonuses loses them a second time when leaving it again.
    /// </summary>
    public bool rem;

    /// <summary>
    /// Whether the combatant gets the status bonuses of the new class, for all levels that the combatant has already reached in that class.
    /// Use this together with <see cref="rem"/>: a combatant who returns to a class and still has its bonuses gets them a second time.
    /// </summary>
    public bool add;

    /// <summary>
    /// Whether the attack attributes get the start values of the new class instead of those of the old
    /// one. Other changes of these attributes remain.
    /// </summary>
    public bool resetAtkAttrStart;

    /// <summary>
    /// Whether the defence attributes get the start values of the new class instead of those of the old
    /// one. Other changes of these attributes remain.
    /// </summary>
    public bool resetDefAttrStart;

    public override string GetInfoText() => Tarv.Classes.GetName(classID);

    public void Change(Combatant? combatant) => combatant?.ChangeClass(classID, forget, learn, reset, rem, add, resetAtkAttrStart, resetDefAttrStart);
}

public class ClassesSettings(TarvProjectAsset project) : LanguageListSettings<Class>(project, [new("Default Class")])
{
    public override string FILENAME => "classes";
    public override TarvDataType DataType => TarvDataType.Class;

    /// <summary>Returns the description of the class with this index. In its text, "%bonus" is replaced with the bonuses of the class.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);
}
