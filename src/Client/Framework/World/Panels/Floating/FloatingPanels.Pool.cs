/*
 * Lends panels for short texts from a prepared stock and takes them back. Lend ties a record to a
 * character or a building, UpdatePool places its panel in each frame, and Release unties and hides
 * it once its text is over or its body is gone. Being shown is the only mark of use, so whatever
 * hides a panel, Place included, also frees it.
 */
namespace Selvane;

// The panels that texts borrow. All are built at once, so that a fight makes no elements.
public abstract partial class FloatingPanels<T>
{
    /// <summary>It is free while its panel is hidden.</summary>
    sealed class CombatTextData(T panel)
    {
        public T FloatingPanel => panel;
        public SelvaneObjectNode? CurrentNode;
        public ClaimObject? CurrentCliamObject;
        public Renderer? RendererReference;
        public double LastTimeUsed;

        public SceneObject? Body => (CurrentNode?.SceneObject ?? CurrentCliamObject?.Object).Live();
    }

    public int CombatTextPoolAmount = 50;

    readonly List<CombatTextData> ALLcombatTextData = [];

    void FillPool()
    {
        while (ALLcombatTextData.Count < CombatTextPoolAmount) ALLcombatTextData.Add(new(MakeHidden()));
    }

    T? Following(SelvaneObjectNode speaker)
    {
        // A panel that Place has hidden keeps its old node in the record, so a matching node alone
        // is not enough.
        var record = ALLcombatTextData.Find(record => record.FloatingPanel.IsShown && record.CurrentNode == speaker);
        record?.LastTimeUsed = Clock.Time;
        return record?.FloatingPanel;
    }

    /// <summary>Gives out a panel. When all are taken, the oldest text gives way.</summary>
    T? Lend(SelvaneObjectNode? node, ClaimObject? building = null)
    {
        var free = ALLcombatTextData.Find(static record => !record.FloatingPanel.IsShown);
        // With all panels taken by texts from 10.0 seconds on, the one from 10.0 goes. MinBy gives
        // null only for an empty pool.
        if ((free ?? ALLcombatTextData.MinBy(static record => record.LastTimeUsed)) is not { } record) return null;
        record.CurrentNode = node;
        record.CurrentCliamObject = building;
        record.LastTimeUsed = Clock.Time;
        // Body reads the two fields set above, so this must follow them.
        record.RendererReference = record.Body?.GetInChildren<Renderer>();

        var panel = record.FloatingPanel;
        // A panel taken from an older text still carries it. UISelvaneFloatingMobPanel also ends
        // its time here, so the caller has to set a new text before the next UpdatePool, which
        // would release it.
        panel.ClearTexts();
        panel.SetMobDetails(node, showName: true);
        panel.IsShown = true;
        return panel;
    }

    void UpdatePool(Camera cam)
    {
        foreach (var record in ALLcombatTextData)
        {
            if (!record.FloatingPanel.IsShown) continue;
            if (record.FloatingPanel.IsOver || record.Body is not { } body) Release(record);
            else Place(record.FloatingPanel, cam, body, record.CurrentNode?.Position ?? body.Position, record.RendererReference.Live());
        }
    }

    static void Release(CombatTextData record)
    {
        record.CurrentNode = null;
        record.CurrentCliamObject = null;
        record.RendererReference = null;
        record.FloatingPanel.SetMobDetails(null, showName: false);
        record.FloatingPanel.IsShown = false;
    }
}
