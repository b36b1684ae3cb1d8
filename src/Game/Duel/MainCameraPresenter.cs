using Halden;

/// <summary>Keeps the fight's camera with the player, also when he has got a new body.</summary>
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
