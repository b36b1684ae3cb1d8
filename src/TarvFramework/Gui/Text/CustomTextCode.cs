using System;
using System.Linq;

namespace TarvFramework;

/// <summary>An additional code for the texts of a single scene object.</summary>
public class CustomTextCode : BaseData
{
    /// <summary>The code that <see cref="value"/> replaces in the object's texts. It should begin with "%".</summary>
    public string textCode = "";

    /// <summary>The text that replaces the code, in each language. Without text, the code is removed.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] value = [];

    public string Replace(string text) =>
        textCode == "" ? text : text.Replace(textCode, value.ElementAtOrDefault(Tarv.Game.Language) ?? "", StringComparison.Ordinal);
}
