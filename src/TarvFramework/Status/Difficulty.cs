using System;

namespace TarvFramework;

public class Difficulty : BaseContentData
{
    /// <summary>
    /// How fast game time passes: 1 is normal, 2 is twice as fast. Movements, battles and animations have their own factors.
    /// </summary>
    public float timeFactor = 1;

    /// <summary>The speed of all movements: 1 is normal, 2 is twice as fast.</summary>
    public float movementFactor = 1;

    /// <summary>The speed of battles and of everything that is timed in them, such as status effects; 2 is twice as fast.</summary>
    public float battleFactor = 1;

    /// <summary>The speed of animations: 1 is normal, 2 is twice as fast.</summary>
    public float animationFactor = 1;
    [TarvEditorArray(TarvDataType.Faction, nameof(DifficultyFaction.factionID))] public DifficultyFaction[] faction = [];

    public Difficulty() { }

    public Difficulty(string name) : base(name) { }

    protected override string IconWord => "difficulty";

    public DifficultyFaction? GetMultipliers(int factionID) => Array.Find(faction, entry => entry.factionID == factionID);
}

/// <summary>Makes the members of a faction stronger or weaker.</summary>
public class DifficultyFaction : BaseData
{
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    /// <summary>
    /// The factor for each status value of the faction's combatants, and for the experience that they give; 1 is normal. Has no effect on
    /// consumable values such as health: change the factor of their maximum instead.
    /// </summary>
    [TarvEditorArray(TarvDataType.StatusValue, defaultAddValue = 1f)] public float[] statusMultiplier = PerEntry.Of(TarvDataType.StatusValue, 1f);

    [TarvEditorArray(TarvDataType.AttackAttributes, defaultAddValue = 1f)] public float[] atkAttrMultiplier = PerEntry.Of(TarvDataType.AttackAttributes, 1f);
    [TarvEditorArray(TarvDataType.DefenceAttributes, defaultAddValue = 1f)] public float[] defAttrMultiplier = PerEntry.Of(TarvDataType.DefenceAttributes, 1f);
}

public class DifficultiesSettings(TarvProjectAsset project) : LanguageListSettings<Difficulty>(project, [new("Default")])
{
    public override string FILENAME => "difficulties";
    public override TarvDataType DataType => TarvDataType.Difficulty;

    /// <summary>Called by editors when the type of a status value has changed. If the value is consumable now, its factors are reset to 1.</summary>
    public void SetStatusValueType(int index, StatusValueType type)
    {
        if (type != StatusValueType.Consumable)
            return;
        foreach (var difficulty in data)
            foreach (var faction in difficulty.faction)
                faction.statusMultiplier[index] = 1;
    }

    public float GetTimeFactor() => Current?.timeFactor ?? 1;

    public float GetMovementFactor() => Current?.movementFactor ?? 1;

    public float GetBattleFactor() => Current?.battleFactor ?? 1;

    public float GetAnimationFactor() => Current?.animationFactor ?? 1;

    private Difficulty? Current => DefinitionList.Has(data, Tarv.Game.Difficulty) ? data[Tarv.Game.Difficulty] : null;

    /// <summary>Returns a choice for each difficulty, and one to cancel.</summary>
    public ChoiceContent[] GetDifficultyChoice(ContentLayout layout) =>
        [.. Array.ConvertAll(data, entry => layout.GetChoiceContent(entry) ?? new()), Tarv.MenuSettings.defaultButtons.cancelButton.GetChoiceContent()];
}
