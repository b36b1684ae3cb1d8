using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework;

public class BaseEvent : BaseNode, IEventStarter, IVariableOwner
{
    public int startIndex = -1;
    public BaseEventStep[] step = [];
    public bool executing;
    public int currentStep;
    public int currentStepFail;
    public bool stopFlag;
    public int[] stopList = [];
    public bool checkButtons;
    [TarvEditorInfo(TarvDataType.InputKey)] public int[] buttonID = [];
    public int[] buttonNext = [];
    public bool timeRunning;
    public bool stepFinished;

    /// <summary>Seconds.</summary>
    public float time;
    public bool noTimeDecrease;
    public ContinueStep[] continueSteps = [];
    public bool endAfterContinue;
    public Vector3 initialCamPosition;
    public float initialFieldOfView;
    public BaseEvent? calledEvent;
    public bool gameOver;
    public bool exitGame;
    public int playerBlocks;
    public int cameraBlocks;
    public GUIBox[] guiBox = [];

    public virtual void StartEvent(IEventStarter starter, WorldObject startingObject) => throw new NotImplementedException();

    public virtual void StartEvent() => throw new NotImplementedException();

    public virtual void StopEvent() => throw new NotImplementedException();

    public virtual void EndEvent() => throw new NotImplementedException();

    public virtual void StepFinished(int next) => throw new NotImplementedException();

    public virtual void StartTime(float t, int next) => throw new NotImplementedException();

    public virtual void WaitForButton(int id, float t, int next, int nextFail) => throw new NotImplementedException();

    public virtual void WaitForStep(IStepUpdate waitStep, float t, int nextFail) => throw new NotImplementedException();

    public virtual void SetNextStep(int next) => throw new NotImplementedException();

    public virtual void CallMoveEvent(TarvGameEvent eventAsset, EventObjectSetting movingObject, int next, bool shareVariables, bool shareSelectedData, bool shareFoundObjects) => throw new NotImplementedException();

    public virtual void CallGlobalEvent(TarvGameEvent eventAsset, int next, bool shareVariables, bool shareSelectedData, bool shareFoundObjects) => throw new NotImplementedException();

    public virtual void CallBattleEvent(TarvGameEvent eventAsset, int next, bool shareVariables, bool shareSelectedData, bool shareFoundObjects) => throw new NotImplementedException();

    public virtual VariableHandler Variables { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public virtual SelectedDataHandler SelectedData { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public virtual Dictionary<string, List<WorldObject>> FoundObjects { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public virtual void AddGUIBox(GUIBox box) => throw new NotImplementedException();

    public virtual void RemoveGUIBox(GUIBox box) => throw new NotImplementedException();

    public virtual void CloseAllGUIBoxes() => throw new NotImplementedException();

    public virtual void DoPlayerBlock(int add) => throw new NotImplementedException();

    public virtual void DoCameraBlock(int add) => throw new NotImplementedException();

    public virtual void SetGameOver() => throw new NotImplementedException();

    public virtual void SetExitGame() => throw new NotImplementedException();

    public virtual Transform GetCamera() => throw new NotImplementedException();

    public virtual void EventEnded() => throw new NotImplementedException();

    public virtual void DontDestroy() => throw new NotImplementedException();

    public virtual void OnSceneLoaded() => throw new NotImplementedException();

    public virtual object? StarterObject => throw new NotImplementedException();
}

public interface IStepUpdate
{
    // TODO which type has delta, nextStep?
    void Tick(object? delta, BaseEvent baseEvent, ref object? nextStep);
}

public interface IEventStarter
{
    void EventEnded();

    void DontDestroy();

    void OnSceneLoaded();

    // TODO which type has the result?
    object? StarterObject { get; }
}
