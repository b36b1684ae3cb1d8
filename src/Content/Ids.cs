namespace Content;

// Never change the numbers in these enums, since scenes and saved games store them. Put new members at the end or into a gap.

public enum ColorID { Text, Shadow, Ink, Paper, Vermilion, Straw, Dusk, Clear, Ash, White, Ember }

public enum InputKeyID
{
    None, Horizontal, Vertical, Accept, Cancel, Pause,

    /// <summary>The game presses this key when the player cuts, for example by drawing a stroke with a finger.</summary>
    Attack = 6,

    // These keys move the selection in lists and on boards. A short tap moves it by one entry or cell.
    Across = 7,
    Up = 8,

    /// <summary>
    /// Lets the player cut with a tap, but only right after he has stopped a blow. The game presses this key
    /// whenever he lifts the finger that leads the sword.
    /// </summary>
    Kake = 10,

    // The player presses these keys while he walks about.
    ChangeSword = 11,
    TurnLeft = 12,
    TurnRight = 13,
    Zoom = 14,

    /// <summary>The player never presses this key himself. In a duel, the game presses it when an opponent is right in front of him.</summary>
    SwordLock = 15,

    // Across reacts to the arrow keys (ArrowsAcross) and to the gamepad's stick (PushAcross). Up works in the same way.
    ArrowsAcross,
    ArrowsUp,
    PushAcross,
    PushUp,

    /// <summary>Eats the food in the provisions slot.</summary>
    Provisions,

    /// <summary>Opens the travel journal.</summary>
    Book,

    // Book reacts to the keyboard (BookKey) and to the gamepad (BookPad).
    BookKey,
    BookPad,

    // These react while an arrow key is held down, so that the selection keeps moving.
    ArrowsOnAcross,
    ArrowsOnUp,

    /// <summary>Closes a message that offers no choice.</summary>
    Leave,

    // TurnRight, Provisions and ChangeSword each react to the keyboard and to the gamepad. For example, TurnRight reacts to
    // TurnRightKey and TurnPad.
    TurnRightKey,
    TurnPad,
    ProvisionsKey,
    ProvisionsPad,
    ChangeSwordKey,
    ChangeSwordPad,

    // Zoom reacts to the first frame in which the mouse wheel turns (WheelBegins), and to the following ones (WheelGoesOn).
    WheelBegins,
    WheelGoesOn,
}

public enum ControlMapID { Swordsman, Traveller }

public enum CameraPositionID { Behind, Speaker, Talk, TalkToChild, TalkToSeated, WayAhead }

public enum AnimationTypeID { Idle, Walk, Run, Sprint, Jump, Fall, Land, Damage, Evade, Death, Revive, SwordLock, Victory, Attack, CriticalDamage }

public enum AnimationID { Swordsman, Opponent, Duel, Committed, Fallen }

public enum SoundTypeID { Damage, Evade, Death, Use1, Use2, Use3, Attack1, Attack2, Attack3 }

public enum FactionID { Player, Enemies, Allies }

public enum StatusValueID { MaxHealth, Health, Attack, Defence, Experience }

public enum StatusEffectID
{
    Guard = 11,

    /// <summary>
    /// The fighter's blow is over, and his opponent has answered it with the right defence. The fighter can
    /// hardly parry until his blade is in front of him again.
    /// </summary>
    Open,

    /// <summary>
    /// The fighter covers himself for a while: after he was hit, or after his own blow if his opponent hasn't answered it.
    /// </summary>
    Covered,

    /// <summary>The fighter is striking a blow, and can't parry until it is over.</summary>
    Committed,

    /// <summary>The fighter is the player's opponent in a sword lock. He can neither move nor parry.</summary>
    Held,

    /// <summary>The fighter has just stopped a blow. For a moment, a mere tap of the finger is enough to strike back.</summary>
    MayRiposte = 21,
    Staggered = 22,
    Fallen = 25,
    SwordLock = 24,

    /// <summary>Keeps a fighter from circling his opponent.</summary>
    Rooted = 43,
    SideStep = 46,

    /// <summary>
    /// The player is out of breath after a leap aside. For as long as this lasts, another leap protects
    /// him only from blows that he can't guard against.
    /// </summary>
    Winded,

    /// <summary>After a throw, both fighters avoid another sword lock for a while.</summary>
    Wary,

    /// <summary>The player hasn't used the right defence against the last blow, so no opponent leaves himself open.</summary>
    Unanswered = 51,

    /// <summary>The opponent begins no blow, because a companion of his is fighting or stands in his way.</summary>
    Waiting,

    /// <summary>The opponent gives a player who keeps losing to him more time to see and answer his blows.</summary>
    Lenient,

    /// <summary>The opponent has had enough of waiting: a cut ends his rest.</summary>
    Restless,

    /// <summary>The opponent stakes everything on one stroke: the next cut that the player earns ends the duel.</summary>
    LastStand,

    /// <summary>The opponent stands still before the last stroke, and gives up every blow that he had planned.</summary>
    Silent,

    /// <summary>In a fight that takes turns, the fighter has raised his sword for a heavy cut.</summary>
    Aims,
}

public enum AbilityID
{
    Cut,

    /// <summary>An opponent's plain cut. The opponent comes near and raises his blade before he cuts.</summary>
    Blow,
    Thrust,
    HeavyBlow,
    TwinCuts,

    /// <summary>
    /// The spearman's blow from the side. He chooses at random between sweeps and thrusts, but sweeps more often
    /// while the player is out of breath.
    /// </summary>
    Sweep,

    /// <summary>The cut with which an opponent strikes back after stopping the player's cut.</summary>
    Riposte,

    // Cuts for fights in which the player has time to choose a target, for example turn-based ones.
    MeasuredCut,
    PupilCut,

    /// <summary>Like <see cref="Blow"/>, but the blade is raised faster, and the fighter rests for less time afterwards.</summary>
    MasterBlow,

    /// <summary>Locks the blades of two fighters who come too near each other.</summary>
    SwordLock = 11,

    /// <summary>Throws the opponent. The player does this with a stroke during a sword lock.</summary>
    Throw,
    Guard = 17,

    /// <summary>The great cut that the player has learnt from his master. No opponent can stop it.</summary>
    Skill = 37,

    // The attacks in fights on the board.
    Strike = 40,
    WideCut,
    Torch,
    Lunge,
    PupilStrike,

    /// <summary>The effect of embers on a board cell: burns everybody who ends a turn there.</summary>
    Embers = 45,

    /// <summary>The effect of herbs on a board cell: heals everybody who begins a turn there.</summary>
    Herbs,

    /// <summary>Throws a fire pot at any enemy, in fights that don't take place on a board.</summary>
    FirePot,

    // Arts that the player can learn on his journey.
    SwallowsTurn,
    DeepBreath,
    StillHeart,

    /// <summary>The companion's cut.</summary>
    LongCut,

    /// <summary>A kick against an opponent who waits behind his guard.</summary>
    Kick,

    /// <summary>A slow blow that opponents use against a player who still has to learn how to stop a blow.</summary>
    SlowBlow = 58,

    /// <summary>The highwayman's blow in a fight by strokes.</summary>
    RobbersBlow,

    /// <summary>The highwayman's accomplice raises his sword. In his next turn, he strikes with <see cref="AimedCut"/>.</summary>
    TakesAim,
    AimedCut,
}

public enum AbilityTypeID
{
    Sword, Board,

    /// <summary>Abilities that are used only in duels, most of them by drawing a stroke. No battle menu offers them.</summary>
    Strokes,
}

public enum AttackAttributeID { Direction, Material }

public enum EquipmentPartID { Sword, Head, Feet }

public enum WeaponID
{
    /// <summary>The sword that the player has from the beginning. It is part of his figure, so it has no template of its own.</summary>
    FathersKatana,
    NightRain,
}

public enum ArmorID { SedgeHat, StrawSandals }

public enum ItemID { RiceBall, Amulet, TravelPass, Mugwort, MugwortCake, Medicine }

public enum CurrencyID { Mon }

public enum RecipeID { MugwortCake }

public enum ShopID { Merchant }

/// <summary>The dialogues that ask how many items to buy, sell, drop or give away.</summary>
public enum AmountID { Buy, Sell, Other }

public enum ItemTypeID { Things, Provisions, RestaurantMeals = 6 }

public enum ClassID { Swordsman }

public enum CombatantID
{
    Swordsman, Ronin, Spearman, Giant, Twinblade, Master, Pupil, PupilWithTwoBlades, SparringPartner, BoardPupil, BoardLancer,

    // The people of the north meadow.
    Highwayman, Runaway, FireThrower, Watchman, WatchBoy,

    /// <summary>The ronin who drinks tea in the post town until the player takes him along.</summary>
    Companion,

    /// <summary>Joins the highwayman when the player doesn't come alone.</summary>
    Accomplice,
}

/// <summary>The groups in which the travel journal lists people.</summary>
public enum CombatantTypeID { Others, School, Robbers }

public enum QuestID { Mugwort, Robbers }

public enum QuestTaskID { PickMugwort, BeatRobbers }

public enum LogID { Journey, Town, Temple }

public enum LogTextID { SetOut, RiverHigh, Yard, TempleRumour, TempleSwords, Inn, Child, Companion, GateWon, ShrineWon, MaplesWon, SnowWon, CameDown, Stamp }

public enum BattleAIID { Spearman, Master, BoardPupil, FireThrower, Finisher, Careful, Pair, Ronin, Highwayman, Accomplice }

public enum AIBehaviourID { Firework, Finisher, Careful }

public enum AIRulesetID { NoBlade, Loyalty }

public enum BattleMenuID { Fighters, Board }

public enum MoveAIID { Duellist, Spearman, Giant, Twinblade, Hunter, Coward, Cautious, Patrol, Follower, Accomplice }

public enum CombatantGroupID { Player, Pupils, SparringPartner, BoardPupils, Watch }

public enum BoardCellID { Ground, Mud, Straw, Embers, Herbs }

/// <summary>The places of the journey whose names appear in the list of saved games.</summary>
public enum AreaID { Town, Yard, Meadow }

public enum MusicClipID { Town, Fight }

public enum GUILayerID { HUD, Boxes, Front }

public enum GUIBoxID
{
    Speech, HUD, SaveChoice, Notice, Information, OpponentHUD, BattleMenu, BattleHint, BattleTarget, Hint, Question, Entry, Compass, Provisions, Errands,

    // The travel journal.
    Dusk, Sheet, Chapters, Page, List, Detail, Options, Purse, Amount, Goods, Recipe, Fellows, Others, Fellow,

    /// <summary>Notices about errands.</summary>
    News,

    DuelHint,
    Chest,

    /// <summary>The health bar of an opponent, beside the board. It is narrower than the other bars.</summary>
    BoardHUD,

    /// <summary>A picture of the road ahead, with a text below it.</summary>
    Way,

    /// <summary>A list of what the player has gained in a fight.</summary>
    Gains,

    /// <summary>The text at the end of the journey, in front of the morning sky.</summary>
    Sky,

    /// <summary>The rules of a fight in a ring of the practice yard.</summary>
    RingHint,

    /// <summary>The submenus of the battle menu.</summary>
    BattleList,

    /// <summary>What the player thinks while he walks.</summary>
    Thought,

    /// <summary>Questions about an entry of the travel journal, in front of the entry's description.</summary>
    EntryChoice,

    /// <summary>Says whether the journey was saved.</summary>
    Saved,

    /// <summary>The player's life, above the provisions, while he is hurt.</summary>
    Wounds,
}

/// <summary>The chapters of the travel journal. Book is its first page, and Pause is the menu that opens in fights instead.</summary>
public enum MenuScreenID { Book, Bag, Outfit, Arts, Errands, Notes, People, Options, Kitchen, Practice, Fellows, Ways, Oaths, Pause }

/// <summary>Conditions for opening the journal or the pause menu, and for showing certain chapters in the journal.</summary>
public enum RequirementID { Free, HasErrands, HasOpponents, KnowsRecipes, HasNotes, HasFellow, Fights }

public enum HUDID { Player, Opponents, Talk, Open, Remember, Compass, Provisions, Errands, Pick, BoardOpponents, Wounds }

/// <summary>Names of the game variables that definitions and scripts share.</summary>
public static class GameVariables
{
    /// <summary>Returns the name of the variable that says whether the duel of a stage has been won.</summary>
    public static string Won(string stage) => $"won {stage}";

    /// <summary>Whether the player is in one of the places of the journey, not in a duel.</summary>
    public const string Travels = "travels";

    /// <summary>Whether the player is in a place where nobody fights.</summary>
    public const string Walks = "walks";

    /// <summary>Whether somebody travels with the player.</summary>
    public const string HasCompanion = "hasCompanion";

    /// <summary>Whether the companion has to stay out of fights again when the player returns from a duel or the practice yard.</summary>
    public const string CompanionStaysBack = "companion stays back";

    /// <summary>Whether the companion has travelled with the player to the end, and sits at his tea again.</summary>
    public const string CompanionCameHome = "companion came home";

    /// <summary>Whether the player has chosen a new journey at the title, and hasn't reached the first duel yet.</summary>
    public const string SetsOut = "sets out";

    /// <summary>Whether the player has finished the journey and come back from the mountain.</summary>
    public const string CameDown = "came down";

    /// <summary>Whether the last opponent has spoken to the player. He then says nothing if the player tries again.</summary>
    public const string SnowOpened = "snow opened";

    /// <summary>
    /// The variable that contains the name of the key or gamepad button for using things and talking, for texts that mention it.
    /// </summary>
    public const string UseKey = "key to use";

    /// <summary>The variable that contains the name of the key or gamepad button for eating, for texts that mention it.</summary>
    public const string EatKey = "key to eat";

    /// <summary>
    /// The variable that contains the name of the key or gamepad button for changing the sword, for texts that mention it.
    /// </summary>
    public const string SwordKey = "key to change sword";

    /// <summary>Whether the player points with a finger instead of a mouse, for texts that explain the controls.</summary>
    public const string UsesFinger = "uses a finger";

    /// <summary>Whether the player has just spent a night at the inn. Reset as soon as the new day has begun.</summary>
    public const string Slept = "slept";

    /// <summary>The season of the current day, such as "spring".</summary>
    public const string Season = "season";

    /// <summary>The number of fights that the player had won when the current day began. After a few more victories, night falls.</summary>
    public const string WonBefore = "won before today";

    /// <summary>
    /// Whether the player still has to learn how to stop a blow and strike back. The first opponent strikes slowly until then.
    /// </summary>
    public const string Learns = "learns to answer";

    /// <summary>Whether the current fight in the meadow takes turns. Otherwise the player fights by strokes.</summary>
    public const string TakesTurns = "takes turns";

    /// <summary>
    /// A combatant's own variable: whether he has just fought against the player, and leaves him alone for a while.
    /// </summary>
    public const string Truce = "truce";

    /// <summary>Whether the player has already read how to fight the highwayman.</summary>
    public const string KnowsHighwayman = "knows the highwayman";

    /// <summary>The name of the blow that last hit the player. It decides what advice he gets after losing.</summary>
    public const string LastBlow = "last blow";

    /// <summary>The name of the blow that an opponent has just made three times or more in a row; empty if his blows vary.</summary>
    public const string RepeatedBlow = "repeated blow";

    /// <summary>
    /// The direction of the player's last cut that reached an opponent. A master foresees another cut in the same direction.
    /// </summary>
    public const string WayBefore = "way of the cut before";
}

/// <summary>
/// The types of the markers on the compass. Most stand for a place, and some for the direction in which the player has to turn.
/// </summary>
public static class Places
{
    public const string Yard = "yard";
    public const string Town = "town";

    // Markers for the next stop of the journey. Only one of these markers is shown at a time.
    public const string Ferry = "ferry", NorthGate = "north gate", Barrier = "barrier";

    // Markers on the compass that say how the player has to turn to see the next stop. Only one is shown at a time.
    public const string Ahead = "ahead", ToTheLeft = "to the left", ToTheRight = "to the right";
}

/// <summary>Distances that the duels' data and scripts share, in metres.</summary>
public static class Distances
{
    /// <summary>Minimum distance between the centres of two fighters at which no cut can hit, not even after a step forward.</summary>
    public const float OutOfReach = 3;

    /// <summary>Maximum distance between the centres of two fighters at which a kick lands.</summary>
    public const float Kick = 1.06f;
}
