using Halden;
using TarvFramework;

/// <summary>Applies the player's options. Sets them as variables again in each scene, since a new game clears all variables.</summary>
public class PlayerOptions : Script
{
    private static readonly string[] names = ["GlaphicOption", "Resolution", "FrameRate"];

    protected override void WhenCreated()
    {
        Scenes.Loaded += Restore;
        Restore();
    }

    protected override void EveryFrame()
    {
        // A saved journey also restores the volumes with which it was saved. Replaces them before the next scene has been loaded, because
        // the title's music still plays until then.
        if (!Tarv.Initialized || !Tarv.SaveGame.IsLoading)
            return;
        Tarv.Game.MusicVolume = Preferences.GetFloat("musicVolume");
        Tarv.Game.SoundVolume = Preferences.GetFloat("soundVolume");
    }

    protected override void WhenDestroyed() => Scenes.Loaded -= Restore;

    public static void Choose(string name, float value)
    {
        Preferences.SetFloat(name, value);
        Preferences.Flush();
        World.Current.Find<PlayerOptions>()?.Restore();
    }

    private void Restore(Halden.Scene scene, LoadSceneMode mode)
    {
        // A saved journey restores the language in which it was saved, but the player may have chosen another one since.
        if (TextTable.Instance.Language >= 0)
            Tarv.Game.Language = TextTable.Instance.Language;
        Restore();
    }

    private void Restore()
    {
        foreach (var name in names)
            if (Preferences.Has(name))
                Tarv.Game.Variables.Set(name, Preferences.GetFloat(name));
        var options = WorldObject.Get<OptionComitResolution>();
        if (Preferences.Has("GlaphicOption"))
            options?.QualityChange();
        if (Preferences.Has("Resolution"))
            options?.ResolutionChange();
        if (Preferences.Has("FrameRate"))
            Display.TargetFrameRate = (int)Preferences.GetFloat("FrameRate");
    }
}
