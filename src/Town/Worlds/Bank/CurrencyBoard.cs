using System.Globalization;

namespace Wuvi.Worlds.Bank;

/// <summary>
/// The board of foreign money: a tap turns it to other countries, and every rate has gone up or down. Its lists go by rows.
/// </summary>
public sealed class CurrencyBoard : IOTapTarget, IStartsAnew
{
    const int Least = 2, Most = 98;

    /// <summary>Show what the money is called.</summary>
    [Own] public List<Label> countrys = [];

    /// <summary>Show the present rate of each row.</summary>
    [Own] public List<Label> currentvalue = [];

    /// <summary>Show where the rates have gone.</summary>
    [Own] public List<Label> variablevalue = [];

    /// <summary>Shown beside a rate that has risen.</summary>
    [Own] public List<Node> uparrow = [];

    /// <summary>Shown beside a rate that has fallen.</summary>
    [Own] public List<Node> downarrow = [];

    /// <summary>The flags of the first countries, and after them those of the others.</summary>
    [Own] public List<Node> countryflag = [];

    /// <summary>Show the rates in coins, for whoever cannot read yet, and after them where those have gone.</summary>
    [Own] public List<SpriteRenderer> piles = [];

    /// <summary>The coins that the piles show, from the smallest to the largest.</summary>
    public List<Sprite> coins = [];

    /// <summary>What the money of the first countries is called.</summary>
    public string[] countryname = ["IDR", "NZD", "JPY", "THB", "CNY"];

    /// <summary>The rates of the first countries.</summary>
    public string[] currentvalue1 = ["55", "60", "80", "70", "47"];

    /// <summary>What the money of the other countries is called.</summary>
    public string[] replacecountryname = ["PESO", "INR", "USD", "CSD", "UK"];

    /// <summary>The rates of the other countries.</summary>
    public string[] currentvalue2 = ["45", "52", "64", "71", "36"];

    /// <summary>Heard as it turns.</summary>
    [SoundKey] public string? tapSound = "Bank scene_currency board";

    bool showsOthers;

    public override void Init()
    {
        base.Init();
        Show();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        showsOthers = !showsOthers;
        Show();
        iSystem.Audio.PlayOneShot(tapSound);
        Get<Animator>()?.RestartIfItHas("turn");
        return true;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        int[] counts = [currentvalue.Count, variablevalue.Count, uparrow.Count, downarrow.Count, countryflag.Count / 2,
                        countryname.Length, currentvalue1.Length, replacecountryname.Length, currentvalue2.Length];
        if (counts.Any(count => count != countrys.Count))
            check.Mistake(
                nameof(countrys),
                $"it has {countrys.Count} rows: every other list needs as many entries, and \"countryflag\" twice as many");
    }

    void Show()
    {
        foreach (var (place, flag) in countryflag.Index()) flag.Show(place >= countrys.Count == showsOthers);
        for (int row = 0; row < countrys.Count; row++)
        {
            countrys[row].text = (showsOthers ? replacecountryname : countryname)[row];
            currentvalue[row].text = (showsOthers ? currentvalue2 : currentvalue1)[row];
            int rate = int.Parse(currentvalue[row].text, CultureInfo.InvariantCulture);
            bool falls = Stage.Random.Next(2) == 1;
            uparrow[row].Show(!falls);
            downarrow[row].Show(falls);
            variablevalue[row].Number = falls ? Stage.Random.Next(Least, rate) : Stage.Random.Next(rate, Most + 1);
        }
        foreach (var (pile, value) in piles.Zip(currentvalue.Concat(variablevalue)))
            pile.sprite = coins[(int)value.Number * coins.Count / (Most + 1)];
    }
}
