using Halden;
using TarvFramework;

/// <summary>
/// On every fighter: what his clips and the framework's events call by name. It joins the framework's actions to the sword
/// play that one sees and hears.
/// </summary>
public partial class TarvtoPrefabmessageHanler : Script
{
    [NotStored] public CombatantComponent? MyCombatant, PlayerCombatant;
    [NotStored] public StateAnimator? MyAnimator, PlayerAnim;
    [NotStored] public WorldObject? PlayerOBJ, WeaponObj, CameraObj;
    [NotStored] public CharacterMover? character;

    /// <summary>Whom the player's blade has met last; he can be thrown.</summary>
    [NotStored] public Combatant? TargetCombatant;

    /// <summary>The player's, as fast as he runs without a sword lock.</summary>
    [NotStored] public float PlayerSpeed = 5;

    private static readonly int atkAngle = StateAnimator.Hash("AtkAngle"), damagedAngle = StateAnimator.Hash("DamagedAngle"),
        kakeHitId = StateAnimator.Hash("KakeHitID");

    private readonly KeyPresses keys = new();

    /// <summary>The state whose cut is dangerous now; 0 between cuts.</summary>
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
        // Where fighters stand is no main menu.
        if (Tarv.Initialized && !Tarv.Game.Variables.GetBool(isMainMenuSet.Flag))
            Tarv.Game.Variables.Set(isMainMenuSet.Flag, true);
        if (!MyCombatant.IsAlive())
            MyCombatant = WorldObject.Get<CombatantComponent>();
        if (!PlayerOBJ.IsAlive())
            FindPlayer();
        CheckBattou();
        if (!WeaponObj.IsAlive())
            FindParts();
        // Who is struck in the middle of a cut never hears of its end.
        if (cutting != 0 && MyAnimator.IsAlive() && MyAnimator.GetStateHash() != cutting)
            AttackFlagOff();
        TickSwordLock();
    }

    protected override void LateInFrame() => keys.Tick();

    protected override void WhenDisabled()
    {
        keys.ReleaseAll();
        EndHitStop();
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

    /// <summary>The struck one bends along the cut.</summary>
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

    /// <summary>He stands with the drawn sword, and his upper body shows it.</summary>
    public bool CheckBattou()
    {
        if (!isBattleing() || !MyAnimator.IsAlive() || !MyAnimator.IsInState("20BattouKamae", 1))
            return false;
        MyAnimator.SetLayerWeight(1, 1);
        return true;
    }

    /// <summary>The stage is won.</summary>
    public void StageClear() => GameData.instance.main.Alive()?.gameWin(false);

    public void ShakeVirtualCamera() => Shake("Shake");

    public void BigShakeVirtualCamera() => Shake("BigShake");

    private static void Shake(string id) => World.Current.FindWithTag("MainVirtualCamera")?.Get<PreparedTweens>()?.Restart(id);
}
