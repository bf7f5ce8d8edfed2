// Long work in small pieces: the server has one thread, and no household waits for the office.
import { performance } from 'node:perf_hooks';

const longestMs = 8;

/** Whoever waits comes first. */
const letOthers = () => new Promise((resolve) => setImmediate(resolve));

/** Does it for one after the other, and lets everybody else in between. */
export async function inSlices<T, R>(items: Iterable<T>, work: (item: T) => R): Promise<R[]> {
  const results: R[] = [];
  let began = performance.now();
  for (const item of items) {
    results.push(work(item));
    if (performance.now() - began < longestMs) continue;
    await letOthers();
    began = performance.now();
  }
  return results;
}
