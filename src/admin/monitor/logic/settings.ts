// The settings of the monitor as a form: what is typed, and what of it cannot be saved.
import type { TextTriple } from '#core/model/language.ts';
import type { Settings } from './reports.ts';

export type Threshold = Exclude<keyof Settings, 'retention'>;

export const thresholds: Readonly<Record<Threshold, TextTriple>> = {
  errorRateWarnPct: ['نرخ خطا؛ هشدار (٪)', 'Error rate: warning (%)', 'نسبة الخطأ: تحذير (٪)'],
  errorRateCritPct: ['نرخ خطا؛ بحرانی (٪)', 'Error rate: critical (%)', 'نسبة الخطأ: حرج (٪)'],
  p95WarnMs: ['تأخیر p95؛ هشدار (ms)', 'Latency p95: warning (ms)', 'التأخير p95: تحذير (ms)'],
  p95CritMs: ['تأخیر p95؛ بحرانی (ms)', 'Latency p95: critical (ms)', 'التأخير p95: حرج (ms)'],
  cpuPct: ['پردازنده (٪)', 'Processor (%)', 'المعالج (٪)'],
  memPct: ['حافظه (٪)', 'Memory (%)', 'الذاكرة (٪)'],
  diskWarnPct: ['دیسک؛ هشدار (٪)', 'Disk: warning (%)', 'القرص: تحذير (٪)'],
  diskCritPct: ['دیسک؛ بحرانی (٪)', 'Disk: critical (%)', 'القرص: حرج (٪)'],
  minTrafficRpm: [
    'کم‌ترین ترافیک (درخواست در دقیقه)',
    'Least traffic (requests a minute)',
    'أدنى حركة (طلبات في الدقيقة)',
  ],
};
const thresholdNames = Object.keys(thresholds) as readonly Threshold[];
export const watched = (settings: Settings) => thresholdNames.filter((name) => settings[name] !== null);

/** What stands in each field; null in an empty one. */
export type Typed = Readonly<Record<string, number | null>>;

export const daysField = (table: string) => `days ${table}`;

export const typedOf = (settings: Settings): Typed =>
  Object.fromEntries([
    ...watched(settings).map((name) => [name, settings[name]] as const),
    ...settings.retention.map(({ table, days }) => [daysField(table), days] as const),
  ]);

/** A log that is kept for less than a day is gone with the next clean-up. */
export const isTooShort = (days: number | null | undefined): boolean => typeof days === 'number' && days < 1;

export const isSavable = (typed: Typed): boolean =>
  Object.entries(typed).every(
    ([name, value]) => !Number.isNaN(value) && !(name.startsWith('days ') && isTooShort(value)),
  );

/** An empty field keeps what was there. */
export const settingsFrom = (loaded: Settings, typed: Typed) => ({
  ...Object.fromEntries(watched(loaded).map((name) => [name, typed[name] ?? loaded[name]])),
  retention: loaded.retention.map(({ table, days }) => ({ table, days: typed[daysField(table)] ?? days })),
});
