using System.Globalization;

namespace Wuvi.Kit.Vaults;

/// <summary>A sign with a year, which changes from time to time.</summary>
public sealed class IOCode : IOTapTarget, IStartsAnew
{
    const int FirstYear = 1990, LastYear = 2029;
    const float SecondsToChange = 100;

    /// <summary>Shows the year.</summary>
    [Own] public Label text = null!;

    /// <summary>Whether the year changes: with 0 the sign keeps what its template says.</summary>
    public int timer = 1;

    public int code { get; private set; }

    public override void Init()
    {
        base.Init();
        Run(Changing());
    }

    Steps Changing()
    {
        while (timer > 0)
        {
            code = Stage.Random.Next(FirstYear, LastYear + 1);
            text.text = code.ToString(CultureInfo.InvariantCulture);
            yield return Wait.Seconds(SecondsToChange);
        }
    }
}
