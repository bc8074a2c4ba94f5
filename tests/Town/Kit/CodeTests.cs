using Wuvi.Kit.Codes;

namespace Wuvi.Tests.Play.Kit;

public sealed class CodeTests
{
    [Fact]
    public void The_poster_shows_a_code_of_this_visit_behind_its_blind()
    {
        using var town = Town.Open("office/office");
        HashSet<int> codes = [];
        for (int visit = 0; visit < 4; visit++)
        {
            var poster = town.Tap("code-poster").Wait(1).Stage.Root.First<IOSecretCode>()!;
            Assert.Equal(1, poster.states);
            Assert.Equal($"{poster.code}", string.Concat(poster.mytext.Select(label => label.text)));
            Assert.Equal(4, $"{poster.code}".Count(digit => digit != '0'));
            codes.Add(poster.code);
            town.Tap("code-poster").LeaveAndReturn();
        }
        Assert.True(codes.Count > 1, "every visit has the same code");
    }
}
