namespace Qel;

/// <summary>Whether this edition of the game may sell for money.</summary>
public static class QelStoreGate
{
    /// <summary>Windows show their ways to the web shop only while this holds.</summary>
    public static bool ExternalShopAllowed => true;
}
