using System;

namespace TarvFramework.Events.Steps;

public class ActivateObjectStep : BaseEventStep
{
    // TODO shared settings that it may have: timeBetween, waitBetween
    public bool setActive;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ObjectVisibleStep : BaseEventStep
{
    // TODO shared settings that it may have: timeBetween, waitBetween
    public bool setVisible;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class BlinkObjectStep : BaseEventStep
{
    // TODO shared settings that it may have: timeBetween, waitBetween
    public EventObjectSetting onObject = new();
    public bool start;
    public bool fadeChildren = true;
    public FadeColorSettings? color;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class MountObjectStep : BaseEventStep
{
    // TODO shared settings that it may have: timeBetween, waitBetween
    public bool mount;
    public EventObjectSetting useObject = new();
    public EventObjectSetting? targetObject;
    public bool placeObject = true;
    public MountSettings? mountSettings;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SetObjectLayerStep : BaseEventStep
{
    // TODO shared settings that it may have: timeBetween, waitBetween
    public EventFloat layer = new();
    public EventObjectSetting setObject = new();
    public bool setChilObjects = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class DestroyObjectStep : BaseEventStep
{
    // TODO shared settings that it may have: timeBetween, waitBetween
    public EventObjectSetting useObject = new();
    public bool destroyAfter;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    public bool wait;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class DestroyPrefabStep : BaseEventStep
{
    // TODO shared settings that it may have: timeBetween, waitBetween
    public int id;
    public int id2 = -1;
    public bool destroyAfter;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    public bool wait;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SpawnPrefabStep : BaseEventStep
{
    public int id;
    public bool usePosition;
    public EventVector3? position;
    public EventObjectSetting useObject = new();
    public bool useCenter;

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public MountSettings place = new(); // TODO starts as: new block: child name "", local space on, offset (0, 0, 0), use rotation on, rotation offset (0, 0, 0), set scale off, scale (1, 1, 1)
    public bool mount;
    public bool useAudio;
    public int id2;
    public PlayAudioSettings? audio;
    public bool addToObjectList;
    public FoundObjectSetting? foundObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override void Continue(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

public class ChangeFoundObjectsStep : BaseEventStep
{
    // TODO shared settings that it may have: timeBetween, waitBetween
    public FoundObjectSetting foundObject = new();
    public EventObjectSetting usedObject = new();
    public bool useChanceFilter;
    public bool useFormula;
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;
    public float initialValue;
    public bool formulaUseSameTarget = true;
    public EventObjectSetting? formulaTargetObject;
    public EventFloat? chanceValue;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SearchObjectsStep : BaseEventStep
{
    // TODO shared settings that it may have: timeBetween, waitBetween
    public FoundObjectSetting foundObject = new();
    public FindObjectSetting? findObject;
    public bool fromObject;
    public EventObjectSetting? searchObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
