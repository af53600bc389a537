using Qel;
using Selvane;

/// <summary>On a computer the game is played with keys and mouse, unless fingers are asked for.</summary>
static class KeyboardForm
{
    /// <summary>The older sets of windows have no desk bar, and open by the player's own bindings.</summary>
    [OnLoad(StartStep.GameParts)]
    static void Choose()
    {
        QelDesktopMode.on = Setup.Current == Setups.Game && !FingerPlay.IsOn;
        // Not every screen can be touched.
        Input.MouseIsFinger = FingerPlay.IsOn;
    }
}
