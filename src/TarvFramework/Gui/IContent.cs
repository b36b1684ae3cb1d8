using Halden;

namespace TarvFramework;

/// <summary>Anything that has a name, a description and an icon, for example an item.</summary>
public interface IContentSimple
{
    /// <summary>The index of the content's definition; −1 for none.</summary>
    int ID { get; }

    string GetName();

    string GetDescription();

    /// <summary>Returns the text code that shows the icon inside a text.</summary>
    string GetIconTextCode();

    Texture? GetIcon();

    GuiContent GetContent();
}

/// <summary>Content that also has a type, for example an item.</summary>
public interface IContent : IContentSimple
{
    int TypeID { get; }

    /// <summary>Returns the content's type, for example the item type of an item.</summary>
    IContentSimple? GetTypeContent();

    /// <summary>Returns an additional text for menus, such as a quantity or a cost; "" for none.</summary>
    string GetInfo(Combatant? combatant);
}
