/*
 * Turns an inventory into save data and back, with the switches in Tarv.SaveGameMenu deciding
 * which parts take part in either direction. SaveGame writes each part under a key that LoadGame
 * looks up again, so a key has to be changed in both. LoadGame replaces the content instead of
 * adding to it: a part that is switched off or missing from the data is cleared and not refilled.
 */
using System.Globalization;
using Halden;

namespace TarvFramework;

public partial class Inventory
{
    public DataObject SaveGame()
    {
        // Puts the ingredients that the player has gathered for crafting back into the inventory, so that they are also saved.
        ReturnIngredients();
        var (data, settings) = (new DataObject(), Tarv.SaveGameMenu);
        if (settings.saveMoney)
        {
            // The currency IDs become text keys here, so LoadGame has to parse them back into
            // numbers.
            var amounts = new DataObject();
            foreach (var (id, amount) in money)
                amounts.Set(Culture.Text(id), amount);
            data.Set("money", amounts);
        }
        Save(data, "crafting", settings.saveRecipes, craftingHandler);
        // Behaviours and rulesets share one handler, so either switch saves both.
        Save(data, "aiCollection", settings.aiBehaviours || settings.aiRulesets, aiCollectionHandler);
        Save(data, "items", settings.saveItems, items);
        Save(data, "weapons", settings.saveWeapons, weapons);
        Save(data, "armors", settings.saveArmors, armors);
        return data;
    }

    private static void Save(DataObject data, string key, bool isSaved, ISaveData? part)
    {
        // A part that was never needed is still null and leaves no key in the data.
        if (isSaved && part != null)
            data.Set(key, part.SaveGame());
    }

    public void LoadGame(DataObject? data)
    {
        // Comes before the null check, so that loading null leaves an empty inventory.
        Clear();
        if (data == null)
            return;
        var settings = Tarv.SaveGameMenu;
        // Skips an amount if its key isn't a valid int or its currency is no longer defined.
        if (settings.saveMoney)
            foreach (var (key, amount) in data.GetFile("money")?.GetData<int>() ?? [])
                if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) && DefinitionList.Has(Tarv.Currencies.data, id))
                    money[id] = amount;
        if (settings.saveRecipes && data.GetFile("crafting") is { } recipes)
            Crafting.LoadGame(recipes);
        if ((settings.aiBehaviours || settings.aiRulesets) && data.GetFile("aiCollection") is { } collection)
            AICollection.LoadGame(collection);
        if (settings.saveItems)
            Load(data, "items", "itemList", SubInventoryType.Item);
        if (settings.saveWeapons)
            Load(data, "weapons", "weaponList", SubInventoryType.Weapon);
        if (settings.saveArmors)
            Load(data, "armors", "armorList", SubInventoryType.Armor);
    }

    private void Load(DataObject data, string key, string olderKey, SubInventoryType type)
    {
        // The older key holds an array and is used only if the newer key is missing.
        var (saved, older) = (data.GetFile(key), data.GetFileArray(olderKey));
        if (saved == null && older == null)
            return;
        // These properties create the part if it doesn't exist yet, which is why the method
        // returns earlier when there is nothing to load.
        var stacks = type switch
        {
            SubInventoryType.Weapon => Weapons,
            SubInventoryType.Armor => Armors,
            _ => Items,
        };
        if (saved != null)
            stacks.LoadGame(saved);
        else
            stacks.UpdateLoadGame(older!);
    }
}
