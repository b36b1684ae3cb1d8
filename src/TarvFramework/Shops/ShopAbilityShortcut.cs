using System;
using Halden;

namespace TarvFramework;

/// <summary>An ability that a shop teaches.</summary>
public class ShopAbilityShortcut : BaseShortcut
{
    private int id;

    public ShopAbilityShortcut() { }

    public ShopAbilityShortcut(int id, int level, bool isGroupAbility) => (this.id, Level, IsGroupAbility) = (id, level, isGroupAbility);

    /// <summary>Counted from 1.</summary>
    public int Level { get; private set; } = 1;

    /// <summary>The buyer's group learns it.</summary>
    public bool IsGroupAbility { get; private set; }

    public Ability Setting => Tarv.Abilities.Get(id);

    /// <summary>It isn't known yet.</summary>
    public bool CanBuy(Combatant? combatant) => throw new NotImplementedException();

    protected override IContentSimple? Shown => Setting;

    public override int ID => id;

    public override IShortcut GetCopy(int quantity) => new ShopAbilityShortcut(id, Level, IsGroupAbility);

    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is ShopAbilityShortcut other && other.id == id && other.Level == Level && other.IsGroupAbility == IsGroupAbility;

    public override int BuyPrice => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => Array.Find(Setting.portrait, portrait => portrait.typeID == typeID);

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override string GetName() => Setting.GetName(Level);

    public override string GetDescription() => throw new NotImplementedException();

    public override GuiContent GetContent() => Setting.GetContent(Level);

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();
}
