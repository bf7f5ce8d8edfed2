import { anyTextOrNull, filledText, lenient, lenientTextOr, time } from '../lenient-fields.ts';
import { amountText, readAmount } from '../money.ts';
import {
  byServer,
  date,
  day,
  flag,
  id,
  int,
  intOrNull,
  many,
  one,
  realOrNull,
  record,
  text,
  textOr,
} from '../record.ts';

export const Building = record('Building', {
  id,
  name: textOr(''),
  address: textOr(''),
  plaque: textOr(''),
  /** aparteman, vilaei, edari, tejari or mokhtalat */
  buildingType: textOr('aparteman'),
  unitCount: int(),
  floorCount: intOrNull,
  yearBuilt: intOrNull,
  hasParking: flag(),
  hasStorage: flag(),
  description: text,
  /** In square metres. */
  defaultUnitArea: realOrNull,
  managerUserId: byServer(text),
});
export type Building = ReturnType<typeof Building.read>;

const rials = { ...lenient(readAmount), body: amountText };
const anyId = lenientTextOr('');

/** How a unit is lived in: empty, by its owner, or let. */
export const Occupancy = ['khali', 'malek_neshin', 'ejare_neshin'] as const;
export type Occupancy = (typeof Occupancy)[number];

export const SplitMethod = ['equal', 'area', 'occupants', 'custom'] as const;
export type SplitMethod = (typeof SplitMethod)[number];

export const UnitRole = ['owner', 'resident'] as const;
export type UnitRole = (typeof UnitRole)[number];

export const ShareStatus = ['pending', 'waiting_confirmation', 'paid'] as const;
export type ShareStatus = (typeof ShareStatus)[number];

/** One of a closed set; the first for what this version does not know. */
const among = <T extends string>(names: readonly [T, ...T[]]) =>
  lenient((value): T => names.find((name) => name === value) ?? names[0]);

const Somebody = record('Somebody', { fullName: filledText });

export const BuildingUnit = record('BuildingUnit', {
  id: anyId,
  unitNumber: int(),
  title: filledText,
  status: among(Occupancy),
  floor: intOrNull,
  area: realOrNull,
  occupantCount: intOrNull,
  hasParking: flag(),
  hasStorage: flag(),
  ownerUserId: byServer(anyTextOrNull),
  ownerUser: byServer(one(() => Somebody)),
  residentUserId: byServer(anyTextOrNull),
  residentUser: byServer(one(() => Somebody)),
});
export type BuildingUnit = ReturnType<typeof BuildingUnit.read>;

export const BuildingFund = record('BuildingFund', {
  /** What was paid of the shares, and what is still open of them. */
  collected: rials,
  outstanding: rials,
  expense: rials,
  income: rials,
});
export type BuildingFund = ReturnType<typeof BuildingFund.read>;

export const BuildingCategory = record('BuildingCategory', {
  id: anyId,
  name: textOr(''),
  icon: lenientTextOr('0'),
  iconColor: textOr('#12B76A'),
  type: among(['hazine', 'daramad']),
});
export type BuildingCategory = ReturnType<typeof BuildingCategory.read>;

const Named = record('Named', { name: textOr('') });

/** How an amount is charged to the units. */
const charging = {
  categoryId: anyId,
  category: byServer(one(() => Named)),
  mablagh: rials,
  type: among(['hazine', 'daramad']),
  distributionType: among(SplitMethod),
  /** Where nobody rents the unit, its owner pays. */
  payerType: among(['owner', 'tenant']),
};

const TypedShare = record('TypedShare', { unitId: anyId, mablagh: rials });

const status = among(ShareStatus);

/** What one unit paid, or says that it did. */
const UnitPayment = record('UnitPayment', { id: anyId, unitNumber: int(), payer: filledText, mablagh: rials, status });
export type UnitPayment = ReturnType<typeof UnitPayment.read>;

export const BuildingTransaction = record(
  'BuildingTransaction',
  {
    id: anyId,
    ...charging,
    tarikh: date,
    dueDate: day,
    description: filledText,
    /** What each unit bears, where that was typed by hand. */
    units: many(() => TypedShare),
    /** Only its manager is told. */
    payments: byServer(many(() => UnitPayment)),
  },
  { together: [['mablagh', 'distributionType', 'units']] },
);
export type BuildingTransaction = ReturnType<typeof BuildingTransaction.read>;

/** What the units are charged with again and again, each time by a tap of the manager. */
export const RecurringCharge = record('RecurringCharge', {
  id: anyId,
  ...charging,
  title: filledText,
  active: flag(true),
  lastIssuedAt: byServer(time),
});
export type RecurringCharge = ReturnType<typeof RecurringCharge.read>;

/** What belongs to one building, by the names that paths have for it. */
export const buildingParts = {
  unit: BuildingUnit,
  transaction: BuildingTransaction,
  'transaction-category': BuildingCategory,
  'recurring-charge': RecurringCharge,
};
export type BuildingPartKind = keyof typeof buildingParts;
export type BuildingPart<Kind extends BuildingPartKind> = ReturnType<(typeof buildingParts)[Kind]['read']>;

const NumberedUnit = record('NumberedUnit', { unitNumber: int() });

/** What one unit owes of a transaction. */
export const UnitShare = record('UnitShare', {
  id: anyId,
  unitId: anyId,
  unit: one(() => NumberedUnit),
  mablagh: rials,
  status,
  payerType: among(['owner', 'tenant']),
  payerUserId: anyTextOrNull,
  paidAt: time,
  receiptId: anyTextOrNull,
});
export type UnitShare = ReturnType<typeof UnitShare.read>;

const NamedBuilding = record('NamedBuilding', { id: anyId, name: textOr('') });
const PlacedUnit = record('PlacedUnit', { unitNumber: int(), building: one(() => NamedBuilding) });
const ChargedFor = record('ChargedFor', { tarikh: time, category: one(() => Named), description: filledText });

/** The same as its payer sees it, among those of all buildings. */
export const OwnCharge = record('OwnCharge', {
  id: anyId,
  mablagh: rials,
  status,
  receiptId: anyTextOrNull,
  dueDate: time,
  /** When its manager confirmed the payment. */
  paidAt: time,
  unit: one(() => PlacedUnit),
  transaction: one(() => ChargedFor),
});
export type OwnCharge = ReturnType<typeof OwnCharge.read>;

/** As its manager called it, else what it is for. Whoever owes several of one kind tells them apart by it. */
export const chargeTitle = ({ transaction }: Pick<OwnCharge, 'transaction'>): string =>
  transaction?.description ?? transaction?.category?.name ?? '';

export const ManagerCandidate = record('ManagerCandidate', {
  userId: anyId,
  fullName: textOr(''),
  source: textOr(''),
});
export type ManagerCandidate = ReturnType<typeof ManagerCandidate.read>;
