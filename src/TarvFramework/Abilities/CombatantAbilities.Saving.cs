using System;
using System.Globalization;
using System.Linq;
using Halden;

namespace TarvFramework;

public partial class CombatantAbilities
{
    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("counter", counter.SaveGame());
        data.Set("attack", Array.ConvertAll(attack, static ability => ability.SaveGame()));
        var ofClasses = new DataObject();
        foreach (var (classID, ability) in classAbility)
            ofClasses.Set(Culture.Text(classID), ability.SaveGame());
        data.Set("cab", ofClasses);
        learned.Save(data);
        data.Set("temporary", temporary.ConvertAll(static ability => ability.SaveGame()));
        data.Set("abilityTree", abilityTree);
        if (addedAbilityTrees.Count > 0)
            data.Set("addedAbilityTrees", addedAbilityTrees);
        if (newAbilityTrees.Count > 0)
            data.Set("newAbilityTrees", newAbilityTrees);
        return data;
    }

    /// <summary>
    /// Loads the combatant's abilities. Call <see cref="ResetEquipmentAbilities"/> afterwards: it
    /// updates the lists that other classes read.
    /// </summary>
    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        // A new combatant begins with some ability trees. Those that the saved game doesn't contain have to be removed.
        addedAbilityTrees.Clear();
        addedAbilityTrees.AddRange(data.Get("addedAbilityTrees", Array.Empty<int>()));
        newAbilityTrees.Clear();
        newAbilityTrees.AddRange(data.Get("newAbilityTrees", Array.Empty<int>()));
        if (data.GetFile("counter") is { } ownCounter)
        {
            Watch(counter, false);
            counter = Registered(LearnedAbilities.Read(ownCounter));
        }
        if (data.GetFileArray("attack") is { } attacks)
        {
            Array.ForEach(attack, ability => Watch(ability, false));
            attack = Array.ConvertAll(attacks, saved => Registered(LearnedAbilities.Read(saved)));
        }
        if (data.GetFile("cab") is { } ofClasses)
            LoadClassAbilities(ofClasses);
        learned.Load(data);
        temporary.Clear();
        foreach (var ability in LearnedAbilities.Read(data, "temporary"))
        {
            ability.IsTemporary = true;
            temporary.Add(ability);
        }
        abilityTree.Clear();
        abilityTree.AddRange(data.Get("abilityTree", Array.Empty<int>()).Where(static id => DefinitionList.Has(Tarv.AbilityTrees.data, id)));
    }

    private void LoadClassAbilities(DataObject data)
    {
        // A new combatant already has the ability of the class. It is removed first, since the saved game may not contain it.
        classAbility.Clear();
        foreach (var (key, saved) in data.GetData<DataObject>() ?? [])
            if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var classID) && DefinitionList.Has(Tarv.Classes.data, classID))
                classAbility[classID] = LearnedAbilities.Read(saved);
        // The project may have given the combatant's class an ability since the game was saved.
        UpdateClassAbility();
    }
}
