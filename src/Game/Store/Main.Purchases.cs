using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// Purchases of coins and gold, from the store's button to the player's balance; and access to the advertisements.
public sealed partial class Main
{
    /// <summary>Products before it are coins.</summary>
    public const int FirstGoldProduct = 6;

    /// <summary>Runs the purchases, in whatever scene they end.</summary>
    public CIAPHelper inAppObj => field ??= Object.Add<CIAPHelper>();

    /// <summary>One advertisement at a time, over whatever scene.</summary>
    public COrvikAdMobManager adMobManager => field ??= Object.Add<COrvikAdMobManager>();

    /// <summary>Asks the player to confirm a product of <see cref="androidSKUs"/>; without a connection it can be tried again.</summary>
    public static void purchaseProduct(int productID)
    {
        purchasingProductID = productID;
        // While a slow answer is on its way, another press means the same purchase.
        if (instance.inAppObj.IsConnecting)
            return;
        instance.inAppObj.IsConnecting = true;
        COrvikNetworkManager.instance.CheckInternet(
            isOnline =>
            {
                instance.inAppObj.IsConnecting = false;
                // After a slow answer the player may have left the store, and a dialog would cover another page, or a match.
                if (logicScript.instance.Alive() is not { IsBoundForMatch: false, inappCanvas.Object.IsActive: true })
                    return;
                if (!isOnline)
                {
                    purchaseResultVar = true;
                    CommonNoInternetDialog.instance.EnableNoInternetObj(COrvikNetworkManager.NETWORK_CALLID.PURCHASE_PRODUCT);
                    return;
                }
                logEvent($"PurchaseInitiated_{androidSKUs[purchasingProductID]}");
                instance.inAppObj.BuyProductID(androidSKUs[purchasingProductID]);
            },
            showLoading: false);
    }

    /// <summary>Applies the result of a purchase. Only a success pays.</summary>
    public static void purchaseResult(int productID, bool didSucceed)
    {
        purchaseResultVar = true;
        if (productID < 0)
            return;
        var id = new Dictionary<string, object> { ["id"] = iosSKUs[productID] };
        if (!didSucceed)
        {
            logEventWithParams("Purchase_Failed", id);
            return;
        }

        logEventWithParams("Purchase_Successfull", id);
        logEvent($"PurchaseSuccessful_{androidSKUs[productID]}");
        playerStats.SetTotalIAPs(playerStats.GetTotalIAPs() + 1);
        Stored.SetInt("PurchaseDone", 1);
        var amount = getProductValue(productID);
        if (productID < FirstGoldProduct)
        {
            SetTotalCoins(GetTotalCoins() + amount);
            (purchaseCoinFeedback, purchaseCoinFeedbackValue) = (true, amount);
        }
        else
        {
            SetTotalCash(GetTotalCash() + amount);
            (purchaseGoldFeedback, purchaseGoldFeedbackValue) = (true, amount);
        }
        instance.saveProfileForRestore();
    }

    /// <summary>The amount of coins or gold that a product contains.</summary>
    public static int getProductValue(int productID) =>
        productID < FirstGoldProduct ? coinsIAP[productID] : goldIAP[productID - FirstGoldProduct];

    /// <summary>Shown after <see cref="getProductCurrencyCode"/>; begins with a space if the store lists the product.</summary>
    public static string getProductPrice(int productID) =>
        PlaceInCatalogue(productID) is { } place ? $" {Stored.GetString($"ProductCurrencyCode{place}")}{Stored.GetString($"ProductPrices{place}")}" : "99.99";

    /// <returns>Null for a product that the store does not list.</returns>
    internal static int? PriceInCents(int productID) =>
        PlaceInCatalogue(productID) is { } place && decimal.TryParse(Stored.GetString($"ProductPrices{place}"), CultureInfo.InvariantCulture, out var price)
            ? (int)(price * 100)
            : null;

    public static string getProductCurrencyCode(int productID) =>
        PlaceInCatalogue(productID) == null ? "$" : ScriptLocalization.Get("BUY");

    /// <summary>The store lists its products in an order of its own.</summary>
    private static int? PlaceInCatalogue(int productID)
    {
        for (var place = 0; place < Stored.GetInt("Products"); place++)
        {
            if (Stored.GetString($"ProductIds{place}") == androidSKUs[productID])
                return place;
        }
        return null;
    }
}
