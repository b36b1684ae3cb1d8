using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The combatant's base level, and a separate level for each class.
public partial class Combatant
{
    private readonly Dictionary<int, int> currentClassLevel = [];

    /// <summary>The experience that the combatant had when leaving a class. The keys are the indexes of the classes.</summary>
    private readonly Dictionary<int, int> classLevelExp = [];

    public event LevelChanged? LevelChanged;
    public event LevelChanged? ClassLevelChanged;
    public event ClassChanged? ClassChanged;

    public int Level { get; private set; } = 1;

    public int ClassID { get; private set; }

    /// <summary>The level of the combatant's current class.</summary>
    public int ClassLevel
    {
        get
        {
            if (!currentClassLevel.TryGetValue(ClassID, out var level))
                currentClassLevel[ClassID] = level = Setting.startClassLevel;
            return level;
        }
    }

    public int MaxLevel => Setting.GetStatusDevelopment()?.maxLevel ?? Level;

    public int MaxClassLevel => Tarv.Classes.Get(ClassID).GetStatusDevelopment()?.maxLevel ?? ClassLevel;

    /// <summary>The factor for experience that the combatant gains in battles; never below 0.</summary>
    public float ExperienceFactor => Math.Max(0, Setting.experienceFactor.GetValue(this, this) + Status.GetExperienceFactorBonus());

    /// <summary>Returns the combatant's level in a class, or 0 if the combatant has never had that class.</summary>
    public int GetLevelOfClass(int classID) => currentClassLevel.GetValueOrDefault(classID);

    /// <summary>
    /// Raises the base level and the class level as far as the combatant's experience allows. Returns the texts of all level-ups.
    /// </summary>
    public string CheckLevelUp()
    {
        var (own, text) = (Setting.GetStatusDevelopment(), "");
        for (var id = 0; id < Tarv.StatusValues.Count; id++)
        {
            var value = Status[id];
            if (own != null && value.IsBaseLevel())
                while (Level < own.maxLevel && value.GetValue() >= Status.GetValueAtLevel(id, Level + 1))
                    Append(ref text, LevelUp());
            // Looks up the class again after each level-up, since a level-up can change the combatant's class.
            while (value.IsClassLevel() && Tarv.Classes.Get(ClassID).GetStatusDevelopment() is { } trade && ClassLevel < trade.maxLevel
                && value.GetValue() >= trade.GetValueAtLevel(this, id, ClassLevel + 1, false))
                Append(ref text, ClassLevelUp());
        }
        return text;
    }

    /// <summary>Appends the text of a level-up. If there already is a text, the new one begins on its own page.</summary>
    private static void Append(ref string text, string next) => text += text != "" && next != "" ? TextCode.NextPage + next : next;

    /// <summary>
    /// Raises the base level by one. Returns the text to show. At the highest level, does nothing and returns an empty text.
    /// </summary>
    public string LevelUp()
    {
        if (Setting.GetStatusDevelopment() is not { } development || Level >= development.maxLevel)
            return "";
        Level++;
        var texts = Tarv.BattleTexts;
        if (texts.useLevelUpNotification)
            ShowNewLevel(texts.levelUpTextSettings, Level);
        var (levelText, trade) = (Tarv.BattleEnd.GetLevelUpText(this, Level), Tarv.Classes.Get(ClassID));
        var statusText = development.IncreaseStatus(this, Level, true);
        // If the class has its own levels, only the abilities for base levels are learned here.
        // ClassLevelUp teaches those for class levels.
        var abilityText = Setting.abilityDevelopment.Learn(this) + trade.abilityDevelopment.Learn(this, trade.useClassLevel ? false : null);
        var text = Tarv.BattleEnd.GetLevelText(levelText, statusText, abilityText);
        var console = Tarv.ConsoleSettings;
        if (console.displayLevelUp)
            OwnOrDefault.Of(Setting.ownConsoleLevelUp, Setting.consoleLevelUp, console.levelUp).Print(this, trade, Level);
        OwnOrDefault.Of(Setting.ownLvlUp, Setting.lvlUp, Tarv.BattleSettings.lvlUp).LevelUp(this);
        LevelChanged.Tell(this, static (changed, combatant) => changed(combatant, combatant.Level));
        FireChanged();
        return text;
    }

    public string ClassLevelUp()
    {
        var trade = Tarv.Classes.Get(ClassID);
        if (trade.GetStatusDevelopment() is not { } development || ClassLevel >= development.maxLevel)
            return "";
        currentClassLevel[ClassID]++;
        var texts = Tarv.BattleTexts;
        if (texts.useClassLevelUpNotification)
            ShowNewLevel(texts.classLevelUpTextSettings, ClassLevel);
        var levelText = Tarv.BattleEnd.GetClassLevelUpText(this, ClassID, ClassLevel);
        var statusText = development.IncreaseStatus(this, ClassLevel, false);
        var abilityText = trade.abilityDevelopment.Learn(this) + Setting.abilityDevelopment.Learn(this, atClassLevel: true);
        var text = Tarv.BattleEnd.GetLevelText(levelText, statusText, abilityText);
        var console = Tarv.ConsoleSettings;
        if (console.displayLevelUp)
            OwnOrDefault.Of(Setting.ownConsoleLevelUpClass, Setting.consoleLevelUpClass, console.levelUpClass).Print(this, trade, ClassLevel);
        OwnOrDefault.Of(trade.ownLvlUp, trade.lvlUp, Tarv.BattleSettings.cLvlUp).LevelUp(this);
        ClassLevelChanged.Tell(this, static (changed, combatant) => changed(combatant, combatant.ClassLevel));
        FireChanged();
        return text;
    }

    private void ShowNewLevel(DisplayTextSettings? settings, int level)
    {
        if (settings != null && !Setting.blockNotificationsLevelUp && SpawnedObject.IsAlive())
            settings.ShowText(Culture.Text(level), SpawnedObject);
    }

    /// <summary>
    /// Raises the base level by one, and sets the combatant's experience to what the new level needs. Returns the
    /// text to show. At the highest level, does nothing and returns an empty text.
    /// </summary>
    public string ForceLevelUp()
    {
        if (Level >= MaxLevel)
            return "";
        for (var id = 0; id < Tarv.StatusValues.Count; id++)
            if (Status[id].IsBaseLevel())
                Status[id].SetValue(Status.GetValueAtLevel(id, Level + 1), checkDeath: true);
        return LevelUp();
    }

    public string ForceClassLevelUp()
    {
        if (Tarv.Classes.Get(ClassID).GetStatusDevelopment() is not { } development || ClassLevel >= development.maxLevel)
            return "";
        for (var id = 0; id < Tarv.StatusValues.Count; id++)
            if (Status[id].IsClassLevel())
                Status[id].SetValue(development.GetValueAtLevel(this, id, ClassLevel + 1, false), checkDeath: true);
        return ClassLevelUp();
    }

    public void ChangeClass(
        int classID, bool forgetAbilities = false, bool learnAbilities = false, bool resetClassLevel = false, bool removeOldBonus = false,
        bool statusBonus = false, bool resetAtkAttrStart = false, bool resetDefAttrStart = false)
    {
        controlMaps = null;
        Equipment.UnequipAll(Inventory);
        var (oldID, old) = (ClassID, Tarv.Classes.Get(ClassID));
        for (var id = 0; id < Tarv.StatusValues.Count; id++)
            if (Status[id].IsClassLevel())
                classLevelExp[oldID] = Status[id].RealValue;
        // Takes back what the old class added to the attributes. This has to happen before the class changes.
        AddAttributeStart(-1, resetAtkAttrStart, resetDefAttrStart);
        if (forgetAbilities)
            old.abilityDevelopment.Forget(this);
        if (removeOldBonus && old.GetStatusDevelopment() is { } oldDevelopment)
            for (var id = 0; id < Tarv.StatusValues.Count; id++)
                if (Status[id].IsNormal())
                    AddBonus(id, -GetClassBonus(oldDevelopment, id));
        ClassID = classID;
        old.autoEffects.RemoveEffects(this, this);
        currentClassLevel.TryAdd(classID, Setting.startClassLevel);
        Abilities.UpdateClassAbility();
        Equipment.CheckAvailableParts(false);
        var trade = Tarv.Classes.Get(classID);
        AddAttributeStart(1, resetAtkAttrStart, resetDefAttrStart);
        if (resetClassLevel && trade.useClassLevel)
        {
            currentClassLevel[classID] = Setting.startClassLevel;
            // Forgets the old experience. Otherwise it would bring back the levels that the combatant
            // has just lost, together with their bonuses.
            classLevelExp.Remove(classID);
            Status.ForgetClassLevelsAbove(classID, Setting.startClassLevel);
        }
        if (trade.GetStatusDevelopment() is { } development)
            TakeUp(development, statusBonus);
        if (learnAbilities)
            trade.abilityDevelopment.Init(this);
        Equipment.CheckAvailableParts(true);
        Shortcuts.ChangeClass(oldID, trade);
        MarkResetStatus();
        ClassChanged.Tell(this, static (changed, combatant) => changed(combatant, combatant.ClassID));
        FireChanged();
    }

    /// <summary>Called after a change of class: restores the experience that the combatant had gathered in the new class before.</summary>
    /// <param name="statusBonus">Whether the status values also get the bonuses for the combatant's levels in the new class.</param>
    private void TakeUp(StatusDevelopment development, bool statusBonus)
    {
        var given = new int[Tarv.StatusValues.Count];
        for (var id = 0; id < given.Length; id++)
            if (Status[id].IsClassLevel())
                Status[id].InitValue(classLevelExp.TryGetValue(ClassID, out var exp) ? exp : development.GetValueAtLevel(this, id, ClassLevel, false));
            else if (statusBonus && Status[id].IsNormal())
                AddBonus(id, given[id] = GetClassBonus(development, id));
        Status.SetClassDevelopmentAtLevel(ClassID, ClassLevel, given);
    }

    private int GetClassBonus(StatusDevelopment development, int statusID)
    {
        var bonus = 0;
        return Status.GetClassDevelopmentBonus(ref bonus, ClassID, ClassLevel, statusID)
            ? bonus : development.GetValueAtLevel(this, statusID, ClassLevel, false);
    }

    private void AddBonus(int statusID, int bonus)
    {
        if (bonus == 0)
            return;
        Status[statusID].AddBaseValue(bonus);
        Status[statusID].AddValue(bonus, checkDeath: true, checkLevelUp: true);
    }

    /// <summary>
    /// Adds the start values for the current class to the attributes. With a <paramref name="sign"/> of −1, subtracts them.
    /// </summary>
    private void AddAttributeStart(int sign, bool attack, bool defence)
    {
        for (var i = 0; attack && i < Tarv.AttackAttributes.Count; i++)
            Add(Status.GetAttackAttribute(i));
        for (var i = 0; defence && i < Tarv.DefenceAttributes.Count; i++)
            Add(Status.GetDefenceAttribute(i));

        void Add(AttributeValues attribute)
        {
            for (var i = 0; i < attribute.Count; i++)
                attribute.AddBaseValue(i, sign * attribute.GetStartValue(i));
        }
    }
}
