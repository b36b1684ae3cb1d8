/*
 * Holds what sets one weapon or piece of armour apart: its definition, level, random bonuses and
 * learning points. Type and id select the definition, which is looked up once and cached, and the
 * level then selects an entry in it. Prices, texts, portraits and objects come from there, and
 * methods fall back to neutral answers such as 0, null or an empty text if there is no definition.
 * A piece gets its state from the constructor or from LoadGame, and both must set Type and id
 * before anything asks for the definition or the level.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>A stack of equal weapons or armour, or a single piece of equipment that somebody wears.</summary>
public partial class EquipShortcut : InventoryStack
{
    /// <summary>
    /// Has a meaning only together with Type, which decides whether it is looked up among the
    /// weapons or the armour.
    /// </summary>
    private int id;

    /// <summary>The equipment's definition; null until it is first needed.</summary>
    private Equipment? setting;

    // The random bonuses of this piece of equipment. The arrays for attributes are null until it gets the first such bonus.
    private int[] statusValue = PerEntry.Of(TarvDataType.StatusValue, 0);
    private AttributeChange[]? atkAttr;
    private AttributeChange[]? defAttr;

    public EquipShortcut() { }

    /// <summary>
    /// A level below 1 becomes 1. If the definition is missing or has no levels, the piece gets no
    /// points, bonuses, variables or durability here.
    /// </summary>
    public EquipShortcut(EquipSet type, int id, int level, int quantity)
    {
        Type = type;
        this.id = id;
        Level = Math.Max(1, level);
        Quantity = quantity;
        // This call also lowers a level that is too high, so it must come before the steps below
        // that read Level. For example, level 7 of a definition with 5 levels becomes 5.
        if (GetEquipmentLevel() is not { } current)
            return;
        // The piece starts with the points that its level requires, as if it had earned them. If
        // level 2 needs 100 points and level 3 needs 250, a new piece of level 2 starts with 100
        // and lacks 150.
        LevelPoints = current.lvlPoints;
        abilityLearnPoints = new int[current.equipmentAbility.Length];
        // The piece's own level always contributes, and its settings decide which kinds of bonus
        // the lower levels add. At level 3 with only svBonusAddPrevious set, status bonuses are
        // drawn from levels 1, 2 and 3, but attribute bonuses only from level 3.
        for (var i = 1; i <= Level; i++)
            DrawBonuses(Setting!.level[i - 1], i == Level || current.svBonusAddPrevious, i == Level || current.atkAttrBonusAddPrevious,
                i == Level || current.defAttrBonusAddPrevious);
        InitVariables();
        if (current.autoInitDurability)
            InitDurability(Tarv.Game.ActiveGroup.Leader);
    }

    /// <summary>
    /// Works on the arrays of this piece, for the constructor and again for each level gained. An
    /// attribute array is created only when a level offers such bonuses, so a null array also tells
    /// SaveGame that there is nothing to store.
    /// </summary>
    private void DrawBonuses(EquipmentLevel from, bool ofStatus, bool ofAttack, bool ofDefence)
    {
        if (ofStatus)
            from.GetRandomStatusValueBonus(statusValue);
        if (ofAttack && from.randomAtkAttrBonus.Length > 0)
            from.GetRandomAttackAttributeBonus(atkAttr ??= AttributeChange.CreateAttackAttribute());
        if (ofDefence && from.randomDefAttrBonus.Length > 0)
            from.GetRandomDefenceAttributeBonus(defAttr ??= AttributeChange.CreateDefenceAttribute());
    }

    /// <summary>The equipment's definition; null if <see cref="Type"/> is <see cref="EquipSet.None"/>.</summary>
    public Equipment? Setting => setting ??= Type switch
    {
        EquipSet.Weapon => Tarv.Weapons.Get(id),
        EquipSet.Armor => Tarv.Armors.Get(id),
        _ => null,
    };

    /// <summary>
    /// The cached definition depends on this and on id, so code that changes either must also clear
    /// the cache, as LoadGame does.
    /// </summary>
    public EquipSet Type { get; private set; }

    public bool IsType(EquipSet t) => t == Type;

    /// <summary>Contains this piece of equipment under the name "action", so that formulas and events can use it.</summary>
    private SelectedDataHandler SelectedData => new(SelectedDataHelper.Action, this);

    /// <summary>
    /// The level's own price wins if it is switched on and present. Without any definition this is
    /// null, which makes the piece unsellable and both prices 0.
    /// </summary>
    private PriceSettings? Price => GetEquipmentLevel() is { ownPrice: true, price: { } own } ? own : Setting?.price;

    /// <summary>
    /// Applies the changes from the lowest level upwards, so the current level has the last word.
    /// With variableUsePrevious, level 3 applies levels 1, 2 and 3, otherwise only 3. Gaining a
    /// level calls this again, which then repeats the lower levels' changes too.
    /// </summary>
    public override void InitVariables()
    {
        if (GetEquipmentLevel() is not { } current)
            return;
        for (var i = current.variableUsePrevious ? 1 : Level; i <= Level; i++)
            if (Setting!.level[i - 1].variableChanges is { HasChanges: true } changes)
                changes.SetVariables(Variables);
    }

    public override InventoryAddType InventoryAddType => Setting is { overrideInventoryAddType: true } own ? own.inventoryAddType
        : Type == EquipSet.Armor ? Tarv.InventorySettings.armorAddType : Tarv.InventorySettings.weaponAddType;

    public override bool Sellable => Price?.sellable ?? false;

    public override MarkNewContent? MarkRule => Type switch
    {
        EquipSet.Weapon => MarkNewContent.Weapon,
        EquipSet.Armor => MarkNewContent.Armor,
        _ => null,
    };

    protected override InventoryStack MakeEmpty() => new EquipShortcut();

    /// <summary>Returns whether the other stack contains equal pieces. Only their maximum durability may differ.</summary>
    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is EquipShortcut other && (id, Type, Level, LevelPoints, Durability) == (other.id, other.Type, other.Level, other.LevelPoints, other.Durability)
        && abilityLearnPoints.AsSpan().SequenceEqual(other.abilityLearnPoints) && statusValue.AsSpan().SequenceEqual(other.statusValue)
        && AttributeChange.AreEqual(atkAttr, other.atkAttr) && AttributeChange.AreEqual(defAttr, other.defAttr) && HasSameVariables(other);

    #region Use

    public override int BuyPrice => Price?.buyPrice ?? 0;

    public override int SellPrice => Price?.GetSellPrice() ?? 0;

    /// <summary>
    /// Places no limit on where equipment is used. Whether it can be put on depends on the
    /// combatant, which CanUse and CanTarget check.
    /// </summary>
    public override bool IsUseable(UseableIn useIn) => true;

    /// <summary>
    /// Neither time nor use costs matter for equipment, so both flags are ignored.
    /// </summary>
    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => user != null && CanEquip(user);

    public override bool CanTarget(Combatant? user, Combatant? target) => target != null && CanEquip(target);

    /// <summary>Takes one piece of this equipment from the user's inventory, and puts it on the first target.</summary>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) =>
        targets is [{ } target, ..] && CanEquip(target) && target.Equipment.Equip(-1, this, user?.Inventory);

    public void CallCombatantSelection(BaseMenuPart parent, bool useAction) => Tarv.CombatantSelections.Get(
        Setting is { ownSelection: true } own ? own.selectionID : Tarv.MenuSettings.comEquipID).ShowUse(this, parent, useAction);

    /// <summary>
    /// FindAll builds a new list, so a list passed in by the caller keeps its entries.
    /// </summary>
    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) =>
        (available ?? Tarv.Game.Combatants.Get(user, addPlayerGroup: true, isEnemy: Consider.No)).FindAll(CanEquip);

    #endregion

    #region Texts and looks

    public override BaseItem? Definition => Setting;

    /// <summary>
    /// Hides the stored id when there is no type, because the number alone would look like a valid
    /// entry.
    /// </summary>
    public override int ID => Type == EquipSet.None ? -1 : id;

    public override string GetInfo(Combatant? c) => Tarv.InventorySettings.quantityText.GetEquipmentText(this);

    public override string GetName() => Setting?.GetName(Level) ?? "";

    /// <summary>Returns the description, with the bonuses of this particular piece.</summary>
    public override string GetDescription()
    {
        var text = GetEquipmentLevel() is { ownDescription: true } own ? own.description.Spoken() : Setting?.GetPlainDescription() ?? "";
        if (!text.Contains("%bonus"))
            return text;
        // The preview belongs to no combatant and collects only this piece's bonuses, both random
        // and fixed. A piece without durability left adds none.
        var info = new StatusPreviewInformation(null);
        GetBonus(info);
        return info.GetBonusTexts(text);
    }

    public override GuiContent GetContent() => Setting?.GetContent(Level) ?? "";

    /// <summary>
    /// Portraits and objects are looked up by an index from 0, hence Level - 1, while names and
    /// contents take the level itself.
    /// </summary>
    public override IPortrait? GetPortrait(int typeID) => Setting?.GetPortrait(typeID, Level - 1);

    /// <param name="offset">Set to the object's offset from the place where the equipment lies, in units.
    /// Unchanged if the equipment has no object.</param>
    public WorldObject? GetPrefabInstance(ref Vector3 offset, bool isPrefabView) => Setting?.GetPrefabInstance(Level - 1, ref offset, isPrefabView);

    public WorldObject? GetViewerPrefabInstance(Transform? parent, bool isPrefabView) =>
        Setting?.GetViewerPrefabInstance(Level - 1, parent, isPrefabView);

    public Material? GetViewerMaterial(bool isPrefabView) => Setting?.GetViewerMaterial(Level - 1, isPrefabView);

    #endregion

    #region Saving

    /// <summary>
    /// The keys must match those in LoadGame. Attribute bonuses are left out if the piece has none,
    /// and the wearer isn't stored.
    /// </summary>
    public override DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("type", Type);
        data.Set("id", id);
        data.Set("level", Level);
        data.Set("quantity", Quantity);
        data.Set("lvlPoints", LevelPoints);
        data.Set("durability", Durability);
        data.Set("maxDurability", MaxDurability);
        data.Set("statusValue", statusValue);
        if (atkAttr != null)
            data.Set("atkAttr", atkAttr.Select(static change => change.SaveGame()).ToArray());
        if (defAttr != null)
            data.Set("defAttr", defAttr.Select(static change => change.SaveGame()).ToArray());
        data.Set("abilityLearnPoints", abilityLearnPoints);
        data.Set("isNewContent", IsNewContent);
        data.Set(DataSerializer.TYPE, nameof(EquipShortcut));
        SaveVariables(data, GetEquipmentLevel()?.variableSave == true);
        return data;
    }

    /// <summary>
    /// Without data, the piece stays as it is.
    /// </summary>
    public override void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        Type = data.Get("type", Type);
        data.Get("id", ref id);
        // Type and id may have changed, so the cached definition must go before GetEquipmentLevel
        // is called below. Otherwise the level would be checked against the old definition.
        setting = null;
        // A damaged saved game may contain a level below 1.
        Level = Math.Max(1, data.Get("level", Level));
        Quantity = data.Get("quantity", Quantity);
        LevelPoints = data.Get("lvlPoints", LevelPoints);
        Durability = data.Get("durability", Durability);
        MaxDurability = data.Get("maxDurability", MaxDurability);
        IsNewContent = data.Get("isNewContent", IsNewContent);
        // A new array replaces the old one first, so that bonuses from before loading can't
        // remain.
        data.Fill("statusValue", statusValue = PerEntry.Of(TarvDataType.StatusValue, 0));
        atkAttr = LoadAttributes(data.GetFileArray("atkAttr"), AttributeChange.CreateAttackAttribute);
        defAttr = LoadAttributes(data.GetFileArray("defAttr"), AttributeChange.CreateDefenceAttribute);
        // Needs the loaded type, id and level, and lowers the level if the definition now has
        // fewer. The learning points below are counted per ability of that level, so their array
        // can't be sized earlier.
        if (GetEquipmentLevel() is not { } current)
            return;
        data.Fill("abilityLearnPoints", abilityLearnPoints = new int[current.equipmentAbility.Length]);
        LoadVariables(data, current.variableSave, current.variableUseWhenLoading);
    }

    /// <summary>
    /// Returns null if nothing was saved, which keeps "no bonuses" distinct from zeros. The array's
    /// size comes from the current definitions: with 3 saved entries and 5 attributes, the last 2
    /// stay as created, and with 5 saved and 3 attributes, the last 2 saved ones are ignored.
    /// </summary>
    private static AttributeChange[]? LoadAttributes(DataObject?[]? saved, Func<AttributeChange[]> create)
    {
        if (saved == null)
            return null;
        var changes = create();
        for (var i = 0; i < changes.Length && i < saved.Length; i++)
            changes[i].LoadGame(saved[i]);
        return changes;
    }

    #endregion
}
