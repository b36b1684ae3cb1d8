using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// Turns an event into a line of the console. In all of them "%n", "%d", "%i" stand for the name, the description and the
/// icon of what it is about, and "%un", "%ud", "%ui" for those of who did it.
/// </summary>
public abstract class BaseConsoleText : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text;

    protected BaseConsoleText(string text = "") => this.text = PerLanguage.Text(text);

    /// <summary>Without consoles nobody reads the line.</summary>
    protected void Print()
    {
        if (enabled && (Tarv.ConsoleSettings.useConsole || Tarv.ConsoleSettings.useCombatantConsoles))
            throw new NotImplementedException();
    }
}

/// <summary>An ability or item that is used. "%un" … the user, "%tn" … the targets, "%tsv" how their status changes.</summary>
public class ConsoleTextActionPreview : BaseConsoleText
{
    /// <summary>A line for each target, not one for all.</summary>
    public bool usePerCombatant;

    public ConsoleTextActionPreview() { }

    public ConsoleTextActionPreview(string text) : base(text) { }

    public void Print(
        Combatant user, List<Combatant>? targets, Dictionary<Combatant, StatusChangeInformation>? statusChanges,
        IContent? content) => Print();
}

/// <summary>An action without a target.</summary>
public class ConsoleTextActionSimple : BaseConsoleText
{
    public ConsoleTextActionSimple() { }

    public ConsoleTextActionSimple(string text) : base(text) { }

    public void Print(Combatant user) => Print();
}

/// <summary>An action with one target, "%tn" ….</summary>
public class ConsoleTextActionSingle : BaseConsoleText
{
    public ConsoleTextActionSingle() { }

    public ConsoleTextActionSingle(string text) : base(text) { }

    public void Print(Combatant user, Combatant target) => Print();
}

/// <summary>An AI behaviour or ruleset of the player's; "%tn" … its type, "%" how many.</summary>
public class ConsoleTextAI : BaseConsoleText
{
    public ConsoleTextAI() { }

    public ConsoleTextAI(string text) : base(text) { }

    public void Print(IContent content, int quantity) => Print();
}

/// <summary>"%tn" … the type of a combatant, "%cn" … its class, "%lvl" and "%clvl" their levels.</summary>
public class ConsoleTextCombatant : BaseConsoleText
{
    public ConsoleTextCombatant() { }

    public ConsoleTextCombatant(string text) : base(text) { }

    public void Print(Combatant combatant) => Print();
}

/// <summary>"%tn" … the type of a recipe, "%" how many.</summary>
public class ConsoleTextCrafting : BaseConsoleText
{
    public ConsoleTextCrafting() { }

    public ConsoleTextCrafting(string text) : base(text) { }

    public void PrintNoRange(Combatant user, IContent? content, int quantity) => Print();

    public void PrintLearnRange(Combatant user, IContent? content, int quantity) => Print();

    public void PrintForgetRange(Combatant user, IContent? content, int quantity) => Print();
}

/// <summary>"%" the durability of a piece, "%c" its change, "%m" the most that it can have; "%1" and "%2" and the like with decimals.</summary>
public class ConsoleTextDurability : BaseConsoleText
{
    /// <summary>The change has no sign.</summary>
    public bool absoluteChange;

    public ConsoleTextDurability() { }

    public ConsoleTextDurability(string text) : base(text) { }

    public void Print(Combatant combatant, EquipShortcut equip, float change) => Print();
}

/// <summary>"%un" all members of a group.</summary>
public class ConsoleTextGroupLearning : BaseConsoleText
{
    public ConsoleTextGroupLearning() { }

    public ConsoleTextGroupLearning(string text) : base(text) { }

    public void PrintNoRange(List<Combatant> owners, IContentSimple content, bool isLearning) => Print();

    public void PrintLearnRange(List<Combatant> owners, IContentSimple content) => Print();

    public void PrintForgetRange(List<Combatant> owners, IContentSimple content) => Print();
}

/// <summary>"%un" whose inventory it is, "%" how many.</summary>
public class ConsoleTextInventory : BaseConsoleText
{
    public ConsoleTextInventory() { }

    public ConsoleTextInventory(string text) : base(text) { }

    public void Print(Combatant owner, IContentSimple content, int quantity) => Print();

    public void Print(List<Combatant> owners, IContentSimple content, int quantity) => Print();
}

/// <summary>Learning and forgetting, quests and research trees.</summary>
public class ConsoleTextLearning : BaseConsoleText
{
    public ConsoleTextLearning() { }

    public ConsoleTextLearning(string text) : base(text) { }

    public void PrintNoRange(Combatant? user, IContentSimple? content) => Print();

    public void PrintLearnRange(Combatant? user, IContentSimple? content) => Print();

    public void PrintForgetRange(Combatant? user, IContentSimple? content) => Print();
}

/// <summary>"%" the new level.</summary>
public class ConsoleTextLevelUp : BaseConsoleText
{
    public ConsoleTextLevelUp() { }

    public ConsoleTextLevelUp(string text) : base(text) { }

    public void Print(Combatant user, IContentSimple content, int level) => Print();
}

/// <summary>A status effect that comes or goes.</summary>
public class ConsoleTextStatusEffect : BaseConsoleText
{
    public ConsoleTextStatusEffect() { }

    public ConsoleTextStatusEffect(string text) : base(text) { }

    public void Print(Combatant user, IContentSimple? content) => Print();
}

/// <summary>"%" the change of a status value.</summary>
public class ConsoleTextStatusValue : BaseConsoleText
{
    public ConsoleTextStatusValue() { }

    public ConsoleTextStatusValue(string text) : base(text) { }

    public void Print(Combatant user, IContentSimple? content, int change) => Print();
}

/// <summary>Research that starts and ends.</summary>
public class ConsoleTextResearchItem : BaseConsoleText
{
    public ConsoleTextResearchItem() { }

    public ConsoleTextResearchItem(string text) : base(text) { }

    public void Print(Combatant user, ResearchItem item) => Print();
}
