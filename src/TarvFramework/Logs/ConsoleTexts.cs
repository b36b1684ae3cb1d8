using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// Turns an event into a line of the console. In all of them "%n", "%d", "%i" stand for the name, the description and the
/// icon of what it is about, and "%un", "%ud", "%ui" for those of who did it.
/// </summary>
public abstract class BaseConsoleText : BaseData
{
    public bool enabled = true;

    /// <summary>The line's console type, by which HUDs choose which lines they show.</summary>
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text;

    protected BaseConsoleText(string text = "") => this.text = PerLanguage.Text(text);

    protected static ConsoleSettings Settings => Tarv.ConsoleSettings;

    /// <summary>Without consoles nobody reads the line.</summary>
    protected bool IsRead => enabled && (Settings.useCombatantConsoles || Tarv.Game.Console.Enabled);

    /// <summary>Adds the line to the game's console and to those of the combatants.</summary>
    protected void Print(string line, params ReadOnlySpan<Combatant?> combatants)
    {
        Tarv.Game.Console.AddLine(line, typeID);
        if (!Settings.useCombatantConsoles)
            return;
        foreach (var combatant in combatants)
            combatant?.Console?.AddLine(line, typeID);
    }
}

/// <summary>An ability or item that is used. "%un" … the user, "%tn" … the targets, "%tsv" how their status changes.</summary>
public class ConsoleTextActionPreview : BaseConsoleText
{
    /// <summary>Writes a line for each target; otherwise one for all.</summary>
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

/// <summary>An action without a target.</summary>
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

/// <summary>An action with one target, "%tn" ….</summary>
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

/// <summary>An AI behaviour or ruleset of the player's; "%tn" … its type, "%" how many.</summary>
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

/// <summary>"%tn" … the type of a combatant, "%cn" … its class, "%lvl" and "%clvl" their levels.</summary>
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

/// <summary>"%tn" … the type of a recipe, "%" how many.</summary>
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

/// <summary>"%" the durability of a piece, "%c" its change, "%m" the most that it can have; "%1" and "%2" and the like with decimals.</summary>
public class ConsoleTextDurability : BaseConsoleText
{
    /// <summary>Writes the change without a sign.</summary>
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

/// <summary>"%un" all members of a group.</summary>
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

/// <summary>"%un" whose inventory it is, "%" how many.</summary>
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

/// <summary>Learning and forgetting, quests and research trees.</summary>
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

/// <summary>"%" the new level.</summary>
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

/// <summary>A status effect that comes or goes.</summary>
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

/// <summary>"%" the change of a status value.</summary>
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

/// <summary>Research that starts and ends.</summary>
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
