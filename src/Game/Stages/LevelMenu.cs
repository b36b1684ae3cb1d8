using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Halden;

/// <summary>The stage select: a card for each stage, on pages that the player can push sideways.</summary>
public partial class LevelMenu : FadingScreen
{
    /// <summary>The button that is copied for each stage. In the scene, it lies on the first page.</summary>
    public WorldObject? levelButton;

    /// <summary>The template for the dots, one for each page.</summary>
    public WorldObject? dot;

    /// <summary>The number of buttons on a page.</summary>
    public int perpage = 8;

    [NotStored] public WorldObject? mainContainer;

    /// <summary>The children of <see cref="mainContainer"/>, which are the pages. A swipe pushes them sideways.</summary>
    [NotStored] public List<WorldObject> groups = [];

    /// <summary>
    /// The pages in their order, each with the buttons of up to <see cref="perpage"/> stages. <see cref="groups"/> contains the same pages.
    /// </summary>
    [NotStored] public List<WorldObject> gContainer = [];
    [NotStored] public List<WorldObject> pageDots = [];

    private static GameData Data => GameData.getInstance();

    private static GameManager Manager => GameManager.getInstance();

    protected override void WhenStarted()
    {
        Manager.init();
        Data.resetData();
        TextTable.Instance.Select(Data.GetSystemLaguage());
        LayOut();
        mainContainer = World.Current.Find("mainContainer");
        foreach (var child in mainContainer.Alive()?.Transform.Children ?? [])
            groups.Add(child.WorldObject);
    }

    /// <summary>Starts the last stage that is open.</summary>
    public void continueLevel()
    {
        Data.cLevel = Math.Clamp(Data.levelPassed, 1, GameData.totalLevel);
        fadeIn($"level{Data.cLevel}");
        Manager.playSfx("click");
    }

    public void backMain()
    {
        Manager.playSfx("click");
        fadeIn("0 Main Menu");
    }

    public void loadGameScene() => Scenes.Load("Game");

    public void loadMainScene() => Scenes.Load("MainMenu");

    public void debugtext(string str) { }

    private void clickLevel(WorldObject tbtn)
    {
        if (isMoving)
            return;
        // One less than the number of the chosen stage. That does no harm, since the stage sets the right number when it starts.
        Data.cLevel = int.Parse(tbtn.Name.AsSpan("level".Length), CultureInfo.InvariantCulture) - 1;
        fadeIn(tbtn.Name);
        Manager.playSfx("click");
    }

    protected override void LateInFrame()
    {
        SpreadPages();
        FollowChoice();
    }

    private void LayOut()
    {
        pages = (GameData.totalLevel + perpage - 1) / perpage - 1;
        MakeDots();
        fadeOut();
        if (!levelButton.IsAlive() || levelButton.Transform.Parent is not { } first)
            return;
        MakePages(first);
        for (var i = 0; i < GameData.totalLevel; i++)
            MakeButton(levelButton, i + 1, gContainer[i / perpage]);
        World.Current.Find("txtScores").SetText(TextTable.Get("levelScore") + Data.bestScore);
    }

    private void MakeDots()
    {
        if (!dot.IsAlive())
            return;
        for (var i = 0; i <= pages; i++)
        {
            var made = World.Current.Copy(dot, dot.Transform.Parent?.WorldObject);
            made.Active = true;
            made.Name = $"dot_{i}";
            pageDots.Add(made);
        }
        // Hides the dot if there is only one page, since keys could select it. "pages" is the index of the last page.
        if (dot.Transform.Parent is { } all)
            all.WorldObject.Active = pages > 0;
        ColorDots();
    }

    private void MakePages(Transform first)
    {
        gContainer.Add(first.WorldObject);
        for (var k = 1; k * perpage < GameData.totalLevel; k++)
            gContainer.Add(World.Current.Copy(first.WorldObject, first.Parent?.WorldObject));
        SpreadPages();
    }

    private void MakeButton(WorldObject pattern, int stage, WorldObject page)
    {
        var button = World.Current.Copy(pattern, Vector3.Zero, Quaternion.Identity, page);
        button.Transform.LocalScale = Vector3.One;
        button.Active = true;
        if (button.InChildren<CanvasText>() is not { } number)
            return;
        number.Text = stage.ToString(CultureInfo.InvariantCulture);
        var beside = number.Transform.Parent!.WorldObject;
        // Stops at the button's last star, even if the stored number of stars is higher.
        for (var i = 1; stage < Data.lvStar.Count && i <= Data.lvStar[stage] && beside.Child($"star{i}") is { } star; i++)
            Show(star, true);
        if (stage != 1 && stage > Data.levelPassed)
        {
            number.Enabled = false;
            return;
        }
        button.Name = $"level{stage}";
        Show(beside.Child("lock"), false);
        if (button.InChildren<CanvasButton>() is { } control)
            control.Clicked += () => clickLevel(button);
    }

    private static void Show(WorldObject? picture, bool on)
    {
        if (picture.Alive()?.Get<CanvasImage>() is { } image)
            image.Enabled = on;
    }
}
