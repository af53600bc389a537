/*
 * Lets the base SceneLoader work on a document: its overrides show, fade, fill and turn elements
 * that are looked up by name. Listen runs registerUI, which puts the elements into the pieces
 * dictionary, keyed by LoaderPiece, and into a few typed fields. The overrides then reach the
 * screen only through those two stores. An element that the layout lacks is stored as null, and
 * the methods that write to it pass over it.
 */
namespace Selvane;

/// <summary>The loading screen of the framework's documents. Its object must outlive scenes.</summary>
[Needs(typeof(Document))]
public sealed class UISelvaneSceneLoader : SceneLoader
{
    readonly Dictionary<LoaderPiece, Element?> pieces = [];
    Label? SceneNameText, DescriptionText, ProgressText;
    ProgressBar? FilledImage;
    Element? LoadingCircle;
    Button? continueButton;

    public override bool IsWorldUiBlocked => UITools.IsVisibleElement(pieces.GetValueOrDefault(LoaderPiece.Root));

    protected override void Listen(Wiring wiring)
    {
        var document = Get<Document>()!;
        // The order counts: the pieces can be found only once the document has its root, and
        // hiding the loader root takes effect only once that piece is found.
        document.Enabled = true;
        if (document.Root is { } root) registerUI(root, wiring);
        Show(LoaderPiece.Root, false);
        base.Listen(wiring);
    }

    void registerUI(Element root, Wiring wiring)
    {
        pieces[LoaderPiece.Root] = root.Find("LoaderRoot");
        pieces[LoaderPiece.Picture] = root.Find("BackgroundImage");
        pieces[LoaderPiece.Tip] = root.Find("TipsText");
        pieces[LoaderPiece.Bar] = root.Find("LoadBarSlider");
        pieces[LoaderPiece.Wheel] = root.Find("LoadingCircleBackground");
        pieces[LoaderPiece.Flash] = root.Find("FlashImage");
        pieces[LoaderPiece.ContinueButton] = root.Find("ContinueUI");
        pieces[LoaderPiece.KeyHint] = root.Find("SkipKeyText");
        pieces[LoaderPiece.Curtain] = root.Find("FadeImage");
        SceneNameText = root.Find<Label>("SceneNameText");
        DescriptionText = root.Find<Label>("DescriptionText");
        ProgressText = root.Find<Label>("LoadingText");
        FilledImage = root.Find<ProgressBar>("BarSlider");
        LoadingCircle = root.Find("LoadingCircle");
        // A missing wheel is only logged, and registration goes on with the continue button and
        // the curtain.
        if (pieces[LoaderPiece.Wheel] is null) Log.Error("UI LoadingCircleBackground element not found.", this);
        if (LoadingCircle is null) Log.Error("UI LoadingCircle element not found.", this);
        continueButton = root.Find<Button>("ContinueButton");
        if (continueButton is not null) wiring.Click(continueButton, LoadNextScene);
        wiring.Return(0, continueButton.TakeReturn);
        // Goes through SetOpacity, so the curtain is also taken out of display and does not only
        // become clear.
        SetOpacity(LoaderPiece.Curtain, 0);
    }

    protected override void Show(LoaderPiece piece, bool shown) => UITools.SetShown(pieces.GetValueOrDefault(piece), shown);
    /// <summary>
    /// Null tells the caller that the piece does not exist, which differs from an opacity of 0.
    /// </summary>
    protected override float? OpacityOf(LoaderPiece piece) => pieces.GetValueOrDefault(piece) is { } element ? UITools.OpacityOf(element) : null;

    protected override void SetOpacity(LoaderPiece piece, float opacity)
    {
        if (pieces.GetValueOrDefault(piece) is not { } element) return;
        element.Style.Opacity = opacity;
        // It lies over the game, which need not be painted under nothing.
        if (piece == LoaderPiece.Curtain) element.Displayed = opacity > 0;
    }

    protected override void ShowProgress(float share, string text)
    {
        // A layout may have the progress bar, the slider, both or neither; whichever exists gets
        // the same share.
        FilledImage?.Value = share;
        if (pieces.GetValueOrDefault(LoaderPiece.Bar) is Slider slider) slider.Value = share;
        ProgressText?.Text = text;
    }

    protected override void ShowNames(string name, string description)
    {
        SceneNameText?.Text = name;
        DescriptionText?.Text = description;
    }

    protected override void ShowTip(string tip) => (pieces[LoaderPiece.Tip] as Label)?.Text = tip;

    protected override void ShowPicture(Texture picture)
    {
        // The tint is set together with the picture, so that no earlier tint colours it.
        if (pieces[LoaderPiece.Picture] is { } wall) (wall.Style.BackgroundImage, wall.Style.Tint) = (picture, Colour.White);
    }

    /// <summary>
    /// Adds to the present angle, null counting as 0, and keeps the result within one turn: 350 +
    /// 20 gives 370, which becomes 10.
    /// </summary>
    protected override void TurnWheel(float degrees) => LoadingCircle?.Style.Rotate = ((LoadingCircle.Style.Rotate ?? 0) + degrees) % 360;
}
