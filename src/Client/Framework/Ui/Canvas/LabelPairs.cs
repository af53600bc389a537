namespace Selvane;

/// <summary>The canvas windows have most texts twice, as a plain label and as a rich one, of which a layout sets either or both.</summary>
public static class LabelPairs
{
    extension((CanvasLabel? Plain, CanvasLabel? Rich) pair)
    {
        public void Write(string? text)
        {
            pair.Plain?.Text = text ?? "";
            pair.Rich?.Text = text ?? "";
        }

        /// <summary>For what other players wrote: it shows letter for letter.</summary>
        public void WritePlain(string? text)
        {
            pair.Plain?.Plain = text ?? "";
            pair.Rich?.Plain = text ?? "";
        }

        /// <summary>Writes, and leaves the labels enabled only when there is something to read.</summary>
        public void WriteOrDisable(string? text)
        {
            pair.Write(text);
            pair.Plain?.Enabled = !string.IsNullOrEmpty(text);
            pair.Rich?.Enabled = !string.IsNullOrEmpty(text);
        }

        public void Tint(Colour colour)
        {
            pair.Plain?.Colour = colour;
            pair.Rich?.Colour = colour;
        }

        public void SetActive(bool active)
        {
            pair.Plain?.Object.Active = active;
            pair.Rich?.Object.Active = active;
        }

        public void DrawLast()
        {
            pair.Plain?.Object.Index = int.MaxValue;
            pair.Rich?.Object.Index = int.MaxValue;
        }
    }
}
