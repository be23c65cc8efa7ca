using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Films of skills: the files, and how they are loaded.</summary>
public sealed class UnitFilmTests : OfflineGameTests
{
    private const int Side = 8;
    private const int Rate = 4;

    [Fact]
    public void A_film_shows_its_frames_on_time()
    {
        var film = Film.Read(Write(0, 120, 240));
        Assert.Equal((3, 0.75f), (film.Count, film.Seconds));
        Assert.Equal([0, 0, 1, 2, 2], new[] { -1, 0.2f, 0.3f, 0.74f, 9 }.Select(film.PictureAt));
        Assert.InRange(film.Picture(1).Pixels[0], 110, 130);
    }

    [Fact]
    public void A_damaged_film_is_reported()
    {
        var whole = Write(0, 240);
        for (var length = 0; length < whole.Length; length += 7)
        {
            Assert.Throws<InvalidDataException>(() => Film.Read(whole[..length]));
        }

        foreach (var place in Enumerable.Range(0, whole.Length))
        {
            var damaged = whole.ToArray();
            damaged[place] ^= 0xFF;
            _ = Record.Exception(() => Film.Read(damaged)) is null or InvalidDataException ? true : throw new InvalidOperationException($"{place}");
        }
    }

    [Fact]
    public void The_page_of_skills_waits_for_the_answer_about_the_unit()
    {
        OpenHome();
        Home.PopupCreate<Menu_Profile_UnitWindow>();
        Run(2);
    }

    [Fact]
    public void A_film_is_downloaded_once_and_a_missing_one_reported()
    {
        const int boar = 20;
        byte[] film = null;
        var asked = 0;
        Web.Files = address =>
        {
            Assert.EndsWith("movie/unit_000020_skill.mp4", address.AbsolutePath);
            asked++;
            return film;
        };
        var window = OpenWindow<Menu_Profile_UnitWindow>(home => home.PopProfileUnit(new JumpWords([$"{boar}", "0"])));
        Run(1);
        DragWithin(1, ShownNodes.Middle(ShownNodes.Named(_game.World, "Play").Single()).Value);
        Until(AppManager.Instance.IsPopupMessage);
        AppManager.GetPopupNode.GetBelow<Menu_MessagePopup>().ClickOk();
        Run(1);
        Assert.False(window.m_SkillFilm.m_SkillVideo.Active);

        film = Write(0, 120, 240);
        window.m_SkillFilm.ClickVideoPlay();
        Until(AppManager.Instance.IsPopupMessage);
        AppManager.GetPopupNode.GetBelow<Menu_MessagePopup>().ClickOk();
        Until(() => window.m_SkillFilm.m_SkillVideo.Active);
        Run(1);
        Assert.False(window.m_SkillFilm.m_SkillVideo.Active);

        var before = asked;
        window.m_SkillFilm.ClickVideoPlay();
        Assert.True(window.m_SkillFilm.m_SkillVideo.Active);

        // The back key closes the film, not the page behind it.
        PressBack();
        Assert.False(window.m_SkillFilm.m_SkillVideo.Active);
        Assert.True(window.IsOpenEnd());

        // When the page is opened again, it shows the film's first picture.
        window = Home.PopProfileUnit(new T_UNIT_DATA { m_UnitID = boar, m_ClassID = 2 });
        Assert.InRange(window.m_SkillFilm.m_SkillPic.m_Image.Sprite.Texture.Pixels[0], 0, 20);
        Assert.Equal((Side, before), (window.m_SkillFilm.m_SkillPic.m_Image.Sprite.Texture.Width, asked));
    }

    [Fact]
    public void A_film_can_be_requested_again_after_leaving_its_page()
    {
        const int boar = 20;
        Web.Files = _ => Write(0, 120);
        var window = OpenWindow<Menu_Profile_UnitWindow>(home => home.PopProfileUnit(new JumpWords([$"{boar}", "0"])));
        window.m_SkillFilm.ClickVideoPlay();
        window.m_Tabs.Show(Menu_Profile_UnitWindow.StatusTab);
        Run(0.5);
        window.m_Tabs.Show(0);
        window.m_SkillFilm.ClickVideoPlay();
        Until(AppManager.Instance.IsPopupMessage);
        AppManager.GetPopupNode.GetBelow<Menu_MessagePopup>().ClickOk();
        Until(() => window.m_SkillFilm.m_SkillVideo.Active);
    }

    private static byte[] Write(params byte[] greys) => FilmWriter.Write(Side, Side, Rate, [.. greys.Select(grey =>
    {
        var pixels = Enumerable.Range(0, Side * Side * 4).Select(i => i % 4 == 3 ? (byte)255 : grey).ToArray();
        return PictureFile.EncodeJpeg(new Texture(Side, Side, pixels), quality: 90);
    })]);
}
