namespace TarvFramework;

public enum SceneIDChangeType
{
    /// <summary>An item collector's.</summary>
    Item = 0,

    /// <summary>Also a combatant spawner's.</summary>
    Battle = 1,
}

/// <summary>Marks an item of a scene as collected, or a battle as won.</summary>
public class EventSceneIDChange : BaseData
{
    public SceneIDChangeType type;

    /// <summary>Takes the scene's mark away, so that what was taken or fought is there again.</summary>
    public bool remove;

    /// <summary>The number that the component in the scene has been given.</summary>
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
