using System;
using System.Collections.Generic;

namespace TarvFramework;

// Its base level, and one level for each class that it has held.
public partial class Combatant
{
    private readonly Dictionary<int, int> currentClassLevel = [];

    public event LevelChanged LevelChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event LevelChanged ClassLevelChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event ClassChanged ClassChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public int Level { get; private set; } = 1;

    public int ClassID { get; private set; }

    /// <summary>The level of its present class.</summary>
    public int ClassLevel
    {
        get
        {
            if (!currentClassLevel.TryGetValue(ClassID, out var level))
                currentClassLevel[ClassID] = level = Setting.startClassLevel;
            return level;
        }
    }

    public int MaxLevel => throw new NotImplementedException();

    public int MaxClassLevel => throw new NotImplementedException();

    /// <summary>What it gains of each point of experience; never below 0.</summary>
    public float ExperienceFactor => throw new NotImplementedException();

    /// <summary>0 for a class that it never held.</summary>
    public int GetLevelOfClass(int classID) => currentClassLevel.GetValueOrDefault(classID);

    /// <summary>Rises as often as its experience allows, and answers the texts of all steps.</summary>
    public string CheckLevelUp() => throw new NotImplementedException();

    /// <summary>Answers the text to show; empty at the highest level.</summary>
    public string LevelUp() => throw new NotImplementedException();

    public string ClassLevelUp() => throw new NotImplementedException();

    /// <summary>Also gives it the experience that the next level needs.</summary>
    public string ForceLevelUp() => throw new NotImplementedException();

    public string ForceClassLevelUp() => throw new NotImplementedException();

    public void ChangeClass(int classID, bool forgetAbilities, bool learnAbilities, bool resetClassLevel, bool removeOldBonus, bool statusBonus, bool resetAtkAttrStart, bool resetDefAttrStart) => throw new NotImplementedException();
}
