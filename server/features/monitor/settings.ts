// From when on a figure is an alert, and for how many days each log is kept.
import { docOf, numberOrNull, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { Refusal } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { logs } from './logs.ts';

/**
 * These keys are also the list of what can be set: a threshold added here is shown and accepted
 * without further change.
 */
const usual = {
  errorRateWarnPct: 2,
  errorRateCritPct: 5,
  p95WarnMs: 800,
  p95CritMs: 2000,
  cpuPct: 85,
  memPct: 90,
  diskWarnPct: 85,
  diskCritPct: 95,
  /** Among fewer requests a minute, one that fails is no alert. */
  minTrafficRpm: 10,
};
export type Thresholds = Readonly<typeof usual>;
type ThresholdName = keyof Thresholds;
const thresholdNames = Object.keys(usual) as readonly ThresholdName[];

const name = 'monitor';
const stored = (db: Database) => docOf(findSetting(db, everybody, name)?.value);

/**
 * What is stored wins over the usual value. Only thresholds that were sent are ever stored, so the
 * others follow a change of the defaults.
 */
export const thresholds = (db: Database): Thresholds => ({ ...usual, ...docOf(stored(db).thresholds) });

/** Of a log in the list. */
export const daysKept = (db: Database, log: string): number =>
  numberOrNull(docOf(stored(db).days)[log]) ?? logs.get(log)!.days;

export const shownSettings = (db: Database): Doc => ({
  ...thresholds(db),
  retention: [...logs].map(([table, { days }]) => ({ table, days: daysKept(db, table), defaultDays: days })),
});

const mostDays = 3650;

/** What is left out stays as it was. */
export function changeSettings(db: Database, sent: unknown) {
  // Everything beside retention is looked up by the known threshold names; other fields are passed
  // over without an error.
  const { retention, ...figures } = docOf(sent);
  // Errors are gathered by field and thrown together, so that one answer names all that is wrong.
  const errors: Record<string, string> = {};
  const next: Partial<Record<ThresholdName, number>> = {};
  for (const threshold of thresholdNames) {
    // Only undefined counts as left out. A value that can't be read as a number is an error.
    if (figures[threshold] === undefined) continue;
    const figure = numberOrNull(figures[threshold]);
    if (figure === null) errors[threshold] = 'number';
    else next[threshold] = figure;
  }
  const days: Record<string, number> = {};
  // A retention that is no list counts as none. If a table comes twice, the later valid entry
  // holds.
  for (const rule of Array.isArray(retention) ? retention : []) {
    const table = textOf(docOf(rule).table);
    const wanted = numberOrNull(docOf(rule).days);
    // Whole days from 1 to 3650, both included: 0, 1.5 and 3651 are refused, and so is a table
    // that is not among the logs.
    if (logs.has(table) && wanted !== null && Number.isInteger(wanted) && wanted >= 1 && wanted <= mostDays) {
      days[table] = wanted;
    } else errors[table] = 'days';
  }
  // Must come before the write: one wrong entry keeps back the whole change, the good ones
  // included.
  if (Object.keys(errors).length > 0) throw new Refusal(422, unusable, { errors });
  // The setting is written as one value, so the new entries are laid over the stored ones. With
  // cpuPct 80 stored and memPct 95 sent, both are kept.
  const before = stored(db);
  writeSetting(db, everybody, name, {
    thresholds: { ...docOf(before.thresholds), ...next },
    days: { ...docOf(before.days), ...days },
  });
}

const unusable: ConstructorParameters<typeof Refusal>[1] = (t) =>
  t(
    'هر گزارش دست‌کم یک روز نگه داشته می‌شود، و هر آستانه یک عدد است.',
    'Every log is kept for at least one day, and every threshold is a number.',
    'يُحتفظ بكل سجل يومًا واحدًا على الأقل، وكل حد هو رقم.',
  );
