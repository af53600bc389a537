using Qel;

namespace Tests.Guards;

/// <summary>A window that nobody has opened has no elements, and takes no part in a frame.</summary>
public sealed class Start : Guard
{
    protected override async Task Check()
    {
        await Game.Seconds(2);
        foreach (var window in GameWindow.All.Where(window => !window.IsOpen))
        {
            if (window.Get<Document>() is not null) Fault(window, "is built though it is closed");
            if (window.Kind is { HasFrame: true } or { HasLateFrame: true } or { HasFixedStep: true })
                Fault(window, "works in every frame though it is closed: wire a timer in Opened");
        }
    }
}
