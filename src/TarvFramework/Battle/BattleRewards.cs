using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The experience from a defeated enemy, with the enemy's levels. It is kept until the player's group collects it.</summary>
public class ExperienceLoot : ISaveData
{
    public int experience;
    public int baseLevel = 1;
    public int classLevel = 1;

    public ExperienceLoot() { }

    public ExperienceLoot(int exp, int lvl, int clvl) => (experience, baseLevel, classLevel) = (exp, lvl, clvl);

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("experience", experience);
        data.Set("baseLevel", baseLevel);
        data.Set("classLevel", classLevel);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        experience = data.Get("experience", experience);
        baseLevel = data.Get("baseLevel", baseLevel);
        classLevel = data.Get("classLevel", classLevel);
    }
}

/// <summary>Base class of rewards that raise a status value, for defeating an enemy or finishing a quest.</summary>
public abstract class StatusValueReward : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>
    /// The amount by which the status value rises. In a formula, the "user" is the defeated enemy. For quest rewards,
    /// it is the combatant who receives the reward.
    /// </summary>
    public FloatValue rewardValue = new();

    /// <summary>
    /// Whether chance decides if the reward is given. <see cref="chance"/> is the probability, in percent. The
    /// game settings can define another range for chances.
    /// </summary>
    public bool useChance;
    public FloatValue? chance;

    /// <summary>
    /// Whether the combatant's whole group receives the reward. Only for quests: after a battle, the
    /// <see cref="BattleEndSettings"/> decide who receives it.
    /// </summary>
    public bool wholeGroup;

    /// <summary>
    /// Whether only members who fight in battles receive the reward, instead of all members of the group;
    /// used only if <see cref="wholeGroup"/> is true.
    /// </summary>
    public bool onlyBattleGroup;

    /// <summary>
    /// Whether the reward is divided among the members of the group. Otherwise each receives all of it.
    /// Used only if <see cref="wholeGroup"/> is true.
    /// </summary>
    public bool split;

    /// <summary>Decides by chance whether the reward is given.</summary>
    internal bool Happens(Combatant combatant) =>
        !useChance || Tarv.GameSettings.CheckRandom(chance?.GetValue(combatant, combatant) ?? 0);

    /// <summary>Returns who receives the reward, and how much each of them gets.</summary>
    protected List<(Combatant Receiver, int Value)> Divide(Combatant combatant)
    {
        if (!wholeGroup)
            return [(combatant, (int)rewardValue.GetValue(combatant, combatant))];
        var receivers = onlyBattleGroup ? combatant.Group.GetBattle() : combatant.Group.GetGroup();
        var share = split ? (int)(rewardValue.GetValue(combatant, combatant) / receivers.Count) : 0;
        return receivers.ConvertAll(receiver => (receiver, split ? share : (int)rewardValue.GetValue(receiver, receiver)));
    }

    protected static void Add(StatusValue status, int value) => status.AddValue(
        value, checkLevelUp: true, showNotification: true, showConsole: true);
}

/// <summary>Experience for defeating an enemy or finishing a quest.</summary>
public class ExperienceReward : StatusValueReward
{
    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("reward", out int reward))
            rewardValue = new(reward);
    }

    /// <summary>If chance allows it, gives the reward to the combatant or to the whole group.</summary>
    public void AddExperience(Combatant combatant)
    {
        if (!Happens(combatant) || !combatant.Status[statusID].IsExperience())
            return;
        foreach (var (receiver, value) in Divide(combatant))
            Add(receiver.Status[statusID], value);
    }
}

/// <summary>An increase of a status value other than experience, for defeating an enemy or finishing a quest.</summary>
public class NormalStatusValueReward : StatusValueReward
{
    /// <summary>If chance allows it, gives the reward to the combatant or to the whole group.</summary>
    public void AddValue(Combatant combatant)
    {
        if (!Happens(combatant) || !combatant.Status[statusID].IsNormal())
            return;
        foreach (var (receiver, value) in Divide(combatant))
        {
            receiver.Status[statusID].AddBaseValue(value);
            Add(receiver.Status[statusID], value);
        }
    }
}

/// <summary>A factor for experience. It depends on the difference between the levels of the receiver and the defeated enemy.</summary>
public class LevelDifferenceFactor : BaseData
{
    /// <summary>
    /// The difference in level to which the factor belongs: the level of the combatant who receives the experience, minus the level of the
    /// defeated enemy. If no entry has the exact difference, the nearest one is used.
    /// </summary>
    public int levelDifference;
    public float factor = 1;
    public Rounding rounding;

    public int GetExperience(int exp) => (int)ValueHelper.GetRounded(exp * factor, rounding);
}

/// <summary>What an ability can steal from its targets, and the chances of success.</summary>
public class StealChance : BaseData
{
    public bool stealItem;

    /// <summary>
    /// The chance of stealing an item, before bonuses and the target's <see cref="CombatantSetting.stealItemFactor"/> are applied. In
    /// percent, unless the game settings define another range for chances.
    /// </summary>
    public FloatValue? itemChance;

    /// <summary>
    /// Added to <see cref="itemChance"/>. Negative values lower the chance. The target's
    /// <see cref="CombatantSetting.stealItemFactor"/> then multiplies the sum.
    /// </summary>
    public float itemBonus;

    /// <summary>
    /// Whether only the item <see cref="itemID"/> can be stolen. The target has to own it, but it needn't be marked as stealable.
    /// </summary>
    public bool fixItem;
    public ItemDropTypeSimple itemType;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(itemType))] public int itemID;
    public bool stealMoney;
    public FloatValue? moneyChance;
    public float moneyBonus;
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;

    /// <summary>Whether the thief steals the sum <see cref="money"/>. Otherwise the target's settings define the sum.</summary>
    public bool fixMoney;
    public int money;

    public void Steal(Combatant user, Combatant target, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        var (from, texts) = (target.Setting, Tarv.BattleTexts);
        var item = stealItem && from.stealItem && !target.Battle.ItemStolen
            && Succeeds(itemChance, user.Status.GetItemStealBonus() + itemBonus, from.stealItemFactor) ? TakeItem(user, target) : null;
        var sum = stealMoney && from.stealMoney && !target.Battle.MoneyStolen
            && Succeeds(moneyChance, user.Status.GetMoneyStealBonus() + moneyBonus, from.stealMoneyFactor) ? TakeMoney(user, target) : 0;
        if (stealItem && texts.showInfo)
            (item != null ? texts.stealItemInfo : texts.stealItemFailInfo).Show(user, item?.GetName() ?? "");
        if (stealMoney && texts.showInfo)
            (sum > 0 ? texts.stealMoneyInfo : texts.stealMoneyFailInfo).Show(user, sum > 0 ? $"{sum}" : "");

        bool Succeeds(FloatValue? chance, float bonus, float factor) => Tarv.GameSettings.CheckRandom(
            ((chance?.GetValue(user, target, localVariables, selectedData) ?? 0) + bonus) * factor);
    }

    private IShortcut? TakeItem(Combatant user, Combatant target)
    {
        if (FindItem(target) is not { } item)
            return null;
        target.Inventory.Remove(item, -1, showNotification: true, showConsole: true);
        ShortcutHelper.TakeFromFaction(item, target.Group.FactionID, user.Group.FactionID);
        user.Inventory.AddWhole(item, showNotification: true, showConsole: true, markNewContent: true);
        target.Battle.ItemStolen = target.Setting.stealItemOnce;
        return item;
    }

    private IShortcut? FindItem(Combatant target)
    {
        var (from, inventory) = (target.Setting, target.Inventory);
        if (fixItem)
            return Held(inventory, itemType, itemID);
        if (from.stealFixItem)
            return Held(inventory, from.stealItemType, from.stealItemID);
        var stealable = inventory.GetStealable();
        var drawn = stealable.Count == 0 ? null : stealable[Chance.Int(0, stealable.Count)];
        // Only one piece is stolen from a stack of items.
        return drawn is ItemShortcut ? Held(inventory, ItemDropTypeSimple.Item, drawn.ID) : drawn;
    }

    private static IShortcut? Held(Inventory inventory, ItemDropTypeSimple type, int id) => type switch
    {
        ItemDropTypeSimple.Item => inventory.Items.Has(id, 1) ? new ItemShortcut(id, 1) : null,
        ItemDropTypeSimple.Weapon => inventory.GetEquipment(id, ItemDropType.Weapon),
        ItemDropTypeSimple.Armor => inventory.GetEquipment(id, ItemDropType.Armor),
        _ => null,
    };

    private int TakeMoney(Combatant user, Combatant target)
    {
        var sum = fixMoney ? money : target.Setting.stealMoneyAmount;
        if (sum == 0)
            return 0;
        sum = Math.Min(sum, target.Inventory.GetMoney(currencyID));
        target.Inventory.SubMoney(currencyID, sum, showNotification: true, showConsole: true);
        Tarv.Game.Faction.MoneyTaken(target.Group.FactionID, user.Group.FactionID);
        user.Inventory.AddMoney(currencyID, sum, showNotification: true, showConsole: true);
        target.Battle.MoneyStolen = target.Setting.stealMoneyOnce;
        return sum;
    }
}
