// What may be put right in the household's records, put together from all features.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { registeredFeatures } from '#core/navigation/index.ts';

/** The most useful first; a fix that is missing here comes last. */
const order = [
  'tidy.misc',
  'tidy.consistency',
  'category.needWant',
  'recurring.candidates',
  'hesab.smsLink',
  'hesab.complete',
  'aghsat.setup',
  'chek.overdue',
  'hadaf.plan',
  'security.biometric',
];
const placeOf = (key: string) => (order.includes(key) ? order.indexOf(key) : order.length);

/** What is there to do, with its count. */
export const suggestedFixesProvider = atom((get) => {
  const permissions = get(permissionSetProvider);
  return registeredFeatures()
    .flatMap(({ fixes }) => fixes ?? [])
    .filter(({ permission }) => !permission || permissions.allows(permission))
    .map((fix) => ({ fix, count: get(fix.count) }))
    .filter(({ count }) => count > 0)
    .toSorted((one, other) => placeOf(one.fix.key) - placeOf(other.fix.key));
});
