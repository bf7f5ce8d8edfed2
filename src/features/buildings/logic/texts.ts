// What several parts of the feature say in the same words.

import { memberOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import {
  type Building,
  chargeTitle,
  type Occupancy,
  type OwnCharge,
  type ShareStatus,
  type UnitRole,
} from '#core/model/records/building.ts';
import type { AppBadgeVariant } from '#core/ui/cards/status-chip.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';

/**
 * Holds the wording, icons and badge looks for buildings, units, people and payments, so that
 * lists, forms and reports can share them. Simple labels are functions that take the translator;
 * the tables further down are looked up by a value from a record. Texts stand in the order
 * Persian, English, Arabic.
 */
export const newBuildingText = (t: Texts) => t('ساختمان جدید', 'New building', 'مبنى جديد');
/**
 * A name of nothing but spaces counts as missing too, because it is trimmed before the fallback is
 * chosen.
 */
export const nameOf = (t: Texts, { name }: Pick<Building, 'name'>) =>
  name.trim() || t('بدون نام', 'No name', 'بلا اسم');
export const unitText = (t: Texts, number: number) => t(`واحد ${number}`, `Unit ${number}`, `وحدة ${number}`);
export const unitsText = (t: Texts) => t('واحدها', 'Units', 'الوحدات');
export const floorsText = (t: Texts) => t('طبقات', 'Floors', 'الطوابق');
export const parkingText = (t: Texts) => t('پارکینگ', 'Parking', 'موقف سيارات');
export const storageText = (t: Texts) => t('انباری', 'Storage', 'مخزن');
export const ownPaymentsText = (t: Texts) => t('پرداخت‌های من', 'My payments', 'مدفوعاتي');
export const ownDebtText = (t: Texts) => t('شارژ پرداخت‌نشده‌ی شما', 'Your unpaid charge', 'رسومك غير المدفوعة');
export const declareText = (t: Texts) => t('اعلام پرداخت', 'Declare payment', 'إعلان الدفع');
export const transactionText = (t: Texts) => t('تراکنش', 'Transaction', 'معاملة');
export const ownerText = (t: Texts) => t('مالک', 'Owner', 'المالك');
export const tenantText = (t: Texts) => t('مستأجر', 'Tenant', 'المستأجر');
export const withOwnerText = (t: Texts) => t('دارای مالک', 'With owner', 'له مالك');
/**
 * For several payments of which some failed: 2 and 5 give "Only 2 of 5 payments were recorded."
 */
export const partlyPaidText = (t: Texts, paid: number, all: number) =>
  t(
    `فقط ${paid} از ${all} پرداخت ثبت شد. برای باقی دوباره تلاش کنید.`,
    `Only ${paid} of ${all} payments were recorded. Try again for the rest.`,
    `تم تسجيل ${paid} من ${all} دفعات فقط. أعد المحاولة للباقي.`,
  );

/** What a charge is for. */
export const titleOf = (t: Texts, charge: OwnCharge) => chargeTitle(charge) || transactionText(t);

/**
 * Keyed by any string and not by a fixed set, so the compiler does not tell when a type has no
 * label here.
 */
export const buildingTypes: Readonly<Record<string, TextTriple>> = {
  aparteman: ['آپارتمان', 'Apartment', 'شقة'],
  vilaei: ['ویلایی', 'Villa', 'فيلا'],
  edari: ['اداری', 'Office', 'مكتبي'],
  tejari: ['تجاری', 'Commercial', 'تجاري'],
  mokhtalat: ['مختلط', 'Mixed-use', 'مختلط'],
};
/**
 * A type without a label is shown just as the record has it: "edari" becomes "Office" in English,
 * an unlisted one stays unchanged.
 */
export function typeText(t: Texts, { buildingType }: Pick<Building, 'buildingType'>): string {
  const label = memberOf(buildingTypes, buildingType);
  return label ? t(...label) : buildingType;
}

/**
 * The label is kept as a triple and not as finished text, so these tables can be built once,
 * before the language is known.
 */
interface Look {
  readonly label: TextTriple;
  readonly variant: AppBadgeVariant;
  readonly icon: IconName;
}

/**
 * The record type asks for an entry for each occupancy, so a new one does not compile until it has
 * a look here.
 */
export const occupancies: Readonly<Record<Occupancy, Look>> = {
  malek_neshin: {
    label: ['مالک‌نشین', 'Owner-occupied', 'يسكنها المالك'],
    variant: 'success',
    icon: 'person_pin',
  },
  ejare_neshin: { label: ['اجاره‌نشین', 'Tenant-occupied', 'مؤجرة'], variant: 'gold', icon: 'key' },
  khali: { label: ['خالی', 'Vacant', 'شاغرة'], variant: 'neutral', icon: 'meeting_room' },
};

/**
 * Complete in the same way: a status added to the model needs its label, variant and icon here.
 */
export const shareStatuses: Readonly<Record<ShareStatus, Look>> = {
  pending: {
    label: ['پرداخت‌نشده', 'Unpaid', 'غير مدفوع'],
    variant: 'danger',
    icon: 'error_outline',
  },
  waiting_confirmation: {
    label: ['در انتظار تأیید', 'Awaiting confirmation', 'في انتظار التأكيد'],
    variant: 'warning',
    icon: 'schedule',
  },
  paid: { label: ['پرداخت‌شده', 'Paid', 'مدفوع'], variant: 'success', icon: 'check_circle' },
};

/**
 * Labels here are functions, to be called with the translator, unlike the triples above, which are
 * spread into it. A resident is worded as a tenant.
 */
export const roles: Readonly<Record<UnitRole, { readonly label: (t: Texts) => string; readonly icon: IconName }>> = {
  owner: { label: ownerText, icon: 'person_pin' },
  resident: { label: tenantText, icon: 'key' },
};
