/*
 * Ends or advances puzzle stages in response to touches and taps. Trigger picks an outcome from
 * the active scene's name and the touching object's name, then either handles it through the
 * MainScript held by GameData or sends a message to "gameContainer", whose scripts do the rest.
 * Level1 works independently of it and reports a win to the same MainScript after a tap.
 */
using System;
using System.Numerics;
using Halden;

/// <summary>
/// Attached to a trigger in a puzzle stage: when the right object touches the trigger, the player wins or the puzzle
/// continues. In "level4", a wrong object makes the player fail.
/// </summary>
public class Trigger : Script
{
    private WorldObject? gameContainer;

    /// <summary>
    /// Looked up once, so the container must exist by now; otherwise Tell drops its messages.
    /// </summary>
    protected override void WhenStarted() => gameContainer = World.Current.Find("gameContainer");

    protected override void WhenInContact(Contact contact)
    {
        if (contact.Phase != ContactPhase.Enter || !contact.IsTrigger)
            return;
        var other = contact.OtherObject;
        switch (Scenes.Active.Name, other.Name)
        {
            case ("level2", "mouse"):
            case ("level14", "bread"):
                Tell("mouseHitBread");
                break;
            // Tested before the bread case below, so in "level4" the tag "game" means failure
            // whatever the object's name.
            case ("level4", _) when other.Tag == "game":
                Destroy(other);
                if (Stage is { } lost)
                    lost.gameFailed();
                break;
            case ("level4" or "level11", "bread"):
                other.Active = false;
                Clear();
                break;
            // Compares heights only on entry: with the trigger at height 2, bread at 2.5 is
            // caught, but bread at 3 is ignored.
            case ("level9", "bread") when MathF.Abs(other.Transform.Position.Y - Transform.Position.Y) < 1:
                Catch(other);
                Clear();
                break;
            case ("level16", "hole"):
                Tell("dropInHole");
                break;
            case ("level16", "holecover"):
                Tell("dropOnCover");
                break;
            case ("level20", "breadcollider"):
                Clear();
                // The touching collider is a child, so its parent is deactivated to hide the whole
                // object.
                if (other.Transform.Parent is { } whole)
                    whole.WorldObject.Active = false;
                break;
            case ("level21", "lopen" or "ropen"):
                Tell("sawed");
                break;
        }
    }

    [Living] private static MainScript? Stage => GameData.getInstance().main.Alive();

    private static void Clear()
    {
        if (Stage is { } won)
            won.gameWin(false);
    }

    private void Tell(string method)
    {
        if (gameContainer.IsAlive())
            gameContainer.Send(method);
    }

    private void Catch(WorldObject bread)
    {
        if (bread.Get<BodyBase>() is { } body)
            body.IsKinematic = true;
        bread.Transform.SetParent(Transform);
        bread.Transform.Position = new Vector3(-0.2f, -0.8f, 0);
    }
}

/// <summary>Attached to a stage: clears the stage when the player taps on the bread.</summary>
public class Level1 : Script
{
    public WorldObject? bread;

    /// <summary>
    /// Paired with WhenDisabled, so that a disabled stage no longer reacts to taps.
    /// </summary>
    protected override void WhenEnabled() => Gestures.Tapped += tapBread;

    protected override void WhenDisabled() => Gestures.Tapped -= tapBread;

    public void tapBread(Tap gesture)
    {
        var data = GameData.getInstance();
        if (data.isLock || !bread.IsAlive() || gesture.Object != bread)
            return;
        Destroy(bread);
        if (data.main.IsAlive())
            data.main.gameWin(false);
    }
}
