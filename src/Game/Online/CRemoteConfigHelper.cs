using System.Text.Json;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// Loads the five game-data documents, one after the other: the first always from the server, the others
/// in the version that the first one asks for.
/// </summary>
public sealed class CRemoteConfigHelper : Behaviour
{
    /// <summary>Version of the copies that ship with the game.</summary>
    private const int ShippedVersion = 1;

    private const int Documents = 5;

    public static CRemoteConfigHelper instance = null!;

    public CZozadiData1? zozadi_data_1;
    public CZozadiData2? zozadi_data_2;
    public CZozadiData3? zozadi_data_3;
    public CZozadiData4? zozadi_data_4;
    public CZozadiData5? zozadi_data_5;

    public void InitValues() => GetDataFromJSON1();

    public void GetDataFromJSON1() => Download(1);

    public void GetDataFromJSON2() => Take(2);

    public void GetDataFromJSON3() => Take(3);

    public void GetDataFromJSON4() => Take(4);

    public void GetDataFromJSON5() => Take(5);

    public void OnRecieveingAllServerData() => COrvikNetworkManager.instance.GetProfileStart();

    protected override void Created() => instance = this;

    private static string CacheName(int number) => COrvikNetworkManager.OfThisServer($"ServerData{number}");

    private static int WantedVersion(int number) => number switch
    {
        2 => Main.instance.targetData2,
        3 => Main.instance.targetData3,
        4 => Main.instance.targetData4,
        _ => Main.instance.targetData5,
    };

    /// <summary>Applies a document in the version that the first one asks for.</summary>
    private void Take(int number)
    {
        var version = WantedVersion(number);
        if (version <= ShippedVersion)
        {
            Log.Write($"SD :: Default Value for server JSON {number} :: {version}");
            Apply(number, GameDataDocument.Shipped(number));
        }
        else if (Stored.GetInt(CacheName(number)) == version
            && SaveJsonFile.Load(CacheName(number)) is { } cached && Apply(number, cached))
        {
            Log.Write($"SD :: Same Value for server JSON {number} :: {version}");
        }
        else
        {
            Log.Write($"SD :: Other Value for server JSON {number} :: {version}");
            Download(number);
            return;
        }
        GoOnAfter(number);
    }

    private void Download(int number) =>
        COrvikNetworkManager.instance.CheckInternet(
            online =>
            {
                if (online)
                    StartCoroutine(COrvikNetworkManager.Guard(GetData(number), () => AskForRetry(number)));
                else
                    AskForRetry(number);
            },
            showLoading: false);

    private IEnumerator<Wait> GetData(int number)
    {
        var request = COrvikNetworkManager.Get(Routes.GameData, ("udr", $"sniperdata{number}"), ("uvr", "1.1"));
        yield return Wait.Until(request);

        var isDocument = request.Error == null && IsDocument(request.Text);
        // The game can't start without the first document, which names the others' versions. If the server lacks another one, an older copy will do.
        if (!isDocument && (number == 1 || COrvikNetworkManager.IsNoConnection(request.Error)))
        {
            AskForRetry(number);
            yield break;
        }

        if (!isDocument || !Apply(number, request.Text))
            ApplyOlder(number);
        // The version is noted last: a broken file under a good version would be read at every start.
        else if (number > 1 && SaveJsonFile.Save(CacheName(number), request.Text))
            Stored.SetInt(CacheName(number), WantedVersion(number));
        GoOnAfter(number);
    }

    /// <summary>The last good copy, or the one that ships with the game.</summary>
    private void ApplyOlder(int number)
    {
        if (SaveJsonFile.Load(CacheName(number)) is not { } saved || !Apply(number, saved))
            Apply(number, GameDataDocument.Shipped(number));
    }

    private void GoOnAfter(int number)
    {
        if (number == Documents)
            OnRecieveingAllServerData();
        else
            Take(number + 1);
    }

    /// <returns>False leaves the values that are in force.</returns>
    private bool Apply(int number, string text)
    {
        var main = Main.instance;
        return number switch
        {
            1 => Apply(text, ref zozadi_data_1, main.ApplyValuesFromServerData1),
            2 => Apply(text, ref zozadi_data_2, main.ApplyValuesFromServerData2),
            3 => Apply(text, ref zozadi_data_3, main.ApplyValuesFromServerData3),
            4 => Apply(text, ref zozadi_data_4, main.ApplyValuesFromServerData4),
            _ => Apply(text, ref zozadi_data_5, main.ApplyValuesFromServerData5),
        };
    }

    private static bool Apply<T>(string text, ref T? kept, Action<T> apply) where T : class
    {
        if (!GameDataDocument.TryParse<T>(text, out var document, out var fault))
        {
            Log.WriteError($"A game-data document is not applied: {fault}.");
            return false;
        }

        kept = document;
        apply(document);
        return true;
    }

    /// <summary>Tells a document, even an incomplete one, from an answer that is no JSON object, such as a Wi-Fi login page.</summary>
    private static bool IsDocument(string text)
    {
        try
        {
            using var document = JsonDocument.Parse(text);
            return document.RootElement.ValueKind == JsonValueKind.Object;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private static void AskForRetry(int number) =>
        CommonNoInternetDialog.instance.EnableNoInternetObj(COrvikNetworkManager.NETWORK_CALLID.GET_DATA_1 + number - 1);
}
