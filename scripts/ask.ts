// `node scripts/ask.ts "this month?" "and petrol?"`: one conversation with the assistant about the demo household, on 11 Dey
// 1405. `node scripts/ask.ts --score [table]` asks the sentences of server/assistant/asked and lists what is answered wrongly.
import type { AppLanguage } from '#core/model/language.ts';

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

const { provideFamily } = await import('#server/demo/households.ts');
const { noteLanguage } = await import('#server/people/language.ts');
const { findPersonByMobile } = await import('#server/people/people.ts');
const { startServer } = await import('#server/testing.ts');
const { answerTo } = await import('#server/assistant/chat.ts');
const { lastTurns } = await import('#server/assistant/turns.ts');
const { nowhere } = await import('#server/assistant/listener.ts');
const { scoreOf } = await import('#server/assistant/asked/score.ts');
const { tables } = await import('#server/assistant/asked/tables.ts');

const { server, app } = await startServer();
const { db } = server;
const person = findPersonByMobile(db, provideFamily(db))!;
const empty = { page: nowhere, story: null, choice: null, clarified: null, saved: [] };

function ask(question: string, sessionId: string, language: AppLanguage) {
  noteLanguage(db, person.id, language);
  return answerTo(db, person, { ...empty, question, sessionId });
}

const [first, only] = process.argv.slice(2);
if (first === '--score') {
  for (const [name, table] of Object.entries(tables)) {
    if (only && only !== name) continue;
    const { count, right, asked, wrong } = scoreOf(db, person, table);
    if (only)
      for (const one of [...asked.map((told) => `? ${told}`), ...wrong.map((told) => `✗ ${told}`)]) console.log(one);
    console.log(`${name}: ${right} of ${count} right, ${asked.length} asked back, ${wrong.length} wrong`);
  }
} else {
  for (const question of process.argv.slice(2)) {
    const { answer, readings } = ask(
      question,
      'one',
      /[\u0600-\u06ff]/.test(question) ? (/[يكىةأإ]/.test(question) ? 'ar' : 'fa') : 'en',
    );
    const { text, action, ask: back, facts } = answer;
    const { form, marks = [] } = lastTurns(db, person.id, 'one')[0]?.meant?.meant ?? {};
    console.log(`> ${question}\n  ${form} ${marks.map(({ slot, said }) => `[${slot} ${said}]`).join(' ')}\n${text}`);
    for (const { code, label, preview } of readings) console.log(`  (${label}) ${preview} [${code}]`);
    if (back?.options) console.log(`  ${back.options.map(({ label }) => `(${label})`).join(' ')}`);
    if (action) console.log(action);
    else console.log(JSON.stringify({ ...facts, rows: facts?.rows?.length }), '\n');
  }
}
await app.close();
process.exit(0);
