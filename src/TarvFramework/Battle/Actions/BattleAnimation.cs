using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A battle event that an action plays, if the occasion fits.</summary>
public class BattleAnimation : BaseData
{
    public TarvBattleEvent? evt;

    /// <summary>Percent.</summary>
    public float chance = 100;

    /// <summary>Also outside battles.</summary>
    public bool field;
    public BattleSystemCheck battleSystemCheck = new();

    /// <summary>The event's own templates are exchanged for these, by their place in the list.</summary>
    public bool setPrefabs;
    public EventPrefab[] prefab = [];

    /// <summary>The same for its sounds.</summary>
    public bool setAudioClips;
    public EventAudio[] audioClip = [];

    /// <summary>The user must meet them, or the event is left out.</summary>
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
