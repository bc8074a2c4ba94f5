using Wuvi.Worlds.Princess;

namespace Wuvi.Tests.Play.Worlds.Princess;

public class ChamberTests
{
    static Playtime Open() => Town.Open("princess/chamber").Wait(2.5f);

    static string[] Row(Playtime town) => [.. town.Find<IEWardrobe_Princess>("gown-rack").list.Select(gown => gown.Name)];

    [Fact]
    public void A_gown_leaves_the_rack_with_the_finger_and_hangs_where_it_is_put_back()
    {
        using var town = Open();
        string[] row = Row(town);
        Assert.Equal(8, row.Length);
        town.Drag(row[4]).To(2500, 1090);
        Assert.Equal(row.Where(gown => gown != row[4]), Row(town));
        var left = town.Find<IObject>(row[2]);
        town.Drag(row[4]).Over(SceneLayout.ToDrawing(left.Position.AsVector2()).X - 20, 560).LetGo();
        string[] now = Row(town);
        Assert.Equal((row[4], row[2]), (now[2], now[3]));
        Assert.Equal(now, Row(town.Restart()));
    }
}
