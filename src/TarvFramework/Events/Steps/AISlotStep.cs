namespace TarvFramework.Events.Steps;

/// <summary>Base class of the steps that remove or block combatants' slots for AI behaviours or rulesets.</summary>
public abstract class AISlotStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;

    /// <summary>The slot's index, counted from 0; −1 for the last slot. Used only if <see cref="allSlots"/> is false.</summary>
    public EventFloat slotIndex = new();

    protected string Slot => allSlots ? "All Slots" : $"Slot {slotIndex}";

    public override string GetNodeDetails() => $"{usedObject}: {Slot}";
}
