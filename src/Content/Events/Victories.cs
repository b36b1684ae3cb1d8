using System.Linq;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.StorySteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// Runs once for each duel that the player has won, when he is back on the road: the opponent speaks, and the player gets his reward.
/// </summary>
internal sealed class Victories : EventContent<TarvGameEvent>
{
    /// <param name="Word">What the beaten opponent says.</param>
    /// <param name="Opens">The text about the path that this victory opens; null for none.</param>
    /// <param name="Settles">The note that is removed from the travel journal after this victory; null for none.</param>
    /// <param name="Advice">A second line for the text about the reward; null for none.</param>
    /// <param name="WordToHat">Replaces <paramref name="Word"/> if the player wears a hat; null to use the same text for all.</param>
    private sealed record Duel(
        string Stage, int Money, int Experience, LogTextID Note, string[] Word, string[]? Opens = null, LogTextID? Settles = null, string[]? Advice = null,
        string[]? WordToHat = null);

    private static readonly Duel[] duels =
    [
        new("level1", 30, 20, LogTextID.GateWon, Texts(
            "浪人は身を起こし、刀を納めた。\n「打ち終わりを斬られたのは初めてだ。門はもう閉めぬ」",
            "The ronin sat up and sheathed his sword. \"You are the first to cut me after my stroke. Go through. This gate stays open.\"",
            "浪人坐起身，收刀入鞘。\n“出刀之后被人斩到，还是头一回。过去吧，这门我不再关了。”"),
            Texts(
                "渡し舟で川を渡ると宿場町。宿で休める。\n通行手形に門の判があるので、北の関所を通れる。",
                "The ferry crosses the river to the post town. You can rest at the inn.\nThe gate's stamp on your travel pass opens the barrier in the north.",
                "渡船过了河，便是驿镇，可以在客栈歇息。\n通行木牌上有门印，能过北边的关卡。"),
            LogTextID.Stamp,
            Texts("修練は、帳面の「修行」で技に換えられる。", "Practice, in your journal, turns experience into arts.", "历练可在手记的“修行”中换成招式。")),
        new("level2", 40, 30, LogTextID.ShrineWon, Texts(
            "槍使いは槍を杖に立ち上がった。\n「そこにおらぬ者は突けぬな。山は雪だ。これで笠でも買え」",
            "The spearman leaned on his spear and rose. \"Hard to hit a man who isn't there. It snows on the mountain. Buy yourself a hat.\"",
            "长枪客拄着枪站了起来。\n“人不在那儿，怎么刺得中。山上下雪，拿去买顶菅笠吧。”"),
            WordToHat: Texts(
                "槍使いは槍を杖に立ち上がった。\n「そこにおらぬ者は突けぬな。山は雪だ。その笠が役に立つぞ」",
                "The spearman leaned on his spear and rose. \"Hard to hit a man who isn't there. It snows on the mountain. You'll want that hat.\"",
                "长枪客拄着枪站了起来。\n“人不在那儿，怎么刺得中。山上下雪，你那顶菅笠用得上。”")),
        new("level3", 50, 40, LogTextID.MaplesWon, Texts(
            "大男は大の字のまま笑っていた。二刀使いはまだ数えている。\n「三太刀……いや、一太刀か」",
            "The giant lay there laughing. His friend was still counting.\n\"Three cuts... no. One.\"",
            "巨汉躺在地上大笑。双刀客还在数：\n“三刀……不，是一刀。”")),
    ];

    protected override string Name => "victories";

    protected override BaseEvent Make()
    {
        CheckGameVariableStep[] isNew = [.. duels.Select(static duel => new CheckGameVariableStep
        {
            condition = new() { gameVariable = [Is(GameVariables.Won(duel.Stage), true), Is(Told(duel), false)] }, next = To(duel.Stage),
        })];
        isNew[^1].nextFail = End;
        // With blockMoveAI, robbers can't attack before the beaten opponent has spoken.
        return new GameEvent { clearBlocks = true, blockMoveAI = true, actor = [new(ActorType.Player)], step = InOrder([.. isNew, .. duels.SelectMany(Tell)]) };
    }

    private static string Told(Duel duel) => $"told of {duel.Stage}";

    private static CheckGameVariable Is(string variable, bool value) => new() { key = new(variable), type = GameVariableType.Bool, isValid = value };

    private static BaseEventStep[] Tell(Duel duel) =>
    [
        At(duel.Stage, new BlockPlayerControlStep { block = true }),
        // Waits until the name of the place has disappeared from the screen.
        new WaitStep { time = new(2.2f) },
        .. duel.WordToHat is { } word ? ByHat(duel, word) : [Reads(duel.Word)],
        .. duel.Opens is { } way ? [Reads(way)] : System.Array.Empty<BaseEventStep>(),
        At(Pays(duel), Reads(Reward(duel))),
        new AddToInventoryStep { showNotification = false, item = [new() { type = ItemDropType.Currency, id = (int)CurrencyID.Mon, quantityValue = new(duel.Money) }] },
        new ChangeStatusValueStep { statusValueID = (int)StatusValueID.Experience, value = new(duel.Experience) },
        Note(duel.Note),
        .. duel.Settles is { } settled ? [CrossOut(settled)] : System.Array.Empty<BaseEventStep>(),
        Remember(Told(duel)),
        new BlockPlayerControlStep { block = false, next = End },
    ];

    private static string[] Reward(Duel duel)
    {
        var reward = Texts(
            $"路銀{duel.Money}文と、修練{duel.Experience}を得た。",
            $"You earn {duel.Money} mon for the road, and {duel.Experience} experience.",
            $"得到盘缠{duel.Money}文，历练{duel.Experience}。");
        return duel.Advice == null ? reward : [.. reward.Zip(duel.Advice, static (line, advice) => $"{line}\n{advice}")];
    }

    private static BaseEventStep[] ByHat(Duel duel, string[] wordToHat) =>
    [
        new CheckEquipmentStep { usedObject = new(0), partID = (int)EquipmentPartID.Head, equip = EquipSet.Armor, equipID = (int)ArmorID.SedgeHat, next = To("hat") },
        Reads(duel.Word, next: Pays(duel)),
        At("hat", Reads(wordToHat)),
    ];

    private static string Pays(Duel duel) => $"{duel.Stage} pays";
}
