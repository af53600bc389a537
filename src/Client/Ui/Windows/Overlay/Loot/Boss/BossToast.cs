using static Qel.QelBossLootPopup;

namespace Qel;

/// <summary>The first word of a boss's fall: who fell, who did the most, and what the player got.</summary>
sealed class BossToast
{
    readonly Element toast = Layout.Need("loot/boss-toast").CreateOne();

    /// <param name="below">What it stands above, in the overlay's top lane.</param>
    public BossToast(Element below)
    {
        if (below.Parent is { } lane) lane.Insert(lane.Children.TakeWhile(child => child != below).Count(), toast);
        Paint.Beneath(toast, Paint.Mode.Spot, "bl-light");
        Paint.Beneath(toast, Paint.Mode.Glow, "bl-toast__shadow");
    }

    public void Show(Result result)
    {
        Line("kick").Text = Slain(result);
        Line("boss").Text = RichText.Escape(result.bossName.ToUpperInvariant());
        Line("mvp").Plain = result.mvpName.Length == 0 ? "-" : IsMe(result.mvpName) ? QelLocalize.T("You") : result.mvpName;
        Line("mvp").Classes.Set("bl-toast__mvpn--me", IsMe(result.mvpName));
        ShowShare(Got(result, LocalName()));

        toast.EndExit();
        toast.Displayed = true;
        toast.Classes.Set("bl-toast--world", World(result));
        toast.Classes.Remove("bl-toast--in");
        toast.Schedule.Once(() => toast.Classes.Add("bl-toast--in"), 30);
        QelUIFx.Sparkle(toast.Need("crest"), 10, new(1, 0.88f, 0.6f, 1), 0.3f, 480);
        QelUIAudio.Confirm();
    }

    /// <summary>Lets it go, and tells where its crown was seen, if it was.</summary>
    public Rect? End()
    {
        Rect? crown = toast.IsShown ? toast.Need("crest").PanelArea : null;
        toast.Classes.Remove("bl-toast--in");
        toast.PlayOut("bl-toast--out", () => toast.Displayed = false, 320);
        return crown;
    }

    void ShowShare(List<Loot> got)
    {
        Line("share").Text = got.Count > 0 ? "YOU GOT" : "YOUR SHARE";
        toast.Need("tile").Displayed = Line("item").Displayed = got.Count > 0;
        Line("none").Displayed = got.Count == 0;
        if (got.Count > 0) Well(toast.Need("tile"), Line("item"), got[0]);
        if (got.Count > 1) Line("item").Plain = $"{Named(got[0])}  +{got.Count - 1}";
    }

    Label Line(string name) => toast.Need<Label>(name);
}
