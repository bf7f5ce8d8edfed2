// Two phones, and records whose money stands among the transactions: in the end each record has its money, and no money is
// left without its record.
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { idBeside } from '#core/model/ids.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Talab } from '#core/model/records/talab.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { startServer } from '#server/testing.ts';
import { attaching } from './attachments.ts';
import { byRequest } from './requested-collections.ts';
import { householdPhone } from './testing/household-phone.ts';

/**
 * One server serves all the tests here; what keeps them apart is `device`, which is replaced
 * before each test.
 */
let world: Awaited<ReturnType<typeof startServer>>;
let device: Awaited<ReturnType<typeof world.device>>;
let households = 0;
/**
 * `device` is looked up when a call is made, not when the phone is built. So the two phones, made
 * once, speak for the new household as soon as `beforeEach` has replaced `device`; passing
 * `device.send` itself would fail, as there is no device yet.
 */
const phone = () => householdPhone((...call) => device.send(...call));
const [his, hers] = [phone(), phone()];
type Phone = typeof his;

beforeAll(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  world = await startServer();
});
afterAll(() => world.app.close());

/**
 * Midnight UTC of a day in January 2026, so that `day(9)` gives 2026-01-09T00:00:00.000Z whatever
 * the time zone of the machine.
 */
const day = (date: number) => new Date(Date.UTC(2026, 0, date)).toISOString();
/**
 * The id is derived from that of the record the money belongs to: `money('r', …)` is stored as
 * `r-1`. The tests rely on this to find or delete it. With `hazine` the amount leaves the card,
 * with `daramad` it comes in.
 */
const money = (id: string, mablagh: string, transactionType = 'hazine') =>
  Transaction.read({ id: idBeside(id, 1), mablagh, transactionType, tarikh: day(9), hesabBankiId: 'card' });

/**
 * The phones take turns, his first. What she sends in one round he can read only in the next,
 * hence two rounds at least for news to go both ways.
 */
async function syncBoth(rounds = 2) {
  for (let round = 0; round < rounds; round++) for (const { sync } of [his, hers]) await sync();
}

beforeEach(async () => {
  // The padded counter gives each test a number of its own (0001, 0002, …), so nothing that an
  // earlier test left on the server turns up in a later one.
  device = await world.device(`0913222${String(++households).padStart(4, '0')}`);
  // The phones outlive the test, so their stores have to be emptied by hand.
  for (const { ask } of [his, hers]) await ask('wipe');
  // The figures in the first table follow from these two records: 1000 on the card less the cheque
  // of 300 leaves 700 once it is cashed.
  await his.ask('create', 'hesab-banki', [HesabBanki.read({ id: 'card', name: 'Card', mojodiAvaliye: '1000' })]);
  await his.ask('create', 'chek', [Chek.read({ id: 'cheque', mablagh: '300', tarikhSarRasid: day(5) })]);
  await syncBoth();
});

/**
 * Cashes the cheque as this phone knows it at the moment, heard of or not. The money and the
 * cheque that names it go into one `together` call. `createUnlessPresent` matters because the
 * money's id is the same each time, and a phone may still hold it from an earlier cashing.
 * `amount` sets only the money; the cheque keeps its own `mablagh`.
 */
async function cash({ ask, find }: Phone, withMoney = true, amount = '300') {
  const cheque = { ...(await find('chek', 'cheque')), vaziat: 'vosul_shode' };
  if (!withMoney) return ask('save', 'chek', [cheque]);
  await ask('together', [
    ['createUnlessPresent', 'transaction', [money('cheque', amount)]],
    ['save', 'chek', [{ ...cheque, transactionId: idBeside('cheque', 1) }]],
  ]);
}
/**
 * Touches the cheque alone and asks for no deletion of its money. That the 300 comes back to the
 * card is for the code under test to bring about.
 */
const reopen = ({ edit }: Phone) => edit('chek', 'cheque', { vaziat: 'dar_entezar', transactionId: null });

/** The state of the cheque and what is left on the account, the same on both phones. */
async function chequeAndCard() {
  const seen = await Promise.all(
    [his, hers].map(async ({ find }) => [
      (await find('chek', 'cheque'))?.vaziat,
      (await find('hesab-banki', 'card')).mojodi,
    ]),
  );
  expect(seen[0]).toEqual(seen[1]);
  return seen[0];
}

/**
 * Sends whatever is in her queue again, refused or not. It only queues; the sync that follows in
 * the test carries it out.
 */
const keepHers = async () => {
  for (const { opId } of await hers.queue()) await hers.ask('retry', [String(opId)]);
};

// Each case starts from a cheque that is cashed and known to both phones, with 700 on the card.
// `live` is what the two people then do, `state` and `left` what both phones must agree on
// afterwards.
test.each<[what: string, live: () => Promise<unknown>, state: string, left: string]>([
  [
    'its money is deleted',
    async () => his.ask('remove', 'transaction', [idBeside('cheque', 1)]),
    'dar_entezar',
    '1000',
  ],
  [
    'one takes the cashing back while the other does so and cashes it once more',
    async () => {
      await reopen(his);
      await his.sync();
      // She has not synced since he reopened it, so both of her steps stand on the old cashed
      // cheque. His reopening reached the server first and prevails: no money may be left over.
      await reopen(hers);
      await cash(hers);
    },
    'dar_entezar',
    '1000',
  ],
  [
    'it is cashed anew before the phone has heard that its money was deleted',
    async () => {
      await reopen(his);
      await his.sync();
      // An edit that has nothing to do with the money, there only so that she has something to
      // send.
      await hers.edit('chek', 'cheque', { description: 'Rent' });
      // The answer shows the open cheque; what else changed was not read yet.
      await hers.send();
      await cash(hers);
    },
    'vosul_shode',
    '700',
  ],
  [
    'it is taken back without a network, corrected, and cashed again',
    async () => {
      // Nothing is synced between these steps, so taking back, correcting and cashing all wait in
      // one queue, with the same money id deleted and made again. The card must end at 1000 - 240
      // = 760.
      await his.ask('together', [
        ['save', 'chek', [{ ...(await his.find('chek', 'cheque')), vaziat: 'dar_entezar', transactionId: null }]],
        ['remove', 'transaction', [idBeside('cheque', 1)]],
      ]);
      await his.edit('chek', 'cheque', { mablagh: '240' });
      await cash(his, true, '240');
    },
    'vosul_shode',
    '760',
  ],
  [
    'it is taken back, and then corrected and cashed again in one go',
    async () => {
      await reopen(his);
      // Unlike in the case before, the server already knows the cheque as open here; only the
      // correction and the new cashing wait together.
      await his.sync();
      await his.edit('chek', 'cheque', { mablagh: '240' });
      await cash(his, true, '240');
    },
    'vosul_shode',
    '760',
  ],
  ...[
    [his, hers],
    [hers, his],
  ].map(([one, other]): [string, () => Promise<unknown>, string, string] => [
    `${one === his ? 'he' : 'she'} corrects it while the other cashes it`,
    async () => {
      await reopen(his);
      await syncBoth();
      await one!.edit('chek', 'cheque', { mablagh: '240' });
      // The other phone has not heard of the correction and cashes with money of 300. The
      // corrected amount must win on both records: 1000 - 240 = 760, not 700.
      await cash(other!);
    },
    'vosul_shode',
    '760',
  ]),
  [
    'one cashes it with its money, the other without and insists',
    async () => {
      await reopen(his);
      await syncBoth();
      await cash(his);
      // Her cheque is saved as cashed but names no transaction. Once she insists, that version
      // stands, and the money he had recorded goes: the state stays `vosul_shode` while the card
      // is back at 1000.
      await cash(hers, false);
      await syncBoth();
      await keepHers();
    },
    'vosul_shode',
    '1000',
  ],
  [
    'it was the money of a bank’s message, which one deletes before the other says so',
    async () => {
      await reopen(his);
      // This money has an id of its own instead of `cheque-1`, so only the cheque's
      // `transactionId` ties the two together.
      await his.ask('create', 'transaction', [{ ...money('cheque', '300'), id: 'told' }]);
      await syncBoth();
      // Not synced yet. In the rounds that follow he goes first, so the deletion reaches the
      // server before her cheque that names `told`.
      await his.ask('remove', 'transaction', ['told']);
      await hers.edit('chek', 'cheque', { vaziat: 'vosul_shode', transactionId: 'told' });
    },
    'dar_entezar',
    '1000',
  ],
  [
    'it was the money of a bank’s message, which is deleted later',
    async () => {
      await reopen(his);
      await his.ask('create', 'transaction', [{ ...money('cheque', '300'), id: 'told' }]);
      await his.edit('chek', 'cheque', { vaziat: 'vosul_shode', transactionId: 'told' });
      await syncBoth();
      await hers.ask('remove', 'transaction', ['told']);
    },
    'dar_entezar',
    '1000',
  ],
])('a cashed cheque and its money agree when %s', async (_what, live, state, left) => {
  await cash(his);
  await syncBoth();
  expect(await chequeAndCard()).toEqual(['vosul_shode', '700']);
  await live();
  // The third round lets something that is first sent in the second one still reach both phones.
  await syncBoth(3);
  expect(await chequeAndCard()).toEqual([state, left]);
});

// The amount has another field name in nearly each kind, so the table names it; the rest of the
// record is only what that kind is created with here.
test.each<[kind: SyncedKind, field: string, record: Doc]>([
  ['chek', 'mablagh', { tarikhSarRasid: day(5), vaziat: 'vosul_shode' }],
  ['daraei', 'mablaghKharid', { daraeiTypeId: 'gold', meghdar: '1', tarikhKharid: day(9) }],
  ['daraei-foroush', 'mablaghForoush', { daraeiTypeId: 'gold', meghdar: '1', tarikhForoush: day(9) }],
  ['hadaf-variz', 'meghdar', { hadafId: 'trip', tarikh: day(9) }],
  ['talab', 'mablagh', { no: 'talab' }],
  ['talab-pardakht', 'mablagh', { talabId: 'loan', tarikh: day(9) }],
])('the amount of a %s and that of its money are corrected together, whichever is', async (kind, field, record) => {
  const currencyId = rialCurrencyId;
  // The parent that the `talab-pardakht` case points to with `talabId`; the other cases just carry
  // it along.
  await his.ask('create', 'talab', [Talab.read({ id: 'loan', no: 'bedehi', mablagh: '900', currencyId })]);
  await his.ask('together', [
    [
      'create',
      kind,
      [syncedKinds[kind].record.read({ ...record, id: 'r', [field]: '100', transactionId: 'r-1' }) as never],
    ],
    ['create', 'transaction', [{ ...money('r', '100', kind === 'daraei-foroush' ? 'daramad' : 'hazine'), currencyId }]],
  ]);
  const amounts = async ({ find }: Phone) => [
    ((await find(kind, 'r')) as Doc)[field],
    (await find('transaction', 'r-1')).mablagh,
  ];
  await his.edit(kind, 'r', { [field]: '250' });
  // Checked before any sync: the phone itself must have carried 250 over to the money. The second
  // half goes the other way, from the money to the record, and across both phones.
  expect(await amounts(his)).toEqual(['250', '250']);
  await syncBoth();
  await hers.edit('transaction', 'r-1', { mablagh: '180' });
  await syncBoth();
  expect(await amounts(his)).toEqual(['180', '180']);
});

const putIn = (id: string, meghdar: string) =>
  HadafVariz.read({ id, hadafId: 'trip', tarikh: day(9), meghdar, transactionId: idBeside(id, 1) });

// The deposits are 250, 350 and 50, together 650 for a goal of 600. Without `last` 300 remain,
// with `last` cut to 100 there are 400, and both reopen the goal. Without `twice` exactly 600
// remain, which still counts as reached.
test.each<[what: string, live: (phone: Phone) => Promise<unknown>, vaziat: string]>([
  ['the money of its last deposit is deleted', ({ ask }) => ask('remove', 'transaction', ['last-1']), 'faal'],
  ['a deposit is corrected to less', ({ edit }) => edit('transaction', 'last-1', { mablagh: '100' }), 'faal'],
  ['enough is left', ({ ask }) => ask('remove', 'hadaf-variz', ['twice']), 'takmil'],
  [
    'it was bought with money of its own',
    async ({ ask }) => {
      // Stored as `trip-1`, the id beside the goal's own. With it the goal stays closed although
      // only 300 of its deposits remain.
      await ask('create', 'transaction', [money('trip', '50')]);
      await ask('remove', 'transaction', ['last-1']);
    },
    'takmil',
  ],
])('a goal that was closed as reached is open again, or not: %s', async (_what, live, vaziat) => {
  const kharidAt = day(10);
  await his.ask('create', 'hadaf', [Hadaf.read({ id: 'trip', meghdar: '600', vaziat: 'takmil', kharidAt })]);
  for (const [id, amount] of [
    ['first', '250'],
    ['last', '350'],
    ['twice', '50'],
  ] as const) {
    await his.ask('together', [
      ['create', 'transaction', [{ ...money(id, amount), currencyId: rialCurrencyId }]],
      ['create', 'hadaf-variz', [putIn(id, amount)]],
    ]);
  }
  await syncBoth();
  await live(hers);
  await syncBoth();
  for (const { find } of [his, hers])
    expect(await find('hadaf', 'trip')).toMatchObject({ vaziat, kharidAt: vaziat === 'faal' ? null : kharidAt });
});

const cleaning = (nextDay: number, confirmMode = 'manual') =>
  RecurringTransaction.read({
    ...{ id: 'cleaning', interval: 'haftegi', startDate: day(1), nextRunAt: day(nextDay), lastRunAt: day(9) },
    confirmMode,
  });
/**
 * `date` is the time the payment was due for. `recurringDueAt` is how a payment is matched to a
 * turn of the rule, so two payments with the same date stand for the same turn.
 */
const paidFor = (id: string, date: number) =>
  Transaction.read({ id, mablagh: '100', recurringTransactionId: 'cleaning', recurringDueAt: day(date) });

// The rule next runs on the 15th and was paid for the 1st and the 8th. Deleting the payment for
// the 8th moves it back to the 8th; deleting the one for the 1st changes nothing, since a later
// turn is paid.
test.each([
  ['is due again once its last payment is deleted', cleaning(15), ['second'], 8],
  ['goes on after its last payment when an earlier one is deleted', cleaning(15), ['first'], 15],
  ['is not due again as long as another transaction stands for that time', cleaning(15), ['told'], 15],
  ['that records itself is not due again: nobody wanted it', cleaning(15, 'auto'), ['second'], 15],
])('a recurring payment %s', async (_what, rule, deleted, due) => {
  // Added only where it is the one to be deleted. In the first case it would stand for the 8th as
  // well, and the rule would not fall due again.
  const told = deleted.includes('told') ? [paidFor('told', 8)] : [];
  await his.ask('create', 'recurring-transaction', [rule]);
  await his.ask('create', 'transaction', [paidFor('first', 1), paidFor('second', 8), ...told]);
  await syncBoth();
  await hers.ask('remove', 'transaction', deleted);
  await syncBoth();
  for (const { find } of [his, hers])
    expect((await find('recurring-transaction', 'cleaning')).nextRunAt).toBe(day(due));
});

test('a payment that was deleted can be made again, and what the other phone paid meanwhile stays paid', async () => {
  // Pays one turn and moves the rule on by a week in the same call: paid for the 8th, it next runs
  // on the 15th.
  const pay = ({ ask }: Phone, id: string, date: number) =>
    ask('together', [
      ['createUnlessPresent', 'transaction', [paidFor(id, date)]],
      ['save', 'recurring-transaction', [cleaning(date + 7)]],
    ]);
  const next = async () => (await his.find('recurring-transaction', 'cleaning')).nextRunAt;
  await his.ask('create', 'recurring-transaction', [cleaning(8)]);
  await pay(his, 'second', 8);
  await syncBoth();
  await his.ask('remove', 'transaction', ['second']);
  await syncBoth();
  // The same id as the payment just deleted; its earlier deletion must not keep it from being made
  // anew.
  await pay(hers, 'second', 8);
  await syncBoth();
  expect(await next()).toBe(day(15));
  await his.ask('remove', 'transaction', ['second']);
  await pay(hers, 'third', 15);
  // Her payment for the 15th reaches the server before his deletion of the one for the 8th. The
  // late deletion must not pull the rule back from the 22nd.
  await hers.sync();
  await syncBoth();
  expect(await next()).toBe(day(22));
  expect(await hers.queue()).toEqual([]);
});

test('a purchase, its sale and the money of both go together, whichever is deleted', async () => {
  const deal = { daraeiTypeId: 'gold', meghdar: '1' };
  // Neither record is given a `transactionId`; the money is tied to it only by the id beside its
  // own. Bought for 100 and sold for 40, the card shows 1000 - 100 + 40 = 940.
  const buy = async (id: string) => {
    await his.ask('together', [
      ['create', 'daraei', [DaraeiKarbari.read({ ...deal, id, tarikhKharid: day(1) })]],
      ['create', 'transaction', [money(id, '100')]],
    ]);
    const sale = `${id} sold`;
    await his.ask('together', [
      ['create', 'daraei-foroush', [DaraeiForoush.read({ ...deal, id: sale, tarikhForoush: day(2) })]],
      ['create', 'transaction', [money(sale, '40', 'daramad')]],
    ]);
  };
  const left = async () => [
    ...(await hers.list('daraei')).map(({ id }) => id),
    ...(await hers.list('daraei-foroush')).map(({ id }) => id),
    (await hers.find('hesab-banki', 'card')).mojodi,
  ];
  // The purchase is deleted once by itself and once through its money; both must leave nothing
  // behind. The second pass also makes the same ids again after their deletion.
  for (const remove of [
    () => hers.ask('remove', 'daraei', ['coin']),
    () => hers.ask('remove', 'transaction', [idBeside('coin', 1)]),
  ]) {
    await buy('coin');
    await syncBoth();
    expect(await left()).toEqual(['coin', 'coin sold', '940']);
    // Deleting the sale takes back only its 40, so the purchase stays and the card falls to 900.
    await hers.ask('remove', 'daraei-foroush', ['coin sold']);
    await syncBoth();
    expect(await left()).toEqual(['coin', '900']);
    await remove();
    await syncBoth();
    expect(await left()).toEqual(['1000']);
  }
});

test('purchases that both phones merge are all still there, with the money and the alert of each', async () => {
  const buy = ({ ask }: Phone, id: string, meghdar: string, date: number) =>
    ask('together', [
      [
        'create',
        'daraei',
        [DaraeiKarbari.read({ id, daraeiTypeId: 'gold', meghdar, mablaghKharid: '100', tarikhKharid: day(date) })],
      ],
      ['create', 'transaction', [money(id, '100')]],
    ]);
  // The ids are read before the sync, so each phone asks to merge only what it knew until then.
  // The merge goes straight to the server, not through the queue, and the phones learn of the
  // result at their next sync.
  const merge = async ({ list, sync }: Phone) => {
    const ids = (await list('daraei')).map(({ id }) => id);
    await sync();
    expect((await device.send('/daraei/merge', { ids })).status).toBe(200);
  };
  await buy(his, 'first', '1', 5);
  await his.ask('create', 'hoshdar', [Hoshdar.read({ id: 'bell', manba: 'daraei_arzesh', marjaId: 'his' })]);
  await syncBoth();
  // His is the oldest of all, so that the first one goes into it.
  await buy(his, 'his', '2', 1);
  await buy(hers, 'hers', '2', 7);
  await merge(his);
  // Her list still names `first`, which has by then gone into `his`. The call must succeed all the
  // same and neither lose nor double anything: 1 + 2 + 2 = 5.
  await merge(hers);
  await syncBoth();
  const held = await hers.list('daraei');
  expect(held.reduce((sum, { meghdar }) => sum + Number(meghdar), 0)).toBe(5);
  expect((await hers.find('hesab-banki', 'card')).mojodi).toBe('700');
  expect(await hers.find('hoshdar', 'bell')).toMatchObject({ marjaId: 'his' });
  await hers.ask('remove', 'daraei', ['his']);
  await syncBoth();
  // Two purchases of 100 come back at once, since `first` was merged into `his` and its money goes
  // with it: 700 + 200 = 900.
  expect((await hers.find('hesab-banki', 'card')).mojodi).toBe('900');
  expect(await hers.find('hoshdar', 'bell')).toMatchObject({ marjaId: 'hers' });
  await hers.ask('remove', 'daraei', ['hers']);
  await syncBoth();
  // While another purchase of that type is left the alert moves on to it; with the last one it
  // goes too.
  expect(await his.list('hoshdar')).toEqual([]);
});

test.each(['given up', 'deleted'])(
  'what was put into a goal is back on the card once it is %s, also what comes late',
  async (end) => {
    const put = ({ ask }: Phone, id: string) =>
      ask('together', [
        ['create', 'transaction', [money(id, '100')]],
        [
          'create',
          'hadaf-variz',
          [HadafVariz.read({ id, hadafId: 'trip', tarikh: day(3), meghdar: '100', transactionId: idBeside(id, 1) })],
        ],
      ]);
    await his.ask('create', 'hadaf', [Hadaf.read({ id: 'trip', meghdar: '900' })]);
    await put(his, 'first');
    await syncBoth();
    if (end === 'deleted') await his.ask('remove', 'hadaf', ['trip']);
    else await his.edit('hadaf', 'trip', { vaziat: 'laghv' });
    // She has not synced since the goal ended, so this deposit is made in good faith and reaches
    // the server late. Its 100 must come back like the first.
    await put(hers, 'second');
    await syncBoth();
    expect((await hers.find('hesab-banki', 'card')).mojodi).toBe('1000');
    // A deleted goal takes its deposits along. One that was given up keeps both as records, though
    // their money is back on the card.
    expect((await his.list('hadaf-variz')).length).toBe(end === 'deleted' ? 0 : 2);
  },
);

test('the receipt of a payment that the other phone recorded, too, waits with it and is not lost', async () => {
  const pay = async ({ ask, find }: Phone, entityId: string) => {
    const body = { itemId: entityId, mablagh: '300000', tarikhPardakht: day(1), mablaghPardakhtShode: '0' };
    const request = {
      collection: 'aghsat-pardakht',
      kind: 'create',
      path: '/aghsat/pardakht/loan',
      entityId,
      body,
    } as const;
    const photo = {
      id: `photo of ${entityId}`,
      name: 'receipt.jpg',
      picture: new Blob([new Uint8Array([0xff, 0xd8, 0xff, 0xe0, 1])]),
    };
    // The payment and its photo are queued in one call, so that neither can wait without the
    // other.
    await ask('together', [
      byRequest('aghsat', await find('aghsat', 'loan'), request),
      await attaching('aghsatPardakht', entityId, photo),
    ]);
  };
  await his.ask('create', 'aghsat', [Aghsat.read({ id: 'loan', title: 'Loan', mablaghKol: '900000' })]);
  await syncBoth();
  await pay(his, 'p1');
  // Like his, both of her payments say that nothing has been paid so far. He syncs first, so hers
  // come after his on the server and end up as `failed` in her queue.
  await pay(hers, 'p2');
  await pay(hers, 'p3');
  await syncBoth();
  // Files are sent while the payments are still refused. The receipts must stay on the phone at
  // this point, to go out or be reported once she has decided.
  await hers.sendFiles();
  // The queue keeps the order of sending, so these are the payments `p2` and `p3`. The first is
  // insisted on, the second given up.
  const [second, third] = (await hers.queue()).filter(({ status }) => status === 'failed');
  await hers.ask('retry', [String(second!.opId)]);
  await hers.ask('discard', [String(third!.opId)]);
  await hers.sync();
  await hers.sendFiles();
  expect((await device.send('/attachment/aghsat_item/rasid/p2')).data).toHaveLength(1);
  // What became of the other one, its person says.
  expect(await hers.list('refused-photo')).toMatchObject([{ fileName: 'receipt.jpg', isGone: true }]);
  expect(await hers.queue()).toEqual([]);
});
