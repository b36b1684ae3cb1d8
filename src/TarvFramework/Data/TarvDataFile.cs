using System;
using System.IO;
using Halden;

namespace TarvFramework;

/// <summary>One data tree as text, enciphered when flagged, with the engine assets that the text names by number.</summary>
[Stored]
public sealed class TarvDataFile
{
    [Stored] private string name = "";
    [Stored, OwnFile] private string xmlData = "";
    [Stored] private AssetLookUp lookUp = new();
    [Stored] private bool encrypted;

    private DataObject? dataObject;

    /// <summary>For the engine, which fills the fields.</summary>
    private TarvDataFile() { }

    public TarvDataFile(string name, bool encrypted)
    {
        this.name = name;
        this.encrypted = encrypted;
    }

    public AssetLookUp LookUp => lookUp;

    public bool IsEmpty() => string.IsNullOrEmpty(xmlData);

    /// <summary>The text form, deciphered.</summary>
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
            throw new InvalidDataException($"The data \"{name}\" can't be deciphered. {error.Message}", error);
        }
    }

    /// <summary>For new files, before any tree was taken from them.</summary>
    public void SetXML(string xml) => xmlData = encrypted ? TarvCore.SecurityHandler.SaveData(xml) : xml;

    /// <summary>The tree, parsed once and shared by everybody who asks: read it, never write into it.</summary>
    public DataObject ToDataObject() =>
        dataObject ??= IsEmpty() ? new DataObject() : new XMLParser(GetXML(), lookUp).Parse();

    /// <summary>Equal texts and equal assets; names and the cipher flag don't count.</summary>
    public bool CompareTo(TarvDataFile? file) =>
        file != null && GetXML() == file.GetXML() && lookUp.CompareTo(file.lookUp);
}
