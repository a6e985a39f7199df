using SkiaSharp;

namespace Zephra;

/// <summary>Parts that screens with offers have in common. Positions are given as in <see cref="Look"/>.</summary>
public static class ShopLook
{
    extension(ShopItem item)
    {
        public int Coins => item.rewards.Where(reward => reward.IsCoins).Sum(reward => reward.count);

        /// <summary>The items of the offer, without rubies.</summary>
        public RewardInfo[] Things => [.. item.rewards.Where(reward => !reward.IsCoins)];
    }

    extension(Button buy)
    {
        /// <summary>Shows the price on a button, or the reason why the item can't be bought now.</summary>
        public void ShowPrice(ShopItem item, Phrase? reason = null, float size = 50)
        {
            buy.CostsSomething = true;
            buy.Interactable = reason == null && item.enabled;
            buy.Caption.Style = buy.Caption.Style with { Size = reason == null ? size : size * 0.52f };
            if (reason is { } text) buy.Caption.Say(text);
            else buy.Caption.Text = ServerPriceGetter.GetPrice(item);
        }
    }

    extension(SceneObject on)
    {
        /// <summary>Adds a glow in the middle of the screen and, in a second colour, rotating rays.</summary>
        public void Light(SKColor glow, SKColor rays, float middleY, float scale = 1, bool hasRays = true)
        {
            Shine("fx_glow", glow.WithAlpha(140), 1167);
            if (hasRays) Shine("fx_rays", rays.WithAlpha(115), 973).Add(new ShineRotate(-30));
            Shine("fx_glow", rays.WithAlpha(92), 511);

            SceneObject Shine(string sprite, SKColor color, float size)
            {
                size *= scale;
                var light = on.Picture(sprite, 320 - size / 2, middleY - size / 2, size, size);
                light.Blend = SpriteBlend.Add;
                light.Color = color;
                return light.Owner;
            }
        }

        /// <summary>Adds a red seal that names what is special about an offer, such as a discount. The position is its centre.</summary>
        public Label Seal(float middleX, float middleY, float width = 119)
        {
            float height = width * 1.04f;
            on.Picture("img_sale_seal", middleX - width / 2, middleY - height / 2, width, height).Owner.Rotation = -8;
            var text = on.Text("", middleX - width * 0.37f, middleY - height * 0.34f, width * 0.74f, height * 0.68f, width * 0.235f,
                Tone.Vermilion);
            text.Style = text.Style with { LineHeight = 1 };
            return text;
        }

        /// <summary>Adds a ruby icon and a number in large digits, centred horizontally. Returns the number's label.</summary>
        public Label Rubies(float y)
        {
            var row = on.Put(new("coins") { new Row(4) }, 84, y, 472, 70);
            row.Picture("icon_ruby", 0, 0, 65, 65);
            var count = row.Text("", 0, 0, 0, 70, 52);
            count.Color = Tone.Ruby.Shade;
            count.Owner.Add(new FitText());
            return count;
        }

        /// <summary>
        /// Adds a note that nothing is charged. Without it, players could take a tap on a price in dollars for a payment.
        /// </summary>
        public Label PlayMoneyNote(float x, float y, float width, float size = 18)
        {
            var note = on.Text("Play money: you won't be charged", x, y, width, 28, size);
            note.Color = new(0xFFD9CFFA);
            return note;
        }

        /// <summary>Adds a note that any purchase removes the ads, for players who have never bought anything.</summary>
        public SceneObject NoAdsNote(float middleY)
        {
            var note = on.Put(new("noads") { new Row(10) }, 0, middleY - 18, Canvas.Width, 36);
            note.Picture("img_noads_l", 0, 0, 35, 35);
            var text = note.Text("Any purchase removes ads", 0, 0, 0, 36, 20);
            text.Color = new(0xFFD9CFFA);
            text.Owner.Add(new FitText(540));
            return note;
        }
    }
}
