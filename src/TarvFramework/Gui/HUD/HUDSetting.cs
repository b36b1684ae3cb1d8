using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

public class HUDsSettings(TarvProjectAsset project) : ListSettings<HUDSetting>(project)
{
    public HUDSetting[] data = [new("Default HUD")];

    public override string FILENAME => "huds";
    public override TarvDataType DataType => TarvDataType.HUD;
    protected override ref HUDSetting[] Entries => ref data;
    protected override string Word => "HUD";

    protected override HUDSetting NewEntry() => new("New");

    protected override string NameOf(HUDSetting entry) => entry.name;

    public List<object> Create(bool individuals, int factionID) => throw new NotImplementedException();
}

public class HUDSetting : BaseIndexData
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public HUDType type;
    public bool noDisplay;
    public ToggleKeySetting toggleKey = new();
    public BaseHUDSetting? settings;

    public HUDSetting() { }

    public HUDSetting(string name) => this.name = name;

    public bool Blocked => throw new NotImplementedException();

    public bool IsVisible(HUD instance) => throw new NotImplementedException();
}

public enum HUDType
{
    Information = 0, Interaction = 1, Combatant = 2, Control = 3, Navigation = 4, Tooltip = 5, Console = 6, TurnOrder = 7,
    Quest = 8, LatestTurn = 9,
}
