using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The pictures: two layers that fade into each other, the front one of which can be enlarged.</content>
public sealed partial class UIEventWindow
{
    /// <summary>Shown where a page names none, or one that is missing.</summary>
    private const string defaultBg = "bl";

    /// <summary>A page that keeps the picture of the one before steps back from it softly.</summary>
    private const float ZoomBack = 0.4f;

    public BGTexture[] bg = [];

    private int bgIdx;
    private string currentBGNo = "";
    private string prevBGNo = "";
    private Routine bgFadeIterator;
    private Routine bgScaleIterator;

    private BGTexture Front => bg[bgIdx];

    public Sprite FindImage(string name) => AppManager.Resource.LoadScenarioSprite(Scene_Scenario.GetBandleName(), name);

    /// <summary>Shows a picture at once.</summary>
    public void SetBG(string name)
    {
        bgFadeIterator?.Stop();
        SelectBG(0);
        currentBGNo = "";
        setBGTexture(name);
        prevBGNo = currentBGNo;
    }

    /// <param name="name">Empty for the picture before.</param>
    public void FadeBG(string name, float duration)
    {
        if (duration <= 0)
        {
            SetBG(name);
            return;
        }

        name = name.Length > 0 ? name : prevBGNo;
        if (name != currentBGNo)
        {
            // Only one may run, whatever follows each other.
            bgFadeIterator?.Stop();
            bgFadeIterator = Run(bgFade(name, duration));
        }
    }

    public void ChangeBGScale(float scale, float duration)
    {
        if (duration > 0)
        {
            StopZoom();
            bgScaleIterator = Run(changeBGScale(scale, duration));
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
        bgIdx = layer;
        for (var i = 0; i < bg.Length; i++)
        {
            bg[i].Node.Active = i == layer;
        }
    }

    /// <summary>Loads a picture into the front layer.</summary>
    private void setBGTexture(string name)
    {
        name = name.Length > 0 ? name : defaultBg;
        if (name == currentBGNo)
        {
            return;
        }

        Log.Info("setBG " + name);
        (prevBGNo, currentBGNo) = (currentBGNo, name);
        Front.Zoom = 1;
        var picture = FindImage(name);
        if (picture is null)
        {
            Log.Warning($"BG ID:{name} not found.");
            picture = FindImage(defaultBg);
        }

        Front.mainTexture = picture ?? Front.mainTexture;
        Front.alpha = 1;
        Front.dist.Play();
    }

    private IEnumerator bgFade(string name, float duration)
    {
        Log.Info("bgFade " + name);
        var old = Front;
        bgIdx = 1 - bgIdx;
        Front.Node.Active = true;
        setBGTexture(name);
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

    private IEnumerator changeBGScale(float scale, float duration)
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

    private void StopZoom() => bgScaleIterator?.Stop();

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
