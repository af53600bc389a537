using System.Runtime.CompilerServices;

namespace Qel;

// The chip beside a label with a name. The two are put into a wrapper, which takes the label's place.
public static partial class QelPatronTag
{
    public const string ChipName = "qel-patron-chip", WrapName = "qel-patron-wrap";

    /// <summary>In shares of the name's letters.</summary>
    const float PlateScale = 1.05f, PlateGap = 0.28f, WordScale = 0.8f;
    const float LeastHeight = 12, LeastWordSize = 8;

    sealed class Binding(Label label)
    {
        readonly Label chip = new()
        {
            Name = ChipName, IgnoresPointer = true, RichText = true,
            Style = { Shrink = 0, Margin = 0, Padding = 0, TextAnchor = TextAnchor.MiddleCentre, BackgroundSize = BackgroundSize.Contain },
        };

        readonly Element wrap = new()
        {
            Name = WrapName, IgnoresPointer = true,
            Style = { Direction = FlexDirection.Row, AlignItems = Align.Center, Shrink = 1, MinWidth = 0 },
        };

        int tier;
        float sizedFor;

        public void Wrap(Element parent)
        {
            if (label.Resolved.Grow > 0) wrap.Style.Grow = label.Resolved.Grow;
            parent.Insert(label.IndexInParent, wrap);
            wrap.Add(chip);
            wrap.Add(label);
            label.On<GeometryChange>(Follow);
        }

        public void Unwrap()
        {
            label.Off<GeometryChange>(Follow);
            Animate(chip, None);
            if (label.Parent == wrap) wrap.Parent?.Insert(wrap.IndexInParent, label);
            wrap.RemoveFromParent();
        }

        public void Show(int shown)
        {
            if (shown != tier)
            {
                tier = shown;
                chip.UserData = shown;
                sizedFor = 0;
                chip.Text = Plate(tier) is null ? Rich(tier) : "";
                chip.Style.BackgroundImage = Plate(tier);
                Animate(chip, tier);
            }
            Size(label.Resolved.FontSize);
        }

        void Follow(GeometryChange _) => Size(label.Resolved.FontSize);

        void Size(float letters)
        {
            if (letters <= 0 || MathF.Abs(letters - sizedFor) < 0.5f) return;
            sizedFor = letters;
            var height = MathF.Max(LeastHeight, MathF.Round(letters * PlateScale));
            var style = chip.Style;
            style.Height = height;
            style.Width = Plate(tier) is null ? Length.Auto : MathF.Round(height * Aspect(tier));
            style.FontSize = MathF.Max(LeastWordSize, MathF.Round(letters * WordScale));
            style.MarginRight = MathF.Round(letters * PlateGap);
        }
    }

    /// <summary>An entry lives as long as its label.</summary>
    static readonly ConditionalWeakTable<Label, Binding> bound = [];

    /// <summary>Shows a name, with a chip for a patron. Cheap enough for every repaint.</summary>
    /// <param name="sep">Stands between word and name in a label that has no parent yet, and so no place for a chip.</param>
    public static void Bind(Label? label, int tier, string? name, string sep)
    {
        if (label is null) return;
        if (tier < Vip) Unbind(label);
        else if (BindingOf(label) is { } binding) binding.Show(tier);
        else
        {
            label.Text = Prefixed(tier, name, sep);
            return;
        }
        label.Plain = name ?? "";
    }

    public static void Unbind(Label label)
    {
        if (bound.Remove(label, out var binding)) binding.Unwrap();
    }

    static Binding? BindingOf(Label label)
    {
        if (bound.TryGetValue(label, out var binding) || label.Parent is not { } parent) return binding;
        bound.Add(label, binding = new(label));
        binding.Wrap(parent);
        return binding;
    }
}
