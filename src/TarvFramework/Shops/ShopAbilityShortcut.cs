namespace TarvFramework;

/// <summary>An ability that is for sale in a shop. The buyer learns it.</summary>
public class ShopAbilityShortcut : BaseShortcut
{
    /// <summary>The ability at the level that the buyer learns.</summary>
    private AbilityShortcut ability = new();

    public ShopAbilityShortcut() { }

    public ShopAbilityShortcut(int id, int level, bool isGroupAbility) =>
        (ability, IsGroupAbility) = (new(id, level, AbilityActionType.Ability), isGroupAbility);

    /// <summary>The level at which the buyer learns the ability, counted from 1.</summary>
    public int Level => ability.Level;

    /// <summary>Whether the buyer's whole group learns the ability.</summary>
    public bool IsGroupAbility { get; private set; }

    public Ability Setting => ability.Setting;

    /// <summary>
    /// Returns whether the ability at this level would be new for the combatant. If a whole group learns
    /// it, it has to be new for the combatant's group.
    /// </summary>
    public bool CanBuy(Combatant? combatant) => combatant != null
        && !(IsGroupAbility ? combatant.Group.Abilities.HasLearned(ID, Level) : combatant.Abilities.HasLearned(ID, Level));

    /// <returns>False if the buyer, or the group that should learn the ability, already knew it at this level or above.</returns>
    internal bool Teach(Combatant buyer, bool showNotification, bool showConsole) => IsGroupAbility
        ? buyer.Group.Abilities.Learn(ID, Level, showNotification, showConsole) : buyer.Abilities.Learn(ID, Level, showNotification, showConsole);

    protected override IContentSimple? Shown => ability;

    public override IShortcut GetCopy(int quantity) => new ShopAbilityShortcut(ID, Level, IsGroupAbility);

    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is ShopAbilityShortcut other && (other.ID, other.Level, other.IsGroupAbility) == (ID, Level, IsGroupAbility);

    public override int BuyPrice => ability.BuyPrice;

    public override IPortrait? GetPortrait(int typeID) => ability.GetPortrait(typeID);

    public override string GetInfo(Combatant? combatant) => ability.GetInfo(combatant);

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("id", ID);
        data.Set("level", Level);
        data.Set("isGroupAbility", IsGroupAbility);
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        if (data != null)
        {
            ability = new(data.Get("id", ID), data.Get("level", Level), AbilityActionType.Ability);
            IsGroupAbility = data.Get("isGroupAbility", IsGroupAbility);
        }
    }
}
