using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Loads another scene, then continues the event there.</summary>
[TarvEditorHelp("Load Scene")]
[TarvNodeInfo("Game/Scene")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class LoadSceneStep : BaseEventStep
{
    /// <summary>
    /// Whether to load the scene that an earlier <see cref="StoreSceneStep"/> has stored, instead of one from <see cref="target"/>. If no
    /// scene is stored, the player stays in the current one.
    /// </summary>
    [TarvEditorHelp("Load Stored Scene")] public bool stored;

    /// <summary>The possible scenes, each with the place where the player appears. One is chosen at random.</summary>
    public SceneTarget[] target = [new()];
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f };

    /// <summary>Whether the event waits until the new scene has faded in; used only if <see cref="useFadeIn"/> is true.</summary>
    [TarvEditorHelp("Wait Fade In")] public bool wait;

    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = Color.Black, endColor = Color.Clear };

    public override string GetNodeDetails() =>
        $"{(stored ? "Stored scene" : string.Join(", ", target.Select(static one => one.sceneName)))}{If(wait, " (wait)")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var kept = stored ? Tarv.Game.GetStoredScene() : null;
        if (stored && kept == null)
        {
            baseEvent.StepFinished(next);
            return;
        }
        var changer = World.Current.Add("_SceneChanger").Add<SceneChanger>();
        changer.target = kept != null ? [kept] : target;
        changer.useFadeOut = useFadeOut;
        changer.fadeOut = fadeOut;
        changer.waitFaidIn = wait;
        changer.useFadeIn = useFadeIn;
        changer.fadeIn = fadeIn;
        baseEvent.ChangeScene(changer, next);
    }
}

/// <summary>
/// Makes the game forget the chosen data about one scene or all scenes. If <see cref="drops"/>, <see cref="collects"/> and
/// <see cref="battles"/> are all true for a single scene, the game forgets everything about this scene, even if
/// <see cref="position"/> and <see cref="spawner"/> are false.
/// </summary>
[TarvEditorHelp("Remove Scene Data"), TarvNodeInfo("Game/Scene")]
public class RemoveSceneDataStep : BaseEventStep
{
    [TarvEditorHelp("All Scenes")] public bool all;

    /// <summary>The scene's name; empty for all scenes.</summary>
    [TarvEditorHelp("Scene Name")] public StringValue? name;

    /// <summary>Whether to forget the things that were dropped in the scene, so that they are gone at the next visit.</summary>
    public bool drops;

    /// <summary>Whether to forget which things were collected in the scene, so that they are there again.</summary>
    public bool collects;

    /// <summary>Whether to forget which battles are finished in the scene, so that they can be fought again.</summary>
    public bool battles;

    /// <summary>
    /// Whether to forget the position that a <see cref="SetScenePositionStep"/> has stored for the player's return to the scene.
    /// </summary>
    public bool position;

    /// <summary>
    /// Whether to forget the combatants that the scene's combatant spawners have spawned. At the next visit, the spawners then create new
    /// ones. In the scene where the player is, only spawners that have already lost somebody do so.
    /// </summary>
    public bool spawner;

    public override string GetNodeDetails() => all ? "All" : $"{name}";

    protected override void Run(BaseEvent baseEvent) =>
        Tarv.Game.Scene.ClearScene(all ? "" : name?.GetValue() ?? "", drops, collects, battles, position, spawner);
}

/// <summary>Stores the position where the player appears when returning to a scene.</summary>
[TarvEditorHelp("Set Scene Position"), TarvNodeInfo("Game/Scene")]
public class SetScenePositionStep : BaseEventStep
{
    [TarvEditorHelp("Current Scene")] public bool curScene = true;
    public StringValue? name;

    /// <summary>Whether to remove the stored position, instead of storing a new one.</summary>
    [TarvEditorHelp("Clear Position")] public bool clear;

    /// <summary>
    /// Whether to store the position of <see cref="onObject"/>, instead of <see cref="pos"/>. If that object doesn't exist, the
    /// player's position is stored.
    /// </summary>
    [TarvEditorHelp("Object Position")] public bool curPos = true;
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;
    public EventObjectSetting? onObject;
    public EventVector3 pos = new();

    /// <summary>
    /// The direction in which the player will look, in degrees about the vertical axis; used only if <see cref="curPos"/> is false.
    /// </summary>
    public float yRot;

    public override string GetNodeDetails() => $"{(curScene ? "Current scene" : name)}{If(clear, " (clear)")}";

    protected override void Run(BaseEvent baseEvent)
    {
        var scene = curScene ? Scenes.Active.Name : name?.GetValue() ?? "";
        Tarv.Game.Scene.SetScenePosition(scene, clear ? null : MakeTarget(baseEvent, scene));
    }

    private SceneTarget MakeTarget(BaseEvent baseEvent, string scene)
    {
        var made = new SceneTarget(scene, -1) { loadSceneMode = loadSceneMode, loadAsync = loadAsync, type = SceneTargetType.Position };
        var objects = curPos ? onObject?.GetObject(baseEvent) ?? [] : [];
        if (objects.Count == 0 && Tarv.Game.GetPlayer().Alive() is { } player)
            objects.Add(player);
        (made.position, made.yRot) = curPos
            ? (TransformHelper.GetCenterPosition(objects), TransformHelper.GetAverageEulerAngles(objects).Y)
            : (pos.GetValue(baseEvent), yRot);
        return made;
    }
}

/// <summary>Stores the current scene and the player's position in it, so that "Load Scene" can return there.</summary>
[TarvEditorHelp("Store Scene"), TarvNodeInfo("Game/Scene")]
public class StoreSceneStep : BaseEventStep
{
    /// <summary>Whether to remove the stored scene, instead of storing the current one.</summary>
    [TarvEditorHelp("Clear Scene")] public bool clear;
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;

    public override string GetNodeDetails() => clear ? "Clear" : "Current scene";

    protected override void Run(BaseEvent baseEvent)
    {
        if (clear)
            Tarv.Game.ClearStoredScene();
        else
            Tarv.Game.StoreScene(loadSceneMode, loadAsync);
    }
}

[TarvEditorHelp("Teleport Choice"), TarvNodeInfo("Game/Scene", "UI/Dialogue"), TarvEventStep(typeof(GameEvent))]
public class TeleportChoiceStep : ForkStep
{
    public TeleportChoice choice = new();

    public override string GetNodeDetails() => $"{choice}";

    protected override int BranchCount => choice.allowCancel || choice.cancelButton.type != AddButtonType.None ? 1 : 0;

    public override string GetNextName(int index) => index == 0 ? "Next (No Teleports)" : "Cancel";

    protected override ref int Branch(int index) => ref choice.cancelNext;

    public override void Execute(BaseEvent baseEvent) => choice.Show(baseEvent, next);
}

/// <summary>Ends the event, even if another step follows, and then teleports the player.</summary>
[TarvEditorHelp("Teleport To"), TarvNodeInfo("Game/Scene", "Game/Player"), TarvEventStep(typeof(GameEvent))]
public class TeleportToStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Teleport)] public int id;

    public override string GetNodeDetails() => Tarv.Teleports.GetName(id);

    public override void Execute(BaseEvent baseEvent)
    {
        (baseEvent as GameEvent)?.SetTeleportID(id);
        baseEvent.StepFinished(-1);
    }
}

/// <summary>Marks items in a scene as collected and battles as finished, or brings them back.</summary>
[TarvEditorHelp("Change Scene ID"), TarvNodeInfo("Game/Scene")]
public class ChangeSceneIDStep : BaseEventStep
{
    /// <summary>The name of the scene that contains the items and battles.</summary>
    public StringValue name = new();
    public EventSceneIDChange[] sceneID = [];

    public override string GetNodeDetails() => $"{name}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var change in sceneID)
            change.Change(name.GetValue(), baseEvent);
    }
}

[TarvEditorHelp("Check Scene"), TarvNodeInfo("Game/Scene", "Check/Game")]
public class CheckSceneStep : BaseEventCheckStep
{
    public StringValue name = new();

    public override string GetNodeDetails() => $"{name}";

    protected override bool Check(BaseEvent baseEvent) => Scenes.Active.Name == name.GetValue();
}
