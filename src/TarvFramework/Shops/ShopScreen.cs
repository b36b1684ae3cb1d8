using System;
using System.Collections.Generic;
using System.Numerics;
using TarvFramework.Shop;

namespace TarvFramework;

/// <summary>What a button of a shop does, and what the player is doing there.</summary>
public enum ShopMode { Buy = 0, Sell = 1, Exit = 2 }

/// <summary>An open shop, from which the player buys and to which the player sells.</summary>
public class ShopScreen : IChoice, IDragOrigin, IQuantityCallback
{
    /// <param name="shopSceneID">Under which the scene remembers the stock; empty for not at all.</param>
    /// <param name="factionID">Whose prices the shop has; negative for none.</param>
    public ShopScreen(IEventStarter? starter, int shopID, string shopSceneID, int factionID) => throw new NotImplementedException();

    public ShopSetting Setting => throw new NotImplementedException();

    public ShopLayout Layout => throw new NotImplementedException();

    /// <summary>Who pays, sells and learns.</summary>
    public Combatant User { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void Show() => throw new NotImplementedException();

    /// <summary>Brings all boxes up to date.</summary>
    public void Refresh() => throw new NotImplementedException();

    public List<ShopWrapperShortcut> GetSellable() => throw new NotImplementedException();

    public bool HasSellable => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    /// <summary>The game is over: gone at once, with all that it holds given back, nothing stored and nobody told.</summary>
    internal void End() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void Dropped(DragInfo drag) { }

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => false;

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => false;

    public void QuantityCallback(IShortcut shortcut, int quantity, QuantitySelectionMode mode) => throw new NotImplementedException();
}
