/*
 * Fetches files through a town and an example server, and counts the server's requests to tell
 * where an answer came from. The test class is created anew for each case, so each has its own
 * server, and Dispose shuts it down.
 */
using Wuvi.Desktop;
using Wuvi.Services.Web;
using Utilities = Wuvi.Services.Utilities;

namespace Wuvi.Tests.Play.Services;

/// <summary>A file is taken from wherever it is to be had.</summary>
public sealed class DownloadTests : IDisposable
{
    readonly ExampleServer server = Fixtures.OpenServer();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("pages/store.html", "The town in the store", true)]
    [InlineData("boards/worlds.scene.json", "backdrop", false)]
    [InlineData("no/such/file", null, false)]
    [InlineData("../../etc/passwd", null, false)]
    public void A_file_comes_from_the_last_time_else_from_the_server_else_with_the_game(string path, string? words, bool isKept)
    {
        using var town = Town.Open(Fixtures.Balcony, surroundings: server.Around());
        Ask();
        // If the second time adds no request, the answer came from the file kept the first time.
        int asked = server.Requests.Count;
        Ask();
        Assert.Equal(isKept, server.Requests.Count == asked && words != null);
        // The path that climbs out of the folder may well exist on the machine, so a file counts
        // only where words are expected.
        Assert.Equal(isKept, File.Exists(Path.Combine(town.Folder, path)) && words != null);

        void Ask()
        {
            List<WebAnswer?> answers = [];
            var task = Utilities.GetDataFromCacheOrInternetOrAssets(server.Address, path, answers.Add);
            town.WaitUntil(() => !task.IsRunning, "there is an answer");
            // Exactly one answer has to come, and it is null for a file that is nowhere, which
            // makes both sides false.
            Assert.Equal(words != null, Assert.Single(answers)?.Text.Contains(words!) ?? false);
        }
    }

    [Fact]
    public void The_first_page_that_answers_proves_a_connection()
    {
        using var town = Town.Open(Fixtures.Balcony, surroundings: server.Around());
        int asked = server.Requests.Count;
        List<bool> answers = [];
        Utilities.CheckInternetConnection(answers.Add);
        town.WaitUntil(() => answers.Count > 0, "there is an answer");
        // Two requests mean that the first page did not do and the second ended the search.
        Assert.Equal((true, 2), (answers.Single(), server.Requests.Count - asked));

        town.Town.Web.IsUnplugged = true;
        Utilities.CheckInternetConnection(answers.Add);
        Assert.False(town.WaitUntil(() => answers.Count > 1, "there is an answer").Town.Web.HasNetwork || answers[1]);
    }
}
