using Qel;

namespace Selvane;

/// <summary>The loading screen of the canvas, for a scene that carries one. From the login into the hall it does not show itself.</summary>
public sealed class VySceneLoader : SceneLoader
{
    public string loginSceneName = "Login";
    /// <summary>For the way into the hall, in seconds: the least wait, and a dip into black and out of it. With 0 there is no dip.</summary>
    public float loginExitSeconds = 0.85f, loginDipOutSeconds, loginDipInSeconds = 0.75f;

    public CanvasLabel? SceneNameText, RichSceneNameText, DescriptionText, RichDescriptionText;
    public CanvasLabel? ProgressText, RichProgressText, TipText, RichTipText;
    public CanvasPicture? BackgroundImage, FilledImage;
    public CanvasSlider? LoadBarSlider;
    public SceneObject? RootUI, ContinueUI, FlashImage, SkipKeyText, LoadingCircle;
    public CanvasGroup? LoadingCircleCanvas, FadeImageCanvas;

    Routine? handOff;

    public VySceneLoader() => ActivationSeconds = 1;

    public override bool IsWorldUiBlocked => RootUI.Live() is { ActiveInTree: true };

    public override void LoadLevel(string level)
    {
        // A hall that is still on its way would come in over whatever is wanted now.
        handOff?.Stop();
        if (!HallHandOff.IsTheWay(loginSceneName, level)) base.LoadLevel(level);
        else handOff = StartRoutine(HallHandOff.Go(level, loginExitSeconds, loginDipOutSeconds, loginDipInSeconds));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var piece in new[] { LoaderPiece.Root, LoaderPiece.ContinueButton, LoaderPiece.Flash, LoaderPiece.KeyHint }) Show(piece, false);
        FilledImage?.Fill = PictureFill.FromLeft;
        ShowProgress(0, "0");
        // The scene comes into view out of it.
        SetOpacity(LoaderPiece.Curtain, 1);
        StartRoutine(Fade(LoaderPiece.Curtain, to: 0, FadeOutSpeed));
    }

    SceneObject? ObjectOf(LoaderPiece piece) => (piece switch
    {
        LoaderPiece.Root => RootUI,
        LoaderPiece.Picture => BackgroundImage?.Object,
        LoaderPiece.Tip => (RichTipText ?? TipText)?.Object,
        LoaderPiece.Bar => LoadBarSlider?.Object,
        LoaderPiece.Wheel => LoadingCircleCanvas?.Object,
        LoaderPiece.Flash => FlashImage,
        LoaderPiece.ContinueButton => ContinueUI,
        LoaderPiece.KeyHint => SkipKeyText,
        _ => FadeImageCanvas?.Object,
    }).Live();

    protected override void Show(LoaderPiece piece, bool shown) => ObjectOf(piece)?.Active = shown;
    protected override float? OpacityOf(LoaderPiece piece) => ObjectOf(piece)?.Get<CanvasGroup>()?.Opacity;

    protected override void SetOpacity(LoaderPiece piece, float opacity)
    {
        if (ObjectOf(piece)?.Get<CanvasGroup>() is { } group) group.Opacity = opacity;
    }

    protected override void ShowProgress(float share, string text)
    {
        FilledImage?.FillAmount = share;
        LoadBarSlider?.SetSilently(share);
        (ProgressText, RichProgressText).Write(text);
    }

    protected override void ShowNames(string name, string description)
    {
        (SceneNameText, RichSceneNameText).Write(name);
        (DescriptionText, RichDescriptionText).Write(description);
    }

    protected override void ShowTip(string tip) => (TipText, RichTipText).Write(tip);
    protected override void ShowPicture(Texture picture)
    {
        BackgroundImage!.Picture = picture;
        BackgroundImage.Colour = Colour.White;
    }

    protected override void TurnWheel(float degrees)
    {
        if (LoadingCircle.Live() is { } wheel) wheel.LocalRotation = Quaternion.About(Vector3.Forward, -degrees) * wheel.LocalRotation;
    }
}
