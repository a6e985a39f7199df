// npm run sprites: writes every sprite as SVG, their table for the game, and the overview to choose from by sight.
import fs from 'fs';
import { alias } from './alias.mjs';
import { overview } from './overview.mjs';

const art = new URL('..', import.meta.url).pathname, out = art + 'sprites/';
const themes = ['valentine', 'easter', 'mothersday', 'fireworks', 'summer', 'halloween', 'thanksgivingday', 'christmas'];
// a set is what is needed at the same time: a file of the kit, or one holiday's part of it
const setOf = (file, name) => {
  const t = ['holiday', 'pass'].includes(file) && themes.find(k =>
    name.includes(k) || (file === 'pass' && k === 'mothersday' && name.endsWith('_mother')));
  return t ? `${file}-${t}` : file;
};

const files = [
  'board', 'ui', 'scene', 'holiday', 'badges', 'balls', 'pass', 'events', 'shop', 'misc',
  'modes', 'wide', 'account', 'collection', 'contests', 'economy', 'teams',
];
const all = {};
for (const file of files)
  for (const [name, sprite] of Object.entries((await import(`./${file}.mjs`)).S)) {
    if (all[name]) throw Error('twice ' + name);
    all[name] = { ...sprite, set: setOf(file, name) };
    // pass rows show chests at 0.4 of their native size, which must then fill half a row
    if (/^chest_/.test(name) && !/spacerace/.test(name)) all[name].native = [288, 288];
  }
// the game draws filled shapes and gradients, nothing else
for (const [name, { svg }] of Object.entries(all)) {
  const strange = svg
    .match(/<(?!(svg|defs|linearGradient|radialGradient|stop|path|circle|ellipse|rect)\b)\w+| (style|transform|opacity|stroke)=/);
  if (strange) throw Error(`${name} has ${strange[0]}, which the game can't draw`);
}
for (const [name, to] of Object.entries(alias)) if (!all[to] || all[name]) throw Error('alias to nothing, or of a sprite: ' + name);

fs.mkdirSync(out, { recursive: true });
for (const [name, { svg }] of Object.entries(all)) fs.writeFileSync(`${out}${name}.svg`, svg);
for (const f of fs.readdirSync(out)) if (!all[f.replace(/\.svg$/, '')]) fs.unlinkSync(out + f);

const row = ([name, s]) => [name, s.set, s.w, s.h, ...[s.slice, s.text, s.pivot, s.native].map(v => v?.join(' ') ?? '')].join('\t')
  .trimEnd();
const table = ['name\tset\twidth\theight\tslice\ttext\tpivot\tnative', ...Object.entries(all).map(row),
  ...Object.entries(alias).map(a => a.join('\t'))];
fs.writeFileSync(art + 'sprites.tsv', table.join('\n') + '\n');
fs.writeFileSync(art + 'overview.html', overview(all));
console.log(Object.keys(all).length, 'sprites,', Object.keys(alias).length, 'other names');
