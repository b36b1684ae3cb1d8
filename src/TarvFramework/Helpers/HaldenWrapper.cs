using System;
using System.Numerics;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>
/// Creates and destroys objects, and loads scenes. The project can name static functions of the game that do this instead of the engine.
/// </summary>
public class HaldenWrapper : BaseData
{
    public bool useCustomInstantiate;

    /// <summary>Name, without the namespace, of the class whose static functions create objects.</summary>
    public string instantiateClassName = "";

    /// <summary>Name of the static function that creates an object. It takes a template and returns the new object.</summary>
    public string instantiateFunctionName = "";

    /// <summary>Name of the static function that creates an object from a template, a position and a rotation, and returns it.</summary>
    public string instantiateFunctionName2 = "";
    public bool useCustomDestroy;
    public string destroyClassName = "";

    /// <summary>Name of the static function that destroys an object immediately. It takes the object.</summary>
    public string destroyFunctionName = "";

    /// <summary>Name of the static function that destroys an object later. It takes the object and a delay in seconds.</summary>
    public string destroyFunctionName2 = "";
    public bool useCustomLoadScene;
    public string loadSceneClassName = "";

    /// <summary>
    /// Name of the static function that loads a scene immediately. It takes the scene's name and a <see cref="LoadSceneMode"/>.
    /// </summary>
    public string loadSceneFunctionName = "";

    /// <summary>
    /// Name of the static function that loads a scene in the background. It takes the same parameters as
    /// <see cref="loadSceneFunctionName"/>.
    /// </summary>
    public string loadSceneAsyncFunctionName = "";

    private MethodInfo? instantiate, instantiate2, destroy, destroy2, loadScene, loadSceneAsync;

    private static HaldenWrapper Current => Tarv.GameSettings.haldenWrapper;

    public static WorldObject Instantiate(WorldObject template) => Current.CallInstantiate(template);
    public static WorldObject Instantiate(WorldObject template, Vector3 position, Quaternion rotation) =>
        Current.CallInstantiate(template, position, rotation);
    public static void Destroy(WorldObject? obj) => Current.CallDestroy(obj);
    public static void Destroy(WorldObject? obj, float time) => Current.CallDestroy(obj, time);
    public static void LoadScene(string name, LoadSceneMode mode) => Current.CallLoadScene(name, mode);
    public static void LoadSceneAsync(string name, LoadSceneMode mode) => Current.CallLoadSceneAsync(name, mode);

    public WorldObject CallInstantiate(WorldObject template) =>
        TryCall(useCustomInstantiate, ref instantiate, instantiateClassName, instantiateFunctionName, out var made, template)
        && made is WorldObject copy ? copy : World.Current.Copy(template);

    public WorldObject CallInstantiate(WorldObject template, Vector3 position, Quaternion rotation) =>
        TryCall(useCustomInstantiate, ref instantiate2, instantiateClassName, instantiateFunctionName2, out var made, template, position, rotation)
        && made is WorldObject copy ? copy : World.Current.Copy(template, position, rotation);

    public void CallDestroy(WorldObject? obj)
    {
        if (obj.IsAlive() && !TryCall(useCustomDestroy, ref destroy, destroyClassName, destroyFunctionName, out _, obj))
            EngineObject.Destroy(obj);
    }

    public void CallDestroy(WorldObject? obj, float time)
    {
        if (obj.IsAlive() && !TryCall(useCustomDestroy, ref destroy2, destroyClassName, destroyFunctionName2, out _, obj, time))
            EngineObject.Destroy(obj, time);
    }

    public void CallLoadScene(string name, LoadSceneMode mode)
    {
        if (!TryCall(useCustomLoadScene, ref loadScene, loadSceneClassName, loadSceneFunctionName, out _, name, mode))
            Halden.Scenes.Load(name, mode);
    }

    public void CallLoadSceneAsync(string name, LoadSceneMode mode)
    {
        if (!TryCall(useCustomLoadScene, ref loadSceneAsync, loadSceneClassName, loadSceneAsyncFunctionName, out _, name, mode))
            Halden.Scenes.Load(name, mode);
    }

    /// <summary>Calls a custom function. Returns false if there is none or if it fails. The caller then lets the engine do the work.</summary>
    private bool TryCall(bool isCustom, ref MethodInfo? function, string className, string name, out object? result, params object?[] arguments)
    {
        result = null;
        if (isCustom && function == null)
            Init();
        if (!isCustom || function == null)
            return false;
        try
        {
            result = function.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
            return true;
        }
        catch (Exception error)
        {
            EngineLog.Warning($"Method call failed ({className}): {name}\n{error.Message}\n{error.StackTrace}");
            return false;
        }
    }

    /// <summary>
    /// Finds the game's own functions for creating objects, destroying objects and loading scenes. They replace those of the engine.
    /// </summary>
    private void Init()
    {
        if (useCustomInstantiate && instantiate == null && ClassOf(instantiateClassName) is { } maker)
        {
            instantiate = maker.GetMethod(instantiateFunctionName, [typeof(WorldObject)]);
            instantiate2 = maker.GetMethod(instantiateFunctionName2, [typeof(WorldObject), typeof(Vector3), typeof(Quaternion)]);
        }
        if (useCustomDestroy && destroy == null && ClassOf(destroyClassName) is { } destroyer)
        {
            destroy = destroyer.GetMethod(destroyFunctionName, [typeof(WorldObject)]);
            destroy2 = destroyer.GetMethod(destroyFunctionName2, [typeof(WorldObject), typeof(float)]);
        }
        if (useCustomLoadScene && loadScene == null && ClassOf(loadSceneClassName) is { } loader)
        {
            loadScene = loader.GetMethod(loadSceneFunctionName, [typeof(string), typeof(LoadSceneMode)]);
            loadSceneAsync = loader.GetMethod(loadSceneAsyncFunctionName, [typeof(string), typeof(LoadSceneMode)]);
        }
    }

    private static Type? ClassOf(string name) => Tarv.Core.TypeHandler.GetType(name);
}
