using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Fades the houses and walls that hide the player, or anybody in his fight, from the camera, and lets clicks pass through them.</summary>
/// <param name="layers">The layers of everything that can hide the player.</param>
internal sealed class WallFade(Layers layers)
{
    /// <summary>How quickly walls disappear and appear: with a value of 1, it takes a whole second.</summary>
    private const float Haste = 6;

    /// <summary>How many seconds ahead the camera's path is predicted, so that a wall has faded when the camera reaches it.</summary>
    private const float Foresight = 0.15f;

    /// <summary>How much of an invisible wall appears again while the player pushes against it, from 0 to 1.</summary>
    private const float Veil = 0.25f;

    /// <summary>How long a wall stays invisible after it has last hidden the player, in seconds. Otherwise, posts and corners would flicker.</summary>
    private const float Lingers = 0.25f;

    /// <summary>
    /// The same time in a fight, in seconds. It lasts until the fighters are back from their blows. Otherwise a wall behind them would come
    /// and go with each blow.
    /// </summary>
    private const float LingersInFight = 5;

    /// <summary>Half the width and half the height of the view of the player that must be free, in metres.</summary>
    private const float Side = 0.25f, Height = 0.3f;

    /// <summary>
    /// Half the width of the view of the player that must be free before a wall appears again, in metres. If it were not wider than
    /// <see cref="Side"/>, walls at its edge would flicker.
    /// </summary>
    private const float Wide = 1;

    /// <summary>The height of a fighter's eyes, in metres.</summary>
    private const float Eyes = 1.4f;

    /// <summary>How far behind the front of one wall the search for the next one begins, in metres.</summary>
    private const float Behind = 0.01f;

    /// <summary>Walls that are nearer behind the camera than this, in metres, fade too. The image would otherwise cut through them.</summary>
    private const float Spare = 0.2f;

    /// <summary>All walls that have hidden the player in this place.</summary>
    private readonly Dictionary<Transform, Wall> walls = [];

    /// <summary>The place of the player, and the vector from there to the camera, in the last frame.</summary>
    private Vector3 lastPlayer, lastWay;

    /// <summary>How long a wall that hides somebody now will stay invisible, in seconds.</summary>
    private float lingers;

    private readonly List<Combatant> fighters = [];

    /// <summary>Called in each frame, when the camera has reached its place.</summary>
    /// <param name="sight">The point of the player at which the camera looks.</param>
    /// <param name="isOn">Whether walls may disappear. Otherwise all of them appear again.</param>
    /// <param name="isCut">Whether the whole view has just changed. Walls then disappear and appear at once.</param>
    public void Update(Transform sight, Vector3 camera, bool isOn, bool isCut)
    {
        var player = sight.Position;
        var way = camera - player;
        lingers = Tarv.Control.InBattle ? LingersInFight : Lingers;
        foreach (var wall in walls.Values)
            wall.Hidden = isCut ? 0 : MathF.Min(wall.Hidden, lingers) - Clock.Delta;
        if (isOn)
        {
            FindHiding(player, way, Side);
            FindHiding(player, way, Wide);
            FindHidingFighters(camera);
            if (!isCut && Clock.Delta > 0)
            {
                // The camera turns round the player, and moves with him.
                var ahead = Foresight / Clock.Delta;
                FindHiding(player, Maths.Normalize(way + (way - lastWay) * ahead) * way.Length() + (player - lastPlayer) * ahead, Side);
            }
        }
        (lastPlayer, lastWay) = (player, way);
        var stuck = StuckPlayer.Current;
        foreach (var (piece, wall) in walls)
            wall.Advance(wall.Hidden <= 0 ? 1 : stuck.IsAlive() && stuck.IsStoppedBy(piece) ? Veil : 0, isCut ? 1 : Haste * Clock.Delta);
    }

    /// <summary>Keeps the walls between the camera and everybody in the player's fight invisible.</summary>
    private void FindHidingFighters(Vector3 camera)
    {
        fighters.Clear();
        Tarv.Game.Combatants.Get(fighters, addPlayerGroup: true, isDead: Consider.Ignore, inBattle: Consider.Yes);
        foreach (var fighter in fighters)
            if (fighter.SpawnedObject.Alive() is { } body)
            {
                var place = body.Transform.Position + Eyes * Vector3.UnitY;
                FindHiding(place, camera - place, Side);
                FindHiding(place, camera - place, Wide);
            }
    }

    /// <summary>Keeps the walls between a person and the camera invisible.</summary>
    /// <param name="person">The position of the person's eyes.</param>
    /// <param name="way">The vector from the person to the camera.</param>
    /// <param name="width">
    /// Half the width of the view that must be free: <see cref="Side"/>, or <see cref="Wide"/> for walls that are already invisible.
    /// </param>
    private void FindHiding(Vector3 person, Vector3 way, float width)
    {
        var ahead = Maths.Normalize(way);
        var right = Maths.Normalize(Vector3.Cross(way, Vector3.UnitY));
        for (var side = -1; side <= 1; side++)
            for (var up = -1; up <= 1; up += 2)
            {
                var from = person + right * (side * width) + Vector3.UnitY * (up * Height);
                var to = person + right * (side * width) + way + ahead * Spare;
                while (Vector3.Dot(to - from, ahead) > 0 && Physics.CastLine(from, to, out var hit, layers))
                {
                    if (Find(hit.Transform) is { } wall && (width == Side || wall.Hidden > 0))
                        wall.Hidden = lingers;
                    from = hit.Point + ahead * Behind;
                }
            }
    }

    /// <summary>Returns the wall that belongs to a collider's object; null if the object isn't a part of the scenery.</summary>
    private Wall? Find(Transform piece)
    {
        if (!walls.TryGetValue(piece, out var wall) && piece.Parent.IsAlive() && piece.Parent.WorldObject.Get<Year>().IsAlive()
            && piece.WorldObject.InChildren<MeshRenderer>().IsAlive())
            walls[piece] = wall = new(piece);
        return wall;
    }

    /// <summary>A house, a wall or a gate, which fades as a whole.</summary>
    private sealed class Wall
    {
        private readonly WorldObject piece;
        private readonly int layer;
        private readonly MeshOpacity opacity;

        /// <summary>Seconds until the wall appears again.</summary>
        public float Hidden;

        public Wall(Transform piece)
        {
            (this.piece, layer) = (piece.WorldObject, piece.WorldObject.Layer);
            var renderers = this.piece.AllInChildren<MeshRenderer>();
            KeepShadow(renderers);
            var space = renderers[0].Bounds;
            // Whatever hangs on the wall or lies on its step has to fade with it.
            foreach (var other in piece.Parent!.Children)
                if (other.Position.Y > 0.1f && space.Contains(other.Position))
                    renderers.AddRange(other.WorldObject.AllInChildren<MeshRenderer>());
            opacity = new(renderers);
        }

        /// <summary>
        /// Lets an invisible copy of the wall cast its shadow. Otherwise the ground would suddenly be sunny while the wall is faded.
        /// </summary>
        private static void KeepShadow(List<MeshRenderer> renderers)
        {
            // The first renderer shows the wall from nearby, the others show it from afar.
            var shadow = World.Current.Add("Shadow", renderers[0].WorldObject).Add<MeshRenderer>();
            shadow.Meshes = renderers[0].Meshes;
            // Surfaces are invisible where their texture is transparent, but shadows don't depend on textures.
            shadow.Material = new Material("Flat") { MainTexture = new Texture(1, 1) };
            foreach (var renderer in renderers)
                renderer.CastsShadow = false;
        }

        /// <param name="wanted">The opacity that the wall is to have, from 0 to 1.</param>
        /// <param name="most">Maximum change of the opacity in this frame.</param>
        public void Advance(float wanted, float most)
        {
            if (!piece.IsAlive())
                return;
            opacity.MoveTowards(wanted, most);
            piece.Layer = opacity.Now < 0.5f ? Wanderer.Faded : layer;
        }
    }
}
