namespace TarvFramework;

public class EventStepHelper; // TODO what has it?
