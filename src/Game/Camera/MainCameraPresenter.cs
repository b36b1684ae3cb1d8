using Halden;

/// <summary>Makes the camera of a fight follow the player, even after he has been given a new figure.</summary>
public class MainCameraPresenter : Script
{
    public VirtualCamera? mainCamera;

    public void SetFollowFromTarv()
    {
        Follow();
        GameData.instance.isWin = false;
    }

    protected override void EveryFrame()
    {
        if (mainCamera.IsAlive() && mainCamera.Follow == null)
            Follow();
    }

    private void Follow() => mainCamera.Alive()?.Follow = World.Current.FindWithTag("Player")?.Transform;
}
