// The building that the demo family lives in and manages, and one in which they own a flat that is let.
import { dayMs } from '#core/model/day-number.ts';
import { addMonths, jalaliMonthEnd, jalaliToDate, yearMonthOf } from '#core/model/jalali.ts';
import {
  Building,
  BuildingCategory,
  BuildingTransaction,
  BuildingUnit,
  RecurringCharge,
  type ShareStatus,
  type UnitRole,
} from '#core/model/records/building.ts';
import { partsOf, saveBuilding, savePart, settlePerson } from '#server/features/buildings/buildings.ts';
import { charge, noteIssue, setShare, sharesIn } from '#server/features/buildings/shares.ts';
import { addPerson, editPerson, findPersonByMobile } from '#server/people/people.ts';
import { addAttachment } from '#server/store/attachments.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { slip } from './receipts.ts';

/**
 * Known by mobile number. `as const` keeps the numbers as literal keys, so `neighbour` accepts
 * just these and a mistyped number does not compile.
 */
const neighbours = {
  '09120000111': { firstName: 'کاوه', lastName: 'رستمی' },
  '09120000112': { firstName: 'شیرین', lastName: 'مرادی' },
  '09120000113': { firstName: 'بهرام', lastName: 'توکلی' },
} as const;

/**
 * Looks the person up before adding one, so a number that already has an account keeps its id. The
 * names go to `editPerson` in both cases.
 */
function neighbour(db: Database, mobile: keyof typeof neighbours): string {
  const { id } = findPersonByMobile(db, mobile) ?? addPerson(db, mobile);
  editPerson(db, id, neighbours[mobile]);
  return id;
}

/**
 * Person id by role. It is partial, since a unit may have an owner alone, a resident alone, or
 * nobody.
 */
type People = Partial<Record<UnitRole, string>>;

/**
 * What `build` needs for one building: its facts, who manages it, its units, and the charges to
 * issue once those units are stored.
 */
interface House {
  readonly building: Partial<Building>;
  /**
   * The building's id is derived from this id and the building's name, so another manager means
   * another building.
   */
  readonly managerId: string;
  /** In the order of their numbers. */
  readonly units: readonly (Partial<BuildingUnit> & { readonly people?: People })[];
  /**
   * Issued in this order, after all units are in place.
   */
  readonly charges: readonly Charge[];
}

/**
 * One amount charged to the building. `chargeUnits` turns it into a category, a transaction and
 * the state of the shares that come out of it.
 */
interface Charge {
  readonly category: string;
  readonly icon: string;
  readonly color: string;
  /**
   * In tomans, while `chargeUnits` records ten times the number: 27e5 here becomes a `mablagh` of
   * 27,000,000.
   */
  readonly toman: number;
  /**
   * Counted back from the present Jalali month, which is 0. It is also part of the transaction's
   * id, so two charges of one category need different values here.
   */
  readonly monthsAgo: number;
  readonly day: number;
  /**
   * Spread last over the terms, so it can replace a default such as the payer type 'tenant'.
   */
  readonly more?: Partial<BuildingTransaction>;
  /** What became of each unit's share; open without it. */
  readonly shares: readonly (ShareStatus | undefined)[];
}

/** Runs inside a transaction. */
export function keepBuildings(db: Database, mobile: string) {
  // The person must exist already: without one, reading `id` would throw before anything is
  // written.
  const own = findPersonByMobile(db, mobile)!.id;
  const [kaveh, shirin, bahram] = [
    neighbour(db, '09120000111'),
    neighbour(db, '09120000112'),
    neighbour(db, '09120000113'),
  ];
  const paid = 'paid';
  // Here the person owns the second unit but does not manage the building, so ids derive from the
  // neighbour who does. Of the two shares, the first is paid and the person's own stays open.
  build(db, {
    building: {
      name: 'مجتمع نارون',
      address: 'کرج، فردیس',
      plaque: '48',
      unitCount: 2,
      floorCount: 5,
      yearBuilt: 1393,
    },
    managerId: bahram,
    units: [
      { floor: 1, area: 100, status: 'malek_neshin', people: { owner: bahram } },
      { floor: 4, area: 48, status: 'ejare_neshin', people: { owner: own, resident: kaveh } },
    ],
    charges: [
      {
        category: 'ایزوگام پشت‌بام',
        icon: 'house',
        color: '#7A5AF8',
        toman: 64e5,
        monthsAgo: 0,
        day: 2,
        more: { payerType: 'owner' },
        shares: [paid, undefined],
      },
    ],
  });
  // Shared by two charges and by the recurring charge below. Its category name also leads to the
  // category's id, so all three have to use the same text.
  const monthly = { category: 'شارژ ماهیانه', icon: 'building', color: '#2E90FA', toman: 27e5, day: 3 };
  // The result is kept because the recurring charge below hangs on this building's id.
  const yas = build(db, {
    building: {
      name: 'ساختمان یاس',
      address: 'تهران، ونک، کوچه‌ی نگار',
      plaque: '12',
      unitCount: 6,
      floorCount: 3,
      yearBuilt: 1393,
      hasParking: true,
      hasStorage: true,
      defaultUnitArea: 90,
    },
    managerId: own,
    units: [
      { floor: 1, area: 85, occupantCount: 2, status: 'malek_neshin', people: { owner: kaveh } },
      { floor: 1, area: 85, occupantCount: 3, status: 'malek_neshin', people: { owner: shirin } },
      { floor: 2, area: 110, occupantCount: 4, status: 'ejare_neshin', hasParking: true, people: { resident: own } },
      { floor: 2, area: 110, status: 'khali' },
      { floor: 3, area: 95, occupantCount: 1, status: 'malek_neshin', people: { owner: bahram } },
      { floor: 3, occupantCount: 2, status: 'malek_neshin' },
    ],
    charges: [
      { ...monthly, monthsAgo: 1, shares: [paid, paid, paid, paid, paid, paid] },
      {
        category: 'آسانسور',
        icon: 'wrench',
        color: '#F79009',
        toman: 54e5,
        monthsAgo: 1,
        day: 17,
        more: { distributionType: 'area', payerType: 'owner', description: 'تعویض سیم بکسل' },
        shares: [paid, paid, undefined, undefined, 'waiting_confirmation', undefined],
      },
      { ...monthly, monthsAgo: 0, shares: [paid, 'waiting_confirmation', paid, undefined, undefined, undefined] },
    ],
  });
  // Made from a fixed word, so it is known both when the recurring charge is saved and when its
  // past issues are noted.
  const chargeId = idOf(yas.id, 'monthly');
  // Saved after `build`, which has stored the category that it points to. The amount is multiplied
  // by ten here as well, to agree with the transactions already issued.
  savePart(
    db,
    yas.id,
    'recurring-charge',
    RecurringCharge.read({
      id: chargeId,
      categoryId: idOf(yas.id, monthly.category),
      title: monthly.category,
      mablagh: monthly.toman * 10,
      payerType: 'tenant',
    }),
  );
  // Ties the transactions that `build` issued to the recurring charge. Of the three, the two
  // monthly ones match its category and the lift repair is passed over.
  for (const { id, categoryId, tarikh } of partsOf(db, yas.id, 'transaction')) {
    if (categoryId === idOf(yas.id, monthly.category)) noteIssue(db, chargeId, id, new Date(tarikh!));
  }
}

/**
 * Stores the building first, then the units with their people, and the charges last: `charge` is
 * handed the building but no units, so these must be stored before it runs.
 */
function build(db: Database, { building: facts, managerId, units, charges }: House): Building {
  const id = idOf(managerId, `building ${facts.name}`);
  // The id and the manager come after the facts in the literal, so nothing in the facts can
  // replace them.
  const building = Building.read({ ...facts, id, managerUserId: managerId });
  saveBuilding(db, building);
  // Takes `people` out of the unit so that it does not end up in the unit's record. A unit without
  // people, such as the vacant one, gets an empty object and settles nobody.
  for (const [index, { people = {}, ...unit }] of units.entries()) {
    // The id counts from 0 and the unit number from 1: the first unit is `unit 0` with number 1.
    // Reordering the list would hand these ids to other units.
    const unitId = idOf(id, `unit ${index}`);
    savePart(db, id, 'unit', BuildingUnit.read({ ...unit, id: unitId, unitNumber: index + 1 }));
    for (const [role, personId] of Object.entries(people)) settlePerson(db, unitId, role as UnitRole, personId);
  }
  for (const one of charges) chargeUnits(db, building, one);
  return building;
}

function chargeUnits(
  db: Database,
  building: Building,
  { category, icon, color, toman, monthsAgo, day, ...rest }: Charge,
) {
  // Derived from the category's name, so both monthly charges of a building use one category id,
  // and a caller can work it out again.
  const categoryId = idOf(building.id, category);
  const named = { id: categoryId, name: category, icon, iconColor: color };
  savePart(db, building.id, 'transaction-category', BuildingCategory.read(named));
  // `addMonths` carries over the turn of the year: one month before month 1 is month 12 of the
  // year before.
  const month = addMonths(yearMonthOf(Date.now()), -monthsAgo);
  // Nothing is charged on a day that is still to come.
  const tarikh = new Date(Math.min(+jalaliToDate(month.year, month.month, day) + 10 * 3_600_000, Date.now()));
  const id = idOf(building.id, `${category} ${monthsAgo}`);
  // Defaults that `more` may replace, as the lift repair does with payer type 'owner'. The due
  // date is the end of the Jalali month for which the charge is made, whatever its day.
  const terms = { id, categoryId, mablagh: toman * 10, payerType: 'tenant', tarikh: tarikh.toISOString() };
  const dueDate = jalaliMonthEnd(month).toISOString();
  // Must come before `sharesIn`, which reads back the shares of this very transaction.
  charge(db, building, BuildingTransaction.read({ ...terms, dueDate, ...rest.more }));
  // Shares and wanted states are matched by position, so the states must be listed in the order in
  // which `sharesIn` returns the shares.
  for (const [index, share] of sharesIn(db, id).entries()) {
    const status = rest.shares[index];
    // No state was given, so the share stays as `charge` left it.
    if (!status) continue;
    // Settled three days after the charge, but not in the future: for a charge of yesterday, the
    // present moment is taken.
    setShare(db, share.id, status, share.payerUserId, new Date(Math.min(+tarikh + 3 * dayMs, Date.now())));
    // A receipt is added just for a share that waits for confirmation. It needs a payer, too,
    // since the attachment is stored as the payer's.
    if (status === 'waiting_confirmation' && share.payerUserId) {
      const place = { objectType: 'building_transaction_unit', objectColumn: 'receipt', objectId: share.id };
      addAttachment(db, { ...place, owner: share.payerUserId }, null, 'رسید.png', slip(index));
    }
  }
}
