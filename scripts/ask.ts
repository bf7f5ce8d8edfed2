// `node scripts/ask.ts "this month?" "and petrol?"`: one conversation with the assistant about the demo household, on 11 Dey
// 1405. `node scripts/ask.ts --score [table]` asks the sentences of server/assistant/asked and lists what is answered wrongly.
// `node scripts/ask.ts --file FILE` asks line by line, "+" going on with the line above; `--books` prints what the household wrote
// down: for people who know neither code nor examples, and judge the answers by the books. `--shop` before all that, or another
// name of server/assistant/asked/households, asks that household's assistant.
import { readFileSync } from 'node:fs';
import type { AppLanguage } from '#core/model/language.ts';
import type { Life } from '#server/assistant/asked/households/life.ts';

process.env.TZ = 'Asia/Tehran';
const RealDate = Date;
const begun = performance.now();
const day = RealDate.parse('2027-01-01T12:00:00+03:30');
const now = () => Math.trunc(day + performance.now() - begun);
globalThis.Date = class extends RealDate {
  constructor(...given: []) {
    super(...(given.length > 0 ? given : ([now()] as unknown as [])));
  }
  static override now = now;
} as DateConstructor;

const { households } = await import('#server/assistant/asked/households/index.ts');
const { live } = await import('#server/assistant/asked/households/life.ts');
const { provideFamily } = await import('#server/demo/households.ts');
const { noteLanguage } = await import('#server/people/language.ts');
const { findPersonByMobile } = await import('#server/people/people.ts');
const { startServer } = await import('#server/testing.ts');
const { answerTo } = await import('#server/assistant/chat.ts');
const { lastTurns } = await import('#server/assistant/turns.ts');
const { nowhere } = await import('#server/assistant/listener.ts');
const { scoreOf } = await import('#server/assistant/asked/score.ts');
const { tables } = await import('#server/assistant/asked/tables.ts');
const { listRecords } = await import('#server/store/records.ts');
const { syncedKinds } = await import('#core/model/synced-kinds.ts');

const { server, app } = await startServer();
const { db } = server;
const life = (households as Readonly<Record<string, Life>>)[process.argv[2]?.slice(2) ?? ''];
const person = life ? live(db, life) : findPersonByMobile(db, provideFamily(db))!;
const empty = { page: nowhere, story: null, choice: null, clarified: null, saved: [] };

function ask(question: string, sessionId: string, language: AppLanguage) {
  noteLanguage(db, person.id, language);
  return answerTo(db, person, { ...empty, question, sessionId });
}

/** Some letters only Persian has, others only Arabic; what has neither goes on in the language before. */
let spoken: AppLanguage = 'fa';
function languageOf(question: string): AppLanguage {
  if (!/[\u0600-\u06ff]/.test(question)) spoken = 'en';
  else if (/[یک]/.test(question)) spoken = 'fa';
  else if (/[يكىةإ]/.test(question)) spoken = 'ar';
  else if (spoken === 'en') spoken = 'fa';
  return spoken;
}

function show(question: string, sessionId: string, language = languageOf(question)) {
  const { answer, readings } = ask(question, sessionId, language);
  const { text, action, ask: back, facts } = answer;
  const { form, marks = [] } = lastTurns(db, person.id, sessionId)[0]?.meant?.meant ?? {};
  console.log(`> ${question}\n  ${form} ${marks.map(({ slot, said }) => `[${slot} ${said}]`).join(' ')}\n${text}`);
  for (const { code, label, preview } of readings) console.log(`  (${label}) ${preview} [${code}]`);
  if (back?.options) console.log(`  ${back.options.map(({ label }) => `(${label})`).join(' ')}`);
  if (action) console.log(action);
  else console.log(JSON.stringify({ ...facts, rows: facts?.rows?.length }), '\n');
}

function showBooks() {
  for (const kind of Object.keys(syncedKinds)) {
    const records = listRecords(db, person.id, kind);
    console.log(`\n# ${kind}: ${records.length}`);
    for (const { id, doc } of records) console.log(JSON.stringify({ id, ...doc }));
  }
}

const words = process.argv.slice(life ? 3 : 2);
const [first, only] = words;
if (first === '--score') {
  for (const [name, table] of Object.entries(tables)) {
    if (only && only !== name) continue;
    const { count, right, asked, wrong } = scoreOf(
      db,
      table.household ? live(db, households[table.household]) : person,
      table,
    );
    if (only)
      for (const one of [...asked.map((told) => `? ${told}`), ...wrong.map((told) => `✗ ${told}`)]) console.log(one);
    console.log(`${name}: ${right} of ${count} right, ${asked.length} asked back, ${wrong.length} wrong`);
  }
} else if (first === '--books') showBooks();
else if (first === '--file') {
  let talk = 0;
  let language: AppLanguage = 'fa';
  for (const line of readFileSync(only!, 'utf8').split('\n').filter(Boolean)) {
    if (!line.startsWith('+')) [talk, language] = [talk + 1, languageOf(line)];
    show(line.replace(/^\+\s*/, ''), String(talk), language);
  }
} else for (const question of words) show(question, 'one');
await app.close();
process.exit(0);
