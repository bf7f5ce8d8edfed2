// The office's reports, with 600 people and 400 days of visits: how long they take, and how long they hold up everybody else.

import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { isoDateText } from '#core/model/jalali.ts';
import { startPopulation } from '#server/demo/population.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { startServer } from '#server/testing.ts';
import { once, type Reading } from './readings.ts';

const day = 86_400_000;
const reports = ['overview', 'growth', 'revenue', 'lifecycle', 'support', 'activity', 'referral', 'features'];

interface Answer {
  readonly path: string;
  readonly ms: number;
  /** For so long no other question was looked at. */
  readonly held: number;
}

/**
 * Keeps a chain of looks going on the event loop beside the question and takes the longest gap
 * between two of them. Looks at 0, 2, 90 and 91 ms give a held of 88, since nothing else got a
 * turn in between. It notices only what blocks its own thread, so the server has to run in the
 * same one.
 */
export async function timed(path: string, ask: (path: string) => Promise<unknown>): Promise<Answer> {
  const start = performance.now();
  let [last, held, isOver] = [start, 0, false];
  const look = () => {
    const now = performance.now();
    held = Math.max(held, now - last);
    last = now;
    if (!isOver) setImmediate(look);
  };
  setImmediate(look);
  await ask(path);
  // Set before the last look, which then counts the gap up to the answer without queueing another
  // look.
  isOver = true;
  look();
  return { path, ms: performance.now() - start, held };
}

/** Asks a server that has read nothing yet, three times, and keeps the round in the middle. */
const answers = once(async (): Promise<readonly Answer[]> => {
  const folder = await mkdtemp(join(tmpdir(), 'varnu-bench-'));
  // 29 days back and today make 30 dates, both ends counted.
  const [from, to] = [Date.now() - 29 * day, Date.now()].map(isoDateText);
  const paths = reports.map((name) => `/analytics/${name}?from=${from}&to=${to}&grain=day`);
  const rounds: (readonly Answer[])[] = [];
  while (rounds.length < 3) {
    const { app, server, device } = await startServer(folder);
    const [, root] = provideStaff(server.db);
    await startPopulation(server.db).done;
    const { send } = await device(root!);
    const round: Answer[] = [];
    // Asked one after another, so that a hold belongs to one path alone.
    for (const path of [...paths, '/admin/analytics/north-star?days=30']) round.push(await timed(path, send));
    rounds.push(round);
    await app.close();
  }
  await rm(folder, { recursive: true });
  // Sorted by total time, the second of three rounds is the median, and its answers stay together
  // as one round.
  return rounds.toSorted((a, b) => timeOf(a) - timeOf(b))[1]!;
});

const timeOf = (round: readonly Answer[]) => round.reduce((sum, { ms }) => sum + ms, 0);

/**
 * Both figures read the same kept round. With answers of 300 and 500 ms, overviewAnswers gives 800
 * and names the path that took 500.
 */
async function reading(figureOf: (round: readonly Answer[]) => number, by: 'ms' | 'held'): Promise<Reading> {
  const round = await answers();
  const longest = round.toSorted((a, b) => b[by] - a[by])[0]!;
  return { value: figureOf(round), mainly: `${longest.path.split('?')[0]} ${longest[by].toFixed(0)} ms` };
}

export const overviewAnswers = () => reading(timeOf, 'ms');
export const longestHold = () => reading((round) => Math.max(...round.map(({ held }) => held)), 'held');
