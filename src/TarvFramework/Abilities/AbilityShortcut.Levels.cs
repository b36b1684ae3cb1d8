using System;

namespace TarvFramework;

// The ability's levels: the learned one, and the one that is selected for use. Points for the next level are
// never reset, since each level requires a higher total.
public partial class AbilityShortcut
{
    private int level = 1;
    private int useLevel = 1;
    private int lvlPoints;

    /// <summary>The learned level, starting at 1.</summary>
    public int Level
    {
        get => level;
        set
        {
            if (value == level)
                return;
            level = value;
            LimitLevel();
            useLevel = level;
        }
    }

    private void LimitLevel()
    {
        level = Math.Max(1, Math.Min(level, Setting.level.Length));
        lvlPoints = Setting.GetLevel(level - 1).lvlPoints;
        InitVariables();
    }

    public virtual int LevelPoints => lvlPoints;

    /// <summary>The total number of points that the current level required; 0 if the ability can't gain more levels.</summary>
    public virtual int MinLevelPoints => CanLevelUp() ? Setting.level[level - 1].lvlPoints : 0;

    /// <summary>The total number of points that the next level requires; 0 if the ability can't gain more levels.</summary>
    public virtual int MaxLevelPoints => CanLevelUp() ? Setting.level[level].lvlPoints : 0;

    /// <summary>Called when the combatant has used the ability. Adds points only to abilities that gain levels by being used.</summary>
    public virtual void UsesExperience(Combatant combatant, int points)
    {
        if (Setting.lvlType == LevelUpType.Uses)
            CheckLevelUp(combatant, points);
    }

    /// <summary>Adds points to the ability, and raises its level as far as they allow.</summary>
    public virtual void CheckLevelUp(Combatant combatant, int points)
    {
        var levels = Setting.level;
        if (IsTemporary || level >= levels.Length)
            return;
        lvlPoints += points;
        while (level < levels.Length && lvlPoints >= levels[level].lvlPoints)
            LevelUp(combatant);
    }

    private void LevelUp(Combatant combatant)
    {
        // Reads the old level before it changes, because its effects have to be removed below.
        var before = GetPassiveLevel();
        useLevel = ++level;
        InitVariables();
        foreach (var user in GetUsers(combatant))
        {
            before?.autoEffects.RemoveEffects(user, this);
            user.Abilities.CreateAbilities();
            user.MarkResetStatus();
        }
        if (Tarv.ConsoleSettings.displayLevelUp)
            OwnOrDefault.Of(Setting.ownConsoleLevelUp, Setting.consoleLevelUp, Tarv.ConsoleSettings.levelUpAbility).Print(combatant, this, level);
        // Points beyond the last level are lost.
        if (level == Setting.level.Length)
            lvlPoints = Setting.level[^1].lvlPoints;
    }

    /// <summary>
    /// Returns the combatants who have this ability: only the given one, or all members if it is an ability of the group.
    /// </summary>
    private Combatant[] GetUsers(Combatant combatant) =>
        combatant.Group.Abilities.GetLearned(id) == this ? combatant.Group.GetEverybody() : [combatant];

    public virtual bool CanLevelUp() => !IsTemporary && Setting.lvlType != LevelUpType.None && level < Setting.level.Length;

    public virtual bool CanLevelUpSpend(Combatant combatant) => CanLevelUp() && NextCost.CanSpend(combatant);

    private LevelCost NextCost => new(Setting.lvlType, Setting.expID, Setting.level[level].lvlPoints - lvlPoints);

    /// <summary>Buys the next level with the combatant's experience. Does nothing if the combatant can't afford it.</summary>
    public virtual void SpendExperience(Combatant combatant)
    {
        if (!CanLevelUpSpend(combatant))
            return;
        // The level-up changes NextCost, so the cost is read before it.
        var cost = NextCost;
        CheckLevelUp(combatant, cost.Points);
        cost.Take(combatant);
    }

    public override string GetLevelUpCostString(Combatant combatant) => CanLevelUp() ? NextCost.GetText() : "";

    /// <summary>
    /// Lets the ability gain levels with the combatant's experience, until <see cref="UnregisterStatusChanges"/> is called. Works only for
    /// an ability whose levels rise automatically (<see cref="LevelUpType.Auto"/>).
    /// </summary>
    public virtual void RegisterStatusChanges(Combatant? c)
    {
        if (GrowsWithExperience && c != null)
            c.Status[Setting.expID].Changed += StatusValueChanged;
    }

    public virtual void UnregisterStatusChanges(Combatant? c)
    {
        if (GrowsWithExperience && c != null)
            c.Status[Setting.expID].Changed -= StatusValueChanged;
    }

    private bool GrowsWithExperience => !IsTemporary && Setting.lvlType == LevelUpType.Auto;

    public virtual void StatusValueChanged(Combatant c, int id, int change)
    {
        if (id == Setting.expID)
            CheckLevelUp(c, change);
    }

    private bool CanChooseLevel => Setting.allowLvlChange && Setting.useableIn != UseableIn.None;

    public void SetUseLevel(int lvl)
    {
        if (CanChooseLevel)
            useLevel = Math.Clamp(lvl, 1, level);
    }

    /// <summary>Adds <paramref name="change"/> to the level at which the ability is used. Returns whether that level has changed.</summary>
    /// <param name="loop">Whether level 1 comes after the highest level, and the highest level before level 1.
    /// Otherwise the selection stops at these two.</param>
    public bool ChangeUseLevel(int change, bool loop)
    {
        if (!CanChooseLevel)
            return false;
        var (before, wanted) = (useLevel, useLevel + change);
        useLevel = !loop ? Math.Clamp(wanted, 1, level) : wanted < 1 ? level : wanted > level ? 1 : wanted;
        return useLevel != before;
    }

    /// <summary>
    /// Selects the highest level at which the combatant can use the ability now. If there is none, selects the learned level.
    /// </summary>
    public void SetHighestUseLevel(Combatant c)
    {
        if (!CanChooseLevel)
            return;
        // CanUse checks only the selected level, so each level has to be selected first.
        for (useLevel = level; useLevel > 0; useLevel--)
            if (CanUse(c, checkTime: true, checkUseCosts: true))
                return;
        useLevel = level;
    }
}
