namespace Qel;

/// <summary>The store.</summary>
public interface IBazaarDoor : IDoor
{
    /// <summary>Opens it on the product that is or holds this item. False when it sells none.</summary>
    bool OpenProduct(int sku);
}
