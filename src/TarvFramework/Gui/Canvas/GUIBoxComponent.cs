using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class GUIBoxComponent : Script
{
    public GUIBox? box;
    public RectLayout? containerTransform;
    public RectLayout? boxTransform;
    // TODO canvasGroup: which type? canvas group
    public WorldObject? nameBox;
    public bool contentUpdated;
    public Color lastColor;
    public List<CanvasRenderer> canvasRenderer = [];
    public bool[] doFlash = [];
    public List<string> textLabels = [];
    public List<object> imageLabels = [];
    public List<RectLayout> noPrefabs = [];
    public List<UIPoolComponent> prefabs = [];
    // TODO portraitLabel: which type? raw image
    public List<string> unregisterTextLabels = [];
    public List<object> unregisterImageLabels = [];
    public List<UIPoolComponent> unregisterPrefabs = [];
    public List<object> shortcuts = [];

    public void UpdateBox() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void ToPoolRecalculate() => throw new NotImplementedException();

    public void ToPoolUnregister() => throw new NotImplementedException();

    public void PortraitLabelToPool() => throw new NotImplementedException();

    public void AddTextLabel(List<BaseLabel> label) => throw new NotImplementedException();

    public void AddImageLabel(List<BaseLabel> label) => throw new NotImplementedException();

    public void AddTextLabelUnregister(List<BaseLabel> label) => throw new NotImplementedException();

    public void AddImageLabelUnregister(List<BaseLabel> label) => throw new NotImplementedException();

    public void AddNoPrefab(HUD instance) => throw new NotImplementedException();

    public void AddPrefab(WorldObject prefab, HUD instance) => throw new NotImplementedException();

    public void AddPrefabUnregister(WorldObject prefab, HUD instance) => throw new NotImplementedException();

    public void AddShortcutLabel(ShortcutLabel shortcutLabel) => throw new NotImplementedException();

    public void SetPortraitLabel(List<BaseLabel> label) => throw new NotImplementedException();

    public bool ContentUpdated { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public WorldObject NameBox { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public GUIBox GUIBox => throw new NotImplementedException();

    public void CloseBox() => throw new NotImplementedException();

    public void UpdateColors() => throw new NotImplementedException();
}

public class UIChoiceButtonComponent : Script
{
    public GUIBox? box;
    public ChoiceContent? content;
    public LanguageInfo? button;
    public ButtonClick? callback;
    public int choiceIndex;
    public bool startInactive;
    public NewUIButtonSettings? buttonSettings;
    public CanvasRenderer? canvasRenderer;
    public List<CanvasRenderer> childRenderer = [];

    public void FireOnClick() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}
