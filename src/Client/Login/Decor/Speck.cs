namespace Qel;

/// <summary>A small light: a spark, an ember or a mote.</summary>
static class Speck
{
    /// <summary>Puts one into its host, unlit. Left and top are in percent.</summary>
    public static Element Add(Element host, float size, float left, float top, params ReadOnlySpan<string> classes)
    {
        var speck = new Element { IgnoresPointer = true };
        foreach (var name in classes) speck.Classes.Add(name);
        (speck.Style.Left, speck.Style.Top) = (Length.Percent(left), Length.Percent(top));
        speck.Style.Width = size;
        speck.Style.Height = size;
        speck.Style.Opacity = 0;
        host.Add(speck);
        return speck;
    }

    /// <summary>How bright it is on its way from 0 to 1: it lights up, stays, and dies.</summary>
    public static float Light(float way, float litAt, float dimsAt) =>
        way < litAt ? way / litAt : Maths.Clamp01(1 - (way - dimsAt) / (1 - dimsAt));
}
