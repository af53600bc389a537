namespace Qel;

// The page of an event that is a pass.
public sealed partial class QelAlmanacWindow
{
    void ListenToPass(Wiring wiring) { }
    void BuildPass(Wiring wiring) { }
    /// <summary>Another page may stand there now.</summary>
    void ResetPass() => Need("al_track").Displayed = Need("al_tabs").Displayed = false;
    void ForgetPass() { }
    /// <summary>A pass that the player turns to opens on its rewards.</summary>
    void ShowFirstTab() { }
    void StagePass(QelEventFeed.Ev one) { }
}
