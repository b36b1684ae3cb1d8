namespace TarvFramework;

/// <summary>When something becomes known; with none only a scan or an event makes it so.</summary>
public enum BestiaryLearnType { None = 0, Encounter = 1, Attack = 2, AttackedBy = 3, Death = 4 }

/// <summary>Whether there is a bestiary, when its knowledge grows, and what stands where something is unknown.</summary>
public class BestiarySettings : BaseData
{
    /// <summary>The game has a bestiary, which notes what the player learns about enemies.</summary>
    public bool useBestiary;

    /// <summary>A combatant has an entry for each of his classes and levels; otherwise one for all.</summary>
    public bool separation;

    /// <summary>AIs on the player's side know no more about enemies than the bestiary.</summary>
    public bool useInBattleAI;

    /// <summary>How the player learns an enemy's status values: by meeting him, attacking him, and so on. He learns all of them at once.</summary>
    public BestiaryLearnType statusValues = BestiaryLearnType.Encounter;

    /// <summary>Values that the player doesn't know have no bar, which would tell how much is left.</summary>
    public bool noStatusValueBars;

    /// <summary>What stands for status values that the player doesn't know, in each language. The texts below are for other things.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] statusValueText = PerLanguage.Text("???");
    public BestiaryLearnType equipment = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] equipmentText = PerLanguage.Text("???");

    /// <summary>
    /// How the player learns an enemy's attack attributes. With <see cref="BestiaryLearnType.Attack"/> he learns each as he
    /// uses it.
    /// </summary>
    public BestiaryLearnType attackAttributes = BestiaryLearnType.Attack;

    [TarvEditorArray(TarvDataType.Language)] public string[] attackAttributeText = PerLanguage.Text("???");

    /// <summary>
    /// How the player learns an enemy's defence attributes. With <see cref="BestiaryLearnType.AttackedBy"/> he learns each as
    /// the enemy uses it.
    /// </summary>
    public BestiaryLearnType defenceAttributes = BestiaryLearnType.AttackedBy;

    /// <summary>How the player learns of which kind an enemy is, as fire.</summary>
    public BestiaryLearnType defenceAttributeIDs = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeText = PerLanguage.Text("???");
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeIDText = PerLanguage.Text("???");
}
