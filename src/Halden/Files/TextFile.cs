namespace Halden;

/// <summary>A text of the content folder, read when it is first asked for.</summary>
public sealed class TextFile : EngineObject
{
    private AssetFile? file;
    private string text = "";

    public TextFile(string text) => this.text = text;

    internal TextFile(AssetFile file)
    {
        this.file = file;
        Name = file.Name;
    }

    public string Text
    {
        get
        {
            if (file != null)
                (text, file) = (file.Text(), null);
            return text;
        }
    }
}
