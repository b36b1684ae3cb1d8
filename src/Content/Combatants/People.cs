/*
 * Holds one table that gives each listed combatant a group and a name and description in three
 * languages, and hands these out to the code that builds the combatants. Name and Introduce both
 * look people up through Get, which fails on an ID without an entry, and both let Words.Named
 * arrange the texts by language. Portrait doesn't use the table: it goes by a figure's template
 * name and the picture files in the content folder. CombatantTypes fills the framework's section
 * with the groups themselves, and the two classes are linked only by CombatantTypeID, which
 * Introduce stores as a number.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>The names of all combatants, and what the travel journal says about them.</summary>
internal static class People
{
    /// <param name="Languages">Name and description in Japanese, English and Chinese. The journal
    /// leaves out people without a description.</param>
    private sealed record Person(CombatantTypeID Type, params (string Name, string Description)[] Languages);

    /// <summary>
    /// Only the position of a pair tells its language, and the compiler checks neither the order
    /// nor the number of pairs, so a new entry must give Japanese, English and Chinese in that
    /// order. Somebody who needs a name but no place in the journal still gets three pairs, with ""
    /// as each description, as the Watchman does.
    /// </summary>
    private static readonly Entries<CombatantID, Person> people = new()
    {
        [CombatantID.Swordsman] = new(CombatantTypeID.Others,
            ("剣士", "父の刀とともに旅をする。"),
            ("Swordsman", "On the road with your father's sword."),
            ("剑客", "带着父亲的刀走在路上。")),
        [CombatantID.Ronin] = new(CombatantTypeID.Others,
            ("浪人", "春の門で一太刀を練る。\n構えに隙はないが、打ち終わりは別だ。"),
            ("Ronin", "Practises his stroke at the Spring Gate. Nothing gets past his blade until it has struck."),
            ("浪人", "在春之门前练他那一刀。架势毫无破绽，出刀之后却不然。")),
        [CombatantID.Spearman] = new(CombatantTypeID.Others,
            ("槍使い", "竹林の社を守る。\n高く構えれば突き、後ろへ回せば薙ぐ。"),
            ("Spearman", "Guards the shrine in the bamboo. Spear high, he thrusts. Spear back, he sweeps."),
            ("长枪客", "守着竹林神社。枪高举便刺，枪后甩便扫。")),
        [CombatantID.Giant] = new(CombatantTypeID.Others,
            ("大男", "大太刀は遅いが、誰にも受けられない。"),
            ("Giant", "His great sword is slow, but no guard stops it."),
            ("巨汉", "大刀虽慢，却无人挡得住。")),
        [CombatantID.Twinblade] = new(CombatantTypeID.Others,
            ("二刀使い", "大男の相棒。一息に二度斬る。"),
            ("Twinblade", "The giant's friend. He cuts twice in one breath."),
            ("双刀客", "巨汉的搭档，一口气斩两刀。")),
        [CombatantID.Master] = new(CombatantTypeID.Others,
            ("師範", "故郷の道場の師範。見た太刀を忘れない。"),
            ("Master", "Your master from home. He never forgets a cut."),
            ("师父", "故乡道场的师父。见过的刀，他都记得。")),
        [CombatantID.Pupil] = new(CombatantTypeID.School,
            ("門弟", "入門して二年。振りかぶりが大きく、打つ前に息を吸う。"),
            ("Pupil", "Two years in the yard. He raises his sword too high, and takes a breath before he strikes."),
            ("弟子", "入门两年。举刀太高，出手前总要先吸口气。")),
        [CombatantID.PupilWithTwoBlades] = new(CombatantTypeID.School,
            ("師範代", "道場主の留守をあずかる。二本目の刀は、負けぬための用心だという。"),
            ("Elder pupil", "He minds the yard while the owner is away. The second sword, he says, is so that he needn't lose."),
            ("大弟子", "馆主不在，由他看管练武场。他说第二把刀是为了不输。")),
        [CombatantID.SparringPartner] = new(CombatantTypeID.School,
            ("稽古相手", "稽古でも手を抜かない。\n打ち終えて刃が下りたところが隙だ。"),
            ("Sparring partner", "He never holds back, not even in practice. Strike when his blade has come down."),
            ("陪练", "练习也毫不留情。他一刀落下，才有破绽。")),
        [CombatantID.BoardPupil] = new(CombatantTypeID.School,
            ("兵法の門弟", "升目の上で腕を磨く。焙烙玉を恐れない。"),
            ("Pupil of tactics", "Trains on the board, and isn't afraid of fire pots."),
            ("兵法弟子", "在棋盘上磨练身手，不怕火油罐。")),
        [CombatantID.BoardLancer] = new(CombatantTypeID.School,
            ("槍の門弟", "一マス向こうまで届く槍を使う。\n間を一マス空けても油断するな。"),
            ("Pupil with a spear", "His spear reaches two squares. A gap of one won't save you."),
            ("长枪弟子", "长枪能刺到隔一格的对手。隔开一格也别大意。")),
        [CombatantID.Highwayman] = new(CombatantTypeID.Robbers,
            ("追いはぎ", "旅人を見れば追ってくるが、遠くまでは来ない。"),
            ("Highwayman", "Chases any traveller he sees, but never far from his den."),
            ("拦路强盗", "一见旅人就追，却不肯离老巢太远。")),
        [CombatantID.Runaway] = new(CombatantTypeID.Robbers,
            ("臆病な大男", "体は大きいが、気は小さい。懐には銭がある。"),
            ("Timid giant", "A big man, but easily frightened. His purse is full."),
            ("胆小的巨汉", "块头大，胆子小，钱袋却是满的。")),
        [CombatantID.FireThrower] = new(CombatantTypeID.Robbers,
            ("火術使い", "刃を嫌い、焙烙玉を投げる。近づくと逃げる。"),
            ("Fire thrower", "Hates blades, loves fire pots. Come near, and he runs."),
            ("火术师", "讨厌刀刃，爱扔火油罐。靠近他就跑。")),
        [CombatantID.Watchman] = new(CombatantTypeID.Others, ("見回り", ""), ("Watchman", ""), ("巡夜人", "")),
        [CombatantID.WatchBoy] = new(CombatantTypeID.Others, ("見習い", ""), ("Apprentice", ""), ("学徒", "")),
        [CombatantID.Companion] = new(CombatantTypeID.Others,
            ("甚八", "仕官の口を探して三年。茶と、よい連れがあればいい。"),
            ("Jinpachi", "Three years in search of a lord. Tea and company will do."),
            ("甚八", "浪迹三年，未遇明主。有茶、有好伴便足矣。")),
        [CombatantID.Accomplice] = new(CombatantTypeID.Robbers,
            ("片目", "一人では襲わない。\n刀を振りかぶったら、次は重い一撃が来る。防御しろ。"),
            ("One-Eye", "Never robs alone. When he raises his blade, a heavy blow comes next: defend yourself."),
            ("独眼", "从不单干。他举起刀来，下一击必重：要防御。")),
    };

    /// <summary>Returns a combatant's name in all languages, in the order in which the project lists the languages.</summary>
    public static string[] Name(CombatantID who) => Array.ConvertAll(Words.Named(Get(who).Languages), static words => words.name);

    /// <summary>
    /// Changes the setting that it is given. Both values are worked out before either is assigned,
    /// so if the combatant has no entry, the exception leaves the setting as it was. For the
    /// Highwayman, typeID becomes the number of CombatantTypeID.Robbers, the group that
    /// CombatantTypes calls "Robber".
    /// </summary>
    public static void Introduce(CombatantID who, CombatantSetting setting) =>
        (setting.languageInfo, setting.typeID) = (Words.Named(Get(who).Languages), (int)Get(who).Type);

    /// <param name="figure">The name of the figure's template. The result is empty for a new figure, since its
    /// portrait can only be taken in the running game.</param>
    public static CombatantPrefabViewPortrait[] Portrait(string figure)
    {
        // The path is relative to the content folder: the figure "ronin" would give
        // "Pictures/portrait-ronin.jpg". The check for the file puts the folder in front, while
        // Assets.Load gets the path as it stands.
        var picture = $"Pictures/portrait-{figure}.jpg";
        // Looks for the file first, so that a missing picture gives an empty array and nothing is
        // loaded. The content folder must be set by then, because Path.Combine throws on null.
        return File.Exists(Path.Combine(World.Current.Settings.ContentFolder!, picture)) ? [new() { image = Assets.Load<Texture>(picture) }] : [];
    }

    /// <summary>
    /// Person is a class, so a missing key comes back as null, which becomes an exception that
    /// names the ID. Without it, callers would fail on the null with no hint of who is missing.
    /// </summary>
    private static Person Get(CombatantID who) => people.GetValueOrDefault(who)
        ?? throw new InvalidOperationException($"{who} has no name. Add an entry to the people in Combatants/People.cs.");
}

/// <summary>The groups into which the travel journal divides people.</summary>
internal sealed class CombatantTypes : SectionContent<CombatantTypesSettings>
{
    /// <summary>
    /// These keys are the values that people use as their Type. Whoever adds a group there must add
    /// it here too, or typeID would refer to a group without a name.
    /// </summary>
    protected override void Fill(CombatantTypesSettings section) => section.data = ById<CombatantTypeID, CombatantType>(new()
    {
        [CombatantTypeID.Others] = Named("武芸者", "Duellist", "武人"),
        [CombatantTypeID.School] = Named("門弟", "Pupil", "门人"),
        [CombatantTypeID.Robbers] = Named("賊", "Robber", "强盗"),
    });

    /// <summary>
    /// Words.Named takes pairs of name and description, as it does for people. A group has only a
    /// name, so each description stays empty: "Robber" is passed as ("Robber", ""). The languages
    /// must keep the same order as in the table of people.
    /// </summary>
    private static CombatantType Named(string japanese, string english, string chinese) =>
        new() { languageInfo = Words.Named((japanese, ""), (english, ""), (chinese, "")) };
}
