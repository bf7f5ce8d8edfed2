// Watches over the server: counts, keeps what went wrong, and tells whoever of the office looks on.
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { docOf, textOf } from '#core/model/json.ts';
import { type Texts, textsIn } from '#core/model/language.ts';
import { ownSender } from '#core/model/own-sender.ts';
import type { Doc } from '#core/model/record.ts';
import { type Server, whoAsks } from '#server/api/server.ts';
import { isCounted } from '#server/http/calls.ts';
import type { Happening } from '#server/http/happenings.ts';
import { runJob } from '#server/http/happenings.ts';
import { causeOf, Refusal } from '#server/http/refusal.ts';
import { languageOfPerson } from '#server/people/language.ts';
import { findPerson, findPersonByMobile, nameOf, type Person } from '#server/people/people.ts';
import { type Database, hindranceIn } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { Notes, passOver } from '#server/store/unwritable.ts';
import { Alerts, conditionsIn, type Readings } from './alerts.ts';
import { type Failure, keepFailure, type Trouble } from './errors.ts';
import { eventOf, keepEvent, type SecurityEvent, shownEvent } from './events.ts';
import { type JobName, jobStates, keepRun, type Run, schedule } from './jobs.ts';
import { logs, shorten } from './logs.ts';
import { type Machine, MachineWatch } from './machine.ts';
import { seesAddresses, shownName } from './names.ts';
import { keepOutsideCall, outsideStates } from './outside.ts';
import { lastClient } from './people.ts';
import { Pulse } from './pulse.ts';
import { daysKept, thresholds } from './settings.ts';
import { diskForecast, noteSizes } from './storage.ts';
import { countHandedOver, type HandedOver } from './sync.ts';

const second = 1000;
const minute = 60 * second;
const tickMs = 5 * second;
/** What takes longer to find out is looked up again after so long. */
const slowMs = 15 * second;

/**
 * Read once when the module loads, so a package.json replaced under a running server shows only
 * after its next start.
 */
const version = textOf(
  JSON.parse(readFileSync(join(import.meta.dirname, '..', '..', '..', 'package.json'), 'utf8')).version,
);

/**
 * SQLite itself tells where its main file lies. Where it gives no file name, as for a database in
 * memory, the current folder is measured instead.
 */
const folderOf = ({ sql }: Database) =>
  dirname(textOf(sql.get`SELECT file FROM pragma_database_list WHERE name = 'main'`?.file) || './');

/**
 * Listens to the server from its construction on, and measures by the clock only after start().
 * What happens takes two ways: figures of the moment go straight into memory and out to those who
 * watch, while whatever belongs in the database is queued by #later() and written in batches. News
 * of a queued row waits for its batch, so nobody is told of an event that was not kept. Alerts are
 * the exception, being told before they are saved.
 */
export class Monitor {
  readonly #server: Server;
  readonly #pulse = new Pulse();
  readonly #alerts: Alerts;
  readonly #startedAt = Date.now();
  readonly #texts = (reader: Person): Texts => textsIn[languageOfPerson(this.#server.db, reader.id)];
  readonly #notes = new Notes<() => void>('What the monitor saw', (notes) => {
    // Emptied first, so that news left over from a batch that did not get through is not told
    // along with this one. The writes fill it again while they run.
    this.#news = [];
    this.#server.db.transaction(() => {
      for (const write of notes) write();
    });
    // Reached only when the transaction has gone through; if it throws, nothing is told.
    for (const tell of this.#news) tell();
  });
  /** Told once what it is about is written. */
  #news: (() => void)[] = [];
  readonly lastRuns = new Map<JobName, Run>();
  /**
   * Runs of each job since one was last noted.
   */
  readonly #unnoted = new Map<JobName, number>();
  /**
   * The highest edit already told. It begins at the newest one there is, so that a start does not
   * tell old edits again.
   */
  #lastEdit: number;
  #machineWatch: MachineWatch | undefined;
  #machine: Machine | undefined;
  #lookedAt = 0;
  /**
   * The processor's share at the latest looks, at most twelve of them.
   */
  #busy: readonly number[] = [];
  #slow: (Pick<Readings, 'outside' | 'disk'> & { readonly at: number }) | undefined;
  /** Since when another program holds the database. */
  #lockedAt: number | undefined;

  constructor(server: Server) {
    const { db, happenings, network, realtime } = server;
    this.#server = server;
    this.#alerts = new Alerts(db);
    this.#lastEdit = lastEditOf(db);
    happenings.listen('asked', ({ reply }) => {
      this.#pulse.begin();
      // Also where the phone hung up before it had its answer.
      reply.raw.once('close', () => this.#pulse.end());
    });
    happenings.listen('answered', (answered) => this.#follow(answered));
    happenings.listen('noted', () => this.#tellEdits());
    happenings.listen('ran', ({ job, at, ms, error }) => {
      const failed = error === undefined ? {} : { error: String(error) };
      const run = { name: job as JobName, at, ms, ...failed };
      // Has to be asked before the run is entered in lastRuns, or no run would ever be the first.
      const [isFirst, every] = [!this.lastRuns.has(run.name), schedule[run.name] * second];
      this.lastRuns.set(run.name, run);
      // Counts this run too. A job that runs every 5 seconds is noted at its 12th run, as 12 ×
      // 5000 ms make the minute, and that one note stands for 12 runs. A failure at the third is
      // noted at once with 3, and the count starts again.
      const runs = (this.#unnoted.get(run.name) ?? 0) + 1;
      // What runs every few seconds is noted once a minute, and its failure at once.
      const isNoted = isFirst || error !== undefined || every === 0 || runs * every >= minute;
      this.#unnoted.set(run.name, isNoted ? 0 : runs);
      if (isNoted) this.#later(() => keepRun(db, run, runs));
      if (error !== undefined) this.#fail({ source: 'job', at, ...described(error), route: job });
    });
    happenings.listen('handedOver', (change) => {
      // Taken now, as the note may be written much later.
      const at = new Date();
      this.#later(() => countHandedOver(db, change as HandedOver, at));
    });
    happenings.listen('reported', (report) => this.#fail({ source: 'client', ...report }));
    happenings.listen('calledOut', (call) => this.#later(() => keepOutsideCall(db, call)));
    network.listen(({ address }) => {
      // What a bank writes is no message of the server.
      if (address !== ownSender) return;
      // Nothing was measured here, hence no duration and no status: the message showing up is
      // itself the sign that it went out.
      const call = { name: 'sms.local', kind: 'sms', at: new Date(), ms: 0, status: null, outcome: 'done' } as const;
      this.#later(() => keepOutsideCall(db, call));
    });
    realtime.followPresence(({ personId }, connected) => {
      const person = findPerson(db, personId);
      realtime.publish('monitor', 'monitor.presence', {
        ...this.#online(personId, person),
        connected,
        counts: this.#presence(),
      });
    });
  }

  /** Looks every five seconds; gives what ends it. */
  start(): () => void {
    const { db, happenings } = this.#server;
    const { sql } = db;
    this.#keepStart();
    const keepVitals = () => {
      // Takes the machine from the last look instead of looking again: each look starts the span
      // for processor and pauses anew, and would take it from the next tick.
      const { machine, app } = { machine: this.#machine!, app: this.#pulse.look(Date.now()) };
      sql.run`
        INSERT INTO vitals (at, cpuPercent, memPercent, diskPercent, diskFreeBytes, resources, reqPerMin, errorRate, p95Ms,
          onlineUsers)
        VALUES (${new Date().toISOString()}, ${machine.cpuPercent}, ${machine.memPercent}, ${machine.diskPercent},
          ${machine.diskFreeBytes}, ${machine.resources}, ${app.reqPerMin}, ${app.errorRate}, ${app.p95Ms},
          ${this.#presence().onlineUsers})
        ON CONFLICT DO NOTHING`;
    };
    const prune = () => {
      // Each log has its own transaction, so those already shortened stay so when a later one
      // fails.
      for (const log of logs.keys()) db.transaction(() => shorten(db, log, daysKept(db, log)));
      // Comes after the shortening, so the sizes noted are those of what stayed.
      db.transaction(() => noteSizes(db, Date.now()));
    };
    // Must come before the jobs: keepVitals runs at once below and relies on a machine that has
    // been measured.
    this.look();
    const work = { 'monitor.flush': keepVitals, 'monitor.prune': prune };
    const timers = [setInterval(() => this.#tick(), tickMs)];
    for (const [job, run] of Object.entries(work)) {
      // Through runJob, so that the monitor's own jobs are heard as runs and their failures kept
      // like those of others.
      const runIt = () => runJob(happenings, job, run);
      runIt();
      timers.push(setInterval(runIt, schedule[job as JobName] * second));
    }
    // Ends the timers and the watch on pauses only. Notes that still wait are the matter of
    // flush() and end().
    return () => {
      timers.forEach(clearInterval);
      this.#machineWatch?.stop();
    };
  }

  /** Measures and judges at once. */
  look() {
    const { db, realtime } = this.#server;
    const now = Date.now();
    // Made at the first look, so a monitor that nobody asks observes no pauses. That first look
    // covers hardly any time, and its processor share says little.
    this.#machineWatch ??= new MachineWatch(folderOf(db));
    this.#machine = this.#machineWatch.look();
    this.#lookedAt = now;
    // A moment of hard work is no alert.
    this.#busy = [...this.#busy, this.#machine.cpuPercent ?? 0].slice(-minute / tickMs);
    // The mean of up to twelve looks: one at 100 percent among eleven at 10 gives 17.5. A share
    // that could not be measured counts as 0.
    const cpuPercent = this.#busy.reduce((sum, percent) => sum + percent, 0) / this.#busy.length;
    // Looked up on about every third tick; between, the readings reuse the older answer.
    if (!this.#slow || now - this.#slow.at >= slowMs) {
      this.#slow = { at: now, outside: outsideStates(db), disk: diskForecast(db) };
    }
    // Only the alerts judge by the mean; the page and the vitals keep the share of the single
    // look. A lock is known from an earlier save, as this look's own save comes last.
    const readings = {
      ...this.#slow,
      machine: { ...this.#machine, cpuPercent },
      app: this.#pulse.look(now),
      jobs: jobStates(db, this),
      lockedSeconds: this.#lockedAt === undefined ? null : (now - this.#lockedAt) / second,
    };
    // Only what has changed comes back, and it is put into words for each reader in their own
    // language.
    for (const told of this.#alerts.settle(conditionsIn(readings, thresholds(db)), now)) {
      realtime.publish('monitor', 'monitor.alert', (reader) => told(this.#texts(reader)));
    }
    this.#save(now);
  }

  /** Only once all is told: the database may be what fails. */
  #save(now: number) {
    try {
      // Also with nothing to write: it shows whether anybody could.
      this.#server.db.transaction(() => this.#alerts.save());
      this.#lockedAt = undefined;
    } catch (error) {
      // Keeps the first moment: if saving fails at 0 and at 5 seconds, the look at 10 reports 10
      // seconds locked. Other hindrances leave the mark as it is, and only a transaction that
      // succeeds removes it.
      if (hindranceIn(error) === 'locked') this.#lockedAt ??= now;
      passOver(error);
    }
  }

  #tick() {
    // An error let out of a timer would end the whole process.
    try {
      this.look();
      this.#server.realtime.publish('monitor', 'monitor.tick', this.#figures());
    } catch (error) {
      // Whoever watches sees that the figures grow old.
      console.error('The monitor could not look:', error);
    }
  }

  /** All that the page shows of the moment. */
  snapshot(t: Texts): Doc {
    const { db, realtime } = this.#server;
    // Where nobody started the clock, whoever asks looks.
    if (!this.#machine) this.look();
    // Somebody with several lines open is listed once.
    const online = new Set(realtime.lines.map(({ personId }) => personId));
    return {
      ...this.#figures(),
      startedAt: new Date(this.#startedAt).toISOString(),
      version,
      users: [...online].map((id) => this.#online(id, findPerson(db, id))),
      alerts: this.#alerts.active(t),
    };
  }

  /** How much was never noted, since too much happened while nothing could be written. */
  get dropped(): number {
    return this.#notes.dropped;
  }

  get startedAt(): number {
    return this.#startedAt;
  }

  get machine(): Machine {
    if (!this.#machine) this.look();
    return this.#machine!;
  }

  #figures(): Doc {
    const now = Date.now();
    // The open resources are taken out of the rest because the answer carries them under another
    // name, goroutines.
    const { resources, ...machine } = this.machine;
    return {
      at: new Date(now).toISOString(),
      uptimeSeconds: (now - this.#startedAt) / second,
      collectorAgeMs: now - this.#lookedAt,
      host: {
        ...machine,
        goroutines: resources,
        hostMetricsAvailable: true,
      },
      app: this.#pulse.look(now),
      presence: this.#presence(),
    };
  }

  #presence() {
    const { lines } = this.#server.realtime;
    // Two people, one of them on two devices, are 2 users and 3 sessions.
    return { onlineUsers: new Set(lines.map(({ personId }) => personId)).size, totalSessions: lines.length };
  }

  #online = (userId: string, person: Person | undefined): Doc => ({
    userId,
    name: person ? nameOf(person) : '',
    sessions: this.#server.realtime.lines.filter(({ personId }) => personId === userId).length,
    client: lastClient(this.#server.db, userId),
  });

  #follow({ call, request }: Happening['answered']) {
    const { at, method, route, status, ms, personId, ip, device } = call;
    // Guards only the pulse and the live list. Failures and security events below are looked for
    // on every route, counted or not.
    if (isCounted(route)) {
      this.#pulse.beat({ at: +at, ms, status });
      const person = request.person as Person | undefined;
      this.#server.realtime.publish('monitor', 'monitor.request', (reader) => ({
        at: at.toISOString(),
        method,
        path: route,
        status,
        durationMs: ms,
        name: person ? nameOf(person) : '',
        ...(seesAddresses(reader) && { ip }),
      }));
    }
    if (status >= 500) {
      const cause = causeOf(request);
      // A Refusal was thrown on purpose, so it is kept as the server's failure but not counted as
      // a panic. A 5xx without any cause does count as one, and is described by its answer.
      const isForeseen = cause instanceof Refusal;
      if (!isForeseen) this.#pulse.panics++;
      const { platform, version: appVersion } = call;
      // It may have failed before anybody looked who asks.
      const who = personId ?? whoAsks(this.#server, request)?.person.id ?? null;
      const about = { at, method, route, status, personId: who, platform, version: appVersion };
      this.#fail({ source: isForeseen ? 'server' : 'panic', ...described(cause ?? call.answer), ...about });
    }
    // Not bound to failures: route and status together decide, and with no kind nothing is kept.
    const kind = eventOf(route, status);
    if (kind)
      this.#happen({
        at,
        kind,
        personId: personId ?? this.#whoTried(request),
        ip,
        device,
        route,
        ...triedWith(request),
      });
  }

  /** Before somebody is in, only what they gave tells who it is. */
  #whoTried({ body }: Happening['answered']['request']): string | null {
    const { db } = this.#server;
    const { mobile, credentialId } = docOf(body);
    // A known credential comes first, then the mobile number. Where neither leads to a person the
    // event is kept without one.
    const known = db.sql.get`SELECT personId FROM fingerprint WHERE credentialId = ${textOf(credentialId)}`;
    return (known?.personId as string | undefined) ?? findPersonByMobile(db, textOf(mobile))?.id ?? null;
  }

  #happen(event: SecurityEvent) {
    const { db, realtime } = this.#server;
    this.#later(() => {
      const id = keepEvent(db, event);
      const type = event.kind === 'login' || event.kind === 'logout' ? 'monitor.login' : 'monitor.security';
      // Shown only after the commit, and read again for each reader, since not all may see the
      // same of it.
      this.#news.push(() => realtime.publish('monitor', type, (reader) => shownEvent(db, id, reader)));
    });
  }

  #fail(failure: Failure) {
    const { db, realtime } = this.#server;
    this.#later(() => {
      const news: Trouble | undefined = keepFailure(db, failure);
      // Where keepFailure gives nothing back, nobody is told.
      if (news) this.#news.push(() => realtime.publish('monitor', 'monitor.error', { ...news }));
    });
  }

  #tellEdits() {
    const { db, realtime } = this.#server;
    // An emptied log begins again at 1.
    if (lastEditOf(db) < this.#lastEdit) this.#lastEdit = 0;
    // The left join keeps edits whose person cannot be found.
    const edits = db.sql.all`
      SELECT edit.*, firstName, lastName FROM edit LEFT JOIN person ON person.id = personId
      WHERE edit.id > ${this.#lastEdit} ORDER BY edit.id`;
    // Moves on to the newest edit even when not all are told: of 250 new ones the last 100 go out,
    // and the first 150 are not made up for later. With none new it stays.
    this.#lastEdit = Number(edits.at(-1)?.id ?? this.#lastEdit);
    // More than the page keeps would be told for nothing.
    for (const { at, action, kind, ip, method, route, ...row } of edits.slice(-100)) {
      realtime.publish('monitor', 'monitor.audit', (reader) => ({
        at,
        action,
        table: kind,
        method,
        uri: route,
        name: shownName(row),
        ...(seesAddresses(reader) && { ip }),
        sensitive: kind === 'role' || kind === 'user',
      }));
    }
  }

  #later(write: () => void) {
    // Since the write may run later, whatever depends on the moment, such as the time, has to be
    // taken before it is handed in.
    this.#notes.add(write);
  }

  /** Writes what is waiting. */
  flush() {
    this.#notes.flush();
  }

  /** The database closes after this. */
  end() {
    this.#notes.end();
  }

  /** A version is out with its first start. */
  #keepStart() {
    const { db } = this.#server;
    const known = deploysOf(db);
    // Compared with the latest entry only: another start of the same version adds nothing, while
    // going back to an earlier version adds it again.
    if (known.at(-1)?.version !== version) {
      writeSetting(db, everybody, 'deploys', [...known, { version, at: new Date().toISOString() }]);
    }
    // Every start is an event, whether or not the version is new.
    this.#happen({ at: new Date(), kind: 'restart' });
  }
}

export const deploysOf = (db: Database): readonly { version: string; at: string }[] => {
  const kept = findSetting(db, everybody, 'deploys')?.value;
  // Oldest first, as #keepStart appends. Empty before the first start.
  return Array.isArray(kept) ? kept : [];
};

/**
 * 0 for an empty table, which is below every id that an edit will get.
 */
const lastEditOf = ({ sql }: Database) => Number(sql.get`SELECT coalesce(max(id), 0) AS id FROM edit`!.id);

const triedWith = ({ body }: Happening['answered']['request']) => ({ identity: textOf(docOf(body).mobile) });

/**
 * Anything may be thrown, so what is no Error becomes plain text without a stack.
 */
const described = (error: unknown): Pick<Failure, 'kind' | 'message' | 'stack'> =>
  error instanceof Error
    ? { kind: error.name, message: error.message, stack: error.stack ?? '' }
    : { kind: 'Error', message: textOf(error) };

/**
 * Held weakly, so a server that is no longer used can go together with its monitor.
 */
const monitors = new WeakMap<Server, Monitor>();

/** The one that watches over this server, from the first question on. */
export function monitorOf(server: Server): Monitor {
  // Never more than one for a server: a second would listen as well, and every call, run and
  // failure would be noted twice.
  const known = monitors.get(server) ?? new Monitor(server);
  monitors.set(server, known);
  return known;
}
