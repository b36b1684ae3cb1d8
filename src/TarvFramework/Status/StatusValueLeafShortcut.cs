using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class StatusValueLeaf : DevelopmentLeaf
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public int change = 1;
    public bool showNotification = true;
    public bool showConsole = true;
    public bool ownCostDescription;
    [TarvEditorArray(TarvDataType.Language)] public string[] costDescription = [];
    public bool ownReqDescription;
    [TarvEditorArray(TarvDataType.Language)] public string[] reqDescription = [];

    public void Learn(Combatant combatant) => throw new NotImplementedException();

    public bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public int Quantity => throw new NotImplementedException();

    public string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public bool IsDropable => throw new NotImplementedException();

    public string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public bool TargetEnemy => throw new NotImplementedException();

    public bool GroupTarget => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public DataObject SaveGame => throw new NotImplementedException();
}

public enum UpgradeDisplayType { Upgradeable = 0, CostsFail = 1, RequirementsFail = 2, NoUpgrade = 3 }

/// <summary>An upgrade of a status value in a menu; without an upgrade it shows the value alone.</summary>
public class StatusValueLeafShortcut(StatusValueLeaf? setting, StatusValue value, UpgradeDisplayType displayType) : BaseShortcut
{
    public StatusValueLeaf? Setting => setting;

    public StatusValue Value => value;

    public UpgradeDisplayType DisplayType => displayType;

    protected override IContentSimple? Shown => value.Setting;

    public override int TypeID => -1;

    public override IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public override IShortcut GetCopy(int quantity) => new StatusValueLeafShortcut(setting, value, displayType);

    public override bool IsEqual(IShortcut? shortcut) => shortcut is StatusValueLeafShortcut other && other.Setting == setting && other.Value == value;

    public override string GetLevelUpCostString(Combatant combatant) => setting?.GetCostString(combatant) ?? "";

    public override string GetInfo(Combatant? c) => value.GetValue().ToString();

    public override string GetName() => throw new NotImplementedException();

    public override string GetDescription() => throw new NotImplementedException();

    public override GuiContent GetContent() => throw new NotImplementedException();
}
