using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class EventFloat : BaseData
{
    public NumberValueType type;
    public VariableOrigin origin = VariableOrigin.Global;
    public MultiFloatValueUse multiVariableUseType;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public string name = "";
    public bool isInt;
    public EventObjectSetting? userObject;
    public EventObjectSetting? targetObject;
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;
    public float initialValue;

    /// <summary>Seconds.</summary>
    public float offset;
    public bool isUTC;
    public float value;
    public float value2;
    public Rounding rounding;

    public EventFloat() { }

    public EventFloat(float value) => this.value = value;
}

public class EventInteger : BaseData
{
    public NumberValueType type;
    public VariableOrigin origin = VariableOrigin.Global;
    public MultiFloatValueUse multiVariableUseType;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public string name = "";
    public bool isInt;
    public EventObjectSetting? userObject;
    public EventObjectSetting? targetObject;
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;
    public float initialValue;

    /// <summary>Seconds.</summary>
    public float offset;
    public bool isUTC;
    public int value;
    public int value2;
    public Rounding rounding;

    public EventInteger() { }

    public EventInteger(int value) => this.value = value;
}

public class EventVector3 : BaseData
{
    public EventVector3ValueType type;
    public Vector3 value;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public string variableKey = "";
    public float xMin;
    public float xMax;
    public float yMin;
    public float yMax;
    public float zMin;
    public float zMax;
    public EventObjectSetting? sceneObject;
    public bool sceneObjectLocal;

    public EventVector3() { }

    public EventVector3(Vector3 value) => this.value = value;
}

public class EventPrefab : BaseData
{
    public WorldObject? prefab;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id, id2, id3, findWithTag, findMultiple, findName
    }

    public void SetPrefab(WorldObject obj) => throw new NotImplementedException();

    public WorldObject GetPrefab() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void DestroyPrefab(int index, float time) => throw new NotImplementedException();
}

public class EventAudio : BaseData
{
    public SoundClip? clip;

    public SoundClip GetClip() => throw new NotImplementedException();
}

public class Waypoint : BaseData
{
    public bool findObject;
    public FindObjectSetting? findObjectSetting;
    public bool searched;

    public WorldObject Clear() => throw new NotImplementedException();

    public WorldObject SetObject(WorldObject obj) => throw new NotImplementedException();

    public WorldObject FindObject(Combatant user) => throw new NotImplementedException();

    public WorldObject GetObject(BaseEvent baseEvent) => throw new NotImplementedException();
}

public enum EventVector3ValueType
{
    Value = 0, GameVariable = 1, ScenePosition = 2, PlayerPosition = 3, Random = 4, ObjectPosition = 5, ObjectRotation = 6,
    ObjectScale = 7,
}
