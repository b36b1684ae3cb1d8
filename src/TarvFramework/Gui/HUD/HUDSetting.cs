using System.Collections.Generic;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>
/// What a HUD shows. Each type has its own settings. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum HUDType
{
    Information = 0, Interaction = 1, Combatant = 2, Control = 3, Navigation = 4, Tooltip = 5, Console = 6, TurnOrder = 7,
    Quest = 8, LatestTurn = 9,
}

/// <summary>The template of a head-up display: its type, the settings of this type, and the look of its boxes.</summary>
public class HUDSetting : BaseNamedData
{
    /// <summary>The GUI box in which the HUD is shown.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public HUDType type;

    /// <summary>Whether the HUD never appears as a display of its own. Menus and battles can still use its elements.</summary>
    public bool noDisplay;
    [OldInlineIf("useKey")] public ToggleKeySetting toggleKey = new();

    /// <summary>The settings for this type of HUD.</summary>
    public BaseHUDSetting settings = new InformationHUDSetting();

    public HUDSetting() { }

    public HUDSetting(string name) => this.name = name;

    /// <summary>Whether events have switched the HUD off.</summary>
    public bool Blocked { get; set; }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data stores the values of "settings" directly in the HUD, not as a separate part.
        if (data.GetFile(nameof(settings)) == null)
        {
            MatchSettings();
            settings.SetData(data);
        }
    }

    public override void EditorAutoSetup(string fieldName) => MatchSettings();

    /// <summary>
    /// Replaces <see cref="settings"/> if they don't fit the HUD's <see cref="type"/>.
    /// Keeps the values of fields that exist in both the old and the new settings.
    /// </summary>
    private void MatchSettings()
    {
        if (settings.IsType(type) || BaseHUDSetting.Of(type) is not { } matching)
            return;
        matching.SetData(settings.GetData());
        settings = matching;
    }

    public bool IsVisible(HUD instance) => !Blocked && settings.IsVisible(instance);
}

public class HUDsSettings(TarvProjectAsset project) : ListSettings<HUDSetting>(project, [new("Default HUD")])
{
    public override string FILENAME => "huds";
    public override TarvDataType DataType => TarvDataType.HUD;
    protected override string Word => "HUD";

    /// <param name="individuals">Whether to create only the HUDs that show a single combatant of the faction
    /// <paramref name="factionID"/>.</param>
    public List<HUD> Create(bool individuals = false, int factionID = -1)
    {
        List<HUD> list = [];
        foreach (var template in data)
            // A HUD of an unknown type can't be created. It is left out, so that all others still appear.
            if (!template.noDisplay && template.settings.IsType(template.type) && (!individuals
                || template.settings is CombatantHUDSetting { comScope: CombatantScope.Individual } own && own.CheckFaction(factionID)))
                list.Add(new(template));
        return list;
    }
}
