namespace TarvFramework;

/// <summary>
/// When the player learns something about an enemy: on meeting it, attacking it, being attacked by it, or killing it. For
/// <see cref="None"/>, only a scan or an event reveals it.
/// </summary>
public enum BestiaryLearnType { None = 0, Encounter = 1, Attack = 2, AttackedBy = 3, Death = 4 }

/// <summary>
/// Settings for the bestiary: when the player learns something about enemies, and which texts stand for what is still unknown.
/// </summary>
public class BestiarySettings : BaseData
{
    /// <summary>Whether the game has a bestiary, which records what the player learns about enemies.</summary>
    public bool useBestiary;

    /// <summary>Whether a combatant has a separate entry for each class and level, instead of a single entry.</summary>
    public bool separation;

    /// <summary>Whether AIs on the player's side can use only what the bestiary already contains about an enemy.</summary>
    public bool useInBattleAI;

    /// <summary>When the player learns all of an enemy's status values: on meeting the enemy, attacking it, and so on.</summary>
    public BestiaryLearnType statusValues = BestiaryLearnType.Encounter;

    /// <summary>Whether to hide the bars of unknown status values, since a bar would show how much is left.</summary>
    public bool noStatusValueBars;

    /// <summary>The text that replaces unknown status values, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] statusValueText = PerLanguage.Text("???");
    public BestiaryLearnType equipment = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] equipmentText = PerLanguage.Text("???");

    /// <summary>
    /// When the player learns how strongly attacks with each sub-attribute, such as "Fire", affect an enemy. For
    /// <see cref="BestiaryLearnType.Attack"/>, the player's side has to attack the enemy with that sub-attribute.
    /// </summary>
    public BestiaryLearnType attackAttributes = BestiaryLearnType.Attack;

    [TarvEditorArray(TarvDataType.Language)] public string[] attackAttributeText = PerLanguage.Text("???");

    /// <summary>
    /// When the player learns how strongly an enemy's attacks affect targets with each sub-attribute, such as "Fire". These values are
    /// called defence attributes because they depend on the sub-attribute with which the target defends.
    /// </summary>
    public BestiaryLearnType defenceAttributes = BestiaryLearnType.AttackedBy;

    /// <summary>
    /// When the player learns which sub-attribute an enemy has for each defence attribute, such as "Fire" for "Element". Some combatants do
    /// more or less damage to targets with a certain sub-attribute.
    /// </summary>
    public BestiaryLearnType defenceAttributeIDs = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeText = PerLanguage.Text("???");
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeIDText = PerLanguage.Text("???");
}
