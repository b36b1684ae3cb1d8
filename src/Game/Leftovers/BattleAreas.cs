using Halden;
using R3;
using TarvFramework;

/// <summary>On a place where something would begin: nothing does while a battle runs.</summary>
public class DisableColliderInBattle : Script
{
    [NotStored] public Collider? eventCollider;

    protected override void WhenStarted()
    {
        eventCollider = WorldObject.Get<Collider>();
        Switch(Tarv.Battle.InBattle);
        Observable.EveryValueChanged(Tarv.Battle, static battle => battle.InBattle).Subscribe(Switch).AddTo(WorldObject);
    }

    private void Switch(bool fights)
    {
        if (!eventCollider.IsAlive())
            eventCollider = WorldObject.Get<Collider>();
        // Whoever was speaking falls silent.
        World.Current.Find("ContentBoxForSerifu(Clone)")?.Active = false;
        eventCollider.Alive()?.Enabled = !fights;
    }
}

/// <summary>Brings the sword zone into scenes that have none. It comes late, since the player may.</summary>
public class SpawnAtkCont : Script
{
    public WorldObject? AtkCntPrefab;
    [NotStored] public WorldObject? AtkCnt;

    protected override void WhenStarted() => CallLater(nameof(SpawnAtkCnt), 2);

    public void SpawnAtkCnt()
    {
        AtkCnt = World.Current.FindWithTag("AtackController");
        if (!AtkCnt.IsAlive() && AtkCntPrefab.IsAlive())
            HaldenWrapper.Instantiate(AtkCntPrefab);
    }
}

/// <summary>Kept with scenes that hold it; nothing asks it.</summary>
public class katanaColliderChecker : Script
{
    public Collider? collider;

    public void CheckHit() { }
}
