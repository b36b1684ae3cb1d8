using System.Collections.Generic;
using System.Numerics;
using Halden;

/// <summary>Lists a character's animation clips on the screen, and plays the one that is clicked.</summary>
public class MotionKakunin : Script
{
    public ClipPlayer? CharAni;

    [NotStored] public List<ClipState> aniList = [];
    [NotStored] public Vector2 scrollPosition;

    private const float RowHeight = 32;

    protected override void WhenStarted()
    {
        if (!CharAni.IsAlive())
            return;
        CharAni.Stop();
        aniList = [.. CharAni.States];
    }

    protected override void EveryGuiPass()
    {
        var area = new Rect(0, 0, Display.Width / 3, Display.Height);
        scrollPosition = Gui.BeginScrollView(area, scrollPosition, new(0, 0, area.Width - 20, aniList.Count * RowHeight));
        for (var i = 0; i < aniList.Count; i++)
            if (Gui.Button(new(0, i * RowHeight, area.Width - 20, RowHeight), aniList[i].Name) && CharAni.IsAlive())
            {
                CharAni.Stop();
                CharAni.Play(aniList[i].Name);
            }
        Gui.EndScrollView();
    }
}

/// <summary>Marks the object that counts the enemies. The script itself does nothing.</summary>
public class EnemyCounter : Script;
