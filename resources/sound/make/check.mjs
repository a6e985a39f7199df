// Checks the finished files as a player will decode them.   node check.mjs
// Needs "oggdec" (Debian package vorbis-tools).

import { readFileSync, rmSync, existsSync } from 'node:fs';
import { spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { SR, samples, random, add, silence, high, loudest, loudness, peak } from './dsp.mjs';
import { clips, groups } from './clips.mjs';
import { music } from './music.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
let passed = 0, failed = 0;
function expect(name, what, good, value) {
  if (good) passed++; else { failed++; console.log(`FAILED ${name}: ${what} (${value})`); }
}
function read(file) {
  const temp = join(tmpdir(), `zephra-${process.pid}.wav`);
  if (!existsSync(file) || spawnSync('oggdec', ['-Q', '-o', temp, file]).status !== 0) return null;
  const data = readFileSync(temp), count = data.readUInt16LE(22), n = (data.length - 44) / 2 / count;
  rmSync(temp);
  return Array.from({ length: count }, (_, c) =>
    Float64Array.from({ length: n }, (_, i) => data.readInt16LE(44 + 2 * (i * count + c)) / 32768));
}

for (const [name, [group]] of Object.entries(clips)) {
  const sound = read(join(root, 'clips', group, name + '.ogg'));
  expect(name, 'is there, mono', sound?.length === 1);
  if (!sound) continue;
  const loud = loudest(...sound), top = peak(...sound), n = sound[0].length;
  const edge = Math.max(Math.abs(sound[0][0]), Math.abs(sound[0][n - 1]));
  expect(name, `as loud as group ${group}`, Math.abs(loud - groups[group]) < 0.7, loud.toFixed(1));
  expect(name, 'peak below -1 dB', top < -1, top.toFixed(1));
  expect(name, 'starts and ends in silence', edge < 0.004, edge.toFixed(4));
}

// 40 balls a second, each on one of the allowed notes
const [ball] = read(join(root, 'clips', clips.ball[0], 'ball.ogg')), rnd = random('hits'), mass = silence(5);
for (let t = 0; t < 4.8; t -= Math.log(1 - rnd()) / 40) {
  const step = 2 ** (rnd.of([-7, -5, -3, 0, 2, 5, 7]) / 12);
  add(mass, t, rnd.in(0.6, 1), Float64Array.from({ length: Math.floor(ball.length / step) - 1 }, (_, i) => {
    const p = i * step, k = Math.floor(p);
    return ball[k] + (ball[k + 1] - ball[k]) * (p - k);
  }));
}
expect('40 balls a second', 'peak below -3 dB', peak(mass) < -3, peak(mass).toFixed(1));
expect('40 balls a second', 'not louder than -18 LUFS', loudest(mass) < -18, loudest(mass).toFixed(1));

for (const [name, [compose, target]] of Object.entries(music)) {
  const loop = read(join(root, 'music', name + '.ogg'));
  expect(name, 'is there, stereo', loop?.length === 2);
  if (!loop) continue;
  const loud = loudness(...loop), top = peak(...loop), n = loop[0].length;
  expect(name, 'loudness', Math.abs(loud - target) < 0.7, loud.toFixed(1));
  expect(name, 'peak below -1 dB', top < -1, top.toFixed(1));
  expect(name, '45 to 90 s', n > 45 * SR && n < 90 * SR, n / SR);
  for (const c of loop) {                                // a click at the seam would stand out in the treble
    const w = samples(0.5), around = new Float64Array(2 * w);
    around.set(c.subarray(n - w)); around.set(c.subarray(0, w), w);
    const treble = high(high(around, 6000), 6000);
    const most = (a, b) => treble.subarray(w + a, w + b).reduce((m, x) => Math.max(m, Math.abs(x)), 0);
    const seam = most(-40, 40), before = most(-samples(0.2), -40);
    expect(name, 'no click at the seam', seam < 2 * before + 0.002, `${seam.toFixed(4)} after ${before.toFixed(4)}`);
  }
  const tape = compose();                                // semitones and minor ninths between notes that sound together
  let pairs = 0, harsh = 0;
  for (let b = 0; b < tape.beats; b += 0.25) {
    const now = tape.heard.filter(h => b >= h.beat - 0.01 && b < h.beat + h.beats - 0.05).map(h => h.note);
    for (const x of now) for (const y of now) if (y > x) { pairs++; if (y - x === 1 || y - x === 13) harsh++; }
  }
  expect(name, 'under 1 % harsh intervals', harsh / pairs < 0.01, harsh / pairs);
}
console.log(`${passed} passed, ${failed} failed`);
process.exitCode = failed ? 1 : 0;
