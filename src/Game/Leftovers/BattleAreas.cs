using Halden;
using R3;
using TarvFramework;

/// <summary>Attached to a place where an event can begin: keeps the event from beginning while a battle is running.</summary>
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
        // Hides the text of anybody who was speaking.
        World.Current.Find("ContentBoxForSerifu(Clone)")?.Active = false;
        eventCollider.Alive()?.Enabled = !fights;
    }
}

/// <summary>
/// Adds the sword zone, in which the player draws his cuts, if the scene still has none after two seconds.
/// Until then, another script may create the zone.
/// </summary>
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

/// <summary>Does nothing. Kept for scenes that contain it.</summary>
public class katanaColliderChecker : Script
{
    public Collider? collider;

    public void CheckHit() { }
}
