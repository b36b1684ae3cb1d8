using System;
using System.Linq;

namespace TarvFramework;

/// <summary>A code of the designer's own for the texts of one scene object.</summary>
public class CustomTextCode : BaseData
{
    /// <summary>Best begun with "%".</summary>
    public string textCode = "";

    /// <summary>A language without one shows nothing for the code.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] value = [];

    public string Replace(string text) =>
        textCode == "" ? text : text.Replace(textCode, value.ElementAtOrDefault(Tarv.Game.Language) ?? "", StringComparison.Ordinal);
}
