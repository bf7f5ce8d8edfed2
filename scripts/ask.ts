// `node scripts/ask.ts "this month?" "and petrol?"`: one conversation with the assistant about the demo household, on 11 Dey
// 1405. `node scripts/ask.ts --score [table]` asks the sentences of server/assistant/asked and lists what is answered wrongly.
import type { AppLanguage } from '#core/model/language.ts';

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
const { nowhere } = await import('#server/assistant/listener.ts');
const { languageOf } = await import('#server/assistant/reading.ts');
const { booksOf } = await import('#server/assistant/asked/books.ts');
const { asks, says } = await import('#server/assistant/asked/checked.ts');
const { tables } = await import('#server/assistant/asked/tables.ts');

const { server, app } = await startServer();
const { db } = server;
const person = findPersonByMobile(db, provideFamily(db))!;
const empty = { page: nowhere, story: null, choice: null, clarified: null };

function ask(question: string, sessionId: string, language: AppLanguage) {
  noteLanguage(db, person.id, language);
  return answerTo(db, person, { ...empty, question, sessionId });
}

const [first, only] = process.argv.slice(2);
if (first === '--score') {
  const books = booksOf(db, person.id);
  for (const [name, { language, checkedBy }] of Object.entries(tables)) {
    if (only && only !== name) continue;
    let session = '';
    const all = checkedBy(books).map(([question, ...wanted]) => {
      const isFurther = question.startsWith('+ ');
      if (!isFurther) session = question;
      const { answer, readings } = ask(isFurther ? question.slice(2) : question, session, language);
      const { text, action, ask: back } = answer;
      const isAsking = readings.length > 0 || back !== undefined;
      const card = action && [action.type, action.summary, Number(action.payload.amount) / 10, action.payload.kind];
      const fields = action?.fields.map(({ value }) => value) ?? [];
      const offers = [...readings.map(({ preview }) => preview), ...(back?.options ?? []).map(({ label }) => label)];
      const said = [text, ...(card ?? []), ...fields, ...offers, isAsking ? asks : ''].join('\n').trim();
      const isRight = wanted.every((one) => says(said, one));
      if (only && !isRight) console.log(`${isAsking ? '?' : '✗'} ${question}: ${JSON.stringify(wanted)}\n    ${said}`);
      return { isRight, isAsking };
    });
    const right = all.filter(({ isRight }) => isRight).length;
    const asked = all.filter(({ isRight, isAsking }) => !isRight && isAsking).length;
    console.log(`${name}: ${right} of ${all.length} right, ${asked} asked back, ${all.length - right - asked} wrong`);
  }
} else {
  for (const question of process.argv.slice(2)) {
    const { answer, readings } = ask(question, 'one', languageOf(question, 'fa'));
    const { text, action, ask: back, facts } = answer;
    console.log(`> ${question}\n${text}`);
    for (const { code, label, preview } of readings) console.log(`  (${label}) ${preview} [${code}]`);
    if (back?.options) console.log(`  ${back.options.map(({ label }) => `(${label})`).join(' ')}`);
    if (action) console.log(action);
    else console.log(JSON.stringify({ ...facts, rows: facts?.rows?.length }), '\n');
  }
}
await app.close();
process.exit(0);
