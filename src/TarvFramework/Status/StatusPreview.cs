namespace TarvFramework;

public class StatusPreview
{
    public StatusValueChangeInformation statusValue = new();
    public AttributeChange[] atkAttr = []; // TODO starts as: see the constructors
    public AttributeChange[] defAttr = []; // TODO starts as: see the constructors
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int[] defIDs = []; // TODO starts as: see the constructors
    public bool isChanceAvailable;
    public bool useHitChance;
    public float hitChance = 100;
    public bool hasCritical;
    public float criticalChance;
}
