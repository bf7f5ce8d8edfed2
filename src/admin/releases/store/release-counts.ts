// How the releases stand as a whole.
import { atom } from 'jotai';
import { lenientTextOr, whole, yes } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { countersOf } from '../../common/index.ts';

const ReleaseCounts = record('ReleaseCounts', {
  total: whole(),
  active: whole(),
  force: whole(),
  latestVersion: lenientTextOr(''),
  latestActive: yes,
  /** What people who came from Cafe Bazaar are offered, and everybody else; empty for nothing. */
  storeVersion: lenientTextOr(''),
  storeForce: yes,
  directVersion: lenientTextOr(''),
  directForce: yes,
});

/** Undefined while nothing is known. */
export const releaseCountsProvider = atom((get) => {
  const { value } = get(countersOf('/admin/android-version/stats', 'android-version'));
  return value && ReleaseCounts.read(value);
});
