namespace TarvFramework;

// A piece gains levels with its wearer's experience, for it, or by being used. The points of all levels add up.
public partial class EquipShortcut
{
    /// <summary>What the wearer has learned of each ability that the level lends.</summary>
    private int[] abilityLearnPoints = [];

    /// <summary>Counted from 1.</summary>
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

    /// <summary>The level's entry in the definition. A level that the definition no longer has becomes its last one.</summary>
    public EquipmentLevel? GetEquipmentLevel()
    {
        if (Setting is not { level: { Length: > 0 } levels })
            return null;
        if (Level > levels.Length)
            Level = levels.Length;
        return levels[Level - 1];
    }

    private bool HasNextLevel => IsDurable && Setting is { } equipment && Level < equipment.level.Length;

    // Between which points the piece is on its way to the next level; both 0 when there is none.

    public int MinLevelPoints => CanLevelUp() ? Setting!.level[Level - 1].lvlPoints : 0;

    public int MaxLevelPoints => CanLevelUp() ? Setting!.level[Level].lvlPoints : 0;

    public bool CanLevelUp() => HasNextLevel && Setting!.lvlType != LevelUpType.None;

    /// <summary>Only weapons gain levels by use.</summary>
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

    /// <summary>Adds the points, and all levels that they reach.</summary>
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
        // What the old level lent can't be found any more from the new one.
        if (isWorn)
            UnregisterStatusChanges(combatant);
        Level++;
        var reached = equipment.level[Level - 1];
        abilityLearnPoints = new int[reached.equipmentAbility.Length];
        DrawBonuses(reached, ofStatus: true, ofAttack: true, ofDefence: true);
        InitVariables();
        // What is left over at the last level is lost.
        if (Level == equipment.level.Length)
            LevelPoints = reached.lvlPoints;
        if (isWorn)
        {
            // Only now, since the old level held its effects on.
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
