using System;
using System.Linq;

namespace TarvFramework;

/// <summary>A code of the designer's own for the texts of one scene object.</summary>
public class CustomTextCode : BaseData
{
    /// <summary>The code that texts can contain. It is best begun with "%".</summary>
    public string textCode = "";

    /// <summary>What stands in place of the code, in each language. Without a text the code disappears.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] value = [];

    public string Replace(string text) =>
        textCode == "" ? text : text.Replace(textCode, value.ElementAtOrDefault(Tarv.Game.Language) ?? "", StringComparison.Ordinal);
}
