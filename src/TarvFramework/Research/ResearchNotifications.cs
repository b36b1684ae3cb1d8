namespace TarvFramework;

/// <summary>
/// A notice about a research tree. Its text can contain "%n", "%d" and "%i" for the tree's name, description and icon, "%tn", "%td" and
/// "%ti" for those of its type, and "%un", "%ud" and "%ui" for those of the combatant.
/// </summary>
public class ResearchTreeNotification : BaseNotification
{
    public ResearchTreeNotification() { }

    public ResearchTreeNotification(string text) : base(text) { }

    public void Show(Combatant user, ResearchTree tree)
    {
        if (IsOn)
            Show(tree.Setting.GetPortrait, text => text.FillContent(tree).FillContent(tree.GetTypeContent(), "t").FillContent(user, "u"));
    }
}

/// <summary>A notice about a research item. Its text can contain the codes that <see cref="ResearchItem.FillNotice"/> replaces.</summary>
public class ResearchItemNotification : BaseNotification
{
    public ResearchItemNotification() { }

    public ResearchItemNotification(string text) : base(text) { }

    public void Show(Combatant user, ResearchItem item)
    {
        if (IsOn)
            Show(item.Setting.GetPortrait, text => item.FillNotice(text, user));
    }
}
