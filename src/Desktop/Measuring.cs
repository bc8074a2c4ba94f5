/*
 * Plays the town in a real window and prints how long frames, journeys, the drawer and saving
 * take, beside the budget for each. Print makes the town and the window, which the other methods
 * share, and runs the measurements in a fixed order, since each starts from the state the last one
 * left. Frame does one tick and its picture and returns the time spent; Pace sleeps away the rest
 * of the tick where real time matters. Time leaves out the pauses and compares our picture with a
 * bare one. The saves go to a temporary folder, which is deleted at the end.
 */
using System.Diagnostics;
using Wuvi.Characters;
using Wuvi.Engine.Host;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Desktop;

/// <summary>Prints the figures of the budgets: whole frames in a real window of 1280 x 720.</summary>
sealed class Measuring(ContentLibrary content)
{
    /// <summary>
    /// WarmUp frames run twice for a scene: once unrecorded, then once to count allocations. Frames
    /// is the number of timed samples behind each median and 95% figure.
    /// </summary>
    const int Things = 300, People = 20, WarmUp = 200, Frames = 400, SomePages = 12;

    const string Legend = """
        Times are ms. median, 95%: a tick and its picture. ratio: a picture over a bare sprite loop.
        at rest: allocated by a tick and its picture. arrives: how long the curtain stays shut on the way in.
        moving, shut: the longest picture while the curtain moves, and while it is shut.
        """;

    /// <summary>
    /// Print sets this and the window before it calls anything that uses them.
    /// </summary>
    Town town = null!;
    Window window = null!;

    /// <summary>
    /// All in milliseconds. Shut is a sum over the journey; the other two are each the longest
    /// single frame.
    /// </summary>
    sealed record Journey(double Shut, double WorstMoving, double WorstShut);

    /// <param name="isWholeTown">If not, the drawer is not leafed to its end either, so that the time does not grow with the town.</param>
    public void Print(List<string> scenes, bool isWholeTown)
    {
        // Reads the intro's layout on another thread while the town and the window are made;
        // nobody waits for it or takes its result.
        _ = Task.Run(() => SceneLayout.Read(content, SceneNames.Intro));
        var folder = Directory.CreateTempSubdirectory("wuvi-");
        town = new Town(content, folder.FullName, seed: 4, () => DateTime.Now, (severity, line) =>
        {
            if (severity == Severity.Error) Console.Error.WriteLine(line);
        });
        using (window = new Window("Wuvi", new WindowPlace(FullScreen: false), town, waitsForScreen: false))
        {
            window.Open();
            // Must be the first measurement, as it counts from the start of the process.
            MeasureStart();
            // These cells, those of MeasureScene and those of the budget row below must keep the
            // same order and number.
            Row("scene", "sprites", "calls", "median", "95%", "ratio", "at rest", "arrives", "moving", "shut", "memory");
            // Home is open already: it comes last, so that it too is reached from another. The intro does not stay to be measured.
            foreach (string scene in scenes.Except([SceneNames.Intro]).OrderBy(scene => scene == SceneNames.HomeScreen))
                MeasureScene(scene, Travel(scene));
            Travel(Town.FirstScene);
            // The peak only ever rises, so the walk's share must be read before the drawer and the
            // crowd add theirs.
            long peakOfWalk = Peak();
            string drawer = MeasureDrawer(isWholeTown ? int.MaxValue : SomePages);
            Crowd();
            // Nobody has travelled here, so the three columns of the journey stay blank.
            MeasureScene("a crowd, just come in", journey: null);
            MeasureScene($"{Things} things, {People} people", Travel(Town.FirstScene), keepMoving: true);
            // Read before MeasureSaving, so that its people are not counted in.
            long peak = Peak();
            string saving = MeasureSaving();
            Row("budget", "", "< 10", "", "10", "1.3", "0 B", "500", "33", "33", "300 MB");
            Console.WriteLine(drawer);
            Console.WriteLine(saving);
            Console.WriteLine($"Memory at its peak: {peakOfWalk} MB on the walk (300), {peak} MB with the drawer and the crowd.");
            Console.WriteLine(Legend);
        }
        // Only after the window is disposed of, at the end of the using block.
        folder.Delete(recursive: true);
    }

    static void Row(string title, params string[] cells) =>
        Console.WriteLine($"{title,-23}{string.Concat(cells.Select(cell => $"{cell,8}"))}");

    /// <summary>
    /// The shift by 20 divides by 1,048,576, so 314,572,800 bytes give 300. It rounds down.
    /// </summary>
    static long Peak() => Process.GetCurrentProcess().PeakWorkingSet64 >> 20;

    static double Since(long start) => Stopwatch.GetElapsedTime(start).TotalMilliseconds;

    /// <summary>
    /// Sorts and takes one real sample, without averaging neighbours: of 400 times, 0.95 gives
    /// index 380, the 381st smallest. The list must not be empty and part must be below 1.
    /// </summary>
    static double Percentile(List<double> times, double part) => times.Order().ElementAt((int)(times.Count * part));

    /// <summary>
    /// Follows the start through its stages by polling after each frame: the curtain opens, the
    /// intro ends, the home screen shows. The last loop lets the journey finish, so that the next
    /// one begins from rest.
    /// </summary>
    void MeasureStart()
    {
        // Counts from the birth of the process, so loading the runtime is included.
        static double Age() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
        town.GameManager.StartAt(SceneNames.Intro);
        Frame();
        double firstPicture = Age();
        while (town.Scene == null || town.Stage.IsCovered) Pace(Frame());
        double curtainOpens = Age();
        Console.WriteLine($"From the start: the first picture after {firstPicture:0} ms (budget 1000), "
            + $"the curtain opens after {curtainOpens:0} ms.");
        while (!town.SceneBuilder.IsSceneLoading) Pace(Frame());
        // The intro counts as ended once the next scene begins to load.
        double introEnded = Age();
        while (town.SceneBuilder.IsSceneLoading || town.Stage.IsCovered) Pace(Frame());
        Console.WriteLine($"The home screen shows {Age() - introEnded:0} ms after the intro's end.");
        while (town.SceneBuilder.IsTravelling) Pace(Frame());
    }

    void MeasureScene(string title, Journey? journey, bool keepMoving = false)
    {
        Time(WarmUp);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < WarmUp; i++) Frame();
        // Rounds up, so that even one byte in 200 frames shows as 1 B and only a true zero prints
        // 0 B. Only this thread's allocations are counted.
        long atRest = (GC.GetAllocatedBytesForCurrentThread() - before + WarmUp - 1) / WarmUp;

        // After the allocations are counted, since that figure is meant for a scene at rest.
        if (keepMoving) SetEverythingMoving();
        var (whole, ours, bare) = Time(Frames);
        Row(title, $"{window.Screen.SpriteCount}", $"{window.Screen.DrawCalls}",
            $"{Percentile(whole, 0.5):0.0}", $"{Percentile(whole, 0.95):0.0}", $"{Percentile(ours, 0.5) / Percentile(bare, 0.5):0.00}",
            $"{atRest} B", $"{journey?.Shut:0}", $"{journey?.WorstMoving:0}", $"{journey?.WorstShut:0}",
            $"{Environment.WorkingSet >> 20} MB");
    }

    /// <summary>Times frames: the whole ones, our picture and the bare one take turns, so that all meet the same machine.</summary>
    (List<double> Whole, List<double> Ours, List<double> Bare) Time(int frames)
    {
        List<double> whole = [], ours = [], bare = [];
        for (int i = 0; i < frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            town.Tick();
            double tick = Since(start);
            window.ShowPicture();
            whole.Add(Since(start));
            // The picture alone: a tick of 2 ms in a whole of 9 leaves 7. Against a bare picture
            // of 5 ms the ratio would be 1.40.
            ours.Add(whole[^1] - tick);
            start = Stopwatch.GetTimestamp();
            window.ShowPicture(bare: true);
            bare.Add(Since(start));
        }
        return (whole, ours, bare);
    }

    /// <summary>
    /// Walks to a scene and sorts each frame on the way by whether the curtain was shut after it.
    /// </summary>
    Journey Travel(string scene)
    {
        double shut = 0, worstMoving = 0, worstShut = 0;
        town.GameManager.WalkTo(scene);
        while (town.SceneBuilder.IsTravelling)
        {
            // Taken before the frame and read again after the pause, so Shut adds up real time,
            // while the worst figures hold only the work of a frame.
            long start = Stopwatch.GetTimestamp();
            double frame = Frame();
            Pace(frame);
            // Shut means that the transition's EnterLoop clip has run out. Everything else, even a
            // frame without a transition, counts as moving.
            if (town.Stage.Overlay.GetBelow<SceneTransition>()?.Get<Animator>() is { CurrentClip: "EnterLoop", HasEnded: true })
                (shut, worstShut) = (shut + Since(start), Math.Max(worstShut, frame));
            else worstMoving = Math.Max(worstMoving, frame);
        }
        return new(shut, worstMoving, worstShut);
    }

    /// <summary>Opens the drawer of people, leafs through it and shuts it.</summary>
    string MeasureDrawer(int mostPages)
    {
        var palette = town.Scene!.gameplay.palette!;
        var pages = (BatchPaletteContent)palette.content;
        long start = Stopwatch.GetTimestamp();
        palette.TogglePalette();
        // Opening itself may be slow, so the call is the first candidate for the longest picture.
        double worst = Since(start);
        PlayUntil(() => pages.Row!.paletteObjects.Any(someone => someone.inPalette));
        // Keeps the figures of the opening, because worst goes on growing while the pages are
        // leafed.
        var (first, opening) = (Since(start), worst);
        palette.ManageCharacters(TabType.All);
        int leafed = 0;
        for (bool hasMore = true; hasMore; pages.OnSwipe(forward: true))
        {
            // Waits until the old row starts to leave. Without this the next wait would be met at
            // once by the row that is still there.
            PlayUntil(() => pages.Row!.paletteObjects.Any(someone => !someone.inPalette));
            PlayUntil(() => pages.Row!.paletteObjects.All(someone => someone.inPalette));
            // Ends at the page limit or when there is nothing further to the right, whichever
            // comes first; int.MaxValue leaves only the second.
            hasMore = ++leafed < mostPages && pages.rightScroll.IsLive;
        }
        palette.Close();
        PlayUntil(() => palette.Openness == 0);
        return $"The drawer: somebody is there after {first:0} ms (budget 200); the longest picture takes {opening:0} ms until then, "
            + $"and {worst:0} ms through {leafed} pages (33).";

        // Asks after the frame, so at least one is played even when the condition holds already.
        void PlayUntil(Func<bool> isSo)
        {
            do
            {
                double frame = Frame();
                worst = Math.Max(worst, frame);
                Pace(frame);
            }
            while (!isSo());
        }
    }

    /// <summary>
    /// Everybody is placed somewhere, so the file of people is as long as it gets, and each save finds that one of them has moved.
    /// </summary>
    string MeasureSaving()
    {
        const int Saves = 20;
        const string NextRoom = "apartment/living-room";
        var palette = town.Scene!.gameplay.palette!;
        // Copied before anybody is placed. The ranges below need at least 20 names in it.
        List<string> everybody = [.. palette.Waiting(palette.database.GetTab(TabType.All))];
        Place(everybody[People..]);
        Travel(NextRoom);
        var here = Place(everybody[..People]);
        List<double> times = [];
        for (int i = 0; i < Saves; i++)
        {
            // Somebody else moves each time, one unit to the right, so that no save finds
            // everything unchanged.
            here[i % here.Count].Position += Vector3.UnitX;
            // In play there are seconds between two saves.
            do Pace(Frame());
            while (town.IsWriting);
            // Times only what Save costs this thread; the wait above keeps an earlier write from
            // overlapping.
            long start = Stopwatch.GetTimestamp();
            town.Scene!.Save();
            times.Add(Since(start));
        }
        return $"Saving holds up a picture for {Percentile(times, 0.5):0.0} ms, at most {times.Max():0.0} ms, "
            + $"with {everybody.Count} people placed in the town (16).";

        // Asks for the scene anew at each call, since the journey between the two calls changes
        // it. Whoever MoveIn does not return is left out.
        List<PaletteObject> Place(List<string> guids)
        {
            var scene = town.Scene!;
            List<PaletteObject> people = [.. guids.Select(scene.gameplay.palette!.MoveIn).OfType<PaletteObject>()];
            people.ForEach(someone => scene.mainGround.OnHandleInteractee(someone));
            return people;
        }
    }

    double Frame()
    {
        long start = Stopwatch.GetTimestamp();
        town.Tick();
        window.Hurry();
        window.ShowPicture();
        return Since(start);
    }

    /// <summary>
    /// A frame longer than a tick gets no pause. Were a tick 20 ms, a frame of 12.4 would sleep for
    /// 7.
    /// </summary>
    static void Pace(double spent) => Thread.Sleep((int)Math.Max(0, Stage.TickSeconds * 1000 - spent));

    /// <summary>
    /// The scene's own things, filled up with copies of them, and people of the town, all on the floor of the first view.
    /// </summary>
    void Crowd()
    {
        var scene = town.Scene!;
        var things = scene.Things.FindAll(thing => thing is not PaletteObject && thing.Parent is not PaletteObject);
        things.ForEach(thing => thing.SetParent(null));
        // The list grows while it is read: with 120 things, the 121st copy is made from the first
        // copy. It needs at least one thing to start with.
        for (int i = 0; things.Count < Things; i++) things.Add(scene.Spawn(things[i], default));
        var cast = content.Files.All(AssetKind.Template).Where(asset => asset.Package == "people")
            .Select(asset => content.FindTemplate(asset.Guid)!).Where(template => template.Get<Looks>() is { wears.Length: > 0 });
        things.AddRange(cast.Take(People).Select(person => scene.gameplay.palette!.database.Bring(person.Guid)!));
        foreach (var thing in things)
        {
            thing.SetParent(null);
            thing.Position = new(SceneLayout.ToWorld(new(town.Stage.RandomBetween(140, 1900), town.Stage.RandomBetween(930, 1140))), 0);
            scene.mainGround.OnHandleInteractee(thing);
        }
    }

    void SetEverythingMoving()
    {
        // Whatever has a parent is left out, so that it does not hop on top of its parent's
        // movement.
        foreach (var thing in town.Scene!.Objects.Where(thing => thing is { IsStatic: false, Parent: null })) thing.Run(Hop(thing));

        static Steps Hop(IObject thing)
        {
            // A random phase keeps them from hopping in step.
            var (home, phase) = (thing.Position, thing.Stage.RandomBetween(0, MathF.Tau));
            while (true)
            {
                // A full round takes about 209 frames.
                var (sin, cos) = MathF.SinCos(phase += 0.03f);
                // Reckoned from home each time, so nothing drifts. It sways half a unit to either
                // side and rises from 0 to 1 for a character, or to 6 for anything else.
                thing.Position = home + new Vector3(cos / 2, (1 + sin) * (thing.IsCharacter ? 0.5f : 3), 0);
                yield return Wait.Frame;
            }
        }
    }
}
