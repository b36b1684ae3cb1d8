using System;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using Content;
using Halden;
using TarvFramework;

namespace Game.Tests.Restless;

/// <summary>
/// Plays at random, in windows of any size and at any frame rate. A single seed decides everything, so that a fault can be repeated.
/// </summary>
internal sealed partial class RestlessPlayer : IDisposable
{
    /// <summary>How long the player plays before leaving all menus, conversations and fights, in seconds.</summary>
    private const float Stretch = 300;

    /// <summary>How long the player may try to get past the same obstacle before counting as stuck, in seconds.</summary>
    private const float Patience = 600;

    private static readonly Key[] keys =
    [
        // Keys that are listed more often are pressed more often.
        Key.Return, Key.Return, Key.Return, Key.Return, Key.Return, Key.Up, Key.Down, Key.Left, Key.Right, Key.M, Key.M, Key.P, Key.X, Key.R,
        Key.Q, Key.E, Key.W, Key.A, Key.S, Key.D, Key.Space, Key.Tab, Key.F11, Key.LeftShift,
    ];

    private static readonly string[] buttons = ["Submit", "Submit", "Submit", "Pause", "Jump", "Fire1"];
    private static readonly float[] frames = [1 / 144f, 1 / 60f, 1 / 30f, 1 / 20f, 1 / 20f, 1 / 20f, 1 / 10f, 1 / 2f];

    private readonly Random chance;
    private readonly Played game;
    private readonly Watch watch = new();
    private readonly Hands hands;

    /// <summary>What the player can do. An action with twice the weight is done twice as often.</summary>
    private readonly (int Weight, Action Act)[] acts;

    public RestlessPlayer(int seed, string scene)
    {
        (chance, hands) = (new Random(seed), new Hands(watch));
        game = new Played(scene, seed: seed);
        acts =
        [
            (60, PressKey), (50, Choose), (20, ClickControl), (8, ClickAnywhere), (6, ClickInBox), (8, Fence), (20, RunAway), (12, GoSomewhere), (8, PushPad), (4, Leave),
            (10, () => hands.Pass(Upto(5))),
            (3, () => World.Current.Scroll(chance.Next(-3, 4))), (3, () => World.Current.Type("Musashi")),
            (2, () => hands.Frame = frames[chance.Next(frames.Length)]),
            (1, () => World.Current.Resize(chance.Next(200, 2600), chance.Next(200, 1600))),
            (1, World.Current.LoseFocus), (2, SaveAndLoad),
        ];
    }

    public void Dispose() => game.Dispose();

    /// <summary>Plays for some seconds of game time. Checks now and then whether the player can still continue.</summary>
    public void Play(float seconds)
    {
        var (end, rest) = (hands.Seconds + seconds, hands.Seconds + Stretch);
        while (hands.Seconds < end)
        {
            Act();
            if (hands.Seconds < rest)
                continue;
            ComeToRest();
            rest = hands.Seconds + Stretch;
        }
        ComeToRest();
    }

    public void GoToTitle()
    {
        Scenes.Load("0 Main Menu");
        hands.Pass(3);
    }

    private void Act()
    {
        var drawn = chance.Next(acts.Sum(static act => act.Weight));
        acts.First(act => (drawn -= act.Weight) < 0).Act();
        if (World.Current.HasQuit)
            game.Restart("0 Main Menu");
    }

    /// <summary>Leaves all menus, conversations and fights. That must be possible whatever the player has done before.</summary>
    private void ComeToRest()
    {
        watch.Note("comes to rest");
        var (hindrance, end) = ("", 0.0);
        while (Watch.Hindrance is not "" and var now)
        {
            if (now != hindrance)
                (hindrance, end) = (now, hands.Seconds + Patience);
            if (hands.Seconds > end)
                watch.Fault($"The player is stuck: {hindrance}.");
            // Sometimes only Escape helps, even in a fight: the player may have begun to choose a cell to walk
            // to, although all cells around him are taken.
            var isFighting = Tarv.Initialized && Tarv.Control.InBattle;
            Action way = chance.Next(isFighting ? 3 : 2) switch
            {
                0 => Choose,
                1 when isFighting => Act,
                _ => () => hands.Press(Key.Escape),
            };
            for (var times = 0; times < 6 && Watch.Hindrance != ""; times++)
            {
                way();
                hands.Pass(0.5f);
            }
        }
    }

    private float Upto(float most) => chance.NextSingle() * most;

    private Vector2 Anywhere() => new(chance.Next(World.Current.Width), chance.Next(World.Current.Height));

    #region Random actions

    private void PressKey()
    {
        hands.Press(keys[chance.Next(keys.Length)], chance.Next(4) == 0 ? Upto(2) : 0.05f);
        hands.Pass(Upto(0.6f));
    }

    /// <summary>
    /// Moves down the open list by up to five entries, and chooses the one reached. If no list is open, only presses Return.
    /// </summary>
    private void Choose()
    {
        for (var steps = Tarv.Initialized && Tarv.GUI.Focus != null ? chance.Next(6) : 0; steps > 0; steps--)
            hands.Press(Key.Down);
        hands.Press(Key.Return);
        hands.Pass(0.4f);
    }

    private void ClickControl()
    {
        var leaves = WantsToLeave();
        var controls = World.Current.FindAll<CanvasControl>().FindAll(control =>
            control.IsInteractable && (leaves || control.WorldObject.Name is not ("btnBack" or "btnLevel" or "btnQuit")));
        if (controls.Count == 0)
            return;
        var layout = controls[chance.Next(controls.Count)].WorldObject.Get<RectLayout>()!;
        var middle = layout.Transform.PointToWorld(new(layout.Rect.Center, 0));
        hands.Click(new(middle.X, middle.Y), layout.WorldObject.Name);
        hands.Pass(Upto(0.8f));
    }

    private void ClickAnywhere() => hands.Click(Anywhere(), "the screen");

    private void ClickInBox()
    {
        if (!Tarv.Initialized || Tarv.GUI.Focus is not { IsOpened: true, windowRect: var area })
            return;
        var at = VectorHelper.GUIToScreen(new(area.Position + area.Size * new Vector2(Upto(1), Upto(1)), 0));
        hands.Click(new(at.X, at.Y), "the box");
    }

    private void Fence()
    {
        for (var strokes = chance.Next(1, 12); strokes > 0; strokes--)
        {
            hands.Draw(chance.Next(2), Anywhere(), Anywhere());
            hands.Pass(Upto(0.5f));
        }
    }

    /// <summary>Walks backwards out of a fight by strokes if the player has little life left.</summary>
    private void RunAway()
    {
        if (Watch.StrokesCount && Tarv.Game.ActiveGroup.Leader!.Status[(int)StatusValueID.Health].GetValue() <= 40)
            hands.Push(-Vector2.UnitY, Upto(5));
    }

    /// <summary>Walks towards a person, an object or an arena, and uses what is there.</summary>
    private void GoSomewhere()
    {
        var goals = World.Current.FindAll<BaseInteraction>().ConvertAll(static goal => goal.WorldObject);
        goals.AddRange(World.Current.FindAll<BattleComponent>().ConvertAll(static arena => arena.WorldObject));
        if (!Watch.IsOnTheRoad || goals.Count == 0)
            return;
        var goal = goals[chance.Next(goals.Count)];
        watch.Note($"goes to {goal.Name}");
        for (var end = hands.Seconds + chance.Next(3, 15); hands.Seconds < end && Way(goal) is var way && way.Length() > 1.2f;)
            hands.Push(Vector2.Normalize(way), 0.2f);
        hands.Press(Key.Return);
        hands.Pass(1);
    }

    /// <summary>
    /// Returns the direction in which the stick has to point so that the player walks towards a goal. It depends on where the camera looks.
    /// </summary>
    private static Vector2 Way(WorldObject goal)
    {
        if (!goal.IsAlive() || Tarv.Game.GetPlayer().Alive() is not { } player || Camera.Main is not { } camera)
            return default;
        var way = goal.Transform.Position - player.Transform.Position;
        return new(Vector3.Dot(way, camera.Transform.Right), Vector3.Dot(way, Vector3.Cross(camera.Transform.Right, Vector3.UnitY)));
    }

    private void PushPad()
    {
        watch.Note("uses the pad");
        hands.Push(new(Upto(2) - 1, Upto(2) - 1), Upto(1), buttons[chance.Next(buttons.Length)]);
    }

    /// <summary>Presses Escape to leave a menu or a conversation, or sometimes the current place.</summary>
    private void Leave()
    {
        if (Watch.Hindrance != "" || WantsToLeave())
            hands.Press(Key.Escape);
    }

    /// <summary>Returns at random whether to leave a place. This is rare on the road, which offers the most to do.</summary>
    private bool WantsToLeave() => chance.Next(Watch.IsOnTheRoad ? 100 : 5) == 0;

    #endregion

    #region Saved games

    private bool isSaving;

    /// <summary>
    /// Saves the journey, plays on for a while, and loads it again. The loaded journey must be the same as the saved one.
    /// </summary>
    private void SaveAndLoad()
    {
        if (isSaving)
            return;
        isSaving = true;
        ComeToRest();
        if (Watch.IsOnTheRoad)
            // Uses a slot of its own, which is neither the one for automatic saves nor one of those that the stone figure offers.
            SaveAndLoad(Tarv.SaveGameMenu.saveSlots);
        isSaving = false;
    }

    private void SaveAndLoad(int slot)
    {
        watch.Note("saves");
        var saved = Journey;
        if (!Tarv.SaveGame.Save(slot))
            watch.Fault("The game can't be saved.");
        for (var end = hands.Seconds + chance.Next(60); hands.Seconds < end;)
            Act();
        if (!Watch.IsOnTheRoad || Tarv.Control.ChangingScene)
            return;
        watch.Note("loads");
        if (!Tarv.SaveGame.Load(slot))
            watch.Fault("The saved game can't be loaded.");
        while (Tarv.SaveGame.IsLoading)
            hands.Pass(0.05f);
        var loaded = Journey;
        var same = saved.Zip(loaded).TakeWhile(static pair => pair.First == pair.Second).Count();
        // If a fight has begun right after loading, it may already have changed the journey. That isn't a fault.
        if (loaded != saved && !Tarv.Control.InBattle)
            watch.Fault($"The journey has changed: {saved[Math.Max(0, same - 300)..Math.Min(saved.Length, same + 300)]}\nbecame\n{loaded[same..Math.Min(loaded.Length, same + 300)]}");
    }

    /// <summary>
    /// The scene and everything that is saved of the journey. Leaves out the clock, positions, values that scenes set again every frame,
    /// and volumes, which loading leaves as the player has set them last.
    /// </summary>
    private static string Journey
    {
        get
        {
            Tarv.Game.Variables.Remove("isNotMainMenu");
            // The logs, the quests and the bestiary are saved only if they exist. Creates them here, so that
            // an empty one counts the same as a missing one.
            _ = (Tarv.Game.Logs, Tarv.Game.Quests, Tarv.Game.Bestiary);
            foreach (var member in Tarv.Game.ActiveGroup.GetGroup())
                Open(member.Inventory);
            var game = Tarv.Game.SaveGame().GetDataFile("game", false).GetXML();
            return Fleeting().Replace(Scenes.Active.Name + game + Tarv.Game.PlayerHandler.SaveGame().GetDataFile("groups", false).GetXML(), "");
        }
    }

    private static void Open(Inventory bag) => _ = (bag.Items, bag.Weapons, bag.Armors, bag.Crafting, bag.AICollection);

    [GeneratedRegex($" (time|\\w*Volume\\w*)=\"[^\"]*\"|<(pos|rot) [^>]*>|{Places.Ahead}|{Places.ToTheLeft}|{Places.ToTheRight}")]
    private static partial Regex Fleeting();

    #endregion
}
