namespace Zephra;

/// <summary>Builds the sections of the shop's list.</summary>
static class StoreSections
{
    const float WellSize = 70, WellInterval = 78;

    /// <summary>The numbers of rubies for which there's a picture, from the largest heap to the smallest one.</summary>
    static readonly int[] heaps = [3200, 1250, 575, 275, 120, 50];

    extension(StoreSection section)
    {
        /// <summary>
        /// Builds a large section, for an offer that may end while the player looks at it. The best offer has a green button.
        /// </summary>
        public StoreSection Sale(Tone tone, Func<TimeSpan>? remaining = null, bool isBest = false)
        {
            var (on, item) = (section.Owner, section.Item);
            on.Text(item.name, 26, 8, 330, 40, 27, tone, align: 0);
            if (remaining != null)
            {
                var timer = section.Timer = on.Countdown(368, 7);
                section.Shown = () => timer.CountDown(ServerTimeManager.Now + remaining(), () => on.Active = false);
            }
            section.Rubies = on.Heap(item, 102, 48, 146, 166, 108, 36, 21);
            for (int i = 0; i < item.Things.Length; i++) on.Well(item.Things[i], 182 + i % 2 * WellInterval, 56 + i / 2 * 76);
            on.Price(section, 352, 78, 240, 104, 41, isBest ? Tone.Leaf : Tone.Azure);
            if (item.discount > 0) on.Seal(574, 32, 83).Say(new("{0}%\nOFF", item.discount));
            return section;
        }

        public StoreSection Bundle(Tone tone)
        {
            var (on, item) = (section.Owner, section.Item);
            on.Text(item.name, 26, 3, 560, 38, 22, tone, align: 0);
            section.Rubies = on.Heap(item, 78, 46, 95, 110, 84, 30, 19);
            float interval = Math.Min(WellInterval, 300f / item.Things.Length);
            for (int i = 0; i < item.Things.Length; i++) on.Well(item.Things[i], 142 + i * interval, 58);
            on.Price(section, 448, 56, 146, 72, 27, Tone.Azure);
            return section;
        }

        /// <summary>Builds a section for a single item, with its description from the catalogue.</summary>
        public StoreSection Banner(string picture)
        {
            var on = section.Owner;
            section.Emblem = on.Picture(picture, 13, 2, 96, 96);
            section.Title = on.Text(section.Item.name, 128, 16, 314, 40, 25, align: 0);
            section.Title.Color = Tone.Gold.Deep;
            on.Text(section.Item.description, 128, 52, 314, 30, 19, align: 0).Color = Tone.Gold.Deep;
            on.Price(section, 448, 14, 146, 72, 27, Tone.Azure);
            return section;
        }

        /// <summary>Builds a section for a pack of rubies.</summary>
        public StoreSection Pack()
        {
            var on = section.Owner;
            section.Rubies = on.Picture(HeapOf(section.Item), 40, 6, 115, 101).Owner;
            var row = on.Put(new("count") { new Row(8) }, 10, 100, 176, 38);
            row.Picture("icon_ruby", 0, 0, 29, 29);
            var count = row.Text("", 0, 0, 0, 38, 27);
            count.SetNumber(section.Item.Coins);
            count.Owner.Add(new FitText());
            on.Price(section, 24, 138, 148, 54, 24, Tone.Azure);
            return section;
        }
    }

    static string HeapOf(ShopItem item) => $"img_coin_shop_{heaps.First(heap => heap <= Math.Max(item.Coins, heaps[^1]))}";

    extension(SceneObject on)
    {
        /// <summary>Adds a picture of rubies with their number. The x coordinate is that of its centre.</summary>
        SceneObject Heap(ShopItem item, float middleX, float y, float width, float pillY, float pillWidth, float pillHeight, float size)
        {
            var heap = on.Picture(HeapOf(item), middleX - width / 2, y, width, width * 0.875f).Owner;
            on.Panel("ui_pill", middleX - pillWidth / 2, pillY, pillWidth, pillHeight)
                .Text("", 4, 0, pillWidth - 8, pillHeight - 1, size, Tone.Ink).SetNumber(item.Coins);
            return heap;
        }

        void Well(RewardInfo thing, float x, float y)
        {
            var well = on.Panel("ui_well", x, y, WellSize, WellSize);
            well.Picture(thing.Picture, 4, 2, 60, 60);
            well.Text("", 8, 44, 56, 28, 19, Tone.Ink, align: 1).Text = $"×{thing.count}";
        }

        /// <summary>Adds a button with the price. Its object has the id of the shop item.</summary>
        void Price(StoreSection section, float x, float y, float width, float height, float size, Tone tone)
        {
            var buy = on.Button(section.Item.id, "", x, y, width, height, size, tone, section.Choose);
            buy.CostsSomething = section.Open == null;
            section.Price = buy.Caption;
        }
    }
}
