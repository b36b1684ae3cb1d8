using System.Collections.Generic;
using Halden;
using TarvFramework;

// Objects that appear only for a moment, and components that create them.

/// <summary>Attached to an object that can explode: creates the explosion at the object's position, and plays its sound.</summary>
public class Bakuhatsu : Script
{
    public WorldObject? BakuhatsuPrefub;
    public SoundClip? BakameAudio;

    private void Bakuhatsu2()
    {
        if (BakuhatsuPrefub.IsAlive())
            HaldenWrapper.Instantiate(BakuhatsuPrefub, Transform.Position, Transform.Rotation);
        if (BakameAudio.IsAlive())
            WorldObject.Get<SoundSource>()?.PlayOneShot(BakameAudio);
    }
}

/// <summary>Attached to a fighter: raises dust when he runs into the border of the fight, but only one cloud at a time.</summary>
public class InstanceBattleWallParticle : Script
{
    /// <summary>
    /// The dust cloud, which is copied each time. It needs the tag "BattleWallParticle": while an
    /// object with this tag exists, no new cloud appears.
    /// </summary>
    public WorldObject? particle;

    protected override void WhenMoverHits(MoverHit hit)
    {
        if (hit.Object.Tag == "BattleWall" && particle.IsAlive() && World.Current.FindWithTag("BattleWallParticle") == null)
            HaldenWrapper.Instantiate(particle, Transform.Position, Maths.FromEuler(new(-90, 0, 0)));
    }
}

/// <summary>
/// Takes an object from the object pool, and places it where this component's object is. The
/// component's object is destroyed two seconds later.
/// </summary>
public class PoolInstance : Script
{
    /// <summary>The name of the object in the object pool.</summary>
    public string poolItem = "";

    protected override void WhenStarted()
    {
        ObjectPool.Take(poolItem, Transform.Position, Transform.Rotation);
        Destroy(WorldObject, 2);
    }
}

/// <summary>
/// Attached to a pooled object: emits a particle each time the object appears, and returns
/// the object to the pool after <see cref="dieTime"/> seconds.
/// </summary>
public class PoolDestroy : Script
{
    public float dieTime = 1;
    [NotStored] public float bornTime;

    protected override void WhenEnabled()
    {
        WorldObject.Get<ParticleSystem>()?.Emit(1);
        bornTime = Clock.Now;
    }

    protected override void EveryFrame()
    {
        if (Clock.Now - bornTime > dieTime)
            WorldObject.Active = false;
    }
}

/// <summary>Attached to a copy of a fighter's figure: darkens it and lets it fade away.</summary>
public class ObjectFade : Script
{
    public float fadeTime = 2.5f;
    public Color StartColor;
    public Material? ShadowCloneMaterial;
    [NotStored] public Renderer? StdRenderer;

    /// <summary>
    /// How much is subtracted from the object's red, green, blue and opacity in the first frame. Later frames subtract less and less.
    /// </summary>
    private const float Step = 0.03f;

    private readonly List<Renderer> faded = [];
    private float left;

    protected override void WhenStarted()
    {
        left = fadeTime;
        foreach (var part in WorldObject.AllInChildren<Renderer>())
        {
            if (part.WorldObject.Tag != "CombatantMesh")
                continue;
            part.Material = ShadowCloneMaterial;
            part.Material.Alive()?.MainColor = StartColor;
            faded.Add(StdRenderer = part);
        }
    }

    protected override void EveryFrame()
    {
        if ((left -= Clock.Delta) <= 0)
        {
            Destroy(WorldObject);
            return;
        }
        if (!StdRenderer.IsAlive() || !StdRenderer.Material.IsAlive())
            return;
        var (step, color) = (left / fadeTime * Step, StdRenderer.Material.MainColor);
        foreach (var part in faded)
            part.Material.Alive()?.MainColor = new(color.R - step, color.G - step, color.B - step, color.A - step);
    }
}

public class TimedObjectDestructorv2 : Script
{
    /// <summary>How long the object exists before it is destroyed or disabled, in seconds.</summary>
    public float timeOut = 1;

    /// <summary>Whether to disable the object instead of destroying it.</summary>
    public bool onlyDisable;

    /// <summary>Whether the object's children stay in the scene when the object is destroyed or disabled.</summary>
    public bool detachChildren;

    protected override void WhenCreated() => StartRoutine(Run());

    private IEnumerator<Wait> Run()
    {
        yield return Wait.Seconds(timeOut);
        if (detachChildren)
            Transform.DetachChildren();
        if (onlyDisable)
            WorldObject.Active = false;
        else
            Destroy(WorldObject);
    }
}

public class DestroyThisForTimer : Script
{
    /// <summary>How long the object exists before it is destroyed, in seconds.</summary>
    public float Timer = 3;

    protected override void WhenStarted() => Destroy(WorldObject, Timer);
}
