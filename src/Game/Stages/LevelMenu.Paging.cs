using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Halden;

public partial class LevelMenu
{
    /// <summary>The index of the visible page, counted from 0.</summary>
    [NotStored] public int page;

    /// <summary>The index of the last page: 0 if there is only one page.</summary>
    [NotStored] public int pages;

    /// <summary>Whether the pages can be turned. They can't while one is sliding into place.</summary>
    [NotStored] public bool canmove = true;

    /// <summary>Whether a finger is moving the pages. No stage can be chosen meanwhile.</summary>
    [NotStored] public bool isMoving;

    /// <summary>The object that was selected when <see cref="FollowChoice"/> last checked.</summary>
    private WorldObject? choice;

    /// <summary>Moves the pages sideways by a distance in canvas units.</summary>
    public void move(float dis)
    {
        if (!canmove)
            return;
        foreach (var group in groups)
            group.Transform.LocalPosition += new Vector3(dis, 0, 0);
        isMoving = true;
    }

    /// <summary>Decides at the end of a swipe which page to show.</summary>
    /// <param name="force">The speed of the swipe, in screen widths per second.</param>
    public void swipePage(float force)
    {
        if (page < groups.Count)
        {
            var x = groups[page].Transform.Position.X;
            var isFast = MathF.Abs(force) >= 1;
            if (x < Display.Width / (isFast ? 2 : 4))
                Turn(1);
            else if (x > Display.Width / (isFast ? 2 : 1))
                Turn(-1);
            else
                returnPage();
        }
        StopRoutine(nameof(swiped));
        StartRoutine(nameof(swiped));
    }

    public void GoRight()
    {
        if (canmove && page < pages)
            GoTo(page + 1, "push");
    }

    public void GoLeft()
    {
        if (canmove && page >= 1)
            GoTo(page - 1, "push");
    }

    /// <param name="tdot">The button that the player has clicked. Its parent is the dot that stands for a page.</param>
    public void clickDot(WorldObject tdot) =>
        GoTo(int.Parse(tdot.Transform.Parent!.Name.AsSpan("dot_".Length), CultureInfo.InvariantCulture));

    private void returnPage() => GoTo(page);

    private void Turn(int by)
    {
        if (page + by < 0 || page + by > pages)
            returnPage();
        else if (by > 0)
            GoRight();
        else
            GoLeft();
    }

    private void GoTo(int next, string? sound = null)
    {
        page = next;
        canmove = false;
        if (gContainer.Count > page && gContainer[page].Transform.Parent is { } all)
            Tweens.MoveLocal(all, all.LocalPosition with { X = -gContainer[page].Transform.LocalPosition.X }, 0.3f,
                Ease.OutExponential, realTime: true).Then(dotclicked);
        if (sound != null)
            Manager.playSfx(sound);
    }

    /// <summary>
    /// Places the pages side by side, each as wide as the window. Called every frame, since the window's size can change.
    /// </summary>
    private void SpreadPages()
    {
        var width = WorldObject.Child("bg")?.Get<RectLayout>()?.Size.X ?? 0;
        var isNew = false;
        for (var k = 1; k < gContainer.Count; k++)
        {
            var place = gContainer[0].Transform.LocalPosition + new Vector3(width * k, 0, 0);
            if (Vector3.Distance(gContainer[k].Transform.LocalPosition, place) < 0.5f)
                continue;
            gContainer[k].Transform.LocalPosition = place;
            isNew = true;
        }
        if (isNew && canmove && gContainer[page].Transform is { Parent: { } all } shown)
            all.LocalPosition = all.LocalPosition with { X = -shown.LocalPosition.X };
    }

    /// <summary>Turns to the page of the selected card. With the keys, the player can select a card on another page.</summary>
    private void FollowChoice()
    {
        if (!canmove || isMoving || EventSystem.Current.Selected == choice)
            return;
        choice = EventSystem.Current.Selected;
        var at = gContainer.FindIndex(page => choice.Alive()?.Transform.Parent == page.Transform);
        if (at >= 0 && at != page)
            GoTo(at);
    }

    private void dotclicked()
    {
        canmove = true;
        ColorDots();
    }

    private void ColorDots()
    {
        for (var i = 0; i < pageDots.Count; i++)
            if (pageDots[i].InChildren<CanvasImage>() is { } image)
                image.Color = Color.White.WithAlpha(i == page ? 1 : 0.5f);
    }

    private IEnumerator<Wait> swiped()
    {
        yield return Wait.FrameEnd;
        isMoving = false;
    }
}
