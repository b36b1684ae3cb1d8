using System;
using System.Numerics;
using Halden;

/// <summary>
/// Decides where the walking keys lead the player in a duel. Left and right always lead round his opponent, wherever the camera stands.
/// </summary>
public sealed class Steering
{
    // The direction in which the player already walks has wider limits, whose names end in "Held". Without them, a stick that is held
    // near a limit could change the direction every frame.

    /// <summary>
    /// Maximum slope of a push on the stick that counts as only left or right: 0 is exactly sideways, 1 is diagonal.
    /// <c>MaxSideSlopeHeld</c> applies while the player is already walking aside.
    /// </summary>
    private const float MaxSideSlope = 0.3f, MaxSideSlopeHeld = 0.4f;

    /// <summary>
    /// How steep a push on the stick must be to count as only ahead or back; 1 is diagonal. <c>MinAheadSlopeHeld</c> applies
    /// while the player already walks in these directions.
    /// </summary>
    private const float MinAheadSlope = 1.5f, MinAheadSlopeHeld = 1.2f;

    /// <summary>Maximum distance to the opponent at which the forward key leads the player straight towards him, in metres.</summary>
    private const float LineDistance = 2;

    /// <summary>
    /// How near the player and an opponent with a sword can walk to each other, in metres. Any nearer,
    /// their blades would be inside each other's bodies.
    /// </summary>
    private const float MinDistance = 1.4f;

    /// <summary>
    /// How near the player can walk to an opponent with whom he is allowed to lock swords, in metres.
    /// Swords lock at a distance of 1.1 metres or less.
    /// </summary>
    private const float MinLockDistance = 1;

    /// <summary>
    /// <c>SwordLength</c> is the length of a sword's blade, in metres. For each metre by which an opponent's weapon
    /// is longer, the player keeps <c>DistancePerLength</c> metres more distance.
    /// </summary>
    private const float SwordLength = 0.8f, DistancePerLength = 0.4f;

    /// <summary>The player begins to slow down this many metres before he reaches his minimum distance to the opponent.</summary>
    private const float SlowingDistance = 0.15f;

    /// <summary>
    /// The fighters count as standing side by side on the screen if a key for left or right leads almost along the line between them. This
    /// is the minimum cosine of the angle between the key's direction and that line.
    /// </summary>
    private const float MinBesideCosine = 0.85f;

    /// <summary>
    /// The player slows down if his path round the opponent is almost at a right angle to the direction of the pressed
    /// key. This is the limit for the cosine of that angle.
    /// </summary>
    private const float MinRoundCosine = 0.1f;

    /// <summary>
    /// A key for left or right counts as pressed if its axis is above <c>PressedAxis</c>. While a blow is coming,
    /// it then counts as held until the axis falls to <c>ReleasedAxis</c>.
    /// </summary>
    private const float PressedAxis = 0.5f, ReleasedAxis = 0.3f;

    /// <summary>
    /// How long a step out of a blow's way lasts even if the key is only tapped, in seconds. A shorter step would leave the player
    /// within the blow's reach.
    /// </summary>
    private const float MinStepTime = 0.45f;

    /// <summary>How long the player's path takes to turn from the direction of the pressed key to his opponent, in seconds.</summary>
    private const float LineTurnTime = 0.2f;

    /// <summary>How fast the player's walking direction turns when he gets another opponent, in degrees per second.</summary>
    private const float LineTurnSpeed = 300;

    private bool walksAside, isStruckAt;

    /// <summary>
    /// The direction to the opponent, with a length of 1. It turns gradually to a new opponent. Zero while the player doesn't walk.
    /// </summary>
    private Vector3 line;

    /// <summary>1 if the player mostly walks ahead, −1 if he mostly walks back, otherwise 0.</summary>
    private int straight;

    /// <summary>
    /// Where the walking direction lies between two others: 0 is the direction of the pressed key, and 1 is the line to the opponent.
    /// </summary>
    private float inLine;

    /// <summary>The side to which the player steers: −1 for left, 1 for right, 0 for none.</summary>
    private int side;

    /// <summary>Whether the player has pressed left or right to avoid a blow that is still on its way.</summary>
    private bool givesWay;

    /// <summary>Seconds since the player began to steer to the current <see cref="side"/>.</summary>
    private float sideLasts;

    /// <summary>
    /// The last direction in which the player has walked round the opponent. Reset to zero when left or right is pressed or released.
    /// </summary>
    private Vector3 lastRound;

    /// <summary>
    /// Whether the player steers to the left or right. He may steer ahead or back at the same time.
    /// True even during a cut, when he can't walk, and until a step out of a blow's way is complete.
    /// </summary>
    public bool IsLedAside { get; private set; }

    /// <summary>Whether the player steers only ahead or back, and not to a side.</summary>
    public bool IsLedStraight { get; private set; }

    /// <summary>Reads the walking keys of this frame. Returns them as a direction on the screen, with a length of at most 1.</summary>
    /// <param name="stick">The horizontal and the vertical axis of the walking keys or the stick, smoothed.</param>
    /// <param name="pressed">The horizontal axis of the walking keys or the stick, without smoothing.</param>
    /// <param name="isStruckAt">Whether an opponent's blow is on its way to the player.</param>
    /// <param name="seconds">The length of this frame, in seconds.</param>
    public Vector2 Read(Vector2 stick, float pressed, bool isStruckAt, float seconds)
    {
        this.isStruckAt = isStruckAt;
        sideLasts += seconds;
        var pressedSide = MathF.Sign(pressed);
        var held = MathF.Abs(pressed) > (pressedSide == side && isStruckAt ? ReleasedAxis : PressedAxis) ? pressedSide : 0;
        var completesStep = held == 0 && givesWay && isStruckAt && sideLasts < MinStepTime;
        Follow(completesStep ? side : held);
        IsLedAside = completesStep || MathF.Abs(stick.X) > 0.5f;
        IsLedStraight = !IsLedAside && MathF.Abs(stick.Y) > 0.5f;
        // While the player avoids a blow, only the keys for left and right count. Any other key that
        // is still held would lead him into the blade.
        if (givesWay)
            stick = new(side, 0);
        var (across, along) = (MathF.Abs(stick.X), MathF.Abs(stick.Y));
        walksAside = along < across * (walksAside ? MaxSideSlopeHeld : MaxSideSlope);
        straight = along > across * (straight != 0 ? MinAheadSlopeHeld : MinAheadSlope) ? MathF.Sign(stick.Y) : 0;
        // Two keys must not make the player faster than one.
        return stick / MathF.Max(1, stick.Length());
    }

    private void Follow(int held)
    {
        if (held != side)
        {
            side = held;
            sideLasts = 0;
            givesWay = held != 0;
            lastRound = Vector3.Zero;
        }
        givesWay &= isStruckAt;
    }

    /// <summary>Returns the direction in which the player walks. The length of this vector is his speed: 1 is his full speed.</summary>
    /// <param name="direction">The direction on the ground in which the player steers. The result of <see cref="Read"/> has to be
    /// converted first, since it is a direction on the screen.</param>
    /// <param name="toOpponent">The horizontal vector from the player to his opponent, in metres; null if he has none.</param>
    /// <param name="seconds">The length of this frame, in seconds.</param>
    public Vector3 Lead(Vector3 direction, Vector3? toOpponent, float seconds)
    {
        if (direction.LengthSquared() <= 0.001f)
        {
            inLine = 0;
            line = Vector3.Zero;
            return Vector3.Zero;
        }
        if (toOpponent is not { } between)
            return direction;
        var towards = Follow(Maths.Normalize(between), seconds);
        if (walksAside)
            return Round(direction, towards);
        if (straight == 0)
            return direction;
        return KeepInLine(direction, towards * straight, isNear: straight > 0 && between.Length() < LineDistance, seconds);
    }

    /// <summary>Turns <see cref="line"/> towards the player's opponent, usually gradually, and returns it.</summary>
    private Vector3 Follow(Vector3 towards, float seconds)
    {
        // A step out of a blow's way needs the exact direction to the opponent immediately, or it would begin in the wrong direction.
        var isFree = givesWay || line == Vector3.Zero;
        line = isFree ? towards : Maths.RotateTowards(line, towards, LineTurnSpeed * seconds, 0);
        return line;
    }

    /// <summary>
    /// Returns the direction in which the player walks when he steers ahead or back. If the opponent is near or strikes, the
    /// path gradually turns into the line between both fighters.
    /// </summary>
    private Vector3 KeepInLine(Vector3 direction, Vector3 line, bool isNear, float seconds)
    {
        var onScreen = Maths.Normalize(direction);
        // How closely the path follows the line between the fighters, from 0 to 1 (completely). Near the opponent, it follows the line
        // completely. During a blow from farther away, it does so only if the player steers roughly along the line.
        var wanted = isNear ? 1 : isStruckAt ? Maths.Clamp01(2 * Vector3.Dot(onScreen, line)) : 0;
        inLine = Maths.MoveTowards(inLine, wanted, seconds / LineTurnTime);
        return Maths.Normalize(Vector3.Lerp(onScreen, line, inLine)) * direction.Length();
    }

    /// <summary>Returns the direction in which a player who steers to the left or right walks round his opponent.</summary>
    private Vector3 Round(Vector3 direction, Vector3 towards)
    {
        var round = Across(direction, towards);
        // If the fighters stand beside each other on the screen, the slightest movement could reverse the player's path every frame. To
        // prevent this, a player who gives way to a blow keeps his last direction. In all other cases, he slows down.
        var isBeside = MathF.Abs(Vector3.Dot(direction, towards)) > MinBesideCosine * direction.Length();
        if (givesWay && isBeside && Vector3.Dot(round, lastRound) < 0)
            round = -round;
        lastRound = round;
        return givesWay ? round : round * MathF.Min(1, Vector3.Dot(direction, Maths.Normalize(round)) / (direction.Length() * MinRoundCosine));
    }

    /// <summary>Returns a direction without the part that would lead the player nearer to an opponent than the blades allow.</summary>
    /// <param name="toOpponent">The horizontal vector from the player to the opponent, in metres.</param>
    /// <param name="weapon">The length of the opponent's weapon, in metres.</param>
    /// <param name="mayLock">Whether the player may come so near that their swords lock.</param>
    public static Vector3 StopShort(Vector3 direction, Vector3 toOpponent, float weapon, bool mayLock)
    {
        var nearest = mayLock ? MinLockDistance : MinDistance + MathF.Max(0, weapon - SwordLength) * DistancePerLength;
        var towards = Maths.Normalize(toOpponent);
        var nearing = MathF.Max(0, Vector3.Dot(direction, towards));
        return direction - towards * nearing * (1 - Maths.Clamp01((toOpponent.Length() - nearest) / SlowingDistance));
    }

    /// <summary>
    /// Returns a direction of the same length that leads past the opponent, at a right angle to the line between the fighters.
    /// </summary>
    /// <param name="towards">The direction to the opponent, with a length of 1.</param>
    public static Vector3 Across(Vector3 direction, Vector3 towards) =>
        Maths.Normalize(direction - towards * Vector3.Dot(direction, towards)) * direction.Length();
}
