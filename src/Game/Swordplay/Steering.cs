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
    // The limits "Level" and "Steep" are less strict for the direction in which the player is already walking. Otherwise, a stick that is
    // held near a limit would change his direction in each frame.

    /// <summary>
    /// Maximum slope of a push on the stick that counts as only left or right: 0 is exactly sideways, 1 is diagonal. It isn't 0, since no
    /// thumb pushes exactly sideways. <c>LevelEnds</c> applies while the player is already walking aside.
    /// </summary>
    private const float Level = 0.3f, LevelEnds = 0.4f;

    /// <summary>
    /// Minimum slope of a push on the stick that counts as only ahead or back: 1 is diagonal, higher is steeper. <c>SteepEnds</c>
    /// applies while the player is already walking ahead or back.
    /// </summary>
    private const float Steep = 1.5f, SteepEnds = 1.2f;

    /// <summary>Maximum distance to the opponent at which the forward key leads the player straight towards him, in metres.</summary>
    private const float Near = 2;

    /// <summary>
    /// How near the player can walk to an opponent with a sword, in metres. Opponents stop there as well. Any nearer,
    /// each blade would be inside the other fighter's body.
    /// </summary>
    private const float BladesCross = 1.4f;

    /// <summary>
    /// How near the player can walk to an opponent with whom he is allowed to lock swords, in metres.
    /// Swords lock at a distance of 1.1 metres or less.
    /// </summary>
    private const float BladesLock = 1;

    /// <summary>
    /// An opponent's weapon that is longer than a sword keeps the player farther away. <c>Sword</c> is the length of a sword's blade, in
    /// metres. <c>KeepsOff</c> is the extra distance for each metre by which the weapon is longer.
    /// </summary>
    private const float Sword = 0.8f, KeepsOff = 0.4f;

    /// <summary>The player begins to slow down this many metres before he reaches his minimum distance to the opponent.</summary>
    private const float SlowsWithin = 0.15f;

    /// <summary>
    /// The fighters count as standing beside each other on the screen if the keys for left and right lead almost straight to the opponent,
    /// or away from him. This is the limit: 1 means exactly straight, 0 at a right angle.
    /// </summary>
    private const float BesideEachOther = 0.85f;

    /// <summary>
    /// The player slows down if his path round the opponent hardly follows the pressed key, left or right. This is the limit: 1 means
    /// exactly in the key's direction, 0 at a right angle to it. It doesn't apply while he is avoiding a blow.
    /// </summary>
    private const float HardlyAside = 0.1f;

    /// <summary>
    /// A key for left or right counts as held if the horizontal axis is above <c>Pressed</c>. While a blow is coming, it still
    /// counts as held until the axis falls below <c>Released</c>.
    /// </summary>
    private const float Pressed = 0.5f, Released = 0.3f;

    /// <summary>
    /// The player's path can turn from the direction of the pressed key to the exact direction of his
    /// opponent. The whole turn takes this many seconds.
    /// </summary>
    private const float TurnsIntoLine = 0.2f;

    /// <summary>How fast the player's walking direction turns when he gets another opponent, in degrees per second.</summary>
    private const float LineTurns = 300;

    private bool walksAside, isStruckAt;

    /// <summary>
    /// The direction to the opponent, with a length of 1. When the player gets another opponent, the direction turns to the
    /// new one gradually. Zero while the player doesn't walk.
    /// </summary>
    private Vector3 line;

    /// <summary>1 if the player mostly walks ahead, −1 if he mostly walks back, otherwise 0.</summary>
    private int straight;

    /// <summary>
    /// How far the walking direction has turned towards the line to the opponent: 0 for the
    /// direction of the pressed key, 1 for the line itself.
    /// </summary>
    private float inLine;

    /// <summary>The side to which the player steers: −1 for left, 1 for right, 0 for none.</summary>
    private int side;

    /// <summary>Whether the player has pressed left or right to avoid a blow that is still on its way.</summary>
    private bool givesWay;

    /// <summary>
    /// The last direction in which the player has walked round the opponent. Reset to zero when left or right is pressed or released.
    /// </summary>
    private Vector3 lastRound;

    /// <summary>
    /// Whether the player holds a direction to the left or right. This is true even if he also steers
    /// ahead or back, or if a cut keeps him from walking.
    /// </summary>
    public bool IsLedAside { get; private set; }

    /// <summary>Whether the player steers only ahead or back, and not to a side.</summary>
    public bool IsLedStraight { get; private set; }

    /// <summary>
    /// Notes which walking keys are held in this frame. Returns them as a direction on the screen, with a length of at most 1.
    /// </summary>
    /// <param name="stick">The horizontal and the vertical axis of the walking keys or the stick, smoothed.</param>
    /// <param name="pressed">The horizontal axis of the same keys or stick, without smoothing.</param>
    /// <param name="isStruckAt">Whether a blow is coming.</param>
    public Vector2 Read(Vector2 stick, float pressed, bool isStruckAt)
    {
        IsLedAside = MathF.Abs(stick.X) > 0.5f;
        IsLedStraight = !IsLedAside && MathF.Abs(stick.Y) > 0.5f;
        this.isStruckAt = isStruckAt;
        var pressedSide = MathF.Sign(pressed);
        Follow(MathF.Abs(pressed) > (pressedSide == side && isStruckAt ? Released : Pressed) ? pressedSide : 0);
        // While the player avoids a blow, only the key for left or right counts. Any other key that is still held would lead him into the
        // blade. He also walks at full speed at once, since a smoothed start would come too late.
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

    /// <summary>Returns the direction in which the player walks. The length of this vector is his speed: 1 is his full speed.</summary>
    /// <param name="direction">The direction on the ground in which the player steers. The caller gets it by converting the result of
    /// <see cref="Read"/>, which is a direction on the screen.</param>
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
        return KeepInLine(direction, towards * straight, isNear: straight > 0 && between.Length() < Near, seconds);
    }

    /// <summary>
    /// Turns <see cref="line"/> towards the player's opponent, and returns it. The turn is gradual, so that a player who holds a key
    /// doesn't change direction within a frame when another opponent strikes.
    /// </summary>
    private Vector3 Follow(Vector3 towards, float seconds)
    {
        // If the player steps out of a blow's way, the direction to the opponent must be exact at once. If it turned
        // gradually, his step would begin in the wrong direction.
        var isFree = givesWay || line == Vector3.Zero;
        line = isFree ? towards : Maths.RotateTowards(line, towards, LineTurns * seconds, 0);
        return line;
    }

    /// <summary>
    /// Called while the player walks ahead or back. If the opponent is near or a blow is coming, this gradually turns the player's path
    /// straight towards the opponent, or straight away from him. Without this, the next step aside could lead back into the blow.
    /// </summary>
    private Vector3 KeepInLine(Vector3 direction, Vector3 line, bool isNear, float seconds)
    {
        var onScreen = Maths.Normalize(direction);
        // How far the path turns into the line: 1 is completely, 0 not at all. On the way to a near opponent, it turns completely. While a
        // blow is coming, it turns less if the key leads more than 60 degrees away from the line, so that the fighter still obeys the key.
        var wanted = isNear ? 1 : isStruckAt ? Maths.Clamp01(2 * Vector3.Dot(onScreen, line)) : 0;
        inLine = Maths.MoveTowards(inLine, wanted, seconds / TurnsIntoLine);
        return Maths.Normalize(Vector3.Lerp(onScreen, line, inLine)) * direction.Length();
    }

    /// <summary>Returns the direction round the opponent for a player who steers to the left or right.</summary>
    private Vector3 Round(Vector3 direction, Vector3 towards)
    {
        var round = Across(direction, towards);
        // If the fighters stand beside each other on the screen, left and right lead straight to the opponent or away from him. The
        // slightest movement could then reverse the direction round him in each frame. So a player who is avoiding a blow keeps his last
        // direction, and any other player slows down.
        var isBeside = MathF.Abs(Vector3.Dot(direction, towards)) > BesideEachOther * direction.Length();
        if (givesWay && isBeside && Vector3.Dot(round, lastRound) < 0)
            round = -round;
        lastRound = round;
        return givesWay ? round : round * MathF.Min(1, Vector3.Dot(direction, Maths.Normalize(round)) / (direction.Length() * HardlyAside));
    }

    /// <summary>Returns a direction without the part that would lead the player nearer to an opponent than the blades allow.</summary>
    /// <param name="toOpponent">The horizontal vector from the player to the opponent, in metres.</param>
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
