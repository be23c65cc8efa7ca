using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The pictures: two layers for cross-fading, the front one of which can be enlarged.</content>
public sealed partial class UIEventWindow
{
    /// <summary>Used for pages without a picture, or when it is missing.</summary>
    private const string DefaultBg = "bl";

    /// <summary>Seconds to undo the previous page's zoom when the picture stays the same.</summary>
    private const float ZoomBack = 0.4f;

    public BGTexture[] bg = [];

    private int _bgIndex;
    private string _currentBGNo = "";
    private string _prevBGNo = "";
    private Routine? _bgFadeIterator;
    private Routine? _bgScaleIterator;

    private BGTexture Front => bg[_bgIndex];

    public Sprite? FindImage(string name) =>
        AppManager.Resource.LoadSprite_Single(eCacheType.Temp, AppManager.Resource.GetSpelledPath($"{Scene_Scenario.GetBandleName()}/{name}"));

    /// <summary>Shows a picture without fading.</summary>
    public void SetBG(string name)
    {
        _bgFadeIterator?.Stop();
        SelectBG(0);
        _currentBGNo = "";
        SetBackgroundTexture(name);
        _prevBGNo = _currentBGNo;
    }

    /// <param name="name">Empty for the previous picture.</param>
    public void FadeBG(string name, float duration)
    {
        if (duration <= 0)
        {
            SetBG(name);
            return;
        }

        name = name.Length > 0 ? name : _prevBGNo;
        if (!IsSame(name, _currentBGNo))
        {
            // Only one fade may run at a time.
            _bgFadeIterator?.Stop();
            _bgFadeIterator = Run(FadeBackground(name, duration));
        }
    }

    public void KeepBG() => _prevBGNo = _currentBGNo;

    public void ChangeBGScale(float scale, float duration)
    {
        if (duration > 0)
        {
            StopZoom();
            _bgScaleIterator = Run(ChangeBackgroundScale(scale, duration));
        }
    }

    public void SetTextAlpha(float opacity, float duration) => textFX.TweenTextAlpha(opacity, duration);

    private static void LoadBG(string name)
    {
        if (name.Length > 0 && AssetBundleSystem.IsExistsAssetBundle(Scene_Scenario.GetBandleName()))
        {
            AssetBundleSystem.Preload_Single<Sprite>(eCacheType.Temp, Scene_Scenario.GetBandleName(), name);
        }
    }

    private void SelectBG(int layer)
    {
        _bgIndex = layer;
        for (var i = 0; i < bg.Length; i++)
        {
            bg[i].Node.Active = i == layer;
        }
    }

    /// <summary>Loads a picture into the front layer.</summary>
    private void SetBackgroundTexture(string name)
    {
        name = name.Length > 0 ? name : DefaultBg;
        if (IsSame(name, _currentBGNo))
        {
            return;
        }

        Log.Info("setBG " + name);
        (_prevBGNo, _currentBGNo) = (_currentBGNo, name);
        Front.Zoom = 1;
        var picture = FindImage(name);
        if (picture is null)
        {
            Log.Warning($"BG ID:{name} not found.");
            picture = FindImage(DefaultBg);
        }

        Front.mainTexture = picture ?? Front.mainTexture;
        Front.alpha = 1;
        Front.dist.Play();
    }

    private IEnumerator FadeBackground(string name, float duration)
    {
        Log.Info("bgFade " + name);
        var old = Front;
        _bgIndex = 1 - _bgIndex;
        Front.Node.Active = true;
        SetBackgroundTexture(name);
        for (var passed = 0f; passed < duration; passed += AppManager.DeltaTime)
        {
            Front.alpha = passed / duration;
            old.alpha = 1 - Front.alpha;
            yield return null;
        }

        old.alpha = 0;
        old.Node.Active = false;
        Front.alpha = 1;
    }

    private IEnumerator ChangeBackgroundScale(float scale, float duration)
    {
        var zoomed = Front;
        var from = zoomed.Zoom;
        for (var passed = 0f; passed < duration; passed += AppManager.DeltaTime)
        {
            zoomed.Zoom = float.Lerp(from, scale, passed / duration);
            yield return null;
        }

        Front.Zoom = scale;
    }

    private void StopZoom() => _bgScaleIterator?.Stop();

    private void UpdateAlpha()
    {
        foreach (var layer in bg)
        {
            var opacity = basePanel.Opacity * layer.alpha;
            if (layer.Node.Active && opacity < 1)
            {
                layer.ModulateColor(opacity);
            }
        }
    }
}
