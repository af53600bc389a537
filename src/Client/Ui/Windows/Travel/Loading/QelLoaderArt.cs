namespace Qel;

/// <summary>The large pictures of one place, for the loading screen and the grounds of windows.</summary>
public sealed class QelLoaderArt
{
    /// <summary>Where the records lie among the resources, each under its key.</summary>
    public const string Folder = QelLoaderAtlas.ArtFolder;

    const int MostPictures = 3;

    public Texture?[] images = [];
    public Colour tint = Colour.White;

    /// <summary>How much the loading screen darkens it, 0 to 1.</summary>
    public float veil = 0.16f;

    /// <summary>The point that stays in sight when the picture is cut: from 0 to 1, from the left and from the top.</summary>
    public Vector2 focus = new(0.5f, 0.5f);

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(Folder, path =>
    {
        var key = path[Folder.Length..];
        Texture?[] pictures = [.. Enumerable.Range(0, MostPictures).Select(i => Resources.Load<Texture>($"Vistas/{key}/{i}")).OfType<Texture>()];
        return pictures.Length > 0 ? new QelLoaderArt { images = pictures } : null;
    });
}
