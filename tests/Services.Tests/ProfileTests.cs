using System.Net;
using System.Text.Json.Nodes;

namespace Vostrel.Services.Tests;

public class ProfileTests : IClassFixture<RunningServices>
{
    private readonly RunningServices _services;

    public ProfileTests(RunningServices services) => _services = services;

    [Fact]
    public async Task AProfileComesBackWholeToItsDeviceOnly()
    {
        await _services.Save("ann", "ann-pc");

        var found = (await _services.Read("/getZozadiPlayerProfile?uid=ann&udi=ann-pc")).AsObject();
        Assert.Equal(("ann", "ann-pc"), ((string)found["userID"]!, (string)found["deviceID"]!));
        found.Remove("userID");
        found.Remove("deviceID");
        Assert.True(JsonNode.DeepEquals(JsonNode.Parse(RunningServices.Profile), found));

        Assert.Equal("Profile Not Found.", (await _services.Get("/getZozadiPlayerProfile?uid=ann&udi=thief")).Text);
        Assert.Equal(HttpStatusCode.Forbidden, (await _services.Save("ann", "thief")).Status);
        Assert.Equal(HttpStatusCode.Forbidden, (await _services.Get("/deleteZozadiPlayerProfile?uid=ann&udi=thief")).Status);
        Assert.Equal(HttpStatusCode.Forbidden, (await _services.Get("/replaceZozadiPlayerProfile?uid=ann&nid=thief")).Status);
        await _services.Save("thief", "thief");
        Assert.Equal(HttpStatusCode.Forbidden, (await _services.Get("/replaceZozadiPlayerProfile?uid=thief&nid=ann")).Status);
        Assert.Contains("12000", (await _services.Get("/getZozadiPlayerProfile?uid=ann&udi=ann-pc")).Text, StringComparison.Ordinal);
    }

    [Fact]
    public async Task ADeviceProfileMovesToTheSignedInPlayerAndALostAnswerCanBeAskedAgain()
    {
        await _services.Save("bob-pc", "bob-pc", RunningServices.Profile.Replace("12000", "555", StringComparison.Ordinal));
        await _services.Save("bob", "bob-pc");

        for (var attempt = 0; attempt < 2; attempt++)
        {
            Assert.Contains("UserID changed successfully",
                (await _services.Get("/replaceZozadiPlayerProfile?uid=bob-pc&nid=bob")).Text, StringComparison.Ordinal);
            Assert.Equal(555, (int)(await _services.Read("/getZozadiPlayerProfile?uid=bob&udi=bob-pc"))["coins"]!);
            Assert.Equal("Profile Not Found.", (await _services.Get("/getZozadiPlayerProfile?uid=bob-pc&udi=bob-pc")).Text);
        }

        for (var attempt = 0; attempt < 2; attempt++)
        {
            Assert.Contains("Player Profile Deleted",
                (await _services.Get("/deleteZozadiPlayerProfile?uid=bob&udi=bob-pc")).Text, StringComparison.Ordinal);
            Assert.Equal("Profile Not Found.", (await _services.Get("/getZozadiPlayerProfile?uid=bob&udi=bob-pc")).Text);
        }
    }

    [Fact]
    public async Task AnAccountsKeyOpensItsProfileOnEveryDeviceAndNothingElseDoes()
    {
        await _services.Save("dan", "dan-pc");
        _services.AccountKey = "dan's";
        await _services.Save("dan", "dan-pc");

        Assert.Equal(12000, (int)(await _services.Read("/getZozadiPlayerProfile?uid=dan&udi=dan-laptop"))["coins"]!);
        Assert.Equal(HttpStatusCode.OK, (await _services.Save("dan", "dan-laptop")).Status);
        foreach (var key in new[] { "somebody's", null })
        {
            _services.AccountKey = key;
            Assert.Equal("Profile Not Found.", (await _services.Get("/getZozadiPlayerProfile?uid=dan&udi=dan-pc")).Text);
            Assert.Equal(HttpStatusCode.Forbidden, (await _services.Save("dan", "dan-pc")).Status);
            Assert.Equal(HttpStatusCode.Forbidden, (await _services.Get("/deleteZozadiPlayerProfile?uid=dan&udi=dan-pc")).Status);
        }
    }

    [Fact]
    public async Task AnIdMadeFromAKeyIsItsOwnersEvenWhileNoPlayerHasIt()
    {
        const string key = "fay's";
        var id = PlayerKey.Id(key);
        foreach (var device in new[] { "thief", id + "_device" })
        {
            foreach (var other in new[] { "thief's", null })
            {
                _services.AccountKey = other;
                Assert.Equal(HttpStatusCode.Forbidden, (await _services.Save(id, device)).Status);
                Assert.Equal(HttpStatusCode.Forbidden, (await _services.Get($"/getZozadiSession?uid={id}&udi={device}&ugi=pvp")).Status);
            }
            await _services.Save("thief", "thief");
            Assert.Equal(HttpStatusCode.Forbidden, (await _services.Get($"/replaceZozadiPlayerProfile?uid=thief&nid={id}")).Status);

            _services.AccountKey = key;
            Assert.Equal(HttpStatusCode.OK, (await _services.Save(id, "fay-pc")).Status);
            Assert.Equal(HttpStatusCode.OK, (await _services.Get($"/deleteZozadiPlayerProfile?uid={id}&udi=fay-pc")).Status);
        }
        _services.AccountKey = null;
    }

    [Fact]
    public void OneNetworkBringsSoManyNewPlayersADay()
    {
        var clock = new ManualClock();
        var limiter = new NewPlayerLimiter(clock);
        for (var i = 0; i < NewPlayerLimiter.MaxPerDay; i++)
            Assert.True(limiter.Admit(IPAddress.Parse($"2001:db8::{i:x}")));

        Assert.False(limiter.Admit(IPAddress.Parse("2001:db8::ffff")));
        Assert.True(limiter.Admit(IPAddress.Parse("2001:db8:0:1::1")));
        Assert.True(limiter.Admit(IPAddress.Loopback));
        clock.Now += TimeSpan.FromDays(1);
        Assert.True(limiter.Admit(IPAddress.Parse("2001:db8::ffff")));
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("null")]
    [InlineData("not json")]
    [InlineData("coins as text")]
    [InlineData("details cut short")]
    [InlineData("oversized")]
    [InlineData("")]
    public async Task GarbageLeavesTheProfileAsItWas(string upload)
    {
        await _services.Save("eve", "eve-pc");
        var before = await _services.Get("/getZozadiPlayerProfile?uid=eve&udi=eve-pc");
        var profile = upload switch
        {
            "coins as text" => RunningServices.Profile.Replace("12000", "\"many\"", StringComparison.Ordinal),
            "details cut short" => RunningServices.Profile.Replace("10:15:30\\\"}", "10:", StringComparison.Ordinal),
            "oversized" => RunningServices.Profile.Replace("Zoë", new string('x', 200_000), StringComparison.Ordinal),
            _ => upload,
        };

        var expected = upload == "oversized" ? HttpStatusCode.RequestEntityTooLarge : HttpStatusCode.BadRequest;
        Assert.Equal(expected, (await _services.Save("eve", "eve-pc", profile)).Status);
        Assert.Equal(before, await _services.Get("/getZozadiPlayerProfile?uid=eve&udi=eve-pc"));
    }

    [Theory]
    [InlineData("multipart/form-data; boundary=x", "a=ba=b")]
    [InlineData("multipart/form-data; boundary=x", "--x\r\nContent-Disposition: form-data; name=uid\r\n\r\nev")]
    [InlineData("multipart/form-data", "a=1")]
    [InlineData("application/x-www-form-urlencoded; charset=bogus", "a=1")]
    [InlineData("application/x-www-form-urlencoded; charset=utf-7", "a=1")]
    [InlineData("application/x-www-form-urlencoded", "uid=%%%%%&udi=%ff%fe&upo=%00")]
    [InlineData("application/x-www-form-urlencoded", "uid=eve&udi=eve-pc&upo={\"playerName\":\"\\ud800\"}")]
    public async Task UnreadableFormsAreRefused(string type, string body)
    {
        var content = new ByteArrayContent(System.Text.Encoding.UTF8.GetBytes(body));
        content.Headers.TryAddWithoutValidation("Content-Type", type);
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri("/getZozadiPlayerProfile", UriKind.Relative)) { Content = content };

        Assert.Equal(HttpStatusCode.BadRequest, (await _services.Send(request)).Status);
    }

    [Theory]
    [InlineData("/getZozadiPlayerProfile?uid=eve")]
    [InlineData("/getZozadiPlayerProfile?uid=eve&uid=ann&udi=eve-pc")]
    [InlineData("/deleteZozadiPlayerProfile?uid=%00&udi=eve-pc")]
    [InlineData("/getZozadiSession?uid=eve&udi=eve-pc&ugi=chess")]
    public async Task UnreadableQueriesAreRefused(string query) =>
        Assert.Equal(HttpStatusCode.BadRequest, (await _services.Get(query)).Status);
}
