namespace Halden;

/// <summary>A text file of the content folder. It is read when its text is first used.</summary>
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
            {
                text = file.Text();
                file = null;
            }
            return text;
        }
    }
}
