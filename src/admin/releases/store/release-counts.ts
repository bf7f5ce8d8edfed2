// How the releases stand as a whole.
import { atom } from 'jotai';
import { lenient, lenientTextOr, whole } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { countersOf } from '../../common/index.ts';

const isTrue = lenient((value) => value === true);

const ReleaseCounts = record('ReleaseCounts', {
  total: whole(),
  active: whole(),
  force: whole(),
  latestVersion: lenientTextOr(''),
  latestActive: isTrue,
  /** What people who came from Cafe Bazaar are offered, and everybody else; empty for nothing. */
  storeVersion: lenientTextOr(''),
  storeForce: isTrue,
  directVersion: lenientTextOr(''),
  directForce: isTrue,
});

/** Undefined while nothing is known. */
export const releaseCountsProvider = atom((get) => {
  const { value } = get(countersOf('/admin/android-version/stats', 'android-version'));
  return value && ReleaseCounts.read(value);
});
