using Qel;

namespace Selvane;

/// <summary>A page of the ashram window. It asks for its news as it comes into view, and is filled by them as long as it is there.</summary>
public abstract class GuildPage : ListeningComponent
{
    protected static GuildSource Guild => CanvasGuildPanel.Guild;

    protected QelGuildHomePanel Home => field ??= GetInParents<QelGuildHomePanel>()!;

    /// <summary>The events that change it.</summary>
    protected abstract string[] News { get; }

    protected static bool IsLeader => Guild.MyRank == 0;

    /// <summary>The Maharaja may do everything.</summary>
    protected static bool May(SelvaneGuildRankPermission permission) => IsLeader || Guild.Can(permission);

    public void Open()
    {
        Ask();
        Fill();
    }

    /// <summary>Asks the server for news. Until they come the page shows what is known already.</summary>
    protected virtual void Ask() { }

    public abstract void Fill();

    protected override void Listen(Wiring wiring)
    {
        wiring.Events(News, () =>
        {
            if (Home.IsOpen) Fill();
        });
        if (Home.IsOpen) Open();
    }
}
