using Musette.Game.Avatars;

namespace Musette.Game.Start;

static class BrandsPage
{
    static readonly string[] Sponsors =
    [
        "Altavela", "Banco Miravent", "Borealta", "Brisko Cola", "Calmora Hotels", "Cobaltis", "Corvane Motors", "Dunmere Bank",
        "Elvetra", "Faravel Travel", "Ferrovane", "Fontelmira", "Galdera Foods", "Granavena", "Heliomar", "Hexavolt", "Isolde Watches",
        "Juniper Lane", "Kelvara", "Kornhuis", "Lumivo", "Madrona Coffee", "Marevanto", "Merlow Mutual",
        "Nimbra Cloud and Long Distance Cables",
    ];

    static readonly string[] BikeMakers = ["Ventaro", "Brakelaar", "Montclaret", "Falkrad", "Ezkurra"];

    public static Widget Build()
    {
        List<Brand> brands =
        [
            .. Sponsors.Select((name, index) => new Brand(index + 1, name)),
            .. BikeMakers.Select((name, index) => new Brand(index + 1, name, MakesBikes: true)),
        ];
        return new Column(16,
            new Grid(5, 12, brands.Select(brand => new Card(0, new BrandLogo(brand, 52) { LogoAlign = Align.Centre }))),
            Gallery.Sample("Marks alone", brands.Select(brand => BrandLogo.Mark(brand, 31))));
    }
}
