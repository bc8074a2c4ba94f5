/*
 * Feeds small pages as UTF-8 bytes to WebPage.Read, where null means refused, and times how fast
 * it and MoreAppsList.Read turn down deep nesting.
 */
using System.Diagnostics;
using System.Text;
using Wuvi.Services.Promotion;
using Wuvi.Services.Web;

namespace Wuvi.Tests.Play.Services;

/// <summary>Pages of the web inside the window.</summary>
public class WebViewTests
{
    /// <summary>
    /// Relative addresses are resolved against this one: games.png lands beside games.html under
    /// /pages/, while /rocket starts at the root of the site.
    /// </summary>
    const string Address = "https://example.org/pages/games.html";

    [Theory]
    [InlineData("<html><body><img src='games.png'/><a href='/rocket'>Rocket</a><a href='back'>Back</a></body></html>",
        "https://example.org/pages/games.png https://example.org/rocket https://example.org/pages/back")]
    [InlineData("<html><p>Much to read</p></html>", null)]
    [InlineData("<!DOCTYPE html [<!ENTITY a 'b'>]><html><img src='&a;'/></html>", null)]
    [InlineData("<html><img src='a.png'><br></html>", null)]
    public void Only_a_picture_with_links_is_shown_inside_the_window(string text, string? expected)
    {
        var page = WebPage.Read(Encoding.UTF8.GetBytes(text), Address);
        // The picture is put before the links, so one string checks both the addresses and their
        // order.
        Assert.Equal(expected, page == null ? null : string.Join(' ', page.Links.Select(link => link.Address).Prepend(page.Picture)));
    }

    [Fact]
    public void A_page_or_a_list_with_thousands_of_entries_inside_each_other_is_refused_at_once()
    {
        const int Links = 60_000;
        // All 60,000 opening tags come before the first closing one, so the picture lies 60,000
        // levels deep.
        string text = string.Concat(Enumerable.Repeat("<a>a", Links).Append("<img src='a.png'/>").Concat(Enumerable.Repeat("</a>", Links)));
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var begin = Stopwatch.GetTimestamp();
        Assert.Null(WebPage.Read(bytes, Address));
        Assert.Null(MoreAppsList.Read(bytes, Address, out _));
        Assert.InRange(Stopwatch.GetElapsedTime(begin).TotalSeconds, 0, 2);
    }
}
