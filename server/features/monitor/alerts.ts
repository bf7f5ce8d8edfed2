// What is out of order at the moment, since when, and what was before.
import type { Texts } from '#core/model/language.ts';
import { jobTitles } from '#core/model/monitor.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import type { JobState } from './jobs.ts';
import type { Machine } from './machine.ts';
import type { outsideStates } from './outside.ts';
import type { AppFigures } from './pulse.ts';
import type { Thresholds } from './settings.ts';
import { daysBefore, spanIn } from './span.ts';
import type { DiskForecast } from './storage.ts';

/**
 * Everything that conditionsIn judges, gathered beforehand, so that the judging itself asks
 * nothing of the database.
 */
export interface Readings {
  readonly machine: Machine;
  readonly app: AppFigures;
  readonly jobs: readonly JobState[];
  readonly outside: ReturnType<typeof outsideStates>;
  readonly disk: DiskForecast;
  /** For how long another program has held the database, in seconds; null for not at all. */
  readonly lockedSeconds: number | null;
}

type Severity = 'warning' | 'critical';

/**
 * One thing that is wrong at this moment. Kind and subject together identify it from one judging
 * to the next; severity, value and threshold may change meanwhile.
 */
export interface Condition {
  readonly kind: string;
  /** What it is about, where there are several, such as a job. */
  readonly subject: string;
  readonly severity: Severity;
  readonly value: number;
  /**
   * The limit that was reached, or 0 for conditions that aren't a matter of a limit, such as a
   * failing job.
   */
  readonly threshold: number;
}

/**
 * A figure with its limits. The limits are names of settings, not numbers, so changed thresholds
 * count from the next judging on.
 */
interface Rule {
  readonly kind: string;
  /** Null where there is nothing to judge. */
  readonly value: (readings: Readings, thresholds: Thresholds) => number | null;
  readonly warning: keyof Thresholds;
  /**
   * Without it the condition stays a warning, however high the figure goes.
   */
  readonly critical?: keyof Thresholds;
}

/**
 * With little traffic a share says nothing: one failure in two requests would be an error rate of
 * 50%. Below minTrafficRpm the figure is null, and the rule is passed over.
 */
const whenBusy =
  (figure: (app: AppFigures) => number): Rule['value'] =>
  ({ app }, { minTrafficRpm }) =>
    app.reqPerMin >= minTrafficRpm ? figure(app) : null;

/**
 * The error rate arrives as a fraction and is compared as a percentage, so 0.07 becomes 7.
 */
const rules: readonly Rule[] = [
  {
    kind: 'error_rate',
    value: whenBusy(({ errorRate }) => 100 * errorRate),
    warning: 'errorRateWarnPct',
    critical: 'errorRateCritPct',
  },
  { kind: 'latency', value: whenBusy(({ p95Ms }) => p95Ms), warning: 'p95WarnMs', critical: 'p95CritMs' },
  { kind: 'cpu', value: ({ machine }) => machine.cpuPercent, warning: 'cpuPct' },
  { kind: 'mem', value: ({ machine }) => machine.memPercent, warning: 'memPct' },
  { kind: 'disk', value: ({ machine }) => machine.diskPercent, warning: 'diskWarnPct', critical: 'diskCritPct' },
];

/**
 * In days.
 */
const soonFull = 3;
/**
 * A state of health that isn't listed here raises no condition.
 */
const ofHealth: Partial<Record<JobState['health'], string>> = {
  failing: 'job_failing',
  overdue: 'job_overdue',
  never: 'job_never',
};

/**
 * Turns readings into conditions and remembers nothing; whether one is new or already known is
 * decided in Alerts.settle.
 */
export function conditionsIn(readings: Readings, thresholds: Thresholds): readonly Condition[] {
  const measured = rules.flatMap(({ kind, value, warning, critical }): Condition[] => {
    const figure = value(readings, thresholds);
    if (figure === null) return [];
    // The critical limit has to be tried first, since a figure that reaches it normally reaches
    // the warning too. Reaching a limit is enough: with limits of 80 and 90, 90 is critical, 85 a
    // warning and 79 nothing.
    if (critical && figure >= thresholds[critical]) {
      return [{ kind, subject: '', severity: 'critical', value: figure, threshold: thresholds[critical] }];
    }
    if (figure < thresholds[warning]) return [];
    return [{ kind, subject: '', severity: 'warning', value: figure, threshold: thresholds[warning] }];
  });
  const jobs = readings.jobs.flatMap(({ name, health, overdueSeconds }): Condition[] => {
    const kind = ofHealth[health];
    return kind ? [{ kind, subject: name, severity: 'warning', value: overdueSeconds, threshold: 0 }] : [];
  });
  const outside = readings.outside.flatMap(({ name, status }): Condition[] =>
    status === 'down' ? [{ kind: 'dependency_down', subject: name, severity: 'critical', value: 0, threshold: 0 }] : [],
  );
  const { daysLeft } = readings.disk;
  // Here a low figure is the bad one: 3 days left raises the warning, 4 do not. Null means that
  // there is no forecast to judge.
  const full: Condition[] =
    daysLeft !== null && daysLeft <= soonFull
      ? [{ kind: 'disk_forecast', subject: '', severity: 'warning', value: daysLeft, threshold: soonFull }]
      : [];
  const { lockedSeconds } = readings;
  // Compared with null and not by truth, so a lock that has lasted 0 seconds is already told.
  const locked: Condition[] =
    lockedSeconds !== null
      ? [{ kind: 'db_locked', subject: '', severity: 'critical', value: lockedSeconds, threshold: 0 }]
      : [];
  return [...measured, ...jobs, ...outside, ...full, ...locked];
}

/**
 * Needs only kind and subject, which are stored with each episode, so the history can be told in
 * the language of whoever reads it.
 */
function alertText({ kind, subject }: Pick<Condition, 'kind' | 'subject'>, t: Texts): string {
  // The subject of a job has a title in each language; any other subject is shown as it is.
  const title = jobTitles[subject];
  const name = title ? t(...title) : subject;
  const texts: Readonly<Record<string, readonly [string, string, string]>> = {
    error_rate: [
      'بخش بزرگی از درخواست‌ها با خطای سرور پاسخ می‌گیرد',
      'Many requests end in a server error',
      'كثير من الطلبات ينتهي بخطأ في الخادم',
    ],
    latency: ['سرور کند پاسخ می‌دهد', 'The server answers slowly', 'الخادم يجيب ببطء'],
    cpu: ['پردازنده‌ی سرور پرکار است', 'The server’s processor is busy', 'معالج الخادم مشغول'],
    mem: ['حافظه‌ی سرور رو به پر شدن است', 'The server’s memory is filling up', 'ذاكرة الخادم توشك أن تمتلئ'],
    disk: ['دیسک سرور رو به پر شدن است', 'The server’s disk is filling up', 'قرص الخادم يوشك أن يمتلئ'],
    disk_forecast: [
      'دیسک سرور تا چند روز دیگر پر می‌شود',
      'The server’s disk will be full within days',
      'سيمتلئ قرص الخادم خلال أيام',
    ],
    db_locked: [
      'برنامه‌ی دیگری پایگاه داده را نگه داشته است؛ چیزی ذخیره نمی‌شود',
      'Another program holds the database; nothing can be saved',
      'برنامج آخر يحجز قاعدة البيانات؛ لا يُحفظ شيء',
    ],
    job_failing: [`کار «${name}» با خطا تمام می‌شود`, `The job “${name}” fails`, `المهمة «${name}» تفشل`],
    job_overdue: [`کار «${name}» عقب افتاده است`, `The job “${name}” is late`, `المهمة «${name}» متأخرة`],
    job_never: [`کار «${name}» هنوز اجرا نشده است`, `The job “${name}” has never run`, `المهمة «${name}» لم تعمل بعد`],
    dependency_down: [
      `سرویس بیرونی «${name}» پاسخ نمی‌دهد`,
      `The outside service “${name}” doesn’t answer`,
      `الخدمة الخارجية «${name}» لا تجيب`,
    ],
  };
  // A kind without a text is shown by its bare name, so a stored row of such a kind can still be
  // listed.
  return t(...(texts[kind] ?? [kind, kind, kind]));
}

/**
 * A condition from the moment it was first seen until it was gone. While it lasts, severity and
 * value follow the present, whereas peakValue and gravest only rise.
 */
interface Episode extends Condition {
  readonly peakValue: number;
  /** The gravest that it was is what its history tells. */
  readonly gravest: Severity;
  readonly openedAt: string;
  readonly closedAt: string | null;
  /** It was open when the server started, and has not shown since. */
  readonly isFromBefore: boolean;
}

/**
 * 'cpu' for a condition without a subject, 'job_failing backup' for a job of that name. Two jobs
 * that fail at once are therefore two episodes.
 */
const keyOf = ({ kind, subject }: Pick<Condition, 'kind' | 'subject'>) => (subject ? `${kind} ${subject}` : kind);

const shown = ({ kind, subject, severity, value, threshold, openedAt, closedAt }: Episode, t: Texts): Doc => ({
  key: keyOf({ kind, subject }),
  kind,
  severity,
  value,
  threshold,
  active: closedAt === null,
  message: alertText({ kind, subject }, t),
  since: openedAt,
});

/**
 * News is handed out as a function, so that each receiver can have it written in their own
 * language.
 */
export type Told = (t: Texts) => Doc;

/** Judged in memory, so that they are told also while the database is what fails. */
export class Alerts {
  readonly #db: Database;
  /**
   * By keyOf, so there is at most one open episode for each kind and subject.
   */
  readonly #open = new Map<string, Episode>();
  /** What the database does not know yet, by when and for what it opened. */
  readonly #unsaved = new Map<string, Episode>();

  constructor(db: Database) {
    this.#db = db;
    for (const row of db.sql.all`SELECT * FROM alertEpisode WHERE closedAt IS NULL`) {
      // The table holds the gravest severity in its severity column, so that is where gravest
      // comes from after a restart.
      const episode = { ...row, gravest: row.severity, isFromBefore: true } as unknown as Episode;
      this.#open.set(keyOf(episode), episode);
    }
  }

  /**
   * Reads only memory. As an arrow function it keeps its `this` when it is passed on by itself.
   */
  active = (t: Texts): readonly Doc[] => [...this.#open.values()].map((episode) => shown(episode, t));

  /** Opens and closes what these conditions mean, and gives what is news. */
  settle(conditions: readonly Condition[], now: number): readonly Told[] {
    const moment = new Date(now).toISOString();
    const news: Told[] = [];
    // A later state of the same episode replaces the one that still waits. The opening time is in
    // the key, so an episode that closed and one that opened afterwards for the same thing are
    // both written.
    const keep = (episode: Episode) => this.#unsaved.set(`${episode.openedAt} ${keyOf(episode)}`, episode);
    const keys = new Set(conditions.map(keyOf));
    for (const condition of conditions) {
      const { severity, value, threshold } = condition;
      const known = this.#open.get(keyOf(condition));
      const peakValue = Math.max(value, known?.peakValue ?? value);
      // Never goes back: an episode that went from warning to critical and back to warning stays
      // critical in its history.
      const gravest = known?.gravest === 'critical' ? 'critical' : severity;
      // A known episode keeps its opening time; a new one opens now.
      const { openedAt = moment } = known ?? {};
      // Having been seen since the start, it no longer counts as one from before, so its later
      // closing isn't put down to the restart.
      const episode = { ...condition, peakValue, gravest, openedAt, closedAt: null, isFromBefore: false };
      this.#open.set(keyOf(condition), episode);
      const isOther = !known || known.severity !== severity || known.threshold !== threshold;
      // The database learns of a new episode, a changed severity or limit, or a new peak. If the
      // processor goes from 85 to 83 with a peak of 85, that is told below but not written, which
      // spares a write at each measurement.
      if (isOther || known.peakValue !== peakValue) keep(episode);
      // Its figure moves on with what is measured.
      if (isOther || known.value !== value) news.push((t) => shown(episode, t));
    }
    // What is open but no longer among the conditions has ended. A mere change of severity doesn't
    // end it, as severity isn't part of the key. Deleting from a Map while walking through it is
    // allowed.
    for (const [key, open] of this.#open) {
      if (keys.has(key)) continue;
      const episode = { ...open, closedAt: moment };
      this.#open.delete(key);
      keep(episode);
      news.push((t) => shown(episode, t));
    }
    return news;
  }

  /** Writes what has changed. What cannot be written now is written the next time. */
  save() {
    if (this.#unsaved.size === 0) return;
    // All or nothing: if one write fails, none of them holds.
    this.#db.transaction(() => {
      for (const episode of this.#unsaved.values()) this.#write(episode);
    });
    // Reached only when the transaction went through. If it throws, the episodes stay in the map
    // for the next call.
    this.#unsaved.clear();
  }

  /**
   * Tries to update the row first and inserts one only if there was none, so an episode can be
   * saved as often as it changes and keeps a single row. Opening time, kind and subject find it.
   */
  #write({ kind, subject, gravest, value, threshold, peakValue, openedAt, closedAt, isFromBefore }: Episode) {
    const { sql } = this.#db;
    // 1 only for an episode that was loaded at the start and closed without showing again. It
    // ended at some time while the server wasn't watching, so its closing time is merely when that
    // was noticed.
    const byRestart = Number(isFromBefore && closedAt !== null);
    const { changes } = sql.run`
      UPDATE alertEpisode SET severity = ${gravest}, value = ${value}, threshold = ${threshold},
        peakValue = ${peakValue}, closedAt = ${closedAt}, closedByRestart = ${byRestart}
      WHERE openedAt = ${openedAt} AND kind = ${kind} AND subject = ${subject}`;
    if (changes > 0) return;
    sql.run`
      INSERT INTO alertEpisode (kind, subject, severity, value, threshold, peakValue, openedAt, closedAt, closedByRestart)
      VALUES (${kind}, ${subject}, ${gravest}, ${value}, ${threshold}, ${peakValue}, ${openedAt}, ${closedAt}, ${byRestart})`;
  }
}

/**
 * Told from the table alone, so an episode that still waits to be saved isn't in it yet. Open
 * episodes are listed whatever their age; the span limits only those that closed and the deploys.
 */
export function alertHistory({ sql }: Database, query: Doc, t: Texts, deploys: readonly Doc[]): Doc {
  const { days } = spanIn(query);
  // Today counts as one of the days: 7 days begin at local midnight six days ago. The text without
  // a zone is read as local time and then turned into UTC, to be compared with the stored moments
  // as text.
  const since = new Date(`${daysBefore(Date.now(), days - 1)}T00:00:00`).toISOString();
  const told = (row: Doc) => {
    const { kind, subject, severity, peakValue, openedAt, closedAt } = row as unknown as Episode & {
      closedAt: string | null;
    };
    return {
      key: keyOf({ kind, subject }),
      kind,
      severity,
      peakValue,
      openedAt,
      message: alertText({ kind, subject }, t),
      closedByRestart: row.closedByRestart === 1,
      durationSeconds: closedAt ? (Date.parse(closedAt) - Date.parse(openedAt)) / 1000 : null,
    };
  };
  // An open episode has a null duration, as closedAt is still missing. The deploys are given in
  // the reverse of the order in which they came.
  return {
    open: sql.all`SELECT * FROM alertEpisode WHERE closedAt IS NULL ORDER BY openedAt DESC`.map(told),
    recent: sql.all`
      SELECT * FROM alertEpisode WHERE closedAt >= ${since} ORDER BY closedAt DESC LIMIT 50`.map(told),
    deploys: deploys.filter(({ at }) => String(at) >= since).toReversed(),
  };
}
