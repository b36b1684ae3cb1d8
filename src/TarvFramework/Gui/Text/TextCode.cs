/*
 * Defines the marker strings that, joined with an index and a closing "#", stand for a value in a
 * text: ItemName + 3 + "#" gives "#item.name3#". There are no methods and no state, so code that
 * searches a text must choose its own search order. The constants are compiled into the code that
 * uses them, so an assembly that refers to them must be rebuilt after a value changes. A text that
 * already contains a code holds its characters, not the constant's name, so renaming a constant
 * leaves that text valid, while changing the value does not.
 */
namespace TarvFramework;

/// <summary>
/// Codes in texts, usually followed by an index and "#": <c>TextCode.ItemName + 3 + "#"</c>. Search for long
/// codes first, since some of them begin with a shorter code. The codes for sympathy have two indexes:
/// <c>TextCode.FactionSympathy + 0 + "#" + 1 + "#"</c> is the sympathy of faction 0 for faction 1.
/// </summary>
public static class TextCode
{
    // Codes for definitions, such as items and areas: their names, descriptions and icons, and those of their types. Codes that
    // end in "inventory" or "equipped" show how many pieces the player's group owns or has equipped.
    public const string AreaName = "#area.name", AreaDescription = "#area.desc", AreaIcon = "#area.icon",
        Area_TypeName = "#area.type", Area_TypeDescription = "#area.typedesc", Area_TypeIcon = "#area.icontype";
    /// <summary>
    /// These take the index of an area type, while Area_TypeName and its neighbours take the index
    /// of an area and lead to that area's type. "#areatype.name2#" is about type 2, but
    /// "#area.type2#" is about the type of area 2, whatever index that type has.
    /// </summary>
    public const string AreaTypeName = "#areatype.name", AreaTypeDescription = "#areatype.desc",
        AreaTypeIcon = "#areatype.icon";
    /// <summary>
    /// "#teleport.type" is the start of "#teleport.typedesc", and "#teleport.icon" of
    /// "#teleport.icontype". Replacing the short code first would break the long one:
    /// "#teleport.typedesc4#" would lose its first fourteen characters and leave "desc4#".
    /// </summary>
    public const string TeleportName = "#teleport.name", TeleportDescription = "#teleport.desc",
        TeleportIcon = "#teleport.icon", Teleport_TypeName = "#teleport.type",
        Teleport_TypeDescription = "#teleport.typedesc", Teleport_TypeIcon = "#teleport.icontype";
    /// <summary>
    /// Currency_Inventory can't be mistaken for the general code "#inventory", since the "#" stands
    /// before "currency". The exchange rate, "#currency.rate", shares this prefix but is declared
    /// with the values of the running game.
    /// </summary>
    public const string CurrencyName = "#currency.name", CurrencyDescription = "#currency.desc",
        CurrencyIcon = "#currency.icon", Currency_TypeName = "#currency.type",
        Currency_TypeDescription = "#currency.typedesc", Currency_TypeIcon = "#currency.icontype",
        Currency_Inventory = "#currency.inventory";
    /// <summary>
    /// An item has a code for the pieces owned but none for pieces equipped, unlike weapons and
    /// armour. Code that handles these groups alike has to allow for the missing one.
    /// </summary>
    public const string ItemName = "#item.name", ItemDescription = "#item.desc", ItemIcon = "#item.icon",
        Item_TypeName = "#item.type", Item_TypeDescription = "#item.typedesc", Item_TypeIcon = "#item.icontype",
        Item_Inventory = "#item.inventory";
    /// <summary>
    /// The dot separates this group from the one above: a search for "#item." finds "#item.type"
    /// but not "#itemtype.name", while a search for "#item" finds both.
    /// </summary>
    public const string ItemTypeName = "#itemtype.name", ItemTypeDescription = "#itemtype.desc",
        ItemTypeIcon = "#itemtype.icon";
    public const string CraftingRecipeName = "#craftingrecipe.name",
        CraftingRecipeDescription = "#craftingrecipe.desc", CraftingRecipeIcon = "#craftingrecipe.icon",
        CraftingRecipe_TypeName = "#craftingrecipe.type", CraftingRecipe_TypeDescription = "#craftingrecipe.typedesc",
        CraftingRecipe_TypeIcon = "#craftingrecipe.icontype";
    /// <summary>
    /// The prefix is "#craftingtype.", not "#craftingrecipetype.", so it can't be built by adding
    /// "type" to the prefix of the recipes.
    /// </summary>
    public const string CraftingTypeName = "#craftingtype.name", CraftingTypeDescription = "#craftingtype.desc",
        CraftingTypeIcon = "#craftingtype.icon";
    public const string WeaponName = "#weapon.name", WeaponDescription = "#weapon.desc", WeaponIcon = "#weapon.icon",
        Weapon_TypeName = "#weapon.type", Weapon_TypeDescription = "#weapon.typedesc",
        Weapon_TypeIcon = "#weapon.icontype", Weapon_Inventory = "#weapon.inventory",
        Weapon_Equipped = "#weapon.equipped";
    /// <summary>
    /// Matches the weapon codes ending for ending, so code that builds a code from prefix and
    /// ending can treat both groups alike. An ending changed in one group has to change in the
    /// other to keep this.
    /// </summary>
    public const string ArmorName = "#armor.name", ArmorDescription = "#armor.desc", ArmorIcon = "#armor.icon",
        Armor_TypeName = "#armor.type", Armor_TypeDescription = "#armor.typedesc", Armor_TypeIcon = "#armor.icontype",
        Armor_Inventory = "#armor.inventory", Armor_Equipped = "#armor.equipped";
    public const string EquipmentPartName = "#equipmentpart.name", EquipmentPartDescription = "#equipmentpart.desc",
        EquipmentPartIcon = "#equipmentpart.icon";
    /// <summary>
    /// "#ability" without its dot also begins the codes for ability types and ability trees. With
    /// the dot, it matches this group alone.
    /// </summary>
    public const string AbilityName = "#ability.name", AbilityDescription = "#ability.desc",
        AbilityIcon = "#ability.icon", Ability_TypeName = "#ability.type",
        Ability_TypeDescription = "#ability.typedesc", Ability_TypeIcon = "#ability.icontype";
    public const string AbilityTypeName = "#abilitytype.name", AbilityTypeDescription = "#abilitytype.desc",
        AbilityTypeIcon = "#abilitytype.icon";
    /// <summary>
    /// Ability trees have no type codes, in contrast to research trees: "#abilitytree.type" isn't
    /// defined here.
    /// </summary>
    public const string AbilityTreeName = "#abilitytree.name", AbilityTreeDescription = "#abilitytree.desc",
        AbilityTreeIcon = "#abilitytree.icon";
    /// <summary>
    /// The code for a log's text has no dot: LogText is "#logtext", while the one for quests is
    /// "#quest.text". A search for "#log." therefore misses it.
    /// </summary>
    public const string LogName = "#log.name", LogDescription = "#log.desc", LogIcon = "#log.icon",
        Log_TypeName = "#log.type", Log_TypeDescription = "#log.typedesc", Log_TypeIcon = "#log.icontype";
    public const string LogTypeName = "#logtype.name", LogTypeDescription = "#logtype.desc",
        LogTypeIcon = "#logtype.icon";
    public const string QuestName = "#quest.name", QuestDescription = "#quest.desc", QuestIcon = "#quest.icon",
        Quest_TypeName = "#quest.type", Quest_TypeDescription = "#quest.typedesc", Quest_TypeIcon = "#quest.icontype";
    public const string QuestTypeName = "#questtype.name", QuestTypeDescription = "#questtype.desc",
        QuestTypeIcon = "#questtype.icon";
    public const string QuestTaskName = "#questtask.name", QuestTaskDescription = "#questtask.desc",
        QuestTaskIcon = "#questtask.icon";
    /// <summary>
    /// With the short icon code searched first, "#sceneobject.icontype5#" would be read as
    /// "#sceneobject.icon" followed by "type5#", where the index is expected.
    /// </summary>
    public const string SceneObjectName = "#sceneobject.name", SceneObjectDescription = "#sceneobject.desc",
        SceneObjectIcon = "#sceneobject.icon", SceneObject_TypeName = "#sceneobject.type",
        SceneObject_TypeDescription = "#sceneobject.typedesc", SceneObject_TypeIcon = "#sceneobject.icontype";
    public const string SceneObjectTypeName = "#sceneobjecttype.name",
        SceneObjectTypeDescription = "#sceneobjecttype.desc", SceneObjectTypeIcon = "#sceneobjecttype.icon";
    public const string ShopName = "#shop.name", ShopDescription = "#shop.desc", ShopIcon = "#shop.icon";
    /// <summary>
    /// Four groups begin with "#status", and the whole word before the dot tells them apart:
    /// statusvalue, statustype, statuseffect and statuseffecttype.
    /// </summary>
    public const string StatusValueName = "#statusvalue.name", StatusValueDescription = "#statusvalue.desc",
        StatusValueIcon = "#statusvalue.icon", StatusValue_TypeName = "#statusvalue.type",
        StatusValue_TypeDescription = "#statusvalue.typedesc", StatusValue_TypeIcon = "#statusvalue.icontype";
    public const string StatusTypeName = "#statustype.name", StatusTypeDescription = "#statustype.desc",
        StatusTypeIcon = "#statustype.icon";
    public const string StatusEffectName = "#statuseffect.name", StatusEffectDescription = "#statuseffect.desc",
        StatusEffectIcon = "#statuseffect.icon", StatusEffect_TypeName = "#statuseffect.type",
        StatusEffect_TypeDescription = "#statuseffect.typedesc", StatusEffect_TypeIcon = "#statuseffect.icontype";
    public const string StatusEffectTypeName = "#statuseffecttype.name",
        StatusEffectTypeDescription = "#statuseffecttype.desc", StatusEffectTypeIcon = "#statuseffecttype.icon";
    /// <summary>
    /// The values shorten the constants' words to "atkattr", so a code can't be derived from its
    /// constant's name. The codes for sub-attributes share this prefix but are declared further
    /// down: name and description among the values of the running game, the icon among the codes
    /// that take effect at layout.
    /// </summary>
    public const string AttackAttributeName = "#atkattr.name", AttackAttributeDescription = "#atkattr.desc",
        AttackAttributeIcon = "#atkattr.icon";
    /// <summary>
    /// A change to this prefix must also reach "#defattr.subname", "#defattr.subdesc" and
    /// "#defattr.subicon" further down, since each value is written out in full.
    /// </summary>
    public const string DefenceAttributeName = "#defattr.name", DefenceAttributeDescription = "#defattr.desc",
        DefenceAttributeIcon = "#defattr.icon";
    public const string ClassName = "#class.name", ClassDescription = "#class.desc", ClassIcon = "#class.icon";
    public const string CombatantName = "#combatant.name", CombatantDescription = "#combatant.desc",
        CombatantIcon = "#combatant.icon", Combatant_TypeName = "#combatant.type",
        Combatant_TypeDescription = "#combatant.typedesc", Combatant_TypeIcon = "#combatant.icontype";
    public const string CombatantTypeName = "#combatanttype.name", CombatantTypeDescription = "#combatanttype.desc",
        CombatantTypeIcon = "#combatanttype.icon";
    /// <summary>
    /// "#faction.icon" is also the start of Faction_BenefitIcon, "#faction.iconbenefit", in the
    /// last group of this class. Sorting codes by length therefore has to cover the whole class,
    /// not one group at a time.
    /// </summary>
    public const string FactionName = "#faction.name", FactionDescription = "#faction.desc",
        FactionIcon = "#faction.icon";
    public const string FactionBenefitName = "#factionbenefit.name",
        FactionBenefitDescription = "#factionbenefit.desc", FactionBenefitIcon = "#factionbenefit.icon";
    public const string ResearchTreeName = "#researchtree.name", ResearchTreeDescription = "#researchtree.desc",
        ResearchTreeIcon = "#researchtree.icon", ResearchTree_TypeName = "#researchtree.type",
        ResearchTree_TypeDescription = "#researchtree.typedesc", ResearchTree_TypeIcon = "#researchtree.icontype";
    public const string ResearchItemName = "#researchitem.name", ResearchItemDescription = "#researchitem.desc",
        ResearchItemIcon = "#researchitem.icon";
    public const string ResearchTypeName = "#researchtype.name", ResearchTypeDescription = "#researchtype.desc",
        ResearchTypeIcon = "#researchtype.icon";
    /// <summary>
    /// One of four groups with both an inventory and an equipped code, next to weapons, armour and
    /// AI rulesets.
    /// </summary>
    public const string AIBehaviourName = "#aibehaviour.name", AIBehaviourDescription = "#aibehaviour.desc",
        AIBehaviourIcon = "#aibehaviour.icon", AIBehaviour_TypeName = "#aibehaviour.type",
        AIBehaviour_TypeDescription = "#aibehaviour.typedesc", AIBehaviour_TypeIcon = "#aibehaviour.icontype",
        AIBehaviour_Inventory = "#aibehaviour.inventory", AIBehaviour_Equipped = "#aibehaviour.equipped";
    public const string AIRulesetName = "#airuleset.name", AIRulesetDescription = "#airuleset.desc",
        AIRulesetIcon = "#airuleset.icon", AIRuleset_TypeName = "#airuleset.type",
        AIRuleset_TypeDescription = "#airuleset.typedesc", AIRuleset_TypeIcon = "#airuleset.icontype",
        AIRuleset_Inventory = "#airuleset.inventory", AIRuleset_Equipped = "#airuleset.equipped";
    /// <summary>
    /// One group of type codes stands beside the two AI groups: there is no "#aibehaviourtype." or
    /// "#airulesettype.".
    /// </summary>
    public const string AITypeName = "#aitype.name", AITypeDescription = "#aitype.desc", AITypeIcon = "#aitype.icon";
    /// <summary>
    /// The prefix leaves out "battle", so a search for "#battle." finds "#battle.turn" but none of
    /// these.
    /// </summary>
    public const string BattleGridCellName = "#gridcell.name", BattleGridCellDescription = "#gridcell.desc",
        BattleGridCellIcon = "#gridcell.icon";
    public const string ConsoleTypeName = "#consoletype.name", ConsoleTypeDescription = "#consoletype.desc",
        ConsoleTypeIcon = "#consoletype.icon";
    public const string DifficultyName = "#difficulty.name", DifficultyDescription = "#difficulty.desc",
        DifficultyIcon = "#difficulty.icon";
    /// <summary>
    /// A code added to the definitions must be checked against the groups below too, since the
    /// overlaps cross them: "#area.icon" begins "#area.iconcurrent", which in turn begins
    /// "#area.iconcurrenttype".
    /// </summary>
    public const string LanguageName = "#language.name", LanguageDescription = "#language.desc",
        LanguageIcon = "#language.icon";

    // Codes for values of the running game.
    public const string GameTime = "#time", Date = "#date.", DateUTC = "#date.utc", DateLocal = "#date.local",
        Inventory = "#inventory", Equipped = "#equipped", Battle = "#battle.", BattleTurn = "#battle.turn",
        Percent = "#percent", Variable = "#var", VariableString = "#varstring", VariableBool = "#varbool",
        VariableFloat = "#varfloat", VariableIFloat = "#varifloat", VariableCFloat = "#varcfloat",
        VariableVector3 = "#varvector3", AreaCurrent = "#area.current", AreaCurrentDescription = "#area.currentdesc",
        AreaCurrent_TypeName = "#area.currenttype", AreaCurrent_TypeDescription = "#area.currenttypedesc",
        CurrencyExchangeRate = "#currency.rate", QuestText = "#quest.text", LogText = "#logtext",
        AttackAttributeSubName = "#atkattr.subname", AttackAttributeSubDescription = "#atkattr.subdesc",
        DefenceAttributeSubName = "#defattr.subname", DefenceAttributeSubDescription = "#defattr.subdesc",
        FactionSympathy = "#faction.sympathy", FactionISympathy = "#faction.isympathy",
        Faction_BenefitName = "#faction.benefit", Faction_BenefitDescription = "#faction.benefitdesc";

    // Codes for statistics.
    public const string Statistic_KilledTotal = "#*killed.total", Statistic_KilledEnemy = "#*killed.enemy",
        Statistic_UsedTotal = "#*used.total", Statistic_UsedItem = "#*used.item",
        Statistic_CreatedTotal = "#*created.total", Statistic_CreatedItem = "#*created.item",
        Statistic_CreatedWeapon = "#*created.weapon", Statistic_CreatedArmor = "#*created.armor",
        Statistic_CreatedAIBehaviour = "#*created.aibehaviour", Statistic_CreatedAIRuleset = "#*created.airuleset",
        Statistic_CreatedCraftingRecipe = "#*created.craftingrecipe", Statistic_BattlesTotal = "#*battles.total",
        Statistic_BattlesWon = "#*battles.won", Statistic_BattlesLost = "#*battles.lost",
        Statistic_BattlesEscaped = "#*battles.escaped", Statistic_Custom = "#*custom";

    // Codes for actors in the event that shows the text.
    public const string Actor = "#actor", ActorName = "#actor.name", ActorDescription = "#actor.desc",
        ActorIcon = "#actor.icon", Actor_ClassName = "#actor.class", Actor_ClassDescription = "#actor.classdesc",
        Actor_ClassIcon = "#actor.classicon", Actor_FactionName = "#actor.faction",
        Actor_FactionDescription = "#actor.factiondesc", Actor_FactionIcon = "#actor.factionicon";

    // Codes for icons, positions and formats. They take effect when a text is laid out.
    public const string AreaCurrentIcon = "#area.iconcurrent", AreaCurrent_TypeIcon = "#area.iconcurrenttype",
        AttackAttributeSubIcon = "#atkattr.subicon", DefenceAttributeSubIcon = "#defattr.subicon",
        Faction_BenefitIcon = "#faction.iconbenefit", Sharp = "##", NextPage = "#>", Wait = "#wait",
        ContentIcon = "#content.icon", ResourcesIcon = "#resources.icon", X = "#x", Y = "#y", OffsetX = "#+x",
        OffsetY = "#+y", IconSize = "#iconsize", IconWidth = "#w", IconHeight = "#h", Text = "#text.",
        TextColor = "#text.color", TextShadow = "#text.shadow", TextSize = "#text.size",
        TextStyle_Normal = "#text.normal", TextStyle_Bold = "#text.bold", TextStyle_Italic = "#text.italic",
        TextStyle_BoldItalic = "#text.bolditalic", TextAlign_Left = "#text.left", TextAlign_Center = "#text.center",
        TextAlign_Right = "#text.right", TextAlign_Top = "#text.top", TextAlign_Middle = "#text.middle",
        TextAlign_Bottom = "#text.bottom", Reset = "#!", ResetFormat = "#!all", ResetColor = "#!color",
        ResetShadow = "#!shadow", ResetSize = "#!size", ResetStyle = "#!style", ResetAlignment = "#!alignment",
        ResetVAlignment = "#!valignment", Last = "#<", LastFormat = "#<all", LastColor = "#<color",
        LastShadow = "#<shadow", LastSize = "#<size", LastStyle = "#<style", LastAlignment = "#<alignment",
        LastVAlignment = "#<valignment";
}
