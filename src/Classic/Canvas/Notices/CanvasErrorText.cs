using Qel;

namespace Selvane;

/// <summary>Says why the last thing was not done.</summary>
public sealed class CanvasErrorText : CanvasNotice
{
    protected override void Listen(Wiring wiring) => ErrorSources.Listen(wiring, (_, why) =>
    {
        if (string.IsNullOrEmpty(why)) Hide();
        else Show(Translations.Say(why));
    });
}
