namespace TarvFramework;

/// <summary>When something becomes known; with none only a scan or an event makes it so.</summary>
public enum BestiaryLearnType { None = 0, Encounter = 1, Attack = 2, AttackedBy = 3, Death = 4 }

/// <summary>Whether there is a bestiary, when its knowledge grows, and what stands where something is unknown.</summary>
public class BestiarySettings : BaseData
{
    /// <summary>Off: nothing is noted, learnt or taken out of it.</summary>
    public bool useBestiary;

    /// <summary>Each class, level and class level of a combatant has an entry of its own.</summary>
    public bool separation;

    /// <summary>The player's own battle AI knows no more than the bestiary.</summary>
    public bool useInBattleAI;

    /// <summary>All at once, as equipment and <see cref="defenceAttributeIDs"/>.</summary>
    public BestiaryLearnType statusValues = BestiaryLearnType.Encounter;

    /// <summary>Unknown values show no bar, which would tell how much is left.</summary>
    public bool noStatusValueBars;

    /// <summary>Stands for values that the player doesn't know yet, as the texts below.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] statusValueText = PerLanguage.Text("???");
    public BestiaryLearnType equipment = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] equipmentText = PerLanguage.Text("???");

    /// <summary>With <see cref="BestiaryLearnType.Attack"/> one by one, as the player uses them.</summary>
    public BestiaryLearnType attackAttributes = BestiaryLearnType.Attack;

    [TarvEditorArray(TarvDataType.Language)] public string[] attackAttributeText = PerLanguage.Text("???");

    /// <summary>With <see cref="BestiaryLearnType.AttackedBy"/> one by one, as the enemy uses them.</summary>
    public BestiaryLearnType defenceAttributes = BestiaryLearnType.AttackedBy;

    /// <summary>Which attributes protect it; <see cref="defenceAttributes"/> are how well they do.</summary>
    public BestiaryLearnType defenceAttributeIDs = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeText = PerLanguage.Text("???");
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeIDText = PerLanguage.Text("???");
}
