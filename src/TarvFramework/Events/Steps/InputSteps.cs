using System;
using System.Linq;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Wait For Input"), TarvNodeInfo("Input")]
public class WaitForInputStep : ForkStep
{
    /// <summary>Any key or button, not only one input key.</summary>
    public bool any;

    [TarvEditorInfo(TarvDataType.InputKey)] public int id;

    /// <summary>Only for <see cref="time"/>; then the second exit follows.</summary>
    public bool wait;

    public EventFloat? time;
    public int nextFail = -1;

    protected override int BranchCount => wait ? 1 : 0;

    protected override ref int Branch(int index) => ref nextFail;

    public override string GetNextName(int index) => index == 0 ? "Success" : "Failed";

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Wait For Input Fork"), TarvNodeInfo("Input")]
public class WaitForInputForkStep : BaseEventStep
{
    /// <summary>Only for <see cref="time"/>; then the first exit leads on when nobody pressed a key.</summary>
    public bool wait;

    public EventFloat? time;
    public InputKeyNextNode[] inputKey = [new()];

    public override string GetNextName(int index) => throw new NotImplementedException();

    public override int GetNextCount() => inputKey.Length + (wait ? 1 : 0);

    public override int GetNext(int index) =>
        wait && index == 0 ? next : inputKey.ElementAtOrDefault(wait ? index - 1 : index)?.next ?? -1;

    public override void SetNext(int index, int next)
    {
        if (wait && index == 0)
            this.next = next;
        else if (inputKey.ElementAtOrDefault(wait ? index - 1 : index) is { } branch)
            branch.next = next;
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Input Key"), TarvNodeInfo("Input")]
public class BlockInputKeyStep : BaseEventStep
{
    public bool block;
    public bool all;
    [TarvEditorInfo(TarvDataType.InputKey)] public int id;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Control Map"), TarvNodeInfo("Input")]
public class BlockControlMapStep : BaseEventStep
{
    public bool block;
    public bool all;
    [TarvEditorInfo(TarvDataType.ControlMap)] public int id;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Control Maps"), TarvNodeInfo("Input")]
public class BlockControlMapsStep : BaseEventStep
{
    public bool block;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Player Control"), TarvNodeInfo("Input", "Movement/Movement")]
public class BlockPlayerControlStep : BaseEventStep
{
    public bool block;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Camera Control"), TarvNodeInfo("Input", "Game Object/Camera")]
public class BlockCameraControlStep : BaseEventStep
{
    public bool block;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
