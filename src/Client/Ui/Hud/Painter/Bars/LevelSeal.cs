namespace Qel;

/// <summary>A level in carved digits. From 100 on the count begins again, under the word for that rank.</summary>
sealed class LevelSeal(Element number, Element? word)
{
    int? shown;

    public void Show(int level)
    {
        if (level == shown) return;
        shown = level;
        var digits = $"{(QelLevel.IsRidez(level) ? QelLevel.Ridez(Math.Min(level, QelLevel.NoCap)) : Math.Max(level, 0))}";
        word?.Displayed = QelLevel.IsRidez(level);
        number.Classes.Set("seal-num--3", digits.Length > 2);
        number.Clear();
        foreach (var digit in digits) number.Add(new Element { IgnoresPointer = true, Classes = { "seal-digit", $"d--{digit}" } });
    }
}
