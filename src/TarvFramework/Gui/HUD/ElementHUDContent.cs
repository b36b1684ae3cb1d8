using System;
using System.Numerics;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>The content of a HUD that consists of elements. Subclasses decide what the elements show.</summary>
/// <param name="setting">The settings of the HUD; null for a menu page.</param>
public abstract class ElementHUDContent(HUDElement[] elements, ElementHUDSetting? setting) : HUDContent(setting?.image)
{
    private MultiHUDContent[] contents = Lay(elements);

    /// <summary>Seconds between two updates; 0 for content that doesn't change with time.</summary>
    private float updateInterval;

    /// <summary>Seconds until the next update.</summary>
    private float updateTime;

    private static MultiHUDContent[] Lay(HUDElement[] elements) => Array.ConvertAll(elements, static element => element.CreateContent());

    /// <summary>Sets the elements to show. They appear with the next layout.</summary>
    protected void SetElements(HUDElement[] shown) => (elements, contents, NewContent) = (shown, Lay(shown), true);

    /// <param name="interval">Seconds between two updates; 0 for no updates.</param>
    public void SetAutoUpdate(float interval) => updateInterval = updateTime = interval;

    /// <summary>Returns whether it is time for an update, and if so starts the next interval. Always false if the interval is 0.</summary>
    protected bool IsTimeToUpdate()
    {
        if (updateInterval <= 0 || (updateTime -= TarvCore.Instance.GUITimeDelta) > 0)
            return false;
        updateTime = updateInterval;
        return true;
    }

    #region Texts that change without an event

    /// <summary>Seconds between two checks of whether the texts have changed.</summary>
    protected const float WatchInterval = 0.1f;

    /// <summary>The texts that were last shown: one for each element, and then the title.</summary>
    private string?[] written = [];

    /// <summary>Returns the current text of the element with this index, or null if the element shows nothing.</summary>
    protected virtual string? Write(int element) => null;

    /// <summary>Stores the current texts. Returns whether any of them has changed since the last call.</summary>
    /// <param name="distrustsIcons">Whether texts with icons always count as changed. An icon can change although its
    /// code in the text stays the same.</param>
    protected bool RememberWritten(bool distrustsIcons = false)
    {
        var differs = written.Length != elements.Length + 1;
        if (differs)
            written = new string?[elements.Length + 1];
        for (var i = 0; i < written.Length; i++)
        {
            var text = i < elements.Length ? Write(i) : Title is { } title ? TextHelper.ReplaceSpecials(title) : null;
            differs |= text != written[i] || distrustsIcons && text != null && text.Contains("icon", StringComparison.Ordinal);
            written[i] = text;
        }
        return differs;
    }

    #endregion

    public override void Tick()
    {
        base.Tick();
        if (Box != null && !IsInterfaceTick())
            TakeInput();
    }

    /// <summary>
    /// Called in every frame in which the content may read the player's keys. That excludes the frame in which a controllable box appears.
    /// </summary>
    protected virtual void TakeInput() { }

    #region Layout

    protected override void AfterLayout()
    {
        if (Title is { } title)
            SetName(title);
    }

    /// <summary>The title for the box's name field; null to leave that field as it is.</summary>
    protected virtual string? Title => null;

    /// <summary>Updates the labels of a single element.</summary>
    protected virtual void Update(MultiHUDContent content, Rect area, Rect previous) => content.UpdateContent(Box!, area, previous);

    private bool TakesPart(MultiHUDContent content) => setting is { emptyElements: true } || content.HasLabels;

    protected override float Lay(float width)
    {
        var (box, padding) = (Box!, Box!.boxPadding);
        var area = new Rect(0, 0, width, box.settings.boxBounds.Height - padding.Y - padding.W);
        var (previous, height, isEmpty) = (area, 0f, true);
        foreach (var content in contents)
        {
            Update(content, area, previous);
            if (!TakesPart(content))
                continue;
            (previous, isEmpty) = (content.Bounds, false);
            height = MathF.Max(height, content.Bounds.YMax);
        }
        // Places all elements a second time, since some depend on the total height, which is known only now.
        previous = area = area with { Height = height };
        foreach (var content in contents)
        {
            content.RecalculateSize(area, previous);
            if (TakesPart(content))
                previous = content.Bounds;
        }
        if (setting is { hideEmptyHUD: true })
            box.hidden = isEmpty;
        return height;
    }

    #endregion

    #region Drawing

    public override void ShowWindow()
    {
        Box!.SetGUIColor(false);
        BeginContent();
        ShowBehindElements();
        var style = MultiContent.LabelStyle;
        foreach (var content in contents)
        {
            if (!TakesPart(content))
                continue;
            Box.SetGUIColor(content.Setting.noFlash);
            content.Show(style);
        }
        Box.SetGUIColor(false);
        EndContent();
    }

    protected virtual void ShowBehindElements() { }

    protected override void CreateObjects(WorldObject panel)
    {
        foreach (var content in contents)
            if (TakesPart(content))
                content.CreateObjects(Box!, panel);
    }

    #endregion

    #region Finding what is at a point

    public override bool CheckDrop(DragInfo drag, Vector2 position) => false;

    /// <summary>
    /// Passes a click to the topmost element that reacts to it. Always returns true, since a click
    /// in the box must not reach anything behind it.
    /// </summary>
    protected bool Click(Combatant? combatant, Vector2 position)
    {
        if (Box == null || Box.IsClosing)
            return true;
        GetInBoxPosition(ref position);
        for (var i = contents.Length - 1; i >= 0; i--)
            if (contents[i].HasLabels && contents[i].Bounds.Contains(position) && elements[i].CheckClick(combatant, position))
                break;
        return true;
    }

    /// <summary>
    /// Calls <paramref name="question"/> for one element after the other, until it returns a result. Returns that result, or null if
    /// there is none.
    /// </summary>
    protected T? Ask<T>(Vector2 position, Func<MultiHUDContent, Vector2, T?> question)
    {
        GetInBoxPosition(ref position);
        foreach (var content in contents)
            if (question(content, position) is { } answer)
                return answer;
        return default;
    }

    #endregion
}

/// <summary>Shows texts in a HUD or on a menu page.</summary>
public class InformationHUDContent : ElementHUDContent
{
    private readonly InformationHUDSetting? setting;
    private readonly HUDText[] elements;

    public InformationHUDContent(InformationHUDSetting setting) : base(setting.element, setting)
    {
        (this.setting, elements) = (setting, setting.element);
        if (setting.autoUpdate)
            SetAutoUpdate(setting.updateInterval);
    }

    /// <summary>Creates the content for a page of a menu, which has no HUD settings.</summary>
    public InformationHUDContent(HUDText[]? element) : base(element ?? [], null) => elements = element ?? [];

    protected override string? Title => setting?.GetTitle(content: null);

    protected override bool HasChanged() => IsTimeToUpdate() && RememberWritten(distrustsIcons: true);

    protected override string? Write(int element) => elements[element].Shown;

    protected override void BeforeLayout() => RememberWritten();

    public override bool CheckClick(Vector2 position) => Click(null, position);
}

/// <summary>Shows the interaction that the player can start now.</summary>
public class InteractionHUDContent : ElementHUDContent
{
    private readonly InteractionHUDSetting setting;
    private BaseInteraction? shown;

    public InteractionHUDContent(InteractionHUDSetting setting) : base(setting.element, setting)
    {
        this.setting = setting;
        SetAutoUpdate(WatchInterval);
    }

    private BaseInteraction? Current => setting.interaction.GetFirst(Tarv.Control.InteractionController);

    protected override string? Title => setting.GetTitle(shown.IsAlive() ? ComponentHelper.GetContent(shown.WorldObject) : null);

    protected override bool HasChanged() => Current != shown || IsTimeToUpdate() && RememberWritten();

    protected override string? Write(int element) => TextHelper.ReplaceSpecials(setting.element[element].GetText(shown));

    protected override void BeforeLayout()
    {
        shown = Current;
        RememberWritten();
    }

    protected override void Update(MultiHUDContent content, Rect area, Rect previous) => content.UpdateContent(shown, Box!, area, previous);

    /// <summary>
    /// Called when the player presses the box. Starts the interaction that the box shows, if the
    /// settings allow this. Returns null, since nothing can be dragged from here.
    /// </summary>
    public override ChoiceContent? GetDragOnPosition(Vector2 position)
    {
        if (setting.interactClick && Tarv.Game.ActiveGroup.Leader?.SpawnedObject.Alive()?.Transform.Root.WorldObject is { } player)
            setting.interaction.Interact(player.InChildren<InteractionController>());
        return null;
    }

    public override void Closed()
    {
        shown = null;
        base.Closed();
    }
}

/// <summary>The content of a HUD that explains what the player points at.</summary>
public class TooltipHUDContent : ElementHUDContent
{
    private readonly TooltipHUDSetting setting;

    public TooltipHUDContent(TooltipHUDSetting setting) : base(setting.element, setting)
    {
        this.setting = setting;
        SetAutoUpdate(WatchInterval);
    }

    protected override bool HasChanged() => IsTimeToUpdate() && RememberWritten();

    protected override string? Write(int element) => setting.element[element].Shown;

    protected override void BeforeLayout() => RememberWritten();

    protected override string? Title => setting.GetTitle(Tarv.GUI.TooltipContent);

    protected override void Listen(bool begins)
    {
        if (begins)
            Tarv.GUI.UpdateHUD += Recalculate;
        else
            Tarv.GUI.UpdateHUD -= Recalculate;
    }
}
