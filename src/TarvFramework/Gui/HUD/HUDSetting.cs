using System;
using System.Collections.Generic;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>What a display shows, and with it which settings it has. Stored by number.</summary>
public enum HUDType
{
    Information = 0, Interaction = 1, Combatant = 2, Control = 3, Navigation = 4, Tooltip = 5, Console = 6, TurnOrder = 7,
    Quest = 8, LatestTurn = 9,
}

/// <summary>What a head-up display is: its kind, the kind's settings, and the look of its boxes.</summary>
public class HUDSetting : BaseIndexData
{
    public string name = "";

    /// <summary>The GUI box in which the HUD is shown.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public HUDType type;

    /// <summary>The HUD never appears by itself; menus and battles use what it shows.</summary>
    public bool noDisplay;
    public ToggleKeySetting toggleKey = new();

    /// <summary>The settings that belong to this type of HUD.</summary>
    public BaseHUDSetting settings = new InformationHUDSetting();

    public HUDSetting() { }

    public HUDSetting(string name) => this.name = name;

    /// <summary>Events have switched it off.</summary>
    public bool Blocked { get; set; }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // The settings and the key's stood here, not in parts of their own.
        if (data.GetFile(nameof(settings)) == null)
        {
            MatchSettings();
            settings.SetData(data);
        }
        if (data.Contains<bool>(nameof(ToggleKeySetting.useKey)))
            toggleKey.SetData(data);
    }

    public override void EditorAutoSetup(string fieldName) => MatchSettings();

    /// <summary>Takes over what both kinds know.</summary>
    private void MatchSettings()
    {
        if (settings.IsType(type) || BaseHUDSetting.Of(type) is not { } matching)
            return;
        matching.SetData(settings.GetData());
        settings = matching;
    }

    public bool IsVisible(HUD instance) => !Blocked && settings.IsVisible(instance);
}

public class HUDsSettings(TarvProjectAsset project) : ListSettings<HUDSetting>(project)
{
    public HUDSetting[] data = [new("Default HUD")];

    public override string FILENAME => "huds";
    public override TarvDataType DataType => TarvDataType.HUD;
    protected override ref HUDSetting[] Entries => ref data;
    protected override string Word => "HUD";

    protected override HUDSetting NewEntry() => new("New");

    protected override string NameOf(HUDSetting entry) => entry.name;

    /// <param name="individuals">Those that every combatant has for itself.</param>
    public List<HUD> Create(bool individuals = false, int factionID = -1)
    {
        List<HUD> list = [];
        foreach (var template in data)
            // A kind that there isn't costs only its own display.
            if (!template.noDisplay && template.settings.IsType(template.type) && (!individuals
                || template.settings is CombatantHUDSetting { comScope: CombatantScope.Individual } own && own.CheckFaction(factionID)))
                list.Add(new(template));
        return list;
    }
}
