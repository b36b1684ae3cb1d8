/*
 * Holds editor state in private stored fields and exposes each one through a property. Single
 * values, the project reference and SceneUpdate pass straight through, whereas the lists are kept
 * as arrays and converted in both directions. The dictionary of scene variables is flattened into
 * an array of pairs when assigned and rebuilt on each read. The two reset methods touch only the
 * section, scroll and drag values, so the remembered project, events, variables and update options
 * survive them.
 */
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Stores what a data editor remembers until its next start, for example the last project and the section that was open.</summary>
public sealed class TarvEditorAsset : DataAsset
{
    /// <summary>
    /// Null until a project has been assigned, so readers have to allow for none.
    /// </summary>
    [Stored] private TarvProjectAsset? lastProject;
    [Stored] private int section;
    [Stored] private int subSection;
    [Stored] private int tabIndex;
    [Stored] private float scrollY;
    /// <summary>
    /// ResetDrags repeats the defaults of the drag fields. Change both places together, or a reset
    /// gives other sizes than a new asset.
    /// </summary>
    [Stored] private float helpDrag = 220;
    [Stored] private float subSectionDrag = 250;
    [Stored] private float tabListDrag = 250;
    [Stored] private float formulaDrag = 250;
    [Stored] private float aiDrag = 400;
    [Stored] private float eventDrag = 400;
    [Stored] private float guiEditorDrag = 500;
    /// <summary>
    /// Starts switched on, unlike updatePrefabs and updateScenes.
    /// </summary>
    [Stored] private bool updateEvents = true;
    [Stored] private string eventUpdateFolder = "";
    [Stored] private bool updatePrefabs;
    [Stored] private bool updateScenes;
    [Stored] private bool[] sceneUpdate = [];
    [Stored] private TarvEventAsset[] eventAsset = [];
    [Stored] private TarvGameEvent[] gameEventAsset = [];
    [Stored] private TarvMoveEvent[] moveEventAsset = [];
    [Stored] private TarvBattleEvent[] battleEventAsset = [];
    [Stored] private TarvBattleStartEvent[] battleStartEventAsset = [];
    [Stored] private TarvBattleEndEvent[] battleEndEventAsset = [];
    [Stored] private TarvPhaseChangeEvent[] phaseChangeEventAsset = [];
    [Stored] private string[] variablesDefined = [];
    [Stored] private string[] variablesEditor = [];
    [Stored] private string[] variablesEvent = [];
    [Stored] private SceneVariables[] variablesScene = [];

    public TarvProjectAsset? LastProject { get => lastProject; set => lastProject = value; }
    public int Section { get => section; set => section = value; }
    public int SubSection { get => subSection; set => subSection = value; }
    public int TabIndex { get => tabIndex; set => tabIndex = value; }
    public float ScrollY { get => scrollY; set => scrollY = value; }
    public float HelpDrag { get => helpDrag; set => helpDrag = value; }
    public float SubSectionDrag { get => subSectionDrag; set => subSectionDrag = value; }
    public float TabListDrag { get => tabListDrag; set => tabListDrag = value; }
    public float FormulaDrag { get => formulaDrag; set => formulaDrag = value; }
    public float AIDrag { get => aiDrag; set => aiDrag = value; }
    public float EventDrag { get => eventDrag; set => eventDrag = value; }
    public float GUIEditorDrag { get => guiEditorDrag; set => guiEditorDrag = value; }
    public bool UpdateEvents { get => updateEvents; set => updateEvents = value; }
    public string EventUpdateFolder { get => eventUpdateFolder; set => eventUpdateFolder = value; }
    public bool UpdatePrefabs { get => updatePrefabs; set => updatePrefabs = value; }
    public bool UpdateScenes { get => updateScenes; set => updateScenes = value; }
    /// <summary>
    /// Hands out the stored array itself, so changing an element of it changes this asset without
    /// an assignment.
    /// </summary>
    public bool[] SceneUpdate { get => sceneUpdate; set => sceneUpdate = value; }

    // These properties return copies of the lists. To keep a change, assign the changed list.
    public List<TarvEventAsset> LastEvents { get => [.. eventAsset]; set => eventAsset = [.. value]; }
    /// <summary>
    /// Only the list is copied, not its elements: both lists refer to the same event objects.
    /// Assigning null throws before the field is replaced, so the old array remains.
    /// </summary>
    public List<TarvGameEvent> LastGameEvents { get => [.. gameEventAsset]; set => gameEventAsset = [.. value]; }
    public List<TarvMoveEvent> LastMoveEvents { get => [.. moveEventAsset]; set => moveEventAsset = [.. value]; }
    public List<TarvBattleEvent> LastBattleEvents { get => [.. battleEventAsset]; set => battleEventAsset = [.. value]; }
    public List<TarvBattleStartEvent> LastBattleStartEvents { get => [.. battleStartEventAsset]; set => battleStartEventAsset = [.. value]; }
    public List<TarvBattleEndEvent> LastBattleEndEvents { get => [.. battleEndEventAsset]; set => battleEndEventAsset = [.. value]; }
    public List<TarvPhaseChangeEvent> LastPhaseChangeEvents { get => [.. phaseChangeEventAsset]; set => phaseChangeEventAsset = [.. value]; }
    public List<string> VariablesDefined { get => [.. variablesDefined]; set => variablesDefined = [.. value]; }
    public List<string> VariablesEditor { get => [.. variablesEditor]; set => variablesEditor = [.. value]; }
    public List<string> VariablesEvent { get => [.. variablesEvent]; set => variablesEvent = [.. value]; }

    /// <summary>The names of the variables that each scene uses. The keys are the names of the scenes.</summary>
    public Dictionary<string, List<string>> VariablesScene
    {
        get
        {
            var scenes = new Dictionary<string, List<string>>();
            foreach (var scene in variablesScene)
                scenes[scene.sceneName] = [.. scene.variables];
            return scenes;
        }
        // Builds the whole list before replacing the field, so a null dictionary or a null list
        // inside it throws and leaves the old data in place. For example, "Town" with [a, b] and
        // "Cave" with an empty list become two entries, and the getter returns both keys.
        set
        {
            var scenes = new List<SceneVariables>();
            foreach (var (name, variables) in value)
                scenes.Add(new() { sceneName = name, variables = [.. variables] });
            variablesScene = [.. scenes];
        }
    }

    /// <summary>
    /// Leaves the drag sizes alone; ResetDrags restores those separately.
    /// </summary>
    public void ResetSections()
    {
        section = subSection = tabIndex = 0;
        scrollY = 0;
    }

    /// <summary>
    /// Overwrites all seven sizes whatever their current values, while section and scroll position
    /// stay.
    /// </summary>
    public void ResetDrags()
    {
        helpDrag = 220;
        subSectionDrag = tabListDrag = formulaDrag = 250;
        aiDrag = eventDrag = 400;
        guiEditorDrag = 500;
    }

    /// <summary>
    /// One key of VariablesScene with its list. The array starts empty instead of null, so the
    /// getter can also copy an entry whose list was never filled.
    /// </summary>
    private sealed class SceneVariables
    {
        public string sceneName = "";
        public string[] variables = [];
    }
}
