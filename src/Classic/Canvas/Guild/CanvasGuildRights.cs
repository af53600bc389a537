namespace Selvane;

/// <summary>The switches that tell what a rank may do. Each is called as in <see cref="GuildOffice.Rights"/>.</summary>
public sealed class CanvasGuildRights : CanvasPart
{
    public List<CanvasToggle> switches = [];

    /// <summary>The rank that the switches change.</summary>
    public Func<GuildOffice>? Granting { get; set; }

    /// <summary>Sets the switches without notice: only a hand on them changes a right.</summary>
    public void Show(GuildOffice office)
    {
        foreach (var toggle in switches)
        {
            toggle.SetSilently(RightOf(toggle) is { } right && office.Has(right));
            toggle.Interactable = office.MayChangeRights;
        }
    }

    protected override void OnCreated()
    {
        foreach (var toggle in switches)
            if (RightOf(toggle) is { } right) toggle.Changed += on => toggle.SetSilently(Granting?.Invoke().Grant(right, on) ?? on);
    }

    static GuildOffice.Right? RightOf(CanvasToggle toggle) => GuildOffice.Rights.FirstOrDefault(right => right.Switch == toggle.Name);
}
