using System.Numerics;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>
/// The content of a box that shows one combatant. However often the combatant changes, the layout is updated only once per frame.
/// </summary>
public class CombatantHUDContent : ElementHUDContent
{
    /// <summary>The settings of the HUD; null for a menu page.</summary>
    private readonly BaseCombatantHUDSetting? setting;
    private StatusElementWatch watch;

    /// <summary>The type of the portrait; −1 for no portrait.</summary>
    private int portraitType = -1;

    public CombatantHUDContent(BaseCombatantHUDSetting setting) : base(setting.element, setting)
    {
        (this.setting, watch) = (setting, new(setting.element));
        portraitType = setting.showPortrait ? setting.portraitTypeID : -1;
        SetPortraitPosition(setting.ownPortraitPosition ? setting.portraitPosition : null);
    }

    /// <summary>Creates the content of a menu page, which has no HUD settings. <see cref="SetPage"/> sets its elements later.</summary>
    protected CombatantHUDContent() : base([], null) => watch = new([]);

    protected void SetPage(Combatant? combatant, int portraitType, HUDStatus[] elements)
    {
        StopListening();
        (Combatant, this.portraitType, watch) = (combatant, portraitType, new(elements));
        SetElements(elements);
    }

    public Combatant? Combatant
    {
        get;
        set
        {
            if (field == value)
                return;
            StopListening();
            field = value;
            NewContent = true;
        }
    }

    protected override string? Title => setting?.GetTitle(Combatant);

    #region Updates when the combatant changes

    protected override void Listen(bool begins)
    {
        if (Combatant == null || !World.Current.IsPlaying)
            return;
        watch.Listen(Combatant, Recalculate, begins);
        if (begins)
            Tarv.GUI.UpdateHUD += Recalculate;
        else
            Tarv.GUI.UpdateHUD -= Recalculate;
    }

    public override void Closed()
    {
        // The combatant who had the latest turn is shown again when the HUD opens the next time.
        if (setting is not LatestTurnHUDSetting)
            Combatant = null;
        base.Closed();
    }

    public override void Tick()
    {
        base.Tick();
        if (Box == null || setting is not { noFlash: false })
            return;
        Box.doFlash = Combatant?.IsHUDFade() == true;
        if (Box.doFlash)
            Box.flashColor = Combatant!.HUDColor;
    }

    protected override bool HasChanged() => watch.HasChanged(Combatant);

    #endregion

    #region Layout and drawing

    protected override void BeforeLayout()
    {
        watch.RememberShown(Combatant);
        SetPortrait(portraitType < 0 ? null : Combatant?.GetPortrait(portraitType));
    }

    protected override void Update(MultiHUDContent content, Rect area, Rect previous) => content.UpdateContent(Combatant, Box!, area, previous);

    protected override void ShowBehindElements() => ShowPortrait(PortraitBoxPosition.Within);

    #endregion

    #region Finding what is at a point

    public override ChoiceContent? GetDragOnPosition(Vector2 position)
    {
        var found = Ask(position, static (content, at) => content.GetDragOnPosition(at));
        if (found?.data is DragInfo drag)
            drag.BoxOrigin = Box;
        return found;
    }

    public override bool CheckDrop(DragInfo drag, Vector2 position)
    {
        if (!InBox(position))
            return false;
        if (Ask<object>(position, (content, at) => content.CheckDrop(Combatant, drag, at) ? content : null) != null)
            return true;
        return setting is { enableDrop: true } && Combatant != null && drag.Origin?.DroppedOnCombatant(Combatant, drag) == true;
    }

    public override IContentSimple? GetTooltip(Vector2 position) =>
        Box == null || Box.IsClosing ? null : Ask(position, static (content, at) => content.GetTooltip(at));

    public override bool CheckClick(Vector2 position) => Click(Combatant, position);

    #endregion
}
