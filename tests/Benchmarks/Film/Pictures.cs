/*
 * Take draws the world in the window, reads the picture back and resizes it. If the path has no
 * extension, the picture goes straight into that folder as a numbered file. Otherwise it stays in
 * memory until Dispose draws all of them onto one sheet, so no sheet exists before then.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using Halden;
using Halden.Desktop;
using Raylib_cs;
using Color = Raylib_cs.Color;

/// <summary>The images of a film: single files in a folder, or one sheet with the time below each image.</summary>
internal sealed class Pictures(string path, int width) : IDisposable
{
    private const int MostColumns = 5, Gap = 4, Line = 20;

    private readonly Painter painter = new();
    private readonly List<(Image Image, float Time)> taken = [];
    private readonly bool isFolder = Path.GetExtension(path) == "";
    private int count;

    public void Take(World world, float time)
    {
        Raylib.BeginDrawing();
        painter.Draw(world, Quality.Of(world.QualityLevel));
        // EndDrawing swaps the buffers, so the picture is read before it.
        var image = GameWindow.ReadImage();
        Raylib.EndDrawing();
        // Keeps the proportions, with the height rounded down: 1280 x 720 at a width of 300
        // becomes 300 x 168.
        Raylib.ImageResize(ref image, width, width * image.Height / image.Width);
        count++;
        if (!isFolder)
        {
            // The list now owns the image. SaveSheet unloads it after drawing it.
            taken.Add((image, time));
            return;
        }
        Directory.CreateDirectory(path);
        Save(image, Path.Combine(path, $"{count:0000}.png"));
        Raylib.UnloadImage(image);
    }

    public void Dispose()
    {
        if (taken.Count > 0)
            SaveSheet();
        painter.Dispose();
        Console.WriteLine($"{count} pictures in {path}");
    }

    private void SaveSheet()
    {
        var columns = Math.Min(MostColumns, taken.Count);
        // The first image sets the height of all rows.
        var (across, down) = (width + Gap, taken[0].Image.Height + Line);
        // Rounds the number of rows up: 7 images in 5 columns need (7 + 4) / 5 = 2 rows.
        var sheet = Raylib.GenImageColor(columns * across, (taken.Count + columns - 1) / columns * down, Color.Black);
        for (var i = 0; i < taken.Count; i++)
        {
            var (image, time) = taken[i];
            var (x, y) = (i % columns * across, i / columns * down);
            Raylib.ImageDraw(ref sheet, image, new(0, 0, image.Width, image.Height), new(x, y, image.Width, image.Height), Color.White);
            Raylib.ImageDrawText(ref sheet, time.ToString("0.00", CultureInfo.InvariantCulture), x + Gap, y + image.Height, Line, Color.White);
            Raylib.UnloadImage(image);
        }
        Save(sheet, path);
        Raylib.UnloadImage(sheet);
    }

    private static void Save(Image image, string file)
    {
        if (!Raylib.ExportImage(image, file))
            throw new IOException($"The picture can't be saved as {file}.");
    }
}
