using Vostrel.Engine;

namespace Vostrel.Game;

// The store's products and packs.
// Balance.cs overrides pillsCostGold, goldDiscountVal, coinsDiscountVal and pillsDiscountVal.
public sealed partial class Main
{
    /// <summary>Coin packs, then cash packs. Products is in the same order.</summary>
    public static string[] androidSKUs =
    [
        "com.orvik.kordane.coins1",
        "com.orvik.kordane.coins2",
        "com.orvik.kordane.coins3",
        "com.orvik.kordane.coins4",
        "com.orvik.kordane.coins5",
        "com.orvik.kordane.coins6",
        "com.orvik.kordane.gold1",
        "com.orvik.kordane.gold2",
        "com.orvik.kordane.gold3",
        "com.orvik.kordane.gold4",
        "com.orvik.kordane.gold5",
        "com.orvik.kordane.gold6",
    ];

    /// <summary>Prices in dollars.</summary>
    internal static readonly (string Title, string Price)[] Products =
    [
        ("A bag of coins", "1.99"),
        ("A bucket of coins", "4.99"),
        ("A crate of coins", "9.99"),
        ("A pile of coins", "19.99"),
        ("A hill of coins", "49.99"),
        ("A mountain of coins", "99.99"),
        ("A bag of gold", "1.99"),
        ("A bucket of gold", "4.99"),
        ("A crate of gold", "9.99"),
        ("A pile of gold", "19.99"),
        ("A hill of gold", "49.99"),
        ("A mountain of gold", "99.99"),
    ];

    /// <summary>The ids that purchases have in the logged events.</summary>
    public static string[] iosSKUs = [.. androidSKUs];

    public static int[] coinsIAP = [10000, 27500, 57500, 120000, 312500, 650000];
    public static int[] goldIAP = [20, 60, 130, 275, 700, 1482];
    public static int[] pillsIAP = [2, 20, 50, 100, 200, 500];
    public static int[] pillsCostGold = [2, 35, 70, 120, 200, 400];

    // Discount in percent that the panels show on each pack.
    public static int[] goldDiscountVal = [0, 20, 30, 37, 40, 50];
    public static int[] coinsDiscountVal = [0, 10, 15, 20, 25, 30];
    public static int[] pillsDiscountVal = [0, 5, 10, 20, 25, 30];

    // Seconds until the shop offers the next rewarded advertisement.
    public float ThermalAdCooldown = 15;
    public float EnergyAdCooldown = 15;

    // How a failed web request says that there is no connection, or no secure one.
    public static string NoInternetResponse = HttpResponse.NoConnection;
    public static string SlowInternetResponse = HttpResponse.NoSecureConnection;

    public const int BYCOINS = 0;
    public const int BYCASH = 1;
    public const int BYHARDCASH = 2;
}
