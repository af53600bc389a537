namespace Qel;

// A seal on a canvas: it draws its number itself.
public sealed partial class QelCarvedNumeral
{
    /// <summary>Shown for prestige levels only.</summary>
    public SceneObject? wordmark;
    public CanvasPicture? sealBackground;
    public Picture? sealNormal, sealPrestige;
    public Vector2 positionNormal = new(0, -48), positionPrestige = new(0, -58);

    readonly List<CanvasPicture> pool = [];
    (int Value, bool Prestige)? last;

    public void SetLevel(int displayValue, bool prestige)
    {
        if (last == (displayValue, prestige) || Object.Box is not { } box) return;
        last = (displayValue, prestige);
        wordmark.Live()?.Active = prestige;
        box.AnchoredPosition = prestige ? positionPrestige : positionNormal;
        // A seal that somebody else has put there stays.
        var (seal, other) = prestige ? (sealPrestige, sealNormal) : (sealNormal, sealPrestige);
        if (seal is not null && sealBackground.Live() is { } ground && ground.Picture == other) ground.Picture = seal;
        Relayout();
    }

    /// <summary>Draws the same number again, in a box of another size.</summary>
    public void Relayout()
    {
        if (last is not var (value, prestige) || Object.Box is not { } box) return;
        var row = Row(value, prestige, box.Width);
        while (pool.Count < row.Count)
            pool.Add(new SceneObject($"Digit{pool.Count}", Object).Add<CanvasPicture>(static digit => digit.TakesPointer = false));
        for (var i = 0; i < pool.Count; i++)
        {
            pool[i].Object.Active = i < row.Count;
            if (i >= row.Count) continue;
            var ((glyph, place), digit) = (row[i], pool[i].Box);
            pool[i].Picture = glyph;
            digit.Pivot = Vector2.Up;
            digit.Size = place.Size;
            digit.AnchoredPosition = new(place.X, -place.Y);
        }
    }
}
