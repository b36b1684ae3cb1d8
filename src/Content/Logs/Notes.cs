/*
 * Supplies the travel journal's notes as two sections that are linked by LogID. Notes defines the
 * pages, and NoteTexts defines the texts, each of which carries the number of its page in logID.
 * Both Fill methods only register entries; nothing here gives a text to the player. Words turns
 * the names and texts into one version for each language.
 */
using TarvFramework;

namespace Content;

/// <summary>
/// The pages of the travel journal's notes. Texts are added to them during the journey, when the player hears or does something new.
/// </summary>
internal sealed class Notes : SectionContent<LogsSettings>
{
    /// <summary>
    /// A LogID that a text in NoteTexts names needs a page here. These three cover all the texts
    /// below.
    /// </summary>
    protected override void Fill(LogsSettings section) => section.data = ById<LogID, Log>(new()
    {
        [LogID.Journey] = Page("旅立ち", "Setting out", "启程"),
        [LogID.Town] = Page("宿場町", "The post town", "驿镇"),
        [LogID.Temple] = Page("山の寺", "The mountain temple", "山寺"),
    });

    /// <summary>
    /// A page has only a name of its own. What can be read on it are the texts whose logID has the
    /// same number.
    /// </summary>
    private static Log Page(string japanese, string english, string chinese) => new() { languageInfo = Words.Named((japanese, ""), (english, ""), (chinese, "")) };
}

/// <summary>
/// Beginning builds its texts anew whenever it is read. It ends without a line break; Fill adds one
/// to a converted copy, so other readers of Beginning don't get it.
/// </summary>
internal sealed class NoteTexts : SectionContent<LogTextsSettings>
{
    /// <summary>The player's first note, which he reads when he sets out.</summary>
    internal static string[] Beginning => Words.Each(
        "父の刀を差して故郷を出た。まだ重い。\n師範が山の寺へ発って一年。まだ戻らない。",
        "I left home with my father's sword. It is heavy still.\nMy master went up to the temple a year ago. He hasn't come back.",
        "佩着父亲的刀离开了家乡。刀还很沉。\n师父去了山上的寺，一年未归。");

    /// <summary>
    /// Each text ends with a line break, which separates it from a text that follows on the same
    /// page. Keep this in every language when adding one. The Yard text refers to the Practice
    /// chapter by the title that it has in Book, so renaming the chapter means changing this text
    /// too.
    /// </summary>
    protected override void Fill(LogTextsSettings section) => section.data = ById<LogTextID, LogText>(new()
    {
        [LogTextID.SetOut] = new() { logID = (int)LogID.Journey, text = System.Array.ConvertAll(Beginning, static text => text + "\n") },
        [LogTextID.RiverHigh] = Write(LogID.Journey,
            "着いた日は川留めで、舟が出なかった。\n",
            "The day I arrived, the river was up and no boat crossed.\n",
            "到镇上那天河水暴涨，渡船停开。\n"),
        [LogTextID.Yard] = Write(LogID.Town,
            "通りの先の左手に稽古場がある。\n門弟は誰とでも手合わせをし、\n稽古代まで出すという。\n修練を積めば「修行」で技を会得できる。\n",
            "Up the street on the left is a practice yard. The pupils fight all comers, and even pay them. What I learn there buys new arts: see Practice.\n",
            "沿街往前左手边有练武场。\n弟子们来者不拒，还付陪练的酬劳。攒下的历练可换新招式（见“修行”）。\n"),
        [LogTextID.Inn] = Write(LogID.Town,
            "宿の草餅は街道一だと、人足まで言う。\n",
            "Even the porter says the innkeeper's mugwort cakes are the best on the road.\n",
            "连脚夫都说，老板娘的艾草糕沿路第一。\n"),
        [LogTextID.Child] = Write(LogID.Town,
            "弟子ができた。まだ木刀より背が低い。\n",
            "I have a pupil now. The wooden sword is still taller than the child.\n",
            "收了个徒弟，个头还没木刀高。\n"),
        [LogTextID.Companion] = Write(LogID.Journey,
            "甚八という浪人が連れになった。\nよく食い、よく斬る。\n",
            "A ronin named Jinpachi has joined me. Eats well, fights well.\n",
            "浪人甚八成了旅伴。能吃，也能打。\n"),
        [LogTextID.TempleRumour] = Write(LogID.Temple,
            "近ごろ、山の寺から\n帰ってきた者はいないらしい。\n師範だけではないのだ。\n",
            "They say nobody has come back from the temple lately. So my master isn't the only one.\n",
            "听说近来没人从山寺回来过。不只是师父。\n"),
        [LogTextID.TempleSwords] = Write(LogID.Temple,
            "老僧によれば、下りてきたのは\n刀を抜かずに登った者だけだという。\n",
            "Only those who never drew their swords came back down, says the old monk.\n",
            "老僧说，下山来的，只有不曾拔刀的人。\n"),
        [LogTextID.Stamp] = Write(LogID.Journey,
            "関所には、川向こうの門の判がいる。\n渡しは町の南。\n",
            "To pass the barrier I need a stamp from the gate across the river. The ferry is south of town.\n",
            "过关卡要对岸那道门的印。渡口在镇南。\n"),
        [LogTextID.GateWon] = Write(LogID.Journey,
            "春の門で浪人に勝った。門は開いた。\n",
            "At the Spring Gate I beat the ronin. The gate is open again.\n",
            "在春之门胜了浪人。门开了。\n"),
        [LogTextID.ShrineWon] = Write(LogID.Temple,
            "夏。竹林の社の前で、槍使いに勝った。\n",
            "Summer. Before a shrine in the bamboo I beat a man with a spear.\n",
            "夏。在竹林神社前，胜了使长枪的人。\n"),
        [LogTextID.MaplesWon] = Write(LogID.Temple,
            "秋。紅葉の下、道をふさぐ二人に勝った。\n",
            "Autumn. Two men barred the way under the maples, and I beat them both.\n",
            "秋。在红叶之下，胜了拦路的两个人。\n"),
        [LogTextID.SnowWon] = Write(LogID.Temple,
            "冬。山寺の門前、雪の上で師範に勝った。\n",
            "Winter. In the snow before the temple gate I beat my own master.\n",
            "冬。在山寺门前的雪地上，胜了师父。\n"),
        [LogTextID.CameDown] = Write(LogID.Temple,
            "刀を納めて、山を下りた。父の刀は、もう重くない。\n",
            "I sheathed my sword and came down. My father's sword is no longer heavy.\n",
            "收刀下山。父亲的刀，不再沉重了。\n"),
    });

    /// <summary>
    /// The line break at the end is part of the English text that a Translation looks up. If a
    /// language with its own file is added, the key in that file has to end with "\n" as well, or
    /// the text stays English. SetOut differs: its last line break is added after the lookup, so
    /// its key must not have one.
    /// </summary>
    private static LogText Write(LogID page, string japanese, string english, string chinese) => new() { logID = (int)page, text = Words.Each(japanese, english, chinese) };
}
