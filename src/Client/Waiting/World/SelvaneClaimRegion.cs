namespace Selvane;

/// <summary>A claim as a designer lays it into a scene. The server reads it from there; the client only carries it. No played scene has it.</summary>
public sealed class SelvaneClaimRegion : Component
{
    public int id, claimType = -1;
    public Vector3 size = Vector3.One;
    public int purchaseCurrency = 1;
    public long cost = 1;
    /// <summary>Templates of the deeds, one of which a buyer must hold.</summary>
    public List<int> deedItemIDs = [];
    public List<string> deedItemSearch = [];
    public List<SelvaneClaimUpgrade> upgrades = [];
    public int object_limit_profile = -1;
    public int taxCurrency = -1;
    public long taxCurrencyAmount, taxInterval, taxMaxTimePay, taxMinTimeSell;
}

/// <summary>A larger form that such a claim can grow to.</summary>
public sealed class SelvaneClaimUpgrade
{
    /// <summary>The larger box; its middle as seen from the region.</summary>
    public Vector3 size = Vector3.One, position;
    public int currency = -1;
    public long currencyAmount;
    /// <summary>The colour in which the scene's editor draws it.</summary>
    public Colour color = new(0, 0, 0, 0);
    public List<int> deedItemIDs = [];
    public List<string> deedItemSearch = [];
    public int object_limit_profile = -1;
    public int taxCurrency = -1;
    public long taxCurrencyAmount, taxInterval, taxMaxTimePay, taxMinTimeSell;
}
