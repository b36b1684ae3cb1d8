using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Activate Object"), TarvNodeInfo("Game Object/Game Object")]
public class ActivateObjectStep : PerObjectStep
{
    public bool setActive;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Object Visible"), TarvNodeInfo("Game Object/Renderer", "Game Object/Game Object")]
public class ObjectVisibleStep : PerObjectStep
{
    public bool setVisible;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Blink Object"), TarvNodeInfo("Animation + Audio/Fade", "Game Object/Renderer", "Game Object/Game Object")]
public class BlinkObjectStep : PerObjectStep
{
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool start;
    public bool fadeChildren = true;
    public FadeColorSettings? color;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Mount Object"), TarvNodeInfo("Game Object/Game Object")]
public class MountObjectStep : PerObjectStep
{
    public bool mount;
    public EventObjectSetting useObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public EventObjectSetting? targetObject;

    /// <summary>Also puts it where <see cref="mountSettings"/> say.</summary>
    public bool placeObject = true;

    public MountSettings? mountSettings;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Object Layer"), TarvNodeInfo("Game Object/Game Object")]
public class SetObjectLayerStep : BaseEventStep
{
    public EventFloat layer = new();
    public EventObjectSetting setObject = new();
    public bool setChilObjects = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Destroy Object"), TarvNodeInfo("Game Object/Game Object")]
public class DestroyObjectStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool destroyAfter;
    public EventFloat? time;
    public bool wait;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Spawn Prefab"), TarvNodeInfo("Game Object/Prefab")]
public class SpawnPrefabStep : PerObjectStep
{
    /// <summary>The event's template slot.</summary>
    public int id;

    /// <summary>Spawns once, at <see cref="position"/>.</summary>
    public bool usePosition;

    public EventVector3? position;
    public EventObjectSetting useObject = new();
    public bool useCenter;
    public float timeBetween;
    public bool waitBetween = true;
    public MountSettings place = new();

    /// <summary>Each one becomes a child of the object at which it appears.</summary>
    public bool mount;

    public bool useAudio;

    /// <summary>The event's sound slot.</summary>
    public int id2;

    public PlayAudioSettings? audio;
    public bool addToObjectList;
    public FoundObjectSetting? foundObject;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (addToObjectList && data.Contains<int>("changeType"))
        (foundObject = new()).SetData(data);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Destroy Prefab"), TarvNodeInfo("Game Object/Prefab")]
public class DestroyPrefabStep : BaseEventStep
{
    /// <summary>The event's template slot.</summary>
    public int id;

    /// <summary>Which of the spawned objects; −1 means all.</summary>
    public int id2 = -1;

    public bool destroyAfter;
    public EventFloat? time;
    public bool wait;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Found Objects"), TarvNodeInfo("Game Object/Game Object")]
public class ChangeFoundObjectsStep : BaseEventStep
{
    public FoundObjectSetting foundObject = new();
    public EventObjectSetting usedObject = new();

    /// <summary>Each object is used only with a chance.</summary>
    public bool useChanceFilter;

    /// <summary>The chance comes from a formula.</summary>
    public bool useFormula;

    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;
    public float initialValue;
    public bool formulaUseSameTarget = true;
    public EventObjectSetting? formulaTargetObject;
    public EventFloat? chanceValue;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        foundObject.ReadFlat(data);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Search Objects"), TarvNodeInfo("Game Object/Game Object")]
public class SearchObjectsStep : BaseEventStep
{
    public FoundObjectSetting foundObject = new();
    public FindObjectSetting? findObject;

    /// <summary>Ranges are measured from <see cref="searchObject"/>, not from the event's own object.</summary>
    public bool fromObject;

    public EventObjectSetting? searchObject;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        foundObject.ReadFlat(data);
    }

    public override void Execute(BaseEvent baseEvent)
    {
        if (!foundObject.IsClear(baseEvent))
        {
            var origin = !fromObject ? baseEvent.StarterObject : searchObject?.GetObject(baseEvent) is [var first, ..] ? first : null;
            foundObject.Store(findObject?.Find(origin) ?? [], baseEvent);
        }
        baseEvent.StepFinished(next);
    }
}

/// <summary>Stores the objects that a ray hits, at once or where the player clicks.</summary>
[TarvEditorHelp("Raycast Object"), TarvNodeInfo("Game Object/Game Object")]
public class RaycastObjectStep : BaseEventCheckStep, IStepUpdate
{
    public FoundObjectSetting foundObject = new();
    public bool useRoot;
    public string pathToChild = "";
    public bool useInput;
    public MouseTouchControl? mouseTouch;
    public bool wait;
    public EventFloat? time;
    public float distance = 100;
    public Layers layerMask = Layers.All;
    public TargetRayOrigin rayOrigin;
    public bool raycastAll;
    public bool useMousePosition;
    public Vector3 originOffset;
    public bool ignoreUser;
    public EventObjectSetting? userObject;
    public Vector3 rayDirection = new(0, 0, 1);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        foundObject.ReadFlat(data);
    }

    public bool Tick(float delta, BaseEvent baseEvent, ref int nextStep) => throw new NotImplementedException();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
