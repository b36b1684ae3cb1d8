/*
 * Builds the subsystems that a world owns and releases them when it closes. The world's
 * constructor calls CreateParts as its last step, and Dispose calls DisposeParts after ending the
 * objects.
 */
namespace Halden;

public sealed partial class World
{
    /// <summary>
    /// The compiler can't see that the constructor sets these through CreateParts, hence "null!".
    /// </summary>
    internal AssetSet Assets { get; private set; } = null!;
    internal SceneSet Scenes { get; private set; } = null!;
    internal InputState Input { get; private set; } = null!;
    internal GestureTracker Gestures { get; private set; } = null!;
    internal PhysicsSpace Physics { get; private set; } = null!;
    internal Navigator Navigation { get; private set; } = null!;
    internal AnimationStage Animation { get; private set; } = null!;
    internal Typesetter Text { get; private set; } = null!;
    internal CanvasStage Canvas { get; private set; } = null!;
    internal GuiStage Gui { get; private set; } = null!;

    /// <summary>Everything that the window draws.</summary>
    public DrawingStage Drawing { get; private set; } = null!;

    /// <summary>Everything that the sound device plays.</summary>
    public Mixer Sound { get; private set; } = null!;

    /// <summary>
    /// The order matters: a part's constructor gets a world whose later parts are still null, while
    /// Time, Scheduler and ActiveScene are already set.
    /// </summary>
    private void CreateParts()
    {
        Data = new DataPlace(Settings.DataFolder);
        Preferences = new PreferenceStore(Data);
        Assets = new AssetSet(this);
        Scenes = new SceneSet(this);
        Input = new InputState(this);
        Gestures = new GestureTracker(this);
        Physics = new PhysicsSpace(this);
        Navigation = new Navigator(this);
        Animation = new AnimationStage(this);
        Text = new Typesetter(this);
        Canvas = new CanvasStage(this);
        Gui = new GuiStage(this);
        Drawing = new DrawingStage(this);
        Sound = new Mixer(this);
    }

    /// <summary>
    /// Runs only after the last callbacks and posted continuations, since these may still use
    /// sound, physics or preferences.
    /// </summary>
    private void DisposeParts()
    {
        Sound.Dispose();
        Physics.Dispose();
        // The preferences are written into the data folder. This has to happen before Data.Dispose, which may delete the folder.
        Preferences.Flush();
        Data.Dispose();
    }
}
