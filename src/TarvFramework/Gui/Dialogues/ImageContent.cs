using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>Shows one picture in a box.</summary>
public class ImageContent(BaseImage image) : GUIBoxContent
{
    public BaseImage Image => image;

    public void Update(BaseImage image) => throw new NotImplementedException();

    public override void Closed() { }

    public override void Init(GUIBox box) => throw new NotImplementedException();

    public override void ShowBefore() { }

    public override void ShowAfter() { }

    public override void ShowWindow() => throw new NotImplementedException();

    public override void CreateNewUI() => throw new NotImplementedException();

    public override bool CheckDrop(DragInfo drag, Vector2 position) => Box != null && InBox(position);
}
