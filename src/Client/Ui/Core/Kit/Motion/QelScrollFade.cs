namespace Qel;

/// <summary>Fades out the foot of a list for as long as there is more below.</summary>
public static class QelScrollFade
{
    public const string Cls = "rw-fade";

    /// <summary>So near to the end counts as there.</summary>
    const float Slack = 4;

    public static void Attach(ScrollView? scrollView)
    {
        // Not a search of the whole viewport: a list within this one may have a fade of its own.
        if (scrollView is null || scrollView.Viewport.Children.Any(child => child.Classes.Has(Cls))) return;
        var fade = new Element { Classes = { Cls }, IgnoresPointer = true };
        var scroller = scrollView.VerticalScroller;
        scrollView.Viewport.Add(fade);
        scroller.OnChange(_ => Repaint());
        // The viewport, because the view has measured how far it scrolls by the time that this is told.
        scrollView.Viewport.On<GeometryChange>(_ => Repaint());
        scrollView.Content.On<GeometryChange>(_ => Repaint());
        Repaint();

        void Repaint() => fade.Style.Opacity = scroller.High - scroller.Value > Slack ? 1 : 0;
    }
}
