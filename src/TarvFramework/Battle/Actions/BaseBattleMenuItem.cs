namespace TarvFramework.UI;

public abstract class BaseBattleMenuItem : BaseTypeData
{
    public CustomChoiceSkin? customSkin;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: addBackType, addUnequip, unequipFirst, wholeGroup
    }

    protected override string GetTypeNamespace() => "UI.";
}
