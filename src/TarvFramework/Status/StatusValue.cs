using System;

namespace TarvFramework;

public class StatusValue : ISaveData
{
    public int RealID => throw new NotImplementedException();

    public StatusValueSetting Setting => throw new NotImplementedException();

    public int GetValue() => throw new NotImplementedException();

    public int GetBaseValue() => throw new NotImplementedException();

    public int GetDisplayValue() => throw new NotImplementedException();

    public bool IsNormal() => throw new NotImplementedException();

    public bool IsConsumable() => throw new NotImplementedException();

    public bool IsExperience() => throw new NotImplementedException();

    public void MaxReached() => throw new NotImplementedException();

    public bool IsDead() => throw new NotImplementedException();

    public void AddValue(int add, bool isCritical, bool checkDeath, bool checkLevelUp, bool ignoreBarrier, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetValue(int val, bool isCritical, bool checkDeath, bool checkLevelUp, bool ignoreBarrier, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void InitValue(int val) => throw new NotImplementedException();

    public void SetBaseValue(int val) => throw new NotImplementedException();

    public void AddBaseValue(int add) => throw new NotImplementedException();

    public void ShowBlockNotification() => throw new NotImplementedException();

    public void Changed(PlayerChanged playerChanged) => throw new NotImplementedException();

    public void Tick(float t) => throw new NotImplementedException();

    public void CompareToPreview(EventFloat checkValue, ValueCheck comparison, ValueSetter setter) => throw new NotImplementedException();

    public void AddValuePreview(int add, StatusValue statusValue, bool ignoreBarrier) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class StatusValueSetter : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public SimpleOperator simpleOperator;
    public int value;
    public ValueSetter setIn = ValueSetter.Value;
    public bool ignoreBarrier;
    public bool showText = true;
    public bool showConsole = true;

    public void Change(Combatant target) => throw new NotImplementedException();
}
