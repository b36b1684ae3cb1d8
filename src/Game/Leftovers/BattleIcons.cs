using Halden;
using R3;
using TarvFramework;

/// <summary>Attached to a button: shows it only while a battle is running. The scene defines what the button does.</summary>
public class LockOnButtonPresenter : Script
{
    protected override void WhenStarted()
    {
        Show(Tarv.Battle.InBattle);
        Observable.EveryValueChanged(Tarv.Battle, static battle => battle.InBattle).Subscribe(Show).AddTo(WorldObject);
    }

    private void Show(bool fights)
    {
        WorldObject.Get<CanvasImage>()?.Enabled = fights;
        WorldObject.Get<CanvasButton>()?.Interactable = fights;
        WorldObject.InChildren<CanvasText>()?.Enabled = fights;
    }
}

/// <summary>Shows the "go on" arrow once the player is the only fighter left.</summary>
public class GoNextIconPresenter : Script
{
    public CanvasImage? GoArrowImage;
    public SoundClip? GoSound;
    public SoundSource? audioSource;

    protected override void WhenStarted() => ActivateGoIcon();

    /// <summary>Checks now, and then every two seconds, whether to show the "go on" arrow.</summary>
    public void ActivateGoIcon()
    {
        Look();
        CallEvery(nameof(Look), 2, 2);
    }

    private void Look() => GoArrowImage.Alive()?.Enabled = Tarv.Game.Combatants.GetAll().Count == 1;

    public void PlayGoSound()
    {
        if (GoArrowImage.IsAlive() && GoArrowImage.Enabled && GoSound.IsAlive())
            audioSource.Alive()?.PlayOneShot(GoSound);
    }
}
