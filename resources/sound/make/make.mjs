// Makes every sound of Zephra.   node make.mjs [names...]
// Needs Node 18 or newer and "oggenc" (Debian package vorbis-tools). Writes ../clips/GROUP and ../music.

import { mkdirSync, writeFileSync, renameSync, rmSync } from 'node:fs';
import { spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { SR, random, add, high, scale, db, loudest, loudness, peak, limit, wav, samples } from './dsp.mjs';
import { clips, groups } from './clips.mjs';
import { music } from './music.mjs';

const root = fileURLToPath(new URL('..', import.meta.url)), wanted = process.argv.slice(2);
/**
 * With no names on the command line, everything is made.
 */
const asked = name => wanted.length === 0 || wanted.includes(name);
/**
 * Checked before anything is written, so a mistyped name stops the run with all files untouched.
 */
const unknown = wanted.filter(name => !clips[name] && !music[name]);
if (unknown.length > 0) throw new Error(`There is no ${unknown.join(', ')} in clips.mjs or music.mjs`);

/** The old file stays until the new one is whole. */
function encode(folder, name, channels, quality) {
  const file = join(root, folder, name + '.ogg'), fresh = file + '.new', temp = join(tmpdir(), `zephra-${process.pid}.wav`);
  writeFileSync(temp, wav(channels, random(name)));
  // The fixed serial number replaces the random one that oggenc would choose, which would make the
  // file differ on each run.
  const done = spawnSync('oggenc', ['-Q', '-q', String(quality), '--serial', '1', '-o', fresh, temp]);
  rmSync(temp);
  // A program that can't be started doesn't throw here: its status is null and `error` is set, so
  // this test catches that as well as a failed encoding.
  if (done.status !== 0) {
    rmSync(fresh, { force: true });
    throw new Error(done.error?.code === 'ENOENT' ? 'oggenc is missing: install vorbis-tools'
      : `oggenc failed: ${done.error ?? done.stderr}`);
  }
  renameSync(fresh, file);
}

function report(name, group, length, loud, top) {
  const seconds = (length / SR).toFixed(2).padStart(6);
  console.log(`${name.padEnd(22)}${group.padEnd(8)}${seconds} s ${loud.toFixed(1)} LUFS, peak ${top.toFixed(1)} dB`);
}

/** Trims silence, brings to the target loudness, keeps below -2 dB, starts and ends at zero. */
function finish(sound, target) {
  // Filtering comes before the trim and the fades, as it could move the ends away from zero again.
  sound = high(sound, 38);
  // Relative to the sound's own peak: with a peak of -6 dB, the end is cut where it stays below
  // -64 dB.
  const floor = db(peak(sound) - 58);
  let end = sound.length;
  while (end > 0 && Math.abs(sound[end - 1]) < floor) end--;
  sound = sound.slice(0, Math.min(sound.length, end + 64));
  // Short sounds fade over a fifth of their length: 0.3 s gets 0.06 s, not 0.12 s.
  const tail = Math.min(samples(0.12), Math.round(sound.length * 0.2));
  for (let i = 0; i < tail; i++) sound[sound.length - 1 - i] *= 0.5 - 0.5 * Math.cos(Math.PI * i / tail);
  for (let i = 0; i < 24; i++) sound[i] *= i / 24;
  sound = add(new Float64Array(sound.length + 64), 0.0014, 1, sound);        // room for the encoder's first block
  // Limiting can lower the loudness, so the gain is worked out again on each pass. The limiter
  // comes last: where both can't be met, the peak wins over the target.
  for (let pass = 0; pass < 3; pass++) {
    sound = scale(sound, db(target - loudest(sound)));
    if (peak(sound) > -2.5) [sound] = limit([sound], -2.5);
  }
  return sound;
}

for (const group in groups) mkdirSync(join(root, 'clips', group), { recursive: true });
for (const [name, [group, recipe]] of Object.entries(clips)) {
  if (!asked(name)) continue;
  const sound = finish(recipe(random(name)), groups[group]);
  encode(join('clips', group), name, [sound], 8);
  // Runs after `encode`, which throws on failure, so the copy in the former group is only deleted
  // once the new file is in place.
  for (const other in groups)      // it may have changed its group
    if (other !== group) rmSync(join(root, 'clips', other, name + '.ogg'), { force: true });
  report(name, group, sound.length, loudest(sound), peak(sound));
}

mkdirSync(join(root, 'music'), { recursive: true });
for (const [name, [compose, target]] of Object.entries(music)) {
  if (!asked(name)) continue;
  // Music skips `finish`, whose trim and fades would break the seam of the loop; `mix` gets the
  // target loudness instead.
  const loop = compose().mix(target);
  encode('music', name, loop, 4);
  report(name, 'music', loop[0].length, loudness(...loop), peak(...loop));
}
