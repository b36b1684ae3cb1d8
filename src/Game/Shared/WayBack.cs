using Halden;

/// <summary>Leads to the scene before by Escape, by the gamepad, and by a button that calls it.</summary>
public class WayBack : Script
{
    public string scene = "";

    protected override void EveryFrame()
    {
        if (Input.KeyDown(Key.Escape) || Input.ButtonDown("Cancel"))
            Go();
    }

    public void Go() => Scenes.Load(scene);
}
