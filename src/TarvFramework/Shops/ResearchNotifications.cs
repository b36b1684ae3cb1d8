using System;

namespace TarvFramework;

/// <summary>Codes: "%n", "%d", "%i" the tree, "%un", "%ud", "%ui" the combatant.</summary>
public class ResearchTreeNotification : BaseNotification
{
    public ResearchTreeNotification() { }

    public ResearchTreeNotification(string text) : base(text) { }

    public void Show(Combatant user, ResearchTree tree) => throw new NotImplementedException();
}

/// <summary>The same codes for an item.</summary>
public class ResearchItemNotification : BaseNotification
{
    public ResearchItemNotification() { }

    public ResearchItemNotification(string text) : base(text) { }

    public void Show(Combatant user, ResearchItem item) => throw new NotImplementedException();
}
