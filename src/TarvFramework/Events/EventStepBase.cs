/*
 * Gives event steps their shared fields, active and next, and adds virtual Execute and Continue
 * methods that receive a BaseEvent as an argument. BaseEventCheckStep adds a second successor
 * field, nextFail. A member that a derived class doesn't override throws NotImplementedException.
 */
using System;

namespace TarvFramework.Events.Steps;

public abstract class BaseEventStep : CoreEventStep
{
    public bool active = true;
    public int next = -1;

    public override bool IsRemovable() => throw new NotImplementedException();

    public override string GetNodeName() => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();

    public override string GetNextName(int index) => throw new NotImplementedException();

    public override int GetNextCount() => throw new NotImplementedException();

    public override int GetNext(int index) => throw new NotImplementedException();

    /// <summary>
    /// The parameter hides the field of the same name, so an override that stores it must write
    /// this.next; a plain next = next would leave the field unchanged.
    /// </summary>
    public override void SetNext(int index, int next) => throw new NotImplementedException();

    public override bool IsEnabled => throw new NotImplementedException();

    public virtual void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public virtual void Continue(BaseEvent baseEvent) => throw new NotImplementedException();
}

public abstract class BaseEventCheckStep : BaseEventStep
{
    public int nextFail = -1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
