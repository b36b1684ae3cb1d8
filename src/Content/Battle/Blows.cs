using System;
using System.Collections.Generic;
using System.Linq;

namespace Content;

/// <summary>
/// One kind of blow by an opponent. The opponent first raises his weapon as a warning. Afterwards he is
/// open to a player who has used the right defence.
/// </summary>
/// <param name="Name">The name of the blow's event, such as "thrust". A player who loses to this blow reads the text that
/// the language files store under "lost to thrust".</param>
public sealed record Blow(string Name)
{
    public int Harm { get; init; } = 20;

    /// <summary>Maximum distance between the fighters' bodies at which the opponent can begin the blow, in metres.</summary>
    public float Reach { get; init; } = 1;

    /// <summary>
    /// Whether the player can stop the blow with a guard, which is then the right defence. Otherwise the right defence is a step aside.
    /// </summary>
    public bool CanBeStopped { get; init; } = true;

    /// <summary>Whether a hit throws the player back, out of the opponent's reach.</summary>
    public bool Throws { get; init; }

    /// <summary>
    /// Whether the blow goes all around the opponent, so that nobody can leap out of its way. Such a blow always
    /// throws the player, even if <see cref="Throws"/> is false.
    /// </summary>
    public bool Sweeps { get; init; }

    /// <summary>
    /// Whether the blow is a kick: the opponent leaps back, then comes forward again and kicks. For kicks, <see cref="Ways"/>,
    /// <see cref="Angle"/> and <see cref="SecondAngle"/> have no effect.
    /// </summary>
    public bool Kicks { get; init; }

    /// <summary>
    /// Maximum time that the opponent waits near the player before raising his weapon, in seconds. The actual time is random,
    /// so that players can't predict when the blow will come.
    /// </summary>
    public float Lurks { get; init; }

    /// <summary>
    /// The directions in which the blade can move. One of them is chosen at random for each blow. The numbers are those of the animation
    /// clips. As the opponent sees them, 1 is down, and the others follow clockwise up to 8.
    /// </summary>
    public int[] Ways { get; init; } = [1];

    /// <summary>
    /// The direction in which the blade moves, in degrees, as the opponent himself sees it: 0 is to the
    /// right, 90 is up. If null, <see cref="Ways"/> decides.
    /// </summary>
    public float? Angle { get; init; }

    /// <summary>
    /// The direction in which a second blade moves later in the same blow, in degrees like <see cref="Angle"/>; null for a single blade.
    /// </summary>
    public float? SecondAngle { get; init; }

    /// <summary>How long the opponent takes to raise his weapon, in seconds.</summary>
    public float Raise { get; init; } = 0.6f;

    /// <summary>
    /// The normal length of the animation clip in which the opponent raises his weapon, in seconds. The clip is played faster or
    /// slower, so that it takes as long as <see cref="Raise"/>.
    /// </summary>
    public float Clip { get; init; } = 0.6f;

    /// <summary>
    /// Seconds from the moment when the weapon is fully raised until the blow is over. For kicks: seconds from the moment when the
    /// opponent comes forward until his foot reaches the player.
    /// </summary>
    public float Falls { get; init; } = 0.15f;

    /// <summary>
    /// Seconds from the beginning of the blow until it is over. A lenient opponent can take longer, but no longer than <see cref="Longest"/>.
    /// </summary>
    public float Lasts => Raise + Falls;

    /// <summary>
    /// Maximum time that a blow can last, in seconds. After this time, the opponent no longer counts as striking, even if something
    /// has broken off his blow.
    /// </summary>
    public const float Longest = 2;

    /// <summary>
    /// Seconds from the beginning of the blow until a defence comes too late to win an opening. While the weapon is still
    /// rising, it is never too late.
    /// </summary>
    public float LateAfter => MathF.Max(0.92f, Raise);

    /// <summary>How long the opponent rests after the blow, in seconds.</summary>
    public float Rests { get; init; } = 1;

    /// <summary>How long the opponent's step towards the player takes, in seconds. The blow is over when this step ends.</summary>
    public float Step { get; init; } = 0.22f;

    /// <summary>
    /// How much closer the opponent steps to the player than the blow's reach requires, in metres. This lets cuts from the side hit too.
    /// </summary>
    public float Closer { get; init; }

    /// <summary>Whether the blow is a thrust, which goes straight ahead and leaves a straight trail.</summary>
    public bool Thrusts { get; init; }

    /// <summary>Whether the opponent keeps turning towards the player until the blade is down.</summary>
    public bool Hunts { get; init; }

    /// <summary>
    /// Whether the opponent keeps turning towards the player even while the player leaps aside. Used only if <see cref="Hunts"/> is true.
    /// </summary>
    public bool FollowsLeaps => Sweeps || SecondAngle != null;

    /// <summary>
    /// The width of the area around the blade in which the blow hits, in metres; 0 for the weapon's own width. Fast
    /// blades need more, since they move far in a single frame.
    /// </summary>
    public float Width { get; init; }

    /// <summary>
    /// Minimum distance between the centres of both fighters that a long weapon needs, in metres; 0 for none. If the player is
    /// nearer, the opponent steps back before the weapon comes down.
    /// </summary>
    public float Room { get; init; }

    // A plain cut from above or from one side.
    private static readonly Blow cut = new("ronin-blow") { Lurks = 1.6f, Ways = [1, 2, 3, 7, 8], Raise = 0.65f, Rests = 1.5f, Closer = 0.3f };

    public static readonly Dictionary<AbilityID, Blow> All = new()
    {
        [AbilityID.Blow] = cut,
        // This slow blow is for players who have just read how to defend themselves. The opponent turns
        // with them, so that walking aside isn't enough.
        [AbilityID.SlowBlow] = cut with { Name = "slow-blow", Harm = 12, Lurks = 0, Raise = 1.3f, Hunts = true },
        // The highwayman raises his sword high over his head, and brings it straight down.
        [AbilityID.RobbersBlow] = cut with { Name = "robbers-blow", Lurks = 0.4f, Ways = [1], Raise = 0.9f },
        [AbilityID.Kick] = new("kick") { Kicks = true, CanBeStopped = false, Raise = 0.7f, Falls = 0.24f, Rests = 1.2f },

        // The spearman holds his spear high, and then thrusts it straight ahead.
        [AbilityID.Thrust] = new("thrust")
        {
            Harm = 26, Reach = 1.8f, CanBeStopped = false, Thrusts = true, Throws = true, Lurks = 3.2f, Angle = 0, Raise = 0.75f, Falls = 0.35f, Rests = 1.6f, Closer = 0.2f, Room = 1.7f,
        },
        // The spearman swings his spear back, and then sweeps it from right to left.
        [AbilityID.Sweep] = new("sweep")
        {
            Harm = 26, Hunts = true, Reach = 1.8f, Sweeps = true, Lurks = 3.2f, Ways = [2], Angle = 180, Raise = 0.8f, Falls = 0.35f, Rests = 1.2f, Step = 0.3f, Room = 1.5f, Width = 0.9f,
        },
        [AbilityID.HeavyBlow] = new("heavy-blow")
        {
            Harm = 24, Reach = 1.4f, CanBeStopped = false, Throws = true, Lurks = 1.6f, Raise = 0.9f, Clip = 0.8f, Falls = 0.55f, Rests = 1.6f, Step = 0.15f,
        },
        // First the opponent's right hand cuts down to the left, then his left hand cuts down to the right.
        [AbilityID.TwinCuts] = new("twin-cuts") { Harm = 19, Hunts = true, Lurks = 1.6f, Angle = 225, SecondAngle = 315, Clip = 0.45f, Falls = 0.5f },

        // Like the plain cut, but the blade is raised faster, and the fighter rests for less time afterwards.
        [AbilityID.MasterBlow] = cut with { Name = "master-blow", Harm = 21, Lurks = 1.6f, Raise = 0.6f, Rests = 0.9f, Hunts = true },
        // The opponent waits for a random time before he strikes back. Otherwise players could provoke this blow and guard by rhythm alone.
        [AbilityID.Riposte] = new("riposte") { Harm = 11, Lurks = 1.2f, Reach = 1.2f, Ways = [1, 3, 7], Rests = 0.5f, Closer = 0.3f },
    };

    private static readonly Dictionary<string, Blow> byName = All.Values.ToDictionary(static blow => blow.Name);

    /// <summary>Returns the blow with this name. A fighter's scripts receive the name in <c>BeginBlow(string name)</c>.</summary>
    public static Blow Named(string name) => byName[name];
}
