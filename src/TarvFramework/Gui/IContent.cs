using Halden;

namespace TarvFramework;

/// <summary>Anything that displays show with a name, a description and an icon.</summary>
public interface IContentSimple
{
    /// <summary>The index of its definition; −1 for none.</summary>
    int ID { get; }

    string GetName();

    string GetDescription();

    /// <summary>The code that shows the icon inside texts.</summary>
    string GetIconTextCode();

    Texture? GetIcon();

    GuiContent GetContent();
}

/// <summary>A content that has a type, and tells more of itself beside its name, as its costs or quantity.</summary>
public interface IContent : IContentSimple
{
    int TypeID { get; }

    /// <summary>The content's type, as the item type of an item.</summary>
    IContentSimple? GetTypeContent();

    string GetInfo(Combatant? combatant);
}
