namespace Selvane;

/// <summary>The ids of the two coins that every server has, as it sends them with purses and prices.</summary>
public static class CurrencyIds
{
    public const int Verida = 1, Dovoz = 4;
}
