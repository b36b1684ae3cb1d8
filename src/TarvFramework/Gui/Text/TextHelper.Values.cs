using System;
using System.Globalization;
using Halden;

namespace TarvFramework;

// Replaces codes in texts with the game's current values, one kind of code after the other. If a value itself contains codes,
// only those of the same kind or of later kinds are replaced.
public static partial class TextHelper
{
    /// <summary>Maximum number of replacements for one kind of code in a text. Prevents an endless loop if a value contains its own code.</summary>
    private const int MostReplacements = 200;

    /// <summary>
    /// Once a text has reached this length, in characters, no more codes of the same kind are replaced in it. Otherwise, values
    /// that contain their own codes could make the text huge.
    /// </summary>
    private const int LongestText = 20000;

    /// <summary>The beginning of the text codes for each kind of definition, for example "#item.".</summary>
    internal static readonly (string Prefix, TarvDataType Type)[] Kinds =
    [
        ("#area.", TarvDataType.Area), ("#areatype.", TarvDataType.AreaType), ("#teleport.", TarvDataType.Teleport),
        ("#currency.", TarvDataType.Currency), ("#item.", TarvDataType.Item), ("#craftingrecipe.", TarvDataType.CraftingRecipe),
        ("#weapon.", TarvDataType.Weapon), ("#armor.", TarvDataType.Armor), ("#ability.", TarvDataType.Ability), ("#log.", TarvDataType.Log),
        ("#itemtype.", TarvDataType.ItemType), ("#craftingtype.", TarvDataType.CraftingType), ("#abilitytype.", TarvDataType.AbilityType),
        ("#abilitytree.", TarvDataType.AbilityTree), ("#equipmentpart.", TarvDataType.EquipmentPart), ("#logtype.", TarvDataType.LogType),
        ("#sceneobject.", TarvDataType.SceneObject), ("#sceneobjecttype.", TarvDataType.SceneObjectType), ("#quest.", TarvDataType.Quest),
        ("#questtype.", TarvDataType.QuestType), ("#questtask.", TarvDataType.QuestTask), ("#statustype.", TarvDataType.StatusType),
        ("#statusvalue.", TarvDataType.StatusValue), ("#statuseffecttype.", TarvDataType.StatusEffectType),
        ("#statuseffect.", TarvDataType.StatusEffect), ("#class.", TarvDataType.Class), ("#combatanttype.", TarvDataType.CombatantType),
        ("#combatant.", TarvDataType.Combatant), ("#aitype.", TarvDataType.AIType), ("#aibehaviour.", TarvDataType.AIBehaviour),
        ("#airuleset.", TarvDataType.AIRuleset), ("#gridcell.", TarvDataType.BattleGridCellType), ("#researchtype.", TarvDataType.ResearchType),
        ("#researchtree.", TarvDataType.ResearchTree), ("#atkattr.", TarvDataType.AttackAttributes), ("#defattr.", TarvDataType.DefenceAttributes),
        ("#shop.", TarvDataType.Shop), ("#faction.", TarvDataType.Faction), ("#factionbenefit.", TarvDataType.FactionBenefit),
        ("#consoletype.", TarvDataType.ConsoleType), ("#difficulty.", TarvDataType.Difficulty), ("#language.", TarvDataType.Language),
    ];

    public static string ReplaceSpecials(string text) => !text.Contains('#') ? text : ReplaceSpecials(text, Tarv.Game.Variables);

    /// <summary>Replaces codes, for example "#time", with the game's current values. Returns texts without codes unchanged.</summary>
    /// <param name="handler">The variables that the text can show; null for none.</param>
    public static string ReplaceSpecials(string text, VariableHandler? handler) =>
        !text.Contains('#') ? text : CodedText.Of(text, handler ?? Tarv.GUI.NoVariables).Fill();

    /// <summary>
    /// Replaces all codes in the text. Adds each code and the function that reads its value to <see cref="GUIHandler.FoundCodes"/>.
    /// </summary>
    internal static string ReplaceAll(string text, VariableHandler variables)
    {
        Replace(ref text, TextCode.GameTime, static () => Tarv.Game.GetTimeString());
        if (Has(text, TextCode.Date))
        {
            ReplaceKey(ref text, TextCode.DateUTC, static format => Format(DateTime.UtcNow, format));
            ReplaceKey(ref text, TextCode.DateLocal, static format => Format(DateTime.Now, format));
        }
        if (Has(text, TextCode.Variable))
            ReplaceVariables(ref text, variables);
        Replace(ref text, TextCode.Inventory, static () => Tarv.GUI.PreviewShortcut is { } preview ? CountOf(preview.Shortcut, isEquipped: false) : "0");
        Replace(ref text, TextCode.Equipped, static () => Tarv.GUI.PreviewShortcut is { } preview ? CountOf(preview.Shortcut, isEquipped: true) : "0");
        Replace(ref text, TextCode.BattleTurn, static () => $"{Tarv.Battle.Turn}");
        foreach (var (prefix, type) in Kinds)
        {
            ReplaceParts(ref text, type);
            if (Has(text, prefix))
                ReplaceKind(ref text, prefix, type);
        }
        if (Has(text, "#*"))
            Tarv.Statistic.GetStatisticText(ref text);
        Replace(ref text, TextCode.Percent, static () => "%");
        return text;
    }

    /// <summary>Returns whether the text begins with a code that needs a number or a name after it, such as "#item.name".</summary>
    internal static bool TakesNumberOrKey(ReadOnlySpan<char> code)
    {
        foreach (var (prefix, _) in Kinds)
            if (code.StartsWith(prefix, StringComparison.Ordinal))
                return true;
        return code.StartsWith(TextCode.Variable, StringComparison.Ordinal) || code.StartsWith(TextCode.Date, StringComparison.Ordinal)
            || code.StartsWith(TextCode.LogText, StringComparison.Ordinal) || code.StartsWith("#researchitem.", StringComparison.Ordinal)
            || code.StartsWith("#*", StringComparison.Ordinal);
    }

    private static void ReplaceVariables(ref string text, VariableHandler variables)
    {
        ReplaceKey(ref text, TextCode.VariableString, variables.GetString);
        ReplaceKey(ref text, TextCode.VariableBool, key => variables.GetBool(key) ? "True" : "False");
        ReplaceKey(ref text, TextCode.VariableFloat, key => variables.GetFloat(key).ToString(CultureInfo.CurrentCulture));
        ReplaceKey(ref text, TextCode.VariableIFloat, key => $"{(int)variables.GetFloat(key)}");
        ReplaceFormatted(ref text, variables);
        ReplaceKey(ref text, TextCode.VariableVector3, key => Culture.Text(variables.GetVector3(key)));
    }

    /// <summary>Replaces codes for numbers that have their own format, such as "#varcfloatprice#0.00#".</summary>
    private static void ReplaceFormatted(ref string text, VariableHandler variables)
    {
        for (var i = 0; i < MostReplacements && NextSpecialString(text, TextCode.VariableCFloat, 0) is var key and not ""; i++)
        {
            var code = $"{TextCode.VariableCFloat}{key}#";
            if (NextSpecialString(text, code, 0) is not (var format and not ""))
                return;
            if (!Put(ref text, $"{code}{format}#", () => Format(variables.GetFloat(key), format)))
                return;
        }
    }

    /// <summary>Replaces the codes for one kind of definition, such as "#item.name12#" for items, except codes for icons.</summary>
    private static void ReplaceKind(ref string text, string prefix, TarvDataType type)
    {
        // The name of an ability can contain "%" for its level. Here, the first level is shown.
        Replace(ref text, $"{prefix}name", id => type == TarvDataType.Ability ? Tarv.Abilities.Get(id).GetName().Replace("%", "1") : TarvCore.Data?.Of(type)?.GetName(id));
        Replace(ref text, $"{prefix}desc", id => type == TarvDataType.Language ? Tarv.Languages.GetDescription(id) : (TarvCore.Data?.Of(type) as BaseLanguageSettings)?.GetDescription(id));
        if (type == TarvDataType.Quest)
            Replace(ref text, TextCode.QuestText, static id => Tarv.Quests.GetText(id));
        if (HasType(type))
        {
            Replace(ref text, $"{prefix}typedesc", id => TypeOf(type, id)?.GetDescription());
            Replace(ref text, $"{prefix}type", id => TypeOf(type, id)?.GetName());
        }
        if (CanBeEquipped(type) || type is TarvDataType.Currency or TarvDataType.Item)
            Replace(ref text, $"{prefix}inventory", id => $"{Owned(type, id)}");
        if (CanBeEquipped(type))
            Replace(ref text, $"{prefix}equipped", id => $"{Equipped(type, id)}");
        if (type == TarvDataType.Currency)
            Replace(ref text, TextCode.CurrencyExchangeRate, static id => Tarv.Game.GetExchangeRate(id).ToString(CultureInfo.CurrentCulture));
        else if (type == TarvDataType.Area)
            ReplaceCurrentArea(ref text);
        else if (type == TarvDataType.Faction)
            ReplaceFactionPairs(ref text);
    }

    private static bool HasType(TarvDataType type) => type is TarvDataType.Area or TarvDataType.Teleport or TarvDataType.Currency or TarvDataType.Item
        or TarvDataType.CraftingRecipe or TarvDataType.Weapon or TarvDataType.Armor or TarvDataType.Ability or TarvDataType.Log or TarvDataType.SceneObject
        or TarvDataType.Quest or TarvDataType.StatusValue or TarvDataType.StatusEffect or TarvDataType.Combatant or TarvDataType.AIBehaviour
        or TarvDataType.AIRuleset or TarvDataType.ResearchTree;

    private static bool CanBeEquipped(TarvDataType type) =>
        type is TarvDataType.Weapon or TarvDataType.Armor or TarvDataType.AIBehaviour or TarvDataType.AIRuleset;

    internal static IContentSimple? TypeOf(TarvDataType type, int id) => type switch
    {
        // The definitions of abilities and status effects don't implement IContent, so their types are looked up here.
        TarvDataType.Ability => Tarv.AbilityTypes.Get(Tarv.Abilities.Get(id).abilityType),
        TarvDataType.StatusEffect => Tarv.StatusEffectTypes.Get(Tarv.StatusEffects.Get(id).typeID),
        _ => (Tarv.Get(type, id) as IContent)?.GetTypeContent(),
    };

    private static void ReplaceCurrentArea(ref string text)
    {
        Replace(ref text, TextCode.AreaCurrent_TypeDescription, static () => TypeOf(TarvDataType.Area, Tarv.Game.AreaID)?.GetDescription());
        Replace(ref text, TextCode.AreaCurrent_TypeName, static () => TypeOf(TarvDataType.Area, Tarv.Game.AreaID)?.GetName());
        Replace(ref text, TextCode.AreaCurrentDescription, static () => Tarv.Areas.GetDescription(Tarv.Game.AreaID));
        Replace(ref text, TextCode.AreaCurrent, static () => Tarv.Areas.GetName(Tarv.Game.AreaID));
    }

    private static void ReplaceFactionPairs(ref string text)
    {
        ReplacePairs(ref text, TextCode.FactionSympathy, static (a, b) => Tarv.Game.Faction.GetSympathy(a, b).ToString(CultureInfo.CurrentCulture));
        ReplacePairs(ref text, TextCode.FactionISympathy, static (a, b) => $"{(int)Tarv.Game.Faction.GetSympathy(a, b)}");
        ReplacePairs(ref text, TextCode.Faction_BenefitDescription, static (a, b) => Tarv.FactionBenefits.GetDescription(Tarv.Game.Faction.GetCurrentBenefit(a, b)));
        ReplacePairs(ref text, TextCode.Faction_BenefitName, static (a, b) => Tarv.FactionBenefits.GetName(Tarv.Game.Faction.GetCurrentBenefit(a, b)));
    }

    /// <summary>
    /// Replaces codes for parts of definitions, such as the items of a research tree. Called before <see cref="ReplaceKind"/>,
    /// since the inserted texts can contain codes that <see cref="ReplaceKind"/> replaces.
    /// </summary>
    private static void ReplaceParts(ref string text, TarvDataType type)
    {
        switch (type)
        {
            case TarvDataType.SceneObject:
                Replace(ref text, TextCode.LogText, static id => Tarv.LogTexts.Get(id).text.Spoken());
                break;
            case TarvDataType.ResearchTree:
                ReplacePairs(ref text, TextCode.ResearchItemName, static (tree, item) => Tarv.ResearchTrees.GetName(tree, item));
                ReplacePairs(ref text, TextCode.ResearchItemDescription, static (tree, item) => Tarv.ResearchTrees.GetDescription(tree, item));
                break;
            case TarvDataType.AttackAttributes:
                ReplacePairs(ref text, TextCode.AttackAttributeSubName, static (id, part) => Tarv.AttackAttributes.GetName(id, part));
                ReplacePairs(ref text, TextCode.AttackAttributeSubDescription, static (id, part) => Tarv.AttackAttributes.GetDescription(id, part));
                break;
            case TarvDataType.DefenceAttributes:
                ReplacePairs(ref text, TextCode.DefenceAttributeSubName, static (id, part) => Tarv.DefenceAttributes.GetName(id, part));
                ReplacePairs(ref text, TextCode.DefenceAttributeSubDescription, static (id, part) => Tarv.DefenceAttributes.GetDescription(id, part));
                break;
        }
    }

    private static string CountOf(IShortcut shortcut, bool isEquipped) => shortcut switch
    {
        AbilityShortcut ability when isEquipped => Tarv.TextDisplaySettings.combatantNameList.GetNames(Tarv.Game.ActiveGroup.GetAbilityOwners(ability)),
        AbilityShortcut ability => $"{Tarv.Game.ActiveGroup.GetAbilityCount(ability)}",
        _ when !isEquipped => $"{Inventory.GetCount(shortcut)}",
        EquipShortcut { Type: EquipSet.Weapon } => $"{Equipped(TarvDataType.Weapon, shortcut.ID)}",
        EquipShortcut { Type: EquipSet.Armor } => $"{Equipped(TarvDataType.Armor, shortcut.ID)}",
        AIBehaviourShortcut => $"{Equipped(TarvDataType.AIBehaviour, shortcut.ID)}",
        AIRulesetShortcut => $"{Equipped(TarvDataType.AIRuleset, shortcut.ID)}",
        _ => "0",
    };

    private static int Owned(TarvDataType type, int id) => type switch
    {
        TarvDataType.Currency => Inventory.GetMoney(id),
        TarvDataType.Item => Inventory.Items.GetCount(id),
        TarvDataType.Weapon => Inventory.Weapons.GetCount(id),
        TarvDataType.Armor => Inventory.Armors.GetCount(id),
        TarvDataType.AIBehaviour => Inventory.AICollection.GetAIBehaviourQuantity(id),
        TarvDataType.AIRuleset => Inventory.AICollection.GetAIRulesetQuantity(id),
        _ => 0,
    };

    private static int Equipped(TarvDataType type, int id) => type switch
    {
        TarvDataType.Weapon => Inventory.GetEquippedWeaponCount(id),
        TarvDataType.Armor => Inventory.GetEquippedArmorCount(id),
        TarvDataType.AIBehaviour => Inventory.AICollection.GetEquippedAIBehaviourQuantity(id),
        TarvDataType.AIRuleset => Inventory.AICollection.GetEquippedAIRulesetQuantity(id),
        _ => 0,
    };

    private static Inventory Inventory => Tarv.Game.ActiveGroup.Inventory;

    #region The kinds of codes: alone, with a number, with two numbers, and with a key

    private static bool Has(string text, string code) => text.Contains(code, StringComparison.Ordinal);

    internal static void Replace(ref string text, string code, Func<string?> value)
    {
        if (Has(text, code))
            Put(ref text, code, value);
    }

    /// <param name="anyForm">Whether to accept unusual forms of a number, such as "07" instead of "7".</param>
    internal static void Replace(ref string text, string code, Func<int, string?> value, bool anyForm = false)
    {
        for (var i = 0; i < MostReplacements && NextSpecial(text, code, 0) is var id and not NoCode; i++)
            if (!Put(ref text, $"{code}{(anyForm ? NextSpecialString(text, code, 0) : id)}#", () => value(id)))
                return;
    }

    private static void ReplacePairs(ref string text, string code, Func<int, int, string?> value)
    {
        for (var i = 0; i < MostReplacements && NextSpecial(text, code, 0) is var a and not NoCode; i++)
        {
            var first = $"{code}{a}#";
            if (NextSpecial(text, first, 0) is not (var b and not NoCode) || !Put(ref text, $"{first}{b}#", () => value(a, b)))
                return;
        }
    }

    private static void ReplaceKey(ref string text, string code, Func<string, string?> value)
    {
        for (var i = 0; i < MostReplacements && NextSpecialString(text, code, 0) is var key and not ""; i++)
            if (!Put(ref text, $"{code}{key}#", () => value(key)))
                return;
    }

    /// <returns>Whether to look for more codes. False if the text has become too long, or if nothing was replaced. For example, nothing is
    /// replaced if the code ends with "7#", but the text contains "07#".</returns>
    private static bool Put(ref string text, string code, Func<string?> read)
    {
        var (before, value) = (text, read());
        Tarv.GUI.FoundCodes?.Add(new(code, read, value));
        text = text.Replace(code, value, StringComparison.Ordinal);
        return text != before && text.Length < LongestText;
    }

    #endregion

    /// <summary>
    /// Formats a value with a format string from the project's data. If the format string is invalid, uses the value's default format.
    /// </summary>
    internal static string Format(IFormattable value, string format)
    {
        try
        {
            return value.ToString(format, CultureInfo.CurrentCulture);
        }
        catch (FormatException)
        {
            return value.ToString(null, CultureInfo.CurrentCulture);
        }
    }
}
