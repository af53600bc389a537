namespace Qel;

/// <summary>The seal of the waiting screens: layers that turn against each other, a halo that pulses, and an ember that goes round.</summary>
public static class QelSealUI
{
    public const string Tag = "qel-seal";

    /// <summary>Seconds for a turn, and for a pulse.</summary>
    const float CloudTurn = 14, TickTurn = -22, OrbitTurn = 6, Pulse = 1.8f;

    /// <summary>As shares of the seal's size.</summary>
    const float EmberSize = 0.19f, PortraitSize = 0.56f;

    /// <summary>Makes a seal of an element, once. The portrait becomes a round window in its middle.</summary>
    public static void Attach(Element? host, float size, Element? portrait, bool ember)
    {
        if (host is null || host.Classes.Has(Tag)) return;
        host.Classes.Add(Tag);
        host.Style.Width = host.Style.Height = size;
        var halo = Layer("qel-seal__halo");
        var cloud = Layer("qel-seal__cloud");
        var tick = Layer("qel-seal__tick");
        Element[] beneath = [Layer("qel-seal__back"), Layer("qel-seal__track"), halo, cloud, tick];
        foreach (var (i, layer) in beneath.Index()) host.Insert(i, layer);
        host.Add(Layer("qel-seal__lotus"));
        var orbit = ember ? AddOrbit(host, size) : null;
        if (portrait is not null) Frame(portrait, size);
        Breath.Move(host, time =>
        {
            cloud.Style.Rotate = time / CloudTurn * 360 % 360;
            tick.Style.Rotate = time / TickTurn * 360 % 360;
            orbit?.Style.Rotate = time / OrbitTurn * 360 % 360;
            var swell = Breath.Swell(MathF.Tau / Pulse * time);
            halo.Style.Opacity = 0.35f + 0.5f * swell;
            halo.Style.Scale = Vector2.One * (0.98f + 0.04f * swell);
        });
    }

    public static Element Layer(string cls) => new() { Classes = { "qel-seal__layer", cls }, IgnoresPointer = true };

    static Element AddOrbit(Element host, float size)
    {
        var (orbit, ember) = (Layer("qel-seal__orbit"), Layer("qel-seal__ember"));
        ember.Style.Width = ember.Style.Height = EmberSize * size;
        (ember.Style.Left, ember.Style.Top) = ((1 - EmberSize) / 2 * size, 0.005f * size);
        orbit.Add(ember);
        host.Add(orbit);
        return orbit;
    }

    static void Frame(Element portrait, float size)
    {
        var style = portrait.Style;
        style.Position = Placement.Absolute;
        style.Overflow = Overflow.Hidden;
        style.Radius = PortraitSize / 2 * size;
        style.Width = style.Height = PortraitSize * size;
        style.Left = style.Top = (1 - PortraitSize) / 2 * size;
    }
}
