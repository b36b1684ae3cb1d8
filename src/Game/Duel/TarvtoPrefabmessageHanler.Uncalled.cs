using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

// Members that nothing in the game uses. They keep their names, since older data may still call them by name.
public partial class TarvtoPrefabmessageHanler
{
    /// <summary>How fast the fighter circles, in degrees per second.</summary>
    public float speed = 20;

    /// <summary>How strongly the fighter is pressed to the ground while he circles, in metres per second squared.</summary>
    public float gravity = 100;

    /// <summary>The object that the fighter circles. If this is null, he circles the player.</summary>
    public Transform? target;
    public ParticleSystem? shadowCloneParticle;
    public WorldObject? SmokePrefab;

    private const int StanceLayer = 1, CloneLayer = 5;
    private const float SlowScale = 0.1f;

    private bool isSlow;

    /// <summary>The time scale without a hit stop. During a hit stop, this is the time scale that applies afterwards.</summary>
    internal static float ScaleWithoutHitStop => Clock.Scale == SlowScale && World.Current.FindAll<TarvtoPrefabmessageHanler>().Exists(fighter => fighter.isSlow) ? 1 : Clock.Scale;

    /// <summary>Slows everything down to a tenth of its speed for a moment.</summary>
    /// <param name="stopTime">How long everything stays slow, in seconds of game time. In real time that is ten times as long.</param>
    public void HitStop(float stopTime)
    {
        if (!isSlow)
            Tarv.Game.TimeScale = SlowScale;
        isSlow = true;
        Clock.Scale = SlowScale;
        MyAnimator.Alive()?.Speed = SlowScale;
        CancelCalls(nameof(EndHitStop));
        CallLater(nameof(EndHitStop), stopTime);
    }

    private void EndHitStop()
    {
        if (!isSlow)
            return;
        isSlow = false;
        Tarv.Game.ResetTimeScale();
        MyAnimator.Alive()?.Speed = 1;
        // The player may have paused the game meanwhile. The clock must stay stopped then.
        if (Clock.Scale == SlowScale)
            Clock.Scale = 1;
    }

    /// <summary>Lowers <see cref="GameData.attackCount"/> by 1. If it is still higher than 1, presses the attack key again.</summary>
    public void AttackFireRepeatHit()
    {
        if (--GameData.instance.attackCount > 1)
            StartRoutine(PressAttack());
    }

    private IEnumerator<Wait> PressAttack()
    {
        yield return Wait.Seconds(0.05f);
        keys.Hold(InputKeyID.Attack);
    }

    public void ResetAttackCount() => GameData.instance.attackCount = 0;

    public void SetDamagedAngle() => MyAnimator.Alive()?.SetFloat(damagedAngle, Tarv.Game.Variables.GetFloat("AtkAngle"));

    public void SetRandomAtkAngle() => MyAnimator.Alive()?.SetFloat(atkAngle, Chance.Float(0, 360));

    public void SetKakeHitIDforSmallThrow() => MyAnimator.Alive()?.SetFloat(kakeHitId, 7);

    public bool CheckAnimationEnd(int LayerIndex, string StateName) => MyAnimator.IsAlive() && !MyAnimator.IsInState(StateName, LayerIndex);

    /// <summary>Lets the fighters' bodies pass through each other for half a second.</summary>
    /// <param name="isEnemyLookUp">0 to keep this fighter from turning to his opponent while they pass through
    /// each other; any other number to let him turn.</param>
    public void PlayerEnemyIgnoreLayerOn(int isEnemyLookUp) => StartRoutine(LetBodiesPass(isEnemyLookUp == 0));

    private IEnumerator<Wait> LetBodiesPass(bool looksAway)
    {
        SwitchBodies(pass: true);
        yield return Wait.Seconds(0.2f);
        if (looksAway)
            SetLookUp(WorldObject, false);
        yield return Wait.Seconds(0.3f);
        SwitchBodies(pass: false);
        if (looksAway)
            SetLookUp(WorldObject, true);
    }

    public void PlayerEnemyIgnoreLayerOff() => SwitchBodies(pass: false);

    public void StartRotateChar() => CallEvery(nameof(RotateChar), 0.1f, 0);

    public void StopRotateChar() => CancelCalls(nameof(RotateChar));

    /// <summary>Moves the fighter round his target for one frame.</summary>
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

    public void MaxLayer2Weight() => MyAnimator.Alive()?.SetLayerWeight(StanceLayer, 1);

    /// <summary>Lets the fighter roll away and leave smoke behind. Despite the name, no second figure appears.</summary>
    public void ShadowClone()
    {
        MyAnimator.Alive()?.Play($"KamaeIzoAnim{Chance.Int(1, 3)}", CloneLayer);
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

    /// <summary>
    /// Lets the fighter fall limply or get up again, like <see cref="GoRagDoll"/>, but hides his weapon while he lies on the ground.
    /// </summary>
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

    private static void Fall(WorldObject body, bool falls)
    {
        if (body.InChildren<Ragdoll>() is not { } puppet)
            return;
        if (falls)
            puppet.Kill();
        else
            puppet.Revive();
    }

    private void GoLimp() => Fall(WorldObject, true);

    private void StandUp()
    {
        character.Alive()?.Enabled = true;
        WeaponObj.Alive()?.Active = true;
    }

    /// <summary>Shakes an object: moves it back and forth, until it comes to rest where it was.</summary>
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

    /// <summary>
    /// Refills the quest broker's offer with up to four quests of the type <paramref name="QuestLv"/>. Quests in progress stay as they are.
    /// </summary>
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

    /// <summary>Lets the player eat the first restaurant meal that he carries.</summary>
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
