using System;
using Halden;

namespace TarvFramework;

public class QuantitySelection : BaseIndexData
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] topMessage = PerLanguage.Text("");
    [TarvEditorArray(TarvDataType.Language)] public string[] quantityMessage = PerLanguage.Text("%");
    [TarvEditorArray(TarvDataType.Language)] public string[] bottomMessage = PerLanguage.Text("");
    public QuantityInputType type;
    public QuantityButtons? horizontal;
    public QuantityButtons? vertical;

    public QuantitySelection() { }

    public QuantitySelection(string name) => this.name = name;

    public void Show(DataObject data) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void ChangeQuantity(int change, bool loop) => throw new NotImplementedException();
}

public class QuantityData
{
    public bool BuyCombatant() => throw new NotImplementedException();

    public bool BuyAIBehaviour() => throw new NotImplementedException();

    public bool BuyAIRuleset() => throw new NotImplementedException();

    public bool BuyCraftingRecipe() => throw new NotImplementedException();

    public void SellAIRuleset() => throw new NotImplementedException();

    public void SellCraftingRecipe() => throw new NotImplementedException();

    public void Execute() => throw new NotImplementedException();
}

public class AddQuantity; // TODO what has it?

public class RemoveQuantity; // TODO what has it?

public class MoneyQuantity; // TODO what has it?

public interface IQuantityCallback; // TODO what has it?

public class QuantityCall : BaseData
{
    public QuantityType type;
    public QuantityDefault? selection;

    public void Call(Script script) => throw new NotImplementedException();

    public void CallDefault(DataObject data) => throw new NotImplementedException();
}

public class QuantityDefault : BaseData
{
    [TarvEditorInfo(TarvDataType.QuantitySelection)] public int id;
    public int minimum = 1;

    public void Call(Script script) => throw new NotImplementedException();
}

public class QuantityButtons : BaseData
{
    public int change = 1;
    public bool loop;
    public bool hideButtons;
    public bool isButton = true;
    public LanguageContentButton increase = new("+");
    public LanguageContentButton decrease = new("-");

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: increase, decrease
    }
}

public enum QuantityInputType { HorizontalButtons = 0, VerticalButtons = 1, BothButtons = 2 }

public enum QuantitySelectionMode { Remove = 0, Drop = 1, Give = 2, Buy = 3, Sell = 4 }

public enum QuantityType { Default = 0, One = 1, All = 2, Select = 3 }
