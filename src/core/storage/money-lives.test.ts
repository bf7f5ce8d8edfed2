// Random lives of cheques, purchases, goals and payments with receipts on two phones, over a network that loses answers. In the
// end both agree with the server, each record has its money, no money is left without its record, and no receipt is lost.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { idBehind, idBeside } from '#core/model/ids.ts';
import { readAmount } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { DaraeiKarbari } from '#core/model/records/daraei.ts';
import { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { SyncedKind } from '#core/model/synced-kinds.ts';
import { startServer } from '#server/testing.ts';
import { attaching } from './attachments.ts';
import { byRequest } from './requested-collections.ts';
import { type Chance, chanceFrom } from './testing/device-model.ts';
import { type HouseholdPhone, householdPhone } from './testing/household-phone.ts';

/** VARNU_SEED=n lives one history again, VARNU_HISTORIES=n as many as wanted. */
const { VARNU_SEED, VARNU_HISTORIES = '25', VARNU_FIRST = '0' } = process.env;
/**
 * VARNU_FIRST moves the start of the range: with VARNU_FIRST=50 and VARNU_HISTORIES=3 the seeds
 * are 50, 51 and 52. VARNU_SEED is tested as text, so "0" counts as given and lives history 0
 * alone.
 */
const seeds = VARNU_SEED
  ? [Number(VARNU_SEED)]
  : Array.from({ length: Number(VARNU_HISTORIES) }, (_, index) => Number(VARNU_FIRST) + index);

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  world = await startServer();
});
afterAll(async () => {
  vi.restoreAllMocks();
  await world.app.close();
});

const day = new Date(Date.UTC(2026, 0, 5)).toISOString();
const opening = 100_000;

/**
 * The id of the money is derived from that of its record, so either can be found from the other
 * without a search by content. All of it is booked on the card whose balance is checked at the
 * end.
 */
const moneyOf = (id: string, mablagh: string, transactionType = 'hazine') =>
  Transaction.read({ id: idBeside(id, 1), mablagh, transactionType, tarikh: day, hesabBankiId: 'card' });

/**
 * Ends the id of money that may stand without a record of its own. The checks tell it apart by
 * this ending alone, so ids from #newId must not end like that.
 */
const told = ' told';
const isTold = (id: unknown) => String(id).endsWith(told);

/**
 * Makes random choices on one phone. Both people draw from the same chance, so a seed repeats its
 * history only while the number and order of draws stay as they are; one more draw anywhere
 * changes all that follows.
 */
class Person {
  readonly #phone: HouseholdPhone;
  readonly #chance: Chance;
  readonly #name: string;
  #made = 0;
  readonly photographed: string[] = [];

  constructor(name: string, phone: HouseholdPhone, chance: Chance) {
    [this.#name, this.#phone, this.#chance] = [name, phone, chance];
  }

  /**
   * The name holds the phone's letter and the seed, as in a3_1, so two phones that have not synced
   * cannot make the same id, nor can two histories.
   */
  #newId = () => `${this.#name}${++this.#made}`;
  #any = async (kind: string) => this.#chance.of(await this.#phone.list(kind)) as (Doc & { id: string }) | undefined;
  #amount = () => String(this.#chance.of([100, 200, 300]));

  async act() {
    await this.#chance.of([
      () => this.#cheque(),
      () => this.#cheque(),
      () => this.#purchase(),
      () => this.#deposit(),
      () => this.#payInstallment(),
      () => this.#deleteMoney(),
      () => this.#correctMoney(),
    ])();
  }

  async #cheque() {
    const { ask, edit } = this.#phone;
    const cheque = (await this.#any('chek')) as Chek | undefined;
    if (!cheque || this.#chance.happens(0.2)) {
      return ask('create', 'chek', [Chek.read({ id: this.#newId(), mablagh: this.#amount(), tarikhSarRasid: day })]);
    }
    const { id, mablagh, vaziat } = cheque;
    if (this.#chance.happens(0.15)) return ask('remove', 'chek', [id]);
    if (this.#chance.happens(0.2)) return edit('chek', id, { description: this.#newId() });
    if (this.#chance.happens(0.2)) return edit('chek', id, { mablagh: this.#amount() });
    // Only the cheque is changed here. That its booked money goes as well is left to the store,
    // and expectOrder fails if the money stays.
    if (vaziat === 'vosul_shode') return edit('chek', id, { vaziat: 'dar_entezar', transactionId: null });
    const cashed = { ...cheque, vaziat: 'vosul_shode' };
    if (this.#chance.happens(0.2)) return ask('save', 'chek', [cashed]);
    if (this.#chance.happens(0.3))
      return ask('save', 'chek', [{ ...cashed, transactionId: await this.#told(mablagh) }]);
    // Both phones may cash the same cheque before they hear of each other, and both then derive
    // the same transaction id. Hence createUnlessPresent, where a purchase with its new id can use
    // create.
    return ask('together', [
      ['createUnlessPresent', 'transaction', [moneyOf(id, mablagh)]],
      ['save', 'chek', [{ ...cashed, transactionId: idBeside(id, 1) }]],
    ]);
  }

  /** The money of a bank's message, which was there before anybody said what it was for. */
  async #told(mablagh: string) {
    const known = (await this.#phone.list('transaction')).filter(({ id }) => isTold(id));
    // Taking a known one lets several cheques name the same money, also with another amount than
    // theirs; expectOrder therefore compares no amounts for such cheques.
    if (known.length > 0 && this.#chance.happens(0.5)) return this.#chance.of(known).id as string;
    const id = `${this.#newId()}${told}`;
    // The id after the spread replaces the derived one, so that no record counts as the owner of
    // this money.
    await this.#phone.ask('create', 'transaction', [{ ...moneyOf(id, mablagh), id }]);
    return id;
  }

  /**
   * Where there is a purchase, 30% of the calls remove it, 21% (0.3 of 0.7) change its price
   * alone, and the rest add another one together with its money.
   */
  async #purchase() {
    const { ask, edit } = this.#phone;
    const purchase = await this.#any('daraei');
    if (purchase && this.#chance.happens(0.3)) return ask('remove', 'daraei', [purchase.id]);
    if (purchase && this.#chance.happens(0.3)) return edit('daraei', purchase.id, { mablaghKharid: this.#amount() });
    const id = this.#newId();
    const mablaghKharid = this.#amount();
    return ask('together', [
      ['create', 'transaction', [moneyOf(id, mablaghKharid)]],
      [
        'create',
        'daraei',
        [DaraeiKarbari.read({ id, daraeiTypeId: 'gold', meghdar: '1', mablaghKharid, tarikhKharid: day })],
      ],
    ]);
  }

  /**
   * The goal is drawn whatever its vaziat, so a deposit can also go into one that is laghv. Such a
   * deposit must have lost its transactionId by the end.
   */
  async #deposit() {
    const { ask, edit } = this.#phone;
    const goal = await this.#any('hadaf');
    if (!goal || this.#chance.happens(0.1)) {
      return ask('create', 'hadaf', [Hadaf.read({ id: this.#newId(), meghdar: '900' })]);
    }
    if (this.#chance.happens(0.1)) return ask('remove', 'hadaf', [goal.id]);
    if (this.#chance.happens(0.2))
      return edit('hadaf', goal.id, { vaziat: goal.vaziat === 'laghv' ? 'faal' : 'laghv' });
    const known = await this.#any('hadaf-variz');
    if (known && this.#chance.happens(0.3)) return edit('hadaf-variz', known.id, { meghdar: this.#amount() });
    const [id, meghdar] = [this.#newId(), this.#amount()];
    const deposit = { id, hadafId: goal.id, tarikh: day, meghdar, transactionId: idBeside(id, 1) };
    return ask('together', [
      ['create', 'transaction', [moneyOf(id, meghdar)]],
      ['create', 'hadaf-variz', [HadafVariz.read(deposit)]],
    ]);
  }

  /**
   * Queued as a request to a path and not as an edit of the loan. The amount paid so far is the
   * one this phone knows, which may be behind the other phone's. The file name is remembered
   * because expectOrder looks for the receipt by it.
   */
  async #payInstallment() {
    const { ask, find } = this.#phone;
    const loan = await find('aghsat', 'loan');
    if (!loan) return;
    const entityId = this.#newId();
    const { mablaghPardakhtShode } = loan;
    const body = { itemId: entityId, mablagh: '100', tarikhPardakht: day, sabtTarakonesh: true, mablaghPardakhtShode };
    const path = '/aghsat/pardakht/loan';
    const picture = new Blob([new Uint8Array([0xff, 0xd8, 0xff, 0xe0, 1])]);
    this.photographed.push(`${entityId}.jpg`);
    await ask('together', [
      byRequest('aghsat', loan, { collection: 'aghsat-pardakht', kind: 'create', path, entityId, body }),
      await attaching('aghsatPardakht', entityId, { id: `photo ${entityId}`, name: `${entityId}.jpg`, picture }),
    ]);
  }

  /** A transaction deleted from the list of all. */
  async #deleteMoney() {
    const transaction = await this.#any('transaction');
    // What belongs to an installment the server takes back with its receipts.
    if (transaction && (isTold(transaction.id) || (await this.#ownerOf(transaction.id))))
      await this.#phone.ask('remove', 'transaction', [transaction.id]);
  }

  /** The same for one that was corrected there. */
  async #correctMoney() {
    const transaction = await this.#any('transaction');
    // Only the transaction is edited; the amount in its record has to follow, or expectSameAmount
    // fails. Money without such a record is passed over.
    if (transaction && (await this.#ownerOf(transaction.id)))
      await this.#phone.edit('transaction', transaction.id, { mablagh: this.#amount() });
  }

  /**
   * Goes back from the derived id to the record's id. A cheque that merely names told money in its
   * transactionId is not found this way. Gives undefined when none of the kinds has the record.
   */
  async #ownerOf(transactionId: string) {
    for (const kind of bookedKinds) {
      const owner = (await this.#phone.list(kind)).find(({ id }) => id === idBehind(transactionId, 1));
      if (owner) return owner;
    }
  }

  /**
   * One call in five only sends; of the others a fifth lose the answer, 16% of all. Receipts have
   * a call of their own and go in half of the cases, so they can lag behind their payments.
   */
  async sync() {
    if (this.#chance.happens(0.2)) await this.#phone.send();
    else await this.#phone.sync(this.#chance.happens(0.2) ? 'answer lost' : undefined, this.#chance.of([0, 1, 2]));
    if (this.#chance.happens(0.5)) await this.#phone.sendFiles();
  }

  /** About what others changed, too. */
  async decide(mayInsist = true) {
    // The draw comes before the status is looked at, so waiting operations use one up too. Without
    // mayInsist nothing is drawn and each refused operation is discarded.
    for (const { opId, status } of await this.#phone.queue()) {
      const insists = mayInsist && this.#chance.happens(0.5);
      if (status === 'failed') await this.#phone.ask(insists ? 'retry' : 'discard', [String(opId)]);
    }
  }
}

const bookedKinds = ['chek', 'daraei', 'hadaf-variz'] as const satisfies readonly SyncedKind[];

/**
 * Compares the phones with each other first and then checks the books of the first one only, which
 * by then stand for both.
 */
async function expectOrder(
  phones: readonly HouseholdPhone[],
  people: readonly Person[],
  receipts: ReadonlySet<string>,
) {
  const kinds = [...bookedKinds, 'hadaf', 'transaction', 'aghsat', 'hesab-banki'] as const;
  // Sorted by id, so that a different order of the lists does not count as a difference between
  // the phones.
  const read = async ({ list }: HouseholdPhone) =>
    Object.fromEntries(
      await Promise.all(
        kinds.map(async (kind) => [kind, (await list(kind)).sort((a, b) => (String(a.id) < String(b.id) ? -1 : 1))]),
      ),
    ) as Record<(typeof kinds)[number], Doc[]>;
  const [books, others] = await Promise.all(phones.map(read));
  expect(others).toEqual(books);
  const { transaction, chek, daraei, hadaf } = books!;
  const deposits = books!['hadaf-variz'];
  const ids = new Set(transaction.map(({ id }) => id));
  const amounts = new Map(transaction.map(({ id, mablagh }) => [id, mablagh]));
  const hasMoney = ({ id }: Doc) => ids.has(idBeside(String(id), 1));
  const expectSameAmount = ({ id }: Doc, amount: unknown) =>
    expect(amounts.get(idBeside(String(id), 1)), `the amount of ${id}`).toBe(amount);
  for (const cheque of chek) {
    // A cheque is in one of three cases: it names told money, which must exist; it is vosul_shode
    // with a transactionId of its own, and the derived money must exist with the same amount; or
    // neither, and then no derived money may be left.
    const isLinked = isTold(cheque.transactionId);
    if (isLinked) expect(ids, `what cheque ${cheque.id} names`).toContain(cheque.transactionId);
    const isBooked = cheque.vaziat === 'vosul_shode' && cheque.transactionId != null && !isLinked;
    expect(hasMoney(cheque), `money of cheque ${cheque.id}, ${cheque.vaziat}`).toBe(isBooked);
    if (isBooked) expectSameAmount(cheque, cheque.mablagh);
  }
  for (const purchase of daraei) {
    expect(hasMoney(purchase), `money of purchase ${purchase.id}`).toBe(true);
    expectSameAmount(purchase, purchase.mablaghKharid);
  }
  for (const deposit of deposits) {
    const goal = hadaf.find(({ id }) => id === deposit.hadafId);
    expect(goal, `goal of deposit ${deposit.id}`).toBeDefined();
    // Checked in both directions: a deposit with a transactionId needs its money, and one without
    // it must not have left any behind.
    expect(hasMoney(deposit), `money of deposit ${deposit.id}`).toBe(deposit.transactionId != null);
    if (deposit.transactionId != null) expectSameAmount(deposit, deposit.meghdar);
    if (goal!.vaziat === 'laghv') expect(deposit.transactionId ?? null).toBeNull();
  }
  const items = (books!.aghsat[0]!.items as readonly Doc[]).flatMap(
    ({ transactions }) => transactions as readonly Doc[],
  );
  const owners = new Set([...chek, ...daraei, ...deposits].map(({ id }) => idBeside(String(id), 1)));
  // The reverse of the checks above: money must be told, derived from a record that still exists,
  // or named by an installment of the loan.
  for (const id of ids)
    expect(isTold(id) || owners.has(String(id)) || items.some((item) => item.transactionId === id), `${id}`).toBe(true);
  const onCard = transaction.filter(({ hesabBankiId }) => hesabBankiId === 'card');
  // With 100, 200 and 300 left on the card the balance must be 99,400. A deletion that did not
  // give its amount back, or a correction counted twice, shows here.
  const spent = onCard.reduce((sum, { mablagh }) => sum + readAmount(mablagh), 0);
  const card = books!['hesab-banki'].find(({ id }) => id === 'card')!;
  expect(readAmount(card.mojodi), 'the balance').toBe(opening - spent);
  // A receipt that the server does not have is still accounted for when either phone lists it as
  // refused.
  const setAside = (await Promise.all(phones.map(({ list }) => list('refused-photo')))).flat();
  const known = new Set([...receipts, ...setAside.map(({ fileName }) => String(fileName))]);
  for (const photo of people.flatMap(({ photographed }) => photographed)) expect(known, photo).toContain(photo);
}

// The hour is for all histories together, not for each.
test('records, their money and their receipts agree on both phones in the end', { timeout: 3_600_000 }, async () => {
  let device: Awaited<ReturnType<typeof world.device>>;
  // The phones outlive the histories. The closure reads device at each call, so they talk to the
  // one assigned last; it must be assigned before their first call.
  const phones = [0, 1].map(() => householdPhone((...call) => device.send(...call)));
  for (const seed of seeds) {
    const chance = chanceFrom(seed);
    device = await world.device(`094${String(seed).padStart(8, '0')}`);
    for (const { ask } of phones) await ask('wipe');
    const [first] = phones;
    await first!.ask('create', 'hesab-banki', [
      HesabBanki.read({ id: 'card', name: 'Card', mojodiAvaliye: String(opening) }),
    ]);
    await first!.ask('create', 'aghsat', [Aghsat.read({ id: 'loan', title: 'Loan', mablaghKol: '90000' })]);
    // In this order the first phone's card and loan reach the server before the second one asks
    // for them.
    for (const { sync } of phones) await sync();
    const people = phones.map((phone, index) => new Person(`${'ab'[index]}${seed}_`, phone, chance));
    try {
      for (let step = 0; step < 40; step++) {
        const person = chance.of(people);
        // Of the 40 steps about 26 are acts, 3 are decisions (0.2 of 0.35) and 11 are syncs.
        if (chance.happens(0.65)) await person.act();
        else if (chance.happens(0.2)) await person.decide();
        else await person.sync();
      }
      for (let round = 0; round < 6; round++) {
        for (const [index, phone] of phones.entries()) {
          await phone.sync();
          await phone.sendFiles();
          // From the fourth round on nothing is retried: a change that is refused each time would
          // otherwise keep the queue from becoming empty.
          await people[index]!.decide(round < 3);
        }
      }
      for (const { sync } of phones) await sync();
      for (const { queue } of phones) expect(await queue()).toEqual([]);
      // This also reads the files of earlier histories, since the server is shared; the seed
      // within each name keeps them from passing for this one's.
      const sent = world.server.db.sql.all`SELECT fileName FROM attachment`.map(({ fileName }) => String(fileName));
      await expectOrder(phones, people, new Set(sent));
    } catch (error) {
      // Names the seed with which to live the failed history again. This throws, so later seeds
      // are not run.
      expect.fail(`VARNU_SEED=${seed} fails: ${(error as Error).message}`);
    }
  }
});
