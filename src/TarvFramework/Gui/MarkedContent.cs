using Halden;

namespace TarvFramework;

/// <summary>Something that the player or a combatant has, for example a research tree. Menus can mark it while it is new.</summary>
public abstract class MarkedContent : IContent, IMarkNewContent
{
    /// <summary>The content that provides the name, description, icon and type.</summary>
    protected abstract IContent Shown { get; }

    public virtual bool IsNewContent { get; set; }

    public virtual void UnmarkID(int id) { }

    public virtual int ID => Shown.ID;

    public int TypeID => Shown.TypeID;

    public virtual IContentSimple? GetTypeContent() => Shown.GetTypeContent();

    public virtual string GetName() => Shown.GetName();

    public string GetDescription() => Shown.GetDescription();

    public virtual string GetIconTextCode() => Shown.GetIconTextCode();

    public virtual Texture? GetIcon() => Shown.GetIcon();

    public virtual GuiContent GetContent() => Shown.GetContent();

    public virtual string GetInfo(Combatant? combatant) => Shown.GetInfo(combatant);
}
