// The overview page: every sprite with its name, its note under the pointer. overview.html#p2 shows one part alone.
const ev = ['valentine', 'easter', 'mothersday', 'fireworks', 'summer', 'halloween', 'thanksgivingday', 'christmas'];
/**
 * Each page has a title and its parts: heading, pattern for names, scale and, if needed, a filter.
 * Order counts, because a sprite goes to the first part that accepts it: obj_brick_1 is taken by
 * the life steps, so the wider obj_brick_ pattern after it gets only the rest. The very last part
 * has no filter and takes whatever is left, so new parts belong before it.
 */
const pages = [
  ['Play field, interface, scenery', [
    ['Life steps 1 to 6, their corners and the turning triangle', /^obj_brick_[1-6](_(ld|lu|rd|ru|tri))?$/, 0.9],
    ['Special blocks and covers', /^(brick_|birck_|MetalSprite|obj_nail|obj_brick_)/, 0.9],
    ['Round: a ball flies through', /^item_/, 1.1],
    ['Balls, guide dot, launcher, field effects', /^(obj_(ball|copied|guide|shooter|rocket|random|img)|fx_|icon_warning)/, 0.9,
      (n, m) => m.set !== 'balls'],
    ['Items, boosters, prizes',
      new RegExp('^(icon_(hammer|crosslaser|thunder|doubleball|ruby|key|lock)$|reward_|chest_(bottom|top|top_open)_(free|premium1)$|' +
      'image_medal|img_trophy_s$|img_star_)'), 0.75],
    ['Tabs and lobby', /^(icon_|img_tab)/, 0.72, (n, m) => m.set === 'ui'],
    ['Buttons and surfaces', /^(btn_|ui_|img_board|badge_|img_next)/, 0.55, (n, m) => /ui|board|misc/.test(m.set)],
    ['Glyphs', /^ic_/, 0.75],
    ['Scenery', /./, 0.3, (n, m) => m.set === 'scene'],
  ]],
  ['Ball skins, rivals, team badges', [
    ['Ball skins on the board', /^obj_ball/, 1.6, (n, m) => m.set === 'balls'], ['Large', /^img_ball/, 0.72],
      ['Bits of broken blocks', /^particle_/, 0.9], ['Rivals', /^img_avatar/, 0.85], ['Team badges', /^img_teamBadge/, 0.9],
  ]],
  ['Holiday events', ev.map(k => [k[0].toUpperCase() + k.slice(1), /./, 0.5, (n, m) => m.set === 'holiday-' + k])
    .concat([['Every event', /./, 0.5, (n, m) => m.set === 'holiday']])],
  ['Season pass', [['Plain look', /./, 0.5, (n, m) => m.set === 'pass']]
    .concat(['mothersday', 'fireworks', 'summer', 'halloween']
    .map(k => [k[0].toUpperCase() + k.slice(1), /./, 0.42, (n, m) => m.set === 'pass-' + k]))],
  ['Competitions, adventure, missions, shop, messages', [
    ['Golden cup, star league, medal rush, race, adventure, missions', /./, 0.5, (n, m) => m.set === 'events'],
      ['Shop and offers', /./, 0.55, (n, m) => m.set === 'shop'], ['Messages, teaching pictures, cloud data, modes, teams', /./, 0.45],
  ]],
];
/**
 * Caps the scale of big sprites but never raises it. With k = 0.9, a sprite 1200 high gets 0.16,
 * and one 700 wide and 400 high gets 0.3.
 */
const scaleOf = (name, { w, h }, k) => (h > 1000 ? Math.min(k, 0.16) : w > 600 || (h > 200 && /^fx/.test(name)) ? Math.min(k, 0.3) : k);
const figure = (name, sprite, k) => {
  // toFixed returns a string; the plus makes it a number again, so 90.0 is written as 90.
  const z = scaleOf(name, sprite, k), size = ['w', 'h'].map(side => +(sprite[side] * z).toFixed(1));
  // A space in a name is encoded for the address and shown as a visible sign in the caption.
  return `<figure title="${sprite.note ?? ''}">` +
    `<img src="sprites/${encodeURIComponent(name)}.svg" width="${size[0]}" height="${size[1]}">` +
    `<figcaption>${name.replace(/ /g, '␣')}</figcaption></figure>`;
};

export const overview = all => {
  // Moves sprites higher than 500 to the end. The sort is stable, so the others keep their order:
  // heights 600, 100, 900, 200 become 100, 200, 600, 900.
  const left = new Map(Object.entries(all).sort((a, b) => (a[1].h > 500) - (b[1].h > 500)));
  const part = ([title, names, k, belongs = () => true]) => {
    const shown = [...left].filter(([name, sprite]) => names.test(name) && belongs(name, sprite));
    // Taking the shown sprites out of the map keeps later parts from showing them again.
    shown.forEach(([name]) => left.delete(name));
    return `<h2>${title}</h2><div>\n${shown.map(([name, sprite]) => figure(name, sprite, k)).join('\n')}\n</div>`;
  };
  // The parts must run in the order of the list, as each one shrinks the map. Ids count from 1, so
  // #p2 is the second page.
  const body = pages.map(([title, parts], i) => `<section id="p${i + 1}"><h1>${title}</h1>\n${parts.map(part).join('\n')}</section>`)
    .join('\n');
  // Fails before the page is written if a sprite fits no part, which can happen once the last part
  // gets a filter.
  if (left.size) throw Error('not in the overview: ' + [...left.keys()]);
  return `<!doctype html><meta charset="utf-8"><title>Zephra sprites</title>
<style>
body{margin:0;padding:14px 32px 30px;background:linear-gradient(#2A1C70,#4A34A2);color:#fff;font-family:sans-serif}
body:has(section:target) section:not(:target){display:none}
h1{font-size:27px;margin:16px 0 4px}
h2{font-size:18px;margin:16px 0 8px;color:#FFE88A}
div{display:flex;flex-wrap:wrap;gap:8px 10px;align-items:flex-end}
figure{margin:0;text-align:center}
img{display:block;margin:0 auto 3px}
figcaption{font-size:10px;color:#cfc4f5;max-width:150px;overflow-wrap:anywhere}
</style>
${body}
`;
};
