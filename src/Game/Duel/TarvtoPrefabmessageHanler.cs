using Halden;
using TarvFramework;

/// <summary>
/// Attached to every fighter: methods that his clips and the framework's events call by name, for example to play sounds.
/// </summary>
public partial class TarvtoPrefabmessageHanler : Script
{
    [NotStored] public CombatantComponent? MyCombatant, PlayerCombatant;
    [NotStored] public StateAnimator? MyAnimator, PlayerAnim;
    [NotStored] public WorldObject? PlayerOBJ, WeaponObj, CameraObj;
    [NotStored] public CharacterMover? character;

    /// <summary>The fighter whom the player's blade last met. <see cref="Nage"/> throws this fighter.</summary>
    [NotStored] public Combatant? TargetCombatant;

    /// <summary>The player's usual walking speed, to which he returns after a sword lock, in metres per second.</summary>
    [NotStored] public float PlayerSpeed = 5;

    private static readonly int atkAngle = StateAnimator.Hash("AtkAngle"), damagedAngle = StateAnimator.Hash("DamagedAngle"),
        kakeHitId = StateAnimator.Hash("KakeHitID");

    private readonly KeyPresses keys = new();

    /// <summary>The hash of the animator state whose cut can hit now; 0 between cuts.</summary>
    private int cutting;

    private bool IsPlayer => MyCombatant.Alive()?.combatant?.IsPlayerControlled() == true;

    protected override void WhenCreated()
    {
        if (Tarv.Initialized && (int)Tarv.Game.Variables.GetFloat("FrameRate") is > 0 and var rate)
            Display.TargetFrameRate = rate;
    }

    protected override void WhenStarted()
    {
        MyCombatant = WorldObject.Get<CombatantComponent>();
        MyAnimator = WorldObject.InChildren<StateAnimator>();
        character = WorldObject.Get<CharacterMover>();
        CameraObj = World.Current.FindWithTag("MainCamera");
        FindPlayer();
        FindParts();
    }

    private void FindPlayer()
    {
        PlayerOBJ = Tarv.Initialized ? Tarv.Game.GetPlayer() : null;
        if (!PlayerOBJ.IsAlive())
            return;
        PlayerCombatant = PlayerOBJ.Get<CombatantComponent>();
        PlayerAnim = PlayerOBJ.Get<StateAnimator>();
        PlayerSpeed = PlayerOBJ.Get<CNCameraRelativeSetup>().Alive()?.MovementSpeed ?? PlayerSpeed;
    }

    private void FindParts()
    {
        foreach (var part in WorldObject.AllInChildren<Transform>())
            if (part.WorldObject.Tag == "weapon")
                WeaponObj = part.WorldObject;
    }

    protected override void EveryFrame()
    {
        // The main menu sets "isNotMainMenu" to false. In a scene with fighters, it has to be true again.
        if (Tarv.Initialized && !Tarv.Game.Variables.GetBool(isMainMenuSet.Flag))
            Tarv.Game.Variables.Set(isMainMenuSet.Flag, true);
        if (!MyCombatant.IsAlive())
            MyCombatant = WorldObject.Get<CombatantComponent>();
        if (!PlayerOBJ.IsAlive())
            FindPlayer();
        CheckBattou();
        if (!WeaponObj.IsAlive())
            FindParts();
        // If the fighter is struck during a cut, the cut's clip is stopped before it calls AttackFlagOff, so the call is made here.
        if (cutting != 0 && MyAnimator.IsAlive() && MyAnimator.GetStateHash() != cutting)
            AttackFlagOff();
        TickSwordLock();
    }

    protected override void LateInFrame() => keys.Tick();

    protected override void WhenDisabled()
    {
        keys.ReleaseAll();
        EndHitStop();
        // The sound's object stays when another scene is loaded, for example to try the duel again.
        TsubaseriSound.Alive()?.Stop();
        if (bodiesPass)
            SwitchBodies(pass: false);
    }

    private AnimatorEventReciever? Weapon => WeaponObj.Alive()?.GetOrAdd<AnimatorEventReciever>();

    public void AttackFlagOn()
    {
        cutting = MyAnimator.Alive()?.GetStateHash() ?? 0;
        Weapon.Alive()?.WeaponColliderOn();
    }

    public void AttackFlagOff()
    {
        cutting = 0;
        Weapon.Alive()?.WeaponColliderOff();
    }

    /// <summary>Passes the direction of the cut to the struck fighter's animator, so that he bends in this direction.</summary>
    public void SetAtkAngleToCombatant()
    {
        if (!MyAnimator.IsAlive())
            return;
        if (IsPlayer && MyCombatant!.combatant!.Battle.LastTargets is [var last, ..])
            TargetCombatant = last;
        var struck = IsPlayer ? TargetCombatant?.SpawnedObject.Alive()?.InChildren<StateAnimator>() : PlayerAnim;
        if (struck.IsAlive() && struck.Enabled)
            struck.SetFloat(damagedAngle, MyAnimator.GetFloat(atkAngle));
    }

    public bool isBattleing() => MyCombatant.Alive()?.combatant?.Battle.InBattle == true;

    /// <summary>
    /// Returns whether the fighter is in a battle and holds his drawn sword ready. If so, also makes his upper body show that pose.
    /// </summary>
    public bool CheckBattou()
    {
        if (!isBattleing() || !MyAnimator.IsAlive() || !MyAnimator.IsInState("20BattouKamae", 1))
            return false;
        MyAnimator.SetLayerWeight(1, 1);
        return true;
    }

    /// <summary>Moves the fighter's arms calmly into a pose. Called by events, for example when he lowers his sword to eat.</summary>
    /// <param name="pose">The animator state that shows the pose; "Empty" to return to his usual stance.</param>
    public void HoldArms(string pose)
    {
        if (MyAnimator.IsAlive())
            RaisedGuards.Hold(MyAnimator, pose);
    }

    /// <summary>Ends the stage with the player's victory. Called by the event that follows a won fight.</summary>
    public void StageClear() => GameData.instance.main.Alive()?.gameWin(false);

    public void ShakeVirtualCamera() => Shake("Shake");

    public void BigShakeVirtualCamera() => Shake("BigShake");

    private static void Shake(string id) => World.Current.FindWithTag("MainVirtualCamera")?.Get<PreparedTweens>()?.Restart(id);
}
