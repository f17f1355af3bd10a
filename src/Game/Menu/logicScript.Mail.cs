using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Vostrel.Game;

// Mail to the game's support.
public sealed partial class logicScript
{
    private const int ShortIdLength = 16;

    /// <summary>Where players can write to. The publisher sets it as an environment variable.</summary>
    public static string? SupportAddress => Environment.GetEnvironmentVariable("VOSTREL_SUPPORT");

    public void handleEmail()
    {
        var device = World.Device;
        // The servers know the device by its id, so a mail gets only a digest of it.
        var id = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(device.Id)))[..ShortIdLength];
        var details = string.Create(
            CultureInfo.InvariantCulture,
            $"{device.Model}::{device.SystemName}::{device.MemoryMegabytes}::{device.GraphicsMegabytes}::{id}");
        var body = $"{new string('\n', 14)}Device Details\r\n{details}";
        World.OpenLink($"mailto:{SupportAddress}?subject={Uri.EscapeDataString($"{GameTitle.Name} Feedback")}&body={Uri.EscapeDataString(body)}");
    }
}
