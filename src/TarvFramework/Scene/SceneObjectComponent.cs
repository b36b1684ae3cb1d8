using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Gives an object of the scene a name, a description and an icon.</summary>
public class SceneObjectComponent : Script, IContent
{
    [TarvEditorInfo(TarvDataType.SceneObject)] public int sceneObjectID;
    public CustomTextCode[] customTextCode = [];
    public bool autoDestroy = true;
    public bool repeatDestroy;

    /// <summary>Seconds.</summary>
    public float destroyCheckTime = 1;
    public bool checkObjectVariables;
    public VariableCondition variableCondition = new();
    public QuestCondition questCondition = new();
    public SceneObject? sceneObject;
    public SceneObjectTypeWrapper? sceneObjectType;
    public bool isInvoking;
    public bool cursorChanged;

    public virtual IContent? GetSceneObject() => throw new NotImplementedException();

    public void CursorEnter() => throw new NotImplementedException();

    public void CursorExit() => throw new NotImplementedException();

    public void ReplaceCustomTextCodes(string text) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class AddCombatant : Script
{
    public BattleSystemType battleType;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember combatantSetting = new();
    public WorldObject? battleComponentObject;
    public bool setBCPos;
    public bool setBCRot;
    public bool useNearestArena;
    public bool blockMoveAI;
    public bool ownMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveAIID;
    public bool randomWaypointOrder;
    public WorldObject[] waypoints = [];
}

public class PlaceOnGround : Script
{
    public float distance = 100;
    public Layers layerMask = Layers.All;
    public Vector3 offset;

    public void Place() => throw new NotImplementedException();
}

public class NoFlashComponent : Script;
