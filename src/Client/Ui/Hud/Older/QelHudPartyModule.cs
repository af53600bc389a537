using Selvane;

namespace Qel;

/// <summary>The others of the player's party in the older HUD. A click makes one the target.</summary>
sealed class QelHudPartyModule(QelHudContext hud) : QelHudModule
{
    sealed record Row(Element Root, Label Name, QelFill Health);

    const string Group = "OfficialWindow/Quillmere GroupMembers";
    const int Rows = 8;
    const float PollEvery = 0.25f, PetGap = 16;

    readonly Element root = hud.E(Group);
    readonly Label count = hud.L($"{Group}/PartyHeader/PartyCount");
    readonly Row[] rows = [.. Enumerable.Range(0, Rows).Select(i => Find(hud, RowPath(i)))];
    double pollAt;

    static IReadOnlyList<GroupMember> Members => SelvaneGroup.Instance?.Members ?? [];

    protected override void Attach(Wiring wiring)
    {
        for (var i = 0; i < Rows; i++)
        {
            var index = i;
            hud.Claim(RowPath(i), wiring, () => Target(index));
        }
        wiring.Event(EVENTS.GROUP_UPDATE, Refresh);
        Refresh();
    }

    protected override void Tick(double now)
    {
        if (now < pollAt) return;
        pollAt = now + PollEvery;
        Refresh();
    }

    void Refresh()
    {
        var members = Members;
        root.Displayed = members.Count > 0;
        if (members.Count == 0) return;
        // A pet's bar stands in the same place, and the party below it.
        root.Style.MarginTop = QelBeckon.ShownPetBar is { } pet ? pet.PanelArea.Bottom + PetGap - root.Style.Top!.Value.Value : 0;
        count.Text = $"{SelvaneGroup.Instance!.Size}/{Rows}";
        for (var i = 0; i < Rows; i++)
        {
            var row = rows[i];
            row.Root.Displayed = i < members.Count;
            if (i >= members.Count) continue;
            row.Name.Plain = members[i].name;
            row.Health.Set(HealthOf(members[i]));
        }
    }

    /// <summary>Of whom nothing is known but that he is there, all is well.</summary>
    static float HealthOf(GroupMember member)
    {
        var (health, most) = (Read("health"), Read("health-max"));
        return most >= 1 ? (float)health / most : member.status != 0 ? 1 : 0;

        int Read(string stat) => member.properties.GetValueOrDefault(stat).ToInt();
    }

    static void Target(int index)
    {
        if (QelSafeClient.HasPlayer && Members.ElementAtOrDefault(index) is { } member) ClientAPI.SetTarget(member.oid.ToLong());
    }

    static string RowPath(int i) => $"{Group}/GroupMembers Panel/QM GroupMember{(i > 0 ? $" ({i})" : "")}";

    static Row Find(QelHudContext hud, string path) =>
        new(hud.E(path), hud.L($"{path}/Unit Name Text"), new QelFill(hud.E($"{path}/Fill")).Pixels(35, 213));
}
