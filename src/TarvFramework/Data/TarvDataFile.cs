using System;
using System.IO;
using Halden;

namespace TarvFramework;

/// <summary>A data tree in text form, which can be encrypted, and the engine assets to which the text refers by number.</summary>
[Stored]
public sealed class TarvDataFile
{
    [Stored] private string name = "";
    [Stored, OwnFile] private string xmlData = "";
    [Stored] private AssetLookUp lookUp = new();
    [Stored] private bool encrypted;

    private DataObject? dataObject;

    /// <summary>Called when the engine loads a data file. The engine then fills the fields.</summary>
    private TarvDataFile() { }

    public TarvDataFile(string name, bool encrypted)
    {
        this.name = name;
        this.encrypted = encrypted;
    }

    public AssetLookUp LookUp => lookUp;

    public bool IsEmpty() => string.IsNullOrEmpty(xmlData);

    /// <summary>Returns the text, decrypted if necessary.</summary>
    public string GetXML()
    {
        if (!encrypted)
            return xmlData;
        try
        {
            return TarvCore.SecurityHandler.LoadData(xmlData);
        }
        catch (Exception error) when (error is FormatException or InvalidDataException)
        {
            throw new InvalidDataException($"The data file \"{name}\" can't be decrypted. {error.Message}", error);
        }
    }

    /// <summary>
    /// Sets the file's text, which must not be encrypted yet. Must be called before
    /// <see cref="ToDataObject"/>, which reads the text only once.
    /// </summary>
    public void SetXML(string xml) => xmlData = encrypted ? TarvCore.SecurityHandler.SaveData(xml) : xml;

    /// <summary>Returns the file's data tree. It is parsed only once and shared by all callers, who must not change it.</summary>
    public DataObject ToDataObject() =>
        dataObject ??= IsEmpty() ? new DataObject() : new XMLParser(GetXML(), lookUp).Parse();

    /// <summary>Returns whether both files have the same text and assets. Their names and encryption don't matter.</summary>
    public bool CompareTo(TarvDataFile? file) =>
        file != null && GetXML() == file.GetXML() && lookUp.CompareTo(file.lookUp);
}
