namespace Selvane;

/// <summary>A colour to choose for the mark of an emblem.</summary>
public sealed class GuildEmblemSwatch : CanvasPart
{
    public CanvasPicture chip = null!;
    public CanvasToggle select = null!;

    Action? choose;

    public void Setup(Colour colour, Action choose)
    {
        chip.Colour = colour;
        this.choose = choose;
    }
    public void SetSelected(bool on) => select.SetSilently(on);
    public void Choose() => choose?.Invoke();
}
