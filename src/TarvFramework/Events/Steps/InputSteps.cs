using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Wait For Input"), TarvNodeInfo("Input")]
public class WaitForInputStep : ForkStep
{
    /// <summary>Whether any key or button is enough, instead of only the input key <see cref="id"/>.</summary>
    public bool any;

    [TarvEditorInfo(TarvDataType.InputKey)] public int id;

    /// <summary>
    /// Whether the player has only <see cref="time"/> seconds to press the key. After that, the event continues at the exit
    /// "Failed". If this is false, the event waits without a time limit.
    /// </summary>
    public bool wait;

    public EventFloat? time;
    public int nextFail = -1;

    public override string GetNodeDetails() => $"{(any ? "Any Key" : Tarv.InputKeys.GetName(id))}{If(wait, $", {time}s")}";

    protected override int BranchCount => wait ? 1 : 0;

    protected override ref int Branch(int index) => ref nextFail;

    public override string GetNextName(int index) => index == 0 ? "Success" : "Failed";

    public override void Execute(BaseEvent baseEvent) => baseEvent.WaitForButton(
        any ? [] : [id], wait ? time?.GetValue(baseEvent) ?? 0 : -1, [next], wait ? nextFail : next);
}

[TarvEditorHelp("Wait For Input Fork"), TarvNodeInfo("Input")]
public class WaitForInputForkStep : BaseEventStep
{
    /// <summary>
    /// Whether the time to press a key is limited to <see cref="time"/> seconds. When the time is up, the event continues at the exit
    /// "Failed". Without a limit, the event waits until the player presses one of the keys.
    /// </summary>
    public bool wait;

    public EventFloat? time;
    public InputKeyNextNode[] inputKey = [new()];

    public override string GetNextName(int index)
    {
        var key = wait ? index - 1 : index;
        return key < 0 ? "Failed" : $"Input Key {key}: {Tarv.InputKeys.GetName(inputKey[key].inputKeyID)}";
    }

    public override int GetNextCount() => inputKey.Length + (wait ? 1 : 0);

    protected override ref int Exit(int index) => ref wait && index == 0 ? ref next : ref inputKey[wait ? index - 1 : index].next;

    public override void Execute(BaseEvent baseEvent) => baseEvent.WaitForButton(Array.ConvertAll(inputKey, static key => key.inputKeyID),
        wait ? time?.GetValue(baseEvent) ?? 0 : -1, Array.ConvertAll(inputKey, static key => key.next), next);
}

[TarvEditorHelp("Block Input Key"), TarvNodeInfo("Input")]
public class BlockInputKeyStep : BaseEventStep
{
    public bool block;
    public bool all;
    [TarvEditorInfo(TarvDataType.InputKey)] public int id;

    public override string GetNodeDetails() => $"{(block ? "Block" : "Unblock")} {(all ? "All Keys" : Tarv.InputKeys.GetName(id))}";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent)
    {
        for (var key = 0; key < Tarv.InputKeys.Count; key++)
            if (all || key == id)
                BlockKey(baseEvent, Tarv.InputKeys.Get(key));
    }

    private void BlockKey(BaseEvent baseEvent, InputKey key) =>
        baseEvent.DoBlock(key, key.Blocked, block, static (key, block) => key.Blocked = block);
}

[TarvEditorHelp("Block Control Map"), TarvNodeInfo("Input")]
public class BlockControlMapStep : BaseEventStep
{
    /// <summary>Whether to block the control map, so that its keys do nothing; false to unblock it.</summary>
    public bool block;
    public bool all;
    [TarvEditorInfo(TarvDataType.ControlMap)] public int id;

    public override string GetNodeDetails() =>
        $"{(block ? "Block" : "Unblock")} {(all ? "All Control Maps" : Tarv.ControlMaps.GetName(id))}";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent)
    {
        for (var map = 0; map < Tarv.ControlMaps.Count; map++)
            if (all || map == id)
                BlockMap(baseEvent, Tarv.ControlMaps.Get(map));
    }

    private void BlockMap(BaseEvent baseEvent, ControlMap map) =>
        baseEvent.DoBlock(map, map.Blocked, block, static (map, block) => map.Blocked = block);
}

[TarvEditorHelp("Block Control Maps"), TarvNodeInfo("Input")]
public class BlockControlMapsStep : BaseEventStep
{
    /// <summary>
    /// Whether to block all control maps, so that the keys that start actions do nothing. False
    /// ends one earlier block; if there were several, the others remain.
    /// </summary>
    public bool block;

    public override string GetNodeDetails() => block ? "Block" : "Unblock";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent) => baseEvent.DoBlock(EventBlock.ControlMaps, block ? 1 : -1);
}

/// <summary>Blocks or unblocks the player's movement and actions.</summary>
[TarvEditorHelp("Block Player Control"), TarvNodeInfo("Input", "Movement/Movement")]
public class BlockPlayerControlStep : BaseEventStep
{
    /// <summary>
    /// Whether to block the player, who then can't move or act. False ends one earlier block; if there were several, the others remain.
    /// </summary>
    public bool block;

    public override string GetNodeDetails() => block ? "Block" : "Unblock";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent) => baseEvent.DoPlayerBlock(block ? 1 : -1);
}

[TarvEditorHelp("Block Camera Control"), TarvNodeInfo("Input", "Game Object/Camera")]
public class BlockCameraControlStep : BaseEventStep
{
    /// <summary>
    /// Whether to block the camera, so that the player can't move it. False ends one earlier block; if there were several, the others remain.
    /// </summary>
    public bool block;

    public override string GetNodeDetails() => block ? "Block" : "Unblock";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent) => baseEvent.DoCameraBlock(block ? 1 : -1);
}
