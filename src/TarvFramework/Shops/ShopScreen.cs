using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

public class ShopScreen : BaseData, IChoice, IChoiceSimple, IDragOrigin, IQuantityCallback
{
    public string shopSceneID = "";
    public ShopSetting setting = new(); // TODO starts as: by id
    public ShopLayout layout = new(); // TODO starts as: the definition's layout
    public float buyMod = 1;
    public float sellMod = 1;
    public GUIBox? nameBox;
    public GUIBox? buySellBox;
    public GUIBox? typeBox;
    public GUIBox? listBox;
    public GUIBox? descriptionBox;
    public GUIBox? infoBox;
    public GUIBox? userInfoBox;
    public GUIBox? buyCombatantInfoBox;
    public int currentBS;
    public ShopMode mode;
    public bool closeFlag;
    public bool closeItemSel;
    public int[] typeAction = [];
    public int currentType;
    public int currentItem;
    public int infoPage;
    public int userInfoPage;
    public int buyCombatantInfoPage;
    public bool transactionHappened;
    public QuantitySelection? openQuantitySelection;

    public void Show() => throw new NotImplementedException();

    public Combatant User(Combatant combatant) => throw new NotImplementedException();

    public ShopSetting Setting => throw new NotImplementedException();

    public ShopLayout Layout => throw new NotImplementedException();

    public void Refresh() => throw new NotImplementedException();

    public List<object> GetSellable() => throw new NotImplementedException();

    public bool HasSellable => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(DragInfo drag) => throw new NotImplementedException();

    public void DroppedToWorld(DragInfo drag) => throw new NotImplementedException();

    public void BuyCombatant() => throw new NotImplementedException();

    public void BuyAIBehaviour() => throw new NotImplementedException();

    public void BuyAIRuleset() => throw new NotImplementedException();

    public void BuyCraftingRecipe() => throw new NotImplementedException();

    public void SellAIRuleset() => throw new NotImplementedException();

    public void SellCraftingRecipe() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();

    public void QuantityCallback(IShortcut shortcut, int quantity, QuantitySelectionMode mode) => throw new NotImplementedException();
}

public enum ShopMode { Buy = 0, Sell = 1, Exit = 2 }
