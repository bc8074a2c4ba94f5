using System.Globalization;

namespace Wuvi.Kit.Vaults;

/// <summary>Small sums with five answers, of which one is right. It belongs to one vault.</summary>
public class MathsGame : IVaultGame
{
    const float VerdictSeconds = 2;

    static readonly Tint bright = Tint.Parse("#FFD97A")!.Value, other = Tint.Parse("#FFB3A2")!.Value;
    static readonly Tint gone = new(1, 1, 1, 0.22f), none = new(1, 1, 1, 0);

    /// <summary>The answers' labels.</summary>
    [Own] public List<Label> options = [];

    /// <summary>Shows the sum.</summary>
    [Own] public Label questionText = null!;

    /// <summary>Dots for whoever cannot reckon yet: as many are coloured as the answer, and what is taken away is pale.</summary>
    [Own] public List<SpriteRenderer> dots = [];

    /// <summary>Show each answer as a picture too, so that it is enough to find the one that looks like the dots.</summary>
    [Own] public List<SpriteRenderer> counts = [];

    /// <summary>The pictures of 0, 1, 2 and so on.</summary>
    public List<Sprite> pictures = [];

    /// <summary>Shows the answer's picture instead, where there are too few dots.</summary>
    [Own] public SpriteRenderer? heap;

    /// <summary>The marks for a right and for a wrong answer.</summary>
    [Own] public Node right = null!, wrong = null!;

    /// <summary>The vault that a right answer opens.</summary>
    public Link<BankVault_Minigame> minigame;

    int a, b, c;

    public override void Init()
    {
        base.Init();
        questionText.text = "  ";
        ShowMark(null);
    }

    /// <summary>Draws a new sum.</summary>
    public void StartGame()
    {
        BeginRound();
        ShowMark(null);
        (a, b) = (Draw(1, 9), Draw(1, 9));
        switch (Stage.Random.Next(3))
        {
            case 2:
                (a, b) = DrawFactors();
                c = a * b;
                QuestionsText("X", largerFirst: false);
                break;
            case 1:
                SubtractionAnswer();
                break;
            default:
                c = a + b;
                QuestionsText("+", largerFirst: false);
                break;
        }
        SettingOptions();
        Write(Stage.Random.Next(options.Count), c);
    }

    public void QuestionsText(string sign, bool largerFirst)
    {
        var (first, second) = largerFirst && b >= a ? (b, a) : (a, b);
        questionText.text = string.Create(CultureInfo.InvariantCulture, $"  {first} {sign} {second} = ");
        ShowDots(sign);
    }

    public void SubtractionAnswer()
    {
        b = a <= 6 ? Draw(7, 9) : Draw(1, 5);
        c = Math.Abs(a - b);
        QuestionsText("-", largerFirst: true);
    }

    /// <summary>Five wrong answers close to the right one: none below 0 and none twice.</summary>
    public void SettingOptions()
    {
        int low = Math.Max(c - 2, 0);
        int[] near = [low, c - 1, low - Draw(1, 2), c + 2, c + 1];
        var used = new HashSet<int> { c };
        foreach (var (place, number) in near.Index())
        {
            int answer = number;
            while (answer < 0 || !used.Add(answer)) answer = Math.Max(answer, c + 2) + 1;
            Write(place, answer);
        }
    }

    /// <summary>One answer at a time. A wrong one brings a new sum.</summary>
    public Steps CheckAnswer(string answer)
    {
        if (isChecking) yield break;
        questionText.text += " " + answer;
        bool isRight = answer == c.ToString(CultureInfo.InvariantCulture);
        ShowMark(isRight);
        yield return Wait.For(Judge(isRight ? winSound : lossSound, VerdictSeconds, isRight ? OpenVault : StartGame));
    }

    /// <summary>The two numbers of a product.</summary>
    protected virtual (int, int) DrawFactors() => (Draw(1, 3), Draw(1, 5));

    /// <summary>Both ends count.</summary>
    protected int Draw(int from, int to) => Stage.Random.Next(from, to + 1);

    protected virtual void OpenVault() => minigame.Value?.GameWin();

    void ShowDots(string sign)
    {
        int count = sign == "-" ? Math.Max(a, b) : c;
        bool isHeap = heap != null && count > dots.Count;
        heap?.sprite = isHeap ? pictures[count] : null;
        if (isHeap) count = 0;
        foreach (var (i, dot) in dots.Index())
        {
            dot.tint = i >= count ? none : sign switch
            {
                "-" => i < c ? bright : gone,
                "+" => i < a ? bright : other,
                _ => i / a % 2 == 0 ? bright : other,
            };
        }
    }

    void Write(int option, int number)
    {
        options[option].text = number.ToString(CultureInfo.InvariantCulture);
        if (option < counts.Count) counts[option].sprite = pictures.ElementAtOrDefault(number);
    }

    void ShowMark(bool? isRight)
    {
        right.Show(isRight == true);
        wrong.Show(isRight == false);
    }
}
