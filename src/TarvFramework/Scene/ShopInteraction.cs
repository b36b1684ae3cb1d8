using Halden;

namespace TarvFramework;

[MenuPath("Tarv Framework/Events/Shop Interaction"), SceneIcon("ShopEvent.psd")]
public class ShopInteraction : BaseInteraction, IEventStarter
{
    /// <summary>
    /// The id under which the game remembers the shop's stock, if the shop's settings allow this; empty to restock the shop each time.
    /// </summary>
    public string shopSceneID = "";
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;

    /// <summary>Whether the object that starts the interaction, usually the player, turns towards this object.</summary>
    public bool turnToEvent = true;

    /// <summary>Whether this object turns towards the object that starts the interaction, usually the player.</summary>
    public bool turnToPlayer;

    /// <summary>Whether the shop belongs to a faction. Its prices then depend on the faction's sympathy for the player's faction.</summary>
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    private ShopScreen? shopScreen;

    public override InteractionType Type => InteractionType.Shop;

    public WorldObject? StarterObject => WorldObject;

    public override void StartEvent(WorldObject? startingObject)
    {
        StopAutoDestroy();
        if (EventStarted)
            return;
        TurnToEachOther(startingObject, turnToEvent, turnToPlayer);
        WarnIfMissing(TarvDataType.Shop, shopID);
        shopScreen = new(this, shopID, shopSceneID, useFaction ? factionID : -1);
        // Set last, so that the player can try again if an exception prevents the shop from opening.
        EventStarted = true;
    }

    public void EventEnded()
    {
        shopScreen = null;
        SetVariables();
        FinishRun();
    }

    /// <summary>Called when the game ends. Resets this component, since the shop has closed without notifying it.</summary>
    protected override void EndWithGame() => (shopScreen, EventStarted) = (null, false);

    /// <summary>Closes the shop if this object is destroyed, for example because the scene changes.</summary>
    protected override void WhenDestroyed() => shopScreen?.Close();
}
