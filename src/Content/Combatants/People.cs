using Halden;
using TarvFramework;

namespace Content;

/// <summary>What the journey's book says of those whom the player fights.</summary>
internal sealed class People : SectionContent<CombatantTypesSettings>
{
    protected override void Fill(CombatantTypesSettings section) => section.data = ById<CombatantTypeID, CombatantType>(new()
    {
        [CombatantTypeID.Others] = Named("武芸者", "Duellist", "武人"),
        [CombatantTypeID.School] = Named("門弟", "Pupil", "门人"),
        [CombatantTypeID.Robbers] = Named("賊", "Robber", "强盗"),
    });

    private static CombatantType Named(string japanese, string english, string chinese) =>
        new() { languageInfo = Words.Named((japanese, ""), (english, ""), (chinese, "")) };

    /// <param name="figure">Whose portrait it is; some have none.</param>
    public static CombatantPrefabViewPortrait[] Portrait(string figure) =>
        Assets.Load<Texture>($"Pictures/portrait-{figure}.jpg") is { } image ? [new() { image = image }] : [];

    public static (string Japanese, string English, string Chinese) Describe(CombatantID who) => who switch
    {
        CombatantID.Swordsman => (
            "父の刀を差し、山の寺をめざす。",
            "Off to the mountain temple with your father's sword.",
            "佩着父亲的刀，前往山上的寺。"),
        CombatantID.Pupil => (
            "入門して二年。振りかぶりが大きく、打つ前に息を吸う。",
            "Two years in the yard. He raises his sword too high, and takes a breath before he strikes.",
            "入门两年。举刀太高，出手前总要先吸口气。"),
        CombatantID.PupilWithTwoBlades => (
            "道場主の留守をあずかる。二本目の刀は、負けぬための用心だという。",
            "He minds the yard while the owner is away. The second sword, he says, is so that he needn't lose.",
            "馆主不在，由他看管练武场。他说第二把刀是为了不输。"),
        CombatantID.SparringPartner => (
            "稽古でも手を抜かない。\n打ち終えて刃が下りたところが隙だ。",
            "He never holds back, not even in practice. Strike when his blade has come down.",
            "练习也毫不留情。他一刀落下，才有破绽。"),
        CombatantID.BoardPupil => (
            "升目の上で兵法を学ぶ。焙烙玉を恐れない。",
            "Learns tactics on the board, and isn't afraid of fire pots.",
            "在棋盘上学兵法，不怕火油罐。"),
        CombatantID.BoardLancer => (
            "一マス向こうまで届く槍を使う。\n間を一マス空けても油断するな。",
            "His spear reaches two squares. A gap of one won't save you.",
            "长枪能刺到隔一格的对手。隔开一格也别大意。"),
        CombatantID.Highwayman => (
            "旅人を見れば追ってくるが、遠くまでは来ない。",
            "Chases any traveller he sees, but never far from his den.",
            "一见旅人就追，却不肯离老巢太远。"),
        CombatantID.Runaway => (
            "体は大きいが、気は小さい。懐には銭がある。",
            "A big man, but easily frightened. His purse is full.",
            "块头大，胆子小，钱袋却是满的。"),
        CombatantID.FireThrower => (
            "刃を嫌い、焙烙玉を投げる。近づくと逃げる。",
            "Hates blades, loves fire pots. Come near, and he runs.",
            "讨厌刀刃，爱扔火油罐。靠近他就跑。"),
        CombatantID.Companion => (
            "仕官の口を探して三年。茶と、よい連れがあればいい。",
            "Three years in search of a master. Tea and company will do.",
            "浪迹三年，未遇明主。有茶、有好伴便足矣。"),
        CombatantID.Ronin => (
            "春の門をふさいでいた。\n構えに隙はないが、打ち終わりは別だ。",
            "He held the Spring Gate shut. Nothing gets past his blade until it has struck.",
            "堵住春之门的人。架势毫无破绽，出刀之后却不然。"),
        CombatantID.Spearman => (
            "竹林の社を守る。遠くは突き、近くは薙ぐ。",
            "Guards the shrine in the bamboo. From afar he thrusts, up close he sweeps.",
            "守着竹林神社。远则刺，近则扫。"),
        CombatantID.Giant => (
            "大太刀は遅いが、誰にも受けられない。",
            "His great sword is slow, but no guard stops it.",
            "大刀虽慢，却无人挡得住。"),
        CombatantID.Twinblade => (
            "大男の相棒。一息に二度斬る。",
            "The giant's friend. He cuts twice in one breath.",
            "巨汉的搭档，一口气斩两刀。"),
        CombatantID.Master => (
            "故郷の道場の師範。見た太刀を忘れない。",
            "Your master from home. He never forgets a cut.",
            "故乡道场的师父。见过的刀，他都记得。"),
        _ => ("", "", ""),
    };
}
