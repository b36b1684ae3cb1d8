using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of the console's texts. "%n", "%d" and "%i" are the name, description and icon of what the line is about. In most
/// texts, "%un", "%ud" and "%ui" are those of the acting combatant.
/// </summary>
public abstract class BaseConsoleText : BaseData
{
    public bool enabled = true;

    /// <summary>The type of the line. HUDs use it to choose which lines they show.</summary>
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text;

    protected BaseConsoleText(string text = "") => this.text = PerLanguage.Text(text);

    protected static ConsoleSettings Settings => Tarv.ConsoleSettings;

    /// <summary>Whether the text is enabled, and there is a console that can show it.</summary>
    protected bool IsRead => enabled && (Settings.useCombatantConsoles || Tarv.Game.Console.Enabled);

    /// <summary>Adds the line to the game's console, and to the given combatants' own consoles if they have any.</summary>
    protected void Print(string line, params ReadOnlySpan<Combatant?> combatants)
    {
        Tarv.Game.Console.AddLine(line, typeID);
        if (!Settings.useCombatantConsoles)
            return;
        foreach (var combatant in combatants)
            combatant?.Console?.AddLine(line, typeID);
    }
}

/// <summary>
/// A line about an ability or item that a combatant chooses, uses or stops casting. "%un" is the user, "%tn" the targets. "%tsv" is the
/// change of the target's status values, or nothing if <see cref="usePerCombatant"/> is false.
/// </summary>
public class ConsoleTextActionPreview : BaseConsoleText
{
    /// <summary>Whether to write a separate line for each target, instead of one line for all targets.</summary>
    public bool usePerCombatant;

    public ConsoleTextActionPreview() { }

    public ConsoleTextActionPreview(string text) : base(text) { }

    public void Print(
        Combatant user, List<Combatant>? targets, Dictionary<Combatant, StatusChangeInformation>? statusChanges = null,
        IContent? content = null)
    {
        if (!IsRead || !Settings.actionRange.InRange(user))
            return;
        var line = text.Spoken().FillContent(user, "u");
        if (targets is { Count: > 0 } && usePerCombatant)
            foreach (var target in targets)
                Print(line.FillContent(target, "t").Fill(("%tsv", GetChanges(target, statusChanges))).FillContent(content),
                    user, target == user ? null : target);
        else
        {
            var names = OwnOrDefault.Of(Settings.ownActionTargetNames, Settings.actionTargetNames, Tarv.TextDisplaySettings.combatantNameList);
            Print(line.Fill(("%tn", names.GetNames(targets)), ("%tsv", "")).FillContent(content), [user, .. targets?.Where(target => target != user) ?? []]);
        }
    }

    private static string GetChanges(Combatant target, Dictionary<Combatant, StatusChangeInformation>? statusChanges) =>
        statusChanges?.GetValueOrDefault(target) is { } change ? Settings.actionStatusValueChanges.GetValueText(target, change.statusValue, false) : "";
}

/// <summary>A line about an action without a target, for example about a combatant who defends.</summary>
public class ConsoleTextActionSimple : BaseConsoleText
{
    public ConsoleTextActionSimple() { }

    public ConsoleTextActionSimple(string text) : base(text) { }

    public void Print(Combatant user)
    {
        if (IsRead && Settings.actionRange.InRange(user))
            Print(text.Spoken().FillContent(user, "u"), user);
    }
}

/// <summary>A line about an action with one target. "%tn", "%td" and "%ti" are the target's name, description and icon.</summary>
public class ConsoleTextActionSingle : BaseConsoleText
{
    public ConsoleTextActionSingle() { }

    public ConsoleTextActionSingle(string text) : base(text) { }

    public void Print(Combatant user, Combatant target)
    {
        if (IsRead && Settings.actionRange.InRange(user))
            Print(text.Spoken().FillContent(user, "u").FillContent(target, "t"), user, target == user ? null : target);
    }
}

/// <summary>
/// A line about an AI behaviour or ruleset that the player gains or loses. "%tn", "%td" and "%ti" are the name,
/// description and icon of its type, "%" is the quantity.
/// </summary>
public class ConsoleTextAI : BaseConsoleText
{
    public ConsoleTextAI() { }

    public ConsoleTextAI(string text) : base(text) { }

    public void Print(IContent content, int quantity)
    {
        if (enabled && Tarv.Game.Console.Enabled)
            Print(text.Spoken().FillContent(content.GetTypeContent(), "t").FillContent(content).Fill(("%", Culture.Text(quantity))));
    }
}

/// <summary>
/// A line about a combatant who joins or leaves the player's group. "%tn", "%td" and "%ti" are the name, description and icon of
/// the combatant's type; "%cn", "%cd" and "%ci" are those of the class. "%lvl" is the level, "%clvl" the class level.
/// </summary>
public class ConsoleTextCombatant : BaseConsoleText
{
    public ConsoleTextCombatant() { }

    public ConsoleTextCombatant(string text) : base(text) { }

    public void Print(Combatant combatant)
    {
        if (IsRead)
            Print(text.Spoken()
                .FillContent(combatant).FillContent(combatant.GetTypeContent(), "t").FillContent(Tarv.Classes.Get(combatant.ClassID), "c")
                .Fill(("%lvl", Culture.Text(combatant.Level)), ("%clvl", Culture.Text(combatant.ClassLevel))), combatant);
    }
}

/// <summary>
/// A line about a crafting recipe. "%tn", "%td" and "%ti" are the name, description and icon of its type, "%" is the quantity.
/// </summary>
public class ConsoleTextCrafting : BaseConsoleText
{
    public ConsoleTextCrafting() { }

    public ConsoleTextCrafting(string text) : base(text) { }

    public void PrintNoRange(Combatant user, IContent? content, int quantity)
    {
        if (IsRead)
            Print(text.Spoken().FillContent(user, "u").FillContent(content?.GetTypeContent(), "t").FillContent(content)
                .Fill(("%", Culture.Text(quantity))), user);
    }

    public void PrintLearnRange(Combatant user, IContent? content, int quantity)
    {
        if (IsRead && Settings.learningRange.InRange(user))
            PrintNoRange(user, content, quantity);
    }

    public void PrintForgetRange(Combatant user, IContent? content, int quantity)
    {
        if (IsRead && Settings.forgettingRange.InRange(user))
            PrintNoRange(user, content, quantity);
    }
}

/// <summary>
/// A console line about the durability of a weapon or armour. "%" is the durability, "%c" its change and "%m" its maximum. A digit
/// after a code sets the number of decimals, for example "%c1".
/// </summary>
public class ConsoleTextDurability : BaseConsoleText
{
    /// <summary>Whether the change is written without a sign.</summary>
    public bool absoluteChange;

    public ConsoleTextDurability() { }

    public ConsoleTextDurability(string text) : base(text) { }

    public void Print(Combatant combatant, EquipShortcut equip, float change)
    {
        if (IsRead)
            Print(text.Spoken().FillContent(combatant, "u").FillContent(equip).FillNumber("%c", absoluteChange ? Math.Abs(change) : change)
                .FillNumber("%m", equip.MaxDurability).FillNumber("%", equip.Durability), combatant);
    }
}

/// <summary>A line about an ability that a whole group learns or forgets. "%un" lists the names of its members.</summary>
public class ConsoleTextGroupLearning : BaseConsoleText
{
    public ConsoleTextGroupLearning() { }

    public ConsoleTextGroupLearning(string text) : base(text) { }

    public void PrintNoRange(List<Combatant> owners, IContentSimple content, bool isLearning)
    {
        if (!IsRead)
            return;
        var names = OwnOrDefault.Of(isLearning ? Settings.ownLearningGroupNames : Settings.ownForgettingGroupNames,
            isLearning ? Settings.learningGroupNames : Settings.forgettingGroupNames, Tarv.TextDisplaySettings.combatantNameList);
        Print(text.Spoken().Fill(("%un", names.GetNames(owners))).FillContent(content), [.. owners]);
    }

    public void PrintLearnRange(List<Combatant> owners, IContentSimple content)
    {
        if (IsRead && owners.Exists(Settings.learningRange.InRange))
            PrintNoRange(owners, content, true);
    }

    public void PrintForgetRange(List<Combatant> owners, IContentSimple content)
    {
        if (IsRead && owners.Exists(Settings.forgettingRange.InRange))
            PrintNoRange(owners, content, false);
    }
}

/// <summary>A line about something that an inventory gains or loses. "%un" is the inventory's owner, "%" the quantity.</summary>
public class ConsoleTextInventory : BaseConsoleText
{
    public ConsoleTextInventory() { }

    public ConsoleTextInventory(string text) : base(text) { }

    public void Print(Combatant owner, IContentSimple content, int quantity)
    {
        if (IsRead)
            Print(Fill(Names.GetName(owner), content, quantity), owner);
    }

    public void Print(List<Combatant> owners, IContentSimple content, int quantity)
    {
        if (IsRead)
            Print(Fill(Names.GetNames(owners), content, quantity), [.. owners]);
    }

    private static CombatantNamesDisplay Names =>
        OwnOrDefault.Of(Settings.ownInventoryOwnerNames, Settings.inventoryOwnerNames, Tarv.TextDisplaySettings.combatantNameList);

    private string Fill(string names, IContentSimple content, int quantity) =>
        text.Spoken().Fill(("%un", names)).FillContent(content).Fill(("%", Culture.Text(quantity)));
}

/// <summary>A line about something that is learned or forgotten, or about a quest or research tree.</summary>
public class ConsoleTextLearning : BaseConsoleText
{
    public ConsoleTextLearning() { }

    public ConsoleTextLearning(string text) : base(text) { }

    public void PrintNoRange(Combatant? user, IContentSimple? content)
    {
        if (IsRead)
            Print(text.Spoken().FillContent(user, "u").FillContent(content), user);
    }

    public void PrintLearnRange(Combatant? user, IContentSimple? content)
    {
        if (IsRead && Settings.learningRange.InRange(user))
            PrintNoRange(user, content);
    }

    public void PrintForgetRange(Combatant? user, IContentSimple? content)
    {
        if (IsRead && Settings.forgettingRange.InRange(user))
            PrintNoRange(user, content);
    }
}

/// <summary>A line about a new level that a combatant, ability or piece of equipment has reached. "%" is this level.</summary>
public class ConsoleTextLevelUp : BaseConsoleText
{
    public ConsoleTextLevelUp() { }

    public ConsoleTextLevelUp(string text) : base(text) { }

    public void Print(Combatant user, IContentSimple content, int level)
    {
        if (IsRead && Settings.levelUpRange.InRange(user))
            Print(text.Spoken().FillContent(user, "u").FillContent(content).Fill(("%", Culture.Text(level))), user);
    }
}

/// <summary>A line about a status effect that is added, renewed or removed.</summary>
public class ConsoleTextStatusEffect : BaseConsoleText
{
    public ConsoleTextStatusEffect() { }

    public ConsoleTextStatusEffect(string text) : base(text) { }

    public void Print(Combatant user, IContentSimple? content)
    {
        if (IsRead && Settings.statusRange.InRange(user))
            Print(text.Spoken().FillContent(user, "u").FillContent(content), user);
    }
}

/// <summary>A line about a changed status value. "%" is the amount of the change, or the new value if the value was set directly.</summary>
public class ConsoleTextStatusValue : BaseConsoleText
{
    public ConsoleTextStatusValue() { }

    public ConsoleTextStatusValue(string text) : base(text) { }

    public void Print(Combatant user, IContentSimple? content, int change)
    {
        if (IsRead && Settings.statusRange.InRange(user))
            Print(text.Spoken().FillContent(user, "u").FillContent(content).Fill(("%", Culture.Text(change))), user);
    }
}

/// <summary>A line about research that is started, cancelled or finished.</summary>
public class ConsoleTextResearchItem : BaseConsoleText
{
    public ConsoleTextResearchItem() { }

    public ConsoleTextResearchItem(string text) : base(text) { }

    public void Print(Combatant user, ResearchItem item)
    {
        if (IsRead)
            Print(item.FillNotice(text.Spoken(), user), user);
    }
}
