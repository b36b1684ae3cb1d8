using System;

namespace TarvFramework;

public class CustomTextCode : BaseData
{
    public string textCode = "";
    [TarvEditorArray(TarvDataType.Language)] public string[] value = [];

    public string Replace(string text) => throw new NotImplementedException();
}
