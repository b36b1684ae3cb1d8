using System.Collections.Generic;
using System.Linq;

namespace Content;

/// <summary>An opponent's blow. He first raises his weapon as a sign, and is open afterwards to a player who has defended correctly.</summary>
/// <param name="Name">The name of the blow's event. A player who loses to the blow reads the text "lost to NAME".</param>
internal sealed record Blow(string Name)
{
    public int Harm { get; init; } = 20;

    /// <summary>
    /// Greatest distance between the fighters' bodies at which he strikes, in metres. From farther away he walks up first.
    /// </summary>
    public float Reach { get; init; } = 1;

    /// <summary>
    /// Whether a guard stops the blow, and is the right answer to it. The right answer to any other blow is a step aside.
    /// </summary>
    public bool CanBeStopped { get; init; } = true;

    /// <summary>Whether the blow throws the player out of reach.</summary>
    public bool Throws { get; init; }

    /// <summary>
    /// Whether the blow goes all around him, so that nobody can leap out of its way. Such a blow always
    /// throws the player, even without <see cref="Throws"/>.
    /// </summary>
    public bool Sweeps { get; init; }

    /// <summary>
    /// Whether the blow is a kick: he leaps back, and then comes in with his foot. Kicks don't use the properties about blades.
    /// </summary>
    public bool Kicks { get; init; }

    /// <summary>
    /// Maximum time that the opponent waits near the player before he raises his blade, in seconds. The actual time is
    /// random, so that players can't time the blow by stepping near.
    /// </summary>
    public float Lurks { get; init; }

    /// <summary>The directions from which the blow can come, as the animation clips number them. Each blow uses one at random.</summary>
    public int[] Ways { get; init; } = [1];

    /// <summary>
    /// The direction in which the blade moves, in degrees, as the fighter himself sees it: 0 is to the right,
    /// 90 is up. If null, <see cref="Ways"/> decides.
    /// </summary>
    public float? Angle { get; init; }

    /// <summary>The direction of a second blade that comes down in the same blow, in degrees; null for a single blade.</summary>
    public float? SecondAngle { get; init; }

    /// <summary>How long he takes to raise his blade, in seconds.</summary>
    public float Raise { get; init; } = 0.6f;

    /// <summary>
    /// The length of the animation clip in which he raises his blade, in seconds. Its speed is changed so
    /// that it takes as long as <see cref="Raise"/>.
    /// </summary>
    public float Clip { get; init; } = 0.6f;

    /// <summary>Seconds from the end of the raise until the blade is down.</summary>
    public float Falls { get; init; } = 0.15f;

    /// <summary>How long he rests after the blow, in seconds.</summary>
    public float Rests { get; init; } = 1;

    /// <summary>
    /// How long before the end of the blow his step towards the player begins, in
    /// seconds. Slightly more than the step takes, since it can begin late.
    /// </summary>
    public float Step { get; init; } = 0.22f;

    /// <summary>How much closer he steps than his weapon's length requires, in metres, so that cuts from the side still hit.</summary>
    public float Closer { get; init; }

    /// <summary>Whether the blow is a thrust, which goes straight ahead and leaves a straight trail.</summary>
    public bool Thrusts { get; init; }

    /// <summary>Whether he keeps turning towards the player until the blade is down.</summary>
    public bool Hunts { get; init; }

    /// <summary>Whether he keeps turning towards the player even while the player leaps.</summary>
    public bool FollowsLeaps => Sweeps || SecondAngle != null;

    /// <summary>
    /// The width of the area around the blade in which the blow hits, in metres; 0 for the weapon's own size. Fast blades need more,
    /// since they move far in a single frame.
    /// </summary>
    public float Width { get; init; }

    /// <summary>
    /// Minimum distance between the centres of both fighters that a long weapon needs, in metres; 0 for none. If
    /// the player is nearer, the opponent steps back first.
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
        [AbilityID.Kick] = new("kick") { Kicks = true, Harm = 19, CanBeStopped = false, Raise = 0.7f, Rests = 1.2f },

        // He holds his spear high, and then thrusts it straight ahead.
        [AbilityID.Thrust] = new("thrust")
        {
            Harm = 26, Reach = 1.8f, CanBeStopped = false, Thrusts = true, Throws = true, Lurks = 3.2f, Angle = 0, Raise = 0.75f, Falls = 0.35f, Rests = 1.6f, Closer = 0.2f, Room = 1.7f,
        },
        // He swings his spear back, and then sweeps it from right to left.
        [AbilityID.Sweep] = new("sweep")
        {
            Harm = 26, Hunts = true, Reach = 1.8f, Sweeps = true, Lurks = 3.2f, Ways = [2], Angle = 180, Raise = 0.8f, Falls = 0.35f, Rests = 1.2f, Step = 0.3f, Room = 1.5f, Width = 0.9f,
        },
        [AbilityID.HeavyBlow] = new("heavy-blow")
        {
            Harm = 24, Reach = 1.4f, CanBeStopped = false, Throws = true, Lurks = 1.6f, Raise = 0.9f, Clip = 0.8f, Falls = 0.55f, Rests = 1.6f, Step = 0.15f,
        },
        // First his right hand cuts down to the left, then his left hand cuts down to the right.
        [AbilityID.TwinCuts] = new("twin-cuts") { Harm = 19, Hunts = true, Lurks = 1.6f, Angle = 225, SecondAngle = 315, Clip = 0.45f, Falls = 0.5f },

        // Like the plain cut, but the blade is raised faster, and the fighter rests for less time afterwards.
        [AbilityID.MasterBlow] = cut with { Name = "master-blow", Harm = 21, Lurks = 1.6f, Raise = 0.6f, Rests = 0.9f, Hunts = true },
        // The opponent strikes back after a random time. Otherwise players could provoke this blow and guard by rhythm alone.
        [AbilityID.Riposte] = new("riposte") { Harm = 11, Lurks = 1.2f, Reach = 1.2f, Ways = [1, 3, 7], Rests = 0.5f, Closer = 0.3f },
    };

    private static readonly Dictionary<string, Blow> byName = All.Values.ToDictionary(static blow => blow.Name);

    /// <summary>Returns the blow with this name. A fighter's scripts receive the name in <c>BeginBlow(string name)</c>.</summary>
    public static Blow Named(string name) => byName[name];
}
