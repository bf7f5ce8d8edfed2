// How the website stands.
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, isTrue, textOf, wholeOrZero } from '#core/model/json.ts';
import { isDoc, isoText } from '#core/model/record.ts';
import { ask, post } from '#core/network/index.ts';

export type Phase = 'notConfigured' | 'unreachable' | 'building' | 'queued' | 'scheduled' | 'failed' | 'idle';

export interface Build {
  readonly finishedAt: string;
  readonly ok: boolean;
  readonly exitCode: string;
  readonly log: string;
}

export interface Website {
  readonly phase: Phase;
  readonly message: string;
  readonly release: string;
  /** Since the server was started. */
  readonly builds: number;
  /**
   * Undefined when the server gave no readable time, so it can be tested before it is formatted.
   */
  readonly startedAt: string | undefined;
  readonly siteUrl: string;
  readonly last: Build | undefined;
}

function readWebsite(told: unknown): Website {
  const { configured, reachable, building, queued, scheduled, message, release, builds, startedAt, siteUrl, last } =
    docOf(told);
  // The first row that holds wins, so the order is a ranking: while a new build runs after a
  // failed one the phase is "building", and "failed" shows only once nothing is running or
  // waiting. With no row true the site is idle.
  const phases: readonly (readonly [unknown, Phase])[] = [
    [!isTrue(configured), 'notConfigured'],
    [!isTrue(reachable), 'unreachable'],
    [isTrue(building), 'building'],
    [isTrue(queued), 'queued'],
    [isTrue(scheduled), 'scheduled'],
    [isDoc(last) && !isTrue(last.ok), 'failed'],
  ];
  // A build without a readable finish time is left out of `last`, so whoever gets a Build can
  // format its time without checking.
  const finishedAt = isDoc(last) && isoText(textOf(last.finishedAt));
  return {
    phase: phases.find(([isSo]) => isSo)?.[1] ?? 'idle',
    message: textOf(message),
    release: textOf(release),
    builds: wholeOrZero(builds),
    startedAt: isoText(textOf(startedAt)),
    siteUrl: textOf(siteUrl),
    last:
      isDoc(last) && finishedAt
        ? { finishedAt, ok: isTrue(last.ok), exitCode: textOf(last.exitCode), log: textOf(last.log) }
        : undefined,
  };
}

/** The server tells when an article changes, and when a build is done. */
export const websiteProvider = serverSnapshot<Website>({
  load: () => ask(readWebsite, '/admin/website/status'),
  freshFor: 0,
  table: 'article',
});

/**
 * A call that succeeds can still be a refusal: isAccepted is true only for a literal true, and the
 * message comes along either way.
 */
export const publishSite = () =>
  post((told) => {
    const { accepted, message } = docOf(told);
    return { isAccepted: accepted === true, message: textOf(message) };
  }, '/admin/website/deploy');
