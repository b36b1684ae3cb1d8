using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class UIHelper
{
    public void AddScrollBar(Area area, Vector4 padding, HUDSetting template, BattleMenuItem parent) => throw new NotImplementedException();

    public void UpdateScrollBar(WorldObject obj, Area area, Vector4 padding) => throw new NotImplementedException();

    public string CreateText(string text, Rect rectangle, string format, BattleMenuItem parent) => throw new NotImplementedException();

    public void UpdateText(string element, string text, Rect rectangle, string format) => throw new NotImplementedException();

    public void UpdateTextFormat(string element, string format) => throw new NotImplementedException();

    public void UpdateImage(BaseImage image, Texture texture, Material material, Rect rectangle) => throw new NotImplementedException();

    public void UpdateImage(BaseImage image, Texture texture, Material material, Texture coordinates, Rect rectangle) => throw new NotImplementedException();

    public Vector2 CalculateTextSize(string text, string format) => throw new NotImplementedException();

    public void AddNonRaycast(WorldObject obj) => throw new NotImplementedException();

    public void Uncull(WorldObject obj) => throw new NotImplementedException();
}
