using Halden;
using R3;
using TarvFramework;

/// <summary>A button that is there only while a battle runs. The scene says what it does.</summary>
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

/// <summary>Points the way on, once the player is the only fighter left.</summary>
public class GoNextIconPresenter : Script
{
    public CanvasImage? GoArrowImage;
    public SoundClip? GoSound;
    public SoundSource? audioSource;

    protected override void WhenStarted() => ActivateGoIcon();

    /// <summary>Looks anew every two seconds.</summary>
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
