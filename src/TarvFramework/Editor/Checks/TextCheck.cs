using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>Finds texts that are missing in some of the project's languages.</summary>
internal sealed class TextCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        foreach (var (name, texts) in part.Texts())
            // A text that is empty in all languages isn't used.
            if (texts.All(static text => text.Trim() == ""))
                continue;
            else if (texts.Length != Tarv.Languages.data.Length)
                yield return Fault(part, name, $"it has texts for {texts.Length} languages, but the project has {Tarv.Languages.data.Length}");
            else
                for (var i = 0; i < texts.Length; i++)
                    if (texts[i].Trim() == "")
                        yield return Fault(part, name, $"it has no text for {Tarv.Languages.GetName(i)}");
    }
}
