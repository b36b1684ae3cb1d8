using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// A faction, to which groups of combatants can belong. Its sympathy for other factions decides which of them are friends and which are
/// enemies.
/// </summary>
public class FactionSetting : BaseContentData
{
    /// <summary>
    /// How much the sympathy between the faction and an attacker's faction changes when a member is killed. Negative values lower it.
    /// </summary>
    public float changeKill = -1;

    /// <summary>
    /// How much the sympathy between the faction and a thief's faction changes when an item is stolen from the faction. Negative values
    /// lower it.
    /// </summary>
    public float changeItem = -1;

    /// <summary>
    /// How much the sympathy between the faction and a thief's faction changes when money is stolen from the faction. Negative values
    /// lower it.
    /// </summary>
    public float changeMoney = -1;

    /// <summary>Which benefits the faction can grant: true or false for each benefit in the project's list.</summary>
    [TarvEditorArray(TarvDataType.FactionBenefit)] public bool[] benefits = PerEntry.Of(TarvDataType.FactionBenefit, false);

    /// <summary>
    /// The event that runs at the start of the faction's phase, before its members choose their actions; null for none. Used only in
    /// phase battles.
    /// </summary>
    public TarvPhaseChangeEvent? phaseStartAsset;
    public TarvPhaseChangeEvent? phaseEndAsset;

    /// <summary>Texts about the faction that other texts can include with codes: "%ft0%" for the first one, and so on.</summary>
    public FactionText[] factionText = [];

    public FactionSetting() { }

    public FactionSetting(string name) : base(name) { }

    protected override string IconWord => "faction";

    public string GetFactionText(int index) =>
        index >= 0 && index < factionText.Length ? factionText[index].text.Spoken().FillContent(this) : "";

    /// <summary>Replaces the codes "%ft0%" and so on with the faction's texts. These can contain such codes too.</summary>
    public string ReplaceFactionTexts(string text) => ReplaceFactionTexts(text, []);

    /// <param name="open">Indexes of the texts that are being filled in. Codes for them are
    /// removed, so that no text contains itself.</param>
    private string ReplaceFactionTexts(string text, int[] open) =>
        Replace(text, index => Array.IndexOf(open, index) >= 0 ? "" : ReplaceFactionTexts(GetFactionText(index), [.. open, index]));

    /// <summary>Removes all codes for faction texts. Used if there is no faction whose texts could replace them.</summary>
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
            // The inserted text contains no more codes, so the search continues after it.
            at += filled.Length;
        }
        return text;
    }
}

public class FactionText : BaseData
{
    /// <summary>The text in each language. "%n", "%d" and "%i" are the faction's name, description and icon.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

/// <summary>
/// A benefit that a faction grants another faction, such as lower prices. It applies while the sympathy for the other
/// faction is between <see cref="min"/> and <see cref="max"/>.
/// </summary>
public class FactionBenefit : BaseContentData
{
    public float min = -1000;
    public float max = 1000;

    /// <summary>The factor for prices when the player buys in the faction's shops. With 0.9, everything is 10% cheaper.</summary>
    public float buyMod = 1;

    /// <summary>The factor for prices when the player sells in the faction's shops. With 1.1, the player gets 10% more.</summary>
    public float sellMod = 1;

    public FactionBenefit() { }

    public FactionBenefit(string name) : base(name) { }

    protected override string IconWord => "factionbenefit";

    public bool InSympathyRange(float value) => min <= value && value <= max;
}

public class FactionBenefitsSettings(TarvProjectAsset project) : LanguageListSettings<FactionBenefit>(project, [new("Default Benefit")])
{
    public override string FILENAME => "factionBenefits";
    public override TarvDataType DataType => TarvDataType.FactionBenefit;
}

public class FactionsSettings(TarvProjectAsset project) : LanguageListSettings<FactionSetting>(project, [new("Player"), new("Enemies"), new("Allies")])
{
    public override string FILENAME => "factions";
    public override TarvDataType DataType => TarvDataType.Faction;
}

/// <summary>
/// The game events that run on a certain occasion, such as the start of a turn. There is one event for members of
/// the player's group, one for allies and one for enemies.
/// </summary>
public class FactionEventSetting : BaseData
{
    /// <summary>
    /// The event that is started for a member of the player's group, for example when the member's turn starts; null for none.
    /// </summary>
    public TarvGameEvent? playerEvent;
    public TarvGameEvent? allyEvent;
    public TarvGameEvent? enemyEvent;

    public bool HasEvent(Combatant? combatant) => EventFor(combatant).IsAlive();

    /// <summary>
    /// Starts the event for the combatant's side: the player's group, allies or enemies. Calls the callback when the event
    /// has ended, or immediately if that side has no event.
    /// </summary>
    public void StartEvent(Combatant? combatant, Notify? finishedCallback)
    {
        var asset = EventFor(combatant);
        var at = combatant?.SpawnedObject.Alive() ?? Tarv.Core.RootObject;
        if (asset.IsAlive() && at.IsAlive())
            at.Add<GameEventTicker>().StartEvent(asset, combatant, null, inPause: false, finishedCallback);
        else
            finishedCallback?.Invoke();
    }

    private TarvGameEvent? EventFor(Combatant? combatant) => combatant == null ? null
        : combatant.IsPlayerControlled() ? playerEvent
        : combatant.IsEnemy(Tarv.Game.ActiveGroup.Leader) ? enemyEvent : allyEvent;
}
