/*
 * Plays a quiet battle for known stretches of time and then reads alpha, flash and active state
 * off the scene objects. The constructor begins the battle anew for each test, since xUnit makes a
 * new instance per test. Fades, flashes and signs move on while the run plays or steps, so the
 * length of each Play decides which moment of an effect is measured. Some tests go through
 * monsters and towers, others put the effect components on bare scene objects.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

/// <summary>How figures appear and wince, and the signs of what they suffer from.</summary>
public sealed class FigureMarkTests
{
    private readonly Field _field = new(Field.Quiet);

    public FigureMarkTests() => _field.Run.Begin(Field.Stage, seed: 1);

    [Fact]
    public void Monsters_fade_in_and_flash_when_they_are_hit_also_in_a_pause()
    {
        var monster = Field.Put(11, 2, 6);
        var figure = monster.Object.GetBelow<SpriteGroup>()!;
        Assert.Equal(0, figure.Alpha);
        _field.Run.Play(0.1);
        // Half after 0.1 seconds makes the whole fade about 0.2 seconds long, so it is over at the
        // next check, 0.3 seconds after the start.
        Assert.Equal(0.5f, figure.Alpha, 0.1f);
        _field.Run.Play(0.2);
        Assert.Equal(1, figure.Alpha);

        monster.TakeDamage(null, new DamageStruct(1, false, UnitType.Hero, AbnormalState.None, Vector2.Zero));
        _field.Run.Step();
        var layer = figure.Object.GetBelow<SpriteRenderer>(withInactive: false)!;
        // One step has already passed since the blow, so the peak itself may be missed. The half
        // is therefore measured against this reading and not against 1.
        var brightest = layer.Flash;
        Assert.InRange(brightest, 0.5f, 1);
        GlobalData.Instance.Pause(this);
        _field.Run.Play(0.13);
        // Half of the light is gone after 0.13 seconds, so the flash takes about 0.26 in all and
        // has ended after 0.33. The battle is paused meanwhile, which must not hold it up.
        Assert.Equal(brightest / 2, layer.Flash, 0.05f);
        _field.Run.Play(0.2);
        Assert.Equal(0, layer.Flash);
    }

    [Fact]
    public void Under_a_hail_of_flashes_a_tower_is_itself_for_half_of_the_time_and_one_that_has_gone_stays_away()
    {
        var tower = Field.Build(TowerType.Arrow, 1, 0, 0);
        var body = tower.Object.GetBelow<TowerLooks>()!.Body;
        var layer = body.GetBelow<SpriteRenderer>(withInactive: false)!;
        List<float> seen = [];
        for (var start = _field.Run.Seconds; _field.Run.Seconds < start + 4;)
        {
            // Asks for a flash before every frame. If each call started the flash again, the share
            // of lit frames would come near 1 instead of one half.
            tower.PlayWhiteFlash();
            _field.Run.Step();
            seen.Add(layer.Flash);
        }
        Assert.InRange(seen.Average(static flash => flash > 0 ? 1 : 0), 0.45, 0.55);

        EventManager.sendEvent(EventName.Tower_Clear_ByActiveItem, tower.Object.WorldPosition);
        // A flash asked for after the tower was cleared must not switch its body on again.
        tower.PlayWhiteFlash();
        Assert.False(body.ActiveSelf);
    }

    [Fact]
    public void A_picture_flashes_and_rests_or_goes_and_tells_it_once()
    {
        SceneObject picture = new("picture");
        var look = picture.Add<SpriteRenderer>();
        var ends = 0;
        var flash = picture.Add<SpriteWhiteFlash>();
        // Init puts the flash at the start value 0. Play jumps to the end value 0.8 and falls back
        // within 0.4 seconds, so 0.4 is left after 0.2.
        flash.Init(0.4f, endVisible: true, startProgress: 0, endProgress: 0.8f);
        Assert.Equal((0, true, false), (look.Flash, picture.ActiveSelf, flash.IsPlaying));
        flash.Play(() => ends++);
        Assert.Equal((0.8f, true), (look.Flash, flash.IsPlaying));
        GlobalData.Instance.Pause(this);
        _field.Run.Play(0.2);
        Assert.Equal(0.4f, look.Flash, 0.05f);
        _field.Run.Play(0.3);
        Assert.Equal((0, true, false, 1), (look.Flash, picture.ActiveSelf, flash.IsPlaying, ends));
        flash.Play(() => ends++);
        // Stopped before its end, this second flash must not call back. The final count of 2 comes
        // from the first flash and from the ending one below.
        flash.Stop();

        var ending = picture.Add<SpriteFlash>();
        // With endVisible false the picture is hidden by Init already, shown by Play, and hidden
        // again at the end.
        ending.Init(0.4f, endVisible: false, startProgress: 0, endProgress: 1);
        Assert.False(picture.ActiveSelf);
        ending.Play(() => ends++);
        _field.Run.Play(0.2);
        // Rounding to one decimal lets the tuple be compared exactly although frames do not end
        // right at 0.2 seconds.
        Assert.Equal((true, 0.5f), (picture.ActiveSelf, MathF.Round(look.Flash, 1)));
        _field.Run.Play(0.3);
        Assert.Equal((false, 2), (picture.ActiveSelf, ends));
    }

    [Fact]
    public void A_fade_tells_its_end_once_unless_it_is_stopped()
    {
        SceneObject shot = new("shot");
        // The fade has to come back to this half, the group's own alpha, and not to 1.
        shot.Add<SpriteGroup>().Alpha = 0.5f;
        var fade = shot.Add<SpriteGroupAlpha>();
        var ends = 0;
        fade.FadeOut(0.3f, () => ends++);
        _field.Run.Play(1);
        Assert.Equal((1, 0), (ends, shot.Get<SpriteGroup>()!.Alpha));
        fade.FadeIn(0.2f);
        _field.Run.Play(1);
        Assert.Equal(0.5f, shot.Get<SpriteGroup>()!.Alpha);
        // A length of zero takes effect at once, without any time being played.
        fade.FadeOut(0);
        Assert.Equal(0, shot.Get<SpriteGroup>()!.Alpha);
        fade.FadeIn(0);
        Assert.Equal(0.5f, shot.Get<SpriteGroup>()!.Alpha);
        fade.FadeOut(0.3f, () => ends++);
        // No time passes between the two calls, so alpha is still 0.5. The callback is dropped,
        // and the count stays at one.
        fade.StopFade();
        _field.Run.Play(1);
        Assert.Equal((1, 0.5f), (ends, shot.Get<SpriteGroup>()!.Alpha));
    }

    [Fact]
    public void Signs_run_out_with_their_states_and_the_last_one_takes_the_view_along()
    {
        var view = DebuffViewManager.Instance.CreatePrefab();
        view.AddDebuff(AbnormalState.Burn, 1);
        view.AddDebuff(AbnormalState.Poison, DebuffView.Endless);
        _field.Run.Play(0.5);
        // Begins anew and lasts two seconds.
        view.AddDebuff(AbnormalState.Burn, 1);
        var burn = view.Object.Find("burn")!;
        _field.Run.Play(1.9);
        Assert.True(burn.IsActive);
        // The sign is still there 1.9 seconds after the second call and gone after 2.1. Its time
        // counts from that call, not from the one half a second earlier.
        _field.Run.Play(0.2);
        Assert.False(burn.IsActive);
        Assert.True(view.Object.Find("poison")!.IsActive);
        // An endless sign does not run out, so it has to be hidden by hand. As none is left then,
        // the whole view turns inactive.
        view.HideDebuff(AbnormalState.Poison);
        Assert.False(view.Object.IsActive);
    }

    [Fact]
    public void Signs_go_with_the_states_of_their_monster_and_with_the_monster()
    {
        var monster = Field.Put(11, 2, 6);
        // Nothing tells here which view belongs to the monster, so all get the same endless sign,
        // and the one that loses it is the monster's.
        DebuffView[] views = [.. DebuffViewManager.Instance.Object.Children.Select(static child => child.Get<DebuffView>()!)];
        monster.GetUnit().AddDebuff(new MoveSpeedDebuff().Begin(0.5f, 0.5f, 0));
        Array.ForEach(views, static view => view.AddDebuff(AbnormalState.Slow, DebuffView.Endless));
        // The state is begun with 0.5. At 0.4 seconds the signs must still be there, at 0.6 the
        // monster's own must be gone, even though it was added as endless.
        _field.Run.Play(0.4);
        Assert.All(views, static view => Assert.True(view.HasVisibleDebuff()));
        _field.Run.Play(0.2);
        var own = Assert.Single(views, static view => !view.HasVisibleDebuff());
        own.AddDebuff(AbnormalState.Stun, DebuffView.Endless);
        monster.TakeDamage(null, new DamageStruct(BigNumber.FromDouble(1e10), false, UnitType.Hero, AbnormalState.None, Vector2.Zero));
        _field.Run.Step();
        Assert.False(own.Object.ActiveSelf);
    }

    [Fact]
    public void One_light_shines_over_the_board_at_a_time()
    {
        FullSceenEffectManager.Instance.Play(FullSceenEffectType.Normal);
        _field.Run.Play(0.5);
        FullSceenEffectManager.Instance.Play(FullSceenEffectType.Normal);
        // A single child after two calls means that the second did not put another light beside
        // the first.
        var light = Assert.Single(FullSceenEffectManager.Instance.Object.Children);
        Assert.True(light.IsActive);
        _field.Run.Play(0.5);
        Assert.False(light.IsActive);
    }
}
