using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A battle event that an action plays under certain conditions.</summary>
public class BattleAnimation : BaseData
{
    public TarvBattleEvent? evt;

    /// <summary>The chance that the battle event is played, in percent.</summary>
    public float chance = 100;

    /// <summary>Whether the event is also played outside battles.</summary>
    public bool field;
    [OldInlineIf("turnBased")] public BattleSystemCheck battleSystemCheck = new();

    /// <summary>
    /// Whether <see cref="prefab"/> replaces the templates of the objects that the battle event spawns: the
    /// first entry replaces the first template, and so on.
    /// </summary>
    public bool setPrefabs;
    public EventPrefab[] prefab = [];

    /// <summary>
    /// Whether <see cref="audioClip"/> replaces the sounds of the battle event: the first entry replaces the first sound, and so on.
    /// </summary>
    public bool setAudioClips;
    public EventAudio[] audioClip = [];

    /// <summary>Whether the event is played only if the action's user meets <see cref="requirement"/>.</summary>
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    /// <summary>Adds the event to the list if its conditions are met and <see cref="chance"/> allows it.</summary>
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
