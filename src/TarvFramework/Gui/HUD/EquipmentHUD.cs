using System.Numerics;

namespace TarvFramework;

public class EffectTextHUD : BaseData
{
    public bool enableTooltip;
    public bool one;
    public bool combineStacked;
    public bool limitDisplay;
    public int[] limitEffectType = [];
    public int rows = 1;
    public int columns = 5;
    public ColumnFill columnFill;
    public Vector2 spacing = new(5, 5);
    public bool setCellSize;
    public Vector2 cellSize = new(100, 20);
    public EffectText[] content = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: text
    }
}

public class EquipmentHUD : BaseData
{
    public bool enableTooltip;
    public bool usePartTooltip;
    public bool onlyAvailable = true;
    public bool list = true;
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int id;
    public bool useBar;
    public HUDShortcutValueType barType;
    public ValueBar? bar;
    [TarvEditorArray(TarvDataType.Language)] public string[] emptyPart = PerLanguage.Text("Empty");
    public bool useEquipVariables;
    public StatusTextHUD text = new();
}
