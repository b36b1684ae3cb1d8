namespace Content;

// The numbers by which definitions, scenes and scripts name each other: each is the place in its section's list.
// New ones go to the end or into a gap; a number never changes, since scenes and saved games hold it.

public enum ColorID { Text, Shadow, Ink, Paper, Vermilion, Straw, Dusk, Clear, Ash }

public enum InputKeyID
{
    None, Horizontal, Vertical, Accept, Cancel, Pause,

    /// <summary>A stroke in the sword zone presses it.</summary>
    Attack = 6,

    // In lists and on boards, where a short tap moves on by one.
    Across = 7,
    Up = 8,

    /// <summary>Every finger that lifts in the sword zone presses it.</summary>
    Kake = 10,

    // In the places where one walks.
    ChangeSword = 11,
    TurnLeft = 12,
    TurnRight = 13,
    Zoom = 14,
    SwordLock = 15,

    // What moves on in lists.
    ArrowsAcross,
    ArrowsUp,
    PushAcross,
    PushUp,

    /// <summary>Takes what lies in the slot for provisions.</summary>
    Provisions,

    /// <summary>Opens the journey's book.</summary>
    Book,
    BookKey,
    BookPad,

    // Arrows that are held for a while go on by themselves.
    ArrowsOnAcross,
    ArrowsOnUp,

    /// <summary>Ends what only tells something.</summary>
    Leave,

    // The single keys and gamepad buttons that the inputs of the same name combine.
    TurnRightKey,
    TurnPad,
    ProvisionsKey,
    ProvisionsPad,
    ChangeSwordKey,
    ChangeSwordPad,
}

public enum ControlMapID { Swordsman, Traveller }

public enum CameraPositionID { Behind, Speaker, Talk, TalkToChild, TalkToSeated, WayAhead }

public enum DamageTypeID { Blade }

public enum AnimationTypeID { Idle, Walk, Run, Sprint, Jump, Fall, Land, Damage, Evade, Death, Revive, SwordLock, Victory, Attack, CriticalDamage }

public enum AnimationID { Swordsman, Opponent, Duel, Committed, Fallen }

public enum SoundTypeID { Damage, Evade, Death, Use1, Use2, Use3, Attack1, Attack2, Attack3 }

public enum FactionID { Player, Enemies, Allies }

public enum StatusValueID { MaxHealth, Health, Attack, Defence, Experience }

public enum StatusEffectID
{
    Guard = 11,

    /// <summary>His blow is over and was answered: until he has his blade before him again, cuts get through.</summary>
    Open,

    /// <summary>He covers himself for a while: once struck, and after a blow that nobody has answered.</summary>
    Covered,

    /// <summary>Nothing stops his blow any more.</summary>
    Committed,

    /// <summary>Blades are locked, and he can only push.</summary>
    Held,

    /// <summary>He has just caught a blow: a light tap becomes a cut.</summary>
    MayRiposte = 21,
    Staggered = 22,
    Fallen = 25,
    SwordLock = 24,

    /// <summary>Keeps its bearer from circling.</summary>
    Rooted = 43,
    SideStep = 46,

    /// <summary>A second leap at once saves nobody.</summary>
    Winded,

    /// <summary>Once thrown he lets nobody come so near again for a while.</summary>
    Wary,

    /// <summary>He has not answered the last blow: nobody lies open to him.</summary>
    Unanswered = 51,

    /// <summary>A companion is at it, or in his way: he begins no blow.</summary>
    Waiting,
}

public enum AbilityID
{
    Cut,

    /// <summary>An opponent's: he raises his blade and comes near first.</summary>
    Blow,
    Thrust,
    HeavyBlow,
    TwinCuts,

    /// <summary>The spear's, against who has come too near.</summary>
    Sweep,

    /// <summary>Follows a cut that he has caught.</summary>
    Riposte,

    // Where one has time to choose whom to strike.
    MeasuredCut,
    PupilCut,

    /// <summary>Swifter than any other, and he hardly rests.</summary>
    MasterBlow,

    /// <summary>Blades that meet too near lock.</summary>
    SwordLock = 11,

    /// <summary>A stroke out of locked blades.</summary>
    Throw,
    Guard = 17,
    Skill = 37,

    // For fights in which one has time to think.
    Strike = 40,
    WideCut,
    Torch,
    Lunge,
    PupilStrike,

    /// <summary>What a cell of the board does to who stands there.</summary>
    Embers = 45,
    Herbs,

    /// <summary>Thrown where there is no board.</summary>
    FirePot,

    // What he can still learn.
    SwallowsTurn,
    DeepBreath,
    StillHeart,

    /// <summary>The companion's.</summary>
    LongCut,

    /// <summary>With the foot, against who waits behind his guard.</summary>
    Kick,

    /// <summary>A blow for who has never caught one.</summary>
    SlowBlow = 58,
}

public enum AbilityTypeID
{
    Sword, Board,

    /// <summary>They need a hand that moves: no menu of a fight offers them.</summary>
    Strokes,
}

public enum AttackAttributeID { Direction, Material }

public enum EquipmentPartID { Sword, Head, Feet }

public enum WeaponID
{
    /// <summary>The one that he came with; his figure holds it.</summary>
    FathersKatana,
    NightRain,
}

public enum ArmorID { SedgeHat, StrawSandals }

public enum ItemID { RiceBall, Amulet, TravelPass, Mugwort, MugwortCake, Medicine }

public enum CurrencyID { Mon }

public enum RecipeID { MugwortCake }

public enum ShopID { Merchant }

/// <summary>The questions how many of a thing are moved.</summary>
public enum AmountID { Buy, Sell, Other }

public enum ItemTypeID { Things, Provisions, RestaurantMeals = 6 }

public enum ClassID { Swordsman }

public enum CombatantID
{
    Swordsman, Ronin, Spearman, Giant, Twinblade, Master, Pupil, PupilWithTwoBlades, SparringPartner, BoardPupil, BoardLancer,

    // Of the north meadow.
    Highwayman, Runaway, FireThrower, Watchman, WatchBoy,

    /// <summary>Drinks tea in the post town until somebody takes him along.</summary>
    Companion,
}

/// <summary>Whom the player can meet, as his book sorts them.</summary>
public enum CombatantTypeID { Others, School, Robbers }

public enum QuestID { Mugwort, Robbers }

public enum QuestTaskID { PickMugwort, BeatRobbers }

public enum LogID { Journey, Town, Temple }

public enum LogTextID { SetOut, RiverHigh, Yard, TempleRumour, TempleSwords, Inn, Child, Companion, GateWon, ShrineWon, MaplesWon, SnowWon, CameDown, Stamp }

public enum BattleAIID { Spearman, Master, BoardPupil, FireThrower, Finisher, Careful, Pair, Ronin }

public enum AIBehaviourID { Firework, Finisher, Careful }

public enum AIRulesetID { NoBlade, Loyalty }

public enum BattleMenuID { Fighters, Board }

public enum MoveAIID { Duellist, Spearman, Giant, Twinblade, Hunter, Coward, Cautious, Patrol, Follower }

public enum CombatantGroupID { Player, Pupils, SparringPartner, BoardPupils, Watch }

public enum BoardCellID { Ground, Mud, Straw, Embers, Herbs }

/// <summary>The places of the journey, as the list of saved ones names them.</summary>
public enum AreaID { Town, Yard, Meadow }

public enum MusicClipID { Town, Fight }

public enum GUILayerID { HUD, Boxes, Front }

public enum GUIBoxID
{
    Speech, HUD, Choice, Notice, Information, OpponentHUD, BattleMenu, BattleHint, BattleTarget, Hint, Question, Entry, Compass, Provisions, Errands,

    // The journey's book.
    Dusk, Sheet, Chapters, Page, List, Detail, Options, Purse, Amount, Goods, Recipe, Fellows, Others, Fellow,

    /// <summary>The notices of errands.</summary>
    News,

    // The duels.
    DuelHint,

    Chest,

    /// <summary>Where many fight on a board, half as wide as the other bars.</summary>
    BoardHUD,

    /// <summary>A print of the way, with a line below it.</summary>
    Way,

    /// <summary>What a won fight brings.</summary>
    Gains,

    /// <summary>The journey's closing words.</summary>
    Sky,

    /// <summary>The rules of a practice ring.</summary>
    RingHint,

    /// <summary>The lists below the battle menu's first one.</summary>
    BattleList,

    /// <summary>What the player's fighter remembers while he walks.</summary>
    Thought,
}

/// <summary>The chapters of the journey's book.</summary>
public enum MenuScreenID { Book, Bag, Outfit, Arts, Errands, Notes, People, Options, Kitchen, Practice, Fellows, Ways, Oaths, Pause }

public enum RequirementID { Free, HasErrands, HasOpponents, KnowsRecipes, HasNotes, HasFellow, Fights }

public enum HUDID { Player, Opponents, Talk, Open, Remember, Compass, Provisions, Errands, Pick, BoardOpponents }

/// <summary>Variables of the running game that definitions and scripts share.</summary>
public static class GameVariables
{
    /// <summary>The duel of that stage has been won.</summary>
    public static string Won(string stage) => $"won {stage}";

    /// <summary>The player is in a place of his journey.</summary>
    public const string Travels = "travels";

    /// <summary>The player is where nobody fights.</summary>
    public const string Walks = "walks";

    /// <summary>Somebody goes with the player.</summary>
    public const string HasCompanion = "hasCompanion";

    /// <summary>He was told not to fight; it is remembered while he looks on anyway.</summary>
    public const string CompanionStaysBack = "companion stays back";

    /// <summary>He has walked with the player to the end, and sits at his tea again.</summary>
    public const string CompanionCameHome = "companion came home";

    /// <summary>After a night at the inn, and with it the way to the south is open.</summary>
    public const string RiverFell = "river fell";

    /// <summary>The journey has come to its end, and he back from the mountain.</summary>
    public const string CameDown = "came down";

    /// <summary>What texts call the key or the gamepad's button for talking and using, for eating, and for taking another sword.</summary>
    public const string UseKey = "key to use", EatKey = "key to eat", SwordKey = "key to change sword";

    /// <summary>He has spent a night at the inn, and no place has taken notice yet.</summary>
    public const string Slept = "slept";

    /// <summary>The season in which he was last, and the fights that he had won when the day began: after some it is night.</summary>
    public const string Season = "season", WonBefore = "won before today";

    /// <summary>The player has still to catch a blow and to answer it: the first opponent strikes slowly.</summary>
    public const string Learns = "learns to answer";

    /// <summary>The blow that an opponent struck last, by its event's name: who loses is told what to do against it.</summary>
    public const string LastBlow = "last blow";

    /// <summary>The way of the player's last cut that has arrived: who has seen it catches the next one like it.</summary>
    public const string WayBefore = "way of the cut before";
}

/// <summary>What the compass can lead to, by the type of its markers.</summary>
public static class Places
{
    public const string Yard = "yard";
    public const string Town = "town";

    // Where the journey leads next, one of them at a time.
    public const string Inn = "inn", Ferry = "ferry", NorthGate = "north gate", Barrier = "barrier";

    // And how the player has to turn to see it, one of them at a time.
    public const string Ahead = "ahead", ToTheLeft = "to the left", ToTheRight = "to the right";
}

/// <summary>Metres that the duels' data and scripts share.</summary>
public static class Distances
{
    /// <summary>Between the middles of two fighters: from here on no cut arrives, nor anybody who steps in with one.</summary>
    public const float OutOfReach = 3;

    /// <summary>Between the same: a kick lands up to here.</summary>
    public const float Kick = 1.06f;
}
