/*
 * Shows a caption, a value and a fill for one bar, built from a layout and added to the host once.
 * Show can be called at each paint, since it only overwrites what is there.
 */
namespace Qel;

/// <summary>One of the pet's bars, with its caption and its value.</summary>
sealed class PetGauge
{
    readonly Element root = Layout.Need("inventory/pet-bar").CreateOne();

    public PetGauge(Element host, string classes)
    {
        root.Classes.AddAll(classes);
        host.Add(root);
    }

    public void Show(string caption, string value, float fraction, bool synced)
    {
        root.Classes.Set("bar--ask", !synced);
        root.Need<Label>("caption").Text = caption;
        root.Need<Label>("value").Text = value;
        // The fraction is clamped first, so 1.3 fills the bar to 100% and a negative one leaves it
        // empty.
        root.Need("fill").Style.Width = Length.Percent(Maths.Clamp01(fraction) * 100);
    }
}
