using Vostrel.Engine;

namespace Vostrel.Desktop.Tests;

public sealed class ErrorLogTests
{
    [Fact]
    public void TheNewestErrorsStayWithoutKeysOrTheUsersName()
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-errors").FullName;
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        // The console stays readable.
        Log.Sink = _ => { };
        // The first try to open the profile has failed.
        for (var attempt = 0; attempt < 2; attempt++)
            ErrorLog.Open(folder, new DeviceInfo { AccountKey = "top-secret", Id = "device-7" });

        Log.Write("No error");
        for (var number = 1; number <= 40; number++)
            Log.WriteError($"Error {number}: top-secret of device-7 in {home}{Path.DirectorySeparatorChar}game\n{new string('.', 3000)}");
        Log.WriteError(new string('x', 2 * ErrorLog.MaxLength));
        Log.WriteError("The last");
        Log.WriteError("The last");
        Log.Sink = Console.WriteLine;

        var text = File.ReadAllText(Path.Combine(folder, ErrorLog.FileName));
        Directory.Delete(folder, recursive: true);
        Assert.InRange(text.Length, ErrorLog.MaxLength / 4, ErrorLog.MaxLength);
        var errors = text.Split("\n\n", StringSplitOptions.RemoveEmptyEntries);
        Assert.All(errors, error => Assert.Matches(@"^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d [ETx]", error));
        Assert.EndsWith(" The last", errors[^1]);
        Assert.Equal(ErrorLog.MaxErrorLength + 20, errors[^2].Length);
        Assert.Contains($"Error 40: (key) of (id) in ~{Path.DirectorySeparatorChar}game", errors[^3]);
        Assert.DoesNotContain("Error 1:", text);
        Assert.DoesNotContain("No error", text);
    }
}
