using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public partial class Combatant
{
    /// <summary>
    /// The saved data of the components on the combatant's object. The combatant keeps this data, since the
    /// components are destroyed together with the object.
    /// </summary>
    private DataObject? componentData;

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("realID", RealID);
        data.Set("currentClassID", ClassID);
        data.Set("currentLevel", Level);
        data.Set("isDead", Dead);
        data.Set("wasRevived", wasRevived);
        data.Set("autoMoveAnimation", Animations.AutoMoveAnimation);
        data.Set("isTemporary", IsTemporary);
        data.Set("clvl", ByClass(currentClassLevel));
        data.Set("clvlexp", ByClass(classLevelExp));
        data.Set("status", Status.SaveGame());
        data.Set("abilities", Abilities.SaveGame());
        data.Set("equipment", Equipment.SaveGame());
        data.Set("ai", AI.SaveGame());
        data.Set("shortcuts", Shortcuts.SaveGame());
        data.Set("actions", Actions.SaveGame());
        if (Battle.InBattle)
            data.Set("battleType", (int)Tarv.Battle.Type);
        if (newName != "")
            data.Set("newName", newName);
        if (nameCount != "")
            data.Set("nameCount", nameCount);
        if (inventory != null && Tarv.InventorySettings.type == CombatantScope.Individual)
            data.Set("inventory", inventory.SaveGame());
        if (research != null)
            data.Set("research", research.SaveGame());
        SavePosition(data);
        StoreComponentData();
        if (componentData != null)
            data.Set("componentData", componentData);
        // Variables that several objects share are saved with the scene. If they were saved here too,
        // they would no longer be shared after loading.
        if (variables != null && !Tarv.Game.Scene.SavesVariables(variables))
            data.Set("variables", variables.SaveGame());
        return data;
    }

    private static DataObject ByClass(Dictionary<int, int> map)
    {
        var data = new DataObject();
        foreach (var (id, value) in map)
            data.Set(Culture.Text(id), value);
        return data;
    }

    /// <summary>
    /// Whether the combatant is in the scene only for the battle in an arena. This battle doesn't continue after loading, but that of a
    /// real-time area does.
    /// </summary>
    private bool IsThereForArena => Battle.InBattle && Tarv.Battle.BattleArena.IsAlive() && Tarv.Game.ActiveGroup.Foremost != this
        && (Battle.CameForBattle || IsPlayerControlled() && ControlHandler.SpawnsInBattlesOnly);

    private void SavePosition(DataObject data)
    {
        if (IsGuest && !IsSummoned || IsThereForArena)
            return;
        // Doesn't save the position of an object that is being destroyed in this frame, unless the combatant has to return there.
        var place = HasBody || RememberPosition ? SpawnedObject.Alive()?.Transform : null;
        if (place == null && !(RememberPosition && storedPosition != null))
            return;
        data.Set("pos", ArrayHelper.ToArray(place?.Position ?? storedPosition!.Value));
        data.Set("rot", ArrayHelper.ToArray(place?.EulerAngles ?? storedRotation));
        if (IsSummoned)
            data.Set("isSummoned", true);
    }

    /// <summary>
    /// Whether the combatant is being loaded. Meanwhile, no equipment is taken off and no effects are
    /// applied, since other data may still be missing.
    /// </summary>
    internal bool IsLoading { get; private set; }

    public void LoadGame(DataObject? data)
    {
        Read(data);
        SumLoaded(data);
        EndLoading(data);
    }

    /// <summary>
    /// Creates a member of a group from saved data. Afterwards, the group has to call
    /// <see cref="SumLoaded"/> and then <see cref="EndLoading"/>.
    /// </summary>
    internal static Combatant Read(DataObject data, Group group)
    {
        var combatant = new Combatant(data, group);
        combatant.Read(data);
        return combatant;
    }

    private void Read(DataObject? data)
    {
        currentClassLevel.Clear();
        classLevelExp.Clear();
        Shortcuts.ClearClassLists();
        if (data == null)
            return;
        IsLoading = true;
        componentData = data.GetFile("componentData");
        if (Tarv.InventorySettings.type == CombatantScope.Individual && data.GetFile("inventory") is { } owned)
        {
            inventory = new(this);
            inventory.LoadGame(owned);
        }
        ClassID = data.Get("currentClassID", ClassID);
        Level = data.Get("currentLevel", Level);
        Dead = data.Get("isDead", Dead);
        Animations.AutoMoveAnimation = data.Get("autoMoveAnimation", Animations.AutoMoveAnimation);
        wasRevived = data.Get("wasRevived", false);
        IsTemporary = data.Get("isTemporary", IsTemporary);
        IsSummoned = data.Get("isSummoned", false);
        LoadByClass(data.GetFile("clvl"), currentClassLevel);
        LoadByClass(data.GetFile("clvlexp"), classLevelExp);
        // Sets the start values for this level first. They remain wherever the saved game contains no value.
        InitParts();
        Status.SetConsumableStartValues();
        if (data.GetFile("abilities") is { } known)
            Abilities.LoadGame(known);
        else
            LearnForLevel();
        Status.LoadGame(data.GetFile("status"));
        Equipment.LoadGame(data.GetFile("equipment"));
        Abilities.ResetEquipmentAttacks();
        Actions.LoadGame(data.GetFile("actions"));
        // If the combatant shares variables with objects in the scene, this also changes the variables of those objects.
        if (data.GetFile("variables") is { } stored)
            Variables.LoadGame(stored);
        data.Get("newName", ref newName);
        data.Get("nameCount", ref nameCount);
        // Research is loaded last, since its conditions can depend on all other data.
        if (data.GetFile("research") is { } trees)
            Research.LoadGame(trees);
    }

    /// <summary>
    /// Loads the shortcuts, and calculates the status from the loaded data. Call this only after the group's inventory and abilities have
    /// been loaded too, since shortcuts refer to the inventory, and the abilities' bonuses can raise the maximum health.
    /// </summary>
    internal void SumLoaded(DataObject? data)
    {
        if (!IsLoading)
            return;
        // Older saved games store the shortcut lists directly in the combatant's data.
        Shortcuts.LoadGame(data?.GetFileArray("shortcutList") != null ? data : data?.GetFile("shortcuts"));
        // If the game was saved during a battle, the combatant also gets back what they have only in battles. EndLoading then ends the battle.
        if (data?.Contains<int>("battleType") == true)
            Battle.StartBattle();
        AI.LoadGame(data?.GetFile("ai"));
        // Abilities from worn equipment can depend on the saved status values, so they are updated only now.
        Abilities.ResetEquipmentAbilities();
        Status.ResetStatus(checkDeath: false);
    }

    /// <summary>
    /// Completes loading, and takes off equipment that the combatant may no longer wear. This can't be
    /// checked earlier, since it depends on the final status.
    /// </summary>
    internal void EndLoading(DataObject? data)
    {
        if (!IsLoading)
            return;
        IsLoading = false;
        // Reports the loaded inventory before automatic effects watch it. Otherwise, effects that something has ended would begin again.
        Inventory.FireChanged();
        Tarv.StatusEffects.RegisterStatusChanges(this);
        BeginEffects();
        if (Battle.InBattle)
            Battle.EndBattle();
        Inventory.CheckSpace(0, false);
        Equipment.CheckWorn();
        AI.CheckSlots();
        // If the game was saved in the same frame in which the combatant gained experience, the new level is still due.
        MarkStatusBoundsCheck();
        // The combatant may have had no health left when the game was saved. Dying comes last, since it would otherwise
        // end effects that the class or the equipment keeps.
        CheckDeath();
        if (data?.TryRead("battleType", out int type) != true || Tarv.BattleSystem.Get((BattleSystemType)type) is not { } battle)
            return;
        battle.bonuses.ReviveBonus(this);
        battle.bonuses.EndBonus(this);
    }

    /// <summary>
    /// Reads one number for each class, such as the combatant's level in it, into a dictionary. Skips
    /// invalid keys and classes that no longer exist.
    /// </summary>
    private static void LoadByClass(DataObject? data, Dictionary<int, int> map)
    {
        if (data?.GetData<int>() is not { } entries)
            return;
        foreach (var (key, value) in entries)
            if (int.TryParse(key, out var id) && id >= 0 && id < Tarv.Classes.Count)
                map[id] = value;
    }

    /// <summary>
    /// Spawns the combatant at the saved position, if there is one. Dead combatants are spawned only if they belong to the player's group.
    /// </summary>
    public void LoadPosition(DataObject? data)
    {
        if (data == null || !data.ContainsArray<float>("pos") || Dead && !IsPlayerControlled())
            return;
        var (position, turn) = (Read(data, "pos"), Heading.Of(Read(data, "rot")));
        if (!float.IsFinite(position.LengthSquared() + turn.Y + (turn.Z ?? 0)))
        {
            EngineLog.Warning($"The saved position of {GetName()} is invalid. Spawn point {Tarv.SaveGameMenu.saveSpawnID} is used instead, if the scene has one.");
            if (SpawnPoint.GetSpawnPoint(Tarv.SaveGameMenu.saveSpawnID).Alive()?.Transform is not { } place)
                return;
            (position, turn) = (place.Position, Heading.Of(place));
        }
        SpawnInPlaceOf(position, turn);
    }

    private static Vector3 Read(DataObject data, string key)
    {
        float[] parts = [];
        data.Get(key, ref parts);
        return parts.Length < 3 ? Vector3.Zero : new(parts[0], parts[1], parts[2]);
    }

    /// <summary>
    /// Stores the data of the components on the combatant's object, so that <see cref="LoadComponentData"/> can give it to the next object.
    /// </summary>
    public void StoreComponentData()
    {
        if (!SpawnedObject.IsAlive())
            return;
        componentData = new();
        foreach (var component in SpawnedObject.AllInChildren<IComponentSaveData>())
            componentData.Set(component.GetSaveKey(), component.SaveGame());
    }

    public void LoadComponentData()
    {
        if (componentData == null || !SpawnedObject.IsAlive())
            return;
        foreach (var component in SpawnedObject.AllInChildren<IComponentSaveData>())
            if (componentData.GetFile(component.GetSaveKey()) is { } stored)
                component.LoadGame(stored);
    }
}
