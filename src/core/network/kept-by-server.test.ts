// Random lives of what only the server keeps, on two phones with forms that stay open for long and a network that loses
// requests and answers. Whatever happens, nobody changes what they have not seen, unless they were told and insisted.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { HttpClientException } from '#core/model/api-error.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { chanceFrom } from '#core/storage/testing/device-model.ts';
import { startServer } from '#server/testing.ts';
import { guardApiCall } from './api-result.ts';
import { accepted } from './calls.ts';
import { sendEdit } from './edits.ts';
import { clientTo } from './testing.ts';

/**
 * One server carries every test here. Each seed asks it for a device under a number of its own, so
 * that no life starts with the leftovers of another.
 */
let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

type Send = Awaited<ReturnType<typeof world.device>>['send'];

/**
 * One thing that the server keeps. What read() gives must have the very form in which the fields
 * are sent, "12" and not 12 where a text goes out, because the test compares it with what was
 * entered.
 */
interface Kept {
  readonly path: string;
  /** The fields as they are sent. */
  read(): Promise<Doc>;
  /** The fields that somebody may change, by what they mean together, with a value that nobody had before. */
  readonly changes: readonly ((word: number) => Doc)[];
}

const kinds: Readonly<Record<string, (send: Send) => Promise<Kept>>> = {
  async budget(send) {
    const category = {
      opId: 'c',
      kind: 'create',
      entity: 'transaction-category',
      entityId: 'c',
      payload: { name: 'Food' },
    };
    await send('/sync/push', { ops: [category] });
    const terms = { categoryId: 'c', currencyId: rialCurrencyId, isActive: true };
    await send('/transaction-budget', { ...terms, amount: '5', opId: 'budget' });
    return {
      path: '/transaction-budget/edit/budget',
      async read() {
        const [{ budget }] = (await send('/transaction-budget')).data;
        // The end is one number there and two fields in an edit: 142005 gives 1420 and 5. Without
        // an end, the 0 turns into null in both.
        const until = budget.effectiveToYm ?? 0;
        return {
          ...terms,
          amount: String(budget.amount),
          isActive: budget.isActive,
          effectiveToYear: Math.floor(until / 100) || null,
          effectiveToMonth: until % 100 || null,
        };
      },
      changes: [
        (word) => ({ amount: String(word) }),
        (word) => ({ effectiveToYear: 1420 + (word % 70), effectiveToMonth: 1 + (word % 12) }),
      ],
    };
  },

  async 'group expense'(send) {
    const { id: dongId } = (await send('/dong', { title: 'Trip' })).data;
    await send('/dong-member/invite', { dongId, displayName: 'Reza', mobile: '09121119999' });
    const [a, b] = (await send('/dong-member')).data.map(({ id }: { id: string }) => id);
    const shares = (mablagh: string) => [{ fromDongMemberId: a, toDongMemberId: b, mablagh }];
    const id = `dinner ${dongId}`;
    await send('/dong-transaction', { id, dongId, title: 'Dinner', mablagh: '5', items: shares('2') });
    return {
      path: `/dong-transaction/edit/${encodeURIComponent(id)}`,
      async read() {
        const [{ title, mablagh, items }] = (await send(`/dong-transaction?q[dongId]=${dongId}`)).data;
        return { title, mablagh: String(mablagh), items: shares(String(items[0].mablagh)) };
      },
      changes: [
        (word) => ({ title: `Dinner ${word}` }),
        (word) => ({ mablagh: String(word * 2), items: shares(String(word)) }),
      ],
    };
  },

  async reminder(send) {
    await send('/reminder/custom', { id: 'car', title: 'Car', at: '2027-01-01T00:00:00.000Z' });
    return {
      path: '/reminder/custom/edit/car',
      async read() {
        const { title, at } = (await send('/reminder/custom')).data.data[0];
        return { title, at };
      },
      changes: [
        (word) => ({ title: `Car ${word}` }),
        (word) => ({ at: new Date(Date.UTC(2027, 0, 1, 0, word)).toISOString() }),
      ],
    };
  },

  async settings(send) {
    return {
      path: '/reminder/pref',
      async read() {
        const { dueDaysBefore, dialogDays } = (await send('/reminder/pref')).data;
        return { dueDaysBefore, dialogDays };
      },
      changes: [(word) => ({ dueDaysBefore: word }), (word) => ({ dialogDays: word })],
    };
  },

  async name(send) {
    await send('/profile', { firstName: 'Sara', currencyId: rialCurrencyId });
    return {
      path: '/profile',
      async read() {
        const { firstName, lastName, currencyId } = (await send('/profile')).data;
        return { firstName, lastName, currencyId };
      },
      changes: [
        (word) => ({ firstName: `Sara ${word}`, lastName: `Amini ${word}` }),
        (word) => ({ currencyId: `currency ${word}` }),
      ],
    };
  },

  async 'own type of asset'(send) {
    const terms = { category: 'digar', meghdarPrecision: 0 };
    const first = { ...terms, name: 'Share', unit: 'piece', currentPrice: '5' };
    const { id } = (await send('/daraei/type', first)).data;
    return {
      path: `/daraei/type/edit/${id}`,
      async read() {
        const [{ name, unit, currentPrice }] = (await send('/daraei/price-board?light=1')).data.myTypes;
        return { ...terms, name, unit, currentPrice: String(currentPrice) };
      },
      changes: [
        (word) => ({ name: `Share ${word}` }),
        (word) => ({ unit: `box of ${word}`, currentPrice: String(word) }),
      ],
    };
  },
};

test.each(Object.entries(kinds))('%s', async (name, found) => {
  for (let seed = 0; seed < 12; seed++) {
    // The messages below name the seed and the step, so that a failed life can be found and run
    // again.
    const chance = chanceFrom(seed);
    // The kind's place times 1000, plus the seed: seed 3 of the second kind gives 09130001003.
    const { send } = await world.device(
      `0913${String(Object.keys(kinds).indexOf(name) * 1000 + seed).padStart(7, '0')}`,
    );
    const kept = await found(send);
    let word = 10;
    let loss: 'request' | 'answer' | undefined;
    // A lost request never reaches the server; a lost answer goes missing after the server has
    // done its work. Both end in the same exception, so the sender cannot tell which it was.
    // kept.read() uses `send` directly and is never lost.
    const client = clientTo(async (path, body) => {
      const answer = loss === 'request' ? undefined : await send(path, body);
      if (loss || !answer) throw new HttpClientException('timeout', path);
      return answer;
    });
    // sendEdit remembers what it learned under this very object, so a form is changed in place and
    // handed over again at each try. A copy would forget the earlier tries.
    interface Form {
      readonly before: Doc;
      entered: Doc;
      /** What the person was told, or saw when they opened it; and what they tried. */
      readonly known: Doc[];
    }
    const open: Form[] = [];
    for (let step = 0; step < 30; step++) {
      if (open.length < 2 || chance.happens(0.2)) {
        const before = await kept.read();
        // With three forms open the oldest is given up, so two or three are open whenever one is
        // sent, and they get in each other's way.
        open.splice(0, open.length > 2 ? 1 : 0);
        open.push({ before, entered: {}, known: [before] });
        continue;
      }
      const form = chance.of(open)!;
      form.entered = { ...form.entered, ...chance.of(kept.changes)!(++word) };
      loss = chance.of(['request', 'answer', undefined, undefined] as const);
      const there = await kept.read();
      const edited = { ...form.before, ...form.entered };
      const { ok, ...answer } = await sendEdit(form, form.before, edited, (body) =>
        guardApiCall(accepted, () => client.request(kept.path, body)),
      );
      const now = await kept.read();
      // Each field that moved during the try must have moved from a value this person knew to one
      // they entered. Say the amount is "5" when the form opens, another form saves "12", and this
      // one enters "13": the first try must be refused and leave "12". That makes "12" known, and
      // the next try may replace it.
      for (const [field, value] of Object.entries(now)) {
        const said = `seed ${seed}, step ${step}: ${field} from ${JSON.stringify(there[field])}`;
        if (JSON.stringify(value) === JSON.stringify(there[field])) continue;
        // A value that the form only carries along must not come back: if just the title was
        // entered here, an amount changed elsewhere has to stay.
        expect(form.entered, said).toHaveProperty(field, value);
        expect(
          form.known.map((state) => state[field]),
          said,
        ).toContainEqual(there[field]);
      }
      if (ok) expect(now, `seed ${seed}, step ${step}`).toMatchObject(form.entered);
      // After a loss the server may hold what was tried, so that counts as known; after a refusal
      // it is what stands there now.
      if (ok) open.splice(open.indexOf(form), 1);
      else form.known.push(loss ? edited : now);
      // Without a loss, a try may fail only as a refusal that says what is there.
      expect(ok || loss || 'present' in (answer as { error: Doc }).error).toBeTruthy();
    }
  }
});

test('a layout holds what each phone put into it, and nothing that one of them took away', async () => {
  for (let seed = 0; seed < 12; seed++) {
    const chance = chanceFrom(seed);
    const { send } = await world.device(`0914${String(seed).padStart(7, '0')}`);
    const orderThere = async (): Promise<string[]> => (await send('/services-layout')).data.layout.order;
    await send('/services-layout', { layout: { order: ['first'] } });
    // What the server should hold, whichever phone wrote last: a name enters when one phone adds
    // it and leaves when one removes it.
    const wanted = new Set(['first']);
    const phones = [{ seen: ['first'] }, { seen: ['first'] }];
    for (let step = 0; step < 30; step++) {
      const phone = chance.of(phones);
      const { seen } = phone;
      if (chance.happens(0.3)) {
        phone.seen = await orderThere();
        continue;
      }
      const gone = chance.happens(0.3) && chance.of(seen);
      // The rest is turned round when a card is added, so the order changes together with the
      // content.
      const order = gone ? seen.filter((name) => name !== gone) : [`card ${step}`, ...seen.toReversed()];
      if (gone) wanted.delete(gone);
      else wanted.add(order[0]!);
      // `seen` tells a card that was removed from one this phone never knew. If one phone removes
      // "first" and the other, still seeing it, sends "card 4" and "first", only "card 4" may
      // remain.
      await send('/services-layout', { layout: { order }, before: { layout: { order: seen } } });
      // Not what the server holds now: cards from the other phone stay unknown here until the next
      // read, so the two lists drift apart.
      phone.seen = order;
      // Both sides are sorted because only the names count here, not their order.
      expect((await orderThere()).sort(), `seed ${seed}, step ${step}`).toEqual([...wanted].sort());
    }
  }
});
