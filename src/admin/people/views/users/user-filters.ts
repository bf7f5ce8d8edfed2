// What the list of accounts can be narrowed down to.
import { atom } from 'jotai';
import type { TextTriple } from '#core/model/language.ts';
import { textsProvider } from '#core/state/language.ts';
import { acquisitionSources } from '#features/onboarding/index.ts';
import { filterBy, type ListFilter } from '../../../common/index.ts';
import { roleChoicesProvider } from '../../store/roles.ts';

/** How the person came to know the app. */
const sourcesProvider = atom((get) =>
  acquisitionSources(get(textsProvider)).map(({ key, ...source }) => ({ value: key, ...source })),
);

/**
 * With satisfies the triples are checked while the exact keys are kept. UserPulse builds its type
 * of allowed statuses from them; a plain Record annotation would widen that to any string.
 */
export const statusNames = {
  active: ['فعال', 'Active', 'نشط'],
  disabled: ['غیرفعال', 'Inactive', 'غير نشط'],
  neverLoggedIn: ['هرگز وارد نشده', 'Never signed in', 'لم يسجّل الدخول قط'],
} satisfies Readonly<Record<string, TextTriple>>;

/**
 * UserPulse chooses by the key 'status', so that key has to stay the same in both places.
 */
export const userFilters: readonly ListFilter[] = [
  {
    kind: 'segments',
    key: 'status',
    label: ['وضعیت', 'Status', 'الحالة'],
    options: statusNames,
    // Never having signed in is a query parameter of its own. The other two compare enabled:
    // 'active' asks for 'true' and 'disabled' for 'false'.
    query: (status) =>
      status === 'neverLoggedIn' ? { neverLoggedIn: 'true' } : filterBy('enabled', 'eq', String(status === 'active')),
  },
  {
    kind: 'pick',
    key: 'roleId',
    label: ['نقش', 'Role', 'الدور'],
    none: ['همه‌ی نقش‌ها', 'All roles', 'كل الأدوار'],
    options: roleChoicesProvider,
  },
  {
    kind: 'chips',
    key: 'manbaAshnaei',
    label: ['منبع آشنایی', 'Acquisition source', 'كيف عرفوا وارنو'],
    options: sourcesProvider,
  },
  { kind: 'days', key: 'createdAt', label: ['تاریخ عضویت', 'Joined at', 'تاريخ الانضمام'] },
];
