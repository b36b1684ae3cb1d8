using System;

namespace TarvFramework.UI;

public abstract class BaseHUDSetting : BaseTypeData
{
    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: settings, useKey, blockedHUDs
    }

    protected override string GetTypeNamespace() => "UI.";

    public virtual bool IsType(HUDType type) => throw new NotImplementedException();

    public virtual string GetTitle(IContentSimple content) => throw new NotImplementedException();

    public virtual bool IsVisible(HUD instance) => throw new NotImplementedException();

    public virtual GUIBoxContent Create(HUDSetting template) => throw new NotImplementedException();

    public virtual bool HideEmptyHUD => throw new NotImplementedException();

    public virtual bool CheckCombatant(Combatant combatant) => throw new NotImplementedException();

    public virtual bool CheckFaction(int id) => throw new NotImplementedException();

    public virtual void SetBoxOffset(int index, GUIBox box, GUIBox box2) => throw new NotImplementedException();
}
