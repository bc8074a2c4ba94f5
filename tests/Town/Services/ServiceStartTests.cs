/*
 * Checks how services come to life: one start per town, settings errors that name their line, and
 * two kinds of singleton. The singletons are tried with two small nested classes put on nodes in a
 * scene, then by leaving that scene.
 */
using Wuvi.Services;

namespace Wuvi.Tests.Play.Services;

public class ServiceStartTests
{
    public sealed class Lighthouse : PersistentSingletonBehaviour<Lighthouse>;

    public sealed class Mayor : SingletonBehaviour<Mayor>;

    [Fact]
    public void The_services_start_once()
    {
        using var town = Town.Open(Fixtures.Balcony);
        var (plugin, texts) = (PluginManager.Instance, PluginManager.Instance.Localization);
        // The handler would fail the test if the second Init started anything again. The texts
        // must also remain the same object.
        PluginManager.OnInitialize += () => Assert.Fail("they have started long ago");
        plugin.Init(plugin.Host);
        Assert.Equal((true, texts), (plugin.IsReady, plugin.Localization));
        Assert.True(plugin.RemoteConfigManager.FetchDone);
    }

    [Theory]
    [InlineData("storePages", "there is no setting \"storePages\"")]
    [InlineData("storePage", "a text is expected here")]
    [InlineData("ads", "an object {...} is expected here")]
    public void A_mistake_in_the_settings_is_told_with_its_line(string name, string mistake)
    {
        string text = $"// Ours.\n{{ \"feedback\": \"https://example.org\",\n \"{name}\": 1 }}";
        Assert.Equal($"services.json:3: {mistake}",
            Assert.Throws<ContentException>(() => ServiceSettings.Parse(text, "services.json")).Message);
    }

    [Fact]
    public void Of_what_there_is_one_the_first_stays_for_the_run_or_the_last_as_long_as_it_is_there()
    {
        using var town = Town.Open(Fixtures.Balcony);
        // Asking for the instance comes first, so the lighthouse on the copy is the second one,
        // and its node is destroyed.
        var lighthouse = Lighthouse.Instance;
        var (copy, former) = (new Node("copy", town.Scene.Node), new Node("former", town.Scene.Node).Add<Mayor>());
        copy.Add<Lighthouse>();
        var mayor = new Node("mayor", town.Scene.Node).Add<Mayor>();
        // The former mayor has already been replaced. Its end must not clear Instance, which by
        // now belongs to the newer one.
        former.Node.Destroy();
        town.Tick();
        Assert.Equal((true, lighthouse, mayor), (copy.IsDestroyed, Lighthouse.Instance, Mayor.Instance));

        town.GoTo(Fixtures.Kitchen);
        Assert.Equal((lighthouse, null), (Lighthouse.Instance, Mayor.Instance));
    }
}
