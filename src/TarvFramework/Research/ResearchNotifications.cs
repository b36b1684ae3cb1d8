namespace TarvFramework;

/// <summary>Codes: "%n", "%d", "%i" the tree, "%tn", "%td", "%ti" its type, "%un", "%ud", "%ui" the combatant.</summary>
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

/// <summary>The codes that <see cref="ResearchItem.FillNotice"/> knows.</summary>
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
