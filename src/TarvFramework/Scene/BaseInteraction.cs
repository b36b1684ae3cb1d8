using System;
using Halden;

namespace TarvFramework;

public abstract class BaseConditionComponent : SceneID
{
    public bool autoDestroy = true;
    public bool repeatDestroy;

    /// <summary>Seconds.</summary>
    public float destroyCheckTime = 1;
    public bool checkObjectVariables;
    public VariableCondition? variableCondition;
    public bool setObjectVariables;
    public VariableSetter variableSetter = new();
    public QuestCondition? questCondition;
    public bool isInvoking;
}

public abstract class BaseInteraction : BaseConditionComponent
{
    public bool registered;
    public EventStartType startType = EventStartType.None;
    public bool inBlockedControl;
    public string customType = "";

    /// <summary>Seconds.</summary>
    public float autoStartAfter;
    public bool allowClick = true;
    public bool overrideClickDistance;

    /// <summary>−1 means no limit.</summary>
    public float maxClickDistance = 3;
    public bool useMoveToInteraction = true;
    public WorldObject? destinationObject;
    public bool overrideInteractionRadius;
    public float interactionRadius = 1;
    public bool overrideStopDistance;
    public float stopDistance = 1;
    public bool overrideMoveToSpeed;
    public MoveSpeed moveToSpeed = new();
    public int keyToPress;
    public bool keyPressInTrigger;
    public bool keyPressWhileColliding;
    public ItemGain dropItem = new(); // TODO starts as: type `Item`, id 0, level 1, quantity 1, chance 100
    public bool consumeDrop;
    public bool startByCollider = true;
    public bool startByTrigger = true;
    public bool startByRootObject;
    public bool useOtherObject;
    public EventStartObject? startObjectCheck;
    public HorizontalPlaneType horizontalPlane;
    public bool useFront = true;
    public bool useBack = true;
    public bool useLeft = true;
    public bool useRight = true;
    public int isInTrigger;
    public int isColliding;
    public bool eventStarted;

    public virtual bool CheckConditions() => throw new NotImplementedException();

    public virtual bool CheckVariables() => throw new NotImplementedException();

    public virtual void SetVariables() => throw new NotImplementedException();

    public virtual bool CheckAutoDestroy() => throw new NotImplementedException();

    public virtual void AutoDestroy() => throw new NotImplementedException();

    public virtual bool CheckOrientation(WorldObject obj) => throw new NotImplementedException();

    public virtual bool CheckStartObject(WorldObject obj) => throw new NotImplementedException();

    public virtual bool CheckDrop(DragInfo drag) => throw new NotImplementedException();

    public virtual void KeyPress() => throw new NotImplementedException();

    public virtual void AutoStart() => throw new NotImplementedException();

    public virtual void DoAutoStart() => throw new NotImplementedException();

    public virtual void StartEvent(WorldObject startingObject, float delay) => throw new NotImplementedException();

    public virtual void StartMoveToInteraction(Combatant player) => throw new NotImplementedException();

    public virtual float MoveDestinationOffset => throw new NotImplementedException();

    public virtual bool EventStarted => throw new NotImplementedException();

    public virtual void ForwardInteract() => throw new NotImplementedException();

    public virtual void ForwardTouchInteract() => throw new NotImplementedException();

    public virtual void ForwardDropInteract(DragInfo drag) => throw new NotImplementedException();
}

public enum EventStartType
{
    Interact = 0, Autostart = 1, TriggerEnter = 2, TriggerExit = 3, None = 4, KeyPress = 5, Drop = 6, TriggerStay = 7,
    CollisionEnter = 8, CollisionExit = 9, CollisionStay = 10, UI = 11,
}
