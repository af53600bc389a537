using static Qel.WareTexts;
using static Qel.WareWells;
using StoreWare = Qel.QelBazaarWindow.Ware;

namespace Qel;

/// <summary>The card that opens the web shop in the browser, or says why the ware is not sold yet.</summary>
sealed class BuyQuestion
{
    readonly Element layer;
    Action? askDo;

    public BuyQuestion(Wiring wiring, Element layer)
    {
        this.layer = layer;
        wiring.Click(layer.Need("bz_ask_no"), CloseAsk);
        wiring.Click(layer.Need("bz_ask_dim"), CloseAsk);
        wiring.Click(layer.Need("bz_ask_go"), () =>
        {
            var action = askDo;
            CloseAsk();
            if (action is null) return;
            QelUIAudio.Confirm();
            action();
        });
    }

    public bool IsOpen => layer.Classes.Has("bz__ask--on");

    /// <summary>The button that Return presses.</summary>
    public Element? MainButton => askDo is null ? null : layer.Need("bz_ask_go");

    /// <param name="refusal">Why the web shop may not be offered; null when it may.</param>
    public void Show(StoreWare ware, string? refusal, Action openWebShop)
    {
        var isSold = refusal is null;
        askDo = isSold ? openWebShop : null;
        layer.Need<Label>("bz_ask_t").Text = isSold ? "BUY" : "NOT YET";
        ItemPlate.ShowRarity(layer.Need("bz_ask_well"), ware.item);
        SetBg(layer.Need("bz_ask_ico"), () => IconOf(ware));
        layer.SetPlain("bz_ask_n", ware.Qty > 1 ? $"{ware.src.name}  x{QelNum.N(ware.Qty)}" : ware.src.name ?? "");
        layer.Need<Label>("bz_ask_p").Text = Php(ware.src.php);
        layer.Need<Label>("bz_ask_s").Text = refusal ?? PayTerms;
        layer.Need("bz_ask_go").Displayed = isSold;
        layer.Classes.Add("bz__ask--on");
        layer.Need("bz_ask_card").PlayIn("bz__rise");
    }

    public void CloseAsk()
    {
        askDo = null;
        layer.Classes.Remove("bz__ask--on");
    }
}
