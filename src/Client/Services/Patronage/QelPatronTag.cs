namespace Qel;

/// <summary>What stands beside a patron's name.</summary>
public static partial class QelPatronTag
{
    public static string Word(int tier) => tier switch { >= 2 => "VVIP", 1 => "VIP", _ => "" };
}
