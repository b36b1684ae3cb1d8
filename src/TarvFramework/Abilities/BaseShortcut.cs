using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The default behaviour of shortcuts: they can't be used, counted or sold, and take their name and icon from <see cref="Shown"/>.
/// </summary>
public abstract class BaseShortcut : IShortcut
{
    /// <summary>
    /// The kinds of shortcuts that can be loaded, by their class names. Saved games contain these names, so they must never change.
    /// </summary>
    private static readonly Dictionary<string, Func<IShortcut>> Saved = new()
    {
        [nameof(NoneShortcut)] = () => new NoneShortcut(),
        [nameof(DefendShortcut)] = () => new DefendShortcut(),
        [nameof(EscapeShortcut)] = () => new EscapeShortcut(),
        [nameof(GridMoveShortcut)] = () => new GridMoveShortcut(new()),
        [nameof(GridOrientationShortcut)] = () => new GridOrientationShortcut(useCenter: false),
        [nameof(GridExamineShortcut)] = () => new GridExamineShortcut(),
        [nameof(AbilityShortcut)] = () => new AbilityShortcut(),
        [nameof(AbilityLinkShortcut)] = () => new AbilityLinkShortcut(),
        [nameof(ItemShortcut)] = () => new ItemShortcut(),
        [nameof(EquipShortcut)] = () => new EquipShortcut(),
        [nameof(MoneyShortcut)] = () => new MoneyShortcut(),
        [nameof(AIBehaviourShortcut)] = () => new AIBehaviourShortcut(),
        [nameof(AIRulesetShortcut)] = () => new AIRulesetShortcut(),
        [nameof(CraftingRecipeShortcut)] = () => new CraftingRecipeShortcut(),
        [nameof(CombatantShortcut)] = () => new CombatantShortcut(),
        [nameof(ShopAbilityShortcut)] = () => new ShopAbilityShortcut(),
        [nameof(ShopWrapperShortcut)] = () => new ShopWrapperShortcut(),
    };

    /// <summary>
    /// The definition that the shortcut stands for, which provides its id, name, icon and type. Null if a subclass provides them itself.
    /// </summary>
    protected virtual IContentSimple? Shown => null;

    /// <summary>Loads a shortcut. Returns null if its kind can't be loaded, or if its content no longer exists in the project.</summary>
    /// <param name="owner">The combatant who owns the shortcut; null if this isn't known yet. An
    /// <see cref="AbilityLinkShortcut"/> finds its ability only with an owner.</param>
    public static IShortcut? FromSavedGame(DataObject? data, Combatant? owner = null)
    {
        if (data == null || !Saved.TryGetValue(data.Get(DataSerializer.TYPE, ""), out var make))
            return null;
        var shortcut = make();
        shortcut.LoadGame(data);
        return !ShortcutHelper.CheckValidID(shortcut) ? null : owner != null ? OfOwner(shortcut, owner) : shortcut;
    }

    /// <summary>
    /// Connects a loaded shortcut with its owner. For equipment, returns the owner's own piece instead of the loaded
    /// copy, since the piece can change while it is worn, and the copy would no longer be equal.
    /// </summary>
    private static IShortcut OfOwner(IShortcut shortcut, Combatant owner)
    {
        (shortcut as AbilityLinkShortcut)?.UpdateAbility(owner);
        return shortcut is EquipShortcut piece
            ? owner.Inventory.GetEquipment(piece) ?? owner.Equipment.GetWorn(-1).Find(piece.IsEqual) ?? piece : shortcut;
    }

    public abstract IShortcut GetCopy(int quantity);

    public abstract bool IsEqual(IShortcut? shortcut);

    public virtual int Quantity { get => 0; set { } }

    public virtual int BuyPrice => 0;

    public virtual int SellPrice => 0;

    public virtual DragInfo GetDrag(IDragOrigin? origin, Combatant? user) => new(origin, this, user);

    public virtual string GetLevelUpCostString(Combatant combatant) => "";

    public virtual bool IsUseable(UseableIn useIn) => false;

    public virtual bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => false;

    public virtual bool IsDropable() => false;

    public virtual bool Use(Combatant? user, List<Combatant> targets, bool useAction) => false;

    public virtual string GetReuseTimeText(Combatant user, int decimals) => "";

    public virtual bool TargetEnemy() => false;

    public virtual bool GroupTarget() => false;

    public virtual List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => [];

    public virtual bool CanTarget(Combatant? user, Combatant? target) => false;

    public virtual IPortrait? GetPortrait(int typeID) => null;

    public virtual int TypeID => (Shown as IContent)?.TypeID ?? -1;

    public virtual IContentSimple? GetTypeContent() => (Shown as IContent)?.GetTypeContent();

    public virtual string GetInfo(Combatant? c) => "";

    public virtual int ID => Shown?.ID ?? -1;

    public virtual string GetName() => Shown?.GetName() ?? "";

    public virtual string GetDescription() => Shown?.GetDescription() ?? "";

    public virtual string GetIconTextCode() => Shown?.GetIconTextCode() ?? "";

    public virtual Texture? GetIcon() => Shown?.GetIcon();

    public virtual GuiContent GetContent() => Shown?.GetContent() ?? "";

    /// <summary>Saves the shortcut. The data contains the class's name only if <see cref="FromSavedGame"/> can load that class.</summary>
    public virtual DataObject SaveGame()
    {
        var data = new DataObject();
        if (Saved.ContainsKey(GetType().Name))
            data.Set(DataSerializer.TYPE, GetType().Name);
        return data;
    }

    public virtual void LoadGame(DataObject? data) { }
}
