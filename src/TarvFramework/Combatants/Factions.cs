using System;
using Halden;

namespace TarvFramework;

/// <summary>A side that groups belong to. Its sympathy for the others makes friends and enemies.</summary>
public class FactionSetting : BaseContentData
{
    // How its sympathy changes for those who kill its members or take what belongs to it.

    /// <summary>What the killing of a member adds to how the faction thinks of the killer's; below 0 it thinks worse.</summary>
    public float changeKill = -1;

    /// <summary>What the theft of an item adds to how the faction thinks of the thief's; below 0 it thinks worse.</summary>
    public float changeItem = -1;

    /// <summary>What the theft of money adds to how the faction thinks of the thief's; below 0 it thinks worse.</summary>
    public float changeMoney = -1;

    /// <summary>One entry for each faction benefit: true for those that the faction can grant.</summary>
    [TarvEditorArray(TarvDataType.FactionBenefit)] public bool[] benefits = PerEntry.Of(TarvDataType.FactionBenefit, false);

    /// <summary>The event that runs when the faction's phase begins; only in phase battles.</summary>
    public TarvPhaseChangeEvent? phaseStartAsset;
    public TarvPhaseChangeEvent? phaseEndAsset;

    /// <summary>Texts about the faction that codes, as "%ft0%" for the first, put into other texts.</summary>
    public FactionText[] factionText = [];

    public FactionSetting() { }

    public FactionSetting(string name) : base(name) { }

    protected override string IconWord => "faction";

    public string GetFactionText(int index) =>
        index >= 0 && index < factionText.Length ? factionText[index].text.Spoken().FillContent(this) : "";

    /// <summary>"%ft0%" stands for its first text, and so on, also within these texts.</summary>
    public string ReplaceFactionTexts(string text) => ReplaceFactionTexts(text, []);

    /// <param name="open">A text inside itself would never end, and is left out.</param>
    private string ReplaceFactionTexts(string text, int[] open) =>
        Replace(text, index => Array.IndexOf(open, index) >= 0 ? "" : ReplaceFactionTexts(GetFactionText(index), [.. open, index]));

    /// <summary>Drops the codes where no faction is at hand.</summary>
    public static string ReplaceFactionTextsEmpty(string text) => Replace(text, static _ => "");

    private static string Replace(string text, Func<int, string> textOf)
    {
        for (var at = text.IndexOf("%ft"); at >= 0; at = text.IndexOf("%ft", at))
        {
            var end = text.IndexOf('%', at + 3);
            if (end < 0)
                break;
            if (!int.TryParse(text.AsSpan(at + 3, end - at - 3), out var index))
            {
                EngineLog.Warning("Wrong use of text code: %ft");
                break;
            }
            var filled = textOf(index);
            text = text[..at] + filled + text[(end + 1)..];
            // What was filled in holds no codes any more.
            at += filled.Length;
        }
        return text;
    }
}

public class FactionText : BaseData
{
    /// <summary>The text, in each language; "%n", "%d" and "%i" are the faction's name, description and icon.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

/// <summary>What a faction grants to another one while its sympathy lies between two bounds, both included.</summary>
public class FactionBenefit : BaseContentData
{
    public float min = -1000;
    public float max = 1000;

    // Factors on the prices in its shops.

    /// <summary>Multiplies the prices at which the faction's shops sell: 0.9 is a tenth less.</summary>
    public float buyMod = 1;

    /// <summary>Multiplies the prices at which the faction's shops buy: 1.1 is a tenth more.</summary>
    public float sellMod = 1;

    public FactionBenefit() { }

    public FactionBenefit(string name) : base(name) { }

    protected override string IconWord => "factionbenefit";

    public bool InSympathyRange(float value) => min <= value && value <= max;
}

public class FactionBenefitsSettings(TarvProjectAsset project) : LanguageListSettings<FactionBenefit>(project)
{
    public FactionBenefit[] data = [new("Default Benefit")];

    public override string FILENAME => "factionBenefits";
    public override TarvDataType DataType => TarvDataType.FactionBenefit;
    protected override ref FactionBenefit[] Entries => ref data;

    protected override FactionBenefit NewEntry() => new("New");
}

public class FactionsSettings(TarvProjectAsset project) : LanguageListSettings<FactionSetting>(project)
{
    public FactionSetting[] data = [new("Player"), new("Enemies"), new("Allies")];

    public override string FILENAME => "factions";
    public override TarvDataType DataType => TarvDataType.Faction;
    protected override ref FactionSetting[] Entries => ref data;
    protected override string Word => "Faction";

    protected override FactionSetting NewEntry() => new("New");
}

/// <summary>A game event for each side, as seen from the player.</summary>
public class FactionEventSetting : BaseData
{
    /// <summary>The event for all members of the player's group.</summary>
    public TarvGameEvent? playerEvent;
    public TarvGameEvent? allyEvent;
    public TarvGameEvent? enemyEvent;

    public bool HasEvent(Combatant? combatant) => EventFor(combatant).IsAlive();

    /// <summary>Without an event it has finished at once.</summary>
    public void StartEvent(Combatant? combatant, Notify? finishedCallback)
    {
        var (asset, at) = (EventFor(combatant), combatant?.SpawnedObject.Alive() ?? Tarv.Core.RootObject);
        if (asset.IsAlive() && at.IsAlive())
            at.Add<GameEventTicker>().StartEvent(asset, combatant, null, inPause: false, finishedCallback);
        else
            finishedCallback?.Invoke();
    }

    private TarvGameEvent? EventFor(Combatant? combatant) => combatant == null ? null
        : combatant.IsPlayerControlled() ? playerEvent
        : combatant.IsEnemy(Tarv.Game.ActiveGroup.Leader) ? enemyEvent : allyEvent;
}
