/*
 * Starts child processes with both output streams redirected and gathers what they print. Start
 * only launches; Finish reads, waits and disposes of the process, so nobody can use it afterwards;
 * Run does one after the other.
 */
using System.Diagnostics;

namespace Wuvi.Tests;

/// <summary>Other processes, for the tests that need the real program or a tool.</summary>
static class Programs
{
    public static string Game => Path.Combine(AppContext.BaseDirectory, "Wuvi.dll");

    public static Process Start(string? display, string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        // Without a display the child keeps the inherited environment.
        if (display != null) (start.Environment["DISPLAY"], start.Environment["SDL_VIDEODRIVER"]) = (display, "x11");
        return Process.Start(start)!;
    }

    public static (int ExitCode, string Output, string Errors) Run(string program, params string[] arguments) =>
        Finish(Start(null, program, arguments));

    public static (int ExitCode, string Output, string Errors) Finish(Process process, int minutes = 1)
    {
        using (process)
        {
            // Both reads begin before the wait, since a child that fills a redirected pipe nobody
            // empties would block and never exit.
            var (output, errors) = (process.StandardOutput.ReadToEndAsync(), process.StandardError.ReadToEndAsync());
            if (process.WaitForExit(TimeSpan.FromMinutes(minutes))) return (process.ExitCode, output.Result.Trim(), errors.Result.Trim());
            process.Kill(entireProcessTree: true);
            throw new TimeoutException($"{process.StartInfo.FileName} {string.Join(' ', process.StartInfo.ArgumentList)} did not end");
        }
    }
}
