// A new household that keeps its books only by typing: what was written down answers for what is said next.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc, RecordType } from '#core/model/record.ts';
import { Contract } from '#core/model/records/contract.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Talab } from '#core/model/records/talab.ts';
import { addPerson, type Person } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import { startServer } from '#server/testing.ts';
import { answerQuestion } from './ask.ts';
import type { Saved } from './talk.ts';

/**
 * The fields pass through the type's own read and toJson, so the doc has the shape that the type
 * itself writes. The id is taken out of it, because a Change carries the id beside the doc.
 */
const recordOf = <T extends { readonly id: string }>(kind: string, type: RecordType<T>, held: Doc): Change => {
  const { id, ...doc } = type.toJson(type.read(held));
  return { kind, id: String(id), doc };
};
/**
 * Gives the contact before the debt that points to it. The name serves as the contact's id, so
 * both debts to the grocer, cheese and oil, belong to one contact.
 */
const owedTo = (id: string, who: string, mablagh: string, tozihat: string) => [
  recordOf('contract', Contract, { id: who, firstName: who }),
  recordOf('talab', Talab, {
    ...{ id, no: 'bedehi', mablagh, tozihat, currencyId: tomanCurrencyId },
    ...{ mokhatabId: who, mokhatab: { id: who, firstName: who } },
  }),
];

let world: Awaited<ReturnType<typeof startServer>>;
let person: Person;
// Only Date is faked, so timers that the server needs keep running. "دیروز" below counts back from
// this evening of 20 January.
beforeAll(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-20T20:00:00+03:30') });
  world = await startServer();
  const { db } = world.server;
  person = db.transaction(() => addPerson(db, '09123334466'));
  db.transaction(() =>
    changeRecords(db, person.id, [
      recordOf('hesab-banki', HesabBanki, { id: 'melli', name: 'کارت ملی', mojodiAvaliye: '200000000' }),
      ...owedTo('cheese', 'بقالی', '120000', 'بابت پنیر'),
      ...owedTo('oil', 'بقالی', '350000', 'بابت روغن'),
      ...owedTo('brother', 'داداش', '2000000', ''),
    ]),
  );
});
afterAll(async () => {
  vi.useRealTimers();
  await world.app.close();
});

/**
 * A number for each call of say, so that no test hears what was said in another one.
 */
let conversations = 0;
/** @param sentences of which each proposal is confirmed before the next is said */
function say(...sentences: readonly string[]) {
  const asked = { sessionId: String(++conversations), story: null, choice: null, clarified: null };
  const subject = { scope: '', entityId: '', label: '' };
  const saved: Saved[] = [];
  // The sentences are answered in order, each with a copy of what was confirmed before it. An
  // answer with an action counts as confirmed, under the id "written"; the helper itself writes no
  // transaction.
  return sentences.map((question) => {
    const { answer, turnId } = answerQuestion(world.server.db, person, {
      ...asked,
      subject,
      question,
      saved: [...saved],
    });
    if (answer.action) saved.push({ turnId, id: 'written' });
    return answer;
  });
}

// Debts are kept in Toman and the links carry rials, ten to one. "۲۰۰" means 200,000 Toman, or
// 2,000,000 rials: 1,200,000 settle the cheese and the remaining 800,000 go to the oil. "۳۵۰" is
// just what the oil costs, so the cheese is left alone.
test.each([
  ['حساب بقالی رو تسویه کردم نقدی', { cheese: 1_200_000, oil: 3_500_000 }],
  ['۲۰۰ به بقالی دادم بابت بدهیمون', { cheese: 1_200_000, oil: 800_000 }],
  ['بدهی بقالی رو دادم ۳۵۰ از ملی', { oil: 3_500_000 }],
  ['به داداشم یه تومن پس دادم', { brother: 10_000_000 }],
  ['یه تومن از قرض داداشمو پس دادم', { brother: 10_000_000 }],
])('«%s» pays what is owed, and is no other expense', (told, paid) => {
  const { links = [], action } = say(told)[0]!;
  expect(action).toBeUndefined();
  // The routes are relative, and URL needs some host to parse them.
  const routes = links.map(({ route }) => new URL(route, 'http://app'));
  const amounts = routes.map(({ pathname, searchParams }) => [
    pathname.split('/').at(-1),
    Number(searchParams.get('amount')),
  ]);
  // Compared as a whole, so a link for a debt that was not meant fails, too.
  expect(Object.fromEntries(amounts)).toEqual(paid);
});

test('what was put right stays so when something else of it is put right', () => {
  const answers = say('نون ۵۲ تومن نقدی', 'نه ۲۵ بود نه ۵۲', 'از ملی بود نه نقدی', 'دیروز بود');
  const edits = answers.slice(1).map(({ action }) => action!);
  // The first answer writes the bread down; the three after it must edit that same record.
  expect(edits.map(({ type, payload }) => [type, payload.id])).toEqual(
    edits.map(() => ['edit_transaction', 'written']),
  );
  // Later payloads overwrite earlier ones here, so an edit that brought back the old 52 or the
  // cash would show. 25 thousand Toman are 250,000 rials, and 08:30 UTC is noon in Iran.
  expect(Object.assign({}, ...edits.map(({ payload }) => payload))).toMatchObject({
    amount: 250_000,
    accountId: 'melli',
    dateIso: '2027-01-19T08:30:00.000Z',
  });
});

test.each([
  ['خانم محمدی ۳۰۰ نسیه برد', 'خانم محمدی'],
  ['اخذنا من خالتي زهره ٥ مليون دين لحد اخر بهمن', 'زهره'],
])('who is no contact yet is called as in «%s»', (told, name) => {
  const [link] = say(told)[0]!.links ?? [];
  expect(new URL(link!.route, 'http://app').searchParams.get('name')).toContain(name);
});
