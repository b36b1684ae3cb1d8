using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The content of the collector, and how it is shown in the scene.
public partial class ItemCollector
{
    /// <summary>
    /// Makes the collector hold a single dropped item. The inventory settings for dropped items then
    /// decide how the player can pick the item up.
    /// </summary>
    public void SetDropInfo(DropInfo dropInfo)
    {
        this.dropInfo = dropInfo;
        itemList = dropInfo.Item == null ? [] : [dropInfo.Item];
        (useSceneID, collectionType) = (false, CollectionType.Single);
        var settings = Tarv.InventorySettings;
        (startType, onGround, layerMask) = (settings.dropStartType, settings.dropOnGround, settings.dropMask);
    }

    protected override void WhenStarted()
    {
        if (dropInfo != null)
        {
            PlaceOnGround();
            Appear();
        }
        else if (!CheckAutoDestroy())
        {
            if (IsCollected)
                Vanish();
            else
                // Unlike the component's own routines, this one continues even if the object is deactivated meanwhile.
                Tarv.StartRoutine(Fill());
        }
    }

    private bool IsCollected => !IsBox && useSceneID && Tarv.Game.Scene.IsItemCollected(Scenes.Active.Name, RememberedID);

    private string BoxID => boxID != "" ? boxID : ownBoxID ??= $"{WorldObject.Scene?.Name} {RememberedID}";

    private void NoteCollected()
    {
        SetVariables();
        if (!IsBox && useSceneID)
            Tarv.Game.Scene.ItemCollected(Scenes.Active.Name, RememberedID);
    }

    private void Vanish()
    {
        if (destroyObject)
            HaldenWrapper.Destroy(WorldObject);
        else
            Destroy(this);
    }

    private IEnumerator<Wait> Fill()
    {
        // Loot can depend on the leader of the player's group, so a box waits until the group has one.
        while (this.IsAlive() && IsBox && useLoot && Leader == null)
            yield return Wait.Frame;
        if (!this.IsAlive())
            yield break;
        itemList = [];
        if (IsBox)
            AskForContent();
        else if (item.Length > 0)
            AddGain(item[collectionType == CollectionType.Random ? Chance.Int(0, item.Length) : 0]);
        if (itemList.Count > 0)
            PlaceOnGround();
        else if (setVariablesOnChance)
            NoteCollected();
        Appear();
    }

    /// <summary>Whether the game remembers what is in boxes. Otherwise, they are filled again whenever their scene is loaded.</summary>
    private static bool AreBoxesRemembered => Tarv.SaveGameMenu.boxSaveOption != SaveOption.None;

    /// <summary>Whether nothing is in the box. A box whose content an event has deleted isn't empty, since it gets its initial content again.</summary>
    private bool IsEmpty => AreBoxesRemembered ? Tarv.Game.Scene.GetItemBox(BoxID, out var remembered) && remembered.Count == 0 : itemList.Count == 0;

    /// <summary>
    /// Called when the scene has been loaded, and whenever the box opens: finds what the game remembers as the content of the box. If it
    /// remembers nothing, the box gets its initial content.
    /// </summary>
    private void AskForContent()
    {
        if (Tarv.Game.Scene.GetItemBox(BoxID, out var remembered))
            itemList = remembered;
        else
            FillBox();
    }

    private void FillBox()
    {
        itemList = [];
        if (useLoot)
        {
            WarnIfMissing(TarvDataType.Loot, lootID);
            Tarv.Loot.Get(lootID).Get(ref itemList, Leader, BoxSettings.useInventoryAddType);
        }
        else
        {
            Array.ForEach(item, AddGain);
        }
        Tarv.Game.Scene.SetItemBox(BoxID, itemList);
    }

    private void AddGain(ItemGain gain)
    {
        WarnIfMissing(EnumConverter.Convert(gain.type), gain.id);
        if (gain.CheckChance() && gain.CreateShortcut() is { } found)
            AddItem(found);
    }

    public virtual void AddItem(IShortcut shortcut) => ShortcutHelper.Add(itemList, shortcut, BoxSettings.useInventoryAddType);

    public bool HasItems() => itemList.Exists(static entry => entry is
        ItemShortcut or EquipShortcut or MoneyShortcut or AIBehaviourShortcut or AIRulesetShortcut or CraftingRecipeShortcut);

    private void PlaceOnGround()
    {
        if (!onGround || Ground.NothingFalls)
            return;
        // People aren't ground: the thing would hang in the air when they have walked on.
        var ground = RaycastHelper.RaycastAll(Transform.Position, -Vector3.UnitY, distance, layerMask)
            .Find(static hit => hit.transform.Alive()?.WorldObject.InAncestors<CombatantComponent>() == null);
        if (ground != null)
            Transform.Position = ground.point;
    }

    /// <summary>
    /// Shows the item that can be collected. If the start type is "Autostart", starts the collection immediately, or
    /// removes the collector if its conditions aren't met. An empty collector is removed as well. An empty box
    /// stays, unless <see cref="destroyEmptyBox"/> is true.
    /// </summary>
    private void Appear()
    {
        if (itemList.Count == 0)
        {
            if (!IsBox)
                Vanish();
            else if (destroyEmptyBox)
                HaldenWrapper.Destroy(WorldObject);
        }
        else if (startType != EventStartType.Autostart)
        {
            if (spawnPrefab && !IsBox)
                Tarv.StartRoutine(ShowItem());
        }
        else if (CheckConditions())
            DoAutoStart();
        else
            Vanish();
    }

    private IEnumerator<Wait> ShowItem()
    {
        while (spawnUseConditions && !(WorldObject.ActiveInHierarchy && CheckConditions()))
        {
            if (!repeatCheckSpawn)
                yield break;
            yield return Wait.Seconds(repeatCheckTime > 0 ? repeatCheckTime : 0.1f);
            if (!this.IsAlive())
                yield break;
        }
        // The item may have been collected while this method was waiting for the conditions.
        if (itemList is not [var first, ..])
            yield break;
        (prefabInstance, var offset) = MakeInstance(first);
        if (!prefabInstance.IsAlive())
            yield break;
        if (doMount)
            mount.MountTo(Transform, prefabInstance.Transform);
        else
            mount.Place(Transform, prefabInstance.Transform);
        prefabInstance.Transform.Position += offset;
        var forwarder = prefabInstance.Add<InteractionForwarder>();
        (forwarder.baseInteraction, forwarder.startType) = (this, startType);
    }

    /// <summary>
    /// Returns a new object that shows the item, and its offset from the collector. The object is null if the item has no template.
    /// </summary>
    private static (WorldObject? Instance, Vector3 Offset) MakeInstance(IShortcut entry)
    {
        var offset = Vector3.Zero;
        return entry switch
        {
            MoneyShortcut when Tarv.Currencies.Get(entry.ID) is var currency => (currency.GetPrefabInstance(), currency.spawnOffset),
            ItemShortcut { Setting: var item } => (item.GetPrefabInstance(), item.spawnOffset),
            EquipShortcut equip => (equip.GetPrefabInstance(ref offset, false), offset),
            AIBehaviourShortcut { Setting: var behaviour } => (behaviour.GetTemplateInstance(), behaviour.spawnOffset),
            AIRulesetShortcut { Setting: var ruleset } => (ruleset.GetTemplateInstance(), ruleset.spawnOffset),
            CraftingRecipeShortcut when Tarv.CraftingRecipes.Get(entry.ID) is var recipe => (recipe.GetPrefabInstance(), recipe.spawnOffset),
            _ => default,
        };
    }

    public void DestroySpawnedPrefab()
    {
        HaldenWrapper.Destroy(prefabInstance);
        prefabInstance = null;
    }
}
