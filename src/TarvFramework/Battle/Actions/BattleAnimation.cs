using System;

namespace TarvFramework;

public class BattleAnimation : BaseData
{
    public TarvBattleEvent? evt;

    /// <summary>Percent.</summary>
    public float chance = 100;
    public bool field;
    public BattleSystemCheck battleSystemCheck = new();
    public bool setPrefabs;
    public EventPrefab[] prefab = [];
    public bool setAudioClips;
    public EventAudio[] audioClip = [];
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: turnBased
    }

    public void UpdateTargets() => throw new NotImplementedException();

    public void PerformCheckTargets() => throw new NotImplementedException();

    public bool HasTargets() => throw new NotImplementedException();

    public bool HasOutOfRangeTargets() => throw new NotImplementedException();

    public bool InRange() => throw new NotImplementedException();

    public bool InBattleRange() => throw new NotImplementedException();

    public void MoveAITick() => throw new NotImplementedException();
}
