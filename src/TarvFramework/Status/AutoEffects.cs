using System;
using Halden;

namespace TarvFramework;

public class AutoEffects : BaseData
{
    public StatusEffectCast[] effect = [];
    public StatusEffectCast[] attackEffect = [];
    public StatusEffectCast[] defenceEffect = [];

    public bool CanApplyEffect(Combatant combatant, int effectID) => throw new NotImplementedException();

    public bool CanRemoveEffect(Combatant combatant, int effectID) => throw new NotImplementedException();

    public void UseAttackEffects(Combatant user, Combatant target) => throw new NotImplementedException();

    public void UseDefenceEffects(Combatant user, Combatant target) => throw new NotImplementedException();
}

public class BarrierStatusValue : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>Percent.</summary>
    public FloatValue consumedDamage = new(100);
    public bool fullConsume;

    public void Consume(Combatant combatant, ref int add, bool isCritical, bool checkDeath, bool checkLevelUp, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void ConsumePreview(Combatant combatant, ref int add, ref StatusValue statusValue) => throw new NotImplementedException();
}

public class EffectPrefab : BaseData
{
    public WorldObject? prefab;
    public MountSettings mount = new();
    public bool stopParticles;

    /// <summary>Seconds.</summary>
    public float destroyAfter;

    public WorldObject? Create(Combatant combatant) => throw new NotImplementedException();
}

public class LevelUpBonus : BaseData
{
    public bool recover;
    public TarvGameEvent? eventAsset;
    public bool onlyPlayerGroup;
    public bool onlyPlayer;
    public StatusEffectCast[] effect = [];

    public void LevelUp(Combatant combatant) => throw new NotImplementedException();
}
