using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The engine assets that a data file uses. The file's text contains only their indexes in these lists; −1 stands for null.</summary>
[Stored]
public sealed class AssetLookUp
{
    public List<Texture?>? textures;
    public List<SoundClip?>? audioClips;
    public List<WorldObject?>? templateObjects;
    public List<GuiSkin?>? guiSkins;
    public List<Material?>? materials;
    public List<Font?>? fonts;
    public List<TarvEventAsset?>? eventAssets;
    public List<EngineObject?>? generalAssets;

    public int AddTexture(Texture? asset) => Add(ref textures, asset);
    public int AddAudioClip(SoundClip? asset) => Add(ref audioClips, asset);
    public int AddTemplateObject(WorldObject? asset) => Add(ref templateObjects, asset);
    public int AddGUISkin(GuiSkin? asset) => Add(ref guiSkins, asset);
    public int AddMaterial(Material? asset) => Add(ref materials, asset);
    public int AddFont(Font? asset) => Add(ref fonts, asset);
    public int AddEventAsset(TarvEventAsset? asset) => Add(ref eventAssets, asset);
    public int AddGeneralAsset(EngineObject? asset) => Add(ref generalAssets, asset);

    public Texture? GetTexture(int index) => Get(textures, index);
    public SoundClip? GetAudioClip(int index) => Get(audioClips, index);
    public WorldObject? GetTemplateObject(int index) => Get(templateObjects, index);
    public GuiSkin? GetGUISkin(int index) => Get(guiSkins, index);
    public Material? GetMaterial(int index) => Get(materials, index);
    public Font? GetFont(int index) => Get(fonts, index);
    public TarvEventAsset? GetEventAsset(int index) => Get(eventAssets, index);
    public EngineObject? GetGeneralAsset(int index) => Get(generalAssets, index);

    /// <summary>
    /// Adds an asset and returns its index; −1 if the asset is null or destroyed. An asset that is added twice gets two indexes.
    /// </summary>
    private static int Add<T>(ref List<T?>? list, T? asset) where T : EngineObject
    {
        if (!asset.IsAlive())
            return -1;
        (list ??= []).Add(asset);
        return list.Count - 1;
    }

    private static T? Get<T>(List<T?>? list, int index) where T : EngineObject =>
        list != null && index >= 0 && index < list.Count ? list[index] : null;

    /// <summary>Returns whether this object and the other one have the same assets at the same indexes.</summary>
    public bool CompareTo(AssetLookUp lookUp) =>
        CompareList(textures, lookUp.textures) && CompareList(audioClips, lookUp.audioClips)
        && CompareList(templateObjects, lookUp.templateObjects) && CompareList(guiSkins, lookUp.guiSkins)
        && CompareList(materials, lookUp.materials) && CompareList(fonts, lookUp.fonts)
        && CompareList(eventAssets, lookUp.eventAssets) && CompareList(generalAssets, lookUp.generalAssets);

    /// <summary>
    /// Returns whether both lists have the same assets in the same order. A list that is null counts as empty, and a destroyed asset
    /// counts as null.
    /// </summary>
    public static bool CompareList<T>(List<T?>? list, List<T?>? list2) where T : EngineObject
    {
        var count = list?.Count ?? 0;
        if (count != (list2?.Count ?? 0))
            return false;
        for (var i = 0; i < count; i++)
            if (!Same(list![i], list2![i]))
                return false;
        return true;
    }

    private static bool Same(EngineObject? a, EngineObject? b) => a.IsAlive() ? ReferenceEquals(a, b) : !b.IsAlive();
}
