using System.Numerics;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>
/// The content of a box that shows one combatant. However often the combatant changes, the layout is updated only once per frame.
/// </summary>
public class CombatantHUDContent : ElementHUDContent
{
    private readonly HUDSetting? template;
    private StatusElementWatch watch;
    private readonly bool doFlash, enableDrop;
    private readonly bool keepOnClose;

    /// <summary>The combatant whose changes currently update this content; null while the box is closed.</summary>
    private Combatant? heard;

    /// <summary>The type of the portrait; −1 for no portrait.</summary>
    private int portraitType = -1;
    private PortraitPosition? portraitPosition;
    private IPortrait? portrait;

    public CombatantHUDContent(HUDSetting template, CombatantHUDSetting setting)
        : this(template, setting.element, setting.image, setting.emptyElements, setting.hideEmptyHUD, setting.noFlash, setting.enableDrop) =>
        (portraitType, ownPortraitPosition) = PortraitOf(setting.showPortrait, setting.portraitTypeID, setting.ownPortraitPosition, setting.portraitPosition);

    public CombatantHUDContent(HUDSetting template, TurnOrderHUDSetting setting)
        : this(template, setting.element, setting.image, setting.emptyElements, setting.hideEmptyHUD, setting.noFlash, setting.enableDrop) =>
        (portraitType, ownPortraitPosition) = PortraitOf(setting.showPortrait, setting.portraitTypeID, setting.ownPortraitPosition, setting.portraitPosition);

    /// <summary>
    /// Creates the content of a HUD for the combatant who had the latest turn. The content keeps
    /// this combatant even while the HUD is closed.
    /// </summary>
    public CombatantHUDContent(HUDSetting template, LatestTurnHUDSetting setting)
        : this(template, setting.element, setting.image, setting.emptyElements, setting.hideEmptyHUD, setting.noFlash, setting.enableDrop)
    {
        (portraitType, ownPortraitPosition) = PortraitOf(setting.showPortrait, setting.portraitTypeID, setting.ownPortraitPosition, setting.portraitPosition);
        keepOnClose = true;
    }

    private static (int Type, PortraitPosition? Position) PortraitOf(bool isShown, int type, bool hasPosition, PortraitPosition? position) =>
        (isShown ? type : -1, hasPosition ? position : null);

    private CombatantHUDContent(
        HUDSetting template, HUDStatus[] elements, HUDImageSettings image, bool emptyElements, bool hidesEmpty, bool noFlash, bool enableDrop)
        : base(elements, image, emptyElements, hidesEmpty)
    {
        (this.template, watch) = (template, new(elements));
        (doFlash, this.enableDrop) = (!noFlash, enableDrop);
    }

    /// <summary>Creates the content of a menu page, which has no HUD settings. <see cref="SetPage"/> sets its elements later.</summary>
    protected CombatantHUDContent() : base([], null, emptyElements: false, hidesEmpty: false) => watch = new([]);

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
            (portrait, portraitPosition, NewContent) = (null, null, true);
        }
    }

    protected override string? Title => template?.settings.GetTitle(Combatant);

    #region Updates when the combatant changes

    private void Listen()
    {
        if (heard != null || Combatant == null || !World.Current.IsPlaying)
            return;
        heard = Combatant;
        watch.Listen(heard, Recalculate, true);
        Tarv.GUI.UpdateHUD += Recalculate;
    }

    private void StopListening()
    {
        if (heard == null)
            return;
        watch.Listen(heard, Recalculate, false);
        Tarv.GUI.UpdateHUD -= Recalculate;
        heard = null;
    }

    public override void Clear()
    {
        StopListening();
        base.Clear();
    }

    public override void Closed()
    {
        StopListening();
        if (!keepOnClose)
            Combatant = null;
        base.Closed();
    }

    public override void Tick()
    {
        base.Tick();
        if (Box == null || !doFlash)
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
        // Subscribes to the combatant's changes only when the box is shown. A closed box would
        // otherwise create a new layout after every blow.
        Listen();
        watch.RememberShown(Combatant);
        portrait = portraitType < 0 ? null : Combatant?.GetPortrait(portraitType);
        InitializePortrait(portrait);
        if (portrait is not { Image: { } image } || !image.IsAlive())
            return;
        image.Clamp = true;
        portraitPosition = PlaceOf(portrait, ownPortraitPosition);
    }

    protected override void Update(MultiHUDContent content, Rect area, Rect previous) => content.UpdateContent(Combatant, Box!, area, previous);

    public override void ShowBefore()
    {
        base.ShowBefore();
        ShowPortrait(PortraitBoxPosition.Behind);
    }

    public override void ShowAfter()
    {
        base.ShowAfter();
        ShowPortrait(PortraitBoxPosition.InFront);
    }

    protected override void ShowBehindElements() => ShowPortrait(PortraitBoxPosition.Within);

    private void ShowPortrait(PortraitBoxPosition position)
    {
        if (portrait != null && portraitPosition?.boxPosition == position)
            portraitPosition.Show(portrait, Box!.windowRect);
    }

    protected override void CreateObjects(WorldObject panel)
    {
        base.CreateObjects(panel);
        CreatePortraitObject(portrait, portraitPosition);
    }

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
        return enableDrop && Combatant != null && drag.Origin?.DroppedOnCombatant(Combatant, drag) == true;
    }

    public override IContentSimple? GetTooltip(Vector2 position) =>
        Box == null || Box.IsClosing ? null : Ask(position, static (content, at) => content.GetTooltip(at));

    public override bool CheckClick(Vector2 position) => Click(Combatant, position);

    #endregion
}
