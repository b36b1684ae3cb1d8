/*
 * Fills a box with one picture, either drawn by ShowWindow or turned into an object by
 * CreateObjects. Both use the bounds that Init computes. Update only swaps the picture and marks
 * the content as new; the next Init then lays it out again.
 */
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Shows a single picture in a box.</summary>
public class ImageContent(BaseImage image) : GUIBoxContent
{
    private Rect imageBounds;

    public BaseImage Image { get; private set; } = image;

    public void Update(BaseImage image) => (Image, NewContent) = (image, true);

    public override void Closed() { }

    public override void Init(GUIBox box)
    {
        if (!NewContent)
            return;
        Box = box;
        var width = BeginLayout(box);
        // Without a usable picture, the content takes the box's height less its vertical padding:
        // 200 with paddings of 10 and 15 gives 175.
        var height = Image.useImage && Image.image.IsAlive() ? Image.image.Height : box.bounds.Height - box.boxPadding.Y - box.boxPadding.W;
        SetContentHeight(width, height);
        imageBounds = new(0, 0, contentBounds.Width, contentBounds.Height);
        NewContent = false;
    }

    public override void ShowWindow()
    {
        Gui.Color = Box!.doFlash ? Box.flashColor : Box.color;
        BeginContent();
        Image.Show(imageBounds);
        EndContent();
    }

    protected override void CreateObjects(WorldObject panel) => Image.Create(imageBounds)?.CreateObject(Box!, panel);

    public override bool CheckDrop(DragInfo drag, Vector2 position) => Box != null && InBox(position);
}
