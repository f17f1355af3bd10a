using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The shop behind the store: it knows the products, asks the player and reports how each purchase ended, once.</summary>
public sealed class CIAPHelper : Component
{
    private PurchaseWindow? _window;

    /// <summary>A purchase waits for the connection test before it.</summary>
    internal bool IsConnecting { get; set; }

    public void BuyProductID(string productId)
    {
        // One question at a time: a second press means the same purchase.
        if (getProductIDFromProducts(productId) < 0 || _window.Alive() != null)
        {
            Log.Write("BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase");
            return;
        }
        _window = PurchaseWindow.Open(this, productId);
    }

    public void ProcessPurchase(string productId) => Main.purchaseResult(getProductIDFromProducts(productId), true);

    public void OnPurchaseFailed(string productId, string reason)
    {
        Main.purchaseResult(getProductIDFromProducts(productId), false);
        Log.Write($"OnPurchaseFailed: FAIL. Product: '{productId}', PurchaseFailureReason: {reason}");
    }

    /// <returns>-1 for an unknown product.</returns>
    public int getProductIDFromProducts(string productId) => Array.IndexOf(Main.androidSKUs, productId);
}
