// How the server answers right now: the calls of the last five minutes, and what it counted since it started.
import { timeAmong } from '#server/http/call-times.ts';

/**
 * The moment and the duration are both in milliseconds.
 */
interface Beat {
  readonly at: number;
  readonly ms: number;
  readonly status: number;
}

const minute = 60_000;
const remembered = 5 * minute;

/**
 * Each begin needs its end, or the number of calls in flight drifts. beat is separate and takes
 * the time and status of a call.
 */
export class Pulse {
  #beats: Beat[] = [];
  #open = 0;
  #requests = 0;
  #errors = 0;
  #clientErrors = 0;
  panics = 0;

  begin() {
    this.#open++;
  }

  end() {
    this.#open--;
  }

  beat(beat: Beat) {
    this.#beats.push(beat);
    this.#requests++;
    // A status of 500 or more is counted here only, not among the client errors as well.
    if (beat.status >= 500) this.#errors++;
    else if (beat.status >= 400) this.#clientErrors++;
  }

  look(now: number) {
    // Beats older than five minutes are dropped here and nowhere else. The totals are counters of
    // their own and lose nothing by it.
    this.#beats = this.#beats.filter(({ at }) => at > now - remembered);
    const times = this.#beats.map(({ ms }) => ms);
    const failed = this.#beats.filter(({ status }) => status >= 500).length;
    return {
      reqPerMin: this.#beats.filter(({ at }) => at > now - minute).length,
      errorRate: this.#beats.length > 0 ? failed / this.#beats.length : 0,
      p50Ms: timeAmong(times, 0.5),
      p95Ms: timeAmong(times, 0.95),
      p99Ms: timeAmong(times, 0.99),
      inFlight: this.#open,
      panics: this.panics,
      totalRequests: this.#requests,
      totalErrors: this.#errors,
      totalClientErrors: this.#clientErrors,
      metricsOn: true,
    };
  }
}

export type AppFigures = ReturnType<Pulse['look']>;
