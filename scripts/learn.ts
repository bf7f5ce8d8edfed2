// `npm run learn`: lets the assistant learn from all sentences of server/assistant/ear/sentences, which takes a few minutes.
// `npm run learn -- --measure` learns without every eighth writer, and tells how well these are understood; it keeps nothing.
import { renameSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads';
import { brotliCompressSync } from 'node:zlib';
import { know } from '#server/assistant/ear/index.ts';
import { isHeldOut, measured } from '#server/assistant/ear/measure.ts';
import { Networks, type Trained } from '#server/assistant/ear/network.ts';
import { allSentences, examplesOf, fingerprint, wordsSaid } from '#server/assistant/ear/sentences.ts';
import { type Course, train } from '#server/assistant/ear/training.ts';

/** What is learnt, how, and by how many that err less together. In the order in which it is read. */
const courses: Readonly<Record<keyof typeof examplesOf, Course & { readonly several: number }>> = {
  form: { several: 4, size: 64, rounds: 10, leastTimes: 8, missing: 0.3 },
  goingOn: { several: 3, size: 32, rounds: 8, leastTimes: 12, missing: 0.3 },
  marks: { several: 2, size: 64, rounds: 9, leastTimes: 12, missing: 0.1 },
  page: { several: 4, size: 32, rounds: 8, leastTimes: 2, missing: 0.4 },
};
const subjects = Object.keys(courses) as readonly (keyof typeof examplesOf)[];

interface Task {
  readonly subject: keyof typeof examplesOf;
  readonly turn: number;
}

const isMeasuring = process.argv.includes('--measure');
const all = allSentences(isMeasuring ? (file) => !isHeldOut(file) : undefined);

const learnt = ({ subject, turn }: Task): Promise<Trained> =>
  new Promise((resolve, reject) => {
    const worker = new Worker(new URL(import.meta.url), { workerData: { subject, turn }, argv: process.argv.slice(2) });
    worker.once('message', resolve).once('error', reject);
  });

async function learnAll(): Promise<Buffer> {
  const tasks = subjects.flatMap((subject) =>
    Array.from({ length: courses[subject].several }, (_, turn): Task => ({ subject, turn })),
  );
  const found = new Map<Task, Trained>();
  // The marks take longest, since each word is an example.
  const waiting = tasks.toReversed();
  const work = async () => {
    for (let task = waiting.shift(); task; task = waiting.shift()) found.set(task, await learnt(task));
  };
  await Promise.all(Array.from({ length: availableParallelism() }, work));
  const networks = subjects.map((subject) =>
    Networks.of(tasks.filter((task) => task.subject === subject).map((task) => found.get(task)!)).toBytes(),
  );
  return Buffer.concat([...networks, fingerprint(), Buffer.from(wordsSaid(all).join(' '))]);
}

if (!isMainThread) {
  const { subject, turn } = workerData as Task;
  parentPort!.postMessage(train(examplesOf[subject](all), courses[subject], turn));
} else if (isMeasuring) {
  know(await learnAll());
  console.log(measured());
} else {
  const bytes = brotliCompressSync(await learnAll());
  // Others may be reading it.
  const place = new URL('../server/assistant/ear/learnt.bin', import.meta.url);
  const beside = new URL('learnt.new', place);
  writeFileSync(beside, bytes);
  renameSync(beside, place);
  console.log(`${all.length} sentences learnt, ${Math.round(bytes.length / 1024)} kB`);
}
