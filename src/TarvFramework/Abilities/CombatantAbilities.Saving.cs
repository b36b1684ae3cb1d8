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
        data.Set("learned", learned.ConvertAll(static ability => ability.SaveGame()));
        data.Set("temporary", temporary.ConvertAll(static ability => ability.SaveGame()));
        data.Set("abilityTree", abilityTree);
        if (addedAbilities.Count > 0)
            data.Set("addedAbilities", addedAbilities);
        if (addedAbilityTrees.Count > 0)
            data.Set("addedAbilityTrees", addedAbilityTrees);
        if (newAbilityTrees.Count > 0)
            data.Set("newAbilityTrees", newAbilityTrees);
        return data;
    }

    /// <summary>The lists that others read follow with <see cref="ResetEquipmentAbilities"/>.</summary>
    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        addedAbilities.AddRange(data.Get("addedAbilities", Array.Empty<int>()));
        addedAbilityTrees.AddRange(data.Get("addedAbilityTrees", Array.Empty<int>()));
        newAbilityTrees.AddRange(data.Get("newAbilityTrees", Array.Empty<int>()));
        if (data.GetFile("counter") is { } ownCounter)
            counter = Replaced(counter, ownCounter);
        if (data.GetFileArray("attack") is { } attacks)
        {
            Array.ForEach(attack, ability => ability.UnregisterStatusChanges(owner));
            attack = Array.ConvertAll(attacks, saved => Registered(Loaded(saved)));
        }
        if (data.GetFile("cab") is { } ofClasses)
            LoadClassAbilities(ofClasses);
        learned.ForEach(ability => ability.UnregisterStatusChanges(owner));
        learned.Clear();
        foreach (var ability in Known(data, "learned"))
            learned.Add(Registered(ability));
        temporary.Clear();
        foreach (var ability in Known(data, "temporary"))
        {
            ability.IsTemporary = true;
            temporary.Add(ability);
        }
        abilityTree.Clear();
        abilityTree.AddRange(data.Get("abilityTree", Array.Empty<int>()).Where(static id => DefinitionList.Has(Tarv.AbilityTrees.data, id)));
        DataChanged = true;
    }

    private AbilityShortcut Replaced(AbilityShortcut ability, DataObject saved)
    {
        ability.UnregisterStatusChanges(owner);
        return Registered(Loaded(saved));
    }

    private static AbilityShortcut Loaded(DataObject? data)
    {
        var ability = new AbilityShortcut();
        ability.LoadGame(data);
        return ability;
    }

    /// <summary>Without those that the project no longer has.</summary>
    private static AbilityShortcut[] Known(DataObject data, string key) => Array.FindAll(
        Array.ConvertAll(data.GetFileArray(key) ?? [], Loaded), static ability => DefinitionList.Has(Tarv.Abilities.data, ability.ID));

    private void LoadClassAbilities(DataObject data)
    {
        foreach (var (key, saved) in data.GetData<DataObject>() ?? [])
            if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var classID) && DefinitionList.Has(Tarv.Classes.data, classID))
                classAbility[classID] = Loaded(saved);
    }
}
