using Selvane;

namespace Qel;

public sealed partial class QelMineWorld : ListeningComponent
{
    public static QelMineWorld? Instance { get; private set; }

    [OnLoad(LoadPhase.AfterFirstScene)]
    static void Bootstrap()
    {
        if (Instance is not null) return;
        var holder = new SceneObject("QEL Mining");
        holder.Keep();
        Instance = holder.Add<QelMineWorld>();
    }

    protected override void Listen(Wiring wiring) => QelMineNet.EnsureAttached();
}
