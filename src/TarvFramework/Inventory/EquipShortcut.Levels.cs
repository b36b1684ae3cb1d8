namespace TarvFramework;

// A piece of equipment reaches a higher level when it has enough points, from experience or from
// use. The points aren't reset at a new level.
public partial class EquipShortcut
{
    /// <summary>The learning points collected so far for each ability that the equipment offers at its current level.</summary>
    private int[] abilityLearnPoints = [];

    /// <summary>The equipment's level, counted from 1.</summary>
    public int Level { get; private set; } = 1;

    public int LevelPoints
    {
        get;
        private set
        {
            field = value;
            wearer?.MarkHUDUpdate();
        }
    }

    /// <summary>
    /// Returns the settings for the equipment's level. If this level no longer exists, the equipment first gets the highest level that
    /// does. Returns null if the equipment's definition is missing or has no levels.
    /// </summary>
    public EquipmentLevel? GetEquipmentLevel()
    {
        if (Setting is not { level: { Length: > 0 } levels })
            return null;
        if (Level > levels.Length)
            Level = levels.Length;
        return levels[Level - 1];
    }

    private bool HasNextLevel => IsDurable && Setting is { } equipment && Level < equipment.level.Length;

    // The points that the current level needed, and those that the next one needs. Both are 0 if the equipment can't reach another level.

    public int MinLevelPoints => CanLevelUp() ? Setting!.level[Level - 1].lvlPoints : 0;

    public int MaxLevelPoints => CanLevelUp() ? Setting!.level[Level].lvlPoints : 0;

    public bool CanLevelUp() => HasNextLevel && Setting!.lvlType != LevelUpType.None;

    /// <summary>Adds points for using the equipment. Only weapons that gain levels through use receive points.</summary>
    public void UsesExperience(Combatant combatant, int points)
    {
        if (Setting is Weapon { lvlType: LevelUpType.Uses })
            CheckLevelUp(combatant, points);
    }

    private LevelCost Cost => new(Setting!.lvlType, Setting.expID, Setting.level[Level].lvlPoints - LevelPoints);

    public bool CanLevelUpSpend(Combatant combatant) => CanLevelUp() && Cost.CanSpend(combatant);

    public void SpendExperience(Combatant combatant)
    {
        if (!CanLevelUpSpend(combatant))
            return;
        var cost = Cost;
        CheckLevelUp(combatant, cost.Points);
        cost.Take(combatant);
    }

    public override string GetLevelUpCostString(Combatant combatant) => CanLevelUp() ? Cost.GetText() : "";

    /// <summary>
    /// Adds points, and raises the level as often as the points allow. Does nothing if the equipment is worn out or has its highest level.
    /// </summary>
    public void CheckLevelUp(Combatant combatant, int points)
    {
        if (!HasNextLevel)
            return;
        LevelPoints += points;
        while (HasNextLevel && LevelPoints >= Setting!.level[Level].lvlPoints)
            LevelUp(combatant, Setting);
    }

    private void LevelUp(Combatant combatant, Equipment equipment)
    {
        var (isWorn, before) = (wearer == combatant, GetEquipmentLevel()!);
        // Takes the abilities of the old level away before the level changes. Afterwards, the
        // equipment would only find those of the new level.
        if (isWorn)
            UnregisterStatusChanges(combatant);
        Level++;
        var reached = equipment.level[Level - 1];
        abilityLearnPoints = new int[reached.equipmentAbility.Length];
        DrawBonuses(reached, ofStatus: true, ofAttack: true, ofDefence: true);
        InitVariables();
        // At the highest level, surplus points are lost.
        if (Level == equipment.level.Length)
            LevelPoints = reached.lvlPoints;
        if (isWorn)
        {
            // A piece of equipment protects its current level's effects from removal, so the old ones can
            // be removed only after the level has changed.
            before.autoEffects.RemoveEffects(combatant, this);
            RegisterStatusChanges(combatant);
            SetStartEffects(combatant);
        }
        combatant.MarkResetStatus();
        if (Tarv.ConsoleSettings.displayLevelUp)
            OwnOrDefault.Of(equipment.ownConsoleLevelUp, equipment.consoleLevelUp,
                Type == EquipSet.Weapon ? Tarv.ConsoleSettings.levelUpWeapon : Tarv.ConsoleSettings.levelUpArmor).Print(combatant, this, Level);
        combatant.Equipment.FireChanged();
    }

    public int GetAbilityLearnPoints(int index) => DefinitionList.Has(abilityLearnPoints, index) ? abilityLearnPoints[index] : 0;

    public void AddAbilityLearnPoints(int index, int value)
    {
        if (DefinitionList.Has(abilityLearnPoints, index))
            abilityLearnPoints[index] += value;
    }
}
