/*
 * Scripts five conversations in the town as lists of steps. Each talk derives from Talk and
 * supplies its name, its host's name and Steps; a step without a target of its own goes on to the
 * one below, while At gives a step a label that others can jump to. Branches come together at
 * "leaves", where LookBack closes the talk, so a group of steps below LookBack begins with a
 * label. Game variables carry what happened into later talks: metMerchant, for instance, is set by
 * the merchant and read by the innkeeper.
 */
using System.Collections.Generic;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.StorySteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>The conversation with the merchant. He gives a new customer a rice ball, and knows the way to the practice yard.</summary>
internal sealed class MerchantTalk : Talk
{
    /// <summary>
    /// The shop step in Steps repeats this text as its sceneID. The two are separate literals, so a
    /// change here doesn't reach the shop.
    /// </summary>
    protected override string Name => "merchant";

    /// <summary>
    /// Texts takes the Japanese, English and Chinese versions in this order, as in the spoken lines
    /// below.
    /// </summary>
    protected override string[] HostName => Texts("商人", "Merchant", "商人");

    /// <summary>
    /// The rice ball is given once, because metMerchant is set right after it and later talks jump
    /// to "news". The question stands at three labels that differ only in the selected answer:
    /// "yard" returns to "asks on", while "north" and "goods" return to "has asked". Asked about
    /// the north, he describes the way unless the player has already come down. The advice about
    /// the stamp is skipped once level1 is won: Victories crosses out that note after the duel, so
    /// noting it later would bring back a settled matter. The shop leads back to the question on
    /// success and failure alike.
    /// </summary>
    protected override IEnumerable<BaseEventStep> Steps =>
    [
        .. LookAt(Host),
        If("metMerchant", then: "news"),
        Says(Texts(
            "おや、見ない顔だね。長い道のりだったろう。\nまあ、ひとつおあがり。",
            "A new face! You've come a long way. Here, eat something first.",
            "哟，生面孔。走了很远的路吧？来，先吃点东西。")),
        Give(ItemID.RiceBall),
        Remember("metMerchant", next: "asks"),
        .. News(next: "asks",
            summer: Texts(
                "門の浪人に、二十文賭けてたんだがね。\nまあ、恨みっこなしだ。",
                "I had twenty mon on the ronin at the gate. Well, no hard feelings.",
                "门前那浪人，我押了他二十文。\n算了，愿赌服输。"),
            autumn: Texts(
                "今度は槍使いに賭けたんだ。\n長いほうが勝つと思うだろう？",
                "This time my money was on the spearman.\nA spear is longer, I thought.",
                "这回我押了长枪客。\n一寸长，一寸强，不是吗？"),
            winter: Texts(
                "紅葉の下の二人に賭けたよ。\n二対一だ。誰だってそうするさ。",
                "I bet on the two under the maples.\nTwo against one! Who wouldn't?",
                "红叶下那两位，我可是下了重注。\n二打一啊，换谁不押？"),
            spring: Texts(
                "今度はあんたに賭けたんだ。\nそうしたら、受ける奴が一人もいないときた。",
                "This time I put my money on you.\nNobody would take the bet.",
                "这回我总算押了你。\n可惜，没人肯跟我赌了。")),
        At("asks", Wonders(selected: 0)),
        At("asks on", Wonders(selected: 1)),
        At("has asked", Wonders(selected: 3)),
        At("yard", Says(Texts(
            "通りの先、左手の木戸をくぐりな。稽古場があるよ。\n輪に入れば、もう勝負だよ。",
            "Up the street, through the wooden gate on your left: the practice yard. Step into a ring, and the fight is on.",
            "沿街往前，穿过左手边的木门，就是练武场。\n踏进圈子，便有人过招。"), next: "marks")),
        At("north", If(GameVariables.CameDown, then: "came back")),
        Says(Texts(
            "原の向こうに関所、その先は山の寺さ。\n近ごろ、帰ってきた者はいないがね。",
            "The meadow, then the barrier, then the mountain temple. Not that anybody has come back from there lately.",
            "过了北原是关卡，再往前就是山寺。不过近来没人回来过。")),
        If(GameVariables.Won("level1"), then: "rumour"),
        Says(Texts(
            "関所を通るには、川向こうの門の判がいるよ。渡しは町の南さ。",
            "The barrier won't let you through without a stamp from the gate across the river. The ferry is south of town.",
            "过关卡要有对岸那道门的印。渡口在镇子南边。")),
        Note(LogTextID.Stamp, next: "rumour"),
        .. LookBack("leaves"),
        At("marks", Mark(Places.Yard, new(0.2f, 0, 34.9f))),
        Note(LogTextID.Yard, next: "asks on"),
        At("rumour", Note(LogTextID.TempleRumour, next: "has asked")),
        At("came back", Says(Texts(
            "山の寺さ。帰ってきた者がいるよ。あんただ。",
            "The mountain temple. And somebody has come back from it: you.",
            "山上的寺。如今有人回来了，就是你。"), next: "has asked")),
        At("goods", new OpenShopStep { shopID = (int)ShopID.Merchant, sceneID = "merchant", next = To("has asked"), nextFail = To("has asked") }),
    ];

    /// <summary>
    /// Lets the player choose a question. After an answer, another question is selected than before. Otherwise, players who only press the
    /// accept key would get the same answer again and again.
    /// </summary>
    /// <param name="selected">The position of the question that is selected at first.</param>
    private static ShowDialogueStep Wonders(int selected)
    {
        // The order of these answers is tied to the numbers that Steps passes in, counted from
        // zero: 0 selects "yard", 1 selects "north", and 3 selects "leaves". After the yard, for
        // example, Wonders(1) offers the north, and after the north, Wonders(3) offers the
        // farewell. An answer that is inserted or moved here shifts these positions, so the three
        // calls have to change with it.
        var step = Asks(Texts("何か聞きたいことは？", "What would you like to know?", "想打听点什么？"),
            Answer("yard", Texts("稽古はどこで？", "Where can I practise?", "哪里可以练剑？")),
            Answer("north", Texts("北には何が？", "What lies to the north?", "北边有什么？")),
            Answer("goods", Texts("品を見せてくれ。", "Show me your goods.", "看看你的货。")),
            Answer("leaves", Texts("いや、また来る。", "Nothing. I'll be back.", "没什么，再会。")));
        // The selection is set on the finished step, because the call to Asks above passes only
        // the question and its answers.
        step.dialogue.defaultSelection = new(selected);
        return step;
    }
}

/// <summary>The conversation with the innkeeper. A night at her inn heals all wounds.</summary>
internal sealed class InnkeeperTalk : Talk
{
    /// <summary>
    /// The same word is also used in Steps as a label, where News and Brings meet. Renaming the
    /// talk doesn't require renaming the label, but the label has to stay the same in both calls.
    /// </summary>
    protected override string Name => "innkeeper";

    protected override string[] HostName => Texts("女将", "Innkeeper", "老板娘");

    /// <summary>
    /// Shared by the two questions about the room, the one for pilgrims and the one for a player
    /// who has come down, so that both offer the same choices. Each first argument is a label in
    /// Steps: "stays" and "hurries" are set with At, and "helps" is the first argument of Errand.
    /// </summary>
    private static ChoiceOption[] Answers =>
    [
        Answer("stays", Texts("世話になる。", "Gladly.", "叨扰了。")),
        Answer("helps", Texts("何か手伝えるか。", "Can I help you with anything?", "有什么要帮忙的吗？")),
        Answer("hurries", Texts("先を急ぐ。", "I must be going.", "我还要赶路。")),
    ];

    /// <summary>
    /// Only the "gives rice" path hands out a rice ball, and only before level2 is won, which fits
    /// the summer line that offers one. For a night's rest, the screen goes dark first, then the
    /// group is healed and its dead revived, and the picture returns after a pause. Nothing jumps
    /// away after "You slept well", so a rested guest also hears the farewell at "hurries". Payment
    /// for the errand leads to "cakes", which silently takes three sprigs before the cake and
    /// recipe are given. That number has to agree with the three sprigs named in the errand's
    /// texts.
    /// </summary>
    protected override IEnumerable<BaseEventStep> Steps =>
    [
        .. LookAt(Host),
        .. News(next: "gives rice", otherwise: "innkeeper",
            summer: Texts(
                "今朝、お米が届きました。門を開けてくださったのですね。\nどうぞ、握りたてです。",
                "Rice came this morning! You opened the gate, didn't you? Please, take this. It is still warm.",
                "今早米送到了。是您打开了那道门吧？刚捏好的饭团，请收下。"),
            autumn: Texts(
                "去年の春、剣術の先生が「朝餉は取っておけ」と、お山へ。\n毎朝、猫がいただいております。",
                "\"Keep my breakfast,\" said a sword master last year, and went up the mountain. I do, every day. The cat is most grateful.",
                "去年春天，有位教剑的先生说“早饭给我留着”，就上山去了。\n我天天留着，都便宜了猫。"),
            winter: Texts(
                "お山へ発たれた先生の朝餉に、雪の日は熱いお汁を付けます。\n猫が、冷めるのを待っております。",
                "I still keep breakfast for the sword master on the mountain, with hot soup when it snows. The cat waits for it to cool.",
                "上山那位先生的早饭，下雪天我多添一碗热汤。\n猫就蹲在旁边，等它凉。"),
            spring: Texts(
                "お帰りなさい。剣術の先生は、お山に残られるそうで。\nでは、朝餉はもう要りませんね。……猫には、誰が話しましょう。",
                "Welcome back! So the sword master is staying up there? Then I needn't keep his breakfast. But who will tell the cat?",
                "您回来了！那位教剑的先生，不下山了？\n那早饭就不必留了。……可谁去跟猫说呢？")),
        At("gives rice", If(GameVariables.Won("level2"), then: "innkeeper")),
        Give(ItemID.RiceBall),
        .. Brings("innkeeper", QuestID.Mugwort, QuestTaskID.PickMugwort, otherwise: "welcomes"),
        At("welcomes", If(GameVariables.CameDown, then: "came back")),
        Asks(Texts("お疲れでしょう。お山へ参る方から、お代はいただきません。\n一晩お休みになりますか。",
                "You must be tired, sir. Pilgrims stay here free of charge.\nWill you rest here tonight?",
                "您累了吧？去山寺的客人不收房钱。要住一晚吗？"), Answers),
        At("came back", Asks(Texts("いつものお部屋を空けてあります。\n今夜もお休みになりますか。",
                "Your room is ready, as always.\nWill you rest here tonight?",
                "还是那间房，给您留着呢。\n今晚要住下吗？"), Answers)),
        At("stays", new FadeScreenStep { color = new() { time = 0.8f }, wait = true }),
        new RegenerateStep { usedObject = new(Guest), wholeGroup = true, reviveDead = true },
        // This variable makes the script Year change the light outside. That has to happen while the screen is still dark.
        Remember(GameVariables.Slept),
        new WaitStep { time = new(0.6f) },
        new FadeScreenStep { color = new() { time = 0.8f, startColor = Halden.Color.Black, endColor = Halden.Color.Clear }, wait = true },
        Says(Texts("よくお休みでしたね。", "You slept well.", "您睡得真香。")),
        At("hurries", Says(Texts("お気をつけて。", "Take care on the road.", "路上小心。"), next: "new here")),
        // Only a player who hasn't talked to the merchant yet is sent to him.
        At("new here", If("metMerchant", then: "leaves")),
        Says(Texts("道のことなら、南の門の近くにいる商人が詳しいですよ。", "If you need to know the way, ask the merchant near the south gate.", "要问路，就去找南门附近的商人吧。"), next: "leaves"),
        .. LookBack("leaves"),
        .. Errand("helps", end: "leaves", paid: "cakes", QuestID.Mugwort, QuestTaskID.PickMugwort,
            Texts("では、よもぎを三株、摘んできてくださいますか。\nこの通りの端に生えています。草餅をつくりたいのです。",
                "Three sprigs of mugwort, if you would. It grows along this street, and I should like to make mugwort cakes.",
                "那就请采三株艾草吧，这条街边就有。我想做艾草糕。"),
            Texts("よもぎは三株いります。通りの端をよく見てくださいな。",
                "I need three sprigs. Look along the edges of the street.",
                "要三株艾草。请留意街道两旁。"),
            Texts("まあ、いい香り。少しですが、お礼です。できたての草餅もどうぞ。",
                "What a lovely smell! Here is something for your trouble, and the first cakes too.",
                "真香啊。一点心意，请收下。刚做好的艾草糕也尝尝。"),
            Texts("おかげさまで、草餅がよく売れます。",
                "Thanks to you, the cakes are selling well.",
                "托您的福，艾草糕卖得很好。")),
        At("cakes", new RemoveFromInventoryStep { usedObject = new(Guest), showNotification = false, item = [new() { id = (int)ItemID.Mugwort, quantityValue = new(3) }] }),
        Give(ItemID.MugwortCake),
        Note(LogTextID.Inn),
        new LearnRecipeStep { usedObject = new(Guest), recipeID = (int)RecipeID.MugwortCake, next = To("leaves") },
    ];
}

/// <summary>The conversation with the old monk. He shows the player the mountain, and gives him an amulet for the way back.</summary>
internal sealed class MonkTalk : Talk
{
    protected override string Name => "monk";

    /// <summary>
    /// The index of the actor that marks the camera's position for the view of the mountain. Its object is chosen in the scene.
    /// </summary>
    private const int Mountain = 2;

    protected override string[] HostName => Texts("老僧", "Old monk", "老僧");

    /// <summary>
    /// Adds the one further actor that Mountain refers to. That index counts all actors of the
    /// event, so another actor placed before this one would shift it, and the camera step would
    /// then use the wrong object unless Mountain changes too.
    /// </summary>
    protected override EventActor[] Others => [new()];

    /// <summary>
    /// hasAmulet is tested before CameDown. In the opposite order, a player who has the amulet and
    /// has come down would land at "came back" each time, and never reach the news or the remark
    /// about the bell. "came back" is for someone who came down without having met the monk: it
    /// gives no amulet and doesn't mention one, unlike the similar spring line. In a first meeting,
    /// the camera leaves the monk for the mountain, so LookAt is needed again before the gift. The
    /// talk then passes through "reminds", where CameDown is still false, and ends with the advice
    /// to keep the amulet close.
    /// </summary>
    protected override IEnumerable<BaseEventStep> Steps =>
    [
        .. LookAt(Host),
        If("hasAmulet", then: "news"),
        If(GameVariables.CameDown, then: "came back"),
        Says(Texts("あの山が見えるか。", "Do you see that mountain?", "你看见那座山了吗？")),
        // The camera cuts to this view, since on its way it would pass through branches and along a blank wall.
        new ChangeCameraPositionStep { useObject = true, setPosition = true, setRotation = true, onObject = new(Mountain) },
        Says(Texts("刀を抜かずに登った者だけが、下りてきた。", "Only those who never drew their swords have come back down.", "从那里下来的，只有不曾拔刀的人。")),
        .. LookAt(Host),
        Give(ItemID.Amulet),
        Remember("hasAmulet"),
        Note(LogTextID.TempleSwords, next: "reminds"),
        .. News(next: "leaves", otherwise: "reminds",
            summer: Texts(
                "お山の鐘撞きが替わったようじゃ。\n今朝の六つは、六つと半分鳴った。",
                "They have somebody new at the temple bell.\nThis morning it rang six and a half.",
                "山上敲钟的，怕是换了人。\n今早敲了六下半。"),
            autumn: Texts(
                "お山の鐘撞きが、腕を上げたのう。\n下手なのも、味があったが。",
                "The temple bell has improved. I rather miss the mistakes.",
                "山上的钟，敲得像样多了。\n从前乱敲，倒也有趣。"),
            winter: Texts(
                "雪の朝は、お山の鐘が遅い。\nわしは、黙っておる。",
                "On snowy mornings the temple bell is late.\nI have never complained.",
                "下雪的早晨，山上的钟敲得迟。\n老衲从不计较。"),
            spring: Texts(
                "刀を納めて、下りてきたな。お守りが効いたようじゃ。",
                "So you came down with your sword in its sheath.\nThe amulet works, then.",
                "你收刀入鞘，下山来了。看来护身符很灵。")),
        At("reminds", If(GameVariables.CameDown, then: "hears the bell")),
        Says(Texts("お守りは肌身離さずな。下り道のためのものじゃ。", "Keep the amulet close. It is for the way down.", "护身符要随身带着。那是为下山的路准备的。")),
        .. LookBack("leaves"),
        At("hears the bell", Says(Texts(
            "今の鐘は、一つ多かったのう。……まあ、春じゃ。",
            "That was one stroke too many on the bell. Well, it is spring.",
            "方才的钟，多敲了一下。……罢了，春天嘛。"), next: "leaves")),
        At("came back", Says(Texts(
            "刀を納めて、下りてきたな。よい顔じゃ。",
            "So you came down with your sword in its sheath. It suits you.",
            "你收刀入鞘，下山来了。气色不错。"), next: "leaves")),
    ];
}

/// <summary>The conversation with the porter. Robbers have taken some of his load, and he can't leave his cart.</summary>
internal sealed class PorterTalk : Talk
{
    /// <summary>
    /// Steps also uses this word as the label at which the talk goes on after the news.
    /// </summary>
    protected override string Name => "porter";

    protected override string[] HostName => Texts("人足", "Porter", "脚夫");

    /// <summary>
    /// After any news, Brings checks on the errand with the robbers before the porter asks what the
    /// player wants. "known for" has no target, so it runs into LookBack and ends the talk, whereas
    /// the merchant returns to his question. The errand's payment leads straight to "leaves", since
    /// nothing has to be taken from the player, unlike the innkeeper's mugwort. Beaten enemies are
    /// counted from the start of the game, so the two robbers may already be beaten when the errand
    /// begins. The text in guesses suits this case: the porter has heard of two limping robbers,
    /// and asks whether that was the player.
    /// </summary>
    protected override IEnumerable<BaseEventStep> Steps =>
    [
        .. LookAt(Host),
        .. News(next: "porter",
            summer: Texts(
                "また腰が痛む。米が来た証拠さ。……恋しかったよ。",
                "My back hurts again. That means there is rice.\nI've missed it.",
                "腰又疼起来了。有米可扛，才会疼嘛。……怪想念的。"),
            autumn: Texts(
                "隣の宿場じゃ、あんたは槍使いを十人倒したことになってる。\nおれは五人としか言ってねえぞ。",
                "In the next town they say you beat ten spearmen.\nI only told them five.",
                "邻镇都在传，你打倒了十个使长枪的。\n我明明只说了五个。"),
            winter: Texts(
                "山の寺から、箒を二十本頼まれた。坊さんは五人のはずだがな。",
                "The temple has ordered twenty brooms.\nAs far as I know, it has five monks.",
                "山寺订了二十把扫帚。\n可那儿不是只有五个和尚吗？"),
            spring: Texts(
                "山の寺が、今度は湯呑みを二十だとさ。\nそんなに居心地がいいのかね。",
                "Now the temple wants twenty teacups. Is it that nice up there?",
                "这回山寺要二十只茶碗。上头的日子，有那么舒服吗？")),
        .. Brings("porter", QuestID.Robbers, QuestTaskID.BeatRobbers, otherwise: "asks"),
        At("asks", Asks(Texts("米俵は重いが、噂話は軽い。何だい。", "Rice is heavy, but gossip is light. What is it?", "米袋沉，闲话轻。什么事？"),
            Answer("worries", Texts("困りごとか。", "You look worried.", "有烦心事？")),
            Answer("known for", Texts("このあたりの名物は？", "What is this place known for?", "这里有什么名产？")),
            Answer("leaves", Texts("邪魔をした。", "I won't keep you.", "打扰了。")))),
        At("known for", Says(Texts("宿の女将の草餅さ。聞いてみな。", "The innkeeper's mugwort cakes. Ask her.", "客栈老板娘的艾草糕。去问问她吧。"))),
        .. LookBack("leaves"),
        .. Errand("worries", end: "leaves", paid: "leaves", QuestID.Robbers, QuestTaskID.BeatRobbers,
            Texts("北の原で賊に米を二俵取られた。\n二人ばかり懲らしめてくれりゃ、礼はするよ。",
                "Robbers took two of my bales in the north meadow. Teach two of them a lesson, and I'll make it worth your while.",
                "在北原被强盗抢走了两袋米。替我教训两个，必有酬谢。"),
            Texts("賊は町の北、門を出た原にいる。気をつけな。",
                "They are in the meadow beyond the north gate. Take care.",
                "强盗就在北门外的原野上。当心点。"),
            Texts("やってくれたか！　米も戻った。少ないが、取っておいてくれ。",
                "You did it! And my rice is back, too. It isn't much, but take it.",
                "你办到了！米也回来了。钱不多，请收下。"),
            Texts("おかげで夜道も怖くない。", "Thanks to you, I even walk there at night.", "多亏你，夜路也不怕了。"),
            guesses: Texts(
                "……待てよ。賊が二人、足を引きずっていたと聞いたが、\nあんたの仕業か？",
                "Wait. They say two robbers are limping about out there. Was that you?",
                "……等等。听说有两个强盗走路一瘸一拐的，是你干的？")),
    ];
}

/// <summary>The conversation with the child. The child asks for the player's name, and remembers it.</summary>
internal sealed class ChildTalk : Talk
{
    protected override string Name => "child";

    protected override string[] HostName => Texts("子供", "Child", "孩子");

    /// <summary>
    /// A child who doesn't know the player yet goes to "asks". If the entry is cancelled, or the
    /// check of heroName after it fails, the talk ends before knowsChild is set, so the child asks
    /// again next time. Introduces reads heroName, and therefore has to follow the entry. Later
    /// talks start with the news, or else continue at "knows him", which picks the greeting or,
    /// once the player has come down, the question about the sword. Both lead to "chest": the
    /// greeting by running on, the question by a jump. The hint about the red chest is given only
    /// while the check of town-chest succeeds.
    /// </summary>
    protected override IEnumerable<BaseEventStep> Steps =>
    [
        .. LookAt(Host, CameraPositionID.TalkToChild),
        If("knowsChild", otherwise: "asks"),
        // In journeys that were saved by older versions, only the child knows the player's name. This step tells it to everybody else.
        Introduces(),
        .. News(next: "leaves", otherwise: "knows him",
            summer: Texts(
                "#varstringheroName#さま！　きょうね、天水桶に勝ったよ。\n一回も打たれなかった！",
                "#varstringheroName#! I beat the rain barrel today. It didn't hit me once!",
                "#varstringheroName#哥哥！我今天打赢了大水缸！\n它一下都没打着我。"),
            autumn: Texts(
                "かかしには負けた。……風がずるいんだ。",
                "I lost to the scarecrow. The wind cheated.",
                "我输给稻草人了。……风耍赖！"),
            winter: Texts(
                "雪だるまとは引き分け。あした晴れたら、勝つよ。",
                "The snowman and I are even. If the sun comes out tomorrow, I win.",
                "我跟雪人打平了。明天要是出太阳，就是我赢！"),
            spring: Texts(
                "#varstringheroName#さま、お帰り！\n雪だるまに勝ったよ。冬じゅうかかった。",
                "#varstringheroName#! You came back!\nAnd I beat the snowman. It took me all winter.",
                "#varstringheroName#哥哥，你从山上回来了！\n雪人也被我打败了，打了整整一个冬天。")),
        At("knows him", If(GameVariables.CameDown, then: "asks about the sword", otherwise: "greets")),
        At("asks", new ValueInputDialogueStep
        {
            dialogue = new()
            {
                guiBoxID = (int)GUIBoxID.Entry, useSpeaker = true, actorID = Host, speakerName = true,
                message = Texts("お侍さん、お名前は？", "What's your name, swordsman?", "武士哥哥，你叫什么名字？"),
                input = [new() { name = Texts("名前", "Name", "名字"), variableKey = new("heroName"), maxLength = 16 }],
                allowCancel = true, cancelNext = To("leaves"),
            },
        }),
        new CheckGameVariableStep
        {
            condition = new() { gameVariable = [new() { key = new("heroName"), isValid = false, type = GameVariableType.String, stringValue = new("") }] },
            nextFail = To("leaves"),
        },
        Remember("knowsChild"),
        Introduces(),
        Note(LogTextID.Child),
        At("greets", Says(Texts(
            "#varstringheroName#さま！　大きくなったら、弟子にしてね。",
            "#varstringheroName#! When I'm big, will you teach me?",
            "#varstringheroName#哥哥！等我长大了，收我当徒弟吧！"))),
        At("chest", new CheckItemBoxStep { name = new("town-chest"), check = VariableValueCheck.IsGreater, nextFail = To("leaves") }),
        Says(Texts(
            "石仏さまのそばの赤い箱、見た？\n刀が入ってるんだよ！",
            "Have you looked into the red chest beside the stone figure? There's a sword in it!",
            "石佛旁边的红箱子，你看过了吗？里面有把刀！")),
        .. LookBack("leaves"),
        At("asks about the sword", Says(Texts(
            "木刀って重いね。#varstringheroName#さまのも、重かった？",
            "This sword is so heavy! Was yours, too?",
            "木刀好重啊。哥哥的刀，从前也这么重吗？"), next: "chest")),
    ];

    /// <summary>Gives the player's character the name that was entered. From then on, all texts use this name.</summary>
    private static SetCombatantNameStep Introduces() => new() { id = (int)CombatantID.Swordsman, value = new("heroName") { type = StringValueType.GameVariable } };
}
