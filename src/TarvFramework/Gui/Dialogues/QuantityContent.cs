/*
 * Lets the player step a quantity up and down with buttons, keys or a stick, and shows it between
 * an upper and a lower text. The number itself belongs to the QuantitySelection passed as
 * controller; this content holds only finished texts, which SetContent replaces. Each change goes
 * through ButtonPair.Press, which calls ChangeQuantity on that selection. Axes are read in Tick,
 * while clicks come either from drawing in ShowWindow or from the objects made by CreateObjects.
 * Both need the bounds that Lay has set before.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Asks the player for a quantity, with buttons to raise and lower it.</summary>
public class QuantityContent : GUIBoxContent
{
    private readonly QuantitySelection? quantitySelection;
    private readonly ButtonPair? vertical, horizontal;
    private string topText, quantityText, bottomText;
    private MultiContent? topContent, quantityContent, bottomContent;

    /// <summary>When a stick or arrow key last changed the quantity, in real time.</summary>
    private double lastChange = double.NegativeInfinity;

    public QuantityContent(string topText, string quantityText, string bottomText, string name, IChoice controller)
    {
        this.topText = topText;
        this.quantityText = quantityText;
        this.bottomText = bottomText;
        ControlInterface = controller;
        SetName(name);
        quantitySelection = controller as QuantitySelection;
        // With any other controller both pairs stay null, and the box shows only its texts. That
        // is why the pairs are called with a null check everywhere.
        if (quantitySelection is not { } selection)
            return;
        // A type that is neither HorizontalButtons nor VerticalButtons passes both checks and gets
        // both pairs. The upper button of the vertical pair raises the quantity, and the right one
        // of the horizontal pair.
        if (selection.type != QuantityInputType.HorizontalButtons)
            vertical = new(this, "Vertical", selection.vertical, increase: 0);
        if (selection.type != QuantityInputType.VerticalButtons)
            horizontal = new(this, "Horizontal", selection.horizontal, increase: 1);
    }

    public void SetContent(string topText, string quantityText, string bottomText, string name)
    {
        this.topText = topText;
        this.quantityText = quantityText;
        this.bottomText = bottomText;
        NewContent = true;
        SetName(name);
    }

    #region Layout

    protected override void BeforeLayout()
    {
        // Keeps the objects of the buttons. Each click leads to a new layout, but the button may still be held down.
        if (!Box!.uiComponent.IsAlive())
            return;
        vertical?.KeepObjects(Box.uiComponent);
        horizontal?.KeepObjects(Box.uiComponent);
        ok?.KeepObject(Box.uiComponent);
        cancel?.KeepObject(Box.uiComponent);
    }

    protected override float Lay(float width)
    {
        var (box, settings, padding) = (Box!, Box!.settings, Box.boxPadding);
        var area = new Rect(0, 0, width, box.bounds.Height - padding.Y - padding.W);
        // The running lower edge of what has been placed. With a line spacing of 5, a top text 30
        // high, vertical buttons 20 high and a quantity 20 high, the upper button starts at 35,
        // the quantity at 60 and the lower button at 85, which leaves the height at 105.
        var height = 0f;
        topContent = LayText(topText, area, settings.alignment, settings.vAlignment);
        if (topContent.bounds.Height > 0)
            height = topContent.bounds.Height + settings.lineSpacing;
        if (vertical?.Lay(area) is { Y: > 0 } size)
        {
            vertical.Place(isIncrease: true, new((width - size.X) / 2, height));
            height += size.Y + settings.lineSpacing;
        }
        LayQuantity(area, ref height);
        // Size still holds the result of the Lay call above. It is zero for hidden buttons, so
        // they take up neither room nor line spacing.
        if (vertical?.Size is { Y: > 0 } lower)
        {
            vertical.Place(isIncrease: false, new((width - lower.X) / 2, height + settings.lineSpacing));
            height += lower.Y + settings.lineSpacing;
        }
        bottomContent = null;
        if (bottomText != "")
        {
            bottomContent = LayText(bottomText, area with { Y = height + settings.lineSpacing }, settings.alignment, settings.vAlignment);
            // The text's height already includes everything above it, so it must not be added:
            // text that starts at 110 and is 20 high reports 130, and 130 is the new height.
            height = MathF.Max(height + settings.lineSpacing, bottomContent.bounds.Height);
        }
        return height;
    }

    /// <summary>
    /// Lays out text in an area. The height of the result is measured from the top of the box's content, not from the top of the area.
    /// </summary>
    private MultiContent LayText(string text, Rect area, TextAlignment alignment, VerticalTextAlignment vAlignment)
    {
        var settings = Box!.settings;
        return new(TextHelper.ReplaceSpecials(text), area, settings.lineSpacing, alignment, vAlignment,
            settings.heightAdjustment, settings.oneline, settings.textFormat, Box.IconSize);
    }

    /// <summary>Places the quantity between its buttons: the one that lowers it on the left, the one that raises it on the right.</summary>
    private void LayQuantity(Rect area, ref float height)
    {
        quantityContent = LayText(quantityText, area with { Y = height }, TextAlignment.Center, VerticalTextAlignment.Middle);
        // Subtracts the start of the row, since the measured height counts from the top of the
        // content. A start of 60 and a measured 80 give a line of 20.
        var line = MathF.Max(0, quantityContent.bounds.Height - height);
        var size = horizontal?.Lay(area) ?? Vector2.Zero;
        horizontal?.Place(isIncrease: true, new(area.Width - size.X, height));
        horizontal?.Place(isIncrease: false, new(0, height));
        // Centers the text on taller buttons: a line of 20 beside buttons of 40 moves down by 10.
        // If the text is the taller one, nothing moves.
        quantityContent.ChangePosition(0, MathF.Max(0, size.Y - line) / 2);
        height += MathF.Max(line, size.Y);
    }

    #endregion

    #region Each frame

    public override void Tick()
    {
        base.Tick();
        // Runs before the early return below, so that pressed buttons return to their normal look
        // even in frames that read no input.
        vertical?.Tick();
        horizontal?.Tick();
        if (Box == null || IsInterfaceTick())
            return;
        var controls = Box.Controls;
        // Blocks accepting and changing, but not cancelling. While the accept key counts, the axes
        // are ignored. A held axis repeats once per cursorTimeout, and the first push acts at once
        // because lastChange starts at negative infinity.
        if (!Box.disableChoice)
        {
            if (Tarv.InputKeys.Get(controls.acceptKeyID).GetButton())
                OkPressed(true);
            else if (Clock.ExactRealNow - lastChange > Tarv.GameControls.cursorTimeout)
            {
                ChangeByAxis(vertical, controls.verticalAxisID);
                ChangeByAxis(horizontal, controls.horizontalAxisID);
            }
        }
        if (Tarv.InputKeys.Get(controls.cancelKeyID).GetButton())
            CancelPressed(true);
    }

    private void ChangeByAxis(ButtonPair? buttons, int axis)
    {
        // Also works while the buttons are hidden, because the pair exists even then. A positive
        // axis raises the quantity and a negative one lowers it.
        if (buttons == null || ReadAxis(axis) is not (var pushed and not 0))
            return;
        buttons.Press(isIncrease: pushed > 0);
        lastChange = Clock.ExactRealNow;
    }

    /// <summary>
    /// There is no list of choices here, so the index is a constant 0. The controller knows the
    /// quantity already, since each press has changed it there.
    /// </summary>
    public override void OkPressed(bool fireOnClick) => TellAccepted(fireOnClick, 0);

    #endregion

    #region Drawing

    public override void ShowWindow()
    {
        if (Box == null)
            return;
        Box.SetGUIColor(false);
        BeginContent();
        topContent?.Show();
        quantityContent?.Show();
        bottomContent?.Show();
        // Gives each button its own index: 0 and 1 for the vertical pair, 2 and 3 for the
        // horizontal one.
        vertical?.Show(0, isLast: horizontal == null);
        horizontal?.Show(2, isLast: true);
        EndContent();
    }

    protected override void CreateObjects(WorldObject panel)
    {
        topContent?.CreateObjects(Box!, panel);
        quantityContent?.CreateObjects(Box!, panel);
        bottomContent?.CreateObjects(Box!, panel);
        vertical?.CreateObjects(panel);
        horizontal?.CreateObjects(panel);
    }

    #endregion

    /// <summary>Two buttons that raise and lower the quantity by the same step.</summary>
    /// <param name="increase">Which of the two buttons raises the quantity: 0 for the first, 1 for the second.</param>
    private sealed class ButtonPair(QuantityContent owner, string name, QuantityButtons settings, int increase)
    {
        private ChoiceContent[] buttons = [];

        /// <summary>How long each button still looks pressed, in seconds.</summary>
        private readonly float[] pressed = new float[2];

        private GUIBox Box => owner.Box!;

        /// <summary>The common size of both buttons, large enough for the content of either. Zero while the buttons are hidden.</summary>
        public Vector2 Size { get; private set; }

        public Vector2 Lay(Rect area)
        {
            Size = Vector2.Zero;
            if (settings.hideButtons)
                return Size;
            // Creates the buttons once and reuses them in later layouts, so that KeepObjects finds
            // the same instances whose objects it has to keep.
            if (buttons.Length == 0)
            {
                buttons = new ChoiceContent[2];
                (buttons[increase], buttons[1 - increase]) = (settings.increase.GetChoiceContent(), settings.decrease.GetChoiceContent());
            }
            var (looks, size) = (Box.settings.buttonSettings, Vector2.Zero);
            foreach (var button in buttons)
            {
                button.iconSize ??= Box.IconSize;
                button.isButton = settings.isButton;
                button.InitContent(Box, area, looks, true);
                button.SetToContentSize(looks.padding);
                button.CheckBiggestContent(ref size);
            }
            // Needs a second loop, because the common size is known only after both buttons have
            // been measured.
            foreach (var button in buttons)
                button.Enlarge(size);
            return Size = size;
        }

        /// <summary>
        /// Translates between direction and position. With increase 1, raising is index 1 and
        /// lowering index 0; with increase 0 it is the other way round.
        /// </summary>
        private int IndexOf(bool isIncrease) => isIncrease ? increase : 1 - increase;

        public void Place(bool isIncrease, Vector2 place)
        {
            // Hidden buttons were never created, yet LayQuantity calls this without checking for
            // that.
            if (buttons.Length > 0)
                buttons[IndexOf(isIncrease)].SetBounds(new(place, Size));
        }

        public void Tick()
        {
            for (var i = 0; i < buttons.Length; i++)
            {
                // The last step can take the time below zero, so the tests compare with zero as a
                // limit instead of testing for equality.
                if (pressed[i] > 0)
                    pressed[i] -= TarvCore.Instance.GUITimeDelta;
                buttons[i].Active = pressed[i] <= 0;
            }
        }

        public void Press(bool isIncrease)
        {
            // Does not touch the button objects, as there may be none; the array of times has two
            // entries regardless. The selection can't be null here, since the constructor creates
            // pairs only for a QuantitySelection.
            pressed[IndexOf(isIncrease)] = Tarv.GameControls.cursorTimeout;
            Box.Audio.PlayCursorMove();
            owner.quantitySelection!.ChangeQuantity(isIncrease ? settings.change : -settings.change, settings.loop);
        }

        public void Show(int firstIndex, bool isLast)
        {
            for (var i = 0; i < buttons.Length; i++)
            {
                var (button, skin) = (buttons[i], Gui.Skin);
                button.SetInactiveAlpha(Box, isTab: false);
                owner.SetSkin(button, pressed[i] > 0, isTab: false);
                // Box.Button comes before TakesClicks in the condition, so the button is still
                // drawn when clicks aren't taken. A choice with isButton off never reaches that
                // call and can't be clicked here.
                if (button.isButton && Box.Button(button.buttonBounds, Box.settings.buttonSettings.showButton, firstIndex + i, isLast && i == 1)
                    && owner.TakesClicks)
                    Press(i == increase);
                owner.ShowInside(button, skin);
            }
        }

        public void KeepObjects(GUIBoxComponent component)
        {
            foreach (var button in buttons)
                button.KeepObject(component);
        }

        public void CreateObjects(WorldObject panel)
        {
            var looks = Box.Skins.button;
            // Tick makes a button inactive for as long as it looks pressed. It has to hear clicks
            // in that state too, or quick repeated clicks would be lost.
            for (var i = 0; i < buttons.Length; i++)
                buttons[i].CreateObject(name, Box, i, Box.settings.buttonSettings.showButton ? looks.prefab : null, looks, panel, Clicked, hearsInactive: true);
        }

        private void Clicked(int index)
        {
            // Clicks on objects arrive outside Tick, so its check of disableChoice doesn't cover
            // them and is repeated here.
            if (!Box.disableChoice)
                Press(index == increase);
        }
    }
}

/// <summary>The project's dialogues that ask for a quantity.</summary>
public class QuantitySelectionsSettings(TarvProjectAsset project) : ListSettings<QuantitySelection>(project, [new("Default")])
{
    public override string FILENAME => "quantitySelections";
    public override TarvDataType DataType => TarvDataType.QuantitySelection;
}
