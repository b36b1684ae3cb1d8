using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.StorySteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>The end of the journey, which tells what became of the people whom the player has helped.</summary>
internal sealed class Ending : EventContent<TarvGameEvent>
{
    /// <summary>The indexes of the event's actors. The scene defines which objects they are.</summary>
    private const int Master = 0, Swordsman = 1, RightDoor = 2, LeftDoor = 3, Gate = 4, BeforeMaster = 5, Closing = 6;

    /// <summary>
    /// The index of the first actor that is only a place for the camera. All later actors are places for the camera as well.
    /// </summary>
    private const int FirstShot = 7;

    /// <summary>The component that keeps the swordsman's sword in his hand.</summary>
    private const string DrawnSword = "DrawnSword";

    protected override string Name => "ending";

    protected override BaseEvent Make() => new GameEvent
    {
        blockingEvent = true, blockPlayer = true, blockCamera = true, blockControlMaps = true,
        actor = [new() { setName = true, actorName = People.Name(CombatantID.Master) }, new(ActorType.Player), new(), new(), new(), new(), new(), new(), new(), new(), new(), new(), new(), new()],
        // The sounds of the opening gate and of the sword that goes back into its sheath. The scene provides both.
        audioClip = [new(), new()],
        step = InOrder(
        [
            // The swordsman has come straight from the duel with his master.
            new AddComponentStep { name = DrawnSword, onObject = new(Swordsman) },
            Cut(0), new WaitStep { time = new(2.2f) },
            Heard(0),
            Swing(RightDoor, 100), Swing(LeftDoor, -100), new WaitStep { time = new(1.6f) },
            // The camera cuts from the people who sweep snow to the master. If it turned to him instead, it would pass an empty
            // corner. The master speaks when the player stands before him.
            Walk(), Glide(1, 4), Cut(2), new WaitStep { time = new(3.2f) }, Cut(3), new WaitStep { time = new(4.2f) },
            Speaks(Master, Texts(
                "刀を抜いて来た者は、みな箒からやり直した。\nわしも、そうだ。",
                "All who came here with a drawn sword started over, with a broom.\nSo did I.",
                "拔刀而来的人，都是从扫雪重新学起的。\n我也不例外。")),
            Speaks(Master, Texts(
                "教えた太刀は、みな知っている。\nわしを倒したのは、おまえ自身の太刀だ。",
                "I know every cut that I taught you.\nThe one that felled me was your own.",
                "我教过的刀，每一刀我都认得。\n打倒我的那一刀，是你自己的。")),
            // Shows the drawn sword. From behind, the swordsman's body hides it.
            Cut(5),
            Speaks(Master, Texts(
                "雪はまだ積もる。わしは残る。おまえには、もう教えることがない。\n刀を納めて、山を下りろ。",
                "More snow is coming, so I stay. I have nothing left to teach you.\nSheathe your sword, and go down the mountain.",
                "雪还要下，我留在这里。对你，我已没什么可教的了。\n收刀下山吧。")),
            // The camera looks at the master's face while the sword goes into its sheath, because the swordsman's arms don't move.
            // The master asks about the sword only when it is there.
            Cut(6), new WaitStep { time = new(0.5f) }, Heard(1),
            new RemoveComponentStep { name = DrawnSword, onObject = new(Swordsman) }, new WaitStep { time = new(1.3f) },
            new CheckEquipmentStep { usedObject = new(Swordsman), partID = (int)EquipmentPartID.Sword, equip = EquipSet.Weapon, equipID = (int)WeaponID.NightRain, next = To("wears another") },
            Speaks(Master, Texts("父上の刀は、まだ重いか。", "Your father's sword. Is it still heavy?", "你父亲的刀，还沉吗？")),
            Cut(3),
            Speaks(Swordsman, Texts("いいえ、師範。", "No, master.", "不沉了，师父。"), next: "both bow"),
            At("wears another", Speaks(Master, Texts("父上の刀ではないな。あれは重すぎたか。", "That isn't your father's sword. Is his still too heavy?", "这不是你父亲的刀。那把太沉了吗？"))),
            Cut(3),
            Speaks(Swordsman, Texts("もう重くはありません、師範。", "Not any more, master.", "如今不沉了，师父。")),
            At("both bow", new CorvaneAnimationStep { animate = new(Master), usePlay = true, name = "Bowing" }),
            new CorvaneAnimationStep { animate = new(Swordsman), usePlay = true, name = "Bowing" }, new WaitStep { time = new(1.8f) },
            Note(LogTextID.SnowWon), Note(LogTextID.CameDown), Remember(GameVariables.CameDown),
            .. Fates(),
            At("closes", new ActivateObjectStep { onObject = new(Closing), setActive = true }),
            // Keeps the last image on the screen until the player leaves the scene.
            new WaitStep { time = new(float.MaxValue) },
        ]),
    };

    /// <summary>
    /// Returns the steps that tell what became of the people on the journey. Meanwhile the camera rises to the morning sky.
    /// </summary>
    private static BaseEventStep[] Fates() =>
    [
        Glide(4, 14, wait: false),
        Tells(Texts("春の門は、あれから閉じられていない。\n毎朝、米が川を渡ってくる。",
            "The Spring Gate has stood open ever since.\nEvery morning, rice comes across the river.",
            "春之门从此再没关上。每天早晨，米都会渡河而来。")),
        IfDone(QuestID.Mugwort, otherwise: "porter"),
        Tells(Texts("女将の草餅は、山の上まで届くようになった。",
            "The innkeeper's mugwort cakes\nnow travel up the mountain.",
            "老板娘的艾草糕，如今也送上了山。")),
        At("porter", IfDone(QuestID.Robbers, otherwise: "companion")),
        Tells(Texts("人足は夜道を行く。鼻歌まじりに。", "The porter crosses the meadow by night, humming.", "脚夫走着夜路，还哼着小曲。")),
        At("companion", If(GameVariables.HasCompanion, otherwise: "child")),
        Tells(Texts("甚八は主君を探すのをやめた。\nここの茶がうまいのだという。",
            "Jinpachi has stopped looking for a lord.\nThe tea is good here, he says.",
            "甚八不再寻找主君了。他说，这里的茶好喝。")),
        .. GoesHome(),
        At("child", If("knowsChild", otherwise: "closes")),
        Tells(Texts("木刀を振る子供がいる。師の名を聞かれると、胸を張る。\n「#varstringheroName#さま！」",
            "A child swings a wooden sword. And who is your teacher?\n\"#varstringheroName#!\"",
            "有个孩子在挥木刀。问起师父是谁，他便挺起胸膛：“#varstringheroName#哥哥！”")),
    ];

    /// <summary>Lets the companion leave the player's group. From then on, the player finds him where they first met.</summary>
    private static BaseEventStep[] GoesHome() =>
    [
        new LeaveActiveGroupStep { id = (int)CombatantID.Companion, showNotification = false, showConsole = false },
        Remember(GameVariables.HasCompanion, holds: false), Remember(GameVariables.CompanionCameHome),
    ];

    /// <summary>Shows text in the sky, where it doesn't hide the two swordsmen or the temple.</summary>
    private static ShowDialogueStep Tells(string[] text) => new() { dialogue = new() { guiBoxID = (int)GUIBoxID.Sky, message = text } };

    /// <summary>Returns a step that plays one of the event's sounds at the volume that the player has set.</summary>
    private static PlaySoundStep Heard(int sound) => new() { onObject = new(Gate), id = sound, audio = new() { oneShot = true } };

    private static ChangeCameraPositionStep Cut(int shot) => new() { useObject = true, setPosition = true, setRotation = true, onObject = new(FirstShot + shot) };

    private static ChangeCameraPositionStep Glide(int shot, float seconds, bool wait = true)
    {
        var step = Cut(shot);
        step.fade = true;
        step.time = new(seconds);
        step.interpolation = EaseType.EaseInOutQuad;
        step.wait = wait;
        return step;
    }

    /// <param name="degrees">The angle by which the door opens: positive for the right door, negative for the left one.</param>
    private static ChangeRotationStep Swing(int door, float degrees) => new()
    {
        rotateObject = new(door), rotation = new(new(0, degrees, 0)), fade = true, interpolate = true, time = new(3.2f), interpolation = EaseType.EaseInOutQuad,
    };

    /// <summary>Lets the player walk through the gate and up to his master.</summary>
    private static ChangePositionStep Walk() => new()
    {
        moveObject = new(Swordsman), toObject = true, targetObject = new(BeforeMaster), move = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = 2,
        stopAtTarget = true, secureMove = true,
    };
}
