using System.Collections.Generic;
using Halden;
using TarvFramework;

// Objects that appear for a moment, and what makes them.

/// <summary>Something bursts here, and is heard.</summary>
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

/// <summary>On a fighter: dust where he runs into the border of the fight, one cloud at a time.</summary>
public class InstanceBattleWallParticle : Script
{
    /// <summary>Carries the tag "BattleWallParticle".</summary>
    public WorldObject? particle;

    protected override void WhenMoverHits(MoverHit hit)
    {
        if (hit.Object.Tag == "BattleWall" && particle.IsAlive() && World.Current.FindWithTag("BattleWallParticle") == null)
            HaldenWrapper.Instantiate(particle, Transform.Position, Maths.FromEuler(new(-90, 0, 0)));
    }
}

/// <summary>Puts something from the object pool in its place, and ends.</summary>
public class PoolInstance : Script
{
    /// <summary>By which the pool knows it.</summary>
    public string poolItem = "";

    protected override void WhenStarted()
    {
        ObjectPool.Take(poolItem, Transform.Position, Transform.Rotation);
        Destroy(WorldObject, 2);
    }
}

/// <summary>On what comes from the object pool: one burst each time, and back into the pool.</summary>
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

/// <summary>On a copy of a fighter's figure: darkens and fades away.</summary>
public class ObjectFade : Script
{
    public float fadeTime = 2.5f;
    public Color StartColor;
    public Material? ShadowCloneMaterial;
    [NotStored] public Renderer? StdRenderer;

    /// <summary>What a frame takes off each part of the colour at first.</summary>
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
    /// <summary>Seconds.</summary>
    public float timeOut = 1;

    /// <summary>Switches the object off instead.</summary>
    public bool onlyDisable;

    /// <summary>Its children stay in the scene.</summary>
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
    /// <summary>Seconds.</summary>
    public float Timer = 3;

    protected override void WhenStarted() => Destroy(WorldObject, Timer);
}
