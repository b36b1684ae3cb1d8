using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using Halden;

namespace TarvFramework;

/// <summary>
/// The one form in which data travels between objects and text: values, arrays, sub-trees and references to engine
/// assets, each under a key. Every kind of value has a map of its own, so one key can hold an int and a text at once.
/// The type of a value chooses its map, exactly: a value of a type without a map is dropped, and reads find none.
/// </summary>
public sealed partial class DataObject
{
    private DataMap<int>? intData;
    private DataMap<float>? floatData;
    private DataMap<bool>? boolData;
    private DataMap<string?>? stringData;
    private DataMap<int[]>? intArrayData;
    private DataMap<float[]>? floatArrayData;
    private DataMap<bool[]>? boolArrayData;
    private DataMap<string?[]>? stringArrayData;
    private DataMap<DataObject?>? subData;
    private DataMap<DataObject?[]>? subArrayData;
    private DataMap<Texture?>? textureData;
    private DataMap<SoundClip?>? audioData;
    private DataMap<WorldObject?>? sceneObjectData;
    private DataMap<GuiSkin?>? guiSkinData;
    private DataMap<Material?>? materialData;
    private DataMap<Font?>? fontData;
    private DataMap<EngineObject?>? generalAssetData;
    private DataMap<TarvEventAsset?>? eventData;

    /// <summary>Stores a value, replacing the one that the key held. Enumerations are stored as ints, sub-trees are shared.</summary>
    public void Set<T>(string key, T value)
    {
        if (typeof(T).IsEnum)
        {
            Set(key, Unsafe.BitCast<T, int>(value));
            return;
        }
        ref var map = ref Map<T>();
        if (!Unsafe.IsNullRef(ref map))
            (map ??= new())[key] = value;
    }

    /// <summary>Stores a copy of the array.</summary>
    public void Set<T>(string key, T[] value)
    {
        ref var map = ref ArrayMap<T>();
        if (Unsafe.IsNullRef(ref map))
            return;
        map ??= new();
        ArgumentNullException.ThrowIfNull(value);
        map[key] = [.. value];
    }

    public void Set<T>(string key, List<T> value) => Set(key, value.ToArray());

    /// <summary>Reads a value into the caller's variable, which keeps what it holds when the key is absent.</summary>
    public void Get<T>(string key, ref T value)
    {
        if (typeof(T).IsEnum)
        {
            var number = Unsafe.BitCast<T, int>(value);
            Get(key, ref number);
            value = Unsafe.BitCast<int, T>(number);
            return;
        }
        if (GetData<T>() is { } map && map.TryGetValue(key, out var found))
            value = found;
    }

    /// <summary>Reads a copy of an array. An absent key gives an empty array, whatever the variable held, and the answer false.</summary>
    public bool Get<T>(string key, ref T[] value)
    {
        if (GetArrayData<T>() is { } map && map.TryGetValue(key, out var found))
        {
            value = [.. found];
            return true;
        }
        value = [];
        return false;
    }

    public bool Contains<T>(string key) =>
        typeof(T).IsEnum ? Contains<int>(key) : GetData<T>()?.ContainsKey(key) ?? false;

    public bool ContainsArray<T>(string key) => GetArrayData<T>()?.ContainsKey(key) ?? false;

    /// <summary>The sub-tree itself, or none.</summary>
    public DataObject? GetFile(string key) => subData != null && subData.TryGetValue(key, out var found) ? found : null;

    /// <summary>The stored array of sub-trees itself, or none.</summary>
    public DataObject?[]? GetFileArray(string key) =>
        subArrayData != null && subArrayData.TryGetValue(key, out var found) ? found : null;

    /// <summary>The tree's own map of all values of a kind, or none before the first one was stored.</summary>
    public DataMap<T>? GetData<T>()
    {
        ref var map = ref Map<T>();
        return Unsafe.IsNullRef(ref map) ? null : map;
    }

    /// <summary>Puts a map in the place of all values of its kind; the tree and the caller share it from then on.</summary>
    public void SetData<T>(DataMap<T>? data)
    {
        ref var map = ref Map<T>();
        if (!Unsafe.IsNullRef(ref map))
            map = data;
    }

    /// <summary>The tree's own map of all arrays of a kind, or none before the first one was stored.</summary>
    public DataMap<T[]>? GetArrayData<T>()
    {
        ref var map = ref ArrayMap<T>();
        return Unsafe.IsNullRef(ref map) ? null : map;
    }

    /// <summary>Puts a map in the place of all arrays of its kind; the tree and the caller share it from then on.</summary>
    public void SetArrayData<T>(DataMap<T[]>? data)
    {
        ref var map = ref ArrayMap<T>();
        if (!Unsafe.IsNullRef(ref map))
            map = data;
    }

    /// <summary>The place of the map for values of exactly this type; a null reference for types without one.</summary>
    private ref DataMap<T>? Map<T>()
    {
        if (typeof(T) == typeof(int)) return ref As<DataMap<int>, T>(ref intData);
        if (typeof(T) == typeof(float)) return ref As<DataMap<float>, T>(ref floatData);
        if (typeof(T) == typeof(bool)) return ref As<DataMap<bool>, T>(ref boolData);
        if (typeof(T) == typeof(string)) return ref As<DataMap<string?>, T>(ref stringData);
        if (typeof(T) == typeof(DataObject)) return ref As<DataMap<DataObject?>, T>(ref subData);
        if (typeof(T) == typeof(Texture)) return ref As<DataMap<Texture?>, T>(ref textureData);
        if (typeof(T) == typeof(SoundClip)) return ref As<DataMap<SoundClip?>, T>(ref audioData);
        if (typeof(T) == typeof(WorldObject)) return ref As<DataMap<WorldObject?>, T>(ref sceneObjectData);
        if (typeof(T) == typeof(GuiSkin)) return ref As<DataMap<GuiSkin?>, T>(ref guiSkinData);
        if (typeof(T) == typeof(Material)) return ref As<DataMap<Material?>, T>(ref materialData);
        if (typeof(T) == typeof(Font)) return ref As<DataMap<Font?>, T>(ref fontData);
        if (typeof(T) == typeof(EngineObject)) return ref As<DataMap<EngineObject?>, T>(ref generalAssetData);
        if (typeof(T) == typeof(TarvEventAsset)) return ref As<DataMap<TarvEventAsset?>, T>(ref eventData);
        return ref Unsafe.NullRef<DataMap<T>?>();
    }

    /// <summary>The place of the map for arrays of exactly this element type; a null reference for types without one.</summary>
    private ref DataMap<T[]>? ArrayMap<T>()
    {
        if (typeof(T) == typeof(int)) return ref As<DataMap<int[]>, T[]>(ref intArrayData);
        if (typeof(T) == typeof(float)) return ref As<DataMap<float[]>, T[]>(ref floatArrayData);
        if (typeof(T) == typeof(bool)) return ref As<DataMap<bool[]>, T[]>(ref boolArrayData);
        if (typeof(T) == typeof(string)) return ref As<DataMap<string?[]>, T[]>(ref stringArrayData);
        if (typeof(T) == typeof(DataObject)) return ref As<DataMap<DataObject?[]>, T[]>(ref subArrayData);
        return ref Unsafe.NullRef<DataMap<T[]>?>();
    }

    private static ref DataMap<T>? As<TMap, T>(ref TMap? map) where TMap : class =>
        ref Unsafe.As<TMap?, DataMap<T>?>(ref map);
}
