/*
 * Runs the built game as a separate process to check its exit codes and messages, and calls
 * FailedStart directly for the advice after a failed start. Programs.Run returns the exit code,
 * the output and the errors, in this order.
 */
using Microsoft.Xna.Framework.Graphics;
using Wuvi.Desktop;

namespace Wuvi.Tests.Desktop;

public class CommandLineTests
{
    [Theory]
    [InlineData("--scene moon/base", "no scene \"moon/base\"")]
    [InlineData("--measure --world moon", "no world \"moon\"")]
    [InlineData("--world workshop", "--world goes with --tour or --measure")]
    [InlineData("--loud", "unknown argument \"--loud\"")]
    [InlineData("--shot --window", "--shot needs a value")]
    [InlineData("--data FILE/saves", "cannot be written")]
    [InlineData("--tour FILE/pictures", "cannot be written")]
    public void A_mistake_is_one_clear_line_and_exit_code_2(string arguments, string told)
    {
        // FILE becomes the path of the game itself. As that is a file, no folder can be made below
        // it, which gives a place that cannot be written on any machine.
        var (exitCode, _, errors) =
            Programs.Run("dotnet", [Programs.Game, .. arguments.Split(' ').Select(word => word.Replace("FILE", Programs.Game))]);
        Assert.Equal(2, exitCode);
        // The errors must be a single line, so a stack trace would fail here.
        Assert.Contains(told, Assert.Single(errors.Split('\n')));
    }

    /// <summary>
    /// Two of the failures are wrapped in another exception, so the advice has to look at the inner
    /// one. A null text means that no advice is expected.
    /// </summary>
    public static TheoryData<Exception, string?> Failures => new()
    {
        { new DirectoryNotFoundException(), "unpack the whole folder" },
        { new AggregateException(new DllNotFoundException()), "unpack the whole folder" },
        { new TypeInitializationException("", new("no library")), "unpack the whole folder" },
        { new NoSuitableGraphicsDeviceException("", new()), "driver" },
        { new UsageException("the disk is full"), "the disk is full" },
        { new UsageException("") { IsOpenAlready = true }, null },
    };

    /// <summary>
    /// Enumeration is put off until the run, because exceptions do not serialise well as test data.
    /// </summary>
    [Theory, MemberData(nameof(Failures), DisableDiscoveryEnumeration = true)]
    public void Who_double_clicks_in_vain_hears_what_to_do_but_not_while_the_game_is_open(Exception failure, string? told)
    {
        string[] languages = ["English", "German", "Spanish", "French", "Portuguese"];
        string? advice = FailedStart.Advice(failure, Surroundings.English);
        if (told == null) Assert.Null(advice);
        else Assert.Contains(told, advice);
        // Five languages must give five different texts; without advice they all give null, which
        // counts as 1.
        var inAll = languages.Select(language => FailedStart.Advice(failure, language)).Distinct();
        Assert.Equal(told == null ? 1 : languages.Length, inAll.Count());
    }

    [Fact]
    public void What_only_the_workshop_uses_is_listed()
    {
        var (exitCode, list, _) = Programs.Run("dotnet", Programs.Game, "--homeless");
        Assert.Equal((0, true, false), (exitCode, list.Contains("Worlds.Workshop.WaterTank"), list.Contains("IOAnimatedDoor")));
    }

    [Theory]
    [InlineData("--window")]
    [InlineData("--do", "wait 1")]
    [InlineData("--shot", "FOLDER/picture.png")]
    public void Nothing_plays_on_the_saves_of_a_game_that_is_running(params string[] arguments)
    {
        // The town stays open and its log held while a second game is started on the same folder,
        // which must refuse whether it would open a window, play or take a picture.
        using var running = Town.Open(Fixtures.Workshop).Restart();
        using var log = running.Hold("../log.txt");
        var (exitCode, _, errors) = Programs.Run(
            "dotnet", [Programs.Game, "--data", running.Folder, .. arguments.Select(word => word.Replace("FOLDER", running.Folder))]);
        Assert.Equal(2, exitCode);
        Assert.Contains("running already", errors);
    }
}
