using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A battle event that an action plays, if the occasion fits.</summary>
public class BattleAnimation : BaseData
{
    public TarvBattleEvent? evt;

    /// <summary>Percent: how likely this battle event is shown.</summary>
    public float chance = 100;

    /// <summary>The event is shown outside battles, too.</summary>
    public bool field;
    public BattleSystemCheck battleSystemCheck = new();

    /// <summary>Other templates take the place of the event's own, by their places in its list.</summary>
    public bool setPrefabs;
    public EventPrefab[] prefab = [];

    /// <summary>Other sounds take the place of the event's own, by their places in its list.</summary>
    public bool setAudioClips;
    public EventAudio[] audioClip = [];

    /// <summary>The event is shown only if the action's user meets certain requirements.</summary>
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // The battle systems once stood among the other settings.
        if (data.Contains<bool>(nameof(BattleSystemCheck.turnBased)))
            battleSystemCheck.SetData(data);
    }

    /// <summary>Adds the event to the list when it is to be played. Each entry draws its own chance.</summary>
    public void GetEvent(List<BattleEvent> events, Combatant user)
    {
        if (!evt.IsAlive() || !Tarv.GameSettings.CheckRandom(chance) || !(user.Battle.InBattle ? battleSystemCheck.Check() : field)
            || useRequirements && requirement?.Check(user) == false)
            return;
        var battleEvent = new BattleEvent();
        evt.Lend(battleEvent);
        if (setPrefabs)
            battleEvent.SetPrefabs(prefab);
        if (setAudioClips)
            battleEvent.SetAudioClips(audioClip);
        events.Add(battleEvent);
    }
}
