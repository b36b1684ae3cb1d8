namespace TarvFramework.Events.Steps;

/// <summary>Base class of the steps that add AI behaviours or rulesets to inventories, or remove them.</summary>
public abstract class AICollectionStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    /// <summary>
    /// Whether to add or remove all behaviours or rulesets of the type <see cref="typeID"/>, instead of only a certain one.
    /// </summary>
    public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;
}
