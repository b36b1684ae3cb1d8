using System;
using System.Numerics;
using Halden;

/// <summary>
/// Decides where the walking keys lead the player in a duel. Left and right always lead round his opponent, although the
/// camera rarely stands right behind the player. Needs no scene: in each frame <see cref="Read"/> notes which keys are held,
/// and then <see cref="Lead"/> returns the direction on the ground.
/// </summary>
public sealed class Steering
{
    // Each limit has two values: a direction begins to count at the first one, and ends at the second. With a single value, a stick that is
    // held near it would change the player's direction in each frame.

    /// <summary>
    /// Maximum slope at which a stick means left or right; the second value applies once it does. No thumb holds it exactly level.
    /// </summary>
    private const float Level = 0.3f, LevelEnds = 0.4f;

    /// <summary>Minimum slope at which a stick means ahead or back; the second value applies once it does.</summary>
    private const float Steep = 1.5f, SteepEnds = 1.2f;

    /// <summary>Distance from his opponent within which the key for ahead leads the player straight to him, in metres.</summary>
    private const float Near = 2;

    /// <summary>
    /// Minimum distance to which the player can walk up to an opponent with a sword, in metres. Opponents stop there as well. Any
    /// nearer, each blade would be inside the other fighter's body.
    /// </summary>
    private const float BladesCross = 1.4f;

    /// <summary>
    /// Minimum distance to which the player can walk up to an opponent while their swords may lock, in metres. Swords lock at 1.1 metres.
    /// </summary>
    private const float BladesLock = 1;

    /// <summary>
    /// The length of a sword's blade, in metres, and the share of a longer weapon's extra length
    /// that is added to <see cref="BladesCross"/>.
    /// </summary>
    private const float Sword = 0.8f, KeepsOff = 0.4f;

    /// <summary>How far before his minimum distance to the opponent the player begins to slow down, in metres.</summary>
    private const float SlowsWithin = 0.15f;

    /// <summary>
    /// The two fighters count as standing beside each other on the screen if more than this share of the direction for
    /// left or right leads to the opponent or away from him.
    /// </summary>
    private const float BesideEachOther = 0.85f;

    /// <summary>
    /// Minimum share of the player's direction that has to lead round the opponent. If it is smaller, the
    /// player slows down, unless he is avoiding a blow.
    /// </summary>
    private const float HardlyAside = 0.1f;

    /// <summary>
    /// The value of the horizontal axis above which a side counts as held, and the value below which
    /// it counts as released while a blow is coming.
    /// </summary>
    private const float Pressed = 0.5f, Released = 0.3f;

    /// <summary>How long the player takes to turn into the line to his opponent, or out of it, in seconds.</summary>
    private const float TurnsIntoLine = 0.2f;

    /// <summary>How fast the direction to the opponent turns when another one takes his place, in degrees per second. Walking round an opponent turns it less.</summary>
    private const float LineTurns = 300;

    private bool walksAside, isStruckAt;

    /// <summary>
    /// The direction to the opponent, with a length of 1; at first zero. Turns smoothly when another opponent takes his place.
    /// </summary>
    private Vector3 line;

    /// <summary>1 if the player mostly walks ahead, −1 if he mostly walks back, otherwise 0.</summary>
    private int straight;

    /// <summary>How far the player's path has turned from the direction of his key towards the line to his opponent, from 0 to 1.</summary>
    private float inLine;

    /// <summary>The side that is held: −1 for left, 1 for right, 0 for none.</summary>
    private int side;

    /// <summary>Whether left or right was pressed in answer to a blow that is still on its way.</summary>
    private bool givesWay;

    /// <summary>The last direction round the opponent since left or right was pressed; at first zero.</summary>
    private Vector3 lastRound;

    /// <summary>
    /// Whether the player steers to the left or right. True even if he also steers ahead or back, or if a cut keeps him from walking.
    /// </summary>
    public bool IsLedAside { get; private set; }

    /// <summary>Whether the player steers ahead or back, and not to the left or right.</summary>
    public bool IsLedStraight { get; private set; }

    /// <summary>
    /// Notes which walking keys are held in this frame. Returns them as a direction on the screen, with a length of at most 1.
    /// </summary>
    /// <param name="stick">The horizontal and the vertical axis of the walking keys or the stick, smoothed.</param>
    /// <param name="pressed">The horizontal axis without smoothing.</param>
    /// <param name="isStruckAt">Whether a blow is coming.</param>
    public Vector2 Read(Vector2 stick, float pressed, bool isStruckAt)
    {
        IsLedAside = MathF.Abs(stick.X) > 0.5f;
        IsLedStraight = !IsLedAside && MathF.Abs(stick.Y) > 0.5f;
        this.isStruckAt = isStruckAt;
        var pressedSide = MathF.Sign(pressed);
        Follow(MathF.Abs(pressed) > (pressedSide == side && isStruckAt ? Released : Pressed) ? pressedSide : 0);
        // Another key that is still held would lead the player into the blade, and the smoothed axis would make him start too late.
        if (givesWay)
            stick = new(side, 0);
        var (across, along) = (MathF.Abs(stick.X), MathF.Abs(stick.Y));
        walksAside = along < across * (walksAside ? LevelEnds : Level);
        straight = along > across * (straight != 0 ? SteepEnds : Steep) ? MathF.Sign(stick.Y) : 0;
        // Two keys must not make the player faster than one.
        return stick / MathF.Max(1, stick.Length());
    }

    private void Follow(int held)
    {
        if (held != side)
        {
            side = held;
            givesWay = held != 0;
            lastRound = Vector3.Zero;
        }
        givesWay &= isStruckAt;
    }

    /// <summary>Returns the direction in which the player walks. Its length is the share of his full speed.</summary>
    /// <param name="direction">What <see cref="Read"/> returned, turned onto the ground as the camera sees it.</param>
    /// <param name="toOpponent">The level vector from the player to his opponent, in metres; null if he has none.</param>
    /// <param name="seconds">The length of this frame.</param>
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
        return KeepInLine(direction, towards * straight, isNear: straight > 0 && between.Length() < Near, seconds);
    }

    /// <summary>
    /// Returns the direction to the opponent, or to the one who strikes if there are two. It turns smoothly from one to the other.
    /// Otherwise a player who holds a key would turn within a frame.
    /// </summary>
    private Vector3 Follow(Vector3 towards, float seconds)
    {
        // A player who steps out of a blow's way can't wait until the line to his opponent has turned.
        var isFree = givesWay || line == Vector3.Zero;
        line = isFree ? towards : Maths.RotateTowards(line, towards, LineTurns * seconds, 0);
        return line;
    }

    /// <summary>
    /// Turns the walking direction for ahead or back towards the line to the opponent. On the screen this line isn't vertical,
    /// since the camera rarely stands right behind the player. The turn is needed in two cases. While a blow is coming, the player
    /// has to stay in its line, or his next step aside could lead back into it. Near the opponent, the player would otherwise
    /// slide round him, and the camera would turn without end.
    /// </summary>
    private Vector3 KeepInLine(Vector3 direction, Vector3 line, bool isNear, float seconds)
    {
        var onScreen = Maths.Normalize(direction);
        // Turns less if the line to the opponent is far from the key's direction. Otherwise the player would seem to walk somewhere else.
        var wanted = isNear ? 1 : isStruckAt ? Maths.Clamp01(2 * Vector3.Dot(onScreen, line)) : 0;
        inLine = Maths.MoveTowards(inLine, wanted, seconds / TurnsIntoLine);
        return Maths.Normalize(Vector3.Lerp(onScreen, line, inLine)) * direction.Length();
    }

    /// <summary>
    /// Returns the direction round the opponent for a player who steers to the left or right. While the screen shows the
    /// fighters beside each other, left and right lead to the opponent or away from him, and the direction round him could
    /// change in each frame. A player who is avoiding a blow then keeps his last direction, so that he doesn't stop in front of
    /// the blade. Any other player slows down until he stands still.
    /// </summary>
    private Vector3 Round(Vector3 direction, Vector3 towards)
    {
        var round = Across(direction, towards);
        var isBeside = MathF.Abs(Vector3.Dot(direction, towards)) > BesideEachOther * direction.Length();
        if (givesWay && isBeside && Vector3.Dot(round, lastRound) < 0)
            round = -round;
        lastRound = round;
        return givesWay ? round : round * MathF.Min(1, Vector3.Dot(direction, Maths.Normalize(round)) / (direction.Length() * HardlyAside));
    }

    /// <summary>Returns a direction without the part that would lead the player nearer to an opponent than the blades allow.</summary>
    /// <param name="toOpponent">The level vector from the player to the opponent, in metres.</param>
    /// <param name="weapon">The length of the opponent's weapon, in metres.</param>
    /// <param name="mayLock">Whether the player may come so near that their swords lock.</param>
    public static Vector3 StopShort(Vector3 direction, Vector3 toOpponent, float weapon, bool mayLock)
    {
        var nearest = mayLock ? BladesLock : BladesCross + MathF.Max(0, weapon - Sword) * KeepsOff;
        var towards = Maths.Normalize(toOpponent);
        var nearing = MathF.Max(0, Vector3.Dot(direction, towards));
        return direction - towards * nearing * (1 - Maths.Clamp01((toOpponent.Length() - nearest) / SlowsWithin));
    }

    /// <summary>Returns a direction of the same length that leads neither to the opponent nor away from him.</summary>
    /// <param name="towards">The direction to the opponent, with a length of 1.</param>
    public static Vector3 Across(Vector3 direction, Vector3 towards) =>
        Maths.Normalize(direction - towards * Vector3.Dot(direction, towards)) * direction.Length();
}
