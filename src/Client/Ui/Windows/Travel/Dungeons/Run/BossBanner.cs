namespace Qel;

/// <summary>Says above all windows that the boss has risen, or fallen.</summary>
sealed class BossBanner
{
    const float StaySeconds = 2.6f;

    readonly Element root = Layout.Need("travel/boss-banner").CreateOne();
    readonly Fanfare fanfare;

    public BossBanner(Element host)
    {
        host.Add(root);
        Lanes.Open(root, LaneRank.Celebration);
        fanfare = new("lvl", StaySeconds, root, root.Need("dgb_box"), root.Need("dgb_burst"), root.Need("dgb_rule"));
        QelHudFx.AttachRadialGlow(fanfare.Burst, static () => QelHudFx.EmberDrift(0, 0.55f));
    }

    public bool IsAttached => root.Panel is not null;

    public void Show(string boss, bool slain)
    {
        var name = root.Need<Label>("dgb_name");
        root.Need<Label>("dgb_word").Text = slain ? "THE HALLS FALL SILENT" : "THE LAST DOOR OPENS";
        root.Need<Label>("dgb_sub").Text = slain ? "is slain" : "rises in Hall D";
        name.Text = RichText.Escape(boss.ToUpperInvariant());
        name.Classes.Set("dgb__name--gold", slain);
        fanfare.Play();
    }

    public void Tick() => fanfare.Tick();

    public void Remove() => root.Parent?.Remove(root);
}
