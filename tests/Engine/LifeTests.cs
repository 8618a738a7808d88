using Windlings.Engine;

namespace Windlings.Tests.Engine;

public class LifeTests
{
    sealed class Diary(List<string> pages, string name = "") : Behaviour
    {
        public Action? WhenShown, WhenDestroyed;

        protected override void OnCreated() => pages.Add(name + "created");
        protected override void OnShown() { pages.Add(name + "shown"); WhenShown?.Invoke(); }
        protected override void OnStarted() => pages.Add(name + "started");
        protected override void OnHidden() => pages.Add(name + "hidden");
        protected override void OnDestroyed() { pages.Add(name + "destroyed"); WhenDestroyed?.Invoke(); }
    }

    [Fact]
    public void A_life_follows_its_own_switch_and_that_of_its_parents()
    {
        using var test = new TestWorld();
        var pages = new List<string>();
        var parent = test.Add("parent");
        test.World.Do(() => parent.Add("child").With(new Diary(pages)));
        Assert.Equal(["created", "shown"], pages);
        test.Pass(.1);
        test.World.Do(() => parent.Active = false);
        test.World.Do(() => parent.Active = true);
        test.Pass(.1);
        test.World.Do(parent.Destroy);
        Assert.Equal(["created", "shown", "started", "hidden", "shown", "hidden", "destroyed"], pages);
    }

    [Fact]
    public void What_hides_itself_while_it_is_shown_is_not_started()
    {
        using var test = new TestWorld();
        var pages = new List<string>();
        var shy = new Diary(pages);
        shy.WhenShown = () => shy.Object.Active = false;
        test.Add("shy", shy);
        test.Pass(.1);
        Assert.Equal(["created", "shown", "hidden"], pages);
    }

    [Fact]
    public void A_child_that_is_made_while_its_parent_is_being_shown_is_shown_once()
    {
        using var test = new TestWorld();
        var pages = new List<string>();
        var parent = new Diary([]);
        test.Add("parent", parent);
        parent.WhenShown = () => parent.Object.Add("child").With(new Diary(pages));
        test.World.Do(() => parent.Object.Active = false);
        test.World.Do(() => parent.Object.Active = true);
        Assert.Equal(["created", "shown"], pages);
    }

    sealed class Restless : Behaviour
    {
        public int Stirs;

        public void LeaveAndGoOn()
        {
            Object.Destroy();
            Call(() => Stirs++, .1, every: .1);
            Run(Stir());
        }

        IEnumerator<Wait> Stir()
        {
            yield return .1;
            Stirs++;
        }
    }

    [Fact]
    public void What_is_destroyed_begins_nothing_more_though_its_method_runs_on()
    {
        using var test = new TestWorld();
        var restless = new Restless();
        test.Add("restless", restless);
        test.World.Do(restless.LeaveAndGoOn);
        test.Pass(1);
        Assert.Equal((0, double.PositiveInfinity), (restless.Stirs, test.World.Rest));
    }

    [Fact]
    public void What_is_destroyed_can_no_longer_be_found_even_by_itself()
    {
        using var test = new TestWorld();
        var leaving = new Diary([]);
        SceneObject parent = test.Add("parent"), one = null!;
        test.World.Do(() => { one = parent.Add("one"); one.With(leaving); parent.Add("two"); });
        leaving.WhenDestroyed = () => Assert.Null(parent.Find("one"));
        test.World.Do(one.Destroy);
        Assert.False(one.Exists);
        Assert.Equal(0, parent.Find("two")!.Order);
        Assert.Null(test.World.Root.FindShown<Diary>());
    }

    [Fact]
    public void A_fault_ends_its_callback_and_nothing_else()
    {
        using var test = new TestWorld();
        var pages = new List<string>();
        test.Add("ill", new Diary([]) { WhenShown = () => throw new InvalidOperationException("fever") }, new Diary(pages));
        Assert.Equal(["created", "shown"], pages);
        Assert.Contains("ill (Diary)", Assert.Single(test.Errors));
        test.Errors.Clear();
    }

    sealed class Keeper : Singleton<Keeper> { public int Count; }

    [Fact]
    public void Two_worlds_have_a_service_each()
    {
        using TestWorld one = new(), other = new();
        one.World.Do(() => Keeper.Instance.Count = 5);
        other.World.Do(() => Assert.Equal(0, Keeper.Instance.Count));
        one.World.Do(() => one.World.Change(_ => { }));
        one.World.Do(() => Assert.Equal(5, Keeper.Instance.Count));
        one.World.Do(() => Keeper.Instance.Object.Destroy());
        one.World.Do(() => Assert.Equal(0, Keeper.Instance.Count));
    }

    [Fact]
    public void A_new_parent_changes_the_place_only_if_asked()
    {
        using var test = new TestWorld(1280, 720);
        var far = test.Add("far");
        far.Place = Place.Middle(200, 100) with { Position = new(150, -80), Scale = 2, Degrees = 90 };
        var traveller = test.Add("traveller");
        traveller.Place = Place.Middle(10, 10) with { Position = new(7, 9) };
        var before = traveller.OnCanvas;
        test.World.Do(() => traveller.MoveTo(far));
        Assert.Equal(before.X, traveller.OnCanvas.X, .01f);
        Assert.Equal(before.Y, traveller.OnCanvas.Y, .01f);
        traveller.Position = new(7, 9);
        test.World.Do(() => traveller.MoveTo(test.World.Scene, keepPlace: false));
        Assert.Equal(before.X, traveller.OnCanvas.X, .01f);
    }
}
