using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

// Throws, circling, falls and what else events show with a fighter.
public partial class TarvtoPrefabmessageHanler
{
    /// <summary>Of circling, in degrees a second.</summary>
    public float speed = 20;

    /// <summary>Presses him to the ground while he circles, in units per second squared.</summary>
    public float gravity = 100;

    /// <summary>Whom he circles; none for the player.</summary>
    public Transform? target;
    public ParticleSystem? shadowCloneParticle;
    public WorldObject? SmokePrefab;

    private static readonly int nageId = StateAnimator.Hash("NageIDfloat"), nagerareId = StateAnimator.Hash("NagerareID");

    private const int Stance = 1, Flinch = 3, Clone = 5;

    /// <summary>Metres from the thrower to where the other lies: both swords have room there.</summary>
    private const float ThrowReach = 1.9f;

    protected override void WhenCreated()
    {
        if (Tarv.Initialized && (int)Tarv.Game.Variables.GetFloat("FrameRate") is > 0 and var rate)
            Display.TargetFrameRate = rate;
    }

    /// <summary>Throws whom the blade has met last, along the stroke.</summary>
    public void Nage()
    {
        if (!MyAnimator.IsAlive() || !PlayerOBJ.IsAlive() || !(TargetCombatant?.SpawnedObject).IsAlive() || !CameraObj.IsAlive())
            return;
        var thrown = TargetCombatant!.SpawnedObject!;
        var stroke = MyAnimator.GetFloat(atkAngle);
        var id = ThrowID(ThrowAngle(PlayerOBJ.Transform, CameraObj.Transform, stroke));
        var lands = LandsAt(PlayerOBJ.Transform, thrown.Transform, CameraObj.Transform, stroke);
        PlayerOBJ.Transform.LookAt(thrown.Transform.Position);
        thrown.Transform.LookAt(PlayerOBJ.Transform.Position);
        if (!MyAnimator.IsInitialised)
            MyAnimator.Rebind();
        MyAnimator.SetFloat(nageId, id);
        if (thrown.InChildren<StateAnimator>() is { } other)
        {
            other.SetFloat(nagerareId, id);
            other.SetLayerWeight(Flinch, 0);
        }
        SetLookUp(PlayerOBJ, false);
        SetLookUp(thrown, false);
        SwitchBodies(pass: true);
        // The thrower stands firm.
        Push.Away(PlayerOBJ, Vector3.Zero);
        Push.Away(thrown, lands - thrown.Transform.Position, seconds: 0.42f, delay: 0.14f);
        CallLater(nameof(EndThrow), 0.7f);
        CallLater(nameof(RiseTowards), 1.1f);
    }

    /// <summary>
    /// Where the stroke leads, and down is to the ground where he stands. Nobody flies behind the thrower: the camera looks at
    /// both and would be flung round.
    /// </summary>
    private static Vector3 LandsAt(Transform thrower, Transform thrown, Transform camera, float stroke)
    {
        var (sin, cos) = MathF.SinCos(stroke * Maths.ToRadians);
        if (sin < -0.3f)
            return thrown.Position + Maths.Normalize(camera.Right with { Y = 0 }) * (cos * 0.9f);
        var way = Vector3.Transform(new(cos, 0, MathF.Max(0, sin)), camera.Rotation);
        var (aside, ahead) = (Vector3.Dot(thrower.Right, way), MathF.Max(0.5f, Vector3.Dot(thrower.Forward, way)));
        return thrower.Position + Maths.Normalize((thrower.Right * aside + thrower.Forward * ahead) with { Y = 0 }) * ThrowReach;
    }

    /// <summary>The thrown one turns to his opponent while he gets up.</summary>
    private void RiseTowards() => SetLookUp(TargetCombatant?.SpawnedObject, true);

    private void EndThrow()
    {
        // Whom he has thrown down at his feet he gives room himself.
        if ((TargetCombatant?.SpawnedObject).IsAlive() && PlayerOBJ.IsAlive()
            && ThrowReach - Vector3.Distance(PlayerOBJ.Transform.Position, TargetCombatant!.SpawnedObject!.Transform.Position) is > 0.1f and var missing)
            PlayerOBJ.Get<BladeContact>()?.Stride(new(0, 0, -missing));
        SetLookUp(PlayerOBJ, true);
        SwitchBodies(pass: false);
    }

    /// <summary>Where the stroke comes from, clockwise from where the thrower looks, 0 to 360 degrees.</summary>
    private static float ThrowAngle(Transform thrower, Transform camera, float stroke)
    {
        var way = StrokeBegins(camera, stroke);
        var ahead = Maths.Normalize(thrower.Forward with { Y = 0 });
        var angle = Maths.Angle(ahead, way);
        return Vector3.Dot(new(ahead.Z, 0, -ahead.X), way) >= 0 ? angle : 360 - angle;
    }

    /// <summary>What lies up on the screen lies away from the camera.</summary>
    private static Vector3 StrokeBegins(Transform camera, float stroke)
    {
        var (sin, cos) = MathF.SinCos(stroke * Maths.ToRadians);
        return Vector3.Transform(new(-cos, 0, -sin), camera.Rotation);
    }

    /// <summary>1 ahead, then clockwise to 8.</summary>
    public static int ThrowID(float angle) => (int)((Maths.Repeat(angle, 360) + 22.5f) / 45) % 8 + 1;

    public void StartRotateChar() => CallEvery(nameof(RotateChar), 0.1f, 0);

    public void StopRotateChar() => CancelCalls(nameof(RotateChar));

    /// <summary>One frame of circling.</summary>
    public void RotateChar()
    {
        var centre = target.Alive() ?? PlayerOBJ.Alive()?.Transform;
        if (centre == null || !character.IsAlive() || MyCombatant.Alive()?.combatant?.Status.IsEffectSet((int)Content.StatusEffectID.Rooted) == true)
            return;
        var away = Transform.Position - centre.Position;
        var turned = Vector3.Transform(away, Maths.AngleAxis(speed * Clock.Delta, Vector3.UnitY));
        character.Move(turned - away - Vector3.UnitY * (gravity * Clock.Delta * Clock.Delta));
        Transform.LookAt(centre.Position);
    }

    public void MaxLayer2Weight() => MyAnimator.Alive()?.SetLayerWeight(Stance, 1);

    /// <summary>He rolls away and leaves smoke behind.</summary>
    public void ShadowClone()
    {
        MyAnimator.Alive()?.Play($"KamaeIzoAnim{Chance.Int(1, 3)}", Clone);
        MyAnimator.Alive()?.Play("Roll");
        CallLater(nameof(ShowSmoke), 0.15f);
    }

    private void ShowSmoke()
    {
        shadowCloneParticle.Alive()?.Play();
        if (SmokePrefab.IsAlive())
            HaldenWrapper.Instantiate(SmokePrefab, Transform.Position + Vector3.UnitY, Transform.Rotation);
    }

    public void EmissionOn()
    {
        foreach (var part in WorldObject.AllInChildren<Renderer>())
            if (part.WorldObject.Tag == "CombatantMesh")
                part.Material.Alive()?.Switch("_EMISSION", true);
    }

    public void DisableCharacterCollider() => character.Alive()?.Enabled = false;

    public void GoRagDoll(bool On) => Fall((Transform.Parent.Alive() ?? Transform).WorldObject, On);

    private static void Fall(WorldObject body, bool falls)
    {
        if (body.InChildren<Ragdoll>() is not { } puppet)
            return;
        if (falls)
            puppet.Kill();
        else
            puppet.Revive();
    }

    /// <summary>The same, and his weapon is gone while he lies.</summary>
    public void GoRagDollOld(bool On)
    {
        if (MyAnimator.IsAlive() && !MyAnimator.IsInitialised)
            MyAnimator.Rebind();
        if (!On)
        {
            Fall(WorldObject, false);
            CallLater(nameof(StandUp), 0.5f);
            return;
        }
        WeaponObj.Alive()?.Active = false;
        WorldObject.Get<Body>()?.UseGravity = false;
        MyAnimator.Alive()?.Enabled = false;
        CallLater(nameof(GoLimp), 0);
    }

    private void GoLimp() => Fall(WorldObject, true);

    private void StandUp()
    {
        character.Alive()?.Enabled = true;
        WeaponObj.Alive()?.Active = true;
    }

    public void ShakeVirtualCamera() => Shake("Shake");

    public void BigShakeVirtualCamera() => Shake("BigShake");

    private static void Shake(string id) => World.Current.FindWithTag("MainVirtualCamera")?.Get<PreparedTweens>()?.Restart(id);

    /// <summary>Swings an object to a place beside its own.</summary>
    /// <param name="number">Unused.</param>
    public void ShakeObj(string TgtObjName, float dropOffTime, Vector3 ShakeVector, int number)
    {
        if (World.Current.Find(TgtObjName)?.Transform is { } shaken)
            Tweens.Value(shaken, shaken.LocalPosition, ShakeVector, dropOffTime, place => shaken.LocalPosition = place, Ease.Shake);
    }

    public void SpawnPoolPrefab(string prefab, float destroyTime)
    {
        if (ObjectPool.Take(prefab, Transform.Position, Transform.Rotation) is { } taken)
            StartRoutine(GiveBack(taken, destroyTime));
    }

    private static IEnumerator<Wait> GiveBack(WorldObject taken, float seconds)
    {
        yield return Wait.Seconds(seconds);
        taken.Alive()?.Active = false;
    }

    public void StartCutScene(string TakeName) => World.Current.Find<TimelinePlayer>()?.Play(TakeName);

    /// <summary>Refills the quest broker's offer with up to four quests of a type. Those that the player is busy with stay as they are.</summary>
    public void KuchiireyaQuestAdd(int QuestLv)
    {
        var (quests, choice) = (Tarv.Game.Quests, Tarv.Quests.GetQuests(QuestLv));
        foreach (var id in choice)
            if (quests.GetQuest(id) is { IsActive: false })
                quests.RemoveQuest(id, true);
        for (var i = 0; i < 4 && choice.Count > 0; i++)
        {
            var drawn = choice[Chance.Int(0, choice.Count)];
            quests.OfferQuest(drawn);
            if (quests.GetQuest(drawn) is not { IsFinished: true })
                continue;
            quests.RemoveQuest(drawn, true);
            quests.OfferQuest(drawn);
        }
    }

    /// <summary>The player eats the first restaurant meal that he carries.</summary>
    public void EatRestaurants()
    {
        if (FindMeals() is [var meal, ..])
            meal.AutoUse(PlayerCombatant!.combatant!);
    }

    public bool hasEatRestaurantsItems() => FindMeals() is [_, ..];

    private List<ItemShortcut>? FindMeals() => PlayerCombatant.Alive()?.combatant?.Inventory.Items
        .GetUseableItemsByType((int)Content.ItemTypeID.RestaurantMeals, UseableIn.Field, false);

    public void StartRecord() => Services.Videos.Record();

    public void StopRecord() => Services.Videos.Stop();

    public void UploadRecord() => Services.Videos.Share();

    public void ShowRecord() => Services.Videos.View();

    public void GCCollect() => GC.Collect();

    public void TestMethod() => EngineLog.Message("test:");
}
