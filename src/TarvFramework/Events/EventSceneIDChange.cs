namespace TarvFramework;

public enum SceneIDChangeType
{
    /// <summary>The scene ID of an item collector.</summary>
    Item = 0,

    /// <summary>The scene ID of a battle or a combatant spawner.</summary>
    Battle = 1,
}

/// <summary>Marks an item in a scene as collected or a battle as finished, or removes that mark.</summary>
public class EventSceneIDChange : BaseData
{
    public SceneIDChangeType type;

    /// <summary>
    /// Whether the item or battle can appear in the scene again. Otherwise it is marked as collected or finished, and no longer appears.
    /// </summary>
    public bool remove;

    /// <summary>The scene ID of the item or battle, as set in its component.</summary>
    public EventInteger sceneID = new();

    public void Change(string sceneName, BaseEvent baseEvent)
    {
        var id = sceneID.GetValue(baseEvent);
        if (type == SceneIDChangeType.Item)
            Tarv.Game.Scene.ItemCollected(sceneName, id, !remove);
        else if (type == SceneIDChangeType.Battle)
            Tarv.Game.Scene.BattleFinished(sceneName, id, !remove);
    }
}
