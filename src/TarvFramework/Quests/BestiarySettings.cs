namespace TarvFramework;

/// <summary>When something becomes known; with none only a scan or an event makes it so.</summary>
public enum BestiaryLearnType { None = 0, Encounter = 1, Attack = 2, AttackedBy = 3, Death = 4 }

/// <summary>Whether there is a bestiary, when its knowledge grows, and what stands where something is unknown.</summary>
public class BestiarySettings : BaseData
{
    public bool useBestiary;

    /// <summary>Each class, level and class level of a combatant has an entry of its own.</summary>
    public bool separation;

    /// <summary>The player's own battle AI knows no more than the bestiary.</summary>
    public bool useInBattleAI;

    public BestiaryLearnType statusValues = BestiaryLearnType.Encounter;
    public bool noStatusValueBars;
    [TarvEditorArray(TarvDataType.Language)] public string[] statusValueText = PerLanguage.Text("???");
    public BestiaryLearnType equipment = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] equipmentText = PerLanguage.Text("???");

    /// <summary>With <see cref="BestiaryLearnType.Attack"/> one by one, as the player uses them.</summary>
    public BestiaryLearnType attackAttributes = BestiaryLearnType.Attack;

    [TarvEditorArray(TarvDataType.Language)] public string[] attackAttributeText = PerLanguage.Text("???");

    /// <summary>With <see cref="BestiaryLearnType.AttackedBy"/> one by one, as the enemy uses them.</summary>
    public BestiaryLearnType defenceAttributes = BestiaryLearnType.AttackedBy;

    public BestiaryLearnType defenceAttributeIDs = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeText = PerLanguage.Text("???");
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeIDText = PerLanguage.Text("???");
}
