using System.Collections.Generic;
using System.Linq;

namespace Content;

/// <summary>
/// A blow of an opponent: his raise shows which one comes, then it falls, and afterwards he rests, open to who has answered
/// it. <see cref="BlowEvent"/> plays all of them.
/// </summary>
/// <param name="Name">Of its event. Whom it fells is told the text "lost to NAME".</param>
internal sealed record Blow(string Name)
{
    public int Harm { get; init; } = 20;

    /// <summary>Metres between the bodies; who is farther away walks up first.</summary>
    public float Reach { get; init; } = 1;

    /// <summary>A guard holds it, and alone answers it; any other asks for a step aside.</summary>
    public bool CanBeStopped { get; init; } = true;

    /// <summary>Its weight throws whom it hits out of reach.</summary>
    public bool Throws { get; init; }

    /// <summary>It goes all round him, and nobody leaps out of it. Whom it hits it throws, too.</summary>
    public bool Sweeps { get; init; }

    /// <summary>With the foot, out of a leap back; all about blades below means nothing then.</summary>
    public bool Kicks { get; init; }

    /// <summary>Most seconds from coming near until he raises his blade. Else whoever comes and goes would choose the time of the blow.</summary>
    public float Lurks { get; init; }

    /// <summary>As his clips number them; one is drawn.</summary>
    public int[] Ways { get; init; } = [1];

    /// <summary>In degrees upwards from his right; none for those of the ways, an eighth of a circle each.</summary>
    public float? Angle { get; init; }

    /// <summary>Angle of a second blade that comes down within the same blow, and meets an opponent who has leapt from the first. Null for a single blade.</summary>
    public float? SecondAngle { get; init; }

    /// <summary>Seconds of the raise, and those of its clip, which is played faster or slower to fit.</summary>
    public float Raise { get; init; } = 0.6f;

    public float Clip { get; init; } = 0.6f;

    /// <summary>Seconds from the end of the raise until the blade is down, and for which he then rests.</summary>
    public float Falls { get; init; } = 0.15f;

    public float Rests { get; init; } = 1;

    /// <summary>Seconds from his step until the blade is down. On slow machines the step begins later, and must still have carried him there.</summary>
    public float Step { get; init; } = 0.22f;

    /// <summary>How much nearer than his weapon needs he steps, in metres. A cut from the side would pass before the body otherwise.</summary>
    public float Closer { get; init; }

    /// <summary>Whether it goes straight ahead, and leaves a stroke in that direction.</summary>
    public bool Thrusts { get; init; }

    /// <summary>He turns to the other until the blade is down.</summary>
    public bool Hunts { get; init; }

    /// <summary>Whether he keeps turning even to an opponent who leaps.</summary>
    public bool FollowsLeaps => Sweeps || SecondAngle != null;

    /// <summary>Metres round the blade within which it is felt; 0: as the weapon is made. The faster it goes across somebody, the farther apart are its places.</summary>
    public float Width { get; init; }

    /// <summary>Metres between both middles that a long weapon needs: he gives way first. 0: none.</summary>
    public float Room { get; init; }

    // One plain cut at a time, from above or from a side.
    private static readonly Blow cut = new("ronin-blow") { Lurks = 1.6f, Ways = [1, 2, 3, 7, 8], Raise = 0.65f, Rests = 1.5f, Closer = 0.3f };

    public static readonly Dictionary<AbilityID, Blow> All = new()
    {
        [AbilityID.Blow] = cut,
        // So slowly that who has just read what to do can do it. There is time enough to walk away from it, and nothing to learn by that.
        [AbilityID.SlowBlow] = cut with { Name = "slow-blow", Harm = 12, Lurks = 0, Raise = 1.3f, Hunts = true },
        [AbilityID.Kick] = new("kick") { Kicks = true, Harm = 19, CanBeStopped = false, Raise = 0.7f, Rests = 1.2f },

        // Straight ahead, from a spear held high.
        [AbilityID.Thrust] = new("thrust")
        {
            Harm = 26, Reach = 1.8f, CanBeStopped = false, Thrusts = true, Throws = true, Lurks = 3.2f, Angle = 0, Raise = 0.75f, Falls = 0.35f, Rests = 1.6f, Closer = 0.2f, Room = 1.7f,
        },
        // From right to left, from a spear swung back.
        [AbilityID.Sweep] = new("sweep")
        {
            Harm = 26, Hunts = true, Reach = 1.8f, Sweeps = true, Lurks = 3.2f, Ways = [2], Angle = 180, Raise = 0.8f, Falls = 0.35f, Rests = 1.2f, Step = 0.3f, Room = 1.5f, Width = 0.9f,
        },
        [AbilityID.HeavyBlow] = new("heavy-blow")
        {
            Harm = 23, Reach = 1.4f, CanBeStopped = false, Throws = true, Lurks = 1.6f, Raise = 0.9f, Clip = 0.8f, Falls = 0.55f, Rests = 1.6f, Step = 0.15f,
        },
        // His right hand comes first, down to the left, and his left one the other way.
        [AbilityID.TwinCuts] = new("twin-cuts") { Harm = 17, Hunts = true, Lurks = 1.6f, Angle = 225, SecondAngle = 315, Clip = 0.45f, Falls = 0.5f },

        // Swifter than any other, and he hardly rests.
        [AbilityID.MasterBlow] = cut with { Name = "master-blow", Harm = 16, Lurks = 1.6f, Raise = 0.6f, Rests = 0.9f, Hunts = true },
        // When he likes, or one would provoke it and guard by a beat.
        [AbilityID.Riposte] = new("riposte") { Harm = 11, Lurks = 1.2f, Reach = 1.2f, Ways = [1, 3, 7], Rests = 0.5f, Closer = 0.3f },
    };

    private static readonly Dictionary<string, Blow> byName = All.Values.ToDictionary(static blow => blow.Name);

    /// <summary>Returns the blow that a fighter's scripts are notified of by <c>BeginBlow(string name)</c>.</summary>
    public static Blow Named(string name) => byName[name];
}
