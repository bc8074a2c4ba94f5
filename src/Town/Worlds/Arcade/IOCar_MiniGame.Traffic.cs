namespace Wuvi.Worlds.Arcade;

// How the traffic is laid out. Each lane is a list of slots, from the first that the child meets: 0 is free, and a row of three cars is 3,
// 2, 1.
public sealed partial class IOCar_MiniGame
{
    const int Slots = 50, MostSlots = Slots + 1, LeastRowBesideGap = 3;
    const float SlotWidth = 2.4f;

    /// <summary>The four lanes, from the uppermost.</summary>
    public List<int> enemy1 { get; } = [];

    public List<int> enemy2 { get; } = [];

    public List<int> enemy3 { get; } = [];

    public List<int> enemy4 { get; } = [];

    List<int>[] Lanes => [enemy1, enemy2, enemy3, enemy4];

    /// <summary>
    /// The outer lanes are drawn by chance and the inner ones follow them. A road without a way through is laid out again.
    /// </summary>
    public void EnemyFormation()
    {
        do
        {
            foreach (var lane in Lanes) lane.Clear();
            FormingEnemy(enemy1);
            FormingEnemy(enemy4);
            if (Draw(0, 1) == 0)
            {
                FormingMiddleEnemy(enemy1, enemy2);
                FormingLast(enemy3, enemy2, enemy4);
            }
            else
            {
                FormingMiddleEnemy(enemy4, enemy3);
                FormingLast(enemy2, enemy1, enemy3);
            }
        }
        while (!HasWayThrough());
    }

    public void FormingEnemy(List<int> lane)
    {
        for (int total = 0; total < Slots;)
        {
            int row = Draw(1, 6), gap = Draw(2, 4);
            AddNumber(lane, row);
            AddZero(lane, gap);
            total += row + gap;
        }
    }

    /// <summary>
    /// Chance rows, until both lanes have a gap at the same place. From there on the rows fill the gaps of the other lane.
    /// </summary>
    public void FormingMiddleEnemy(List<int> mainLane, List<int> lane)
    {
        bool matched = false;
        for (int total = 0; total < Slots;)
        {
            int row = !matched ? Draw(1, 4) : GapAt(mainLane, total) is >= 2 and var gap ? gap : 0;
            AddNumber(lane, row);
            int free = Draw(3, 4);
            AddZero(lane, free);
            total += row + free;
            matched |= total < Slots && mainLane[total - 1] == 0;
        }
    }

    /// <summary>
    /// A row of cars beside the first gap of the two others, if that is long, over and over. Otherwise the lane stays free.
    /// </summary>
    public void FormingLast(List<int> lane, List<int> laneA, List<int> laneB)
    {
        int first = Enumerable.Range(0, Slots).First(slot => laneA[slot] == 0 || laneB[slot] == 0);
        int lead = first + 1, gap = GapAt(laneA[first] == 0 ? laneA : laneB, lead);
        int row = gap > LeastRowBesideGap && lead + gap < Slots ? gap - 1 : 0;
        for (int total = 0; total < Slots; total += lead + row)
        {
            AddZero(lane, lead);
            AddNumber(lane, row);
        }
    }

    public void AddNumber(List<int> lane, int n)
    {
        for (; n > 0 && lane.Count < MostSlots; n--) lane.Add(n);
    }

    public void AddZero(List<int> lane, int n)
    {
        for (; n > 0 && lane.Count < MostSlots; n--) lane.Add(0);
    }

    public void SpawningEnemy(List<int> lane, Node start)
    {
        for (int i = 0; i < lane.Count; i++)
        {
            if (lane[i] == 0) continue;
            var copy = Copier.Instantiate(enemy.Node, enemyParent, start.Position + SlotWidth * i * Vector3.UnitX);
            copy.Visible = true;
            enemies.Add(copy.Get<IOCarGameEnemy>()!);
        }
    }

    /// <summary>How many slots are free from there on.</summary>
    static int GapAt(List<int> lane, int slot) => lane.Skip(slot).TakeWhile(car => car == 0).Count();

    int Draw(int least, int most) => Stage.Random.Next(least, most + 1);

    /// <summary>Whether a child can get to the end, changing lanes only where two slots are free in both.</summary>
    bool HasWayThrough()
    {
        var lanes = Lanes;
        bool IsFree(int lane, int slot) => lanes[lane].ElementAtOrDefault(slot) == 0;
        bool[] here = [true, true, true, true];
        for (int slot = 0; slot < Slots; slot++)
        {
            for (int lane = 0; lane < here.Length; lane++) here[lane] &= IsFree(lane, slot);
            bool[] next = [.. here];
            for (int lane = 0; lane < here.Length; lane++)
            {
                foreach (int side in (int[])[lane - 1, lane + 1])
                    next[lane] |= here.ElementAtOrDefault(side) && IsFree(lane, slot) && IsFree(lane, slot + 1) && IsFree(side, slot + 1);
            }
            here = next;
        }
        return here.Contains(true);
    }
}
