/*
 * Plays a short fanfare above the windows when the boss of the current run rises or is slain. The
 * constructor builds the element and its effects once; each Show then changes the words and starts
 * the fanfare again. The owner has to call Tick in each frame to carry it on, and Remove at the
 * end.
 */
using Selvane;

namespace Qel;

/// <summary>Says above all windows that the boss has risen, or fallen.</summary>
sealed class BossBanner
{
    const float StaySeconds = 2.6f;

    readonly Element root = Layout.Need("travel/boss-banner").CreateOne();
    readonly Fanfare fanfare;
    readonly List<SelvaneMobNode> mobs = [];
    string bossName = "";

    public BossBanner(Element host)
    {
        host.Add(root);
        Lanes.Open(root, LaneRank.Celebration, about: FindBoss);
        fanfare = new("lvl", StaySeconds, root, root.Need("dgb_box"), root.Need("dgb_burst"), root.Need("dgb_rule"));
        QelHudFx.AttachRadialGlow(fanfare.Burst, static () => QelHudFx.EmberDrift(0, 0.55f));
    }

    /// <summary>
    /// The HUD asks this before each announcement and makes a new banner when the old one has lost
    /// its panel.
    /// </summary>
    public bool IsAttached => root.Panel is not null;

    public void Show(string boss, bool slain)
    {
        // FindBoss compares this with the names of mobs, so it is kept as it came, while the label
        // gets it escaped and in capitals.
        bossName = boss;
        var name = root.Need<Label>("dgb_name");
        root.Need<Label>("dgb_word").Text = slain ? "THE HALLS FALL SILENT" : "THE LAST DOOR OPENS";
        root.Need<Label>("dgb_sub").Text = slain ? "is slain" : "rises in Hall D";
        name.Text = RichText.Escape(boss.ToUpperInvariant());
        name.Classes.Set("dgb__name--gold", slain);
        fanfare.Play();
    }

    SelvaneMobNode? FindBoss()
    {
        SelvaneClient.Instance?.WorldManager?.GetMobNodes(mobs);
        return mobs.Find(mob => mob.Name == bossName);
    }

    public void Tick() => fanfare.Tick();

    public void Remove() => root.Parent?.Remove(root);
}
