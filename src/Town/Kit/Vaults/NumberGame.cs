using System.Globalization;

namespace Wuvi.Kit.Vaults;

/// <summary>Five numbers in disorder, to be tapped from 1 to 5. All number vaults of a scene share it.</summary>
public sealed class NumberGame : IVaultGame, ISharedGame
{
    const float SecondsToWin = 1, SecondsToLose = 2;

    /// <summary>The five labels.</summary>
    [Own] public List<Label> numbers = [];

    /// <summary>Show each number as so many dots, for whoever cannot read it yet.</summary>
    [Own] public List<SpriteRenderer> counts = [];

    /// <summary>The pictures of 1, 2 and so on.</summary>
    public List<Sprite> pictures = [];

    [Own] List<NumberButton> btns = [];
    int checkNumber = 1;

    public Link<IPanelVault> gameVault { get; set; }

    public override void Init()
    {
        base.Init();
        btns = Node.GetAllBelow<NumberButton>(includeInactive: true);
        startGame();
    }

    void ISharedGame.StartGame() => startGame();

    /// <summary>Shuffles, and begins with 1 again.</summary>
    public void startGame()
    {
        BeginRound();
        int[] order = [.. Enumerable.Range(1, numbers.Count)];
        Stage.Random.Shuffle(order);
        foreach (var (label, number) in numbers.Zip(order)) label.text = number.ToString(CultureInfo.InvariantCulture);
        foreach (var (dots, number) in counts.Zip(order)) dots.sprite = pictures[number - 1];
        btns.ForEach(button => button.ResetImgColor());
        checkNumber = 1;
    }

    public void CheckingNumber(string number, NumberButton button)
    {
        if (isChecking) return;
        bool isRight = number == checkNumber.ToString(CultureInfo.InvariantCulture);
        button.Mark(isRight);
        if (!isRight) Run(ResetGame());
        else if (checkNumber++ == numbers.Count) Run(GameWinning());
    }

    public Steps GameWinning() => Judge(winSound, SecondsToWin, () => gameVault.Value?.GameWin());

    public Steps ResetGame() => Judge(lossSound, SecondsToLose, startGame);
}
