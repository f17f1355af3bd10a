namespace Vostrel.Desktop.Tests;

public sealed class OptionsTests
{
    [Theory]
    [InlineData("--size 800x600", "default")]
    [InlineData("--scene Settings", "scenes")]
    [InlineData("--scene Settings --profile Ada", "Ada")]
    public void APageThatOpensAloneLeavesThePlayersOwnGameAlone(string arguments, string profile) =>
        Assert.Equal(profile, Options.Parse(arguments.Split(' ')).Profile);

    [Theory]
    [InlineData("--profile")]
    [InlineData("--size -5x99999")]
    [InlineData("--size 0x600")]
    [InlineData("--screenshot missing/picture.png")]
    public void WhatMakesNoSenseIsRefused(string arguments) =>
        Assert.Throws<ArgumentException>(() => Options.Parse(arguments.Split(' ')));
}
