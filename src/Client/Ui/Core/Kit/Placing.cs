namespace Qel;

public static class Placing
{
    extension(Element element)
    {
        /// <summary>Gives an absolute element its place and size within its parent.</summary>
        public void PlaceAt(Rect area)
        {
            element.Style.Left = area.X;
            element.Style.Top = area.Y;
            element.Style.Width = area.Width;
            element.Style.Height = area.Height;
        }

        /// <summary>Makes the fill of a bar as wide as its share of the whole; empty when there is no whole.</summary>
        public void FillTo(float have, float whole) => element.Style.Width = Length.Percent(whole > 0 ? Maths.Clamp01(have / whole) * 100 : 0);
    }
}
