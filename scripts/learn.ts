// `npm run learn`: lets the assistant learn from all sentences of server/assistant/ear/sentences, which takes a minute or two.
import { writeFileSync } from 'node:fs';
import { brotliCompressSync } from 'node:zlib';
import { learn } from '#server/assistant/ear/model.ts';
import { allSentences, examplesOf, fingerprint, wordsSaid } from '#server/assistant/ear/sentences.ts';

const all = allSentences();
const models = [examplesOf.form, examplesOf.goingOn, examplesOf.marks, examplesOf.page].map((examples) =>
  learn(examples(all)).toBytes(),
);
const bytes = brotliCompressSync(Buffer.concat([...models, fingerprint(), Buffer.from(wordsSaid(all).join(' '))]));
writeFileSync(new URL('../server/assistant/ear/learnt.bin', import.meta.url), bytes);
console.log(`${all.length} sentences learnt, ${Math.round(bytes.length / 1024)} kB`);
