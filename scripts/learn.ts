// `npm run learn`: lets the assistant learn from all sentences of server/assistant/ear/sentences, which takes a minute or two.
import { writeFileSync } from 'node:fs';
import { brotliCompressSync } from 'node:zlib';
import { learn } from '#server/assistant/ear/model.ts';
import { train } from '#server/assistant/ear/network.ts';
import { allSentences, examplesOf, fingerprint, wordsSaid } from '#server/assistant/ear/sentences.ts';

const all = allSentences();
const models = [
  ...[examplesOf.goingOn, examplesOf.marks].map((examples) => learn(examples(all))),
  ...[examplesOf.form, examplesOf.page].flatMap((examples) => [learn(examples(all)), train(examples(all))]),
].map((model) => model.toBytes());
const bytes = brotliCompressSync(Buffer.concat([...models, fingerprint(), Buffer.from(wordsSaid(all).join(' '))]));
writeFileSync(new URL('../server/assistant/ear/learnt.bin', import.meta.url), bytes);
console.log(`${all.length} sentences learnt, ${Math.round(bytes.length / 1024)} kB`);
